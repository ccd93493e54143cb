// The board of the egg train: a train that keeps its length, eggs in threes, and what it has loaded.
#pragma once
#include <optional>
#include <string>

#include "app/core/NamedEnum.h"
#include "app/games/common/Grid.h"

namespace app {

// An egg's kind is also the name of its template. The last one only stands on the pages of levels.
NAMED_ENUM(EggKind, None, JiaLong, JianLong, JiLong, LiangLong, SanJiaoLong, SheJingLong, YiLong, ZhongTouLong,
           BaWangLong)

struct LevelConfigT603L4 {
  int width, height, dragonTypeCount, dragonCount, carLength;
  static LevelConfigT603L4 GetCurLevelConfig(int level);
};

struct MapT603L4 {
  static constexpr int eggsThatHatch = 3;

  Grid grid;
  std::vector<EggKind> eggs;         // in reading order
  std::vector<Cell> carMapGridList;  // the head first
  std::vector<EggKind> cargo;        // from the last carriage forwards

  static MapT603L4 GenerateMap(int level);  // one that can be won

  bool CanCarMove(Cell target) const;  // the last carriage's cell counts as taken
  bool CanCarMove() const;
  EggKind UpdateMapCarMove(Cell direct);  // into a cell that it may enter; loads what lies there, and tells it
  bool Hatch();                           // three of a kind leave the train

  bool IsAllDragonCatch() const;
  bool IsCarFull() const { return cargo.size() + 1 >= carMapGridList.size(); }
  bool IsLost() const { return !IsAllDragonCatch() && (IsCarFull() || !CanCarMove()); }

  std::optional<std::vector<Cell>> Solve() const;  // steps that win; nothing when a short search finds none
};

}  // namespace app
