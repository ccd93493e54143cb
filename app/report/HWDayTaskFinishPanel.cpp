// Today's task is done: what the child has won, and what comes tomorrow. It may play the unit again; who has paid may
// read its report.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/report/PrizeArt.h"
#include "app/report/UnitEnd.h"
#include "app/res/SoundComponent.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/Stars.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

// The panel's state is m_taskUnit and isFree, both chosen anew in OnEnter and read by the rest.
// Today's part is filled at once, while in the trial tomorrow's part waits for a reply.
struct HWDayTaskFinishPanel : BasePanel {
  Ref<Node> btn_again, btn_order, btn_report, closeBtn, starObjs, prizes, figure;
  Ref<Text> tipText, tomorrowText, coinText;
  // Unit n has its picture at n - 1.
  std::vector<std::string> figures;  // of the units
  FIELDS(BasePanel, btn_again, btn_order, btn_report, closeBtn, starObjs, prizes, figure, tipText, tomorrowText,
         coinText, figures)
  int m_taskUnit = 1;
  bool isFree = false;  // of the trial

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn_again, {this, &HWDayTaskFinishPanel::Again});
    UIEventManager::AddOnClickHandler(btn_order, {this, &HWDayTaskFinishPanel::Order});
    UIEventManager::AddOnClickHandler(btn_report, {this, &HWDayTaskFinishPanel::Report});
    UIEventManager::AddOnClickHandler(closeBtn, {this, &HWDayTaskFinishPanel::OnBackHandler});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    node().alpha = 1;
    // Payment decides on the text and the buttons, membership on which unit and scores count; the
    // two are asked separately.
    const bool hasPaid = membership().isPayOrder();
    tipText->text = hasPaid ? "今日课程已学完。" : "今日课程已学完，\n订购后开放全部课程。";
    btn_order->setActive(!hasPaid);
    btn_report->setActive(hasPaid);
    // This and the unit come before ShowToday and AskTomorrow, which choose between trial and full
    // course by them.
    isFree = !userIsMember();
    m_taskUnit = isFree ? QB::Stage->GetCurrentFreeUnit() : QB::Account->GetUserInfo().currentUnit();
    Input::focus = btn_again;
    ShowToday();
    figure->setActive(false);  // until it is known
    AskTomorrow();
  }
  void OnResume() override {
    BasePanel::OnResume();
    // An active order button means that the panel opened for someone who had not paid. If that is
    // a member by now, what stands here is out of date, so the panel closes.
    if (userIsMember() && btn_order->active()) OnBackHandler();  // just bought
  }
  void OnExit() override {
    BasePanel::OnExit();
    // Otherwise Speak would go on with the remaining clips after the panel has closed.
    speech.stop();
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void ShowToday() {
    const StageManager& stage = *QB::Stage;
    showStars(*starObjs, (isFree ? stage.GetFreeUnitScore(m_taskUnit) : stage.GetUnitScore(m_taskUnit)).star());
    const std::vector<std::string> codes = UnitTaskJsonMgr::Instance()->GetUnitPrize(m_taskUnit);
    for (size_t i = 0; i < prizes->children().size(); ++i) {
      int id = 0;
      Node& place = *prizes->children()[i];
      // The order matters: the index is checked before the code is read, and readNumber fills id
      // before showPrize uses it. With two codes and three places, the third is hidden.
      place.setActive(i < codes.size() && readNumber(codes[i], id) && showPrize(place.child("picture"), id));
      if (place.active()) setText(place.child("name"), PrizeJsonMgr::Instance()->GetNameById(id));
    }
    const int coins = UnitEnd::TakeCoins(m_taskUnit);
    coinText->text = "+" + std::to_string(coins);
    coinText->node().parent()->setActive(coins > 0);
  }

  void AskTomorrow() {
    const StageManager& stage = *QB::Stage;
    // A member's progress is at hand and shown at once; for the trial it is asked for, and figure
    // stays hidden until the reply.
    if (userIsMember()) return ShowTomorrow(stage.GetCurrentTaskUnit(), stage.IsFinishAllUnit());
    QB::Stage->GetCurrentTaskUnitFree(ID::usrId, QB::Account->GetUserInfo().ageGroup(),
                                      {this, &HWDayTaskFinishPanel::ShowTomorrow});
  }
  void ShowTomorrow(int unit, bool allFinished) {
    figure->setActive(true);
    // The clips are spoken in this order: for unit 5 with enough stars DayIsDone, DayTomorrow,
    // PrimaryUnit5.
    std::vector<std::string> clips = {"DayIsDone"};
    if (allFinished) {
      tomorrowText->text = "来和小朋友比一比！";
      clips.push_back("DayTomorrowBattle");
    } else {
      const bool needsStars = !isFree && QB::Stage->NeedsStars(unit);
      tomorrowText->text = (needsStars ? "再得到一些星星，就能去" : "去") + GetUnitDetail(unit).title + "！";
      clips.push_back(needsStars ? "DayTomorrowStars" : "DayTomorrow");
      clips.push_back("PrimaryUnit" + std::to_string(unit));
      // at throws when unit lies outside 1 to the number of figures, so a new unit needs its
      // picture here.
      imageOf(*figure) = figures.at(size_t(unit - 1));
    }
    SoundComponent::Instance()->DownloadSounds(clips, *this, {});
    speech = Speak(clips);
  }
  // Takes the clips by value because the routine outlives ShowTomorrow; a reference would point at
  // a list that is gone.
  Routine Speak(std::vector<std::string> clips) {
    for (const std::string& clip : clips) {
      SoundMgr::Instance()->PlayClip(clip);
      co_await seconds(Sound::length(clip));
    }
  }

  void Again() {
    // Set before the panel is pushed, so that the mode is in place when the unit starts again.
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTaskRestart;
    UIManager::Instance()->PushPanelAsync(UIPanelType::DayTask, true,
                                          {DayTaskPanel::Param::Create(m_taskUnit, isFree)});
  }
  void Order() { PanelMgr::OpenOrderPanel(LogPnlName::order_source_dayTask, "order_DayTask", false, {}); }
  void Report() {
    UIManager::Instance()->PushPanelAsync(UIPanelType::Report, true, {ReportPanel::Param::Create(m_taskUnit, isFree)});
  }

 private:
  Routine speech;
};
COMPONENT(HWDayTaskFinishPanel)

}  // namespace app
