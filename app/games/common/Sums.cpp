#include "app/games/common/Sums.h"

#include <algorithm>

#include "engine/random.h"

namespace app {
using namespace eng;

static constexpr int numberMin = 1;

static Sum::Simbol anySimbol() { return Sum::Simbol(Random::between(Sum::Plus, Sum::Minus)); }

// The first sign and number of a pair that makes `pair`, to which the third number is added.
static void drawPairBeforePlus(Sum& sum, int pair, int most) {
  sum.answerSimbol[0] = pair == 0 ? Sum::Minus : pair > most - numberMin ? Sum::Plus : anySimbol();
  if (sum.answerSimbol[0] == Sum::Minus) sum.number[0] = Random::between(pair + 1, most);
  else if (pair > most) sum.number[0] = Random::between(pair - most, most - 1);
  else sum.number[0] = Random::between(numberMin, pair - 1);
}

// The same where the third number is taken away.
static void drawPairBeforeMinus(Sum& sum, int pair, int most) {
  sum.answerSimbol[0] = pair >= most ? Sum::Plus : anySimbol();
  if (sum.answerSimbol[0] == Sum::Minus) sum.number[0] = pair + Random::between(numberMin, most - pair);
  else if (pair > most) sum.number[0] = Random::between(pair - most, most);
  else sum.number[0] = Random::between(numberMin, pair - 1);
}

Sum Sum::Draw(Range range) {
  Sum sum;
  sum.answer = Random::between(range.answerMin, range.answerMax);
  const int last = sum.number[2] = Random::between(numberMin, range.numberMax);
  sum.answerSimbol[1] = sum.answer < last ? Minus : last + sum.answer > 2 * range.numberMax ? Plus : anySimbol();
  const bool adds = sum.answerSimbol[1] == Plus;
  const int pair = adds ? sum.answer - last : sum.answer + last;
  if (adds) drawPairBeforePlus(sum, pair, range.numberMax);
  else drawPairBeforeMinus(sum, pair, range.numberMax);
  sum.number[1] = sum.answerSimbol[0] == Plus ? pair - sum.number[0] : sum.number[0] - pair;
  return sum;
}

std::string Sum::Written() const {
  std::string text = std::to_string(number[0]);
  for (size_t i = 0; i < answerSimbol.size(); ++i)
    text += (answerSimbol[i] == Plus ? "+" : "-") + std::to_string(number[i + 1]);
  return text;
}

std::vector<int> answersBeside(int answer, int count, int below) {
  std::vector<int> numbers;
  for (const int offset : {-2, -1, 1, 2})
    if (answer + offset >= 0 && answer + offset < below) numbers.push_back(answer + offset);
  Random::shuffle(numbers);
  numbers.resize(std::min(numbers.size(), size_t(count - 1)));
  numbers.insert(numbers.begin() + Random::between(0, int(numbers.size())), answer);
  return numbers;
}

}  // namespace app
