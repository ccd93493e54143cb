// Delays of game time for what outlives the screen that asks. A game waits with after() and routines of its own, which
// end with it.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class GameTool : public SingletonMono<GameTool> {
 public:
  void DelaySeconds(double seconds, Handler<> action) { after(seconds, std::move(action)); }
  void DelayFrame(Handler<> action) { after(nextFrame(), std::move(action)); }
  void MyStopAllCoroutine() { stopAll(); }  // the delays of all who asked
  // Shows the object now and hides it after that time; then the action follows, whatever became of the object.
  void DelayHideGameObj(Ref<Node> gameObj, double waitTime, Handler<> action = {});
};

}  // namespace app
