/*
 * Lets a sideways list come to rest on whole pages. The end of a drag and a view resting between
 * pages both lead to SnapTo, which starts the one glide that may run; SetInitPos places the view
 * without a glide. InitScrollRect has to come first with two pages or more, otherwise nothing
 * snaps.
 */
#include "app/media/ScrollRectEx.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/screen.h"

namespace app {

void ScrollRectEx::wake() {
  // A glide still running would pull against the finger.
  view().dragBegin.add([this] { snap.stop(); });
  view().drag.add([this](Vec) {
    lastMove = Input::pointer().moved.x;
    lastMoveTime = Time::realNow;
  });
  view().dragEnd.add({this, &ScrollRectEx::OnEndDrag});
  view().rested.add([this] {  // the wheel and the remote's focus move it, too
    constexpr float offThePage = 1e-3f;
    if (!snap.running() && std::abs(Position() / space - float(NearestPage())) > offThePage) SnapTo(NearestPage());
  });
}

void ScrollRectEx::InitScrollRect(int contentCount) {
  constexpr float pace = 3.6f;
  if (contentCount < 2) return;
  count = contentCount;
  space = 1 / float(count - 1);
  // The share of the whole way covered in a second. Five pages give a space of 0.25 and a speed of
  // 0.72, so one page takes about 0.35 seconds.
  resetSpeed = pace / float(count);
}

float ScrollRectEx::Position() const {
  const float range = view().range().x;
  // Content that fits the view has no range to divide by.
  return range > 0 ? view().offset().x / range : 0;
}
void ScrollRectEx::SetPosition(float position) { view().scrollTo({position * view().range().x, 0}); }

int ScrollRectEx::NearestPage() const {
  return std::clamp(int(std::lrint(Position() / space)), 0, std::max(count - 1, 0));
}

void ScrollRectEx::SetInitPos(int index) {
  if (index != 0 && count > 1) SetPosition(space * float(index));
  // Remembers the page, so that a snap back to it does not raise OnPageChange.
  aimedPage = NearestPage();
  view().late();  // in its place at once: a focus that is set on this page must not seem out of sight
}

// From 1.3 pages, a last move of +5 goes back to page 1 and one of -5 on to page 2. A slower drag
// takes the nearer page: 1 from 1.3, 2 from 1.6.
void ScrollRectEx::OnEndDrag() {
  constexpr double longestRest = 0.1;  // a finger that has lain still for longer does not flick
  if (count < 2 || Position() == 0) return;
  const float dx = Time::realNow - lastMoveTime < longestRest ? lastMove : 0;
  const float pages = Position() / space;
  const int before = int(std::floor(pages));
  if (dx >= accelerationSpeed) SnapTo(before);
  else if (dx <= -accelerationSpeed) SnapTo(before + 1);
  else SnapTo(pages - float(before) <= 0.5f ? before : before + 1);
}

void ScrollRectEx::SnapTo(int page) {
  if (count < 2) return;
  snap.stop();
  // A flick past the last page asks for one too many, which the clamp brings back.
  snap = PlayScrollResetAni(std::clamp(page, 0, count - 1));
}

Routine ScrollRectEx::PlayScrollResetAni(int page) {
  OnPageChangeStart();
  // Raised when the glide sets out, and only if it aims at another page than before.
  if (std::exchange(aimedPage, page) != page) OnPageChange();
  const float target = float(page) / float(count - 1);
  for (float position = Position(); position != target;) {
    const float step = resetSpeed * float(Time::realDelta);
    // The last step lands exactly on the target, so the loop can compare floats: 0.5 goes to 0.75
    // in steps of 0.1 as 0.6, 0.7, 0.75.
    position = std::clamp(target, position - step, position + step);
    SetPosition(position);
    co_await nextFrame();
  }
  // Not reached when a drag or a new snap stops the glide.
  OnPageChangeComplete();
}

float ScreenComparisonUtil::GetAspactRatio() {
  const Vec size = Screen::size();
  // Longer side by shorter, so turning the screen changes nothing: 1920 by 1080 and 1080 by 1920
  // both give about 1.78.
  return std::max(size.x, size.y) / std::min(size.x, size.y);
}

bool ScreenComparisonUtil::InAspactRange(float destAspectRatio) {
  constexpr double leeway = 0.05;
  return std::abs(double(GetAspactRatio()) - double(destAspectRatio)) < leeway;
}

COMPONENT(ScrollRectEx)

}  // namespace app
