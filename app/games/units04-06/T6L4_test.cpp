/*
 * Plays T6L4 with a scripted child that remembers a face, and checks which faces each question
 * deals.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T6L4) {
  // Kept up to date while the helicopter is in sight, because the rescued face is gone once the
  // cards are open.
  std::string& rescued = child.memory<std::string>();
  child.waitUntil([&] {
    if (const Ref<Node> seen = child.see("rescued")) rescued = child.picture(*seen);
    return !child.open().empty();
  });
  child.pick([&](Node& card) { return child.picture(card) == rescued; });
}

TEST(T6L4, EachQuestionHasItsOwnThreeFacesAndTheHelicopterIsGoneByThen) {
  GamePlayer play("T6L4");
  Child child(play);
  for (int first = 0; first < 9; first += 3) {
    child.answer(false);
    std::set<int> faces;
    for (const Ref<Node>& card : child.choices()) faces.insert(child.kindOf(*card, "faces"));
    EXPECT_EQ(faces, (std::set{first, first + 1, first + 2}));
    EXPECT_FALSE(play.see("rescued"));
    child.answer(true);
  }
}

}  // namespace app
