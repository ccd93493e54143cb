/*
 * Runs the scene components on a bare stage and moves the clock by hand, checking just before and
 * just after the moments at which something should change. The fixture supplies one empty node,
 * `thing`, to which each test adds what it examines.
 */
#include "app/games/common/SceneParts.h"

#include "app/gameshell/GamePlayer.h"
#include "engine/contacts.h"

namespace app {

struct SceneParts : testing::Test {
  GameStage stage{1};
  Player player{stage.world};
  Node& thing = stage.world.canvas().add("thing");
};

TEST_F(SceneParts, GrowingAndHidingBeginAnewWithEachShowing) {
  thing.add<ObjEnlarge>();
  thing.add<HideTitle>();
  player.run(4);
  EXPECT_EQ(thing.scale.x, 1);
  thing.setActive(false);
  thing.setActive(true);
  EXPECT_EQ(thing.scale.x, 0);
  // Four seconds passed before the node was hidden. Had the first countdown survived, it would
  // fire two seconds into this run; the new one ends between 5.9 and 6.1.
  player.run(5.9);
  EXPECT_TRUE(thing.active());
  player.run(0.2);
  EXPECT_FALSE(thing.active());
}

TEST_F(SceneParts, AFlashAndASweepLeaveNothingBehind) {
  Node& sparks = stage.world.canvas().add("sparks");
  sparks.add<QuestionParticleT405L5>().Show();
  thing.add<Blink>().PlayBlink();
  // At 0.9 seconds the flash is full and not yet fading, and the sparks are past the middle. The
  // next check, at 2.4, comes after the sweep's reset at 2.3.
  player.run(0.9);
  EXPECT_EQ(thing.alpha, 1);
  EXPECT_GT(sparks.position.x, 0);
  player.run(1.5);
  EXPECT_EQ(thing.alpha, 0);
  EXPECT_EQ(sparks.position.x, -400);
  EXPECT_FALSE(sparks.active());
}

TEST_F(SceneParts, ARunnerNotesTheFinishLine) {
  Node& line = stage.world.canvas().add("line");
  line.position.x = 300;
  for (Node* one : {&thing, &line}) one->add<Body>().extent = {50, 50};
  const ObjectAutributControl& runner = thing.add<ObjectAutributControl>();
  player.run(0.1);
  EXPECT_FALSE(runner.isEndPos);
  // The bodies now stand 20 apart instead of 300, so they overlap.
  thing.position.x = 280;
  player.run(0.1);
  EXPECT_TRUE(runner.isEndPos);
}

TEST_F(SceneParts, ASlantShiftsTheUpperEdgeAndNothingElse) {
  thing.size = {200, 100};
  // The child and the height must exist before the slant is added, since its wake reads both.
  Node& text = thing.add("text");
  thing.add<TextT405L5>();
  const Frame slanted = thing.local() * text.local();
  // The squared distance allows an error of 0.1 units. A point at height 100 moves right by the
  // full 50, one at height 0 stays.
  EXPECT_LT(squaredLength(slanted.out({0, 100}) - Vec{50, 100}), 0.01f);
  EXPECT_LT(squaredLength(slanted.out({200, 0}) - Vec{200, 0}), 0.01f);
}

}  // namespace app
