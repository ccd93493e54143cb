#include "app/data/SettingManager.h"
#include "app/games/units601-603/Nonogram.h"
#include "app/indie/IndiePlay_test.h"
#include "app/net/ID.h"

namespace app {
namespace {

std::vector<Nonogram::Clue> cluesSeen(const Node& list) {
  std::vector<Nonogram::Clue> clues;
  for (const Ref<Node>& strip : Child::shown(list)) {
    Nonogram::Clue& clue = clues.emplace_back();
    for (const Ref<Node>& number : Child::shown(*strip)) clue.push_back(std::stoi(Child::text(*number)));
  }
  return clues;
}

int lives(const Node& scene) {
  return int(
      std::ranges::count_if(scene.find("cells")->children(), [](Node* cell) { return cell->child("full").active(); }));
}

}  // namespace

PLAYER(T603L1, .loses = false) {  // its first boards hide fewer bombs than the child has lives
  if (child.see("指导关")) child.beforeInput();
  child.wait(0.5);
  if (child.see("指导关") || !child.node("HorValueList").running()) return child.wait(4);
  const auto eggs = Nonogram::Solve(cluesSeen(child.node("HorValueList")), cluesSeen(child.node("VerticalValueList")));
  ASSERT_TRUE(eggs) << "the clues leave a cell open";
  const Child::Nodes cells = Child::shown(child.node("GroundMap"));
  for (size_t i = 0; i < cells.size(); ++i)
    if ((*eggs)[i] == child.rightly() && cells[i]->child("Mask").active()) return child.press(*cells[i]);
}

namespace {

struct EggHunt : IndiePlay {
  explicit EggHunt(bool isGuided = false) : IndiePlay("T603L1") {
    if (!isGuided) QB::Setting->SetDayFreePlay(SettingKey::T603L1ShowGuide);
  }
};

TEST(T603L1, EveryBoardHasItsSizeAndIsToldByItsClues) {
  const struct {
    int level, columns, rows, least, most;
  } boards[] = {{1, 3, 1, 1, 2},    {3, 2, 2, 2, 3},    {7, 3, 2, 3, 4},    {12, 3, 3, 5, 7},
                {13, 4, 4, 9, 12},  {17, 5, 3, 9, 11},  {34, 5, 4, 12, 15}, {35, 5, 5, 15, 19},
                {45, 6, 5, 18, 23}, {46, 7, 5, 21, 27}, {70, 8, 5, 24, 31}, {71, 9, 5, 27, 35}};
  Random::seed(1);
  std::vector<int> order;
  for (const auto& wanted : boards) {
    for (int draw = 0; draw < 12; ++draw) {
      const Nonogram board = Nonogram::Draw(wanted.level, order);
      const long eggs = std::ranges::count(board.eggs, true);
      EXPECT_EQ(std::pair(board.grid.columns, board.grid.rows), std::pair(wanted.columns, wanted.rows));
      EXPECT_TRUE(eggs >= wanted.least && eggs <= wanted.most) << eggs << " on level " << wanted.level;
      EXPECT_EQ(Nonogram::Solve(board.RowClues(), board.ColumnClues()), board.eggs);
    }
  }
  EXPECT_FALSE(Nonogram::Solve({{1}, {1}}, {{1}, {1}}));
}

TEST(T603L1, ThreeBombsLoseALevelAndOpenNoFurtherOne) {
  EggHunt play;
  play.openLevel(13);
  EXPECT_FALSE(play.playLevel(false));
  play.run(0.5);
  play.shoot("T603L1-loss");
  play.press("RestartBtn");
  EXPECT_EQ(lives(play.game->node()), 3);
  play.playLevel(false);
  play.press("GameFaildView/sheet/ExitBtn");
  EXPECT_EQ(play.records.back().unlockLevel, 13);

  play.openLevel(100);
  play.playFor(9, true);
  play.shoot("T603L1-100");
  ASSERT_TRUE(play.playLevel(true));
  EXPECT_FALSE(play.see("NextLevelBtn"));
}

TEST(T603L1, AWonLevelOpensTheNextWithoutAReturnToTheChoice) {
  EggHunt play;
  play.openLevel(1);
  ASSERT_TRUE(play.playLevel(true));
  EXPECT_EQ(std::pair(play.records.back().unlockLevel, play.records.back().isUpdateScore), std::pair(2, true));
}

TEST(T603L1, TheChallengeCarriesLivesAndClockAndGivesALifeEveryFifthBoard) {
  EggHunt play;
  play.openChallenge();
  play.playFor(10, false, [&] { return lives(play.game->node()) == 2; });
  for (int level = 1; level <= 12; ++level) {
    EXPECT_EQ(lives(play.game->node()), level <= 5 ? 2 : 3) << level;
    ASSERT_TRUE(play.playLevel(true));
    play.press("NextLevelBtn");
  }
  play.playLevel(false);
  play.run(1.5);
  EXPECT_TRUE(play.heard("EffectError1")) << "the loss is felt before the result page";
  const IndieScoreInfo& last = play.records.back();
  EXPECT_EQ(std::tuple(last.showReport, last.challageLevel, last.correctCount, last.resultLevel),
            std::tuple(true, 13, 12, 1));
  EXPECT_GT(last.timeSum, play.records[play.records.size() - 2].timeSum);
}

TEST(T603L1, TheGuideShowsItsFixedBoardAndIsSkippedForGood) {
  EggHunt play(true);
  play.openLevel(3);
  play.run(1);
  EXPECT_EQ(cluesSeen(play.game->node("HorValueList")), (std::vector<Nonogram::Clue>{{1, 1}, {1}}));
  EXPECT_EQ(cluesSeen(play.game->node("VerticalValueList")), (std::vector<Nonogram::Clue>{{2}, {}, {1}}));
  for (const char* tip : {"每一行左侧", "每一列顶端", "小心不要"}) {
    play.waitFor(tip, 15);
    play.shoot(std::string("T603L1-guide-") + tip);
  }
  play.press(Key::Escape);
  play.run(1);
  EXPECT_TRUE(play.see("第3关") && !play.see("LevelExitView"));
  EXPECT_TRUE(QB::Setting->GetBool(ID::usrId + SettingKey::T603L1BreakGuide));
}

}  // namespace
}  // namespace app
