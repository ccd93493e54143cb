/*
 * Reads the numbers off the dishes and washes the lowest or the highest, as the question says. The
 * tests check which numbers are dealt, and how input is treated while a dish is being washed.
 */
#include "app/gameshell/Child.h"

namespace app {

// Sorted upwards, so the dish that is due is at one end of the list.
static std::vector<int> numbersOnTheTable(Child& child) {
  std::vector<int> numbers;
  for (const Ref<Node>& dish : child.choices()) numbers.push_back(std::stoi(child.text(*dish)));
  std::ranges::sort(numbers);
  return numbers;
}

PLAYER(T5L4) {
  const std::vector<int> numbers = numbersOnTheTable(child);
  const int due = child.reads("最小") ? numbers.front() : numbers.back();
  child.pick([&](Node& dish) { return std::stoi(child.text(dish)) == due; });
}

TEST(T5L4, DealsFiveInARowAndThenOneOfEachPair) {
  for (int round = 1; round <= 3; ++round) {
    GamePlayer play("T5L4", {.pkIndex = round, .seed = uint64_t(round)});
    Child child(play);
    const std::vector<int> numbers = numbersOnTheTable(child);
    ASSERT_EQ(numbers.size(), 5);
    // Round 1 must count up by one from its lowest number. Later each number halved gives its
    // place: 1, 2, 5, 6, 9 become 0, 1, 2, 3, 4.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(round == 1 ? numbers[size_t(i)] - numbers[0] : numbers[size_t(i)] / 2, i);
  }
}

TEST(T5L4, WhoTapsOnWhileADishIsWashedHasThemAllWashedInThatOrder) {
  GamePlayer play("T5L4", {.pkIndex = 1});
  Child child(play);
  Child::Nodes dishes = child.choices();
  std::ranges::sort(dishes, {}, [](const Ref<Node>& dish) { return std::stoi(Child::text(*dish)); });
  for (const Ref<Node>& dish : dishes) {
    // A wash takes more than 2.4 seconds, so these taps run ahead of it and have to be remembered
    // in their order.
    play.drag(*dish, *dish, 0.2);
    play.run(0.9);
  }
  EXPECT_TRUE(play.until(30, [&] { return play.over(); }));
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

TEST(T5L4, TakesNoInputUntilTheDishHasLandedOrIsBack) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T5L4");
    Child child(play);
    child.byRemote = true;
    child.answer(isRight);
    // Eight steps of 0.25 seconds end while the dish is still being washed or flying, so none of
    // these presses may count as a second answer.
    for (int presses = 0; presses < 8; ++presses) {
      play.run(0.25);
      play.press(Key::Right);
      play.press(Key::Enter);
    }
    EXPECT_EQ(play.game->currectCount + play.game->errorCount, 1);
    EXPECT_EQ(child.choices().size(), isRight ? 4 : 5);
  }
}

}  // namespace app
