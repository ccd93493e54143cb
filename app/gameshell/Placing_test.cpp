/*
 * Lays out keys on the stage of a small world, asks handOn or placeBeside for a hand, and measures
 * where it has come to stand. The hand's place is in world units, so the tests bring it into the
 * stage's frame before comparing it with a key's position. The expectations are distances and
 * overlaps rather than exact places, which leaves room to tune the placing. The first three tests
 * look at gaps between several things, the rest at a hand on one key.
 */
#include "app/gameshell/Placing.h"

#include <ranges>

#include "app/gameshell/BareGame_test.h"

namespace app {
namespace {

// Half the side of the square that the tests take for the palm, around the hand's place.
constexpr float halfHand = 48;

Node& addKey(Node& stage, Vec place, float size) {
  Node& key = addSquare(stage, "key", place, size);
  key.add<Button>();
  key.solid = true;
  return key;
}

// Who does the same as the hand has not answered, and has not pressed something else either.
TEST(Placing, TheHandPressesTheGapBetweenTwoChoices) {
  struct Row {
    Vec first, step;
    int count;
  };
  // Steps of 180 leave gaps of 22 between these cards, steps of 246 gaps of 88, and the column's
  // 210 gaps of 52.
  constexpr float card = 158;
  for (const Row row : {Row{{-450, -246}, {180, 0}, 6}, {{-246, -150}, {246, 0}, 3}, {{480, 120}, {0, -210}, 3}}) {
    World world;
    Node& stage = world.canvas().add("stage");
    addSquare(stage, "plate", row.first + row.step + Vec{0, 160});
    std::vector<Ref<Node>> cards;
    for (int i = 0; i < row.count; ++i) cards.emplace_back(addKey(stage, row.first + row.step * float(i), card));
    const std::optional<HandPose> hand = placeBeside(cards, stage);
    ASSERT_TRUE(hand);
    // Undoes the way from the fingertip to the middle of the hand: at angle 0 the tip lies 16 to
    // the left of the place and 48 above it.
    const Vec tip = stage.frame().in(hand->place) - turnedBy(fromFingertip, hand->angle);
    // Along the row the tip may be 12 off the middle of the gap; across it, it must stay within
    // half a card, 79, so that it still points between the two.
    const auto isBetween = [&](const Ref<Node>& one, const Ref<Node>& next) {
      const Vec middle = (one->position + next->position) * 0.5f, off = tip - middle;
      const bool isRow = row.step.x > 0;
      return std::abs(isRow ? off.x : off.y) < 12 && std::abs(isRow ? off.y : off.x) < card / 2;
    };
    EXPECT_TRUE(std::ranges::any_of(std::views::iota(1, row.count),
                                    [&](int i) { return isBetween(cards[size_t(i - 1)], cards[size_t(i)]); }))
        << "its tip is at " << tip.x << " " << tip.y;
  }
}

// What a hand hides weighs more than how it points, and that more than how far it is from the middle.
TEST(Placing, TheWeightiestReasonDecidesBetweenTheGaps) {
  World world;
  Node& stage = world.canvas().add("stage");
  std::vector<Ref<Node>> cards;
  // The gaps are 86 wide, with their middles at -366, -122, 122 and 366.
  for (const float x : {-488.f, -244.f, 0.f, 244.f, 488.f}) cards.emplace_back(addKey(stage, {x, -100}, 158));
  const auto tip = [&] {
    const HandPose hand = placeBeside(cards, stage).value();
    EXPECT_EQ(hand.angle, 0) << "it points up where it can";
    // The absolute value makes the left and the right gap of a pair equal, as both are as good. At
    // angle 0 the offset needs no turning.
    return std::abs(stage.frame().in(hand.place).x - fromFingertip.x);
  };
  EXPECT_NEAR(tip(), 122, 12) << "next to the middle";
  for (const float x : {-122.f, 122.f}) {
    // It spans 108 across and reaches from -281 to -81, so it fills the gap where the palm would
    // be.
    Node& picture = addSquare(stage, "picture", {x, -181}, 200);  // under a hand that points up
    picture.size.x = 108;
    picture.add<Picture>();
  }
  // Both inner gaps now cost something, so the hand moves out to 366 although that is farther from
  // the middle.
  EXPECT_NEAR(tip(), 366, 12) << "where it hides nothing";
}

TEST(Placing, TheHandShowsNothingThatHasBeenFound) {
  World world;
  Node& stage = world.canvas().add("stage");
  std::vector<Ref<Node>> cards;
  for (const float x : {-366.f, -122.f, 122.f, 366.f}) cards.emplace_back(addKey(stage, {x, -222}, 200));
  // A thing that has been found is one that no longer takes a touch.
  cards[1]->interactable = false;
  const std::optional<HandPose> hand = placeBeside(cards, stage);
  ASSERT_TRUE(hand);
  // The gaps at -244 and 0 border on the found card, which leaves the one at 244, to the right of
  // the card at 122.
  EXPECT_GT(stage.frame().in(hand->place).x, cards[2]->position.x);
  cards[2]->interactable = false;
  // Now each gap has a found card at its side, and the answer is no hand at all rather than a
  // poorer place.
  EXPECT_FALSE(placeBeside(cards, stage));  // what is left lies at either end
}

TEST(Placing, ThePalmHidesNoOtherKeyOfACross) {
  World world;
  Node& stage = world.canvas().add("stage");
  // The keys of the cross stand 110 from its middle, so neighbours are 110 apart both across and
  // up.
  constexpr float size = 96, apart = 110;
  std::vector<Ref<Node>> keys;
  for (const Vec way : {Vec{0, 1}, {0, -1}, {-1, 0}, {1, 0}})
    keys.emplace_back(addKey(stage, Vec{-440, -120} + way * apart, size));
  for (const Ref<Node>& key : keys) {
    const Vec palm = stage.frame().in(handOn(*key, stage).place);
    for (const Ref<Node>& other : keys) {
      const Vec off = palm - other->position;
      // The overlap of two squares with half sides of 48: 96 less the distance, on each axis. With
      // the palm 80 across and 60 up from a key it is 16 * 36 = 576, below the limit of 1152.
      // Without the zeros two negative sides would multiply to a false overlap.
      const float hidden =
          std::max(0.f, halfHand + size / 2 - std::abs(off.x)) * std::max(0.f, halfHand + size / 2 - std::abs(off.y));
      EXPECT_TRUE(other == key || hidden < size * size / 8) << hidden;
    }
  }
}

TEST(Placing, AHintLeavesTheSumAboveInSight) {
  World world;
  Node& stage = world.canvas().add("stage");
  const Node& answer = addKey(stage, {0, 0}, 120);
  addKey(stage, {0, -130}, 120);  // so that the hand does not lie below
  Node& sum = stage.add("sum");
  sum.position.y = 110;
  sum.add<Text>().text = "2 + 3 + 9 = ?";
  // Below 110 - 48 = 62 the palm's upper edge stays under the middle line of the sum.
  EXPECT_LT(stage.frame().in(handOn(answer, stage).place).y, sum.position.y - halfHand);
}

TEST(Placing, AKeyInTheCornerKeepsItsSignInSight) {
  World world;
  Node& stage = world.canvas().add("stage");
  // Its edges are at 628 and -348, only 12 from those of a screen of 1280 x 720, so there is no
  // room for a hand at its lower right.
  const Node& key = addKey(stage, {580, -300}, 96);
  const Vec off = stage.frame().in(handOn(key, stage).place) - key.position;
  // More than 60 away on one axis, the palm's edge is more than 12 clear of the key's middle,
  // where its sign stands.
  EXPECT_GT(std::max(std::abs(off.x), std::abs(off.y)), halfHand + 12);
}

}  // namespace
}  // namespace app
