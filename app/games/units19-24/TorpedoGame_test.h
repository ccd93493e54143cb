// A captain who works the equation out, and fires at the number as soon as it is in sight.
#pragma once
#include "app/games/units19-24/Equation_test.h"
#include "app/games/units19-24/Stopwatch_test.h"

namespace app {

inline void shootTorpedoes(Child& child) {
  constexpr float inSight = 620, lanePitch = 160;
  child.waitForControl();
  const Node& boat = child.node("player");
  for (Node* torpedo : child.node("yulei").children()) {
    const Ref<Node> head = torpedo->find("head");
    if (!head || !head->active() || torpedo->position.x > inSight || torpedo->position.x < boat.position.x) continue;
    const bool fits = equationHolds(child.node("timu"), std::stoi(Child::text(*head)));
    const auto isLeft = [](Node* other) { return other->find("head") && other->find("head")->active(); };
    const bool waitsForRam = !child.rightly() && std::ranges::count_if(child.node("yulei").children(), isLeft) == 1;
    if (fits != child.rightly() && !waitsForRam) continue;
    const float way = torpedo->position.y - boat.position.y;
    for (int lanes = int(std::lround(std::abs(way) / lanePitch)); lanes > 0; --lanes)
      child.steer(way > 0 ? Key::Up : Key::Down);
    for (int look = 0; look < 20 && boat.position.y != torpedo->position.y; ++look) child.wait(0.03);
    if (waitsForRam || boat.position.y != torpedo->position.y) return;
    child.steer(Key::Enter);
    return child.wait(2);
  }
}

// The question runs out just after a shot, which so never lands.
inline void expectFiringUnlockedByTheNextQuestion(GamePlayer& play) {
  constexpr float nearTheEdge = -630;
  secondsUntilOpen(play);
  const std::vector<Node*> torpedoes = play.game->node("yulei").children();
  secondsUntil(play, [&] {
    return std::ranges::any_of(torpedoes,
                               [](Node* one) { return one->child("head").active() && one->position.x < nearTheEdge; });
  });
  play.press(Key::Enter);
  ASSERT_TRUE(play.heard("T23L4Attack"));
  secondsUntil(play, [&] { return !lessonOf(play).IsControl(); });
  secondsUntilOpen(play);
  play.run(0.6);
  play.press(Key::Enter);
  play.run(0.3);
  EXPECT_TRUE(play.see("bullet"));
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
