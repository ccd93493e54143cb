// Swallows on five by five cells, without nodes. Each flies ahead until it meets another, or off the board; one that
// has moved takes all neighbours of its colour along.
#pragma once
#include "app/games/common/Grid.h"

namespace app {

struct SwallowBoard {
  static constexpr Grid grid = {5, 5, 128};
  static constexpr int nobody = -1;

  struct Swallow {
    int id = nobody;
    Cell pos, direct;
    int color = 0;
  };
  struct Flight {
    int id;
    Cell to;   // where it stands, when it only bumps its neighbour; far outside, when it leaves
    int hits;  // whom it runs into, or nobody
    bool moves;
  };
  struct Step {
    std::vector<Flight> flights;  // none: all is at rest
    std::vector<int> cleared;
  };

  std::vector<Swallow> allShowSwallowList;  // in the order of their arrival

  static SwallowBoard GenerateInitMap(int startSwallowCount, int swallowTypeCount);
  static SwallowBoard GenerateGuideMap();

  const Swallow* At(Cell cell) const;
  int Add(Cell pos, Cell direct, int color);  // answers its id
  bool IsFillMap() const { return allShowSwallowList.size() == grid.Cells().size(); }
  Step MoveSwallow(int landed = nobody);

 private:
  std::vector<Cell> GetRoundPos(Cell pos) const;
  std::vector<Cell> GetRoundSwallow(Cell pos) const;
  void DealPair(int swallowTypeCount);
  void DealLast(int swallowTypeCount);
  Flight GetSwallowHitPos(const Swallow& swallow) const;
  std::vector<int> JudgeDestroySwallow(int id);
  int nextId = 0;
};

}  // namespace app
