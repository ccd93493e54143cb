// The odd robots against a clock that is ten seconds shorter on each layer. From the fourth, three misses fail it.
#include "app/games/common/Countdown.h"
#include "app/games/units25-30/OddRobotsGame.h"
#include "app/gameshell/Placing.h"

namespace app {

struct GamePrimaryT405L1 : OddRobotsGame {
  static constexpr int layers = 10, firstStrictLayer = 4;
  static constexpr double clickInterval = 0.5;  // seconds

  Ref<Countdown> CountDownTime;
  Ref<Node> TimeOver;
  FIELDS(OddRobotsGame, CountDownTime, TimeOver)

  int curLevelErrorCount = 0, curMaxErrorCount = 0;
  bool isTimeOver = false;

  Routine PlayLayer(int layer) override {
    const Ref<Node> group = ShowNumbered("tiGroup", (layer - 1) % 3 + 1);
    group->position = {};
    ResetGameData(layer);
    co_await UntilDecided(Search(group));
    isGameStart = false;
    CountDownTime->Stop();
    EndQuestion();
    if (isPass) CountRight();
    if (isTimeOver) co_await ShowTimeOver();
    CountDownTime->node().setActive(false);
    co_await seconds(2.3);
    if (layer < layers) {
      Say("T25L2WupingTuichang");
      tween(group, 1).yTo(-800).ease(Ease::InBack);
    }
    co_await seconds(1.3);
  }

  void ResetGameData(int layer) {
    isGameStart = true;
    isTimeOver = false;
    curLevelErrorCount = 0;
    curMaxErrorCount = layer < firstStrictLayer ? 1000 : 3;
    TimeOver->setActive(false);
    CountDownTime->node().setActive(true);
    CountDownTime->Start((layers + 1 - layer) * 10, [this] {
      isTimeOver = true;
      Decide(false);
    });
  }

  // A finger may go on while its last choice is still shown.
  Routine Search(Ref<Node> group) {
    co_await Deal(group);
    while (true) {
      co_await Pick(0.3);
      if (Judge(chosen)) OnAnswerCorrect();
      else OnAnswerError();
      co_await seconds(Input::focusShows ? 1.5 : clickInterval - 0.3);
    }
  }

  void OnAnswerCorrect() {
    after(1, [this, found = chosen] {
      Verdict(true);
      placeMark(*dui, found, *gameContent);  // the child may have chosen another one meanwhile
    });
    if (answerList.empty()) Decide(true);
  }
  void OnAnswerError() {
    CountWrong();
    Verdict(false);
    if (++curLevelErrorCount >= curMaxErrorCount) Decide(false);
  }

  Routine ShowTimeOver() {
    TimeOver->scale = {};
    TimeOver->setActive(true);
    co_await tween(TimeOver, 0.7).scaleTo(1.5f);
    TimeOver->setActive(false);
    OnAnswerError();
  }
};
COMPONENT(GamePrimaryT405L1)

}  // namespace app
