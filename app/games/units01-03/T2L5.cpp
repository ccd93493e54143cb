// Fruits cut into shapes. The voice names a shape, the child finds the fruit cut that way, and three pieces of it fly
// onto the board. Three right fruits make a salad.
#include "app/games/units01-03/FruitGame.h"

namespace app {

struct GamePrimaryT2L5 : FruitGame {
  std::vector<std::string> texts;                 // by shape
  std::vector<std::vector<int>> shapes, answers;  // asked for, and the card that fits; by round
  Ref<Node> stages, trays, copies;
  FIELDS(FruitGame, texts, shapes, answers, stages, trays, copies)

  std::vector<Vec> places;  // of the copies on the board

  GamePrimaryT2L5() {
    pace = {.title = 3.4, .introduce = 4, .start = 4, .roundEnd = 2};
    ConstReplayQuestionTime = 10;
  }
  void start() override {
    for (Node* copy : copies->children()) places.push_back(copy->position);
    FruitGame::start();
  }
  void Introduce() override {}  // each question says enough

  Routine OnStart(int round) override {
    Clear();
    EndQuestion();
    stages->showOnly(round - 1);
    trays->showOnly(round - 1);
    const Ref<Node> cards = stages->nth(round - 1), tray = trays->nth(round - 1);
    SetChoices(*cards);
    Say("T2L5FruitOut");
    co_await seconds(1);
    for (int i = 0; i < 3; ++i) {
      const int shape = shapes[size_t(round - 1)][size_t(i)];
      const Ref<Node> ring = tray->child("ring" + std::to_string(i + 1));
      Ask(texts[size_t(shape - 1)], introduction(shape));
      ring->setActive(true);
      co_await ChooseRight(cards->nth(answers[size_t(round - 1)][size_t(i)] - 1));
      ring->setActive(false);
      Say("EffectCurrect1");
      chosen->anim().play("huidazhengque");
      Mascot::AllReact(node(), true);
      for (int copy = 3 * i; copy < 3 * i + 3; ++copy) Fly(copies->nth(copy), chosen);
    }
    EndQuestion();
    co_await seconds(1);
    co_await MakeSalad(tray);
  }

  void Clear() {
    for (const char* part : {"Image_1", "Image_2", "Image_3"}) node(part).setActive(false);
    for (size_t i = 0; i < places.size(); ++i) {
      Node& copy = copies->nth(i);
      copy.setActive(false);
      copy.position = places[i];
      copy.rotation = {};
    }
  }

  // All pieces jump into the bowl.
  Routine MakeSalad(Ref<Node> tray) {
    tray->setActive(false);
    node("Image_1").setActive(true);
    node("Image_2").setActive(true);
    Say("T2L5ShaLaOut");
    Say(introduction(6));
    for (int i = 0; i < int(places.size()); ++i) {
      const Vec place = {float(i % 5 - 2) * 84 + (i < 5 ? 0.f : 42.f), i < 5 ? 52.f : 6.f};
      tween(copies->nth(i), 0.7).delay(0.15 * i).moveTo(place).turnTo({0, 0, float(i * 47 % 60 - 30)});
    }
    co_await seconds(3);
    node("Image_3").setActive(true);
  }
};
COMPONENT(GamePrimaryT2L5)

}  // namespace app
