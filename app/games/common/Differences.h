// Finding what differs: spots in one picture or in a pair, some of which show their odd look. The spots become the
// game's choices; what a find or a miss leads to is the game's matter. The scene's parts are in differences.lua.
//
//   node { "differences", run = { Differences = {} } }           in the scene; Ref<Differences> differences
//   differences->Set(node("left/spots"), node("right/spots"), Random::distinct(2, 0, 5));
//   while (differences->left() > 0) {
//     co_await Choose();
//     if (!differences->Find(chosen)) Miss();
//   }
//
// A spot may have the children "plain", "odd" and "found". Of a pair, only one picture's spots have an "odd".
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class Differences : public Mechanic {
 public:
  bool mends = false;  // what was found takes its plain look again
  Ref<Node> tally;     // a label for "1/3", if the game has one
  FIELDS(Mechanic, mends, tally)

  // `twins`: the same spots in the other picture, where a finger may choose them too; or none. `differing`: from 0.
  void Set(Node& spots, Ref<Node> twins, const std::vector<int>& differing);
  bool Find(Ref<Node> spot);  // true: it differs, and is now marked and out of play
  size_t left() const { return unfound.size(); }
  Ref<Node> next() const { return unfound.empty() ? Ref<Node>() : unfound.front(); }  // for a hint

 private:
  void Show(Ref<Node> spot, bool isOdd, bool isFound);
  void ShowTally();
  Ref<Node> TwinOf(Ref<Node> spot) const;

  std::vector<Ref<Node>> spots, twins, unfound;
  size_t total = 0;
};

}  // namespace app
