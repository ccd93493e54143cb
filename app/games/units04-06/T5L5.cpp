// Sorting rubbish: what can be recycled goes into the left bin, all else into the right one. A stage ends when nothing
// is left.
#include <cmath>

#include "app/games/common/PieceSlots.h"
#include "app/gameshell/StageGame.h"

namespace app {

// AwaitAnswer takes one drop at a time and judges it, while ThrowIn or SendBack plays on its own.
// items holds what is left of the stage, and that alone decides when it ends.
struct GamePrimaryT5L5 : StageGame {
  // The bins are 461 apart and two radii make 454, so the circles never meet and a drop lies in
  // one bin at most.
  static constexpr float dropRadius = 227;
  static constexpr Vec leftPlace = {-232, -196}, rightPlace = {229, -196};
  static constexpr float overBin = 0, binDepth = -144;

  Ref<PieceSlots> items;
  Ref<Node> leftBin, rightBin;
  FIELDS(StageGame, items, leftBin, rightBin)

  int leftCount = 0, rightCount = 0;

  GamePrimaryT5L5() {
    pace = {.title = 4, .mark = 1.5, .fadeOut = 3, .next = 3, .again = 1, .lost = 2};
    stroke = {{0, 130}, {-140, 40}, {140, 40}, {0, 130}};
  }

  Routine StartGame(int stage) override {
    leftCount = rightCount = 0;
    for (int i = 1; i <= 3; ++i) node("game" + std::to_string(i) + "Root").setActive(i == stage);
    items->Set(childrenOf(node("game" + std::to_string(stage) + "Root")), {leftBin, rightBin});
    items->slotUnder = [this](const Node& item) { return BinUnder(item.position); };
    // Nothing here waits, and this is what makes the function a coroutine that can return a
    // Routine.
    co_return;
  }

  Ref<Node> BinUnder(Vec place) const {
    if (squaredLength(place - leftPlace) < dropRadius * dropRadius) return leftBin;
    if (squaredLength(place - rightPlace) < dropRadius * dropRadius) return rightBin;
    return {};
  }

  bool IsStageDone() const override { return items->left() == 0; }

  Routine AwaitAnswer() override {
    co_await items->Drop();
    const bool isLeft = items->slot == leftBin;
    // Right are a "_ke" item on the left and any other on the right, where both sides of the
    // comparison are false.
    const bool isCorrect = isLeft == items->piece->name().ends_with("_ke");
    if (isCorrect) {
      const int count = ++(isLeft ? leftCount : rightCount);
      // Only the first right item in each bin brings its explanation, once a stage, as StartGame
      // resets the counts.
      if (count == 1) Say(introduction(isLeft ? 2 : 3));
      // Taken off the list before its animation, so left() no longer counts an item that is still
      // falling. ThrowIn gets its own Ref, which stays good when the next drop changes
      // items->piece.
      items->Remove();
      ThrowIn(items->piece, items->slot);
    } else {
      SendBack(items->piece, items->slot);
    }
    Decide(isCorrect);
  }

  // The lids open outwards, to 70 degrees on the left and -70 on the right. The item shrinks for
  // one second, just as long as its two moves of 0.5 take, so it is gone when it reaches the depth
  // of the bin.
  Routine ThrowIn(Ref<Node> item, Ref<Node> bin) {
    constexpr float lidOpen = 70;  // degrees
    const Ref<Node> lid = bin->child("lid");
    tween(lid, 0.4).turnTo({0, 0, bin == leftBin ? lidOpen : -lidOpen});
    co_await tween(item, 0.25).scaleTo(1.2f).yoyo(4);
    tween(item, 1).scaleTo(0).ease(Ease::InQuad);
    co_await tween(item, 0.5).moveTo({bin->position.x, overBin});
    co_await tween(item, 0.5).yTo(binDepth);
    Say("T5L5Drop");
    tween(lid, 0.25).turnTo({});
  }

  // It swings above the bin, whose word and sign tell what belongs there.
  Routine SendBack(Ref<Node> item, Ref<Node> bin) {
    constexpr float strength = 90, swings = 5;
    tween(item, 0.2).moveTo({bin->position.x, overBin});
    // Five full swings that die away evenly. At t 0.05 the angle is 90 * 0.95 = 85.5 degrees, and
    // at t 1 it is 0, so the item goes home upright.
    co_await tween(item, 0.5).ease(Ease::Linear).vary(0, 1, [item](float t) {
      item->rotation.z = strength * (1 - t) * std::sin(t * swings * 2 * pi);
    });
    items->SendHome();
  }
};
COMPONENT(GamePrimaryT5L5)

}  // namespace app
