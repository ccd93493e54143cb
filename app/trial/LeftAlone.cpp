#include "app/trial/LeftAlone.h"

#include <algorithm>
#include <stdexcept>
#include <thread>

#include "app/core/RealTime.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/ui/IVideoCtrl.h"
#include "engine/http.h"
#include "engine/measure.h"
#include "engine/player.h"
#include "engine/screen.h"

namespace app {
namespace {

template <class T> bool runsIn(const Node& node, bool (*counts)(const T&)) {
  if (!node.running()) return false;
  if (const Ref<T> own = node.has<T>(); own && counts(*own)) return true;
  return std::ranges::any_of(node.children(), [&](const Node* child) { return runsIn(*child, counts); });
}
bool playsFilm(const BasePanel& page) {
  return runsIn<IVideoCtrl>(page.node(), [](const IVideoCtrl& video) { return video.IsPlaying(); });
}
bool playsGame(const BasePanel& page) {
  return runsIn<GameBasePanel>(page.node(), [](const GameBasePanel& game) { return !game.isOverGame; });
}

void rest(World& world, double seconds) {
  LeftAlone::RunUntil(world, seconds, [] { return false; });
}

}  // namespace

bool LeftAlone::RunUntil(World& world, double atMost, const std::function<bool()>& done) {
  for (const Stopwatch watch; !done();) {
    if (watch.seconds() > atMost) return false;
    if (!Screen::frame(world)) throw std::runtime_error("the bench was stopped");
  }
  return true;
}

LeftAlone LeftAlone::Watch(World& world, Ref<BasePanel> page) {
  constexpr double untilCalm = 15, forReplies = 0.3, untilFilm = 5, watched = 2;  // seconds
  const auto isGone = [&] { return !page || !page->running(); };
  Screen::keepLively();  // as after the tap that opened it
  rest(world, forReplies);
  Player child(world);
  child.eachFrame = [] {
    if (Http::running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  };
  child.until(untilCalm, [&] { return isGone() || RealTime::IsNeeded(); });
  const bool isFilm = RealTime::IsNeeded() && RunUntil(world, untilFilm, [&] { return !isGone() && playsFilm(*page); });
  if (RealTime::IsNeeded() && !isFilm) child.run(untilCalm);
  rest(world, forReplies);
  if (isGone()) return {};
  const AloneAs as = isFilm ? AloneAs::Film : playsGame(*page) ? AloneAs::Game : AloneAs::Page;
  const double before = Measure::processor();
  const Stopwatch watch;
  rest(world, watched);
  return {as, (Measure::processor() - before) / watch.seconds() * 100};
}

}  // namespace app
