#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

// Watches the bubbles until a house asks, and tells what that one has shown.
static std::string awaitWish(Child& child) {
  auto& seen = child.memory<std::map<Ref<Node>, std::string>>();
  Ref<Node> asking;
  child.waitUntil([&] {
    asking = {};
    for (const char* stage : {"ti1", "ti2", "ti3"}) {
      for (const Ref<Node>& bubble : Child::shown(child.node(stage).child("bubbles"))) {
        if (shownIn(*bubble) == "a") seen[bubble] = bubble->name();
        else asking = bubble;
      }
    }
    return asking && !child.open().empty();
  });
  return seen.at(asking);
}

PLAYER(T14L5) {
  const std::string wish = awaitWish(child);
  child.pick([&](Node& item) { return item.name() == wish; });
}

TEST(T14L5, HintsAtTheWantedThingAndTakesItWhenItIsDraggedToTheBubble) {
  for (const int stage : {1, 2, 3}) {
    GamePlayer play("T14L5", {.pkIndex = stage});
    Child child(play);
    const std::string root = "ti" + std::to_string(stage), wish = awaitWish(child);
    Node& item = child.node(root + "/items/" + wish);
    Node& bubble = child.node(root).child("bubbles/" + wish);
    play.run(10.7);
    EXPECT_GT(item.scale.x, 1.05);
    play.drag(Child::placeOf(item), Child::placeOf(bubble) + Vec{0, 110});
    play.run(1);
    EXPECT_EQ(shownIn(bubble), "wenhao");
    play.drag(item, bubble);
    play.run(0.3);
    EXPECT_EQ(shownIn(bubble), "a");
  }
}

TEST(T14L5, WhoHandsTheSameThingOverTwiceHasNotAnsweredTheNextHouse) {
  GamePlayer play("T14L5");
  Child child(play);
  Node& item = child.node("ti1/items/" + awaitWish(child));
  for (int press = 0; press < 2; ++press) {
    play.tapAt(Player::placeOf(item));
    play.run(1.6);
  }
  awaitWish(child);
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
