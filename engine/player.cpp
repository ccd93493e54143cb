#include "engine/player.h"

#include <cmath>

#include "engine/life.h"
#include "engine/ui.h"

namespace eng {

void Player::frame() {
  world_.frame(frameLength);
  if (eachFrame) eachFrame();
}
void Player::run(double seconds) {
  until(seconds, [] { return false; });
}
bool Player::until(double atMost, const std::function<bool()>& done) {
  for (const double end = Time::realNow + atMost; Time::realNow + 1e-9 < end;) {
    if (done()) return true;
    frame();
  }
  return done();
}

Vec Player::placeOf(const Node& node) {
  const Vec middle = (Vec{0.5f, 0.5f} - node.pivot) * node.size;
  return node.frame().out(middle) * World::unit;
}

template <class F> static void everyVisible(Node& node, const F& f) {
  if (!node.running()) return;
  if (Input::shows(node)) f(node);
  for (Node* child : node.children()) everyVisible(*child, f);
}

static bool hasPath(const Node& node, std::string_view path) {
  const Node* at = &node;
  while (at) {
    const size_t slash = path.rfind('/');
    if (at->name() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    if (slash == path.npos) return true;
    path = path.substr(0, slash);
    at = at->parent();
  }
  return false;
}

Ref<Node> Player::see(std::string_view what) const {
  Ref<Node> named, shown;  // the last found lies on top
  everyVisible(world_.canvas(), [&](Node& node) {
    if (hasPath(node, what)) named = node;
    if (Ref<Text> text = node.has<Text>(); text && text->plain().find(what) != std::string::npos) shown = node;
  });
  return named ? named : shown;
}

void Player::look() {
  until(2, [] { return !Input::awaitsCalm(); });
}

bool Player::tap(std::string_view what) {
  look();
  const Ref<Node> node = see(what);
  if (!node) return false;
  const Vec place = placeOf(*node);
  for (Node* hit = Input::hit(place); hit; hit = hit->parent()) {
    const Ref<Touch> touch = Input::touchOf(*hit);
    if (!touch) continue;
    if (!touch->usable() || !(node->isIn(*hit) || hit->isIn(*node))) return false;  // something else lies over it
    tapAt(place);
    return true;
  }
  return false;
}
void Player::tap(Node& node) {
  look();
  tapAt(placeOf(node));
}
static const Node* controlAt(Vec place) {
  const Node* hit = Input::hit(place);
  while (hit && !Input::touchOf(*hit)) hit = hit->parent();
  return hit;
}
static bool hasRoomForTwo(Vec place, Vec halfApart) {
  return controlAt(place - halfApart) == controlAt(place) && controlAt(place + halfApart) == controlAt(place);
}
double Player::pressLasts() {
  constexpr double tenth = 0.1, atRest = 1;  // seconds
  if (hand == Slow) return atRest;
  if (hand == Brisk || hand == Twice || hand == OnAndOn) return tenth;
  return tenth * (1 + presses++ % 3);
}
void Player::tapAt(Vec place) {
  constexpr double betweenTaps = 0.1;  // seconds
  constexpr Vec slip = {16, -19}, halfApart = {32, 0};
  until(2, [&] { return !InputPass::awaitsCalm(place); });
  const int nextFinger = finger % 8 + 1;
  const bool comesWithNext = hand == TwoFingers && hasRoomForTwo(place, halfApart);
  const Vec pressed = comesWithNext ? place - halfApart : place, lifted = hand == Slipping ? place + slip : pressed;
  for (int taps = hand == Twice ? 2 : hand == OnAndOn ? 5 : 1; taps > 0; --taps) {
    Input::finger(finger, true, pressed);
    if (comesWithNext) Input::finger(nextFinger, true, place + halfApart);
    run(pressLasts());
    if (comesWithNext) Input::finger(nextFinger, false, place + halfApart);
    Input::finger(finger, false, lifted);
    run(taps > 1 ? betweenTaps : frameLength);
  }
}
void Player::drag(Vec from, Vec to, double seconds) {
  const int moves = std::max(2, int(seconds / frameLength));
  Input::finger(finger, true, from);
  frame();
  for (int i = 1; i <= moves; ++i) {
    Input::finger(finger, true, from + (to - from) * (float(i) / float(moves)));
    frame();
  }
  Input::finger(finger, false, to);
  frame();
}
void Player::drag(Node& from, Node& to, double seconds) { drag(placeOf(from), placeOf(to), seconds); }
void Player::press(Key key) {
  if (key == Key::Enter || key == Key::Space) look();
  Input::key(key, true);
  frame();
  Input::key(key, false);
  frame();
}

std::string Player::screen() const {
  std::string out;
  everyVisible(world_.canvas(), [&](Node& node) {
    const Ref<Text> text = node.has<Text>();
    const Ref<Touch> touch = Input::touchOf(node);
    if (!text && !touch) return;
    out += node.name().empty() ? "?" : node.name();
    if (text) out += " \"" + text->plain() + '"';
    if (touch) out += touch->usable() ? " [touch]" : " [shut]";
    if (Input::focus == node) out += " [focus]";
    out += '\n';
  });
  return out;
}

}  // namespace eng
