// Small pictures that fly: eight ready ways.
#pragma once
#include "engine/node.h"

namespace eng {

struct Particles : Component {
  enum Kind : uint8_t { Stars, Confetti, Bubbles, Snow, Sparkle, Smoke, Splash, Hearts };
  friend constexpr int membersOf(Kind) { return Hearts + 1; }
  Kind kind = Stars;
  int count = 24;     // up to 1000
  bool loop = false;  // goes on; otherwise it bursts once when shown
  std::string image;  // instead of the kind's own shape
  FIELDS(Component, kind, count, loop, image)
  void burst();  // now, once more
  bool playing() const;
  void shown() override;
  void update() override;

  struct Bit {
    Vec place, speed;
    float turn, spin, size, age, life;
    int tone;
  };
  const std::vector<Bit>& bits() const { return bits_; }

 private:
  int amount() const;
  std::vector<Bit> bits_;
  float due_ = 0;
};

}  // namespace eng
