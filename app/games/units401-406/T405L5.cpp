// The trap field against the clock: with each layer the numbers grow and the time shrinks.
#include "app/games/common/Countdown.h"
#include "app/games/units13-18/TimeOver.h"
#include "app/games/units13-18/TrapField.h"

namespace app {

// OnStart plays a layer from question to move. The clock runs beside it and calls TimeOver, which
// settles the layer as failed by itself.
struct GamePrimaryT405L5 : TrapField {
  static constexpr struct Layer {
    int seconds, leastStep, mostStep;
  } layers[] = {{120, 1, 2}, {120, 2, 4}, {120, 2, 7}, {60, 4, 9},  {50, 5, 11},
                {40, 6, 13}, {30, 7, 15}, {20, 8, 17}, {15, 9, 19}, {10, 11, 21}};
  static constexpr int lastLayerWithTips = 3;

  Ref<Countdown> clock;
  Ref<Node> GameTimeOver;
  FIELDS(TrapField, clock, GameTimeOver)

  Routine OnStart(int layer) override {
    const int maxValue = 10 * layer;
    ResetGame();
    GameTimeOver->setActive(false);
    // From layer 4 on the time for a tip is infinite, so it never comes due.
    tipMaxTime = layer <= lastLayerWithTips ? 15 : HUGE_VAL;
    // The clock starts three seconds before the question, so the last layer leaves seven of its
    // ten seconds to answer.
    clock->Start(layers[layer - 1].seconds, [this] { TimeOver(); });
    co_await seconds(3);
    AskQuestion();
    GenerateQuestion(layers[layer - 1], maxValue);
    GenerateAnswer(maxValue);
    co_await Selected(0);
    co_await MoveToTarget();
    ShowNumber(questionIndex);
    co_await seconds(2);
    if (chosen != right) {
      ShowFailure();
      // A wrong choice ends here, before the effect is cleared and the background moves on.
      co_return End(false);
    }
    DestoryEffect();
    if (layer < int(std::size(layers))) co_await MoveBG();
  }

  void GenerateQuestion(const Layer& layer, int maxValue) {
    const int step = Random::between(layer.leastStep, layer.mostStep);
    // Three steps from the start must stay above 0 and below maxValue. With maxValue 10 and step
    // 2, a falling row starts at 8 or 9, and a rising one at 1 to 3, as in 3, 5, 7, 9.
    if (Random::between(0, 1)) SetSequence(Random::between(2 + 3 * step, maxValue - 1), -step);
    else SetSequence(Random::between(1, maxValue - 3 * step - 1), step);
    for (int column = 0; column < columns; ++column) ShowNumber(column, column != questionIndex);
  }

  // The wrong answers lie near the right one, and are none of the numbers that are shown.
  void GenerateAnswer(int maxValue) {
    std::vector<int> numbers;
    // In layer 10 a wrong answer is at most 19 away from the right one.
    for (int number = 0; number < maxValue; ++number)
      if (std::abs(anserNumber() - number) < maxValue / 10 + 10 && !std::ranges::count(sequence, number))
        numbers.push_back(number);
    Random::shuffle(numbers);
    // Cutting the shuffled list keeps a random few. The right number joins after the cut, so it
    // cannot be lost, and the second shuffle hides its place.
    numbers.resize(columns - 1);
    numbers.push_back(anserNumber());
    Random::shuffle(numbers);
    ShowAnswer(numbers);
  }

  Routine TimeOver() {
    // This comes before the first wait. Its time covers the picture and two seconds for the number
    // and the failure that follow.
    Settle(false, timeOverLasts + 2);
    co_await showTimeOver(*this);
    CountWrong();
    ShowNumber(questionIndex);
    ShowFailure();
  }
};
COMPONENT(GamePrimaryT405L5)

}  // namespace app
