// Fruits and their names. The voice asks for one, in later rounds for two; each one found gets a tick.
#include <algorithm>

#include "app/games/units01-03/FruitGame.h"

namespace app {

struct GamePrimaryT2L2 : FruitGame {
  std::vector<std::vector<int>> wanted;  // numbers of the cards, by round
  std::vector<std::string> texts;
  Ref<Node> stages, stall;
  FIELDS(FruitGame, wanted, texts, stages, stall)

  GamePrimaryT2L2() {
    pace = {.title = 4, .introduce = 4, .start = 4, .roundEnd = 4.1};
    ConstReplayQuestionTime = 10;
  }
  void Introduce() override {}  // the question of each round says enough

  Routine OnStart(int round) override {
    stages->showOnly(round - 1);
    const Ref<Node> fruits = stages->nth(round - 1);
    SetChoices(*fruits);
    Say("T2L2FruitOut");
    Ask(texts[size_t(round - 1)], introduction(round));
    co_await seconds(0.6);  // until all are there
    for (std::vector<int> left = wanted[size_t(round - 1)]; !left.empty();) {
      right = fruits->nth(left.front() - 1);
      co_await Choose();
      const auto found = std::find(left.begin(), left.end(), chosen->name().back() - '0');
      if (found == left.end()) {
        Refuse(chosen);
        continue;
      }
      left.erase(found);
      chosen->interactable = false;
      chosen->child("dui").setActive(true);
      chosen->anim().play("huidazhengque");
      Say("EffectCurrect1");
    }
    ++currectCount;
    Praise();
    chosen = stall;  // the mark is for all cards together
    ShowMark(true);
  }
};
COMPONENT(GamePrimaryT2L2)

}  // namespace app
