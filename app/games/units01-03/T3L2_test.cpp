/*
 * Plays T3L2 by noting each card's picture while its back is off, then picking the one that
 * matches the robot's. The tests check how long a wrong card stays up, where the remote can go,
 * and when all cards are shown again.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T3L2) {
  auto& faces = child.memory<std::map<Ref<Node>, std::string>>();
  child.waitUntil([&] {
    // Runs again until there is something to choose, so faces are noted while they are up. Blank
    // slots have no back and are passed over.
    for (const char* belt : {"subject_1", "subject_2", "subject_3"})
      for (const Ref<Node>& slot : child.shown(child.node(belt)))
        if (const Ref<Node> back = slot->find("back"); back && !back->active()) faces[slot] = child.picture(*slot);
    return !child.open().empty();
  });
  child.pick([&](Node& slot) { return faces[slot] == child.picture(child.node("wanted")); });
}

TEST(T3L2, ShowsAWrongCardForAMoment) {
  GamePlayer play("T3L2");
  Child(play).answer(false);
  // The back is still on here, since it goes only halfway through the turn.
  const Ref<Node> back = Input::focus->find("back");
  EXPECT_TRUE(back->active());
  play.run(4);
  EXPECT_FALSE(back->active());
  play.run(2);
  EXPECT_TRUE(back->active());
}

TEST(T3L2, KeepsTheRemoteOnTheFourCardsAndGivesNoHint) {
  GamePlayer play("T3L2");
  const Child::Nodes cards = Child(play).choices();
  // Four steps to the right in a row are enough to run past the last card from any of the four.
  for (const Key key : {Key::Up, Key::Left, Key::Down, Key::Right, Key::Right, Key::Right, Key::Right, Key::Up}) {
    play.press(key);
    EXPECT_EQ(std::ranges::count(cards, Input::focus), 1);
  }
  play.run(30);
  EXPECT_FALSE(play.heard("soundtips"));
}

TEST(T3L2, ShowsAllCardsAgainAfterEachSecondMiss) {
  GamePlayer play("T3L2");
  Child child(play);
  const auto areSeen = [&] {
    return std::ranges::none_of(Child::shown(child.node("subject_1")), [](const Ref<Node>& slot) {
      const Ref<Node> back = slot->find("back");
      return back && back->active();
    });
  };
  // No second look within 9 s of the first miss, but one after the second.
  for (const bool isSecond : {false, true}) {
    child.answer(false);
    EXPECT_EQ(play.until(9, areSeen), isSecond);
  }
  child.answer(true);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
