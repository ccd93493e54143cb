// The parental lock as a panel of its own, before a page that is not for children:
//
//   const LockPanel::ToDoData then([] { UIManager::Instance()->PushPanel(UIPanelType::Lottery, true); });
//   PanelMgr::Open(UIPanelType::Lock, {then, LockType::Addtion});   // without a type it multiplies
#pragma once
#include "app/ui/BasePanel.h"
#include "app/ui/Lock.h"

namespace app {

class LockPanel : public BasePanel {
 public:
  struct ToDoData {
    explicit ToDoData(Handler<> anserRight = {}) : anserRightAction(std::move(anserRight)) {}
    Handler<> anserRightAction;  // takes the panel away, as by a push that destroys it
    Handler<> closeAction;       // in place of closing it
  };
  Ref<Lock> lock;
  FIELDS(BasePanel, lock)

  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void OnRightAnswer();
  ToDoData toDoData;
};

}  // namespace app
