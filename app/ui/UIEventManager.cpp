#include "app/ui/UIEventManager.h"

#include <algorithm>
#include <cmath>

#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// Keeps what was registered for its node, and goes with it.
struct UIEventLisner : Component {
  Handler<Ref<Node>> click, beginDrag, drag, endDrag;
  Ref<Touch> touch;
  void Click();
  void BeginDrag() { beginDrag(node()); }
  void Drag(Vec) { drag(node()); }
  void EndDrag() { endDrag(node()); }
};
static UIEventLisner& ListenerOf(Node& obj) {
  if (const Ref<UIEventLisner> listener = obj.has<UIEventLisner>()) return *listener;
  UIEventLisner& listener = obj.add<UIEventLisner>();
  listener.touch = obj.has<Touch>();
  if (!listener.touch) listener.touch = obj.add<Button>();
  obj.solid = true;
  return listener;
}

void UIEventLisner::Click() {
  if (const Ref<SoundMgr> sound = SoundMgr::Instance()) sound->PlayEffect(EffectId::Hit);
  static double lastClickTime = 0;
  const double since = Time::realNow - lastClickTime;
  if (since >= 0 && since <= 0.1 && lastClickTime > 0) return;
  lastClickTime = Time::realNow;
  click(node());
}

void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<> onClick) {
  AddOnClickHandler(obj, Handler<Ref<Node>>([onClick](Ref<Node>) { onClick(); }));
}
void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<Ref<Node>> onClick) {
  RemoveClickHandler(obj);
  UIEventLisner& listener = ListenerOf(*obj);
  listener.click = std::move(onClick);
  listener.touch->click.add({&listener, &UIEventLisner::Click});
}
void UIEventManager::RemoveClickHandler(Ref<Node> obj) {
  if (const Ref<UIEventLisner> listener = obj->has<UIEventLisner>())
    listener->touch->click.remove({listener.get(), &UIEventLisner::Click});
}

void UIEventManager::AddOnPointDownHandler(Ref<Node> obj, Handler<> complete) {
  RemoveOnPointDownHandler(obj, complete);
  ListenerOf(*obj).touch->down.add(std::move(complete));
}
void UIEventManager::AddOnPointUpHandler(Ref<Node> obj, Handler<> complete) {
  RemoveOnPointUpHandler(obj, complete);
  ListenerOf(*obj).touch->up.add(std::move(complete));
}
void UIEventManager::RemoveOnPointDownHandler(Ref<Node> obj, const Handler<>& complete) {
  if (const Ref<Touch> touch = obj->has<Touch>()) touch->down.remove(complete);
}
void UIEventManager::RemoveOnPointUpHandler(Ref<Node> obj, const Handler<>& complete) {
  if (const Ref<Touch> touch = obj->has<Touch>()) touch->up.remove(complete);
}

// Subscribed only when somebody wants the drag: otherwise it goes to the scroll view around the node.
template <class S, class M> static void Subscribe(UIEventLisner& listener, S& signal, M method) {
  signal.remove({&listener, method});
  signal.add({&listener, method});
}
void UIEventManager::AddOnBeginDragHandler(Ref<Node> obj, Handler<Ref<Node>> complete) {
  UIEventLisner& listener = ListenerOf(*obj);
  listener.beginDrag = std::move(complete);
  Subscribe(listener, listener.touch->dragBegin, &UIEventLisner::BeginDrag);
}
void UIEventManager::AddOnDragHandler(Ref<Node> obj, Handler<Ref<Node>> complete) {
  UIEventLisner& listener = ListenerOf(*obj);
  listener.drag = std::move(complete);
  Subscribe(listener, listener.touch->drag, &UIEventLisner::Drag);
}
void UIEventManager::AddOnEndDragHandler(Ref<Node> obj, Handler<Ref<Node>> complete) {
  UIEventLisner& listener = ListenerOf(*obj);
  listener.endDrag = std::move(complete);
  Subscribe(listener, listener.touch->dragEnd, &UIEventLisner::EndDrag);
}
void UIEventManager::RemoveDragHandlers(Ref<Node> obj) {
  const Ref<UIEventLisner> listener = obj->has<UIEventLisner>();
  if (!listener) return;
  listener->touch->dragBegin.remove({listener.get(), &UIEventLisner::BeginDrag});
  listener->touch->drag.remove({listener.get(), &UIEventLisner::Drag});
  listener->touch->dragEnd.remove({listener.get(), &UIEventLisner::EndDrag});
}
void UIEventManager::SetActive(Ref<Node> obj, bool active) {
  if (const Ref<Touch> touch = obj->has<Touch>()) touch->setEnabled(active);
}

// ---- focus ----

void UIEventManager::SetAsDefault(Ref<Node> obj) { Input::focus = obj; }

static Ref<Node>& LinkOf(NaviDirection direction, Node& obj) {
  Ref<Button> button = obj.has<Button>();
  if (!button) button = obj.add<Button>();
  Ref<Node>* const links[] = {&button->up_, &button->down_, &button->left_, &button->right_};
  return *links[int(direction)];
}
void UIEventManager::AddNavi(NaviDirection direction, Ref<Node> obj, Ref<Node> targetObj) {
  LinkOf(direction, *obj) = targetObj ? targetObj : obj;
}
void UIEventManager::ClearNavi(NaviDirection direction, Ref<Node> obj) { LinkOf(direction, *obj) = {}; }

void UIEventManager::wake() {
  VexoManager::wake();
  const Ref<GlobalConfig> config = GlobalConfig::Instance();
  Input::focusShows = config && !config->isMobilePlatform;
}

static bool InCoveredPanel(const Node& node) {
  for (const Node* at = &node; at; at = at->parent())
    if (const Ref<BasePanel> panel = at->has<BasePanel>()) return !panel->inThisPanel;
  return false;
}

// The control nearest to the middle of a page: what it is about, not its way back.
struct Nearest {
  Ref<Node> found;
  float best = INFINITY;
  void In(Node& node) {
    if (!node.running() || !node.interactable || !node.touchable || node.alpha <= 0) return;
    const Ref<Touch> touch = node.has<Touch>();
    const float distance = squaredLength(node.worldPosition());
    if (touch && touch->selectable() && touch->usable() && distance < best) best = distance, found = node;
    for (Node* child : node.children()) In(*child);
  }
};

void UIEventManager::update() {
  if (!Input::focusShows || !Input::arrowsMoveFocus) return;
  if (Input::focus && Input::focus->running() && !InCoveredPanel(*Input::focus)) return;
  const Ref<UIManager> panels = UIManager::Instance();
  if (!panels || !panels->Current()) return;
  Nearest nearest;
  nearest.In(panels->Current()->node());
  if (nearest.found) Input::focus = nearest.found;
}

APP_PART(UIEventManager)

}  // namespace app
