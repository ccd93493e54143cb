/*
 * Fills the three rank tabs. Show clears the list and calls the tab's Load, whose reply comes
 * through SafeRender to ShowRankList; that stores the rows and the child's own entry, and the list
 * then has ShowRow draw each row by index. Likes change the stored entries first and the visible
 * nodes after them, so a row that is drawn again later shows the same state.
 */
#include "app/pk/SeasonContent.h"

#include <algorithm>

#include "app/account/RankRow.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/pk/PkRules.h"
#include "app/pk/PkSearchPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// ---- a row ----

static SeasonRankItemData itemOf(const QEMBORankUserInfo& child, int order) {
  return {child.userId, order,       child.head(), child.sex,   child.name,
          child.zone,   child.brain, child.like,   child.liked, child.photoFrame()};
}

static void showLikes(Node& row, const SeasonRankItemData& child) {
  row.child("like/1").setActive(!child.liked);
  row.child("like/2").setActive(child.liked);
  setText(row.child("like/num"), StringHelper::LikeToString(child.like));
}

// The zone is passed apart from the child, since list rows shorten it and the child's own row
// shows it whole.
static void showChild(Node& row, const SeasonRankItemData& child, const std::string& zone) {
  row.get<RankRow>().Show({child.head, child.photoFrame, child.sex, child.name, zone, std::to_string(child.brain)});
  showLikes(row, child);
}

static void challenge(const SeasonRankItemData& rival) {
  if (!PkRules::TakeFreeMatch()) return PkRules::OfferMembership();
  UIManager::Instance()->PushPanelAsync(UIPanelType::PkSearch, true, {PkSearchPanel::Param::Create(rival)});
}

// ---- the list ----

void RankContent::Show() {
  SeasonContent::Show();
  rows.clear();
  // The tabs share one list, so each must take over the binding whenever it is shown; otherwise
  // the rows would be drawn from another tab's data. Show(0) removes what that tab left, and the
  // three parts stay hidden until a reply decides about them.
  list->bind = {this, &RankContent::ShowRow};
  list->Show(0);
  for (const Ref<Node> part : {self, empty, few}) part->setActive(false);
  Load();
}

void RankContent::ShowRankList(const QEMBOSelfUserInfo& selfInfo, const RankManager::List& rankList) {
  constexpr size_t leaveRoom = 2;  // rows
  // Has to be set before list->Show, because ShowRow compares each row with own.order.
  own = itemOf(selfInfo, selfInfo.order);
  rows.clear();
  // Places run from 1 without gaps. Like depends on this when it takes order - 1 as the row's
  // index.
  for (const QEMBORankUserInfo& child : rankList) rows.push_back(itemOf(child, int(rows.size()) + 1));
  list->Show(int(rows.size()));
  empty->setActive(rows.empty());
  // Shown for one or two rows; none brings up empty instead, and three or more need neither.
  few->setActive(!rows.empty() && rows.size() <= leaveRoom);
  self->setActive(!rows.empty());
  showChild(*self, own, own.zone);
  ShowOwnPlace(selfInfo);
}

static void showPlace(Node& row, int order, int lastExact) {
  constexpr float wordsSize = 26;
  // With lastExact 9999, place 9999 is written as it is and 10000 becomes "9999+"; 0 means the
  // child has not taken part.
  if (order < 1) row.get<RankRow>().ShowOrderText("未参赛", wordsSize);
  else row.get<RankRow>().ShowOrderText(order > lastExact ? std::to_string(lastExact) + "+" : std::to_string(order));
}
void RankContent::ShowOwnPlace(const QEMBOSelfUserInfo& selfInfo) { showPlace(*self, selfInfo.order, selfInfo.topNum); }

