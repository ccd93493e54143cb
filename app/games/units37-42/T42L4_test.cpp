/*
 * Plays the memory game by recording which door shows which number while the prompt says to
 * remember, then pressing doors from that record. The record is sorted by number, so its first
 * entry is the next right door. It is kept in the child's memory between turns, since each turn
 * presses one door.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

using Seen = std::map<int, Ref<Node>>;  // doors by their numbers

Child::Nodes doors(Child& child) {
  Child::Nodes all;
  for (const Node* row : child.node("btns").children())
    all.insert(all.end(), row->children().begin(), row->children().end());
  return all;
}
Seen openDoors(Child& child) {
  Seen open;
  for (const Ref<Node>& door : doors(child))
    if (!child.text(*door).empty()) open[std::stoi(child.text(*door))] = door;
  return open;
}
// Doors open 0.6 seconds apart and close again by themselves, so a single look may miss some;
// merging on each check gathers them all.
void watch(Child& child, Seen& seen) {
  child.waitUntil([&] {
    if (child.reads("记住")) seen.merge(openDoors(child));
    return !child.open().empty();
  });
}

}  // namespace

PLAYER(T42L4) {
  Seen& seen = child.memory<Seen>();
  watch(child, seen);
  child.wait(0.5);
  // The largest number is wrong while two or more remain. A miss ends the round, so the record is
  // cleared for new numbers.
  const Ref<Node> door = child.rightly() ? seen.begin()->second : seen.rbegin()->second;
  if (child.rightly()) seen.erase(seen.begin());
  else seen.clear();
  child.press(*door);
  child.wait(0.3);
}

TEST(T42L4, ShowsSixNumbersOnTheLastLayerAndForgivesAFoundOne) {
  GamePlayer play("T42L4");
  Child child(play);
  play.run(5);
  play.press(Key::Escape);  // the guide
  play.run(0.1);
  play.game->OnGameLayerChange(10);
  const double began = Time::now;
  Seen seen;
  watch(child, seen);
  // Six numbers give a levelTimes of 6, and the game waits until 6 + 0.1 seconds.
  EXPECT_NEAR(Time::now - began, 6.1, 0.1);
  ASSERT_EQ(seen.size(), 6u);
  EXPECT_TRUE(openDoors(child).empty());
  for (const auto& [number, door] : seen) {
    child.press(*door);
    child.press(*door);
  }
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T42L4, WhoSkipsTheGuideGoesOnWithTheSameNumbers) {
  GamePlayer play("T42L4");
  Child child(play);
  Seen seen;
  ASSERT_TRUE(play.until(10, [&] {
    seen.merge(openDoors(child));
    return seen.size() == 2 && openDoors(child).empty();
  }));
  play.press(Key::Escape);
  for (const auto& [number, door] : seen) {
    child.waitUntil([&] { return !child.open().empty(); });
    child.wait(0.5);
    child.press(*door);
  }
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T42L4, GuidesTheRemoteFromDoorToDoor) {
  GamePlayer play("T42L4");
  play.run(10);
  // An arrow key moves the guide on to the right door and Enter opens it, once for each of the two
  // numbers.
  for (const Key key : {Key::Down, Key::Enter, Key::Left, Key::Enter}) {
    play.press(key);
    play.run(0.5);
    EXPECT_TRUE(key == Key::Enter || play.see("点击按钮"));
  }
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
