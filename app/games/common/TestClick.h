// Catches the taps on a panel, and tells where they were in the panel's own units: at once, or when it is asked.
//
//   node { "touchPanel", fill = true, run = { TestClick = {} } }        in the scene; Ref<TestClick> touchPanel
//   touchPanel->SetAction([this](Vec place) { Shoot(place); });
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

class TestClick : public Component {
 public:
  static constexpr Vec resetPos = {10000, 10000};  // no tap waits
  bool atOnce = false;                             // a tap has its right moment, and counts as the finger comes down
  FIELDS(Component, atOnce)

  void SetAction(Handler<Vec> listener) { complete = std::move(listener); }
  Vec GetPosition();  // each tap once
  Vec PlaceOf(const Pointer& finger) const;
  Signal<> down{this};  // a finger, which may yet become a tap

  void wake() override;

 private:
  Vec basePosition = resetPos;
  Handler<Vec> complete;
};

}  // namespace app
