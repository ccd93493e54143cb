#include "app/games/units04-06/Pattern_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T4L3) {
  child.pick([&](Node& card) {
    const Node& gap = *child.see("xuxian")->parent();
    std::vector<std::string> row;
    size_t asked = 0;
    for (const Node* place : gap.parent()->children()) {
      if (place == &gap) asked = row.size();
      row.push_back(child.picture(*place));
    }
    return child.picture(*card.children().back()) == patternAt(row, asked);
  });
}

TEST(T4L3, WantsTheGapsInTurnAndOffersNoEmptyButton) {
  GamePlayer play("T4L3");
  Child child(play);
  child.answer(true);
  child.choices();
  child.press(child.node("Image_t2/cards/Button_3"));  // the purple one, which belongs in the second gap
  play.run(1.3);
  play.tap(child.node("Image_t2/cards/Button_1"));  // while it flies: this counts once that has burst
  play.run(2);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 2);
  child.answer(true);
  EXPECT_EQ(child.choices().size(), 2);
}

}  // namespace app
