// The free units of the child's age group.
#include "app/account/AccountManager.h"
#include "app/content/GuideManager.h"
#include "app/content/LessonPops.h"
#include "app/content/StageManager.h"
#include "app/course/FreeTask.h"
#include "app/course/IGuidePanel.h"
#include "app/course/LessonListPanel.h"
#include "app/course/Visitor.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameMgr.h"
#include "app/home/CourseSelectPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// With a known age group the list loads at once. Otherwise CourseSelect opens, and
// OnAgeGroupSelect either starts today's task directly or loads the list and then checks whether
// the guide is due.
class FreeLessonPanel : public LessonListPanel {
 public:
  Ref<Node> guideLayer;
  Ref<Text> none;
  FIELDS(LessonListPanel, guideLayer, none)

  void OnEnter(const Args& args) override;
  void OnBackHandler() override;
  std::string TrailName() const override { return "QB_Free_Lesson_column"; }

 private:
  bool IsFreeLesson() const override { return true; }
  std::string RowLabel(int row) const override { return "第\n" + std::to_string(row + 1) + "\n课"; }
  void Reload() override { LoadFreeUnitList({}); }
  void OnGameItemClick(const QEMBOStageDetail& level, int row) override;
  void OnReportItemClick(int unit, int row) override;

  void ChooseAge();
  void OnAgeGroupSelect(QEMBOAgeGroup ageGroup);
  void CheckGuide();
  void LoadFreeUnitList(Handler<> complete);
  void ShowUnits(std::vector<QEMBOUnitDetail> details);
  int CurrentPosition() const;

  void CanEnterGameOrReport(const QEMBOStageDetail& level, int row, Handler<> enter);
  void OnStartDayTask() { FreeTask::Start(m_ageGroup); }

  // This may be a mere choice that the account does not hold yet. Opening a game or starting the
  // task writes it there, which is why OnBackHandler asks the account and not this field.
  QEMBOAgeGroup m_ageGroup = QEMBOAgeGroup::UnKnow;
};

static const QEMBOUserInfo& user() { return QB::Account->GetUserInfo(); }

// ---- the age group ----

void FreeLessonPanel::OnEnter(const Args& args) {
  LessonListPanel::OnEnter(args);
  m_ageGroup = user().ageGroup();
  if (m_ageGroup == QEMBOAgeGroup::UnKnow) ChooseAge();
  else Reload();
}

// An age group is kept only once a lesson is begun; until then going back leads to the choice again.
void FreeLessonPanel::OnBackHandler() {
  if (user().ageGroup() == QEMBOAgeGroup::UnKnow) ChooseAge();
  else OnCloseButtonClick();
}

void FreeLessonPanel::ChooseAge() {
  PanelMgr::Open(UIPanelType::CourseSelect,
                 {CourseSelectPanel::Param::Create({this, &FreeLessonPanel::OnAgeGroupSelect})});
}

void FreeLessonPanel::OnAgeGroupSelect(QEMBOAgeGroup ageGroup) {
  m_ageGroup = ageGroup;
  const bool isDirect = QB::Guide->IsDirectEnterGame(ID::usrId);
  isShowGuide = !isDirect;  // until it is known
  UIManager::Instance()->PopPanel(UIPanelType::CourseSelect, true);
  if (isDirect) OnStartDayTask();
  else LoadFreeUnitList({this, &FreeLessonPanel::CheckGuide});
}

// This runs after ShowUnits, as the completion of LoadFreeUnitList, because it needs the first
// entry of itemDatas. The panel may be gone when the answer comes, hence the test of self.
void FreeLessonPanel::CheckGuide() {
  QB::Guide->GetFreeLessonGuide(ID::usrId, [this, self = Ref(this)](bool isCompleted) {
    if (!self) return;
    const Handler<> over = [this] { isShowGuide = false; };
    // The guide needs an entry to show, so an empty list rules it out before itemDatas[0] is read.
    // It is also left out when the child has moved to another panel meanwhile.
    isShowGuide = !isCompleted && !itemDatas.empty() && inThisPanel;
    if (isShowGuide)
      guideLayer->has<IGuidePanel>()->ShowGuide(GuideKey::StartFreeLessonGuide, over, over, {itemDatas[0], m_ageGroup});
    OnGameScrollChange();
  });
}

// ---- the list ----

void FreeLessonPanel::LoadFreeUnitList(Handler<> complete) {
  QB::Stage->GetFreeUnitList(ID::usrId, m_ageGroup,
                             [self = Ref(this), complete](const std::vector<QEMBOUnitDetail>& details) {
                               if (self) self->ShowUnits(details);
                               complete();
                             });
}

