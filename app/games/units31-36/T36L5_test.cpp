/*
 * Plays and checks a puzzle in which moving or removing one bar must make a sum of seven-bar
 * digits true. The places under "answer" are read into a plain set of names, and from then on a
 * board is judged by that set alone. Trying each single change on a copy of the set yields the
 * moves that mend it. The player and three of the tests rest on this search, while one test also
 * reads the solved numbers from the scene.
 */
#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {
namespace {

using Bars = std::set<std::string>;  // the places that hold one
using Move = std::pair<std::string, std::string>;

Bars barsOn(Node& answer) {
  Bars bars;
  for (Node* place : answer.children())
    if (place->child("picture").active()) bars.insert(place->name());
  return bars;
}

// A name such as "3c" is digit 3, bar c. With 1b 1c + 2b 2c 3a 3b 3d 3e 3g the shapes read 1, 1
// and 2, so 1 + 1 == 2 holds; without "+" it would be 1 - 1.
bool isTrue(const Bars& bars) {
  // The index of a shape is its digit. Letters stand in alphabetical order because the sorted set
  // hands out the bars of a digit that way.
  static const std::vector<std::string> shapes = {"abcdef", "bc",     "abdeg", "abcdg",   "bcfg",
                                                  "acdfg",  "acdefg", "abc",   "abcdefg", "abcdfg"};
  long digits[3];
  for (int i = 0; i < 3; ++i) {
    std::string shape;
    for (const std::string& bar : bars)
      if (bar[0] == '1' + i) shape += bar[1];
    digits[i] = indexIn(shapes, shape);
    // This needs indexIn to answer above 9 for a shape that is no digit.
    if (digits[i] > 9) return false;
  }
  return digits[0] + (bars.contains("+") ? digits[1] : -digits[1]) == digits[2];
}

std::set<Move> mendingMoves(Node& answer) {  // to its own place: it is taken away
  const Bars bars = barsOn(answer);
  std::set<Move> moves;
  for (const std::string& from : bars) {
    for (const Node* to : answer.children()) {
      Bars after = bars;
      after.erase(from);
      // The insertion fails where a bar already lies, so only empty places count as goals. The
      // bar's own place is tested first, which leaves it out of the set.
      if ((to->name() == from || after.insert(to->name()).second) && isTrue(after)) moves.emplace(from, to->name());
    }
  }
  return moves;
}

Node& shown(Child& child, std::string_view name) { return child.node("levelParent").child(name); }

}  // namespace

PLAYER(T36L5, .misses = false, .loses = false) {
  child.choices();
  if (shown(child, "held").running()) return child.press(child.node("recover"));
  const std::set<Move> moves = mendingMoves(shown(child, "answer"));
  if (moves.empty()) return;  // a bar is in the air
  // The set is sorted, so the same board gets the same move each time.
  const auto [from, to] = *moves.begin();
  child.press(shown(child, from));
  child.wait(1.2);
  if (to != from) child.press(shown(child, to));
}

TEST(T36L5, EachBoardAcceptsExactlyTheMovesThatMendIt) {
  GamePlayer play("T36L5");
  for (const char* list : {"level1Prefab", "level2Prefab", "level3Prefab"}) {
    for (Node* board : play.game->node(list).children()) {
      const auto field = [&](const char* name) {
        Value value;
        getField(*board->components().front(), name, value);
        return value.text();
      };
      // Where both fields name the same move, the set keeps it once, just as the search does.
      const std::set<Move> accepted = {{field("correctEnergyBar"), field("correctPos")},
                                       {field("correctEnergyBarOther"), field("correctPosOther")}};
      EXPECT_EQ(mendingMoves(board->child("answer")), accepted) << list << " " << board->name();
    }
  }
}

TEST(T36L5, AWrongMoveComesBackAndASolvedBoardIsLocked) {
  GamePlayer play("T36L5", {.pkIndex = 2});
  Child child(play);
  child.choices();
  const Bars dealt = barsOn(shown(child, "answer"));
  const auto isEmpty = [&](Node* place) { return !dealt.contains(place->name()); };
  child.press(shown(child, "3c"));
  child.press(shown(child, "1a"));
  EXPECT_TRUE(play.until(8, [&] { return play.heard("PrimaryIntroduceT36L5_2"); }));
  play.run(1.1);
  child.press(**std::ranges::find_if(shown(child, "answer").children(), isEmpty));
  play.run(4.2);
  EXPECT_TRUE(shown(child, "held").running());
  child.press(child.node("recover"));
  play.run(0.1);
  EXPECT_EQ(barsOn(shown(child, "answer")), dealt);

  child.answer(true);
  play.run(1.3);
  const Bars solved = barsOn(shown(child, "answer"));
  const auto number = [&](const char* name) { return std::stoi(Child::text(shown(child, name))); };
  EXPECT_EQ(number("number1") + (solved.contains("+") ? 1 : -1) * number("number2"), number("number3"));
  // Once solved, neither a tap on any place nor one on "recover" may change the bars.
  for (Node* place : shown(child, "answer").children()) play.tap(*place);
  play.tap(child.node("recover"));
  EXPECT_EQ(barsOn(shown(child, "answer")), solved);
  play.run(4);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

// A finger may also drag a bar: off its place, or to the one where it belongs.
TEST(T36L5, ADraggedBarGoesWhereTheFingerLetsItGo) {
  for (const int round : {1, 2}) {
    GamePlayer play("T36L5", {.pkIndex = round});
    Child child(play);
    child.choices();
    const auto [from, to] = *mendingMoves(shown(child, "answer")).begin();
    // A bar that only has to go is dropped on a node that is none of its goals.
    Node& goal = shown(child, to == from ? "kuang_xiao" : to);
    play.drag(child.placeOf(shown(child, from)), child.placeOf(goal));
    play.run(7);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win}) << "round " << round;
  }
}

TEST(T36L5, WhoTakesAwayTheWrongBarHearsSo) {
  GamePlayer play("T36L5");
  Child child(play);
  child.choices();
  const std::set<Move> moves = mendingMoves(shown(child, "answer"));
  const Bars bars = barsOn(shown(child, "answer"));
  // Pairing a bar with itself means taking it away, so these are the bars whose removal does not
  // mend the sum.
  const auto isVain = [&](const std::string& bar) { return !moves.contains({bar, bar}); };
  child.press(shown(child, *std::ranges::find_if(bars, isVain)));
  EXPECT_TRUE(play.until(3, [&] { return play.heard("T36L5PutBack"); }));
}

}  // namespace app
