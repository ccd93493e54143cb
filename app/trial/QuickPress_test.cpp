// Whoever plays quickly and rightly is heard. A quick child presses 0.7 seconds after what it wants stands still in
// sight, once, after right answers and after misses, by finger or by remote. It asks the game nothing.
//
// What it wants it knows from a patient child, the game's own player. Each time that one has lifted its finger, a copy
// of the whole process stays behind. Once the next press has shown what comes of it, the copy makes the same press as a
// quick child would, and the same has to come of it.
#include <semaphore.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <iomanip>
#include <numeric>
#include <span>

#include "app/games/common/GridCursor.h"
#include "app/gameshell/Mascot.h"
#include "app/trial/EveryGame_test.h"
#include "app/ui/remote_test.h"
#include "engine/http.h"
#include "engine/particles.h"
#include "engine/worker.h"

namespace app {
namespace {
using namespace everyGame;

// ---- what a child sees of a game, but for its friends, the marks, sparkles and the hand ----

struct Look {
  size_t shows = 0;  // a picture or words
  Vec corner;        // in canvas units
  bool isLike(const Look& other) const {
    constexpr float idle = 20;  // it breathes, floats and sways by less
    return shows == other.shows && distanceBetween(corner, other.corner) < idle;
  }
};
struct Sight : Look {
  Ref<Node> node;
  Vec home;                               // near which it has been
  double came = 0, there = 0, rests = 0;  // since when it is in sight, is near there, and stands still
  double seen = 0;                        // when it was last looked at
  bool isMoving() const { return rests > seen - 0.15; }
};
using Scene = std::vector<Sight>;

bool shows(const Scene& scene, const Look& look) {
  return std::ranges::any_of(scene, [&](const Sight& thing) { return thing.isLike(look); });
}

class Eyes {
 public:
  void look(const Node& game) {
    before = std::exchange(now, Time::realNow);
    see(game, game.parent()->frame());
    std::erase_if(things, [&](const auto& entry) {
      const bool isGone = entry.second.seen < now;
      if (isGone) gone.push_back(entry.second);
      return isGone;
    });
  }
  Scene scene() const {
    Scene all;
    for (const auto& [id, thing] : things) all.push_back(thing);
    return all;
  }
  Scene gone;  // since somebody last forgot it

 private:
  static bool isBeside(const Node& node) {
    static const std::set<std::string> names = {"Finger", "cursor", "dui", "cuo", "rounds", "backBtn"};
    return names.contains(node.name()) || node.has<Mascot>() || node.has<Particles>();
  }
  static bool isOnScreen(Vec place) {
    constexpr Vec beyond = {160, 120};  // what is about to come in, other screens show already
    const Vec half = World::current().size * 0.5f + beyond;
    return std::abs(place.x) < half.x && std::abs(place.y) < half.y;
  }
  void see(const Node& node, const Frame& above) {
    constexpr float faint = 0.3f;
    if (!node.running() || node.alpha * node.pose.alpha < faint || isBeside(node)) return;
    const Frame frame = above * node.local();
    const Ref<Text> text = node.has<Text>();
    const Ref<Picture> picture = node.has<Picture>();
    if ((text || picture || node.has<Shape>()) && isOnScreen(frame.origin * World::unit)) {
      const std::string& shown = text ? text->text : picture ? picture->image : "";
      note(node, {std::hash<std::string>()(shown), frame.out(node.size * 0.5f) * World::unit});
    }
    for (const Node* child : node.children()) see(*child, frame);
  }
  void note(const Node& node, const Look& look) {
    constexpr float fast = 60, far = 100;  // canvas units a second; canvas units
    Sight& thing = things[node.id()];
    if (thing.seen == 0) thing.came = now;
    const bool isNew = thing.seen == 0 || thing.shows != look.shows;
    if (isNew || distanceBetween(thing.corner, look.corner) > fast * float(now - before)) thing.rests = now;
    if (isNew || distanceBetween(thing.home, look.corner) > far) {
      thing.home = look.corner;
      thing.there = now;
    }
    static_cast<Look&>(thing) = look;
    thing.node = const_cast<Node&>(node);
    thing.seen = now;
  }

