/*
 * Hands a web order page to the host while a panel keeps the app's place. The Param given to
 * OnEnter decides the way: an empty address leaves at once, iOS goes through the parent lock
 * unless the user came from the store, and otherwise OpenPage shows the page directly. Coming back
 * through Close reads the entitlement before the web view is closed. OnExit then brings the music
 * back and tells the opener.
 */
#include "app/order/PreOrderPanel.h"

#include "app/account/AuthManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/ui/ForParents.h"

namespace app {

// Only a page for a single package gets parameters; other addresses are returned untouched. A key
// that the address already has is to be replaced, so a configured userId=x gives way to the real
// one.
std::string PreOrderPanel::AddParamToUrl(const Param& param) {
  if (param.h5Type != QEMBOH5Type::SingleOrder) return param.orderUrl;
  const GlobalConfig& build = *GlobalConfig::Instance();
  const QEMBOAuthInfo& held = membership();
  // True only for a paid membership below the yearly one: a monthly member gives "true", a yearly
  // member and one who has paid nothing both give "false".
  const bool hasOrder = held.isPayOrder() && !held.Holds(QEMBOVipType::Year);
  const Dictionary<std::string> parameters{
      {"appCode", build.appCode()},        {"userId", ID::usrId},
      {"channel", build.channelStr()},     {"hasOrder", hasOrder ? "true" : "false"},
      {"apkVersion", build.VersionCode()}, {"isLogin", "1"},
      {"rightCode", param.pkgCode},        {"rightType", param.pkgType},
      {"rightSubtype", param.pkgSubType},  {"orderType", held.OrderType()}};
  std::string url = param.orderUrl;
  for (const auto& [key, value] : parameters) url = StringExtention::AppendUrlParam(url, key, value);
  return url;
}

void PreOrderPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(againBtn, {this, &PreOrderPanel::OpenPage});
  UIEventManager::AddOnClickHandler(backBtn, {this, &PreOrderPanel::Close});
  // Leaving the lock skips Close, since no page was opened and there is no purchase to look for.
  lockUI->closeAction = {this, &PreOrderPanel::OnCloseClick};
  lockUI->correctAction = {this, &PreOrderPanel::OpenPage};
  lockUI->node().setActive(false);
}

void PreOrderPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) m_param = *given;
  if (m_param.h5Type == QEMBOH5Type::SingleOrder) QB::Trail->EnterPanel(ID::usrId, "QB_VideoOrder_Popup_column");
  if (m_param.orderUrl.empty()) {
    Log::Warn("h5地址为空，注意查看后台配置");
    return OnCloseClick();
  }
  // Read and cleared in one step, so the next opening on iOS asks for the lock again.
  const bool comesFromStore = std::exchange(PlatformCallBack::isAppStoreToOrderCallback, false);
  if (comesFromStore || !QB::Sys->IsIOS()) return OpenPage();
  // The hidden sheet also tells Close that the web page has not been opened yet.
  sheet->setActive(false);
  lockUI->Create(LockType::Addtion);
  WebMgr::AddAccessLog(LogPnlName::QB_parentLock_column);
}

// Also serves againBtn, so it may run several times in one stay. The listener is set before
// ShowWebUrl, so that a start reported during that call is not missed.
void PreOrderPanel::OpenPage() {
  sheet->setActive(true);
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PauseAllBGMClip();
  PlatformCallBack::OnWebStartLoad = {this, &PreOrderPanel::OnWebStartLoad};
  const bool isOpen = PlatformCallBack::ShowWebUrl(AddParamToUrl(m_param));
  sheet->showOnly(isOpen ? "opened" : "failed");
  Input::focus = isOpen ? closeBtn : backBtn;
}

// Emptying the slot makes the voice play once for each OpenPage, not at further loads within the
// page.
void PreOrderPanel::OnWebStartLoad() {
  PlatformCallBack::OnWebStartLoad = {};
  Log::Debug("PreOrderPanel   PlaySoundPayHelp");
  SoundMgr::Instance()->PlaySoundOrderPanel(userIsMember());
}

// Something may have been bought out there: the page below learns of it before it shows again.
void PreOrderPanel::Close() {
  if (!sheet->active()) return OnCloseClick();
  // A second tap while the entitlement is being read, or one during a payment, is ignored.
  if (loading->active() || PlatformCallBack::IsPaying()) return;
  ShowLoading(true);
  OrderDataMgr::Instance()->Authen(whileAlive(this, [this](bool) {
    PlatformCallBack::CloseWebView();
    if (!ended()) OnCloseClick();  // who listens for the web view may have closed it
  }));
}

// Calls the base Close by name: this class's own Close ends here, and calling it would go round in
// a circle.
void PreOrderPanel::OnCloseClick() {
  SoundMgr::Instance()->StopAllClip();
  ClosablePanel::Close();
}

void PreOrderPanel::OnExit() {
  ClosablePanel::OnExit();
  SoundMgr::Instance()->PlayPauseBGM();
  m_param.complete({});
}

FOR_PARENTS(PreOrderPanel)

}  // namespace app
