/*
 * Plays the lane defence by trying out moves on a copy of what the screen shows, and checks the
 * hand, the first level's end, the bullets and the drag. Monsters and balls are read into plain
 * numbers; the player scores what a volley would do after each possible move, then makes the best
 * or the worst of them. The tests share these readers and the same way of moving a ball.
 */
#include "app/games/units37-42/DefenceActors.h"
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

struct Foe {
  float x;
  int row, rows, strength;
  bool isPickup;
};
using Balls = std::vector<int>;  // the strength on each place, the gathering place last; 0: none
// Places 0 to 9 are on the wall, and the remainder by five is the lane: places 2 and 7 both guard
// lane 2.
constexpr size_t lanes = 5, gathering = 10;

std::vector<Foe> foesSeen(Child& child) {
  std::vector<Foe> foes;
  // Lane 0 lies at y 176 and the next ones 92 lower each, so y -8 gives (176 + 8) / 92 = 2. For a
  // boss this is the upper of its two lanes. A foe without an Hp node counts as a pickup.
  for (Node* foe : child.node("EnemyGoGroup").children())
    foes.push_back({foe->position.x, int(std::lround((176 - foe->position.y) / 92)),
                    foe->name().starts_with("Boss") ? 2 : 1, std::stoi(child.text(*foe)), !foe->find("Hp")});
  // The wall is on the left, so the front foe is the nearest one, and volleys are reckoned in that
  // order.
  std::ranges::sort(foes, {}, &Foe::x);
  return foes;
}
Balls ballsSeen(Child& child) {
  Balls balls;
  for (const Node* place : child.node("BatteryPosGroup").children()) {
    int& strength = balls.emplace_back();
    // A ball belongs to a place when it lies within one unit of it; one still on its way is not
    // counted.
    for (const Node* ball : child.node("GunGoGroup").children())
      if (squaredLength(ball->position - place->position) < 1) strength = std::stoi(child.text(*ball));
  }
  return balls;
}

// Follows the game's own rule: 2 onto 2 leaves 0 and 4, while unequal balls change places. Nothing
// merges at the gathering place or beyond 64.
Balls moved(Balls balls, size_t from, size_t to) {
  if (balls[from] == balls[to] && to != gathering && balls[to] < 64) balls[to] += std::exchange(balls[from], 0);
  else std::swap(balls[from], balls[to]);
  return balls;
}

// What a volley does: near monsters count most, and so does a ball more.
double worthOf(const Balls& balls, std::vector<Foe> foes) {
  double worth = 0;
  for (size_t place = 0; place < gathering; ++place) {
    int power = balls[place];
    // The logarithm favours merging: two balls of 2 are worth 2.76 together, one of 4 is worth
    // 3.12. The gathering place is left out, so bringing its ball to the wall gains too.
    worth += 0.6 * power * (1 + 0.15 * std::log2(std::max(power, 1)));
    for (Foe& foe : foes) {
      const int lane = int(place % lanes);
      if (power == 0 || foe.strength == 0 || lane < foe.row || lane >= foe.row + foe.rows) continue;
      if (foe.isPickup) {
        worth += balls[gathering] > 0 ? 0 : 1.5 * foe.strength;
        foe.strength = 0;
        // A pickup uses up a ball of strength 1, but a stronger one goes on undiminished.
        power -= power == 1;
        continue;
      }
      const int damage = std::min(power, foe.strength);
      foe.strength -= damage;
      power -= damage;
      // A kill counts as one more point of damage. At x -52 the divisor is 4, so 3 damage that
      // kills gives (3 + 1) * 8 / 4 = 8; near the wall it stays at 1.
      worth += (damage + (foe.strength == 0)) * 8 / std::max(1., (foe.x + 440.) / 97);
    }
  }
  return worth;
}

void move(Child& child, size_t from, size_t to) {
  const std::vector<Node*>& places = child.node("BatteryPosGroup").children();
  if (to == gathering) {  // no drag leads there
    child.press(*places[from]);
    child.wait(0.1);
    child.press(*places[to]);
  } else {
    child.carry(*places[from], *places[to]);
  }
  child.wait(0.2);
}

}  // namespace

PLAYER(T37L5, .stumbles = true, .longest = 1700, .handTakes = "WaitPos") {
  child.choices();
  if (child.text(child.node("levelLabel")) == "0/10") return;  // it watches the guide
  const Balls balls = ballsSeen(child);
  const std::vector<Foe> foes = foesSeen(child);
  // Sorted by worth, so the last entry is the best move and the first the worst; of equal moves
  // the first found stays.
  std::map<double, std::pair<size_t, size_t>> moves;
  for (size_t from = 0; from < balls.size(); ++from)
    for (size_t to = 0; to < balls.size() && balls[from] > 0; ++to)
      if (to != from) moves.emplace(worthOf(moved(balls, from, to), foes), std::pair(from, to));
  const auto [from, to] = child.rightly() ? moves.rbegin()->second : moves.begin()->second;
  move(child, from, to);
}

TEST(T37L5, TheHandTakesABallIntoTheMonstersLane) {
  expectHandHelps("T37L5", [](Child& child, const HandMove& move) {
    const Node& stage = child.node("EnemyGoGroup");
    const auto lane = std::lround((176 - move.endOn(stage).y) / 92);
    return foesSeen(child).front().row == lane && child.node("WaitPos").contains(move.from * (1 / World::unit));
  });
}

