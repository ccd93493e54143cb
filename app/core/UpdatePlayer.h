// For code that is no component: an action in every frame of a node's life, and one at its end.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "engine/clock.h"
#include "engine/node.h"

namespace app {
using namespace eng;

class UpdatePlayer : public Component {
 public:
  Handler<float> action;  // takes the seconds since the last call
  bool Play = true, UseFixedStep = false;
  static UpdatePlayer& DoUpdate(Node& g, Handler<float> actionToUpdate, bool play, bool useFixedStep) {
    UpdatePlayer& player = g.add<UpdatePlayer>();
    player.action = std::move(actionToUpdate);
    player.Play = play;
    player.UseFixedStep = useFixedStep;
    return player;
  }
  void update() override { Call(false); }
  void step() override { Call(true); }

 private:
  void Call(bool inStep) {
    if (Play && UseFixedStep == inStep) action(float(Time::delta));
  }
};

class DestroyPlayer : public Component {
 public:
  Handler<> onDestroy;
  static DestroyPlayer& DoDestroy(Node& g, Handler<> action) {
    DestroyPlayer& player = g.add<DestroyPlayer>();
    player.onDestroy = std::move(action);
    return player;
  }
  void destroyed() override { onDestroy(); }
};

}  // namespace app
