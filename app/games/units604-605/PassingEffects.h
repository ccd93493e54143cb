// Sparks and bursts out of a pool, which go back to it by themselves, or all at once when the game is interrupted.
#pragma once
#include "app/gameshell/RecycleGoPool.h"
#include "engine/tween.h"

namespace app {

class PassingEffects : public Component {
 public:
  Ref<RecycleGoPool> pool;

  Ref<Node> Play(const std::string& name, Ref<Node> parent, Vec worldPlace, double seconds) {
    const Ref<Node> effect = pool->GetGo(name, parent);
    if (!effect) return {};
    effect->setWorldPosition(worldPlace);
    showingEffectList.push_back(effect);
    after(seconds, [=, this] { Hide(effect); });
    return effect;
  }
  void HideAllEffect() {
    stopAll();
    while (!showingEffectList.empty()) Hide(showingEffectList.back());
  }

 private:
  void Hide(Ref<Node> effect) {
    std::erase(showingEffectList, effect);
    if (!effect) return;
    Tween::stopAll(*effect);
    pool->Recycle(effect);
  }
  std::vector<Ref<Node>> showingEffectList;
};

inline PassingEffects& addEffects(Node& to, Ref<RecycleGoPool> pool) {
  PassingEffects& effects = to.add<PassingEffects>();
  effects.pool = pool;
  return effects;
}

}  // namespace app
