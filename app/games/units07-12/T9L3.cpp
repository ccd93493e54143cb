// Coloured wires run from nails to numbered clamps, until they break. The child remembers where each one led.
#include "app/core/Log.h"
#include "app/games/common/Wipes.h"
#include "app/games/units07-12/StageChoiceGame.h"

namespace app {

// StartGame wires some nails to random labels, lets the child look, breaks the wires and asks for
// them one by one. xianList keeps the wires in the order of asking and currentProgress points into
// it, while toShowList holds the same labels from top to bottom for choosing. Connect draws a wire
// both for the showing and for the answers.
struct GamePrimaryT9L3 : StageChoiceGame {
  struct Colour {
    const char *key, *name;
  };
  struct Stage {
    std::vector<int> nails;  // in the order in which they are asked
    double lampAt, wait;     // seconds
  };
  struct Wire {
    Ref<Node> nail, whole, looseEnd, glow, label;
    const char* colour;
  };
  // Nail n has colour n - 1, so nail 3 is the yellow one.
  static constexpr Colour colours[] = {{"hong", "红"}, {"cheng", "橙"}, {"huang", "黄"}, {"lv", "绿"}, {"lan", "蓝"}};
  static inline const Stage stages[] = {{{1, 3, 5}, 1.5, 6}, {{1, 3, 4, 5}, 1.5, 7}, {{1, 2, 3, 4, 5}, 2, 8}};

  Ref<Node> circuit, deng, lvdeng, sparksLight, smokeLight, huohuaLight, dengLightning;
  Ref<ScreenWipe> front;
  FIELDS(StageChoiceGame, circuit, deng, lvdeng, sparksLight, smokeLight, huohuaLight, dengLightning, front)

  std::vector<Wire> xianList;
  size_t currentProgress = 0;  // the wire that is asked for

  GamePrimaryT9L3() {
    pace = {.tap = 0.3, .mark = 0.5, .fadeOut = 2.7, .next = 3};
    startsAgain = true;
  }

  const Wire& current() const { return xianList[currentProgress]; }

  // ---- showing ----

  Routine StartGame(int number) override {
    const Stage& stage = stages[number - 1];
    // Comes first, so that wires and loose ends of the last circuit are gone before new ones are
    // laid.
    ClearCircuit();
    RandomXianPosition(stage.nails);
    Ask("记住，每根电线连着几号？", introduction());
    ConnectAll();
    // ConnectAll runs on alongside. In the third stage the lamp flickers from 2 seconds on, and
    // the wires break 8 seconds later.
    co_await at(stage.lampAt);
    deng->anim().play("deng_shansuo", Loop);
    co_await seconds(stage.wait);
    BreakAll();
    // Breaking takes 0.2 seconds a wire, so five are done after 1 second and the question waits
    // for them.
    co_await seconds(2);
    GameProgress();
    Input::focus = toShowList.front();
  }

  void ClearCircuit() {
    currectCount = 1;  // the count begins anew with each circuit
    currentProgress = 0;
    for (Node* group : circuit->children()) group->hideChildren();
    lvdeng->setActive(false);
    deng->setActive(true);
    deng->anim().play("dark");
  }

  // The labels that get a wire are numbered from the top.
  void RandomXianPosition(const std::vector<int>& nails) {
    const std::vector<int> slots = Random::distinct(int(nails.size()), 1, int(std::size(colours)));
    xianList.clear();
    toShowList.clear();
    for (size_t i = 0; i < nails.size(); ++i) {
      const Colour colour = colours[nails[i] - 1];
      const std::string key = colour.key;
      Node& label = Numbered("bianhao", slots[i]);
      // Counts the used slots with a smaller number: slots 4, 1, 5 get the texts 2, 1, 3, without
      // a gap.
      const long above = std::ranges::count_if(slots, [&](int slot) { return slot < slots[i]; });
      setText(label.child("Text"), above + 1);
      // Switched on again, because a right answer switches its label off.
      label.interactable = true;
      toShowList.push_back(label);
      xianList.push_back({Numbered("dingzi", nails[i]), node(key + "xian"), node(key + "weixian"), node(key + "guang"),
                          label, colour.name});
    }
    // A greater y lies higher, so this order matches the numbers on the labels.
    std::ranges::sort(toShowList, std::greater(), [](Ref<Node> label) { return label->position.y; });
    SetChoices(toShowList);
  }

