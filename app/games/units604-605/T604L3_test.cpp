/*
 * Tests the herd game both as bare rules and on the screen. For the rules, small fields are built
 * by hand or whole ones from a level's configuration, and animals are sent without any view. On
 * the screen, the scripted player reads the figures back into a HerdField of its own, asks it who
 * can leave, and taps that animal's cell.
 */
#include "app/games/units604-605/Cells_test.h"
#include "app/games/units604-605/HerdRules.h"

namespace app {
namespace {
using Direct = HerdField::Direct;

int freeAnimal(const HerdField& field) {
  // An animal without a move target has nothing in its way and will leave the field. The first
  // such one in the list is taken, or nobody if all are blocked.
  const auto found = std::ranges::find_if(field.animalList, [&](int animal) { return !field.GetMoveTarget(animal); });
  return found == field.animalList.end() ? HerdField::nobody : *found;
}

HerdField fieldOf(const std::vector<HerdField::Animal>& animals) {
  HerdField field;
  field.grid = {7, 6};
  for (const HerdField::Animal& animal : animals) field.Add(animal);
  return field;
}

}  // namespace

PLAYER(T604L3) {
  child.wait(0.3);
  if (!child.rightly()) return;
  auto& sent = child.memory<std::set<Ref<Node>>>();
  const Child::Nodes cells = Child::shown(child.node("MapGrid"));
  // The grid lies centred on its node, so twice the last cell's place, in cells, is one less than
  // the size. With 7 columns the last centre is 3 cells to the right, which gives 6 + 1; rows
  // count downwards, hence the minus.
  const Vec corner = cells.back()->position * (2 / HerdField::cellSize);
  HerdField field;
  field.grid = {int(std::lround(corner.x)) + 1, int(std::lround(-corner.y)) + 1, HerdField::cellSize};
  Child::Nodes figures;
  for (const Ref<Node>& figure : Child::shown(child.node("Animals"))) {
    // Figures already sent are still shown while they run off, and the dizzy effects share their
    // parent, so neither may be counted as standing in the way.
    if (sent.contains(figure) || figure->name().starts_with("Dizz")) continue;
    const float quarters = figure->rotation.z / 90;
    if (std::abs(quarters - std::round(quarters)) > 0.001f) return;  // some are turning
    const Direct facing[] = {Direct::Down, Direct::Right, Direct::Up, Direct::Left};
    const bool isBoss = figure->size.x > HerdField::cellSize;
    // The shift up and left moves from the middle of a boss into its upper left cell, and leaves a
    // small animal in its own. The mask brings turns into the table: -1 becomes 3, which is Left,
    // and 4 becomes 0.
    field.Add({field.grid.CellAt(figure->position + Vec{-20, 20}), facing[std::lround(quarters) & 3], isBoss});
    figures.push_back(figure);
  }
  const int animal = freeAnimal(field);
  if (animal == HerdField::nobody) return;
  const int before = numberOn(child.node("UI/Score"));
  pressCell(child, *cells.at(field.grid.IndexOf(field.animals[size_t(animal)].coord)));
  // A rise in score is the sign that the animal really left; otherwise it stays a candidate for
  // the next call.
  if (numberOn(child.node("UI/Score")) > before) sent.insert(figures[size_t(animal)]);
}

namespace {

TEST(T604L3, WhoHoldsARemoteHearsItsWords) {
  for (const bool byRemote : {false, true}) {
    IndiePlay play("T604L3");
    // The key comes before the level opens, since ShowView is what starts the first words.
    if (byRemote) play.press(Key::Right);
    play.openLevel(1);
    EXPECT_EQ(play.heard("T604L3NpcGuideByRemote"), byRemote);
    EXPECT_EQ(play.heard("T604L3NpcGuide"), !byRemote);
  }
}

TEST(T604L3, EveryLevelCanBeWonAtOneTapASecondEvenWithoutExplosions) {
  Random::seed(1);
  for (int number = 1; number <= 31; ++number) {
    int wins = 0;
    // The herds are random, so one win in up to twenty tries is enough, and the fixed seed makes
    // each run repeat the same herds.
    for (int tries = 0; tries < 20 && wins == 0; ++tries) {
      const LevelConfigT604L3::LevelConfigInfo level = LevelConfigT604L3().GetLevelConfigInfo(number);
      HerdField field(level);
      // A boss takes the room of four animals: a count of 40 with 2 bosses makes 34 pieces.
      ASSERT_EQ(int(field.animals.size()), level.animalCount - 3 * level.bossCount);
      for (int second = 1; second < int(level.time); ++second) {
        if (const int animal = freeAnimal(field); animal != HerdField::nobody) field.Send(animal);
        if (second % level.rotateCD == 0) field.TurnSome();
      }
      wins += field.animalList.empty();
    }
    EXPECT_GT(wins, 0) << "level " << number;
  }
}

TEST(T604L3, ABossStopsAtTheNearerOfItsTwoLanesAndIsBlownUpWhole) {
  const std::pair<Direct, std::optional<Cell>> moves[] = {
      {Direct::Left, Cell{1, 2}}, {Direct::Right, Cell{3, 2}}, {Direct::Up, {}}, {Direct::Down, Cell{3, 3}}};
  for (const auto& [direct, target] : moves) {
    // The boss covers columns 3 and 4 in rows 2 and 3. To the left, row 2 is free but {0, 3}
    // blocks row 3, so it halts at column 1; downwards {4, 5} lets it go one row. Nothing stands
    // above it, so that way has no target.
    const HerdField field = fieldOf({{{3, 2}, direct, true}, {{0, 3}}, {{5, 3}}, {{6, 2}}, {{4, 5}}, {{2, 0}}});
    EXPECT_EQ(field.GetMoveTarget(0), target) << int(direct);
    EXPECT_EQ(field.GetExplodeItems({2, 2}).size(), 8u);
  }
}

TEST(T604L3, AnExplosionIsDraggedOnceItsTimeHasCome) {
  IndiePlay play("T604L3");
  play.openChallenge(30);
  const Vec button = Player::placeOf(play.game->node("ExplodeBtn"));
  const Vec middle = Player::placeOf(play.game->node("MapGrid"));
  const auto scoreAfterDrag = [&](Vec to) {
    play.drag(button, to);
    // This outlasts the 0.3 seconds in which a misplaced icon flies back, so the next drag starts
    // with none on its way.
    play.run(0.4);
    return numberOn(play.game->node("UI/Score"));
  };
  EXPECT_EQ(scoreAfterDrag(middle), 0);
  EXPECT_TRUE(play.heard("T604L3Warning"));
  play.run(29);
  EXPECT_EQ(scoreAfterDrag(middle + Vec{43, 43}), 0) << "between four cells it flies back";
  const int score = scoreAfterDrag(middle);
  EXPECT_GE(score, 3);
  EXPECT_EQ(Child::text(play.game->node("ExplodeBtn")), "29");
  EXPECT_FALSE(play.playLevel(false));
  const IndieScoreInfo& last = play.records.back();
  EXPECT_EQ(std::tuple(last.score, last.level, last.time), std::tuple(score, 29, 137));
}

TEST(T604L3, ALevelWithBossesIsWonOnTheScreen) {
  IndiePlay play("T604L3");
  play.openLevel(11);
  ASSERT_TRUE(play.playLevel(true));
  EXPECT_TRUE(play.see("积分: 47"));
  EXPECT_EQ(play.records.back().score, 0) << "only the challenge is ranked";
}

}  // namespace
}  // namespace app
