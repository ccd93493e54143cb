// Every game that is built, played by the player that its own test announces (app/gameshell/Child.h).
//
// SHOTS=folder saves what the child sees: the hand, the first question, a miss, a right answer, the last question, the
// end, and a question with the remote's ring, and every layer of a challenge; WINDOW=1024x768 as on a tablet.
// SOUNDS=folder writes what is heard. SEED=7 deals other questions. PACE=1 VERBOSE=1 tells how long each game takes to
// draw.
#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/Voices.h"
#include "app/data/CacheManager.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/Hand_test.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/trial/EveryGame_test.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/sound.h"

namespace app {
namespace {
using namespace everyGame;

constexpr int layers = 10;

// Takes each picture once, but for the last question: that is whichever follows the latest right answer.
class Camera {
 public:
  Camera(World& world, std::string game) : world(world), game(std::move(game)) {}

  void beginLayer(int number) {
    layer = number;
    inputs = 0;
  }
  void beforeInput(bool byRemote, int progress) {
    constexpr std::array later = {5, 20, 60};  // inputs, of which some layers take few
    if (++inputs == 1 && layer) save("7-layer" + std::to_string(layer));
    if (layer && std::ranges::count(later, inputs)) save("8-layer" + std::to_string(layer) + "-later");
    if (byRemote) return once("6-remote");
    once("1-question");
    if (std::exchange(lastProgress, progress) != progress) save("4-last");
  }
  void eachFrame(GameBasePanel& played) {
    if (!played.isOverGame) pace.eachFrame(world);  // after that the robot waits for the service between its frames
    if (!folder) return;
    watch("2-miss", played.node().find("cuo"), "error");
    watch("3-right", played.node().find("dui"), "currect");
  }
  void once(const std::string& moment) {
    if (taken.insert(moment).second) save(moment);
  }

 private:
  void watch(const std::string& moment, Ref<Node> mark, std::string_view sound) {
    constexpr double untilPlain = 0.45;  // seconds in which a mark has popped up
    const auto tells = [&](const std::string& clip) { return Sound::original(clip).find(sound) != std::string::npos; };
    if ((mark && mark->running()) || std::ranges::any_of(Sound::playing(), tells)) since.emplace(moment, Time::now);
    if (since.contains(moment) && Time::now >= since[moment] + untilPlain && Time::scale > 0) once(moment);
  }
  void save(const std::string& moment) {
    if (!folder) return;
    std::filesystem::create_directories(folder);
    EXPECT_TRUE(Screen::save(world, std::string(folder) + "/" + game + "-" + moment + ".png"));
  }

  World& world;
  const std::string game;
  Pace pace{game};
  const char* const folder = getenv("SHOTS");
  std::set<std::string> taken;
  std::map<std::string, double> since;
  int lastProgress = 0, layer = 0, inputs = 0;
};

// One game from its opening on, with the child who plays it and an ear for voices that sound together.
class Sitting {
 public:
  Sitting(Player& player, World& world, Ref<GameBasePanel> game, const Ways& ways, Camera* camera = nullptr)
      : child(player, world, game), player(player), game(game), ways(ways), usualFrame(player.eachFrame) {
    child.isSmall = true;
    player.eachFrame = [=, this] {
      usualFrame();
      listen();
      if (camera && game) camera->eachFrame(*game);
      if (camera && game && game->isOverGame && game->running() && showsEnd) camera->once("5-end");
    };
    if (camera) child.beforeInput = [=, this] { camera->beforeInput(child.byRemote, game->currectCount); };
  }
  Sitting(GamePlayer& play, const Ways& ways, Camera* camera = nullptr)
      : Sitting(play, play.world, play.game, ways, camera) {}
  ~Sitting() { player.eachFrame = usualFrame; }

  bool isOver() const { return !game || game->isOverGame || (reported && reported()); }

