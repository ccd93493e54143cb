// For a game that reads the arrow keys itself: keeps the focus while it is played, so that no arrow leads to the host's
// buttons. Its click is the OK key.
#pragma once
#include "app/indie/IndieGame.h"

namespace app {

class KeyHolder : public Button {
 public:
  static KeyHolder& AddTo(IndieGame& game) {
    Node& spot = game.node("GameView").add("KeyHolder");
    spot.size = {2, 2};
    spot.position = {0, 340};
    spot.solid = true;  // the remote works only on what a finger could reach
    KeyHolder& holder = spot.add<KeyHolder>();
    holder.game = game;
    return holder;
  }
  bool arrow(Key key) override { return key <= Key::Right; }
  void update() override {
    if (game->IsControl() && game->JudgeInThisPanel() && !game->isOverGame) Input::focus = node();
  }

 private:
  Ref<IndieGame> game;
};

}  // namespace app
