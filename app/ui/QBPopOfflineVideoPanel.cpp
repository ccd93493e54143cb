/*
 * Counts down on the screen, then pops itself and, if its Param asks for it, the page it was
 * opened for.
 */
#include "app/ui/QBPopOfflineVideoPanel.h"

#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

void QBPopOfflineVideoPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  // Entering again must end the old countdown, or two would write the same text and close.
  counting.stop();
  counting = CountDown();
}
Routine QBPopOfflineVideoPanel::CountDown() {
  for (int left = 5; left > 0; --left) {
    setText(node("content/tips"), std::to_string(left) + " 秒后退出");
    co_await seconds(1);
  }
  while (!inThisPanel) co_await nextFrame();  // it has no button to close it once nothing covers it any more
  Close();
}
void QBPopOfflineVideoPanel::Close() {
  // Back key and countdown both end here; a covered or locked panel stays.
  if (!inThisPanel || !node().interactable) return;
  UIManager::Instance()->PopPanel(true);
  if (param.isClosePrePanel && param.sourcePanel != UIPanelType::Null)
    UIManager::Instance()->PopPanel(param.sourcePanel, true);
}

COMPONENT(QBPopOfflineVideoPanel)

}  // namespace app
