/*
 * Runs the whole start of the app against a service inside the test and looks at what the child
 * and the service get to see. The fixture starts the app and waits for the map, records which
 * paths were asked and with what, and can replace an answer or break a path. The tests go from a
 * plain first start through missing answers to what a returning user finds again. Several start
 * the app more than once, and what the device and the service keep in between is the very thing
 * tested.
 */
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/ChildOnDevice.h"
#include "app/account/start_test.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/data/DataMgr.h"
#include "engine/ui.h"
#include "service/ReplyCode.h"
#include "service/member_test.h"

namespace app {

TEST_F(StartTest, AGuestReachesTheMapWhileTheBarMoves) {
  // Begin() is used here instead of Start(), so that the test itself can watch the bar while the
  // steps run.
  Begin();
  float bar = 0;
  ASSERT_TRUE(player->until(2, [&] {
    const Ref<Node> filled = player->see("bar/filled");
    // Once the loading page has gone there is no bar to read; the last value then stands in, and
    // the comparison still holds.
    const float now = filled ? filled->has<Picture>()->filled : bar;
    EXPECT_GE(now, bar);
    bar = now;
    return IsOnMap();
  })) << player->screen();
  // Exactly 1, since StartUp() sets `shown` to 1 before it opens the first page.
  EXPECT_EQ(bar, 1);
  EXPECT_FALSE(ID::usrId.empty());
  EXPECT_TRUE(DataMgr::Instance()->isGuestModule);
  EXPECT_FALSE(userIsMember());
  EXPECT_EQ(QB::Account->GetUserInfo().nickname, "小朋友");
  for (const std::string& line : errors()) ADD_FAILURE() << line;
}

TEST_F(StartTest, NoAnswerKeepsTheChildFromTheMap) {
  int tries = 0;
  WebConnector::ShowNoNetwork = [&] {  // a child that tries again at once
    ++tries;
    // The token is mended at the first complaint, so its case tests that a retry gets through, not
    // that the start can do without it.
    if (broken == "isg/token") Break("", None);  // without any token, trying again is all that one can do
    WebConnector::Retry({});
  };
  ASSERT_TRUE(Start(2));
  // The undisturbed start tells which paths there are; the copy keeps that list while the loop
  // starts the app again and again.
  const std::vector<std::string> all = paths;
  // Guards the loop below: with an empty list it would pass without testing anything.
  EXPECT_GT(all.size(), 15u);
  for (const std::string& path : all) {
    Break(path, Late);
    // Held for ever, the columns take up all connections to the service, and each stage waits its full time.
    EXPECT_TRUE(Start(path == "gsg/page/details" ? 45 : 25)) << path << "\n" << player->screen();
  }
  // Two targets with four faults make eight starts, first with the token broken alone and then
  // with everything broken.
  for (const std::string path : {"isg/token", "all"})
    for (const Fault how : {Lost, Senseless, Empty, Refused}) {
      // Counted afresh for each start. The limit below is two complaints per known path, so 20
      // paths would allow 40; more would mean that the app keeps asking in circles.
      tries = 0;
      Break(path, how);
      EXPECT_TRUE(Start(25)) << path << ", fault " << how << "\n" << player->screen();
      EXPECT_LE(tries, int(2 * all.size())) << path << ", fault " << how;
    }
  for (const std::string& line : errors()) ADD_FAILURE() << line;
  // The handler refers to `tries`, which ends with this test.
  WebConnector::ShowNoNetwork = {};
}

TEST_F(StartTest, TheLoginDescribesTheDeviceAndLearnsTheCity) {
  answers["qembo/user/login"] = R"({"code":0,"data":{"userId":"g1","cityCode":"130100"}})";
  // Without this an address learned by an earlier start could be sent along, and the check for a
  // login without `ip` would fail.
  WebTool::Ip.clear();
  ASSERT_TRUE(Start(2));
  Value login;
  ASSERT_TRUE(parseJson(asked["qembo/user/login"], login));
  EXPECT_EQ(login["deviceType"].text(), "mb.android");
  EXPECT_EQ(login["macAddress"].text(), ID::deviceCode);
  EXPECT_EQ(login["appVersion"].text(), GlobalConfig::Instance()->VersionCode());
  for (const char* told : {"deviceCode", "osVersion"}) EXPECT_FALSE(login[told].text().empty()) << told;
  EXPECT_FALSE(login["ip"]) << "only a login's reply tells it";
  Value device;
  ASSERT_TRUE(parseJson(asked["isg/log/device-startup"], device));
  for (const char* told : {"brand", "model", "sdkVersionName", "packageName", "resolution"})
    EXPECT_FALSE(device[told].text().empty()) << told;
  // Comes from the reply above by way of TakeRecord(), which would have put "000000" for an empty
  // city.
  EXPECT_EQ(AppConfig::city, "130100");
  EXPECT_EQ(AppConfig::apkVersion, PathNetJsonMgr::Instance()->GetApkVersion(ChannelEnum::mobile_qembo));
}

TEST_F(StartTest, AServicePutBackToAnOlderCopyLearnsWhoseAccountWasClosed) {
  // Asks the service directly, past the app, so the code shows what the service itself thinks of
  // that user.
  const auto codeFor = [this](const std::string& child) {
    return jsonOf(service.answer("ssg/integral/get-integral", R"({"userId":")" + child + "\"}"))["code"].integer();
  };
  ASSERT_TRUE(Start(2));
  const std::string child = ID::usrId, ofEachService = "g1";
  // Both ids are closed on the device alone. The next start has to pass on the first, which this
  // service gave to the child, and must leave `g1` open.
  for (const std::string& closed : {child, ofEachService}) forgetOnDevice(closed);  // the service was not told
  EXPECT_EQ(codeFor(child), ReplyCode::ok);
  ASSERT_TRUE(Start(2));
  EXPECT_NE(ID::usrId, child);
  EXPECT_EQ(codeFor(child), ReplyCode::noSuchUser);
  EXPECT_EQ(codeFor(ofEachService), ReplyCode::ok) << "it may be another child";
}

