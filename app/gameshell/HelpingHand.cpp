#include "app/gameshell/HelpingHand.h"

#include "app/gameshell/Placing.h"

namespace app {

void HelpingHand::Appear(Vec place) {
  Rest();
  node().toFront();
  node().setActive(true);
  node().setWorldPosition(place);
}
void HelpingHand::Rest() {
  showing.stop();
  tapping.stop();
  node().scale = {1, 1, 1};
  node().setActive(false);
  if (!pulse.running()) return;
  pulse.stop();
  if (hinted) hinted->scale = hintedScale;
}

void HelpingHand::Press(const std::vector<Ref<Node>>& choices, const Node& stage) {
  const std::optional<Vec> place = placeBeside(choices, stage);
  if (!place) return;
  Appear(*place);
  showing = PressTwice();
}
Routine HelpingHand::PressTwice() {
  for (int press = 0; press < 2; ++press) {
    co_await seconds(0.4);
    tapping = tween(node(), 0.25).scaleTo(0.75f).yoyo();
    co_await tapping;
  }
  co_await seconds(0.4);
  node().setActive(false);
}

void HelpingHand::Draw(const std::vector<Vec>& places, const Node& stage) {
  ways.clear();
  for (const Vec place : places) ways.push_back(stage.frame().out(onThisScreen(place, stage) + fromFingertip));
  Appear(ways.front());
  showing = ways.size() > 1 ? Follow() : PressTwice();
}
Routine HelpingHand::Follow() {
  constexpr double secondsALeg = 0.8;
  for (size_t i = 1; i < ways.size(); ++i) {
    tapping = tween(node(), secondsALeg).worldTo(ways[i]).ease(Ease::InOutSine);
    co_await tapping;
  }
  node().setActive(false);
}

void HelpingHand::PointAt(Ref<Node> answer, const Node& stage) {
  Appear(handPlace(*answer, stage));
  hinted = answer;
  hintedScale = answer->scale;
  pulse = tween(answer, 0.8).scaleTo(hintedScale * 1.1f).ease(Ease::Linear).yoyo(-1);
  tapping = tween(node(), 0.3).scaleTo(0.8f).yoyo(-1);
}

}  // namespace app
