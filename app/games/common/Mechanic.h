// A piece of play that several games share. It stands on a node of the game's scene, and rests while the game's input
// is shut or paused, so that no game has to think of that.
//
//   void update() override { if (game().IsControl()) ...; }
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class Mechanic : public Component {
 public:
  void wake() override;

 protected:
  LessonGame& game() const { return LessonGame::Of(node()); }
  virtual void Clear() { stopAll(); }  // the host has named another layer
};

}  // namespace app
