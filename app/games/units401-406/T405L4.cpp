// Parachuting as a challenge: one press against the clock. The zone narrows from layer to layer, and from the fourth on
// it slides along the bar.
#include "app/games/common/Countdown.h"
#include "app/games/units07-12/ParachuteGame.h"

namespace app {

// RefreshGame plays one layer: it resets the bar, starts the clock and waits for a press or the
// end of the time. GameUpdate moves the zone meanwhile, and level() and middle() tell where a
// landing counts.
struct GamePrimaryT405L4 : ParachuteGame {
  static constexpr float speeds[] = {7, 10, 14, 7, 8, 9, 10, 11, 12, 13};
  static constexpr double countDownTimes[] = {120, 120, 120, 120, 90, 90, 50, 40, 30, 20};
  static constexpr int firstSliding = 4;  // layer
  static constexpr float zoneEnd = 460;

  Ref<Countdown> clock;
  Ref<Node> safetyArea, timeOverImg;
  FIELDS(ParachuteGame, clock, safetyArea, timeOverImg)

  float safetyAreaOrientation = 1;
  bool hasPlayed = false, isTimeOver = false;

  GamePrimaryT405L4() { pace.title = 4; }

  // 220 in the first round and 40 in the tenth.
  float width() const { return float(240 - 20 * currentRound); }
  // Distances from the middle, hence halves: the inner zone is half as wide as the whole, so it
  // reaches a quarter of the width to either side.
  Level level() const override { return {speeds[gameIndex] * 1.3f, width() / 4, width() / 2}; }
  float middle() const override { return safetyArea->position.x; }

  Routine RefreshGame() override {
    // The first round has nothing before it, so it starts without the blink.
    if (std::exchange(hasPlayed, true)) PlayBlink();
    isTimeOver = false;
    safetyAreaOrientation = 1;
    // An earlier layer may have left the zone off the centre.
    safetyArea->position.x = 0;
    safetyArea->size.x = width();
    safetyArea->child("inner").size.x = width() / 2;
    timeOverImg->scale = {};
    clock->node().setActive(false);
    CloseDoor();
    slider->position.y = -79 - node().size.y / 2;
    co_await seconds(0.3);
    tween(slider, 0.3).yTo(-223).ease(Ease::InOutBack);
    // The clock appears and starts a second later, when the slider has come in.
    after(1, [this] {
      clock->node().setActive(true);
      clock->Start(countDownTimes[gameIndex], [this] {
        // Set before Decide, so that the code after the wait can tell a timeout from a press.
        isTimeOver = true;
        Decide(false);
      });
    });
    co_await UntilDecided(AwaitPress());
    clock->Stop();
    jumpbtn->setActive(false);
    if (isTimeOver) co_await TimeOver();
    else co_await CheckRange();
  }

  // It fails the layer, but is no wrong answer.
  Routine TimeOver() {
    EndQuestion();
    co_await tween(timeOverImg, 0.7).scaleTo(1.5f);
    timeOverImg->scale = {};
    Hush("T12L4Thunder");
    SoundMgr::Instance()->PlayEffectError();
    Say("T12L5Failure");
    ShowMark(false);
    Settle(false, pace.again);
  }

  void GameUpdate() override {
    ParachuteGame::GameUpdate();
    if (!canChoice || currentRound < firstSliding) return;
    // The limit is for the zone's middle. Half the width is taken off to keep its edge within
    // zoneEnd: 380 in round 4, 440 in round 10.
    Slide(safetyArea->position.x, safetyAreaOrientation, speeds[gameIndex] * 0.7f, zoneEnd - width() / 2);
  }
};
COMPONENT(GamePrimaryT405L4)

}  // namespace app
