#include "app/gameshell/Placing.h"

#include <algorithm>
#include <cmath>

#include "engine/input.h"
#include "engine/screen.h"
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
  float distance(Vec place) const {
    const Vec off = place - middle;
    return std::hypot(std::max(0.f, std::abs(off.x) - half.x), std::max(0.f, std::abs(off.y) - half.y));
  }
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

static float hidden(const Patch& words, const std::vector<Patch>& things) {
  float sum = 0;
  for (const Patch& thing : things) sum += thing.overlap(words);
  return sum;
}

// ---- the hand ----

// Further down the screen's edge would cut off the hand.
static float lowestTip() { return 110 - Screen::size().y / 2; }

template <class... Kinds> static void findAny(const Node& node, const Frame& stage, std::vector<Patch>& found) {
  if (!node.running()) return;
  if ((node.has<Kinds>() || ...)) found.push_back(patchOf(node, stage));
  for (const Node* child : node.children()) findAny<Kinds...>(*child, stage, found);
}

// A bench or a post, on which the hand may lie; what runs across the whole screen is a belt that carries something.
static bool isFurniture(const Patch& thing) {
  const bool isPost = thing.half.x < 60 && thing.half.y > 200;
  return isPost || (thing.half.x > 300 && thing.half.x < Screen::size().x / 2);
}

// How much nearer a place is to one of them than to any other.
static float favour(Vec place, const std::vector<Patch>& choices) {
  std::vector<float> ways;
  for (const Patch& choice : choices) ways.push_back(choice.distance(place));
  std::ranges::sort(ways);
  return ways.size() > 1 ? ways[1] - ways[0] : 0;
}

static constexpr float goesDown = 0.25f;  // so much smaller is a hand that presses

// Places along the middle of each gap between two neighbours in a row, or in a column with the axes exchanged. They go
// on a little beyond its ends, where a narrow gap leaves no room for a fingertip.
static void addGaps(float Vec::*across, float Vec::*along, const std::vector<Patch>& choices,
                    std::vector<Vec>& places) {
  constexpr float beyond = 50, step = 10;
  const auto begin = [](const Patch& choice, float Vec::*axis) { return choice.middle.*axis - choice.half.*axis; };
  const auto end = [](const Patch& choice, float Vec::*axis) { return choice.middle.*axis + choice.half.*axis; };
  const auto isBeside = [&](const Patch& one, const Patch& other) {
    const float shared =
        std::min(end(one, along), end(other, along)) - std::max(begin(one, along), begin(other, along));
    return shared > std::min(one.half.*along, other.half.*along) && begin(other, across) >= end(one, across);
  };
  for (const Patch& one : choices) {
    const Patch* next = nullptr;
    for (const Patch& other : choices)
      if (isBeside(one, other) && (!next || other.middle.*across < next->middle.*across)) next = &other;
    if (!next) continue;
    const float last = std::max(end(one, along), end(*next, along)) + beyond;
    Vec place;
    place.*across = (end(one, across) + begin(*next, across)) / 2;
    place.*along = std::min(begin(one, along), begin(*next, along)) - beyond;
    for (; place.*along <= last; place.*along += step) places.push_back(place);
  }
}

namespace {

struct Pointing {  // a hand that reaches there, upwards or turned by so much
  Vec tip;
  float angle = 0;
  Vec toMiddle() const { return turnedBy(fromFingertip, angle); }
  Patch hand() const { return {tip + toMiddle(), {54, 54}}; }
};

}  // namespace

static constexpr float upwards = 0, downwards = 180, toTheRight = -90, toTheLeft = 90;

HandPose handOn(const Node& target, const Node& stage) {
  constexpr Vec touched = {0.75f, -0.6f};  // in halves of the target
  constexpr float hardlyLess = 400;        // square units
  const Patch patch = patchOf(target, stage.frame()), sign = {patch.middle, patch.half * 0.4f};
  std::vector<Patch> others;
  findAny<Touch, Text>(stage, stage.frame(), others);
  std::erase_if(others, [&](const Patch& other) { return other.area() > largestThing || other.overlap(patch) > 0; });

  const Vec farthest = Screen::size() * 0.5f - Vec{54, 62};  // of a hand that is whole
  std::optional<HandPose> best;
  float least = HUGE_VALF;
  for (const float angle : {upwards, toTheLeft, downwards, toTheRight}) {
    Pointing way = {patch.middle + patch.half * turnedBy(touched, angle), angle};
    const Vec middle = way.tip + way.toMiddle();
    way.tip = Vec{std::clamp(middle.x, -farthest.x, farthest.x), std::clamp(middle.y, -farthest.y, farthest.y)} -
              way.toMiddle();
    const float cost = hidden(way.hand(), others) + sign.overlap(way.hand());
    if (cost > least - hardlyLess) continue;
    least = cost;
    best = {stage.frame().out(way.tip + way.toMiddle()), angle};
  }
  return *best;
}

