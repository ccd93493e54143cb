#include "app/gameshell/Placing.h"

#include <ranges>

#include "app/gameshell/BareGame_test.h"

namespace app {
namespace {

// Who does the same as the hand has not answered, and has not pressed something else either.
TEST(Placing, TheHandPressesTheGapBetweenTwoChoices) {
  struct Row {
    Vec first, step;
    int count;
  };
  constexpr float card = 158;
  for (const Row row : {Row{{-450, -246}, {180, 0}, 6}, {{-246, -150}, {246, 0}, 3}, {{480, 120}, {0, -210}, 3}}) {
    World world;
    Node& stage = world.canvas().add("stage");
    addSquare(stage, "plate", row.first + row.step + Vec{0, 160});
    std::vector<Ref<Node>> cards;
    for (int i = 0; i < row.count; ++i) {
      cards.emplace_back(addSquare(stage, "card", row.first + row.step * float(i), card));
      cards.back()->add<Button>();
      cards.back()->solid = true;
    }
    const std::optional<Vec> hand = placeBeside(cards, stage);
    ASSERT_TRUE(hand);
    const Vec tip = stage.frame().in(*hand) - fromFingertip;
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

}  // namespace
}  // namespace app
