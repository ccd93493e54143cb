/*
 * Solves the box rooms from what is on the screen and plays them key by key. SeenRoom turns the
 * nodes of the newest room into cells, and its solve() searches for keys that bring the boxes to
 * the spots. The player reads the room again after each step, so it recovers when a key carries
 * the bear too far. The tests use the same solver to judge whether a room is lost or can still be
 * won.
 */
#include <algorithm>
#include <queue>
#include <random>
#include <set>

#include "app/games/common/Board_test.h"
#include "app/gameshell/Hand_test.h"
#include "engine/lists.h"

namespace app {
namespace {

// The room as it is seen, and the keys that solve it.
struct SeenRoom {
  using Cells = std::vector<Cell>;
  Cells floor, spots, boxes, bear;

  explicit SeenRoom(const Node& rooms) {
    if (rooms.children().empty()) return;
    // While one room slides out and the next one in, both are children; the last is the new one.
    const Node& room = *rooms.children().back();
    for (const Node* thing : room.children()) {
      // Cells are counted from the first child, the floor tile under the bear's entry, in steps of
      // MapSize. A thing 184 to the right and 92 below becomes column 2, row 1.
      const Vec place = (thing->position - room.children().front()->position) * (1 / 92.f);
      const Cell cell = {int(std::lround(place.x)), int(std::lround(-place.y))};
      if (thing->name().starts_with("Floor")) floor.push_back(cell);
      if (thing->name().starts_with("TargetBox")) spots.push_back(cell);
      if (thing->name().starts_with("Box")) boxes.push_back(cell);
      // The bear is hidden until the door has opened, so an empty list means that play has not
      // begun.
      if (thing->name().starts_with("XiaoXing") && thing->running()) bear.push_back(cell);
    }
    // Sorted, so that comparing boxes with spots ignores which box lies on which spot.
    std::ranges::sort(spots);
    std::ranges::sort(boxes);
  }
  bool isOpen() const { return !bear.empty() && boxes != spots; }

  // For each cell from which a box can still reach a spot, the fewest pushes.
  std::map<Cell, int> pushesLeft() const {
    std::map<Cell, int> left;
    Cells next = spots;
    for (const Cell spot : spots) left[spot] = 0;
    for (size_t i = 0; i < next.size(); ++i) {
      for (const Cell way : Cell::ways) {
        const Cell from = next[i] - way;
        // Both the cell the box comes from and the one behind it, where the bear stands to push,
        // must be floor.
        if (!isAmong(floor, from) || !isAmong(floor, from - way)) continue;
        // The search goes breadth first, so the first count stored for a cell is the lowest and
        // later ones are refused.
        if (left.emplace(from, left[next[i]] + 1).second) next.push_back(from);
      }
    }
    return left;
  }

