/*
 * Finds the intruders by the names of the things that a slot shows, and presses those slots. One
 * test counts four on each shelf and presses the same slot twice, where the second press must
 * lose. The other taps two slots close together at several moments near the end of the
 * introduction and expects both to count.
 */
#include "app/gameshell/Child.h"

namespace app {

static bool holdsIntruder(Node& slot) {
  return std::ranges::any_of(Child::shown(slot), [](Ref<Node> thing) { return thing->name().starts_with("cuowu_"); });
}

PLAYER(T13L3) {
  child.choices();
  child.wait(0.6);  // until a new shelf stands
  child.pickAny(holdsIntruder);
}

TEST(T13L3, HidesFourThingsOnEachShelfAndCountsAMendedPlaceAsWrong) {
  for (const int shelf : {1, 2, 3}) {
    GamePlayer play("T13L3", {.pkIndex = shelf, .seed = uint64_t(shelf)});
    Child child(play);
    Child::Nodes found = child.choices();
    std::erase_if(found, [](Ref<Node> slot) { return !holdsIntruder(*slot); });
    ASSERT_EQ(found.size(), 4);
    child.press(*found.front());
    play.run(2);  // before that it would belong to the first press
    EXPECT_TRUE(Input::shows(found.front()->child("item")));
    child.press(*found.front());
    play.run(2.2);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
  }
}

TEST(T13L3, CountsWhatIsFoundWhileTheQuestionIsSummedUp) {
  for (const double moment : {12., 12.3, 12.6}) {
    GamePlayer play("T13L3");
    play.run(moment);
    Child::Nodes found;
    for (Node* group : play.game->node("ti1/groups").children())
      for (Node* slot : group->children())
        if (holdsIntruder(*slot)) found.push_back(slot);
    for (size_t i = 0; i < 2; ++i) {
      play.tapAt(Child::placeOf(*found.at(i)));
      // Shorter than the second that AwaitAnswer pauses after a find, so if the first tap is taken
      // at once, the next falls into that pause and has to be kept.
      play.run(0.4);
    }
    play.run(3);
    EXPECT_TRUE(play.see("2/4")) << moment;
  }
}

}  // namespace app
