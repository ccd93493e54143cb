// Which order page a channel gets, and what it promises to who had tapped something that is not free.
#include <map>

#include "app/account/PayOtt.h"
#include "app/account/WebPanel.h"
#include "app/content/PageManager.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/GradeTool.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/order/PreOrderPanel.h"
#include "app/order/VoiceOrderPanel.h"
#include "app/ui/PanelMgr.h"

namespace app {

using Paid = PanelMgr::Paid;

// The parameter needs the right separator: ".../order?a=1" gets "&openParentClass=0", an address
// without "?" gets "?openParentClass=0". An empty address stays empty, since openCommon recognises
// a missing page by that.
static std::string GetOrderUrl(UIPanelType panelType) {
  std::string url = H5PayHelp::h5OrderMain();
  if (panelType == UIPanelType::ParentClass && !url.empty())
    url += url.find('?') == url.npos ? "?openParentClass=0" : "&openParentClass=0";
  Log::Debug(" open order panel " + url);
  return url;
}

// ---- what was wished for ----

static const std::map<std::string, Promise> promises = {
    {"order_PK", {"会员随时可以对战，不限次数"}},
    {"order_Forever", {"年卡会员每天学几个新单元都可以", true}},
    {"order_Level", {"会员不用积分，小游戏随时玩"}},
    {"order_UnitReport", {"会员可以看完整的学习报告"}},
    {"TTXSfreenumber", {"会员可以不限次数地挑战高塔"}},
    {"TTXSfreebroke", {"会员有更多课程可以赚金币"}},
    {"QB_VORARechallenge_button", {"会员可以再次挑战爬过的楼层"}},
};
// An exact key in `promises` wins. Otherwise the wish is read as a game and turned into its unit:
// from 601 on, 601 included, it belongs to the hall, and below that the promise stays empty.
static Promise promiseFor(const std::string& wish) {
  const auto known = promises.find(wish);
  if (known != promises.end()) return known->second;
  constexpr int firstUnitOfHall = 601;
  const bool isInHall = GradeTool::ToUnitByGrade(GradeTool::ToGameGrade(wish)) >= firstUnitOfHall;
  return isInHall ? Promise{"会员可以随时玩乐园里的游戏"} : Promise();
}
// Named for what it is: nobody shall take one short film for a library.
static Promise promiseForVideos(const std::string& pkgCode, const std::string& pkgType) {
  // `told` is built from `length` in the same declaration, so their order matters. A length "12"
  // gives "（12）"; an unknown one leaves no empty brackets behind.
  const std::string length = QB::Page->LengthOf(pkgCode), told = length.empty() ? "" : "（" + length + "）";
  // A single lesson needs no particular membership, while each other package type sets needsYear.
  if (pkgType == "content") return {"会员可以看完这节课" + told};
  return {"年卡会员可以看完这部动画片" + told, true};
}

// ---- the pages ----

// False: the channel has no page of its own.
static bool openChannelsOwn(bool isDestroyPrevious, Paid callBack) {
  // Decides by channel before any web page is considered. Only the AliGenie page is handed
  // callBack, which it calls when it exits.
  UIManager& ui = *UIManager::Instance();
  switch (GlobalConfig::Instance()->channel()) {
    case ChannelEnum::zuvire_mobile: ui.PushPanelAsync(UIPanelType::OrderZuvire, isDestroyPrevious); return true;
    case ChannelEnum::aligenie_mobile:
      ui.PushPanelAsync(UIPanelType::OrderAligenie, isDestroyPrevious, {OrderAligenieParam{callBack}});
      return true;
    case ChannelEnum::duvuzadi_mobile: ui.PushPanelAsync(UIPanelType::Order, isDestroyPrevious); return true;
    default: return false;
  }
}

// One Param serves both kinds of page, and the switch picks the panel. A missing address matters
// only to the web page: it is logged and nothing is pushed, while the app's own Order panel opens
// without one.
static void openCommon(const std::string& url, bool isDestroyPrevious, Paid callBack, const Promise& promise = {}) {
  const bool isWebPage = QB::Config->IsH5PayShow();
  if (isWebPage && url.empty()) return Log::Error("订购网址 is null");
  PreOrderPanel::Param param = PreOrderPanel::Param::Create(url, QEMBOH5Type::MainOrder, "");
  // PreOrderPanel calls this from OnExit, whichever way the page was left.
  param.complete = callBack;
  param.promise = promise;
  UIManager::Instance()->PushPanelAsync(isWebPage ? UIPanelType::PreOrder : UIPanelType::Order, isDestroyPrevious,
                                        {param});
}

// Called before a page is chosen, so the trail has its source whichever page follows. orderSource
// is taken by value because an empty one is replaced here.
static void beginOrder(std::string orderSource, const std::string& videoCode) {
  if (orderSource.empty()) orderSource = LogPnlName::order_source_order;
  Log::Debug("===打开订购页面 时的orderSource--->" + orderSource);
  QB::Trail->CreateOrder(ID::usrId, orderSource, videoCode);
}

// videoCode has two uses: it goes into the trail, and it is the wish from which the promise is
// looked up. A channel's own page takes precedence and gets no promise.
static void OpenOrderPanel(std::string orderSource, std::string videoCode, bool isDestroyPrevious, Paid callBack) {
  beginOrder(orderSource, videoCode);
  if (openChannelsOwn(isDestroyPrevious, callBack)) return;
  openCommon(H5PayHelp::h5OrderMain(), isDestroyPrevious, callBack, promiseFor(videoCode));
}

// Differs from OpenOrderPanel in that the panel the user came from shapes the address, and no
// promise is passed on.
static void OpenOrderPanelMark(UIPanelType sourcePanel, std::string orderSource, std::string videoCode,
                               bool isDestroyPrevious, Paid callBack) {
  beginOrder(orderSource, videoCode);
  if (!openChannelsOwn(isDestroyPrevious, {})) openCommon(GetOrderUrl(sourcePanel), isDestroyPrevious, callBack);
}

// With the switch off nothing happens, not even a trail entry. Otherwise three pages are tried in
// turn: the channel's own, the configured page for single packages, and the main order page with a
// promise about these videos.
static void OpenDramaOrderPanel(std::string pkgCode, std::string pkgType, std::string subType) {
  if (!QB::Config->IsSingleOrderShow()) return;
  Log::Info("打开剧集支付页面  pkgCode= " + pkgCode + "  pkgType= " + pkgType + "  subType= " + subType);
  QB::Trail->CreateDramaOrder(ID::usrId, pkgCode, pkgCode);
  if (openChannelsOwn(false, {})) return;
  const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::SingleOrder);
  if (!page)  // packages are not sold one by one
    return openCommon(H5PayHelp::h5OrderMain(), false, {}, promiseForVideos(pkgCode, pkgType));
  // The type comes from the configuration and matters: for SingleOrder, PreOrderPanel adds the
  // package fields below to the address as rightCode, rightType and rightSubtype.
  PreOrderPanel::Param param = PreOrderPanel::Param::Create(page->url, page->type, "");
  param.pkgCode = pkgCode;
  param.pkgType = pkgType;
  param.pkgSubType = subType;
  UIManager::Instance()->PushPanel(UIPanelType::PreOrder, false, {param});
}

