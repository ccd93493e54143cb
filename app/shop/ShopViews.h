// What the shops' pages are filled with; shopParts.lua has the looks.
#pragma once
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIPanelType.h"
#include "engine/routine.h"
#include "engine/ui.h"

namespace app {

inline void showPicture(const std::string& url, Node& on, UIPanelType owner) {
  ImageMgr::Instance()->Show(url, on.get<Picture>(), int(owner));
}

inline Node& addCopy(Node& pattern, Ref<Node> parent) {
  Node& copy = pattern.clone(parent);
  copy.setActive(true);
  return copy;
}

// Keeps the copies there are, adds what lacks and hides the rest.
inline void showCopies(std::vector<Ref<Node>>& copies, size_t count, Node& pattern, Ref<Node> parent) {
  while (copies.size() < count) copies.push_back(addCopy(pattern, parent));
  for (size_t i = 0; i < copies.size(); ++i) copies[i]->setActive(i < count);
}

// A finger may land anywhere on a tile; the remote stops at the whole of it, not at its button.
inline void onTilePressed(Node& tile, std::string_view button, Handler<> then) {
  UIEventManager::AddOnClickHandler(tile.child(button), then);
  UIEventManager::AddOnClickHandler(tile, then);
  tile.child(button).get<Button>().setSelectable(false);
}

// The node "notice" says that nothing came, and offers another try.
inline void showNotice(Node& page, bool isEmpty, Handler<> retry) {
  const Ref<Node> notice = page.child("notice");
  notice->setActive(isEmpty);
  UIEventManager::AddOnClickHandler(notice->child("retryBtn"), [=] {
    notice->setActive(false);
    retry();
  });
}

inline void showForAWhile(Component& page, Ref<Node> toast) {
  constexpr double shown = 3;
  toast->setActive(true);
  SoundMgr::Instance()->Tell(toast->child("message").get<Text>().text);
  page.after(seconds(shown), [toast] { toast->setActive(false); });
}

// The dot on the button of the log of points is looked after while a shop is open.
inline void watchLog(Component& shop, Handler<> check) {
  constexpr double first = 2, period = 300;
  check();
  shop.after(seconds(first), [&shop, check] {
    check();
    shop.every(seconds(period), check);
  });
}

}  // namespace app
