// What a child does with a thing that is shut counts as soon as that opens, unless something else is asked by then.
//
//   if (game().IsControl()) Press(cell);
//   else early.Keep(cell, game().Turn());
//   ...
//   if (const auto cell = early.Take(game().Turn())) Press(*cell);      each frame while it is open
#pragma once
#include <algorithm>
#include <optional>
#include <vector>

#include "app/core/SoundMgr.h"
#include "engine/input.h"
#include "engine/world.h"

namespace app {
using namespace eng;

template <class T> class Early {
 public:
  bool keepsOrder = false;    // all of them count, one after the other; else the last
  bool takesRepeats = false;  // also the same one twice

  void Keep(T what, int turn) {
    if (turn != madeIn || !keepsOrder) kept.clear();
    madeIn = turn;
    if (!takesRepeats && std::ranges::count(kept, what) > 0) return;
    kept.push_back(std::move(what));
    SoundMgr::Instance()->PlayEffectConfirm();  // it was heard
  }
  bool Holds(int turn) const { return turn == madeIn && !kept.empty(); }
  std::optional<T> Take(int turn) {
    if (!Holds(turn)) return {};
    const T first = kept.front();
    kept.erase(kept.begin());
    return first;
  }

 private:
  std::vector<T> kept;
  int madeIn = 0;  // the turn
};

struct DroppedThing {  // and where in the world it was let go
  Ref<Node> thing;
  Vec worldPlace;
  bool operator==(const DroppedThing&) const = default;
  static DroppedThing byFinger(Ref<Node> thing) { return {thing, Input::pointer().place * (1 / World::unit)}; }
};

}  // namespace app
