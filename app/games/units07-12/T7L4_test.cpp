#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

PLAYER(T7L4) {
  child.pick([&](Node& bottle) {
    for (const char* room : {"zao", "zhong", "wan"})
      if (child.node(room).running()) return child.text(child.node(room)) == child.text(bottle);
    return false;
  });
}

TEST(T7L4, EachTimeOfDayHasItsOwnSoundAndBackground) {
  GamePlayer play("T7L4");
  Child child(play);
  std::set<Ref<Node>> backgrounds;
  const std::string sounds[] = {"T7L4MoBG", "T7L4MiddBG", "T7L4NightBG"};
  for (const std::string& now : sounds) {
    child.choices();
    for (const std::string& sound : sounds) EXPECT_EQ(Sound::playing(sound), sound == now);
    const Child::Nodes shown = Child::shown(child.node("bgs"));
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_TRUE(backgrounds.insert(shown.front()).second);
    child.answer(true);
  }
}

}  // namespace app
