// A road, a sky or a belt that passes without end: three lengths of one picture that follow each other.
//
//   endless { "bg", pic = stars }                        in the scene; Ref<EndlessScroll> bg among the FIELDS
//   void GameUpdate() override { bg->Advance(speed * float(Time::delta)); }
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class EndlessScroll : public Component {
 public:
  bool downwards = false;  // otherwise to the left
  float speed = 0;         // units a second, for one that passes by itself
  FIELDS(Component, downwards, speed)

  void Advance(float way);
  void Reset() { Advance(-passed); }
  void update() override;

 private:
  float passed = 0;
};

}  // namespace app
