/*
 * Runs the app from short lines of text and says what was expected when one fails. A line is split
 * into words, its verb is looked up in a table, and after it has acted, new errors and missing
 * sounds are checked against those expected. Verbs that work in the app sign a guest in first if
 * no world exists yet. The start hooks, the clock and the error handler are global: start replaces
 * some of them for a run, and the destructor puts them back.
 */
#include "app/trial/Robot.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <iostream>
#include <memory>
#include <thread>

#include "app/account/LoginModule.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/GuideManager.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/core/Log.h"
#include "app/core/RealTime.h"
#include "app/core/Voices.h"
#include "app/data/DataMgr.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/trial/Everything.h"
#include "app/trial/Wanderer.h"
#include "app/ui/DeveloperScenes.h"
#include "app/ui/ScriptPanels.h"
#include "app/ui/UIManager.h"
#include "app/ui/lock_test.h"
#include "app/ui/remote_test.h"
#include "engine/anim.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/measure.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/sound.h"
#include "engine/worker.h"

namespace app {

// A request or a film takes as long as it takes: while one is under way, the app's time runs no faster than the
// clock's.
static void keepPace() {
  // Begins at the clock's epoch, so the first sleep returns at once.
  static std::chrono::steady_clock::time_point lastFrame;
  if (RealTime::IsNeeded())
    std::this_thread::sleep_until(lastFrame + std::chrono::duration<double>(Player::frameLength));
  lastFrame = std::chrono::steady_clock::now();
  // Waits for at least 80 times 200 microseconds, about 16 milliseconds, and then lets the frame
  // go on even if the request is still running; otherwise a slow service would stop the app
  // altogether.
  for (int i = 0; i < 80 && (Http::running() || Worker::running()); ++i)
    std::this_thread::sleep_for(std::chrono::microseconds(200));
}

// With APP_DATA set, own stays empty: the app then keeps the folder it has, and nothing is removed
// at the end.
Robot::OwnData::OwnData() : before(Files::dataPath()), own(getenv("APP_DATA") ? "" : Files::temporaryPath("robot")) {
  if (!own.empty()) Files::setDataPath(own);
}
Robot::OwnData::~OwnData() {
  if (own.empty()) return;
  // Requests and workers may still write files, so both are brought to an end before the folder
  // goes.
  Http::shutdown();
  Worker::wait();
  Files::remove(own);
  Files::setDataPath(before);
}

// Copies the hooks as they are when this is made, so it has to be made before anything replaces
// them.
Robot::Beginning::Beginning()
    : pushPanel(GameRoot::pushPanel),
      openEntrance(LoginModule::openEntrance),
      showAgreement(LoginModule::showAgreement) {}
void Robot::Beginning::restore() const {
  GameRoot::pushPanel = pushPanel;
  LoginModule::openEntrance = openEntrance;
  LoginModule::showAgreement = showAgreement;
  GuideManager::isWanted = true;
}

ANNOUNCE(robot) {
  // Lets code that knows just the Driver make a Robot.
  Driver::Make = [](service::Server& service) -> std::unique_ptr<Driver> { return std::make_unique<Robot>(service); };
}

Robot::Robot(service::Server& service) : service_(service) {
  DateTime::SetNow({-1});  // the device's own clock, whatever an earlier test has set
  Sound::loadFolder(PathConfig::builtin + "/sound");
  service_.start();
  PathNetJsonMgr::service = service_.url().substr(0, service_.url().size() - 1);
  // Errors are only gathered here; wentWell judges them after the line that caused them.
  Log::onError = [this](const std::string& text) { logged_.push_back(text); };
  // The lists of errors and missing sounds are shared and keep growing, so a robot remembers how
  // long they were and looks at what comes after.
  thrown_ = errors().size();  // by another robot's app
  missed_ = missing().size();
}
Robot::~Robot() {
  usual_.restore();
  if (hasOwnClock_) DateTime::SetNow({-1});
  // The handler holds a pointer to this robot and must not outlive it.
  Log::onError = {};
}

void Robot::start(bool asChild) {
  // An earlier signIn may have left its own hooks in place, so the usual ones come back before any
  // are replaced for this run.
  usual_.restore();
  ID::usrId.clear();
  ID::isAgreeProtocol = true;
  GuideManager::isWanted = false;
  // Unless the app is to start as it does for a child, this hook is replaced by one that does
  // nothing.
  if (!asChild) GameRoot::pushPanel = [](int, Handler<>) {};
  // Read while the old world still exists, because a clock of our own runs by that world's time.
  const DateTime now = DateTime::Now();
  // The player was built on the world, so it goes before it.
  player_.reset();
  world_.reset();
  Http::shutdown();  // no answer to the old run reaches the new one
  world_ = std::make_unique<World>(seed_);
  if (hasOwnClock_) DateTime::SetNow(now);  // it runs by the world's time, which has begun anew
  player_ = std::make_unique<Player>(*world_);
  player_->eachFrame = keepPace;
  // Counted again after the old app is gone, so that errors from its end are not blamed on the new
  // run.
  thrown_ = errors().size();
  missed_ = missing().size();
  // The canvas gets its size before the app builds its first page on it.
  fitToScreen();
  startApp(*world_);
  player_->frame();
}

// ---- opening one game or panel at once ----

static void afterSignIn(Handler<> open) {  // in place of the agreement and the map
  LoginModule::showAgreement = {};
  // Setting isOpened tells the caller that an entrance was taken. The loading page is removed
  // before open runs, so it does not stay beneath what open pushes.
  LoginModule::openEntrance = [open](bool& isOpened) {
    isOpened = true;
    UIManager::Instance()->RemovePanel(UIPanelType::Loading);
    open();
  };
}

bool Robot::signIn() {
  start();
  // Shared, because the hook stays in place after signIn has returned and may still be called
  // then.
  const auto isIn = std::make_shared<bool>(false);
  // Has to follow start, which would put the usual hooks back.
  afterSignIn([isIn] { *isIn = true; });
  const bool good = player_->until(60, [&] { return *isIn; });
  Random::seed(seed_);  // however many frames the service took
  return good || fail("to be signed in within a minute");
}

static const char gameName[] = "a game named by unit and level, such as T1L2";
static const char panelName[] = "the name of a panel, without \"Panel\"";

static bool pushGame(const Robot::Words& words) {
  int unit = 0, level = 0;
  // "T1L2" gives unit 1 and level 2; without both numbers the word is no game.
  if (words.size() < 2 || std::sscanf(words[1].c_str(), "T%dL%d", &unit, &level) != 2) return false;
  // "game T1L2 pk 3" plays against others with 3 passed to Ask. Without the number, pk is ignored
  // and the game is played as at home.
  const bool isPk = words.size() > 3 && words[2] == "pk";
  DataMgr::Instance()->GamePlayMode = isPk ? GamePlayModeEnum::Pk : GamePlayModeEnum::Home;
  PkQuestionMgr::Instance()->Ask(isPk ? std::atoi(words[3].c_str()) : 1);
  const UIPanelType host = unit > lastChallengeUnit ? UIPanelType::QBLoadingIndieGame : UIPanelType::LoadingGame;
  UIManager::Instance()->PushPanel(host, false, {LoadingGamePanel::Param::Create(unit, level, false)});
  return true;
}
// The hook may be unset, in which case no name is a developer scene.
static bool openDeveloperScene(const std::string& name) { return DeveloperScenes::open && DeveloperScenes::open(name); }
static bool pushPanel(const Robot::Words& words) {
  const std::string name = words.size() > 1 ? words[1] : "";
  const UIPanelType panel = parseEnum(name, UIPanelType::Null);
  // A name that is no panel, or none at all, gets a second chance as a developer scene.
  if (panel == UIPanelType::Null) return openDeveloperScene(name);
  UIManager::Instance()->PushPanel(panel);
  return true;
}

bool Robot::open(const Words& words) { return words[0] == "game" ? pushGame(words) : pushPanel(words); }

void Robot::openInstead(const Words& words) {
  // The words are copied, since this runs once the user is signed in, long after the caller's own
  // may be gone.
  afterSignIn([words] {
    if (open(words)) return;
    std::cerr << "expected " << (words[0] == "game" ? gameName : panelName) << '\n';
    // No line is there to fail, so a wrong name ends the app.
    GameApplication::ended = true;
  });
}

// Reads like "right 3, wrong 1, seconds 42, over with 90"; the last part is added when the game is
// over.
static std::string score() {
  const Ref<GameBasePanel> game = LoadingGamePanel::OpenGame();
  if (!game) return "no game is open";
  return "right " + std::to_string(game->currectCount) + ", wrong " + std::to_string(game->errorCount) + ", seconds " +
         std::to_string(int(game->timerCount)) + (game->isOverGame ? ", over with " + std::to_string(game->score) : "");
}

// ---- the lines ----

bool Robot::play(std::istream& lines, const std::string& name) {
  std::string text;
  for (int number = 1; std::getline(lines, text); ++number) {
    if (line(text)) continue;
    std::cerr << name << ':' << number << ": " << text << "\n  " << why_ << '\n';
    // A line can fail before the app was ever started, and then there is no screen to show.
    if (player_) std::cerr << "on the screen:\n" << player_->screen();
    return false;
  }
  return true;
}

static Robot::Words wordsOf(const std::string& line) {  // by spaces; "quoted text" is one word
  Robot::Words words;
  for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
    const bool quoted = line[at] == '"';
    // A quote that is never closed, like a last word, runs to the end of the line, as min turns
    // "not found" into the line's length.
    const size_t end = std::min(line.size(), quoted ? line.find('"', at + 1) : line.find_first_of(" \t\r", at));
    // In tap "a b" the quote is at 4 and its end at 8, so three letters are taken from 5 on. Two
    // quotes with nothing between them make an empty word.
    words.push_back(line.substr(at + quoted, end - at - quoted));
    at = end + quoted;
  }
  return words;
}

