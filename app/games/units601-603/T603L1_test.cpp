/*
 * Plays the puzzle of eggs and bombs through its screen and checks boards straight from
 * Nonogram::Draw. Clues and opened cells are read from the nodes, reason settles what follows from
 * them line by line, and the player then presses one cell a turn. The board test runs the same
 * solver without a screen. Clues may leave a cell undecided and the player then has to guess, so
 * the challenge test reads the lives left after each board and does not count on a faultless run.
 */
#include "app/data/SettingManager.h"
#include "app/games/units601-603/Nonogram.h"
#include "app/indie/IndiePlay_test.h"
#include "app/net/ID.h"

namespace app {
namespace {

// A strip that shows no numbers still gets its own empty clue, so the index of a clue stays the
// index of its row or column.
std::vector<Nonogram::Clue> cluesSeen(const Node& list) {
  std::vector<Nonogram::Clue> clues;
  for (const Ref<Node>& strip : Child::shown(list)) {
    Nonogram::Clue& clue = clues.emplace_back();
    for (const Ref<Node>& number : Child::shown(*strip)) clue.push_back(std::stoi(Child::text(*number)));
  }
  return clues;
}

enum class Known { Not, Egg, Bomb };

// All ways to lay a line of so many cells, a bit for each, by their clues.
const std::multimap<Nonogram::Clue, unsigned>& waysToLay(int cells) {
  static std::map<int, std::multimap<Nonogram::Clue, unsigned>> all;
  // The ways are worked out once for each length. A filled entry holds at least the way without
  // eggs, so an empty one means it has not been built yet.
  if (auto& ways = all[cells]; !ways.empty()) return ways;
  for (unsigned way = 0; way < 1u << cells; ++way) {
    // The line is a board of one row, so its clue comes from the same RowClues that the boards
    // use. With 3 cells, way 5 has bits 0 and 2 set, which gives the clue 1, 1.
    Nonogram line = {{cells, 1}, {}};
    for (int i = 0; i < cells; ++i) line.eggs.push_back(way >> i & 1);
    all[cells].emplace(line.RowClues().front(), way);
  }
  return all[cells];
}

// Settles the cells on which all ways to lay the line agree. False: there was nothing new.
bool narrow(const std::vector<Known*>& line, const Nonogram::Clue& clue) {
  // At least one way has to fit. If none did, these starting values would remain and each open
  // cell would be taken for an egg.
  unsigned always = ~0u, ever = 0;
  const auto [first, last] = waysToLay(int(line.size())).equal_range(clue);
  for (auto way = first; way != last; ++way) {
    bool fits = true;
    for (size_t i = 0; i < line.size(); ++i)
      fits &= *line[i] == Known::Not || (*line[i] == Known::Egg) == bool(way->second >> i & 1);
    if (!fits) continue;
    // Three cells with the clue 2 can be laid as 3 or 6. Then always is 3 & 6 = 2 and ever is 3 |
    // 6 = 7: the middle cell is an egg, the outer two stay open.
    always &= way->second;
    ever |= way->second;
  }
  bool isNew = false;
  for (size_t i = 0; i < line.size(); ++i) {
    const bool isEgg = always >> i & 1, isBomb = !(ever >> i & 1);
    // Cells known before are passed over, so true is returned only for a real change. The loop in
    // reason relies on this to come to an end.
    if (*line[i] != Known::Not || (!isEgg && !isBomb)) continue;
    *line[i] = isEgg ? Known::Egg : Known::Bomb;
    isNew = true;
  }
  return isNew;
}

// What the clues tell beside what is known already, line by line. They may leave cells open.
void reason(const std::vector<Nonogram::Clue>& rows, const std::vector<Nonogram::Clue>& columns,
            std::vector<Known>& known) {
  // A cell settled in a row can settle others in its column, so the passes go on until one brings
  // nothing new. A known cell is not opened again, which limits their number.
  for (bool isNew = true; isNew;) {
    isNew = false;
    for (size_t line = 0; line < rows.size() + columns.size(); ++line) {
      const bool isRow = line < rows.size();
      const size_t place = isRow ? line : line - rows.size();
      std::vector<Known*> cells;
      // The cells lie row by row: with 3 columns, cell 5 is in row 1 and column 2.
      for (size_t i = 0; i < known.size(); ++i)
        if ((isRow ? i / columns.size() : i % columns.size()) == place) cells.push_back(&known[i]);
      isNew |= narrow(cells, isRow ? rows[place] : columns[place]);
    }
  }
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
  const Child::Nodes cells = Child::shown(child.node("GroundMap"));
  std::vector<Known> known;
  // A masked cell is unknown even if the clues would settle it; reason does that next. An opened
  // one counts as a bomb if it shows the error mark, else as an egg.
  for (const Ref<Node>& cell : cells)
    known.push_back(cell->child("Mask").active()    ? Known::Not
                    : cell->child("Error").active() ? Known::Bomb
                                                    : Known::Egg);
  reason(cluesSeen(child.node("HorValueList")), cluesSeen(child.node("VerticalValueList")), known);
  // Cells that are sure come first, undecided ones after them. An opened cell keeps its known
  // state, so the mask is asked as well, or the same cell would be pressed again.
  for (const Known wanted :
       {child.rightly() ? Known::Egg : Known::Bomb, Known::Not})  // where nothing is sure, it tries
    for (size_t i = 0; i < cells.size(); ++i)
      if (known[i] == wanted && cells[i]->child("Mask").active()) return child.press(*cells[i]);
}

namespace {

struct EggHunt : IndiePlay {
  explicit EggHunt(bool isGuided = false) : IndiePlay("T603L1") {
    if (!isGuided) QB::Setting->SetDayFreePlay(SettingKey::T603L1ShowGuide);
  }
};

TEST(T603L1, EveryBoardHasItsSizeAndTrueClues) {
  const struct {
    int level, columns, rows, least, most;
  } boards[] = {{1, 3, 1, 1, 2},    {3, 2, 2, 2, 3},    {7, 3, 2, 3, 4},    {12, 3, 3, 5, 7},
                {13, 4, 4, 9, 12},  {17, 5, 3, 9, 11},  {34, 5, 4, 12, 15}, {35, 5, 5, 15, 19},
                {45, 6, 5, 18, 23}, {46, 7, 5, 21, 27}, {70, 8, 5, 24, 31}, {71, 9, 5, 27, 35}};
  Random::seed(1);
  // The same list goes into all 144 draws, across the levels too.
  std::vector<int> order;
  for (const auto& wanted : boards) {
    for (int draw = 0; draw < 12; ++draw) {
      const Nonogram board = Nonogram::Draw(wanted.level, order);
      const long eggs = std::ranges::count(board.eggs, true);
      EXPECT_EQ(std::pair(board.grid.columns, board.grid.rows), std::pair(wanted.columns, wanted.rows));
      EXPECT_TRUE(eggs >= wanted.least && eggs <= wanted.most) << eggs << " on level " << wanted.level;
      std::vector<Known> known(board.eggs.size(), Known::Not);
      reason(board.RowClues(), board.ColumnClues(), known);
      // The clues need not settle the whole board. A cell still open passes, and only a verdict
      // that contradicts the board fails.
      for (size_t i = 0; i < known.size(); ++i)
        EXPECT_NE(known[i], board.eggs[i] ? Known::Bomb : Known::Egg) << "level " << wanted.level;
    }
  }
}

TEST(T603L1, ThreeBombsLoseALevelAndOpenNoFurtherOne) {
  EggHunt play;
  // Level 13 has 16 cells and at most 12 eggs, so at least 4 bombs, enough to lose 3 lives. Level
  // 12 may hide just 2.
  play.openLevel(13);
  EXPECT_FALSE(play.playLevel(false));
  play.run(0.5);
  play.shoot("T603L1-loss");
  play.press("RestartBtn");
  EXPECT_EQ(lives(play.game->node()), 3);
  play.playLevel(false);
  play.press("GameFaildView/sheet/ExitBtn");
  EXPECT_EQ(play.records.back().unlockLevel, 13);

  // Level 100 is won to show that no button for a next level follows it.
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
  // Plays wrongly until one life is gone, so that the life given after board 5 can be seen. The
  // one after board 10 then tests the upper limit of three.
  play.playFor(10, false, [&] { return lives(play.game->node()) == 2; });
  for (int level = 1; level <= 12; ++level) {
    ASSERT_TRUE(play.playLevel(true));
    // Read after the win and before the next board, so lives lost to guesses on the way do not
    // disturb the comparison.
    const int left = lives(play.game->node());
    play.press("NextLevelBtn");
    EXPECT_EQ(lives(play.game->node()), std::min(3, left + (level % 5 == 0))) << level;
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
  // Three columns by two rows, while level 3 itself draws boards of two by two: this is the
  // guide's own board.
  EXPECT_EQ(cluesSeen(play.game->node("HorValueList")), (std::vector<Nonogram::Clue>{{1, 1}, {1}}));
  EXPECT_EQ(cluesSeen(play.game->node("VerticalValueList")), (std::vector<Nonogram::Clue>{{2}, {}, {1}}));
  for (const char* tip : {"每一行左侧", "每一列顶端", "小心不要"}) {
    play.waitFor(tip, 15);
    play.shoot(std::string("T603L1-guide-") + tip);
  }
  // Escape here ends the guide and leads on to level 3, without the question whether to leave.
  play.press(Key::Escape);
  play.run(1);
  EXPECT_TRUE(play.see("第3关") && !play.see("LevelExitView"));
  EXPECT_TRUE(QB::Setting->GetBool(ID::usrId + SettingKey::T603L1BreakGuide));
}

}  // namespace
}  // namespace app
