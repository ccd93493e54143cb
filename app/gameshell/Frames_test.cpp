// What holds in every frame, whatever game stands on it.
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/BareGame_test.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/QuestionGame.h"
#include "app/gameshell/RoundGame.h"
#include "app/gameshell/StageGame.h"

namespace app {
namespace {

template <class Frame> struct Counted : BareGame<Frame> {
  int setUp = 0;
  void Deal() {
    ++setUp;
    this->right = this->yes;
    this->SetChoices({this->yes, this->no});
  }
};
struct OnRounds : Counted<RoundGame> {
  Routine OnStart(int) override {
    Deal();
    co_await ChooseRight(yes);
  }
};
struct OnStages : Counted<StageGame> {
  Routine StartGame(int) override { co_return Deal(); }
  Routine OnChoiceGame(Ref<Node> card) override { co_return Decide(card == yes); }
};
struct OnQuestions : Counted<QuestionGame> {
  Routine ShowSubject(int) override { co_return Deal(); }
  Routine ShowAnswer(Ref<Node>, bool) override { co_await seconds(1); }
};
struct OnLevels : Counted<ZupGameBasePanel> {
  Routine RefreshGame() override {
    Deal();
    co_await ChooseRight();
    Correct();
    Correct();
  }
};
struct OnAction : Counted<ActionGame> {
  using ActionGame::asked, ActionGame::NextQuestion;
  int steps = 0;
  OnAction() { roundCount = 5; }
  Routine Prologue() override {
    for (const Ref<Node>& card : {yes, no}) {
      card->solid = true;
      card->add<Touch>().click.add([=, this] { Decide(card == yes); });
    }
    co_return;
  }
  Routine StartGame(int) override {
    ++setUp;
    right = yes;
    co_return;
  }
  void GameUpdate() override { ++steps; }
};
struct ActsOnLevels : BareGame<ZupGameBasePanel> {
  using LevelGame::Correct, LevelGame::Error, LevelGame::gameType;
  Routine RefreshGame() override { return Act(); }
};
struct TheLastIsRight : BareGame<RoundGame> {
  Routine OnStart(int) override {
    SetChoices({yes, no});
    co_await ChooseRight(no);
  }
};
struct Waits : OnStages {
  Waits() { waitsForHost = true; }
};

using Verdicts = std::vector<std::pair<int, bool>>;
template <class Game> struct EveryFrame : testing::Test {};
using Frames = testing::Types<OnRounds, OnStages, OnQuestions, OnLevels, OnAction>;
TYPED_TEST_SUITE(EveryFrame, Frames);

void answer(GamePlayer& play, std::initializer_list<const char*> cards) {
  for (const char* card : cards) {
    play.tap(card);
    play.run(0.6);
  }
  play.run(6);
}

}  // namespace

TYPED_TEST(EveryFrame, PassesAndFailsALayerOnce) {
  BarePlayer<TypeParam> play(401);
  play.game->OnInit();
  play.run(7);
  answer(play, {"no", "yes", "no"});
  play.game->OnGameLayerChange(12);
  play.run(1);
  EXPECT_TRUE(Sound::playing("BGMGame1") || Sound::playing("BGMGame2"));
  answer(play, {"yes", "no", "yes"});
  EXPECT_EQ(play.layers, (Verdicts{{1, false}, {10, true}}));
  EXPECT_EQ(play.rules().setUp, 2);
}

TYPED_TEST(EveryFrame, StartsOnceTheLayerThatWasNamedBeforeOrDuringTheTitle) {
  for (const double moment : {0., 2.}) {
    BarePlayer<TypeParam> play(401);
    play.run(moment);
    play.game->OnGameLayerChange(4);
    play.run(7);
    answer(play, {"yes"});
    EXPECT_EQ(play.layers, (Verdicts{{4, true}}));
    EXPECT_EQ(play.rules().setUp, 1);
  }
}

TYPED_TEST(EveryFrame, ForgetsALayerThatIsChangedAsAPauseEnds) {
  BarePlayer<TypeParam> play(401);
  play.run(7);
  play.tap("no");
  play.run(0.3);
  play.game->SetPause(true);
  play.run(0.5);
  play.game->SetPause(false);
  play.game->OnGameLayerChange(2);
  play.run(0.1);
  EXPECT_FALSE(play.see("cuo"));
  play.run(5);
  answer(play, {"yes"});
  EXPECT_EQ(play.layers, (Verdicts{{2, true}}));
}

TYPED_TEST(EveryFrame, TellsABattleOneResult) {
  BarePlayer<TypeParam> play(1, {.pkIndex = 2});
  PkQuestionMgr::answered = [&](PkResultTypeEnum result) {
    play.battle.push_back(result);
    PkQuestionMgr::Instance()->Ask(3);  // the next question is open while this game still stands
  };
  play.run(7);
  answer(play, {"no", "yes", "no", "yes"});
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

TEST(Frames, AChallengeMayWaitForItsHost) {
  BarePlayer<Waits> play(401);
  play.run(10);
  EXPECT_EQ(play.rules().setUp, 0);
  play.game->OnInit();
  play.run(5);
  EXPECT_EQ(play.rules().setUp, 1);
}

TEST(Frames, AHostThatNamesALayerLeadsRightIntoIt) {
  BarePlayer<Waits> play(401);
  play.run(1);
  play.game->OnGameLayerChange(3);
  play.run(0.5);
  EXPECT_EQ(play.rules().setUp, 1);
  EXPECT_EQ(play.game->subjectIndex, 3);
}

TEST(Frames, ByRemoteANewRoundBeginsOnItsFirstChoice) {
  BarePlayer<TheLastIsRight> play(1);
  play.run(7);
  play.press(Key::Right);
  EXPECT_EQ(Input::focus, play.see("no"));
  play.press(Key::Enter);
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(Input::focus, play.see("yes"));
}

TEST(Frames, ATimeOutEndsAStageThatWaitsForAChoice) {
  BarePlayer<OnStages> play(1);
  play.run(7);
  play.rules().Decide(false);
  play.rules().Decide(true);
  EXPECT_FALSE(play.tap("yes"));
  play.run(3);
  answer(play, {"yes"});
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(Frames, ActionStepsOnlyDuringPlayAndHasItsOwnNumberOfRounds) {
  BarePlayer<OnAction> play(1);
  play.run(3);
  EXPECT_EQ(play.rules().steps, 0);
  play.run(3);
  play.tap("no");
  const int steps = play.rules().steps;
  play.run(1);
  EXPECT_GT(steps, 0);
  EXPECT_EQ(play.rules().steps, steps);
  play.run(2);
  for (int round = 1; round <= 5; ++round) answer(play, {"yes"});
  ASSERT_TRUE(play.over());
  EXPECT_EQ(play.scores[0].correctCount, 5);
  EXPECT_EQ(play.scores[0].errorCount, 1);
}

TEST(Frames, WhoHasLostARoundTwiceActsInItAtASlowerTempo) {
  for (const int battleRound : {0, 1}) {
    BarePlayer<OnAction> play(1, {.pkIndex = battleRound});
    std::vector<double> tempos;
    for (const char* card : {"no", "no", "no", "no", "no", "yes", "no"}) {
      if (!play.until(10, [&] { return play.rules().IsControl(); })) break;
      play.run(1);
      tempos.push_back(Time::tempo);
      play.tap(card);
      EXPECT_EQ(Time::tempo, 1) << "what follows has its own";
    }
    const std::vector<double> inALesson = {1, 1, 0.75, 0.5, 0.5, 0.5, 1}, inABattle = {1};
    EXPECT_EQ(tempos, battleRound ? inABattle : inALesson);
  }
}

TEST(Frames, NothingComesAtAChildThatListensUnlessItActs) {
  const char* question = "voiceselectage";
  for (const bool acts : {false, true}) {
    BarePlayer<OnAction> play(1, {.listens = true});
    play.rules().asked = question;
    ASSERT_TRUE(play.until(10, [&] { return Sound::playing(question); }));
    play.run(1);
    EXPECT_EQ(play.rules().steps, 0);
    if (acts) play.press(Key::Right);
    EXPECT_EQ(play.rules().steps > 0, acts);
    EXPECT_TRUE(play.until(10, [&] { return play.rules().steps > 0; }));
    EXPECT_EQ(Sound::playing(question), acts);
  }
}

TEST(Frames, BattlesChallengesAndLaterRoundsBeginAtOnce) {
  const auto stepsAfterTheQuestion = [](int unit, int pkIndex, int round) {
    BarePlayer<OnAction> play(unit, {.pkIndex = pkIndex, .listens = true});
    play.rules().asked = "voiceselectage";
    play.until(10, [&] { return Sound::playing("voiceselectage"); });
    for (; round > 1; --round) {
      play.rules().Decide(true);
      play.run(2.5);
    }
    play.run(0.5);
    return play.rules().steps;
  };
  EXPECT_EQ(stepsAfterTheQuestion(1, 0, 1), 0);
  EXPECT_GT(stepsAfterTheQuestion(1, 0, 2), 0);
  EXPECT_GT(stepsAfterTheQuestion(1, 2, 1), 0);
  EXPECT_GT(stepsAfterTheQuestion(401, 0, 1), 0);
}

TEST(Frames, WhoLosesByLookingOnHearsOnceMoreWhatToDoBeforeAnythingComes) {
  for (const bool hasPressed : {false, true}) {
    BarePlayer<OnAction> play(1, {.listens = true});
    play.rules().asked = "voiceselectage";
    ASSERT_TRUE(play.until(20, [&] { return play.rules().steps > 0; }));
    if (hasPressed) play.press(Key::Right);
    play.rules().Decide(false);
    play.run(2.5);  // the next try has begun
    const int steps = play.rules().steps;
    play.run(0.5);
    EXPECT_EQ(play.rules().steps > steps, hasPressed);
  }
}

// Each says "yes", and the next question opens a while later.
TEST(Frames, APressThatComesTooEarlyCountsWhenItsQuestionOpens) {
  struct Slow : OnStages {
    Routine StartGame(int) override {
      Deal();
      co_await seconds(3);
    }
  };
  BarePlayer<Slow> play(1);
  play.run(5);
  for (const auto& [card, apart] : {std::pair("no", 0.4), {"yes", 0.1}, {"no", 0.1}}) {
    play.tapAt(Player::placeOf(*play.see(card)));
    play.run(apart);
  }
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
  play.run(3);
  EXPECT_EQ(play.game->currectCount, 1) << "the last one after a pause";
  play.tapAt(Player::placeOf(*play.see("no")));
  play.run(12);
  EXPECT_EQ(play.game->errorCount, 0) << "it was meant for the question before";
}

TEST(Frames, TheRemoteLeadsTheRingBeforeItShows) {
  struct Slow : TheLastIsRight {
    Routine OnStart(int) override {
      SetChoices({yes, no});
      co_await seconds(3);
      co_await ChooseRight(no);
    }
  };
  BarePlayer<Slow> play(1);
  ASSERT_TRUE(play.until(10, [&] { return !play.rules().choices.All().empty(); }));
  play.run(0.7);
  play.press(Key::Enter);
  play.run(0.7);
  play.press(Key::Right);
  play.run(0.4);
  play.press(Key::Enter);
  play.run(4);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0) << "nobody sees what an OK alone would press";
}

TEST(Frames, AnArrowCountsFromWhereTheChildHasSeenTheRing) {
  struct InARow : TheLastIsRight {
    Nodes row;
    Routine OnStart(int) override {
      for (const float x : {-300.f, 0.f, 300.f}) row.push_back(addSquare(*gameContent, "card", {x, 0}, 100));
      SetChoices(row);
      choices.keepsOrder = true;
      co_await Choose();
      chosen->interactable = false;  // the ring goes on by itself
      co_await seconds(1);
      co_await Choose();
    }
  };
  for (const auto& [wait, leadsTo] : {std::pair(0.1, 1u), {0.6, 2u}}) {
    BarePlayer<InARow> play(1);
    const auto opens = [&] { return play.rules().canChoice; };
    ASSERT_TRUE(play.until(10, opens));
    play.run(1);
    play.press(Key::Enter);
    ASSERT_TRUE(play.until(2, opens));
    play.run(wait);
    play.press(Key::Right);
    EXPECT_EQ(Input::focus, play.rules().row[leadsTo]) << wait;
  }
}

TEST(Frames, APressThatComesAsTheChoicesOpenWaitsForThoseBefore) {
  struct Ordered : BareGame<RoundGame> {
    std::string taken;
    Routine OnStart(int) override {
      SetChoices({yes, no});
      choices.keepsOrder = true;
      for (;; taken += chosen->name() + ' ') {
        co_await seconds(1);
        co_await Choose();
      }
    }
  };
  BarePlayer<Ordered> play(1);
  ASSERT_TRUE(play.until(10, [&] { return !play.rules().choices.All().empty(); }));
  play.run(0.6);
  play.tapAt(Player::placeOf(*play.see("yes")));
  Input::finger(1, true, Player::placeOf(*play.see("no")));
  ASSERT_TRUE(play.until(2, [&] { return play.rules().canChoice; }));
  Input::finger(1, false, Player::placeOf(*play.see("no")));
  play.run(3);
  EXPECT_EQ(play.rules().taken, "yes no ");
}

TEST(Frames, WhoTapsOnAndOnAnswersEachQuestionOnce) {
  for (const bool byRemote : {false, true}) {
    BarePlayer<OnStages> play(1);
    play.run(7);
    const auto touch = [&](const char* card, bool down) {
      if (byRemote) Input::key(Key::Enter, down);
      else Input::finger(1, down, Player::placeOf(*play.see(card)));
    };
    const auto tapFor = [&](const char* card, double seconds) {
      if (byRemote) play.press(card == std::string("no") ? Key::Right : Key::Left);
      for (const double end = Time::now + seconds; Time::now < end && !play.over();) {
        touch(card, true);
        play.run(byRemote ? 0.03 : 0.1);
        touch(card, false);
        play.run(byRemote ? 0.42 : 0.17);
      }
    };
    tapFor("no", 10);
    EXPECT_EQ(play.game->errorCount, 1) << byRemote;
    play.run(1);
    tapFor("yes", 20);
    EXPECT_EQ(play.game->currectCount, 3) << byRemote;
    EXPECT_EQ(play.game->errorCount, 1) << byRemote;
  }
}

struct OneAfterTheOther : BareGame<RoundGame> {
  Routine OnStart(int) override {
    SetChoices({yes, no});
    co_await ChooseRight(yes);
    co_await ChooseRight(no);
  }
};
TEST(Frames, WhoTapsOnAtWhatWasRightHasNotAnsweredAnew) {
  BarePlayer<OneAfterTheOther> play(1);
  play.run(7);
  for (const double apart : {0.2, 1., 0.}) {  // the third one is meant, and wrong
    play.tap("yes");
    play.run(apart);
  }
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(Frames, WhoStillTapsAsAQuestionComesIsHeardAfterAPause) {
  BarePlayer<OnStages> play(1);
  play.run(7);
  play.tap("yes");
  for (play.run(0.5); !play.rules().canChoice; play.run(0.1)) play.tapAt({});
  for (const int rights : {1, 2}) {
    play.tap(rights == 1 ? "no" : "yes");
    play.run(0.7);
    EXPECT_EQ(play.game->currectCount, rights);
    EXPECT_EQ(play.game->errorCount, 0);
  }
}

// A series, in which each answer is played out, as a battery flies to its place, or a card to its gap.
struct PlayedOut : BareGame<RoundGame> {
  int rights = 0;
  Routine OnStart(int) override {
    SetChoices({yes, no});
    while (true) {
      co_await Choose();
      rights += chosen == yes;
      if (chosen == yes) CountRight();
      else CountMiss();
      co_await seconds(1);
    }
  }
};

TEST(Frames, WhoTapsOnAtOneOfSeveralThingsAnswersOnce) {
  BarePlayer<PlayedOut> play(1);
  play.rules().choices.keepsOrder = true;
  play.run(7);
  for (const double end = Time::now + 6; Time::now < end; play.run(0.2)) play.tapAt(Player::placeOf(*play.see("yes")));
  EXPECT_EQ(play.rules().rights, 1);
}

// Meanwhile nobody can mean the next one.
TEST(Frames, APressBetweenTwoAnswersIsNeitherOfThem) {
  struct Case {
    int battleRound;
    bool keepsOrder;
    const char* card;
    double after;  // seconds
  };
  for (const auto& [battleRound, keepsOrder, card, after] :
       {Case{0, false, "no", 0.5}, {1, false, "no", 0.5}, {0, true, "yes", 0.8}, {1, true, "yes", 0.8}}) {
    BarePlayer<PlayedOut> play(1, {.pkIndex = battleRound});
    play.rules().choices.keepsOrder = keepsOrder;
    play.run(7);
    play.tap("yes");
    play.run(after);
    Input::finger(1, true, Player::placeOf(*play.see(card)));
    play.run(0.4);
    Input::finger(1, false, Player::placeOf(*play.see(card)));
    play.run(3);
    EXPECT_EQ(play.rules().rights, 1) << card << battleRound;
    EXPECT_EQ(play.game->errorCount, 0) << card << battleRound;
  }
}

TEST(Frames, AJoystickObeysWhoHasTappedOnAtIt) {
  BarePlayer<OnAction> play(1);
  Node& dish = addSquare(play.game->node("gameContent"), "dish", {});
  float pull = 0;
  OtherEx::Add<RoundContent>(dish)->onDirection = [&](Vec, float strength) { pull = strength; };
  while (!play.rules().IsControl()) {
    play.tapAt({});
    play.run(0.1);
  }
  Input::finger(1, true, {40, 0});
  play.run(0.1);
  EXPECT_GT(pull, 0);
}

TEST(Frames, NobodyHearsAPressOnWhatNobodyCanHaveSeen) {
  BarePlayer<OnAction> play(1);
  play.run(7);
  play.tap("yes");
  play.run(4);
  play.rules().NextQuestion();
  for (const int heard : {0, 1}) {
    play.tap("no");
    play.run(0.7);
    EXPECT_EQ(play.game->errorCount, heard);
  }
}

TEST(Frames, NorOnAThingThatHasOnlyJustComeIn) {
  BarePlayer<OneAfterTheOther> play(1);
  play.rules().no->setActive(false);
  play.run(7);
  play.rules().no->setActive(true);
  for (const int heard : {0, 1}) {
    play.run(0.3);
    play.tap("no");
    play.run(0.7);
    EXPECT_EQ(play.game->errorCount, heard);
  }
}

// As the same coin or the same arrow: three presses, of which two come while the first is played out.
TEST(Frames, TheSameThingCountsAgainWhereItMayBeMeantAgain) {
  struct Coins : BareGame<RoundGame> {
    int paid = 0;
    Routine OnStart(int) override {
      SetChoices({yes, no});
      for (choices.keepsOrder = true;; ++paid) {
        co_await Choose();
        co_await seconds(1);
      }
    }
  };
  struct Case {
    bool takesRepeats;
    double apart;  // seconds
    int paid;
  };
  for (const auto& [takesRepeats, apart, paid] :
       {Case{false, 0.35, 1}, {false, 0.45, 1}, {true, 0.35, 3}, {true, 0.2, 1}}) {
    BarePlayer<Coins> play(1);
    play.run(6);
    play.rules().choices.takesRepeats = takesRepeats;
    for (int press = 0; press < 3; ++press) {
      Input::finger(1, true, Player::placeOf(*play.see("yes")));
      play.run(0.1);
      Input::finger(1, false, Player::placeOf(*play.see("yes")));
      play.run(apart - 0.1);
    }
    play.run(5);
    EXPECT_EQ(play.rules().paid, paid) << apart;
  }
}

TEST(Frames, AMissMayLeaveTheInputOpen) {
  BarePlayer<ActsOnLevels> play(1);
  play.run(6);
  play.rules().Error();
  play.run(0.1);
  EXPECT_TRUE(play.rules().IsControl());
  play.rules().Correct();
  play.rules().Error();
  EXPECT_FALSE(play.rules().IsControl());
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(Frames, AHostSeesWhichLayerWasPlayedAndWhetherItWasPassed) {
  BarePlayer<ActsOnLevels> play(1);
  play.rules().gameType = GamePrimaryType::PassLevel;
  play.run(6);
  for (const auto& [isRight, layer] : {std::pair{true, 1}, {false, 2}, {true, 2}}) {
    if (isRight) play.rules().Correct();
    else play.rules().Error();
    play.run(6);
    EXPECT_EQ(play.game->subjectIndex, layer);
    EXPECT_EQ(play.game->isPass, isRight);
  }
}

}  // namespace app
