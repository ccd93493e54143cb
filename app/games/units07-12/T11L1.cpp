// What is missing from the cabinet? Three articles stand in it until its doors close. One door opens again, and nothing
// is behind it: of the three on the board the child remembers which one it was, and that flies back there.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT11L1 : PictureChoiceGame {
  static constexpr float slots[] = {180, 0, -180};

  Ref<Node> guizi, board, shelves, doors, gap, lists;
  Ref<FlyingCopy> copies;
  FIELDS(PictureChoiceGame, guizi, board, shelves, doors, gap, lists, copies)
  OPERATIONS(PictureChoiceGame, ForbidBtn, ResetBtn)

  GamePrimaryT11L1() {
    rules.opensAfter = 1.5;
    rules.markStays = flightTime + 1.5;
    pace.win = rules.markStays + untilReported;
  }
  static constexpr double flightTime = 1.1;

  Node& InCabinet(const Node& card) const { return SceneOf(*shelves).child(card.name()); }
  void TurnDoor(const Node& card, bool opens) {
    tween(doors->child(card.name()), doorTime).scaleTo({opens ? 0.f : 1.f, 1, 1});
  }
  static constexpr double doorTime = 0.4;  // seconds

  // For the marks of a scene's clips: the cards rest for a while, and the focus comes back to where it was.
  void ForbidBtn() { SetCanChoice(false); }
  void ResetBtn() { SetCanChoice(true); }

  Routine RepeatGame() override {
    constexpr double arrival = 1.2, look = 3;  // seconds
    Ask("记住柜子里有什么！", "T11L1Remember");
    Say("ShowBigPic");
    ShowScene(*shelves);
    gap->setActive(false);
    for (Node* door : doors->children()) door->scale = {1, 1, 1};
    const Node& all = ShowScene(*lists);
    std::vector<Ref<Node>> cards;
    for (const int article : Random::distinct(3, 0, 4)) {
      Node& card = all.nth(article);
      card.position.y = slots[cards.size()];
      card.setActive(true);
      cards.push_back(card);
    }
    right = Random::pick(cards);
    for (const Ref<Node>& card : cards) {
      InCabinet(*card).setActive(true);
      doors->child(card->name()).scale = {0, 1, 1};
    }
    tween(guizi, arrival).xTo(0);
    co_await seconds(arrival + look);
    Say("T11L1Doors");
    for (const Ref<Node>& card : cards) TurnDoor(*card, false);
    co_await seconds(2 * doorTime);
    InCabinet(*right).setActive(false);
    gap->position = InCabinet(*right).position;
    gap->setActive(true);
    TurnDoor(*right, true);
    Ask("柜子里少了哪一样？", "T11L1FindLoseArticalGoods");
    SetChoices(cards);
    Say("ShowSmallPic");
    tween(board, 1).yTo(0);
  }

  // It is still there, as the child sees for a moment.
  Routine Refuse(Ref<Node> card) override {
    TurnDoor(*card, true);
    InCabinet(*card).anim().play("huidacuowu");
    after(1.8, [this, card] {
      if (gap->active()) TurnDoor(*card, false);
    });
    co_return;
  }

  void AfterMark() override {
    gap->setActive(false);
    for (const Ref<Node>& card : choices.All()) TurnDoor(*card, true);
    copies->Fly(right->child("article"), InCabinet(*right), flightTime).then([this] {
      copies->Clear();
      InCabinet(*right).setActive(true);
    });
  }

  void LeaveScene() override {
    SoundExit();
    tween(board, 1.2).yTo(1000);
    tween(guizi, 1.2).xTo(-1000);
  }
};
COMPONENT(GamePrimaryT11L1)

}  // namespace app