// Both switches must be on for the web page. The flag is set before the panel is pushed, because
// PreOrderPanel::OnEnter uses it up to skip the parent lock; assigning isWebPage also clears an
// old flag when the app's own page opens instead.
static void openForAppStore() {
  const bool isWebPage = QB::Config->IsAppleStoreH5PayShow() && QB::Config->IsH5PayShow();
  PlatformCallBack::isAppStoreToOrderCallback = isWebPage;
  beginOrder("", "");
  if (isWebPage) openCommon(H5PayHelp::h5OrderMain(), false, {});
  else UIManager::Instance()->PushPanel(UIPanelType::Order);
}

// The routes are static functions, so other code reaches them through these slots and needs no
// knowledge of which page a channel gets.
ANNOUNCE(orderRoutes) {
  PlatformCallBack::AppStoreOrderCallBack = openForAppStore;
  PanelMgr::OpenOrderPanel = OpenOrderPanel;
  PanelMgr::OpenOrderPanelMark = OpenOrderPanelMark;
  PanelMgr::OpenDramaOrderPanel = OpenDramaOrderPanel;
  // Takes the address as given: no trail entry, no choice by channel, and an empty promise and
  // callback.
  PayOtt::openH5Order = [](const std::string& url) {
    UIManager::Instance()->PushPanel(UIPanelType::PreOrder, false,
                                     {PreOrderPanel::Param::Create(url, QEMBOH5Type::MainOrder, "")});
  };
}

}  // namespace app
