/*
 * Swaps the visible tab together with its button's mark, and passes a resume on to the parts of
 * the tab that shows.
 */
#include "app/profile/TabbedPanel.h"

namespace app {

void TabbedPanel::ChangePanel(Ref<Node> panel, Ref<Node> btn) {
  if (panel == curPanel) return;
  if (curPanel) {
    curPanel->setActive(false);
    curBtn->child("selected").setActive(false);
  }
  curPanel = panel;
  curBtn = btn;
  curPanel->setActive(true);
  curBtn->child("selected").setActive(true);
}

void TabbedPanel::OnResume() {
  BasePanel::OnResume();
  if (!curPanel) return;
  // It walks a copy, for a part may change the list while it is called.
  for (Component* part : std::vector(curPanel->components())) part->call("OnResume");
}

}  // namespace app
