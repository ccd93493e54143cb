// The rankings of one stand-alone game: of its season or else of the month, of all time, and who has won prizes.
#include "app/account/PlayerMgr.h"
#include "app/core/ImageMgr.h"
#include "app/indie/IndiePages.h"
#include "app/indie/IndieRankRows.h"
#include "app/net/WebMgr.h"
#include "app/pk/RankManager.h"

namespace app {
using namespace parts;

// Tabs are told apart by address, so `chosen` must be a direct child of `tabs`, or none is marked.
static void markTab(Node& tabs, const Node& chosen) {
  for (Node* tab : tabs.children()) tab->child("selected").setActive(tab == &chosen);
}

// Shows the winners season by season. ShowRewardInfo asks for the seasons when it has none yet,
// TakeSeasons names a button for each as far as the buttons go, and ShowSeason picks one by its
// index, which button and list share.
class QBIndieRewardPage : public Component {
  using Self = QBIndieRewardPage;

 public:
  std::vector<Ref<Node>> seasonBtnList;
  FIELDS(Component, seasonBtnList)

  void wake() override {
    onClick(node("AwardInfoBtn"), {this, &Self::OnMyRewardClick});
    onClick(node("Address"), {this, &Self::OnAddressClick});
    for (size_t i = 0; i < seasonBtnList.size(); ++i) {
      onClick(*seasonBtnList[i], [this, i] { ShowSeason(i); });
      // A click may also bring a select, so ShowSeason can be called twice for one press;
      // shownSeason lets the second pass without drawing.
      UIEventManager::AddOnSelectHandler(seasonBtnList[i], [this, i](Ref<Node>) { ShowSeason(i); });
    }
  }

  void ShowRewardInfo(int gameUnit, int gameLevel) {
    unit = gameUnit;
    level = gameLevel;
    // The list is fetched while it is empty; after that, coming back to this page draws from
    // memory, starting at the first season.
    if (rewardInfoList.empty()) QB::Indie->GetGameSeasonRewardList(unit, level, {this, &Self::TakeSeasons});
    else ShowSeason(0);
  }

 private:
  void TakeSeasons(const std::vector<IndieSeasonRewardInfo>& seasons) {
    rewardInfoList = seasons;
    // With 5 buttons and 3 seasons, the last 2 buttons are hidden.
    for (size_t i = 0; i < seasonBtnList.size(); ++i) {
      seasonBtnList[i]->setActive(i < seasons.size());
      if (i >= seasons.size()) continue;
      for (const char* look : {"normal/name", "selected/name"})
        setText(seasonBtnList[i]->child(look), "第" + std::to_string(seasons[i].seasonIndex) + "期");
    }
    if (seasons.empty()) ShowRows({});
    else ShowSeason(0);
  }

  void ShowSeason(size_t index) {
    markTab(node("Seasons"), *seasonBtnList[index]);
    // The range is tested first, so an index without data leaves shownSeason as it was. From -1,
    // index 0 draws; a second 0 returns.
    if (index >= rewardInfoList.size() || std::exchange(shownSeason, int(index)) == int(index)) return;
    node("Address").setActive(!rewardInfoList[index].keepsakes);
    ShowRows(rewardInfoList[index].rankingList);
  }

  void ShowRows(const std::vector<IndieRewardInfo>& winners) {
    node("Title").setActive(!winners.empty());
    node("Empty").setActive(winners.empty());
    if (!winners.empty()) node("ColumnBtn").setActive(true);
    showRankRows(node(), winners);
  }

  void OnMyRewardClick() {
    QB::Rank->GetIndieLastRankInfo(ID::usrId, IndieManager::GetGameCode(unit, level),
                                   whileAlive(this, [](const QEMBOGainGiftInfo& gift) {
                                     if (!gift.isGain)
                                       PanelMgr::OpenPopUp("抱歉，您上个赛季没有获奖哦，请继续加油吧 !");
                                     else if (gift.expired)
                                       PanelMgr::OpenPopUp("抱歉，您的奖品已经过期，请记得及时填写联系方式！");
                                     else PanelMgr::Open(UIPanelType::QBIndieAward, {gift});
                                   }));
  }

  void OnAddressClick() {
    PlayerMgr::Instance()->GetAddressInfo(whileAlive(this, [](bool isLoaded) {
      const bool hasAddress = !PlayerMgr::Instance()->AddressList().empty();
      // When the load fails nothing opens, as an empty list would then wrongly lead to AddAddress.
      if (isLoaded)
        UIManager::Instance()->PushPanelAsync(hasAddress ? UIPanelType::AddressDetail : UIPanelType::AddAddress);
    }));
  }

  std::vector<IndieSeasonRewardInfo> rewardInfoList;
  int unit = 0, level = 0, shownSeason = -1;
};

// Two answers fill this page on their own: ShowGame its title, TakeActivity its tabs and the first
// list. SelectColumn is the one place that changes tabs; it draws season or month from
// activityRankInfos, the total from memory or after a request, and leaves the winners to
// RewardPage.
class QBIndieRankPanel : public IndiePage {
  using Self = QBIndieRankPanel;

 public:
  Ref<Node> SeasonBtn, MonthBtn, TotalBtn, AwardListBtn, RuleBtn, NormalRankPage;
  Ref<QBIndieRewardPage> RewardPage;
  Ref<QBIndieSelfRankItem> m_selfItem;
  FIELDS(IndiePage, SeasonBtn, MonthBtn, TotalBtn, AwardListBtn, RuleBtn, NormalRankPage, RewardPage, m_selfItem)

