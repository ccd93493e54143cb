/*
 * Answers the row of pictures from the level's own list, read through its fields, and checks two
 * rules: an ordered list does not wrap, and a miss does not restart the wait for the hint. The
 * player finds each shown picture's place in that list, then either continues the sequence or
 * accepts any member of the kind.
 */
#include "app/gameshell/Child.h"

namespace app {

// A child knows the order of these pictures, or what is of their kind; it goes on as the row does.
PLAYER(T31L3) {
  child.pick([&](Node& cart) {
    Node& level = *child.node("levelParent").children().back();
    Value known;
    getField(*level.components().front(), "qSpList", known);
    const int count = int(known.size());
    const auto placeOf = [&](const Node& shown) {
      for (int place = 0; place < count; ++place)
        if (known[size_t(place)].text() == child.picture(shown)) return place;
      return -1;
    };
    // Three carts mean a question of kind, where belonging to the list is enough.
    if (level.child("Answer").children().size() == 3) return placeOf(cart) >= 0;
    const std::vector<Node*>& row = level.child("Question").children();
    // Goes on by the last step seen. Of 6 pictures, places 4 and 5 give (10 - 4 + 6) % 6 = 0;
    // backwards, 1 and 0 give 5.
    return placeOf(cart) == (2 * placeOf(*row[2]) - placeOf(*row[1]) + count) % count;
  });
}

TEST(T31L3, WhatGrowsNeverWrapsAround) {
  for (uint64_t seed = 1; seed <= 12; ++seed) {
    GamePlayer play("T31L3", {.pkIndex = 2, .seed = seed});
    play.run(4.2);
    Node& level = *play.game->node("levelParent").children().back();
    Value list;
    getField(*level.components().front(), "qSpList", list);
    const std::string third = Child::picture(level.child("Question/caseSpine3"));
    const std::string second = Child::picture(level.child("Question/caseSpine2"));
    // A run of three with its answer still inside the list can have an end picture first or as the
    // answer, but not second or third.
    for (const size_t end : {0, 5}) EXPECT_TRUE(list[end].text() != second && list[end].text() != third);
  }
}

TEST(T31L3, HintsAfterThirtySecondsWhateverWasMissed) {
  GamePlayer play("T31L3");
  Child child(play);
  child.choices();
  play.run(20);
  // If the miss restarted the wait, the hint would come near 50 seconds instead of 30.
  child.answer(false);
  play.run(8);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(1.5);
  EXPECT_TRUE(play.heard("soundtips"));
  child.answer(true);
  EXPECT_TRUE(play.until(5, [&] { return play.see("Kuanggong") && !play.see("Xiaoxing"); }));
}

}  // namespace app
