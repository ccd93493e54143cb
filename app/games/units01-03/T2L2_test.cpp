#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Compares the question with the names on the cards.
struct Reader : GamePlayer {
  using GamePlayer::GamePlayer;

  std::vector<std::string> cards(bool wanted) {
    const std::string question = game->node("question/Text").get<Text>().text;
    std::vector<std::string> found;
    for (int i = 1; i <= 4; ++i) {
      const Ref<Node> card = see("Button_" + std::to_string(i));
      if (card && (question.find(card->child("Image_" + std::to_string(i) + "/Text").get<Text>().text) !=
                   std::string::npos) == wanted)
        found.push_back(card->name());
    }
    return found;
  }
  bool asked() {
    return until(8, [&] { return see("Button_4") && see("Button_4")->get<Button>().usable(); });
  }
};

TEST(T2L2, IsPlayedToItsEnd) {
  Reader play("T2L2");
  for (int round = 1; round <= 3; ++round) {
    ASSERT_TRUE(play.asked()) << play.screen();
    play.run(0.6);  // the cards have popped up
    const std::vector<std::string> wanted = play.cards(true), others = play.cards(false);
    ASSERT_EQ(wanted.size(), round == 1 ? 1 : 2);
    play.tap(others[0]), play.tap(others[0]);  // each time wrong
    EXPECT_EQ(play.game->errorCount, 2 * round);
    for (const std::string& card : wanted) {
      EXPECT_EQ(play.game->currectCount, round - 1);  // counted when all are found
      play.tap(card), play.run(0.2);
      EXPECT_TRUE(play.see(card + "/dui"));
      play.tap(card);  // does nothing any more
    }
    EXPECT_EQ(play.game->currectCount, round);
    play.run(0.5);
  }
  ASSERT_TRUE(play.until(8, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.scores[0].errorCount, 6);
}

TEST(T2L2, IsOneRoundInABattle) {
  for (const bool isRight : {true, false}) {
    Reader play("T2L2", {.pkIndex = 2});
    ASSERT_TRUE(play.asked());
    play.run(0.6);
    for (const std::string& card : play.cards(isRight)) play.tap(card), play.run(0.1);
    ASSERT_TRUE(play.until(8, [&] { return play.over(); }));
    EXPECT_EQ(play.battle.front(), isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose);
  }
}

}  // namespace app
