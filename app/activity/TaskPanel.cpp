/*
 * Fetches the child's tasks, lays them out as rows in two lists and carries a row from the way to
 * its task up to the claimed reward. TaskPanel clones one row for each task and gives it two
 * callbacks: one closes the page the child came from, the other refreshes the coins and moves the
 * focus after a claim. A successful claim opens the reward pop-up on top; when the panel resumes,
 * isReward decides whether the lists are asked for again.
 */
#include "app/activity/TaskPanel.h"

#include <algorithm>

#include "app/account/WebPanel.h"
#include "app/activity/JumpPanelFactory.h"
#include "app/activity/TaskManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/SysManager.h"
#include "app/data/ConfigManager.h"
#include "app/net/WebMgr.h"
#include "app/ui/PopWindowPanel.h"

namespace app {
using namespace parts;

static std::string propPicture(const UF_TaskInfo& task) { return jsonOf(task.propDO.imageUrl)["img1"].text(); }

// ---- a row ----

class QBTaskItem : public Component {
 public:
  Handler<> rewardAction, leaveAction;

  void ShowItem(const UF_TaskInfo& task) {
    TaskInfo = task;
    node("mainBg").setActive(task.type == "main");
    node("deed").showOnly(task.code);
    setText(node("taskname"), task.name);
    setText(node("progressText"), std::to_string(task.process) + "/" + std::to_string(task.reachCondition));
    // The divisor is at least 1, so a task whose reachCondition is 0 does not divide by zero. A
    // process of 3 out of 5 fills 0.6 of the bar.
    node("progressImg/filled").get<Picture>().filled = float(task.process) / float(std::max(task.reachCondition, 1));
    ShowStatus();
    ShowRewards();
    onClick(node("TaskBtn"), {this, &QBTaskItem::OnButton});
  }

  bool HasReward() const { return TaskInfo.status == ServerTaskStatus::Completed; }

 private:
  // The children of "looks" are found by the number of the status, so a new status value needs a
  // child with that number in its name.
  void ShowStatus() { node("looks").showOnly("status" + std::to_string(TaskInfo.status)); }

  void ShowRewards() {
    const bool isOnTheWeb = isActivityTask(TaskInfo.extra);
    const int coins = isOnTheWeb ? 0 : TaskInfo.integralStrategyDO.integral;
    node("Coin").setActive(coins > 0);
    setText(node("Coin/num"), coins);
    // A task of the app itself has at most one picture, that of its prop. An activity task keeps
    // its pictures in a JSON map, of which only the values are used.
    if (!isOnTheWeb) return AddPicture(propPicture(TaskInfo));
    const Value pictures = jsonOf(TaskInfo.imageUrl);
    for (const auto& [name, path] : pictures.members()) AddPicture(path.text());
  }

  void AddPicture(const std::string& path) {
    if (path.empty()) return;
    // The place is cloned before the request goes out, so the pictures keep the order of the list
    // whichever answer comes first. An empty answer hides its place.
    const Ref<Node> image = node("image").clone(node("reward"));
    ImageMgr::Instance()->GetImage(WebMgr::imageUrlPrefix + path, *this, [image](const std::string& picture) {
      imageOf(*image) = picture;
      image->setActive(!picture.empty());
    });
  }

  // In any other status, such as Gained, the button does nothing.
  void OnButton() {
    if (TaskInfo.status == ServerTaskStatus::Going) ToCompleteTask();
    else if (TaskInfo.status == ServerTaskStatus::Completed) Claim();
  }

  void ToCompleteTask() {
    // This comes before the jump because Leave removes a page by its type; afterwards it could hit
    // the page just opened, if that is of the same type.
    leaveAction();
    if (isActivityTask(TaskInfo.extra)) {
      const Value own = jsonOf(TaskInfo.extra)[QB::Sys->IsIOS() ? "IOSUrl" : "AndroidUrl"];
      // The entry for the platform wins; a task without one keeps its address in the description.
      const std::string url = own ? own.text() : TaskInfo.description;
      return PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(url, "活动任务", QEMBOH5Type::UnKnown)});
    }
    Log::Debug("ToCompleteTask  " + TaskInfo.code);
    if (const auto jump = JumpPanelFactory::GetJumpPanelBase(TaskInfo.code)) jump->JumpUIPanel();
  }

  void Claim() {
    // The exchange raises the flag and returns its old value, so a second press while the request
    // is under way sends nothing. OnClaimed lowers it on success and failure alike, so a failed
    // claim can be tried again.
    if (!std::exchange(isClaiming, true)) QB::Task->GetTaskReward(ID::usrId, TaskInfo, {this, &QBTaskItem::OnClaimed});
  }

  void OnClaimed(Outcome outcome) {
    isClaiming = false;
    if (!outcome) return PopWindowPanel::Regret(outcome.Words("奖励还没有领到，请再试一次"));
    // Raises isReward in the panel before the pop-up opens, so that the panel finds it set when it
    // resumes. The search for the next reward that this also starts runs 1.1 seconds later and so
    // already sees the status Gained.
    rewardAction();
    TaskInfo.status = ServerTaskStatus::Gained;
    ShowStatus();
    after(seconds(1), [this] { node().toFront(); });
    PanelMgr::Open(UIPanelType::TaskReward, {TaskInfo});
  }

  UF_TaskInfo TaskInfo;
  bool isClaiming = false;
};

// ---- the page ----

