#include "app/trial/Robot.h"

#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <iostream>
#include <memory>
#include <thread>

#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/measure.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/sound.h"
#include "engine/worker.h"

namespace app {

// A request takes as long as it takes: while one is under way, the app's time runs no faster than the clock's.
static void keepPace() {
  for (int i = 0; i < 80 && (Http::running() || Worker::running()); ++i)
    std::this_thread::sleep_for(std::chrono::microseconds(200));
}

Robot::OwnData::OwnData()
    : before(Files::dataPath()),
      own(getenv("APP_DATA") ? "" : std::filesystem::temp_directory_path() / ("robot" + std::to_string(getpid()))) {
  if (!own.empty()) Files::setDataPath(own);
}
Robot::OwnData::~OwnData() {
  if (own.empty()) return;
  Http::shutdown();
  Worker::wait();
  Files::remove(own);
  Files::setDataPath(before);
}

Robot::Robot(service::Server& service) : service_(service), usual_(GameRoot::pushPanel) {
  service_.start();
  PathNetJsonMgr::service = service_.url().substr(0, service_.url().size() - 1);
}
Robot::~Robot() { GameRoot::pushPanel = usual_; }

void Robot::start(bool asChild) {
  GameRoot::pushPanel = asChild ? usual_ : Handler<int, Handler<>>([](int, Handler<>) {});
  player_.reset();
  world_.reset();
  world_ = std::make_unique<World>(seed_);
  player_ = std::make_unique<Player>(*world_);
  player_->eachFrame = keepPace;
  startApp(*world_);
  player_->frame();
}

void Robot::openInstead(const Words& words) {
  GameRoot::pushPanel = [words](int, Handler<>) {
    std::string why;
    const UIPanelType panel = parseEnum(words.size() > 1 ? words[1] : "", UIPanelType::Null);
    if (words[0] == "game") openGame(words, why);
    else if (panel != UIPanelType::Null) UIManager::Instance()->PushPanel(panel);
    else why = "--panel wants the name of a panel, without \"Panel\": Review";
    if (!why.empty()) std::cerr << why << '\n';
  };
}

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
  if (words[0] == "wait") return {words[1]};
  if (words[0] == "set" || ((words[0] == "see" || words[0] == "gone" || words[0] == "key") && words.size() > 2))
    return {words[2]};
  return {};
}

bool Robot::line(const std::string& text) {
  const Words words = wordsOf(text);
  if (words.empty() || words[0][0] == '#') return true;
  const std::string &verb = words[0], first = words.size() > 1 ? words[1] : "";
  static const std::map<std::string, size_t> needs = {{"wait", 1}, {"tap", 1},  {"drag", 2},  {"key", 1}, {"see", 1},
                                                      {"gone", 1}, {"shot", 1}, {"clock", 2}, {"set", 2}};
  if (const auto need = needs.find(verb); need != needs.end() && words.size() <= need->second)
    return fail("more words behind '" + verb + "'");
  for (const std::string& number : Numbers(words))
    if (number.find_first_not_of("0123456789.") != number.npos) return fail("a number, not '" + number + "'");
  if (verb == "set" && first == "seed") {
    Random::seed(seed_ = std::stoull(words[2]));
    return true;
  }
  if (verb == "start") return restart();
  if (verb == "service") return change(first);
  if (verb == "clock") return setClock(words);
  if (verb == "window") return resize(first);
  if (!world_) start(false);
  if (verb == "game") return openGame(words, why_ = {}), why_.empty();
  if (verb == "panel") return openPanel(first);
  if (verb == "wait") return player_->run(std::stod(first)), true;
  if (verb == "tap")
    return player_->until(2, [&] { return player_->tap(first); }) || fail("\"" + first + "\", to be tapped");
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

bool Robot::restart() {
  start();
  return true;
}
bool Robot::openPanel(const std::string& name) {
  const UIPanelType type = parseEnum(name, UIPanelType::Null);
  if (type == UIPanelType::Null) return fail("the name of a panel, without \"Panel\"");
  UIManager::Instance()->PushPanel(type);
  return player_->until(10, [&] {
    const Ref<BasePanel> panel = UIManager::Instance()->GetPanel(type);
    return panel && panel == UIManager::Instance()->Current();
  }) || fail("the panel to open within 10 seconds");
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
  else if (what == "score") {
    std::string score;
    tellScore(score);
    std::cout << score << '\n';
  } else return fail("tree, missing, errors, score, sounds or memory");
  std::cout.flush();
  return true;
}

bool Robot::resize(const std::string& size) {
  int w = 0, h = 0;
  if (std::sscanf(size.c_str(), "%dx%d", &w, &h) != 2 || w < 1 || h < 1) return fail("a size, such as 1024x768");
  Screen::openHidden(w, h);
  return true;
}

bool Robot::change(const std::string& how) {
  static const std::map<std::string, service::Fault> faults = {
      {"slow", service::Fault::Slow}, {"broken", service::Fault::Broken}, {"error", service::Fault::Error}};
  if (const auto fault = faults.find(how); fault != faults.end()) service_.set(fault->second);
  else if (how == "stop") service_.stop();
  else if (how == "start") service_.stop(), service_.set(service::Fault::None), service_.start();
  else return fail("stop, start, slow, broken or error");
  return true;
}

bool Robot::setClock(const Words& words) {
  DateTime time;
  if (words.size() < 3 || !DateTime::Parse(words[1] + " " + words[2] + (words[2].size() == 5 ? ":00" : ""), time))
    return fail("a date and a time, such as 2026-12-31 23:59");
  service_.shiftClock(time.seconds - DateTime::Now().seconds);
  DateTime::SetNow(time);
  return true;
}

}  // namespace app
