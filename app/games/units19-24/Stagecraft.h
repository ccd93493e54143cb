// Small effects of the games that are built from stagecraft.lua.
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

// A flash{} comes and goes by itself.
inline void flash(Node& effect) {
  effect.setActive(true);
  effect.anim().play("animation");
}
inline void flash(Node& effect, const Node& at) {
  effect.setWorldPosition(at.worldPosition());
  flash(effect);
}

inline Routine countIn(Component&, Ref<Node> sign, double time) {
  static constexpr const char* words[] = {"3", "2", "1", "开始！"};
  sign->setActive(true);
  for (const char* word : words) {
    setText(*sign, word);
    sign->anim().play("pop");
    co_await seconds(time / std::size(words));
  }
  sign->setActive(false);
}

}  // namespace app
