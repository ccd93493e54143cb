// Plays the games that ask for one of two.
#pragma once
#include "app/gameshell/GamePlayer.h"

namespace app {

// Works out the right option from the words on the screen and the list of greater ones, not from
// the game's own `right`.
struct PairPlayer : GamePlayer {
  std::string askedForGreater;  // what the question then says
  std::vector<int> greaterOnes;

  PairPlayer(const char* game, std::string askedForGreater, std::vector<int> greaterOnes, GameHow how = {})
      : GamePlayer(game, how), askedForGreater(std::move(askedForGreater)), greaterOnes(std::move(greaterOnes)) {}

  // If option 1 is the greater and the lesser is asked for, the wanted one is 3 - 1 = 2, and the
  // unwanted one is 1.
  Ref<Node> option(int question, bool wanted) {  // once one can choose
    const Ref<Node> subject = game->node("subject_" + std::to_string(question));
    const bool open = until(25, [&] { return subject->child("option_1").get<Button>().usable(); });
    EXPECT_TRUE(open) << screen();
    const int greater = greaterOnes[size_t(question - 1)];
    const bool wantsGreater = bool(see(askedForGreater));
    return subject->child("option_" + std::to_string(wantsGreater == wanted ? greater : 3 - greater));
  }

  // Each question gets one miss and then one hit, so both counters must equal its number.
  void playToTheEnd() {
    for (int question = 1; question <= 3; ++question) {
      tap(*option(question, false));
      run(0.1);
      EXPECT_EQ(game->errorCount, question);
      const Ref<Node> right = option(question, true);
      EXPECT_TRUE(visible(*right));
      tap(*right);
      tap(*right);  // counts once
      run(0.1);
      EXPECT_EQ(game->currectCount, question);
    }
    EXPECT_TRUE(until(6, [&] { return over(); })) << screen();
  }
};

}  // namespace app
