/*
 * Solves each stack by trying every subset of its blocks and comparing how it would settle with
 * the figure. The player removes what the found subset leaves out. The tests use the same search
 * to show that each level has one solution, and compare the settled stack with the figure.
 */
#include "app/gameshell/Hand_test.h"
#include "engine/lists.h"

namespace app {
namespace {

using Shape = std::set<std::tuple<std::string, long, long>>;  // each block's look and place

Shape shapeOf(const Child::Nodes& blocks) {  // as they come to rest; given from the ground up
  // Blocks are known by picture and resting place, so two that look alike may stand in for each
  // other.
  Shape shape;
  std::vector<std::pair<Ref<Node>, float>> tops;
  for (const Ref<Node>& block : blocks) {
    float ground = 0;
    for (const auto& [lower, top] : tops)
      if (2 * std::abs(block->position.x - lower->position.x) < block->size.x + lower->size.x - 1)
        ground = std::max(ground, top);
    tops.emplace_back(block, ground + block->size.y);
    shape.emplace(Child::picture(*block), std::lround(block->position.x), std::lround(ground));
  }
  return shape;
}

// Each choice of blocks that drops into the figure.
std::vector<Child::Nodes> waysToKeep(const Child::Nodes& blocks, const Node& figure) {
  const Shape wanted = shapeOf(childrenOf(figure));
  std::vector<Child::Nodes> ways;
  // Each bit of choice keeps one block: of three blocks, 5 (binary 101) keeps the first and third.
  // Order is preserved, as shapeOf needs, but each further block doubles the work.
  for (unsigned choice = 0; choice < 1u << blocks.size(); ++choice) {
    Child::Nodes kept;
    for (size_t i = 0; i < blocks.size(); ++i)
      if (choice >> i & 1) kept.push_back(blocks[i]);
    if (kept.size() == wanted.size() && shapeOf(kept) == wanted) ways.push_back(kept);
  }
  return ways;
}

}  // namespace

PLAYER(T34L1) {
  const Child::Nodes blocks = child.choices();
  // Searched again at each call, from the blocks still open; at(0) throws if no subset fits.
  const Child::Nodes kept = waysToKeep(blocks, child.node("levelParent").child("figure")).at(0);
  child.pickAny([&](Node& block) { return !isAmong(kept, Ref<Node>(block)); });
}

TEST(T34L1, TheHandPressesNoBlock) {
  expectHandHelps("T34L1", [](Child& child, const HandMove& move) {
    // Being on a block means lying within half its size of the centre on both axes.
    return std::ranges::none_of(child.open(), [&](Ref<Node> block) {
      const Vec away = move.on(*block);
      return std::abs(away.x) < block->size.x / 2 && std::abs(away.y) < block->size.y / 2;
    });
  });
}

TEST(T34L1, EachFigureComesFromItsStackInOneWayOnly) {
  GamePlayer play("T34L1");
  for (const char* list : {"level1Prefab", "level2Prefab", "level3Prefab"})
    for (Node* level : play.game->node(list).children())
      EXPECT_EQ(waysToKeep(childrenOf(level->child("selectBtn")), level->child("figure")).size(), 1u) << level->name();
}

TEST(T34L1, DropsIntoTheFigureAndIsLockedOnceSolved) {
  GamePlayer play("T34L1", {.pkIndex = 2});
  Child child(play);
  // The number of blocks to remove: a stack of seven for a figure of four takes three answers.
  const size_t parts = child.choices().size() - child.node("levelParent").child("figure").children().size();
  for (size_t i = 0; i < parts; ++i) child.answer(true);
  play.run(2.1);
  const Child::Nodes left = Child::shown(child.node("levelParent").child("selectBtn"));
  Shape standing;
  for (const Ref<Node>& block : left) {
    standing.emplace(Child::picture(*block), std::lround(block->position.x),
                     std::lround(block->position.y - block->size.y / 2));
    // These taps come after the solution; the single Win expected below shows that they change
    // nothing.
    play.tap(*block);
  }
  EXPECT_EQ(standing, shapeOf(childrenOf(child.node("levelParent").child("figure"))));
  EXPECT_TRUE(play.heard("T34L1FKMove"));
  play.run(6);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

}  // namespace app
