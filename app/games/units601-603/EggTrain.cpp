/*
 * Lays out, plays and solves the boards of the egg train. GenerateMap reads a level's sizes from
 * the table, sets the train and then the eggs, and starts over until Solve finds a way to win. A
 * step is UpdateMapCarMove and then Hatch, in that order and before IsLost is asked, since a train
 * that is full may empty itself by hatching. The solver plays the same calls on copies of the
 * board, so a change to the rules of moving also changes which boards are accepted.
 */
#include "app/games/units601-603/EggTrain.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "engine/lists.h"
#include "engine/random.h"

namespace app {
using namespace eng;

// The first row whose lastLevel is not below the level applies, so the rows must stay sorted.
// Level 4 passes the row of 3 and takes that of 5: 6 by 5 cells, 2 kinds, 9 eggs, 4 carriages.
LevelConfigT603L4 LevelConfigT603L4::GetCurLevelConfig(int level) {
  static constexpr struct {
    int lastLevel;
    LevelConfigT603L4 config;
  } rows[] = {{1, {5, 4, 1, 3, 3}},    {2, {5, 5, 1, 6, 3}},    {3, {6, 5, 2, 9, 3}},    {5, {6, 5, 2, 9, 4}},
              {6, {7, 5, 2, 12, 4}},   {8, {7, 5, 3, 12, 4}},   {9, {7, 5, 3, 12, 5}},   {11, {7, 6, 3, 15, 5}},
              {12, {7, 6, 3, 18, 5}},  {14, {7, 6, 4, 18, 5}},  {18, {8, 6, 4, 21, 5}},  {19, {8, 6, 4, 21, 6}},
              {20, {9, 6, 4, 24, 6}},  {24, {9, 6, 5, 24, 6}},  {28, {10, 6, 5, 27, 6}}, {29, {10, 6, 6, 27, 6}},
              {31, {10, 7, 6, 30, 6}}, {34, {10, 7, 6, 33, 6}}, {36, {11, 7, 6, 36, 5}}, {38, {11, 7, 6, 39, 6}},
              {39, {11, 7, 7, 39, 6}}, {44, {12, 7, 7, 42, 6}}, {48, {13, 7, 7, 45, 6}}, {51, {13, 7, 8, 45, 6}},
              {53, {14, 7, 8, 48, 6}}, {58, {14, 7, 8, 51, 6}}, {59, {14, 7, 8, 54, 6}}};
  for (const auto& row : rows)
    if (level <= row.lastLevel) return row.config;
  return {14, 7, 8, 54, 5};
}

// ---- laying a board ----

static std::vector<Cell> freeAround(const MapT603L4& map, Cell cell) {
  std::vector<Cell> free;
  for (const Cell way : Cell::ways)
    if (map.CanCarMove(cell + way)) free.push_back(cell + way);
  return free;
}

// A random walk from a head that stands off the rim, so the train has one cell more than
// carriages. A walk that meets a dead end leaves it shorter.
static void setCarPos(MapT603L4& map, int carriages) {
  map.carMapGridList = {{Random::between(1, map.grid.columns - 2), Random::between(1, map.grid.rows - 2)}};
  for (int i = 0; i < carriages; ++i) {
    std::vector<Cell> free = freeAround(map, map.carMapGridList.back());
    if (free.empty()) return;
    map.carMapGridList.push_back(Random::pick(free));
  }
}

static void setDragonPos(MapT603L4& map, const LevelConfigT603L4& config) {
  std::vector<EggKind> groups;
  // One group stands for three eggs. The first groups take the kinds in turn and the rest are
  // drawn: 9 eggs of 2 kinds give the kinds 1, 2 and a random one.
  for (int k = 0; k < config.dragonCount / MapT603L4::eggsThatHatch; ++k)
    groups.push_back(EggKind(k < config.dragonTypeCount ? k + 1 : Random::between(1, config.dragonTypeCount)));
  Random::mix(groups);

  const std::vector<Cell> besideHead = freeAround(map, map.carMapGridList.front());
  std::vector<Cell> places = map.grid.Cells();
  std::ranges::sort(places);  // column after column
  // With the cells beside the head left empty, the first step never loads an egg.
  std::erase_if(places, [&](Cell cell) { return !map.CanCarMove(cell) || isAmong(besideHead, cell); });
  Random::mix(places);
  for (size_t egg = 0; egg < size_t(config.dragonCount); ++egg)
    map.eggs[map.grid.IndexOf(places[egg])] = groups[egg / MapT603L4::eggsThatHatch];
}

MapT603L4 MapT603L4::GenerateMap(int level) {
  const LevelConfigT603L4 config = LevelConfigT603L4::GetCurLevelConfig(level);
  // A board is also dropped when Solve merely runs out of tries.
  for (;;) {
    MapT603L4 map = {{config.width, config.height}, std::vector<EggKind>(size_t(config.width * config.height)), {}, {}};
    setCarPos(map, config.carLength);
    setDragonPos(map, config);
    if (map.Solve()) return map;
  }
}

// ---- moving ----

bool MapT603L4::CanCarMove(Cell target) const { return grid.Holds(target) && !isAmong(carMapGridList, target); }
bool MapT603L4::CanCarMove() const { return !freeAround(*this, carMapGridList.front()).empty(); }
bool MapT603L4::IsAllDragonCatch() const { return std::ranges::count(eggs, EggKind::None) == long(eggs.size()); }

EggKind MapT603L4::UpdateMapCarMove(Cell direct) {
  // Dropping the last cell and adding a new head moves each carriage into the cell ahead of it.
  carMapGridList.pop_back();
  carMapGridList.insert(carMapGridList.begin(), carMapGridList.front() + direct);
  const EggKind caught = std::exchange(eggs[grid.IndexOf(carMapGridList.front())], EggKind::None);
  if (caught != EggKind::None) cargo.push_back(caught);
  return caught;
}

bool MapT603L4::Hatch() {
  // Looking at the kind loaded last is enough as long as this is called after each load.
  if (cargo.empty() || std::ranges::count(cargo, cargo.back()) < eggsThatHatch) return false;
  // The copy matters: erase would otherwise compare with an element of the very vector that it is
  // shifting.
  std::erase(cargo, EggKind(cargo.back()));
  return true;
}

// ---- solving ----

namespace {

struct Trip {  // to an egg, over empty cells
  std::vector<Cell> steps;
  EggKind egg;
};

std::vector<Trip> tripsOf(const MapT603L4& map) {  // the shortest first
  const std::vector<Cell>& train = map.carMapGridList;
  std::vector<size_t> freeAfter(map.eggs.size());  // steps
  // The last carriage's cell is free after 1 step, the head's after as many steps as the train has
  // cells.
  for (size_t car = 0; car < train.size(); ++car) freeAfter[map.grid.IndexOf(train[car])] = train.size() - car;
  std::vector<bool> reached(map.eggs.size());
  reached[map.grid.IndexOf(train.front())] = true;
  std::vector<Trip> trips;
  for (std::deque<std::pair<Cell, std::vector<Cell>>> open = {{train.front(), {}}}; !open.empty(); open.pop_front()) {
    for (const Cell way : Cell::ways) {
      const Cell next = open.front().first + way;
      if (!map.grid.Holds(next)) continue;
      const size_t index = map.grid.IndexOf(next);
      // A cell that is still taken is not marked as reached, so a longer path may enter it later.
      if (reached[index] || open.front().second.size() < freeAfter[index]) continue;
      reached[index] = true;
      std::vector<Cell> steps = open.front().second;
      steps.push_back(way);
      if (map.eggs[index] == EggKind::None) open.emplace_back(next, std::move(steps));
      else trips.push_back({std::move(steps), map.eggs[index]});
    }
  }
  return trips;
}

// Depth first, one trip at a time. The tries are shared by the whole search, and on failure the
// steps are again what they were on entry.
bool search(const MapT603L4& map, std::vector<Cell>& steps, int& tries) {
  if (map.IsAllDragonCatch()) return true;
  if (map.IsLost() || --tries < 0) return false;
  std::vector<Trip> trips = tripsOf(map);
  // Kinds that are already loaded come first: with two of one kind aboard, a third frees three
  // carriages. The stable sort keeps shorter trips ahead among equals.
  std::ranges::stable_sort(trips, std::greater(),
                           [&](const Trip& trip) { return std::ranges::count(map.cargo, trip.egg); });
  for (const Trip& trip : trips) {
    MapT603L4 after = map;
    for (const Cell step : trip.steps) after.UpdateMapCarMove(step);
    // One call is enough, since only the last step of a trip reaches an egg.
    after.Hatch();
    steps.insert(steps.end(), trip.steps.begin(), trip.steps.end());
    if (search(after, steps, tries)) return true;
    steps.resize(steps.size() - trip.steps.size());
    if (tries < 0) break;
  }
  return false;
}

}  // namespace

// A board without eggs gives an empty list of steps, which is not the same as no result.
std::optional<std::vector<Cell>> MapT603L4::Solve() const {
  int tries = 1000;
  std::vector<Cell> steps;
  if (!search(*this, steps, tries)) return {};
  return steps;
}

}  // namespace app
