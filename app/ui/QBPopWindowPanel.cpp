/*
 * Shows and speaks a message under a heading, then closes before running the handler for
 * confirming or leaving.
 */
#include "app/ui/QBPopWindowPanel.h"

#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

void QBPopWindowPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("content/confirmBtn"), {this, &QBPopWindowPanel::Confirm});
  // A tap on the mask takes the same path as the back key, so both run cancelHandler.
  UIEventManager::AddOnClickHandler(node("mask"), {this, &QBPopWindowPanel::OnBackHandler});
}
void QBPopWindowPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  Text& message = node("content/msg").get<Text>();
  // A width of 0 leaves wrapping and size alone; 600 wraps at 600 and makes the text's node 600 by
  // 180.
  if (param.width > 0) {
    message.wrap = float(param.width);
    message.node().size = {float(param.width), 180};
  }
  message.text = param.contentText;
  SoundMgr::Instance()->Tell(param.contentText);
  setText(node("content/title/text"), param.title);
  UIEventManager::SetAsDefault(node("content/confirmBtn"));
}
void QBPopWindowPanel::Confirm() {
  UIManager::Instance()->PopPanel(true);
  param.confirmBtnHandler();
}
void QBPopWindowPanel::OnBackHandler() {
  UIManager::Instance()->PopPanel(true);
  param.cancelHandler();
}

COMPONENT(QBPopWindowPanel)

}  // namespace app
