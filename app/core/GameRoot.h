// The app's beginning: one scene, made in code, and the steps that lead to the loading panel.
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

// Puts the whole scene into the world: three layers for panels, the configuration, the managers, sound. The first
// frame begins the steps.
void startApp(World& world);

enum class QEMBOUpgradeStrategy { None, Force, ForceSilence, Advice, User };

class GameRoot : public SingletonMono<GameRoot> {
 public:
  // What the steps need of the rooms above; these set it.
  static inline Handler<> chooseServers;                            // for the channel that the build record names
  static inline Handler<Handler<QEMBOUpgradeStrategy>> askVersion;  // is there a newer app?
  static inline Handler<Handler<>> showUpgrade;                     // calls back when the user declines it
  static inline Handler<int, Handler<>> pushPanel;                  // a UIPanelType, and what its retry does

  static constexpr int Loading = 4, NoNet = 32;  // of UIPanelType: the one that runs the rest; without network

  static constexpr double longestVersionCheck = 15;  // seconds

  void wake() override;
  void start() override;

 private:
  Routine CheckVersion();
  void OpenLoading() { pushPanel(Loading, {}); }
  void OnVersion(QEMBOUpgradeStrategy found);
  bool answered = false;
  QEMBOUpgradeStrategy strategy = QEMBOUpgradeStrategy::None;
};

// A routine host for code that is no component: `Routine Load(DoRoutine& host, ...)`.
class DoRoutine : public SingletonMono<DoRoutine> {};

struct GameApplication {
  static void Quit();            // the host is told first, when the build asks for it
  static void QuitFoundation();  // tells it
  static inline Handler<> quitHost;
  static inline bool ended = false;  // the main loop looks at it
};

struct HomeQuit {
  static void QuitApp();  // the way out that pages for parents offer
};

struct NetCheck {
  static inline bool reachable = true;  // false while the no-network panel waits for the child to try again
  static bool ReachInternet() { return reachable; }
  // When there is no network, the no-network panel shows and offers `nonetAction` for another try.
  static bool ReachNet(Handler<> nonetAction);
};

}  // namespace app
