// A child that walks through the app, for tests of long roads. Each game on the way is played by its own player.
#pragma once
#include <functional>

#include "app/gameshell/Child.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/trial/Robot.h"

namespace app {

class Walk {
 protected:
  void Do(const std::string& line) {
    if (!robot->line(line)) throw std::runtime_error(line + ": " + robot->why() + "\n" + robot->player().screen());
  }
  Ref<Node> See(const std::string& what) { return robot->player().see(what); }
  void Tap(const std::string& control) {
    Do("see " + control + " 20");
    Do("wait 1");
    Do("tap " + control);
  }
  void GoOnUntil(const std::function<bool()>& isThere) {  // through talks and prizes
    for (int pages = 0; !robot->player().until(25, isThere); ++pages) {
      if (pages > 3) throw std::runtime_error("the road ends here:\n" + robot->player().screen());
      robot->player().press(Key::Escape);
    }
  }

  static Ref<GameBasePanel> Game() { return LoadingGamePanel::OpenGame(); }
  // Until then, or to its end.
  void Play(Ref<GameBasePanel> game, int mistakes = 0, const std::function<bool()>& stops = {}) {
    Child child(robot->player(), robot->world(), game);
    child.errs = [=] { return game->errorCount < mistakes; };
    child.stops = stops;
    child.deadline = Time::realNow + Ways().longest;
    while (!(stops && stops()) && !game->isOverGame && Time::realNow < child.deadline) child.turn();
  }
  Ref<GameBasePanel> ComeTo(int level) {  // of the day's task
    GoOnUntil([&] { return Game() && Game()->gameLevel == level; });
    return Game();
  }

  std::unique_ptr<Robot> robot;
};

}  // namespace app
