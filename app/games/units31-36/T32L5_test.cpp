/*
 * Solves the pattern from the pictures on the nodes, and checks how many pictures of the offered
 * rows are turned in each of the three questions.
 */
#include "app/gameshell/Child.h"

namespace app {

static std::vector<std::string> picturesIn(Node& row) {
  std::vector<std::string> all;
  for (const Node* place : row.child("Image").children()) all.push_back(Child::picture(*place));
  return all;
}

PLAYER(T32L5) {
  child.pick([&](Node& tile) {
    const bool movesLeft = picturesIn(child.node("row2"))[0] == picturesIn(child.node("row1"))[1];
    std::vector<std::string> next = picturesIn(child.node("row3"));
    // In a row of four, moving three places to the left is the same as moving one to the right.
    std::ranges::rotate(next, next.begin() + (movesLeft ? 1 : 3));
    return picturesIn(tile) == next;
  });
}

TEST(T32L5, LaysPicturesOfTheWrongRowsOnTheirSideFromTheSecondQuestionOn) {
  GamePlayer play("T32L5");
  Child child(play);
  for (const long most : {0, 1, 2}) {
    std::multiset<long> turned;
    for (const Ref<Node>& tile : child.choices())
      turned.insert(
          std::ranges::count_if(tile->child("Image").children(), [](Node* one) { return one->rotation.z != 0; }));
    // From the second question on both wrong rows have a turned picture, so just the answer has
    // none.
    EXPECT_EQ(turned.count(0), most == 0 ? 3u : 1u);
    EXPECT_LE(*turned.rbegin(), most);
    child.answer(true);
  }
}

}  // namespace app
