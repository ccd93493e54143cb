// A child who reads which way the numbers go, and presses them quickly.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline void orderShipNumbers(Child& child) {
  const auto isOpen = [&] { return !child.open().empty(); };
  Child::Nodes plates = child.choices();
  std::ranges::sort(plates, {}, [](const Ref<Node>& plate) { return std::stoi(Child::text(*plate)); });
  if (child.reads("从小到大") != child.rightly()) std::ranges::reverse(plates);
  for (const Ref<Node>& plate : plates) {
    child.waitUntil(isOpen);
    child.press(*plate);
  }
  child.wait(0.5);
}

}  // namespace app
