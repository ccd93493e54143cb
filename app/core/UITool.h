// Marks that show where the remote control is.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

struct TransformExtension {  // a hidden one keeps its place and goes on running
  static void Show(Node& node) { node.scale = {1, 1, 1}; }
  static void Hide(Node& node) { node.scale = {}; }
};

struct UITool {
  // Of a button: its child "Finger" shows and moves, its child "btnImage" is larger, or plays its clip "select".
  static void SetFinger(Component& btnMono);
  static void UnsetFinger(Component& btnMono);
  static void SetScaleImage(Component& btnMono) { btnMono.node("btnImage").scale = {1.2f, 1.2f, 1}; }
  static void SetScaleAnim(Component& btnMono);

  // Places the finger on the control with the focus, where its child "Finger" is; hides it when there is none.
  static void PointerFinger(Node& finger);

  // ---- for others: nothing in the app calls these ----
  static void UnsetScaleImage(Component& btnMono) { btnMono.node("btnImage").scale = {1, 1, 1}; }
  static void UnsetScaleAnim(Component& btnMono);  // backwards
  static Ref<Node> GetCurrentSelectedSceneObject();
  static std::string GetCurrentSelectedBtnName();  // empty when nothing has the focus
  // Shows the child named by the level ("1" to "5") and hides the others; a score below 1 changes nothing.
  static void RadarScoreLvlUI(Node& scoreObj, int score, const std::string& level);
};

}  // namespace app
