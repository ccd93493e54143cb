/*
 * Leads a child through a game's first moves by darkening the scene except for holes, pointing
 * with a hand and placing words beside the target. InitGuide decides whether the guide runs and
 * sets IsGuiding on the panel, which the step methods check, so it must come before them. A step
 * then cuts the holes, opens the wall over the first one and looks for a spot for the bubble.
 * PassGuide and BreakGuide both finish in End, which gives back the arrow keys and silences the
 * voice.
 */
#include "app/gameshell/GameGuide.h"

#include <algorithm>
#include <cmath>

#include "app/core/AppConfig.h"
#include "app/core/GameEntry.h"
#include "app/core/Log.h"
#include "app/core/SettingKey.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/CacheManager.h"
#include "app/ui/InputMgr.h"
#include "app/ui/MaskClickFilter.h"
#include "app/ui/UIEventManager.h"
#include "engine/anim.h"
#include "engine/bundle.h"
#include "engine/screen.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

static constexpr double untilAgain = 7;  // seconds between two times that a voice is heard

void GameGuide::wake() {
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(PathConfig::builtin + "/UIPanel/GameGuide.ab", error);
  // look stays empty here, and InitGuide then answers false, so the game goes on without a guide.
  if (!bundle) return Log::Error("a game has no guide to show: " + error);
  look = node().add(bundle->make());
  look->alpha = 0;
  look->child("hole1").touchable = false;  // the wall keeps touches out, not the dark itself
  UIEventManager::AddOnClickHandler(look->find("SkipBtn"), {this, &GameGuide::BreakGuide});
}

static const char* const inCourseKey = "IsPlayGameFormUnit";  // scripts read it, too
static bool isInCourse() { return QB::Cache->GetInt(inCourseKey) == 1; }
void GameGuide::SetInCourse(bool inCourse) { QB::Cache->SetInt(inCourseKey, inCourse); }

static bool isNeeded(const GameBasePanel& game) {
  if (GameBasePanel::IsPk()) return false;
  return isInCourse() || SettingUtility::GetIfPrimaryGameGuide(game.gameUnit, game.gameLevel);
}
bool GameGuide::InitGuide(GameBasePanel& panel, bool isCanBreakGuide, Handler<> breakAction, bool (*judge)()) {
  this->panel = panel;
  this->isCanBreakGuide = isCanBreakGuide;
  breakGuideAction = std::move(breakAction);
  isStartGuide = false;
  panel.IsGuiding = look && (judge ? judge() : isNeeded(panel));
  panel.backSkipsGuide = panel.IsGuiding && isCanBreakGuide;
  node().setActive(panel.IsGuiding);
  if (!panel.IsGuiding) return false;
  for (const char* part : {"MaskImg", "CircleClickImg", "Finger", "GuideTipsBg"}) look->child(part).setActive(false);
  look->child("SkipBtn").setActive(isCanBreakGuide);
  return true;
}

// ---- a step ----

static Area areaOf(const Node& target) {
  const Frame frame = target.frame();
  // The lower corner as seen from the pivot: a pivot of 0.5 and a size of 100 give -50. Both
  // corners go through the frame, and min and max put them in order again if a negative scale has
  // swapped them.
  const Vec low = target.pivot * target.size * -1;
  const Vec one = frame.out(low) * World::unit, other = frame.out(low + target.size) * World::unit;
  return {std::min(one.x, other.x), std::min(one.y, other.y), std::max(one.x, other.x), std::max(one.y, other.y)};
}
static void fillArea(Node& node, const Area& area) {
  node.size = {area.xMax - area.xMin, area.yMax - area.yMin};
  node.setWorldPosition(Vec{area.xMin + area.xMax, area.yMin + area.yMax} * (0.5f / World::unit));
}

void GameGuide::SetGuideButton(Ref<Node> control, const GameGuideConfig& config) {
  // This has to run first: it gives back the arrow keys held by the step before, and would undo
  // the hold that is taken below.
  SetGuideArea(control, config);
  if (!control || !panel || !panel->IsGuiding) return;
  Input::focus = control;
  Input::arrowsMoveFocus = false;
  holdsFocus = true;
}
void GameGuide::SetGuideArea(Ref<Node> target, const GameGuideConfig& config) {
  if (!target) return Log::Error("按钮或者配置为空 btn=True  config=False");
  if (!panel || !panel->IsGuiding) return;
  if (!isStartGuide) tween(look, 0.2).fadeTo(1);
  isStartGuide = true;
  if (holdsFocus) {
    Input::arrowsMoveFocus = true;
    holdsFocus = false;
  }
  for (const char* part : {"CircleClickImg", "Finger"}) {
    look->child(part).setActive(config.isShowFinger);
    look->child(part).setWorldPosition(target->worldPosition());
  }
  look->child("MaskImg").setActive(config.isShowMask);
  const std::vector<Area> areas = AreasOf(target, config);
  if (config.isShowMask) Cut(areas, config.isCircleMask);
  ShowGuideTips(areas, config);
}

