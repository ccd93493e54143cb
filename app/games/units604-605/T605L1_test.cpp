/*
 * Plays the bubble game and checks the tank, the points and time for chains, the special bubbles
 * and the tables. The robot player looks for the longest chain by picture and distance, then taps
 * it or steers the ring to it. Tank takes the started game, removes its bubbles and gravity, and
 * lets a test put bubbles exactly where it wants them. Its tests then compare the ids that are
 * left with the expected ones.
 */
#include "app/games/units604-605/BubbleBoard.h"
#include "app/games/units604-605/BubbleExtras.h"
#include "app/games/units604-605/Cells_test.h"

namespace app {
namespace {

size_t chainFrom(Ref<Node> start, const Child::Nodes& bubbles) {
  Child::Nodes alike = bubbles, chain{start};
  std::erase_if(alike,
                [&](Ref<Node> other) { return other == start || Child::picture(*other) != Child::picture(*start); });
  // The chain grows while it is walked, hence the index instead of iterators. A bubble that joins
  // is moved out of alike and leaves an empty reference, so it counts once. Touching means less
  // than 60 between the centres; both sides are squared.
  for (size_t i = 0; i < chain.size(); ++i)
    for (Ref<Node>& other : alike)
      if (other && squaredLength(other->position - chain[i]->position) < 60 * 60)
        chain.push_back(std::exchange(other, {}));
  return chain.size();
}

}  // namespace

PLAYER(T605L1) {
  child.wait(1.2);
  const Child::Nodes bubbles = Child::shown(child.node("Bubbles"));
  if (!child.rightly() || bubbles.empty()) return;
  const Ref<Node> best = std::ranges::max(bubbles, {}, [&](Ref<Node> bubble) {
    // A special bubble is worth as much as a chain of all bubbles, so no chain beats it.
    return bubble->name().starts_with("Special") ? bubbles.size() : chainFrom(bubble, bubbles);
  });
  if (!child.byRemote) {
    child.beforeInput();
    return child.player.tap(*best);
  }
  // Each try shortens the longer of the two ways; the ring moves 500 a second, so 250 to the right
  // means holding the key for half a second. Several tries are needed for both directions and for
  // bubbles that move meanwhile.
  for (int tries = 0; tries < 6; ++tries) {
    const Vec way = best->position - child.node("SelectImg").position;
    if (std::abs(way.x) > std::abs(way.y)) child.hold(way.x < 0 ? Key::Left : Key::Right, std::abs(way.x) / 500);
    else if (std::abs(way.y) > 5) child.hold(way.y < 0 ? Key::Down : Key::Up, std::abs(way.y) / 500);
  }
  child.steer(Key::Enter);
}

namespace {

// The tank without gravity, and with only the bubbles that a test puts there.
struct Tank : IndiePlay {
  Tank() : IndiePlay("T605L1") {
    game->node("Board").get<Physics>().gravity = {};
    // The exchange empties the board's list before the nodes go back to the pool, so the board
    // keeps no recycled bubble.
    for (const Ref<BubbleUnit>& bubble : std::exchange(board().bubbleList, {}))
      board().node().get<RecycleGoPool>().Recycle(bubble->node());
  }
  static BubbleManager& board() { return *BubbleManager::Instance; }
  Node& put(int id, Vec place) {
    // Uses the board's own layout text, so a test bubble is made the way the board makes one from
    // its layout; the new one is then last in the list.
    board().InitByLayoutData(std::to_string(id) + "^any^" + BubbleConfig::VecToStr(place) + "^0*0*0^1*1*1");
    return board().bubbleList.back()->node();
  }
  std::vector<int> idsInTank() const {  // but for the new ones, which float above it
    std::vector<int> ids;
    for (const Ref<BubbleUnit>& bubble : board().bubbleList)
      if (bubble->node().position.y < 200) ids.push_back(bubble->ID);
    return ids;
  }
};

TEST(T605L1, NinetyBubblesSettleInTheTankAndItStaysFull) {
  IndiePlay play("T605L1");
  play.playFor(15, true);
  // Eight seconds without a tap let the pile come to rest before speeds are measured.
  play.run(8);
  const Child::Nodes bubbles = Child::shown(play.game->node("Bubbles"));
  EXPECT_EQ(bubbles.size(), 90u);
  // Equal counts mean that no hidden bubble is left behind under the node.
  EXPECT_EQ(bubbles.size(), play.game->node("Bubbles").children().size());
  for (const Ref<Node>& bubble : bubbles) {
    EXPECT_LT(std::abs(bubble->position.x), 215);
    EXPECT_LT(squaredLength(bubble->get<RigidBody>().velocity), 0.05);
  }
  EXPECT_TRUE(play.game->OnGameQuit());
  const IndieScoreInfo& record = play.records.at(0);
  EXPECT_EQ(record.score, numberOn(play.game->node("Score/Text")));
  EXPECT_GT(record.score, 300);
  // 15 seconds of play and 8 of rest.
  EXPECT_EQ(record.time, 23);
}

// One tap picks once: the special bubble that appears under the finger stays.
TEST(T605L1, AChainGivesPointsTimeAndASpecialBubbleByItsLength) {
  // Each row gives the chain length, then the points, the seconds won and the ids of which one may
  // remain.
  const struct {
    int length, points, seconds;
    std::set<int> special;
  } chains[] = {{2, 0, 0, {}},     {3, 30, 0, {}},    {4, 60, 1, {}},     {5, 100, 1, {21, 22}},
                {6, 150, 1, {24}}, {7, 210, 2, {23}}, {12, 360, 2, {25}}, {13, 390, 3, {26}}};
  for (const auto& [length, points, seconds, special] : chains) {
    SCOPED_TRACE(length);
    Tank tank;
    // Rows of seven, 60 apart: number 8 lies in column 1 of row 1, at (-120, -240). A chain of 13
    // fills one row and puts six above it.
    for (int i = 0; i < length; ++i) tank.put(12, Vec{-180, -300} + Vec{float(i % 7), float(i / 7)} * 60);
    const Vec place = Player::placeOf(Tank::board().bubbleList[0]->node());
    Input::finger(0, true, place);
    tank.run(1.5);
    Input::finger(0, false, place);
    tank.run(2);
    EXPECT_EQ(numberOn(tank.game->node("Score/Text")), points);
    // The two runs take 3.5 of the 180 seconds, which leaves 176 whole ones before the bonus.
    EXPECT_EQ(numberOn(tank.game->node("Time/Text")), 176 + seconds);
    const std::vector<int> left = tank.idsInTank();
    if (special.empty()) EXPECT_EQ(int(left.size()), length < 3 ? length : 0);
    else EXPECT_TRUE(left.size() == 1 && special.contains(left[0]));
  }
}

TEST(T605L1, SpecialBubblesClearTheirRowColumnAreaOrAll) {
  constexpr int inRow = 11, inColumn = 32, close = 43, far = 14;
  // Lists what must survive. The special bubble sits at (0, -100): inRow shares its y, inColumn
  // its x, close is about 99 away and far about 284. So 21 clears the row, 22 the column, 23 both,
  // 24 the surroundings and 26 everything.
  const std::pair<int, std::vector<int>> effects[] = {{21, {inColumn, close, far}},
                                                      {22, {inRow, close, far}},
                                                      {23, {close, far}},
                                                      {24, {inRow, inColumn, far}},
                                                      {26, {}}};
  for (const auto& [id, left] : effects) {
    Tank tank;
    tank.put(inRow, {-190, -100});
    tank.put(inColumn, {0, -300});
    tank.put(close, {70, -30});
    tank.put(far, {180, 120});
    Node& special = tank.put(id, {0, -100});
    tank.run(0.1);
    tank.tap(special);
    tank.run(1);
    EXPECT_EQ(tank.idsInTank(), left) << id;
  }
}

TEST(T605L1, TablesSkipBlankLinesAndTheDeviceKeepsFiveScores) {
  BubbleData table;
  // Two rows count: the blank line is skipped, the spaces around 12 are dropped, and its missing
  // score reads as 0.
  table.InitData("id,SpriteName,SingleScore\r\n11,a,10\r\n\r\n 12 ,b\r\n");
  EXPECT_EQ(std::tuple(table.GetDataRow(), table.GetSingleScore(11), table.GetSingleScore(12)), std::tuple(2, 10, 0));
  // An unknown id gives an empty name, so only "b" remains of the two.
  EXPECT_EQ(table.GetSpriteName(12) + table.GetSpriteName(13), "b");

  GameStage stage(1);
  // Six scores go in, the lowest drops out, and the rest come back in rising order.
  for (const int score : {30, 10, 60, 20, 50, 40}) PlayerData::Instance().AddRecord(score);
  EXPECT_EQ(PlayerData::Instance().Record(), std::vector({20, 30, 40, 50, 60}));
  EXPECT_EQ(PlayerData::Instance().HightestScore(), 60);
}

}  // namespace
}  // namespace app
