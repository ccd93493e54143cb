// Feeding time: which of two animals eats this food? The other one says what it would like instead.
#include <map>

#include "app/games/units07-12/PictureChoiceGame.h"

namespace app {

struct GamePrimaryT10L5 : PictureChoiceGame {
  struct Eater {
    std::string food, voice;
  };
  static inline const std::map<std::string, Eater> eaters = {
      {"xiongmao", {"zhuzi", "T10L5Panda"}},   {"qie", {"yu", "T10L5Penguin"}},
      {"laohu", {"rou", "T10L5Trigger"}},      {"lu", {"cao", "T10L5Deer"}},
      {"houzi", {"xiangjiao", "T10L5Monkey"}}, {"ma", {"cao", "T10L5Horse"}}};

  Ref<Node> animals, showPic, partical;
  FIELDS(PictureChoiceGame, animals, showPic, partical)

  Ref<Node> food;
  bool eaterIsLeft = false;

  GamePrimaryT10L5() { rules = {.afterSelection = 35, .markStays = 3, .hints = true}; }

  Routine RepeatGame() override {
    Say(asked);
    Nodes pair = Deal(ShowScene(*animals));
    SetChoices(pair);
    right = Random::pick(pair);
    eaterIsLeft = right == pair.front();
    for (const Ref<Node>& animal : pair) animal->anim().play("daiji", Loop, 1);
    Say("T10L5ShowBigPic");
    tween(animals, 1.2).xTo(0);

    Say("T10L5ShowFood");
    food = ShowScene(*showPic).child(right->name());
    food->setActive(true);
    food->anim().play(eaters.at(right->name()).food + "_ruchang");
    co_return;
  }

  Routine Refuse(Ref<Node> animal) override {
    animal->anim().play("huidacuowu");
    after(nextFrame(), [=, this] { Say(eaters.at(animal->name()).voice); });  // behind the comfort
    co_return;
  }

  Routine ShowRight() override {
    Say("T10L5FoodFly");
    food->anim().play(eaterIsLeft ? "fei1" : "fei2");
    co_await seconds(1.2);
    Say("T10L5EatFood");
    co_await at(2);
  }

  void AfterMark() override {
    right->anim().play("huidazhengque");
    partical->setWorldPosition(right->worldPosition());
    partical->setActive(true);
    after(1, [this] { partical->setActive(false); });
  }

  void LeaveScene() override {
    Say("T10L5HidenFood");
    tween(animals, 1.2).xTo(1000);
  }

  void DoTipContent() override {
    PictureChoiceGame::DoTipContent();
    Say("T10L5TipSound");
  }
};
COMPONENT(GamePrimaryT10L5)

}  // namespace app
