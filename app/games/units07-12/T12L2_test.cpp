/*
 * Plays and tests a game in which fragments are put onto the places whose pictures match them. By
 * hand, the player carries a fragment to its place in one call. By remote it takes two calls, one
 * to press a fragment and one to press a place, and the child's memory holds the fragment's
 * picture between them. The tests set how far off a drop still counts, and check that taps do not
 * spoil a later drag and that places stay put.
 */
#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes emptyPlaces(Child& child) {
  Child::Nodes places;
  for (Node* part : child.node("zuobeiban").children())
    if (part->running() && part->find("places")) places = child.shown(part->child("places"));
  std::erase_if(places, [](const Ref<Node>& place) { return place->child("picture").active(); });
  return places;
}
// With fits false it looks for a place that does not match. If there is none, the first empty
// place serves instead; with no empty place at all, at(0) throws.
static Node& placeFor(Child& child, const std::string& fragment, bool fits) {
  const Child::Nodes places = emptyPlaces(child);
  const auto found =
      std::ranges::find_if(places, [&](const Ref<Node>& place) { return (child.picture(*place) == fragment) == fits; });
  return found == places.end() ? *places.at(0) : **found;
}

PLAYER(T12L2) {
  std::string& inHand = child.memory<std::string>();
  Node& first = *child.choices().front();
  // By remote, a picked fragment makes the places the choices, so this is the second call and
  // inHand comes from the first.
  if (first.name().starts_with("suipian")) return child.press(placeFor(child, inHand, child.rightly()));
  inHand = child.picture(first);
  if (child.byRemote) child.press(first);
  else child.carry(first, placeFor(child, inHand, child.rightly()));
}

TEST(T12L2, JudgesNoDropThatIsFarFromEveryPlace) {
  GamePlayer play("T12L2");
  Child child(play);
  Node& fragment = *child.choices().front();
  const Vec home = Child::placeOf(fragment), wrong = Child::placeOf(placeFor(child, child.picture(fragment), false));
  // Away from the middle line, so that the point does not approach a place on the other side.
  const Vec outwards = {0, wrong.y > 0 ? 1.f : -1.f};
  for (const auto& [away, errors] : {std::pair(110.f, 0), {95.f, 1}}) {
    play.drag(home, wrong + outwards * away);
    play.run(1);
    EXPECT_LT(squaredLength(Child::placeOf(fragment) - home), 1);
    EXPECT_EQ(play.game->errorCount, errors);
  }
}

TEST(T12L2, AFragmentThatWasTouchedCanStillBeDragged) {
  GamePlayer play("T12L2");
  Child child(play);
  Node& fragment = *child.choices().front();
  for (int taps = 0; taps < 2; ++taps) {
    play.tap(fragment);
    play.run(1);
  }
  child.carry(fragment, placeFor(child, child.picture(fragment), true));
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T12L2, LeadsAPickedFragmentOverThePlacesWhichCannotBeDragged) {
  GamePlayer play("T12L2");
  Child child(play);
  child.byRemote = true;
  Node& fragment = *child.choices().front();
  child.press(fragment);
  const Child::Nodes places = child.choices();
  ASSERT_EQ(places.size(), 6);
  child.moveFocusTo(*places[4]);
  play.run(0.6);
  const Vec place = Child::placeOf(*places[4]);
  EXPECT_LT(squaredLength(Child::placeOf(fragment) - place), 1);
  play.drag(place, {462, 0});
  EXPECT_LT(squaredLength(Child::placeOf(*places[4]) - place), 1);
}

}  // namespace app
