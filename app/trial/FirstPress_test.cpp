// A child presses as soon as it sees what to press: while that still comes in or the question is still spoken, for a
// tenth to three tenths of a second, and once. In every game that counts, whatever the hand.
#include <numeric>

#include "app/gameshell/LessonGame.h"
#include "app/trial/EveryGame_test.h"
#include "engine/player.h"

namespace app {
namespace {
using namespace everyGame;

// What a child sees and hears: two plays of one deal differ in it only by what their presses did.
class Witness {
 public:
  explicit Witness(GamePlayer& play) : play(play) {}
  const double began = Time::now;

  std::string watch() {
    constexpr std::array moments = {1.3, 1.7, 2.2, 3.};  // seconds; all fingers have been lifted by then
    for (const double moment : moments) {
      play.run(began + moment - Time::now);
      note(play.game->node());
    }
    return seen;
  }
  std::string heard() const {
    std::string all;
    for (const std::string& sound : play.sounds) all += sound + '\n';
    return all;
  }

 private:
  void note(const Node& node) {
    constexpr float finest = 2;  // units
    if (!node.running() || node.name() == "Finger" || node.name() == "cursor") return;
    const Vec place = Player::placeOf(node);
    seen += node.name();
    for (const float part : {place.x, place.y, node.frame().x.x * 500, node.frame().x.y * 500, node.alpha * 20})
      seen += ' ' + std::to_string(std::lround(part / finest));
    if (const Ref<Text> text = node.has<Text>()) seen += ' ' + text->text;
    if (const Ref<Picture> picture = node.has<Picture>()) seen += ' ' + picture->image;
    seen += '\n';
    for (const Node* child : node.children()) note(*child);
  }
  GamePlayer& play;
  std::string seen;
};

// What was pressed, so that another play of the same deal finds it.
struct Thing {
  std::vector<std::pair<std::string, int>> path;  // from the thing up to the game: names, and which of that name
  Vec place;                                      // in the thing's own units
  double opened;                                  // when
  int turn;                                       // the game's number for that question

