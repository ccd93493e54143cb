/*
 * Plays the picnic by looking at the bubbles alone. The player notes each food while the bubbles
 * are open, waits until one shows the question mark, and picks the food it noted for that friend.
 * The test then checks the order of asking by the friends' positions.
 */
#include "app/gameshell/Child.h"

namespace app {

static const char* const roots[] = {"xiaoxingRoot", "mimileRoot", "yunyunRoot", "guozaiRoot", "tangtangRoot"};
using Thoughts = std::map<std::string, std::string>;  // by friend

static Thoughts thoughtsSeen(Child& child) {
  Thoughts seen;
  for (const char* root : roots) {
    for (const Node* thought : child.node(root).child("kuang").children())
      if (thought->running()) seen[root] = thought->name();
  }
  return seen;
}
static std::string whoAsks(Child& child) {
  for (const auto& [root, thought] : thoughtsSeen(child))
    if (thought == "wenhao") return root;
  return "";
}

PLAYER(T8L4) {
  // Has to outlast a single answer, since the foods are shown before the first question and not
  // before the later ones.
  Thoughts& favorites = child.memory<Thoughts>();
  child.waitUntil([&] {
    for (const auto& [root, thought] : thoughtsSeen(child))
      if (thought != "wenhao") favorites[root] = thought;
    return !child.open().empty() && !whoAsks(child).empty();
  });
  child.pick([&](Node& food) { return bool(food.find(favorites.at(whoAsks(child)))); });
}

TEST(T8L4, AsksAllFourFriendsFromLeftToRightAfterTheyHaveChangedPlaces) {
  GamePlayer play("T8L4", {.pkIndex = 3});
  Child child(play);
  // The seats of the third stage; the swaps change who stands there, not the places themselves.
  for (const float x : {-351.f, -112.f, 123.f, 362.f}) {
    child.answer(true);
    EXPECT_EQ(child.node(whoAsks(child)).position.x, x);
  }
  std::set<std::string> foods;
  play.run(1);
  for (const auto& [root, food] : thoughtsSeen(child)) foods.insert(food);
  EXPECT_EQ(foods.size(), 4u);
}

}  // namespace app