bool Robot::line(const std::string& text) {
  const Words words = wordsOf(text);
  // Empty lines and those that begin with # pass without a check, so errors up to then are found
  // by the next real line. When act fails, wentWell is not asked, and the reason that act gave
  // stays.
  return words.empty() || words[0][0] == '#' || (act(words) && wentWell());
}

bool Robot::wentWell() {
  // All three sources are emptied or passed over before the first fault is judged, so a fault is
  // reported after one line and not again after the next.
  std::vector<std::string> wrong = std::exchange(logged_, {});
  for (; thrown_ < errors().size(); ++thrown_) wrong.push_back(errors()[thrown_]);
  for (; missed_ < missing().size(); ++missed_) wrong.push_back(Voices::Remedy(missing()[missed_], scene_));
  for (const std::string& text : wrong) {
    const auto tells = [&](const std::string& words) { return text.find(words) != text.npos; };
    // An expected text may stand anywhere in the error, and it stays expected until it is
    // forgotten.
    if (std::ranges::none_of(expected_, tells)) return fail("nothing to go wrong, but: " + text);
  }
  return true;
}

// The whole word must be a number: "3s" fails because reading stops at the s, and "-1", "inf" and
// "nan" fail at the end. The verbs can then convert it without an exception.
static bool isNumber(const std::string& text) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() && std::isfinite(number) && number >= 0;
}