  static std::optional<Thing> under(const LessonGame& game, const Pointer& finger, double opened, int turn) {
    if (!finger.pressed || !finger.pressed->isIn(game.node())) return {};
    const Ref<Touch> touch = Input::touchOf(*finger.pressed);
    const bool isKey = !touch->selectable() && finger.pressed->parent()->name() == "MobileInputView";
    const bool isDrag = squaredLength(finger.place - finger.began) > Input::slip * Input::slip;
    if (isKey || isDrag || touch->atOnce || finger.pressed->name() == "swipeArea") return {};
    Thing thing{{}, finger.pressed->frame().in(finger.began * (1 / World::unit)), opened, turn};
    for (const Node* at = finger.pressed.get(); at != &game.node(); at = at->parent()) {
      int number = 0;
      for (const Node* other : at->parent()->children()) {
        if (other == at) break;
        number += other->name() == at->name();
      }
      thing.path.emplace_back(at->name(), number);
    }
    return thing;
  }
  const Node* findIn(const LessonGame& game) const {
    const Node* at = &game.node();
    for (size_t i = path.size(); at && i-- > 0;) {
      int left = path[i].second;
      const auto& all = at->children();
      const auto next =
          std::ranges::find_if(all, [&](const Node* child) { return child->name() == path[i].first && left-- == 0; });
      at = next == all.end() ? nullptr : *next;
    }
    return at;
  }
  Vec placeIn(const LessonGame& game) const { return findIn(game)->frame().out(place) * World::unit; }
  bool isSeen(const LessonGame& game) const {  // and asked for: what was pressed before was meant for something else
    const Node* thing = findIn(game);
    if (!thing || !thing->interactable || game.Standing().number() != turn || !Input::shows(*thing)) return false;
    if (game.node("title").active()) return false;
    const Node* hit = Input::hit(placeIn(game));
    return hit && hit->isIn(*thing);
  }
};

// Where the first of two plays tells something else than the second.
std::string difference(const std::string& one, const std::string& other) {
  const auto [at, there] = std::ranges::mismatch(one, other);
  const size_t line = one.rfind('\n', size_t(at - one.begin())) + 1;
  return one.substr(line, one.find('\n', line) - line) + " / " + other.substr(line, other.find('\n', line) - line);
}

class FirstPress : public testing::TestWithParam<std::string> {
 protected:
  // Plays up to the first touch after the input has opened, which that hand makes; without one a finger rests beside
  // the screen instead. Returns what came of it.
  std::string touchWith(std::optional<Player::Hand> hand) {
    constexpr Vec nowhere = {0, 2000};
    struct TurnEnds {};
    GamePlayer play(GetParam(), {.seed = seed(), .remind = false, .listens = true});
    const LessonGame& game = *play.game->node().has<LessonGame>();
    std::optional<Witness> witness;
    int turn = 0;
    Child child(play);
    child.isEager = true;
    child.stops = [&] { return bool(witness); };
    child.beforeInput = [&] {
      if (!game.canChoice && !game.TakesPresses()) throw TurnEnds();
      chooses = game.canChoice;
      witness.emplace(play);
      turn = game.Standing().number();
      play.hand = hand.value_or(Player::Sure);
      if (hand) return;
      play.tapAt(nowhere);
      throw TurnEnds();
    };
    play.game->OnInit();
    while (!witness) {
      try {
        child.turn();
      } catch (const TurnEnds&) { play.frame(); }
    }
    touched = Thing::under(game, Input::pointer(), witness->began, turn);
    const std::string seen = witness->watch();
    return seen + witness->heard();
  }
  // The same thing as soon as it can have been seen, or a place beside the screen.
  std::string pressAtFirstSight(const Thing& thing, bool isMeant) {
    constexpr Vec nowhere = {0, 2000};
    constexpr double aGlance = 0.55;  // seconds
    GamePlayer play(GetParam(), {.seed = seed(), .remind = false, .listens = true});
    const LessonGame& game = *play.game->node().has<LessonGame>();
    play.game->OnInit();
    double hiddenAt = Time::now;
    const bool isKnown = play.until(thing.opened - Time::now, [&] {
      if (!thing.isSeen(game)) hiddenAt = Time::now;
      return Time::now >= hiddenAt + aGlance;
    });
    seenAt = isKnown ? Time::now : HUGE_VAL;
    const Vec place = isMeant && thing.findIn(game) ? thing.placeIn(game) : nowhere;
    Input::finger(1, true, place);
    play.run(0.2);
    if (!thing.isSeen(game)) seenAt = HUGE_VAL;  // a guide's dark layer has come over it
    Input::finger(1, false, place);
    play.run(thing.opened - Time::now);
    return Witness(play).watch();
  }
  // A choice is one answer. Steering keys and some boards are pressed again and again, and a lens follows the finger.
  bool isOneAnswer(Player::Hand hand) const {
    const bool follows = GetParam() == "T15L2" || GetParam() == "T30L2";
    if (hand == Player::TwoFingers) return !follows;
    const bool isTwice = hand == Player::Twice || hand == Player::OnAndOn;
    return isTwice && chooses && !AnnouncedPlayer::all().at(GetParam()).ways.eachTap;
  }
  bool chooses = false;
  std::optional<Thing> touched;
  double seenAt = 0;
};

// Each game and SEED has its own of the other hands.
TEST_P(FirstPress, CountsOnceWhateverTheHand) {
  constexpr std::pair<Player::Hand, const char*> others[] = {{Player::Slow, "a long press"},
                                                             {Player::Slipping, "a slip"},
                                                             {Player::Twice, "two taps"},
                                                             {Player::OnAndOn, "five taps"},
                                                             {Player::TwoFingers, "two fingers"}};
  const std::string untouched = touchWith({}), pressed = touchWith(Player::Sure);
  EXPECT_TRUE(pressed != untouched) << "a quick press did nothing";
  const size_t number = std::accumulate(GetParam().begin(), GetParam().end(), size_t(seed()));
  const auto& [hand, name] = others[number % std::size(others)];
  const std::string seen = touchWith(hand);
  EXPECT_TRUE(seen != untouched) << name << " did nothing";
  EXPECT_TRUE(seen == pressed || !isOneAnswer(hand)) << name << " did more than one: " << difference(seen, pressed);
}

TEST_P(FirstPress, CountsAsSoonAsTheThingCanBeSeen) {
  touchWith(Player::Sure);
  if (!touched) GTEST_SKIP() << "a key that steers, or what has its right moment";
  const std::string pressed = pressAtFirstSight(*touched, true);
  if (seenAt >= touched->opened - Player::frameLength) GTEST_SKIP() << "it is open as soon as it can be seen";
  EXPECT_TRUE(pressed != pressAtFirstSight(*touched, false))
      << touched->path.front().first << " can have been seen " << touched->opened - seenAt
      << " s before it is open, and a press on it is lost";
}

FOR_GAMES(FirstPress, 1, lastChallengeUnit);

// Taps on after each answer: in haste at random over what could be pressed there, until it can have seen what comes
// next, or calmly at the same thing, with pauses of 0.65 seconds. By remote it taps on at OK.
class FurtherTaps {
 public:
  enum Mood : uint8_t { InHaste, Calmly };

