/*
 * Plays the nine-box game as a child would: reads the grid from what is on show, solves it by
 * trial and carries one number to the first blank box. The tests drive the same helpers by hand to
 * check a refused card, two quick drops and the emptying of boxes.
 */
#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {
namespace {

constexpr int blank = -1;
// Places count from 0 and the nodes from 1, so place 7 is box8.
Node& boxAt(Child& child, size_t place) { return child.node("box" + std::to_string(place + 1)); }

std::vector<int> readBoxes(Child& child) {
  std::vector<int> numbers;
  for (size_t place = 0; place < 9; ++place) {
    Node& box = boxAt(child, place);
    const std::string text = Child::text(box.child("card").active() ? box.child("card") : box);
    numbers.push_back(text == "?" ? blank : std::stoi(text));
  }
  return numbers;
}

// Fills the blanks depth first with 0 to 9 and keeps the given numbers. A row is checked at its
// third place and a column from place 6 on; after a dead end the blank is put back, so the
// caller's next number starts from the same grid.
bool complete(std::vector<int>& g, size_t place = 0) {
  if (place == g.size()) return true;
  const int given = g[place];
  for (int number = 0; number <= 9; ++number) {
    if (given != blank && given != number) continue;
    g[place] = number;
    if (place % 3 == 2 && g[place] + g[place - 1] + g[place - 2] != 10) continue;
    if (place >= 6 && g[place] + g[place - 3] + g[place - 6] != 10) continue;
    if (complete(g, place + 1)) return true;
  }
  g[place] = given;
  return false;
}

void put(Child& child, int number, size_t place) {
  Node& card = child.node("numberPanle/" + std::to_string(number));
  if (child.byRemote) child.carry(boxAt(child, place), card);
  else child.carry(card, boxAt(child, place));
  child.wait(0.4);
}

}  // namespace

PLAYER(T16L1) {
  child.choices();
  std::vector<int> numbers = readBoxes(child);
  const size_t place = size_t(indexIn(numbers, blank));
  const bool isTaught = child.see("TitleH") || child.see("TitleV");
  // Only the last blank is spoilt: a wrong number put earlier could leave complete() without an
  // answer. One more, with 9 turning to 0, makes the row 11 or 1.
  const bool spoils = !child.rightly() && !isTaught && std::ranges::count(numbers, blank) == 1;
  ASSERT_TRUE(complete(numbers));
  put(child, (numbers[place] + spoils) % 10, place);
}

TEST(T16L1, TheTeachingGridRefusesAWrongCardWithoutCountingIt) {
  GamePlayer play("T16L1");
  Child child(play);
  child.choices();
  put(child, 7, 1);
  EXPECT_EQ(readBoxes(child)[1], 7);
  child.choices();
  EXPECT_EQ(readBoxes(child), (std::vector{4, blank, 4, 3, 5, 2, 3, blank, 4}));
  EXPECT_EQ(play.game->errorCount, 0);
  put(child, 2, 1);
  // Still inside the 8.5 s in which JudgeOneCard lets the column question be heard, so nothing is
  // open to choose yet.
  play.run(7.5);
  EXPECT_TRUE(play.see("TitleV") && child.open().empty());
}

TEST(T16L1, WhoFillsBothBoxesOfTheTeachingGridInOneGoIsHeard) {
  GamePlayer play("T16L1");
  Child child(play);
  child.choices();
  for (const auto& [card, box] : {std::pair("numberPanle/2", "box2"), {"numberPanle/3", "box8"}}) {
    play.drag(child.node(card), child.node(box));
    play.run(0.2);
  }
  play.run(0.5);
  EXPECT_EQ(readBoxes(child)[7], 3);
}

TEST(T16L1, ACardLeavesItsBoxByDragOrByOkAndAFullBoxTakesNoOther) {
  GamePlayer play("T16L1", {.pkIndex = 3});
  Child child(play);
  child.choices();
  std::vector<size_t> blanks;
  for (size_t place = 0; place < 9; ++place)
    if (readBoxes(child)[place] == blank) blanks.push_back(place);
  ASSERT_EQ(blanks.size(), 5u);
  put(child, 4, blanks[0]);
  put(child, 5, blanks[0]);
  child.carry(boxAt(child, blanks[0]), boxAt(child, blanks[1]));
  child.wait(0.5);
  EXPECT_EQ(readBoxes(child)[blanks[0]], blank);
  EXPECT_EQ(readBoxes(child)[blanks[1]], 4);
  child.byRemote = true;
  child.press(boxAt(child, blanks[1]));
  child.wait(0.2);
  EXPECT_EQ(readBoxes(child)[blanks[1]], blank);
}

}  // namespace app
