/*
 * Plays the word heap as a child would and checks the deals, the end of a level, the two help
 * buttons, the voices and the input lock. Table reads the halves from the screen and sorts them
 * into those in the row and those that can be taken; the robot player and several tests choose
 * their moves from it. It is a snapshot, so it has to be built anew after the screen has changed.
 * The test of the deals works on the level table and dealWords directly, without playing.
 */
#include "app/core/Driver.h"
#include "app/games/units604-605/Cells_test.h"
#include "app/games/units604-605/ProcessBlock.h"
#include "app/games/units604-605/TableText.h"
#include "app/games/units604-605/WordRules.h"
#include "engine/lists.h"
#include "service/Server.h"

namespace app {
namespace {

// Joins the labels until two characters are there, so it reads a tile with one label for each
// character as well as one label with both. Spaces and line breaks are dropped at the end.
std::string halfOn(const Node& tile) {
  std::string half;
  for (const Node* label : tile.children())
    if (StringHelper::Length(half) < 2) half += Child::text(*label);
  std::erase_if(half, [](char character) { return character == ' ' || character == '\n'; });
  return half;
}

struct Table {  // what a child sees of the play
  std::vector<std::string> words, row;
  std::vector<std::pair<std::string, Ref<Node>>> free;  // the uppermost first

