#include "app/activity/QBExpCutToBlockPanel.h"

#include "app/ui/UIManager.h"
#include "engine/routine.h"
#include "engine/tween.h"

namespace app {

void QBExpCutToBlockPanel::OnEnter(const Args& args) {
  const Param* given = args.get<Param>();
  Play(given ? *given : Param());  // without anything to do it closes all the same
}

Routine QBExpCutToBlockPanel::Play(Param param) {
  tween(node("curtain"), 1).fadeTo(1);
  co_await at(1.3);
  param.onFullScreen();
  tween(node("curtain"), 0.6).fadeTo(0).delay(0.5);
  co_await at(2.5);
  UIManager& ui = *UIManager::Instance();
  if (ui.Current().get() == this) ui.PopPanel(UIPanelType::QBExpCutToBlock, true);  // the page beneath goes on
  else ui.RemovePanel(UIPanelType::QBExpCutToBlock);
  param.onComplete();
}

COMPONENT(QBExpCutToBlockPanel)

}  // namespace app
