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

  void SetAction(Handler<Vec> listener) { complete = std::move(listener); }
  Vec GetPosition();  // each tap once
  void Forget() { basePosition = resetPos; }
  Vec PlaceOf(const Pointer& finger) const;
  Signal<> down{this};  // a finger, which may yet become a tap

  void wake() override;

 private:
  Vec basePosition = resetPos;
  Handler<Vec> complete;
};

}  // namespace app