bool Robot::act(const Words& words) {
  struct Verb {
    bool (Robot::*act)(const Words& words);
    size_t needs = 0;   // words behind it
    size_t number = 0;  // the place of a word that must be a number, if there are so many
    bool inApp = true;  // if the app does not run yet, a guest is signed in first
  };
  static const std::map<std::string, Verb> verbs = {{"set", {&Robot::setSeed, 2, 2, false}},
                                                    {"clock", {&Robot::setClock, 2, 0, false}},
                                                    {"window", {&Robot::resize, 1, 0, false}},
                                                    {"service", {&Robot::changeService, 1, 0, false}},
                                                    {"by", {&Robot::chooseInput, 1, 0, false}},
                                                    {"expect", {&Robot::expectErrors, 1, 0, false}},
                                                    {"forget", {&Robot::forgetErrors, 0, 0, false}},
                                                    {"start", {&Robot::restart, 0, 0, false}},
                                                    {"game", {&Robot::openGame}},
                                                    {"panel", {&Robot::openPanel}},
                                                    {"member", {&Robot::becomeMember}},
                                                    {"wait", {&Robot::wait, 1, 1}},
                                                    {"wander", {&Robot::wander, 1, 1}},
                                                    {"tap", {&Robot::tap, 1}},
                                                    {"unlock", {&Robot::unlock}},
                                                    {"drag", {&Robot::drag, 2}},
                                                    {"key", {&Robot::press, 1, 2}},
                                                    {"see", {&Robot::see, 1, 2}},
                                                    {"gone", {&Robot::seeGone, 1, 2}},
                                                    {"shot", {&Robot::takeShot, 1}},
                                                    {"print", {&Robot::print, 1}}};
  const auto known = verbs.find(words[0]);
  if (known == verbs.end()) return fail("a word that the robot knows, not '" + words[0] + "'");
  const Verb& verb = known->second;
  // The verb itself is counted in the words, so drag, which needs 2, wants at least 3.
  if (words.size() <= verb.needs) return fail("more words behind '" + words[0] + "'");
  // A number that may be left out is checked only if it is there: "key ok" passes, "key ok x" does
  // not.
  if (verb.number > 0 && verb.number < words.size() && !isNumber(words[verb.number]))
    return fail("a number, not '" + words[verb.number] + "'");
  // The guest is signed in last, so a mistyped line fails at once and does not wait for the
  // service.
  return (!verb.inApp || world_ || signIn()) && (this->*verb.act)(words);
}

