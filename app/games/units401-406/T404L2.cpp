// The shooter as a challenge: after the lesson's three waves each layer brings more boars, more often and faster.
#include "app/games/units19-24/ShooterGame.h"

namespace app {

// Sets the times of a shot and builds the wave for each layer. The first three layers have fixed
// counts, and the later ones follow formulas.
struct GamePrimaryT404L2 : ShooterGame {
  GamePrimaryT404L2() {
    comesFrom = 974;
    gunTime = 0.3;
    strikeTime = 0.4;
    passTime = 2.2;
  }

  Wave WaveOf(int layer) const override {
    constexpr int firstCounts[] = {10, 12, 15};
    if (layer <= 3) return {DrawsOf(layer), firstCounts[layer - 1], 3, Random::real(2, 4)};
    // The gap shrinks towards 0.1 but never reaches it: 1.5 in layer 4, about 0.26 in layer 10.
    const double leastGap = 2 * std::pow(0.7, layer - 3) + 0.1;
    // Layer 4 sends 20 boars and layer 10 sends 50. The longest gap is twice the shortest.
    return {OtherLayerDraws(), 5 * layer, 0.75f * float(layer - 3) + 5, 3, leastGap, 2 * leastGap};
  }

  static std::vector<Wanted> OtherLayerDraws() {
    const Kinds rare = {wubianxing_lv, tixing_lan};
    return {Triangle(All({rare, {zhengfangxing_fen, zhengfangxing_lv, changfangxing_fen, yuanxing_lv}})),
            Square(All({rare, oblongs, {sanjiaoxing_fen, sanjiaoxing_lv, yuanxing_lv}})),
            Oblong(All({rare, squares, {sanjiaoxing_huang, sanjiaoxing_lv, yuanxing_chen}})),
            Circle(All({rare, squares, oblongs, {sanjiaoxing_fen, sanjiaoxing_lv}})),
            FourSided(),
            FourSided()};
  }
};
COMPONENT(GamePrimaryT404L2)

}  // namespace app
