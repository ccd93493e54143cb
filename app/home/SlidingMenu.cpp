#include "app/home/SlidingMenu.h"

#include <algorithm>

#include "app/core/GameEntry.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

// Places are those of the row's right end, measured from the left edge of a window that holds four buttons.
static constexpr float margins = 19, buttonWidth = 96, windowWidth = 404, farAway = 1366;
static constexpr double slideTime = 0.5, untilItOpens = 1.5;

void SlidingMenu::wake() {
  constexpr float notch = 30;
  if (QB::Sys->IsIOS() && QB::Sys->IsWScreen()) node().position.x -= notch;
  layoutMenu->pivot.x = 1;
  closeOrOpenMenuBtn->child("sign").scale.x = -1;
  UIEventManager::AddOnClickHandler(closeOrOpenMenuBtn, {this, &SlidingMenu::OnClickTopRightMenu});
  after(untilItOpens, {this, &SlidingMenu::OpenByItself});
  Refit();
}

void SlidingMenu::OpenByItself() {
  if (dockType == MapDockType::hide) OnClickTopRightMenu();  // unless the child was quicker
}

void SlidingMenu::OnClickTopRightMenu() {
  using enum MapDockType;
  dockType = dockType == hide ? FirstOpen : dockType == FirstOpen ? SecondOpen : hide;
  // What the whole row reaches of the child's name and coins gives way to it, rather than be half covered.
  const float reach = layoutMenu->parent()->frame().out({Place() - layoutMenu->size.x, 0}).x;
  for (const char* name : {"person", "Gold"}) {
    Node& fact = node().parent()->child(name);
    fact.setActive(dockType != SecondOpen || fact.frame().out({fact.size.x / 2, 0}).x < reach);
  }
  closeOrOpenMenuBtn->child("sign").scale.x = dockType == SecondOpen ? 1 : -1;
  setText(closeOrOpenMenuBtn->child("name"), dockType == SecondOpen ? "收起" : "更多");
  sliding.stop();
  sliding = tween(layoutMenu, slideTime).xTo(Place()).then({this, &SlidingMenu::Refit});
}

void SlidingMenu::Refit() {
  const bool hasButtons = ButtonCount() > 0;
  layoutMenu->setActive(hasButtons);
  closeOrOpenMenuBtn->setActive(hasButtons);
  layoutMenu->position.x = Place();
}

int SlidingMenu::ButtonCount() const {
  return int(std::ranges::count_if(layoutMenu->children(), [](const Node* button) { return button->active(); }));
}

float SlidingMenu::Place() const {
  const float width = margins + buttonWidth * float(ButtonCount());
  if (dockType == MapDockType::hide) return std::max(farAway, windowWidth + width + margins);
  if (dockType == MapDockType::SecondOpen) return windowWidth;
  return std::max(width, windowWidth);  // a short row keeps to its handle
}

COMPONENT(SlidingMenu)

}  // namespace app
