// Needs: order
#include "app/pk/SeasonContent.h"
#include "app/pk/pk_test.h"

namespace app {

class SeasonTest : public PkTest {
 protected:
  using PkTest::PkTest;
  // Puts another child into the ranks by asking the service directly in that child's name; the app
  // and its signed-in child are not involved.
  void AddChild(const std::string& user, const std::string& name, int brainScore) {
    Ask("qembo/user/login", {}, user);
    Ask("qembo/user/update", R"("gender":"F","headImage":"QB_prop_head5","nickname":")" + name + '"', user);
    Ask("qembo/user/update-brain-score", R"("brainScore":)" + std::to_string(brainScore), user);
  }
  void OpenRanks() {
    Do({"tap rankBtn"});
    Reach(UIPanelType::Season);
  }
  static Node& Page() { return UIManager::Instance()->GetPanel(UIPanelType::Season)->node(); }
  static ScrollList& List() { return Page().child("RankInfo/seasonList").get<ScrollList>(); }
  // Places count from 1, the list's items from 0.
  static Node& Row(int order) { return *List().ItemAt(order - 1); }
};

TEST_F(SeasonTest, AChildLikesOnceAndChallengesThoseAbove) {
  Start();
  AddChild("other1", "一二三四五六七", 900);
  AddChild("other2", "朵朵", 10);
  // With 900, 50 and 10 the signed-in child comes second, so row 1 is above it and row 3 below;
  // only row 1 may offer a battle.
  Ask("qembo/user/update-brain-score", R"("brainScore":50)");
  OpenRanks();
  EXPECT_EQ(Row(1).child("name").get<Text>().text, "一二三四五六…");
  EXPECT_TRUE(Row(1).child("PKBtn").active());
  EXPECT_FALSE(Row(2).child("PKBtn").active() || Row(3).child("PKBtn").active());

  player().tap(Row(1).child("like"));
  // Going to the country's tab fills the list anew, so the 1 comes from the service and not from
  // the tap itself.
  Do({"wait 0.5", "tap tab3", "wait 0.7"});
  EXPECT_EQ(Row(1).child("like/num").get<Text>().text, "1") << "the service has kept it";
  player().tap(Row(1).child("like"));
  Do({"see 今天已经点赞过，不能重复点赞哦！ 2", "wait 0.5", "tap 确定", "wait 0.5"});

  player().tap(Row(1).child("PKBtn"));
  Do({"see InfoPanel 10", "see 900"});
  Reach(UIPanelType::PKScene);
  Do({"see closeBtn 10", "key back", "see 要离开比赛吗？ 2", "wait 0.5", "tap btn_confirm"});
  // A battle begun from the ranks leads back to them when it is left, and from there the back key
  // goes to the map.
  Reach(UIPanelType::Season);
  Do({"key back"});
  Reach(UIPanelType::MapPrimary);
  Do({"see pkBtn"});
}

TEST_F(SeasonTest, AThousandRowsScrollByFingerAndKeysOnAFewNodes) {
  Start();
  OpenRanks();
  RankManager::List children(1000);
  for (size_t i = 0; i < children.size(); ++i) children[i].userId = children[i].name = "c" + std::to_string(i + 1);
  // The rows are handed straight to the content, without the service; the empty first argument is
  // the child's own row, hence 未参赛.
  Page().child("seasonContent").get<SeasonRankContent>().ShowRankList({}, children);
  Do({"see 未参赛"});
  // Three drags of 300 make 900 by the finger alone, so an offset above 900 shows that the list
  // glides on after the release.
  for (int i = 0; i < 3; ++i) player().drag({0, -100}, {0, 200}, 0.1);
  Do({"wait 3"});
  EXPECT_GT(List().view().offset().y, 900);

  List().ScrollTo(900);
  Do({"wait 0.1", "key up"});
  Input::focus = Row(902).child("PKBtn");
  // From row 902, 98 steps down end on row 1000, the last.
  Do({"key down 98", "wait 0.5", "see c1000"});
  EXPECT_EQ(Input::focus.get(), &Row(1000).child("PKBtn"));
  // A thousand rows must not mean a thousand nodes: those out of sight are reused.
  EXPECT_LE(List().view().content().children().size(), 12u);
}

TEST_F(SeasonTest, ANewMonthBringsThePrizeOfTheLast) {
  // The clock is set before the start, one hour ahead of the month's end, so that the scores count
  // for December.
  Do({"clock 2026-12-31 23:00"});
  Start();
  AddChild("other1", "朵朵", 900);
  Ask("qembo/user/update-brain-score", R"("brainScore":50)");
  OpenRanks();
  Do({"see 2026年12月", "see S12赛季", "tap tab4", "see 前十名会在这里领奖 2", "key back", "wait 1"});

  // In January the result of December comes by itself: 50 against 900 makes the child second.
  Do({"clock 2027-01-01 08:00", "tap rankBtn", "see 赛季亚军 5", "wait 0.6", "tap bg/backBtn", "wait 0.5"});
  Do({"see 2027年01月", "see 这个月还没有人上榜", "tap tab4", "see 12月 2", "see 冠军奖杯", "wait 0.3"});
  Do({"tap myGiftBtn", "see 亚军奖牌 2", "see 第二名 1"});
}

// SentPrizes must stay the first base: bases are built in this order, and the constructor of
// SeasonTest already reads folder.
struct SeasonPrizesByPost : service::SentPrizes, SeasonTest {
  SeasonPrizesByPost() : SeasonTest({.columns = folder}) {}
};

TEST_F(SeasonPrizesByPost, AreAskedForAnAddressUntilItIsTooLate) {
  Do({"clock 2026-12-31 23:00"});
  Start();
  AddChild("other1", "朵朵", 900);
  Ask("qembo/user/update-brain-score", R"("brainScore":50)");
  Do({"clock 2027-01-01 08:00", "tap rankBtn", "see 赛季亚军 5", "wait 0.6", "tap bg/backBtn"});
  // Nothing is tapped for this: closing the result makes the page below check the address.
  Reach(UIPanelType::SeasonNoAddressPop);
  Do({"key back", "wait 0.5", "tap tab4", "see 12月 2", "wait 0.3"});
  Do({"tap myGiftBtn", "see 填写收奖地址 2", "see 第二名 1", "wait 0.5", "tap 填写收奖地址"});
  Reach(UIPanelType::AddAddress);

  // Twenty days into the new month the same button no longer leads to the address but tells that
  // the time is over.
  Do({"clock 2027-01-21 08:00", "key back"});
  Reach(UIPanelType::Season);
  Do({"tap myGiftBtn"});
  Reach(UIPanelType::SeasonGiftExpired);
  Ask("gsg/user/add-contact-info", R"("realName":"小明","phone":"13000000000","city":"杭州","address":"1号")");
  Do({"key back", "wait 0.5", "tap myGiftBtn", "see 小明 2", "see 杭州1号"});
}

TEST_F(SeasonTest, TheBestThreeOfTheLastMonthAreDueOnce) {
  Do({"clock 2026-12-31 23:00"});
  Start();
  AddChild("other1", "一二三四五六七八", 900);
  AddChild("other2", "朵朵", 10);
  // A score of 0 gives no place, so two children are left, item3 is gone, and later myGiftBtn
  // opens SeasonNoGift.
  Ask("qembo/user/update-brain-score", R"("brainScore":0)");  // it has battled and won nothing
  Do({"clock 2027-01-01 08:00"});
  QB::Rank->NeedShowSeasonPopUp(ID::usrId, {});
  // The answer comes later, so the flag is polled for up to two seconds.
  ASSERT_TRUE(player().until(2, [] { return QB::Rank->GetSeasonPopUpShow(ID::usrId); }));
  EXPECT_FALSE(QB::Rank->GetSeasonPopUpShow("other1"));
  Do({"panel SeasonHomePop", "wait 1", "see S12", "see 一二三四五六…", "see 朵朵", "gone item3", "tap 看排行榜"});
  Reach(UIPanelType::Season);
  // Opening the pop-up has used the flag up; it is due once for each child.
  EXPECT_FALSE(QB::Rank->GetSeasonPopUpShow(ID::usrId));
  Do({"tap tab4", "see myGiftBtn 2", "wait 0.3", "tap myGiftBtn"});
  Reach(UIPanelType::SeasonNoGift);
  Do({"key back", "wait 0.5", "key back"});
  Reach(UIPanelType::MapPrimary);
}

}  // namespace app
