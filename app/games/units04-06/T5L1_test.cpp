/*
 * Tidies the rooms by a table from each thing to a word of its question. The tests play the room
 * with the clothes, where two answers are right at once, and check the hint and the second look
 * after misses.
 */
#include "app/gameshell/Child.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T5L1) {
  static const std::map<std::string, std::string> belongs = {
      {"baozhen_spine", "沙发"}, {"huapen_spine", "窗台"},  {"shu_spine", "书架"},    {"yaokongqi_spine", "电视"},
      {"zuqiu_spine", "球筐"},   {"kuzi_spine", "抽屉"},    {"Txue_spine", "抽屉"},   {"beizi_spine", "床上"},
      {"zhentou_spine", "床头"}, {"wan_spine", "碗架"},     {"daocha_spine", "勺子"}, {"maojin_spine", "挂钩"},
      {"diezi_spine", "盘子架"}, {"kuaizi_spine", "筷子筒"}};
  // Several things may be right, as both clothes belong to the same word.
  child.pickAny([&](Node& thing) { return child.reads(belongs.at(thing.children().back()->name())); });
}

TEST(T5L1, TakesTheClothesInEitherOrderAndThenClosesTheDrawer) {
  for (const auto& clothes : {std::array{"Txue_spine", "kuzi_spine"}, std::array{"kuzi_spine", "Txue_spine"}}) {
    GamePlayer play("T5L1", {.pkIndex = 2});
    Child child(play);
    for (const char* name : clothes) {
      child.choices();
      child.press(*child.node("woshi/things").child(name).parent());
    }
    // Five things less two clothes. The second that follows covers the half second in which the
    // drawer shuts and the copies disappear with it.
    EXPECT_EQ(child.choices().size(), 3);
    play.run(1);
    EXPECT_EQ(play.game->errorCount, 0);
    EXPECT_TRUE(child.reads("球筐"));
    EXPECT_FALSE(play.see("Txue_spine(Clone)") || play.see("kuzi_spine(Clone)"));
  }
}

TEST(T5L1, AHintThatWasPaidForPointsAtTheClothesThatAreLeft) {
  GamePlayer play("T5L1", {.pkIndex = 2});
  Child child(play);
  child.choices();
  // Takes the garment that is second in the list, so the hint has to point at the first one.
  child.press(*child.node("woshi/things").child("kuzi_spine").parent());
  Copycat copycat(play);
  ASSERT_TRUE(copycat.waitForHand(30));
  copycat.doAsItPoints();
  play.run(4);
  EXPECT_TRUE(child.reads("球筐"));
}

TEST(T5L1, AfterEachSecondMissTheThingIsSeenInItsPlaceAgain) {
  GamePlayer play("T5L1");
  Child child(play);
  for (const bool isSecond : {false, true}) {
    child.answer(false);
    play.run(1);
    EXPECT_EQ(bool(play.see("shu_spine(Clone)")), isSecond);
  }
  // With the second before it this makes 3 seconds, longer than the 2 for which the thing is
  // shown.
  play.run(2);
  EXPECT_FALSE(play.see("shu_spine(Clone)"));
}

}  // namespace app
