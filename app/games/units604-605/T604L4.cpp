// The steps of a tower rise towards a fire; the child steers its figure from one down to the next, as far as it can.
#include "app/games/units604-605/JumperView.h"
#include "app/games/units604-605/KeyHolder.h"

namespace app {

class GamePrimaryT604L4 : public IndieGame {
 public:
  int GetLevel() const override { return gameView ? gameView->GetLevel() : 0; }
  bool OnGameQuit() override {
    gameView->SendScore(false);
    return false;
  }

 private:
  void InitGame() override {
    isPlayLeftRightSound = false;
    QuitGameSendScore = true;
    for (PropSpawn* spawn : propSpawns()) spawn->createTimes = 0;
    node().add<StateLayerMgrT604L4>().AddState([this] { return isGameReady; }, StateLayerT604L4::Game);
    gameView = node("GameView").get<GameViewT604L4>();
    gameView->onSendScore = {this, &GamePrimaryT604L4::SendScore};
    gameView->Init(*this, pool);
    KeyHolder::AddTo(*this);
  }
  void GameStart() override {
    isGameReady = true;
    gameView->ShowView();
    Music().PlayCustomBGM("T604L4Bgm");
  }
  void PauseAction(bool isPause) override { gameView->SetPause(isPause); }

  void SendScore(int floor, int points, bool isSendReport) {
    constexpr int goodFloor = 10;
    if (isSendReport) {
      isGameReady = false;
      ShowLoss();
    }
    Music().StopCustomBGM();
    const IndieScoreInfo::Shared record = NewRecord(isSendReport, true);
    record->time = 0;  // a run is told by floor and points alone
    record->floor = floor;
    record->score = points;
    record->resultLevel = floor >= goodFloor;
    record->isPass = true;
    record->level = gameIndex + 1;
    Send(record);
  }

  Ref<GameViewT604L4> gameView;
  bool isGameReady = false;
};

COMPONENT(GamePrimaryT604L4)

}  // namespace app