void RankContent::ShowRow(Ref<Node> row, int index) {
  constexpr size_t longestZone = 5;
  // The cast turns a negative index into a huge one, so this single test refuses both ends.
  if (size_t(index) >= rows.size()) return;
  const SeasonRankItemData& child = rows[size_t(index)];
  row->get<RankRow>().ShowOrder(child.order);
  showChild(*row, child, StringHelper::CutNickName(child.zone, longestZone));
  // A child in place 5 may challenge places 1 to 4; one without a place may challenge everybody
  // listed.
  row->child("PKBtn").setActive(own.order == 0 || child.order < own.order);  // one challenges those above
  // Both handlers keep copies, because rows may be rebuilt before the click comes.
  UIEventManager::AddOnClickHandler(row->child("like"), [this, userId = child.userId] { Like(userId); });
  UIEventManager::AddOnClickHandler(row->child("PKBtn"), [child] { challenge(child); });
}

// The heart fills at once, whatever the server says. The child's own entry may stand twice on the page.
void RankContent::Like(const std::string& userId) {
  const auto listed = std::ranges::find(rows, userId, &SeasonRankItemData::userId);
  const bool isOwn = userId == own.userId;
  // For the child itself own decides, as it need not be in the list. For others the test for end()
  // comes first, so that listed is only read when it points to a row.
  if (isOwn ? own.liked : listed == rows.end() || listed->liked)
    return PanelMgr::OpenPopUp("今天已经点赞过，不能重复点赞哦！");
  const auto fillHeart = [](SeasonRankItemData& child, Ref<Node> row) {
    child.liked = true;
    ++child.like;
    // Without a node only the data changes; ShowRow draws the heart from it later.
    if (row) showLikes(*row, child);
  };
  if (isOwn) fillHeart(own, self);
  if (listed != rows.end()) fillHeart(*listed, list->ItemAt(listed->order - 1));
  QB::Rank->Like(ID::usrId, userId, {});
}

// ---- the three ranks ----

void SeasonRankContent::wake() {
  // The id is read at the click, since own is not filled until a reply has come.
  UIEventManager::AddOnClickHandler(self->child("like"), [this] { Like(own.userId); });
}

void SeasonRankContent::Load() {
  const auto show =
      SafeRender([this](const auto& selfInfo, const auto& rankList) { ShowRankList(selfInfo, rankList); });
  QB::Rank->GetSeasonRank(ID::usrId,
                          [show, tab = Ref(this)](const QEMBOSeasonInfo& season, const QEMBOSelfUserInfo& selfInfo,
                                                  const RankManager::List& rankList) {
                            // Drawing needs a running tab, but the signal below goes out as long
                            // as the tab exists, even if another was chosen meanwhile.
                            show(selfInfo, rankList);
                            if (tab) tab->OnSeasonDataLoaded(season.period, season.season);
                          });
}

// The order of the tests matters. With topPlus 9999, place 0 is invited to play, 10000 is told to
// keep trying, 10 is congratulated, and 13 hears that 3 places are missing.
std::string SeasonRankContent::Encouragement(int order, int topPlus) {
  if (order < 1) return "快去参加比赛吧 !";
  if (order > topPlus) return "您还需继续努力 !";
  if (order <= RankManager::prizePlaces) return "恭喜您，已经进入前十，请保持住名次哦！";
  return "距离奖品还需要上升 " + std::to_string(order - RankManager::prizePlaces) + " 名 !";
}

void SeasonRankContent::ShowOwnPlace(const QEMBOSelfUserInfo& selfInfo) {
  showPlace(*self, selfInfo.order, selfInfo.topPlus);
  setText(self->child("offset"), Encouragement(selfInfo.order, selfInfo.topPlus));
}

class CityRankContent : public RankContent {
  void Load() override {
    QB::Rank->GetCityRank(ID::usrId, SafeRender([this](const auto&... reply) { ShowRankList(reply...); }));
  }
};

class CountryRankContent : public RankContent {
  void Load() override {
    QB::Rank->GetCountryRank(ID::usrId, SafeRender([this](const auto&... reply) { ShowRankList(reply...); }));
  }
};

// For buttons of rank columns whose own picture marks the focus.
struct RankColumnBtnSelect : IBtnSelect {
  void Select() override { node().get<Picture>().setEnabled(true); }
  void Deselect() override { node().get<Picture>().setEnabled(false); }
};

COMPONENT(SeasonRankContent)
COMPONENT(CityRankContent)
COMPONENT(CountryRankContent)
COMPONENT(RankColumnBtnSelect)

}  // namespace app
