// The hand for a child who cannot read. It shows the gesture alone: it presses where nothing lies, or goes a way that
// is neither right nor wrong, so that whoever does the same has not answered. Only a hint points at something.
#pragma once
#include "engine/tween.h"

namespace app {
using namespace eng;

class HelpingHand : public Component {
 public:
  void Press(const std::vector<Ref<Node>>& choices, const Node& stage);  // beside them; stays away if all is full
  void Draw(const std::vector<Vec>& places, const Node& stage);  // a drag or a swipe; as the scene's nodes stand
  void PointAt(Ref<Node> answer, const Node& stage);             // until it rests
  void Rest();
  bool isBusy() const { return node().active(); }

 private:
  void Appear(Vec place);
  Routine PressTwice();
  Routine Follow();
  Routine showing;
  Tween pulse, tapping;
  Ref<Node> hinted;
  Vec hintedScale;
  std::vector<Vec> ways;  // world units
};

}  // namespace app
