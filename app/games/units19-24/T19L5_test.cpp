/*
 * Plays the bin lesson by sight: the child keeps the last bin whose patient was visible and picks
 * it once choices open. The tests check the pace after losses and the reshuffle after a mistake.
 */
#include "app/gameshell/Skill_test.h"

namespace app {

// It keeps its eyes on the bin in which it has seen the doctor.
PLAYER(T19L5) {
  Ref<Node>& followed = child.memory<Ref<Node>>();
  child.waitUntil([&] {
    for (Node* bin : child.node("tong").children())
      if (const Ref<Node> seen = bin->find("patient"); seen && Input::shows(*seen)) followed = bin;
    return !child.open().empty();
  });
  child.pick([&](Node& bin) { return followed == bin; });
}

TEST(T19L5, IsFollowedSlowerAfterLosses) { expectFollowedSlower("T19L5"); }

TEST(T19L5, ShufflesAgainAfterAWrongBinAndLeavesOneBinOnEachPlace) {
  GamePlayer play("T19L5");
  Child child(play);
  child.answer(false);
  const double answered = Time::now;
  std::set<long> places;
  for (const Ref<Node>& bin : child.choices()) places.insert(std::lround(bin->position.x));
  EXPECT_EQ(places, (std::set<long>{-440, -142, 157, 457}));
  // 7 s for the wrong bin, 1 s before the shuffle, five moves of 1.2 s and 2.5 s for the question,
  // with half a second more: 17 s.
  EXPECT_NEAR(Time::now - answered, 7 + 1 + 5 * 1.2 + 2.5 + 0.5, 0.5);
  EXPECT_FALSE(play.see("patient"));
}

}  // namespace app
