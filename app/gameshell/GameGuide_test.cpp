/*
 * Plays a small game by finger and key to check the guide, the opening and the swipes. Guided
 * builds the game as unit 3, level 2 with a guide on its button "right"; the Guide tests then tap,
 * press, pause or skip, and look at the game's counters and the shared input flags. The last two
 * tests need no guide: one drives title and rules by calling their updates itself, the other drags
 * a finger.
 */
#include "app/gameshell/GameGuide.h"

#include "app/core/AppConfig.h"
#include "app/core/SettingKey.h"
#include "app/data/CacheManager.h"
#include "app/gameshell/GameOfTaps_test.h"
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/SliderTouchDrag.h"
#include "app/gameshell/StartTitleMgr.h"
#include "engine/files.h"
#include "engine/screen.h"
#include "engine/sound.h"

namespace app {

struct Guided {  // the small game, with a guide that points to "right"
  explicit Guided(int pkIndex = 0) : play(gameOfTaps(), 3, 2, {.pkIndex = pkIndex}) {
    Node& layer = play.game->node().add("guide");
    layer.fill = true;
    guide = layer.add<GameGuide>();
    // The handler holds this, so a Guided must not be copied or moved once it is built.
    runs = guide->InitGuide(*play.game, true, [this] { ++skipped; });
    guide->SetGuideButton(play.game->node("right"), {.guideTips = "点这里！", .isShowFinger = true});
    play.run(0.5);
  }
  GamePlayer play;
  Ref<GameGuide> guide;
  bool runs = false;
  int skipped = 0;
};

TEST(Guide, LetsTheChildPressOnlyWhatItPointsTo) {
  Guided g;
  ASSERT_TRUE(g.runs);
  EXPECT_TRUE(g.play.see("点这里！")) << g.play.screen();
  EXPECT_EQ(Input::focus, g.play.see("right"));
  if (const char* folder = std::getenv("PICTURES")) Screen::save(g.play.world, folder + std::string("guide.png"));
  // The wall is open over the first hole alone, so this tap does not reach the button and no error
  // is counted.
  g.play.tap(*g.play.game->node().find("wrong"));
  g.play.run(0.2);
  EXPECT_EQ(g.play.game->errorCount, 0);
  g.play.tap(*g.play.game->node().find("right"));
  g.play.run(0.2);
  // The guide keeps the focus on "right": Left cannot move it away, and Enter brings the second
  // right answer.
  g.play.press(Key::Left);
  g.play.press(Key::Enter);
  g.play.run(0.2);
  EXPECT_EQ(g.play.game->currectCount, 2);
  g.guide->PassGuide();
  g.play.run(0.2);
  EXPECT_FALSE(g.play.game->IsGuiding);
  EXPECT_TRUE(g.play.tap("wrong"));
}

TEST(Guide, ItsWordsHideNothingThatTheyExplain) {
  Guided g;
  Node &target = g.play.game->node("right"), &bubble = g.guide->node().child("GuideTipsBg");
  const std::string words = "观察数字出现的位置和大小，按从小到大的顺序点击数字";
  for (const Vec size : {Vec{100, 100}, Vec{900, 120}, Vec{760, 520}, Vec{300, 600}}) {
    target.size = size;
    for (const Area wanted : {Area(), Area{100, 0, 330, 100}}) {
      g.guide->SetGuideArea(target,
                            {.guideTips = words, .guideTipsFollowButton = wanted == Area(), .guideTipsPos = wanted});
      g.play.run(0.1);
      // Two boxes are clear of each other when, on one axis, their middles are at least half the
      // sum of their sizes apart: a target 120 high and a bubble 210 high need 165.
      const Vec apart = g.play.placeOf(bubble) - g.play.placeOf(target), room = (bubble.size + size) * 0.5f;
      EXPECT_TRUE(std::abs(apart.x) >= room.x || std::abs(apart.y) >= room.y) << size.x << ' ' << size.y;
      const Text& text = bubble.child("GuideTips").get<Text>();
      EXPECT_LT(text.extent().x, bubble.size.x - 100) << "the words run under the friend";
      EXPECT_LT(text.extent().y, bubble.size.y);
    }
  }
}

TEST(Guide, LeavesTheKeysToAPanelAboveTheGame) {
  Guided g;
  EXPECT_FALSE(Input::arrowsMoveFocus);
  g.play.game->SetPause(true);
  g.play.run(0.1);
  EXPECT_TRUE(Input::arrowsMoveFocus);
  // The guide ignores Escape while the panel is paused, so it is still there afterwards.
  g.play.press(Key::Escape);
  g.play.run(0.1);
  g.play.game->SetPause(false);
  g.play.run(0.1);
  EXPECT_FALSE(Input::arrowsMoveFocus);
  EXPECT_TRUE(g.play.game->IsGuiding);
  EXPECT_EQ(g.skipped, 0);
}

TEST(Guide, ShowsUntilTheChildKnowsIt) {
  Guided first;
  // Skipping is counted like passing, so a new guide stays away until the course overrules the
  // count.
  EXPECT_TRUE(first.play.tap("SkipBtn"));
  EXPECT_EQ(first.skipped, 1);
  EXPECT_FALSE(SettingUtility::GetIfPrimaryGameGuide(3, 2));
  const auto again = [&] { return first.play.game->node().add("again").add<GameGuide>().InitGuide(*first.play.game); };
  EXPECT_FALSE(again());
  GameGuide::SetInCourse(true);  // in the course it is shown each time
  EXPECT_TRUE(again());
}

TEST(Guide, LeavesABattleAlone) { EXPECT_FALSE(Guided(1).runs); }

TEST(Guide, TheBackKeySkipsIt) {
  Guided g;
  g.play.press(Key::Escape);
  // The skip is put off by a frame, so the game has to run on before it shows.
  g.play.run(0.1);
  EXPECT_EQ(g.skipped, 1);
  EXPECT_FALSE(g.play.game->IsGuiding);
}

TEST(Opening, TheFirstQuestionWaitsForTitleAndRules) {
  GamePlayer play(gameOfTaps(), 3, 2);
  std::string voice;
  ASSERT_TRUE(Files::read(PathConfig::builtin + "/sound/soundtips.ogg", voice));
  for (const char* clip : {"gameprimarynamet3l2", "primaryintroducet3l2"})
    Sound::add(clip, std::make_shared<const std::string>(voice));
  Ref<Node> title = play.game->node().add("title");
  StartTitleMgr& titles = *StartTitleMgr::Instance();
  IntroduceMgr& rules = *IntroduceMgr::Instance();
  titles.Init(StageTypeEnum::None, title, 3, 2);
  rules.Init(3, 2);
  titles.PlayTitleAnim();
  const auto step = [&](double seconds) {
    return play.until(seconds, [&] {
      titles.ShowStartTitleUpdate();
      rules.IntroduceUpdate();
      return rules.IsStart;
    });
  };
  EXPECT_FALSE(step(4.9));
  EXPECT_EQ(title->scale.x, 1);
  play.run(3);  // paused: nobody calls the updates
  // 4.9 + 0.3 = 5.2 s of updates take the title away; the 3 s between them have not brought the
  // rules to their end.
  EXPECT_FALSE(step(0.3));
  EXPECT_EQ(title->scale.x, 0);
  EXPECT_TRUE(step(Sound::length("primaryintroducet3l2")));
  for (const char* clip : {"gameprimarynamet3l2", "primaryintroducet3l2"}) Sound::remove(clip);
}

TEST(Swipe, HasOneDirectionAPress) {
  // The longer axis decides: 200 across and 50 up is a swipe to the right. A tie such as {100,
  // 100} counts as up, and {40, 30} is too short to be heard at all.
  const struct {
    Vec way;
    const char* heard;
  } cases[] = {{{200, 50}, "right "}, {{-200, 50}, "left "}, {{100, 100}, "up "}, {{0, -90}, "down "}, {{40, 30}, ""}};
  GamePlayer play(gameOfTaps(), 3, 2);
  std::string heard;
  SliderTouchDrag& swipe = play.game->node().add<SliderTouchDrag>();
  swipe.RegisterLeftSliderAction([&] { heard += "left "; });
  swipe.RegisterRightSliderAction([&] { heard += "right "; });
  swipe.RegisterUpSliderAction([&] { heard += "up "; });
  swipe.RegisterDownSliderAction([&] { heard += "down "; });
  for (const auto& c : cases) {
    heard.clear();
    play.drag({0, 250}, Vec{0, 250} + c.way);
    play.run(0.1);
    EXPECT_EQ(heard, c.heard) << c.way.x << ' ' << c.way.y;
  }
}

}  // namespace app
