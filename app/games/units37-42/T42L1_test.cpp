/*
 * Reads the written sum from the scene, solves it by trying the offered digits, and checks the
 * drawn sums and the end of the game. Everything works on one string of nine digits, three for
 * each row.
 */
#include "app/gameshell/Child.h"

namespace app {

// The nine digits as they are seen, a question mark for the covered one.
static std::string writtenSum(Child& child) {
  std::string sum;
  for (const Node* row : child.node("map").children())
    for (const Node* cell : row->children()) sum += child.text(*cell);
  return sum;
}

PLAYER(T42L1) {
  child.pick([&](Node& button) {
    std::string sum = writtenSum(child);
    // The button's digit takes the place of the question mark, and the sum then has to come out,
    // with the second row taken away when the plus is hidden.
    sum.replace(sum.find('?'), 1, child.text(button));
    const auto row = [&](size_t index) { return std::stoi(sum.substr(3 * index, 3)); };
    return row(0) + (child.see("jia") ? row(1) : -row(1)) == row(2);
  });
}

TEST(T42L1, AddsAndTakesAwayByTurnsWithThreeDigitsInEachRow) {
  GamePlayer play("T42L1");
  Child child(play);
  child.answer(true);
  bool added = bool(play.see("jia"));
  size_t covered = std::string::npos;
  // The layer is built again many times, because the numbers and the covered cell are drawn by
  // chance.
  for (int built = 0; built < 200; ++built) {
    play.game->OnGameLayerChange(2);
    const std::string sum = writtenSum(child);
    ASSERT_EQ(sum.size(), 9u);
    ASSERT_TRUE(sum[0] != '0' && sum[3] != '0' && sum[6] != '0') << sum;
    ASSERT_NE(sum.find('?'), covered);
    covered = sum.find('?');
    added = !added;
    ASSERT_EQ(child.node("jia").active(), added);
  }
}

TEST(T42L1, PassingTheTenthLayerEndsTheGameWhateverTheScore) {
  GamePlayer play("T42L1");
  Child child(play);
  child.answer(true);
  play.run(1);
  play.game->OnGameLayerChange(10);
  child.answer(true);
  ASSERT_TRUE(play.until(5, [&] { return play.over(); }));
  // Two right answers make 20, and the game still ends after the tenth layer.
  EXPECT_EQ(play.scores[0].score, 20);
}

}  // namespace app
