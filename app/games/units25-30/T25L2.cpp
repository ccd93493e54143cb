// Finding the three odd robots, on three shelves.
#include "app/games/units25-30/OddRobotsGame.h"

namespace app {

// Deals a shelf of robots and takes picks until `toFind` odd ones are found, showing the count
// after each. A wrong pick leaves the count as it was and the loop asks again.
struct GamePrimaryT25L2 : OddRobotsGame {
  void ShowCount(int found) { node("infoText/Text").get<Text>().text = std::to_string(found) + "/3"; }

  Routine PlayLayer(int round) override {
    int correctCount = 0;
    ShowCount(correctCount);
    co_await Deal(ShowNumbered("Ti", round));
    while (true) {
      co_await Pick(0.3);
      if (!Judge(chosen)) {
        co_await Wrong();
        continue;
      }
      ShowCount(++correctCount);
      // The last find leaves before CountRight() and its sound, because Won() closes the round.
      if (correctCount == toFind) break;
      CountRight();
      SoundMgr::Instance()->PlayCorrect();
      co_await seconds(1);
    }
    co_await Won(1, 2.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

  void DoGameFadeOut() {
    Say("T25L2WupingTuichang");
    for (const Ref<Node>& robot : toShowList) tween(robot, 1).moveBy({0, -500}).ease(Ease::InBack);
  }
};
COMPONENT(GamePrimaryT25L2)

}  // namespace app
