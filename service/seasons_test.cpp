/*
 * Sends requests as named children to a server that each test has for itself, and checks streaks,
 * ranks, likes, prizes and pop-ups in the replies. Battle scores in the month that the server's
 * clock shows, so GoTo has to come before it. Moving the clock into the next month then makes that
 * month the season before, which the prize requests ask about.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "engine/value.h"
#include "service/own_test.h"

namespace app::service {
using namespace eng;

class Seasons : public testing::Test {
 protected:
  // "more" is the inside of a JSON object, without its braces.
  Value Ask(const std::string& user, const std::string& path, const std::string& more = {}) {
    return askAs(server, user, path, more)["data"];
  }
  void Battle(const std::string& user, int brainScore) {
    Ask(user, "qembo/user/login");
    Ask(user, "qembo/user/update-brain-score", R"("brainScore":)" + std::to_string(brainScore));
  }
  void GoTo(int year, int month, int day) {
    // tm counts months from 0 and years from 1900, so December 2026 is 11 and 126. The shift is
    // measured from the real clock, not from the last GoTo; noon keeps a test away from the change
    // of day.
    tm noon{.tm_hour = 12, .tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900, .tm_isdst = -1};
    server.shiftClock(mktime(&noon) - time(nullptr));
  }
  Value Season(const std::string& user) {
    return Ask(user, "qembo/monthseason/get-current-rank-info", R"("topNum":100)");
  }
  // Asks with "popup", so a reply that shows the result uses up that child's showing for the
  // month.
  Value LastResult(const std::string& user) {
    return Ask(user, "qembo/monthseason/get-user-pervious-rank-info", R"("popup":true)");
  }
  void MoveTo(const std::string& user, const std::string& city) {
    Ask(user, "gsg/user/add-contact-info",
        R"("realName":"王丽","phone":"13800000000","province":"浙江省","area":"西湖区","address":"1号","city":")" +
            city + '"');
  }
  Server server;
};

TEST_F(Seasons, AStreakCountsWinsUpAndLossesDown) {
  // A change of luck starts again at 1 or -1: after two wins a loss gives -1, not 1.
  for (const auto& [won, streak] : {std::pair{"true", 1}, {"true", 2}, {"false", -1}, {"false", -2}, {"true", 1}}) {
    Ask("a", "qembo/user/update-winning-probability", std::string(R"("winning":)") + won);
    EXPECT_EQ(Ask("a", "qembo/user/get-winning-streak").integer(), streak);
  }
}

TEST_F(Seasons, RanksHoldTheRealChildrenAndALikeCountsOnceADay) {
  GoTo(2026, 12, 10);
  Battle("a", 30);
  Battle("b", 90);
  Ask("c", "qembo/user/login");
  MoveTo("b", "杭州市");
  Ask("b", "qembo/user/update", R"("nickname":"小美")");
  const auto rank = [&](int type) {
    return Ask("a", "qembo/user/get-rank", R"("pageSize":100,"type":)" + std::to_string(type));
  };
  for (int i = 0; i < 2; ++i) Ask("a", "qembo/user/add-like", R"("code":"b")");
  const Value country = rank(0);
  ASSERT_EQ(country["pb"]["dataList"].size(), 2u) << "c has not won a point";
  EXPECT_EQ(country["pb"]["dataList"][size_t(0)]["likeCount"].integer(), 1);
  EXPECT_EQ(country["pb"]["dataList"][size_t(0)]["headImage"].text(), "QB_prop_head1")
      << "the head that it sees itself";
  EXPECT_EQ(country["qemboUser"]["countryNum"].integer(), 2);
  // b lives in another city, so a is second in the country but first in its own.
  EXPECT_EQ(country["qemboUser"]["regionNum"].integer(), 1);
  EXPECT_EQ(country["userList"].size(), 1u);
  EXPECT_EQ(rank(1)["pb"]["dataList"].size(), 1u);
  EXPECT_EQ(Season("c")["userRank"]["rank"].integer(), 0) << "it has not battled";
  GoTo(2026, 12, 11);
  EXPECT_EQ(rank(0)["userList"].size(), 0u);
}

TEST_F(Seasons, TheEndOfAMonthFixesItsWinners) {
  GoTo(2026, 12, 31);
  // Eleven children with 999 down to 989 points, one more than there are prize places.
  for (int place = 1; place <= 11; ++place) Battle("p" + std::to_string(place), 1000 - place);
  EXPECT_EQ(Season("p2")["season"].integer(), 12);
  EXPECT_FALSE(LastResult("p2")["show"].truth());

  GoTo(2027, 1, 1);
  EXPECT_EQ(Season("p2")["rankList"].size(), 0u);
  EXPECT_EQ(Season("p2")["period"].text(), "2027-01-01");
  Battle("p11", 5000);  // too late for December
  const Value months = Ask("p2", "qembo/monthseason/get-half-year-rank-list");
  ASSERT_EQ(months.size(), 1u);
  EXPECT_EQ(months[size_t(0)]["month"].integer(), 12);
  EXPECT_EQ(months[size_t(0)]["rankList"].size(), 10u);
  // The second round repeats the requests in the same month, when both pop-ups are used up. p11
  // has no prize but battled in December, so it is shown the best.
  for (const bool isDue : {true, false}) {
    EXPECT_EQ(LastResult("p2")["show"].truth(), isDue);
    EXPECT_EQ(Ask("p11", "qembo/monthseason/get-pervious-rank-info")["show"].truth(), isDue);
  }
  EXPECT_EQ(LastResult("p2")["userRank"]["awardName"].text(), "亚军奖牌");
  EXPECT_FALSE(LastResult("p11")["show"].truth());
}

TEST_F(Seasons, NobodyWinsWithNothing) {
  GoTo(2026, 12, 31);
  Battle("won", 20);
  Battle("lost", 0);
  GoTo(2027, 1, 1);
  EXPECT_FALSE(Ask("won", "qembo/monthseason/get-pervious-rank-info")["show"].truth()) << "one is no podium";
  EXPECT_EQ(LastResult("won")["userRank"]["rank"].integer(), 1);
  EXPECT_FALSE(LastResult("lost")["userRank"]["awardName"]);
}

}  // namespace app::service
