/*
 * The tests play the ice level through its screen and check the rules that deal and clear it. What
 * is seen, or what a level deals, becomes a bed of ice, shovels and jewel cells. Two searches work
 * on it: one finds a dig that leads to freeing every jewel, the other a dig that leads to being
 * stuck. The player makes the chosen dig with taps and a carry, then reads the screen afresh for
 * the next one.
 */
#include <optional>

#include "app/games/units37-42/IceRules.h"
#include "app/games/units37-42/PieceCarrier_test.h"
#include "engine/random.h"

namespace app {
namespace {
using namespace T37L3;

// One placement: the index of a kind in the bed's shovels, and the cells it would dig.
struct Dig {
  size_t kind;
  Footprint cells;
};

struct Bed {
  Ice ice;
  std::vector<ChanZiInfo> shovels;
  Footprint jewels;

  // A kind is listed once for each place however many of it are left, as equal shovels lead to the
  // same bed. A kind that is used up gives nothing.
  std::vector<Dig> DigsAt(Cell cell) const {
    std::vector<Dig> digs;
    for (size_t kind = 0; kind < shovels.size(); ++kind)
      for (const Footprint& place : shovels[kind].GetSolutions(cell))
        if (shovels[kind].CurNum > 0 && ice.IsSolutionExplode(place)) digs.push_back({kind, place});
    return digs;
  }
  // The dig is made on a copy, so a search goes back simply by dropping the result.
  Bed After(const Dig& dig) const {
    Bed next = *this;
    next.ice.Explode(dig.cells);
    --next.shovels[dig.kind].CurNum;
    return next;
  }
};

class Solver {
 public:
  // Some dig must cover each jewel cell still under ice, so trying the digs at one such cell is
  // enough. Their order does not matter, because each takes one layer wherever it comes. The cell
  // with the fewest digs keeps the search small, and one with none ends it at once.
  std::optional<Dig> FirstDig(const Bed& bed) {  // of a way to free all jewels
    std::vector<int> left;
    for (const ChanZiInfo& kind : bed.shovels) left.push_back(kind.CurNum);
    // Beds known to fail are kept by ice and shovel counts alone. The jewels are not in the key,
    // so a solver may serve only one set of them.
    if (hopeless.contains({bed.ice, left})) return {};
    std::optional<std::vector<Dig>> fewest;
    for (const Cell cell : bed.jewels.cells) {
      if (bed.ice.At(cell) == 0) continue;
      if (std::vector<Dig> digs = bed.DigsAt(cell); !fewest || digs.size() < fewest->size()) fewest = std::move(digs);
    }
    for (const Dig& dig : fewest.value_or(std::vector<Dig>()))
      if (CanWin(bed.After(dig))) return dig;
    hopeless.insert({bed.ice, left});
    return {};
  }
  // Freed jewels are tested first, because FirstDig finds no cell to work on there and would
  // report failure.
  bool CanWin(const Bed& bed) { return bed.ice.IsNull(bed.jewels) || FirstDig(bed); }

