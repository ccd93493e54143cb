/*
 * Builds and runs a field of animals that walk straight ahead until another one blocks them or
 * they leave the map. The constructor places bosses and then single animals; afterwards Send moves
 * one, TurnSome changes directions, and GetExplodeItems finds the cells of a blast. Coordinates in
 * `animals` and the cell map mapItems describe the same positions and must change together, which
 * Occupy and Vacate take care of.
 */
#include "app/games/units604-605/HerdRules.h"

#include <algorithm>

#include "engine/lists.h"
#include "engine/random.h"

namespace app {
using namespace eng;

LevelConfigT604L3::LevelConfigInfo LevelConfigT604L3::GetLevelConfigInfo(int level) const {
  // The rows end with explodeCD, so rotateCD and scale keep their defaults of 5 and 1.
  static const std::vector<LevelConfigInfo> rows = {
      {7, 5, 8, 0, 1, 0, 70, 15},     // 1
      {7, 5, 27, 0, 1, 0, 70, 15},    // 2
      {7, 5, 27, 0, 2, 0, 70, 16},    // 3
      {7, 5, 27, 0, 2, 0, 70, 16},    // 4
      {7, 6, 34, 0, 3, 0, 84, 17},    // 5
      {7, 6, 34, 1, 3, 0, 76, 17},    // 6
      {7, 6, 34, 1, 4, 0, 76, 18},    // 7
      {7, 6, 35, 1, 4, 0, 76, 18},    // 8
      {8, 6, 41, 1, 5, 0, 87, 19},    // 9
      {8, 6, 41, 1, 5, 0, 87, 19},    // 10
      {9, 6, 47, 2, 6, 0, 92, 20},    // 11
      {9, 6, 47, 2, 6, 0, 92, 20},    // 12
      {9, 6, 47, 2, 7, 0, 92, 21},    // 13
      {10, 6, 53, 2, 7, 0, 102, 21},  // 14
      {10, 6, 53, 2, 8, 0, 102, 22},  // 15
      {10, 6, 53, 2, 8, 0, 96, 22},   // 16
      {10, 6, 53, 3, 9, 0, 96, 23},   // 17
      {11, 6, 60, 3, 9, 0, 106, 23},  // 18
      {11, 6, 60, 3, 0, 2, 106, 24},  // 19
      {11, 6, 60, 4, 0, 3, 106, 24},  // 20
      {12, 6, 66, 4, 0, 3, 108, 25},  // 21
      {12, 6, 66, 4, 0, 3, 108, 25},  // 22
      {12, 7, 78, 5, 0, 4, 126, 26},  // 23
      {12, 7, 78, 5, 0, 4, 126, 26},  // 24
      {12, 7, 78, 5, 0, 4, 126, 27},  // 25
      {12, 7, 78, 5, 0, 4, 126, 27},  // 26
      {12, 7, 78, 5, 0, 5, 126, 28},  // 27
      {12, 7, 79, 5, 0, 5, 126, 28},  // 28
      {12, 7, 79, 5, 0, 5, 126, 29},  // 29
      {13, 7, 86, 6, 0, 5, 137, 29},  // 30
  };
  if (level >= 1 && level <= int(rows.size())) return rows[size_t(level - 1)];
  // Bosses and types are drawn at each call, so a caller that needs the same level twice must keep
  // the result.
  return {13, 7, 86, Random::between(6, 9), 0, Random::between(4, 5), 137, 30};
}

static constexpr int directions = 4, blockCells = 4;

static Cell stepOf(HerdField::Direct direct) {
  // Indexed by Direct, so the order must match the enum: Left, Up, Down, Right.
  const Cell steps[] = {Cell::left, Cell::up, Cell::down, Cell::right};
  return steps[int(direct)];
}

// ---- setting up ----

HerdField::HerdField(const LevelConfigT604L3::LevelConfigInfo& level) : grid{level.mapColumn, level.mapRow, cellSize} {
  // The first randomTypeCount entries of the mixed list serve as the random selection of types for
  // this field.
  const std::vector<int> types = Random::mixed(countOf<AnimalType>());
  const auto place = [&](Cell cell, bool isBoss) {
    int type = std::max(0, level.typeIndex - 1);
    if (level.typeIndex == 0 && level.randomTypeCount > 0)
      type = types[size_t(Random::between(0, level.randomTypeCount - 1))];
    Add({cell, Direct(Random::between(0, directions - 1)), isBoss, AnimalType(type)});
  };
  std::vector<Cell> order = grid.Cells();
  // Bosses go first, while squares of four free cells are still easy to find. The single animals
  // then walk through the same mixed order and skip what is taken.
  Random::mix(order);
  for (const Cell cell : order)
    if (int(animals.size()) < level.bossCount && IsItemSuit(cell)) place(cell, true);
  // Counted in cells: level 6 wants 34, its one boss takes 4, and 30 single animals follow.
  // Without room for the boss it would be 34.
  int wanted = level.animalCount - blockCells * int(animals.size());
  for (const Cell cell : order) {
    if (wanted <= 0 || AnimalOn(cell) != nobody) continue;
    place(cell, false);
    --wanted;
  }
}

void HerdField::Add(Animal animal) {
  // The size before the push is the index the new animal is about to get.
  animalList.push_back(int(animals.size()));
  animals.push_back(animal);
  Occupy(animalList.back());
}

bool HerdField::IsItemSuit(Cell cell) const {
  return std::ranges::all_of(GetBossOnItems(cell),
                             [this](Cell each) { return grid.Holds(each) && AnimalOn(each) == nobody; });
}
std::vector<Cell> HerdField::GetBossOnItems(Cell coord) {
  return {coord, coord + Cell::right, coord + Cell::down, coord + Cell::right + Cell::down};
}
std::vector<Cell> HerdField::CellsOf(int animal) const {
  const Animal& it = animals[size_t(animal)];
  return it.isBoss ? GetBossOnItems(it.coord) : std::vector{it.coord};
}
int HerdField::AnimalOn(Cell cell) const {
  const auto found = mapItems.find(cell);
  return found == mapItems.end() ? nobody : found->second;
}
void HerdField::Occupy(int animal) {
  for (const Cell cell : CellsOf(animal)) mapItems[cell] = animal;
}
void HerdField::Vacate(int animal) {
  // Works from the current coord, so it has to run before the animal is moved.
  for (const Cell cell : CellsOf(animal)) mapItems.erase(cell);
}
void HerdField::Remove(int animal) {
  Vacate(animal);
  // The entry in `animals` stays, because erasing it would shift the indexes by which the others
  // are known.
  std::erase(animalList, animal);
}

// ---- moves ----

std::optional<Cell> HerdField::GetMoveTarget(int animal) const {
  const Animal& it = animals[size_t(animal)];
  const Cell step = stepOf(it.direct);
  // A boss looks ahead from its four cells, and meeting itself does not count, or its rear cells
  // would be blocked by its front ones. An animal in column 2 that faces right, with another in
  // column 5, stops in column 4.
  const std::vector<Cell> own = CellsOf(animal);
  for (Cell way; grid.Holds(it.coord + way); way = way + step)
    for (const Cell cell : own)
      if (const int met = AnimalOn(cell + way + step); met != nobody && met != animal) return it.coord + way;
  return {};
}

HerdField::Move HerdField::Send(int animal) {
  const std::optional<Cell> target = GetMoveTarget(animal);
  if (!target) {
    // The animal is out of play at once; its entry can still be read for the way it runs.
    Remove(animal);
    return Move::RunsOff;
  }
  Cell& coord = animals[size_t(animal)].coord;
  if (*target == coord) return Move::Stays;
  Vacate(animal);
  coord = *target;
  Occupy(animal);
  return Move::Walks;
}

std::vector<int> HerdField::TurnSome() {
  std::vector<int> turning = animalList;
  Random::shuffle(turning);
  // Of 8 animals 3 turn, of 3 one; the minimum keeps an empty list empty.
  turning.resize(std::min(turning.size(), turning.size() / 4 + 1));
  for (const int animal : turning) {
    Direct& direct = animals[size_t(animal)].direct;
    // Adding 1 to 3 modulo 4 cannot return to the old direction: Right is 3, and 3 + 2 gives 1,
    // Up.
    direct = Direct((int(direct) + Random::between(1, directions - 1)) % directions);
  }
  return turning;
}

std::vector<Cell> HerdField::GetExplodeItems(Cell cell) const {
  std::vector<Cell> area{cell};
  for (const Cell step : {Cell::left, Cell::right, Cell::up, Cell::down})
    if (grid.Holds(cell + step)) area.push_back(cell + step);
  // Goes by index because the list grows inside the loop. Added cells belong to an animal already
  // hit, so the blast does not spread to further neighbours.
  for (size_t i = 0; i < area.size(); ++i) {
    if (AnimalOn(area[i]) == nobody) continue;
    for (const Cell own : CellsOf(AnimalOn(area[i])))
      if (!isAmong(area, own)) area.push_back(own);
  }
  return area;
}

}  // namespace app