// Returns false so that a verb can end with "or fail" and leave its reason in one go.
bool Robot::fail(std::string expected) {
  why_ = "expected " + std::move(expected);
  return false;
}

// ---- how the app runs ----

bool Robot::setSeed(const Words& words) {
  if (words[1] != "seed") return fail("seed, and its number");
  // Takes effect at once and is kept too, as the next start makes its world from it.
  Random::seed(seed_ = std::strtoull(words[2].c_str(), nullptr, 10));
  return true;
}
bool Robot::restart(const Words& words) {
  const std::string how = words.size() > 1 ? words[1] : "";
  start();
  // These two come after start, which sets both to its own defaults. Any other word behind the
  // verb counts as a plain start.
  ID::isAgreeProtocol = how != "asking";
  GuideManager::isWanted = how == "guided";
  return true;
}
bool Robot::chooseInput(const Words& words) {
  byRemote_ = words[1] == "remote";
  return byRemote_ || words[1] == "touch" || fail("remote or touch");
}
bool Robot::expectErrors(const Words& words) {
  expected_.push_back(words[1]);
  return true;
}
bool Robot::forgetErrors(const Words&) {
  // Also drops what changeService has added.
  expected_.clear();
  return true;
}

bool Robot::resize(const Words& words) {
  int w = 0, h = 0;
  if (std::sscanf(words[1].c_str(), "%dx%d", &w, &h) != 2 || w < 1 || h < 1) return fail("a size, such as 1024x768");
  Screen::openHidden(w, h);
  // Without a world there is nothing to fit yet; start does it when it makes one.
  if (world_) fitToScreen();
  return true;
}

