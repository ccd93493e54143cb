// Clicks and focus of any node. A click has one road: the press focuses the control under the finger, then the
// control's own event and the handler given here run, each once. The OK key does the same.
#pragma once
#include "app/core/NamedEnum.h"
#include "app/core/Vexo.h"
#include "app/ui/QEMBOButton.h"

namespace app {

NAMED_ENUM(NaviDirection, Up, Down, Left, Right)

class UIEventManager : public VexoManager {
 public:
  // One handler for each node; a later one replaces it. The node becomes a button that the focus can reach. A click
  // sounds, and counts only more than 0.1 s after the one before, so a child's double tap opens one page.
  static void AddOnClickHandler(Ref<Node> obj, Handler<> onClick);
  static void AddOnClickHandler(Ref<Node> obj, Handler<Ref<Node>> onClick);
  static void RemoveClickHandler(Ref<Node> obj);
  static void RemoveAllClickHandler(Ref<Node> obj);  // those of the control itself; the one given here stays

  // For presses and drags: TouchOf(card).dragBegin.add(...). Without such a listener a drag moves the list around it.
  static Touch& TouchOf(Ref<Node> obj);
  static void SetActive(Ref<Node> obj, bool active) { TouchOf(obj).setEnabled(active); }  // whether it hears anything

  // What happens when the focus comes to a node or leaves it. One of each; without one, what all nodes share.
  static void AddOnSelectHandler(Ref<Node> obj, Handler<Ref<Node>> handler);
  static void AddOnDeselectHandler(Ref<Node> obj, Handler<Ref<Node>> handler);
  static void RemoveOnSelectHandler(Ref<Node> obj) { AddOnSelectHandler(obj, {}); }
  static void RemoveOnDeselectHandler(Ref<Node> obj) { AddOnDeselectHandler(obj, {}); }
  Handler<Ref<Node>> defaultSelectHandler = [this](Ref<Node> obj) { ShowFinger(obj->worldPosition()); };
  Handler<Ref<Node>> defaultDeselectHandler;

  // A mark that scripts may show beside the ring around the control with the focus.
  Ref<Node> finger;
  Handler<> defaultHideFingerHandler;
  void ShowFinger(Vec worldPlace);
  void HideFinger() { defaultHideFingerHandler(); }

  static void SetAsDefault(Ref<Node> obj);  // gives it the focus, also when it was shut
  static void StopNavi(Ref<Node> obj);      // shuts it: neither focus nor clicks
  static inline bool& EnableNavi = Input::arrowsMoveFocus;
  // Where an arrow key leads from obj; an absent target keeps the focus where it is. Without a link the nearest
  // control in that direction is taken.
  static void AddNavi(NaviDirection direction, Ref<Node> obj, Ref<Node> targetObj);
  static void AddNaviLua(const std::string& dir, Ref<Node> obj, Ref<Node> targetObj);  // "Left", or its number
  static void ClearNavi(NaviDirection direction, Ref<Node> obj);
  static void ClearNavi(Ref<Node> obj);

  void wake() override;
  void update() override;  // while the child plays with keys something is always selected

  // ---- for others: nothing in the app calls these ----
  static Ref<Node> GetNavi(NaviDirection direction, Ref<Node> obj);  // absent without a link

 private:
  Ref<Node> proposed;  // selected by this, not by the child
};

// The same for chains: AddNaviUp(AddNaviLeft(fish, boat), shell). An absent target links nothing.
Ref<Node> AddNaviLeft(Ref<Node> obj, Ref<Node> toObj);
Ref<Node> AddNaviRight(Ref<Node> obj, Ref<Node> toObj);
Ref<Node> AddNaviUp(Ref<Node> obj, Ref<Node> toObj);
Ref<Node> AddNaviDown(Ref<Node> obj, Ref<Node> toObj);
Ref<Node> AddSelected(Ref<Node> obj, Handler<Ref<Node>> action);
Ref<Node> AddUnSelected(Ref<Node> obj, Handler<Ref<Node>> action);
inline void SetAsDefaultNavi(Ref<Node> obj) { UIEventManager::SetAsDefault(obj); }

}  // namespace app
