// The draws of the flight of the vegetable birds. Each takes its chance `r`, from 0 to 1.
#pragma once
#include <algorithm>
#include <array>

#include "engine/random.h"

namespace app::flight {

constexpr int highestLevel = 16;
constexpr float sceneUnit = 7;  // canvas units in one of those in which speeds are told
constexpr float ceiling = 290;  // no bird of the flock flies above it

inline float chance() { return eng::Random::real(0, 1); }

template <size_t count> int rangeOf(float r, const float (&limits)[count]) {  // from 0: the first limit above it
  return int(std::ranges::upper_bound(limits, r) - limits);
}

inline int GetRandomBirdLevel(int leader, float r) {  // of one that comes alone: never above the leader's
  if (leader <= 1) return 1;
  if (leader == 2) return 1 + rangeOf(r, {0.8f});
  if (leader == 3) return 1 + rangeOf(r, {0.6f, 0.9f});
  if (leader == 4) return 1 + rangeOf(r, {0.4f, 0.8f, 0.95f});
  return leader - 4 + rangeOf(r, {0.3f, 0.8f, 0.9f, 0.98f});
}
inline int GetEnemyGroupLevel(int leader, float r) {
  return std::min(leader + rangeOf(r, {0.1f, 0.25f, 0.45f, 0.7f}), highestLevel);
}

struct Prize {
  int level;
  float angle;  // at which its sector of the wheel begins
};
inline Prize GetRandomLevel(float r) {
  constexpr float angles[] = {315, 0, 45, 90, 270, 225, 180, 135};
  const int sector = rangeOf(r, {0.45f, 0.7f, 0.8f, 0.88f, 0.94f, 0.97f, 0.99f});
  return {sector + 1, angles[sector]};
}

enum Row { Upper, Middle, Lower };
// The row on the side from which a bird comes, unless that one is two birds longer than the shortest.
inline Row GetNeedAddBirdList(float aboveLeader, const std::array<size_t, 3>& sizes) {
  constexpr float beside = 35;
  const Row nearest = aboveLeader > beside ? Upper : aboveLeader < -beside ? Lower : Middle;
  Row smallest = sizes[Upper] > sizes[Lower] ? Lower : Upper;
  if (sizes[Middle] <= sizes[smallest]) smallest = Middle;
  return sizes[nearest] >= sizes[smallest] + 2 ? smallest : nearest;
}

}  // namespace app::flight
