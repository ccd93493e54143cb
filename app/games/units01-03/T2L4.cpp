// Friends hold up their fruits for a while. Then the fruits are gone, and the child gives each friend his own one back.
#include "app/games/units01-03/FruitGame.h"

namespace app {

struct GamePrimaryT2L4 : FruitGame {
  static constexpr double looking[] = {6, 5, 9.6}, beforeAsking[] = {0, 1, 0.4};  // seconds, by round

  std::vector<std::vector<int>> answers;  // the card of each friend, by round
  Ref<Node> stages;
  FIELDS(FruitGame, answers, stages)

  GamePrimaryT2L4() { pace = {.title = 6, .introduce = 6, .start = 6, .roundEnd = 4}; }
  void Introduce() override {}  // each round does

  Routine OnStart(int round) override {
    stages->showOnly(round - 1);
    const Ref<Node> stage = stages->nth(round - 1), friends = stage->child("friends"), cards = stage->child("cards");
    Say("T2L4HumenOut");
    Ask("记住每个朋友拿的水果！", introduction());
    const Vec place = friends->position;
    friends->position = {0, -40};
    friends->scale = {1.2f, 1.2f, 1};  // large, until the cards need the room
    co_await seconds(looking[round - 1]);

    for (Node* who : friends->children()) who->child("fruit").setActive(false);
    Say("T2L4FruitFrame");
    tween(friends, 0.4).moveTo(place).scaleTo(1);
    SetChoices(*cards);
    cards->setActive(true);
    co_await seconds(beforeAsking[round - 1]);
    const std::vector<Node*> inTurn = friends->children();
    for (size_t i = 0; i < inTurn.size(); ++i)
      co_await GiveBack(inTurn[i], cards->nth(answers[size_t(round - 1)][i] - 1));
    SoundMgr::Instance()->PlayEffectCurrect();
    for (Node* who : friends->children()) who->child("mascot").get<Mascot>().React(true);
    chosen = friends;  // the mark is for all of them
    ShowMark(true);
  }

  Routine ShowAgain(Ref<Node> friends) {
    Nodes shown;
    for (Node* who : friends->children())
      if (!who->child("fruit").active()) shown.push_back(who->child("fruit"));
    const auto show = [&](bool isSeen) {
      for (const Ref<Node>& fruit : shown) {
        fruit->setActive(isSeen);
        fruit->parent()->child("kuang/wenhao/mark").setActive(!isSeen);
      }
    };
    co_await seconds(1);
    show(true);
    co_await seconds(2.4);
    show(false);
  }

  Routine GiveBack(Ref<Node> who, Ref<Node> card) {
    const Ref<Mascot> mascot = who->child("mascot").get<Mascot>();
    const Ref<Node> mark = who->child("kuang/wenhao");
    Ask("亮灯的朋友，拿了什么水果？", "T2L4Ask");
    mark->setActive(true);
    right = card;
    for (co_await Choose(); chosen != card; co_await Choose()) {
      Refuse(chosen);
      mascot->React(false);
      if (HasForgotten()) ShowAgain(who->parent());
      co_await seconds(HasForgotten() ? 3.6 : 1.4);
    }
    ++currectCount;
    Praise();
    Say("EffectCurrect1");
    mark->setActive(false);
    mascot->React(true);
    who->toFront();
    co_await Fly(who->child("fruit"), card);
  }
};
COMPONENT(GamePrimaryT2L4)

}  // namespace app
