// From planet to planet as a challenge: after the lesson's three journeys each is longer, and its planets turn faster.
#include "app/games/units25-30/PlanetHopGame.h"

namespace app {

struct GamePrimaryT401L4 : PlanetHopGame {
  static constexpr Journey laterJourneys[] = {
      {5, "001011010110"},     {5, "0100100101101"},     {4, "00100101010010"},     {4, "010010101001001"},
      {3, "0100101010010011"}, {3, "00110101001010010"}, {2, "0101101101010100100"}};
  GamePrimaryT401L4() { waitsForHost = true; }
  Journey JourneyOf(int layer) const override {
    return layer <= 3 ? firstJourneys[layer - 1] : laterJourneys[layer - 4];
  }
};
struct T401L4StarCtrl : PlanetHopStar {};
COMPONENT(GamePrimaryT401L4)
COMPONENT(T401L4StarCtrl)

}  // namespace app
