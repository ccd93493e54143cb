// The herding puzzle without its screen: the levels, and a field of animals that run, bump and turn.
#pragma once
#include <map>
#include <optional>

#include "app/core/NamedEnum.h"
#include "app/games/common/Grid.h"

namespace app {

class LevelConfigT604L3 {
 public:
  struct LevelConfigInfo {
    int mapColumn = 0, mapRow = 0;
    int animalCount = 0;  // cells that are taken; a boss takes four
    int bossCount = 0;
    int typeIndex = 0;  // the one type, counted from 1; 0: so many types are drawn:
    int randomTypeCount = 0;
    float time = 0;
    int explodeCD = 0, rotateCD = 5;
    float scale = 1;
  };
  LevelConfigInfo GetLevelConfigInfo(int level) const;  // beyond the table: the challenge's endless last level
};

NAMED_ENUM(AnimalType, Rabbit, Dinosaur, Cow, Pig, Sheep, Horse, Chicken, Duck, Fawn)

// An animal goes by its place in `animals`.
class HerdField {
 public:
  static constexpr float cellSize = 86;
  static constexpr int nobody = -1;
  enum class Direct { Left, Up, Down, Right };
  enum class Move { RunsOff, Walks, Stays };
  struct Animal {
    Cell coord;  // of a boss the upper left of its four cells
    Direct direct = Direct::Down;
    bool isBoss = false;
    AnimalType type = AnimalType::Rabbit;
  };

  Grid grid;
  std::vector<Animal> animals;  // all that were placed
  std::vector<int> animalList;  // those still in play

  HerdField() = default;
  explicit HerdField(
      const LevelConfigT604L3::LevelConfigInfo& level);  // a boss without room leaves its cells to others
  void Add(Animal animal);
  void Remove(int animal);

  int AnimalOn(Cell cell) const;
  std::vector<Cell> CellsOf(int animal) const;
  std::optional<Cell> GetMoveTarget(int animal) const;  // where it would stop; none: it would run off
  Move Send(int animal);
  std::vector<int> TurnSome();                         // a quarter and one more, each to a new direction
  std::vector<Cell> GetExplodeItems(Cell cell) const;  // it, its four neighbours, and all of a boss that they touch

 private:
  bool IsItemSuit(Cell cell) const;  // for a boss
  static std::vector<Cell> GetBossOnItems(Cell coord);
  void Occupy(int animal);
  void Vacate(int animal);
  std::map<Cell, int> mapItems;
};

}  // namespace app
