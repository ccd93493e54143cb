// The whole course, unit after unit.
#include "app/account/AccountManager.h"
#include "app/content/LessonPops.h"
#include "app/content/StageManager.h"
#include "app/course/LessonListPanel.h"
#include "app/course/Visitor.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameMgr.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/ui/PanelMgr.h"

namespace app {

class SystemLessonPanel : public LessonListPanel {
 public:
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }
  std::string TrailName() const override { return "QB_System_Lesson_column"; }

 private:
  bool IsFreeLesson() const override { return false; }
  std::string RowLabel(int row) const override { return "第\n" + std::to_string(units[size_t(row)].unit) + "\n单\n元"; }
  void OnUnitShown(const QEMBOUnitDetail& unit) override { titleText->text = unit.title; }
  void Reload() override;
  void OnGameItemClick(const QEMBOStageDetail& level, int row) override;
  void OnReportItemClick(int unit, int row) override;
  void MarkCurrent();
};

// ---- the list ----

void SystemLessonPanel::OnEnter(const Args& args) {
  LessonListPanel::OnEnter(args);
  SoundMgr::Instance()->PlayVoice(VoiceId::SystemLesson);
  Reload();
  ScrollTo(PositionAfter(QB::Account->GetUserInfo().grade));
}

static void promiseOnly(QEMBOUnitDetail& unit) {  // the tables tell nothing of a unit that is not offered
  unit.title = "即将开放";
  unit.introduce = "这个单元还在准备中，敬请期待！";
  unit.introduceVoiceABName.clear();
  unit.abilityDescs.clear();
  for (QEMBOStageDetail& level : unit.stages) {
    level.name = unit.title;
    level.isFree = false;
    level.isLock = level.isMask = true;
  }
}

void SystemLessonPanel::Reload() {
  std::vector<QEMBOUnitDetail> details = QB::Stage->GetSystemUnitList(ID::usrId);
  if (!userIsMember())
    for (QEMBOUnitDetail& unit : details)
      for (QEMBOStageDetail& level : unit.stages) {
        level.isFree = QB::Stage->StageIsFree(ID::usrId, unit.unit, level.stage);
        level.isMask = level.isLock = !level.isFree;
      }
  for (QEMBOUnitDetail& unit : details)
    if (!QB::Stage->UnitIsOpen(unit.unit)) promiseOnly(unit);
  SetUnits(std::move(details));
  MarkCurrent();
  ShowGameList();
}

void SystemLessonPanel::MarkCurrent() {  // the last open level before a closed one
  LessonItemData* open = nullptr;
  for (LessonItemData& item : itemDatas) {
    if (isReport(item.data)) continue;
    const bool isClosed = item.data.isLock || item.data.isMask;
    if (open && isClosed) open->isCurrent = true;
    open = isClosed ? nullptr : &item;
  }
}

// ---- what may be opened ----

static void promise() { PanelMgr::OpenPopUp(Curriculum::promise); }
static void offerCourse(int unit, int stage) {
  PanelMgr::OpenOrderPanelFromGame("QB_orderSystemCourse_column", unit, stage);
}

static void startDayTask() {
  const int unit = QB::Stage->GetCurrentTaskUnit();
  if (QB::Stage->NeedsStars(unit)) return PanelMgr::Open(UIPanelType::StarsTips, {unit});
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Null;
  PanelMgr::Open(UIPanelType::UnitTitle, {UnitTitlePanel::Param::Create(unit, false)});
}

// A member may play again what it has learnt; what is new comes with the day's task. False: it was led elsewhere.
static bool canEnter(const QEMBOStageDetail& level) {
  if (QB::Stage->IsFinishAllUnit()) return true;
  const int taskUnit = QB::Stage->GetCurrentTaskUnit();
  const bool taskWaits = !QB::Stage->IsDayTaskComplete(ID::usrId);
  if (taskWaits && taskUnit == level.unit()) startDayTask();
  else if (taskWaits && taskUnit < level.unit())
    PanelMgr::Open(UIPanelType::DayTaskNotCompletePop,
                   {DayTaskNotCompletePopPanel::Param::Create(level.unit(), &startDayTask)});
  else if (level.isLock)
    PanelMgr::Open(UIPanelType::LessonNotLearnPop,
                   {LessonNotLearnPopPanel::Param::Create(level.unit(), level.stage, false, {})});
  else return true;
  return false;
}

void SystemLessonPanel::OnGameItemClick(const QEMBOStageDetail& level, int) {
  if (!QB::Stage->UnitIsOpen(level.unit()) || !Curriculum::HasGame(level.unit(), level.stage)) promise();
  else if (!level.isFree && !userIsMember()) offerCourse(level.unit(), level.stage);
  else if (level.isFree || canEnter(level)) GameMgr::OpenGame(level.unit(), level.stage, false);
}

void SystemLessonPanel::OnReportItemClick(int unit, int row) {
  if (!QB::Stage->UnitIsOpen(unit)) promise();
  else if (!userIsMember()) offerCourse(unit, reportStage);
  else if (canEnter(LastLevelOf(row))) PanelMgr::OpenUnitReport(unit, false);
}

COMPONENT(SystemLessonPanel)

}  // namespace app
