// Foods fall in four columns. The child moves a plate below them and catches what the recipe asks for next; anything
// else spoils the burger, and the round begins again.
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"
#include "app/gameshell/SliderTouchDrag.h"

namespace app {

struct BurgerTray : Button {  // the arrow keys move it
  Handler<int> move;
  bool arrow(Key key) override {
    if (key != Key::Left && key != Key::Right) return false;
    move(key == Key::Left ? -1 : 1);
    return true;
  }
};
COMPONENT(BurgerTray)

struct GamePrimaryT3L5 : RoundGame {
  static constexpr int columns = 4;
  static constexpr float speed[] = {133, 167, 200};     // units a second, by round
  static constexpr float above[] = {800, 233, 500, 0};  // how far over the screen a column's foods begin
  static constexpr float reach = 14;
  static constexpr float plate = 14;  // height of its upper side

  std::vector<std::string> foods;         // pictures by kind
  std::vector<float> heights;             // of a layer, by kind
  std::vector<std::vector<int>> recipes;  // kinds by round, from the bottom upwards
  Ref<Node> panzi;
  FIELDS(RoundGame, foods, heights, recipes, panzi)

  struct Food {
    Ref<Node> node;
    int kind = 0;
  };
  std::vector<Food> falling;  // one in each column
  int column = 1;             // of the plate, from 0
  int runcount = 0;           // layers on it
  float top = 0;              // and their height
  int foodIndex = 0;          // foods since the last that was sure to be the right one
  bool spoilt = false;

  GamePrimaryT3L5() { pace = {.title = 6.8, .introduce = 7.2, .start = 7.2, .roundEnd = 2}; }

  void start() override {
    for (int i = 0; i < columns; ++i) {
      falling.push_back({node("shiwu_" + std::to_string(i + 1))});
      node("Button_" + std::to_string(i + 1)).get<Touch>().click.add([this, i] { Move(i - column); });
    }
    panzi->get<BurgerTray>().move = [this](int by) { Move(by); };
    SliderTouchDrag& swipe = node().add<SliderTouchDrag>();
    swipe.RegisterLeftSliderAction([this] { Move(-1); });
    swipe.RegisterRightSliderAction([this] { Move(1); });
    RoundGame::start();
  }
  void Introduce() override {}  // each round does

  void Move(int by) {
    Input::focus = panzi;  // a finger takes it away
    if (GetPause() || column + by < 0 || column + by >= columns) return;
    SoundMgr::Instance()->PlayEffectSelect();
    column += by;
    tween(panzi, 0.12).xTo(falling[size_t(column)].node->position.x);
  }

  const std::vector<int>& Recipe() const { return recipes[size_t(currentRound - 1)]; }
  bool IsDone() const { return runcount == int(Recipe().size()); }

  Routine OnStart(int round) override {
    for (int i = 1; i <= 3; ++i) node("ti" + std::to_string(i)).setActive(i == round);
    do {
      Empty();
      Input::focus = panzi;
      Say(introduction());
      Say("T3L5HambegFall");
      if (round == 1 && !IsPk() && errorCount == 0) co_await ShowHow();
      else co_await seconds(2);
      while (!spoilt && !IsDone()) {
        for (int i = 0; i < columns; ++i) Fall(i);
        co_await nextFrame();
      }
      ShowMark(!spoilt);
      (spoilt ? cuo : dui)->position = {138, 40};  // in the middle of the columns
      co_await seconds(4);
    } while (spoilt);
    if (round < lastRound()) Empty();
  }

  void Empty() {
    runcount = 0, top = 0, spoilt = false;
    panzi->anim().reset();
    for (int i = 1; i <= 6; ++i) panzi->child("ceng" + std::to_string(i)).setActive(false);
    for (int i = 0; i < columns; ++i) Spawn(i);
  }

  // The hand pushes the plate to and fro.
  Routine ShowHow() {
    Finger->toFront();
    Finger->setActive(true);
    for (const int by : {1, -1}) {
      Finger->position = panzi->position + Vec{50, 10};
      Move(by);
      co_await tween(Finger, 0.5).xTo(falling[size_t(column)].node->position.x + 50);
      co_await seconds(0.5);
    }
    Finger->setActive(false);
  }

  // ---- what falls ----
  void Spawn(int where) {
    Food& food = falling[size_t(where)];
    food.kind = Random::between(0, int(foods.size()) - 1);
    if (++foodIndex == 4) foodIndex = 0, food.kind = IsDone() ? food.kind : Recipe()[size_t(runcount)];
    food.node->get<Picture>().image = foods[size_t(food.kind)];
    food.node->position.y = 410 + above[where] + float(above[where] > 0 ? Random::between(0, 33) : 0);
  }
  void Fall(int where) {
    Food& food = falling[size_t(where)];
    float& y = food.node->position.y;
    y -= speed[currentRound - 1] * float(Time::delta);
    const float caught = panzi->position.y + plate + top + heights[size_t(food.kind)] / 2;
    if (where == column && std::abs(y - caught) < reach && !spoilt && !IsDone()) Catch(food, where);
    else if (y < -420) Spawn(where);
  }
  void Catch(Food& food, int where) {
    Say("T3L5DiskHitFood");
    if (food.kind != Recipe()[size_t(runcount)]) return Spoil(food.node);
    const float height = heights[size_t(food.kind)];
    Node& layer = panzi->child("ceng" + std::to_string(++runcount));
    layer.get<Picture>().image = foods[size_t(food.kind)];
    layer.position.y = plate + top + height / 2;
    layer.setActive(true);
    top += height;
    ++currectCount;
    IsDone() ? Finish() : Spawn(where);
  }
  void Spoil(Ref<Node> food) {
    spoilt = true;
    food->anim().play("wrong");
    panzi->anim().play("wrong");
    Say("SoundError" + std::to_string(Random::between(1, 5)));
    Say("EffectError1");
    CountError();
  }
  void Finish() {
    Praise();
    Say("EffectCurrect1");
    panzi->anim().play("hop", Loop);
    for (int i = 0; i < columns; ++i) Spawn(i);  // out of sight
  }
};
COMPONENT(GamePrimaryT3L5)

}  // namespace app