TEST(T37L5, OnceNoBallWaitsTheHandMovesOneOnTheWall) {
  GamePlayer play("T37L5", {.listens = true});
  Child child(play);
  Copycat copycat(play);
  ASSERT_TRUE(copycat.waitForHand(60));
  play.run(0.5);
  const std::vector<Node*>& places = child.node("BatteryPosGroup").children();
  // Places 0 and 1 are in different lanes, so one of them is sure to miss a monster that fills a
  // single lane.
  move(child, gathering, foesSeen(child).front().row == 0 ? 1 : 0);  // past the monster, which so brings no new ball
  ASSERT_TRUE(copycat.waitForHand(60));
  const Balls balls = ballsSeen(child);
  const auto from =
      std::ranges::find_if(places, [&](Node* place) { return place->contains(copycat.tip() * (1 / World::unit)); });
  ASSERT_NE(from, places.end());
  EXPECT_GT(balls[size_t(from - places.begin())], 0);
  EXPECT_EQ(balls[gathering], 0);
}

// Also when one on the wall already stands in its lane, and would be led away by another monster.
TEST(T37L5, TheHandLeadsToTheBallThatTheQuestionTellsOf) {
  constexpr uint64_t mostDeals = 30;
  bool isInItsLane = false;
  // Deals are tried until the pickup drifts into the very lane where the ball was put; the last
  // check fails if none of them does so.
  for (uint64_t seed = 1; seed <= mostDeals && !isInItsLane; ++seed) {
    GamePlayer play("T37L5", {.seed = seed, .listens = true});
    Child child(play);
    Copycat copycat(play);
    ASSERT_TRUE(copycat.waitForHand(60));
    play.run(0.5);
    const int lane = foesSeen(child).front().row;
    move(child, gathering, size_t(lane));
    ASSERT_TRUE(play.until(20, [&] { return bool(child.see("挪一个球，打中飘来的球！")); }));
    const std::vector<Foe> foes = foesSeen(child);
    const auto drifting = std::ranges::find(foes, true, &Foe::isPickup);
    ASSERT_NE(drifting, foes.end());
    isInItsLane = drifting->row == lane;
    if (!isInItsLane) continue;
    ASSERT_TRUE(copycat.waitForHand(60));
    Vec end;
    copycat.watch([&](bool isDown) {
      // Overwritten as long as the hand is down, so what remains is the place where its stroke
      // ended.
      if (isDown) end = copycat.tip();
    });
    EXPECT_EQ(std::lround((176 - HandMove::seenFrom(child.node("EnemyGoGroup"), end).y) / 92), lane);
  }
  EXPECT_TRUE(isInItsLane);
}

TEST(T37L5, TheFirstLevelBringsFourMonstersAndTwoBossesAndIsLostAtTheWall) {
  GamePlayer play("T37L5", {.pkIndex = 1});
  Child child(play);
  std::vector<Foe> foes;
  std::set<int> bosses;  // how strong they were, before a shot hit them by chance
  int turns = 0;
  for (; !play.over() && turns < 20; ++turns) {
    child.wait(0.5);
    if (!play.until(8, [&] { return !child.open().empty(); })) break;
    child.wait(0.3);
    foes = foesSeen(child);
    for (const Foe& foe : foes)
      if (foe.rows == 2) bosses.insert(foe.strength);
    child.answer(false);
  }
  EXPECT_EQ(turns, 10);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
  // The boss of round 5 has the round's number as its strength, and the last one, in round 6, has
  // the level's 10.
  EXPECT_TRUE(bosses.contains(5) && bosses.contains(10));
  // Rounds 1 to 4 bring one monster each, rounds 5 and 6 a boss each. None was beaten, so there
  // are no pickups among them.
  EXPECT_EQ(foes.size(), 6u);
}

TEST(T37L5, AStrongBulletFliesOnWithWhatIsLeftOfIt) {
  using namespace ZupGame;
  GamePlayer play("T37L5", {.pkIndex = 1});
  play.run(4.5);
  Node& stage = play.game->node("GunGoGroup");
  std::vector<Ref<EnemyBase>> row;
  for (const auto& [kind, hp] : {std::pair("Enemy1", 3), {"EnemyBullet", 1}, {"Enemy1", 9}}) {
    Node& foe = play.game->node(kind).clone(stage);
    // Below the lowest lane, which lies at y -192, so the level's own monsters stay out of the
    // shot's way.
    foe.position = {100 * float(row.size()), -300};
    foe.setActive(true);
    row.emplace_back(foe.has<EnemyBase>())->Init(hp, {0});
  }
  Node& gun = play.game->node("Gun4").clone(stage);
  gun.position = {-300, -300};
  gun.get<GunT37L5>().Attack(play.game->node("Bullet"), play.game->node("BulletGoGroup"));
  play.run(1);
  // The ball of 8 spends 3 on the first, nothing on the pickup, and the remaining 5 on the last,
  // which keeps 4.
  EXPECT_EQ((std::vector{row[0]->hp, row[1]->hp, row[2]->hp}), (std::vector{0, 0, 9 - (8 - 3)}));
  EXPECT_TRUE(play.game->node("BulletGoGroup").children().empty());
}

TEST(T37L5, ABallThatIsLetGoBesideTheWallGoesBackAndCostsNoTurn) {
  GamePlayer play("T37L5", {.pkIndex = 1});
  Child child(play);
  child.choices();
  // The drag ends at the middle of the stage, where no place lies under the ball.
  play.drag(child.placeOf(child.node("WaitPos")), {});
  play.run(3);
  EXPECT_EQ(ballsSeen(child)[gathering], 1);
  // A turn would have brought a second monster.
  EXPECT_EQ(foesSeen(child).size(), 1u);
  play.tap("Pos3");
  play.run(1);
  EXPECT_EQ(ballsSeen(child)[2], 1) << "an empty place takes the waiting ball";
}

}  // namespace app