  std::map<uint64_t, Sight> things;  // by the node's number
  double now = 0, before = 0;
};

// ---- a copy of the process, in which the game stands as it did then ----

struct Press {
  bool byRemote = false;
  std::array<Key, 80> way = {};  // the arrow keys that lead there,
  size_t keys = 0;               // so many
  uint64_t on = 0;               // the node's number; in a copy that has not made it yet, something else may bear it
  Vec within;                    // where, in its own units, for it may have moved on
  Vec from, to;                  // of a drag, in canvas units
  double when = -1;              // in real seconds
  Ref<Node> thing() const { return dynamic_cast<Node*>(detail::lookup(on)); }
  Vec place() const { return thing() ? thing()->frame().out(within) * World::unit : from; }
  bool isDrag() const { return distanceBetween(from, to) > Input::slip; }
};

struct Score {
  int right = 0, wrong = 0;
  bool operator==(const Score&) const = default;
};

struct Errand {
  Press press;
  double until = 0, takes = 0;  // when something had come of the patient child's press, and how long after it
  Score score;                  // what the game had counted by then
  bool isStep = false;          // no more than before the press: then only this had changed
  struct Change {
    Look look;
    bool hasCome = false;  // or gone
  };
  std::array<Change, 100> changes;
  size_t changeCount = 0;
  void note(const Look& look, bool hasCome) {
    if (changeCount < changes.size()) changes[changeCount++] = {look, hasCome};
  }
  // What the quick child tells:
  static constexpr int mostPresses = 4;
  int presses = 0;       // until it was heard
  double last = 0;       // when it made the last of them
  bool isWrong = false;  // the first one counted as a mistake
};

class Twin {
 public:
  explicit Twin(const std::function<void(Errand&)>& run) {
    void* const memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::runtime_error("no memory to share with a copy of the game");
    shared = new (memory) Shared;
    sem_init(&shared->isSent, true, 0);
    Worker::wait();  // what another thread holds as it is copied nobody lets go in the copy
    process = fork();
    if (process == 0) live(run);
  }
  ~Twin() {
    if (process > 0 && kill(process, SIGKILL) == 0) waitpid(process, nullptr, 0);
    munmap(shared, sizeof(Shared));
  }
  const Errand& send(const Errand& errand) {
    int status = 0;
    shared->errand = errand;
    sem_post(&shared->isSent);
    waitpid(std::exchange(process, 0), &status, 0);
    if (status != 0) throw std::runtime_error("the game has crashed under a quick child");
    return shared->errand;
  }

 private:
  struct Shared {
    sem_t isSent;
    Errand errand;
  };
  [[noreturn]] void live(const std::function<void(Errand&)>& run) noexcept {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    while (sem_wait(&shared->isSent) != 0) {}
    run(shared->errand);
    _exit(0);
  }
  Shared* shared;
  pid_t process = 0;
};

// ---- the two children ----

class QuickChild {
 public:
  explicit QuickChild(GamePlayer& play) : play(play), game(*play.game), usual(play.eachFrame) {
    play.eachFrame = [this] { watch(); };
  }
  ~QuickChild() { play.eachFrame = usual; }
  void tryPress() {  // the patient child's last one, now that its outcome can be seen
    if (twin && press.when > soonest + hardly) expectHeard(*twin);
    twin.reset();
  }

 private:
  static constexpr double reaction = 0.7, hardly = 0.1;  // seconds
  static constexpr double grace = 2;                     // while another voice is heard out
  static constexpr double lasts = 0.2;                   // a press
  static constexpr double pause = 0.9;                   // who presses sooner after an answer still taps on

  // ---- what the patient one does ----

  void watch() {
    constexpr double soon = 0.5;  // seconds; no quick child presses again sooner
    usual();
    const Pointer* finger = Input::finger(0);
    const bool isDown = finger || Input::held(Key::Enter) || Input::held(Key::Space);
    if (isDown && !std::exchange(wasDown, true)) notePress();
    if (finger) press.to = finger->place;
    noteArrows();
    counted = score();
    if (verdict == scoreBefore && counted != verdict) {  // what is counted after that is not the press's own
      verdict = counted;
      judged = Time::realNow;
    }
    if (!isDown && std::exchange(wasDown, false)) lifted = Time::realNow;
    if (Time::realNow >= nextLook) look();
    if (!isDown && !next && !hasItsMoment && Time::realNow >= lifted + soon && Http::running() == 0)
      next = std::make_unique<Twin>([this](Errand& errand) { run(errand); });
  }
  void noteArrows() {
    for (const ArrowKey& arrow : arrows) {
      if (!Input::held(arrow.key) || coming.keys == coming.way.size()) continue;
      if (coming.keys == 0) outcome = eyes.scene();
      coming.way[coming.keys++] = arrow.key;
    }
  }
  void look() {
    constexpr double often = 0.099;  // seconds
    nextLook = Time::realNow + often;
    eyes.look(game.node());
    const Ref<Touch> focused = Input::focus ? Input::touchOf(*Input::focus) : Ref<Touch>();
    if (!focused || !focused->usable()) noRing = Time::realNow;
  }
  Score score() const { return {game.currectCount, game.errorCount}; }

