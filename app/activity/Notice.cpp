/*
 * Moves the lines left by the time that has passed, drops the first once it is wholly outside, and
 * starts the next when the last has left a gap of spaceX at the right edge. In a loop a text goes
 * back to the end of the queue as it starts.
 */
#include "app/activity/Notice.h"

#include <utility>

#include "engine/clock.h"
#include "engine/ui.h"

namespace app {

static float rightEnd(const Node& line) { return line.position.x + line.size.x / 2; }

void Notice::ShowNotice() {
  HideNotice();
  node().setActive(true);
}

void Notice::HideNotice() {
  for (const Ref<Node>& line : std::exchange(passing, {})) line->destroy();
  node().setActive(false);
}

void Notice::update() {
  const float edge = node().size.x / 2;
  for (const Ref<Node>& line : passing) line->position.x -= noticeConfig.speed * float(Time::delta);
  if (!passing.empty() && rightEnd(*passing.front()) < -edge) {
    passing.front()->destroy();
    passing.pop_front();
  }
  if (passing.empty() || rightEnd(*passing.back()) < edge - noticeConfig.spaceX) StartNext();
  if (passing.empty()) HideNotice();
}

void Notice::StartNext() {
  std::deque<std::string>& queue = noticeConfig.noticeContentQueue;
  if (queue.empty()) return;
  Node& line = node("line").clone(node("window"));
  Text& text = line.get<Text>();
  text.text = queue.front();
  queue.pop_front();
  if (noticeConfig.isLoopShow) queue.push_back(text.text);
  line.setActive(true);
  line.size.x = text.extent().x;
  // Positions are centres: in a window 600 wide, a line of 200 starts at 400, its left end just on
  // the right edge.
  line.position.x = (node().size.x + line.size.x) / 2;
  passing.push_back(line);
}

COMPONENT(Notice)

}  // namespace app
