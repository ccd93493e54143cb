#include "app/ui/PopWindowPanel.h"

#include <algorithm>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"

namespace app {

void PopWindowPanel::Regret(const std::string& text) {
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {ToDoData{.text = text, .isRegret = true}});
}

void PopWindowPanel::start() {
  UIEventManager::AddOnClickHandler(btn_confirm, {this, &PopWindowPanel::Confirm});
  UIEventManager::AddOnClickHandler(btn_cancel, {this, &PopWindowPanel::Cancel});
}

void PopWindowPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  Input::focus = btn_confirm;
  if (const ToDoData* data = args.get<ToDoData>()) toDoData = *data;
  else if (args.size() > 0) {  // plain values leave the handlers as they are
    auto text = [&](size_t index) {
      return args.get<std::string>(index) ? *args.get<std::string>(index) : std::string();
    };
    // {"Hi", "clip", 3} gives the text, the clip and three seconds; a value that is absent or of
    // another type becomes an empty string or -1.
    toDoData.text = text(0);
    toDoData.soundName = text(1);
    toDoData.delay = args.get<int>(2) ? *args.get<int>(2) : -1;
    toDoData.confirmBtnText = toDoData.cancelBtnText = toDoData.logContent = {};
  }
  const bool canDecline = bool(toDoData.cancelHandler);
  btn_cancel->setActive(canDecline);
  // With cancel at x = 150 confirm mirrors it at -150; alone it stands in the middle.
  btn_confirm->position.x = canDecline ? -btn_cancel->position.x : 0;
  if (args.size() > 0) Show();
  const std::string code = toDoData.logContent.empty() ? "QB_tanchuang_column" : toDoData.logContent;
  accessLog(code);
  Log::Debug("POPWINDOWDEBUG-LOGNAME:" + code);
}

void PopWindowPanel::Show() {
  Log::Debug("POPWINDOWDEBUG-文本内容：" + toDoData.text);
  msg->text = toDoData.text;
  msg->align = toDoData.textAnchor;
  constexpr float room = 190;  // between the friend's feet and the buttons
  // This only shrinks: a text 380 high is scaled to 0.5, one 100 high keeps its size.
  msg->node().scale = Vec{1, 1, 1} * std::min(1.f, room / msg->extent().y);
  node("friend").setActive(!toDoData.isRegret);
  node("sorryFriend").setActive(toDoData.isRegret);
  if (!toDoData.confirmBtnText.empty()) txt_confirmBtn->text = toDoData.confirmBtnText;
  if (!toDoData.cancelBtnText.empty()) txt_cancelBtn->text = toDoData.cancelBtnText;
  delay = toDoData.delay;
  if (const Ref<SoundMgr> sound = SoundMgr::Instance()) {
    if (toDoData.soundName.empty()) return sound->Tell(toDoData.text);
    sound->StopAllClipExcludeHit();
    sound->PlayClip(toDoData.soundName);
  }
}

// The window counts down only while nothing covers it.
void PopWindowPanel::update() {
  BasePanel::update();
  const Ref<Node> sheet = Time::scale == 0 ? node().find("sheet") : Ref<Node>();
  if (sheet) sheet->anim().advance(Time::realDelta);  // it pops up over a game that has stopped the time, too
  if (delay <= 0 || !inThisPanel) return;
  delay -= Time::delta;
  // The test above turns back at 0 or less, so running out closes the window once, even if update
  // is called again.
  if (delay <= 0) Close();
}
void PopWindowPanel::Close() {
  toDoData.closeHandler();
  UIManager::Instance()->PopPanel(true);
}
void PopWindowPanel::Confirm() {
  if (toDoData.btnHandler) toDoData.btnHandler();
  else Close();
}
void PopWindowPanel::Cancel() {
  const Handler<> then = toDoData.cancelHandler;
  UIManager::Instance()->PopPanel(true);
  then();
}

COMPONENT(PopWindowPanel)

}  // namespace app
