/*
 * Shows and ends the steps of a guide over a page, and finds out which step comes next. Darken
 * keeps a step's two handlers and shows the mask; completing or closing the step clears the layer
 * and calls one of them. GuideSteps holds back an answer that arrives while another page is in
 * front.
 */
#include "app/course/IGuidePanel.h"

#include <utility>

#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

void IGuidePanel::wake() { UIEventManager::AddOnClickHandler(closeBtn, {this, &IGuidePanel::CloseGuide}); }

void IGuidePanel::Darken(Handler<> completeAction, Handler<> closeAction) {
  constexpr float dark = 160.f / 255;
  HideGuidePanel(false);
  completeGuideAction = std::move(completeAction);
  closeGuideAction = std::move(closeAction);
  maskImg->alpha = dark;
}

void IGuidePanel::ClearGuide() {
  maskImg->alpha = 0;
  node().showOnly(maskImg);
  HideGuidePanel(true);
}
void IGuidePanel::CompleteGuide() {
  // Clearing comes first, or it would hide a step that the handler starts.
  ClearGuide();
  completeGuideAction();
}
void IGuidePanel::CloseGuide() {
  ClearGuide();
  closeGuideAction();
}
bool IGuidePanel::TakesBackKey() {
  if (!closeBtn->running()) return false;
  CloseGuide();
  return true;
}

void GuideSteps::ShowNext(const Handler<Answer>& ask, const Handler<const std::string&>& show) {
  if (isAsking) return;
  // A step held back is shown without a new question, and emptied so that it shows once.
  if (!due.empty()) return show(std::exchange(due, {}));
  isAsking = true;
  ask([this, self = Ref(this), show](bool isDone, const std::string& step) {
    if (!self) return;
    isAsking = false;
    if (isDone) show("");
    else if (node().has<BasePanel>()->inThisPanel) show(step);
    else due = step;
  });
}
COMPONENT(GuideSteps)

}  // namespace app
