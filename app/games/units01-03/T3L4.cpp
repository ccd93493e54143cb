// The robot is hungry for one food, and the child finds it among four.
#include "app/games/units01-03/RobotGame.h"

namespace app {

struct GamePrimaryT3L4 : RobotGame {
  std::vector<std::string> foods, names;
  FIELDS(RobotGame, foods, names)

  std::vector<int> subjects = Random::distinct(3, 0, 4);  // what the robot wants in each question

  GamePrimaryT3L4() {
    judgeWaiting = 2;
    tipMaxTime = 10;
  }

  Routine ShowSubject(int question) override {
    const int food = subjects[size_t(question - 1)];
    std::vector<int> offered;
    // All five foods in random order; without the wanted one four are left, and the first three
    // are taken.
    for (const int other : Random::distinct(5, 0, 4))
      if (other != food && offered.size() < 3) offered.push_back(other);
    // Four places are possible, the end included. With food 2, others 4, 0, 1 and place 1, the
    // slots show 4, 2, 0, 1, and slot 2 is right.
    offered.insert(offered.begin() + Random::between(0, 3), food);
    for (int slot = 1; slot <= 4; ++slot) {
      const int shown = offered[size_t(slot - 1)];
      imageOf(Slot(slot)->child("picture")) = foods[size_t(shown)];
      if (shown == food) right = Slot(slot);
    }
    SetWanted(foods[size_t(food)]);
    SetChoices(*right->parent());
    co_await MoveSubject(question);
    OpenHatch(true);
    // Foods count from 0 but their clips from 1: food 0 is asked for by T3L4Food1.
    Ask("机器人想吃" + names[size_t(food)] + "！", "T3L4Food" + std::to_string(food + 1));
  }

  void Take(Ref<Node> food) override {  // eaten
    Say("T3L4Eat");
    tween(food, 0.4).moveTo({}).scaleTo(0);
    wanted->child("picture").anim().play("right");
  }
};
COMPONENT(GamePrimaryT3L4)

}  // namespace app