// What is explained, and lit: the target alone, or some of its parts, too.
std::vector<Area> GameGuide::AreasOf(Ref<Node> target, const GameGuideConfig& config) {
  if (config.isCircleMask) {
    const Vec middle = target->worldPosition() * World::unit;
    const float r = config.isAutoSize ? target->size.x : config.radius;
    return {{middle.x - r, middle.y - r, middle.x + r, middle.y + r}};
  }
  const size_t count = size_t(std::clamp(config.rectGuideAreaCount, 1, 3));
  std::vector<Area> areas = {config.area, config.rectArea2, config.rectArea3};
  if (config.isAutoSize) {
    areas = {areaOf(*target)};
    for (Node* part : target->children()) areas.push_back(areaOf(*part));
  }
  // The automatic list may be shorter than the count: a target with one child and a count of 3
  // gives two areas. It still holds at least the target, and the count is at least 1, so Cut can
  // rely on areas[0].
  areas.resize(std::min(count, areas.size()));
  return areas;
}

void GameGuide::Cut(const std::vector<Area>& areas, bool isRound) {
  for (size_t i = 0; i < 3; ++i) {
    Node& hole = look->child("hole" + std::to_string(i + 1));
    hole.get<Mask>().image = imageOf(look->child(isRound ? "round" : "square"));
    // Holes that this step does not use get a default Area, or they would stay where the step
    // before cut them.
    fillArea(hole, i < areas.size() ? areas[i] : Area());
  }
  look->child("dark").setWorldPosition({});
  MaskClickFilter& open = look->child("MaskImg/wall").get<MaskClickFilter>();
  open.node().setWorldPosition({});
  open.isCircle = isRound;
  open.low = {areas[0].xMin, areas[0].yMin};
  open.high = {areas[0].xMax, areas[0].yMax};
  open.circleCenter = (open.low + open.high) * 0.5f;
  open.circleRadius = (open.high.x - open.low.x) / 2;
}

static constexpr float character = 30, spare = 10, aside = 130;

// Lines of equal length, in a bubble that is so wide and at least so high. The friend stands at its left edge.
static void fillBubble(Node& bubble, const std::string& words, Vec size) {
  constexpr float lineHeight = 40;
  Text& text = bubble.child("GuideTips").get<Text>();
  // Length 20 at width 400: room is 270, and 20 * 30 / 270 rounds up to 3 lines of at most 7
  // characters. The text wraps at 7 * 30 + 10 = 220, and the bubble is at least 90 + 3 * 40 = 210
  // high. Wrapping at the full 270 would give uneven lines of 9, 9 and 2.
  const float length = float(StringHelper::Length(words)), room = size.x - aside;
  const float lines = std::ceil(length * character / room);
  text.text = words;
  text.wrap = std::min(room, std::ceil(length / lines) * character + spare);
  bubble.size = {size.x, std::max(size.y, 90 + lineHeight * lines)};
  bubble.child("friend").position.x = -size.x / 2;
}

