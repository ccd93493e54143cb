// Foods fall in four columns. The child moves a plate below them and catches what the recipe asks for next; anything
// else spoils the burger, and the round begins again.
#include <algorithm>
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"
#include "app/gameshell/SliderTouchDrag.h"

namespace app {

struct BurgerTray : Button {  // the arrow keys move it
  Handler<int> move;
  bool arrow(Key key) override {
    if (key == Key::Left || key == Key::Right) move(key == Key::Left ? -1 : 1);
    return key <= Key::Right;  // nor do Up and Down lead away from it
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
  Ref<Node> panzi, beam;
  FIELDS(RoundGame, foods, heights, recipes, panzi, beam)

  struct Food {
    Ref<Node> node;
    int kind = 0;
  };
  std::vector<Food> falling;  // one in each column
  int column = 0;             // of the plate: the first food comes there last
  int runcount = 0;           // layers on it
  float top = 0;              // and their height
  int foodIndex = 0;          // foods since the last that was sure to be the right one

  GamePrimaryT3L5() {
    pace = {.title = 6.8, .introduce = 7.2, .start = 7.2, .roundEnd = 2};
    presses = {"Button_2", "Button_1"};  // there and back
  }

  void start() override {
    for (int i = 0; i < columns; ++i) {
      falling.push_back({Numbered("shiwu_", i + 1)});
      Touch& lane = Numbered("Button_", i + 1).get<Touch>();
      lane.steers = true;
      lane.click.add([this, i] { Move(std::clamp(i - column, -1, 1)); });
    }
    panzi->get<BurgerTray>().move = [this](int by) { Move(by); };
    SliderTouchDrag& swipe = node().add<SliderTouchDrag>();
    swipe.RegisterLeftSliderAction([this] { Move(-1); });
    swipe.RegisterRightSliderAction([this] { Move(1); });
    RoundGame::start();
  }
  void Introduce() override {}  // each round does

  void Move(int by) {
    showsHow = false;      // who has moved it knows how
    Input::focus = panzi;  // a finger takes it away
    if (GetPause() || column + by < 0 || column + by >= columns) return;
    SoundMgr::Instance()->PlayEffectSelect();
    column += by;
    const float x = falling[size_t(column)].node->position.x;
    tween(panzi, 0.12).xTo(x);
    tween(beam, 0.12).xTo(x);
  }

  const std::vector<int>& Recipe() const { return recipes[size_t(currentRound - 1)]; }
  bool IsDone() const { return runcount == int(Recipe().size()); }

  Routine OnStart(int round) override {
    ShowNumbered("ti", round);
    do {
      Empty();
      Input::focus = panzi;
      Say(introduction());
      Say("T3L5HambegFall");
      co_await seconds(2);
      co_await Act();
      chosen = panzi;
      ShowMark(isPass);
      if (isPass) EndQuestion();
      else ++tries;
      co_await seconds(4);
    } while (!isPass);
    if (round < lastRound()) Empty();
  }
  void GameUpdate() override {
    for (int i = 0; i < columns && IsControl(); ++i) Fall(i);
  }

  void Empty() {
    runcount = 0;
    top = 0;
    panzi->anim().reset();
    for (int i = 1; i <= 6; ++i) panzi->child("ceng" + std::to_string(i)).setActive(false);
    for (int i = 0; i < columns; ++i) Spawn(i);
    ShowProgress();
  }

  // The recipe ticks off what lies on the plate, and lights up what comes next.
  void ShowProgress() {
    int number = 0;
    for (Node* layer : Numbered("ti", currentRound).children()) {
      layer->child("done").setActive(number < runcount);
      layer->child("next").setActive(number == runcount);
      ++number;
    }
  }

  // ---- what falls ----
  void Spawn(int where) {
    constexpr int everySoMany = 4;
    Food& food = falling[size_t(where)];
    food.kind = Random::between(0, int(foods.size()) - 1);
    foodIndex = (foodIndex + 1) % everySoMany;
    if (foodIndex == 0 && !IsDone()) food.kind = Recipe()[size_t(runcount)];
    imageOf(*food.node) = foods[size_t(food.kind)];
    food.node->position.y = 410 + above[where] + float(above[where] > 0 ? Random::between(0, 33) : 0);
  }
  void Fall(int where) {
    Food& food = falling[size_t(where)];
    float& y = food.node->position.y;
    y -= speed[currentRound - 1] * float(Time::delta);
    const float caught = panzi->position.y + plate + top + heights[size_t(food.kind)] / 2;
    if (where == column && std::abs(y - caught) < reach) Catch(food, where);
    else if (y < -420) Spawn(where);
  }
  void Catch(Food& food, int where) {
    const bool isNext = food.kind == Recipe()[size_t(runcount)];
    Say("T3L5DiskHitFood");
    if (!isNext) return Spoil(food.node);
    const float height = heights[size_t(food.kind)];
    Node& layer = panzi->child("ceng" + std::to_string(++runcount));
    imageOf(layer) = foods[size_t(food.kind)];
    layer.position.y = plate + top + height / 2;
    layer.setActive(true);
    top += height;
    ++currectCount;
    ShowProgress();
    if (IsDone()) Finish();
    else Spawn(where);
  }
  void Spoil(Ref<Node> food) {
    Decide(false);
    food->anim().play("wrong");
    panzi->anim().play("wrong");
    SoundMgr::Instance()->PlayOneOf("sounderror", 1, 5);
    Say("EffectError1");
    Say("别的不要接，快躲开！");
    CountError();
  }
  void Finish() {
    Decide(true);
    Praise();
    Say("EffectCurrect1");
    panzi->anim().play("hop", Loop);
    for (int i = 0; i < columns; ++i) Spawn(i);  // out of sight
  }
};
COMPONENT(GamePrimaryT3L5)

}  // namespace app
