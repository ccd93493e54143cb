#include "app/gameshell/Child.h"
#include "engine/anim.h"

namespace app {

static Node& shownBelow(const Node& group, std::string_view name) {
  for (Node* child : group.children())
    if (child->running() && child->name().starts_with(name)) return *child;
  throw std::runtime_error("nothing shows that is called " + std::string(name));
}

PLAYER(T7L3) {
  child.pick([&](Node& label) {
    const Node& root = *label.parent()->parent();
    const Vec end = shownBelow(root, "stage").child("end" + child.text(label)).position;
    return end == shownBelow(root, "viruals").position;
  });
}

TEST(T7L3, OnEachMapOnlyTheRoadOfItsNumberBringsTheAmbulanceToTheViruses) {
  GamePlayer play("T7L3");
  play.run(3.5);
  EXPECT_EQ(play.game->timerCount, 0);  // it begins with the first map
  for (int stage = 1; stage <= 3; ++stage) {
    play.game->node("stage" + std::to_string(stage) + "Root").setActive(true);
    Node& ambulance = play.game->node("saferStage" + std::to_string(stage));
    ambulance.setActive(true);
    for (int map = 1; map <= stage + 1; ++map) {
      const std::string number = std::to_string(map);
      const Vec viruses = play.game->node("stage" + std::to_string(stage) + "_" + number + "/end" + number).position;
      for (int route = 1; route <= stage + 1; ++route) {
        ambulance.anim().play("ditu" + number + "_luxian" + std::to_string(route)).speed(30);
        play.run(0.15);
        EXPECT_EQ(squaredLength(ambulance.pose.offset - viruses) < 100 * 100, route == map);
      }
    }
  }
}

TEST(T7L3, TheArrowKeysGoRoundAmongThreeRoads) {
  GamePlayer play("T7L3", {.pkIndex = 2});
  Child(play).choices();
  for (const auto& [key, road] : {std::pair(Key::Up, "3"), {Key::Right, "1"}, {Key::Down, "2"}, {Key::Left, "1"}}) {
    play.press(key);
    EXPECT_EQ(Child::text(*Input::focus), road);
  }
}

}  // namespace app