bool Robot::changeService(const Words& words) {
  const std::string& how = words[1];
  static const std::map<std::string, service::Fault> faults = {{"slow", service::Fault::Slow},
                                                               {"broken", service::Fault::Broken},
                                                               {"error", service::Fault::Error},
                                                               {"full", service::Fault::Full}};
  if (const auto fault = faults.find(how); fault != faults.end()) service_.set(fault->second);
  else if (how == "stop") service_.stop();
  else if (how == "start") {
    // Stopped first, so that it comes up again without a fault, whatever state it was in.
    service_.stop();
    service_.set(service::Fault::None);
    service_.start();
  } else return fail("stop, start, slow, broken, error or full");
  // These faults make requests fail, and the app rightly complains; its messages are expected from
  // now on, even after the service is back. A slow service still answers, so it excuses nothing.
  if (how != "start" && how != "slow")
    expected_.insert(expected_.end(), {"请求：", "requestError", "无网络", "no net"});
  return true;
}

bool Robot::setClock(const Words& words) {
  DateTime time;
  // "23:59" has five letters and gets its seconds added; "23:59:30" is taken as it is.
  if (!DateTime::Parse(words[1] + " " + words[2] + (words[2].size() == 5 ? ":00" : ""), time))
    return fail("a date and a time, such as 2026-12-31 23:59");
  const time_t real = ::time(nullptr);  // the service's clock is shifted from this, however often ours was set
  tm local{};
  localtime_r(&real, &local);
  // The time given is local, so the zone's offset is added to the real time before comparing: a
  // clock set one hour ahead shifts the service by 3600 seconds.
  service_.shiftClock(time.seconds - (real + local.tm_gmtoff));
  DateTime::SetNow(time);
  // From now on start carries the time over into the new world, and the destructor gives the
  // device's clock back.
  hasOwnClock_ = true;
  return true;
}

// ---- what a child or a parent does and sees ----

bool Robot::openGame(const Words& words) {
  if (!pushGame(words)) return fail(gameName);
  // Names the place for the remedy that wentWell writes when a sound is missing.
  scene_ = words[1];
  fitToScreen();
  return true;
}
bool Robot::openPanel(const Words& words) {
  const std::string name = words.size() > 1 ? words[1] : "";
  const UIPanelType type = parseEnum(name, UIPanelType::Null);
  // A developer scene is done once it is opened; the wait below is for panels alone.
  if (type == UIPanelType::Null) return openDeveloperScene(name) || fail(panelName);
  UIManager::Instance()->PushPanel(type);
  scene_ = name + "Panel";
  fitToScreen();
  return player_->until(10, [&] {
    // Panels made by scripts are all found under the one type Lua, not under their own.
    const Ref<BasePanel> panel = UIManager::Instance()->GetPanel(ScriptPanels::exists(type) ? UIPanelType::Lua : type);
    return panel && panel == UIManager::Instance()->Current();
  }) || fail("the panel to open within 10 seconds");
}
bool Robot::becomeMember(const Words& words) {
  const std::string term = words.size() > 1 ? words[1] : "year";
  Value order = Value::map();
  order.add("clientId", ID::usrId);
  order.add("skuCode", "qembo_" + term);
  // Shared with the callbacks, which may come after the 20 seconds are over and this method has
  // returned.
  const auto isOver = std::make_shared<bool>(false);
  PlatformCallBack::MallPay(toJson(order), [isOver](const std::string&) {
    OrderDataMgr::Instance()->Authen([isOver](bool) { *isOver = true; });
  });
  // Called again and again while the app runs: it answers the parents' lock when that shows, and
  // otherwise tries the pay button.
  const auto pay = [&] {
    if (player_->see("tiMuLabel")) passLock(*player_);
    else player_->tap("payBtn");
    return *isOver;
  };
  // The callback alone does not prove a purchase, so the orders must show it as well.
  const bool isPaid = player_->until(20, pay) && OrderDataMgr::Instance()->OrderedYQM();
  if (const Ref<BasePanel> page = UIManager::Instance()->Current()) page->OnResume();  // as after the order page
  return isPaid || fail("a signed-in user to buy a month, a quarter or a year");
}
bool Robot::wait(const Words& words) {
  player_->run(std::stod(words[1]));
  return true;
}
bool Robot::wander(const Words& words) {
  Wanderer wanderer(*this, seed_, std::stod(words[1]));
  // While wandering, a web page counts as opened without a browser; the real hook is put back
  // before the result is judged.
  const auto browser = std::exchange(PlatformCallBack::webView, [](const std::string&) { return true; });
  const std::string wrong = wanderer.roam();
  PlatformCallBack::webView = browser;
  // Printed before the verdict, so the report is there for a failed walk too.
  std::cout << wanderer.report() << std::endl;
  return wrong.empty() || fail(wrong);
}
bool Robot::tap(const Words& words) {
  const std::string& what = words[1];
  if (!byRemote_)
    return player_->until(2, [&] { return player_->tap(what); }) || fail("\"" + what + "\", to be tapped");
  // The result is not needed: if the control never came, the next line finds nothing and the verb
  // fails there.
  player_->until(2, [&] { return bool(player_->see(what)); });
  const Ref<Node> shown = player_->see(what);
  return (shown && chooseByRemote(*player_, *shown)) || fail("\"" + what + "\", within the remote's reach");
}
bool Robot::unlock(const Words&) {
  const auto byRemote = [this](Node& digit) { chooseByRemote(*player_, digit); };
  const bool isOpen = byRemote_ ? passLock(*player_, byRemote) : passLock(*player_);
  return isOpen || fail("the parents' lock, and that its answer opens it");
}
bool Robot::drag(const Words& words) {
  // Nothing is waited for, so both have to be on the screen already.
  const Ref<Node> from = player_->see(words[1]), to = player_->see(words[2]);
  if (!from || !to) return fail("both \"" + words[1] + "\" and \"" + words[2] + "\" on the screen");
  player_->drag(*from, *to);
  return true;
}
bool Robot::press(const Words& words) {
  static const std::map<std::string, Key> keys = {{"up", Key::Up},       {"down", Key::Down}, {"left", Key::Left},
                                                  {"right", Key::Right}, {"ok", Key::Enter},  {"back", Key::Escape},
                                                  {"home", Key::Home}};
  const auto key = keys.find(words[1]);
  if (key == keys.end()) return fail("up, down, left, right, ok, back or home");
  // The number is cut to a whole one: 2.7 presses twice, and 0 not at all.
  for (int times = words.size() > 2 ? int(std::stod(words[2])) : 1; times > 0; --times) player_->press(key->second);
  return true;
}

