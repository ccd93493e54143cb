/*
 * Builds the scene and takes it through the start. startApp clears what an earlier start left and
 * adds the components; GameRoot then reads the build record in wake, asks for the network in
 * start, and waits in CheckVersion until the loading panel may open. The handlers it calls on the
 * way are set from outside.
 */
#include "app/core/GameRoot.h"

#include <utility>

#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/HostDevice.h"
#include "app/core/Log.h"
#include "app/core/NoNetworkPanel.h"
#include "app/core/SoundMgr.h"

namespace app {

// ---- the one scene ----

static std::vector<void (*)()> forgetters;
void forgetAtStart(void (*forget)()) { forgetters.push_back(forget); }
void forgetSingletons() {
  // The list is emptied before the calls, so each function runs once, and one that is registered
  // meanwhile waits for the next start.
  for (void (*forget)() : std::exchange(forgetters, {})) forget();
}

void startApp(World& world) {
  // Must come before any component is added, or the singletons of this start would be forgotten
  // too.
  forgetSingletons();
  GameApplication::ended = false;
  for (const char* layer : {"BaseLayer", "PopLayer", "TopLayer"}) world.canvas().add(layer).fill = true;

  Node& app = world.canvas().parent()->add("App");
  auto add = [&](const ComponentType& type) { app.add(std::string(type.name)).add(type); };
  // The order matters: the configuration comes before the parts that may read it, and GameRoot
  // comes last, because its wake already uses the configuration and QB::Sys.
  add(componentType<GlobalConfig>());
  for (const ComponentType* part : AppPart::All()) add(*part);
  add(componentType<GameEntry>());
  add(componentType<GameRoot>());
}

APP_PART(BaseManager)
APP_PART(DoRoutine)
APP_PART(EventManager)
APP_PART(SoundMgr)
APP_PART(SysManager)
APP_PART(TimerManager)

// ---- its steps ----

void GameRoot::wake() {
  SingletonMono::wake();
  if (HostDevice::isIOS) QB::Sys->platForm = SysManager::iOS;
  std::string text;
  PathConfig::ReadBuiltin("Data/config_platform.json", text);
  Log::Info("读取配置信息 = " + text, "Sys");
  if (!text.empty()) {
    // Filled apart and copied only when the whole text could be read, so a damaged record leaves
    // the defaults untouched.
    RuntimeConfig record;
    if (fromJson(record, text)) GlobalConfig::Instance()->RuntimeConfig = record;
    else Log::Error("the build record Data/config_platform.json is damaged; the defaults count");
    Log::Info("打包时间 = " + record.buildTime, "Sys");
  }
  // Comes after the record, whose channel decides the servers.
  chooseServers();
}
void GameRoot::start() {
  const GlobalConfig& config = *GlobalConfig::Instance();
  Log::Info(DateTime::Now().Text("%Y%m%d") + " " + config.channelStr() + " " + config.VersionCode() + " ");
  NewDateCtrl::Instance()->CheckNewDate();
  iOSNetwork::Instance()->RequestNetwork([self = Ref(*this)] { self->CheckVersion(); });
}

Routine GameRoot::CheckVersion() {
  if (askVersion) askVersion({this, &GameRoot::OnVersion});
  else OnVersion(QEMBOUpgradeStrategy::None);
  // An upgrade service that does not answer keeps no child from playing. Without any network nothing would work, so
  // the panel that offers to try again stays.
  for (double waited = 0; !answered && waited < longestVersionCheck;) {
    co_await nextFrame();
    // Only time with a network counts towards the limit, so a child who is offline for a minute
    // does not use it up.
    if (NetCheck::reachable) waited += Time::realDelta;
  }
  if (!answered) Log::Warn("the version check gave no answer; going on without it");
  // Also closes the door to a late answer, which OnVersion then ignores.
  answered = true;

  // ForceSilence and User go straight to loading, as None does.
  const bool isNewer = strategy == QEMBOUpgradeStrategy::Force || strategy == QEMBOUpgradeStrategy::Advice;
  if (isNewer && showUpgrade) showUpgrade({this, &GameRoot::OpenLoading});
  else OpenLoading();
}
void GameRoot::OnVersion(QEMBOUpgradeStrategy found) {
  Log::Info("CheckAPKVersion " + std::to_string(int(found)));
  // Only the first answer sets the strategy; exchange tests and marks in one step.
  if (!std::exchange(answered, true)) strategy = found;
}

void GameApplication::QuitFoundation() {
  if (!GlobalConfig::Instance()->gameNormal.isFoundation) return;
  Log::Info("GameApplication-QuitFoundation");
  quitHost();
}
void GameApplication::Quit() {
  // Comes before the flag, so that the host hears of it before the main loop sees the end.
  QuitFoundation();
  Log::Info("the app quits");
  ended = true;
}
void HomeQuit::QuitApp() {
  Log::Info("QuitApp()");
  GameApplication::Quit();
}

bool NetCheck::ReachNet(Handler<> nonetAction) {
  if (ReachInternet()) return true;
  Log::Error("无网络");
  // The action is not run here: the panel gets it for the next try, and the caller learns at once
  // that there is no network.
  GameRoot::pushPanel(GameRoot::NoNet, nonetAction);
  return false;
}

}  // namespace app
