// The week's punch card. A child who has learned today checks in by sharing its learning card.
#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/share/Sharing.h"
#include "app/share/SignManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

// Both sides are reduced to their dates, since weekOf derives its days from the moment at which it
// ran.
static bool isToday(const QEMBOSignInfo& day) { return day.date.Date() == DateTime::Now().Date(); }

struct SignItem : Component {
  void AttachData(size_t index, const QEMBOSignInfo& data) {
    setText(node("day"), std::to_string(index + 1) + "/7");
    // Shows the plain points of the weekday; the doubled amount is in gainCoin, which CheckIn
    // uses.
    setText(node("num"), "+" + std::to_string(data.coin));
    node("redbg").setActive(isToday(data));
    node("gain").setActive(data.state == SignState::Gained);
    node("lose").setActive(data.state == SignState::Expired);
  }
};
COMPONENT(SignItem)

class SignSharePanel : public BasePanel {
 public:
  Ref<Node> mainSignGo, ruleGo, shareGo, studyGo, singnShareBtn, singnBlankWhitePic;
  std::vector<Ref<SignItem>> signItems;
  Ref<Text> dayLabel;
  FIELDS(BasePanel, mainSignGo, ruleGo, shareGo, studyGo, singnShareBtn, singnBlankWhitePic, signItems, dayLabel)
  OPERATIONS(BasePanel, PushOrderPanel)