static std::vector<Pointing> gapsBetween(const std::vector<Patch>& choices) {
  std::vector<Vec> places;
  std::vector<Pointing> ways;
  addGaps(&Vec::x, &Vec::y, choices, places);
  for (const Vec place : places)
    for (const float angle : {upwards, downwards}) ways.push_back({place, angle});
  if (!ways.empty()) return ways;
  addGaps(&Vec::y, &Vec::x, choices, places);
  for (const Vec place : places)
    for (const float angle : {toTheRight, toTheLeft}) ways.push_back({place, angle});
  return ways;
}
static std::vector<Pointing> placesAllOver(Vec lowest, Vec highest) {
  constexpr float step = 20;
  std::vector<Pointing> ways;
  for (float x = lowest.x; x <= highest.x; x += step)
    for (float y = lowest.y; y <= highest.y; y += step) ways.push_back({{x, y}});
  return ways;
}

namespace {

class Ground {  // the choices on the stage, and what a hand between them should not lie on
 public:
  Ground(const std::vector<Ref<Node>>& targets, const Node& stage) {
    for (const Ref<Node>& target : targets)
      if (target && target->running())
        (target->interactable ? choices : found).push_back(patchOf(*target, stage.frame()));
    findAny<Touch>(stage, stage.frame(), touches);
    std::vector<Patch> everything;
    findThings(stage, nullptr, stage.frame(), everything);
    for (const Patch& thing : everything) {
      if (isFurniture(thing)) continue;
      const auto card = std::ranges::find_if(choices, [&](const Patch& choice) {
        return thing.overlap(choice) > nearlyAll * std::min(thing.area(), choice.area());
      });
      if (card == choices.end()) {
        things.push_back(thing);
        continue;
      }
      if (thing.area() < ofItsCard * card->area()) shown.push_back(thing);
      WidenBand(*card, thing);
    }
    if (low.x > high.x)
      for (const Patch& choice : choices) WidenBand(choice, choice);
  }

  // The best of these; none if each place is taken.
  std::optional<Pointing> BestOf(const std::vector<Pointing>& ways) const {
    std::optional<Pointing> best;
    Against least;
    for (const Pointing& way : ways) {
      if (IsTouching(way.tip) || IsTouching(way.tip + way.toMiddle() * goesDown)) continue;
      const Against reasons = ReasonsAgainst(way);
      if (reasons.favour > 3 || (best && !(reasons < least))) continue;
      least = reasons;
      best = way;
    }
    return best;
  }

  std::vector<Patch> choices, found;  // those that are open, and those that the child has used up

 private:
  static constexpr float nearlyAll = 0.7f, ofItsCard = 0.9f;

  // By what is seen of a choice: it can often be touched beyond its picture.
  void WidenBand(const Patch& choice, const Patch& picture) {
    for (float Vec::*axis : {&Vec::x, &Vec::y}) {
      const float from = std::max(choice.middle.*axis - choice.half.*axis, picture.middle.*axis - picture.half.*axis);
      const float to = std::min(choice.middle.*axis + choice.half.*axis, picture.middle.*axis + picture.half.*axis);
      low.*axis = std::min(low.*axis, from);
      high.*axis = std::max(high.*axis, to);
    }
  }

  bool IsTouching(Vec tip) const {
    constexpr Vec fromChoices = {3, 12}, fromOthers = {24, 24};  // whatever else can be touched
    return std::ranges::any_of(touches, [&](const Patch& touch) {
      const bool isChoice = std::ranges::any_of(
          choices, [&](const Patch& choice) { return choice.overlap(touch) > nearlyAll * touch.area(); });
      const Vec off = tip - touch.middle, half = touch.half + (isChoice ? fromChoices : fromOthers);
      return std::abs(off.x) < half.x && std::abs(off.y) < half.y;
    });
  }

  // The weightiest comes first, and what follows it only decides between equals. GameHand tests each over all games.
  struct Against {
    int favour = 0;  // it points at one choice rather than at the next
    int aside = 0;   // it does not lie between two of them
    int hidden = 0;  // it covers pictures
    int turned = 0;  // it does not point up
    float away = 0;  // from their middle
    auto operator<=>(const Against&) const = default;
  };
  Against ReasonsAgainst(const Pointing& way) const {
    constexpr float plainly = 15, hardly = 12, aLittle = 800;  // units, the last square
    constexpr float inside = 24;  // units, in which a tip is seen to lie between two cards, not beside them
    const Vec tip = way.tip, inner = isSideways(way) ? Vec{inside, 0} : Vec{0, inside};
    const Vec from = low + inner, to = high - inner;
    const Vec beyond = {std::max({0.f, from.x - tip.x, tip.x - to.x}), std::max({0.f, from.y - tip.y, tip.y - to.y})};
    const Patch hand = way.hand();
    const float covered = hidden(hand, shown) + (hidden(hand, things) + hidden(hand, choices)) / 8;
    return {int(favour(tip, choices) / plainly), int(lengthOf(beyond) / hardly), int(covered / aLittle),
            way.angle == upwards     ? 0
            : way.angle == downwards ? 2
                                     : 1,
            distanceBetween(tip, (low + high) * 0.5f)};
  }
  static bool isSideways(const Pointing& way) { return std::abs(way.angle) == 90; }

