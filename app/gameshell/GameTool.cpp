/*
 * Shows a node, later hides it if it still exists, then runs an action; a null node starts
 * nothing, not even the action.
 */
#include "app/gameshell/GameTool.h"

#include "app/core/AppPart.h"

namespace app {

void GameTool::DelayHideGameObj(Ref<Node> gameObj, double waitTime, Handler<> action) {
  if (!gameObj) return;
  gameObj->setActive(true);
  after(waitTime, [=] {
    if (gameObj) gameObj->setActive(false);
    action();
  });
}

APP_PART(GameTool)

}  // namespace app
