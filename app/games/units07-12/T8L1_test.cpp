#include "app/gameshell/GamePlayer.h"
#include "engine/sound.h"
#include "engine/ui.h"

namespace app {

static const char* const odd[] = {"stage1/choices/choice4", "stage2/choices/choice4", "stage3/choices/choice4"};

TEST(T8L1, IsPlayedToItsEnd) {
  GamePlayer play("T8L1");
  play.run(4);
  for (const char* choice : odd) {
    play.run(2.1);
    play.tap(std::string(choice).replace(21, 1, "2"));
    play.run(1.5);
    play.tap(choice);
    play.tap(choice);  // nothing: a choice was made
    play.run(3.1);
  }
  ASSERT_TRUE(play.until(2, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.game->currectCount, 3);
  EXPECT_EQ(play.game->errorCount, 3);
}

// A challenge's host names one layer after the other, and hears the end of each.
TEST(T8L1, CanBeAChallenge) {
  GamePlayer play("T8L1");
  play.game->gameUnit = 401;
  for (const char* clip : {"GamePrimaryNameT401L1", "PrimaryIntroduceT401L1"})
    Sound::add(clip, Sound::file("EffectPop"));
  play.game->node("rounds").add("Text").add<Text>();
  std::vector<std::pair<int, bool>> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.emplace_back(info.index, info.isPass); };
  play.run(6.1), play.tap(odd[0]), play.run(9);
  EXPECT_EQ(told, (std::vector{std::pair(1, true)}));
  EXPECT_TRUE(play.see("第1关"));
  for (const char* choice : {"stage3/choices/choice1", odd[2]}) {
    play.game->OnGameLayerChange(3);
    play.run(2.1), play.tap(choice), play.run(9);
  }
  EXPECT_EQ(told, (std::vector{std::pair(1, true), {3, false}, {3, true}}));
}

TEST(T8L1, TwoKeysAtOnceLeadNowhereBetweenThem) {
  GamePlayer play("T8L1");
  play.run(6.1);
  play.press(Key::Right);
  const Ref<Node> second = Input::focus;
  Input::key(Key::Left, true), Input::key(Key::Right, true), play.run(0.1);
  EXPECT_EQ(Input::focus, second);
}

TEST(T8L1, IsOneStageInABattle) {
  GamePlayer play("T8L1", {.pkIndex = 3});
  play.run(6.1);
  const Ref<Node> wanted = play.see(odd[2]);
  ASSERT_TRUE(wanted) << play.screen();
  for (int i = 0; i < 3 && Input::focus != wanted; ++i) play.press(Key::Right);
  play.press(Key::Enter);
  play.run(2.9);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

}  // namespace app