// Where the game wants them, if that hides nothing that they explain; otherwise where and as wide as they hide least.
void GameGuide::ShowGuideTips(const std::vector<Area>& targets, const GameGuideConfig& config) {
  Node& bubble = look->child("GuideTipsBg");
  // Hidden first, so a step without words does not keep the old ones.
  bubble.setActive(false);
  if (config.guideTips.empty()) return;
  const Area& wanted = config.guideTipsPos;
  const bool isPlaced = !config.guideTipsFollowButton && wanted != Area();
  const auto fill = [&](float width, float least) { fillBubble(bubble, config.guideTips, {width, least}); };
  const auto show = [&](Vec place) {
    bubble.setWorldPosition(place * (1 / World::unit));
    bubble.setActive(true);
  };
  if (isPlaced) fill(wanted.xMax, wanted.yMax);
  if (isPlaced && hidesNone({wanted.xMin, wanted.yMin}, bubble.size, targets)) return show({wanted.xMin, wanted.yMin});

  const size_t length = StringHelper::Length(config.guideTips);
  const float lines = length > 12 ? 4 : length > 6 ? 2 : 1;
  const float usual = length > 25 ? 500 : 400, narrow = aside + spare + character * std::ceil(float(length) / lines);
  const bool hasBand = Screen::size().y > 720;  // a tablet has room for one line above the stage
  const float oneLine = hasBand ? aside + spare + character * float(length) : usual;
  float best = usual;
  std::optional<Spot> spot;
  // Tried in order of liking, and an equal cost keeps the earlier width. Length 10 gives 2 lines
  // and narrow = 130 + 10 + 30 * 5 = 290; without a band the widths are 400, 400, 330, 290, 330
  // and 260. So 260 is tried only if nothing before it found a spot.
  for (const float width : {usual, oneLine, std::max(330.f, narrow), narrow, 330.f, 260.f}) {
    if (spot && width < narrow) break;  // a column that nobody likes to read, unless there is no other room
    fill(width, 0);
    const std::optional<Spot> other = placeWords(bubble.size, targets, panel->node());
    if (!other || (spot && spot->cost <= other->cost)) continue;
    spot = other;
    best = width;
  }
  // The bubble still has the width that was tried last.
  fill(best, 0);
  // With no spot it sits at the bottom: a height of 210 on a screen 720 high gives y = -255, and
  // so a lower edge at -360.
  show(spot ? spot->place : Vec{0, (bubble.size.y - Screen::size().y) / 2});
}

// ---- the voice ----

void GameGuide::PlayGuideSound(const std::string& name, bool isReplay) {
  speaking.stop();
  if (!curSoundName.empty() && curSoundName != name) SoundMgr::Instance()->StopClip(curSoundName);
  curSoundName = name;
  if (!name.empty()) speaking = Speak(name, isReplay);
}
// The name is taken by value, as the routine outlives the call and perhaps the caller's string.
Routine GameGuide::Speak(std::string name, bool isReplay) {
  do {
    SoundMgr::Instance()->PlayClip(name);
    co_await seconds(Sound::length(name) + untilAgain);
  } while (isReplay);
}

// ---- its end ----

void GameGuide::update() {
  if (!panel) return;
  const bool isCovered = panel->GetPause();  // the keys are those of the panel above
  if (holdsFocus) Input::arrowsMoveFocus = isCovered;
  // End clears IsGuiding and backSkipsGuide. Waiting one frame keeps both set while the rest of
  // this frame handles the same key press.
  if (isCanBreakGuide && isStartGuide && !isCovered && InputMgr::GetKeyDown(KeyCodeInput::Esc))
    after(nextFrame(), {this, &GameGuide::BreakGuide});
}
void GameGuide::End() {
  if (panel && !isInCourse()) SettingUtility::AddGuideTimes(panel->gameUnit, panel->gameLevel);
  if (panel) panel->IsGuiding = panel->backSkipsGuide = false;
  isStartGuide = false;
  PlayGuideSound({});
  if (holdsFocus) {
    Input::arrowsMoveFocus = true;
    holdsFocus = false;
  }
  if (isReplayable) node().setActive(false);
  else node().destroy();
}
void GameGuide::PassGuide() {
  if (panel && panel->IsGuiding) End();
}
void GameGuide::BreakGuide() {
  if (!panel || !panel->IsGuiding) return;
  // Copied first, because End may destroy the node and this component with it.
  const Handler<> then = breakGuideAction;
  End();
  then();
}
void GameGuide::destroyed() {
  // arrowsMoveFocus is shared by the whole app, so a game left in the middle of a step must give
  // it back.
  if (holdsFocus) Input::arrowsMoveFocus = true;
}

COMPONENT(GameGuide)

// ---- the hand alone ----

void GuideCheckFinger::ShowClickFinger(Ref<Node> target) {
  moving.stop();
  node().setActive(true);
  node().setWorldPosition(target->worldPosition());
  node().anim().play("pulse", Loop);
}
void GuideCheckFinger::Drag(std::vector<Vec> positions, double time, int times) {
  // One point and endless rounds would make Move spin forever without reaching a co_await.
  if (positions.size() < 2) return;
  moving.stop();
  Tween::stopAll(node());
  node().setActive(true);
  moving = Move(std::move(positions), time, times);
}
Routine GuideCheckFinger::Move(std::vector<Vec> positions, double time, int times) {
  // -1 counts away from zero, so the hand goes round until the routine is stopped; 2 gives two
  // rounds. The time is spent on each stretch, not on the whole way.
  for (; times != 0; --times) {
    node().setWorldPosition(positions[0]);
    for (size_t i = 1; i < positions.size(); ++i) co_await tween(node(), time).worldTo(positions[i]).ease(Ease::Linear);
  }
}

COMPONENT(GuideCheckFinger)

}  // namespace app
