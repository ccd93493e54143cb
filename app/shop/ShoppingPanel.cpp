/*
 * Shows one page of goods at a time under a strip of tabs built from the server's menu, with the
 * balances of points and coins beside it. A press on a tab runs from TabPanel through the handler
 * given to Init into ShoppingPanel::TabClickEvent, which changes the page and then has the strip
 * mark the tab. The strip itself knows nothing of pages. Init must therefore come before
 * ShowMenus, whose reply already calls that handler. Balances come from the account's reply and,
 * between replies, from the coin and points events.
 */
#include "app/shop/ShoppingPanel.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/core/SysManager.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/share/ShareItem.h"
#include "app/shop/Purchases.h"
#include "app/shop/ShopTabs.h"
#include "app/shop/ShopViews.h"
#include "app/ui/PanelMgr.h"

namespace app {

// ---- the strip of tabs ----

void TabPanel::ShowMenus(Handler<> complete) {
  QB::Shop->GetShopMenuList(ID::usrId, whileAlive(this, [=, this](const std::vector<QEMBOShopMenuInfo>& menus) {
                              // Tabs are built only while there are none, so asking again after an
                              // empty reply cannot double them.
                              if (tabs.empty())
                                for (const QEMBOShopMenuInfo& menuInfo : menus) AddTab(menuInfo);
                              if (!tabs.empty()) tabClickEvent(tabs.front().menuType);
                              // Called for an empty menu too, since that is how the page learns
                              // that it must show its notice.
                              complete();
                            }));
}

void TabPanel::AddTab(const QEMBOShopMenuInfo& menuInfo) {
  if (menuInfo.menuType == ShopMenuType::UnKnow) return;  // it would lead nowhere
  Node& tab = addCopy(*tabItemPrefab, node());
  setText(tab.child("Text"), menuInfo.name);
  setText(tab.child("selected/Text"), menuInfo.name);
  // The pattern holds a sign for each type, told apart by number: a type with the value 2 turns on
  // "sign2".
  tab.child("sign" + std::to_string(int(menuInfo.menuType))).setActive(true);
  UIEventManager::AddOnClickHandler(tab, [this, type = menuInfo.menuType] { tabClickEvent(type); });
  tabs.push_back({tab, menuInfo.menuType});
}

void TabPanel::Select(ShopMenuType type) {
  // A type without a tab leaves selected null, and then no tab is marked.
  const auto found = std::ranges::find(tabs, type, &TabItem::menuType);
  selected = found == tabs.end() ? Ref<Node>() : found->tab;
  for (const TabItem& each : tabs) each.tab->child("selected").setActive(each.tab == selected);
}

// ---- the page ----

static void leadsTo(Ref<Node> button, const char* meaning, UIPanelType page) {
  UIEventManager::AddOnClickHandler(button, [=] {
    Log::Debug(meaning);
    PanelMgr::Open(page);
  });
}

void ShoppingPanel::wake() {
  ClosablePanel::wake();
  btnPanel->Init({this, &ShoppingPanel::TabClickEvent});
  coursePanel->get<CoursePanel>().Init({this, &ShoppingPanel::getLessonBaseInfos});
  if (QB::Sys->IsWScreen()) closeBtn->moveTo(node("left_b"), false);
  leadsTo(btnShuoMing, "积分说明", UIPanelType::IntegralDes);
  leadsTo(btnDingDan, "商城订单", UIPanelType::GiftOrder);
  leadsTo(btnMail, "邮箱", UIPanelType::GetIntegralLog);
  leadsTo(node("left/jifen"), "积分商城", UIPanelType::IntegralShop);
  leadsTo(node("left/jinbi"), "金币商店", UIPanelType::Shop);
  // Each subscription is taken back in destroyed with the same object and method; keep the two
  // lists alike.
  QB::Event->Subscribe<CoinUpdateGameEventArgs>({this, &ShoppingPanel::OnCoinUpdateHandler});
  QB::Event->Subscribe<IntegralUpdateGameEventArgs>({this, &ShoppingPanel::OnIntegralUpdateHandler});
  const bool isZuvire = GlobalConfig::Instance()->RuntimeConfig.channel == ChannelEnum::zuvire_mobile;
  btnDingDan->setActive(!QB::Config->IsAudit() && !isZuvire);
}

void ShoppingPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  // Without a Param the type stays UnKnow, and the strip's own choice, its first tab, stands.
  if (const Param* given = args.get<Param>()) m_param = *given;
  WebMgr::AddAccessLog("20180920_store_column");
  SoundMgr::Instance()->StopAllClip();
  ShareItem::ShowNewHelpers();
  watchLog(*this, {this, &ShoppingPanel::GetIntegraLogList});
  getUserInfo();
  ShowMenus();
}

void ShoppingPanel::OnResume() {
  ClosablePanel::OnResume();
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayBGM("BGMMain");
  node().alpha = 1;
  GetIntegraLogList();
  // The loop runs over a copy of the list, so a part may add or remove components while it
  // resumes.
  if (curPanel)
    for (Component* part : std::vector(curPanel->components())) part->call("OnResume");
  getUserInfo();
}

