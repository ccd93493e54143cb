// Lives, or what an enemy can still take: a row of hearts that go out one by one.
//
//   health { "lives", of = 5 }                           in the scene; Ref<HealthCells> lives among the FIELDS
//   lives->Fill(3);
//   if (lives->Lose() == 0) Decide(false);
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class HealthCells : public Component {
 public:
  void Fill(int cells);     // so many show, and all are full; at most those of the scene
  int Lose(int cells = 1);  // answers how many are left
  void Gain(int cells = 1) { Lose(-cells); }
  int left() const { return full; }

 private:
  int full = 0, shown = 0;
};

}  // namespace app
