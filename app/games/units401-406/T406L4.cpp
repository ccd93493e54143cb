// Merging numbers as a challenge: one board a layer, with higher targets and against the clock.
#include "app/games/units31-36/MergeGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT406L4 : MergeGame {
  Ref<Node> GameTime, GameTimeOver;
  FIELDS(MergeGame, GameTime, GameTimeOver)

  struct Layer {
    int targetValue;
    double maxAddTime;  // seconds
  };
  static constexpr Layer layers[] = {{128, 180},  {256, 240},  {512, 240},  {1024, 420}, {1024, 360},
                                     {1024, 300}, {2048, 600}, {2048, 540}, {2048, 480}, {2048, 420}};
  Routine counting;
  bool wasDecided = false;  // the board before

  int TargetOf(int index) const override { return layers[index].targetValue; }
  std::string GuideEnd() const override { return ByRemote() ? "_7" : "_3"; }

  void GameOver(bool isSuccess) { End(isSuccess); }  // for a host that ends the layer itself

  void start() override {
    MergeGame::start();
    ShowInfo(false);
  }
  void ShowInfo(bool isShown) {
    rounds->setActive(isShown);
    GameTime->setActive(isShown);
  }

  void OnDealt() override {
    GameTimeOver->scale = {};
    ShowInfo(false);
    after(3, [this] { ShowInfo(true); });
    counting = UpdateTime(std::exchange(wasDecided, false) ? 2 : 0);  // after a decided board, once this one is in
  }
  void OnDecided() override {
    counting.stop();
    wasDecided = true;
  }
  void OnJudged() override { ShowInfo(false); }

  Routine UpdateTime(double delay) {
    co_await seconds(delay);
    for (double left = layers[gameIndex].maxAddTime; left > 0; left -= Time::delta) {
      setText(GameTime->child("Text"), MyUtil::GetTimeText(left));
      co_await nextFrame();
    }
    setText(GameTime->child("Text"), "00:00");
    tween(GameTimeOver, 0.7).scaleTo(1.5f).then([this] {
      GameTimeOver->scale = {};
      Finish(false);
    });
    StopPlay();
  }
};
COMPONENT(GamePrimaryT406L4)

}  // namespace app