// The units are taken by value, so a member's locks and masks can be cleared here without touching
// the list that the callback received as const.
void FreeLessonPanel::ShowUnits(std::vector<QEMBOUnitDetail> details) {
  if (userIsMember())
    for (QEMBOUnitDetail& unit : details)
      for (QEMBOStageDetail& level : unit.stages) level.isLock = level.isMask = false;
  SetUnits(std::move(details));
  none->text = StageManager::noFreeUnits;
  none->node().parent()->setActive(units.empty());
  node("mid").setActive(!units.empty());
  const int current = CurrentPosition();
  // The position can lie outside the list: past its end, or at -1, which the cast turns into a
  // huge number. Then no entry is marked and the list starts at the top.
  const bool hasCurrent = size_t(current) < itemDatas.size();
  if (hasCurrent) itemDatas[size_t(current)].isCurrent = true;
  ShowGameList();
  ScrollTo(hasCurrent ? current : 0);
}

// While the next unit is still locked, the mark waits on the report before it.
int FreeLessonPanel::CurrentPosition() const {
  // If the position after the free grade is 2 * itemsOfUnit and that entry is locked, the result
  // is one less, the last row of the second unit. If it is 0 and the first entry is locked, the
  // result is -1, which ShowUnits treats as no current entry.
  const int next = PositionAfter(user().freeGrade());
  const bool waits = next % itemsOfUnit == 0 && size_t(next) < itemDatas.size() && itemDatas[size_t(next)].data.isLock;
  return waits ? next - 1 : next;
}

// ---- what may be opened ----

void FreeLessonPanel::OnGameItemClick(const QEMBOStageDetail& level, int row) {
  // The age group and the stage are captured by value, because the action may run much later,
  // after an answer or a pop-up. The age group is stored only if the game really opens.
  CanEnterGameOrReport(level, row, [ageGroup = m_ageGroup, level] {
    QB::Account->UpdateUserAgeGroup(ID::usrId, ageGroup, {});
    GameMgr::OpenGame(level.unit(), level.stage, true);
  });
}

void FreeLessonPanel::OnReportItemClick(int unit, int row) {
  const Handler<> open = [unit] { PanelMgr::OpenUnitReport(unit, true); };
  // A member sees the report directly. On channels that allow the pop-up others are sent to the
  // order page, and elsewhere the report follows the same rules as the last level of its unit.
  if (userIsMember()) open();
  else if (DataMgr::Instance()->ChannelConfig().IsPopupDisplay())
    PanelMgr::OpenOrderPanelFromOrderBtn("QB_orderReport_column", "order_UnitReport");
  else CanEnterGameOrReport(LastLevelOf(row), row, open);
}

// For a locked level enter is not called; the pop-up opens in its place and is given the way to
// the order page.
static void enterIfLearned(const QEMBOStageDetail& level, const Handler<>& enter) {
  if (!level.isLock) return enter();
  const Handler<> order = [] { PanelMgr::OpenOrderPanelFromOrderBtn("QB_orderFreeCourse_column", ""); };
  PanelMgr::Open(UIPanelType::LessonNotLearnPop,
                 {LessonNotLearnPopPanel::Param::Create(level.unit(), level.stage, true, order)});
}

// Today's task comes before every unit that is not finished yet.
void FreeLessonPanel::CanEnterGameOrReport(const QEMBOStageDetail& level, int row, Handler<> enter) {
  // The order of these tests matters: once all free units are finished even a lock no longer
  // counts, and once today's task is done only the lock does. The task unit is asked for just in
  // the remaining case.
  if (QB::Stage->IsFinishAllFreeUnit()) return enter();
  if (QB::Stage->IsDayTaskComplete(ID::usrId)) return enterIfLearned(level, enter);
  const Handler<> startTask{this, &FreeLessonPanel::OnStartDayTask};
  FreeTask::Ask(m_ageGroup, [=](int taskUnit, bool) {
    // The free grade divided by the levels of a unit gives the number of finished units. With two
    // finished, row 1 gives 2 > 2 and is not ahead, while row 2 gives 3 > 2 and is.
    const bool isAhead = row + 1 > user().freeGrade() / GradeTool::levels;
    // A click on any level of today's unit starts the task as a whole, not that level.
    if (taskUnit == level.unit()) startTask();
    else if (isAhead)
      PanelMgr::Open(UIPanelType::DayTaskNotCompletePop,
                     {DayTaskNotCompletePopPanel::Param::Create(level.unit(), startTask)});
    else enterIfLearned(level, enter);
  });
}

COMPONENT(FreeLessonPanel)

}  // namespace app
