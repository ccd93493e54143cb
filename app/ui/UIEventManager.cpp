/*
 * Gives nodes click and focus handlers through a listener component that hangs on the node, and
 * keeps a control selected while arrow keys move the focus. A click or a change of focus comes
 * from the node's control to its listener, which calls the node's own handler; for focus the
 * manager's shared one steps in when there is none. The control has to exist before the listener
 * wakes, since that is when the focus signals are hooked. The frame update first takes the focus
 * out of covered pages and then, where needed, searches the top page for a new one.
 */
#include "app/ui/UIEventManager.h"

#include <algorithm>
#include <cmath>

#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIManager.h"

namespace app {

struct UIEventLisner : Component {  // goes with its node
  Handler<Ref<Node>> handler, select, deselect;
  void wake() override {
    const Ref<Button> button = node().has<Button>();
    if (!button) return;
    // Hooked once, on waking. The handler is looked up when the signal comes, so it can be
    // exchanged later without touching the hooks.
    button->selected.add([this] { Tell(select, &UIEventManager::defaultSelectHandler); });
    button->deselected.add([this] { Tell(deselect, &UIEventManager::defaultDeselectHandler); });
  }
  // A node's own handler replaces the shared one; the two do not both run. The manager is looked
  // up at each call, so nodes work without one.
  void Tell(const Handler<Ref<Node>>& own, Handler<Ref<Node>> UIEventManager::*shared) {
    const UIEventManager* manager = Vexo::GetManager<UIEventManager>();
    if (own) own(node());
    else if (manager) (manager->*shared)(node());
  }
  void Click() {
    if (const Ref<SoundMgr> sound = SoundMgr::Instance()) sound->PlayEffect(EffectId::Hit);
    static Ref<Node> lastWorld;
    static double lastClickTime;
    // The last click is shared by all nodes: a tap on b right after one on a is dropped too,
    // though it has sounded. A dropped click leaves the time as it was, so quick taps do not
    // prolong the wait. In another world the first click counts at once.
    if (lastWorld == World::current() && Time::realNow - lastClickTime <= PressTime::oneClick) return;
    lastWorld = World::current();
    lastClickTime = Time::realNow;
    handler(node());
  }
};

// A node that already has a Touch of another kind keeps it; its listener then hears clicks but
// hooks no focus signals.
static UIEventLisner& listenerOf(Node& obj) {
  if (!obj.has<Touch>()) obj.add<Button>();
  obj.solid = true;
  return obj.own<UIEventLisner>();
}
void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<> onClick) {
  AddOnClickHandler(obj, Handler<Ref<Node>>([onClick](Ref<Node>) { onClick(); }));
}
void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<Ref<Node>> onClick) {
  // Takes the earlier hook off first, so a node given three handlers in turn has Click hooked once
  // and runs the third.
  RemoveClickHandler(obj);
  UIEventLisner& listener = listenerOf(*obj);
  listener.handler = std::move(onClick);
  obj->has<Touch>()->click.add({&listener, &UIEventLisner::Click});
}
void UIEventManager::RemoveClickHandler(Ref<Node> obj) {
  const Ref<UIEventLisner> listener = obj->has<UIEventLisner>();
  const Ref<Touch> touch = obj->has<Touch>();
  if (!listener || !touch) return;
  listener->handler = {};
  touch->click.remove({listener.get(), &UIEventLisner::Click});
}
void UIEventManager::RemoveAllClickHandler(Ref<Node> obj) {
  const Ref<Touch> touch = obj->has<Touch>();
  if (!touch) return;
  touch->click.clear();
  // The clearing took the listener's hook as well. It comes back only while a handler is set, so a
  // click does not run an empty one.
  if (const Ref<UIEventLisner> listener = obj->has<UIEventLisner>(); listener && listener->handler)
    touch->click.add({listener.get(), &UIEventLisner::Click});
}
Touch& UIEventManager::TouchOf(Ref<Node> obj) {
  obj->solid = true;
  return obj->own<Touch>();
}

// ---- focus ----

void UIEventManager::AddOnSelectHandler(Ref<Node> obj, Handler<Ref<Node>> handler) {
  listenerOf(*obj).select = std::move(handler);
}
void UIEventManager::AddOnDeselectHandler(Ref<Node> obj, Handler<Ref<Node>> handler) {
  listenerOf(*obj).deselect = std::move(handler);
}
void UIEventManager::ShowFinger(Vec worldPlace) {
  if (!finger) return;
  finger->setActive(true);
  finger->setWorldPosition(worldPlace);
}
void UIEventManager::SetAsDefault(Ref<Node> obj) {
  if (obj) obj->interactable = true;
  // An absent node takes the focus away from whatever had it.
  Input::focus = obj;
}
void UIEventManager::StopNavi(Ref<Node> obj) { obj->interactable = false; }

