// A guide that lies over a page: it darkens the page and shows a copy of what the child is to press. Which step is
// due, the page asks of the GuideManager.
#pragma once
#include "app/ui/Args.h"
#include "engine/node.h"

namespace app {
using namespace eng;

class IGuidePanel : public Component {
 public:
  Ref<Node> maskImg, closeBtn;
  FIELDS(Component, maskImg, closeBtn)

  virtual void HideGuidePanel(bool isHide) { node().setActive(!isHide); }
  virtual void ShowGuide(const std::string& guideKey, Handler<> completeAction, Handler<> closeAction,
                         const Args& param) = 0;
  virtual void ClearGuide();
  virtual void CompleteGuide();  // the child did what the step asked
  virtual void CloseGuide();     // it would rather not
  bool TakesBackKey();           // which closes it where it shows its cross, and not the page beneath
  void wake() override;

 protected:
  void Darken(Handler<> completeAction, Handler<> closeAction);  // with it every step begins

 private:
  Handler<> completeGuideAction, closeGuideAction;
};

// Learns which step of its guide a page is to show. The server counts a step that it has told as shown; so there is one
// question at a time, and a step that comes when the child has gone on to another page waits until it is back.
class GuideSteps : public Component {
 public:
  using Answer = Handler<bool, const std::string&>;                                    // is all done? else the step
  void ShowNext(const Handler<Answer>& ask, const Handler<const std::string&>& show);  // shows "" when none is due

 private:
  std::string due;
  bool isAsking = false;
};

}  // namespace app
