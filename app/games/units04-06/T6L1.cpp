// What does a firefighter need? Of four things the child picks all that belong to the brigade, in any order.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

struct GamePrimaryT6L1 : CurtainGame {
  static constexpr int needed[3] = {3, 3, 2};  // in each round: the first so many

  Ref<Node> load;
  Ref<FlyingCopy> copies;
  FIELDS(CurtainGame, load, copies)

  GamePrimaryT6L1() : CurtainGame(5.2) { choices.keepsOrder = true; }

  Routine OnStart(int round) override {
    const Ref<Node> bench = ShowOfRound(node("bench"), round);
    const int count = needed[round - 1];
    SetChoices(*bench);
    for (Node* loaded : load->children()) tween(loaded, 0.3).scaleTo(0);
    Say(introduction());
    Say("T6L1ComeOut");
    Say("T6L1OutQuestion");
    co_await seconds(0.6);  // until all are there
    for (int found = 0; found < count;) {
      for (int i = 0; i < count; ++i)
        if (bench->nth(i).interactable) right = bench->nth(i);
      co_await Choose();
      if (chosen->index() < count) {
        Pack(*chosen, found++);
      } else {
        Refuse(chosen);
        co_await seconds(1.2);
      }
    }
    EndQuestion();
    ShowMark(true);
    co_await seconds(3.6);
    SoundMgr::Instance()->PlaySoundWin();
    node("engine").anim().play("huidazhengque");
    load->anim().play("huidazhengque");
    co_await seconds(2.5);
  }

  // The next thing may be chosen while this one still flies.
  void Pack(Node& card, int place) {
    constexpr float apart = 106, small = 0.75f;
    ++currectCount;
    Cheer();
    card.interactable = false;
    card.child("tick").setActive(true);
    tween(card, 0.4).fadeTo(0.6f);
    Tween flight = copies->Fly(card.child("picture"), *load, 0.6, small);
    flight.then([this, copy = copies->copy, place] {
      copy->moveTo(load);
      tween(copy, 0.25).xTo(float(place - 1) * apart);
    });
  }
};
COMPONENT(GamePrimaryT6L1)

}  // namespace app
