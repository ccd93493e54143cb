// What a finger does with a thing beyond pressing it: drag it home, hold it, swipe, a cross of four arrows, a joystick.
//
//   Ref<DragContent> drag = OtherEx::Add<DragContent>(fruit);
//   drag->SetCanDrag(true);
//   drag->endDrag = [=, this] { Drop(fruit); };
//
// A gesture ends with its thing, and so with the game.
#pragma once
#include "engine/input.h"
#include "engine/tween.h"

namespace app {
using namespace eng;

struct OtherEx {
  template <class Gesture> static Ref<Gesture> Add(Ref<Node> thing) {  // takes the place of an earlier one
    if (const Ref<Gesture> old = thing->has<Gesture>()) old->destroyNow();
    return thing->add<Gesture>();
  }
  // While this game runs, one finger at a time drags, one swipes and one steers: a second hand confuses nothing.
  static void SetSingleMode(Component& game) { singleMode = game; }
  static bool isSingleMode() { return bool(singleMode); }

 private:
  static inline Ref<Component> singleMode;
};

// Where a stroke leads: the quarter of the circle that it lies in.
enum class Way { Right, Up, Left, Down };
Way wayOf(Vec stroke);

struct GestureTouch : Touch {};  // beside the thing's button, if it has one: each is opened and shut by itself

template <class Kind> class Gesture : public Component {
 protected:
  void wake() override {
    node().solid = true;
    touch = node().template has<GestureTouch>();
    if (!touch) touch = node().template add<GestureTouch>();
  }
  void Allow(bool can) {  // with it all gestures of the thing
    if (touch) touch->setEnabled(can);
  }
  bool Take() {  // false: another finger is at it
    if (OtherEx::isSingleMode() && holder) return false;
    holder = this;
    return true;
  }
  void Release() {
    if (holder == Ref<Component>(this)) holder = {};
  }
  Ref<Touch> touch;

 private:
  static inline Ref<Component> holder;
};

// The thing follows the finger. It may fly back to where it was taken.
class DragContent : public Gesture<DragContent> {
 public:
  Handler<> beginDrag, onDrag, endDrag;
  Handler<> earlyDrag;  // a finger has drawn it to Input::pointer().place while it was shut, and it stayed
  Vec basePosition;     // in the world, when it was taken
  void SetCanDrag(bool canDrag) { Allow(dragAble = canDrag); }
  void DropAt(Vec worldPlace);  // as if a finger had drawn it there
  void SetAutoBack(bool isAutoBack, double time = 0.5) {
    autoBack = isAutoBack;
    backTime = time;
  }
  void wake() override;

 private:
  void Begin(), Drag(Vec place), End();
  bool dragAble = false, autoBack = false, follows = false;
  double backTime = 0.5;
};

// The thing stays; the game hears where the finger is, from its press on.
class UpdateDragContent : public Gesture<UpdateDragContent> {
 public:
  Handler<Vec> onDrag;  // a place in the world, other than the last
  void SetCanDrag(bool canDrag) { Allow(canDrag); }
  void wake() override;

 private:
  void Report(Vec place);
  Vec basePosition;
};

// The thing glides after the finger, held where it was taken.
class UIDragMover : public Gesture<UIDragMover> {
 public:
  bool IsInterable = true;  // set to false it lets go at once
  void wake() override;
  void update() override;

 private:
  Vec targetPosition, offset;  // in the world
  bool dragging = false;
};

class LongPressContent : public Gesture<LongPressContent> {
 public:
  Handler<> beginPress, onPress, endPress;  // the second once it was held so long; the last in any case
  double maxPressTime = 2;
  double currentPressTime() const { return presses ? Time::now - began : 0; }
  void SetCanPress(bool canPress) { Allow(canPress); }
  void wake() override;
  void update() override;

 private:
  void End();
  double began = 0;
  bool presses = false;
};

class SlideContent : public Gesture<SlideContent> {
 public:
  Handler<> beginSlide;
  Handler<Vec> onSlide, endSlide;  // how far the finger moved since the last time; since it went down
  Handler<Way> endSlideWay;
  void wake() override;

  // ---- for others: nothing in the app calls these ----
  void SetCanSlide(bool canSlide) { Allow(canSlide); }

 private:
  void Begin(), End();
  bool slides = false;
};

// Four arrows under one finger, on the child "effectArea". Keys that do the same are the game's matter.
class CrossAreaContent : public Component {
 public:
  struct Arm {
    Handler<> onDown, onPressed, onUp;  // the second each time the finger moves on it
    Handler<float> onHover;             // seconds of this frame, while it is held
  } arms[4];                            // by Way
  Arm& operator[](Way way) { return arms[int(way)]; }
  Handler<> onPointerDown, onPointerUp;
  float maskRadius = 15;  // around the middle nothing is pressed
  void wake() override;
  void update() override;

 private:
  void Press(Vec place), Let();
  int held = -1;
};

// A knob that the finger pulls out of the middle.
class RoundContent : public Gesture<RoundContent> {
 public:
  Handler<Vec, float> onDirection;  // where to and how strongly, 0 to 1; every frame while it is pulled
  Handler<Vec, float> onDirectionChange;
  Handler<> onPointerDown, onPointerUp;
  Ref<Node> frontObject;  // the knob, a child
  float maxDistance = 225;
  bool autoReturn = true;
  double returnTime = 0.2;
  void SetCanPress(bool canPress) { Allow(canPress); }
  void wake() override;
  void update() override;

 private:
  void Pull(Vec place), Let();
  Vec lastDirection;
  float strength = 0;
  Tween back;
  bool pulls = false;
};

// Flies to a place in the world over an arc, which rises with the distance.
Tween flyInArc(Component& by, Ref<Node> what, Vec to, double seconds, float yOffset = 0.77f);
// Is flung away from where it stands, its head first: nine steps, each as long as the curve through these points is far
// from the middle at 0.1, 0.2 ... 0.9 of its way.
Routine fling(Component& by, Ref<Node> what, Vec point1, Vec point2, Vec point3);

}  // namespace app
