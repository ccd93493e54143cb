/*
 * Answers questions about the child's tasks and claims their rewards. Questions about the day's
 * task go on to QB::Stage, and the half hour online is kept as a mark. The task lists come from
 * two requests, one for the tasks and one for the codes to hide, and reach the caller filtered and
 * sorted. Rewards of both kinds of task go through claim, which differs only in where the strategy
 * code comes from. TaskDataMgr serves the older plain list and works by index into the player's
 * record.
 */
#include "app/activity/TaskManager.h"

#include <algorithm>

#include "app/account/AppManager.h"
#include "app/activity/OnlineTimeData.h"
#include "app/content/StageManager.h"
#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "engine/lists.h"

namespace app {

APP_PART(TaskManager)

using Codes = std::vector<std::string>;

// ---- the day ----

bool TaskManager::IsDayTaskComplete(const std::string& userId) const { return QB::Stage->IsDayTaskComplete(userId); }
void TaskManager::GetCurrentTaskUnitFree(const std::string& userId, QEMBOAgeGroup ageGroup,
                                         Handler<int, bool> complete) {
  QB::Stage->GetCurrentTaskUnitFree(userId, ageGroup, complete);
}
void TaskManager::GetCurrentTaskUnit(const std::string&, Handler<int> complete) const {
  // The course knows this at once, so the callback runs before the call returns.
  complete(QB::Stage->GetCurrentTaskUnit());
}
void TaskManager::SetDayTaskStart(const std::string& userId) { QB::Stage->SetDayTaskStart(userId); }
void TaskManager::SetDayTaskFinish(const std::string& userId) { QB::Stage->SetDayTaskFinish(userId); }

void TaskManager::CheckOnLineReward(const std::string& userId, Handler<bool> complete) const {
  // The comparison is strict: a duration of exactly min30 doesn't earn the reward yet.
  complete(QB::App->GetOnLineDuration(userId) > OnlineTimeData::min30);
}
void TaskManager::IsOnLineRewardGained(const std::string& userId, Handler<bool> complete) const {
  // The mark is built from the user and the present time, just as SetOnLineRewardGained builds it;
  // the two must stay alike or a mark that was set wouldn't be found.
  OnlineRewardMark{userId, DateTime::Now()}.Get(complete);
}
void TaskManager::SetOnLineRewardGained(const std::string& userId) const {
  OnlineRewardMark{userId, DateTime::Now()}.Set();
}

// ---- the lists ----

bool isActivityTask(const std::string& extra) { return asText(jsonOf(extra)["activityTask"]) == "1"; }

// False sorts before true, so gained tasks go last. Among the others the negated status puts
// Completed (-2) before Going (-1) and UnGet (0), and the sequence decides between equals. A
// completed task with sequence 9 thus precedes a running one with sequence 1.
bool comesBefore(const UF_TaskInfo& one, const UF_TaskInfo& other) {
  const auto place = [](const UF_TaskInfo& task) {
    return std::tuple(task.status == ServerTaskStatus::Gained, -task.status, task.taskSequence);
  };
  return place(one) < place(other);
}

static void getHiddenCodes(const std::string& userId, Handler<const Codes&> complete) {
  // The first material's text holds the codes, as in "a|b". If there is no material the list is
  // empty and nothing is hidden, so a missing column doesn't keep the tasks from showing.
  WebMgr::GetPageDetails(detailsRequest(userId, "QB_eliminate_task_column"), [=](const PageDetailsResponse& reply) {
    const auto materials = QEMBOParseHelper::MaterialsOf(reply);
    complete(materials.empty() ? Codes() : StringHelper::Split(materials.front().text, '|'));
  });
}

void TaskManager::GetAllTaskData(const std::string&, Handler<const UF_AllTaskData*> complete) {
  getHiddenCodes(ID::usrId, [=](const Codes& hidden) {
    WebMgr::TaskInfoState({}, [=](const UF_TaskInfoStateResponse& reply) {
      if (reply.code) return complete(nullptr);
      // The reply is const, so a copy is filtered and sorted. The caller gets a pointer to that
      // copy, which is valid only during the callback; whoever needs the data later must copy it.
      UF_AllTaskData page = reply.data;
      for (std::vector<UF_TaskInfo>* list : {&page.dailyTaskList, &page.mainTaskList}) {
        for (const std::string& code : hidden)
          if (const auto task = std::ranges::find(*list, code, &UF_TaskInfo::code); task != list->end())
            list->erase(task);
        // Tasks that compare equal keep the order in which the service sent them.
        std::stable_sort(list->begin(), list->end(), comesBefore);
      }
      complete(&page);
    });
  });
}

static QEMBOTaskStatus statusOf(int serverStatus) {
  switch (serverStatus) {
    case ServerTaskStatus::UnGet: return QEMBOTaskStatus::UnGet;
    case ServerTaskStatus::Going: return QEMBOTaskStatus::Going;
    case ServerTaskStatus::Completed: return QEMBOTaskStatus::Completed;
    case ServerTaskStatus::Gained: return QEMBOTaskStatus::Gained;
    // A status that the app doesn't know becomes None instead of passing for one it does.
    default: return QEMBOTaskStatus::None;
  }
}

static QEMBOTaskInfo converted(const TaskInfo& task) {
  const TaskPropData& prop = task.propDO;
  // The field holds JSON, with the path under "img1". The prefix is added only to a path that
  // exists, so an empty imageUrl still means that there is no picture.
  std::string picture = jsonOf(prop.imageUrl)["img1"].text();
  if (!picture.empty()) picture.insert(0, WebMgr::imageUrlPrefix);
  bool isDestroy = false;
  return {.code = task.code,
          .type = task.type,
          .name = task.name,
          .progress = task.process,
          .target = task.reachCondition,
          .taskStatus = statusOf(task.status),
          .taskSequene = task.taskSequence,
          .coinStrategy = task.integralStrategyDO.code,
          .coin = task.integralStrategyDO.integral,
          .propInfo = {{}, prop.code, prop.description, picture, prop.name, prop.propPrice, prop.type},
          .jumpPanel = TaskJsonMgr::Instance()->GetJumpUI(task.code, isDestroy)};
}

// The member pointer picks the list, so main and daily tasks share one path.
static void getTasks(const std::string& userId, std::vector<TaskInfo> AllTaskData::*list,
                     Handler<const TaskManager::Tasks&> complete) {
  TaskInfoStateRequest request;
  request.userId = userId;
  TaskWebMgr::GetTaskInfos(request, [=](const TaskInfoStateResponse& reply) {
    // A failure gives an empty list, so callers can't tell it from a child without tasks.
    if (reply.code) return complete({});
    // The lambda copies the whole reply, because the reference may not outlast this callback while
    // the hidden codes are being fetched.
    getHiddenCodes(userId, [=](const Codes& hidden) {
      TaskManager::Tasks tasks;
      // Unlike GetAllTaskData, this also leaves out the tasks marked as activity tasks.
      for (const TaskInfo& task : reply.data.*list)
        if (!isActivityTask(task.extra) && !isAmong(hidden, task.code)) tasks.push_back(converted(task));
      // The order follows the values of QEMBOTaskStatus and not comesBefore, so rearranging that
      // enum would rearrange these lists.
      std::ranges::stable_sort(tasks, {},
                               [](const QEMBOTaskInfo& task) { return std::pair(task.taskStatus, task.taskSequene); });
      complete(tasks);
    });
  });
}
void TaskManager::GetMainTasks(const std::string& userId, Handler<const Tasks&> complete) {
  getTasks(userId, &AllTaskData::mainTaskList, complete);
}
void TaskManager::GetDailyTasks(const std::string& userId, Handler<const Tasks&> complete) {
  getTasks(userId, &AllTaskData::dailyTaskList, complete);
}

void TaskManager::GetTaskInfo(const std::string& code, bool isMainDaytask, Handler<const QEMBOTaskInfo*> complete) {
  getTasks(ID::usrId, isMainDaytask ? &AllTaskData::mainTaskList : &AllTaskData::dailyTaskList,
           [=](const Tasks& tasks) {
             const auto task = std::ranges::find(tasks, code, &QEMBOTaskInfo::code);
             // The pointer leads into the list of this callback and ends with it. Null covers a
             // failed request and a hidden task as well as an unknown code.
             complete(task == tasks.end() ? nullptr : &*task);
           });
}

// ---- rewards ----

template <class Task>
static void claim(const std::string& userId, const Task& task, const std::string& rule, Handler<Outcome> complete) {
  // The rule is a parameter because the two task types keep it in different fields; code, type and
  // name are called the same in both.
  UF_TaskRewarddRequest request;
  request.userId = userId;
  request.strategyCode = rule;
  request.description = task.name;
  // toJson supplies the quotes around text values, which is why the pieces here have none: code T1
  // becomes "taskCode":"T1".
  request.extra = R"({"taskCode":)" + toJson(Value(task.code)) + R"(, "taskType":)" + toJson(Value(task.type)) + '}';
  WebMgr::GetTaskReward(request, [=](const UF_TaskRewardResponse& reply) { complete(reply.outcome()); });
}
void TaskManager::GetTaskReward(const std::string& userId, const UF_TaskInfo& taskInfo, Handler<Outcome> complete) {
  // For this type the strategy code is in description, while the converted tasks carry it in
  // coinStrategy.
  claim(userId, taskInfo, taskInfo.description, complete);
}
void TaskManager::GetTaskReward(const std::string& userId, const QEMBOTaskInfo& taskInfo, Handler<Outcome> complete) {
  claim(userId, taskInfo, taskInfo.coinStrategy, complete);
}

// ---- the plain list ----

std::vector<std::string>& TaskDataMgr::uF_TaskStats() const { return DataMgr::Instance()->Player.uF_TaskStats; }
// A reference into the player's record, so a change made through it is seen wherever that record
// is read.
std::vector<UF_UserTask>& TaskDataMgr::uF_UserTasks() const { return DataMgr::Instance()->Player.uF_UserTasks; }

// Nothing is stored here. The callback must copy the list if it is to last, and the indexes of the
// two methods below refer to uF_UserTasks, not to this result.
void TaskDataMgr::TaskListWebGet(Handler<const std::vector<UF_UserTask>*> callback) const {
  UF_GetAllTaskInfoRequest_Late request;
  request.appCode = GlobalConfig::Instance()->appCode();
  const auto take = [=](const UF_GetAllTaskInfoResponse_Late& reply) {
    if (reply.code) return;
    std::vector<UF_UserTask> tasks;
    for (const UF_UserTask_Late& row : reply.data) {
      UF_UserTask& task = tasks.emplace_back();
      task.taskName = row.name;
      task.taskCode = row.code;
      task.description = row.description;
    }
    callback(&tasks);
  };
  WebMgr::TaskInfoGet(request, take, [=] { callback(nullptr); });
}

void TaskDataMgr::TaskReceived(size_t index, Handler<> callback) const {
  constexpr int beyondEveryTarget = 9999;
  UF_UpdateTaskInfoRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = ID::usrId;
  // at throws std::out_of_range for a bad index, before any request is sent.
  request.taskCode = uF_UserTasks().at(index).taskCode;
  request.progress = beyondEveryTarget;
  request.orderType = AppConfig::orderStatus;
  Log::Debug("index: " + std::to_string(index) + " mTtaskCode: " + request.taskCode);
  WebMgr::TaskInfoUpdate(request, [=](const UF_UpdateTaskInfoResponse& reply) {
    // The code isn't added to uF_TaskStats here, so IsTaskReceived answers as before until that
    // list is updated.
    if (!reply.code) callback();
  });
}

bool TaskDataMgr::IsTaskReceived(size_t index) const {
  return isAmong(uF_TaskStats(), uF_UserTasks().at(index).taskCode);
}

}  // namespace app
