// Finding pictures as a challenge: the three boards in turn, with ever less time and few wrong taps.
#include "app/games/common/HealthCells.h"
#include "app/games/units31-36/FindPictureGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT406L2 : FindPictureGame {
  Ref<Node> GameTime, TimeOver;
  Ref<HealthCells> tries;
  FIELDS(FindPictureGame, GameTime, TimeOver, tries)

  static constexpr double maxAddTimes[] = {180, 180, 180, 60, 50, 40, 30, 20, 15, 10};  // seconds
  static constexpr int easyLayers = 3;

  double timeLeft = 0;
  int tapsLeft = 0;  // wrong ones; the last fails the layer

  GamePrimaryT406L2() { ringHeight = 300; }

  void GameOver(bool isSuccess) { End(isSuccess); }  // for a host that ends the layer itself

  Routine RefreshGame() override {
    SetLevelConfig();
    setText(GameTime->child("Text"), "");
    GameTime->setActive(true);
    TimeOver->scale = {};
    return FindPictureGame::RefreshGame();
  }
  void SetLevelConfig() {
    const bool isEasy = gameIndex < easyLayers;
    timeLeft = maxAddTimes[gameIndex];
    tapsLeft = isEasy ? 100 : 3;
    tipMaxTime = isEasy ? 100 : 200;
    tries->node().setActive(!isEasy);
    if (!isEasy) tries->Fill(tapsLeft);
  }

  void GameUpdate() override {
    FindPictureGame::GameUpdate();
    if (IsControl()) UpdateShowTime();
  }
  void UpdateShowTime() {
    timeLeft -= Time::delta;
    setText(GameTime->child("Text"), MyUtil::GetTimeText(std::max(0., timeLeft)));
    if (timeLeft > 0) return;
    CloseCtrl();
    tween(TimeOver, 0.7).scaleTo(1.5f).then([this] {
      TimeOver->scale = {};
      Fail();
    });
  }

  void WrongTap() override {
    if (!IsControl()) return;
    FindPictureGame::WrongTap();
    if (tries->node().active()) tries->Lose();
    if (--tapsLeft == 0) Fail();
  }
  void OnAllFound() override { GameTime->setActive(false); }
  void Fail() {
    GameTime->setActive(false);
    Error();
  }
};
COMPONENT(GamePrimaryT406L2)

}  // namespace app
