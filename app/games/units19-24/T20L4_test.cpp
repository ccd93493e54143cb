/*
 * Plays the game by comparing the kind of the piece on each option with the kind of the hole in
 * view. The tests check that a wrong answer leaves the four pieces as they lay and that a hint is
 * heard with reminders off.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T20L4) {
  child.pick([&](Node& option) {
    return child.kindOf(option.child("diamond"), "pieces") == child.kindOf(*child.see("hole"), "holes");
  });
}

TEST(T20L4, TurnsThePiecesFromTheSecondRockOnAndTakesAWrongOneBack) {
  GamePlayer play("T20L4");
  Child child(play);
  const auto pieces = [&] {
    std::vector<std::pair<long, long>> lying;
    for (const char* option : {"btn1", "btn2", "btn3", "btn4"}) {
      const Node& piece = child.node(option).child("diamond");
      // Adding 360 before the remainder turns -90 into 270, so equal turns compare equal.
      lying.emplace_back(std::lround(piece.position.y), std::lround(piece.rotation.z + 360) % 360);
    }
    return lying;
  };
  for (int rock = 1; rock <= 2; ++rock) {
    child.choices();
    const auto before = pieces();
    EXPECT_EQ(before[0].second == 0, rock == 1);
    child.answer(false);
    child.choices();
    EXPECT_EQ(pieces(), before);
    child.answer(true);
  }
}

TEST(T20L4, HintsEvenWhereHintsAreSwitchedOff) {
  GamePlayer play("T20L4", {.remind = false});
  Child(play).choices();
  play.run(21);
  EXPECT_TRUE(play.heard("soundtips"));
}

}  // namespace app
