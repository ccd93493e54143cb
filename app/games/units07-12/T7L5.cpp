// A friend is ready for table tennis, basketball and badminton. The child picks the gear, and the friend plays.
#include "app/games/common/Wipes.h"
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

struct GamePrimaryT7L5 : StageChoiceGame {
  struct Sport {
    const char *question, *root, *gear, *ball, *sound, *move;
    Vec ballTarget;
    double ballRests;  // seconds, until the friend takes it
  };
  static constexpr Sport sports[] = {
      {"打乒乓球，要用哪一个？",
       "pinpangQiu_stage",
       "choice2_stage1",
       "pingpangqiu",
       "T7L5Pingpang",
       "daqiu",
       {-30, -90},
       0.5},
      {"打篮球，要用哪一个？", "lanqiu_stage", "choice2_stage2", "lanqiu", "T7L5Lanqiu", "toulan", {-55, -112}, 0.3},
      {"打羽毛球，要用哪一个？",
       "yumaoqiu_stage",
       "choice3_stage3",
       "yumaoqiu",
       "T7L5Yumao",
       "daqiu",
       {-325, -90},
       0.5},
  };
  static constexpr double untilTip = 15, untilOpen = 3;  // seconds from a stage's start; a miss starts the first anew

  Ref<Backgrounds> bgs;
  FIELDS(StageChoiceGame, bgs)

  GamePrimaryT7L5() { pace = {.tap = 0.3, .mark = 3, .fadeOut = 4.5, .next = 5.6, .again = 0.5, .lost = 2.1}; }

  const Sport& sport() const { return sports[gameLayer - 1]; }

  Routine StartGame(int) override {
    tipMaxTime = untilTip - untilOpen;
    bgs->Next();
    Ask(sport().question);
    Node& root = node(sport().root);
    root.setActive(true);
    Say("T7L4BigPicEnter");
    tween(OfStage("content_stage"), 1).moveTo({}).ease(Ease::OutQuint);
    right = node(sport().gear);
    DealUnseen(childrenOf(root.child("choices")));
    co_await at(1.5);
    co_await EnterChoices();
  }

  Routine OnChoiceGame(Ref<Node> gear) override {
    tipMaxTime = untilTip;
    Staging::pulse(*this, gear, 0.2, 1.2f);
    Decide(gear == right);
    if (gear == right) co_await PlayBall(node(sport().ball));
    else gear->anim().play("huidacuowu");
  }

  Routine PlayBall(Ref<Node> ball) {
    Say("T7L4AllQuit");
    ball->setWorldPosition(right->worldPosition());
    ball->setActive(true);
    co_await tween(ball, 1.5).moveTo(sport().ballTarget).ease(Ease::OutQuint);
    Say(sport().sound);
    co_await seconds(sport().ballRests);
    ball->setActive(false);
    Node& player = OfStage("content_stage").child("mimile_spine");
    player.child("inPlay").setActive(true);
    player.anim().play(sport().move);
  }

  void DoGameFadeOut() override {
    Say("T7L4BigPicQuit");
    const Ref<Node> scene = OfStage("content_stage");
    tween(scene, 1).moveTo({-1200, 0}).ease(Ease::OutQuint).then([scene] { scene->setActive(false); });
    for (const Ref<Node>& gear : toShowList) Staging::vanish(gear);
  }
};
COMPONENT(GamePrimaryT7L5)

}  // namespace app
