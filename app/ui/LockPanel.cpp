/*
 * Shows a Lock as a panel and passes its two outcomes on to the opener's actions, closing the
 * panel itself where none was given.
 */
#include "app/ui/LockPanel.h"

#include "app/core/Log.h"
#include "app/ui/ForParents.h"

namespace app {

void LockPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  Log::Info("打开家长锁！");
  accessLog("QB_parentLock_column");
  if (const ToDoData* given = args.get<ToDoData>()) toDoData = *given;
  const LockType* type = args.get<LockType>(1);
  // Both actions are set before Create shows the lock, so they are in place for its first press.
  lock->closeAction = {this, &LockPanel::OnBackHandler};
  lock->correctAction = {this, &LockPanel::OnRightAnswer};
  lock->Create(type ? *type : LockType::Multiplication);
}

void LockPanel::OnBackHandler() {
  if (toDoData.closeAction) toDoData.closeAction();
  else OnCloseButtonClick();
}

void LockPanel::OnRightAnswer() {
  if (toDoData.anserRightAction) return toDoData.anserRightAction();
  Log::Error("通过家长锁，但没有下一步操作");
  OnCloseButtonClick();
}

FOR_PARENTS(LockPanel)

}  // namespace app