void ShoppingPanel::destroyed() {
  // Both the instance and the event hub are tested first, as either may be null when the panel
  // goes.
  if (DataMgr::Instance()) DataMgr::Instance()->IsIntegralShop = false;
  if (QB::Event) {
    QB::Event->Unsubscribe<CoinUpdateGameEventArgs>({this, &ShoppingPanel::OnCoinUpdateHandler});
    QB::Event->Unsubscribe<IntegralUpdateGameEventArgs>({this, &ShoppingPanel::OnIntegralUpdateHandler});
  }
  ImageMgr::Instance()->ClearImageCache(int(UIPanelType::Shopping));
}

// ---- the tabs ----

void ShoppingPanel::ShowMenus() { btnPanel->ShowMenus({this, &ShoppingPanel::OnMenusShown}); }

// By now the strip has opened its first tab, and a type asked for on entering overrides it. Thus
// curPanel is null only if neither the menu nor the parameter opened a page, and that is when the
// notice appears.
void ShoppingPanel::OnMenusShown() {
  TabClickEvent(m_param.moduleName);
  showNotice(node("noMenu"), !curPanel, {this, &ShoppingPanel::ShowMenus});
  if (inThisPanel && btnPanel->Selected()) Input::focus = btnPanel->Selected();
}

void ShoppingPanel::TabClickEvent(ShopMenuType type) {
  // Indexed by the number of the type, with an empty slot at 0. A new type needs its page here, at
  // the place of its number.
  const Ref<Node> contents[] = {{}, coursePanel, propPanel, vipPanel, toyPanel};
  if (type == ShopMenuType::UnKnow) return;
  ChangePanel(contents[int(type)]);
  btnPanel->Select(type);
}

void ShoppingPanel::ChangePanel(Ref<Node> content) {
  // Pressing the open tab again must not hide and show its page.
  if (content == curPanel) return;
  if (curPanel) curPanel->setActive(false);
  curPanel = content;
  curPanel->setActive(true);
}

// ---- the bar ----

void ShoppingPanel::getLessonBaseInfos(const QEMBOShopLessonData& data) {
  // Joins a count and its limit: 1 and 12 give "1/12".
  const auto of = [](int count, int most) { return std::to_string(count) + "/" + std::to_string(most); };
  // For a member the counts are not read, which is why ShowBalances may pass empty data.
  unLockMsg->text = userIsMember() ? "欢迎光临"
                                   : "已经解锁：" + of(data.unlockCount, data.unlockMaxCount) + "   今日免费：" +
                                         of(data.dayCount, data.unlimitDayCount) + "\n解锁的课可以" +
                                         IntegralShopBusinessData::LastsUntil();
}

void ShoppingPanel::GetIntegraLogList() {
  ShopManager::GetIntegralLog(ID::usrId, whileAlive(this, [this](const GetIntegralLogByPageResponse& reply) {
                                // The dot means that the reply holds more rows than the history
                                // known here: 4 against 3 lights it, 3 against 3 puts it out. A
                                // reply with an error code leaves it as it was.
                                const size_t known = QB::Shop->GetHistoryIntegralLog(ID::usrId).size();
                                if (!reply.code) btnMail->child("dot").setActive(reply.data.dataList.size() > known);
                              }));
}

void ShoppingPanel::getUserInfo() { QB::Account->GetUserInfo(ID::usrId, {this, &ShoppingPanel::ShowBalances}); }

void ShoppingPanel::ShowBalances(const QEMBOUserInfo& user) {
  // A reply without a user leaves the balances on show as they are.
  if (user.userId.empty()) return;
  jifenText->text = std::to_string(user.integeNum);
  jinbi->text = StringHelper::CoinNumString(user.coinsNum);
  if (userIsMember()) getLessonBaseInfos({});  // also one who has just become it, on another tab
  // Runs on entering and on every resume, so a purse at 0 makes the offer each time; whether
  // points are given is not decided here.
  if (user.integeNum == 0) offerWelcomePoints({this, &ShoppingPanel::OnWelcomed});
}

void ShoppingPanel::OnWelcomed(int balance) {
  jifenText->text = std::to_string(balance);
  showForAWhile(*this, welcome);
}

// The cast relies on this handler being subscribed for the coin event alone.
void ShoppingPanel::OnCoinUpdateHandler(const GameEventArgs& args) {
  jinbi->text = StringHelper::CoinNumString(static_cast<const CoinUpdateGameEventArgs&>(args).currentCoins);
}
void ShoppingPanel::OnIntegralUpdateHandler(const GameEventArgs& args) {
  jifenText->text = std::to_string(static_cast<const IntegralUpdateGameEventArgs&>(args).currentIntegrals);
}

COMPONENT(TabPanel)
COMPONENT(ShoppingPanel)

}  // namespace app
