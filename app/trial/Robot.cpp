#include "app/trial/Robot.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <memory>
#include <thread>

#include "app/account/LoginModule.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/GuideManager.h"
#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/core/RealTime.h"
#include "app/core/Voices.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/net/ID.h"
#include "app/trial/Wanderer.h"
#include "app/trial/Everything.h"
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
  static std::chrono::steady_clock::time_point lastFrame;
  if (RealTime::IsNeeded())
    std::this_thread::sleep_until(lastFrame + std::chrono::duration<double>(Player::frameLength));
  lastFrame = std::chrono::steady_clock::now();
  for (int i = 0; i < 80 && (Http::running() || Worker::running()); ++i)
    std::this_thread::sleep_for(std::chrono::microseconds(200));
}

Robot::OwnData::OwnData() : before(Files::dataPath()), own(getenv("APP_DATA") ? "" : Files::temporaryPath("robot")) {
  if (!own.empty()) Files::setDataPath(own);
}
Robot::OwnData::~OwnData() {
  if (own.empty()) return;
  Http::shutdown();
  Worker::wait();
  Files::remove(own);
  Files::setDataPath(before);
}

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
  Driver::Make = [](service::Server& service) -> std::unique_ptr<Driver> { return std::make_unique<Robot>(service); };
}

Robot::Robot(service::Server& service) : service_(service) {
  DateTime::SetNow({-1});  // the device's own clock, whatever an earlier test has set
  Sound::loadFolder(PathConfig::builtin + "/sound");
  service_.start();
  PathNetJsonMgr::service = service_.url().substr(0, service_.url().size() - 1);
  Log::onError = [this](const std::string& text) { logged_.push_back(text); };
  thrown_ = errors().size();  // by another robot's app
  missed_ = missing().size();
}
Robot::~Robot() {
  usual_.restore();
  if (hasOwnClock_) DateTime::SetNow({-1});
  Log::onError = {};
}

void Robot::start(bool asChild) {
  usual_.restore();
  ID::usrId.clear();
  ID::isAgreeProtocol = true;
  GuideManager::isWanted = false;
  if (!asChild) GameRoot::pushPanel = [](int, Handler<>) {};
  const DateTime now = DateTime::Now();
  player_.reset();
  world_.reset();
  Http::shutdown();  // no answer to the old run reaches the new one
  world_ = std::make_unique<World>(seed_);
  if (hasOwnClock_) DateTime::SetNow(now);  // it runs by the world's time, which has begun anew
  player_ = std::make_unique<Player>(*world_);
  player_->eachFrame = keepPace;
  thrown_ = errors().size();
  missed_ = missing().size();
  fitToScreen();
  startApp(*world_);
  player_->frame();
}

// ---- opening one game or panel at once ----

static void afterSignIn(Handler<> open) {  // in place of the agreement and the map
  LoginModule::showAgreement = {};
  LoginModule::openEntrance = [open](bool& isOpened) {
    isOpened = true;
    UIManager::Instance()->RemovePanel(UIPanelType::Loading);
    open();
  };
}

bool Robot::signIn() {
  start();
  const auto isIn = std::make_shared<bool>(false);
  afterSignIn([isIn] { *isIn = true; });
  const bool good = player_->until(60, [&] { return *isIn; });
  Random::seed(seed_);  // however many frames the service took
  return good || fail("to be signed in within a minute");
}

static const char gameName[] = "a game named by unit and level, such as T1L2";
static const char panelName[] = "the name of a panel, without \"Panel\"";

static bool pushGame(const Robot::Words& words) {
  int unit = 0, level = 0;
  if (words.size() < 2 || std::sscanf(words[1].c_str(), "T%dL%d", &unit, &level) != 2) return false;
  const bool isPk = words.size() > 3 && words[2] == "pk";
  DataMgr::Instance()->GamePlayMode = isPk ? GamePlayModeEnum::Pk : GamePlayModeEnum::Home;
  PkQuestionMgr::Instance()->Ask(isPk ? std::atoi(words[3].c_str()) : 1);
  const UIPanelType host = unit > lastChallengeUnit ? UIPanelType::QBLoadingIndieGame : UIPanelType::LoadingGame;
  UIManager::Instance()->PushPanel(host, false, {LoadingGamePanel::Param::Create(unit, level, false)});
  return true;
}
static bool openDeveloperScene(const std::string& name) { return DeveloperScenes::open && DeveloperScenes::open(name); }
static bool pushPanel(const Robot::Words& words) {
  const std::string name = words.size() > 1 ? words[1] : "";
  const UIPanelType panel = parseEnum(name, UIPanelType::Null);
  if (panel == UIPanelType::Null) return openDeveloperScene(name);
  UIManager::Instance()->PushPanel(panel);
  return true;
}

