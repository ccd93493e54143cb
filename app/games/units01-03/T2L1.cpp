// A friend asks for a handful of fruit. Each fruit that the child picks takes a plate; when the plates are full, they
// hold what was asked for or not. After a wrong answer the same round asks again, perhaps for something else.
#include <algorithm>
#include <numeric>

#include "app/games/units01-03/FruitGame.h"

namespace app {

struct GamePrimaryT2L1 : FruitGame {
  std::vector<std::vector<int>> questions;  // how many of each card's fruit; three questions a round
  std::vector<std::string> texts;
  Ref<Node> fruits, plates, wish;
  Ref<Mascot> ren;
  FIELDS(FruitGame, questions, texts, fruits, plates, wish, ren)

  bool isWin = false;

  GamePrimaryT2L1() {
    pace = {.title = 2, .introduce = 3, .start = 6.8, .roundEnd = 0};
    ConstReplayQuestionTime = 12;
  }
  void start() override {
    SetChoices(*fruits);  // seen before the first question, but shut
    FruitGame::start();
  }
  void Introduce() override {
    Say(introduction());
    Say("T2L2FruitFram");
  }

  Routine OnStart(int round) override {
    do {
      const int question = (round - 1) * 3 + Random::between(0, 2);
      const std::vector<int>& order = questions[size_t(question)];
      std::vector<int> wanted = order;
      const int count = std::accumulate(wanted.begin(), wanted.end(), 0);
      Lay(count);
      wish->setActive(false);
      Input::focus = fruits->nth(0);
      Ask(texts[size_t(question)], introduction(question + 1));
      if (currectCount + errorCount > 0) co_await seconds(1.5);  // the plates are new: time to look and listen

      isWin = true;
      for (int i = 0; i < count; ++i) {
        const auto next = std::find_if(wanted.begin(), wanted.end(), [](int left) { return left > 0; });
        if (!right || wanted[size_t(right->index())] == 0) right = fruits->nth(next - wanted.begin());
        co_await Choose();
        Say("T2L1FruitFly");
        Plate(i).toFront();
        Fly(Plate(i).child("fruit"), chosen);
        int& left = wanted[size_t(chosen->name().back() - '1')];
        if (left > 0) --left;
        else isWin = false;
        if (left > 0) right = chosen;  // once more
      }
      if (!isWin) Picture(order);
      co_await Judge();
    } while (!isWin);
  }

  Node& Plate(int index) const { return plates->child("Image_" + std::to_string(index + 1)); }

  // Empty plates for a question, in one row or two.
  void Lay(int count) {
    constexpr Vec apart = {172, -150};
    const int rows = count > 2 ? 2 : 1, columns = (count + rows - 1) / rows;
    plates->scale = Vec{1, 1, 1} * (rows == 1 ? 1.75f : 1.1f);
    for (int i = 0; i < int(plates->children().size()); ++i) {
      Node& plate = Plate(i);
      const int row = i / columns, inRow = std::min(columns, count - row * columns);
      plate.position = {(float(i % columns) - float(inRow - 1) / 2) * apart.x,
                        (float(row) - float(rows - 1) / 2) * apart.y};
      plate.child("fruit").setActive(false);
      plate.child("fruit").position = {};
      plate.setActive(i < count);
      if (i < count) plate.anim().play("pop");
    }
  }

  // What was asked for, beside what lies there.
  void Picture(const std::vector<int>& wanted) {
    constexpr Vec apart = {86, -66};
    constexpr int columns = 3;
    Node& list = wish->child("list");
    list.destroyChildren();
    Nodes fruit;
    for (size_t kind = 0; kind < wanted.size(); ++kind)
      for (int left = wanted[kind]; left > 0; --left) fruit.push_back(fruits->nth(kind).child("picture").clone(list));
    const int count = int(fruit.size()), rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i) {
      const int inRow = std::min(columns, count - i / columns * columns);
      fruit[size_t(i)]->position = {(float(i % columns) - float(inRow - 1) / 2) * apart.x,
                                    (float(i / columns) - float(rows - 1) / 2) * apart.y};
      fruit[size_t(i)]->scale = Vec{1, 1, 1} * (rows == 1 ? 0.74f : 0.56f);
    }
    wish->setActive(true);
  }

  Routine Judge() {
    if (isWin) ++currectCount;
    else CountError();
    EndQuestion();
    Say(isWin ? "EffectCurrect1" : "EffectError1");
    ren->React(isWin);
    co_await seconds(0.5);
    if (isWin) SoundMgr::Instance()->PlaySoundCorrect();
    else SoundMgr::Instance()->PlaySoundError();
    chosen = plates->parent();  // the mark is for all plates together
    ShowMark(isWin);
    if (isWin) ShowRounds(currentRound, 4.5);
    co_await seconds(3.5);
    if (currentRound < 3)
      for (Node* plate : plates->children()) tween(plate, 1).moveBy({0, -500}).ease(Ease::InBack);
    co_await seconds(1);
  }
};
COMPONENT(GamePrimaryT2L1)

}  // namespace app
