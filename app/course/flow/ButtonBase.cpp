/*
 * Gives a server-laid tile its focus ring, badge, name strip and lock, and turns presses into
 * onClick. The parts are looked up once in wake, by name, and each setter passes over those the
 * template lacks. Size changes flow from SetSize into the ring and the strip. A name too wide for
 * the tile is moved by a routine that SetDescActive starts and SetDescText stops, so a new name is
 * set first and then shown.
 */
#include "app/course/flow/ButtonBase.h"

#include <utility>

#include "app/ui/UIEventManager.h"
#include "engine/tween.h"

namespace app {

static Ref<Text> textIn(Ref<Node> part) { return part ? part->child("text").has<Text>() : Ref<Text>(); }
static void show(Ref<Node> part, bool isShown) {
  if (part) part->setActive(isShown);
}

void ButtonBase::wake() {
  selectBoxImage = node().find("focus");
  cornorImage = node().find("Jiaobiao");
  descImage = node().find("Desc");
  lockImage = node().find("lock");
  cornorText = textIn(cornorImage);
  descText = textIn(descImage);
  markAnchoredPosition = node().position;
  show(cornorImage, false);
  show(descImage, false);
  // A press with the remote's focus goes to OnSubmit, a finger's to OnPointerClick. Only the
  // latter also calls OnClickAction.
  UIEventManager::AddOnClickHandler(node(), [this] {
    if (Input::focusShows) OnSubmit();
    else OnPointerClick();
  });
  selected.add({this, &ButtonBase::OnSelect});
  deselected.add({this, &ButtonBase::OnDeselect});
}

// ---- focus and clicks ----

void ButtonBase::OnSelect() {
  if (scaleSelect && !Input::focusShows) node().scale = {1.08f, 1.08f, 1};
  // The flag is cleared before onClick runs, so a handler that selects the tile again does not
  // click twice.
  if (std::exchange(WhenSelectedTriggerOnClickOnce, false)) onClick();
}
void ButtonBase::OnDeselect() { node().scale = {1, 1, 1}; }

void ButtonBase::OnPointerClick() {
  onClick();
  OnClickAction(*this);
}

// Returning true uses up the key. This happens only at a row end, where the tile has no neighbour
// on that side.
bool ButtonBase::arrow(Key key) {
  return keepsToItsPage && ((key == Key::Left && !left_) || (key == Key::Right && !right_));
}

// ---- place and size ----

void ButtonBase::SetPosition(float x, float y) {
  node().position = markAnchoredPosition = {x, y};
  OnPositionValueChanged(*this);
}

void ButtonBase::SetSize(float width, float height) {
  constexpr float margins = 16;
  node().size = {width, height};
  // With the offset of 15, a tile of 200 by 100 gets a ring of 215 by 115, and its strip becomes
  // 184 wide.
  if (autoSelectBoxSize) SetSelectBoxSize(width, height, selectBoxSizeOffset);
  if (descImage && descFollowsSize) descImage->size.x = width - margins;
}
void ButtonBase::SetSelectBoxSize(float width, float height, float offset) {
  if (selectBoxImage) selectBoxImage->size = {width + offset, height + offset};
}
void ButtonBase::SetSelectBoxSizeOffset(float offset) {
  if (!autoSelectBoxSize) return;
  selectBoxSizeOffset = offset;
  SetSelectBoxSize(node().size.x, node().size.y, offset);
}

// ---- badge, lock and name ----

void ButtonBase::SetCornorImage(const std::string& sprite) {
  if (!cornorImage) return;
  imageOf(*cornorImage) = sprite;
  cornorImage->get<Picture>().nativeSize();
}
void ButtonBase::SetCornorText(const std::string& text) {
  if (cornorText) cornorText->text = text;
}
void ButtonBase::SetCornorActive(bool isShown) { show(cornorImage, isShown); }
void ButtonBase::SetLockActive(bool isShown) { show(lockImage, isShown); }

void ButtonBase::SetDescText(const std::string& text) {
  // The same name again returns here, so a name already in motion is not thrown back to its start
  // on each resume.
  if (!descText || descText->text == text) return;
  descText->text = text;
  scorllCor.stop();
  Tween::stopAll(descText->node());
  if (descFollowsSize) descText->node().position.x = 0;
}

void ButtonBase::SetDescActive(bool isShown) {
  show(descImage, isShown);
  if (isShown && descText && !scorllCor.running()) scorllCor = SetScorllText();
}

// Moves the name between two ends for as long as it is wider than the tile. A name 300 wide on a
// tile of 200 has an excess of 100: it goes from -70 to 70 and back, 6 seconds a way, resting one
// second at each end.
Routine ButtonBase::SetScorllText() {
  constexpr float speed = 20, margin = 20;
  // The width is measured a frame later, when the new text has been laid out.
  co_await nextFrame();
  const float excess = descText->extent().x - node().size.x;
  if (excess < 0) co_return;
  if (!descImage->has<Mask>()) descImage->add<Mask>();
  Tween::stopAll(descText->node());  // one that went on while the page was hidden
  for (float end = -(excess / 2 + margin);; end = -end) {
    co_await tween(descText->node(), (excess + margin) / speed).xTo(end).ease(Ease::Linear);
    co_await seconds(1);
  }
}

}  // namespace app
