/*
 * Finds the right picture from the turns of the places around the gap, and checks the offer to
 * stop, the guide and the jump to a layer. The player works out the turn from place to place and
 * picks the button that carries it on.
 */
#include "app/gameshell/Child.h"

namespace app {

// The mask brings a turn the other way into 0 to 3: -90 degrees gives -1, and so 3.
static int quartersOf(Node& place) { return int(std::lround(place.child("banner").rotation.z / 90)) & 3; }

PLAYER(T41L1) {
  child.pick([&](Node& button) {
    int gap = 0, step = 0;
    for (int i = 0; i < 4; ++i) {
      Node& place = child.node("panel").nth(i);
      // Place i is turned by i steps. As 1 and 3 are their own inverses modulo 4, multiplying by i
      // again gives the step: place 3 showing 1 quarter gives 3.
      if (child.picture(place.child("banner")) != child.picture(button.child("banner"))) gap = i;
      else if (i % 2 == 1) step = quartersOf(place) * i & 3;  // 1 or 3
    }
    return quartersOf(button) == (gap * step & 3);
  });
}

static std::string layer(Child& child) { return child.text(child.node("levelLabel")); }

TEST(T41L1, OffersToStopAfterAMissFromTheFourthLayerOn) {
  for (const bool goesOn : {true, false}) {
    GamePlayer play("T41L1");
    Child child(play);
    for (const bool isRight : {true, true, false, true, false}) child.answer(isRight);
    const auto tapOn = [&] {  // where "交成绩" will stand
      for (const bool down : {true, false}) {
        Input::finger(0, down, {-152, -138});
        play.run(down ? 0.1 : 0.5);
      }
    };
    for (int taps = 0; taps < 8 && !play.see("继续玩"); ++taps) tapOn();
    tapOn();
    ASSERT_TRUE(play.see("继续玩")) << play.screen();
    play.tap(goesOn ? "继续玩" : "交成绩");
    play.run(1);
    EXPECT_FALSE(play.game->GetPause());
    EXPECT_EQ(play.over(), !goesOn);
    EXPECT_EQ(play.game->score, 30);
    EXPECT_EQ(layer(child), "04 / 10");
    EXPECT_LT(play.game->timerCount, 5 * 0.75) << "only the child's own time counts";
  }
}

TEST(T41L1, GuidesAChildOnTheFirstLayer) {
  GamePlayer play("T41L1");
  play.run(7);
  EXPECT_TRUE(play.see("仔细观察图形的旋转规律，找出符合规律的图片"));
  play.run(4);
  EXPECT_TRUE(play.see("点击正确的图片"));
  play.press(Key::Enter);  // the remote stands on the right one
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_FALSE(play.see("跳过"));
}

TEST(T41L1, IsLedToAnotherLayer) {
  GamePlayer play("T41L1");
  Child child(play);
  child.answer(true);
  // Layers outside 1 to 10 are brought to the nearest end.
  for (const auto& [wanted, shown] : {std::pair(7, "07 / 10"), {15, "10 / 10"}, {0, "01 / 10"}}) {
    play.game->OnGameLayerChange(wanted);
    play.run(0.1);
    EXPECT_EQ(layer(child), shown);
  }
}

}  // namespace app
