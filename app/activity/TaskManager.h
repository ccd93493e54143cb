// The child's tasks: that of the day, half an hour online, and the lists of the task page. The service counts what the
// child does; the app shows it and claims the rewards. Every callback comes once and may be left out.
#pragma once
#include "app/account/AccountManager.h"
#include "app/core/Singletons.h"
#include "app/net/records/Tasks.h"
#include "app/ui/UIPanelType.h"

namespace app {

struct ServerTaskStatus {
  static constexpr int UnGet = 0, Going = 1, Completed = 2, Gained = 3;
};
bool isActivityTask(const std::string& extra);                       // its page is on the web
bool comesBefore(const UF_TaskInfo& one, const UF_TaskInfo& other);  // rewards that wait first, those taken last

struct QEMBOTaskInfo : Record {
  struct PropInfo : Record {
    std::string code, desc, imageUrl, name;  // no code: the task gives no prop
    int price = 0;
    std::string type;
    FIELDS(Record, code, desc, imageUrl, name, price, type)
  };
  std::string code, type, name;
  int progress = 0, target = 0;
  QEMBOTaskStatus taskStatus = QEMBOTaskStatus::None;
  int taskSequene = 0;
  std::string coinStrategy;
  int coin = 0;
  PropInfo propInfo;
  UIPanelType jumpPanel = UIPanelType::Null;
  FIELDS(Record, code, type, name, progress, target, taskStatus, taskSequene, coinStrategy, coin, propInfo, jumpPanel)
  std::string ToString() const { return toJson(*this); }
};

class TaskManager : public VexoManager {
 public:
  using Tasks = std::vector<QEMBOTaskInfo>;

  // ---- the task of the day, as the course knows it ----
  bool IsDayTaskComplete(const std::string& userId) const;
  void GetCurrentTaskUnitFree(const std::string& userId, QEMBOAgeGroup ageGroup,
                              Handler<int, bool /*all done*/> complete);
  void GetCurrentTaskUnit(const std::string& userId, Handler<int> complete) const;
  void SetDayTaskStart(const std::string& userId);
  void SetDayTaskFinish(const std::string& userId);

  // ---- half an hour online ----
  void CheckOnLineReward(const std::string& userId, Handler<bool> complete) const;
  void IsOnLineRewardGained(const std::string& userId, Handler<bool> complete) const;
  void SetOnLineRewardGained(const std::string& userId) const;

  // ---- the lists, sorted and without the tasks that the operators hide ----
  void GetAllTaskData(const std::string& userId, Handler<const UF_AllTaskData*> complete);  // null: it could not be had
  void GetMainTasks(const std::string& userId, Handler<const Tasks&> complete);
  void GetDailyTasks(const std::string& userId, Handler<const Tasks&> complete);
  void GetTaskInfo(const std::string& code, bool isMainDaytask, Handler<const QEMBOTaskInfo*> complete);  // null: none
  void GetTaskReward(const std::string& userId, const UF_TaskInfo& taskInfo, Handler<Outcome> complete);
  void GetTaskReward(const std::string& userId, const QEMBOTaskInfo& taskInfo, Handler<Outcome> complete);
};

struct UserTask : Record {  // as older services list it
  std::string id, taskid, userid;
  int isReceive = 0, progress = 0;
  std::string channel, orderStatrus;
  FIELDS(Record, id, taskid, userid, isReceive, progress, channel, orderStatrus)
};
struct GetAllTaskInfoResponse : UF_BaseResponse {
  std::vector<UserTask> taskList;
  FIELDS(UF_BaseResponse, taskList)
};

// The service's plain list of tasks, kept in the player's record.
struct TaskDataMgr : Singleton<TaskDataMgr> {
  std::vector<std::string>& uF_TaskStats() const;  // codes of those whose reward was received
  std::vector<UF_UserTask>& uF_UserTasks() const;
  void TaskListWebGet(Handler<const std::vector<UF_UserTask>*> callback) const;  // null: no answer; refused: no call
  void TaskReceived(size_t index, Handler<> callback) const;                     // only when it was accepted
  bool IsTaskReceived(size_t index) const;
};

}  // namespace app
