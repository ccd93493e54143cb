// The robot shows an axle, and the child picks the gear with that hole.
#include "app/games/units01-03/RobotGame.h"

namespace app {

struct GamePrimaryT3L1 : RobotGame {
  std::vector<std::string> axles;  // of three subjects
  std::vector<std::string> holes;  // four for each; subject 1 needs its first, and so on
  std::vector<std::string> gears;  // in four colours
  FIELDS(RobotGame, axles, holes, gears)

  std::vector<int> subjects = Random::distinct(3, 1, 3);  // in the order in which they are asked

  GamePrimaryT3L1() { tipMaxTime = 10; }

  Routine ShowSubject(int question) override {
    const int subject = subjects[size_t(question - 1)];
    SetWanted(axles[size_t(subject - 1)]);
    wanted->anim().play("pulse", Loop);
    const std::vector<int> order = Random::distinct(4, 1, 4), colors = Random::distinct(4, 0, 3);
    for (int slot = 1; slot <= 4; ++slot) {
      const int gear = order[size_t(slot - 1)];
      imageOf(Slot(slot)->child("picture")) = holes[size_t(4 * (subject - 1) + gear - 1)];
      imageOf(Slot(slot)->child("gear")) = gears[size_t(colors[size_t(slot - 1)])];
      if (gear == subject) right = Slot(slot);
    }
    SetChoices(*Slot(1)->parent());
    OpenHatch(true);
    co_await MoveSubject(question);
    Ask("看亮着的形状，哪个一样？", "T3L1Ask");
  }

  void Take(Ref<Node> gear) override {  // onto the axle
    tween(gear, 0.35).moveTo({}).scaleTo(0.92f);
    gear->anim().play("spin", Loop);
    wanted->anim().play("spin", Loop);
    Mark(true, {500, 100});  // beside the robot
  }
  void Refuse(Ref<Node> gear) override {
    RobotGame::Refuse(gear);
    Mark(false, {gear->worldPosition().x < 0 ? -430.f : 430.f, 10});  // beside the gear in the hand
  }
  void Mark(bool isCurrect, Vec place) {
    ShowMark(isCurrect);
    (isCurrect ? dui : cuo)->position = place;
  }
};
COMPONENT(GamePrimaryT3L1)

}  // namespace app