static Ref<Node>& linkOf(NaviDirection direction, Node& obj) {
  Button& button = obj.own<Button>();
  // Must stand in the order of NaviDirection, whose value is the index: Right is 3 and picks
  // right_.
  Ref<Node>* const links[] = {&button.up_, &button.down_, &button.left_, &button.right_};
  return *links[int(direction)];
}
void UIEventManager::AddNavi(NaviDirection direction, Ref<Node> obj, Ref<Node> targetObj) {
  // A link from a node to itself means "stay here", while an empty link means "take the nearest";
  // so an absent target is stored as obj.
  linkOf(direction, *obj) = targetObj ? targetObj : obj;
}
// "Right" and "3" both set the right link; "right" or "7" match nothing and change nothing. A
// target without a Button counts as absent, so it holds the focus on obj.
void UIEventManager::AddNaviLua(const std::string& dir, Ref<Node> obj, Ref<Node> targetObj) {
  for (int i = 0; i < countOf<NaviDirection>(); ++i)
    if (const NaviDirection direction{i}; dir == nameOf(direction) || dir == std::to_string(i))
      AddNavi(direction, obj, targetObj && targetObj->has<Button>() ? targetObj : Ref<Node>());
}
void UIEventManager::ClearNavi(NaviDirection direction, Ref<Node> obj) { linkOf(direction, *obj) = {}; }
void UIEventManager::ClearNavi(Ref<Node> obj) {
  for (int i = 0; i < countOf<NaviDirection>(); ++i) ClearNavi(NaviDirection(i), obj);
}
Ref<Node> UIEventManager::GetNavi(NaviDirection direction, Ref<Node> obj) {
  // Asked first, because linkOf would turn the node into a button just to read its link.
  return obj->has<Button>() ? linkOf(direction, *obj) : Ref<Node>();
}

static Ref<Node> linked(NaviDirection direction, Ref<Node> obj, Ref<Node> toObj) {
  if (obj && toObj) UIEventManager::AddNavi(direction, obj, toObj);
  return obj;
}
Ref<Node> AddNaviLeft(Ref<Node> obj, Ref<Node> toObj) { return linked(NaviDirection::Left, obj, toObj); }
Ref<Node> AddNaviRight(Ref<Node> obj, Ref<Node> toObj) { return linked(NaviDirection::Right, obj, toObj); }
Ref<Node> AddNaviUp(Ref<Node> obj, Ref<Node> toObj) { return linked(NaviDirection::Up, obj, toObj); }
Ref<Node> AddNaviDown(Ref<Node> obj, Ref<Node> toObj) { return linked(NaviDirection::Down, obj, toObj); }
Ref<Node> AddSelected(Ref<Node> obj, Handler<Ref<Node>> action) {
  if (obj) UIEventManager::AddOnSelectHandler(obj, std::move(action));
  return obj;
}
Ref<Node> AddUnSelected(Ref<Node> obj, Handler<Ref<Node>> action) {
  if (obj) UIEventManager::AddOnDeselectHandler(obj, std::move(action));
  return obj;
}

void UIEventManager::wake() {
  VexoManager::wake();
  const Ref<GlobalConfig> config = GlobalConfig::Instance();
  // Without a config the focus starts hidden, as on a mobile platform.
  Input::focusShows = config && !config->isMobilePlatform;
}

// The nearest panel above the node decides: it is returned only when it is not the open one. A
// node outside any panel gives none.
static Ref<BasePanel> coveredPanelAround(Ref<Node> node) {
  for (const Node* at = node.get(); at; at = at->parent())
    if (const Ref<BasePanel> panel = at->has<BasePanel>()) return panel->inThisPanel ? Ref<BasePanel>() : panel;
  return {};
}

// What a page selects while another lies over it, such as a guide's button that comes late, waits for its return.
static void keepFocusOnTop() {
  static Ref<Node> onTop;
  if (const Ref<BasePanel> covered = coveredPanelAround(Input::focus)) {
    covered->SetCurrentBtn(Input::focus);
    // The focus of the frame before may have been covered since. Then nothing is selected, and
    // update searches anew.
    Input::focus = coveredPanelAround(onTop) ? Ref<Node>() : onTop;
  }
  onTop = Input::focus;
}

static float fromMiddle(const Node& node) { return lengthOf(node.worldPosition()) * World::unit; }

// The control nearest to the middle of a page: what it is about, not its way back.
namespace {
struct Nearest {
  Ref<Node> found;
  float best = INFINITY;
  // A node that is off, shut or transparent ends the search there, its children included. Of two
  // equally distant controls the first one found stays.
  void In(Node& node) {
    if (!node.running() || !node.interactable || !node.touchable || node.alpha <= 0) return;
    const Ref<Touch> touch = node.has<Touch>();
    if (touch && touch->selectable() && touch->usable() && fromMiddle(node) < best) {
      best = fromMiddle(node);
      found = node;
    }
    for (Node* child : node.children()) In(*child);
  }
};
}  // namespace

void UIEventManager::update() {
  if (!Input::focusShows || !Input::arrowsMoveFocus) return;
  keepFocusOnTop();
  // After an arrow key the selection counts as the child's own, and update no longer moves it to
  // something nearer.
  for (const Key key : {Key::Up, Key::Down, Key::Left, Key::Right})
    if (Input::pressed(key)) proposed = {};
  // While only a corner button can be used, such as the way back between two questions, better ones may yet come.
  const bool waits = proposed && Input::focus == proposed && fromMiddle(*proposed) > 450;
  // A proposed button at (-560, 280) lies about 626 from the middle, beyond 450, so the search is
  // repeated each frame until something nearer turns up.
  if (Input::focus && Input::focus->running() && !waits) return;
  const Ref<UIManager> panels = UIManager::Instance();
  if (!panels || !panels->Current()) return;
  Nearest nearest;
  nearest.In(panels->Current()->node());
  if (nearest.found) Input::focus = proposed = nearest.found;
}

APP_PART(UIEventManager)

}  // namespace app
