// The robot shows something, and the child finds the thing of the same kind, which looks different.
#include "app/games/units01-03/RobotGame.h"

namespace app {

struct GamePrimaryT3L3 : RobotGame {
  std::vector<std::string> kinds;  // what the robot shows
  std::vector<std::string> looks;  // two for each kind, on the belt
  FIELDS(RobotGame, kinds, looks)

  GamePrimaryT3L3() { tipMaxTime = 10; }

  Routine ShowSubject(int question) override {
    const std::vector<int> elements = Random::distinct(3, 0, int(kinds.size()) - 1);
    for (int slot = 1; slot <= 3; ++slot)
      imageOf(Slot(slot)->child("picture")) = looks[size_t(2 * elements[size_t(slot - 1)] + Random::between(0, 1))];
    const int currectSelect = Random::between(1, 3);
    right = Slot(currectSelect);
    SetWanted(kinds[size_t(elements[size_t(currectSelect - 1)])]);
    SetChoices(*right->parent());
    co_await MoveSubject(question);
    OpenHatch(true);
    Ask("哪个和它是同一类？", "T3L3Ask");
    if (question == 1) co_return;
    co_await seconds(0.5);
  }

  void DoTipContent() override {  // a glimpse, every ten seconds
    RobotGame::DoTipContent();
    after(1, [this] { StopTipContent(); });
  }
};
COMPONENT(GamePrimaryT3L3)

}  // namespace app