  explicit Table(Child& child)
      : words(StringHelper::Split(textField(child.node("GameView"), "wordsTextAssets"), '\n')) {
    // Children come in drawing order, so inserting at the front puts the uppermost first. A tile
    // that is not enabled is either in the row, below y = -250, or still covered, and then it is
    // left out.
    for (const Ref<Node>& tile : Child::shown(child.node("WordsView"))) {
      if (tile->get<Button>().enabled()) free.insert(free.begin(), {halfOn(*tile), tile});
      else if (Child::placeOf(*tile).y < -250) row.push_back(halfOn(*tile));
    }
    // Both sides of the stock can offer a half, but the node to press is the same.
    for (const char* side : {"Cache/Left", "Cache/Right"})
      if (child.node(side).running()) free.emplace_back(halfOn(child.node(side)), child.node("Cache"));
  }
  bool Fit(const std::string& a, const std::string& b) const { return isAmong(words, a + b) || isAmong(words, b + a); }
  // Gives 2 if the half completes a word with one in the row, 1 if its partner is free too, and 0
  // otherwise.
  int Worth(const std::string& half) const {
    if (std::ranges::any_of(row, [&](const std::string& other) { return Fit(half, other); })) return 2;
    return std::ranges::any_of(free, [&](const auto& other) { return Fit(half, other.first); });
  }
};

}  // namespace

PLAYER(T604L5, .loses = false) {  // the first levels have too few words to fill the row
  // Longer than the 0.8 seconds for which joining two halves holds the input.
  child.wait(0.9);
  const Table table(child);
  if (table.free.empty()) return;
  // The minus turns the choice round: a child who plays wrongly takes the half of least use, which
  // fills the row. Among equals, max returns the first, which is the uppermost.
  const auto worth = [&](const auto& tile) { return table.Worth(tile.first) * (child.rightly() ? 1 : -1); };
  child.press(*std::ranges::max(table.free, {}, worth).second);
}

namespace {

TEST(T604L5, EveryDealOfEveryLevelCanBeClearedAndNoHalfFitsTwoWords) {
  IndiePlay play("T604L5");
  std::set<std::string> halves;
  for (const std::string& word : Table(play.child).words) {
    const std::string first = StringHelper::Left(word, 2);
    EXPECT_EQ(StringHelper::Length(word), 4u) << word;
    // A half that occurred twice would fail to insert. Since each belongs to one word, the partner
    // of a half is unique.
    EXPECT_TRUE(halves.insert(first).second && halves.insert(word.substr(first.size())).second) << word;
  }
  const auto levels = parseLevels<LevelConfigT604L5>(textField(play.game->node("GameView"), "levelConfigAssets"));
  // Rows 0 to 25, as ShowView uses the level itself as the index, up to 25.
  ASSERT_EQ(levels.size(), 26u);
  for (const LevelConfigT604L5& level : levels)
    for (int round = 0; round < 3; ++round) {
      SCOPED_TRACE(level.level);
      WordDeal deal = dealWords(level);
      const std::vector<int> way = wayToClear(deal, level.answerCount);
      ASSERT_EQ(int(way.size()), 2 * level.wordsCount);
      std::set<int> row;
      // Follows the proposed way step by step: a half from the stock must be the last one there,
      // and a tile from the heap must have nothing left above it.
      for (const int half : way) {
        const auto tile = std::ranges::find(deal.tiles, half, &WordDeal::Tile::half);
        if (tile == deal.tiles.end()) {
          ASSERT_EQ(deal.stock.back(), half);
          deal.stock.pop_back();
        } else {
          for (const WordDeal::Tile& other : deal.tiles) ASSERT_FALSE(other.createPos.Covers(tile->createPos));
          deal.tiles.erase(tile);
        }
        // Halves 2i and 2i + 1 belong together, so flipping the lowest bit gives the partner: 6
        // and 7 find each other. If the partner waits in the row it leaves, otherwise this half
        // has to wait.
        if (row.erase(half ^ 1) == 0) row.insert(half);
        ASSERT_LT(int(row.size()), level.answerCount);
      }
    }
}

TEST(T604L5, TheLastLevelIsLostByAFullRowAndWonByWords) {
  IndiePlay play("T604L5");
  play.openLevel(26);
  EXPECT_FALSE(play.playLevel(false));
  // The last level leaves two of the hollows unused and hidden.
  EXPECT_EQ(play.game->node("Slots").children().size() - 2, Child::shown(play.game->node("Slots")).size());
  bool isWon = false;
  // The player looks no further than one pair, so even good play may fill the row; hence several
  // tries.
  for (int tries = 0; tries < 10 && !isWon; ++tries) {
    play.press("RestartBtn");
    isWon = play.playLevel(true);
  }
  ASSERT_TRUE(isWon);
  EXPECT_TRUE(play.game->node("WordsView").children().empty());
  EXPECT_FALSE(play.see("Cache"));
}

TEST(T604L5, HintAndReshuffleWaitForTheirTime) {
  IndiePlay play("T604L5");
  play.openLevel(5);
  const auto glowing = [&] {
    std::vector<std::string> halves;
    for (const auto& [half, tile] : Table(play.child).free) {
      // The stock glows on its left half, not on the node that is pressed.
      const Node& face = tile->name() == "Cache" ? tile->child("Left") : *tile;
      if (face.has<Picture>()->tint != Color()) halves.push_back(half);
    }
    return halves;
  };
  const auto heap = [&] {
    std::vector<std::string> halves;
    for (const Node* tile : play.game->node("WordsView").children()) halves.push_back(halfOn(*tile));
    return halves;
  };
  const std::vector<std::string> dealt = heap();
  play.press("TipsBtn");
  EXPECT_TRUE(glowing().empty());
  play.run(15);
  play.press("TipsBtn");
  // Comes after 15 of the 50 seconds it needs, so it must neither move a half nor take the marks
  // away.
  play.press("ResortBtn");
  ASSERT_EQ(glowing().size(), 2u);
  EXPECT_TRUE(Table(play.child).Fit(glowing()[0], glowing()[1]));
  EXPECT_EQ(heap(), dealt);
  // The two runs make 49 seconds; the steps around them have to supply the rest of the 50.
  play.run(34);
  play.press("ResortBtn");
  EXPECT_TRUE(glowing().empty());
  EXPECT_NE(heap(), dealt);
  EXPECT_TRUE(std::ranges::is_permutation(heap(), dealt));
}

TEST(T604L5, InTheAppTheVoicesOfAllWordsAndTheirHalvesArriveBehindIt) {
  // The game skips its download in a test scene, so this test starts the app through the Driver
  // with a server.
  service::Server server;
  const std::unique_ptr<Driver> robot = Driver::Make(server);
  ASSERT_TRUE(robot->line("game T604L5") && robot->line("see title 20") && robot->line("gone title 10"))
      << robot->why();
  const std::string words = textField(*World::current().find("GameView"), "wordsTextAssets");
  for (const std::string& word : StringHelper::Split(words, '\n')) {
    const std::string half = StringHelper::Left(word, 2);
    EXPECT_TRUE(Sound::has(word) && Sound::has(half) && Sound::has(word.substr(half.size()))) << word;
  }
}

TEST(T604L5, AGameThatIsGoneHoldsNoInput) {
  {
    IndiePlay play("T604L5");
    play.openLevel(1);
    // No time runs after the tap, so the taken half is still being judged and the view holds the
    // input when the scope ends the game.
    play.tap(*Table(play.child).free.at(0).second);
    EXPECT_TRUE(ProcessBlock::Instance().IsBlock(2) && !ProcessBlock::Instance().IsBlock(0));
  }
  EXPECT_FALSE(ProcessBlock::Instance().IsBlock(BlockLayerGameView));
}

}  // namespace
}  // namespace app
