// Each gesture of OtherEx.h by itself. What it notices is logged.
#include <cmath>

#include "app/demo/Demo.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/SmallComponents.h"
#include "engine/anim.h"

namespace app::demo {

// Tries gestures one component at a time: start() puts a gesture's content object or a Touch on a
// node and gives it handlers, which write what they notice to the log. Several components then
// call offerRemoval, so that a neighbouring button can take the gesture off the node again through
// GestureRegistry. testCrossArea and testSlide2 clear their own node in that registry when they
// are destroyed.
static Handler<> logs(std::string text) {
  return [text] { Log::Info(text); };
}
static std::string textOf(float number) {
  char text[32];
  snprintf(text, sizeof text, "%g", number);
  return text;
}

// The button beside the thing takes its gesture away.
static void offerRemoval(Node& thing, const std::string& told) {
  // The button is looked up under the thing's parent, so the thing needs a parent with a child of
  // that name. The Ref and the text are copied into the handler, which runs after this call has
  // returned.
  onClick(thing.parent()->child("removeBtn"), [thing = Ref(thing), told] {
    GestureRegistry::Remove(*thing);
    Log::Info(thing->name() + told);
  });
}

struct testClick : Component {  // where it was clicked, in its own units
  Ref<Node> canvas;
  FIELDS(Component, canvas)
  void start() override {
    Vec factor{1, 1};
    // Gathers the inverse scales from this node up to the canvas, whose own scale is left out.
    // With scale 2 here and 4 in the parent, factor is 1/2/4 = 0.125, so 80 units on the canvas
    // are 10 of this node's. It is worked out once, so a later change of scale is not followed.
    for (const Node* at = &node(); at && at != canvas.get(); at = at->parent())
      factor = {factor.x / at->scale.x, factor.y / at->scale.y};
    node().solid = true;
    node().own<Touch>().click.add([this, factor] {
      const Vec onCanvas = canvas->frame().in(Input::pointer().place * (1 / World::unit));
      Log::Info("basePosition:" + demo::textOf((onCanvas - node().position) * factor));
    });
  }
};

struct testCrossArea : Component {
  int CrossKeyCount = 0, UpdateCount = 0;
  Ref<Node> crossArea;
  Ref<Anim> RightAnimator, LeftAnimator, UpAnimator, DownAnimator;
  FIELDS(Component, crossArea, RightAnimator, LeftAnimator, UpAnimator, DownAnimator)

  void start() override {
    CrossAreaContent& pad = *OtherEx::Add<CrossAreaContent>(crossArea);
    pad.onPointerDown = logs("按下事件");
    pad.onPointerUp = logs("抬起事件");
    Bind(pad[Way::Right], "右边", RightAnimator);
    Bind(pad[Way::Left], "左边", LeftAnimator);
    Bind(pad[Way::Up], "上边", UpAnimator);
    Bind(pad[Way::Down], "下边", DownAnimator);
  }
  void Bind(CrossAreaContent::Arm& arm, const std::string& side, Ref<Anim> animator) {
    arm.onPressed = logs("点了一下" + side);
    arm.onDown = [animator] { animator->play("down"); };
    arm.onUp = [animator] { animator->trigger("up"); };
    // Counts calls and not presses: holding an arm keeps raising CrossKeyCount for as long as the
    // hover handler is called.
    arm.onHover = [this, side](float) {
      Log::Info("按住了" + side);
      ++CrossKeyCount;
    };
  }
  void update() override { ++UpdateCount; }
  void late() override {
    setText(node("keys"), std::to_string(CrossKeyCount) + " CrossKeyCount");
    setText(node("frames"), std::to_string(UpdateCount) + " updateCount");
    // 300 updates and 120 hover calls give offset:180. The number stands still while both counters
    // grow together.
    setText(node("offset"), "offset:" + std::to_string(UpdateCount - CrossKeyCount));
  }
  void destroyed() override { GestureRegistry::Clear(node()); }
};

struct testDrag : Component {  // it registers no gesture: taking away what is not there does no harm
  void start() override { offerRemoval(node(), "删除了拖拽事件"); }
};

struct testLongPress : Component {
  void start() override {
    LongPressContent& press = *OtherEx::Add<LongPressContent>(node());
    press.beginPress = logs("开始长按" + node().name());
    press.onPress = logs("长按成功的响应" + node().name());
    press.endPress = logs("结束长按" + node().name());
    press.maxPressTime = 2;
    offerRemoval(node(), "删除了长按事件");
  }
};

struct testRound : Component {
  Ref<Node> frontObject;
  FIELDS(Component, frontObject)
  void start() override {
    RoundContent& stick = *OtherEx::Add<RoundContent>(node());
    stick.onPointerDown = logs("开始拖拽");
    stick.onPointerUp = logs("结束拖拽");
    stick.onDirection = [](Vec way, float strength) {
      Log::Info("拖拽的方向:" + demo::textOf(way) + " 拖拽的强度:" + textOf(strength));
    };
    stick.frontObject = frontObject;
    stick.maxDistance = 50;
    stick.returnTime = 0.1;
    offerRemoval(node(), "删除了万向事件");
  }
};

struct testSlide : Component {
  void start() override {
    SlideContent& swipe = *OtherEx::Add<SlideContent>(node());
    swipe.beginSlide = logs("开始滑动");
    swipe.onSlide = [](Vec) {
      const Vec way = Input::pointer().place - Input::pointer().began;
      // The root is taken of the absolute value and the sign is put back, since the root of a
      // negative number is NaN: -9 gives -3.
      const auto root = [](float part) { return textOf(std::copysign(std::sqrt(std::abs(part)), part)); };
      Log::Info("滑动中,x方向" + root(way.x) + ",y方向" + root(way.y) + ",xy长度" + root(squaredLength(way)));
    };
    swipe.endSlide = [](Vec) { Log::Info("结束滑动"); };
    offerRemoval(node(), "删除了滑动事件");
  }
};

struct testSlide2 : Component {
  void start() override {
    OtherEx::Add<SlideContent>(node())->endSlideWay = [](Way way) {
      // The text is picked by the number of the Way, so the order here must stay that of the enum:
      // right, up, left, down.
      static constexpr const char* told[] = {"向右划了一下", "向上划了一下", "向左划了一下", "向下划了一下"};
      Log::Info(told[int(way)]);
    };
  }
  void destroyed() override { GestureRegistry::Clear(node()); }
};

COMPONENT(testClick)
COMPONENT(testCrossArea)
COMPONENT(testDrag)
COMPONENT(testLongPress)
COMPONENT(testRound)
COMPONENT(testSlide)
COMPONENT(testSlide2)

}  // namespace app::demo
