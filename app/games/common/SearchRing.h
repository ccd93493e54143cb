// Searching with a ring. It follows a finger over its parent's rectangle, and lifting the finger confirms; or the arrow
// keys move it, and OK confirms. It plays within Act(). What a find or a miss leads to is the game's matter.
//
//   node { "area", w = 900, h = 480, node { "circle", run = { SearchRing = {} } } }       Ref<SearchRing> circle
//   circle->confirmed = [this] { if (!circle->Holds(*target)) Miss(); };
//
// It keeps the whole of its radius within that rectangle.
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class SearchRing : public Mechanic {
 public:
  float radius = 64;
  float moveSpeed = 720;       // units a second under a held key,
  double maxHodingTime = 0.5;  // once it was held so long
  float tapStep = 30.24f;      // each time a key is let go
  bool diagonal = false;       // two keys at once; otherwise Up wins over Down, Right and Left
  std::string moveSound;       // sounds while keys move it
  FIELDS(Mechanic, radius, moveSpeed, maxHodingTime, tapStep, diagonal, moveSound)

  Handler<> confirmed;
  bool isTap = false;                   // then: a finger only pointed, and
  bool isOnRing = false;                // the ring lay there already
  bool Holds(const Node& thing) const;  // its middle lies within the ring
  void Put(Vec place);

  void wake() override;
  void update() override;
  void hidden() override { SoundMove(false); }

 private:
  Vec HeldWay() const;
  void MoveControl();
  Vec PlaceOfFinger() const;
  void Follow();
  void Confirm();
  void SoundMove(bool moves);

  Vec lastDir;
  double currentHodingTime = 0;
  bool follows = false;
};

}  // namespace app
