// Animals and their shadows. A ring marks one shadow after the other; the child finds the animal it belongs to. One of
// the four cards never fits.
#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT1L1 : RoundGame {
  struct Placing {
    int card;
    const char* slot;
  };
  static constexpr Placing order[3][3] = {
      {{3, "Image_3"}, {2, "Image_2"}, {1, "Image_1"}},
      {{4, "Image_2_2"}, {2, "Image_2_4"}, {1, "Image_2_1"}},
      {{1, "Image_3_1"}, {2, "Image_3_2"}, {3, "Image_3_3"}},
  };

  Ref<Node> ring, sparkle;
  FIELDS(RoundGame, ring, sparkle)

  bool beckons = false;  // the card that is due has been shown

  GamePrimaryT1L1() { pace = {.title = 4.6, .introduce = 4.6, .start = 5, .roundEnd = 0}; }

  Routine OnStart(int round) override {
    const Ref<Node> cards = ShowNumbered("BG", round).child("cards");
    SetChoices(*cards);
    Say("T1L1CardFly");
    Say("T1L1CardTurn");
    co_await seconds(1);
    tipMaxTime = 14;
    for (const Placing& placing : order[round - 1]) {
      ring->setActive(true);
      ring->setWorldPosition(node(placing.slot).worldPosition());
      Say(asked);
      tipsRunOn = beckons = false;
      co_await ChooseRight(cards->child("Button_" + std::to_string(placing.card)));
      tipMaxTime = 9;  // and one while the animal flies
      co_await Place(chosen, node(placing.slot));
    }
    ring->setActive(false);
    EndQuestion();
    co_await seconds(2.6);
  }

  // The card that a child keeps missing beckons all the same, until it is pressed.
  void DoTipContent() override {
    beckons = true;
    RoundGame::DoTipContent();
  }
  void Refuse(Ref<Node> card) override {
    tipsRunOn = true;
    RoundGame::Refuse(card);
    if (beckons) RoundGame::DoTipContent();
  }

  // A copy of the animal flies from its card onto the shadow.
  Routine Place(Ref<Node> card, Ref<Node> slot) {
    const Ref<Node> animal = slot->child("animal"), picture = card->child("picture");
    Praise();
    Say("T1L1CardFly");
    animal->setActive(true);
    animal->setWorldPosition(card->worldPosition());
    animal->scale = Vec{1, 1, 1} * (picture->size.x / animal->size.x);
    co_await tween(animal, 1).moveTo({}).scaleTo(1);
    slot->child("shadow").setActive(false);
    sparkle->setActive(true);
    sparkle->anim().play("pop");
    sparkle->setWorldPosition(slot->worldPosition());
    SoundMgr::Instance()->PlayEffectCurrect();
    after(1, [this] { sparkle->setActive(false); });
  }
};
COMPONENT(GamePrimaryT1L1)

}  // namespace app
