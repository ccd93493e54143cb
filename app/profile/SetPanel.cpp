// The parents' settings. Every opening makes the page anew, so the lock asks each time.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/Log.h"
#include "app/data/ConfigManager.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Gifts.h"
#include "app/profile/PartnerDevice.h"
#include "app/profile/TabbedPanel.h"
#include "app/ui/ForParents.h"
#include "app/ui/Lock.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

static constexpr const char *pageCode = "20180920_set_column", *restoreStrategy = "restore_vip_7day",
                            *restoreGift = "vip_7day";

// Opening runs from the lock to the first tab. Restoring a purchase is a chain of answers: Restore
// asks the store, OnRestoreAnswer adds the points, ExchangeGift redeems the gift and
// OnGiftExchanged tells the outcome. The popUp is up from the second step to the last.
class SetPanel : public TabbedPanel {
 public:
  Ref<Node> Content, btnRestore, popUp;
  Ref<Lock> lock;
  FIELDS(TabbedPanel, Content, btnRestore, popUp, lock)

  void wake() override;
  void OnEnter(const Args& args) override;

 private:
  void ShowLock();
  void Restore();
  void OnRestoreAnswer(const std::string& answer);
  void ExchangeGift();
  void OnGiftExchanged(const UseGiftResponse& reply);
};

void SetPanel::wake() {
  TabbedPanel::wake();
  static constexpr std::pair<const char*, const char*> tabs[] = {{"btnAccountInformation", "AccountInformationPanel"},
                                                                 {"btnStudySetting", "StudySettingPanel"},
                                                                 {"btnMusicSetting", "MusicSettingPanel"},
                                                                 {"btnAboutUs", "AboutUsPanel"},
                                                                 {"btnAppraisal", "AppraisalPanel"},
                                                                 {"Invita", "InvitaPanel"}};
  // Each pair is a button and the tab it opens. The handler copies the pair and looks both nodes
  // up when tapped.
  for (const auto& tab : tabs)
    UIEventManager::AddOnClickHandler(node(tab.first), [this, tab] { ChangePanel(node(tab.second), node(tab.first)); });
  UIEventManager::AddOnClickHandler(node("btnBack"), {this, &SetPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(btnRestore, {this, &SetPanel::Restore});
  UIEventManager::AddOnClickHandler(node("btnPrivacyBtn"), [] { PanelMgr::Open(UIPanelType::LawPrivacy); });
  UIEventManager::AddOnClickHandler(node("ReportBtn"), [] { PanelMgr::Open(UIPanelType::QBReportPop); });
  // On a partner's device this button is hidden, and the About tab shows its older privacy and
  // service buttons instead.
  node("btnPrivacyBtn").setActive(!isPartnerDevice());
  node("Invita").setActive(QB::Config->IsSetInvitaBtnShow());
  btnRestore->setActive(QB::Config->IsBtnResumePayShow());
}

void SetPanel::ShowLock() {
  // It captures nothing but the page, so correctAction can keep a copy and use it long after this
  // method has returned.
  const auto open = [this](bool isOpen) { Content->interactable = node("btnBack").interactable = isOpen; };
  // Shut before the lock is made, so there is no moment in which the page beneath answers.
  open(false);
  // Closing the lock unanswered leaves the whole page, not just the lock.
  lock->closeAction = {this, &SetPanel::OnBackHandler};
  lock->correctAction = [this, open] {
    open(true);
    // The default button is set after the content opens, as before that it could not be pressed.
    UIEventManager::SetAsDefault(node("btnAccountInformation"));
    WebMgr::AddAccessLog(pageCode);
  };
  lock->Create(LockType::Multiplication);
  WebMgr::AddAccessLog("QB_parentLock_column");
}

void SetPanel::OnEnter(const Args& args) {
  ShowLock();  // here, for the voice of the page beneath has ended by now
  TabbedPanel::OnEnter(args);
  // The first tab is chosen while the lock is still up, so a right answer uncovers a filled page.
  ChangePanel(node("AccountInformationPanel"), node("btnAccountInformation"));
  WebMgr::AddAccessLog(pageCode);
}

// ---- a purchase that Apple's store knows of ----

void SetPanel::Restore() {
  // A member has nothing to restore and gets the good news without the store being asked.
  if (userIsMember()) return PanelMgr::OpenPopUp("已恢复购买成功！");
  // The answer comes back through this hook, so it must be set before the question is put.
  PlatformCallBack::HasRestore = {this, &SetPanel::OnRestoreAnswer};
  PlatformCallBack::IOSHasRestore();
}

void SetPanel::OnRestoreAnswer(const std::string& answer) {
  Log::Info("HasRestore-->>>" + answer);
  // Just the exact word "true" counts as a purchase; an empty or unknown answer ends here too.
  if (answer != "true") return PanelMgr::OpenPopUp("抱歉，未查询到任何订购信息");
  // The popUp doubles as the busy mark: a second "true" while it is up would otherwise add the
  // points and redeem the gift again.
  if (popUp->active()) return;  // it is being restored already
  popUp->setActive(true);
  // The exchange follows whatever the bool says, so the gift does not hang on the points.
  QB::Account->AddUserCoinOrIntegral(ID::usrId, restoreStrategy, "恢复购买VIP会员7天赠送积分",
                                     whileAlive(this, [this](bool) { ExchangeGift(); }));
}

void SetPanel::ExchangeGift() {
  UseGiftRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.source = pageCode;
  request.userId = ID::usrId;
  request.giftCode = restoreGift;
  WebMgr::UseGift(request, {this, &SetPanel::OnGiftExchanged});
}

void SetPanel::OnGiftExchanged(const UseGiftResponse& reply) {
  // Taken down before the code is looked at, so that a failure also frees the page for another
  // try.
  popUp->setActive(false);
  // Any code but zero is a failure. It is logged, and no success window opens.
  if (reply.code) return Log::Error("vip7day兑换失败");
  Log::Info("恭喜您购买vip7day兑换成功！");
  // The window waits for Authen's answer and opens whichever way it turns out. The handler
  // captures nothing, so it does not need the page to be there still.
  OrderDataMgr::Instance()->Authen([](bool) {
    PopWindowPanel::ToDoData window;
    window.text = "已恢复购买成功";
    window.delay = 2;
    PanelMgr::Open(UIPanelType::PopWindow, {window});
  });
}

FOR_PARENTS(SetPanel)

}  // namespace app
