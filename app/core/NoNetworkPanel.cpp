/*
 * Holds start-up back on iOS until the network can be reached. RequestNetwork keeps the
 * continuation and either runs it at once or leaves the gate waiting. Each time the app regains
 * focus, the gate checks again and shows the panel or lets start-up go on. The panel itself never
 * continues start-up; it only ends the app or leads to the settings.
 */
#include "app/core/NoNetworkPanel.h"

#include "app/core/AppConfig.h"
#include "app/core/GameEntry.h"
#include "app/core/GameRoot.h"
#include "app/core/HostDevice.h"
#include "app/core/Log.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/screen.h"

namespace app {

// ---- the gate ----

static const char* const firstOpen = "key_firstOpen";

static bool isReachable() { return HostDevice::isOnline() && NetCheck::ReachInternet(); }

// Removed again in destroyed with the same pair, so that Screen does not call a gate that is gone.
void iOSNetwork::OnSingletonInit() { Screen::focused.add({this, &iOSNetwork::OnFocus}); }
void iOSNetwork::destroyed() { Screen::focused.remove({this, &iOSNetwork::OnFocus}); }

void iOSNetwork::RequestNetwork(Handler<> complete) {
  // Stored first, because OnNetworkOk may run it within this very call.
  m_completeHandler = std::move(complete);
  if (!QB::Sys->IsIOS() || isReachable()) return OnNetworkOk();
  Log::Info("start-up waits for the network");
  // The first time, the system itself is asking the parents just now.
  if (Preferences::integer(firstOpen, 1) < 1) NoNetworkPanel::Show();
  else Preferences::set(firstOpen, 0);
}
void iOSNetwork::OnFocus() {
  if (isReachable()) OnNetworkOk();
  else NoNetworkPanel::Show();
}
void iOSNetwork::OnNetworkOk() {
  NoNetworkPanel::Hide();
  node().destroy();
  // Cleared before the handler runs, so that a later request gets a new gate instead of this ended
  // one.
  instance = {};
  m_completeHandler();
}

// ---- the panel ----

NoNetworkPanel* NoNetworkPanel::Show() {
  // Focus may return many times while the panel is open; the same one is handed back.
  if (current && !current->ended()) return current.get();
  std::string error;
  const auto common = Bundle::open(PathConfig::builtin + "/common.ab", error);
  const auto bundle = Bundle::open(PathConfig::builtin + "/UIPanel/NoNetworkPanel.ab", error);
  Node* scene = bundle ? bundle->make() : nullptr;
  if (!scene) {
    Log::Error("no panel to tell of the missing network: " + error);
    return nullptr;
  }
  World::current().child("PopLayer").add(scene);
  // wake has set `current` by now, as the panel's scene was added to the layer; the panel then
  // keeps the shared bundle open for as long as it lives.
  current->common = common;
  return current.get();
}
void NoNetworkPanel::Hide() {
  if (current && !current->ended()) current->Close();
}
void NoNetworkPanel::Close() {
  // Forgotten at once, so that the next Show builds a new panel.
  current = {};
  node().destroy();
}
void NoNetworkPanel::wake() {
  current = *this;
  node("content/btns/confirmBtn").get<Button>().click.add([] { GameApplication::ended = true; });
  node("content/btns/settingBtn").get<Button>().click.add([this] {
    Close();
    gotoSettings();
  });
}
COMPONENT(NoNetworkPanel)

}  // namespace app
