// The day's tasks and the lasting ones. Each leads to where it is done, and then pays its reward.
#pragma once
#include "app/activity/PageParts.h"
#include "app/net/records/Tasks.h"

namespace app {

class TaskPanel : public BasePanel {
 public:
  struct Param {
    UIPanelType fromPanelType = UIPanelType::Null;  // it closes when the child goes to do a task
  };

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnBackHandler() override { OnCloseButtonClick(); }
  std::string AccessName() const override { return "20180920_task_column"; }

 private:
  void Refresh();
  void Show(const UF_AllTaskData* page);
  void ShowList(Node& list, std::vector<UF_TaskInfo> tasks);
  void GoToNextReward();
  void Leave();

  Param param;
  bool isReward = false;  // the pop-up above is a reward's, so the lists are as they were
};

}  // namespace app
