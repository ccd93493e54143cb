// What is missing from the cabinet? Of the three articles on the board two stand in it; the third flies back there.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT11L1 : PictureChoiceGame {
  static constexpr float slots[] = {180, 0, -180};

  Ref<Node> guizi, board, shelves, lists;
  Ref<FlyingCopy> copies;
  FIELDS(PictureChoiceGame, guizi, board, shelves, lists, copies)
  OPERATIONS(PictureChoiceGame, ForbidBtn, ResetBtn)

  GamePrimaryT11L1() {
    rules.markStays = flightTime + 1.5;
    pace.win = rules.markStays + untilReported;
  }
  static constexpr double flightTime = 1.1;

  Node& InCabinet(const Node& card) const { return SceneOf(*shelves).child(card.name()); }

  // For the marks of a scene's clips: the cards rest for a while, and the focus comes back to where it was.
  void ForbidBtn() { SetCanChoice(false); }
  void ResetBtn() { SetCanChoice(true); }

  Routine RepeatGame() override {
    Say(asked);
    SoundEntry();
    ShowScene(*shelves);
    const Node& all = ShowScene(*lists);
    Nodes cards;
    for (const int article : Random::distinct(3, 0, 4)) {
      Node& card = all.nth(article);
      card.position.y = slots[cards.size()];
      card.setActive(true);
      cards.push_back(card);
    }
    right = Random::pick(cards);
    for (const Ref<Node>& card : cards) InCabinet(*card).setActive(card != right);
    SetChoices(cards);
    tween(guizi, 1.2).xTo(0);
    tween(board, 1).yTo(0);
    co_return;
  }

  Routine Refuse(Ref<Node> card) override {
    InCabinet(*card).anim().play("huidacuowu");
    co_return;
  }

  void AfterMark() override {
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
