// Crocodiles with numbers as a challenge: larger numbers, a shorter march, and from layer 6 no second try.
#include <set>

#include "app/games/units19-24/CrocodileGame.h"

namespace app {

// Each layer takes one of three forms of equation by its remainder on division by 3. DrawNumbers
// and EquationFor must agree on it, as the first draws the answers the second builds on.
struct GamePrimaryT403L3 : CrocodileGame {
  static constexpr struct {
    int eyuSpeed, ansMax, ansMin, levelMin;
  } layers[] = {{75, 20, 14, 2},  {72, 30, 24, 3},  {68, 40, 30, 8},  {64, 50, 36, 8},  {60, 60, 42, 11},
                {56, 70, 50, 12}, {52, 80, 60, 14}, {48, 85, 70, 16}, {44, 90, 76, 18}, {40, 99, 80, 20}};

  GamePrimaryT403L3() { waitsForHost = true; }
  double MarchTime(int layer) const override { return layers[layer - 1].eyuSpeed; }
  // Up to layer 5 the first wrong choice is forgiven, but not a second in a row.
  bool Forgives(int wrongInARow) const override { return currentRound <= 5 && wrongInARow == 1; }

  // From layer 3 the last digit alone does not tell the answer: each has a neighbour a decade off.
  std::vector<int> DrawNumbers(int layer) const override {
    const auto& row = layers[layer - 1];
    // In layers 2, 5 and 8 the answer is a missing addend, so it stays below half of ansMin: 12 to
    // 20 in layer 5.
    std::vector<int> drawn = layer % 3 == 2 ? Random::distinct(crocodiles, row.levelMin + 1, row.ansMin / 2 - 1)
                                            : Random::distinct(crocodiles, row.ansMin, row.ansMax - 1);
    // With a last digit in common, a neighbour could equal another number: 43 + 10 is 53 again.
    // Such draws stay as they are.
    if (layer < 3 || std::set{drawn[0] % 10, drawn[1] % 10, drawn[2] % 10}.size() < maxCorrectCount) return drawn;
    // The second half is overwritten with neighbours of the first. From 90 on, ten more would have
    // three digits, so 94 becomes 84 or 74.
    for (size_t k = 0; k < maxCorrectCount; ++k)
      drawn[maxCorrectCount + k] = drawn[k] + (Random::between(0, 98) % 2 ? -10 : drawn[k] >= 90 ? -20 : 10);
    return drawn;
  }

  Equation EquationFor(int answer, int layer) const override {
    const auto& row = layers[layer - 1];
    if (layer % 3 == 1) {
      // a and b together stay at least 3 below ansMin, which leaves a positive third addend for
      // answers from ansMin on. In layer 4, 15 and 9 with answer 40 give 15 + 9 + 16.
      const int a = Random::between(row.levelMin, row.ansMin / 2 - 1);
      const int b = Random::between(row.levelMin, a - 1);
      return {Word(a), "+", Word(b), "+", Word(answer - a - b), "=", "?"};
    }
    if (layer % 3 == 2) {
      const int d = Random::between(row.ansMin, row.ansMax - 1);
      // b stays below the answer, and both together below d. In layer 5, answer 18 with b = 13 and
      // d = 50 gives 19 + 13 + ? = 50.
      const int b = Random::between(row.levelMin, answer - 1);
      return {Word(d - b - answer), "+", Word(b), "+", "?", "=", Word(d)};
    }
    int a = Random::between(row.ansMin, row.ansMax - 1);
    // If a were the answer, the sum would add and take away the same number. In layer 3, a = 33, c
    // = 12 and answer 38 give 33 + 17 - 12.
    if (a == answer) a -= Random::between(2, 6);
    const int c = Random::between(row.levelMin, row.ansMin - 1);
    return {Word(a), "+", Word(c + answer - a), "-", Word(c), "=", "?"};
  }
};
COMPONENT(GamePrimaryT403L3)

}  // namespace app
