/*
 * Plays the toy boxes as a child would, by remembering each toy while its box is open and matching
 * the cards to the box that stays. The test checks that this box stands closed in the middle after
 * a wrong answer and opens after the right one.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T4L4) {
  auto& packed = child.memory<std::map<Ref<Node>, std::string>>();
  child.waitUntil([&] {
    // An open box lifts its toy to 138 and a closed one has it at 0, so a height above 100 tells
    // that it can be seen.
    for (const Ref<Node>& boxes : child.shown(child.node("subjects")))
      for (Node* box : boxes->children())
        if (box->child("toy_spine").position.y > 100) packed[box] = child.picture(box->child("toy_spine"));
    return !child.open().empty();
  });
  child.pick(
      [&](Node& card) { return child.picture(*child.shown(card).back()) == packed[child.see("box_spine")->parent()]; });
}

TEST(T4L4, LeavesOneClosedBoxInTheMiddleAndOpensItOnlyForTheRightToy) {
  GamePlayer play("T4L4");
  Child child(play);
  child.answer(false);
  child.choices();
  const Child::Nodes boxes = child.shown(child.node("subject_1"));
  ASSERT_EQ(boxes.size(), 1);
  EXPECT_EQ(boxes[0]->position, Vec());
  EXPECT_EQ(boxes[0]->child("toy_spine").position.y, 0);
  child.answer(true);
  play.run(1);
  EXPECT_GT(boxes[0]->child("toy_spine").position.y, 100);
}

}  // namespace app