void TaskPanel::wake() {
  BasePanel::wake();
  onClick(node("backBtn"), {this, &TaskPanel::OnBackHandler});
  onClick(node("retryBtn"), {this, &TaskPanel::Refresh});
  onClick(node("signBtn"), [] { PanelMgr::Open(UIPanelType::Sign); });
}

void TaskPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  writeCoins(node("coinText"));
  Refresh();
}

void TaskPanel::OnResume() {
  BasePanel::OnResume();
  SoundMgr::Instance()->PlayBGM("BGMMain");
  writeCoins(node("coinText"));
  // Reading the flag also clears it: one claimed reward saves one reload, and the next return
  // loads the lists again.
  if (!std::exchange(isReward, false)) Refresh();
}

void TaskPanel::Refresh() {
  node("state").showOnly("mask");
  QB::Task->GetAllTaskData(ID::usrId, {this, &TaskPanel::Show});
}

void TaskPanel::Show(const UF_AllTaskData* page) {
  node("state").showOnly(page ? "lists" : "failed");
  if (!page) return;
  ShowList(node("DailyTaskPanel"), page->dailyTaskList);
  ShowList(node("MainTaskPanel"), page->mainTaskList);
  const Ref<Node> first = node("DailyTaskPanel").find("TaskBtn");
  if (first && inThisPanel) UIEventManager::SetAsDefault(first);
}

// The tasks come as a copy because they are filtered and reordered here, while the page itself is
// const.
void TaskPanel::ShowList(Node& list, std::vector<UF_TaskInfo> tasks) {
  const auto isActivity = [](const UF_TaskInfo& task) { return isActivityTask(task.extra); };
  if (userIsMember() || QB::Config->IsAudit()) std::erase_if(tasks, isActivity);
  // Activity tasks go first and both groups keep their own order: a1, w1, a2, w2, with w for
  // activities, becomes w1, w2, a1, a2.
  std::stable_partition(tasks.begin(), tasks.end(), isActivity);
  list.child("empty").setActive(tasks.empty());

  Node& content = list.child("content");
  // The loop runs over a copy of the children, since moving a row out changes the list itself.
  // Without the move, the search for "TaskBtn" in Show could still meet an old row.
  for (Node* old : std::vector(content.children())) {
    old->moveTo(node());  // it is gone only at the frame's end
    old->destroy();
  }
  for (const UF_TaskInfo& task : tasks) {
    Node& row = node("taskItem").clone(content);
    row.setActive(true);
    QBTaskItem& item = row.get<QBTaskItem>();
    item.leaveAction = {this, &TaskPanel::Leave};
    item.rewardAction = [this] {
      isReward = true;
      // A little longer than the second after which the claimed row sinks, so the search sees the
      // rows in their new order.
      after(seconds(1.1), {this, &TaskPanel::GoToNextReward});
      QB::Account->GetUserInfo(ID::usrId,
                               whileAlive(this, [this](const QEMBOUserInfo&) { writeCoins(node("coinText")); }));
    };
    item.ShowItem(task);
  }
}

// The row whose reward was taken sinks to the end, but the remote's ring stays where there is more to take, or to do.
void TaskPanel::GoToNextReward() {
  std::vector<Node*> rows;
  for (const char* list : {"DailyTaskPanel", "MainTaskPanel"})
    for (Node* row : node(list).child("content").children()) rows.push_back(row);
  if (rows.empty()) return;
  // Daily rows are searched before the main ones. With Going and Gained in the first list and
  // Completed in the second, the main row is chosen; with nothing to take, the first row of all.
  const auto next = std::ranges::find_if(rows, [](Node* row) { return row->get<QBTaskItem>().HasReward(); });
  // The choice is kept even while the reward pop-up covers the page; the focus itself moves only
  // if this panel is in front.
  currentBtn = (next == rows.end() ? rows.front() : *next)->child("TaskBtn");
  if (inThisPanel) Input::focus = currentBtn;
}

void TaskPanel::Leave() {
  UIManager& ui = *UIManager::Instance();
  // Taking the parameter out makes the removal happen once; a later call finds the default Null
  // type.
  const Param from = std::exchange(param, {});
  if (ui.GetPanel(from.fromPanelType)) ui.RemovePanel(from.fromPanelType);
}

// ---- what a task has paid ----

class TaskRewardPanel : public BasePanel {
 public:
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    const UF_TaskInfo* task = args.get<UF_TaskInfo>();
    if (!task) return;
    const int coins = task->integralStrategyDO.integral;
    setText(node("coinText"), coins > 0 ? "+ " + std::to_string(coins) : "");
    setText(node("propNameText"), task->propDO.name);
    if (const std::string path = propPicture(*task); !path.empty())
      ImageMgr::Instance()->Show(WebMgr::imageUrlPrefix + path, node("rewardImg").get<Picture>());
    Play();
  }

 private:
  Routine Play() {
    SoundMgr::Instance()->PlayClip("EffectReward");
    // The closing tap is connected only after this wait, so a hurried press cannot skip the coins.
    co_await at(1.44);
    node("coins").setActive(true);
    onClick(node("anywhere"), {this, &TaskRewardPanel::OnCloseButtonClick});  // from now on any tap, or OK
    if (inThisPanel) UIEventManager::SetAsDefault(node("anywhere"));
    // Left alone, the pop-up closes itself, but not while another panel covers it.
    co_await at(3);
    while (!inThisPanel) co_await nextFrame();
    OnCloseButtonClick();
  }
};

COMPONENT(QBTaskItem)
COMPONENT(TaskPanel)
COMPONENT(TaskRewardPanel)

}  // namespace app