  bool playFor(
      double seconds, const std::function<bool()>& done = [] { return false; }) {
    child.deadline = Time::realNow + seconds;
    child.stops = [this] { return isOver(); };
    while (!isOver() && !done() && Time::realNow < child.deadline) {
      if (game->GetPause()) goOn();
      else child.turn();
    }
    return isOver() || done();
  }
  void playToItsEnd() {
    if (playFor(ways.longest)) return;
    throw std::runtime_error("no end after " + std::to_string(int(ways.longest)) + " s, with " +
                             std::to_string(game->currectCount) + " right and " + std::to_string(game->errorCount) +
                             " wrong; on the screen:\n" + player.screen());
  }

  bool askToLeave() {  // false: the game has ended just then
    if (game->backSkipsGuide) player.until(60, [&] { return skipGuide(); });
    player.until(1, [&] { return isOver() || game->EnableQuitGame(); });
    if (isOver()) return false;
    player.press(Key::Escape);
    if (!player.until(1, [&] { return bool(player.see("要离开游戏吗")); })) {
      if (player.until(4, [&] { return isOver(); })) return false;  // it was booked, and its result due
      throw std::runtime_error("the back key shows no dialog; on the screen:\n" + player.screen());
    }
    player.run(0.3);
    return true;
  }
  void pause() {
    askToLeave();
    const float played = game->timerCount;
    const double now = Time::now;
    player.run(1);
    EXPECT_EQ(game->timerCount, played) << "a pause counts as play time";
    EXPECT_EQ(Time::now, now) << "the game goes on during a pause";
    goOn();
  }
  void press(const char* words) {
    if (!player.until(10, [&] { return bool(player.see(words)); }))
      throw std::runtime_error(std::string("no \"") + words + "\" on the screen:\n" + player.screen());
    Node* control = player.see(words).get();
    while (!control->has<Touch>()) control = control->parent();
    Child outside(player, child.world, game);
    outside.byRemote = child.byRemote;
    outside.press(*control);
  }

  Child child;
  std::function<bool()> reported;  // a battle's end, which the game does not keep
  bool showsEnd = true;

 private:
  bool skipGuide() {
    player.press(Key::Escape);
    player.run(0.5);
    return !game->backSkipsGuide;
  }
  void goOn() {  // after a pause, or the offer to stop
    player.run(0.5);
    press("继续玩");
    EXPECT_TRUE(player.until(1, [&] { return !game->GetPause() && Time::scale == 1; }));
    player.run(0.1);
  }
  void listen() {
    const std::vector<std::string> voices = Voices::Speaking();
    if (voices.size() > 1 && !std::exchange(heardTwo, true))
      ADD_FAILURE() << "two voices at once: " << voices[0] << " and " << voices[1];
    constexpr double longest = 7;  // seconds; of more a child of three has forgotten the beginning
    if (!voices.empty() && Sound::length(voices[0]) > longest && tooLong.insert(voices[0]).second)
      ADD_FAILURE() << voices[0] << " lasts " << Sound::length(voices[0]) << " s";
  }

  Player& player;
  Ref<GameBasePanel> game;
  const Ways ways;
  const std::function<void()> usualFrame;
  bool heardTwo = false;
  std::set<std::string> tooLong;
};

class GameTest : public testing::TestWithParam<std::string> {
 protected:
  void SetUp() override {
    const auto announced = AnnouncedPlayer::all().find(name);
    ASSERT_TRUE(announced != AnnouncedPlayer::all().end()) << "write PLAYER(" << name << ") in " << name << "_test.cpp";
    ways = announced->second.ways;
  }
  static void expectNothingLeft() {
    EXPECT_EQ(Time::scale, 1);
    EXPECT_TRUE(Input::arrowsMoveFocus && Input::enterClicks);
    for (const std::string& clip : Sound::playing()) EXPECT_TRUE(clip.starts_with("bgm")) << clip << " still sounds";
  }

