// Four things ride on a train, and one of them is of another kind: it gets off. Each time they sit in another order.
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

struct GamePrimaryT8L1 : StageChoiceGame {
  GamePrimaryT8L1() {
    pace = {.tap = 0.3, .mark = 0.3, .fadeOut = 1.8, .next = 2.8};
    tipMaxTime = 15;
    ConstReplayQuestionTime = 10;
    replayPause = 3;
  }

  Routine StartGame(int gameLayer) override {
    const Ref<Node> stage = Numbered("stage", gameLayer), row = stage->child("choices");
    right = row->children().back();
    stage->setActive(true);
    DealUnseen(childrenOf(*row));
    return EnterChoices();
  }

  Routine OnChoiceGame(Ref<Node> choice) override {
    choice->anim().play(choice == right ? "huidazhengque" : "huidacuowu");
    if (choice != right) co_return OnAnswerError();
    OnAnswerCorrect();
    GetOff(choice);
  }

  void GetOff(Ref<Node> thing) {
    const Vec seat = thing->position;
    tween(thing, 0.9).through({seat + Vec{10, 70}, seat + Vec{24, -40}, seat + Vec{30, -270}}).scaleTo(0.8f);
    Say("T8L1Whistle");
    node("engine").anim().play("right");
  }

  void DoGameFadeOut() override {
    Say("T7L4ChoiceItemDisappear");
    for (const Ref<Node>& choice : toShowList) Staging::vanish(choice);
  }
};
COMPONENT(GamePrimaryT8L1)

}  // namespace app