bool Robot::open(const Words& words) { return words[0] == "game" ? pushGame(words) : pushPanel(words); }

void Robot::openInstead(const Words& words) {
  afterSignIn([words] {
    if (open(words)) return;
    std::cerr << "expected " << (words[0] == "game" ? gameName : panelName) << '\n';
    GameApplication::ended = true;
  });
}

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
    if (player_) std::cerr << "on the screen:\n" << player_->screen();
    return false;
  }
  return true;
}

static Robot::Words wordsOf(const std::string& line) {  // by spaces; "quoted text" is one word
  Robot::Words words;
  for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
    const bool quoted = line[at] == '"';
    const size_t end = std::min(line.size(), quoted ? line.find('"', at + 1) : line.find_first_of(" \t\r", at));
    words.push_back(line.substr(at + quoted, end - at - quoted));
    at = end + quoted;
  }
  return words;
}

static Robot::Words Numbers(const Robot::Words& words) {  // those that must be some
  if (words[0] == "wait" || words[0] == "wander") return {words[1]};
  if (words[0] == "set" || ((words[0] == "see" || words[0] == "gone" || words[0] == "key") && words.size() > 2))
    return {words[2]};
  return {};
}

bool Robot::line(const std::string& text) {
  const Words words = wordsOf(text);
  return words.empty() || words[0][0] == '#' || (act(words) && wentWell());
}

bool Robot::wentWell() {
  std::vector<std::string> wrong = std::exchange(logged_, {});
  for (; thrown_ < errors().size(); ++thrown_) wrong.push_back(errors()[thrown_]);
  for (; missed_ < missing().size(); ++missed_) wrong.push_back(Voices::Remedy(missing()[missed_], scene_));
  for (const std::string& text : wrong) {
    const auto tells = [&](const std::string& words) { return text.find(words) != text.npos; };
    if (std::ranges::none_of(expected_, tells)) return fail("nothing to go wrong, but: " + text);
  }
  return true;
}

bool Robot::act(const Words& words) {
  const std::string &verb = words[0], first = words.size() > 1 ? words[1] : "";
  static const std::map<std::string, size_t> needs = {{"wait", 1}, {"tap", 1},    {"drag", 2},  {"key", 1},
                                                      {"see", 1},  {"gone", 1},   {"shot", 1},  {"clock", 2},
                                                      {"set", 2},  {"expect", 1}, {"wander", 1}};
  if (const auto need = needs.find(verb); need != needs.end() && words.size() <= need->second)
    return fail("more words behind '" + verb + "'");
  for (const std::string& number : Numbers(words))
    if (number.find_first_not_of("0123456789.") != number.npos) return fail("a number, not '" + number + "'");
  if (verb == "set" && first == "seed") {
    Random::seed(seed_ = std::stoull(words[2]));
    return true;
  }
  if (verb == "expect") {
    expected_.push_back(first);
    return true;
  }
  if (verb == "forget") {
    expected_.clear();
    return true;
  }
  if (verb == "start") {
    start();
    ID::isAgreeProtocol = first != "asking";
    GuideManager::isWanted = first == "guided";
    return true;
  }
  if (verb == "by") return (byRemote_ = first == "remote") || first == "touch" || fail("remote or touch");
  if (verb == "service") return change(first);
  if (verb == "clock") return setClock(words);
  if (verb == "window") return resize(first);
  if (!world_ && !signIn()) return false;
  if (verb == "member") return becomeMember(first.empty() ? "year" : first);
  if (verb == "game") return openGame(words);
  if (verb == "panel") return openPanel(first);
  if (verb == "wait") {
    player_->run(std::stod(first));
    return true;
  }
  if (verb == "tap") return tap(first);
  if (verb == "wander") return wander(std::stod(first));
  if (verb == "unlock") return unlock();
  if (verb == "drag") return drag(words);
  if (verb == "key") return press(words);
  if (verb == "see") return look(words, true);
  if (verb == "gone") return look(words, false);
  if (verb == "shot") return Screen::save(*world_, first) || fail("a picture in " + first);
  if (verb == "print") return print(first);
  return fail("a word that the robot knows, not '" + verb + "'");
}

bool Robot::fail(std::string expected) {
  why_ = "expected " + std::move(expected);
  return false;
}