  const std::string name = GetParam();
  Ways ways;
};

// In the app, with its service and a guest signed in.
class AppTest : public GameTest {
 protected:
  void SetUp() override {
    ASSERT_NO_FATAL_FAILURE(GameTest::SetUp());
    Sound::loadFolder(PathConfig::builtin + "/sound");
    if (const char* shape = getenv("WINDOW")) robot.line(std::string("window ") + shape);
    ASSERT_TRUE(robot.signIn()) << robot.why();
    const auto usual = UIManager::loadFromPackage;
    GamePlayer::openEmptyPage();  // to come back to
    robot.player().run(0.1);
    UIManager::loadFromPackage = usual;
  }
  static Ref<GameBasePanel> game() { return LoadingGamePanel::OpenGame(); }
  Ref<GameBasePanel> open(uint64_t withSeed) {
    EXPECT_TRUE(robot.line("game " + name)) << robot.why();
    const auto isThere = [&] {
      if (!game()) Random::seed(withSeed);  // however many frames the loading takes
      return bool(game());
    };
    if (!robot.player().until(20, isThere)) throw std::runtime_error("it does not open:\n" + robot.player().screen());
    return game();
  }
  void expectItIsGone() {
    EXPECT_TRUE(robot.line("wait 2.5")) << robot.why();  // fails for whatever was missing or logged as an error
    EXPECT_FALSE(game());
    expectNothingLeft();
  }

