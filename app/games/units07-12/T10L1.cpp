// Counting animals: three pictures, and one of four questions about each. After the right number the animals that were
// meant are counted aloud.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"

namespace app {

struct GamePrimaryT10L1 : PelmGameCommonBase {
  struct Question {
    const char *voice, *text;
    std::vector<std::string_view> kinds;  // none: all of them
  };
  static const Question questions[3][4];

  Ref<Node> picture, duiSign, choice, Buttons;
  FIELDS(PelmGameCommonBase, picture, duiSign, choice, Buttons)

  GamePrimaryT10L1() {
    pace.title = 3.1;
    pace.next = 1.6;
    pace.end = 2.3;
    ConstReplayQuestionTime = 10;
  }

  Nodes Animals(const Question& question) {
    Nodes meant;
    for (Node* animal : picture->child(std::to_string(gameIndex)).children()) {
      const auto& kinds = question.kinds;
      const bool isMeant = kinds.empty() || isAmong(kinds, animal->name());
      if (isMeant && !animal->name().empty()) meant.push_back(animal);
    }
    return meant;
  }

  Routine RefreshGame() override {
    const Question& question = questions[gameIndex][Random::between(0, 3)];
    const Nodes animals = Animals(question);
    for (int i = 0; i < 3; ++i) {
      const std::string backSound = "T10L1Scene" + std::to_string(i) + "BackSound";
      Hush(backSound);
      if (i == gameIndex) StartLoop(backSound);
      picture->child(std::to_string(i)).setActive(i == gameIndex);
    }
    Ask(question.text, question.voice);
    ShowNumbers(int(animals.size()));
    co_await tween(choice, 1).xTo(510);
    co_await ChooseRight();

    constexpr Vec belowItsFace = {0.12f, -0.32f};  // in its sizes
    for (size_t i = 0; i < animals.size(); ++i) {
      Node& sign = duiSign->child(std::to_string(i));
      sign.setWorldPosition(animals[i]->frame().out(animals[i]->size * belowItsFace));
      sign.setActive(true);
      Say("T10L1num" + std::to_string(i + 1));
      animals[i]->anim().play("right");
      co_await seconds(0.5);
      co_await Listen();
    }
    co_await seconds(1.5);
    duiSign->hideChildren();
    tween(choice, 1).xTo(1510);
    co_await seconds(1.2);
    chosen = picture->child(std::to_string(gameIndex));  // the numbers are gone
    Correct();
  }

  // One number below the right one, two above it.
  void ShowNumbers(int count) {
    const int lower = count - Random::between(1, std::clamp(count - 1, 1, 3));
    std::vector<int> numbers = {count, lower, count + Random::between(1, 2), count + Random::between(3, 4)};
    Random::shuffle(numbers);
    for (size_t i = 0; i < numbers.size(); ++i) {
      Node& button = Buttons->nth(i);
      setText(button.child("num"), numbers[i]);
      if (numbers[i] == count) right = button;
    }
    SetChoices(*Buttons);
  }

  Routine Refuse(Ref<Node>) override {
    Hush(asked);
    co_return;
  }
};
COMPONENT(GamePrimaryT10L1)

const GamePrimaryT10L1::Question GamePrimaryT10L1::questions[3][4] = {
    {{"T10L1HowMangSheap", "有几只绵羊？", {"ewe"}},
     {"T10L1HowMangRoo", "有几只袋鼠？", {"kangaroo"}},
     {"T10L1HowMangFourLegsAnimal", "四条腿的动物有几只？", {"ewe", "cow", "pig", "kangaroo"}},
     {"T10L1HowMangAnimal", "一共有几只动物？", {}}},
    {{"T10L1HowMangMonkey", "有几只猴子？", {"monkey"}},
     {"T10L1HowManyRabbitAndFox", "兔子和狐狸一共有几只？", {"rabbit", "fox"}},
     {"T10L1HowManyAnimalOnTheTree", "树上有几只动物？", {"monkey", "owl"}},
     {"T10L1HowMangAnimal", "一共有几只动物？", {}}},
    {{"T10L1HowManyFrog", "有几只青蛙？", {"frog"}},
     {"T10L1HowManyAnimlIntheWater", "水里有几只动物？", {"crab", "swan", "duck", "blowfish"}},
     {"T10L1HowManyAnimlOntheLand", "地上有几只动物？", {"frog", "snail", "turtle", "hedgehog", "chipmunk"}},
     {"T10L1HowMangAnimal", "一共有几只动物？", {}}},
};

}  // namespace app
