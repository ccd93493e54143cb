/*
 * Sets fingers on a stage and checks what the gesture parts of a node report, how a delay behaves,
 * and whether random mazes hold together. A gesture test places nodes, attaches parts and
 * handlers, then lets frames run between changes of a finger. Handlers write into local strings or
 * counters, which the test compares at the end. The maze tests need no stage and repeat over fixed
 * seeds.
 */
#include "app/gameshell/OtherEx.h"

#include <cmath>

#include "app/gameshell/DelayPlayer.h"
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/Maze.h"
#include "engine/random.h"

namespace app {

// GameStage stands first among the bases because bases are built in that order and Player is given
// its world.
struct Gestures : GameStage, Player, testing::Test {
  Gestures() : GameStage(1), Player(GameStage::world) {}
  Ref<Node> thing(const char* name, Vec place) {
    Node& node = GameStage::world.canvas().add(name);
    node.size = {200, 200};
    node.position = place;
    return node;
  }
};

TEST_F(Gestures, ADraggedThingFliesHome) {
  const Ref<Node> ball = thing("ball", {-300, 0});
  const Ref<DragContent> drag = OtherEx::Add<DragContent>(ball);
  int dropped = 0;
  drag->endDrag = [&] {
    ++dropped;
    // The handler runs where the thing was let go, before the flight home has carried it far.
    EXPECT_GT(ball->position.x, 250);
  };
  drag->SetAutoBack(true, 0.5);
  // The local drag hides the method of that name, hence this->.
  this->drag({-300, 0}, {300, 0});
  EXPECT_EQ(dropped, 0);  // not allowed yet
  drag->SetCanDrag(true);
  this->drag({-300, 0}, {300, 0});
  EXPECT_EQ(dropped, 1);
  run(0.6);
  EXPECT_NEAR(ball->position.x, -300, 0.1);
}

TEST_F(Gestures, OneThatWasReplacedHearsNoMore) {
  const Ref<Node> pad = thing("pad", {});
  std::string heard;
  for (const char which : {'1', '2'}) {
    // Both rounds add the same three kinds to one node; a 1 in the result would come from a part
    // already replaced.
    OtherEx::Add<LongPressContent>(pad)->beginPress = [&heard, which] { heard += which; };
    OtherEx::Add<RoundContent>(pad)->onPointerDown = [&heard, which] { heard += which; };
    OtherEx::Add<SlideContent>(pad)->beginSlide = [&heard, which] { heard += which; };
    frame();
  }
  drag({}, {80, 0});
  EXPECT_EQ(heard, "222");
}

TEST_F(Gestures, InSingleModeASecondFingerMovesNothing) {
  const Ref<Node> one = thing("one", {-300, 0}), other = thing("other", {300, 0});
  for (const Ref<Node>& ball : {one, other}) OtherEx::Add<DragContent>(ball)->SetCanDrag(true);
  OtherEx::SetSingleMode(*one->has<DragContent>());
  for (const float y : {0.f, 50.f, 100.f}) {
    // Finger 0 lands a frame before finger 1, so the first thing holds the drag when the second is
    // touched.
    Input::finger(0, true, {-300, y});
    frame();
    Input::finger(1, true, {300, y});
    frame();
  }
  EXPECT_NEAR(one->position.y, 100, 0.1);
  EXPECT_EQ(other->position.y, 0);
}

TEST_F(Gestures, ASwipeTellsItsWay) {
  std::vector<Way> ways;
  OtherEx::Add<SlideContent>(thing("field", {}))->endSlideWay = [&](Way way) { ways.push_back(way); };
  // Each swipe strays 20 to the side of its 90, so the longer axis must decide: {-20, 90} is Up.
  for (const Vec to : {Vec{90, 20}, {-20, 90}, {-90, -20}, {20, -90}}) drag({0, 0}, to);
  EXPECT_EQ(ways, (std::vector{Way::Right, Way::Up, Way::Left, Way::Down}));
}

TEST_F(Gestures, ACrossIsHeldAndChangesItsArm) {
  const Ref<Node> pad = thing("pad", {});
  pad->add("effectArea").size = {200, 200};
  const Ref<CrossAreaContent> cross = OtherEx::Add<CrossAreaContent>(pad);
  std::string told;
  float held = 0;
  (*cross)[Way::Right].onDown = [&] { told += "right "; };
  (*cross)[Way::Right].onPressed = [&] { told = "(right) "; };  // in each frame of the drag
  (*cross)[Way::Right].onUp = [&] { told += "-right "; };
  (*cross)[Way::Up].onDown = [&] { told += "up "; };
  (*cross)[Way::Up].onUp = [&] { told += "-up "; };
  (*cross)[Way::Up].onHover = [&](float seconds) { held += seconds; };
  Input::finger(0, true, {5, 0});
  run(0.1);
  EXPECT_EQ(told, "");
  Input::finger(0, true, {80, 0});
  run(0.1);
  Input::finger(0, true, {0, 80});
  run(1);
  Input::finger(0, false, {0, 80});
  run(0.5);
  // onPressed assigns instead of adding, so it wipes the first "right " and its repeats leave a
  // single "(right) ".
  EXPECT_EQ(told, "(right) -right up -up ");  // no arm is left held
  // Up is held for the run of 1; hovering on after the release would add the 0.5 that follows.
  EXPECT_NEAR(held, 1, 0.05);
  told.clear();
  Input::finger(0, true, {80, 0});
  run(0.1);
  Input::finger(0, false, {80, 0});
  run(0.1);
  // A finger that lands on the arm and rests is no drag: onPressed would have replaced "right ".
  EXPECT_EQ(told, "right -right ");
}

TEST_F(Gestures, AJoystickPullsAsFarAsItsRing) {
  const Ref<Node> stick = thing("stick", {});
  stick->size = {600, 600};
  const Ref<RoundContent> round = OtherEx::Add<RoundContent>(stick);
  const Ref<Node> knob = round->frontObject = stick->add("knob");
  float strength = 0;
  round->onDirection = [&](Vec, float now) { strength = now; };
  Input::finger(0, true, {0, 0});
  frame();
  Input::finger(0, true, {0, 90});
  run(0.1);
  // The knob reaches 225 on this stick, so 90 / 225 = 0.4, and further down 180 / 225 = 0.8.
  EXPECT_NEAR(strength, 0.4, 0.01);
  Input::finger(0, true, {290, 0});
  run(0.1);
  EXPECT_NEAR(knob->position.x, 225, 0.1);
  Input::finger(0, false, {290, 0});
  run(0.3);
  EXPECT_NEAR(knob->position.x, 0, 0.1);
  Input::finger(0, true, {0, -180});
  run(0.1);
  EXPECT_NEAR(strength, 0.8, 0.01) << "a finger that rests beside the knob";
  Input::finger(0, false, {0, -180});
  frame();
}

TEST_F(Gestures, ALongPressEndsOnce) {
  const Ref<LongPressContent> press = OtherEx::Add<LongPressContent>(thing("button", {}));
  std::string told;
  press->beginPress = [&] { told += "begin "; };
  press->onPress = [&] { told += "long "; };
  press->endPress = [&] { told += "end "; };
  Input::finger(0, true, {});
  run(1);
  Input::finger(0, false, {});
  run(0.1);
  Input::finger(0, true, {});
  run(2.5);
  Input::finger(0, false, {});
  run(0.1);
  Input::finger(0, true, {});
  run(0.5);
  Input::finger(0, true, {300, 0});
  run(3);  // off the button
  // A hold of 1 is no long press, one of 2.5 is. The third press ends on leaving the button, so
  // the 3 spent outside add nothing.
  EXPECT_EQ(told, "begin end begin long end begin end ");
  EXPECT_EQ(press->currentPressTime(), 0);
}

TEST_F(Gestures, AFingerIsFollowedOrOnlyReported) {
  const Ref<Node> sled = thing("sled", {}), field = thing("field", {400, 0});
  OtherEx::Add<UIDragMover>(sled);
  Input::finger(0, true, {50, 0});
  frame();
  Input::finger(0, true, {150, 0});
  frame();
  // The finger went 100 from where it took hold, and the first frame covers 50 of it. The sled
  // ends at 100, not under the finger at 150.
  EXPECT_NEAR(sled->position.x, 50, 1);  // half of the way
  run(0.3);
  EXPECT_NEAR(sled->position.x, 100, 1);
  Input::finger(0, false, {150, 0});
  frame();

  const Ref<UpdateDragContent> report = OtherEx::Add<UpdateDragContent>(field);
  std::vector<float> places;
  report->onDrag = [&](Vec place) { places.push_back(std::round(place.x * World::unit)); };
  drag({400, 0}, {430, 0}, 0.05);
  EXPECT_TRUE(places.empty());
  report->SetCanDrag(true);
  drag({420, 0}, {440, 0}, 0.05);
  EXPECT_EQ(places.front(), 420);
  EXPECT_EQ(places.back(), 440);
  EXPECT_EQ(field->position.x, 400);
}

TEST_F(Gestures, ADelayWaitsWhileItsThingIsHidden) {
  const Ref<Node> bomb = thing("bomb", {});
  int bangs = 0;
  DelayPlayer::NewDelayDo(
      *bomb, [&] { ++bangs; }, 1);
  run(0.5);
  bomb->setActive(false);
  run(3);
  bomb->setActive(true);
  // Visible time is 0.5 + 0.4 = 0.9, short of the delay of 1; the 3 spent hidden must not count.
  run(0.4);
  EXPECT_EQ(bangs, 0);
  run(2);
  EXPECT_EQ(bangs, 1);
  EXPECT_FALSE(bomb->has<DelayPlayer>());
}

TEST(Maze, ItsEndsAreDeadEnds) {
  for (uint64_t seed = 1; seed <= 30; ++seed) {
    Random::seed(seed);
    Maze maze(7, 5);
    const std::vector<Maze::Cell> ends = {{6, 0}, {6, 4}, {0, 4}};
    const std::vector<std::vector<Maze::Cell>> ways = maze.Search({0, 0}, ends);
    for (size_t i = 0; i < ends.size(); ++i) {
      const Maze::Cell& end = maze.At(ends[i].x, ends[i].y);
      EXPECT_EQ(end.left + end.right + end.up + end.down, 1);
      // ASSERT leaves the test here, as back() on an empty way is undefined.
      ASSERT_FALSE(ways[i].empty());
      EXPECT_EQ(ways[i].back().x, end.x);
    }
  }
}

TEST(Maze, LeadsEverywhereAndToTheEnd) {
  for (uint64_t seed = 1; seed <= 30; ++seed) {
    Random::seed(seed);
    Maze maze(7, 5);
    const std::vector<Maze::Cell> way = maze.Search(0, 0, 6, 4), direct = Maze::RemoveCloseRote(way);
    for (const Maze::Cell& cell : maze.Cells()) EXPECT_TRUE(cell.visited);
    for (size_t i = 1; i < way.size(); ++i) {  // through open passages only
      const int x = way[i].x - way[i - 1].x, y = way[i].y - way[i - 1].y;
      const Maze::Cell& from = maze.At(way[i - 1].x, way[i - 1].y);
      EXPECT_TRUE(x == 1 ? from.right : x == -1 ? from.left : y == 1 ? from.up : from.down);
    }
    // Only the far corner gives 10 in a 7 by 5 maze: 6 + 4.
    EXPECT_EQ(direct.back().x + direct.back().y, 10);
    EXPECT_LE(direct.size(), way.size());
  }
  // Columns run from 0 to 2, so 3 lies outside.
  EXPECT_THROW(Maze(3, 3).Search(0, 0, 3, 0), std::out_of_range);
}

}  // namespace app