// Without a time there is no waiting: the thing has to be there, or be gone, right away.
static double timeFor(const Robot::Words& words) { return words.size() > 2 ? std::stod(words[2]) : 0; }
bool Robot::see(const Words& words) {
  return player_->until(timeFor(words), [&] { return bool(player_->see(words[1])); }) ||
         fail("\"" + words[1] + "\" to be seen");
}
// Also passes if the thing was never there, so a script that wants to watch it go has to see it
// first.
bool Robot::seeGone(const Words& words) {
  return player_->until(timeFor(words), [&] { return !player_->see(words[1]); }) ||
         fail("\"" + words[1] + "\" to be gone");
}

bool Robot::takeShot(const Words& words) { return Screen::save(*world_, words[1]) || fail("a picture in " + words[1]); }
bool Robot::print(const Words& words) {
  const std::string& what = words[1];
  auto list = [](const std::vector<std::string>& lines) {
    for (const std::string& line : lines) std::cout << line << '\n';
  };
  if (what == "tree") std::cout << player_->screen();
  else if (what == "missing") list(missing());
  else if (what == "errors") list(errors());
  else if (what == "sounds") list(Sound::playing());
  else if (what == "memory") std::cout << Measure::memory() << " MB\n";
  else if (what == "score") std::cout << score() << '\n';
  else return fail("tree, missing, errors, score, sounds or memory");
  // Whoever reads along through a pipe gets the answer before the next line runs.
  std::cout.flush();
  return true;
}

// A window does so in every frame, before a page can measure itself.
void Robot::fitToScreen() {
  // Needs a world: start has just made one, resize asks first, and the verbs that open something
  // run after act has seen to it.
  world_->canvas().size = Screen::size();
  world_->canvas().fit();
}

}  // namespace app
