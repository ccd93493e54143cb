/*
 * Lights icons, slides a board and looks up screen keys, working on the nodes that the scene
 * provides; the finish handlers run when a slide's tween ends.
 */
#include "app/games/common/ArcadeWidgets.h"

#include <algorithm>

namespace app {

void TopUI::Add() { Show(std::min(index + 1, most)); }

void TopUI::Show(int lit) {
  index = lit;
  int place = 0;
  for (Node* icon : node().children()) icon->setActive(place++ < lit);
}

Tween Tiban::Enter() {
  return tween(node(), Duration).moveTo(EnterPosition).ease(Ease::OutBack).then([this] { OnEnterFinish(); });
}
Tween Tiban::Exit() {
  return tween(node(), Duration).moveTo(ExitPosition).ease(Ease::InBack).then([this] { OnExitFinish(); });
}

void MobileControl::wake() {
  MobileInputView::wake();
  // A later control takes over only when the first is gone or has ended.
  if (!Instance || Instance->ended()) Instance = this;
  const auto key = [this](const char* name) {
    const Ref<Node> found = node().find(name);
    return found ? found->has<NormalButton>() : Ref<NormalButton>();
  };
  // A key that is not in the scene, or has no NormalButton, leaves an empty Ref.
  ButtonUp = key("Up");
  ButtonDown = key("Down");
  ButtonLeft = key("Left");
  ButtonRight = key("Right");
  ButtonReturn = key("Return");
  ButtonReplay = key("Replay");
}

COMPONENT(TopUI)
COMPONENT(Tiban)
COMPONENT(MobileControl)

}  // namespace app
