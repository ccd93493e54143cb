#include "app/script/PageWatch.h"

#include <algorithm>

#include "app/core/Log.h"
#include "app/script/ScriptValue.h"
#include "app/ui/UIManager.h"
#include "engine/world.h"

namespace app {

bool PageWatch::MayTurn(const std::string& what) {
  constexpr double longest = 5;  // seconds: the service may have to say something first
  const bool isAsked = Time::realNow - ScriptState::latestClick < longest;
  if (isAsked || UIManager::Instance()->IsOnTop(UIPanelType::Lua)) return true;
  Log::Warn("no press has asked the scripts to " + what, "Lua");
  return false;
}

static bool isServed;    // there was something to press beyond the map
static int pressesLost;  // since then, where there was nothing

static bool canBePressed(const Node& node) {  // some button in it
  constexpr float widest = 640;               // what is larger covers the others
  if (!node.running()) return false;
  const Ref<Button> button = node.has<Button>();
  const bool isOpen = button && button->usable() && !(button->click.empty() && button->operation.empty());
  const Node* hit = isOpen && node.size.x < widest ? Input::hit(node.worldPosition() * World::unit) : nullptr;
  return (hit && hit->isIn(node)) ||
         std::ranges::any_of(node.children(), [](const Node* child) { return canBePressed(*child); });
}
static void pressed(bool&) {
  const UIManager& ui = *UIManager::Instance();
  const Ref<BasePanel> page = ui.Current();
  if (!page || page == ui.GetPanel(UIPanelType::Loading)) return;
  const bool isBeyond = page != ui.GetPanel(UIPanelType::MapPrimary) && page != ui.GetPanel(UIPanelType::Lua);
  const bool isAtPlay = isBeyond && isServed;  // a film hides its buttons, and a game may shut them
  if (isAtPlay || canBePressed(page->node())) {
    pressesLost = 0;
    isServed |= isBeyond;
  } else ++pressesLost;
}

void PageWatch::Begin() {
  static const Handler<bool&> press(pressed);
  Input::beforePress().remove(press);
  Input::beforePress().add(press);
  isServed = false;
  pressesLost = 0;
}
PageWatch::Result PageWatch::EndsWith() {
  constexpr int most = 2;  // the page may have been on its way
  return pressesLost > most ? LedNowhere : isServed ? Served : Unused;
}

}  // namespace app
