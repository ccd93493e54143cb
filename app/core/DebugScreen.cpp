/*
 * Shows green diagnostic text at the edge of the canvas in test builds: the frame rate, the
 * start-up times and a short log. All three go through show, which makes a label on first use and
 * from then on changes only its text and size. The frame rate and the times ask the configuration
 * on each frame. The log asks once, in start, and drops the lines that come while isEnable is
 * false.
 */
#include "app/core/DebugScreen.h"

#include <cmath>

#include "app/core/GlobalConfig.h"
#include "engine/clock.h"

namespace app {

static void show(Ref<Text>& label, const char* name, Vec place, const std::string& text) {
  if (!label) {
    Node& corner = World::current().add(name);
    corner.anchor = {-1, 1};
    corner.position = place;
    corner.pivot = {0, 1};
    corner.touchable = false;
    label = corner.add<Text>();
    label->size = 16;
    label->color = "#00FF00";
    label->align = Text::Left;
  }
  label->text = text;
  // Measured after the text is set, so that the box fits the new text and not the one before.
  label->node().size = label->extent();
}

void FpsManager::OnUpdate(float, float realElapseSeconds) {
  const GlobalConfig& config = *GlobalConfig::Instance();
  if (!config.isTest()) return;
  ++frames;
  seconds += realElapseSeconds;
  if (seconds < 1) return;
  // The sum is seldom exactly one second, so the count is divided by it: 50 frames in 1.25 seconds
  // give 40.
  m_Fps = int(std::lround(frames / seconds));
  frames = 0;
  seconds = 0;
  show(label, "FPS", {10, -10}, "Version:" + config.VersionCode() + "  FPS:" + std::to_string(m_Fps));
}

static std::string milliseconds() { return std::to_string(std::lround(Time::realNow * 1000)); }
void TimeCounter::Mark(std::string& text, const char* name) {
  // A text that is already filled stays, so a second call cannot move the time of the first.
  if (text.empty()) text = name + milliseconds();
}
void TimeCounter::update() {
  if (!GlobalConfig::Instance()->isTest()) return;
  std::string all = milliseconds();
  // Times not marked yet are left out, so they make no blank rows.
  for (const std::string& line : {loginPnlTime, loginTime, timeInfo})
    if (!line.empty()) all += "\n" + line;
  show(label, "TimeCounter", {10, -34}, all);
}

void DebugScreen::start() { isEnable = GlobalConfig::Instance()->isTest(); }
void DebugScreen::Log(const std::string& info) {
  if (!isEnable) return;
  infos.push_back(info);
  if (infos.size() > 30) infos.pop_front();
  std::string all;
  // The numbers are places in the queue, not names of lines: once it is full, each new line moves
  // the others down by one.
  for (size_t i = 0; i < infos.size(); ++i) all += "debug " + std::to_string(i) + ":" + infos[i] + "\n";
  show(infoTxt, "DebugScreen", {10, -120}, all);
}

APP_PART(DebugScreen)
APP_PART(FpsManager)
APP_PART(TimeCounter)

}  // namespace app
