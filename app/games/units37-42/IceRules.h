// The rules of the ice game, without nodes: its levels, the four shovels, jewels, and the ice above them.
#pragma once
#include <array>

#include "app/games/units37-42/Footprint.h"

namespace app::T37L3 {

inline constexpr Grid grid = {5, 5, 126};

struct ChanZiInfo {  // a kind of shovel: 'A' the bar, 'B' the T, 'C' the S, 'D' the square
  char Type = 'A';
  int Num = 0, CurNum = Num;

  Footprint Shape(int angle) const;
  eng::Vec Pivot(int angle) const;  // about which it turns, from the middle of its corner cell
  int AvalidCells() const;
  std::vector<Footprint> GetSolutions(Cell pos) const;  // every place, in every turn, that covers the cell
};

struct JadeInfo {  // a jewel: 'B' covers two by two cells, 'S' one
  char Type = 'S';
  bool IsFind = false;
  Cell Pos = {};  // its top left cell

  Footprint Cells() const { return Footprint::Of(Type == 'B' ? "##/##" : "#").At(Pos); }
};

struct LevelInfo {
  std::vector<ChanZiInfo> ChanZiArr;
  std::vector<JadeInfo> JadeArr;
  int MapLevel = 1;

  void PutJades();  // each at a free place, by lot
};

struct DataManager {
  static LevelInfo Get(int level);  // from 1 on, and round again after the last
  static LevelInfo Guide();         // its jewels have their places
};

class Ice {
 public:
  static constexpr int thickest = 3;
  int& operator[](Cell cell) { return levels.at(grid.IndexOf(cell)); }
  int At(Cell cell) const { return grid.Holds(cell) ? levels[grid.IndexOf(cell)] : 0; }

  // Piles up the shovels' own shapes over the jewels, so that they can dig all of it away again.
  static Ice ShowMap(const LevelInfo& level);
  static Ice ShowGuideMap();
  static Ice ShowMap(int thickness, const LevelInfo& level);  // equally thick over the jewels, and on some more cells

  bool IsSolutionExplode(const Footprint& place) const;              // there is ice under all of it
  bool IsNull(const Footprint& place) const;                         // under none of it
  bool EnableExplode(const std::vector<ChanZiInfo>& shovels) const;  // one that is left can still dig somewhere
  void Explode(const Footprint& place);
  auto operator<=>(const Ice&) const = default;

 private:
  bool IsSolutionOK(const Footprint& place) const;
  bool CreateBanFromChanZi(Cell pos, const ChanZiInfo& shovel);
  void RandomCells(int count, int thickness);
  std::array<int, 25> levels = {};
};

}  // namespace app::T37L3
