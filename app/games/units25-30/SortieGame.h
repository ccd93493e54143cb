// Games whose rounds can be lost, and are then played anew; a battle or a challenge has one try. The game tells the
// whole of a try, with what it counts and how long its ending lasts:
//
//   Routine Sortie(int round) override { ...; co_await Act(); ShowVerdict(); co_await seconds(2); }
#pragma once
#include "app/games/common/StepGame.h"
#include "engine/screen.h"

namespace app {

class SortieGame : public StepGame {
 public:
  Routine CaputureScreen(Handler<const PictureHold&> onComplete) {
    co_await endOfFrame();
    onComplete(Screen::capture(node(), "capture" + std::to_string(Time::frame)));
  }

 protected:
  SortieGame() { resultType = ChuangGuan; }
  virtual Routine Sortie(int round) = 0;  // sets `isPass`

  Routine PlayLayer(int round) override {
    do { co_await Sortie(round); } while (PlaysAgain());
  }

  void Introduce() { Ask(std::string(question->child("Text").get<Text>().text), asked); }

  // The banner, and one of the two voices.
  void ShowVerdict(const std::string& passed = "T20L5PassLevel", const std::string& failed = "T20L5FailLevel") {
    EndQuestion();
    Say(isPass ? passed : failed);
    ShowMark(isPass);
    if (isPass) ShowRounds(currentRound);
  }

  // A copy of one of the scene's explosions, among its "effects".
  void Explode(const Node& kind, const Node& on, double lasts = 2) {
    const Ref<Node> blast = kind.clone(node("effects"));
    blast->setWorldPosition(on.worldPosition());
    blast->setActive(true);
    blast->anim().play("baozha");
    DestroyAfter(blast, lasts);
  }

  void DestroyAfter(Ref<Node> thing, double time) {
    after(time, [thing] {
      if (thing) thing->destroy();
    });
  }

  static Node& CopyOfAny(const Node& kinds, Ref<Node> parent) {
    Nodes all = childrenOf(kinds);
    return Random::pick(all)->clone(parent);
  }
};

// The direction from one place to another: 0 is to the right, and up to 180 it turns against the clock.
inline float Angle_360(Vec from, Vec to) { return angleOf(to - from); }

// On a ship, a shot or an enemy, which tells its game what happens to it.
template <class Game> class GamePiece : public Component {
 protected:
  Game& instance() const {
    Node* above = &node();
    while (!above->has<Game>()) above = above->parent();
    return *above->has<Game>();
  }
};

}  // namespace app
