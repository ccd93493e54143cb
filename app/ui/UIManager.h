// The stack of screens. The top one is the current screen; closed panels are kept and open again at once unless they
// were destroyed. Pushes finish on later frames, pops within the call.
#pragma once
#include <map>
#include <set>

#include "app/core/Singletons.h"
#include "app/ui/BasePanel.h"
#include "engine/bundle.h"

namespace app {

class UIManager : public SingletonMono<UIManager> {
 public:
  // Opens a panel on top and hands `msg` to its OnEnter. The previous top is covered, or closed and destroyed.
  void PushPanel(UIPanelType panelType, bool isDestroyPrevious = false, Args msg = {});
  // The same, but covers the current top at once, with its busy mark. Nothing happens when that panel is on top.
  void PushPanelAsync(UIPanelType panelType, bool isDestroyPrevious = false, Args msg = {});
  // Opens a panel in place of a named one; `complete` runs when it was entered.
  void PushPnl(UIPanelType panelType, UIPanelType hidePnl, bool isDestroyPrevious = false, Args msg = {},
               Handler<> complete = {});
  // Opens a panel after destroying those listed, wherever they are.
  void PushPnlForce(UIPanelType panelType, std::vector<UIPanelType> destroyPnls, Args prams = {});

  // Closes the top panel and resumes the one below, which gets `upperParams` when there are any. The last panel
  // gives way to the lesson map.
  void PopPanel(bool isDestroy = false, const Arg& upperParams = {});
  void PopPanel(UIPanelType panelType, bool isDestroy = false, const Arg& upperParams = {});
  void RemovePanel(UIPanelType uipnl);  // closes and destroys it; nothing is resumed

  bool IsBuiltIn(UIPanelType panelType) const;     // the app comes with such a screen
  bool Has(UIPanelType panelType) const;           // so, or the scripts do
  Ref<BasePanel> GetPanel(UIPanelType pnl) const;  // open or kept; absent when it is not loaded
  const std::map<UIPanelType, Ref<BasePanel>>& PeekAllPanel() const { return panelDict; }
  bool IsOnTop(UIPanelType panelType) const;
  Ref<BasePanel> Current() const;  // the top of the stack
  Node& PopLayer() const { return *popLayer; }
  Node& TopLayer() const { return *topLayer; }

  // The running mini-game belongs to a higher room, which sets these.
  static inline Handler<bool> pauseGame;
  static inline Handler<> popGame;
  void PauseGame(bool isPause = true) { pauseGame(isPause); }
  void PopGame();

  // Screens that did not come with the app. The host of scripts and packages sets these: the first answers true when
  // scripts show the panel themselves; the second finds a scene, now or later, and calls back once, with null for none.
  static inline Handler<UIPanelType, const Args&, bool&> openInScript;
  static inline Handler<UIPanelType, Handler<Node*>> loadFromPackage;

  void wake() override;

 private:
  Node* BuiltInScene(UIPanelType type);  // null: there is none
  Routine Obtain(UIPanelType type);
  Routine Load(UIPanelType type);
  void Loaded(UIPanelType type, Node* scene);
  Routine Push(UIPanelType type, bool isDestroyPrevious, Args msg);
  Routine PushOver(Ref<BasePanel> top, UIPanelType type, bool isDestroyPrevious, Args msg);
  Routine PushInPlaceOf(UIPanelType hidePnl, UIPanelType type, bool isDestroyPrevious, Args msg, Handler<> complete);
  Routine PushAfterDestroying(std::vector<UIPanelType> destroyPnls, UIPanelType type, Args prams);
  bool OpenedInScript(UIPanelType type, const Args& msg);

  void Cover(Ref<BasePanel> panel);
  void Leave(Ref<BasePanel> panel, bool isDestroy);
  void Destroy(Ref<BasePanel> panel);
  void Enter(UIPanelType type, const Args& msg);
  void ResumeTop(const Arg& upperParams);
  void ShowMask(bool show);

  Ref<Node> baseLayer, popLayer, topLayer, mask;
  std::shared_ptr<Bundle> common;  // pictures that many scenes share
  std::map<UIPanelType, Ref<BasePanel>> panelDict;
  std::vector<Ref<BasePanel>> panelStack;  // the last is the current screen; destroyed ones read as absent
  std::map<UIPanelType, Routine> loading;
  std::set<UIPanelType> asked;  // of the package
};

}  // namespace app