  FurtherTaps(GamePlayer& play, Child& child, Mood mood)
      : play(play),
        game(*play.game->node().has<LessonGame>()),
        isCalm(mood == Calmly),
        apart(isCalm ? 0.8 : 0.3 + 0.15 * child.byRemote),
        aPause(child.byRemote ? 1 : 0.65) {
    child.looks = game.choices.takesRepeats ? 1 : 0.3;  // what it presses then no longer belongs to the hasty taps
    child.beforeInput = [this, &child] {
      places.clear();
      child.wait(calm - Time::realNow);
      if (!game.canChoice) return;
      for (const Ref<Node>& thing : child.open()) places.push_back(Player::placeOf(*thing));
      answered = game.Standing().number();
      left = isCalm ? 2 : 4;
      tapped = Time::realNow;
    };
    play.eachFrame = [this, usual = play.eachFrame] {
      usual();
      const int stands = game.Standing().number();
      if (stands == answered || stands == 0 || (comeIn() && !game.canChoice)) seen = Time::realNow + untilSeen;
      if (isDown) Lift();
      else if (places.size() > 1) TapOn();
    };
  }

 private:
  static constexpr int finger = 8;
  static constexpr double lasts = 0.15, untilSeen = 0.5;  // seconds

  // Some are not there yet, or rush along.
  bool comeIn() {
    const std::vector<Vec> before = std::exchange(things, {});
    for (const Ref<Node>& thing : game.choices.All())
      if (thing && Input::shows(*thing)) things.push_back(Player::placeOf(*thing));
    const auto isThere = [](Vec a, Vec b) { return distanceBetween(a, b) < 300 * float(Time::delta); };
    return things.empty() || !std::ranges::equal(things, before, isThere);
  }

  void TapOn() {
    const bool goesOn = game.Standing().number() == answered;  // a step; others may follow it in their order
    if (Time::realNow < tapped + apart) return;
    const bool hasSeen = !isCalm && Time::realNow > seen;
    if (play.over() || left-- == 0 || hasSeen || (goesOn && game.canChoice)) return places.clear();
    if (goesOn && game.choices.keepsOrder) return;
    tapped = Time::realNow;
    calm = tapped + aPause;
    place = isCalm ? Input::pointer().place : places[++taps % places.size()];
    Touch(true);
  }
  void Lift() {
    if (Time::realNow >= tapped + lasts) Touch(false);
  }
  void Touch(bool down) {
    isDown = down;
    if (LessonGame::ByRemote()) Input::key(taps % 3 == 1 ? Key::Right : Key::Enter, down);
    else Input::finger(finger, down, place);
  }

  GamePlayer& play;
  const LessonGame& game;
  const bool isCalm;
  const double apart, aPause;       // seconds; by remote it leads the ring meanwhile
  std::vector<Vec> places, things;  // what to tap; what there is to choose from
  Vec place;
  int answered = 0;  // the question's number
  size_t taps = 0;
  int left = 0;  // nobody taps on for longer
  double tapped = 0, calm = 0, seen = 0;
  bool isDown = false;
};

class LatePress : public testing::TestWithParam<std::string> {
 protected:
  const Ways ways = AnnouncedPlayer::all().at(GetParam()).ways;

  // Of a lesson, or of a battle's round, in which the child means well.
  int missesIn(int battleRound, std::optional<FurtherTaps::Mood> mood = {}) {
    GamePlayer play(GetParam(), {.pkIndex = battleRound, .seed = seed(), .remind = false});
    Child child(play);
    child.byRemote = battleRound;
    std::optional<FurtherTaps> further;
    if (mood) further.emplace(play, child, *mood);
    child.deadline = ways.longest;
    child.stops = [&] { return play.over(); };
    play.game->OnInit();
    while (!play.over() && Time::realNow < child.deadline)
      if (!child.turn()) play.frame();
    EXPECT_TRUE(play.over());
    return play.game->errorCount + int(std::ranges::count(play.battle, PkResultTypeEnum::Lose));
  }
};
TEST_P(LatePress, CountsForNoQuestionThatWasNotSeen) {
  if (GetParam() == "T37L5") GTEST_SKIP() << "a press only moves a ball";
  for (const int battleRound : {0, ways.battleRound})
    EXPECT_LE(missesIn(battleRound, FurtherTaps::InHaste), missesIn(battleRound)) << battleRound;
}
TEST_P(LatePress, CountsOnceWhereTheSameIsTappedCalmly) {
  // Two count a right answer only once all are given, and miss the second tap. In one it closes what the first opened.
  static const std::set<std::string> takesEach = {"T33L4", "T36L2", "T39L4"};
  if (takesEach.contains(GetParam())) GTEST_SKIP() << "each tap counts there";
  EXPECT_LE(missesIn(0, FurtherTaps::Calmly), missesIn(0));
}
FOR_GAMES(LatePress, 1, lastChallengeUnit);

}  // namespace
}  // namespace app