  Routine ConnectAll() {
    for (size_t i = 0; i < xianList.size(); ++i) {
      co_await at(entryGap * double(i));
      Staging::enter(*xianList[i].nail);
      Staging::enter(*xianList[i].label);
      co_await seconds(0.2);
      Connect(xianList[i], xianList[i].label);
    }
  }

  // The wire grows from its nail to a label, in one soft curve.
  Tween Connect(const Wire& wire, Ref<Node> label) {
    constexpr int stretches = 32;
    const Vec from = wire.nail->position, way = label->position - from;
    // Runs on after Connect has returned, so it holds its values by copy. drawn is the share of
    // the way covered, from 0.01 to 1.
    const auto draw = [from, way, whole = wire.whole](float drawn) {
      std::vector<Vec> points;
      for (int i = 0; i <= stretches; ++i) {
        const float part = drawn * float(i) / stretches;
        // x grows evenly and y by the ease, which bends the line into an S. Half drawn, the tip is
        // halfway in both; at 1 it sits on the label.
        points.push_back(from + Vec{way.x * part, way.y * eased(Ease::InOutSine, part)});
      }
      for (Node* strand : whole->children()) strand->get<Shape>().points = points;
    };
    Say("T9L3DianLuLianJie");
    // Shortens the wire before it is shown, or its full length from last time would appear first.
    draw(0.01f);
    wire.looseEnd->setActive(false);
    wire.whole->setActive(true);
    return tween(wire.whole, 0.5).vary(0.01f, 1, draw);
  }

  Routine BreakAll() {
    after(0.3, [this] { deng->anim().play("dark"); });
    for (const Wire& wire : xianList) {
      Say("T9L3DianLuDuanKai");
      wire.whole->setActive(false);
      Staging::enter(*wire.looseEnd);
      wire.looseEnd->anim().queue("weixiandoudong");
      co_await seconds(0.2);
    }
  }

  // ---- asking ----

  void GameProgress() {
    Log::Debug("设置当前危线发光");
    right = current().label;
    current().glow->setActive(true);
    current().glow->anim().play("blink", Loop);
    Ask(std::string(current().colour) + "色的电线连着几号？");
  }

  Routine OnChoiceGame(Ref<Node> label) override {
    current().glow->setActive(false);
    if (label != right) {
      co_await ShortCircuit(label);
      co_return;
    }
    Connect(current(), label);
    // A label that has its wire cannot be chosen for a later one.
    label->interactable = false;
    // Asked before the increment, so current() stays valid while the lamp lights up.
    if (currentProgress + 1 == xianList.size()) co_return LightLamp();
    co_await PraiseStep(pace.mark, 2);
    ++currentProgress;
    GameProgress();
    AwaitAnswer();
  }

  void LightLamp() {
    OnAnswerCorrect();
    // The wire takes the same 0.5 seconds to grow, so the lamp changes as it arrives.
    after(0.5, [this] {
      deng->setActive(false);
      lvdeng->setActive(true);
    });
  }

  Routine ShortCircuit(Ref<Node> label) {
    Flash(label->child("Lightning"), 2);
    Flash(current().nail->child("Lightning"), 2);
    SoundMgr::Instance()->PlayClip("T9L3Jingbao", false, 0.5f);
    // Awaited, so the sparks wait until the wire touches the wrong label.
    co_await Connect(current(), label);
    Say("T9L3DianHuoHua");
    Flash(huohuaLight, 1);
    deng->anim().play("deng_shansuo", Loop);
    co_await seconds(0.5);
    Say("T9L3Boom");
    deng->anim().play("dark");
    Flash(sparksLight, 0.5);
    Flash(smokeLight, 0.5);
    Flash(dengLightning, 2);
    co_await seconds(0.5);
    // The miss is reported 1.5 seconds after the choice: 0.5 for the wire, 0.5 for the sparks and
    // 0.5 for the smoke.
    OnAnswerError();
    co_await seconds(0.8);
    front->PlayEffect();
    if (!IsPk()) cuo->setActive(false);
  }

  Routine ShowWhatWasRight() override {
    Staging::pulse(*this, current().label, 0.2);
    // At double speed the wire needs 0.25 seconds instead of 0.5.
    co_await Connect(current(), current().label).speed(2);
  }

  // Callers don't await it, so several effects burn at once and each goes out after its own time.
  Routine Flash(Ref<Node> effect, double time) {
    effect->setActive(true);
    co_await seconds(time);
    effect->setActive(false);
  }

  void DoGameFadeOut() override {
    Say("T9L3gd");
    front->PlayEffect();
  }
};
COMPONENT(GamePrimaryT9L3)

}  // namespace app
