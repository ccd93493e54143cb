// A delivery round: four houses show for a moment what they want, and at each the child hands that over from memory.
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/FlyingCopy.h"
#include "app/games/common/Swaps.h"
#include "app/games/units13-18/GuidedGame.h"

namespace app {

struct T14L5Mimile : Component {  // the rider
  void PlaySoundDidi() { SoundMgr::Instance()->PlayClip("T14L5Laba"); }
  OPERATIONS(Component, PlaySoundDidi)

  // At one speed round these corners, facing the way it goes.
  Routine Ride(std::vector<Vec> corners, double time) {
    float whole = 0;
    Vec from = node().position;
    for (const Vec corner : corners) whole += distanceBetween(std::exchange(from, corner), corner);
    for (const Vec corner : corners) {
      if (corner.x != node().position.x) node("rider").scale.x = corner.x < node().position.x ? 1 : -1;
      co_await tween(node(), time * distanceBetween(node().position, corner) / whole).moveTo(corner).ease(Ease::Linear);
    }
    PlaySoundDidi();
  }
};
COMPONENT(T14L5Mimile)

struct GamePrimaryT14L5 : GuidedGame {
  static constexpr size_t stops = 4;
  static constexpr struct {
    double bubblesGo;  // seconds after the stage began
    double rides[stops];
  } layers[] = {{5, {1, 2.6, 5.5, 4.65}}, {4, {1.65, 2.65, 5.5, 2.65}}, {3.5, {1.7, 2.55, 4.65, 3.55}}};
  static constexpr Vec depot = {400, -280};
  static constexpr float dropReach = 102;
  static constexpr const char* engine = "T14L5Motuoche";

  std::vector<std::vector<std::vector<Vec>>> routes;  // the corners of each ride of each stage
  Ref<T14L5Mimile> mimile_anim;
  Ref<FlyingCopy> copies;
  Ref<DraggedCopy> drags;
  FIELDS(GuidedGame, routes, mimile_anim, copies, drags)

  Nodes showList, choiceList;  // the bubbles by their stops; the goods from the top down
  size_t gameProgress = 0;     // the stop that is served, from 0

  Node& bubble() const { return *showList[gameProgress]; }

  GamePrimaryT14L5() {
    choices.coneFrom = choices.coneTo = 90;
    tipMaxTime = 10;
    pace.again = 1.5;
  }

  void start() override {
    drags->choiceAt = [this](Ref<Node> item, Vec place) {
      return DraggedCopy::IsNear(place, drags->PlaceOf(bubble()), dropReach) ? item : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int stage) override {
    const Ref<Node> root = ShowStage("ti");
    AskLine(introduction());
    gameProgress = 0;
    mimile_anim->node().position = depot;
    mimile_anim->node("rider").scale.x = 1;
    constexpr auto mix = [](Nodes& row) { mixLoosely(row); };
    showList = Mixed(childrenOf(root->child("bubbles")), mix);
    choiceList = Mixed(childrenOf(root->child("items")), mix);
    SetChoices(choiceList);
    ShowWishes(layers[stage - 1].bubblesGo);
    co_await at(4);
    for (const Ref<Node> item : Nodes(choiceList)) {
      co_await seconds(0.5);
      Say("T14L5WupingChuxian");
      item->setActive(true);
      drags->Offer(item);
    }
    co_await RideOn();
  }

  Routine ShowWishes(double until) {
    Hum(engine, true);
    co_await at(1);
    Hum(engine, false);
    Say("T14L5QipaokuangChuxian");
    for (const Ref<Node>& wish : showList) wish->setActive(true);
    co_await at(until);
    for (const Ref<Node>& wish : showList) wish->setActive(false);
  }

  Routine ShowAgain() override {
    bubble().showOnly("a");
    co_await seconds(2.5);
    bubble().showOnly("wenhao");
  }

  Routine RideOn() {
    const size_t stage = size_t(gameLayer - 1);
    EndQuestion();
    Hum(engine, true);
    co_await mimile_anim->Ride(routes[stage][gameProgress], layers[stage].rides[gameProgress]);
    Hum(engine, false);
    bubble().showOnly("wenhao");
    bubble().setActive(true);
    right = Numbered("ti", gameLayer).child("items/" + bubble().name());
    AskLine("T14L5Ask");
  }

  Routine AwaitAnswer() override {
    while (true) {
      co_await Choose();
      co_await Deliver(chosen);
      if (chosen != right) break;
      copies->Clear();
      bubble().showOnly("a");
      Sparkle(bubble());
      if (gameProgress + 1 == stops) co_return Decide(true);
      CountRight();
      SoundMgr::Instance()->PlayEffectCurrect();
      co_await seconds(0.5);
      ++gameProgress;
      co_await RideOn();
    }
    Say("T14L5WupingCuowu");
    co_await copies->copy->anim().play("huidacuowu");
    co_await copies->SendBack(0.5);
    Decide(false);
  }

  Routine Deliver(Ref<Node> item) {
    const bool wasDragged = drags->TakeDrop().has_value();
    Tween flight = copies->Fly(item->child("picture"), bubble(), 0.5);
    if (wasDragged) flight.finish();
    co_await flight;
  }

  void DoGameFadeOut() override {
    for (const Nodes& things : {showList, choiceList})
      for (const Ref<Node>& thing : things) thing->setActive(false);
  }
};
COMPONENT(GamePrimaryT14L5)

}  // namespace app
