/*
 * Shows the score of a failed try and runs one of two handlers, by button or, for going on, the
 * back key.
 */
#include "app/ui/QBPassGamePopPanel.h"

#include <cmath>

#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

void QBPassGamePopPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("Pop/ContinueBtn"), {this, &QBPassGamePopPanel::Continue});
  UIEventManager::AddOnClickHandler(node("Pop/PassBtn"), {this, &QBPassGamePopPanel::Pass});
}
void QBPassGamePopPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  // Rounds to the nearest whole number: 87.6 shows as 88.
  setText(node("Pop/Score"), std::to_string(std::lround(param.score)));
  PopIn(node("Pop"));
  Input::pageTurned(true);
  UIEventManager::SetAsDefault(node("Pop/ContinueBtn"));
}
void QBPassGamePopPanel::Continue() {
  // The pop comes first, so the handler starts with this window already closed.
  UIManager::Instance()->PopPanel(true);
  param.continueAction();
}
void QBPassGamePopPanel::Pass() {
  UIManager::Instance()->PopPanel(true);
  param.passAction();
}

COMPONENT(QBPassGamePopPanel)

}  // namespace app
