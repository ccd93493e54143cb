// Needs: order
#include "app/account/AccountManager.h"
#include "app/games/units601-603/BirdFlock.h"
#include "app/indie/IndiePlay_test.h"
#include "app/order/parent_test.h"

namespace app {
namespace {

// The nearest height to the next catch that no red bird is about to cross.
float heightToKeep(const Child& child, Vec leader) {
  constexpr float lookAhead = 330, clear = 100;
  std::vector<float> dangers;
  // Without a catch ahead the wanted height stays 0.
  Vec wanted = {HUGE_VALF, 0};
  for (const Node* bird : child.node("EnemyBirds").children()) {
    const Vec place = Child::placeOf(*bird);
    const float ahead = place.x - leader.x;
    // Birds up to 70 behind the leader still count, as they may overlap the flock in passing.
    if (bird->find("Danger")->active() && ahead > -70 && ahead < lookAhead) dangers.push_back(place.y);
    if (!bird->find("Danger")->active() && ahead > 0 && place.x < wanted.x) wanted = place;
  }
  float best = leader.y, least = HUGE_VALF;
  for (float height = -240; height <= 280; height += 10) {
    // With a danger near, the way from the leader's present height counts double, so a close gap
    // is preferred to a distant catch.
    float cost = std::abs(height - wanted.y) + std::abs(height - leader.y) * (dangers.empty() ? 0 : 2);
    // A height 40 away from a danger costs 100 * (100 - 40) = 6000 more, far above what the
    // distances can add up to. From 100 away on, a danger costs nothing.
    for (const float danger : dangers) cost += 100 * std::max(clear - std::abs(height - danger), 0.f);
    // Of two heights with equal cost the lower one stays, since it was tried first.
    if (cost >= least) continue;
    least = cost;
    best = height;
  }
  return best;
}

}  // namespace

PLAYER(T603L3) {
  // The wheel and the page after it both have a button of this name, so two turns lead through
  // them.
  if (child.see("StartBtn")) {
    child.wait(0.6);
    return child.press(*child.see("StartBtn"));
  }
  // The crown is worn by the leader, so its parent is the bird to steer.
  const Ref<Node> crown = child.see("Crown");
  if (!crown) return child.wait(0.1);
  const Vec leader = Child::placeOf(*crown->parent());
  // The first flap is made in any case, to start the flight. A player who is to lose makes no more
  // and sinks. Otherwise, with 50 as the height to keep, a flap comes below 26.
  const bool flaps = child.see("Tips") || (child.rightly() && leader.y < heightToKeep(child, leader) - 24);
  if (flaps) child.steer(child.byRemote ? Key::Up : Key::Enter);
  child.wait(0.1);
}

namespace {

struct Flight : IndiePlay {
  explicit Flight(int level = 1, uint64_t seed = 1) : IndiePlay("T603L3", seed) {
    // Once on the wheel, once on the page with the bird won. That bird is then replaced by one of
    // the level the test asks for.
    press("StartBtn");
    press("StartBtn");
    flock.ClearBird();
    flock.SetStartBird(level);
  }
  // Hands the birds to the flock as if they had touched the leader, without waiting for them to
  // fly in. The leader is looked up for each bird, as the one before may have changed it, and
  // there must be one.
  void meet(std::initializer_list<int> levels) {
    for (const int level : levels)
      flock.TriggerBird(BirdT603L3::GetBirds(*flock.pool, level, game->node("EnemyBirds")), *flock.mainBird);
  }
  void take(const char* prop) {
    flock.TriggerProp(*flock.pool->GetGo(prop, flock.effects), prop == std::string("ShieldProp"));
  }
  std::vector<int> levelsInFlock() const {
    std::vector<int> levels;
    for (const auto& bird : flock.birds) levels.push_back(bird->level);
    return levels;
  }
  // Initialised after the base has built the game and before the constructor's body, which already
  // uses it.
  BirdGroupT603L3& flock = game->node("UserBirdGroup").get<BirdGroupT603L3>();
};

TEST(T603L3, DrawsKeepToTheirTables) {
  using namespace flight;
  // The chance is passed in, so the tables are tested without a random draw: for leader level 6,
  // 0.95 gives level 5 and 0.99 gives 6.
  EXPECT_EQ(GetRandomBirdLevel(6, 0.95f), 5);
  EXPECT_EQ(GetRandomBirdLevel(6, 0.99f), 6);
  EXPECT_EQ(GetEnemyGroupLevel(14, 0.8f), 16);
  EXPECT_EQ(GetRandomLevel(0.45f).level, 2);
  EXPECT_EQ(GetRandomLevel(0.99f).angle, 135);
  EXPECT_EQ(GetNeedAddBirdList(50, {2, 0, 0}), Middle);
  EXPECT_EQ(GetNeedAddBirdList(50, {1, 0, 0}), Upper);
}

TEST(T603L3, ThreesMergeInAChainButNotFromLevelFourteenOn) {
  Flight play(3);
  play.meet({3, 2, 2, 1, 1});
  EXPECT_EQ(play.levelsInFlock(), (std::vector{3, 3, 2, 2, 1, 1}));
  // The third 1 makes a third 2, that a third 3, and that a single 4.
  play.meet({1});
  EXPECT_EQ(play.levelsInFlock(), std::vector{4});
  EXPECT_EQ(play.flock.maxBirdType, 4);

  play.flock.ClearBird();
  play.flock.SetStartBird(14);
  play.meet({14, 14, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4});
  // The three birds of level 14 stay apart: one at the start and twelve met make 13.
  EXPECT_EQ(play.flock.birds.size(), 13u);
  play.playFor(1, true);
  play.shoot("T603L3-flock");
}

TEST(T603L3, AHigherBirdTakesTheLeaderUnlessTheFlockIsProtected) {
  Flight play(3);
  play.meet({1, 2});
  play.take("ShieldProp");
  play.meet({4});
  EXPECT_EQ(play.levelsInFlock(), (std::vector{3, 1, 2}));
  // The shield was used up by the first 4, so this one takes the leader. Of the remaining 1 and 2
  // the higher leads, though it is not first in the list.
  play.meet({4});
  EXPECT_EQ(play.flock.GetMainBirdLevel(), 2);
  play.take("SpeedUpProp");
  // Two in a row, because the speed-up protects against more than one bird.
  play.meet({9, 9});
  EXPECT_EQ(play.levelsInFlock(), (std::vector{1, 2}));
}

TEST(T603L3, NobodyIsSafeUnderTheCeiling) {
  constexpr int halfAnHour = 1800;  // seconds
  for (const uint64_t seed : {1, 2, 3}) {
    Flight play(1, seed);
    int taps = 0;
    for (; play.records.empty() || !play.records.back().showReport; ++taps) {
      // One tap each 0.9 seconds, so the limit is reached after some 27 minutes of flight.
      ASSERT_LT(taps, halfAnHour);
      play.press(Key::Up);
      play.run(0.9);
    }
    EXPECT_GT(taps, 10);
  }
}

TEST(T603L3, ARocketBreaksAShieldAndWithoutOneEndsTheFlight) {
  Flight play;
  const auto fireAtTheLeader = [&] {
    // Holds the bird up and, the first time, starts the flight. Before that, step does not move
    // the rocket.
    play.press(Key::Up);
    play.flock.pool->GetGo("Rocket", play.game->node("OtherInstance"))
        ->setWorldPosition(play.flock.mainBird->node().frame().out({300, 0}));
    play.run(0.5);
  };
  play.take("ShieldProp");
  fireAtTheLeader();
  ASSERT_TRUE(play.flock.mainBird && !play.flock.isShield);
  fireAtTheLeader();
  EXPECT_FALSE(play.flock.mainBird);
}

TEST(T603L3, ASecondShieldHasItsOwnTime) {
  Flight play;
  play.take("ShieldProp");
  play.run(2);
  play.take("ShieldProp");
  // The second shield is now 2.9 seconds old and the first would be 4.9. If the first one's end
  // still counted, the flock would be bare here; 0.2 seconds later the second has run out too.
  play.run(2.9);
  EXPECT_TRUE(play.flock.isShield);
  play.run(0.2);
  EXPECT_FALSE(play.flock.isShield);
}

TEST(T603L3, WhoLeavesLeavesALastRecordEvenFromTheWheel) {
  for (const bool flies : {false, true}) {
    IndiePlay play("T603L3");
    if (flies) {
      play.press("StartBtn");
      play.press("StartBtn");
      play.press(Key::Up);
      play.run(0.5);
    }
    EXPECT_TRUE(play.game->OnGameQuit());
    // OnGameQuit sends its record in the next frame, so the game has to run on for a moment.
    play.run(0.1);
    ASSERT_EQ(play.records.size(), 1u);
    EXPECT_EQ(std::tuple(play.records[0].showReport, play.records[0].level, play.records[0].distance > 0),
              std::tuple(true, 1, flies));
  }
}

TEST(T603L3, APauseBeforeTheFirstFlapLeavesTheBirdHovering) {
  Flight play;
  play.game->SetPause(true);
  play.run(0.5);
  play.game->SetPause(false);
  play.run(5);
  EXPECT_EQ(play.flock.mainBird->node().position.y, 0);
}

TEST(T603L3, CatchesBringRocketsAndPropsAndEachHundredMetresARecord) {
  Flight play(8);
  // The twelfth catch brings the shield. At level 8 the chance of a rocket grows from 0.1 by 0.13
  // a catch and passes 1 at the seventh, so a warning is certain. The merges end at level 6 and
  // leave the highest level at 8.
  play.meet({1, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6});
  play.run(0.6);
  RecycleGoPool& pool = play.game->node("RecycleGoPool").get<RecycleGoPool>();
  EXPECT_FALSE(pool.GetShowGos("RocketWarning").empty() || pool.GetShowGos("ShieldProp").empty());
  play.shoot("T603L3-warning");
  play.take("SpeedUpProp");
  play.playFor(4.4, true);
  play.shoot("T603L3-fast");
  ASSERT_EQ(play.records.size(), 1u);
  // Whole division: 100 to 104 metres give 20, so the record was made just after the first
  // hundred.
  EXPECT_EQ(std::tuple(play.records[0].showReport, play.records[0].level, play.records[0].distance / 5),
            std::tuple(false, 8, 20));
}

TEST(T603L3, TheWheelWaitsForItsPrice) {
  IndiePlay play("T603L3");
  play.run(1);
  play.tap("LotteryBtn");
  play.run(4);
  EXPECT_TRUE(play.see("LotteryView") && !play.see("CoinPopOrderView"));
}

class T603L3Wheel : public ParentTest {
 protected:
  int coinsShown() { return std::stoi(Child::text(*World::current().find("UserCoinValue"))); }
  void shoot(const std::string& name) {
    // Runs with or without a folder for pictures, so the test takes the same course either way.
    parent().run(0.6);
    if (const char* folder = getenv("SHOTS"))
      Screen::save(robot.world(), std::string(folder) + "/T603L3-" + name + ".png");
  }
};

TEST_F(T603L3Wheel, ASpinIsPaidOnceAndARefusedOneNotAtAll) {
  QB::Account->UpdateUserCoins(0);
  QB::Account->AddUserCoins(ID::usrId, 30, "礼物", {});
  ASSERT_TRUE(robot.line("game T603L3") && Sees("LotteryView"));
  const int coins = int(Ask("qembo/user/login")["data"]["coinsNum"].integer());
  // The number shown is set to what the service has, so the two agree before the spin.
  QB::Account->UpdateUserCoins(coins);
  ASSERT_GE(coins, 20);
  shoot("wheel");
  ASSERT_TRUE(robot.line("service error") && Taps({"LotteryBtn"}) && Sees("服务没有回应"));
  ASSERT_TRUE(robot.line("service start") && Taps({"btn_confirm", "LotteryBtn"}));
  // A second tap while the wheel turns must not cost again; the coins are compared further down.
  parent().tap("LotteryBtn");
  parent().press(Key::Escape);  // the wheel stands still behind the question
  ASSERT_TRUE(Sees("要离开游戏吗"));
  parent().run(5);
  EXPECT_FALSE(parent().see("CongratulationView"));
  ASSERT_TRUE(Taps({"btn_cancel"}) && Sees("CongratulationView"));
  EXPECT_EQ(coinsShown(), coins - 20);
  shoot("won");
  ASSERT_TRUE(Taps({"StartBtn", "FlyBtn", "CloseBtn", "btn_confirm"}) && Sees("飞行距离:"));

  // Spends the rest at the service, so that it will refuse the next spin although 25 coins are
  // shown.
  if (coins > 20) QB::Account->UseUserCoins(ID::usrId, coins - 20, {});
  ASSERT_TRUE(robot.line("member") && Taps({"retryBtn"}) && Sees("LotteryView"));
  QB::Account->UpdateUserCoins(25);  // more than the service knows of
  ASSERT_TRUE(Taps({"LotteryBtn"}) && Sees("CoinPopTaskView"));
  EXPECT_EQ(coinsShown(), 25);
  shoot("coins");
  ASSERT_TRUE(Taps({"GoTaskBtn"}) && IsOn(UIPanelType::Task));
  EXPECT_EQ(Time::scale, 1);
  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"GoLotteryBtn"}) && IsOn(UIPanelType::Lottery));
  shoot("lottery");
  // The first Escape leaves the lottery page, the second closes the view behind it. One more would
  // ask about leaving.
  for (int page = 0; page < 2; ++page) {
    parent().run(0.5);
    parent().press(Key::Escape);
  }
  parent().run(0.5);
  EXPECT_TRUE(parent().see("LotteryView") && !parent().see("CoinPopTaskView") && !parent().see("要离开游戏吗"));
}

TEST_F(T603L3Wheel, AGuestWithoutCoinsIsLedToTheOrderPageAndBack) {
  ASSERT_TRUE(robot.line("game T603L3") && Sees("LotteryView"));
  QB::Account->UpdateUserCoins(0);
  ASSERT_TRUE(Taps({"LotteryBtn"}) && Sees("CoinPopOrderView"));
  shoot("order");
  ASSERT_TRUE(Taps({"OrderBtn"}) && IsOn(UIPanelType::Order));
  EXPECT_EQ(Time::scale, 1);
  UIManager::Instance()->PopPanel(true);
  // The order view closed itself before its page opened, so the wheel answers at once, and this
  // button works without coins.
  EXPECT_TRUE(Taps({"StartBtn"}) && Sees("CongratulationView"));
}

}  // namespace
}  // namespace app
