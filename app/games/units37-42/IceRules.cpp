/*
 * Makes the ice over hidden jewels and works out where shovels can dig it. A level lists shovels
 * and jewels; PutJades must give the jewels their places before ice is made from them, except in
 * the guide, whose places are fixed. Ice is then either piled up from the shovels' own shapes or
 * laid at an even thickness. Digging reads and lowers the same layer counts, where 0 means bare.
 */
#include "app/games/units37-42/IceRules.h"

#include <deque>

#include "engine/random.h"

namespace app::T37L3 {
using eng::Random;

// ---- shovels ----

static constexpr struct {
  const char* rows;
  int avalidCells, turns;  // in which it looks different
} shovels[] = {{"####", 2, 2}, {".#./###", 3, 4}, {".##/##.", 3, 2}, {"##/##", 4, 1}};

// Type must be 'A' to 'D', as it is the index into the table. The turned shape has its corner at
// the origin.
Footprint ChanZiInfo::Shape(int angle) const { return Footprint::Of(shovels[Type - 'A'].rows).Turned(angle); }
int ChanZiInfo::AvalidCells() const { return shovels[Type - 'A'].avalidCells; }

eng::Vec ChanZiInfo::Pivot(int angle) const {
  const Footprint shape = Shape(angle);
  for (const Cell cell : shape.cells) {
    // Only the T shape of 'B' has a cell with three neighbours, and it turns about that one. The
    // others use the middle of their box: 1.5 cells along for a flat 'A'.
    const bool isCrossing = std::ranges::count_if(Cell::ways, [&](Cell way) { return shape.Covers(cell + way); }) == 3;
    if (isCrossing) return grid.PlaceOf(cell) - grid.PlaceOf({});
  }
  return shape.Middle(grid.size);
}

std::vector<Footprint> ChanZiInfo::GetSolutions(Cell pos) const {
  std::vector<Footprint> places;
  for (int turn = 0; turn < shovels[Type - 'A'].turns; ++turn) {
    const Footprint shape = Shape(90 * turn);
    // The shape's corner is at the origin, so moving it to pos - cell puts that cell on pos. 'A'
    // gives 2 turns by 4 cells, 8 places. Some may reach off the board, which is left to the
    // caller to test.
    for (const Cell cell : shape.cells) places.push_back(shape.At(pos - cell));
  }
  return places;
}

// ---- levels ----

LevelInfo DataManager::Get(int level) {
  static const LevelInfo m_levelInfos[] = {{{{'A', 1}, {'B', 1}, {'D', 1}}, {{'S'}}, 1},
                                           {{{'B', 1}, {'C', 1}, {'D', 1}}, {{'S'}}, 2},
                                           {{{'A', 1}, {'B', 1}, {'D', 1}}, {{'B'}}, 3},
                                           {{{'D', 2}, {'B', 2}, {'C', 2}}, {{'S'}, {'S'}}, 1},
                                           {{{'A', 2}, {'B', 2}, {'D', 2}}, {{'S'}, {'B'}}, 2},
                                           {{{'A', 3}, {'C', 3}, {'D', 3}}, {{'B'}, {'B'}}, 3},
                                           {{{'A', 3}, {'C', 3}, {'D', 3}}, {{'S'}, {'S'}, {'S'}}, 1},
                                           {{{'A', 3}, {'B', 3}, {'D', 3}}, {{'B'}, {'S'}, {'S'}}, 2},
                                           {{{'C', 4}, {'B', 2}, {'D', 4}}, {{'B'}, {'B'}, {'B'}}, 3},
                                           {{{'A', 3}, {'D', 4}, {'C', 3}}, {{'S'}, {'B'}, {'B'}}, 3}};
  // Levels count from 1 and start over after the last: 11 gives the first again, as do 0 and
  // below.
  return m_levelInfos[size_t(std::max(level - 1, 0)) % std::size(m_levelInfos)];
}
LevelInfo DataManager::Guide() {
  return {{{'A', 1}, {'B', 1}, {'D', 1}}, {{.Type = 'B', .Pos = {1, 1}}, {.Type = 'S', .Pos = {3, 2}}}, 1};
}

void LevelInfo::PutJades() {
  Footprint taken;
  for (JadeInfo& jade : JadeArr) {
    std::vector<Footprint> places = jade.Cells().Places(grid, [&](Cell cell) { return !taken.Covers(cell); });
    // Jewels placed earlier are avoided. If no room is left, the jewel goes to the top left, even
    // over another.
    jade.Pos = places.empty() ? Cell() : Random::pick(places).Corner();
    for (const Cell cell : jade.Cells().cells) taken.cells.push_back(cell);
  }
}

// ---- making the ice ----

// Two by two cells, also of a small jewel; they may reach over the board's right edge.
static std::vector<Cell> areaOf(const JadeInfo& jade) {
  std::vector<Cell> area;
  for (const Cell way : {Cell{0, 0}, {0, 1}, {1, 0}, {1, 1}})
    if (grid.IndexOf(jade.Pos + way) < grid.Cells().size()) area.push_back(jade.Pos + way);
  return area;
}

Ice Ice::ShowMap(const LevelInfo& level) {
  if (level.JadeArr.empty()) return ShowMap(1, level);
  std::deque<ChanZiInfo> waiting;
  for (const ChanZiInfo& kind : level.ChanZiArr) waiting.insert(waiting.end(), size_t(kind.Num), kind);
  Ice ice;
  // Jewels take turns, and each gets at most one shovel's shape per turn. A shovel that fits
  // nowhere at one cell is dropped and the next cell tries the next shovel, so the queue runs
  // empty. As the ice is a sum of shovel shapes, digging at those same places clears it.
  for (size_t next = 0; !waiting.empty(); ++next) {
    for (const Cell pos : areaOf(level.JadeArr[next % level.JadeArr.size()])) {
      const bool isPiled = ice.CreateBanFromChanZi(pos, waiting.front());
      waiting.pop_front();
      if (isPiled || waiting.empty()) break;
    }
  }
  return ice;
}

bool Ice::IsSolutionOK(const Footprint& place) const {
  // One more layer must fit on every cell, so none grows beyond thickest.
  return place.LiesOn([this](Cell cell) { return grid.Holds(cell) && At(cell) < thickest; });
}

bool Ice::CreateBanFromChanZi(Cell pos, const ChanZiInfo& shovel) {
  std::vector<Footprint> places = shovel.GetSolutions(pos);
  std::erase_if(places, [this](const Footprint& place) { return !IsSolutionOK(place); });
  if (places.empty()) return false;
  for (const Cell cell : Random::pick(places).cells) ++(*this)[cell];
  return true;
}

Ice Ice::ShowGuideMap() {
  Ice ice;
  // The layers add up to 12, just what the guide's three shovels of four cells each take away.
  ice.levels = {0, 1, 0, 0, 0, 0, 1, 1, 1, 0, 0, 1, 1, 2, 0, 0, 1, 1, 1, 1};
  return ice;
}

Ice Ice::ShowMap(int thickness, const LevelInfo& level) {
  Ice ice;
  if (level.JadeArr.empty()) ice.levels.fill(thickness);
  int spare = 0;  // cells that the shovels can dig beyond the jewels
  // For one each of 'A', 'B' and 'D' this is 2 + 3 + 4 = 9. A jewel with four cells leaves 5, and
  // 5 / 3 adds one more cell. A negative rest adds none.
  for (const ChanZiInfo& kind : level.ChanZiArr) spare += kind.Num * kind.AvalidCells();
  for (const JadeInfo& jade : level.JadeArr) {
    for (const Cell cell : areaOf(jade)) {
      ice[cell] = thickness;
      --spare;
    }
  }
  ice.RandomCells(spare / 3, thickness);
  return ice;
}

void Ice::RandomCells(int count, int thickness) {
  std::vector<Cell> bare = grid.Cells();
  std::erase_if(bare, [this](Cell cell) { return At(cell) > 0; });
  Random::shuffle(bare);
  for (int i = 0; i < count && i < std::ssize(bare); ++i) (*this)[bare[size_t(i)]] = thickness;
}

// ---- digging ----

bool Ice::IsSolutionExplode(const Footprint& place) const {
  return place.LiesOn([this](Cell cell) { return At(cell) > 0; });
}
bool Ice::IsNull(const Footprint& place) const {
  return place.LiesOn([this](Cell cell) { return At(cell) == 0; });
}

// False means that no remaining shovel can lie wholly on ice, be it that the board is bare or that
// the rest is too scattered.
bool Ice::EnableExplode(const std::vector<ChanZiInfo>& kinds) const {
  const auto digs = [this](const Footprint& place) { return IsSolutionExplode(place); };
  for (const ChanZiInfo& kind : kinds)
    for (const Cell cell : grid.Cells())
      if (kind.CurNum > 0 && At(cell) > 0 && std::ranges::any_of(kind.GetSolutions(cell), digs)) return true;
  return false;
}

void Ice::Explode(const Footprint& place) {
  // Takes one layer off each cell; bare cells stay at 0, so the place may lie partly on them.
  for (const Cell cell : place.cells)
    if (At(cell) > 0) --(*this)[cell];
}

}  // namespace app::T37L3
