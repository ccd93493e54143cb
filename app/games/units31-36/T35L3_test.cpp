/*
 * Plays the picture riddle by finding the rule of the unfinished row, and checks the hint and the
 * picture lists. completesTheRow judges a card from what is on show and from the lists of known
 * rows. The player uses it to choose, and the hint test uses it to tell which card should stir.
 */
#include "app/gameshell/Child.h"
#include "engine/anim.h"

namespace app {

// The child knows each row by the two pictures that it begins with, or goes on turning as they do.
static bool completesTheRow(Child& child, Node& card) {
  const Node &first = child.node("Question/7"), &second = child.node("Question/8"), &offered = card.child("picture");
  // The same picture twice means that turning is the rule: after 0 and 90 degrees the card must
  // stand at 180.
  if (Child::picture(first) == Child::picture(second))
    return offered.rotation.z - second.rotation.z == second.rotation.z - first.rotation.z;
  const std::vector row = {Child::picture(first), Child::picture(second), Child::picture(offered)};
  for (const char* list : {"level1SpriteList", "level2SpriteList"}) {
    const std::vector<std::string> known = child.pictures(list);
    // A row takes five entries, of which the first three are the row itself, so matches count at
    // multiples of five alone.
    for (size_t i = 0; i < known.size(); i += 5)
      if (std::equal(row.begin(), row.end(), known.begin() + long(i))) return true;
  }
  return false;
}

PLAYER(T35L3) {
  child.pick([&](Node& card) { return completesTheRow(child, card); });
}

TEST(T35L3, EachRowOffersThreeDifferentPictures) {
  GamePlayer play("T35L3");
  Child child(play);
  for (const char* list : {"level1SpriteList", "level2SpriteList"}) {
    const std::vector<std::string> all = child.pictures(list);
    ASSERT_EQ(all.size(), 45u);
    // Entry 2 is the right picture and entries 3 and 4 the wrong ones; two alike would make the
    // choice ambiguous.
    for (size_t i = 0; i < all.size(); i += 5)
      EXPECT_EQ((std::set{all[i + 2], all[i + 3], all[i + 4]}).size(), 3u) << i;
  }
}

TEST(T35L3, TheAnswerStirsInSilenceForAChildWhoHesitates) {
  GamePlayer play("T35L3");
  Child child(play);
  const Child::Nodes cards = child.choices();
  child.wait(41);
  for (const Ref<Node>& card : cards) EXPECT_EQ(card->anim().current() == "daantixing", completesTheRow(child, *card));
  EXPECT_FALSE(play.heard("soundtips"));
}

TEST(T35L3, InABattleTheHintThatWasPaidForTakesNoLessTime) {
  GamePlayer play("T35L3", {.pkIndex = 1});
  PkQuestionMgr::Instance()->isNeedTips = true;
  Child(play).choices();
  for (const bool isDue : {false, true}) {
    // The first pass looks after 38 seconds and expects neither sound nor finger; the second adds
    // 3 and expects both at 41.
    play.run(isDue ? 3 : 38);
    EXPECT_EQ(play.heard("soundtips") && play.see("Finger"), isDue);
  }
}

}  // namespace app
