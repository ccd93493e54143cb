// Cards of which two always show the same picture, face up or to be remembered.
//
//   const std::vector<int> pictures = dealPairs(18);     for each card, the number of its picture
//   co_await turnCard(*this, card, true, 0.5);           its children "beimian" (the back) and "face" change places
#pragma once
#include "engine/random.h"
#include "engine/tween.h"

namespace app {
using namespace eng;

inline std::vector<int> dealPairs(std::size_t cards) {
  std::vector<int> pictures;
  for (std::size_t card = 0; card < cards; ++card) pictures.push_back(int(card / 2));
  Random::shuffle(pictures);
  return pictures;
}

inline void showCardSide(Node& card, bool isFace) {
  card.child("face").setActive(isFace);
  card.child("beimian").setActive(!isFace);
}

// About its upright axis; the other side shows from the moment when it stands on edge.
inline Tween turnCard(Component& by, Ref<Node> card, bool toFace, double seconds) {
  return by.tween(card, seconds).ease(Ease::Linear).vary(-1, 1, [card, toFace](float turned) {
    card->scale.x = card->scale.y * (turned < 0 ? -turned : turned);
    showCardSide(*card, (turned > 0) == toFace);
  });
}

}  // namespace app
