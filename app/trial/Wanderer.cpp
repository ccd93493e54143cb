#include "app/trial/Wanderer.h"

#include <malloc.h>

#include <algorithm>
#include <span>
#include <sstream>
#include <stdexcept>

#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/ui/UIManager.h"
#include "app/ui/lock_test.h"
#include "engine/measure.h"
#include "engine/screen.h"

namespace app {

constexpr double minute = 60, hour = 60 * minute;

static std::string page() {  // the one on top, or the game that it runs
  const Ref<BasePanel> top = UIManager::Instance()->Current();
  auto* const host = dynamic_cast<LoadingGamePanel*>(top.get());
  if (host && host->GetGameBasePanel()) return std::string(host->GetGameBasePanel()->type().name);
  return top ? top->node().name() : "nothing";
}

static void findControls(Node& node, std::vector<Ref<Node>>& found) {
  if (!node.running()) return;
  if (const Ref<Touch> touch = Input::touchOf(node); touch && touch->usable() && Player::visible(node)) {
    const Node* hit = Input::hit(Player::placeOf(node));
    while (hit && hit != &node) hit = hit->parent();
    if (hit) found.push_back(node);
  }
  for (Node* child : node.children()) findControls(*child, found);
}

std::string Wanderer::roam(double seconds) {
  try {
    while (time_ < seconds) {
      mindDays();
      mindService();
      const double before = Time::realNow;
      move();
      perform("wait " + std::to_string(between(0.05, 1.2)));
      time_ += Time::realNow - before;
      mindWay();
    }
    perform("service start");
    mindMemory();
    return {};
  } catch (const std::runtime_error& error) {
    std::string story = std::string(error.what()) + ", after " + std::to_string(int(time_)) + " s; the last moves:";
    for (const std::string& step : std::span(trail_).last(std::min(trail_.size(), size_t(12))))
      story += "\n    " + step;
    return story;
  }
}

void Wanderer::perform(const std::string& line) {
  std::istringstream lines(line);
  if (!robot_.play(lines, "wandering")) throw std::runtime_error(robot_.why());
}

void Wanderer::move() {
  Player& child = robot_.player();
  const double kind = between(0, 1);
  if (trail_.size() > 100) trail_.erase(trail_.begin(), trail_.begin() + 50);
  trail_.push_back(page());
  if (child.see("tiMuLabel") && chanceOf(0.6)) {
    passLock(child);
  } else if (kind < 0.62) {
    tapSomething();
  } else if (kind < 0.86) {
    const int key = int(Key::Up) + int(between(0, 5));
    trail_.back() += ": key " + std::to_string(key);
    child.press(Key(key));
  } else if (kind < 0.91) {
    trail_.back() += ": back";
    child.press(Key::Escape);
  } else if (kind < 0.96) {
    trail_.back() += ": drag";
    child.drag(anyPlace(), anyPlace());
  } else {
    trail_.back() += ": blind tap";
    child.tapAt(anyPlace());
    Screen::draw(robot_.world());
  }
}

void Wanderer::tapSomething() {
  std::vector<Ref<Node>> controls;
  findControls(robot_.world().canvas(), controls);
  if (controls.empty()) return;
  const auto nameOf = [here = page()](Ref<Node> control) {
    return here + ": " + control->parent()->name() + "/" + control->name();
  };
  std::ranges::shuffle(controls, chance_);
  const auto timesTried = [&](Ref<Node> control) { return tried_[nameOf(control)]; };
  const Ref<Node> control = chanceOf(0.7) ? std::ranges::min(controls, {}, timesTried) : controls.front();
  const Vec place = Player::placeOf(*control);
  ++tried_[trail_.back() = nameOf(control)];
  robot_.player().tapAt(place);
  if (chanceOf(0.1)) robot_.player().tapAt(place);  // in haste
}

// What failed meanwhile may still be told for a while; after that, a failed request is an error again.
void Wanderer::mindService() {
  static constexpr const char* faults[] = {"stop", "slow", "broken", "error"};
  if (time_ < nextFault_) return;
  if (service_ == Healthy) {
    perform(trail_.emplace_back(std::string("service ") + faults[int(between(0, std::size(faults)))]));
    service_ = Failing;
    nextFault_ = time_ + between(3, 20);
  } else if (service_ == Failing) {
    perform(trail_.emplace_back("service start"));
    service_ = Recovering;
    nextFault_ = time_ + minute;
  } else {
    perform("forget");
    service_ = Healthy;
    nextFault_ = time_ + between(2 * minute, 15 * minute);
  }
}

// A day lasts half an hour. Every other morning the app is started anew, as it is whenever the child has left it.
void Wanderer::mindDays() {
  const bool isNewDay = time_ >= nextDay_;
  if (isNewDay) {
    nextDay_ += hour / 2;
    perform("clock " + DateTime{DateTime::Now().seconds + int64_t(24 * hour)}.Text("%Y-%m-%d") + " 10:00");
  }
  if (GameApplication::ended || (isNewDay && chanceOf(0.5))) perform(trail_.emplace_back("start"));
}

void Wanderer::mindWay() {
  const std::string here = page();
  pages_.insert(here);
  if (here != "MapPrimaryPanel") {
    if (time_ - lastOnMap_ > hour / 3) throw std::runtime_error("a way back to the map from " + here);
    return;
  }
  lastOnMap_ = time_;
  memory_.push_back(double(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6);
}

// Closed pages are kept, so the first half may grow. The second shows whether that ever ends.
void Wanderer::mindMemory() const {
  constexpr double mostGrowth = 10;  // megabytes
  if (time_ < hour) return;
  const size_t quarter = memory_.size() / 4;
  const double then = std::ranges::min(std::span(memory_).subspan(2 * quarter, quarter));
  const double now = std::ranges::min(std::span(memory_).last(quarter));
  if (now > then + mostGrowth)
    throw std::runtime_error("memory to stay at " + std::to_string(int(then)) + " MB, not " + std::to_string(int(now)));
}

std::string Wanderer::report() const {
  const auto isGame = [](const std::string& name) { return name.starts_with("GamePrimary"); };
  const auto games = size_t(std::ranges::count_if(pages_, isGame));
  return std::to_string(pages_.size() - games) + " pages and " + std::to_string(games) + " games seen; " +
         std::to_string(int(Measure::memory())) + " MB at the end";
}

}  // namespace app
