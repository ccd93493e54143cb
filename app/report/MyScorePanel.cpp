// The score tab of the personal centre: how the child does over all units, and the ways to tell the family.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/AbilityRadar.h"
#include "app/content/GradeDataMgr.h"
#include "app/content/GuideManager.h"
#include "app/content/StageManager.h"
#include "app/core/Log.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/report/QRMgr.h"
#include "app/report/UnitEnd.h"
#include "app/report/UnitReport.h"
#include "app/share/LearningCard.h"
#include "app/share/Sharing.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"
#include "engine/tween.h"

namespace app {

// Both shown and OnResume rebuild the tab through ShowUI, since scores and membership may have
// changed meanwhile. The average stays in unitScoreInfo, which Share looks at later.
class MyScorePanel : public Component {
 public:
  Ref<Node> btnSendStudy, btnShareGroup, btnShareFriend, btnOrder, btnReport, ExpReportBtn, earlierBtn, laterBtn;
  Ref<Node> RadarChartPanel, questionImg, units, BottomPanel, OrderPanel;
  Ref<Text> studyDaysText, correctRateText, averageTimeText, learningAblityText;
  Ref<ScrollView> BarChartScroll;
  FIELDS(Component, btnSendStudy, btnShareGroup, btnShareFriend, btnOrder, btnReport, ExpReportBtn, earlierBtn,
         laterBtn, RadarChartPanel, questionImg, units, BottomPanel, OrderPanel, studyDaysText, correctRateText,
         averageTimeText, learningAblityText, BarChartScroll)
  OPERATIONS(Component, OnResume)

  void wake() override {
    UIEventManager::AddOnClickHandler(btnSendStudy, {this, &MyScorePanel::OnBtnSendStudyClick});
    UIEventManager::AddOnClickHandler(btnShareGroup,
                                      [this] { Share(ShareTo::Moments, "QB_achievementMoment_button"); });
    UIEventManager::AddOnClickHandler(btnShareFriend,
                                      [this] { Share(ShareTo::Friend, "QB_achievementFriend_button"); });
    UIEventManager::AddOnClickHandler(ExpReportBtn, [this] {
      QB::Guide->HasCeYiCeReport(1, {this, &MyScorePanel::ShowExpReport});
    });
    UIEventManager::AddOnClickHandler(
        btnOrder, [] { PanelMgr::OpenOrderPanel("QB_orderReport_column", "order_UnitReport", false, {}); });
    UIEventManager::AddOnClickHandler(btnReport, UnitEnd::OpenLatestReport);
    UIEventManager::AddOnClickHandler(earlierBtn, [this] { TurnChart(-1); });
    UIEventManager::AddOnClickHandler(laterBtn, [this] { TurnChart(1); });
    ExpReportBtn->setActive(QB::Config->IsMapXiaoXingEnterExp());
  }
  void shown() override {
    WebMgr::AddAccessLog("20180920_personal_column");
    ShowUI();
  }
  void hidden() override { Tween::stopAll(*units); }
  void OnResume() { ShowUI(); }

 private:
  void ShowUI() {
    // Someone who is not a member, in a channel that displays the pop-up, sees the order panel in
    // place of the bottom one; the figures are not filled in then.
    const bool isInvited = !userIsMember() && DataMgr::Instance()->ChannelConfig().IsPopupDisplay();
    OrderPanel->setActive(isInvited);
    BottomPanel->setActive(!isInvited);
    questionImg->setActive(true);
    if (isInvited) return;
    btnShareFriend->setActive(false);
    btnShareGroup->setActive(PlatformCallBack::IsWechatInstalled());
    studyDaysText->text = std::to_string(QB::Account->GetUserInfo().learnDay) + "天";
    ShowScore(userIsMember() ? QB::Stage->GetAllUnitAvgScore() : QB::Stage->GetAllFreeUnitAvgScore());
    ShowBarChart();
  }
  void ShowScore(const QEMBOUnitScoreInfo& average) {
    // Kept for Share, which refuses while no time has been spent.
    unitScoreInfo = average;
    const bool isPlayed = average.totalTime >= 1;
    questionImg->setActive(!isPlayed);
    if (isPlayed) {  // until then both show a dash, for no answer is not a wrong one
      // correctPercent is a fraction despite its name: 0.856 becomes 85.6%.
      correctRateText->text = oneDecimal(average.correctPercent * 100) + "%";
      averageTimeText->text = std::to_string(average.avgTime) + "秒";
    }
    learningAblityText->text = std::to_string(sumOfAbilities(average));
    showAbilities(*RadarChartPanel, average);
  }

