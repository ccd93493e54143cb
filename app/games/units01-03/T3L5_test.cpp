/*
 * Plays T3L5 by looking ahead at what falls in each lane and moving the plate one lane at a time,
 * towards the wanted food or, for a wrong answer, towards another. The tests check that a wrong
 * food empties the plate and restarts the round, and that the plate moves by single lanes and
 * stops at the edge.
 */
#include <array>

#include "app/gameshell/Child.h"

namespace app {

static Node& food(Child& child, int lane) { return child.node("shiwu_" + std::to_string(lane)); }
// The first lane from the left that is not more than 100 units left of the plate, so it also gives
// an answer while the plate slides.
static int laneOfThePlate(Child& child) {
  int lane = 1;
  while (food(child, lane).position.x + 100 < child.node("panzi").position.x) ++lane;
  return lane;
}

// Looks some steps ahead: to where the lit layer of the recipe comes down, and away from under all else.
PLAYER(T3L5, .hurries = true) {
  constexpr int ahead = 8;
  constexpr float aStep = 100, onIt = 30,
                  never = -1e3f;   // units that food falls while a small hand taps; at which it is caught
  child.wait(0.14 / Time::tempo);  // until the plate is there
  const Ref<Node> next = child.see("next");
  if (!next) return;
  const Child::Nodes layers = child.shown(child.node("panzi"));
  // The pile grows, so the height of catching is taken from its last layer, or from the plate if
  // there is none.
  const float top = child.placeOf(layers.empty() ? child.node("panzi") : *layers.back()).y + onIt;
  const bool isRight = child.rightly();
  std::array<float, 6> worth = {never, 0, 0, 0, 0, never};  // by lane, beside the outer ones nothing
  // Goes from the farthest step back to the present. Where nothing comes down, a lane is worth the
  // best that it or a neighbour offers one step later, as the plate moves one lane a step.
  for (int step = ahead; step > 0; --step) {
    const std::array<float, 6> later = worth;
    for (int lane = 1; lane <= 4; ++lane) {
      const bool isWanted = child.picture(food(child, lane)) == child.picture(*next->parent());
      // Step 1 is centred on food 50 units above the top, step 2 on 150. Food within 80 units of
      // the centre counts as coming down in that step.
      const float height = food(child, lane).position.y - top - (float(step) - 0.5f) * aStep;
      if (std::abs(height) < aStep / 2 + onIt)
        worth[size_t(lane)] = isWanted == isRight ? float(ahead - step + 1) : never;
      else worth[size_t(lane)] = std::max({later[size_t(lane) - 1], later[size_t(lane)], later[size_t(lane) + 1]});
    }
  }
  const auto from = size_t(laneOfThePlate(child));
  const size_t to = worth[from - 1] > worth[from + 1] ? from - 1 : from + 1;
  // On a tie the plate stays where it is.
  if (worth[to] <= worth[from]) return;
  if (child.byRemote) child.steer(to < from ? Key::Left : Key::Right);
  else child.press(child.node("Button_" + std::to_string(to)));
}

TEST(T3L5, TicksOffTheRecipeAndBeginsAnewAfterAWrongFood) {
  GamePlayer play("T3L5");
  Child child(play);
  while (play.game->currectCount < 2) child.answer(true);
  // Two layers are on the plate, so the third, index 2, is lit.
  EXPECT_EQ(child.see("next")->parent(), child.node("ti1").children()[2]);
  while (play.game->errorCount == 0) child.answer(false);
  EXPECT_TRUE(play.see("done"));
  // Just over the 4 s that the game waits before it empties the plate.
  play.run(4.2);
  EXPECT_FALSE(play.see("done"));
  EXPECT_FALSE(play.see("ceng1"));
  EXPECT_TRUE(play.see("ti1"));
}

TEST(T3L5, MovesThePlateByKeysAndSwipes) {
  GamePlayer play("T3L5");
  Child child(play);
  play.run(8);
  const struct {
    Key key;
    bool byRemote;
    // Up must leave the plate alone, and the last Left finds it already at the edge.
    int lane;
  } moves[] = {{Key::Up, true, 1},   {Key::Right, true, 2}, {Key::Right, false, 3},
               {Key::Left, true, 2}, {Key::Left, true, 1},  {Key::Left, true, 1}};
  for (const auto& move : moves) {
    child.byRemote = move.byRemote;
    child.steer(move.key);
    play.run(0.2);
    EXPECT_EQ(laneOfThePlate(child), move.lane);
  }
  play.tap("Button_4");
  play.run(0.2);
  EXPECT_EQ(laneOfThePlate(child), 2) << "one lane a tap, however far it points";
}

}  // namespace app
