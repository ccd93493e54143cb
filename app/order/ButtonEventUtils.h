// A mark, the child "selectedimg", that a button shows while it has the remote's focus.
#pragma once
#include "app/ui/QEMBOButton.h"

namespace app {

struct ButtonEventUtils {
  static void RegisterBtns(std::initializer_list<Ref<Node>> buttons) {
    for (const Ref<Node> button : buttons) Register(button);
  }
  static void Register(Ref<Node> button) {
    if (const Ref<ButtonMonoBehavior> behavior = button->has<ButtonMonoBehavior>())
      behavior->RegisterEvent(OnBtnSelectEvent, OnBtnDeselectEvent);
  }
  static void OnBtnSelectEvent(Ref<ButtonMonoBehavior> button) { SetBtnUIState(button, true); }
  static void OnBtnDeselectEvent(Ref<ButtonMonoBehavior> button) { SetBtnUIState(button, false); }
  static void SetBtnUIState(Ref<ButtonMonoBehavior> button, bool isShown) {
    if (const Ref<Node> mark = button->node().find("selectedimg")) mark->scale = isShown ? Vec{1, 1, 1} : Vec{};
  }
};

}  // namespace app
