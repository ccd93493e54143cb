// The one panel under which every page of the scripts is shown. The page lies in its node "root", and minds the back
// key itself. From the first error on the panel does, too, and shows a way out of its own.
#pragma once
#include "app/script/ScriptValue.h"
#include "app/ui/BasePanel.h"

namespace app {

class LuaPanel : public BasePanel {
 public:
  struct Param {
    Handler<> luaEnterAction, luaResumeAction, luaPauseAction;  // without one of the first two it closes instead
  };
  Ref<Node> root, wayOut;
  FIELDS(BasePanel, root, wayOut)

  // By the script module App.
  static void Open(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause = true);
  void HidePanelsBelow();  // for a page that covers them: they rest until it closes

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnPause() override;
  void OnExit() override;
  void update() override;
  void OnBackHandler() override;

 private:
  void RunOrClose(const Handler<>& action);
  Param m_param;
  std::vector<Ref<Node>> hiddenBelow;
  int errorsBefore = 0;
};

}  // namespace app