 private:
  std::set<std::pair<Ice, std::vector<int>>> hopeless;
};

// This reverses what the game draws. A shown cell is one layer, plus one for each picture shown in
// it, so a cell with its crystal counts 2. A jewel covers the cells whose middles lie inside it.
Bed bedSeen(Child& child) {
  Bed bed;
  for (const Ref<Node>& cell : child.shown(child.node("ban")))
    bed.ice[grid.CellAt(cell->position)] = 1 + int(child.shown(*cell).size());
  for (const Ref<Node>& item : child.shown(child.node("chanzi")))
    bed.shovels.push_back({item->name()[0], std::atoi(child.text(*item).c_str())});
  for (const Ref<Node>& jewel : child.shown(child.node("jade")))
    for (const Cell cell : grid.Cells())
      if (jewel->contains(child.node("jade").frame().out(grid.PlaceOf(cell)))) bed.jewels.cells.push_back(cell);
  return bed;
}

PieceCarrier& carrierOf(Child& child) { return child.node("carrier").get<PieceCarrier>(); }

void make(Child& child, const ChanZiInfo& kind, const Footprint& cells) {
  Node& item = child.node(std::string("chanzi/") + kind.Type);
  const auto angle = [&] { return (int(std::lround(item.child("items").rotation.z / 90)) & 3) * 90; };
  // Both shapes are compared with their corners at the origin, so only the turn counts. Four taps
  // make a full circle, which bounds the loop.
  for (int taps = 0; kind.Shape(angle()).cells != cells.At({}).cells && taps < 4; ++taps) {
    child.press(item);
    // The turn takes 0.25 seconds, so the angle is read only after it has come to rest.
    child.wait(0.3);
  }
  carryPiece(child, carrierOf(child), item, cells.Corner(), kind.Shape(angle()).Middle(grid.size));
}

std::vector<Dig> allDigs(const Bed& bed) {
  std::vector<Dig> digs;
  for (const Cell cell : grid.Cells()) std::ranges::copy(bed.DigsAt(cell), std::back_inserter(digs));
  return digs;
}
// A dig spoils the bed if a jewel is still under ice afterwards and either no dig is left or a
// later one can spoil it. Each dig uses up a shovel, so the recursion ends. Only the first step is
// returned, and the search is run again after it.
std::optional<Dig> spoilingDig(const Bed& bed) {  // of a way that leaves a jewel in the ice
  for (const Dig& dig : allDigs(bed)) {
    const Bed next = bed.After(dig);
    if (!next.ice.IsNull(next.jewels) && (allDigs(next).empty() || spoilingDig(next))) return dig;
  }
  return {};
}

}  // namespace

// On some ice of the first level every way to dig frees the jewel, so lost battles have a test of their own.
PLAYER(T37L3, .loses = false, .longest = 900) {
  child.choices();
  const Bed bed = bedSeen(child);
  if (child.see("00/10")) {  // the guide shows which shovel goes where
    const size_t next = size_t(std::ranges::find(bed.shovels, 1, &ChanZiInfo::CurNum) - bed.shovels.begin());
    // The frame marks the middle of the shape, so taking off the way from corner to middle gives
    // the corner cell. Only the first shovel has been turned, hence 90 for it and 0 for the
    // others.
    const Cell lit = grid.CellAt(child.node("guide" + std::to_string(next + 1)).position -
                                 bed.shovels[next].Shape(next == 0 ? 90 : 0).Middle(grid.size));
    return make(child, bed.shovels[next], bed.shovels[next].Shape(next == 0 ? 90 : 0).At(lit));
  }
  std::optional<Dig> dig = child.rightly() ? Solver().FirstDig(bed) : std::nullopt;
  // This serves a wrong answer and also a bed that can't be won. If nothing spoils it, the first
  // possible dig is made, and there must be one.
  if (!dig) dig = spoilingDig(bed).value_or(allDigs(bed).at(0));
  make(child, bed.shovels[dig.value().kind], dig->cells);
}

TEST(T37L3, ABattleIsLostWhereTheIceAllowsIt) {
  int lost = 0;
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T37L3", {.pkIndex = 5, .seed = seed});
    Child child(play);
    child.byRemote = true;
    child.stops = [&] { return play.over(); };
    child.choices();
    // The forecast is made from the opening bed, before any dig, and the result of the battle must
    // agree with it.
    const bool canBeLost = spoilingDig(bedSeen(child)).has_value();
    while (!play.over()) child.answer(false);
    EXPECT_EQ(play.battle, std::vector{canBeLost ? PkResultTypeEnum::Lose : PkResultTypeEnum::Win}) << seed;
    lost += canBeLost;
  }
  // Without this the test could pass on six seeds that all end in a win.
  EXPECT_GT(lost, 0);
}

