// Four cards show their pictures for a while and are turned over. The robot wants one of them.
#include "app/games/units01-03/RobotGame.h"

namespace app {

// Slots count from 1. Slots 2 to 5 get pictures and can be turned; 1 and 6 have no "back", which
// is how Turn knows to leave them alone.
struct GamePrimaryT3L2 : RobotGame {
  static constexpr int cards = 6;  // the outer two are blank

  std::vector<std::string> parts;  // what cards show
  FIELDS(RobotGame, parts)

  Routine ShowSubject(int question) override {
    // The pictures are distinct, so just one card matches the robot's. Slot 2 takes dealt[1] and
    // slot 5 takes dealt[4].
    const std::vector<int> dealt = Random::distinct(cards, 0, int(parts.size()) - 1);
    Nodes slots;
    for (int slot = 2; slot < cards; ++slot) {
      imageOf(Slot(slot)->child("picture")) = parts[size_t(dealt[size_t(slot - 1)])];
      slots.push_back(Slot(slot));
    }
    right = Random::pick(slots);
    SetWanted(imageOf(right->child("picture")));
    SetChoices(slots);
    for (const int blank : {1, cards}) {  // can be touched, and is wrong
      // The blanks are not among the choices set above, so their buttons are enabled by hand.
      Button& button = Slot(blank)->get<Button>();
      button.setEnabled(true);
      button.setSelectable(false);
    }

    co_await MoveSubject(question);
    Ask("看一看，记住它们！", "T3L2Look");
    co_await seconds(5);
    for (const Ref<Node> slot : slots) {
      Turn(slot, false);
      // A turn takes 0.24 s, so each card is down before the next one starts, and all four before
      // the hatch opens.
      co_await seconds(0.3);
    }
    OpenHatch(true);
    Ask("它藏在哪张卡片后面？点一点！", "T3L2Ask");
  }

  // Narrows the card to nothing, swaps its back while there is no width to see, and widens it
  // again.
  Routine Turn(Ref<Node> card, bool faceUp) {
    const Ref<Node> back = card->find("back");
    if (!back) co_return;  // a blank one
    Say("T3L2Turn");
    co_await tween(back->parent(), 0.12).scaleTo({0, 1, 1});
    back->setActive(!faceUp);
    co_await tween(back->parent(), 0.12).scaleTo(1);
  }

  void Take(Ref<Node> card) override {
    RobotGame::Take(card);
    Turn(card, true);
  }
  // A wrong card shows its face as well, until PutBack turns it down.
  void Refuse(Ref<Node> card) override {
    RobotGame::Refuse(card);
    Turn(card, true);
  }
  void PutBack(Ref<Node> card) override { Turn(card, false); }

  Routine ShowAnswer(Ref<Node> slot, bool isCurrect) override {
    co_await RobotGame::ShowAnswer(slot, isCurrect);
    // Awaited, so that the answer is not over before the cards lie face down again.
    if (!isCurrect && HasForgotten() && !firstAnswerDecides()) co_await ShowAgain();
  }
  Routine ShowAgain() {
    constexpr double turning = 0.3, looking = 2.5;  // seconds
    // These turns are not awaited and run together; the 0.3 s covers them and leaves the full 2.5
    // s for looking.
    for (const Ref<Node>& slot : choices.All()) Turn(slot, true);
    co_await seconds(turning + looking);
    for (const Ref<Node>& slot : choices.All()) Turn(slot, false);
    co_await seconds(turning);
  }
};
COMPONENT(GamePrimaryT3L2)

}  // namespace app
