/*
 * Plays T6L5 with a scripted child that matches the shape in a window with the word in the
 * question, and counts the fitting windows as they are put out.
 */
#include "app/gameshell/Child.h"

namespace app {

static bool showsWhatIsAsked(const Child& child, Node& window) {
  // The circle is looked up together with the 有 before it, because 圆形 alone is also found in 半圆形
  // and would match a question about the half circle.
  static const std::map<std::string, std::string> called = {{"sanjiaoxing", "三角形"},   {"banyuan", "半圆形"},
                                                            {"linxing", "菱形"},         {"yuanxing", "有圆形"},
                                                            {"zhengfangxing", "正方形"}, {"shanxing", "扇形"}};
  return std::ranges::any_of(window.child("shapes").children(),
                             [&](Node* shape) { return shape->active() && child.reads(called.at(shape->name())); });
}

PLAYER(T6L5) {
  child.pickAny([&](Node& window) { return showsWhatIsAsked(child, window); });
}

TEST(T6L5, HasOneWindowToFindAndThenTwoButInABattleAlwaysOne) {
  for (const int pkIndex : {0, 3}) {
    GamePlayer play("T6L5", {.pkIndex = pkIndex, .seed = 5});
    Child child(play);
    // One window in the first round, then two rounds that count down from two to one; a battle has
    // a single window and is over.
    for (const int left : pkIndex ? std::vector{1} : std::vector{1, 2, 1, 2, 1}) {
      EXPECT_EQ(
          std::ranges::count_if(child.choices(), [&](Ref<Node> window) { return showsWhatIsAsked(child, *window); }),
          left);
      child.answer(true);
    }
    EXPECT_TRUE(play.until(6, [&] { return play.over(); }));
  }
}

}  // namespace app
