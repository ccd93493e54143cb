#include "app/gameshell/HelpingHand.h"

#include <algorithm>
#include <utility>

#include "app/gameshell/Placing.h"
#include "engine/world.h"

namespace app {

static constexpr float pressed = 0.75f;  // its size while it is down

void HelpingHand::Appear(Vec place, float angle) {
  node().toFront();
  node().alpha = 1;
  node().setActive(true);
  node().rotation.z = angle;
  node().setWorldPosition(place);
}
void HelpingHand::Rest() {
  showing.stop();
  moving.stop();
  node().scale = {1, 1, 1};
  node().setActive(false);
  if (!pulse.running()) return;
  pulse.stop();
  if (hinted) hinted->scale = hintedScale;
}
bool HelpingHand::isPressing() const { return isBusy() && node().scale.x < (1 + pressed) / 2; }

void HelpingHand::Press(std::vector<Ref<Node>> choices, Ref<Node> stage) {
  Rest();
  node().alpha = 0;  // it waits unseen
  node().setActive(true);
  showing = PressBeside(std::move(choices), stage);
}
// The upper right corners of the choices, by which one sees whether some still come in.
static std::vector<Vec> cornersOf(const std::vector<Ref<Node>>& choices) {
  std::vector<Vec> corners;
  for (const Ref<Node>& choice : choices)
    if (choice && choice->running()) corners.push_back(choice->frame().out(choice->size * 0.5f) * World::unit);
  return corners;
}
static bool areStill(const std::vector<Vec>& corners, const std::vector<Vec>& before) {
  constexpr float ofABreath = 4;  // units, by which an idle thing may move meanwhile
  return std::ranges::equal(corners, before, [](Vec a, Vec b) { return distanceBetween(a, b) < ofABreath; });
}

Routine HelpingHand::PressBeside(std::vector<Ref<Node>> choices, Ref<Node> stage) {
  constexpr double growing = 0.5, glance = 0.15;  // seconds
  constexpr int mostGlances = 16;
  co_await seconds(growing);
  for (int glances = 0; glances < mostGlances; ++glances) {
    const std::vector<Vec> before = cornersOf(choices);
    co_await seconds(glance);
    if (areStill(cornersOf(choices), before)) break;
  }
  const std::optional<HandPose> pose = placeBeside(choices, *stage);
  if (!pose) {
    node().setActive(false);
    co_return;
  }
  Appear(pose->place, pose->angle);
  std::vector<Step> steps;
  for (const bool isDown : {true, false, true, false}) steps.push_back({pose->place, isDown, pose->angle});
  co_await Follow(std::move(steps));
}

void HelpingHand::Show(const std::vector<Vec>& way, const std::vector<Ref<Node>>& keys, const Node& stage) {
  std::vector<Step> steps;
  for (int time = 0; time < 2 && !way.empty(); ++time) {
    for (const Vec place : way) steps.push_back({stage.frame().out(onThisScreen(place, stage) + fromFingertip), true});
    steps.push_back({steps.back().place, false});
    if (time == 0) steps.push_back({steps.front().place, false});
  }
  for (size_t i = 0; i < keys.size(); ++i) {
    if (!keys[i]->running()) continue;
    const HandPose pose = handOn(*keys[i], stage);
    if (i > 0 && keys[i] == keys[i - 1]) {
      steps.back().isDown = true;  // it stays there
      steps.push_back({pose.place, false, pose.angle});
      continue;
    }
    for (const bool isDown : {false, true, false}) steps.push_back({pose.place, isDown, pose.angle});
  }
  if (steps.empty()) return;
  Rest();
  Appear(steps.front().place, steps.front().angle);
  showing = Follow(std::move(steps));
}

Routine HelpingHand::Follow(std::vector<Step> steps) {
  constexpr double aWay = 0.7, aPress = 0.25, rest = 0.35;  // seconds
  bool isDown = false;
  Vec at = steps.front().place;
  co_await seconds(rest);
  for (const Step step : steps) {
    node().rotation.z = step.angle;
    if (std::exchange(at, step.place) != step.place) {
      moving = tween(node(), aWay).worldTo(step.place).ease(Ease::InOutSine);
      co_await moving;
    } else if (isDown && step.isDown) {
      co_await seconds(aWay);
    }
    if (std::exchange(isDown, step.isDown) == isDown) continue;
    if (isDown) co_await seconds(rest);
    moving = tween(node(), aPress).scaleTo(isDown ? pressed : 1);
    co_await moving;
  }
  co_await seconds(rest);
  node().setActive(false);
}

void HelpingHand::PointAt(Ref<Node> answer, const Node& stage) {
  Rest();
  const HandPose pose = handOn(*answer, stage);
  Appear(pose.place, pose.angle);
  hinted = answer;
  hintedScale = answer->scale;
  pulse = tween(answer, 0.8).scaleTo(hintedScale * 1.1f).ease(Ease::Linear).yoyo(-1);
  moving = tween(node(), 0.3).scaleTo(0.8f).yoyo(-1);
}

}  // namespace app
