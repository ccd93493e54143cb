// What operators can add to the tasks, the wheel and the map, and what the shipped columns do not use.

#include "app/account/PlatformCallBack.h"
#include "app/activity/HomePopPanelConfig.h"
#include "app/activity/LotteryManager.h"
#include "app/activity/QBExpCutToBlockPanel.h"
#include "app/activity/activity_test.h"
#include "app/data/CacheManager.h"
#include "app/net/WebConnector.h"
#include "service/own_test.h"

namespace app {
namespace {
using Page = UIPanelType;

struct Offers : service::OwnColumns {
  Offers();
};

// The first wheel, for guests, holds nothing but gift bags, and the second, for members, nothing
// but 10 coins, so each draw has a known outcome. Both cost 20.
Offers::Offers() {
  set("tasks", R"({
      "DailyTask002": {"name": "玩三个小游戏", "daily": true, "deed": "game", "target": 3, "reward": "task_10"},
      "DailyTask003": {"name": "参加一次对战", "daily": true, "deed": "battle", "target": 1, "reward": "task_10"},
      "DailyTask020": {"name": "逛逛春游会", "daily": true, "target": 1, "reward": "task_10",
                       "extra": {"activityTask": 1, "AndroidUrl": "http://127.0.0.1/fair"},
                       "images": {"img0": "activity/purse.webp"}}})");
  set("QB_eliminate_task_column", R"([{"text": "DailyTask003|MainTask001"}])");
  set("QB_draw_activity_column", R"([
      {"text": "20@gift_bag%http://127.0.0.1/bag%1@gift_bag%http://127.0.0.1/bag%1", "extra": {"actionCode": "a"}},
      {"text": "20@coin%coins_10%10", "extra": {"actionCode": "b"}},
      {"text": "spring", "extra": {"AndroidUrl": "http://127.0.0.1/spring"}, "imageUrl": {"img0": "bag.webp"}}])");
  set("QB_sytc_column", R"({"onlineDate": "2020-01-01", "offlineDate": "2099-12-31", "groups": [{
      "name": "mobile_common", "materials": [{"name": "和朋友一起学", "imageUrl": {"img0": "activity/islands.webp"},
      "extra": {"activityCode": "fair", "actionCode": "join"}}]}]})");
  set("activities", R"({"fair": {"beginDate": "2020-01-01", "endDate": "2099-12-31",
      "activityPath": "http://127.0.0.1/fair", "imageUrl": "{\"img0\":\"activity/purse.webp\"}"}})");
  set("replies", R"({"isg/token": {"code": 0, "data": "local"},
      "gsg/app/check-apk-upgrade": {"code": 0, "data": {"updateStrategy": "none"}},
      "ssg/gift/get-type-exchange-gift-list": {"code": 0, "data": [
        {"expireTime": "2026-05-03 11:00:00", "gift": {"name": "红包", "categoryCode": "cash"}},
        {"expireTime": "2026-05-01 12:00:00", "gift": {"name": "会员", "categoryCode": "ProVip"}}]}})");
}

// Offers stands before ActivityTest because bases are built in that order: the columns must be
// written before their folder is handed on.
class OperatorsOffers : private Offers, public ActivityTest {
 protected:
  OperatorsOffers() : ActivityTest({.columns = folder}) {
    // It is static and outlives a test, so the address from the one before has to go.
    opened.clear();
    // webView is a plain function pointer, so the lambda can capture nothing and writes to the
    // static instead.
    PlatformCallBack::webView = [](const std::string& url) { return !(opened = url).empty(); };
  }
  ~OperatorsOffers() override { PlatformCallBack::webView = browser; }
  static inline std::string opened;
  // Members are set before the constructor's body runs, so this holds the real function before the
  // body replaces it, and the destructor can put it back.
  bool (*const browser)(const std::string&) = PlatformCallBack::webView;
};

TEST_F(OperatorsOffers, ATaskOnTheWebStandsFirstForGuestsAndAHiddenOneNowhere) {
  Start();
  Open("taskBtn", Page::Task);
  Shot("tasks-web");
  // DailyTask003 is in the columns but also in the list of tasks to eliminate.
  Do({"gone 参加一次对战", "see 这里还没有任务"});
  // y grows upwards, so the greater one stands higher.
  EXPECT_GT(Row("逛逛春游会").position.y, Row("玩三个小游戏").position.y);
  Press("逛逛春游会");
  Reach(Page::Web);
  EXPECT_TRUE(opened.starts_with("http://127.0.0.1/fair")) << opened;
  Back(Page::Task);
  // For a member the web task goes, while the ordinary one stays.
  Do({"member month", "wait 1", "see 玩三个小游戏", "gone 逛逛春游会"});
}