  void notePress() {
    tryPress();
    const Pointer* finger = Input::finger(0);
    const Ref<Node> wanted = finger ? finger->pressed : Input::focus;
    const Score last = std::exchange(scoreBefore, counted);
    verdict = counted;
    const Scene known = std::exchange(before, eyes.scene());
    const bool hasMissed = scoreBefore.wrong > last.wrong, isStep = scoreBefore == last;
    after = press.when < 0 ? "at first" : hasMissed ? "after a miss" : isStep ? "after a step" : "after a right answer";
    what = wanted ? wanted->name() : "";
    const double ready = std::max(seenSince(wanted, hasMissed ? known : Scene()), finger ? 0 : noRing);
    soonest = std::max(lifted + (isStep ? reaction : pause), ready + reaction);
    eyes.gone.clear();
    press = std::exchange(coming, {});
    press.byRemote = !finger;
    press.from = press.to = finger ? finger->began : Vec();
    press.on = wanted.id();
    if (wanted) press.within = wanted->frame().in(press.from * (1 / World::unit));
    press.when = Time::realNow;
    hasItsMoment = !wanted || isSteered(*wanted) || isHalfAMove(*wanted);
    twin = std::move(next);
    if (hasItsMoment) twin.reset();
  }
  // A key that steers, and what is caught as it comes by, are pressed when their moment has come.
  bool isSteered(const Node& pressed) {
    static const std::set<std::string> keys = {"Up", "Down", "Left", "Right", "Attack", "swipeArea", "backBtn"};
    const Ref<Touch> touch = Input::touchOf(pressed);
    isRunning |= touch && !touch->selectable() && std::ranges::any_of(before, &Sight::isMoving);
    return !touch || touch->atOnce || keys.contains(pressed.name()) || (isRunning && !touch->selectable());
  }
  // The arrow key behind OK moves what that has picked.
  static bool isHalfAMove(const Node& pressed) {
    const Ref<GridCursor> board = pressed.parent()->has<GridCursor>();
    return board && board->takesWay;
  }
  // All that it has to see for this press. After a miss the same is asked: what it knows need not keep still.
  double seenSince(Ref<Node> wanted, const Scene& known) const {
    constexpr float beside = 150;  // canvas units
    double since = known.empty() ? 0 : judged;
    for (const Sight& thing : eyes.gone) {
      const bool flashedUp = thing.node && thing.node->has<Text>();  // a number to remember, and no effect of the miss
      if (known.empty() || thing.came < judged || flashedUp) since = std::max(since, thing.seen);
    }
    for (const Sight& thing : before) {
      const bool isWanted = wanted && thing.node && thing.node->isIn(*wanted);
      const bool isOwnWork = thing.came < press.when && distanceBetween(thing.corner, press.to) < beside;
      if (press.isDrag() && isOwnWork && !isWanted) continue;
      const bool isKnown = !isWanted && shows(known, thing);
      since = std::max(since, thing.isMoving() ? thing.came : isKnown ? thing.there : thing.rests);
    }
    return since;
  }

  // ---- what the quick one does, in the copy ----

