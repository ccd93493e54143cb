// The one panel under which every page of the scripts is shown. The page lies in its node "root", and minds the back
// key itself. No check tells whether one of the service's lets a child go, so after a few presses the panel shows a way
// out of its own; after an error it does so for any. What the page has at that place is pressed first; who presses
// there, or the back key, three times in a row in vain is let out.
#pragma once
#include <set>
#include <string>

#include "app/script/ScriptValue.h"
#include "app/ui/BasePanel.h"

namespace app {

class LuaPanel : public BasePanel {
 public:
  struct Param {
    Handler<> luaEnterAction, luaResumeAction, luaPauseAction;  // without one of the first two it closes instead
    Handler<> appsOwn;  // shows such a page of the app in its place; absent where there is none
  };
  Ref<Node> root, wayOut;
  FIELDS(BasePanel, root, wayOut)

  // By the script module App.
  static void Open(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause = true,
                   Handler<> appsOwn = {});
  void HidePanelsBelow();  // for a page that covers them: they rest until it closes

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnPause() override;
  void OnExit() override;
  void destroyed() override;
  void update() override;
  void late() override;
  void OnBackHandler() override;

 private:
  void RunOrClose(const Handler<>& action);
  void OnPress(bool&);
  bool HasOwnThere();  // the page has something to press where the way out is
  bool IsPressedThere() const;
  Param m_param;
  std::vector<Ref<Node>> hiddenBelow;
  int errorsBefore = 0;
  int newPresses = 0, presses = 0;                  // of this frame; since the panel came up
  int asked = 0;                                    // how many of the latest, in a row, asked in vain to be let out
  std::string shown;                                // by the page, before it was told of a press
  std::set<std::string> seen;                       // so before each of those that asked
  bool rests = true;                                // it shows what it showed a frame ago
  bool enterClicks = true, arrowsMoveFocus = true;  // as the page has them; others have both
};

}  // namespace app
