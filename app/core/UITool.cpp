/*
 * Shows and hides marks by setting the scale of nodes to 1 or 0. The button functions work on
 * named children of the button they are given, while PointerFinger moves one finger to the place
 * that the control with the focus offers.
 */
#include "app/core/UITool.h"

#include "engine/anim.h"
#include "engine/input.h"

namespace app {

// Takes the result of a find directly: a child that does not exist is passed over.
static void show(Ref<Node> node, bool shown) {
  if (!node) return;
  if (shown) TransformExtension::Show(*node);
  else TransformExtension::Hide(*node);
}

void UITool::SetFinger(Component& btnMono) {
  TransformExtension::Show(btnMono.node("Finger"));
  btnMono.node("Finger").anim().set("isPlay", true);
}
void UITool::UnsetFinger(Component& btnMono) {
  btnMono.node("Finger").anim().set("isPlay", false);
  TransformExtension::Hide(btnMono.node("Finger"));
}
void UITool::SetScaleAnim(Component& btnMono) { btnMono.node("btnImage").anim().play("select"); }
void UITool::UnsetScaleAnim(Component& btnMono) { btnMono.node("btnImage").anim().play("select", Backward); }

Ref<Node> UITool::GetCurrentSelectedSceneObject() { return Input::focus; }
std::string UITool::GetCurrentSelectedBtnName() { return Input::focus ? Input::focus->name() : ""; }
void UITool::PointerFinger(Node& finger) {
  // With no focus at all the finger stays as it was; it is hidden only when the focused control
  // has no place for it.
  if (!Input::focus) return;
  const Ref<Node> place = Input::focus->find("Finger");
  show(finger, bool(place));
  if (!place) return;
  finger.setWorldPosition(place->worldPosition());
  const bool isLight = bool(place->find("light"));
  show(finger.find("light"), isLight);
  show(finger.find("FingerImage"), !isLight);
}
void UITool::RadarScoreLvlUI(Node& scoreObj, int score, const std::string& level) {
  if (score < 1) return;
  for (const char* name : {"1", "2", "3", "4", "5"}) show(scoreObj.find(name), name == level);
}

}  // namespace app
