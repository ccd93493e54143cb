// A unit of the challenge run was played to its end: once more, a battle, or how well it went.
#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

// OnEnter picks one of two faces by the grade the challenge has reached; the score and close
// buttons belong to both.
struct DayTaskFinishPanel : BasePanel {
  Ref<Node> btn_again, btn_pk, btn_score, closeBtn, text_1, text_2;  // there are units to come; all are done
  FIELDS(BasePanel, btn_again, btn_pk, btn_score, closeBtn, text_1, text_2)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn_again, {this, &DayTaskFinishPanel::Again});
    UIEventManager::AddOnClickHandler(btn_pk, [] {
      PanelMgr::OpenPKFromHome();
      UIManager::Instance()->RemovePanel(UIPanelType::DayTaskFinish);
    });
    UIEventManager::AddOnClickHandler(btn_score, {this, &DayTaskFinishPanel::Score});
    UIEventManager::AddOnClickHandler(closeBtn, {this, &DayTaskFinishPanel::OnBackHandler});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    node().alpha = 1;
    // The challenge grade is the next one to play, so it passes GRADE_MAX when the last unit is
    // done. A grade equal to GRADE_MAX still leaves something to play.
    const bool isOver = GradeDataMgr::Instance()->ChallengeClgGrade() > GradeDataMgr::GRADE_MAX;
    for (const Ref<Node>& part : {btn_again, text_1}) part->setActive(!isOver);
    for (const Ref<Node>& part : {btn_pk, text_2}) part->setActive(isOver);
    // The focus must go to the button that was just made active, as the other one is hidden.
    Input::focus = isOver ? btn_pk : btn_again;
  }
  void OnResume() override {
    BasePanel::OnResume();
    // The score button is there in both faces, so it can take the focus without asking again how
    // far the challenge is.
    Input::focus = btn_score;
  }
  void OnExit() override {
    BasePanel::OnExit();
    Hide();
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void Again() {
    // Set before the push, because DayTaskPanel looks at the mode when it wakes. It changes Review
    // and Map alone, so DayTaskRestart stays.
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTaskRestart;
    UIManager::Instance()->PushPanelAsync(
        UIPanelType::DayTask, true, {DayTaskPanel::Param::Create(GradeDataMgr::Instance()->ChallengeClgUnit(), false)});
  }
  void Score() {
    // Members see their scores, and so does everybody on a channel that displays no popups. The
    // others are offered the course instead.
    if (userIsMember() || !DataMgr::Instance()->ChannelConfig().IsPopupDisplay())
      PanelMgr::Open(UIPanelType::PersonalCenter, {std::string("MyScorePanel")});
    else PanelMgr::OpenOrderPanel(LogPnlName::order_source_dayTask, "order_DayTask", false, {});
  }
};
COMPONENT(DayTaskFinishPanel)

}  // namespace app
