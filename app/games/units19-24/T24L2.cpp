// Crocodiles with numbers: a sum of three, a sum that lacks a part, two sums that are equal.
#include "app/games/units19-24/CrocodileGame.h"

namespace app {

// An equation is built backwards from the answer, so that "?" stands for it. The first round draws
// sums of 10 to 20, the others parts of 1 to 9.
struct GamePrimaryT24L2 : CrocodileGame {
  GamePrimaryT24L2() { tipTime = 10; }
  double MarchTime(int) const override { return 75; }
  std::vector<int> DrawNumbers(int round) const override {
    return round == 1 ? Random::distinct(crocodiles, 10, 20) : Random::distinct(crocodiles, 1, 9);
  }
  Equation EquationFor(int answer, int round) const override {
    return round == 1 ? SumOfThree(answer) : round == 2 ? MissingPart(answer) : TwoSums(answer);
  }

  static constexpr int digit = 9;  // no part is larger

  static Equation SumOfThree(int sum) {
    int x = Random::between(1, 5);
    int y = Random::between(1, sum - x - 1);
    int z = sum - x - y;
    const auto shed = [](int& from, int& rather, int& otherwise) {
      if (from <= digit) return;
      --from;
      ++(rather < digit ? rather : otherwise);
    };
    // Units move away from a part above 9 until none is left: 1 + 18 + 1 ends as 9 + 9 + 2. A sum
    // of at most 20 fits into three digits, so this ends.
    while (std::max({x, y, z}) > digit) {
      shed(x, y, z);
      shed(z, x, y);
      shed(y, x, z);
    }
    return {Word(x), "+", Word(y), "+", Word(z), "=", "?"};
  }

  static Equation MissingPart(int part) {
    while (true) {
      const int sum = Random::between(11, 20);
      int x = Random::between(1, 5);
      // One step of x may not do: sum 20, part 4 and x 5 give y 11, then 10, and new numbers are
      // drawn.
      if (sum - x - part > digit) ++x;
      else if (sum - x - part < 0) --x;
      const int y = sum - x - part;
      if (y >= 0 && y <= digit) return {Word(x), "+", Word(y), "+", "?", "=", Word(sum)};
    }
  }

  static Equation TwoSums(int part) {
    const int w = Random::between(1, 4);
    while (true) {
      const int x = std::min(Random::between(1, digit), w + part);
      const int y = w + part - x;
      // For part 5 and w 3, an x of 3 or 5 would just repeat the right side; 6 gives 6 + 2 = 3 +
      // ?.
      if (x <= digit && y <= digit && x != w && x != part) return {Word(x), "+", Word(y), "=", Word(w), "+", "?"};
    }
  }
};
COMPONENT(GamePrimaryT24L2)

}  // namespace app
