// Three sequences between 0 and 15, in ever larger steps. After a trap the same question is asked again.
#include "app/games/units13-18/TrapField.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT18L3 : TrapField {
  static constexpr int largest = 15;
  int startColumn = 0;

  GamePrimaryT18L3() { tipsAlways = true; }

  Routine OnStart(int level) override {
    co_await RefreshLevel(level);
    co_await Selected(startColumn);
    co_await MoveToTarget();
    while (chosen != right) {
      co_await seconds(2);
      ShowFailure();
      co_await seconds(2);
      if (IsPk()) co_return End(false);
      co_await Selected(0);
      co_await MoveToTarget();
    }
    co_await seconds(2);
    DestoryEffect();
    startColumn = questionIndex;
    if (level < roundCount) co_await MoveBG();
    else if (!IsPk()) co_await seconds(2);
  }

  Routine RefreshLevel(int level) {
    ResetGame();
    AskQuestion();
    node("particle").setActive(true);
    InitQuestion(level);
    for (int column = 0; column < columns; ++column) {
      co_await seconds(0.5);
      ShowNumber(column, column != questionIndex);
    }
    co_await at(2.3);
    node("particle").setActive(false);
    co_await at(3);
    InitAnswer();
  }

  void InitQuestion(int level) {
    const int step = level == 1 ? Random::between(1, 2) : level == 2 ? 3 : Random::between(4, 5);
    if (Random::between(0, 1)) SetSequence(Random::between(3 * step, largest), -step);
    else SetSequence(Random::between(0, largest - 3 * step), step);
  }

  void InitAnswer() {
    std::vector<int> numbers = Random::distinct(columns, 0, largest);
    if (!isAmong(numbers, anserNumber())) Random::pick(numbers) = anserNumber();
    ShowAnswer(numbers);
  }
};
COMPONENT(GamePrimaryT18L3)

}  // namespace app
