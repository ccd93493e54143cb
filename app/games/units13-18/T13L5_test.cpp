#include "app/games/units13-18/GuidedGame_test.h"
#include "app/games/units13-18/RingRoad.h"
#include "app/gameshell/Hand_test.h"

namespace app {

constexpr float braking = 26;  // so far the car rolls on

// Holds Right until the car will roll to a stop there.
static void driveTo(Child& child, float x) {
  while (child.node("daoche_spine").position.x < x - braking) {
    const Vec key = Child::placeOf(child.node("Right"));
    const auto hold = [&](bool isDown) {
      if (child.byRemote) Input::key(Key::Right, isDown);
      else Input::finger(0, isDown, key);
    };
    hold(true);
    child.player.until(8, [&] { return child.node("daoche_spine").position.x >= x - braking; });
    hold(false);
    child.wait(0.35);
    child.waitForControl();
  }
}

PLAYER(T13L5) {
  child.waitForControl();
  const bool parksWell = child.rightly();
  for (const char* name : {"che_7", "che_8", "che_9", "che_10", "che_11"}) {
    if (bool(child.see(name)) == parksWell) continue;
    driveTo(child, child.node(name).position.x);
    break;
  }
  child.steer(Key::Enter);
  child.wait(1);
}

TEST(T13L5, CountsOneCrashAnAttempt) {
  GamePlayer play("T13L5");
  Child child(play);
  child.waitForControl();
  play.press(Key::Enter);  // no bay lies beside the start
  play.run(1);
  EXPECT_EQ(child.node("daoche_spine").position, RingRoadCar::startPlace);
  driveTo(child, -128);  // between two bays
  play.press(Key::Enter);
  play.run(6);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(child.node("daoche_spine").position, RingRoadCar::startPlace);
}

TEST(T13L5, TheTrafficComesOnBothRoadsAndOnlyWhoStandsInItsWayIsWarned) {
  std::set<bool> comesFromAbove;
  for (uint64_t seed = 1; seed <= 8; ++seed) {
    GamePlayer play("T13L5", {.pkIndex = 3, .seed = seed});
    Child child(play);
    child.waitForControl();
    const std::vector<Node*>& traffic = child.node("traffic").children();
    EXPECT_TRUE(play.until(5.2, [&] { return !traffic.empty(); }));
    const bool isAbove = traffic.front()->position.y > 0;
    EXPECT_EQ(play.heard("后面有车，快开！"), !isAbove);
    comesFromAbove.insert(isAbove);
    play.run(4);
    EXPECT_EQ(play.over(), !isAbove);
  }
  EXPECT_EQ(comesFromAbove.size(), 2u);
}

TEST(T13L5, TheHandShowsWhoStandsInTheTrafficsWayHowToGetOutOfIt) {
  GamePlayer play("T13L5", {.listens = true});
  Child child(play);
  Copycat copycat(play);
  const auto pressed = [&] {
    const Node* key = Input::hit(copycat.tip());
    while (key && !key->has<Touch>()) key = key->parent();
    return key ? key->name() : "";
  };
  child.waitForControl();
  play.run(40);
  driveTo(child, child.node("quyu").position.x);
  play.run(40);
  ASSERT_EQ(play.game->errorCount, 0) << "in the first round it may stand and think";
  child.answer(true);
  child.waitForControl();
  driveTo(child, RingRoadCar::startPlace.x + 60);
  ASSERT_TRUE(play.until(60, [&] { return play.heard("后面有车，快开！"); }));
  ASSERT_TRUE(copycat.waitForHand(1));
  EXPECT_EQ(pressed(), "Right");
}

TEST(T13L5, OnlyTheFirstRoundMarksTheBaysAndInAllTheKeyIsBrightOnlyWhereTheCarFits) {
  for (const int round : {1, 2, 3}) {
    GamePlayer play("T13L5", {.pkIndex = round});
    Child child(play);
    child.waitForControl();
    const Node& key = child.node("Attack");
    EXPECT_LT(key.alpha, 1);  // nothing can be done with it at the start
    EXPECT_EQ(bool(child.see("quyu")), round == 1);
    const float freeBay = child.node("quyu").position.x;
    driveTo(child, freeBay - 76);  // between two bays
    EXPECT_LT(key.alpha, 1);
    driveTo(child, freeBay);
    EXPECT_EQ(key.alpha, 1);
  }
}

TEST(T13L5, SpeedThatACrashLeavesRollsTheCarOnAtItsNextStart) {
  GamePlayer play("T13L5");
  Child child(play);
  child.waitForControl();
  Input::key(Key::Right, true);
  play.until(8, [&] { return child.node("daoche_spine").position.x > -128; });
  play.press(Key::Enter);
  play.run(1);
  Input::key(Key::Right, false);
  play.run(1);
  child.waitForControl();
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
  const float rolled = child.node("daoche_spine").position.x - RingRoadCar::startPlace.x;
  EXPECT_NEAR(rolled, braking, 2);
}

TEST(T13L5, ParksFromTheUpperRoadToo) {
  GamePlayer play("T13L5", {.pkIndex = 1});
  Child child(play);
  child.waitForControl();
  const Vec& car = child.node("daoche_spine").position;
  const auto drive = [&](Key key, const std::function<bool()>& isThere) {
    Input::key(key, true);
    play.until(12, isThere);
    Input::key(key, false);
  };
  drive(Key::Right, [&] { return car.x > 520; });
  drive(Key::Up, [&] { return car.y > 240; });
  drive(Key::Left, [&] { return car.x < child.node("quyu2").position.x + braking; });
  play.run(0.35);
  play.press(Key::Enter);
  play.run(8);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

TEST(T13L5, TheCarKeepsToItsRing) {
  RingRoadCar car;
  const auto drive = [&](std::optional<Way> way, int hundredths) {
    for (int i = 0; i < hundredths; ++i) {
      car.Pass(0.01f);
      car.Drive(way, 0.01f);
    }
  };
  drive(Way::Right, 101);
  EXPECT_EQ(car.speed, car.topSpeed);
  drive(Way::Up, 1);
  EXPECT_TRUE(car.isBumping());
  drive({}, 85);
  EXPECT_EQ(car.speed, 0);
  const struct {
    Way way;
    int area;
    float angle;
  } legs[] = {{Way::Right, 2, 0}, {Way::Up, 4, 90}, {Way::Left, 6, 180}, {Way::Down, 0, 270}, {Way::Right, 2, 0}};
  for (const auto& [way, area, angle] : legs) {
    drive(way, 1000);
    EXPECT_EQ(car.area(), area);
    EXPECT_NEAR(car.angle, angle, 0.1);
  }
}

}  // namespace app
