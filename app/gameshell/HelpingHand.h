// The hand for a child who cannot read. It shows the gesture alone: it presses where nothing lies, or goes a way that
// is neither right nor wrong, so that whoever does the same has not answered. Only a hint points at something.
#pragma once
#include "engine/tween.h"

namespace app {
using namespace eng;

class HelpingHand : public Component {
 public:
  void Press(std::vector<Ref<Node>> choices, Ref<Node> stage);  // between two; stays away if all is full
  // Draws twice along a way, which is given as the scene's nodes stand, and then presses each of the keys. One that is
  // named again it holds for longer.
  void Show(const std::vector<Vec>& way, const std::vector<Ref<Node>>& keys, const Node& stage);
  void PointAt(Ref<Node> answer, const Node& stage);  // until it rests
  void Rest();
  bool isBusy() const { return node().active(); }
  bool isPressing() const;  // a finger that did the same would be down

 private:
  struct Step {
    Vec place;    // in world units
    bool isDown;  // once it is there
    float angle = 0;
  };
  void Appear(Vec place, float angle = 0);
  Routine PressBeside(std::vector<Ref<Node>> choices, Ref<Node> stage);
  Routine Follow(std::vector<Step> steps);
  Routine showing;
  Tween pulse, moving;
  Ref<Node> hinted;
  Vec hintedScale;
};

}  // namespace app
