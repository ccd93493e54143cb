#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

using Foods = std::vector<std::string>;

static Foods foodsIn(Child& child, const std::string& slots) {
  Foods foods;
  for (const char* number : {"1", "2", "3"})
    if (const std::string food = shownIn(child.node(slots + number + "/food")); !food.empty()) foods.push_back(food);
  return foods;
}
static Node& buttonOf(Child& child, const std::string& food) {
  return child.node((food == "pisha" ? "pisa" : food) + "Button");
}

PLAYER(T13L4) {
  child.choices();
  Foods& order = child.memory<Foods>();
  if (const Foods seen = foodsIn(child, "duihuakuang1shiwu"); !seen.empty()) order = seen;
  const size_t laid = foodsIn(child, "panzishiwu").size();
  if (laid == order.size()) return child.press(child.node("gukeButton"));
  const std::string wanted = order[order.size() - 1 - laid];  // the last one first: their places do not matter
  const std::string other = wanted == "danta" ? "regou" : "danta";
  Node& dish = buttonOf(child, laid > 0 || child.rightly() ? wanted : other);
  const bool isMade = bool(dish.find("made"));
  if (laid == 1 && !isMade) bring(child, dish, child.node("panzi"));
  else child.press(dish);
}

TEST(T13L4, FillsTheLowestFreePlaceOfThePlate) {
  GamePlayer play("T13L4", {.pkIndex = 1});
  Child child(play);
  for (const char* control :
       {"keleButton", "gukeButton", "regouButton", "dantaButton", "shutiaoButton", "panzishiwu1", "hanbaoButton"}) {
    child.choices();
    child.press(child.node(control));
  }
  child.choices();
  EXPECT_EQ(foodsIn(child, "panzishiwu"), (Foods{"hanbao", "regou", "danta"}));
  EXPECT_TRUE(play.heard("PrimaryIntroduceT13L4ShiwuBugou"));
  EXPECT_TRUE(play.heard("PrimaryIntroduceT13L4Zhuangman"));
  EXPECT_FALSE(play.heard("T13L4YouzhaShutiao"));
}

TEST(T13L4, RepeatsTheStageWhenTimeRunsOutWhileAMachineWorks) {
  GamePlayer play("T13L4");
  Child child(play);
  child.choices();
  play.run(29);
  EXPECT_TRUE(foodsIn(child, "duihuakuang1shiwu").empty());
  child.press(child.node("keleButton"));
  play.run(3);
  EXPECT_TRUE(child.open().empty());
  EXPECT_EQ(foodsIn(child, "duihuakuang1shiwu").size(), 3) << "the order is not seen again";
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_FALSE(play.see("round1/done"));
  EXPECT_TRUE(foodsIn(child, "panzishiwu").empty());
}

TEST(T13L4, LetsASecondCustomerOrder) {
  GamePlayer play("T13L4", {.pkIndex = 1});
  Child child(play);
  child.choices();
  play.game->node().call("EnterNextKeren");
  play.run(2);
  EXPECT_EQ(foodsIn(child, "duihuakuang2shiwu").size(), 3);
  EXPECT_EQ(Child::shown(child.node("kerens")).size(), 2);
}

TEST(T13L4, TheSecondCustomerWaitsWhileTheFirstIsServedAndThenLosesPatience) {
  GamePlayer play("T13L4");
  Child child(play);
  child.choices();
  play.game->node().call("EnterSecondKeren");
  play.run(5);
  for (int press = 0; press < 4; ++press) child.answer(true);  // three foods, and the customer
  ASSERT_TRUE(play.until(3, [&] { return play.game->currectCount == 1; }));
  const float& used = child.node("duihuakuang2shijiantiao2").get<Picture>().filled;
  const float before = used;
  play.run(0.5);
  EXPECT_EQ(used, before);
  play.game->node().call("EnterNextKeren");
  play.run((1 - before) * 30 + 0.5);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_FALSE(play.see("duihuakuang2"));
}

}  // namespace app
