/*
 * Holds small helpers for scenes: taking gestures away, reading swipes as keys, pausing particles
 * and playing marks. TouchHelper listens to a SlideContent on its own node and notes the frame of
 * each swipe, which GetKeyDown compares with the present one. When it is destroyed, the gestures
 * of the whole scene go too.
 */
#include "app/gameshell/SmallComponents.h"

#include "app/core/Log.h"
#include "app/gameshell/OtherEx.h"
#include "engine/anim.h"
#include "engine/lists.h"

namespace app {

// ---- gestures ----

template <class... Kind> static void destroyAny(const Node& thing) {
  for (Component* component : thing.components())
    if ((dynamic_cast<Kind*>(component) || ...)) component->destroy();
}

void GestureRegistry::Remove(Node& thing) {
  // This gesture also has a Touch on a child, which must be found while the gesture is still there
  // to tell of it.
  if (const Ref<Node> area = thing.has<CrossAreaContent>() ? thing.find("effectArea") : Ref<Node>())
    destroyAny<Touch>(*area);
  destroyAny<GestureTouch, DragContent, UpdateDragContent, UIDragMover, LongPressContent, SlideContent, RoundContent,
             CrossAreaContent>(thing);
}

static void removeBelow(Node& node) {
  if (node.ended()) return;
  GestureRegistry::Remove(node);
  for (Node* child : node.children()) removeBelow(*child);
}
void GestureRegistry::Clear(Node& anywhere) {
  Node* root = &anywhere;
  while (root->parent()) root = root->parent();
  removeBelow(*root);
}

// ---- swipes as keys ----

void TouchHelper::start() {
  OtherEx::Add<SlideContent>(node())->endSlideWay = [this](Way way) {
    static constexpr std::pair<Key, const char*> keys[] = {
        {Key::Right, "right"}, {Key::Up, "up"}, {Key::Left, "left"}, {Key::Down, "down"}};
    // Swipes of several fingers that end in one frame gather in the list; the first in a later
    // frame clears it.
    if (swipedIn != Time::frame) KeyDownList.clear();
    swipedIn = Time::frame;
    // The way serves as an index, so the table must keep the order of Way.
    KeyDownList.push_back(keys[int(way)].first);
    Log::Debug(keys[int(way)].second);
  };
}
bool TouchHelper::GetKeyDown(Key key) {
  // The list is not emptied after its frame, so the comparison of frames is what ends a key press.
  return instance && instance->swipedIn == Time::frame && isAmong(instance->KeyDownList, key);
}

// ---- effects and marks ----

static void emitBelow(Node& node, bool on) {
  if (const Ref<Particles> effect = node.has<Particles>()) effect->setEnabled(on);
  for (Node* child : node.children()) emitBelow(*child, on);
}
Routine EffectHandle::DelayChangeShader() {
  emitBelow(node(), false);
  co_await seconds(0.5);
  // Switched on before the node hides, so that the effects run when it is shown again.
  emitBelow(node(), true);
  node().setActive(false);
}

void OXOX::Show(const char* clip, double speed) {
  node().anim().speed = speed;
  node().anim().play(clip);
}

COMPONENT(TouchHelper)
COMPONENT(EffectHandle)
COMPONENT(OXOX)

}  // namespace app
