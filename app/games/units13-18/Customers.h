// The customers of the shops, who are drawn in customers.lua: how they feel, and how they come and go.
#pragma once
#include "engine/anim.h"
#include "engine/tween.h"

namespace app {
using namespace eng;

// "ruchang" comes in, "daiji" waits, "huidazhengque" is pleased, "huidacuowu" cries, "shengqi" is angry.
inline Anim::Handle behave(Node& customer, std::string_view clip) {
  customer.child("moods").showOnly(clip);
  customer.setActive(true);
  return customer.anim().play(clip, clip == "daiji" ? Loop : Once);
}

inline Tween walkOut(Component& by, Ref<Node> customer, float x, double seconds) {
  customer->anim().play("zoulu", Loop);
  return by.tween(customer, seconds).xTo(x).then([customer] { customer->setActive(false); });
}

}  // namespace app
