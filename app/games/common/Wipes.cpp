/*
 * Both effects shrink the filled part of a picture from 1 to 0 and so uncover what lies beneath.
 * ScreenWipe does it with a capture of the screen that it puts on its own node, Backgrounds with
 * the child that showed last, which it first brings to the front.
 */
#include "app/games/common/Wipes.h"

#include <algorithm>

#include "engine/screen.h"

namespace app {

static Tween wipeAway(Component& owner, Ref<Picture> picture, double seconds) {
  picture->fill = Picture::FromLeft;
  picture->filled = 1;
  return owner.tween(picture->node(), seconds).ease(Ease::InQuad).vary(1, 0, [picture](float part) {
    picture->filled = part;
  });
}

void ScreenWipe::PlayEffect() {
  constexpr double lasts = 0.95;  // seconds
  if (GameBasePanel::IsPk()) return;
  // Before the capture, or a picture that is still being wiped would be caught in the new one.
  Clear();
  capture = Screen::capture(game().node(), "wipe" + std::to_string(Time::frame));
  Picture& still = node().add<Picture>();
  still.image = capture.id();
  still.nativeSize();
  wiping = wipeAway(*this, still, lasts).then({this, &ScreenWipe::Clear});
}

void ScreenWipe::Clear() {
  wiping.stop();
  if (const Ref<Picture> still = node().has<Picture>()) still->destroyNow();
  capture = {};
}

// Each covers the screen, whatever its shape. A picture that is wiped away is cut, and so has to keep that size itself.
static void cover(Node& background) {
  background.fill = true;
  background.get<Picture>().covers = true;
}
// The larger ratio makes it cover both ways: a picture of 1000 by 500 on a node of 1200 by 900
// grows by 1.8 to 1800 by 900.
static void keepSize(Node& background) {
  Picture& picture = background.get<Picture>();
  const PictureInfo own = Pictures::info(picture.image);
  background.fill = picture.covers = false;
  background.size = Vec{own.w, own.h} * std::max(background.size.x / own.w, background.size.y / own.h);
}

void Backgrounds::Next() {
  constexpr double lasts = 2;  // seconds
  // The first call gathers the children and hides them all; nothing is wiped then.
  if (!lastBG) {
    node().fill = true;
    unused = childrenOf(node());
    Random::shuffle(unused);
    for (const Ref<Node>& background : unused) {
      cover(*background);
      background->setActive(false);
    }
  }
  // Once all have been drawn, the last one stays.
  if (unused.empty()) return;
  // A copy of the reference, for lastBG already names the new one when the wipe ends.
  if (const Ref<Node> old = lastBG) {
    old->toFront();
    keepSize(*old);
    wipeAway(*this, old->get<Picture>(), lasts).then([old] { old->setActive(false); });
  }
  lastBG = unused.back();
  unused.pop_back();
  lastBG->setActive(true);
}

COMPONENT(ScreenWipe)
COMPONENT(Backgrounds)

}  // namespace app
