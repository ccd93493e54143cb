/*
 * Shows five abilities on a radar: each score lights the mark of its grade and pushes out one
 * corner of the polygon, which is redrawn once all corners are set.
 */
#include "app/content/AbilityRadar.h"

#include <algorithm>

#include "app/ui/PolygonImage.h"

namespace app {

void showAbilities(Node& radar, const QEMBOUnitScoreInfo& scores) {
  using enum ScoreTypeEnum;
  // The order is that of the nodes ability1 to ability5, so it must change together with the
  // scene.
  static constexpr ScoreTypeEnum abilities[] = {Observe, Judge, Math, Logic, Memory};
  // Abilities 0 to 4 land on corners 0, 4, 3, 2, 1. A score of 80 gives 0.8, a missing one 0.08.
  std::vector<float> weights(std::size(abilities));
  for (size_t i = 0; i < std::size(abilities); ++i) {
    int score = 0;
    for (const auto& [ability, value] : scores.abilityScore)
      if (ability == abilities[i]) score = value;
    // Without a score the level stays empty and matches no named mark, so all of them go dark.
    const std::string level = score > 0 ? std::to_string(ScoreTool::ToScoreLevelByScore(score)) : "";
    for (Node* mark : radar.child("ability" + std::to_string(i + 1) + "/Grade").children())
      mark->setActive(mark->name() == level);
    // The polygon goes against the clock. Corners just off the middle let a single ability be seen.
    weights[(weights.size() - i) % weights.size()] = std::max(float(score) / 100, 0.08f);
  }
  PolygonImage& polygon = radar.child("radarUI").get<PolygonImage>();
  polygon.edgeWeights.Weights = weights;
  polygon.Refresh();
}

}  // namespace app
