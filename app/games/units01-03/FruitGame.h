// What the fruit games share: fruit flies from its card, and friends show how an answer pleases them.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class FruitGame : public RoundGame {
 protected:
  static void ShowOnly(Node& group, int number) {  // of its children, from 1
    for (size_t i = 0; i < group.children().size(); ++i) group.children()[i]->setActive(int(i) + 1 == number);
  }

  // What the card shows appears on it once more and flies to the place of `fruit`.
  Routine Fly(Ref<Node> fruit, Ref<Node> card) {
    const Vec place = fruit->position;
    fruit->get<Picture>().image = card->child("picture").get<Picture>().image;
    fruit->setActive(true);
    fruit->setWorldPosition(card->worldPosition());
    co_await tween(fruit, 1).moveTo(place);
  }

  Routine React(Ref<Node> mascot, bool isRight) {
    ShowOnly(*mascot, isRight ? 2 : 3);  // its faces: calm, happy, sad
    mascot->anim().play(isRight ? "huidazhengque" : "huidacuowu");
    co_await seconds(2);
    ShowOnly(*mascot, 1);
  }
};

}  // namespace app
