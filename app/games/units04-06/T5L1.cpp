// Tidying up the living room, the bedroom and the kitchen. A ring marks one place after the other, and the child picks
// from the floor what belongs there.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units04-06/Burst.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

// Sits on each place of a room and holds the question asked while that place is due.
struct TidyPlace : Component {  // named as the thing that belongs there
  std::string question;
  FIELDS(Component, question)
};
COMPONENT(TidyPlace)

struct Belonging {
  std::string name;
  const char* sound = "T5L1GoodsFly";
};

struct GamePrimaryT5L1 : CurtainGame {
  // One list per round, in the order in which the places are asked for. A name finds both the
  // place under "places" and the thing, which is the last child of its choice. The clothes must
  // stay the first two of their room, because Fits and CloseDrawer rely on it.
  static inline const std::vector<Belonging> order[3] = {
      {{"shu_spine"}, {"baozhen_spine"}, {"huapen_spine", "T5L1CupFlower"}, {"yaokongqi_spine"}},
      {{"Txue_spine"}, {"kuzi_spine"}, {"zuqiu_spine", "T5L1FootBallFly"}, {"beizi_spine"}, {"zhentou_spine"}},
      {{"wan_spine", "T5L1WanKuai"},
       {"diezi_spine", "T5L1WanKuai"},
       {"kuaizi_spine", "T5L1Kuaizi"},
       {"daocha_spine", "T5L1Knife"},
       {"maojin_spine"}},
  };

  Ref<Node> guangquan_spine;
  Ref<FlyingCopy> copies;
  Ref<Burst> sparks;
  FIELDS(CurtainGame, guangquan_spine, copies, sparks)

  Ref<Node> room;
  // Kept so that PutAway can stop a first ring that has not come yet.
  Routine firstRing;

  GamePrimaryT5L1() : CurtainGame(6) { pace.title = 6; }

  static bool IsClothing(const std::string& name) { return name == "Txue_spine" || name == "kuzi_spine"; }
  Node& PlaceOf(const std::string& name) const { return room->child("places/" + name); }
  Node& ChosenThing() const { return *chosen->children().back(); }

  Routine OnStart(int round) override {
    room = ShowOfRound(node("rooms"), round);
    SetChoices(room->child("things"));
    Say(introduction());
    const std::vector<Belonging>& things = order[round - 1];
    for (const Belonging& thing : things) {
      const Ref<Node> place = PlaceOf(thing.name);
      Ask(place->get<TidyPlace>().question);
      // Compares addresses, which works because the loop runs over references into the static
      // list.
      if (&thing == &things.front()) co_await Begin(place);
      else ShowRing(place);
      co_await PutAway(thing);
      // By now both clothes are away, even if the trousers were picked first, since they are the
      // second turn in the list.
      if (thing.name == "kuzi_spine") CloseDrawer();
    }
    Say("SoundWin2");
    Verdict(true);
    co_await seconds(4);
  }

  // The child looks round before the ring comes. Who has tidied a room already need not wait for it.
  Routine Begin(Ref<Node> place) {
    firstRing = after(2, [this, place] { ShowRing(place); });
    if (IsFirstPlayed()) co_await HearOut(4);
  }

  // Both clothes go into one drawer, in either order.
  void ShowRing(Ref<Node> place) {
    guangquan_spine->setActive(true);
    guangquan_spine->position = place->position;
    // Only x is taken from the drawer, so the ring stands the same for either garment.
    if (IsClothing(place->name())) guangquan_spine->position.x = room->child("chouti_spine").position.x;
  }
  // Clothing fits whatever is wanted. That is harmless later on, as both garments are gone before
  // the ball is asked for.
  static bool Fits(const Node& choice, const Belonging& wanted) {
    const std::string& name = choice.children().back()->name();
    return name == wanted.name || IsClothing(name);
  }

  Routine PutAway(Belonging wanted) {
    // Things already put away are inactive and skipped. If kuzi_spine went first, the second turn
    // still wants kuzi_spine, but right becomes the Txue_spine that is left.
    for (Node* choice : room->child("things").children())
      if (choice->active() && Fits(*choice, wanted)) right = choice;
    co_await Choose();
    while (!Fits(*chosen, wanted)) {
      Refuse(chosen);
      // Not awaited, so the child can choose again while the thing is shown.
      if (HasForgotten()) ShowAgain(right->children().back());
      co_await Choose();
    }
    ++currectCount;
    // After a pick within the first two seconds the ring would otherwise still come, for a place
    // already served.
    firstRing.stop();
    EndQuestion();
    Say(wanted.sound);
    Cheer();
    co_await FlyHome();
    co_await seconds(2);
  }

  Routine ShowAgain(Ref<Node> thing) {  // for a moment in its place
    const Ref<Node> seen = thing->clone(PlaceOf(thing->name()));
    // The copy hangs under the place, so zero position and rotation and a scale of 1 put it
    // exactly there.
    seen->position = seen->rotation = {};
    seen->scale = {1, 1, 1};
    co_await seconds(2);
    seen->destroy();
  }

  // Goes by the name of the chosen thing and not of the wanted one, so each garment lands in its
  // own place whichever came first. The thing on the floor is hidden once its copy is on the way,
  // and the ring goes only after the landing.
  Routine FlyHome() {
    const Ref<Node> place = PlaceOf(ChosenThing().name());
    const Tween flight = copies->Fly(ChosenThing(), *place, 1, place->scale.x);
    tween(copies->copy, 1).turnTo({});
    chosen->setActive(false);
    co_await flight;
    copies->Keep();
    guangquan_spine->setActive(false);
    sparks->At(*place);
  }

  // The places of the clothes are hidden only when the drawer is shut, so nothing vanishes from an
  // open one. OnStart does not wait for this and asks for the next thing meanwhile.
  void CloseDrawer() {
    constexpr float shut = -30;
    tween(room->child("chouti_spine"), 0.5).yTo(shut).then([this] {
      PlaceOf("Txue_spine").setActive(false);
      PlaceOf("kuzi_spine").setActive(false);
    });
  }
};
COMPONENT(GamePrimaryT5L1)

}  // namespace app
