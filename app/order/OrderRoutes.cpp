// Which order page a channel gets.
#include "app/account/PayOtt.h"
#include "app/account/WebPanel.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/order/PreOrderPanel.h"
#include "app/order/VoiceOrderPanel.h"
#include "app/ui/PanelMgr.h"

namespace app {

using Paid = PanelMgr::Paid;

static std::string GetOrderUrl(UIPanelType panelType) {
  std::string url = H5PayHelp::h5OrderMain();
  if (panelType == UIPanelType::ParentClass && !url.empty())
    url += url.find('?') == url.npos ? "?openParentClass=0" : "&openParentClass=0";
  Log::Debug(" open order panel " + url);
  return url;
}

// False: the channel has no page of its own.
static bool openChannelsOwn(bool isDestroyPrevious, Paid callBack) {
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

static void openCommon(const std::string& url, bool isDestroyPrevious, Paid callBack, bool isForSeries = false) {
  const bool isWebPage = QB::Config->IsH5PayShow();
  if (isWebPage && url.empty()) return Log::Error("订购网址 is null");
  PreOrderPanel::Param param = PreOrderPanel::Param::Create(url, QEMBOH5Type::MainOrder, "");
  param.complete = callBack;
  param.isForSeries = isForSeries;
  UIManager::Instance()->PushPanelAsync(isWebPage ? UIPanelType::PreOrder : UIPanelType::Order, isDestroyPrevious,
                                        {param});
}

static void beginOrder(std::string orderSource, const std::string& videoCode) {
  if (orderSource.empty()) orderSource = LogPnlName::order_source_order;
  Log::Debug("===打开订购页面 时的orderSource--->" + orderSource);
  QB::Trail->CreateOrder(ID::usrId, orderSource, videoCode);
}

static void OpenOrderPanel(std::string orderSource, std::string videoCode, bool isDestroyPrevious, Paid callBack) {
  beginOrder(orderSource, videoCode);
  if (!openChannelsOwn(isDestroyPrevious, callBack)) openCommon(H5PayHelp::h5OrderMain(), isDestroyPrevious, callBack);
}

static void OpenOrderPanelMark(UIPanelType sourcePanel, std::string orderSource, std::string videoCode,
                               bool isDestroyPrevious, Paid callBack) {
  beginOrder(orderSource, videoCode);
  if (!openChannelsOwn(isDestroyPrevious, {})) openCommon(GetOrderUrl(sourcePanel), isDestroyPrevious, callBack);
}

static void OpenDramaOrderPanel(std::string pkgCode, std::string pkgType, std::string subType) {
  if (!QB::Config->IsSingleOrderShow()) return;
  Log::Info("打开剧集支付页面  pkgCode= " + pkgCode + "  pkgType= " + pkgType + "  subType= " + subType);
  QB::Trail->CreateDramaOrder(ID::usrId, pkgCode, pkgCode);
  if (openChannelsOwn(false, {})) return;
  const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::SingleOrder);
  if (!page) return openCommon(H5PayHelp::h5OrderMain(), false, {}, true);  // packages are not sold one by one
  PreOrderPanel::Param param = PreOrderPanel::Param::Create(page->url, page->type, "");
  param.pkgCode = pkgCode;
  param.pkgType = pkgType;
  param.pkgSubType = subType;
  UIManager::Instance()->PushPanel(UIPanelType::PreOrder, false, {param});
}

static void openForAppStore() {
  const bool isWebPage = QB::Config->IsAppleStoreH5PayShow() && QB::Config->IsH5PayShow();
  PlatformCallBack::isAppStoreToOrderCallback = isWebPage;
  beginOrder("", "");
  if (isWebPage) openCommon(H5PayHelp::h5OrderMain(), false, {});
  else UIManager::Instance()->PushPanel(UIPanelType::Order);
}

ANNOUNCE(orderRoutes) {
  PlatformCallBack::AppStoreOrderCallBack = openForAppStore;
  PanelMgr::OpenOrderPanel = OpenOrderPanel;
  PanelMgr::OpenOrderPanelMark = OpenOrderPanelMark;
  PanelMgr::OpenDramaOrderPanel = OpenDramaOrderPanel;
  PayOtt::openH5Order = [](const std::string& url) {
    UIManager::Instance()->PushPanel(UIPanelType::PreOrder, false,
                                     {PreOrderPanel::Param::Create(url, QEMBOH5Type::MainOrder, "")});
  };
}

}  // namespace app
