/*
 * Checks which kind of membership results from an order and which from a voice platform. Both
 * parts set the service's prepared answers, ask for the membership anew through the fixture's Ask
 * and compare the highest type. The second part relies on what the first leaves behind.
 */
#include "app/account/PlatformVip.h"

#include "app/account/start_test.h"
#include "app/core/GlobalConfig.h"

namespace app {

struct MembershipKinds : StartTest {
  const QEMBOAuthInfo& Ask() {
    bool isAnswered = false;
    // The callback only marks that an answer came; the player runs on until then, for 10 at most,
    // so that membership() is not read too early.
    QB::Auth->Auth(ID::usrId, [&](bool) { isAnswered = true; });
    EXPECT_TRUE(player->until(10, [&] { return isAnswered; }));
    return membership();
  }
};

TEST_F(MembershipKinds, FollowFromOrdersAndFromVoicePlatforms) {
  using enum QEMBOVipType;
  ASSERT_TRUE(Start(25));
  const struct {
    std::string product, orderType;
    QEMBOVipType highest;
    bool isYearMember;
  } orders[] = {{"qembo", "month_auto", AutoMonth, false}, {"qembo", "quarter@1", Season, false},
                {"qembo", "3year", ThreeYear, true},       {"qembo", "pro_up", ProUp, true},
                {"qembo", "gift", Other, false},           {"qembo-all", "year", LessonAll, true},
                {"qembo-dis", "year", LessonMid, false},   {"extra_course", "year", None, false}};
  // One order at a time is put into the reply, so the highest type can only come from that row.
  for (const auto& order : orders) {
    answers["boss/united/order/unexpired-feepoint-list"] =
        R"({"code":0,"feepointList":[{"code":")" + order.product + R"(","orderType":")" + order.orderType + R"("}]})";
    const QEMBOAuthInfo& held = Ask();
    EXPECT_EQ(held.MaxOrderType(), order.highest) << order.product << ' ' << order.orderType;
    EXPECT_EQ(held.isYearMember(), order.isYearMember) << order.product << ' ' << order.orderType;
  }

  // The last order above, an extra_course, is still the service's answer and counts as None. With
  // both platforms now reporting a member, the channel alone decides the type.
  Preferences::set("zuvireUserInfo", R"({"data":{"isPuzzleVip":true}})");
  answers["ssg/aligenie/get-vip-info"] = R"({"code":0,"data":{"isVip":true}})";
  for (const auto& [channel, type] : {std::pair{ChannelEnum::mobile_qembo, None},
                                      {ChannelEnum::zuvire_mobile, ZuvireVip},
                                      {ChannelEnum::aligenie_mobile, AligenieVip}}) {
    GlobalConfig::Instance()->RuntimeConfig.channel = channel;
    EXPECT_EQ(Ask().MaxOrderType(), type);
  }
}

}  // namespace app
