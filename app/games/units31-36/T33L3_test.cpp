/*
 * Answers the guard by reading the page as a child would. The tests check that the months drawn
 * are whole and start in the right column, and that the guide holds the question back unless it is
 * skipped after its voice.
 */
#include "app/gameshell/Child.h"

namespace app {

static const char* const numerals[] = {"日", "一", "二", "三", "四", "五", "六"};

// It looks the answer up on the page, in the column below the weekday's name.
static std::string answerOnThePage(const Child& child) {
  for (const Node* day : child.node("week").children()) {
    const std::string name = Child::text(*day);
    std::vector<std::string> dates;
    // A date belongs to a weekday when its cell has the same x as the weekday's name.
    for (const Ref<Node>& cell : Child::shown(child.node("ban")))
      if (cell->position.x == day->position.x) dates.push_back(Child::text(*cell));
    // The list of weekday names serves as numerals too: index 4 is 四, for Thursday as for the
    // number four.
    if (child.reads("多少个周" + name)) return numerals[dates.size()];
    for (size_t i = 0; i < dates.size(); ++i) {
      if (Child::text(child.node("question")) == dates[i] + "号是周几?") return name;
      if (child.reads(std::string("第") + numerals[i + 1] + "个周" + name)) return dates[i];
    }
  }
  return "";
}

PLAYER(T33L3) {
  child.pick([&](Node& choice) { return choice.name() == "SkipBtn" || child.text(choice) == answerOnThePage(child); });
}

TEST(T33L3, EveryMonthThatFitsFivePageRowsComesWhole) {
  // January, May and October are left out, as they would need a sixth row; at() throws if one of
  // them comes up.
  const std::map<std::string, std::pair<size_t, int>> months = {// days, and the column of the first
                                                                {"2", {28, 1}}, {"3", {31, 1}},  {"4", {30, 4}},
                                                                {"6", {30, 2}}, {"7", {31, 4}},  {"8", {31, 0}},
                                                                {"9", {30, 3}}, {"11", {30, 1}}, {"12", {31, 3}}};
  for (uint64_t seed = 1; seed <= 12; ++seed) {
    GamePlayer play("T33L3", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    child.answer(true);
    const Child::Nodes cells = Child::shown(child.node("ban"));
    // Cells are 84 apart with the middle column at 0, so x = -252 gives column 0.
    const int column = int(cells.front()->position.x / 84) + 3;
    EXPECT_EQ(std::pair(cells.size(), column), months.at(Child::text(child.node("yue"))));
    play.run(3.2);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  }
}

TEST(T33L3, TheGuideHoldsTheQuestionBackUnlessItIsSkippedAfterItsVoice) {
  for (const bool skips : {false, true}) {
    GamePlayer play("T33L3");
    Child child(play);
    play.run(6);
    // The voice is still speaking at 6 s, so the button refuses the tap.
    EXPECT_FALSE(play.tap("SkipBtn"));
    if (skips) child.answer(true);
    child.waitUntil([&] { return child.reads("号是周几?"); });
    EXPECT_EQ(Time::now > 27.9, !skips);
    EXPECT_TRUE(Child::shown(child.node("Heng")).empty() && Child::shown(child.node("Shu")).empty());
  }
}

}  // namespace app
