/*
 * Drives the small components with a simulated player, frame by frame, and checks what a game
 * would notice. Swipes are read on the frame they end and on the next; effects and marks are
 * looked at after set spans of time. The fixture builds nodes from JSON where a test needs clips.
 */
#include "app/gameshell/SmallComponents.h"

#include <gtest/gtest.h>

#include "app/core/UITool.h"
#include "app/gameshell/OtherEx.h"
#include "engine/anim.h"
#include "engine/player.h"
#include "engine/scene.h"

namespace app {
namespace {

TEST(TouchHelper, ASwipeIsAKeyForOneFrameAndItsEndClearsAllGestures) {
  World world;
  Player player(world);
  Node &other = world.canvas().add("other"), &pad = world.canvas().add("pad");
  const Ref<LongPressContent> press = OtherEx::Add<LongPressContent>(other);
  pad.size = {400, 400};
  pad.add<TouchHelper>();
  player.frame();
  // The way is 90 up and only 10 across, so it counts as up alone.
  player.drag({}, {10, 90});
  EXPECT_TRUE(TouchHelper::GetKeyDown(Key::Up));
  EXPECT_FALSE(TouchHelper::GetKeyDown(Key::Right));
  player.frame();
  EXPECT_FALSE(TouchHelper::GetKeyDown(Key::Up));
  // The long press sits on a sibling of the pad, so it can go only if the clearing starts from the
  // root of the scene.
  pad.destroy();
  player.run(0.1);
  EXPECT_FALSE(press);
}

struct SmallComponents : testing::Test {
  Node& Place(const std::string& json) {
    Value scene;
    parseJson(json, scene);
    return world.canvas().add(makeScene(scene));
  }
  World world;
  Player player{world};
};

TEST_F(SmallComponents, EffectsAreHeldBackAndThenTheirHandleHides) {
  Node& handle = world.canvas().add("handle");
  Particles& sparks = handle.add("sparks").add<Particles>();
  handle.add<EffectHandle>().DelayChangeShader();
  // Looks at 0.4 and at 0.6 seconds, on either side of the half second for which the effects are
  // held back.
  player.run(0.4);
  EXPECT_TRUE(handle.active() && !sparks.running());
  player.run(0.2);
  EXPECT_FALSE(handle.active());
  handle.setActive(true);
  // Showing the handle is enough; the effects need no further call.
  EXPECT_TRUE(sparks.running());
}

TEST_F(SmallComponents, TheMarkStandsStillAfterAnAnswerAndMovesAtTheNext) {
  Node& node = Place(R"({"name": "mark", "run": {"OXOX": {},
      "Anim": {"clips": {"O": {"scale": [0,0, 0.5,1]}, "X": {"turn": [0,0, 0.5,90]}}}}})");
  OXOX& mark = node.get<OXOX>();
  std::string played;
  // The names of finished clips and a comma after each step make one string that shows what ended
  // in which step.
  node.anim().completed.add([&](std::string clip) { played += clip; });
  for (const auto step : {&OXOX::AnswerCorrect, &OXOX::OnAnswerEnd, &OXOX::AnswerError}) {
    (mark.*step)();
    // Twice the length of either clip, so one that runs at normal speed ends within its step.
    player.run(1);
    played += ",";
  }
  // Nothing stands between the first two commas, because a clip at speed 0 does not reach its end.
  EXPECT_EQ(played, "O,,X,");
}

TEST_F(SmallComponents, AModelAndAButtonsPictureChangeTheirSize) {
  Node& button = Place(R"({"name": "button", "run": {"OXOX": {}},
      "kids": [{"name": "btnImage", "run": {"Anim": {"clips": {"select": {"scale": [0,1, 0.5,1.2]}}}}}]})");
  Node& image = button.child("btnImage");
  // An absent model is passed over without harm.
  XiaoXingView::ShowXiaoXingModel({}, true);
  XiaoXingView::ShowXiaoXingModel(image, false);
  EXPECT_EQ(image.scale.x, 0);
  UITool::SetScaleImage(button.get<OXOX>());
  // The picture had been shrunk to 0, so 1.2 shows that the size is set outright, to the value at
  // the end of the clip.
  EXPECT_FLOAT_EQ(image.scale.x, 1.2f);
  UITool::SetScaleAnim(button.get<OXOX>());
  EXPECT_EQ(image.anim().current(), "select");
}

}  // namespace
}  // namespace app
