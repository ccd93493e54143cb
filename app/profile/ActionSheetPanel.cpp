/*
 * Ties the sheet's closeBtn to its back handler and takes a month's length from the calendar: 29
 * for February 2024, 28 for February 2023.
 */
#include "app/profile/ActionSheetPanel.h"

#include <chrono>

#include "app/ui/UIEventManager.h"

namespace app {

int ActionSheetPanel::GetMonthDay(int month, int year) {
  if (month < 1 || month > 12) return -1;
  return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

void ActionSheetPanel::start() {
  UIEventManager::AddOnClickHandler(node("closeBtn"), {this, &ActionSheetPanel::OnBackHandler});
}

COMPONENT(ActionSheetPanel)

}  // namespace app