TEST_F(OperatorsOffers, APrizeThatIsPaidForComesAlsoWhenTheAppIsClosedAtOnce) {
  Start();
  SetCoins(20);
  // Membership brings up the second wheel, whose one slot is 10 coins.
  Do({"member month", "wait 1"});
  OpenFromMenu("zhanpanBtn", Page::Lottery);
  Do({"expect \"\"", "service slow", "tap startBtn"});
  // The slow service makes the moment visible when the price is gone and the prize is not yet
  // there. The app is started again just then.
  ASSERT_TRUE(player().until(20, [&] { return Coins() == 0; }));
  Do({"service start", "start", "see DayTaskBtn 20", "wait 1"});
  // 20 less the price of 20, plus the prize of 10.
  EXPECT_EQ(Coins(), 10);
}

TEST_F(OperatorsOffers, AGiftBagOpensItsPageInPlaceOfTheWheel) {
  Start();
  SetCoins(20);
  OpenFromMenu("zhanpanBtn", Page::Lottery);
  Shot("wheel-bags");
  Do({"tap startBtn"});
  // Both slots hold the same bag, so it does not matter which is drawn; the wait covers the
  // turning.
  Reach(Page::Web, 10);
  EXPECT_TRUE(opened.starts_with("http://127.0.0.1/bag")) << opened;
  EXPECT_TRUE(QB::Cache->GetBool("LotteryOpenWeb"));
  EXPECT_EQ(Coins(), 0);
  // The column has one bag, "spring", and an unknown name falls back to it.
  EXPECT_EQ(QB::Lottery->GetGitBagConfigInfo("unknown").redirectUrl, "http://127.0.0.1/spring");
  Back(Page::MapPrimary);
}

TEST_F(OperatorsOffers, ACampaignLeadsToItsActivity) {
  Start();
  std::string& picture = HomePopPanelConfig::Instance()->bgImgUrlName;
  // Emptied and checked in one step, so that only a new load after the network's return can fill
  // it again.
  EXPECT_EQ(std::exchange(picture, ""), "activity/purse.webp");
  WebConnector::NetworkIsBack();
  EXPECT_TRUE(player().until(5, [&] { return picture == "activity/purse.webp"; }));
  PanelMgr::Open(Page::Activity);
  Reach(Page::Activity);
  Shot("campaign-web");
  Open("去参加", Page::Webview);
  EXPECT_TRUE(opened.starts_with("http://127.0.0.1/fair?userId=" + ID::usrId + "&appCode=")) << opened;
  // Both codes come from the material's extra in QB_sytc_column.
  EXPECT_NE(opened.find("&activityCode=fair&actionCode=join"), opened.npos) << opened;
  Back(Page::MapPrimary);
}

TEST_F(OperatorsOffers, GiftsThatExpireHaveTheirClocksOnTheMap) {
  // The clock is set before the start, three hours ahead of the membership's end at 12:00.
  Do({"clock 2026-05-01 09:00"});
  Start();
  if (!player().see("orderBtn")) Do({"tap closeOrOpenMenuBtn", "wait 1"});
  Shot("gift-clocks");
  // A little under three hours are left, 02:59 and some seconds, so the minutes read 59.
  EXPECT_EQ(TextOf("CuntdownText").substr(3, 2), "59");
  Do({"clock 2026-05-01 12:30", "wait 0.1"});  // the membership's has run out
  // From 12:30 to 11:00 two days later are 46 and a half hours: the clock has gone on to the next
  // gift.
  EXPECT_EQ(TextOf("CuntdownText").substr(0, 2), "46");
}

TEST_F(OperatorsOffers, TheCurtainGivesThePageBeneathBack) {
  Start();
  std::string told;
  PanelMgr::Open(Page::QBExpCutToBlock,
                 {QBExpCutToBlockPanel::Param::Create([&] { told += "closed "; }, [&] { told += "gone"; })});
  Do({"wait 1.6"});
  // One text collects both calls, so it also proves their order and that the second has not come
  // too early.
  EXPECT_EQ(told, "closed ");
  Shot("curtain");
  Do({"wait 1.5"});
  EXPECT_EQ(told, "closed gone");
  // The page beneath must take presses again once the curtain has gone.
  Open("taskBtn", Page::Task);
  Back(Page::MapPrimary);
}

}  // namespace
}  // namespace app
