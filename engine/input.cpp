#include "engine/input.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

#include "engine/clock.h"
#include "engine/controls.h"
#include "engine/guard.h"
#include "engine/life.h"
#include "engine/ui.h"
#include "engine/world.h"

namespace eng {

struct Event {
  enum Kind : uint8_t { Finger, Hover, Wheel, Press, Text } kind;
  int finger = 0;
  Key key = Key::Count;
  bool down = false;
  Vec place, notches;
  std::string text;
};
struct Finger : Pointer {
  bool down = false;
  bool isAlone = true;              // no other finger has been down meanwhile
  bool isOutlived = false;          // what it came down for has gone: it may drag, but presses nothing
  bool helps = false;               // came down together with another one on the same thing: both are one tap
  Ref<Touch> touch, dragged, over;  // took the press; takes the drag; lies under the finger
  Ref<Touch> shut;                  // would have taken the press
};
static std::vector<Event> events;
static Finger fingers[Input::mostFingers];
static Finger mouse;  // while no button is down
static Pointer current;
static Node* scene;
static Ref<Node> lastFocus, lastRing;
static double ringMoved = -HUGE_VAL;  // by itself, and the child has not used it since
static bool keyHeld[int(Key::Count)], inFrame[int(Key::Count)], inStep[int(Key::Count)];

Ref<Node> Input::focus, Input::ring;
void Input::ringHasMoved() { ringMoved = Time::realNow; }

void Input::finger(int finger, bool down, Vec place) {
  events.push_back({.kind = Event::Finger, .finger = finger, .down = down, .place = place});
}
void Input::hover(Vec place) { events.push_back({.kind = Event::Hover, .place = place}); }
void Input::wheel(Vec place, Vec notches) {
  events.push_back({.kind = Event::Wheel, .place = place, .notches = notches});
}
void Input::key(Key key, bool down) { events.push_back({.kind = Event::Press, .key = key, .down = down}); }
void Input::typed(std::string_view text) { events.push_back({.kind = Event::Text, .text = std::string(text)}); }

bool Input::held(Key key) { return keyHeld[int(key)]; }
bool Input::pressed(Key key) { return (Time::inStep ? inStep : inFrame)[int(key)]; }
const Pointer& Input::pointer() { return current; }
static Finger& fingerOf(int number) { return fingers[unsigned(number) % std::size(fingers)]; }
int Input::fingersDown() {
  int down = 0;
  for (int number = 0; number < mostFingers; ++number) down += finger(number) != nullptr;
  return down;
}
const Pointer* Input::finger(int number) {
  const Finger& finger = fingerOf(number);
  return finger.down ? &finger : nullptr;
}
bool Pointer::tapsOn() const { return calm < PressTime::pause; }
void Input::tellUnheard(const Node* on, const char* why) {
  fprintf(stderr, "press on %s not heard: %s\n", on ? on->name().c_str() : "nothing", why);
}
Signal<bool&>& Input::beforePress() {
  static Signal<bool&> signal;
  return signal;
}
Signal<Ref<Node>, bool&>& Input::beforeTouch() {
  static Signal<Ref<Node>, bool&> signal;
  return signal;
}

static bool isFree(const Node& node) {
  for (const Node* above = &node; above; above = above->parent())
    if (!above->interactable || !above->touchable) return false;
  return node.running();
}
bool Touch::usable() const { return running() && isFree(node()); }
static bool takesPress(Ref<Touch> touch) {  // at once, or one waits there
  return touch && (touch->usable() || (!touch->early.empty() && isFree(touch->node())));
}
bool Touch::takesDrag() const { return !drag.empty() || !dragBegin.empty() || !dragEnd.empty(); }

// ---- what lies where ----

static Vec placeIn(const Node& node, Vec part) {  // -1 to 1 across its rectangle; in canvas units
  return node.frame().out(((part + Vec{1, 1}) * 0.5f - node.pivot) * node.size) * World::unit;
}
static bool isWindow(const Node& node) {  // nothing below shows outside its rectangle
  const Ref<Mask> mask = node.has<Mask>();
  return mask && !mask->inverted;
}

// Later children are drawn above earlier ones and above their parent. A node parked at infinity or
// of scale 0 gives coordinates that are no numbers, and so is never hit.
static Node* hitBelow(Node& node, const Frame& above, Vec place) {
  if (!node.running() || !node.touchable || node.outside || node.alpha * node.pose.alpha <= 0) return nullptr;
  const Frame frame = above * node.local();
  const Vec p = frame.in(place), low = node.pivot * node.size * -1, high = low + node.size;
  auto within = [&](Vec more) {
    return p.x >= low.x - more.x && p.x <= high.x + more.x && p.y >= low.y - more.y && p.y <= high.y + more.y;
  };
  if (!node.children().empty() && !within({}) && isWindow(node)) return nullptr;
  for (size_t i = node.children().size(); i-- > 0;)
    if (Node* found = hitBelow(*node.children()[i], frame, place)) return found;
  const Vec more{std::max(0.f, node.reach - node.size.x) / 2, std::max(0.f, node.reach - node.size.y) / 2};
  if (!node.solid || !within(more)) return nullptr;
  const Ref<TouchShape> shape = node.has<TouchShape>();
  return !shape || shape->holds(p) ? &node : nullptr;
}
Node* Input::hit(Vec place) { return scene ? hitBelow(*scene, {}, place * (1 / World::unit)) : nullptr; }

bool Input::shows(const Node& node) {
  if (!node.running()) return false;
  const Vec place = placeIn(node, {}) * (1 / World::unit);
  const Node* screen = &node;
  for (const Node* at = &node; at; at = at->parent()) {
    if (at->outside || at->alpha * at->pose.alpha < 0.05f || at->scale.x == 0 || at->scale.y == 0) return false;
    if (at != &node && isWindow(*at) && !at->contains(place)) return false;
    if (at->parent() && at->parent()->parent()) screen = at->parent();
  }
  return std::abs(place.x) * World::unit <= screen->size.x / 2 && std::abs(place.y) * World::unit <= screen->size.y / 2;
}

static std::vector<Ref<Touch>> touchesOn(const Node& node) {
  std::vector<Ref<Touch>> found;
  for (Component* component : node.components())
    if (Touch* touch = dynamic_cast<Touch*>(component)) found.push_back(touch);
  return found;
}
Ref<Touch> Input::touchOf(const Node& node) {
  Ref<Touch> best;
  const auto rank = [](const Touch& touch) { return 2 * touch.enabled() + touch.selectable(); };
  for (const Ref<Touch>& touch : touchesOn(node))
    if (!best || rank(*touch) > rank(*best)) best = touch;
  return best;
}
static Ref<Touch> handlerOf(Node* node) {
  for (; node; node = node->parent())
    if (Ref<Touch> touch = Input::touchOf(*node)) return touch;
  return {};
}
static Ref<Touch> shutOn(Ref<Touch> touch) {  // it, or another one on its node; sooner a button than a gesture
  Ref<Touch> shut;
  if (!touch) return shut;
  for (const Ref<Touch>& one : touchesOn(touch->node()))
    if (!one->usable() && (!shut || one->selectable() > shut->selectable())) shut = one;
  return shut;
}
static bool shareNode(Ref<Touch> a, Ref<Touch> b) { return a && b && &a->node() == &b->node(); }

// A choice and a gesture may stand on one node: both hear of the finger.
static void tellUsable(Node& node, Signal<> Touch::*signal) {
  for (const Ref<Touch>& touch : touchesOn(node))
    if (touch && touch->usable()) (*touch.*signal)();
}
// What has begun is told its end, also when it was hidden or shut meanwhile: it may hold something for that finger.
static void tellAll(Node& node, Signal<> Touch::*signal) {
  for (const Ref<Touch>& touch : touchesOn(node))
    if (touch) (*touch.*signal)();
}

// ---- what small hands do without meaning it: they tap twice, or on and on, and rest on the glass ----

static struct {  // of taps that follow each other on one spot
  Vec place, began;
  double since = 0, when = -HUGE_VAL, lifted = 0;  // the first; the latest
  int number = 0, finger = 0;
  bool hasPressed = false;  // the first of them fell on a control,
  Ref<Node> pressed;        // which may be gone
} taps;

static Ref<Node> controlAt(Vec place) {
  const Ref<Touch> touch = handlerOf(Input::hit(place));
  return touch ? &touch->node() : nullptr;
}
// Forefinger and middle finger, however far apart they come down.
static bool isBesideTheLast(Vec place) {
  const Pointer* last = Input::finger(taps.finger);
  return last && last->since == taps.when && taps.pressed && controlAt(place) == taps.pressed;
}
static bool followsTaps(Vec place) {
  constexpr float sameSpot = 60;  // less than from one cell of a board to the next
  const bool isNear = squaredLength(place - taps.place) < sameSpot * sameSpot;
  return Time::realNow - taps.when < PressTime::doubleTap && (isNear || isBesideTheLast(place));
}

static void countTap(Pointer& pointer) {
  const Vec place = pointer.place;
  if (!followsTaps(place) || Time::realNow - taps.since >= PressTime::tapRow) {
    const Ref<Node> control = controlAt(place);
    taps = {.began = place, .since = Time::realNow, .hasPressed = bool(control), .pressed = control};
  }
  taps.place = place;
  taps.when = Time::realNow;
  taps.finger = pointer.finger;
  pointer.taps = ++taps.number;
  pointer.lifted = Time::realNow - taps.lifted;
}
bool Input::isSlip(bool mayBeMeantAgain) {
  const bool isSlip = current.taps > 1 && (!mayBeMeantAgain || current.lifted < PressTime::jerk);
  if (isSlip) tellUnheard((focusShows ? focus : taps.pressed).get(), "two quick taps are one");
  return isSlip;
}
// Something else has come up where the first tap was, such as another view of the page.
static bool isMeantForWhatIsGone(Vec place) {
  return followsTaps(place) && taps.hasPressed && controlAt(place) != taps.pressed &&
         controlAt(taps.began) != taps.pressed;
}

static bool isNewPage;
static double turned, calmAfter, lastPressed = -HUGE_VAL;

static bool isHeard(Pointer& press, Ref<Node> on, double lasted = 0) {
  bool counts = true;
  press.calm = Time::realNow - lastPressed - lasted;
  current = press;
  Input::beforeTouch()(on, counts);
  return counts;
}
void Input::pageTurned(bool isUnasked) {
  isNewPage = true;
  calmAfter = isUnasked ? PressTime::pageSeen : PressTime::doubleTap;
  turned = Time::realNow;
}
bool Input::awaitsCalm() {
  const double lasted = focusShows ? PressTime::keyLasts : 0;  // of the latest press
  return isNewPage && Time::realNow - lastPressed - lasted < calmAfter && Time::realNow - turned < PressTime::tapRow;
}
bool InputPass::awaitsCalm(Vec place) { return Input::awaitsCalm() || isMeantForWhatIsGone(place); }

static void noteOthers(Finger& finger) {
  for (Finger& other : fingers)
    if (other.down && &other != &finger) other.isAlone = finger.isAlone = false;
}
static bool isResting(const Finger& finger) {
  return !finger.isAlone && Time::realNow - finger.since > PressTime::handRests;
}

// ---- fingers ----

static void click(Touch& touch) {
  Input::clicks = true;
  touch.click();
  const Button* button = dynamic_cast<Button*>(&touch);
  if (button && !button->ended() && !button->operation.empty())
    guarded(button, "click", [&] { button->node().call(button->operation); });
  Input::clicks = false;
}

static bool liesUnderAny(Ref<Touch> touch) {
  return mouse.over == touch ||
         std::any_of(std::begin(fingers), std::end(fingers), [&](const Finger& f) { return f.over == touch; });
}
static void slide(Finger& finger, Ref<Touch> to) {
  const Ref<Touch> from = finger.over;
  if (from == to) return;
  finger.over = {};
  const bool enters = to && !liesUnderAny(to);
  finger.over = to;
  if (from && from->running() && !liesUnderAny(from)) tellAll(from->node(), &Touch::leave);
  if (enters) tellUsable(to->node(), &Touch::enter);
}

static void press(Finger& finger, const Event& event) {
  Node* node = Input::hit(event.place);
  for (Node* at = node; at; at = at->parent())
    if (const Ref<Touch> above = at->has<Touch>(); above && above->usable() && above->catches()) node = at;
  const Ref<Touch> touch = handlerOf(node);
  finger = {};
  finger.finger = event.finger;
  finger.place = finger.began = event.place;
  finger.row = finger.since = Time::realNow;
  finger.helps = isBesideTheLast(event.place) && Time::realNow - taps.when < PressTime::doubleTap;
  countTap(finger);
  finger.down = true;
  noteOthers(finger);
  isNewPage = Input::awaitsCalm();
  Input::focusShows = false;
  if (isNewPage) return Input::tellUnheard(node, "the page has just turned");
  if (isMeantForWhatIsGone(event.place)) return Input::tellUnheard(node, "something else was there before");
  if (touch && !isHeard(finger, touch->node())) return;
  if (touch && touch->usable()) {
    finger.touch = touch;
    finger.pressed = touch->node();
  }
  finger.shut = shutOn(touch);
  Input::focus = {};
  for (Node* at = node; at && !Input::focus; at = at->parent())
    if (Ref<Touch> touch = Input::touchOf(*at); touch && touch->selectable() && touch->usable()) Input::focus = at;
  current = finger;
  slide(finger, touch);
  if (finger.touch) tellUsable(finger.touch->node(), &Touch::down);
  if (finger.touch && finger.touch->atOnce && finger.touch->usable() && !finger.helps) click(*finger.touch);
}

// A drag belongs to the control that was pressed or to the nearest above that wants it; then it is no click.
static void beginDrag(Finger& finger) {
  const float way = squaredLength(finger.place - finger.began);
  for (Node* at = finger.pressed.get(); at; at = at->parent()) {
    for (const Ref<Touch>& taker : touchesOn(*at)) {
      if (!taker->usable() || way <= (taker->slop ? Input::slip * Input::slip : 0) || !taker->takesDrag()) continue;
      finger.dragged = taker;
      taps = {};
      if (finger.touch && !shareNode(finger.touch, taker)) tellAll(std::exchange(finger.touch, {})->node(), &Touch::up);
      if (taker->usable()) taker->dragBegin();
      return;
    }
  }
}
// What opens under a finger that came down too early is held by it from then on.
static void takeHold(Finger& finger) {
  if (finger.touch || !finger.shut || !finger.shut->usable()) return;
  finger.touch = std::exchange(finger.shut, {});
  finger.pressed = finger.touch->node();
  tellUsable(finger.touch->node(), &Touch::down);
}
static bool slips(const Finger& finger) {
  return squaredLength(finger.place - finger.began) > Input::slip * Input::slip;
}
// A thing that comes in may have moved on under a finger that kept still.
static bool isLiftedOver(const Finger& finger, Ref<Touch> touch) {
  if (shareNode(handlerOf(Input::hit(finger.place)), touch)) return true;
  return !slips(finger) && !touch->node().contains(finger.place * (1 / World::unit));
}
static void tellEarly(const Finger& finger) {
  const bool stays = isLiftedOver(finger, finger.shut);
  if (!stays && !slips(finger)) return;
  if (stays && !finger.touch && finger.shut->early.empty()) Input::tellUnheard(&finger.shut->node(), "it is shut");
  for (const Ref<Touch>& touch : touchesOn(finger.shut->node())) {
    if (!touch || (touch->usable() && touch != finger.shut)) continue;  // that may have opened under a still finger
    if (!stays) touch->earlyDrag();
    else if (!finger.isOutlived) touch->early();
  }
}
static void move(Finger& finger, Vec place) {
  finger.moved = place - finger.place;
  finger.place = place;
  current = finger;
  slide(finger, handlerOf(Input::hit(place)));
  if (!finger.dragged) takeHold(finger);
  if (!finger.dragged && finger.touch) beginDrag(finger);
  if (finger.dragged && finger.dragged->usable()) finger.dragged->drag(place);
}
static const char* whyNoTap(const Finger& finger, Ref<Touch> on) {
  const bool hearsDown = !on->down.empty();
  if (finger.dragged || on->atOnce || (hearsDown && on->click.empty())) return nullptr;
  if (finger.isOutlived) return "what it was meant for has gone";
  if (finger.helps) return "another finger has pressed it";
  if (isResting(finger)) return "a hand rests there";
  const auto hearsSlide = [](const Ref<Touch>& touch) { return !touch->earlyDrag.empty(); };
  const bool mayHaveMoved = hearsDown || on->steers || std::ranges::any_of(touchesOn(on->node()), hearsSlide);
  return mayHaveMoved || isLiftedOver(finger, on) ? nullptr : "the finger was lifted over something else";
}
static void release(Finger& finger, Vec place) {
  if (!finger.dragged) takeHold(finger);
  finger.moved = place - finger.place;
  finger.place = place;
  current = finger;
  const Ref<Touch> touch = finger.touch, dragged = finger.dragged;
  slide(finger, {});
  finger.down = false;
  if (!isResting(finger)) lastPressed = Time::realNow;
  if (finger.finger == taps.finger) taps.lifted = Time::realNow;
  const bool isTap = !dragged && !finger.helps && !isResting(finger);
  if (touch && !touch->usable() && !touch->atOnce) finger.shut = touch;  // it was open for a moment only
  if (const Ref<Touch> on = touch ? touch : finger.shut)
    if (const char* why = whyNoTap(finger, on)) Input::tellUnheard(&on->node(), why);
  if (isTap && finger.shut) tellEarly(finger);
  finger.touch = finger.dragged = finger.shut = {};
  if (touch) tellAll(touch->node(), &Touch::up);
  if (dragged) dragged->dragEnd();
  if (!isTap || finger.isOutlived || !touch || !touch->usable() || touch->atOnce) return;
  if (isLiftedOver(finger, touch)) click(*touch);
}
void Input::letGo(const Node& part) {
  for (Finger& finger : fingers) {
    const Ref<Touch> touch = finger.touch ? finger.touch : finger.shut;
    finger.isOutlived |= touch && !touch->steers && touch->node().isIn(part);
  }
}
static void turnWheel(const Event& event) {
  for (Node* node = Input::hit(event.place); node; node = node->parent())
    if (Ref<Touch> touch = node->has<Touch>(); touch && touch->usable() && touch->wheel(event.notches)) return;
}

// ---- keys and focus ----

static constexpr Vec directions[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

// What no finger can reach, such as a button under an open panel, the remote does not reach either. Rows out of a
// list's window are reached through the list, which follows the focus.
static bool covered(Node& node) {
  const Vec middle = placeIn(node, {}) * (1 / World::unit);
  for (Node* at = node.parent(); at; at = at->parent())
    if (isWindow(*at) && !at->contains(middle)) return !at->has<ScrollView>() || covered(*at);
  for (const Vec part : {Vec{0, 0}, Vec{-0.8f, 0.8f}, Vec{0.8f, 0.8f}, Vec{-0.8f, -0.8f}, Vec{0.8f, -0.8f}}) {
    const Node* hit = Input::hit(placeIn(node, part));
    if (!hit || hit->isIn(node)) return false;
  }
  return true;
}

// Left and right lead along the row first; up and down to the nearest row, and there to what is nearest.
class Search {
 public:
  Search(Vec from, Vec direction, Ref<Node> but = {}) : from(from), direction(direction), but(but) {}

  void in(Node& node) {
    if (!node.running() || !node.interactable || !node.touchable || node.alpha <= 0) return;
    if (Ref<Touch> touch = Input::touchOf(node); touch && touch->selectable() && touch->enabled() && but != &node) {
      const Vec way = placeIn(node, {}) - from;
      const float straightAndNear = dot(way, direction) / std::max(squaredLength(way), 1e-3f);
      if (straightAndNear > 0) found.push_back({&node, straightAndNear});
    }
    for (Node* child : node.children()) in(*child);
  }
  Ref<Node> best() {
    std::ranges::stable_sort(found, std::greater(), &Found::straightAndNear);
    if (but && direction.y == 0) alongTheRow();
    if (but && direction.x == 0) toTheNearestRow();
    return firstOpen();
  }

 private:
  struct Found {
    Node* node;
    float straightAndNear;
  };
  struct Span {
    float first, last;
    bool overlaps(Span other) const {
      constexpr float slight = 8;
      return std::min(last, other.last) - std::max(first, other.first) > slight;
    }
  };
  const Vec from, direction;
  const Ref<Node> but;
  std::vector<Found> found;

  static Span spanOf(const Node& node, Vec along) {
    const Vec middle = placeIn(node, {}), right = placeIn(node, {1, 0}) - middle, up = placeIn(node, {0, 1}) - middle;
    const float at = dot(middle, along), half = std::abs(dot(right, along)) + std::abs(dot(up, along));
    return {at - half, at + half};
  }
  Node* firstOpen() const {
    const auto open = std::ranges::find_if(found, [](const Found& one) { return !covered(*one.node); });
    return open == found.end() ? nullptr : open->node;
  }
  std::pair<float, float> aside(const Node& node) const {  // of what begins equally far off, the nearest middle
    const Span own = spanOf(node, {1, 0});
    return {std::max({0.f, own.first - from.x, from.x - own.last}), std::abs(own.first + own.last - 2 * from.x)};
  }
  static Ref<ScrollView> listAround(const Node& node) {
    const Node* at = node.parent();
    while (at && !at->has<ScrollView>()) at = at->parent();
    return at ? at->has<ScrollView>() : Ref<ScrollView>();
  }
  void alongTheRow() {
    const Span row = spanOf(*but, {0, 1});
    const auto isInRow = [&](const Found& one) { return spanOf(*one.node, {0, 1}).overlaps(row); };
    const auto liesMoreAside = [&](const Found& one) {
      const Vec way = placeIn(*one.node, {}) - from;
      return std::abs(way.y) > std::abs(way.x) && !isInRow(one);
    };
    std::erase_if(found, liesMoreAside);
    std::ranges::stable_partition(found, isInRow);
  }
  void leaveOutTheOwnRow() {  // such as the tabs beside a list of settings
    const Span row = spanOf(*but, {0, 1}), column = spanOf(*but, {1, 0});
    std::erase_if(found, [&](const Found& one) {
      return spanOf(*one.node, {0, 1}).overlaps(row) && !spanOf(*one.node, {1, 0}).overlaps(column);
    });
  }
  void keepToTheList() {
    const Ref<ScrollView> list = listAround(*but);
    const auto isOutside = [&](const Found& one) { return listAround(*one.node) != list; };
    const auto isNext = [&](const Found& one) { return !isOutside(one) && !covered(*one.node); };
    if (list && list->vertical && std::ranges::any_of(found, isNext)) std::erase_if(found, isOutside);
  }
  void toTheNearestRow() {
    leaveOutTheOwnRow();
    keepToTheList();
    std::ranges::stable_sort(found, {}, [&](const Found& one) { return spanOf(*one.node, direction).first; });
    const Node* nearest = firstOpen();
    if (!nearest) return;
    const Span row = spanOf(*nearest, direction);
    std::erase_if(found, [&](const Found& one) { return !spanOf(*one.node, direction).overlaps(row); });
    std::ranges::stable_sort(found, {}, [&](const Found& one) { return aside(*one.node); });
  }
};
Ref<Node> Input::neighbour(Ref<Node> from, Vec direction) {
  if (!scene) return {};
  if (!from || !from->running() || covered(*from)) {  // nothing to start from: the first from the top left
    Search search({-1e4f, 1e4f}, {1, -1});
    search.in(*scene);
    return search.best();
  }
  if (const Ref<Button> button = from->has<Button>()) {
    const Ref<Node> fixed[] = {button->up_, button->down_, button->left_, button->right_};
    for (int i = 0; i < 4; ++i)
      if (const Ref<Node> next = fixed[i]; dot(directions[i], direction) > 0.7f && next)
        if (takesPress(Input::touchOf(*next))) return next;
    if (button->leads) return button->leads(direction);
  }
  Search search(placeIn(*from, direction), direction, from);
  search.in(*scene);
  return search.best();
}

static struct {  // the latest key
  Key key = Key::Count;
  double when = -HUGE_VAL, lifted = 0;
  double row = HUGE_VAL;  // when the first OK of this row of quick keys came
} latest;
static bool isOk(Key key) { return key == Key::Enter || key == Key::Space || key == Key::T; }
static bool isArrow(Key key) { return key <= Key::Right; }
static void countPress(Key key) {
  const double pause = Time::realNow - latest.when;
  const bool isAgain = key == latest.key && pause < PressTime::doubleTap;
  if (pause >= PressTime::keyRow || (isArrow(key) && isArrow(latest.key))) latest.row = HUGE_VAL;
  if (isOk(key)) latest.row = std::min(latest.row, Time::realNow);
  current = {};
  current.row = latest.row;
  current.since = Time::realNow;
  current.taps = 1 + isAgain;
  current.lifted = Time::realNow - latest.lifted;
  current.isRingNew = Time::realNow < ringMoved + PressTime::ringSeen;
  current.calm = Time::realNow - lastPressed;
  if (isArrow(key)) ringMoved = -HUGE_VAL;
  if (isArrow(key) && current.tapsOn()) lastPressed = Time::realNow;  // among quick taps it is no pause
  latest.key = key;
  latest.when = Time::realNow;
}

static bool isHeard(Key key) {
  if (!isOk(key)) return true;
  const bool counts = isHeard(current, Input::focus, PressTime::keyLasts);
  lastPressed = Time::realNow;
  if (!counts) return false;
  const char* why = isNewPage ? "the page has just turned" : nullptr;
  if (current.tapsOn() && Time::realNow < ringMoved + PressTime::atLast) why = "the ring has just moved by itself";
  else ringMoved = -HUGE_VAL;
  if (why) Input::tellUnheard(Input::focus.get(), why);
  return !why;
}
static void press(Key key, bool repeated) {
  Ref<Touch> touch;
  if (Input::focus && Input::focus->running() && !covered(*Input::focus)) touch = Input::touchOf(*Input::focus);
  if (!takesPress(touch)) touch = {};
  if (touch && touch->arrow(key)) return;
  if (isArrow(key) && Input::arrowsMoveFocus) {
    if (const Ref<Node> next = Input::neighbour(Input::focus, directions[int(key)])) Input::focus = next;
  } else if (touch && isOk(key) && Input::enterClicks && !repeated) {
    current.pressed = touch->node();
    current.place = current.began = placeIn(touch->node(), {});
    current.since = Time::realNow;
    countTap(current);
    if (touch->usable()) click(*touch);
    else if (Input::ring == Input::focus) touch->early();
    else Input::tellUnheard(Input::focus.get(), "no ring shows it yet");
  }
}
static void tellFocus() {
  const bool isLed =
      !Input::focusShows ||
      (isArrow(latest.key) && (keyHeld[int(latest.key)] || Time::realNow <= latest.when + PressTime::ringLed));
  const Ref<Touch> touch = Input::focus ? Input::touchOf(*Input::focus) : Ref<Touch>();
  const bool isOpen = !touch || touch->usable();
  if (isOpen || (Input::focus != lastFocus && !isLed)) Input::ringStays = false;
  Input::ring = isOpen || (Input::ringStays && takesPress(touch)) ? Input::focus : Ref<Node>();
  if (Input::ring && std::exchange(lastRing, Input::ring) != Input::ring && !isLed) Input::ringHasMoved();
  if (Input::focus == lastFocus) return;
  const Ref<Node> before = std::exchange(lastFocus, Input::focus);
  if (const Ref<Button> button = before ? before->has<Button>() : Ref<Button>()) button->deselected();
  if (const Ref<Button> button = lastFocus ? lastFocus->has<Button>() : Ref<Button>()) button->selected();
}

static void handleEvent(const Event& event) {
  switch (event.kind) {
    case Event::Finger: {
      Finger& finger = fingerOf(event.finger);
      if (event.down) {
        if (finger.down) move(finger, event.place);
        else press(finger, event);
      } else if (finger.down) {
        release(finger, event.place);
      }
      break;
    }
    case Event::Hover:
      current = {};
      current.place = event.place;
      slide(mouse, handlerOf(Input::hit(event.place)));
      break;
    case Event::Wheel: turnWheel(event); break;
    case Event::Press: {
      const int key = int(event.key);
      const bool repeated = std::exchange(keyHeld[key], event.down);
      if (event.down && !repeated) {
        if (isOk(event.key)) isNewPage = Input::awaitsCalm();
        Input::focusShows = true;
        countPress(event.key);
        if (!isHeard(event.key)) break;
        inFrame[key] = inStep[key] = true;
      }
      if (event.down) press(event.key, repeated);
      else taps.lifted = latest.lifted = Time::realNow;
      break;
    }
    case Event::Text:
      if (const Ref<Touch> touch = Input::focus ? Input::focus->has<Touch>() : Ref<Touch>(); touch && touch->usable())
        guarded(touch.get(), "typed text", [&] { touch->typed(event.text); });
  }
}

static bool isPress(const Event& event) {
  if (!event.down) return false;
  return event.kind == Event::Finger ? !fingerOf(event.finger).down : !keyHeld[int(event.key)];
}
static bool comesTooSoon(const Event& event) {
  bool waits = false;
  if (isPress(event)) Input::beforePress()(waits);
  return waits;
}

void InputPass::open(Node& root) { scene = &root; }
void InputPass::handle() {
  tellFocus();
  const std::vector<Event> due = std::exchange(events, {});
  for (auto event = due.begin(); event != due.end(); ++event) {
    if (comesTooSoon(*event)) {
      events.insert(events.begin(), event, due.end());
      return;
    }
    handleEvent(*event);
    tellFocus();
  }
}
void InputPass::stepDone() { std::fill(std::begin(inStep), std::end(inStep), false); }
void InputPass::frameDone() { std::fill(std::begin(inFrame), std::end(inFrame), false); }
void InputPass::clear() {
  scene = nullptr;
  events.clear();
  Input::focus = Input::ring = lastFocus = lastRing = {};
  Input::arrowsMoveFocus = Input::enterClicks = Input::focusShows = true;
  Input::beforePress().clear();
  Input::beforeTouch().clear();
  for (Finger& finger : fingers) finger = {};
  mouse = {};
  current = {};
  taps = {};
  latest = {};
  lastPressed = -HUGE_VAL;
  ringMoved = -HUGE_VAL;
  isNewPage = false;
  stepDone();
  frameDone();
  std::fill(std::begin(keyHeld), std::end(keyHeld), false);
}

COMPONENT(Touch)
COMPONENT(Button)

}  // namespace eng
