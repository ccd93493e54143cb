// Morning, noon and evening: the child gives a friend the medicine whose label fits the time of day.
#include "app/games/common/Wipes.h"
#include "app/games/units07-12/StageChoiceGame.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT7L4 : StageChoiceGame {
  struct TimeOfDay {
    const char *picture, *sound, *medicine, *flying;
    Vec target;
    float lowestStart;  // x of the flying medicine, when it sets out from the lowest shelf
  };
  static constexpr TimeOfDay times[] = {
      {"zao", "T7L4MoBG", "zaoDaan", "yaoZaoshang", {0, 47}, 489},
      {"zhong", "T7L4MiddBG", "zhongDaan", "yaoZhongwu", {-3, -10}, 489},
      {"wan", "T7L4NightBG", "wanDaan", "yaoWanshang", {-253, -40}, 473},
  };
  static constexpr Vec outOfView = {-1200, 0};
  static constexpr double untilTip = 10;  // seconds

  Ref<Backgrounds> bgs;
  Ref<Node> daankuang, answers;
  FIELDS(StageChoiceGame, bgs, daankuang, answers)

  GamePrimaryT7L4() { pace = {.tap = 0.3, .mark = 2, .fadeOut = 2.7, .next = 4, .again = 0.5, .lost = 0.5}; }

  const TimeOfDay& now() const { return times[gameLayer - 1]; }

  bool isLast() const { return !IsPk() && gameLayer == roundCount; }

  Routine StartGame(int) override {
    tipMaxTime = untilTip - 1;  // they count from the last bottle's entry, a second before the choice opens
    bgs->Next();
    StartLoop(now().sound);
    Say("T7L4BigPicEnter");
    Node& picture = node(now().picture);
    picture.position = outOfView;
    picture.setActive(true);
    tween(picture, 1).moveTo({}).ease(Ease::OutCubic);
    right = node(now().medicine);
    DealUnseen(ByShelf());
    co_await at(1);
    daankuang->setActive(true);
    co_await at(1.5);
    co_await EnterChoices();
    co_await at(3.5);
  }
  Nodes ByShelf() const {
    Nodes bottles = childrenOf(*answers);
    std::ranges::sort(bottles, std::greater(), [](Ref<Node> bottle) { return bottle->position.y; });
    return bottles;
  }

  Routine OnChoiceGame(Ref<Node> bottle) override {
    tipMaxTime = untilTip;
    Staging::pulse(*this, bottle, 0.2, 1.2f);
    Decide(bottle == right);
    if (bottle != right) {
      bottle->anim().play("huidacuowu");
      co_return;
    }
    const TimeOfDay time = now();
    Say("T7L4AllQuit");
    Swallow(node(time.flying));
    co_await at(2.5);
    if (isLast()) pace.next = 7;  // for what is said at the end, when the play time has been booked
    co_await at(3);
    if (IsPk() || gameLayer < roundCount) SlideOut(node(time.picture));
    co_await at(3.9);
    Hush(time.sound);
    if (!isLast()) co_return;
    isGameStart = false;
    Say("T7L4OnlyFromParents");
  }

  Routine Swallow(Ref<Node> pill) {
    const Vec starts[] = {{473, 202}, {489, -19}, {now().lowestStart, -242}};
    pill->position = starts[indexIn(toShowList, right)];
    pill->setActive(true);
    co_await tween(pill, 2).moveTo(now().target).ease(Ease::OutQuint);
    co_await tween(pill, 1).turnBy({0, 0, 730}).scaleTo(0).ease(Ease::Linear);
    pill->setActive(false);
  }
  Routine SlideOut(Ref<Node> picture) {
    co_await tween(picture, 1).moveTo(outOfView).ease(Ease::OutQuint);
    picture->setActive(false);
  }

  void DoGameFadeOut() override {
    Say("T7L4ChoiceItemDisappear");
    for (const Ref<Node>& bottle : toShowList) Staging::vanish(bottle);
  }
};
COMPONENT(GamePrimaryT7L4)

}  // namespace app
