/*
 * Shows one of three faces for an answer, plays its animation and returns to calm after a while.
 */
#include "app/gameshell/Mascot.h"

#include "engine/anim.h"

namespace app {

static constexpr double moodLasts = 2;  // seconds

void Mascot::React(bool isRight) {
  const char* face = isRight ? "happy" : "sad";
  ShowFace(face);
  node(face).anim().play(isRight ? "huidazhengque" : "huidacuowu");
  // A new answer restarts the time: after answers at 0 and 1.5 seconds, calm returns at 3.5, not
  // at 2.
  calming.stop();
  calming = after(moodLasts, [this] { ShowFace("calm"); });
}

void Mascot::AllReact(Node& below, bool isRight) {
  // A node that is not running is passed over with all below it.
  if (!below.running()) return;
  if (const Ref<Mascot> mascot = below.has<Mascot>(); mascot && mascot->byItself) mascot->React(isRight);
  for (Node* child : below.children()) AllReact(*child, isRight);
}

void Mascot::ShowFace(std::string_view name) {
  for (const char* face : {"calm", "happy", "sad"}) node(face).setActive(face == name);
}

COMPONENT(Mascot)

}  // namespace app
