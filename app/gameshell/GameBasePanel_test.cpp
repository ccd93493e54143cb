#include "app/gameshell/GameBasePanel.h"

#include "app/gameshell/GamePlayer.h"
#include "app/ui/UIEventManager.h"

namespace app {

// Tap "right" three times; "wrong" counts, too. In a battle one right answer is the whole game.
class GameOfTaps : public GameBasePanel {
 public:
  void start() override {
    GameBasePanel::start();
    UIEventManager::AddOnClickHandler(node("right"), [this] { Answer(++currectCount, true); });
    UIEventManager::AddOnClickHandler(node("wrong"), [this] { Answer(++errorCount, false); });
  }
  void update() override { timerCount += float(Time::delta); }

 private:
  void Answer(int count, bool isRight) {
    if (IsPk()) PkOver(isRight);
    else if (isRight && count >= 3) GameOverSendScore(), GameOverSendScore();
  }
};

static Node* gameOfTaps() {
  Node* game = new Node("GameOfTaps");
  game->add<GameOfTaps>();
  for (const char* name : {"right", "wrong"}) {
    Node& button = game->add(name);
    button.size = {100, 100}, button.position.x = name[0] == 'r' ? 100.f : -100.f;
    button.solid = true;
  }
  return game;
}

TEST(Game, ReportsItsEndOnce) {
  GamePlayer play(gameOfTaps(), 3, 2);
  play.run(10);
  for (const char* what : {"wrong", "right", "right", "right", "right"}) play.tap(what), play.run(0.2);
  ASSERT_TRUE(play.until(1, [&] { return play.over(); })) << play.screen();
  play.run(2);
  ASSERT_EQ(play.scores.size(), 1u);
  EXPECT_EQ(play.scores[0].correctCount, 4);
  EXPECT_EQ(play.scores[0].errorCount, 1);
  EXPECT_EQ(play.scores[0].time, 11);
}

TEST(Game, IsOneRoundInABattle) {
  GamePlayer play(gameOfTaps(), 3, 2, {.pkIndex = 5});
  play.run(1);
  EXPECT_EQ(play.game->GetSubjectIndex(), 5);
  EXPECT_EQ(play.game->GetSubjectIndex(3), 3);
  play.tap("wrong"), play.run(0.2), play.tap("right"), play.run(2);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
  EXPECT_TRUE(play.scores.empty());
}

}  // namespace app
