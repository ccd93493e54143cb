#include "app/gameshell/Child.h"

namespace app {

static int numberOn(const Node& thing) { return std::stoi(Child::text(thing)); }
static int tooMuch(Child& child) {
  int sum = 0;
  for (const Ref<Node>& box : child.choices()) sum += numberOn(*box);
  return sum - numberOn(child.node("display"));
}

PLAYER(T14L4) {
  const int extra = tooMuch(child);
  child.pickAny([=](Node& box) { return numberOn(box) == extra; });
}

TEST(T14L4, LoadsThreeFourAndFiveBoxesOfWhichOneIsTooMuch) {
  for (int stage = 1; stage <= 3; ++stage) {
    for (uint64_t seed = 1; seed <= 4; ++seed) {
      GamePlayer play("T14L4", {.pkIndex = stage, .seed = seed});
      Child child(play);
      const int extra = tooMuch(child), sum = numberOn(child.node("display"));
      const Child::Nodes boxes = child.open();
      EXPECT_EQ(boxes.size(), stage + 2);
      EXPECT_TRUE(stage == 1 ? sum == 10 : sum >= 12 && sum <= 15) << sum;
      EXPECT_TRUE(child.reads(std::to_string(sum)));
      EXPECT_TRUE(std::ranges::all_of(boxes, [](Ref<Node> box) { return numberOn(*box) >= 1; }));
      EXPECT_TRUE(std::ranges::any_of(boxes, [=](Ref<Node> box) { return numberOn(*box) == extra; }));
    }
  }
}

TEST(T14L4, AfterAMissTheSignalShowsWhatIsLeft) {
  GamePlayer play("T14L4");
  Child child(play);
  const int extra = tooMuch(child), sum = numberOn(child.node("display"));
  for (const Ref<Node>& box : child.open()) {
    if (numberOn(*box) == extra) continue;
    const int left = sum + extra - numberOn(*box);
    play.tap(*box);
    EXPECT_TRUE(play.until(9, [&] { return numberOn(child.node("display")) == left; }));
    EXPECT_TRUE(play.until(3, [&] { return numberOn(child.node("display")) == sum; }));
    return;
  }
}

}  // namespace app
