// Small things that the games of units 34 to 36 do with their scenes.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app::Staging {

inline bool ByRemote() { return Input::focusShows; }  // the latest input was a key, not a finger
inline void PlayClip(const std::string& clip, float volume = 1) { SoundMgr::Instance()->PlayClip(clip, false, volume); }
inline void Write(Node& label, const std::string& text) { label.get<Text>().text = text; }
inline float Distance(Vec a, Vec b) { return std::sqrt(squaredLength(a - b)); }

inline constexpr float radian = 57.29578f;                                        // degrees
inline float AngleFromUp(Vec way) { return std::atan2(-way.x, way.y) * radian; }  // anticlockwise
inline Vec Turned(Vec way, float degrees) {
  const float cos = std::cos(degrees / radian), sin = std::sin(degrees / radian);
  return {way.x * cos - way.y * sin, way.x * sin + way.y * cos};
}

inline float Between(double least, double most) {
  constexpr int steps = 10000;
  return float(least + (most - least) * Random::between(0, steps) / steps);
}

inline void DestroyChildren(Node& group) {
  for (Node* child : group.children()) child->destroy();
}
inline Node& Spawn(const Node& original, Node& parent, Vec place = {}) {
  Node& made = original.clone(parent);
  made.position = place;
  made.setActive(true);
  return made;
}
inline void Restart(Node& effect) {  // its entrance or its burst comes once more
  effect.setActive(false);
  effect.setActive(true);
}

}  // namespace app::Staging
