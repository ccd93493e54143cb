// A spaceship of five figures, each of which lacks its right half. When all are whole it takes off.
#include "app/games/units25-30/FittingGame.h"

namespace app {

struct GamePrimaryT26L4 : FittingGame {
  static constexpr float boardAway = 1040, boardShown = 340;

  Ref<Node> tiban, huidazhengque_texiao;
  FIELDS(FittingGame, tiban, huidazhengque_texiao)

  GamePrimaryT26L4() { choices.coneFrom = 15; }

  Routine PlayLayer(int round) override {
    const Ref<Node> ship = ShowNumbered("feichuan_ti", round);
    Nodes progressObj = childrenOf(ship->child("figures"));
    SwapFirst(int(progressObj.size()), progressObj);
    Offer(childrenOf(ShowNumbered("tiban_ti", round)));
    Say("T26L4TimukuangJinchang");
    tween(tiban, 1).xTo(boardShown);
    AskTask();
    co_await seconds(1.5);
    for (const Ref<Node>& figure : progressObj) {
      co_await Complete(figure);
      if (figure == progressObj.back()) break;
      RightStep();
      co_await seconds(1);
    }
    Say("T26L4ZhengqueLizi");
    Burst(*huidazhengque_texiao, *ship);
    co_await Won(1, 2.5, 4);
    DoGameFadeOut(*ship);
    // Covers the takeoff of 3 s, which `DoGameFadeOut` starts without waiting for it.
    co_await seconds(4);
  }

  // Figure and half belong together by name: the right half bears the name of the figure it
  // completes. At the end the loose half is hidden and the figure's own "shen" shown in its place.
  Routine Complete(Ref<Node> figure) {
    const Ref<Node> outline = figure->child("xuxian"), body = figure->child("shen");
    outline->setActive(true);
    NextQuestion();
    Tween fadeTween = tween(outline, 0.5).fadeTo(0.45f).yoyo(-1);
    right = Numbered("tiban_ti", currentRound).child(figure->name());
    while (true) {
      co_await Bring(figure);
      co_await flight;
      if (chosen->name() == figure->name()) break;
      chosen->anim().play("huidacuowu");
      // The half goes home at 0.8 s, while `Wrong` still holds the loop. It is kept in the lambda,
      // so a later change of `chosen` can't send another one home.
      after(0.8, [this, half = chosen] { SendHome(half); });
      co_await Wrong(1.8);
    }
    // The outline fades to and fro without end, so it has to be stopped by hand.
    fadeTween.stop();
    chosen->setActive(false);
    outline->setActive(false);
    body->setActive(true);
    body->alpha = 0.5f;
    tween(body, 0.3).fadeTo(1).yoyo(5);
  }

  void DoGameFadeOut(Node& ship) {
    Say("T26L4TimukuangTuichang");
    tween(tiban, 1).xTo(boardAway);
    Say("T26L4HuojianShengkong");
    ship.child("flames").setActive(true);
    tween(ship, 3).yTo(900).ease(Ease::InQuad);
  }
};
COMPONENT(GamePrimaryT26L4)

}  // namespace app