  // A best-first search over the bear's cell and the boxes' cells. It needs a visible bear,
  // returns no keys if the room is already solved, and throws if it finds no way. The keys work
  // but need not be the fewest.
  std::vector<Key> solve() const {
    struct State {
      Cell bear;
      Cells boxes;
      std::vector<Key> keys;
    };
    const std::map<Cell, int> left = pushesLeft();
    const std::set<Cell> walkable(floor.begin(), floor.end());
    std::multimap<int, State> open = {{0, {bear.front(), boxes, {}}}};
    std::set<std::pair<Cell, Cells>> seen;
    while (!open.empty()) {
      const State state = open.extract(open.begin()).mapped();
      if (state.boxes == spots) return state.keys;
      for (size_t way = 0; way < 4; ++way) {
        State next = state;
        next.bear = state.bear + Cell::ways[way];
        next.keys.push_back(wayKeys[way]);
        if (const auto box = std::ranges::find(next.boxes, next.bear); box != next.boxes.end()) {
          *box = *box + Cell::ways[way];
          // Drops pushes into walls, into cells from which no spot can be reached, and into
          // another box.
          if (!left.contains(*box) || isAmong(state.boxes, *box)) continue;
          std::ranges::sort(next.boxes);
          if (next.boxes != spots) next.keys.push_back(wayKeys[way]);  // one press pushes, the next one follows
        }
        if (!walkable.contains(next.bear) || !seen.emplace(next.bear, next.boxes).second) continue;
        int cost = int(next.keys.size());
        // Weighs a missing push at 8 keys: after 5 keys, with boxes 2 and 1 pushes away, the cost
        // is 5 + 8 * 3 = 29. at() throws if a box already lies where no push can help.
        for (const Cell box : next.boxes) cost += 8 * left.at(box);
        open.emplace(cost, std::move(next));
      }
    }
    throw std::runtime_error("this room cannot be solved");
  }
};

SeenRoom awaitRoom(Child& child) {
  child.waitUntil([&] { return SeenRoom(child.node("rooms")).isOpen(); });
  // Longer than the 1.3 s that OnStartGame waits after showing the bear.
  child.wait(1.5);
  return SeenRoom(child.node("rooms"));
}
void walk(Child& child, const std::vector<Key>& way) {
  for (const Key key : way) {
    child.steer(key);
    // Slightly more than the third of a second a step takes, so the slide is over before the next
    // key.
    child.wait(0.36);
  }
}

}  // namespace

// Looks after each step: a finger that rests on its key a little longer goes one farther.
PLAYER(T22L2, .misses = false, .loses = false) {
  for (SeenRoom room = awaitRoom(child); room.isOpen(); room = SeenRoom(child.node("rooms")))
    walk(child, {room.solve().front()});
}

TEST(T22L2, TheHandPressesKeysThatLeadSomewhereAndPushNothing) {
  expectHandHelps("T22L2", [](Child& child, const HandMove& move) {
    const std::array names = {"Up", "Right", "Down", "Left"};
    const SeenRoom room(child.node("rooms"));
    const Cell next = room.bear.front() + Cell::ways[indexIn(names, move.pressed)];
    return isAmong(room.floor, next) && !isAmong(room.boxes, next);
  });
}

TEST(T22L2, TellsWhenABoxIsStuckUntilItIsFreeAgain) {
  GamePlayer play("T22L2");
  Child child(play);
  awaitRoom(child);
  const auto isTold = [&] { return bool(play.see("走不通啦，退一步！")); };
  // Default seed, so the walk is the same in each run.
  std::minstd_rand dice;
  for (int step = 0; !isTold(); ++step) {
    ASSERT_LT(step, 500);
    walk(child, {wayKeys[dice() % 4]});
  }
  EXPECT_TRUE(play.heard("SoundDeadEnd"));
  EXPECT_ANY_THROW(SeenRoom(child.node("rooms")).solve());
  for (int step = 0; step < 30 && isTold(); ++step) play.tap("Return");
  EXPECT_FALSE(isTold());
  EXPECT_NO_THROW(SeenRoom(child.node("rooms")).solve());
}

TEST(T22L2, EachOfItsNineRoomsCanBeSolved) {
  std::set<SeenRoom::Cells> solved;
  for (uint64_t seed = 1; solved.size() < 9; ++seed) {
    ASSERT_LT(seed, 100u);
    GamePlayer play("T22L2", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    play.run(4.2);
    const SeenRoom room(play.game->node("rooms"));
    EXPECT_EQ(room.boxes.size(), seed % 3 + 2);
    // The floor cells identify a room; seeds that bring up a known one are skipped.
    if (!solved.insert(room.floor).second) continue;
    Child(play).answer(true);
    play.run(2.2);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  }
}

TEST(T22L2, TakesBackThirtyStepsAndBeginsAnew) {
  GamePlayer play("T22L2");
  Child child(play);
  const SeenRoom first = awaitRoom(child);
  const auto now = [&] { return SeenRoom(child.node("rooms")); };
  const Key out = first.solve().front(), back = wayKeys[(indexIn(wayKeys, out) + 2) % 4];
  walk(child, {out});
  const SeenRoom second = now();
  // With the first step this makes 31, one more than is remembered. The oldest is dropped, so 31
  // taps lead back to the place after the first step, not to the start.
  for (int i = 0; i < 15; ++i) walk(child, {back, out});
  for (int i = 0; i < 31; ++i) play.tap("Return");
  EXPECT_EQ(now().bear, second.bear);

  play.tap("Replay");
  play.run(0.1);
  EXPECT_EQ(awaitRoom(child).bear, first.bear);
}

TEST(T22L2, ARoomJustSolvedCanBeBegunAnew) {
  GamePlayer play("T22L2");
  Child child(play);
  const SeenRoom first = awaitRoom(child);
  const auto solve = [&] {
    for (SeenRoom room = awaitRoom(child); room.isOpen(); room = SeenRoom(child.node("rooms")))
      walk(child, {room.solve().front()});
  };
  solve();
  // Comes within the 1.8 s that Celebrate waits before Decide, so the first solution is not
  // counted.
  play.tap("Replay");
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 0);
  EXPECT_EQ(awaitRoom(child).boxes, first.boxes);
  solve();
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T22L2, TheMenuDoesNotOpenWhileTheLastBoxArrives) {
  GamePlayer play("T22L2", {.pkIndex = 1});
  Child child(play);
  child.byRemote = true;
  const std::vector<Key> way = awaitRoom(child).solve();
  walk(child, {way.begin(), way.end() - 1});
  play.press(way.back());
  // The box is still sliding here. DelayPopup waits for it, then finds the celebration running and
  // leaves the menu closed.
  play.press(Key::Enter);
  play.run(0.6);
  EXPECT_EQ(play.game->node("rooms").children().size(), 1u);
  EXPECT_FALSE(SeenRoom(child.node("rooms")).isOpen());
  EXPECT_FALSE(play.see("退一步"));
  EXPECT_TRUE(play.game->EnableQuitGame());
}

TEST(T22L2, TheRemoteTakesAHeldPushBackThroughItsMenu) {
  GamePlayer play("T22L2");
  Child child(play);
  child.byRemote = true;
  const SeenRoom first = awaitRoom(child);
  const auto now = [&] { return SeenRoom(child.node("rooms")); };
  SeenRoom before = first;
  for (const Key key : first.solve()) {
    before = now();
    child.hold(key, 0.1);
    play.run(0.4);
    if (now().boxes != first.boxes) break;
  }
  EXPECT_NE(now().bear, before.bear);  // it has followed its box
  // Opens the menu, closes it, opens it again, then chooses the focused step back.
  for (const Key key : {Key::Enter, Key::Escape, Key::Enter, Key::Enter}) {
    const bool wasShown = bool(play.see("退一步"));
    play.press(key);
    play.run(0.6);
    EXPECT_NE(bool(play.see("退一步")), wasShown);
  }
  EXPECT_EQ(now().bear, before.bear);
  // The held key let the bear follow while the box was still sliding. The stored step therefore
  // holds the cell the box came from, and one step back undoes both moves.
  EXPECT_EQ(now().boxes, first.boxes);
  EXPECT_TRUE(play.game->EnableQuitGame());
}

}  // namespace app
