/*
 * The player watches the race, keeps the order and picks the card for the place asked. The test
 * then misses three times and checks that the question stays the same while the medals come and
 * go.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T23L3) {
  // Kept in the child's memory because a miss asks again without a race to watch.
  std::vector<Node*>& order = child.memory<std::vector<Node*>>();
  const auto way = [](const Node* racer) { return racer->position.x; };
  child.waitUntil([&] {
    std::vector<Node*> racers = child.node("dongwu").children();
    std::ranges::sort(racers, std::greater(), way);
    // Level racers tell no order, and after the finish they gather at one spot, so the order is
    // taken only while the leader is still on its way.
    if (way(racers.front()) > way(racers.back()) && way(racers.front()) < child.node("endline").position.x)
      order = racers;
    return !child.open().empty();
  });
  const char* places[] = {"第一", "第二", "第三", "第四"};
  child.pick([&](Node& card) {
    const auto racer = std::ranges::find_if(order, [&](Node* one) { return card.name() == one->name() + "_spine"; });
    return racer != order.end() && child.reads(places[racer - order.begin()]);
  });
}

TEST(T23L3, AMissAsksForTheSamePlaceWithoutANewRace) {
  GamePlayer play("T23L3");
  Child child(play);
  child.answer(false);
  const std::string asked = Child::text(child.node("question"));
  const auto medals = [&] {
    return std::ranges::count_if(child.node("selectDongwu").children(),
                                 [](Node* card) { return card->child("place").active(); });
  };
  for (const long shown : {1, 4, 1}) {  // the place of the one that was chosen or, when the child has forgotten, of all
    EXPECT_EQ(medals(), shown);
    EXPECT_NEAR(secondsUntilOpen(play), 1, aFewFrames);
    EXPECT_EQ(medals(), 0);
    EXPECT_EQ(Child::text(child.node("question")), asked);
    // The first miss came before the loop, so two more here make three; the last pass leaves the
    // question open for the right answer.
    if (play.game->errorCount < 3) child.answer(false);
  }
  child.answer(true);
  EXPECT_NEAR(secondsUntil(play, [&] { return !play.see("podium"); }), 3, aFewFrames);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
