// Nothing that a child has earned is lost or counted twice, whatever breaks.
#include <httplib.h>

#include <thread>

#include "app/account/AppManager.h"
#include "app/content/course_test.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/net/Outbox.h"
#include "service/member_test.h"
#include "service/own_test.h"

namespace app {

using service::Fault;

struct Earnings : CourseTest {
  Value Ask(const std::string& path) { return service::askAs(server, ID::usrId, path); }
  int Coins() { return int(Ask("ssg/integral/get-integral")["data"]["count"].integer()); }
  void FinishFirstUnit(int score = 87) {  // a member's last game of it ends
    BecomeMember();
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
    GameBasePanel& game = world->canvas().find("BaseLayer")->add("game").add<GameBasePanel>();
    game.Init(1, 5);
    game.gameType = GamePrimaryType::PassLevel;
    game.score = score;
    game.GameOverSendScore();
    ASSERT_TRUE(player->until(1, [] { return !Outbox::Instance()->IsEmpty(); }));
  }
  static constexpr int coins = 80 + 300;  // for the game and, before any page tells of it, for the unit
  static void ExpectFirstUnit() {
    EXPECT_EQ(QB::Stage->GetUnitStars(1), 1);
    EXPECT_EQ(QB::Account->GetUserInfo().grade, 5);
    EXPECT_EQ(QB::Stage->GetUnLockUnitToday(ID::usrId), 1);
    EXPECT_EQ(DataMgr::Instance()->Player.giftList.size(), 1u);
  }
};

struct EarningsUnder : Earnings, testing::WithParamInterface<Fault> {};

TEST_P(EarningsUnder, ArriveOnceAfterARestart) {
  server.set(GetParam());
  FinishFirstUnit();
  player->run(0.3);
  EXPECT_FALSE(Outbox::Instance()->IsEmpty());
  server.set(Fault::None);
  Restart();
  Restart();
  EXPECT_TRUE(Outbox::Instance()->IsEmpty());
  ExpectFirstUnit();
  EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, coins);
}
INSTANTIATE_TEST_SUITE_P(Faults, EarningsUnder,
                         testing::Values(Fault::Broken, Fault::Error, Fault::Full, Fault::Silent));

TEST_F(Earnings, AreOnTheDiskInTheNextFrameAndArriveWhenTheServiceIsBack) {
  int panels = 0;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  server.stop();
  FinishFirstUnit();
  world->frame(0.01);
  std::string kept;
  Files::read(Files::dataPath() + "/outbox.json", kept);
  EXPECT_NE(kept.find("coins_80"), kept.npos);
  player->run(5);
  server.start();
  EXPECT_TRUE(player->until(40, [] { return QB::Account->GetUserInfo().coinsNum == coins; }));
  EXPECT_EQ(panels, 0);
}

TEST_F(Earnings, AreTheSameAndToldTheSameWithoutTheNetwork) {
  BecomeMember();
  for (int level = 1; level <= 4; ++level) QB::Stage->UpdateStageScore(ID::usrId, Score(1, level, 100), {});
  player->run(0.3);
  server.stop();
  FinishFirstUnit(100);
  QB::Stage->UpdateUnitMaxScore(ID::usrId, 1, {});
  EXPECT_EQ(QB::Stage->GetUnitScore(1).star(), 3);
  EXPECT_EQ(QB::Stage->GetUnitLatestScore(1).totalScore, 500);
  server.start();
  Restart();
  EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, 100 + 550);
}

TEST_F(Earnings, OutlastAnotherProgramAtTheServicesAddress) {
  int expected = 0;
  for (const char* answer : {"{}", R"({"code":404})"}) {
    server.stop();
    httplib::Server other;
    other.Post("/.*", [=](const httplib::Request&, httplib::Response& to) { to.set_content(answer, "text/plain"); });
    other.set_socket_options([yes = 1](int made) { setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes); });
    ASSERT_TRUE(other.bind_to_port("127.0.0.1", server.port()));
    std::thread listening([&] { other.listen_after_bind(); });
    QB::Account->AddUserCoins(ID::usrId, 100, "", {});
    player->run(1);
    other.stop();
    listening.join();
    server.start();
    Restart();
    EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, expected += 100) << answer;
  }
}

