#include "engine/world.h"

#include <cstdio>
#include <limits>
#include <mutex>
#include <numeric>
#include <optional>
#include <random>
#include <stdexcept>

#include "engine/anim.h"
#include "engine/files.h"
#include "engine/guard.h"
#include "engine/input.h"
#include "engine/life.h"
#include "engine/random.h"
#include "engine/sound.h"
#include "engine/tween.h"

namespace eng {

// ---- object numbers ----

namespace detail {
static std::vector<Slot> table(1);
static std::vector<uint32_t> freeSlots;
Slot* slots = table.data();

void throwAbsent(std::string_view type) {
  struct Absent final : std::exception {
    std::string text;
    const char* what() const noexcept override { return text.c_str(); }
  } absent;
  absent.text = "absent " + std::string(type);
  throw absent;
}
}  // namespace detail

using detail::freeSlots, detail::slots, detail::table;

Object::Object() {
  if (freeSlots.empty()) {
    freeSlots.push_back(uint32_t(table.size()));
    table.push_back({});
    slots = table.data();
  }
  static uint64_t made = 0;
  const uint32_t index = freeSlots.back();
  freeSlots.pop_back();
  id_ = ++made << detail::slotBits | index;
  slots[index] = {this, id_};
}
Object::~Object() { retire(); }
void Object::retire() {
  detail::Slot& slot = detail::slotOf(id_);
  if (slot.object != this) return;
  slot.object = nullptr;
  freeSlots.push_back(uint32_t(&slot - slots));
}

// ---- what went wrong ----

static std::vector<std::string> errorList, missingList;
const std::vector<std::string>& errors() { return errorList; }
const std::vector<std::string>& missing() { return missingList; }

void reportException(std::string_view where, std::string_view whose) {
  std::string text(whose);
  if (!text.empty()) text += ' ';
  text += where;
  try {
    throw;
  } catch (const std::exception& error) { text += std::string(": ") + error.what(); } catch (...) {
    text += ": unknown exception";
  }
  fprintf(stderr, "error in %s\n", text.c_str());
  errorList.push_back(std::move(text));
}
void noteMissing(const Node& in, std::string_view what) {
  std::string text = in.name() + ": " + std::string(what);
  for (const std::string& known : missingList)
    if (known == text) return;
  fprintf(stderr, "missing %s\n", text.c_str());
  missingList.push_back(std::move(text));
}

// ---- chance ----

static std::mt19937_64 generator;
static std::optional<uint64_t> justSet;
void Random::seed(uint64_t seed) {
  generator.seed(seed);
  justSet = seed;
}
uint64_t Random::begin() {
  const uint64_t seed = justSet ? *justSet : uint64_t(between(1, std::numeric_limits<int>::max()));
  generator.seed(seed);
  justSet.reset();
  return seed;
}
int Random::between(int first, int last) {
  return last <= first ? first : std::uniform_int_distribution<int>(first, last)(generator);
}
float Random::real(double least, double most) {
  constexpr int steps = 1'000'000;
  return float(least + (most - least) * between(0, steps) / steps);
}
std::vector<int> Random::distinct(int count, int first, int last) {
  std::vector<int> all;
  for (int i = first; i <= last; ++i) all.push_back(i);
  if (count > int(all.size()))
    throw std::invalid_argument("there are no " + std::to_string(count) + " different numbers from " +
                                std::to_string(first) + " to " + std::to_string(last));
  shuffle(all);
  all.resize(size_t(count));
  return all;
}
std::vector<int> Random::mixed(int count) {
  std::vector<int> all(static_cast<size_t>(count));
  std::iota(all.begin(), all.end(), 0);
  mix(all);
  return all;
}

// ---- the frame ----

static std::mutex postLock;
static std::vector<Handler<>> posted;
void World::post(Handler<> call) {
  std::lock_guard lock(postLock);
  posted.push_back(std::move(call));
}
static void runPosted() {
  std::vector<Handler<>> calls;
  {
    std::lock_guard lock(postLock);
    calls.swap(posted);
  }
  for (const Handler<>& call : calls) guarded(nullptr, "posted call", call);
}

World::World(uint64_t seed) : root_(Life::makeRoot()), canvas_(root_.add("canvas")) {
  InputPass::open(root_);
  Time::now = Time::realNow = Time::delta = Time::realDelta = 0;
  Time::frame = 0;
  Time::scale = Time::tempo = Tween::globalSpeed = 1;
  errorList.clear();
  missingList.clear();
  Random::seed(seed);
  canvas_.size = {1280, 720};
  current_ = canvas_;
  setUnit(72);
}
void World::setUnit(float to) {
  unit = to;
  if (current_) current_->scale = Vec{1, 1, 1} * (1 / unit);
}
World::~World() {
  Sound::stopAll();
  root_.destroy();
  Life::collect();
  Tween::advanceAll();  // without their owners they end, and their memory goes
  InputPass::clear();
}

void World::frame(double seconds) {
  ++Time::frame;
  Time::realDelta = std::min(seconds, Time::longest);
  Time::realNow += Time::realDelta;
  Time::delta = Time::realDelta * Time::scale * Time::tempo;
  Time::now += Time::delta;

  runPosted();
  Life::start();
  InputPass::handle();
  const double delta = Time::delta;
  Time::inStep = true;
  for (steps_ += delta; steps_ + 1e-9 >= Time::step; steps_ -= Time::step) {
    Time::delta = Time::step;
    Life::each("step", &Component::step);
    ContactPass::step();
    InputPass::stepDone();
  }
  Time::inStep = false;
  Time::delta = delta;
  Life::each("update", &Component::update);
  Tween::advanceAll();
  Anim::advanceAll();
  Sound::advance();
  detail::Task::runDue(false);
  Life::each("late", &Component::late);
  Anim::showBegun();
  Life::fitShown(root_);
  detail::Task::runDue(true);
  InputPass::frameDone();
  Life::collect();
  Preferences::frameDone();
}

void World::pass(double seconds) {
  constexpr double most = 0.125;
  const double lived = std::min(seconds, Time::longest);
  const int frames = std::max(1, int(std::ceil(lived / most)));
  for (int i = 0; i < frames; ++i) frame(lived / frames);
}

}  // namespace eng