  service::Server service;
  Robot robot{service};
};

class GameLesson : public AppTest {
 protected:
  // By touch the child misses at first and after its first right answer; by remote only at first.
  void play(bool byRemote, Camera& camera) {
    SCOPED_TRACE(byRemote ? "by remote" : "by touch");
    const Ref<GameBasePanel> game = open(seed() + byRemote);
    Sitting sitting(robot.player(), robot.world(), game, ways, &camera);
    const auto misses = [&] { return !ways.misses ? 0 : byRemote || game->currectCount == 0 ? 1 : 2; };
    sitting.child.byRemote = byRemote;
    sitting.child.errs = [&] { return game->errorCount < misses(); };

    sitting.pause();  // in the title
    int turns = 0;
    sitting.playFor(ways.longest, [&] { return ++turns > 1 && !game->backSkipsGuide; });
    if (!sitting.isOver()) sitting.pause();
    sitting.playToItsEnd();
    const QEMBOStageScoreInfo* booked = QB::Cache->GetStageScore(ID::usrId, game->gameUnit, game->gameLevel);
    ASSERT_TRUE(booked);
    EXPECT_NEAR(booked->time, game->timerCount, 1.5) << "the time that was booked is not the time played";
    EXPECT_GE(game->errorCount, std::min(misses(), 1)) << "a wrong answer was not counted";
    EXPECT_TRUE(ways.stumbles || game->errorCount <= misses()) << game->errorCount << " answers were judged wrong";

    ASSERT_TRUE(robot.line("see btn_confirm 10")) << robot.why() << robot.player().screen();
    robot.player().run(1.2);
    sitting.press("btn_confirm");
    expectItIsGone();
  }
};

TEST_P(GameLesson, LeadsFromItsLoadingScreenToItsResult) {
  const Recording recording(name);
  Camera camera(robot.world(), name);
  ASSERT_NO_FATAL_FAILURE(play(false, camera));
  play(true, camera);
}

class GameBattle : public GameTest {
 protected:
  void play(bool wins) {
    SCOPED_TRACE(wins ? "to win" : "to lose");
    GamePlayer play(name, {.pkIndex = ways.battleRound, .seed = seed() + wins});
    Node& scene = play.game->node();  // as beside the ladder: smaller, and off the middle
    scene.scale = scene.scale * 0.78f;
    scene.position = {-122, -58};
    Sitting sitting(play, ways);
    sitting.child.byRemote = !wins;
    sitting.child.errs = [=] { return !wins; };
    sitting.reported = [&] { return play.over(); };
    sitting.playToItsEnd();
    play.run(4);
    EXPECT_EQ(play.battle, std::vector{wins ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
    EXPECT_TRUE(play.scores.empty());
  }
};

TEST_P(GameBattle, IsWonAndLost) {
  if (ways.battleRound > 0) play(true);
  if (ways.battleRound > 0 && ways.loses) play(false);
}

using GameChallenge = GameTest;

TEST_P(GameChallenge, HasTenLayersToFailAndToPass) {
  constexpr int mostTries = 5;  // of a child who may stumble
  GamePlayer play(name, {.seed = seed()});
  play.longest = 2 * layers * ways.longest;
  Camera camera(play.world, name);
  Sitting sitting(play, ways, &camera);
  std::vector<std::pair<int, bool>> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.emplace_back(info.index, info.isPass); };
  play.game->OnInit();
  for (int layer = 1; layer <= layers; ++layer) {
    for (const bool passes : {false, true}) {
      if (!passes && !ways.loses) continue;
      SCOPED_TRACE("layer " + std::to_string(layer) + (passes ? ", to pass" : ", to fail"));
      sitting.child.byRemote = layer % 3 == 2;
      sitting.child.errs = [=] { return !passes; };
      sitting.showsEnd = passes && layer == layers;
      const std::vector wanted = {std::pair(layer, passes)};
      for (int tries = ways.stumbles && passes ? mostTries : 1; tries > 0 && told != wanted; --tries) {
        told.clear();
        play.game->OnGameLayerChange(layer);
        camera.beginLayer(passes ? layer : 0);
        sitting.child.forget();
        sitting.playToItsEnd();
        play.run(0.5);
        ASSERT_EQ(told.size(), 1u);
      }
      ASSERT_EQ(std::exchange(told, {}), wanted);
    }
  }
}

// The tests below pass over games that need no hand; this one has to show it.
TEST(HelpingHand, ComesToAChildThatListens) {
  GamePlayer play("T1L3", {.listens = true});
  EXPECT_TRUE(Copycat(play).waitForHand(20));
}

using GameHand = GameTest;

// Before its first answer a child who cannot read does what the hand does. That is no mistake, and no answer either.
TEST_P(GameHand, ShowsTheGestureAlone) {
  constexpr double longestOpening = 40, untilJudged = 4;  // seconds
  constexpr Vec nowhere = {0, 2000};
  constexpr uint64_t deals = 20;
  const auto answers = [&](bool follows, uint64_t deal) {
    GamePlayer play(name, {.seed = seed() + deal, .remind = false, .listens = true});
    Copycat copycat(play);
    if (!copycat.waitForHand(longestOpening)) return std::pair(0, 0);
    const std::pair before = {play.game->currectCount, play.game->errorCount};
    const double began = Time::now;
    if (follows) copycat.watchAndDoTheSame();
    else Input::finger(0, true, nowhere);  // so that nothing waits for a child that listens
    play.frame();
    Input::finger(0, false, nowhere);
    play.run(began + 12 + untilJudged - Time::now);
    return std::pair(play.game->currectCount - before.first, play.game->errorCount - before.second);
  };
  const auto [right, wrong] = answers(true, 0);
  int rightByItself = 0, wrongByItself = 0;  // such as a ship that nobody steers: it crashes, but not on each deal
  for (uint64_t deal = 0; deal < deals && (right > rightByItself || wrong > wrongByItself); ++deal) {
    const auto [rightHere, wrongHere] = answers(false, deal);
    rightByItself = std::max(rightByItself, rightHere);
    wrongByItself = std::max(wrongByItself, wrongHere);
  }
  EXPECT_LE(wrong, wrongByItself) << "doing as the hand does is a mistake";
  EXPECT_LE(right, rightByItself) << "the hand gives the answer away";
}

// How far a place is from a control's edge, in canvas units.
float distanceTo(const Node& control, Vec place) {
  const Frame frame = control.frame();
  const Vec off = frame.in(place * (1 / World::unit)) - (Vec{0.5f, 0.5f} - control.pivot) * control.size;
  const Vec beyond = {std::max(0.f, std::abs(off.x) - control.size.x / 2),
                      std::max(0.f, std::abs(off.y) - control.size.y / 2)};
  return std::hypot(beyond.x * lengthOf(frame.x), beyond.y * lengthOf(frame.y)) * World::unit;
}

// It presses a key, or free ground that is no nearer to one choice than to another.
void expectNoFavour(const Child& child, Vec tip, Vec finger, const std::string& mayTake) {
  constexpr float hardlyNearer = 14, ofTheWay = 0.3f;  // the tip of a pressed hand moves by as much
  const Node* touched = Input::hit(tip);
  while (touched && !touched->has<Touch>()) touched = touched->parent();
  const Child::Nodes open = child.open();
  if (touched && std::ranges::count(open, Ref<Node>(const_cast<Node&>(*touched)))) {
    EXPECT_TRUE(!mayTake.empty() && touched->name().starts_with(mayTake)) << "it takes " << touched->name();
    return;
  }
  if (touched && Input::touchOf(*touched) && !Input::touchOf(*touched)->selectable()) return;  // a key
  if (open.size() < 2) return;
  const auto favour = [&](Vec place) {  // how plainly it is nearer to one choice than to any other, and to which
    std::vector<std::pair<float, std::string>> ways;
    for (const Ref<Node>& choice : open) ways.emplace_back(distanceTo(*choice, place), choice->name());
    std::ranges::sort(ways);
    const float nearer = ways[1].first - ways[0].first - ofTheWay * ways[0].first;
    return std::pair(nearer, ways[0].second + " over " + ways[1].second);
  };
  const auto [nearer, which] = std::min(favour(tip), favour(finger));
  EXPECT_LE(nearer, hardlyNearer) << "it favours " << which;
}

// A choice, or what it shows, in canvas units.
struct Covering {
  Vec middle, half;
  static Covering of(const Node& node) {
    const Frame frame = node.frame();
    const Vec half = node.size * Vec{lengthOf(frame.x), lengthOf(frame.y)} * (World::unit / 2);
    return {Child::placeOf(node), half};
  }
  // Of this area, so much lies under a hand there.
  float hiddenBy(Vec hand) const {
    constexpr float halfHand = 44;
    const auto along = [&](float Vec::*axis) {
      const float low = std::max(hand.*axis - halfHand, middle.*axis - half.*axis);
      const float high = std::min(hand.*axis + halfHand, middle.*axis + half.*axis);
      return std::max(0.f, high - low);
    };
    return along(&Vec::x) * along(&Vec::y) / std::max(1.f, 4 * half.x * half.y);
  }
};
bool isBetween(Vec tip, const Covering& one, const Covering& other, float Vec::*across, float Vec::*along) {
  constexpr float slack = 60;
  const Covering &first = one.middle.*across < other.middle.*across ? one : other, &last = &first == &one ? other : one;
  const auto isWithin = [&](const Covering& area) {
    return std::abs(tip.*along - area.middle.*along) < area.half.*along + slack;
  };
  return tip.*across > first.middle.*across && tip.*across < last.middle.*across && isWithin(first) && isWithin(last);
}

// The reasons for a place, in the order in which they count (app/gameshell/Placing.cpp).
void expectGoodPlace(const Child& child, const Copycat& hand) {
  std::vector<Covering> choices, pictures;
  for (const Ref<Node>& choice : child.open()) {
    choices.push_back(Covering::of(*choice));
    if (const Ref<Node> picture = choice->find("picture")) pictures.push_back(Covering::of(*picture));
  }
  if (choices.size() < 2) return;
  bool isBetweenTwo = false;
  for (const Covering& one : choices)
    for (const Covering& other : choices)
      isBetweenTwo = isBetweenTwo || (&one != &other && (isBetween(hand.tip(), one, other, &Vec::x, &Vec::y) ||
                                                         isBetween(hand.tip(), one, other, &Vec::y, &Vec::x)));
  EXPECT_TRUE(isBetweenTwo) << "HAND it lies beside all choices";
  for (const Covering& picture : pictures) EXPECT_LT(picture.hiddenBy(hand.middle()), 0.2) << "HAND it hides a picture";
  EXPECT_EQ(hand.angle(), 0) << "HAND it does not point up";
}

TEST_P(GameHand, IsWholeAndFavoursNoChoice) {
  constexpr double longestOpening = 40;  // seconds
  for (const int deal : {0, 1, 2}) {
    GamePlayer play(name, {.seed = seed() + uint64_t(deal), .remind = false, .listens = true});
    const Child child(play);
    Copycat copycat(play);
    if (!copycat.waitForHand(longestOpening)) return;
    bool wasDown = false, isWhole = true;
    copycat.watch([&](bool isDown) {
      if (isDown && !wasDown) expectNoFavour(child, copycat.tip(), copycat.finger(), ways.handTakes);
      if (isDown && !wasDown && !Input::hit(copycat.tip())) expectGoodPlace(child, copycat);
      if (isDown && !wasDown && deal == 0) Camera(play.world, name).once("0-hand");
      wasDown = isDown;
      isWhole = isWhole && copycat.isWhole();
    });
    EXPECT_TRUE(isWhole) << "the screen's edge cuts off the hand";
    if (HasFailure()) return;
  }
}

// In a battle a child may have paid for hints: whoever follows them does not lose by that.
TEST_P(GameHand, PointsTheWayInABattle) {
  constexpr double longest = 45, untilJudged = 3;  // seconds
  if (ways.battleRound == 0) return;
  GamePlayer play(name, {.pkIndex = ways.battleRound, .seed = seed()});
  Copycat copycat(play);
  int hints = 0;
  while (hints < 12 && copycat.waitForHand(longest)) {
    ++hints;
    copycat.doAsItPoints();
    play.run(untilJudged);
    ASSERT_NE(play.battle, std::vector{PkResultTypeEnum::Lose}) << "hint " << hints << " was wrong";
  }
}

using GameOpening = GameTest;

// Nobody errs by only listening to what there is to do.
TEST_P(GameOpening, WaitsForAChildThatListens) {
  constexpr double longestOpening = 60, untilReady = 2;  // seconds
  GamePlayer play(name, {.seed = seed(), .listens = true});
  bool isLost = false;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo&) { isLost = true; };
  play.game->OnInit();
  const Ref<LessonGame> game = play.game->node().has<LessonGame>();
  play.until(longestOpening, [&] { return isLost || (game->IsPlaying() && Voices::Speaking().empty()); });
  play.run(untilReady);
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_FALSE(isLost);
}

using GameLeaving = AppTest;

TEST_P(GameLeaving, IsPossibleAtAnyMoment) {
  for (const double moment : {0.7, 6.3, 14.9 + double(seed() % 10)}) {
    SCOPED_TRACE("after " + std::to_string(moment) + " s");
    Sitting sitting(robot.player(), robot.world(), open(seed()), ways);
    game()->OnInit();
    if (sitting.playFor(moment) || !sitting.askToLeave()) break;  // a layer may be that short
    sitting.press("btn_confirm");
    expectItIsGone();
  }
}

using GameMischief = GameTest;

// A child that taps whatever can be tapped and presses any key comes to no harm.
TEST_P(GameMischief, DoesNoHarm) {
  GamePlayer play(name, {.seed = seed() + 6});
  Sitting sitting(play, ways);
  play.game->OnInit();
  for (int move = 0; move < 60 && !sitting.isOver(); ++move) {
    Child::Nodes open = sitting.child.open();
    if (move % 3 == 0) play.press(Key(Random::between(int(Key::Up), int(Key::Enter))));
    else if (!open.empty()) play.tap(*Random::pick(open));
    else play.tapAt({float(Random::between(-500, 500)), float(Random::between(-340, 340))});
    sitting.child.wait(0.1 * Random::between(1, 15));
  }
  play.game->node().destroy();
  play.run(2.5);
  expectNothingLeft();
}

FOR_GAMES(GameLesson, 1, lastLessonUnit);
FOR_GAMES(GameBattle, 1, lastLessonUnit);
FOR_GAMES(GameChallenge, lastLessonUnit + 1, lastChallengeUnit);
FOR_GAMES(GameHand, 1, lastLessonUnit);
FOR_GAMES(GameOpening, 1, lastLessonUnit);
FOR_GAMES(GameLeaving, 1, lastChallengeUnit);
FOR_GAMES(GameMischief, 1, lastUnit);

}  // namespace
}  // namespace app