  void start() override {
    WebMgr::AddAccessLog("QB_XXDK_column");
    const auto onClick = [this](const char* button, Handler<> action) {
      UIEventManager::AddOnClickHandler(node(button), action);
    };
    onClick("closeMainBtn", {this, &SignSharePanel::OnCloseButtonClick});
    onClick("showRuleBtn", [this] { ShowView(ruleGo, node("ruleCLose")); });
    // This button stands in for the share button while the child may not check in, and leads to
    // the view that sends it to the day's task.
    onClick("singnBlankWhitePic", [this] { ShowView(studyGo, node("goDayTask")); });
    onClick("singnShareBtn", [this] {
      ShowView(shareGo, node("shareWeChatFriend"));
      WebMgr::AddAccessLog("QB_studyShare_column");
    });
    onClick("ruleCLose", {this, &SignSharePanel::ShowMain});
    onClick("studyClose", {this, &SignSharePanel::ShowMain});
    onClick("shareClose", [this] {
      ShowMain();
      RefreshDataInit();
    });
    onClick("shareWeChatFriend", [this] { Share(ShareTo::Friend); });
    onClick("shareWeChatGroup", [this] { Share(ShareTo::Moments); });
    onClick("goDayTask", [this] {
      OnCloseButtonClick();
      PanelMgr::OpenDayTaskFromHome();
    });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    // Must come before ShowMain: it decides at once which of the two main buttons is active, and
    // ShowMain picks the focus by that.
    RefreshDataInit();
    ShowMain();
  }
  void OnResume() override {
    BasePanel::OnResume();
    RefreshDataInit();
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
  void PushOrderPanel() {
    Log::Debug("没有订购");
    PanelMgr::OpenOrderPanel({}, {}, false, {});
  }

 private:
  // Shows one of the four views and hides the other three. The button given as first should lie in
  // the view shown. When inThisPanel is false, the input focus is left alone and the button goes
  // to SetCurrentBtn instead.
  void ShowView(Ref<Node> view, Ref<Node> first) {
    for (const Ref<Node>& one : {mainSignGo, ruleGo, shareGo, studyGo}) one->setActive(one == view);
    if (inThisPanel) Input::focus = first;
    else SetCurrentBtn(first);
  }
  void ShowMain() { ShowView(mainSignGo, singnShareBtn->active() ? singnShareBtn : singnBlankWhitePic); }

  // Runs on entering, on resuming, after closing the share view, after a counted check-in and on
  // the return from WeChat. The last call judges by the day already known; ShowWeek judges again
  // when the new week arrives.
  void RefreshDataInit() {
    QB::Sign->GetSignList(ID::usrId, {this, &SignSharePanel::ShowWeek});
    WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_jfsm_column"), {this, &SignSharePanel::ShowRules});
    JudgeTodayCanPayCard();
  }
  void ShowWeek(const std::vector<QEMBOSignInfo>& week) {
    // An empty week means a refused request, so the tiles and the day known so far are kept.
    if (week.empty()) return;
    int run = 0, best = 0;
    for (size_t i = 0; i < std::min(week.size(), signItems.size()); ++i) {
      signItems[i]->AttachData(i, week[i]);
      if (isToday(week[i])) m_currentDayInfo = week[i];
      // Finds the longest run within this week. An expired day resets it and a day still open
      // leaves it as it is: gained, expired, gained, gained, open gives 2.
      run = week[i].state == SignState::Expired ? 0 : run + (week[i].state == SignState::Gained);
      best = std::max(best, run);
    }
    if (!m_currentDayInfo) m_currentDayInfo = week.front();
    dayLabel->text = "已连续打卡" + std::to_string(best) + "天";
    JudgeTodayCanPayCard();
  }
  void ShowRules(const UnitColumnResponse& reply) {
    if (reply.code) return;
    // The rules are the first material of the second group, so both lists are checked before they
    // are indexed; on failure the old text stays.
    if (reply.data.groups.size() < 2) return Log::Error("打卡配置信息获取有误groups");
    if (reply.data.groups[1].materials.empty()) return Log::Error("打卡配置信息获取有误materials");
    const UnitColumnMaterials& rules = reply.data.groups[1].materials.front();
    setText(node("ruleTitle"), rules.name);
    setText(node("ruleContent"), rules.text);
  }
  // Sharing is allowed if today is already gained, if a unit was unlocked today, or if all units
  // are finished. Members and others have separate counts of today's units. The two buttons are
  // always set to opposite states.
  void JudgeTodayCanPayCard() {
    const StageManager& stage = *QB::Stage;
    const int studied = userIsMember() ? stage.GetUnLockUnitToday(ID::usrId) : stage.GetUnLockUnitTodayFree(ID::usrId);
    const bool isSigned = m_currentDayInfo && m_currentDayInfo->state == SignState::Gained;
    const bool isAllowed = isSigned || studied > 0 || stage.IsFinishAllUnit();
    singnShareBtn->setActive(isAllowed);
    singnBlankWhitePic->setActive(!isAllowed);
  }

  void Share(ShareTo type) {
    WebMgr::AddAccessLog("QB_shareSuccess_column");
    after(0.5, {this, &SignSharePanel::ShowMain});
    // Checks in without waiting for the picture, so the day may count even if no picture results
    // or WeChat doesn't take it.
    CheckIn();
    Sharing::Instance()->SharePicture(*this, {.type = type,
                                              .onReturn = {this, &SignSharePanel::OnBackFromWechat},
                                              .onSaved = {this, &SignSharePanel::OnSaved}});
  }
  // The server counts a day once. Before the week is known the day is kept, for its points would be lost.
  void CheckIn() {
    if (!m_currentDayInfo) return;
    // The reply can arrive after the panel is gone; the Ref lets the handler notice that.
    // gainCoin, which includes doubling, selects the points strategy.
    QB::Sign->Sign(ID::usrId, m_currentDayInfo->gainCoin, [self = Ref(this)](bool isCounted) {
      if (self && isCounted) self->RefreshDataInit();
    });
  }
  void OnSaved() {
    Log::Debug("没有微信分享签到回来签到");
    // Share has already tried to check in. This gives a day that wasn't counted then another
    // chance, and a repeat is harmless because the server counts a day once.
    CheckIn();
  }
  void OnBackFromWechat() {
    PlatformCallBack::Toast("分享成功");
    RefreshDataInit();
  }

  // Empty until the first week arrives. Until then CheckIn does nothing, and only today's or
  // completed units can activate the share button.
  std::optional<QEMBOSignInfo> m_currentDayInfo;
};
COMPONENT(SignSharePanel)

}  // namespace app
