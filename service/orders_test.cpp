/*
 * Plays a child's requests against a Server and checks what an order changes when it is placed,
 * paid and closed: memberships, points, stock and the child's grade. The fixture Orders takes the
 * rehearsal mark out of the products, so that its paid orders count, while the first test runs on
 * the columns as they ship. Each test has a Server of its own, and its requests build on one
 * another, so their order matters.
 */
#include <gtest/gtest.h>

#include "service/ReplyCode.h"
#include "service/member_test.h"
#include "service/own_test.h"

namespace app::service {
using namespace eng;

class Orders : public testing::Test {
 protected:
  Value Ask(const std::string& path, const std::string& members = "") { return askAs(server, "g1", path, members); }
  // What is passed as more replaces the default groupName instead of joining it.
  Value Place(const std::string& sku, const std::string& more = R"("groupName":"mall")") {
    return Ask("qembo/order/place-order", R"("clientId":"g1","skuCode":")" + sku + "\"," + more);
  }
  // The reply's orderNo goes back as orderId, and toJson writes it with whatever quotes its kind
  // needs.
  Value Tell(const std::string& step, const Value& placed) {
    return Ask("united/order/" + step, R"("orderId":)" + toJson(placed["data"]["order"]["orderNo"]));
  }
  size_t Held() { return Ask("united/order/unexpired-feepoint-list")["feepointList"].size(); }
  size_t Listed() { return Ask("ssg/mall/order/list-my-order", R"("pageSize":99)")["data"]["dataList"].size(); }
  int Points() { return int(Ask("ssg/integral/get-integral", R"("type":"gold_coin")")["data"]["count"].integer()); }
  void EarnPoints(int least) {
    // A refused request ends the loop, which would otherwise never reach least. The ASSERT leaves
    // only this helper, not the test that called it.
    while (Points() < least)
      ASSERT_EQ(Ask("ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl")")["code"].integer(), ReplyCode::ok);
  }
  static constexpr const char* withPoints = R"("deductionType":"gold_coin")";
  // Must stand before server: members are built in this order, and the server is given this
  // folder. It is also removed only after the server has gone.
  const OwnColumns columns{goodsThatAreSent()};
  Server server{{.columns = columns.folder}};
};

TEST(RehearsedOrder, GivesThePointsBack) {
  Server server;
  const auto points = [&] {
    return askAs(server, "g1", "ssg/integral/get-integral", R"("type":"gold_coin")")["data"]["count"].integer();
  };
  while (points() < 50)
    ASSERT_TRUE(askAs(server, "g1", "ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl")"));
  const int64_t before = points();
  const Value placed = askAs(server, "g1", "qembo/order/place-order",
                             R"("clientId":"g1","skuCode":"gift_crayons_1","deductionType":"gold_coin")");
  EXPECT_EQ(placed["data"]["order"]["status"].text(), "paid");
  EXPECT_EQ(points(), before);
}

TEST_F(Orders, OnlyAnIssuedOrderIsGrantedAndOnlyOnce) {
  Ask("isg/log/order", R"("orderType":"year")");
  EXPECT_EQ(Ask("united/order/pay", R"("orderId":"1")")["code"].integer(), ReplyCode::refused);
  EXPECT_EQ(Ask("united/order/place", R"("productId":"qembo","orderType":"year","sign":"0")")["code"].integer(),
            ReplyCode::refused);
  const Value closed = Place("qembo_year");
  Tell("close", closed);
  EXPECT_EQ(Tell("pay", closed)["code"].integer(), ReplyCode::refused);
  // The price comes from the sku alone: the year, the total of 1 and the 0.01 that the request
  // claims leave it at 2990.
  const Value month = Place("qembo_month", R"("orderType":"year","totalPrice":1,"extra":"{\"price\":\"0.01\"}")");
  EXPECT_EQ(month["data"]["order"]["totalPrice"].integer(), 2990);
  EXPECT_EQ(Place("toy_abacus_1", R"("skuQuantity":2)")["data"]["order"]["totalPrice"].integer(), 7000);
  // Three orders are placed by now, but none is paid, so there is neither a membership nor a
  // listed order.
  EXPECT_EQ(Held() + Listed(), 0u);

  // A second pay grants nothing more, and close cannot undo a paid order: one membership and one
  // listed order remain.
  for (const char* step : {"pay", "pay", "close"}) EXPECT_EQ(Tell(step, month)["status"].text(), "paid") << step;
  EXPECT_EQ(Held(), 1u);
  EXPECT_EQ(Listed(), 1u);
  server.shiftClock(31 * 86400);
  EXPECT_EQ(Held(), 0u);
}

TEST_F(Orders, AMembershipIsProlonged) {
  ASSERT_TRUE(buyMembership(server, "g1", "month"));
  ASSERT_TRUE(buyMembership(server, "g1", "quarter"));
  // The days of both purchases add up: the membership still holds after 119 days, which it would
  // not if the quarter had replaced the month.
  server.shiftClock(119 * 86400);
  EXPECT_EQ(Held(), 1u);
  server.shiftClock(121 * 86400);
  EXPECT_EQ(Held(), 0u);
}

TEST_F(Orders, TheRoadGoesOnBehindWhatWasPlayedAsAGuest) {
  const auto grade = [&] { return Ask("qembo/user/get-user")["data"]["grade"].integer(); };
  // Levels 1-1 to 1-5 and 2-1 follow each other without a gap, which makes 6. Without 2-2, neither
  // 2-3 nor 13-1 counts yet.
  for (const auto& [unit, level] : {std::pair{1, 1}, {1, 2}, {1, 3}, {1, 4}, {1, 5}, {2, 1}, {2, 3}, {13, 1}})
    Ask("qembo/user/update-free-trial-unit",
        R"("gradeScore":80,"unit":)" + std::to_string(unit) + R"(,"grade":)" + std::to_string(level));
  EXPECT_EQ(grade(), 0);
  ASSERT_TRUE(buyMembership(server, "g1", "month"));
  EXPECT_EQ(grade(), 6) << "2-2 was left out";
  Ask("qembo/user/update-grade", R"("grade":60)");
  ASSERT_TRUE(buyMembership(server, "g1", "month"));
  // With five levels to a unit, twelve units make 60, so 13-1 is the 61st and now joins on.
  EXPECT_EQ(grade(), 61);
}

TEST_F(Orders, PointsGoWhenTheOrderIsPaid) {
  EarnPoints(200);
  const int before = Points();
  const Value bear = Place("toy_bear_1", withPoints);
  EXPECT_EQ(bear["data"]["order"]["totalPrice"].integer(), 2990);
  // Placing takes no points, so the same points can still be spent on another order before this
  // one is paid.
  EXPECT_EQ(Points(), before);

  const Value puzzle = Place("toy_puzzle_1", withPoints);  // they cover it, so it is paid at once
  EXPECT_EQ(puzzle["data"]["order"]["status"].text(), "paid");
  EXPECT_EQ(Points(), before - 199);
  // The puzzle has used up 199 points meanwhile, so the bear can no longer be paid and only the
  // puzzle is listed.
  EXPECT_EQ(Tell("pay", bear)["code"].integer(), ReplyCode::tooFewPoints);
  EXPECT_EQ(Listed(), 1u);
}

TEST_F(Orders, TheLastPieceIsSoldOnce) {
  // An order that is only placed reserves no stock: the 50 pieces paid for next empty it, and this
  // earlier order then fails at pay.
  const Value late = Place("toy_abacus_1");
  EXPECT_EQ(Tell("pay", Place("toy_abacus_1", R"("skuQuantity":50)"))["status"].text(), "paid");
  EXPECT_EQ(Tell("pay", late)["code"].integer(), ReplyCode::soldOut);
  EXPECT_EQ(Place("toy_abacus_1")["code"].integer(), ReplyCode::soldOut);
}

}  // namespace app::service
