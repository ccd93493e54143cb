#include "app/course/IGuidePanel.h"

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
  ClearGuide();
  completeGuideAction();
}
void IGuidePanel::CloseGuide() {
  ClearGuide();
  closeGuideAction();
}

}  // namespace app
