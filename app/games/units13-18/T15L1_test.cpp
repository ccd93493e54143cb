#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes fromTheLeft(Child::Nodes signs) {
  std::ranges::sort(signs, {}, [](Ref<Node> sign) { return Child::placeOf(*sign).x; });
  return signs;
}

PLAYER(T15L1, .misses = false, .loses = false) {
  const Child::Nodes own = fromTheLeft(child.choices());
  Child::Nodes wanted;
  for (const char* row : {"quesition1", "quesition2", "quesition3"})
    if (child.node(row).running()) wanted = fromTheLeft(Child::shown(child.node(row)));
  size_t wrong = 0;
  while (own.at(wrong)->name() == wanted.at(wrong)->name()) ++wrong;  // a row in order is never open
  size_t fitting = own.size() - 1;
  while (own[fitting]->name() != wanted[wrong]->name()) --fitting;
  child.carry(*own[fitting], *own[wrong]);
  child.wait(0.2);
}

TEST(T15L1, SwapsByTwoTapsAndDropsAPickThatIsTappedAgain) {
  GamePlayer play("T15L1", {.pkIndex = 3});
  Child child(play);
  Child::Nodes signs = fromTheLeft(child.choices());
  for (const size_t tapped : {0, 0, 1, 2}) {
    child.press(*signs[tapped]);
    play.run(0.6);
  }
  const Child::Nodes now = fromTheLeft(Child::shown(child.node("answer3")));
  std::swap(signs[1], signs[2]);
  EXPECT_EQ(now, signs);
}

}  // namespace app
