/*
 * Uses the app at random for a given span of the app's time and gathers what went wrong, each
 * complaint with the moves that led to it. roam() is the loop: every round sets the day, the
 * service and the films, looks where the child is, and then makes one move and waits. mindWay()
 * has to come before the steps that follow it, since they go by the `here_` and `movesHere_` that
 * it sets. Moves go straight to the player, while lines go through perform(), which turns a failed
 * line into a complaint. roam() returns the complaints as one text, empty when there are none.
 */
#include "app/trial/Wanderer.h"

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <iostream>
#include <span>
#include <sstream>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/EyeShieldManager.h"
#include "app/content/StageManager.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/core/RealTime.h"
#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/trial/Everything.h"
#include "app/ui/UIManager.h"
#include "app/ui/lock_test.h"
#include "engine/http.h"
#include "engine/measure.h"
#include "engine/screen.h"
#include "engine/worker.h"

namespace app {

constexpr double minute = 60, hour = 60 * minute;
constexpr std::string_view theMap = "MapPrimary", gameMark = "GamePrimary";

// ---- what it sees ----

static std::string_view gameIn(const Node& node) {  // "T1L2"; empty: none
  if (!node.running()) return {};
  for (const Component* component : node.components())
    if (component->type().name.starts_with(gameMark)) return component->type().name.substr(gameMark.size());
  // Depth first, so the first game found in the order of the children wins.
  for (const Node* child : node.children())
    if (const std::string_view game = gameIn(*child); !game.empty()) return game;
  return {};
}

// A control counts if a tap at its place would reach it or something inside it. The hit node is
// followed up through its parents for that, so whatever lies under another page is left out.
static void findControls(Node& node, std::vector<Ref<Node>>& found) {
  if (!node.running()) return;
  if (const Ref<Touch> touch = Input::touchOf(node); touch && touch->usable() && Input::shows(node)) {
    const Node* hit = Input::hit(Player::placeOf(node));
    while (hit && hit != &node) hit = hit->parent();
    if (hit) found.push_back(node);
  }
  for (Node* child : node.children()) findControls(*child, found);
}

static std::string wordsOn(const Node& node) {  // without figures, which would make one control look like many
  if (!node.running()) return {};
  const Ref<Text> text = node.has<Text>();
  std::string words = text ? text->text : "";
  std::erase_if(words, [](char c) { return c >= '0' && c <= '9'; });
  // Words are taken from the first node that has some: one that shows just "12" is empty without
  // its figures, and the search goes on in its children.
  for (size_t i = 0; i < node.children().size() && words.empty(); ++i) words = wordsOn(*node.children()[i]);
  return words;
}

static bool leadsOut(Ref<Node> control) {
  static const std::set<std::string> names = {"closeBtn", "CloseBtn", "backBtn", "BackBtn", "btnBack", "mapBtn"};
  return names.contains(control->name()) || wordsOn(*control) == "离开";
}

static std::string nameOfPage(Ref<BasePanel> page) {
  for (const auto& [type, panel] : UIManager::Instance()->PeekAllPanel())
    if (page && panel == page) return nameOf(type);
  return "nothing";
}

static double heap() {  // megabytes in use; the sanitizers keep a heap of their own, and look for leaks themselves
  const struct mallinfo2 info = mallinfo2();
  // Large blocks that malloc maps one by one are not part of `uordblks`, so `hblkhd` is added.
  return double(info.uordblks + info.hblkhd) / 1e6;
}

// ---- its day ----

Wanderer::Wanderer(Driver& robot, uint64_t seed, double seconds)
    : robot_(robot),
      chance_(seed),
      length_(seconds),
      usualPace_(robot.player().eachFrame),
      errands_(builtGames(1, lastLessonUnit)) {
  std::ranges::copy(builtGames(lastChallengeUnit + 1, lastUnit), std::back_inserter(errands_));
  // Higher than any weight, so the first weighing of a quarter replaces it.
  leastHeap_.fill(HUGE_VAL);
  hurry();
}
// The pace set by hurry() holds `this`, so it must be gone from the player before the wanderer is.
Wanderer::~Wanderer() { robot_.player().eachFrame = usualPace_; }

void Wanderer::hurry() {  // it goes on as soon as a reply is there
  robot_.player().eachFrame = [this] {
    if (RealTime::IsNeeded()) return usualPace_();
    Http::wait(Player::frameLength);
    if (Worker::running()) Worker::wait();
  };
}

std::string Wanderer::roam() {
  constexpr size_t mostComplaints = 20;
  for (double nextReport = hour; time_ < length_ && complaints_.size() < mostComplaints;) {
    mindDays();
    mindService();
    mindFilms();
    // Taken after the first three steps, so the time that their lines need does not count towards
    // `length_`.
    const double before = Time::realNow;
    mindWay();
    mindScreen();
    mindMemory();
    mindCourse();
    move();
    // This line also judges the move before it: the robot blames a line for errors logged since
    // the last one. So the complaint comes while the move is still the latest in the trail.
    perform("wait " + std::to_string(between(0.05, 1.2)));
    time_ += std::max(Time::realNow - before, 0.);
    // No report at the very end: a run of three hours reports after the first and the second.
    if (time_ < nextReport || time_ >= length_) continue;
    std::cout << report() << std::endl;
    nextReport += hour;
  }
  perform("service start");
  judgeMemory();
  std::string all;
  for (const std::string& complaint : complaints_) all += (all.empty() ? "" : "\n  and ") + complaint;
  return all;
}

void Wanderer::perform(const std::string& line) {
  std::istringstream lines(line);
  constexpr std::string_view opening = "expected ";  // the robot says that once, before all complaints
  // Relies on every why() beginning with `opening`; a shorter text would make substr() throw.
  if (!robot_.play(lines, "wandering")) complain(robot_.why().substr(opening.size()));
}

void Wanderer::complain(const std::string& what) {
  constexpr size_t movesTold = 12;
  std::string story = what + ", after " + std::to_string(int(time_)) + " s; the last moves:";
  for (const std::string& step : std::span(trail_).last(std::min(trail_.size(), movesTold))) story += "\n    " + step;
  complaints_.push_back(story);
}

void Wanderer::move() {
  Player& child = robot_.player();
  const double kind = between(0, 1);
  // At 101 entries the oldest 50 go. What stays is far more than the 12 that complain() tells.
  if (trail_.size() > 100) trail_.erase(trail_.begin(), trail_.begin() + 50);
  trail_.push_back(here_);
  if (child.see("tiMuLabel") && chanceOf(0.6)) {
    passLock(child);
  } else if ((isHomesick() && !isAbsorbed() && chanceOf(0.25)) || (staysGuest() && child.see("payBtn"))) {
    // One `kind` decides among the branches below: 62% taps, 22% keys, 4% back, 8% drags and 4%
    // blind taps. An absorbed child does not go back, so its share falls to the drags, which then
    // make 12%.
    goBack();
  } else if (kind < 0.62) {
    tapSomething();
  } else if (kind < 0.84) {
    // Up or one of the four keys that follow it in `Key`, so the order of that enum matters here.
    const int key = int(Key::Up) + int(between(0, 5));
    trail_.back() += ": key " + std::to_string(key);
    child.press(Key(key));
  } else if (kind < 0.88 && !isAbsorbed()) {
    goBack();
  } else if (kind < 0.96) {
    trail_.back() += ": drag";
    child.drag(anyPlace(), anyPlace());
  } else {
    trail_.back() += ": blind tap";
    child.tapAt(anyPlace());
  }
}

void Wanderer::goBack() {
  trail_.back() += ": back";
  robot_.player().press(Key::Escape);
}

void Wanderer::tapSomething() {
  std::vector<Ref<Node>> controls;
  findControls(robot_.world().canvas(), controls);
  const bool wantsOut = (isHomesick() || isTiredOfGame()) && chanceOf(0.75);
  // Being absorbed outweighs the wish to leave. That wish narrows the choice only if there is a
  // way out on the screen; otherwise nothing would be left to tap.
  if (isAbsorbed()) std::erase_if(controls, leadsOut);
  else if (wantsOut && std::ranges::any_of(controls, leadsOut)) std::erase_if(controls, std::not_fn(leadsOut));
  if (controls.empty()) return;
  const auto nameOf = [this](Ref<Node> control) {
    return here_ + ": " + control->parent()->name() + "/" + control->name() + " " + wordsOn(*control);
  };
  const auto timesTried = [&](Ref<Node> control) -> int& { return tried_[std::hash<std::string>()(nameOf(control))]; };
  std::ranges::shuffle(controls, chance_);
  // min() returns the first of equals, so the shuffle decides between controls tried equally
  // often: with counts 3, 0 and 0 either of the last two may come up. In the other 30% the shuffle
  // alone chooses.
  const Ref<Node> control = chanceOf(0.7) ? std::ranges::min(controls, {}, timesTried) : controls.front();
  const Vec place = Player::placeOf(*control);
  ++timesTried(control);
  // Name and place are both taken before the tap, which may close the page and the control with
  // it. A second tap then lands on whatever has come up there.
  trail_.back() = nameOf(control);
  robot_.player().tapAt(place);
  if (chanceOf(0.1)) robot_.player().tapAt(place);  // in haste
}

// What failed meanwhile may still be told for a while; after that, a failed request is an error again.
void Wanderer::mindService() {
  static constexpr const char* faults[] = {"stop", "slow", "broken", "error"};
  // How the app's parts log that a request has failed, beyond what the robot expects by itself.
  static constexpr const char* toldOfFailure[] = {"could not be had",
                                                  "积分获取失败",
                                                  "数据获取出错",
                                                  "获取Token失败",
                                                  "获取分享打卡记录失败",
                                                  "获取用户分享信息失败",
                                                  "下载失败",
                                                  "GetPointBalance",
                                                  "网络超时",
                                                  "兑换失败",
                                                  "访问QB_storymode_column出错",
                                                  "start-up goes on without an answer"};
  // The service goes round through three states: Healthy for 2 to 15 minutes, Failing for 3 to 20
  // seconds, and Recovering for one minute, in which it works again but the errors are still
  // expected.
  if (time_ < nextFault_) return;
  if (service_ == Healthy) {
    perform(trail_.emplace_back(std::string("service ") + faults[int(between(0, std::size(faults)))]));
    for (const char* words : toldOfFailure) perform(std::string("expect \"") + words + '"');
    ++faults_;
    service_ = Failing;
    nextFault_ = time_ + between(3, 20);
  } else if (service_ == Failing) {
    perform("service stop");  // also a slow one drops its requests when it is started anew
    perform(trail_.emplace_back("service start"));
    service_ = Recovering;
    nextFault_ = time_ + minute;
  } else {
    perform("forget");
    service_ = Healthy;
    nextFault_ = time_ + between(2 * minute, 15 * minute);
  }
}

// A day lasts a quarter of an hour. At first the app is started anew on some mornings, and whenever the child has left
// it. A start would sweep away what has piled up, so after a third of the time the app stays alive to the end.
void Wanderer::mindDays() {
  if (time_ >= nextDay_) {
    nextDay_ += hour / 4;
    // The clock leaps to ten in the morning of the next day: from 2026-12-31 23:10 it goes to
    // 2027-01-01 10:00.
    perform("clock " + DateTime{DateTime::Now().seconds + int64_t(24 * hour)}.Text("%Y-%m-%d") + " 10:00");
    isRestartDue_ = chanceOf(0.5);
    isUnitDue_ = time_ > 0;
  }
  const bool refusesAgreement = here_ == "QBService2";  // there is no way on from that
  // Clearing the flag keeps the app from being started anew below, once the early time is over.
  if (!isEarly() && !refusesAgreement) GameApplication::ended = false;
  if (GameApplication::ended || (isEarly() && isRestartDue_ && here_ == theMap)) restart();
}

void Wanderer::restart() {
  static constexpr const char* starts[] = {"start", "start", "start guided", "start asking"};
  perform(trail_.emplace_back(starts[int(between(0, std::size(starts)))]));
  // Sets the pace on the player that the robot has after the start.
  hurry();
  isRestartDue_ = false;
  ++restarts_;
}

bool Wanderer::staysGuest() const { return isEarly() && !wasMember_; }
bool Wanderer::isTiredOfGame() const { return here_ == game_ || here_ == "QuitGame"; }
bool Wanderer::isHomesick() const { return time_ - lastOnMap_ > outing_; }

void Wanderer::mindWay() {
  const double rest = QB::Setting->GetInt(SettingKey::RestTime, EyeShieldManager::usualRest);  // as its parents chose
  // In seconds: with a rest of 600 the child may be away for 1200 + 600 = 1800.
  const double longestAway = hour / 3 + rest;
  if (time_ - lastOnMap_ > longestAway) {
    std::cerr << "on the screen:\n" << robot_.player().screen();
    complain("a way back to the map from " + here_);
    // Without this the next round would complain of the same absence again.
    lastOnMap_ = time_;
    restart();
  }
  const Ref<BasePanel> top = UIManager::Instance()->Current();
  const std::string page = nameOfPage(top), game(top ? gameIn(top->node()) : "");
  const std::string& place = game.empty() ? page : game;
  if (top) pages_.insert(page);
  // 0 on arrival and 1 at the second look, which mindCourse() and mindScreen() wait for.
  movesHere_ = place == here_ ? movesHere_ + 1 : 0;
  here_ = place;
  if (!game.empty()) mindGame(page, game);
  else if (page != gamePage_) absorbedUntil_ = 0;
  if (page != theMap) return;
  lastOnMap_ = time_;
  game_.clear();
  outing_ = chanceOf(0.2) ? between(minute, 4 * minute) : between(10, 40);
}

void Wanderer::mindGame(const std::string& page, const std::string& game) {
  // Goes on only when the game is another than the last. mindWay() clears `game_` on the map, so
  // coming back to the same game from there counts as entering it.
  if (std::exchange(game_, game) == game) return;
  const bool isNew = games_.insert(game).second;
  gamePage_ = page;
  if (isAbsorbed() || (isHomesick() && !isNew)) return;
  const bool playsOn = chanceOf(page == "PKScene" ? 0.3 : 0.04);  // perhaps to its end
  absorbedUntil_ = time_ + (playsOn ? 4 * minute : isNew ? between(20, 50) : between(0, 15));
}

static void catchUpOneUnit() {
  // Read once, so that the scores and the grade belong to the same unit even if the updates move
  // the current one.
  const int unit = QB::Stage->GetCurrentTaskUnit();
  for (const int level : Curriculum::Levels(unit)) {
    QEMBOStageScoreInfo result;
    result.unit = unit;
    result.stage = level;
    result.score = 100;
    QB::Stage->UpdateStageScore(ID::usrId, result, {});
  }
  QB::Account->UpdateUserGrade(ID::usrId, unit * GradeTool::levels, {});
}

void Wanderer::mindCourse() {
  if (here_ != theMap || movesHere_ < 1) return;
  if (!userIsMember()) {  // it may have deleted its account; then the parents buy again
    // The exchange stands last, so the flag stays set until the service is healthy and the
    // purchase is really tried.
    if (wasMember_ && service_ == Healthy && std::exchange(isUnitDue_, false)) perform(trail_.emplace_back("member"));
    return;
  }
  wasMember_ = true;
  if (std::exchange(isUnitDue_, false)) catchUpOneUnit();
  if (!chanceOf(0.06)) return;
  std::erase_if(errands_, [this](const std::string& game) { return games_.contains(game); });
  if (errands_.empty()) return;
  perform(trail_.emplace_back("game " + errands_[size_t(between(0, double(errands_.size())))]));
  // `here_` still names the map until the next mindWay(), so the move after this is told as one
  // made there.
  perform("wait 1");
}

// While there is a screen, the pictures of all that opens are decoded, which takes longer than everything else.
void Wanderer::mindScreen() {
  constexpr double spell = 15;  // seconds
  // insert() runs only from the second look on; otherwise a page left at once would count as
  // drawn.
  const bool isInSpell = time_ >= nextSpell_, isNew = movesHere_ >= 1 && drawn_.insert(here_).second;
  if (isInSpell || isNew || chanceOf(0.003)) pictures_ += Screen::draw(robot_.world());
  // With `nextSpell_` at 600, every round from 600 to the first one at or after 615 is drawn, and
  // the next spell begins 10 to 30 minutes later. Outside a spell the screen is closed again, also
  // after a single picture.
  if (time_ >= nextSpell_ + spell) nextSpell_ = time_ + between(10 * minute, 30 * minute);
  if (time_ < nextSpell_) Screen::close();
}

// A film that is decoded runs by the wall clock. So after one, those of the next half hour only pretend.
void Wanderer::mindFilms() {
  if (!scripted_) {
    if (!RealTime::IsNeeded()) return;
    ++films_;
    ++realFilms_;
    scripted_.emplace().seconds = 20;
    nextRealFilm_ = time_ + hour / 2;
    return;
  }
  // Emptied as it is counted, so no film counts twice.
  films_ += int(std::exchange(scripted_->opened, {}).size());
  if (service_ == Failing && scripted_->open > 0 && chanceOf(0.2)) scripted_->fault = MediaEvent::BrokeOff;
  // Real films come back only when none is open, so that none changes its kind while it runs.
  if (time_ >= nextRealFilm_ && scripted_->open == 0 && !RealTime::IsNeeded()) scripted_.reset();
}

void Wanderer::mindMemory() {
  if (here_ != theMap || time_ < nextWeighing_) return;
  nextWeighing_ = time_ + minute;
  // The share of the run that is over picks the quarter: 3 of 8 hours give 1.5, thus index 1.
  // roam() calls this with `time_` below `length_`, which keeps the index in range.
  double& least = leastHeap_[size_t(time_ / length_ * double(leastHeap_.size()))];
  least = std::min(least, heap());
}

// Closed pages are kept, so the first half may grow. The second shows whether that ever ends.
void Wanderer::judgeMemory() {
  constexpr double mostGrowth = 5;  // megabytes
  // Short runs are not judged, nor those that too many complaints have ended early, as their last
  // quarter would lack weighings.
  if (length_ < 2 * hour || time_ < length_) return;
  std::cout << "the least heap on the map, quarter by quarter:";
  for (const double least : leastHeap_) std::cout << ' ' << std::round(least * 10) / 10;
  std::cout << " MB" << std::endl;
  // The third quarter against the fourth: from 80 MB, 85 still passes and 86 does not.
  const double then = leastHeap_[2], now = leastHeap_[3];
  if (now > then + mostGrowth)
    complain("memory to stay at " + std::to_string(int(then)) + " MB, not " + std::to_string(int(now)));
}

std::string Wanderer::report() const {
  malloc_trim(0);  // what the robot keeps for the next picture is not the app's
  std::ostringstream line;
  line << int(time_ / minute) << " min: " << pages_.size() << " pages, " << games_.size() << " of "
       << builtGames(1, lastUnit).size() << " games, " << films_ << " films (" << realFilms_ << " decoded), "
       << pictures_ << " pictures drawn, " << faults_ << " faults of the service, " << restarts_ << " starts; in unit "
       << QB::Account->GetUserInfo().currentUnit() << "; heap " << int(heap()) << " MB, in all "
       << int(Measure::memory()) << " MB";
  return line.str();
}

}  // namespace app
