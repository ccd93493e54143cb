#include "app/gameshell/MyUtil.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "app/core/Log.h"
#include "engine/random.h"
#include "engine/ui.h"

namespace app {

static const char* const digits[] = {"", "一", "二", "三", "四", "五", "六", "七", "八", "九"};

std::vector<int> MyUtil::GetRandomNum(int exclude, int num, int min, int max, bool containExclude) {
  std::vector<int> numbers;
  for (int number = min; number < max; ++number)
    if (number != exclude) numbers.push_back(number);
  if (int(numbers.size()) < num) Log::Error("传入参数错误: " + std::to_string(num));
  Random::shuffle(numbers);
  numbers.resize(std::min(numbers.size(), size_t(num)));
  if (containExclude) numbers.insert(numbers.begin() + Random::between(0, int(numbers.size())), exclude);
  return numbers;
}

std::vector<int> MyUtil::GetRandomAnswer(int correctAnswer, int offset, int answerCount, bool isRange10) {
  if (offset < 1) throw std::invalid_argument("offset必须大于0");
  enum Way { Above, Around, Below };
  const int others = answerCount - 1;
  Way way = Way(Random::between(Above, Below));
  if (correctAnswer <= offset) way = Above;
  else if (correctAnswer <= others * offset) way = Way(Random::between(Above, Around));  // none may fall below 1
  else if (isRange10 && correctAnswer > 7) way = Below;

  std::vector<int> answers = {correctAnswer};
  int lowest = correctAnswer, highest = correctAnswer;
  while (int(answers.size()) < answerCount) {
    bool goesDown = way == Below;
    if (way == Around) {
      const bool isFirst = answers.size() == 1, isThird = answers.size() == 3;
      goesDown = isFirst || (isThird && lowest > offset + 1 && Random::between(0, 1) == 0);
    }
    const int step = Random::between(1, offset);
    answers.push_back(goesDown ? lowest -= step : highest += step);
  }
  Random::shuffle(answers);
  return answers;
}

std::string MyUtil::GetChineseNum(int value) {
  if (value == 0) return "日";
  if (value < 0 || value > 31) {
    Log::Error("传入参数有误" + std::to_string(value));
    return "一";
  }
  const std::string tens = value < 10 ? "" : value < 20 ? "十" : std::string(digits[value / 10]) + "十";
  return tens + digits[value % 10];
}
int MyUtil::GetNumFromChinese(std::string_view value) {
  if (value == "零" || value == "日") return 0;
  for (int i = 1; i < 10; ++i)
    if (value == digits[i]) return i;
  Log::Error("传入参数有误" + std::string(value));
  return 1;
}

std::string MyUtil::GetTimeDes(double seconds) {
  const int whole = int(seconds), hours = whole / 3600;
  char text[32];
  if (hours) std::snprintf(text, sizeof text, "%d:%02d:%02d", hours, whole / 60 % 60, whole % 60);
  else std::snprintf(text, sizeof text, "%02d:%02d", whole / 60, whole % 60);
  return text;
}
std::string MyUtil::GetTimeText(double seconds) { return GetTimeDes(std::fmod(seconds, 3600)); }

Routine MyUtil::Blink(Component&, Ref<Node> go, double time, int count) {
  const bool shown = go->active();
  for (int half = 0; half < 2 * count && go; ++half) {
    go->setActive(half % 2 ? shown : !shown);
    co_await seconds(time);
  }
}
Tween MyUtil::ValueLerp(Component& by, Ref<Node> text, int targetValue, double time) {
  const float from = float(std::atoi(text->get<Text>().text.c_str()));
  return by.tween(text, time).ease(Ease::Linear).vary(from, float(targetValue), [=](float value) {
    setText(*text, std::lround(value));
  });
}

}  // namespace app
