#include "app/gameshell/Child.h"

namespace app {

static Node& food(Child& child, int lane) { return child.node("shiwu_" + std::to_string(lane)); }
static int laneOfThePlate(Child& child) {
  int lane = 1;
  while (food(child, lane).position.x + 100 < child.node("panzi").position.x) ++lane;
  return lane;
}

// Goes where the lit layer of the recipe comes down; and from under other food to where none lands for longest. Crosses
// no lane in which some lands.
PLAYER(T3L5, .hurries = true) {
  child.wait(0.14 / Time::tempo);  // until the plate is there
  const Ref<Node> next = child.see("next");
  if (!next) return;
  constexpr float near = 170, farthest = 2000;
  const Child::Nodes layers = child.shown(child.node("panzi"));
  const float top = child.placeOf(layers.empty() ? child.node("panzi") : *layers.back()).y;
  const auto worth = [&](int lane) {
    const float height = food(child, lane).position.y - top;
    const bool isWanted = child.picture(food(child, lane)) == child.picture(*next->parent());
    if (height < -10) return farthest / 2;  // it has passed
    return height < near && isWanted == child.rightly() ? farthest : height;
  };
  const int from = laneOfThePlate(child);
  int to = from;
  for (const int way : {-1, 1})
    for (int lane = from + way; lane >= 1 && lane <= 4 && worth(lane) > 95; lane += way)
      if (worth(lane) > worth(to)) to = lane;
  if (worth(from) > near && worth(to) < farthest) return;
  const int way = to < from ? -1 : 1;
  for (int lane = from; lane != to; lane += way) {
    if (child.byRemote) child.steer(way < 0 ? Key::Left : Key::Right);
    else child.press(child.node("Button_" + std::to_string(lane + way)));
  }
}

TEST(T3L5, TicksOffTheRecipeAndBeginsAnewAfterAWrongFood) {
  GamePlayer play("T3L5");
  Child child(play);
  while (play.game->currectCount < 2) child.answer(true);
  EXPECT_EQ(child.see("next")->parent(), child.node("ti1").children()[2]);
  while (play.game->errorCount == 0) child.answer(false);
  EXPECT_TRUE(play.see("done"));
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
