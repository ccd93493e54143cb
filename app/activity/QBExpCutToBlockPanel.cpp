#include "app/activity/QBExpCutToBlockPanel.h"

#include "engine/routine.h"
#include "engine/tween.h"

namespace app {

void QBExpCutToBlockPanel::OnEnter(const Args& args) {
  if (const Param* given = args.get<Param>()) Play(*given);
}

Routine QBExpCutToBlockPanel::Play(Param param) {
  tween(node("curtain"), 1).fadeTo(1);
  co_await at(1.3);
  param.onFullScreen();
  tween(node("curtain"), 0.6).fadeTo(0).delay(0.5);
  co_await at(2.5);
  param.onComplete();
  node().destroy();
}

COMPONENT(QBExpCutToBlockPanel)

}  // namespace app
