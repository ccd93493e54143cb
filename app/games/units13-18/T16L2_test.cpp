/*
 * Finds the calling animal by the sound word in the question, and checks the times of the calls
 * and of the first hint.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T16L2) {
  static const std::map<std::string, std::string> calls = {
      {"ma", "咴"},        {"niu", "哞"},    {"yang", "咩"},  {"gou", "汪"},     {"houzi", "吱"},
      {"zhu", "哼"},       {"ji", "喔"},     {"shizi", "吼"}, {"laohu", "嗷"},   {"yazi", "嘎"},
      {"daxiang", "鼻子"}, {"qingwa", "呱"}, {"mao", "喵"},   {"jingyu", "喷水"}};
  child.pick([&](Node& card) { return child.reads(calls.at(card.name())); });
}

TEST(T16L2, TheAnimalCallsEveryFiveSecondsAndStirsAfterFifteen) {
  GamePlayer play("T16L2", {.pkIndex = 3});
  const Child::Nodes cards = Child(play).choices();
  EXPECT_EQ(cards.size(), 6u);
  // The cards open about 3 s after the first call, so this stops near 14 s, just short of the
  // hint.
  play.run(11);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(1);
  EXPECT_TRUE(play.heard("soundtips"));
  long calls = 0;
  for (const Ref<Node>& card : cards) calls += std::ranges::count(play.sounds, "t16l2" + card->name());
  EXPECT_EQ(calls, 4);
}

}  // namespace app
