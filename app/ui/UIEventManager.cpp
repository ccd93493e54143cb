#include "app/ui/UIEventManager.h"

#include <algorithm>
#include <cmath>

#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIManager.h"

namespace app {

struct UIEventLisner : Component {  // goes with its node
  Handler<Ref<Node>> handler;
  void Click() {
    if (const Ref<SoundMgr> sound = SoundMgr::Instance()) sound->PlayEffect(EffectId::Hit);
    static Ref<Node> lastWorld;
    static double lastClickTime;
    if (lastWorld == World::current() && Time::realNow - lastClickTime <= 0.1) return;
    lastWorld = World::current(), lastClickTime = Time::realNow;
    handler(node());
  }
};

void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<> onClick) {
  AddOnClickHandler(obj, Handler<Ref<Node>>([onClick](Ref<Node>) { onClick(); }));
}
void UIEventManager::AddOnClickHandler(Ref<Node> obj, Handler<Ref<Node>> onClick) {
  RemoveClickHandler(obj);
  Ref<Touch> touch = obj->has<Touch>();
  if (!touch) touch = obj->add<Button>();
  obj->solid = true;
  Ref<UIEventLisner> listener = obj->has<UIEventLisner>();
  if (!listener) listener = obj->add<UIEventLisner>();
  listener->handler = std::move(onClick);
  touch->click.add({listener.get(), &UIEventLisner::Click});
}
void UIEventManager::RemoveClickHandler(Ref<Node> obj) {
  const Ref<UIEventLisner> listener = obj->has<UIEventLisner>();
  const Ref<Touch> touch = obj->has<Touch>();
  if (listener && touch) touch->click.remove({listener.get(), &UIEventLisner::Click});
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

static float FromMiddle(const Node& node) { return std::sqrt(squaredLength(node.worldPosition())) * World::unit; }

// The control nearest to the middle of a page: what it is about, not its way back.
namespace {
struct Nearest {
  Ref<Node> found;
  float best = INFINITY;
  void In(Node& node) {
    if (!node.running() || !node.interactable || !node.touchable || node.alpha <= 0) return;
    const Ref<Touch> touch = node.has<Touch>();
    if (touch && touch->selectable() && touch->usable() && FromMiddle(node) < best)
      best = FromMiddle(node), found = node;
    for (Node* child : node.children()) In(*child);
  }
};
}  // namespace

void UIEventManager::update() {
  if (!Input::focusShows || !Input::arrowsMoveFocus) return;
  for (const Key key : {Key::Up, Key::Down, Key::Left, Key::Right})
    if (Input::pressed(key)) proposed = {};
  // While only a corner button can be used, such as the way back between two questions, better ones may yet come.
  const bool waits = proposed && Input::focus == proposed && FromMiddle(*proposed) > 450;
  if (Input::focus && Input::focus->running() && !InCoveredPanel(*Input::focus) && !waits) return;
  const Ref<UIManager> panels = UIManager::Instance();
  if (!panels || !panels->Current()) return;
  Nearest nearest;
  nearest.In(panels->Current()->node());
  if (nearest.found) Input::focus = proposed = nearest.found;
}

APP_PART(UIEventManager)

}  // namespace app
