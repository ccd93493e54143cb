// Where the child steers: the remote's keys, the keys on the screen and a swipe, as one. It tells nothing while the
// game's input is shut: a step that comes meanwhile is taken afterwards, and keys that are shut for longer than a move
// lasts look so.
//
//   steering { keys = { "Left", "Right", "Attack" }, swipe = true }      in the scene; Ref<Steering> steering
//   void GameUpdate() override {
//     ship->position += steering->Heading() * speed * float(Time::delta);
//     if (steering->Fired()) Fire();
//   }
#pragma once
#include <optional>

#include "app/games/common/Grid.h"
#include "app/games/common/Mechanic.h"

namespace app {

class Steering : public Mechanic {
 public:
  Cell Pressed() const;  // the arrow keys that went down in this frame, summed up, or the step that had to wait
  Cell Held() const;
  Vec Heading() const;                // the held ones as a direction on the screen, of length 1 or 0
  Vec Swiped() const;                 // how a stroke that began in this frame set out; one for each stroke
  std::optional<Vec> Tapped() const;  // where in the world a finger tapped the area for swipes, clear of the keys
  Cell Step() const;   // one step on a board, by a key that went down or by a swipe; never two ways at once
  bool Fired() const;  // OK or the fire key went down in this frame

  void wake() override;
  void update() override;
  void late() override;

 private:
  void Clear() override;
  bool IsNearAKey(Vec place) const;
  void KeepEarly();
  void DimKeys();

  Vec swiped;
  std::optional<Vec> tapped;
  Early<Cell> early{*this};
  Cell due;              // an early step, in the frame that takes it
  bool wasOpen = false;  // as this frame began
  double shutSince = 0;
};

}  // namespace app
