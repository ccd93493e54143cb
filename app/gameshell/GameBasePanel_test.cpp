#include "app/gameshell/GameBasePanel.h"

#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/IndieScoreInfo.h"
#include "app/gameshell/GameOfTaps_test.h"
#include "app/gameshell/GamePlayer.h"

namespace app {

TEST(Game, ReportsItsEndOnce) {
  GamePlayer play(gameOfTaps(), 3, 2);
  play.run(10);
  for (const char* what : {"wrong", "right", "right", "right", "right"}) {
    play.tap(what);
    play.run(0.5);  // quicker ones are the second half of a double tap
  }
  ASSERT_TRUE(play.until(1, [&] { return play.over(); })) << play.screen();
  play.run(2);
  ASSERT_EQ(play.scores.size(), 1u);
  EXPECT_EQ(play.scores[0].correctCount, 3) << "what comes after the end counts for nothing";
  EXPECT_EQ(play.scores[0].errorCount, 1);
  EXPECT_EQ(play.scores[0].time, 12);
}

TEST(Game, TellsAHostThatTakesTheScoreAtOnce) {
  GamePlayer play(gameOfTaps(), 3, 2);
  std::vector<int> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.push_back(info.score); };
  play.game->gameType = GamePrimaryType::PassLevel;
  play.game->score = 7;
  play.game->GameOverSendScore();
  play.game->GameOverSendScore();
  EXPECT_EQ(told, std::vector{20});  // nobody leaves with less
  play.run(1);
  EXPECT_TRUE(play.scores.empty());
}

TEST(Game, ThatStandsAloneTellsEachFinishedLevel) {
  GamePlayer play(gameOfTaps(), 605, 2);
  std::vector<int> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.push_back(info.level); };
  const auto record = std::make_shared<IndieScoreInfo>();
  play.game->indieScoreInfo = record;
  for (const int level : {1, 2, 3}) {
    record->level = level;
    record->showReport = level == 3;
    play.game->GameOverSendScore();
    EXPECT_EQ(play.game->isOverGame, level == 3);
  }
  play.game->GameOverSendScore();
  EXPECT_EQ(told, (std::vector{1, 2, 3}));
}

TEST(Game, TellsTheVoicePlatformOfItsUse) {
  GamePlayer play(gameOfTaps(), 3, 2);
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::zuvire_mobile;
  std::string usage;
  const auto keeper = std::exchange(Log::keeper, [&](const Log::Line& line) {
    if (line.text.starts_with("updateLog")) usage = line.text;
  });
  play.run(0.1);
  Log::keeper = keeper;
  EXPECT_EQ(usage, "updateLog usage 3_2_game game  ");
}

TEST(Game, IsOneRoundInABattle) {
  GamePlayer play(gameOfTaps(), 3, 2, {.pkIndex = 5});
  play.run(1);
  EXPECT_EQ(play.game->GetSubjectIndex(), 5);
  EXPECT_EQ(play.game->GetSubjectIndex(3), 3);
  play.tap("wrong");
  play.run(0.2);
  play.tap("right");
  play.run(2);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
  EXPECT_TRUE(play.scores.empty());
}

}  // namespace app
