// A child who brings a piece to the place that is lit.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

// `lit` names the mark of that place.
inline void bringFitting(Child& child, const char* lit, const std::function<bool(Node& piece, Node& place)>& fits) {
  const Child::Nodes pieces = child.choices();
  const Ref<Node> mark = child.see(lit);
  ASSERT_TRUE(mark);
  Node& place = *mark->parent();
  const auto wanted = std::ranges::find_if(pieces, [&](auto piece) { return fits(*piece, place) == child.rightly(); });
  Node& piece = wanted == pieces.end() ? *pieces.front() : **wanted;
  if (child.byRemote) child.press(piece);
  else child.carry(piece, place);
  child.waitUntil([&] { return child.open().empty(); });
}

}  // namespace app