TEST_F(StartTest, WhatAUserHasIsThereAfterTheStart) {
  ASSERT_TRUE(Start(2));
  const std::string child = ID::usrId;
  EXPECT_FALSE(QB::Auth->GetAuthInfo(child).isOrdered());
  // Kept for the logins below, which tie the accounts to this same device.
  const std::string device = ID::deviceCode;
  service.answer("qembo/stage/update-stage-score",
                 R"({"userId":")" + child +
                     R"(","stageCode":"7","stageType":"Judge","stageTime":31,"correctCount":3,"stageScore":92})");
  service.answer("qembo/user/update-grade", R"({"userId":")" + child + R"(","grade":7})");
  answers["qembo/whiteitem/user-trial-status"] =
      R"({"code":0,"data":{"status":"1","expireTime":"2099-01-01 00:00:00"}})";
  ASSERT_TRUE(Start(2));
  // The list counts from 0, so stage 7 lies at index 6; it is the second level of unit 2.
  const ScoresStatis& level = DataMgr::Instance()->Player.scoresStatisList[6];
  EXPECT_EQ(level.unit, 2);
  EXPECT_EQ(level.level, 2);
  EXPECT_EQ(level.score, 92);
  EXPECT_EQ(QB::Account->GetUserInfo().currentUnit(), 2);
  // A running trial opens the content but does not count as a purchase, and it belongs to this
  // child alone.
  EXPECT_TRUE(QB::Auth->GetAuthInfo(child).isOrdered());
  EXPECT_FALSE(QB::Auth->GetAuthInfo(child).isPayOrder());
  EXPECT_TRUE(QB::Auth->EqualAuth(QEMBOVipType::Experience));
  EXPECT_FALSE(QB::Auth->GetAuthInfo("g2").isOrdered());

  ASSERT_TRUE(buyMembership(service, child, "year"));
  service.answer("acc/user/login",
                 R"({"thirdType":"phone","thirdId":"1","uid":")" + child + R"(","deviceCode":")" + device + "\"}");
  service.answer("acc/user/login",
                 R"({"thirdType":"wx","thirdId":"w1","uid":")" + child + R"(","deviceCode":")" + device + "\"}");
  Break("qembo/whiteitem/user-trial-status", Late);  // takes nothing from a member
  // The longer limit leaves time for the stage that waits for the held answer.
  ASSERT_TRUE(Start(25));
  Break("", None);
  EXPECT_EQ(QB::Auth->GetAuthInfo(child).MaxOrderType(), QEMBOVipType::Year);
  EXPECT_EQ(QB::Auth->GetAuthInfo(child).OrderType(), "year");
  // A year's membership with a few days of slack.
  EXPECT_GT(QB::Auth->GetAuthInfo(child).expiredDate, DateTime::Now().AddDays(360));
  EXPECT_EQ(ID::usrId, child);
  EXPECT_FALSE(DataMgr::Instance()->isGuestModule);
  EXPECT_TRUE(DataMgr::Instance()->isBindWeChat);
  // Telephone and WeChat are both bound by now, and WeChat is the one reported.
  EXPECT_EQ(DataMgr::Instance()->GetBindType(), BindType::WX);
  EXPECT_EQ(DataMgr::Instance()->Player.wechatId, "w1");

  QB::Auth->Auth("g2", {});  // as if that user had left before the answer came
  player->run(0.3);
  EXPECT_TRUE(QB::Auth->GetAuthInfo(child).isOrdered());

  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::test_mobile;  // what the tester pretends counts
  QB::Auth->Auth(child, {});
  player->run(9);
  // None of the answers from here on matches the service, where the child has a year's membership
  // and two bound accounts. They come from the tester's settings, which this channel puts in their
  // place.
  EXPECT_TRUE(QB::Auth->EqualAuth(QEMBOVipType::Month));
  std::string user;
  QB::Account->GetUserId(device, [&](const std::string& id) { user = id; });
  EXPECT_EQ(user, "123");
  QB::Account->GetBindList(child, {});
  player->run(1);
  EXPECT_FALSE(QB::Account->GetBindInfo().IsBindThird());
}

}  // namespace app
