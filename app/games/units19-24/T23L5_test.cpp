/*
 * Plays a quiz about animals and checks its tallies, how long the board stays shut after a pick,
 * and that the creatures fade out. The player matches the phrase on screen with a card's text, and
 * one test uses the same match to tap cards itself. The others order right and wrong answers
 * outright.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

// A card is right when its text is listed under a phrase that can be read at that moment, so a new
// question needs a new entry here.
static bool answers(Child& child, const Node& card) {
  static const std::map<std::string, std::set<std::string>> knows = {
      {"能站着", {"骆驼", "长颈鹿", "大象", "猫头鹰", "马"}},
      {"不会站着", {"狗", "猪", "老虎", "熊猫"}},
      {"吃肉", {"老虎", "豹子", "狮子", "狼"}},
      {"吃草", {"鹿", "马", "大象", "羚羊"}},
      {"蛋", {"蛇", "蜥蜴", "鳄鱼", "青蛙"}},
      {"生宝宝", {"鹿", "马", "大象", "羚羊"}}};
  return std::ranges::any_of(
      knows, [&](const auto& fact) { return child.reads(fact.first) && fact.second.contains(Child::text(card)); });
}

PLAYER(T23L5) {
  child.pickAny([&](Node& card) { return answers(child, card); });
}

TEST(T23L5, ThreeWrongPicksLeadBackToTheFirstQuestion) {
  GamePlayer play("T23L5");
  Child child(play);
  for (const bool isRight : {true, false, true, false, false}) child.answer(isRight);
  child.choices();
  EXPECT_TRUE(child.reads("睡觉"));
  // The way back to the first question keeps the tally of two right and three wrong.
  EXPECT_EQ(play.game->currectCount, 2);
  EXPECT_EQ(play.game->errorCount, 3);
}

TEST(T23L5, TheBoardComesBackAfterEachStrikeAndSevenRightPicksFellAllCreatures) {
  GamePlayer play("T23L5");
  Child child(play);
  child.answer(false);
  EXPECT_NEAR(secondsUntilOpen(play), 2.5 + 3, aFewFrames);
  child.answer(true);
  EXPECT_NEAR(secondsUntilOpen(play), 3.5 + 3, aFewFrames);
  // One right pick was made above, so six more make seven.
  for (int pick = 1; pick < 7; ++pick) child.answer(true);
  play.run(4);
  for (const Node* creature : child.node("enermy").children()) EXPECT_EQ(creature->pose.alpha, 0) << creature->name();
}

// While the first is praised and its board leaves; it is judged as soon as the board is back.
TEST(T23L5, ASecondAnswerCountsOnceTheBoardIsBack) {
  for (const double pause : {0.4, 0.8}) {
    GamePlayer play("T23L5");
    Child child(play);
    // The right cards are collected while the first question stands, before a tap can change it.
    Child::Nodes cards = child.choices();
    std::erase_if(cards, [&](const Ref<Node>& card) { return !answers(child, *card); });
    for (const Ref<Node>& card : cards) {
      play.tapAt(Player::placeOf(*card));
      play.run(pause);
    }
    EXPECT_TRUE(play.until(7, [&] { return play.game->currectCount == 2; })) << pause;
  }
}

}  // namespace app