TEST_F(Earnings, APrizeBringsAlongThoseBeforeIt) {
  DataMgr::Instance()->Player.giftList = {61, 62};
  server.stop();
  FinishFirstUnit();
  std::string gifts;
  for (const auto& waiting : Outbox::Waiting(WebMgr::UpdateAchievement)) gifts += waiting.giftId;
  EXPECT_TRUE(gifts.starts_with("61,62,") && gifts.size() > 6) << gifts;
}

TEST_F(Earnings, CountWhileTheServiceCannotTakeThem) {
  server.set(Fault::Full);
  FinishFirstUnit();
  for (int level = 1; level <= 2; ++level) QB::Stage->UpdateFreeStageScore(ID::usrId, Score(2, level, 80), {});
  player->run(0.3);
  Restart();
  ExpectFirstUnit();
  QB::Stage->GetFreeUnitList(ID::usrId, QEMBOAgeGroup::Low, {});
  player->run(0.3);
  EXPECT_EQ(QB::Account->GetUserInfo().freeGrade(), 2);
  EXPECT_EQ(QB::Stage->GetUnitStars(2), 2) << "the map shows what was played in the free trial";
}

TEST_F(Earnings, YesterdaysTaskDoesNotFinishTodays) {
  server.stop();
  QB::Stage->SetDayTaskFinish(ID::usrId);
  player->run(0.3);
  DateTime::SetNow(DateTime::Now().AddDays(1));
  server.start();
  Restart();
  EXPECT_EQ(QB::Account->GetUserInfo().isFinishDayTask, 0);
}

TEST_F(Earnings, APurchaseWhoseReplyWasLostIsPaidOnce) {
  QB::Account->AddUserCoins(ID::usrId, 100, "", {});
  player->run(0.3);
  std::vector<bool> paid;
  const auto buy = [&] {
    QB::Account->UseUserCoins(ID::usrId, 30, [&](bool isPaid) { paid.push_back(isPaid); });
    player->run(0.3);
  };
  WebConnector::ShowNoNetwork = [] {};
  server.set(Fault::Broken);
  buy();
  server.set(Fault::None);
  WebConnector::Retry({});
  player->run(0.3);
  EXPECT_EQ(Coins(), 70);

  server.set(Fault::Error);
  buy();
  server.set(Fault::None);
  buy();  // pressed again, as it seemed to have failed
  EXPECT_EQ(Coins(), 40);
  buy();
  EXPECT_EQ(Coins(), 10);
  EXPECT_EQ(paid, (std::vector{true, false, true, true}));
}

TEST_F(Earnings, OnlyAnAnswerOrItsEndTakesAMembershipAway) {
  const auto isMember = [&] {
    QB::Auth->Auth(ID::usrId, {});
    player->run(0.3);
    return userIsMember();
  };
  DateTime::SetNow(DateTime{std::time(nullptr)});  // as the service counts
  buyMembership(server, ID::usrId, "month");
  ASSERT_TRUE(isMember());
  server.set(Fault::Error);
  EXPECT_TRUE(isMember());
  DateTime::SetNow(DateTime::Now().AddDays(40));
  EXPECT_FALSE(isMember());
  server.set(Fault::None);
  ASSERT_TRUE(isMember());
  server.shiftClock(40 * 86400);
  EXPECT_FALSE(isMember());
}

TEST_F(Earnings, StayWithTheirUserAlsoWhenThePreferencesAreDamaged) {
  const std::string first = ID::usrId;
  FinishFirstUnit();
  server.answer("qembo/user/update-winning-probability", R"({"userId":")" + first + R"(","winning":true})");
  player->run(0.3);
  Preferences::save();
  Files::write(Files::dataPath() + "/preferences.json", "{\"DeviceCo");
  Restart();
  EXPECT_EQ(ID::usrId, first);
  ExpectFirstUnit();
  EXPECT_EQ(DataMgr::Instance()->Player.winningStreak, 1);

  player->run(11);
  server.answer("user/login",
                R"({"thirdType":"wx","thirdId":"w","uid":"other","deviceCode":")" + ID::deviceCode + "\"}");
  LoginModule::Instance()->Login();
  player->run(1);
  ASSERT_EQ(ID::usrId, "other");
  EXPECT_TRUE(DataMgr::Instance()->Player.giftList.empty());
  EXPECT_EQ(DataMgr::Instance()->Player.winningStreak, 0);
  EXPECT_GE(QB::App->GetOnLineDuration(first), 10);
  EXPECT_LT(QB::App->GetOnLineDuration("other"), 10);
}

}  // namespace app