  void wake() override {
    IndiePage::wake();
    for (const Ref<Node>& tab : {SeasonBtn, MonthBtn, TotalBtn, AwardListBtn})
      onClick(*tab, [this, tab] { SelectColumn(tab); });
    // activityRankInfos is read at the click, not here, so the rules are those of the latest
    // answer.
    onClick(*RuleBtn, [this] {
      PanelMgr::Open(UIPanelType::QBIndieActivityRule, {IndieActivityRuleParam{activityRankInfos.activityConfigInfo}});
    });
  }

  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    if (const IndieGameParam* given = args.get<IndieGameParam>()) m_param = *given;
    LogVisit();
    QB::Indie->GetRankListByActivity(m_param.unit, m_param.level, {this, &Self::TakeActivity});
    QB::Indie->GetGameInfo(m_param.unit, m_param.level, {this, &Self::ShowGame});
  }
  void OnResume() override {
    IndiePage::OnResume();
    LogVisit();
  }

 private:
  void LogVisit() const {
    WebMgr::AddAccessLog("QB_" + std::to_string(m_param.unit) + "_" + std::to_string(m_param.level) +
                         "_indie_rank_column");
  }

  void ShowGame(const IndieGameInfo* game) {
    if (!game) return;
    setText(node("Title/name"), game->name);
    if (!game->rankTitleUrl.empty()) ImageMgr::Instance()->Show(game->rankTitleUrl, node("GameName").get<Picture>());
  }

  void TakeActivity(const IndieActivityRankInfo& activity) {
    activityRankInfos = activity;
    // A configured season decides between two tabs over the same list: SeasonBtn with one,
    // MonthBtn without.
    const bool hasSeason = activity.activityConfigInfo.has_value();
    TotalBtn->setActive(true);
    AwardListBtn->setActive(activity.isShowRewardList);
    RuleBtn->setActive(hasSeason);
    SeasonBtn->setActive(hasSeason);
    MonthBtn->setActive(!hasSeason);
    SelectColumn(hasSeason ? SeasonBtn : MonthBtn);
    if (inThisPanel) UIEventManager::SetAsDefault(columnBtn);
  }

  void SelectColumn(Ref<Node> tab) {
    // A tap on the tab already shown ends here. columnBtn is set before the request goes out,
    // because TakeTotal compares against it.
    if (std::exchange(columnBtn, tab) == tab) return;
    setText(node("SeasonName/Text"), tab->child("normal/name").get<Text>().text);
    markTab(*tab->parent(), *tab);
    NormalRankPage->setActive(tab != AwardListBtn);
    RewardPage->node().setActive(tab == AwardListBtn);
    if (tab == AwardListBtn) RewardPage->ShowRewardInfo(m_param.unit, m_param.level);
    else if (tab != TotalBtn)
      ShowLists(activityRankInfos.rankInfos, activityRankInfos.selfRankInfo,
                activityRankInfos.selfRankInfo.has_value());
    else if (!totalRankInfos.empty()) ShowLists(totalRankInfos, totalSelfRankInfo, true);
    else QB::Indie->GetGameRank(m_param.unit, m_param.level, {this, &Self::TakeTotal});
  }

  void TakeTotal(const IndieManager::Ranking& ranking, const IndieRankInfo& own) {
    totalRankInfos = ranking;
    totalSelfRankInfo = own;
    // The answer is kept in either case, but drawn only if the child is still on this tab;
    // otherwise it would replace another list.
    if (columnBtn == TotalBtn) ShowLists(ranking, own, bool(Outcome::latest));
  }

  // isRead separates an empty ranking from one that could not be read, which gets the message of
  // Outcome::latest.
  void ShowLists(const IndieManager::Ranking& rankInfos, const std::optional<IndieRankInfo>& own, bool isRead) {
    NormalRankPage->child("EmptyImage").setActive(rankInfos.empty());
    setText(NormalRankPage->child("EmptyImage/word"),
            isRead ? "还没有人上榜，快来当第一名吧！" : Outcome::latest.Words("排行榜暂时看不到，等一会儿再来吧"));
    NormalRankPage->child("header").setActive(!rankInfos.empty());
    NormalRankPage->child("bottom").setActive(!rankInfos.empty());
    showRankRows(*NormalRankPage, rankInfos);
    // ownRow lives to the end of the method, so its address holds during AttachData; without an
    // own rank, null is passed instead.
    const QBIndieRankItemData ownRow(own.value_or(IndieRankInfo()));
    m_selfItem->AttachData(own ? &ownRow : nullptr);
  }

  IndieGameParam m_param;
  IndieActivityRankInfo activityRankInfos;
  // Empty until TakeTotal; an empty ranking is asked for again when the tab is next chosen.
  IndieManager::Ranking totalRankInfos;
  IndieRankInfo totalSelfRankInfo;
  Ref<Node> columnBtn;
};

struct QBIndieActivityRulePanel : IndiePage {
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    if (const auto* given = args.get<IndieActivityRuleParam>()) m_param = *given;
    // The config is optional: without one, whether no param came or an empty one, the text says
    // that loading failed.
    const auto& activity = m_param.activityConfigInfo;
    setText(node("rule"), activity ? activity->description : "活动规则加载失败,请退出后重新进入!");
    QB::Indie->ShowPanelConfigImage("QBIndieActivityRulePanel", node("RuleImage").get<Picture>(), 0);
  }
  IndieActivityRuleParam m_param;
};

COMPONENT(QBIndieRewardPage)
COMPONENT(QBIndieRankPanel)
COMPONENT(QBIndieActivityRulePanel)

}  // namespace app
