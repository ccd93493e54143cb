/*
 * Plays the listening quiz with a table of facts: a gate is right if it contains the named thing
 * and the question has the matching words. The tests time the end of a battle. They also check
 * that a question gives a single tip, even after a wrong gate.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T22L1) {
  static const std::map<std::string, std::string> knows = {
      {"elephant", "最大"},     {"mouse", "最小"},         {"bird", "天上飞"},   {"fish", "水里"},
      {"banana", "水果"},       {"airplane", "翅膀"},      {"sailboat", "海上"}, {"automobile", "马路"},
      {"green-circle", "圆形"}, {"blue-square", "正方形"}, {"star", "五个角"},   {"running-shoe", "脚上"},
      {"ear", "声音"},          {"rooster", "起床"},       {"sun", "暖暖"},      {"crescent-moon", "夜里"},
      {"rainbow", "七种"}};
  child.pick([&](Node& gate) {
    return std::ranges::any_of(knows,
                               [&](const auto& fact) { return gate.find(fact.first) && child.reads(fact.second); });
  });
}

TEST(T22L1, ABattleEndsWhenTheSkierHasArrived) {
  expectBattleEnds("T22L1", true, 4.5);
  expectBattleEnds("T22L1", false, 6);
}

TEST(T22L1, HintsOnceForEachQuestionEvenWhereHintsAreOff) {
  GamePlayer play("T22L1", {.remind = false});
  Child child(play);
  secondsUntilOpen(play);
  // 19 s stays below the tipMaxTime of 20, and the next 1.5 s pass it.
  play.run(19);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(1.5);
  EXPECT_TRUE(play.heard("soundtips") && play.see("Finger"));
  child.answer(false);
  // 2 + 1 + 1 s of Slide, then 0.5 s until the gates stand.
  EXPECT_NEAR(secondsUntilOpen(play), 4.5, aFewFrames);
  play.run(21);
  EXPECT_FALSE(play.see("Finger"));
}

}  // namespace app