  // The share of right answers as a fraction, which is what a bar's filled takes. A member's unit
  // past the last finished one counts as 0 without being looked up: with 4 finished, unit 5 gives
  // 0.
  static float RateOf(int unit) {
    if (!userIsMember()) return QB::Stage->GetFreeUnitScore(unit).correctPercent;
    return unit <= GradeDataMgr::GetFinishUnit() ? QB::Stage->GetUnitScore(unit).correctPercent : 0;
  }
  void ShowBarChart() {
    constexpr double growing = 1.5;
    // Ends the tween that an earlier call may have left on units before a new one starts, for
    // shown and OnResume can follow each other closely.
    Tween::stopAll(*units);
    int unit = 0;
    // The columns must stand in the order of the units, for the number is only counted up: the
    // first column is unit 1.
    for (Node* column : units->children()) {
      Picture& bar = column->child("filled").get<Picture>();
      bar.filled = 0;
      tween(column, growing).vary(0, RateOf(++unit), [&bar](float rate) { bar.filled = rate; });
    }
    tween(units, growing).then([] { Log::Debug("柱形图动画播放完成"); });
  }
  // A page is the width of the scroll view: at a width of 600, -1 moves the chart by -600 from
  // where it stands.
  void TurnChart(float pages) {
    BarChartScroll->scrollTo(BarChartScroll->offset() + Vec{pages * BarChartScroll->node().size.x, 0}, 0.3);
  }

  void OnBtnSendStudyClick() {
    // Having finished all units is enough by itself; today's task matters only while some are
    // left.
    if (!QB::Stage->IsFinishAllUnit() && !QB::Stage->IsDayTaskComplete(ID::usrId))
      return PanelMgr::OpenPopUp("您还没有完成今日任务，没有学习报告，请继续学习今日任务的课程哦！");
    QB::Account->GetUserInfo(ID::usrId, Handler<const QEMBOUserInfo&>(SendReportData));
  }
  // Static and without a this, so onFollowed in QRMgr can keep it longer than this panel lives.
  static void SendReportData(const QEMBOUserInfo& user) {
    // While WeChat is not bound, the function leaves itself in onFollowed and sends nothing; when
    // it is called from there, the binding is checked afresh.
    if (user.isBindWechat != "Y") {
      QRMgr::Instance()->onFollowed = SendReportData;
      return PanelMgr::Open(UIPanelType::WechatBind);
    }
    DataMgr::Instance()->SetOpenId(user.wechatId);
    // The unit and reportOf must both go by membership, or a trial unit would be paired with the
    // full course's scores.
    const int unit = userIsMember() ? user.currentUnit() : QB::Stage->GetCurrentFreeUnit();
    QRMgr::SendReport(unit, reportOf(unit, !userIsMember(), false));
  }

  void Share(ShareTo type, const std::string& log) {
    constexpr int messageLasts = 3;
    if (unitScoreInfo.totalTime == 0)
      return UIManager::Instance()->PushPanelAsync(
          UIPanelType::PopWindow, false,
          {"您还没有完成今日任务，无法分享成绩报告，请继续今日任务的学习吧！", "", messageLasts});
    Sharing::Instance()->SharePicture(*this, {.type = type,
                                              .onHandedOver = [log] { WebMgr::AddAccessLog(log); },
                                              .onReturn = [] { PlatformCallBack::Toast("分享成功"); }});
  }

  void ShowExpReport(bool isThere) {
    // The hint appears both when there is no report and when the Lua panel does not open.
    if (isThere && QEMBOCS2LuaBridge::OpenLuaPanel("QBExpExamReport", "ScorePanel")) return;
    // Further taps start no second hint until the first has shrunk, after about 3.3 seconds: the
    // growing is not awaited and falls within the 3 seconds.
    if (!tip.running()) tip = ShowTip();
  }
  Routine ShowTip() {
    const Ref<Node> bubble = ExpReportBtn->child("Image");
    // Scaled to nothing before it is switched on, or it would flash up at its former size.
    bubble->scale = {0, 0, 1};
    bubble->setActive(true);
    tween(bubble, 0.3).scaleTo(1);
    co_await seconds(3);
    co_await tween(bubble, 0.3).scaleTo(0);
  }

  QEMBOUnitScoreInfo unitScoreInfo;
  Routine tip;
};
COMPONENT(MyScorePanel)

}  // namespace app
