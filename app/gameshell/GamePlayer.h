// Plays a mini-game in a test, as a child does, on virtual time:
//
//   GamePlayer play("T1L2", {.pkIndex = 2});
//   play.run(4);
//   play.tap("Button_3");
//   ASSERT_TRUE(play.until(60, [&] { return play.over(); })) << play.screen();
//   EXPECT_EQ(play.game->currectCount, 3);
//   EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
//
// At its end the test fails when anything threw, or was looked up and not there.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "app/gameshell/GameBasePanel.h"
#include "engine/bundle.h"
#include "engine/files.h"
#include "engine/player.h"

namespace app {

struct GameStage {  // a world with the parts of the app that games use, in the shape of WINDOW=1024x768 if that is set
  explicit GameStage(uint64_t seed);
  ~GameStage();
  World world;

 private:
  void fitToWindow();
  std::shared_ptr<Bundle> common;  // pictures that all scenes share
  std::string folder = Files::temporaryPath("game_test");
  Handler<GameBasePanel&, const QEMBOStageScoreInfo&> lessonWon, lessonOver;  // as they were before
  Handler<PkResultTypeEnum> answered;
};

struct GameHow {
  int pkIndex = 0;  // the round of a battle; 0: a lesson
  uint64_t seed = 1;
  bool isFree = false, onlyScore = false;
  bool remind = true;    // hints while the child thinks
  bool listens = false;  // true: the child hears out what to do before it acts
};

class GamePlayer : public GameStage, public Player {
 public:
  explicit GamePlayer(const std::string& name, GameHow how = {});  // from its bundle: "T1L2"
  GamePlayer(Node* scene, int unit, int level, GameHow how = {});
  ~GamePlayer();

  Ref<GameBasePanel> game;
  bool over() const { return !scores.empty() || !battle.empty(); }
  std::vector<QEMBOStageScoreInfo> scores;  // what the game reported; one at most, if it is right
  std::vector<PkResultTypeEnum> battle;     // the same in a battle

  double longest = 1800;  // seconds; a test that plays on after that hangs

  std::vector<std::string> sounds;  // all that were played, in small letters, in this order
  bool heard(const std::string& clip) const;
  static void openEmptyPage();   // for a game or its pop-ups to lie on
  std::string problems() const;  // what went wrong so far, a line each

 private:
  void begin(Node* scene, GameHow how);
  void endListening();
  bool holdsKey = false;
  int unit = 0, level = 0;
  std::vector<std::string> playing;
};

}  // namespace app