  std::vector<Patch> touches, shown, things;  // `shown` is what the choices bear, and no hand may hide
  Vec low{HUGE_VALF, HUGE_VALF}, high{-HUGE_VALF, -HUGE_VALF};  // the band in which the choices stand
};

}  // namespace

std::optional<HandPose> placeBeside(const std::vector<Ref<Node>>& targets, const Node& stage) {
  const Vec lowest = {-600, std::max(-300.f, lowestTip())}, highest = {570, 200};  // below the question
  constexpr Vec pointedAt = {60, 60};                                              // around a fingertip
  const Ground ground(targets, stage);
  if (ground.choices.empty()) return {};
  std::vector<Pointing> gaps = gapsBetween(ground.choices);
  std::erase_if(gaps, [&](const Pointing& way) {
    const Vec middle = way.hand().middle, palm = middle - fromFingertip;
    return palm.x < lowest.x || palm.x > highest.x || palm.y < lowest.y || std::max(way.tip.y, middle.y) > highest.y ||
           hidden(way.hand(), ground.found) > 0 || hidden({way.tip, pointedAt}, ground.found) > 0;
  });
  std::optional<Pointing> way = ground.BestOf(gaps);
  // There is one alone, or they stand too close. Who has found some already knows how.
  if (!way && ground.found.empty()) way = ground.BestOf(placesAllOver(lowest, highest));
  if (!way) return {};
  return HandPose{stage.frame().out(way->tip + way->toMiddle()), way->angle};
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
Vec onThisScreen(Vec place, const Node& scene) { return place + shiftAt(place, scene, scene); }

// ---- words ----

static std::vector<Patch> patchesOf(const std::vector<Area>& areas) {
  std::vector<Patch> patches;
  for (const Area& area : areas)
    patches.push_back({Vec{area.xMin + area.xMax, area.yMin + area.yMax} * 0.5f,
                       Vec{area.xMax - area.xMin, area.yMax - area.yMin} * 0.5f});
  return patches;
}
bool hidesNone(Vec place, Vec size, const std::vector<Area>& targets) {
  return hidden({place, size * 0.5f}, patchesOf(targets)) == 0;
}

std::optional<Spot> placeWords(Vec size, const std::vector<Area>& targets, const Node& scene) {
  constexpr float friendWidth = 60, step = 20;       // a friend stands out to the left of the words
  constexpr float costOfTouch = 4, costOfAway = 20;  // in units of what is covered
  const Frame canvas = {{1 / World::unit, 0, 0}, {0, 1 / World::unit, 0}, {0, 0, 1}, {}};
  const Vec half = size * 0.5f, edge = Screen::size() * 0.5f - Vec{12, 12};
  const std::vector<Patch> explained = patchesOf(targets);
  std::vector<Patch> things, touches;
  findThings(scene, nullptr, canvas, things);
  findAny<Touch>(scene, canvas, touches);
  std::erase_if(touches, [](const Patch& touch) { return touch.area() > largestThing; });

  const Patch& target = explained.front();
  std::optional<Spot> best;
  for (float x = half.x + friendWidth - edge.x; x <= edge.x - half.x; x += step) {
    for (float y = half.y - edge.y; y <= edge.y - half.y; y += step) {
      const Vec place = {x, y}, way = place - target.middle;
      const Patch words = {place, half}, withFriend = {place - Vec{friendWidth / 2, 0}, half + Vec{friendWidth / 2, 0}};
      if (hidden(words, explained) > 0) continue;
      const Vec gap = {std::max(0.f, std::abs(way.x) - target.half.x - half.x),
                       std::max(0.f, std::abs(way.y) - target.half.y - half.y)};
      const float cost = hidden(withFriend, things) + costOfTouch * hidden(withFriend, touches) +
                         costOfTouch * hidden(withFriend, explained) +
                         costOfAway * (lengthOf(gap) + 0.1f * lengthOf(way));
      if (!best || cost < best->cost) best = {place, cost};
    }
  }
  return best;
}

// ---- the marks ----

void placeMark(Node& mark, Ref<Node> judged, const Node& stage) {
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