  void run(Errand& errand) {
    play.eachFrame = {};
    const Press& press = errand.press;
    wait(press.when);
    for (size_t i = 0; i < press.keys; ++i) pressKey(press.way[i]);
    const bool isThere = !press.byRemote || Input::focus == press.thing();
    while (++errand.presses <= Errand::mostPresses && isThere) {
      errand.last = Time::realNow;
      if (press.byRemote) pressKey(Key::Enter);
      else if (press.isDrag()) play.drag(press.from, press.to);
      else tap(press.place());
      const double until = std::max(errand.until, errand.last + errand.takes);
      if (errand.isStep) wait(until);  // sooner it may only have given way under the finger
      wait(until + grace, [&] { return hasCome(errand); });
      if (hasCome(errand)) return;
      errand.isWrong |= errand.presses == 1 && score().wrong > errand.score.wrong;
    }
  }
  void wait(double until, const std::function<bool()>& done = {}) const {
    while (Time::realNow < until - Player::frameLength && !(done && done())) play.world.frame(2 * Player::frameLength);
  }
  void tap(Vec place) const {
    for (const bool isDown : {true, false}) {
      Input::finger(0, isDown, place);
      wait(Time::realNow + lasts);
    }
  }
  void pressKey(Key key) const {
    for (const bool isDown : {true, false}) {
      Input::key(key, isDown);
      wait(Time::realNow + (isDown ? lasts : hardly));
    }
  }
  bool hasCome(const Errand& errand) {
    if (!errand.isStep) return score() == errand.score;
    eyes.look(game.node());
    const Scene now = eyes.scene();
    const auto changes = std::span(errand.changes).first(errand.changeCount);
    const auto isSo = [&](const Errand::Change& change) { return shows(now, change.look) == change.hasCome; };
    return 2 * std::ranges::count_if(changes, isSo) >= std::ssize(changes);  // the others may hang on the time
  }

  // ---- whether it was heard ----

  void expectHeard(Twin& copy) const {
    Errand errand = {.press = press, .until = Time::realNow, .score = verdict, .isStep = verdict == scoreBefore};
    errand.press.when = soonest;
    if (!errand.isStep) errand.until = judged + hardly;
    errand.takes = errand.until - press.when;
    const Scene now = coming.keys == 0 ? eyes.scene() : outcome;
    for (const Sight& thing : before)
      if (!shows(now, thing)) errand.note(thing, false);
    for (const Sight& thing : now)
      if (!thing.isMoving() && !shows(before, thing)) errand.note(thing, true);
    const bool runsOn = std::ranges::any_of(before, &Sight::isMoving);
    if (errand.isStep && (runsOn || errand.changeCount == 0)) return;  // nobody can tell what has come of it
    const Errand& done = copy.send(errand);
    if (done.presses == 1) return;
    ADD_FAILURE() << std::setprecision(3) << (press.byRemote ? "OK on " : "a finger on ") << what << ' ' << after
                  << ", at " << soonest << " s, " << (done.isWrong ? "counts as a mistake" : "is not heard")
                  << "; a patient one is " << press.when - soonest << " s later"
                  << (done.presses > Errand::mostPresses ? ", but no other of the quick child's" : "");
  }

  GamePlayer& play;
  const GameBasePanel& game;
  const std::function<void()> usual;
  Eyes eyes;
  double nextLook = 0;

  // The patient child's last press: on what, after what, what it saw and what was counted then, and what came of it.
  Press press;
  std::string what, after;
  Scene before, outcome;
  Score scoreBefore, verdict;
  double soonest = 0;         // when a quick child would have made it
  bool hasItsMoment = false;  // so that no quick child could
  bool isRunning = false;     // as have all in this game, but for its choices

  Press coming;
  bool wasDown = false;
  Score counted;
  double judged = 0, lifted = 0, noRing = 0;  // when an answer was last counted, a finger lifted, and no ring seen
  std::unique_ptr<Twin> twin, next;           // from before the last press, and from after it
};

class QuickPress : public testing::TestWithParam<std::string> {};

// Each game by finger or by remote, by turns with each SEED.
TEST_P(QuickPress, IsHeard) {
  const Ways ways = AnnouncedPlayer::all().at(GetParam()).ways;
  GamePlayer play(GetParam(), {.seed = seed(), .remind = false, .listens = true});
  Child patient(play);
  patient.byRemote = std::accumulate(GetParam().begin(), GetParam().end(), seed()) % 2 == 0;
  patient.errs = [&] { return ways.misses && play.game->errorCount < (play.game->currectCount == 0 ? 1 : 2); };
  patient.deadline = ways.longest;
  patient.stops = [&] { return play.over(); };
  play.game->OnInit();
  QuickChild quick(play);
  while (!play.over() && Time::realNow < patient.deadline)
    if (!patient.turn()) play.frame();
  quick.tryPress();
}
FOR_GAMES(QuickPress, 1, lastLessonUnit);

}  // namespace
}  // namespace app
