// The base of every screen. A panel is a class and a scene of one name, side by side:
//
//   SetPanel.cpp   class SetPanel : public BasePanel { ... };  FOR_PARENTS(SetPanel)
//   SetPanel.lua   return backdrop("party", { run = { SetPanel = {} }, ... })
//
// UIManager finds it by its UIPanelType; nothing else lists it. One that is not for parents alone ends with COMPONENT.
// An overridden hook calls that of the base first.
#pragma once
#include "app/ui/Args.h"
#include "app/ui/UIPanelType.h"
#include "engine/node.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

class BasePanel : public Component {
 public:
  bool inThisPanel = false;  // it is the current screen: entered or resumed, not covered
  bool isEnable = false;     // for panels that take keys only some time after they opened
  Ref<Node> loading;         // its busy mark, the node "loading"; may be absent
  Ref<Node> overPage;        // covers it while another panel comes up over it, the node "overPage"; may be absent
  Args getParams;            // what it was last entered with; forgotten when it closes
  int visits = 0;            // how often it was entered

  // What the stack calls. Each may be overridden.
  virtual void OnEnter(const Args& args);
  virtual void OnPause();                              // another panel covers it
  virtual void OnResume();                             // it is on top again
  virtual void OnResumeWithParams(const Arg& params);  // so, and the panel above left a result
  virtual void OnExit();
  virtual void ShowOverPage() {
    if (overPage) overPage->setActive(true);
  }
  virtual void HideOverPage() {
    if (overPage) overPage->setActive(false);
  }
  virtual void OnBackHandler() {}     // the remote's back key
  virtual void OnCloseButtonClick();  // closes the top panel
  // Its page code in the usage trail; the first calls the page before a column, the second what it is. Empty: not told.
  virtual std::string TrailName() const { return {}; }
  virtual std::string AccessName() const { return {}; }

  void SetPanelInteractable(bool on) { node().interactable = on; }
  void ShowLoading(bool show);  // the panel takes no input while its busy mark shows
  void Hide() { node().alpha = 0; }
  void SetCurrentBtn(Ref<Node> button) { currentBtn = button; }

  void wake() override;
  void update() override;

  // The usage trail belongs to a higher room, which sets these.
  static inline Handler<std::string> visited;    // page code, each time a panel with a TrailName is shown
  static inline Handler<std::string> accessLog;  // so with an AccessName, and when a pop-up opens

 protected:
  void PopIn(Node& sheet);  // a dialog's entrance, also over a game that stands still

  // For the host of a game, which then has all of the processor.
  void HidePagesBeneath();
  void ShowPagesBeneath();

  Ref<Node> currentBtn;  // had the focus when the panel was covered, and gets it back

 private:
  void BecomeCurrent(bool current);
  void Resume();
  void TellVisit() const;
  long currentSince = 0;  // frame
  std::vector<Ref<Node>> hiddenBeneath;
};

}  // namespace app
