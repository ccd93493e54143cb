/*
 * Checks the order list from two sides: directly, by adding orders and reading label and open
 * units, and through a simulated server and a robot that drives the app. The first test covers the
 * rules for labels and units. The others cover what sign-in, a cancelled account and an expired
 * membership leave behind. Each test makes its own server and driver, but OrderDataMgr and
 * AppConfig are shared state, so the first test clears the orders before each case.
 */
#include "app/account/OrderDataMgr.h"

#include <gtest/gtest.h>

#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/core/AppConfig.h"
#include "app/core/Driver.h"
#include "app/net/ID.h"
#include "service/Server.h"

namespace app {

TEST(HeldOrders, GiveALabelAndOpenUnits) {
  service::Server server;
  const auto robot = Driver::Make(server);
  robot->start(false);
  struct Case {
    std::vector<QEMBOOrder> held;
    const char* label;
    std::string opened;  // of the units 12, 13, 24 and 25
  };
  // The cases pin the less obvious rules: "year" outranks "month" though it was added later,
  // "3year" opens everything yet is labelled "free", the digits in "ordered21" follow the order of
  // the checks, and an unknown product is held without opening anything.
  for (const Case& one : std::vector<Case>{{{}, "free", "----"},
                                           {{{"qembo", "month"}, {"qembo", "year"}}, "year", "++++"},
                                           {{{"qembo", "3year"}}, "free", "++++"},
                                           {{{"qembo-all", "year"}}, "orderedX", "++++"},
                                           {{{"qembo-bas", "year"}, {"qembo-adv", "year"}}, "ordered13", "+--+"},
                                           {{{"qembo-inc", "year"}, {"qembo-dis", "year"}}, "ordered21", "+++-"},
                                           {{{"extra_course", "year"}}, "free", "----"}}) {
    OrderDataMgr& orders = *OrderDataMgr::Instance();
    orders.ClearOrder();
    // Each order is added twice, and the count below must still equal the number of different
    // orders.
    for (int twice = 0; twice < 2; ++twice)
      for (const QEMBOOrder& order : one.held) orders.AddOrderProduct(order);
    EXPECT_EQ(size_t(orders.OrderCount()), one.held.size());
    EXPECT_EQ(AppConfig::orderStatus, one.label);
    std::string opened;
    // These units lie on both sides of the two borders, 12|13 and 24|25, so a limit shifted by one
    // shows up.
    for (const int unit : {12, 13, 24, 25}) opened += orders.IsOpenUnit(unit) ? '+' : '-';
    EXPECT_EQ(opened, one.opened) << one.label;
  }
}

// The label must follow the account: first the quarter membership given before sign-in, then
// nothing at all once that account is cancelled and another login has run.
TEST(HeldOrders, AreThoseOfTheSignedInUser) {
  service::Server server;
  const auto robot = Driver::Make(server);
  ASSERT_TRUE(robot->line("member quarter")) << robot->why();
  EXPECT_FALSE(membership().isYearMember());
  ASSERT_TRUE(robot->signIn());
  EXPECT_EQ(AppConfig::orderStatus, "quarter@1");
  ASSERT_TRUE(robot->line("member")) << robot->why();
  EXPECT_TRUE(membership().isYearMember());

  bool isAnother = false;
  // The new login starts only when the cancelling has answered. The handlers write to a local
  // variable by reference, so the test has to wait below before it goes out of scope.
  QB::Account->CancleAccount(
      ID::usrId, [&](bool, const std::string&) { LoginModule::Instance()->Login([&] { isAnother = true; }); });
  ASSERT_TRUE(robot->player().until(20, [&] { return isAnother; }));
  EXPECT_EQ(AppConfig::orderStatus, "free");
  EXPECT_EQ(OrderDataMgr::Instance()->OrderCount(), 0);
}

TEST(HeldOrders, LeaveTheirEndBehindAlsoWhereTheServiceKnewItFirst) {
  service::Server server;
  const auto robot = Driver::Make(server);
  ASSERT_TRUE(robot->line("member month")) << robot->why();
  // Taken before the clock moves, for comparison with the date after the next sign-in.
  const DateTime until = membership().expiredDate;
  constexpr int64_t day = 86400;
  // Forty days are more than any month, so the membership has run out by the next sign-in.
  server.shiftClock(40 * day);
  ASSERT_TRUE(robot->signIn());
  EXPECT_FALSE(userIsMember());
  // The user is no member any more, but the end date must remain filled in rather than fall back
  // to zero.
  EXPECT_GT(membership().expiredDate.seconds, 0);
  EXPECT_LT(membership().expiredDate, until);
}

}  // namespace app
