// Cups, jars or boxes that change places while the child follows one of them with its eyes.
//
//   node { "cups", run = { Containers = {} }, ... }        in the scene; Ref<Containers> cups among the FIELDS
//   cups->Set({first, second, third});
//   co_await cups->Move(Containers::Draw(3, 2), 0.6);      // two of the three swap
//   SetChoices(cups->order());
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class Containers : public Mechanic {
 public:
  float arc = 60;  // those that go right pass so far in front, the others behind, so that none hides another
  FIELDS(Mechanic, arc)

  // Places, from 0. The container on each goes to the next one, that on the last to the first: two make a swap.
  using Cycle = std::vector<int>;
  static Cycle Draw(int places, int moving) { return Random::distinct(moving, 0, places - 1); }
  static int Span(const Cycle& cycle);  // 1: neighbours

  void Set(std::vector<Ref<Node>> containers);  // the places are where they stand now, in this order
  Tween Move(const Cycle& cycle, double seconds);
  const std::vector<Ref<Node>>& order() const { return standing; }  // by place; during a move, as after it

 private:
  Tween Send(Ref<Node> container, Vec from, Vec to, double seconds);
  std::vector<Ref<Node>> standing;
  std::vector<Vec> places;
};

}  // namespace app
