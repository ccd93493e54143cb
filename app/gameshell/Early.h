// What a child does with a thing that is shut counts as soon as that opens, if the question that it saw still stands.
//
//   Early<Cell> early{*this};                                  in a game or a mechanic
//   if (game().IsControl()) Press(cell);
//   else early.Keep(cell);
//   ...
//   if (const auto cell = early.Take()) Press(*cell);          each frame while it is open
#pragma once
#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "app/core/SoundMgr.h"
#include "app/gameshell/StandingQuestion.h"
#include "engine/input.h"
#include "engine/world.h"

namespace app {
using namespace eng;

StandingQuestion& questionOf(const Component& part);  // of its game

template <class T> class Early {
 public:
  explicit Early(const Component& part) : part(part) {}
  bool keepsOrder = false;    // all of them count, one after the other; else the last
  bool takesRepeats = false;  // also the same one twice

  void Keep(T what) {
    const int number = questionOf(part).number();
    if (std::exchange(meantFor, number) != number) Drop("the question that it waited for has gone");
    if (!keepsOrder) Drop("a later one counts");
    if (!takesRepeats && std::ranges::count(kept, what) > 0) return;
    kept.push_back(std::move(what));
    questionOf(part).Keep();
    SoundMgr::Instance()->PlayEffectConfirm();  // it was heard
  }
  bool Holds() const { return !kept.empty() && meantFor == questionOf(part).number(); }
  std::optional<T> Take() {
    if (!Holds()) {
      Drop("the question that it waited for has gone");
      return {};
    }
    const T first = kept.front();
    kept.erase(kept.begin());
    return first;
  }

 private:
  void Drop(const char* why) {
    if (!std::exchange(kept, {}).empty()) Input::tellUnheard(&part.node(), why);
  }
  const Component& part;
  std::vector<T> kept;
  int meantFor = 0;  // the question's number
};

struct DroppedThing {  // and where in the world it was let go
  Ref<Node> thing;
  Vec worldPlace;
  bool operator==(const DroppedThing&) const = default;
  static DroppedThing byFinger(Ref<Node> thing) { return {thing, Input::pointer().place * (1 / World::unit)}; }
};

}  // namespace app
