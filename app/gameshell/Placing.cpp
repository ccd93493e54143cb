#include "app/gameshell/Placing.h"

#include <algorithm>
#include <cmath>

#include "engine/input.h"
#include "engine/ui.h"

namespace app {
namespace {

struct Patch {  // a rectangle in the units of the stage
  Vec middle, half;

  float overlap(const Patch& other) const {
    const auto along = [&](float Vec::*axis) {
      const float low = std::max(middle.*axis - half.*axis, other.middle.*axis - other.half.*axis);
      const float high = std::min(middle.*axis + half.*axis, other.middle.*axis + other.half.*axis);
      return std::max(0.f, high - low);
    };
    return along(&Vec::x) * along(&Vec::y);
  }
  float area() const { return 4 * half.x * half.y; }
};

// As it lies on the stage, which a battle shows smaller and off the middle.
Patch patchOf(const Node& node, const Frame& stage) {
  const Frame frame = node.frame();
  const Ref<Text> text = node.has<Text>();
  const Vec half = (text ? text->extent() : node.size) * (0.5f / stage.x.x);
  return {stage.in(frame.out((Vec{0.5f, 0.5f} - node.pivot) * node.size)),
          {std::abs(frame.x.x) * half.x + std::abs(frame.y.x) * half.y,
           std::abs(frame.x.y) * half.x + std::abs(frame.y.y) * half.y}};
}

// What a mark should leave free. A picture larger than this is a table, a wall or a board, on which it may lie.
constexpr float largestThing = 420 * 420;
void findThings(const Node& node, const Node* judged, const Frame& stage, std::vector<Patch>& things) {
  if (!node.running() || node.alpha <= 0) return;
  const bool isOtherChoice = node.has<Touch>() && &node != judged;
  const bool isShown = (node.has<Picture>() || node.has<Text>()) && (&node != judged || !node.has<Touch>());
  if (isOtherChoice || isShown) {
    const Patch patch = patchOf(node, stage);
    if (patch.area() < largestThing) things.push_back(patch);
  }
  for (const Node* child : node.children()) findThings(*child, judged, stage, things);
}

}  // namespace

// ---- the hand ----

Vec HandPlace(const Node& target, const Node& stage) {
  constexpr Vec touched = {0.75f, -0.6f};  // in halves of the target
  constexpr float lowest = -312;
  const Patch patch = patchOf(target, stage.frame());
  Vec place = patch.middle + patch.half * touched + fromFingertip;
  place.y = std::max(place.y, lowest);
  return stage.frame().out(place);
}

std::vector<Vec> HandPlaces(std::vector<Ref<Node>> targets, const Node& stage) {
  constexpr float lineHeight = 2;  // world units
  std::erase_if(targets,
                [](const Ref<Node>& target) { return !target || !target->running() || !target->interactable; });
  std::vector<Vec> places;
  for (const Ref<Node>& target : targets) places.push_back(HandPlace(*target, stage));
  std::ranges::sort(places, {}, [](Vec place) { return std::pair(-std::round(place.y / lineHeight), place.x); });
  return places;
}

// How far the edge to which a thing keeps lies from where it was written.
static Vec shiftOf(const Node& thing, const Node& scene) {
  constexpr Vec written = {1280, 720};
  for (const Node* at = &thing; at != &scene; at = at->parent())
    if (at->anchor != Vec() && at->parent()->size == scene.size) return at->anchor * (scene.size - written) * 0.5f;
  return {};
}
static Vec shiftAt(Vec place, const Node& below, const Node& scene) {
  for (const Node* node : below.children()) {
    if (!node->running()) continue;
    if (const Vec shift = shiftOf(*node, scene); shift != Vec() && node->has<Touch>()) {
      const Patch patch = patchOf(*node, scene.frame());
      const Vec off = place + shift - patch.middle;
      if (std::abs(off.x) <= patch.half.x && std::abs(off.y) <= patch.half.y) return shift;
    }
    if (const Vec shift = shiftAt(place, *node, scene); shift != Vec()) return shift;
  }
  return {};
}
Vec OnThisScreen(Vec place, const Node& scene) { return place + shiftAt(place, scene, scene); }

// ---- the marks ----

void PlaceMark(Node& mark, Ref<Node> judged, const Node& stage) {
  constexpr float radius = 52, step = 26;
  constexpr Vec lowest = {-580, -300}, highest = {580, 196};  // on the screen, and below the question
  constexpr float costOfAway = 5;                             // a unit further off is as bad as so much covered
  constexpr int steps = 12;                                   // to either side
  const Patch target = judged && judged->running() ? patchOf(*judged, stage.frame()) : Patch();
  const Vec corner = target.middle + target.half;
  std::vector<Patch> things;
  findThings(stage, judged.get(), stage.frame(), things);

  const auto costOf = [&](Vec place) {
    const Vec way = place - target.middle;
    const float away =
        std::hypot(std::max(0.f, std::abs(way.x) - target.half.x), std::max(0.f, std::abs(way.y) - target.half.y));
    // Of equally free places the one that is plainly this thing's, and at its upper right.
    float cost = costOfAway * (4 * away + lengthOf(way)) + distanceBetween(place, corner);
    for (const Patch& thing : things) cost += thing.overlap({place, {radius, radius}});
    return cost;
  };
  Vec best;
  float least = HUGE_VALF;
  const Vec stride = {std::max(step, (target.half.x + 2 * radius) / steps),
                      std::max(step, (target.half.y + 2 * radius) / steps)};
  for (int column = -steps; column <= steps; ++column) {
    for (int row = -steps; row <= steps; ++row) {
      const Vec wanted = target.middle + stride * Vec{float(column), float(row)};
      const Vec place = {std::clamp(wanted.x, lowest.x, highest.x), std::clamp(wanted.y, lowest.y, highest.y)};
      if (const float cost = costOf(place); cost < least) {
        least = cost;
        best = place;
      }
    }
  }
  mark.scale = Vec{1, 1, 1} * (2 * radius / std::max(mark.size.x, 1.f));
  mark.setWorldPosition(stage.frame().out(best));
}

}  // namespace app
