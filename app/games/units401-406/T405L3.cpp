// The light-up path as a challenge: ever new boards, and ever less time. It waits for its host to begin it; layer 0
// is the board that teaches.
#include "app/games/common/Countdown.h"
#include "app/games/units19-24/LightGame.h"

namespace app {

struct GamePrimaryT405L3 : LightGame {
  static constexpr double levelMaxTime[] = {180, 180, 180, 180, 90, 60, 40, 30, 25, 20, 15};

  Ref<Countdown> CountDownTime;
  Ref<Node> TimeOver;
  FIELDS(LightGame, CountDownTime, TimeOver)

  static constexpr double wayIsSeen = 1.3;  // seconds in which the tiles of the right way flash

  MapT405L3 maps;
  bool teaches = false, isBoardIn = false;

  GamePrimaryT405L3() { waitsForHost = true; }

  void OnGameLayerChange(int gameLayer) override {
    teaches = gameLayer <= 0;
    LightGame::OnGameLayerChange(gameLayer);
  }

  LightPath GetLevelData(int side) override { return maps.GetMapOrderInfo(side); }

  Routine Play() override {
    co_await ShowTitle(3.5);
    PlayRounds();
  }

  Routine PlayLayer(int layer) override {
    if (teaches) {
      subjectIndex = layer = 0;
      rounds->child("Text").get<Text>().text = "教学";
    }
    do {
      OnTouched();
      TimeOver->scale = {};
      if (std::exchange(isBoardIn, true)) co_await NextLevel();
      co_await SetUp(layer);
      CountDownTime->node().setActive(true);
      CountDownTime->Start(levelMaxTime[layer], [this] { ShowTimeOver(); });
      co_await Act();
      OnSettle(layer);
      if (!isPass) CountWrong();
      else if (layer > 0) CountRight();
      if (!isPass && !teaches) co_await seconds(wayIsSeen);
    } while (teaches && !isPass);
  }

  void OnTouched() override {
    CountDownTime->Stop();
    CountDownTime->node().setActive(false);
  }

  Routine ShowTimeOver() {
    CloseCtrl();
    OnTouched();
    co_await tween(TimeOver, 0.7).scaleTo(1.5f);
    TimeOver->scale = {};
    Decide(false);
  }
};
COMPONENT(GamePrimaryT405L3)

}  // namespace app
