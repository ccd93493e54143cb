/*
 * Plays the picture search through the shared helpers and checks two rules: the gem is sought
 * exactly once and lies where BaoShi does, and wrong taps are free while a hint is gone after a
 * right one.
 */
#include "app/games/units31-36/FindPictureGame_test.h"

namespace app {

PLAYER(T35L4, .misses = false, .loses = false) { findPictures(child); }

TEST(T35L4, TheGemIsAlwaysSoughtWhereItLies) {
  std::set<float> places;
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T35L4", {.pkIndex = 3, .seed = seed});
    Child child(play);
    play.run(5);
    const Ref<Node> gem = child.node("ti3/Btns/gem-stone");
    EXPECT_EQ(std::ranges::count(soughtThings(child), gem), 1);
    EXPECT_EQ(gem->position, child.node("BaoShi").position);
    places.insert(gem->position.x);
  }
  // One place for six seeds would mean that the draw among the three does nothing.
  EXPECT_GT(places.size(), 1u);
}

TEST(T35L4, AHintShowsTheSoughtThingsUntilTheNextTapAndWrongTapsAreFree) {
  GamePlayer play("T35L4", {.pkIndex = 2});
  Child child(play);
  // Longer than the 100 seconds of tipMaxTime, so the hint is showing by now.
  child.wait(106);
  const Child::Nodes things = soughtThings(child);
  for (const Ref<Node>& thing : things) EXPECT_EQ(thing->get<Picture>().tint.a, 1);
  play.tapAt({});
  EXPECT_TRUE(play.heard("EffectError2"));
  child.answer(true);
  for (const Ref<Node>& thing : things) EXPECT_EQ(thing->get<Picture>().tint.a, 0);
  play.run(5);
  EXPECT_FALSE(play.over());
}

}  // namespace app