bool Robot::openGame(const Words& words) {
  if (!pushGame(words)) return fail(gameName);
  scene_ = words[1];
  fitToScreen();
  return true;
}
bool Robot::openPanel(const std::string& name) {
  const UIPanelType type = parseEnum(name, UIPanelType::Null);
  if (type == UIPanelType::Null) return openDeveloperScene(name) || fail(panelName);
  UIManager::Instance()->PushPanel(type);
  scene_ = name + "Panel";
  fitToScreen();
  return player_->until(10, [&] {
    const Ref<BasePanel> panel = UIManager::Instance()->GetPanel(ScriptPanels::exists(type) ? UIPanelType::Lua : type);
    return panel && panel == UIManager::Instance()->Current();
  }) || fail("the panel to open within 10 seconds");
}
bool Robot::becomeMember(const std::string& term) {
  Value order = Value::map();
  order.add("clientId", ID::usrId);
  order.add("skuCode", "qembo_" + term);
  const auto isOver = std::make_shared<bool>(false);
  PlatformCallBack::MallPay(toJson(order), [isOver](const std::string&) {
    OrderDataMgr::Instance()->Authen([isOver](bool) { *isOver = true; });
  });
  const auto pay = [&] {
    if (player_->see("tiMuLabel")) passLock(*player_);
    else player_->tap("payBtn");
    return *isOver;
  };
  const bool isPaid = player_->until(20, pay) && OrderDataMgr::Instance()->OrderedYQM();
  if (const Ref<BasePanel> page = UIManager::Instance()->Current()) page->OnResume();  // as after the order page
  return isPaid || fail("a signed-in user to buy a month, a quarter or a year");
}
bool Robot::wander(double seconds) {
  Wanderer wanderer(*this, seed_, seconds);
  const auto browser = std::exchange(PlatformCallBack::webView, [](const std::string&) { return true; });
  const std::string wrong = wanderer.roam();
  PlatformCallBack::webView = browser;
  std::cout << wanderer.report() << std::endl;
  return wrong.empty() || fail(wrong);
}
bool Robot::tap(const std::string& what) {
  if (!byRemote_)
    return player_->until(2, [&] { return player_->tap(what); }) || fail("\"" + what + "\", to be tapped");
  player_->until(2, [&] { return bool(player_->see(what)); });
  const Ref<Node> shown = player_->see(what);
  return (shown && chooseByRemote(*player_, *shown)) || fail("\"" + what + "\", within the remote's reach");
}
bool Robot::unlock() {
  const auto byRemote = [this](Node& digit) { chooseByRemote(*player_, digit); };
  const bool isOpen = byRemote_ ? passLock(*player_, byRemote) : passLock(*player_);
  return isOpen || fail("the parents' lock, and that its answer opens it");
}
bool Robot::drag(const Words& words) {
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
  for (int times = words.size() > 2 ? std::stoi(words[2]) : 1; times > 0; --times) player_->press(key->second);
  return true;
}
bool Robot::look(const Words& words, bool there) {
  const double within = words.size() > 2 ? std::stod(words[2]) : 0;
  return player_->until(within, [&] { return bool(player_->see(words[1])) == there; }) ||
         fail("\"" + words[1] + (there ? "\" to be seen" : "\" to be gone"));
}

bool Robot::print(const std::string& what) {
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
  std::cout.flush();
  return true;
}

bool Robot::resize(const std::string& size) {
  int w = 0, h = 0;
  if (std::sscanf(size.c_str(), "%dx%d", &w, &h) != 2 || w < 1 || h < 1) return fail("a size, such as 1024x768");
  Screen::openHidden(w, h);
  if (world_) fitToScreen();
  return true;
}

// A window does so in every frame, before a page can measure itself.
void Robot::fitToScreen() {
  world_->canvas().size = Screen::size();
  world_->canvas().fit();
}

bool Robot::change(const std::string& how) {
  static const std::map<std::string, service::Fault> faults = {{"slow", service::Fault::Slow},
                                                               {"broken", service::Fault::Broken},
                                                               {"error", service::Fault::Error},
                                                               {"full", service::Fault::Full}};
  if (const auto fault = faults.find(how); fault != faults.end()) service_.set(fault->second);
  else if (how == "stop") service_.stop();
  else if (how == "start") {
    service_.stop();
    service_.set(service::Fault::None);
    service_.start();
  } else return fail("stop, start, slow, broken, error or full");
  if (how != "start" && how != "slow")
    expected_.insert(expected_.end(), {"请求：", "requestError", "无网络", "no net"});
  return true;
}

bool Robot::setClock(const Words& words) {
  DateTime time;
  if (words.size() < 3 || !DateTime::Parse(words[1] + " " + words[2] + (words[2].size() == 5 ? ":00" : ""), time))
    return fail("a date and a time, such as 2026-12-31 23:59");
  const time_t real = ::time(nullptr);  // the service's clock is shifted from this, however often ours was set
  tm local{};
  localtime_r(&real, &local);
  service_.shiftClock(time.seconds - (real + local.tm_gmtoff));
  DateTime::SetNow(time);
  hasOwnClock_ = true;
  return true;
}

}  // namespace app
