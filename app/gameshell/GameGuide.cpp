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
  if (!bundle) return Log::Error("a game has no guide to show: " + error);
  look = node().add(bundle->make());
  look->alpha = 0;
  look->child("hole1").touchable = false;  // the wall keeps touches out, not the dark itself
  UIEventManager::AddOnClickHandler(look->find("SkipBtn"), {this, &GameGuide::BreakGuide});
}

static bool isNeeded(const GameBasePanel& game) {
  if (GameBasePanel::IsPk()) return false;
  return GameEntry::Cache->GetInt("IsPlayGameFormUnit") == 1 ||
         SettingUtility::GetIfPrimaryGameGuide(game.gameUnit, game.gameLevel);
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
  const Vec low = target.pivot * target.size * -1;
  const Vec one = frame.out(low) * World::unit, other = frame.out(low + target.size) * World::unit;
  return {std::min(one.x, other.x), std::min(one.y, other.y), std::max(one.x, other.x), std::max(one.y, other.y)};
}
static void fillArea(Node& node, const Area& area) {
  node.size = {area.xMax - area.xMin, area.yMax - area.yMin};
  node.setWorldPosition(Vec{area.xMin + area.xMax, area.yMin + area.yMax} * (0.5f / World::unit));
}

void GameGuide::SetGuideButton(Ref<Node> control, const GameGuideConfig& config) {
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
  if (config.isShowMask) Cut(target, config);
  ShowGuideTips(areaOf(*target), config);
}

void GameGuide::Cut(Ref<Node> target, const GameGuideConfig& config) {
  Area areas[3] = {config.area, config.rectArea2, config.rectArea3};
  int count = std::clamp(config.rectGuideAreaCount, 1, 3);
  if (config.isAutoSize) {
    areas[0] = areaOf(*target);
    count = std::min(count, int(target->children().size()) + 1);
    for (int i = 1; i < count; ++i) areas[i] = areaOf(*target->children()[size_t(i - 1)]);
  }
  if (config.isCircleMask) {
    const Vec middle = target->worldPosition() * World::unit;
    const float r = config.isAutoSize ? target->size.x : config.radius;
    areas[0] = {middle.x - r, middle.y - r, middle.x + r, middle.y + r};
    count = 1;
  }
  for (int i = 0; i < 3; ++i) {
    Node& hole = look->child("hole" + std::to_string(i + 1));
    hole.get<Mask>().image = look->child(config.isCircleMask ? "round" : "square").get<Picture>().image;
    fillArea(hole, i < count ? areas[i] : Area());
  }
  look->child("dark").setWorldPosition({});
  MaskClickFilter& open = look->child("MaskImg/wall").get<MaskClickFilter>();
  open.node().setWorldPosition({});
  open.isCircle = config.isCircleMask;
  open.low = {areas[0].xMin, areas[0].yMin};
  open.high = {areas[0].xMax, areas[0].yMax};
  open.circleCenter = (open.low + open.high) * 0.5f;
  open.circleRadius = (open.high.x - open.low.x) / 2;
}

// The words stand to the right of the target and below it; where there is no room, on its other side.
void GameGuide::ShowGuideTips(const Area& target, const GameGuideConfig& config) {
  Node& bubble = look->child("GuideTipsBg");
  bubble.setActive(!config.guideTips.empty());
  if (config.guideTips.empty()) return;
  Text& text = bubble.child("GuideTips").get<Text>();
  const size_t length = StringHelper::Length(config.guideTips);
  const float width = length > 25 ? 500 : 400;  // the friend stands at its left edge
  constexpr float character = 30, spare = 10;
  const float room = width - 130, lines = std::ceil(float(length) * character / room);
  text.text = config.guideTips;
  text.wrap = std::min(room, std::ceil(float(length) / lines) * character + spare);  // lines of equal length
  bubble.size = {width, 90 + 40 * lines};
  bubble.child("friend").position.x = -width / 2;
  if (!config.guideTipsFollowButton) {
    const Area& at = config.guideTipsPos;
    if (at == Area()) return;
    bubble.size = {at.xMax, at.yMax};
    bubble.child("friend").position.x = -bubble.size.x / 2;
    return bubble.setWorldPosition(Vec{at.xMin, at.yMin} * (1 / World::unit));
  }
  const Vec edge = Screen::size() * 0.5f - Vec{24, 24};
  const float apart = config.isShowFinger ? 110.f : 70.f;  // room for the hand and the friend
  const Vec half = bubble.size * 0.5f;
  Vec place{target.xMax + apart + half.x, target.yMin - 10};
  if (place.x + half.x > edge.x) place.x = target.xMin - apart / 2 - half.x;
  if (place.x - half.x - 60 < -edge.x) {  // as wide as the screen: above or below
    place.x = std::clamp((target.xMin + target.xMax) / 2, 60 + half.x - edge.x, edge.x - half.x);
    place.y = target.yMin - apart - half.y > -edge.y ? target.yMin - apart - half.y : target.yMax + apart + half.y;
  }
  place.y = std::clamp(place.y, half.y - edge.y, edge.y - half.y);
  bubble.setWorldPosition(place * (1 / World::unit));
}

// ---- the voice ----

void GameGuide::PlayGuideSound(const std::string& name, bool isReplay) {
  speaking.stop();
  if (!curSoundName.empty() && curSoundName != name) SoundMgr::Instance()->StopClip(curSoundName);
  curSoundName = name;
  if (!name.empty()) speaking = Speak(name, isReplay);
}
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
  if (isCanBreakGuide && isStartGuide && !isCovered && InputMgr::GetKeyDown(KeyCodeInput::Esc))
    after(nextFrame(), {this, &GameGuide::BreakGuide});
}
void GameGuide::End() {
  const bool counts = GameEntry::Cache->GetInt("IsPlayGameFormUnit") != 1;
  if (counts && panel) SettingUtility::AddGuideTimes(panel->gameUnit, panel->gameLevel);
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
  const Handler<> then = breakGuideAction;
  End();
  then();
}
void GameGuide::destroyed() {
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
  if (positions.size() < 2) return;
  moving.stop();
  Tween::stopAll(node());
  node().setActive(true);
  moving = Move(std::move(positions), time, times);
}
Routine GuideCheckFinger::Move(std::vector<Vec> positions, double time, int times) {
  for (; times != 0; --times) {
    node().setWorldPosition(positions[0]);
    for (size_t i = 1; i < positions.size(); ++i) co_await tween(node(), time).worldTo(positions[i]).ease(Ease::Linear);
  }
}

COMPONENT(GuideCheckFinger)

}  // namespace app
