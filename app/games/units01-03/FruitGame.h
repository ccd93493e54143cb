// What the fruit games share: fruit flies from its card.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/Mascot.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class FruitGame : public RoundGame {
 protected:
  // What the card shows appears on it once more and flies to the place of `fruit`.
  Routine Fly(Ref<Node> fruit, Ref<Node> card) {
    const Vec place = fruit->position;
    imageOf(*fruit) = imageOf(card->child("picture"));
    fruit->setActive(true);
    fruit->setWorldPosition(card->worldPosition());
    co_await tween(fruit, 1).moveTo(place);
  }
};

}  // namespace app
