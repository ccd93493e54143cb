/*
 * Plays T604L2 through its screen and checks what a child would see. The scripted player matches
 * the pictures on the answer cards with those of the goods in the window, and the tests that need
 * whole levels won let it play them. The others step the frames themselves and then look at the
 * clock, at positions or at the size of a card. The last one leaves play aside and compares the
 * outlines of the goods with each other.
 */
#include "app/games/units604-605/Cells_test.h"
#include "engine/pictures.h"

namespace app {

PLAYER(T604L2) {
  child.wait(0.4);
  std::set<std::string> shadows;
  for (Node* good : child.node("GoodsView/Mask").children()) shadows.insert(Child::picture(good->child("img")));
  for (const Ref<Node>& answer : Child::shown(child.node("Answers"))) {
    // The same comparison serves both kinds of play: when rightly() is false, a card counts whose
    // picture is not among the shadows. Cards that already show RightImg are passed over, so
    // repeated calls move on to the next one.
    const bool fits = shadows.contains(Child::picture(answer->child("GoodsImg")));
    if (fits == child.rightly() && !answer->child("RightImg").active()) return child.press(*answer);
  }
}

namespace {

TEST(T604L2, EveryLevelIsWonAndTheChallengeAddsThemUp) {
  IndiePlay play("T604L2");
  play.openLevel(1);
  ASSERT_TRUE(play.playLevel(true));  // its points are not the challenge's
  for (int level = 1; level <= 31; ++level) {
    play.openChallenge(level);
    ASSERT_TRUE(play.playLevel(true)) << level;
  }
  play.openChallenge(32);
  play.run(9.5);
  EXPECT_EQ(Child::text(play.game->node("TimeText")), "1");
  play.run(0.5);
  const IndieScoreInfo& last = play.records.back();
  EXPECT_EQ(std::tuple(last.showReport, last.score, last.time, last.resultLevel), std::tuple(true, 118, 10, 1));
  EXPECT_FALSE(play.see("ErrorImg"));
}

TEST(T604L2, TheClockWaitsUntilTheRuleIsHeardOrTheChildActsButNotInTheChallenge) {
  enum { Listens, Taps, IsRanked };
  for (const int way : {Listens, Taps, IsRanked}) {
    IndiePlay play("T604L2");
    if (way == IsRanked) play.openChallenge();
    else play.openLevel(1);
    const auto clock = [&] { return Child::text(play.game->node("TimeText")); };
    const std::string full = clock();
    play.run(2);
    EXPECT_EQ(clock() == full, way != IsRanked);
    if (way == Taps) play.tapAt({});
    ASSERT_TRUE(way != Listens || play.until(10, [&] { return !Sound::playing("T604L2NpcGuide"); }));
    play.run(way == Taps ? 1.2 : 5.4);  // it has had a look
    EXPECT_NE(clock(), full);
  }
}

TEST(T604L2, GoodsStayInsideTheWindowOnASlowDevice) {
  IndiePlay play("T604L2");
  play.openLevel(27);
  const Node& window = play.game->node("GoodsView/Mask");
  for (int frame = 0; frame < 100; ++frame) {
    // One frame in three lasts 0.3 seconds, the others 0.02, so the hundred frames cover about
    // 11.5 seconds and mix long jumps with short ones.
    play.GamePlayer::world.frame(frame % 3 == 0 ? 0.3 : 0.02);
    for (const Node* good : window.children()) {
      ASSERT_LE(std::abs(good->position.x) + good->size.x / 2, window.size.x / 2);
      ASSERT_LE(std::abs(good->position.y) + good->size.y / 2, window.size.y / 2);
    }
  }
}

TEST(T604L2, AShadowThatMeetsAnotherTurnsUpOrDownAndOneAtAWallTurnsBack) {
  IndiePlay play("T604L2");
  int meetings = 0;
  for (const int level : {14, 24, 27}) {
    play.openLevel(level);
    const Node& window = play.game->node("GoodsView/Mask");
    const Child::Nodes goods = Child::shown(window);
    std::vector<Vec> places(goods.size()), ways(goods.size());
    for (int frame = 0; frame < 500; ++frame) {
      play.frame();
      for (size_t i = 0; i < goods.size(); ++i) {
        // The order of these declarations matters: each exchange stores the new value and hands
        // back that of the last frame. As places starts at zero, the first way is no real step,
        // and it is still the before of the second frame, so both frames are skipped.
        const Vec place = goods[i]->position, way = place - std::exchange(places[i], place),
                  before = std::exchange(ways[i], way),
                  room = (window.size - goods[i]->size * goods[i]->scale.x) * 0.5f - Vec{30, 30};
        if (frame < 2) continue;
        // A change of sideways direction is allowed within 30 units of a side wall, while a change
        // of height counts as a meeting only away from the top and bottom.
        ASSERT_TRUE(way.x * before.x >= 0 || std::abs(place.x) > room.x);
        meetings += way.y * before.y < 0 && std::abs(place.y) < room.y;
      }
    }
  }
  EXPECT_GT(meetings, 3);
}

TEST(T604L2, OnlyTheRemoteMakesACardLarger) {
  IndiePlay play("T604L2");
  play.openLevel(1);
  play.run(1);
  const Node& first = *Child::shown(play.game->node("Answers")).front();
  EXPECT_EQ(first.scale.x, 1);
  play.press(Key::Right);
  play.press(Key::Left);
  play.run(1);
  EXPECT_NEAR(first.scale.x, 1.15, 0.01);
}

TEST(T604L2, NoTwoGoodsCastTheSameShadow) {
  IndiePlay play("T604L2");
  Value goods;
  ASSERT_TRUE(getField(*play.game->node("GameView").has<IndieGameView>(), "goodsSpriteList", goods));
  std::vector<std::string> shadows;
  for (const Value::Member& good : goods.members()) shadows.push_back(Pictures::alphas(good.value.text(), 32, 32));
  ASSERT_EQ(shadows.size(), 60u);
  for (size_t a = 0; a < shadows.size(); ++a)
    for (size_t b = 0; b < a; ++b) {
      int both = 0, either = 0;
      for (size_t i = 0; i < shadows[a].size(); ++i) {
        // The cast is needed because char may be signed, and alphas above 127 would then be
        // negative.
        const int solid = (uint8_t(shadows[a][i]) > 127) + (uint8_t(shadows[b][i]) > 127);
        both += solid == 2;
        either += solid > 0;
      }
      // Two outlines may share less than 82 percent of the area they cover together. With 600
      // points in either, 490 in both pass and 500 fail, since the limit is 492.
      EXPECT_LT(both, 0.82 * either) << "goods " << a << " and " << b;
    }
}

}  // namespace
}  // namespace app
