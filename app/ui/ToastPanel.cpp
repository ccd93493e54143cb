/*
 * Pops up a short message at a given place and hides it after about two seconds, or earlier on a
 * click.
 */
#include "app/ui/ToastPanel.h"

#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

void ToastPanel::wake() {
  UIEventManager::TouchOf(node()).click.add([this] { node().setActive(false); });
}
void ToastPanel::Show(Vec position, const std::string& desc) {
  // A Pop still waiting from the last message would hide this one too early.
  popping.stop();
  node().setActive(true);
  Node& toast = node("toast");
  Tween::stopAll(toast);
  // Pop grows the toast from nothing to 0.8.
  toast.scale = {};
  toast.setWorldPosition(position);
  setText(toast.child("content"), desc);
  popping = Pop();
  if (const Ref<SoundMgr> sound = SoundMgr::Instance()) sound->Tell(desc);
}
Routine ToastPanel::Pop() {
  co_await tween(node("toast"), 0.3).scaleTo(0.8f);
  co_await seconds(2);
  node().setActive(false);
}

COMPONENT(ToastPanel)

}  // namespace app
