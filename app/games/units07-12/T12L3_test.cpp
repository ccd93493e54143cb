/*
 * Solves the three riddles from what the scene shows and tests the game with that. The player
 * tells the rounds apart by a word in the question, then works out the answer for the item marked
 * as asked: from the depth of a boat, from the angle between child and dog, or from equal pictures
 * of tree and stump. None of this reads the game's own answer, so a wrong pairing in the game
 * makes the tests fail.
 */
#include <array>

#include "app/gameshell/Child.h"
#include "engine/anim.h"

namespace app {

// An item must be asked already, as the result of the search is used unchecked.
static Node& pointedAt(Child& child, const char* group) {
  const Child::Nodes all = child.shown(child.node(group));
  return **std::ranges::find_if(all, [](const Ref<Node>& one) { return one->child("asked").running(); });
}

// A lower y is deeper. No deeper boat means the heaviest animal, "daan_daxiang"; two deeper ones
// mean "daan_tuzi". The boats must have sunk by then.
static std::string passenger(Child& child) {
  const float height = pointedAt(child, "chuans").position.y;
  const auto deeper =
      std::ranges::count_if(child.node("chuans").children(), [&](Node* boat) { return boat->position.y < height; });
  return std::array{"daan_daxiang", "daan_laohu", "daan_tuzi"}[size_t(deeper)];
}

// Quarter turns against the clock, from the right.
static std::string view(Child& child) {
  static const std::map<std::string, int> ways = {{"youche", 0}, {"beimian", 1},    {"zuoche", 2},  {"chemian", 3},
                                                  {"girl", 0},   {"middle_boy", 1}, {"left_boy", 2}};
  // A dog at "beimian" (1) seen by "left_boy" (2) gives 1, "daan_zuoce". For "chemian" (3) and
  // "girl" (0) it is -3, and adding 4 before the remainder makes that 1 as well.
  const int fromNose = ways.at(pointedAt(child, "kids").name()) - ways.at(child.shown(child.node("gou")).at(0)->name());
  return std::array{"daan_zhengmian", "daan_zuoce", "daan_beimian", "daan_youche"}[size_t(fromNose + 4) % 4];
}

PLAYER(T12L3) {
  const Child::Nodes open = child.choices();
  if (!child.reads("树桩")) {
    const std::string wanted = child.reads("船") ? passenger(child) : view(child);
    return child.pick([&](Node& card) { return card.name() == wanted; });
  }
  Node& stump = pointedAt(child, "stumps");
  const auto fits = [&](Node& tree) { return child.picture(tree) == child.picture(stump.child("shutou")); };
  if (child.byRemote) return child.pick(fits);
  const auto tree = std::ranges::find_if(open, [&](const Ref<Node>& one) { return fits(*one) == child.rightly(); });
  child.carry(**tree, stump);
}

TEST(T12L3, PairsEachPoseWithWhatTheChildrenReallySee) {
  // The pose is drawn at random, so several seeds are played to meet different ones.
  for (uint64_t seed = 1; seed <= 10; ++seed) {
    GamePlayer play("T12L3", {.pkIndex = 2, .seed = seed});
    for (int item = 0; item < 3; ++item) Child(play).answer(true);
    play.run(4);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  }
}

TEST(T12L3, HintsAtTheRightAnswerUntilTheChildChooses) {
  for (const auto& [stage, clip] : {std::pair(2, "daantishi"), {3, "daantixing"}}) {
    GamePlayer play("T12L3", {.pkIndex = stage});
    play.game->isTips(true);
    Child child(play);
    const Child::Nodes open = child.choices();
    const auto isHinted = [&](const Ref<Node>& one) { return one->anim().current() == clip; };
    // Just past the 15 seconds of the game's tipMaxTime.
    play.run(16);
    EXPECT_EQ(std::ranges::count_if(open, isHinted), 1);
    child.answer(true);
    EXPECT_EQ(std::ranges::count_if(open, isHinted), 0);
  }
}

TEST(T12L3, HeedsOnlyTheStumpThatIsAskedAndForgetsAPlacedTree) {
  GamePlayer play("T12L3", {.pkIndex = 3});
  Child child(play);
  child.choices();
  // Dropped on a stump that is not the asked one, so all four trees must remain.
  child.carry(child.node("daan3"), child.node("n3_3"));
  EXPECT_EQ(child.choices().size(), 4);
  for (const char* tree : {"daan1", "daan2"}) {  // one of them is wrong, and only touched
    play.tap(child.node(tree));
    EXPECT_EQ(child.choices().size(), 4);
  }
  child.byRemote = true;
  child.answer(true);
  const Child::Nodes left = child.choices();
  EXPECT_EQ(left.size(), 3);
  EXPECT_EQ(std::ranges::count(left, Input::focus), 1);
  EXPECT_FALSE(play.over());
}

}  // namespace app
