// The ranks: this month's season, the city, the country, and the prizes of the months before.
#include "app/account/PlayerMgr.h"
#include "app/core/DateTime.h"
#include "app/core/ImageMgr.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/WebMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PKManager.h"
#include "app/pk/SeasonContent.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// One tab of the page; its name lies in two nodes, one for each look, and SetSelected switches the
// selected look on and off.
struct SeasonTab : Component {
  void SetSelected(bool isSelected) { node("selected").setActive(isSelected); }
  void AttachData(const std::string& name) {
    for (const char* look : {"normal/name", "selected/name"}) setText(node(look), name);
  }
};
COMPONENT(SeasonTab)

class SeasonPanel : public BasePanel {
 public:
  std::vector<Ref<SeasonTab>> tabArr;
  std::vector<Ref<SeasonContent>> contentArr;
  std::vector<Ref<Node>> titleArr;
  Ref<Node> rankInfoGo, red, month, ruleBtn, backBtn;
  FIELDS(BasePanel, tabArr, contentArr, titleArr, rankInfoGo, red, month, ruleBtn, backBtn)

  void wake() override;
  void start() override;
  void destroyed() override { ImageMgr::Instance()->ClearImageCache(int(UIPanelType::Season)); }
  void OnEnter(const Args& args) override;
  void OnResumeWithParams(const Arg& params) override;
  void OnBackHandler() override;

 private:
  // The values index tabArr, contentArr and titleArr alike, so all three must hold their entries
  // in this order. Tabs is the count, 4, and bounds the loops.
  enum Tab { Season, City, Country, Gifts, Tabs };
  void OfferTabs(bool isSeasonRunning);
  void OnTabClickHandler(int index);
  void OnSeasonRankDataLoaded(std::string period, int season);
  void OnPreRankInfo(bool isKnown);
  void CheckAddressIsFull();
  void OnAddressChecked(bool isKnown);
  Routine PopUp(UIPanelType type);
  // -1 until a tab has been chosen, which is how OfferTabs tells whether the child has already
  // tapped one.
  int curSelectIndex = -1;
  int battlePrice = -1;  // of the match from whose result the child came
};

void SeasonPanel::wake() {
  BasePanel::wake();
  for (int tab = 0; tab < Tabs; ++tab)
    UIEventManager::AddOnClickHandler(tabArr.at(size_t(tab))->node(), [this, tab] { OnTabClickHandler(tab); });
  // Joined here, before any tab is shown, so that a load begun by Show cannot report its month and
  // season to nobody.
  contentArr[Season]->node().get<SeasonRankContent>().OnSeasonDataLoaded.add(
      {this, &SeasonPanel::OnSeasonRankDataLoaded});
  UIEventManager::AddOnClickHandler(ruleBtn, [] { UIManager::Instance()->PushPanel(UIPanelType::SeasonRule); });
  UIEventManager::AddOnClickHandler(backBtn, {this, &SeasonPanel::OnBackHandler});
}

void SeasonPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Entered without a number, the page keeps the price it had, at first -1.
  if (const int* price = args.get<int>()) battlePrice = *price;
  WebMgr::AddAccessLog(LogPnlName::rank_column);
}

void SeasonPanel::start() {
  // Two separate requests: one decides the tabs, the other leads to the pop-ups. Neither handler
  // counts on the other having run.
  QB::Config->GetSeasonOnLine(ID::usrId, {this, &SeasonPanel::OfferTabs});
  RankPlayerMgr::Instance()->SeasonPreRankPop({this, &SeasonPanel::OnPreRankInfo});
}

void SeasonPanel::OnBackHandler() {
  const UIPanelType back = QB::PK->GetBackPanel();
  // Season as the back panel stands for the map: SeasonHomePopPanel sets it, and pushing it as it
  // is would only open this page again.
  if (back == UIPanelType::PKHome) returnToLobby(battlePrice);
  else UIManager::Instance()->PushPanel(back == UIPanelType::Season ? UIPanelType::MapPrimary : back, true);
}

// ---- tabs ----

void SeasonPanel::OfferTabs(bool isSeasonRunning) {
  // Without a running season its tab, the prizes and the rules are hidden, and the city's ranks
  // come first.
  for (Node* part : {&tabArr.at(Season)->node(), &tabArr.at(Gifts)->node(), ruleBtn.get()})
    part->setActive(isSeasonRunning);
  if (curSelectIndex >= 0) return;  // the child was quicker
  const Tab first = isSeasonRunning ? Season : City;
  OnTabClickHandler(first);
  // The focus moves at once only if this page is the current one; otherwise the tab is just noted
  // in currentBtn.
  if (inThisPanel) Input::focus = tabArr[first]->node();
  else currentBtn = tabArr[first]->node();
}

void SeasonPanel::OnTabClickHandler(int index) {
  // The new index is stored and the old one compared in one step, so a second tap on the same tab
  // ends here and its content is not shown again.
  if (std::exchange(curSelectIndex, index) == index) return;
  rankInfoGo->setActive(index != Gifts);
  red->setActive(index == Gifts);
  // The loop hides the other contents first; the chosen one is shown only after it, so two never
  // stand open together.
  for (int tab = 0; tab < Tabs; ++tab) {
    tabArr[size_t(tab)]->SetSelected(tab == index);
    titleArr[size_t(tab)]->setActive(tab == index);
    if (tab != index) contentArr[size_t(tab)]->Hide();
  }
  contentArr[size_t(index)]->Show();
}

void SeasonPanel::OnSeasonRankDataLoaded(std::string period, int season) {
  DateTime date;
  // A period that cannot be read falls back on today's month.
  if (!DateTime::Parse(period, date)) date = DateTime::Now();
  month->setActive(true);
  setText(month->child("Text"), date.Text("%Y年%m月"));
  if (season > 0) tabArr[Season]->AttachData("S" + std::to_string(season) + "赛季");
}

// ---- what the season before has brought ----

void SeasonPanel::OnPreRankInfo(bool isKnown) {
  // A failed request opens nothing. Otherwise the result goes first if it is still to be shown,
  // and the address is checked when that page closes, in OnResumeWithParams; with no result to
  // show it is checked straight away.
  if (!isKnown) return;
  const auto& result = RankPlayerMgr::Instance()->seasonPreUserRankInfoPop();
  if (result && result->show) PopUp(UIPanelType::SeasonGiftPop);
  else CheckAddressIsFull();
}

void SeasonPanel::OnResumeWithParams(const Arg& params) {
  BasePanel::OnResumeWithParams(params);
  const std::string* closed = params.get<std::string>();
  // Only the beginning is compared, so a node name with something added to its end still counts.
  if (closed && closed->starts_with("SeasonGiftPopPanel")) CheckAddressIsFull();
}

void SeasonPanel::CheckAddressIsFull() {
  PlayerMgr::Instance()->CheckNeedFillAddress({this, &SeasonPanel::OnAddressChecked});
}
void SeasonPanel::OnAddressChecked(bool isKnown) {
  if (isKnown && PlayerMgr::Instance()->NeedFillAddress()) PopUp(UIPanelType::SeasonNoAddressPop);
}

Routine SeasonPanel::PopUp(UIPanelType type) {
  while (!inThisPanel) co_await nextFrame();  // a quick answer may come before the page is entered
  UIManager::Instance()->PushPanelAsync(type);
}

COMPONENT(SeasonPanel)

}  // namespace app
