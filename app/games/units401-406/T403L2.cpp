// Steering into the answer as a challenge: numbers up to 99, on an ever faster road.
#include <algorithm>

#include "app/games/units19-24/CarSumGame.h"

namespace app {

// Supplies the road's settings and the font size for each sum, and leaves the driving to
// CarSumGame.
struct GamePrimaryT403L2 : CarSumGame {
  GamePrimaryT403L2() { waitsForHost = true; }

  Run RunOf(int layer) const override {
    constexpr Run layers[] = {{{1, 6, 6}, 5, 3, 1.5},      {{3, 8, 9}, 4.5, 4, 1.4},    {{5, 10, 9}, 4, 5, 1.3},
                              {{9, 20, 10}, 3.4, 5, 1.2},  {{10, 30, 20}, 2.8, 5, 1.1}, {{20, 40, 30}, 2.2, 6, 1},
                              {{20, 50, 30}, 1.9, 6, 0.9}, {{30, 60, 40}, 1.6, 6, 0.8}, {{30, 70, 40}, 1.3, 6, 0.7},
                              {{40, 99, 50}, 1, 6, 0.6}};
    // Layers count from 1 to 10, so layer 1 reads the first row.
    return layers[layer - 1];
  }

  float FontOf(const Sum& sum) const override {
    constexpr float fonts[] = {52, 45, 40, 40, 35};
    const auto hasTwoDigits = [](int number) { return number > 9; };
    // The index is how many values have two digits, the answer included. Two such numbers with
    // such an answer give 3, hence size 40.
    return fonts[std::ranges::count_if(sum.number, hasTwoDigits) + hasTwoDigits(sum.answer)];
  }
};
COMPONENT(GamePrimaryT403L2)

}  // namespace app
