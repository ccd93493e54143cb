// What the frames do about voices, hints, guides and the child's time, whatever the game.
#include "app/core/Voices.h"
#include "app/gameshell/BareGame_test.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/StageGame.h"

namespace app {
namespace {

struct Talker : BareGame<StageGame> {
  using StageGame::Ask, StageGame::pace, StageGame::remoteWords, StageGame::right, StageGame::Say,
      StageGame::tipMaxTime;
  Routine StartGame(int) override {
    SetChoices({yes, no});
    co_return;
  }
  Routine OnChoiceGame(Ref<Node>) override { co_return; }
};

struct Layers : BareGame<LHGameBasePanel> {
  void wake() override {
    BareGame::wake();
    guide = node().add("guide").add<GameGuide>();
    levelLabel = node().add("levelLabel");
    levelLabel->add("Text").add<Text>();
  }
  Routine SetLevelData() override {
    SetChoices({yes, no});
    co_await Choose();
  }
};

TEST(LessonQuestion, OneVoiceFollowsTheOther) {
  const char *question = "voiceselectage", *remark = "soundpk", *praise = "soundcurrect1", *comfort = "sounderror1";
  const struct {
    std::vector<const char*> wanted;
    std::vector<std::string> heard;
  } cases[] = {{{remark, question}, {remark, question}},
               {{praise, remark}, {praise, remark}},
               {{comfort, question}, {comfort, question}},
               {{question, praise}, {praise}},
               {{question, comfort}, {question}}};
  for (const auto& [wanted, heard] : cases) {
    BarePlayer<Talker> play(1);
    play.run(5);
    play.sounds.clear();
    for (const char* clip : wanted) {
      if (clip == question) play.rules().Ask("几岁？", clip);
      else play.rules().Say(clip);
    }
    EXPECT_FALSE(play.until(8, [] { return Voices::Speaking().size() > 1; }));
    EXPECT_EQ(play.sounds, heard);
  }
}

TEST(LessonQuestion, SpeaksOfKeysOnlyToAChildWithARemote) {
  const char *question = "voiceselectage", *forRemote = "voiceselectageByRemote";
  BarePlayer<Talker> play(1);
  Sound::add(forRemote, Sound::file("soundpk"));
  Value words = Value::list();
  words.add("点一点！");
  words.add("按确定键！");
  play.rules().remoteWords = Value::map();
  play.rules().remoteWords.add(question, words);
  play.run(5);
  play.tapAt({0, 0});
  play.rules().Ask("点一点！", question);
  play.run(0.5);
  EXPECT_TRUE(play.see("点一点！") && play.heard(question) && !play.heard("voiceselectagebyremote"));
  play.press(Key::Right);
  play.run(0.5);
  play.press(Key::Up);  // the child asks again
  EXPECT_TRUE(play.until(8, [&] { return play.heard("voiceselectagebyremote"); }));
  EXPECT_TRUE(play.see("按确定键！"));
  Sound::remove(forRemote);
}

TEST(LessonQuestion, TitleAndPrologueCostTheChildNoTime) {
  BarePlayer<Talker> play(1);
  play.rules().pace.prologue = 11;
  play.run(4 + 11 + 1);
  EXPECT_NEAR(play.game->timerCount, 1, 0.1);
  play.run(1);
  EXPECT_NEAR(play.game->timerCount, 2, 0.1) << "what it listens to counts";
}

TEST(LessonQuestion, InABattleAHintComesAfterTheGamesOwnTimeOrAfterTenSeconds) {
  for (const auto& [ownTime, comesAfter] : {std::pair{HUGE_VAL, 10.}, {15., 15.}}) {
    BarePlayer<Talker> play(1, {.pkIndex = 1});
    play.rules().tipMaxTime = ownTime;
    play.rules().right = play.rules().yes;
    ASSERT_TRUE(play.until(10, [&] { return play.rules().canChoice; }));
    play.run(comesAfter - 1);
    EXPECT_FALSE(play.heard("soundtips"));
    play.run(2);
    EXPECT_TRUE(play.heard("soundtips"));
  }
}

TEST(LessonQuestion, AGameMayForbidHints) {
  for (const bool allows : {true, false}) {
    BarePlayer<Talker> play(1);
    play.rules().tipMaxTime = 1;
    play.rules().isTips(allows);
    play.run(6);
    EXPECT_EQ(play.heard("soundtips"), allows);
  }
}

TEST(LessonQuestion, TenLayersWithoutAGuideAreIntroducedAndCanBeLeft) {
  BarePlayer<Layers> play(1);
  play.run(5);
  EXPECT_TRUE(play.heard("PrimaryIntroduceT1L1"));
  EXPECT_FALSE(play.game->IsGuiding || play.game->backSkipsGuide);
}

}  // namespace
}  // namespace app