TEST(IceRules, EveryLevelCanBeCleared) {
  for (int dealt = 0; dealt < 40; ++dealt) {
    Random::seed(uint64_t(dealt));
    LevelInfo level = DataManager::Get(dealt + 1);
    level.PutJades();
    Bed bed = {Ice::ShowMap(level), level.ChanZiArr, {}};
    for (const JadeInfo& jewel : level.JadeArr) {
      for (const Cell cell : jewel.Cells().cells) {
        // Jewels must lie wholly on the grid and share no cell.
        ASSERT_TRUE(grid.Holds(cell) && !bed.jewels.Covers(cell));
        bed.jewels.cells.push_back(cell);
      }
    }
    // The game has pictures for three layers at most.
    for (const Cell cell : grid.Cells()) ASSERT_LE(bed.ice.At(cell), 3);
    ASSERT_TRUE(Solver().FirstDig(bed)) << dealt;
  }
}

TEST(IceRules, ShovelsTurnAgainstTheClockAboutTheirPivots) {
  const struct {
    char type;
    int angle;
    const char* rows;
    Vec pivot;
  } cases[] = {{'A', 90, "#/#/#/#", {0, -189}},
               {'B', 90, ".#/##/.#", {126, -126}},
               {'B', 180, "###/.#.", {126, 0}},
               {'B', 270, "#./##/#.", {0, -126}},
               {'C', 270, "#./##/.#", {63, -126}}};
  for (const auto& [type, angle, rows, pivot] : cases) {
    EXPECT_EQ(ChanZiInfo{type}.Shape(angle).cells, Footprint::Of(rows).Turned(0).cells) << rows;
    EXPECT_EQ(ChanZiInfo{type}.Pivot(angle), pivot) << rows;
  }
}

TEST(IceRules, AnEvenFillCoversTheJewelsAndAThirdOfWhatIsSpare) {
  const Ice ice = Ice::ShowMap(2, DataManager::Guide());
  EXPECT_EQ(std::ranges::count(grid.Cells(), 2, [&](Cell cell) { return ice.At(cell); }), 8);
  const Ice one = Ice::ShowMap(3, DataManager::Get(1));
  // The division drops the remainder: 5 spare cells give 1, so 5 cells in all carry three layers.
  EXPECT_EQ(std::ranges::count(grid.Cells(), 3, [&](Cell cell) { return one.At(cell); }), 4 + (9 - 4) / 3);
}

TEST(T37L3, ADropNeedsToBeNearItsCellsAndWhollyOnIce) {
  GamePlayer play("T37L3");
  Child child(play);
  child.choices();
  // The guide lets no shovel be picked up before one has been turned.
  child.press(child.node("chanzi/A"));
  play.run(0.5);
  // The limit is 50, so the first two drops must fail. The good one comes last, because it uses up
  // the shovel.
  for (const auto& [off, digs] : {std::pair(51.f, false), {126.f, false}, {49.f, true}}) {
    play.drag(child.placeOf(child.node("chanzi/A")),
              onScreen(carrierOf(child), child.node("guide1").position + Vec{off, 0}));
    play.run(0.6);
    EXPECT_EQ(!play.see("gezi2"), digs) << off;
  }
}

TEST(T37L3, TheRemotePlaysTheGuideWhichEarnsNothing) {
  GamePlayer play("T37L3");
  Child child(play);
  child.byRemote = true;
  for (int shovel = 0; shovel < 3; ++shovel) child.answer(true);
  EXPECT_TRUE(play.see("show/1/jade_1") && play.see("show/2/jade_2"));
  play.run(4);
  EXPECT_TRUE(play.see("01/10"));
  EXPECT_EQ(play.game->score, 0);
}

TEST(T37L3, AScriptThatLeadsOnEndsTheGuide) {
  GamePlayer play("T37L3");
  Child(play).choices();
  // This stands for a script moving on to a level while the guide still runs.
  play.game->OnGameLayerChange(1);
  EXPECT_FALSE(play.game->IsGuiding) << "its shovels would go only where the guide has them";
}

}  // namespace app
