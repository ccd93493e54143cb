/*
 * Plays the board game with a player that looks along the route and stops the number it needs. The
 * tests check the pace of the numbers, their halt under a finger, the first hop, steady tapping
 * and a card with no cell behind it. liesAhead finds the friend on the route and names what lies
 * some cells on; litNumber needs an open board, where a plate is lit.
 */
#include "app/games/units19-24/Stopwatch_test.h"

namespace app {

// What the friend would hop onto; "" for a free cell, "away" behind the goal.
static std::string liesAhead(const Child& child, size_t far) {
  const std::vector<Node*> cells = Child::shown(child.node("dixing")).at(0)->child("rote").children();
  // The friend stands a little above his cell, so the nearest cell is taken and not an equal
  // position.
  const auto distance = [&](Node* cell) {
    return squaredLength(cell->position - child.node("xiaoxing_spine").position);
  };
  const size_t here = size_t(std::ranges::min_element(cells, {}, distance) - cells.begin());
  if (here + far >= cells.size()) return "away";
  // A used card is still a child of items, but shrunk to scale 0.
  for (const Node* item : child.node("items").children())
    if (item->position == cells[here + far]->position && item->scale.x == 1) return item->name();
  return "";
}

static Node& litNumber(const GamePlayer& play) {
  return **std::ranges::find_if(play.game->node("tiban").children(), [](Node* n) { return n->child("lit").active(); });
}

// Hops on free cells from key to key; or, to err, onto a fish or past the keys.
PLAYER(T24L1) {
  const Ref<Node> button = child.choices().front();
  // The nearest wanted item wins; without one, the farthest free cell does. Free cells at 2 and 5
  // with no key within six give 5. "away" is not empty, so it is not taken for a free cell.
  size_t steps = 6;
  for (size_t far = 1; far <= 6; ++far) {
    const std::string lies = liesAhead(child, far);
    const bool isWanted = lies.starts_with(child.rightly() ? "key" : "fish");
    if (isWanted || lies.empty()) steps = far;
    if (isWanted) break;
  }
  const Node& lamp = child.node("tiban/" + std::to_string(steps) + "/lit");
  // Waiting for the lamp to go out first makes the press meet a number that has just been lit.
  child.waitUntil([&] { return !lamp.active(); });
  child.waitUntil([&] { return lamp.active(); });
  child.press(*button);
}

TEST(T24L1, TheNumbersRunOnFromTheStartAndFasterOnEachBoard) {
  for (const auto& [board, aSecond] : {std::pair{1, 5. / 3}, {2, 2.}, {3, 2.5}}) {
    GamePlayer play("T24L1", {.pkIndex = board});
    secondsUntilOpen(play);
    int changes = 0;
    std::string before = litNumber(play).name();
    // 6 seconds at 5 / 3 a second make 10 changes; one more or less depends on where the window
    // starts.
    for (const double end = Time::now + 6; Time::now < end; play.frame())
      changes += std::exchange(before, litNumber(play).name()) != before;
    EXPECT_NEAR(changes, 6 * aSecond, 1) << board;
  }
}

TEST(T24L1, APressInTheFirstMomentMovesByTheLitNumber) {
  GamePlayer play("T24L1");
  const double title = 6, opened = secondsUntilOpen(play);
  EXPECT_NEAR(play.game->timerCount, opened - title, aFewFrames);
  play.press(Key::Enter);
  EXPECT_TRUE(play.see("tiban/1/lit"));
  // A hop takes 0.7 seconds. The friend's offset from the cell is vertical, so x alone is
  // compared.
  play.run(0.8);
  EXPECT_EQ(play.game->node("xiaoxing_spine").position.x, play.game->node("dixing_1/rote/2").position.x);
}

TEST(T24L1, TheNumberStandsStillUnderAFinger) {
  GamePlayer play("T24L1");
  secondsUntilOpen(play);
  const Vec button = Child::placeOf(play.game->node("okButton"));
  Input::finger(0, true, button);
  play.run(0.1);
  const Node* underFinger = &litNumber(play);
  // A number lasts 0.6 seconds on this board, so without the finger it would have changed.
  play.run(1.5);
  EXPECT_EQ(&litNumber(play), underFinger);
  Input::finger(0, false, button);
  play.run(0.2);
  EXPECT_EQ(&litNumber(play), underFinger);
}

TEST(T24L1, WhoTapsOnAndOnHopsOnAndOn) {
  GamePlayer play("T24L1");
  secondsUntilOpen(play);
  const auto hops = [&] { return std::ranges::count(play.sounds, "t24l1xiaoxingtiao"); };
  for (int half = 0; half < 2; ++half) {
    const auto before = hops();
    for (const double end = Time::now + 10; Time::now < end; play.run(0.2))
      play.tapAt(Child::placeOf(play.game->node("okButton")));
    EXPECT_GT(hops(), before) << half;
  }
}

// No route has a card on its goal, so this one is cut short behind a card.
TEST(T24L1, ACardThatLeavesNoHopToMakeDoesNotStallTheGame) {
  GamePlayer play("T24L1");
  secondsUntilOpen(play);
  const std::vector<Node*> cells = play.game->node("dixing_1/rote").children();
  const std::vector<Node*> items = play.game->node("items").children();
  const auto card = std::ranges::find_if(cells, [&](Node* cell) {
    return std::ranges::any_of(
        items, [&](Node* item) { return item->name().starts_with("plus") && item->position == cell->position; });
  });
  ASSERT_NE(card, cells.end());
  // With the cells behind it gone, the card lies on the goal: it sends the friend on, but the
  // target is where he stands, and the move must end without a hop.
  for (auto behind = card + 1; behind != cells.end(); ++behind) (*behind)->destroy();
  const auto itemOn = [&](Node* cell) {
    return std::ranges::any_of(
        items, [&](Node* item) { return !item->name().starts_with("key") && item->position == cell->position; });
  };
  for (auto here = cells.begin(); here != card;) {
    secondsUntilOpen(play);
    // Up to six cells on, but back from a card or a fish, which would move the friend or end the
    // try. A key may be landed on.
    auto next = std::min(here + 6, card);
    while (next != card && itemOn(*next)) --next;
    const Node& lamp = play.game->node("tiban/" + std::to_string(next - here) + "/lit");
    play.run(0.5);
    secondsUntil(play, [&] { return lamp.active(); });
    play.press(Key::Enter);
    play.run(0.1);
    here = next;
  }
  secondsUntil(play, [&] { return play.heard("T24L1AddReduceFoot"); });
  EXPECT_NEAR(secondsUntil(play, [&] { return play.game->errorCount + play.game->currectCount == 1; }), 0.5,
              aFewFrames);
}

}  // namespace app
