// A game of skill is within the reach of a child that is slow, and beyond one that does not look:
//
//   TEST(T21L2, IsWonByLooking) {
//     expectWonByLooking("T21L2", [](Child& child) { return SlowMove{child.see("now") ? Key::Enter : Key::Count}; });
//   }
//
// The slow child needs 0.7 seconds from what it sees to its press, and only then looks anew. The other one presses any
// key as often. Each round may be lost five times.
#pragma once
#include "app/gameshell/Child.h"
#include "engine/random.h"

namespace app {

struct SlowMove {
  Key key = Key::Count;  // none: it looks on
  double holds = 0;      // seconds; 0: a tap, or a swipe
};
using Sight = std::function<SlowMove(Child&)>;

inline bool winsEachRound(GamePlayer& play, bool byRemote, const Sight& sees) {
  constexpr int mostTries = 6;
  constexpr double untilPress = 0.7;  // seconds
  play.longest = 7200;
  Child child(play);
  child.byRemote = byRemote;
  for (int won = 0, lostBefore = 0; !play.over(); child.wait(Player::frameLength)) {
    if (std::exchange(won, play.game->currectCount) != won) lostBefore = play.game->errorCount;
    if (play.game->errorCount - lostBefore == mostTries) return false;
    const SlowMove move = sees(child);
    if (move.key == Key::Count) continue;
    child.wait(untilPress);
    if (move.holds > 0) child.hold(move.key, move.holds);
    else child.steer(move.key);
  }
  return true;
}

inline void expectWonByLooking(const std::string& game, const Sight& sees, bool byRemote = false) {
  const Sight blindly = [](Child&) { return SlowMove{Key(Random::between(int(Key::Up), int(Key::Enter))), 0.5}; };
  for (const bool looks : {true, false}) {
    GamePlayer play(game);
    EXPECT_EQ(winsEachRound(play, byRemote || !looks, looks ? sees : blindly), looks)
        << (looks ? "a slow child" : "one that does not look") << " has won " << play.game->currectCount << " rounds";
  }
}

// What a child has to follow with its eyes slows down, too: after three losses it lasts longer than after one.
inline void expectFollowedSlower(const std::string& game) {
  GamePlayer play(game);
  Child child(play);
  std::vector<double> took;
  for (int tries = 0; tries < 4; ++tries) {
    const double began = Time::realNow;
    child.answer(false);
    took.push_back(Time::realNow - began);
  }
  EXPECT_GT(took[3], took[1] + 2);
}

}  // namespace app
