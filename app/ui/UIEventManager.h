// Clicks and focus of any node. A click has one road: the press focuses the control under the finger, then the
// control's own event and the handler given here run, each once. The OK key does the same. For presses and drags a
// node's Touch has signals of its own.
#pragma once
#include "app/core/Vexo.h"
#include "app/ui/QEMBOButton.h"

namespace app {

enum class NaviDirection : int { Up, Down, Left, Right };

class UIEventManager : public VexoManager {
 public:
  // One handler for each node; a later one replaces it. The node becomes a button that the focus can reach. A click
  // sounds, and counts only more than 0.1 s after the one before, so a child's double tap opens one page.
  static void AddOnClickHandler(Ref<Node> obj, Handler<> onClick);
  static void AddOnClickHandler(Ref<Node> obj, Handler<Ref<Node>> onClick);
  static void RemoveClickHandler(Ref<Node> obj);

  static void SetAsDefault(Ref<Node> obj);  // gives it the focus
  // Where an arrow key leads from obj; an absent target keeps the focus where it is. Without a link the nearest
  // control in that direction is taken.
  static void AddNavi(NaviDirection direction, Ref<Node> obj, Ref<Node> targetObj);
  static void ClearNavi(NaviDirection direction, Ref<Node> obj);

  void wake() override;
  void update() override;  // while the child plays with keys something is always selected

 private:
  Ref<Node> proposed;  // selected by this, not by the child
};

}  // namespace app
