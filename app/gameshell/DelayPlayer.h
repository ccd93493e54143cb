// A delayed call that belongs to a thing: it stands still while that is hidden, and ends with it. A game that wants
// neither uses after().
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class DelayPlayer : public Component {
 public:
  static DelayPlayer& NewDelayDo(Node& target, Handler<> action, double seconds);  // any number may wait on one thing
  void DelayDo(Handler<> action, double seconds);                                  // again: from the beginning
  void update() override;

 private:
  Handler<> actionToDo;
  double left = 0;
};

}  // namespace app
