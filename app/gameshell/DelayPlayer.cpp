#include "app/gameshell/DelayPlayer.h"

#include <utility>

#include "engine/clock.h"
#include "engine/lists.h"

namespace app {

DelayPlayer& DelayPlayer::NewDelayDo(Node& target, Handler<> action, double seconds) {
  DelayPlayer& player = target.add<DelayPlayer>();
  player.DelayDo(std::move(action), seconds);
  return player;
}
void DelayPlayer::DelayDo(Handler<> action, double seconds) {
  actionToDo = std::move(action);
  left = seconds;
}
void DelayPlayer::update() {
  if (!actionToDo || (left -= Time::delta) > 1e-6) return;
  const Handler<> action = std::exchange(actionToDo, {});
  destroy();
  action();
}

// Draws its thing under another one of the same parent and, two seconds later, above it. Clips of a scene call it.
struct triggerPosition : Component {
  Ref<Node> front;
  FIELDS(Component, front)
  OPERATIONS(Component, OnTriggerPosition)

  void Stand(int above) { node().setIndex(indexIn(node().parent()->children(), front.get()) + above); }
  void OnTriggerPosition() {
    Stand(0);
    DelayPlayer::NewDelayDo(
        node(), [this] { Stand(1); }, 2);
  }
};

COMPONENT(DelayPlayer)
COMPONENT(triggerPosition)

}  // namespace app
