// Some devices let an app onto the network only once the parents have agreed. Nothing can be fetched before, so
// start-up waits here.
#pragma once
#include "app/core/Singletons.h"
#include "engine/bundle.h"

namespace app {

class iOSNetwork : public MonoSingleton<iOSNetwork> {  // there until the way is free
 public:
  void RequestNetwork(Handler<> complete);  // at once on other devices
  void OnSingletonInit() override;
  void destroyed() override;

 private:
  void OnFocus();
  void OnNetworkOk();
  Handler<> m_completeHandler;
};

class NoNetworkPanel : public Component {
 public:
  static NoNetworkPanel* Show();  // one at a time; null when its scene is missing
  static void Hide();
  void Close();
  void wake() override;
  static inline Handler<> gotoSettings;  // the host's page where the network is allowed

 private:
  static inline Ref<NoNetworkPanel> current;
  std::shared_ptr<Bundle> common;  // the pictures that all panels share; no other panel is there yet
};

}  // namespace app
