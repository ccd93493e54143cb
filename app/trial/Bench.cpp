#include "app/trial/Bench.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>

#include "app/core/AppConfig.h"
#include "app/core/GameRoot.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"
#include "engine/measure.h"
#include "engine/player.h"
#include "engine/screen.h"

namespace app {
namespace {

struct Road {
  World world{1};
  Player child{world};
  std::string broken;  // where the road broke off

  bool until(const char* what, double atMost, const std::function<bool()>& done) {
    for (const Stopwatch watch; broken.empty() && watch.seconds() < atMost;) {
      if (done()) return true;
      Screen::frame(world);
    }
    if (broken.empty()) broken = what;
    return false;
  }
  void rest(double seconds) {
    for (const Stopwatch watch; watch.seconds() < seconds;) Screen::frame(world);
  }
  bool onTop(UIPanelType panel) {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top && top == UIManager::Instance()->GetPanel(panel) && top->inThisPanel;
  }
  Ref<GameBasePanel> game() {
    const Ref<BasePanel> host = UIManager::Instance()->GetPanel(UIPanelType::LoadingGame);
    return host ? static_cast<LoadingGamePanel&>(*host).GetGameBasePanel() : Ref<GameBasePanel>();
  }

  // Presses what shows the text or has the name; how long until the screen answers?
  double press(const std::string& what) {
    if (!until(("\"" + what + "\" to be pressed").c_str(), 10, [&] { return bool(child.see(what)); })) return 0;
    Screen::draw(world);
    const Vec place = Player::placeOf(*child.see(what));
    const Stopwatch watch;
    Input::finger(0, true, place);
    world.frame(1. / 60);
    Input::finger(0, false, place);
    do world.frame(1. / 60);
    while (!Screen::draw(world) && watch.seconds() < 1);
    return watch.seconds();
  }
  void askToLeave() {
    until("a game that can be left", 10, [&] { return bool(game()) && game()->EnableQuitGame(); });
    Input::key(Key::Escape, true);
    Screen::frame(world);
    Input::key(Key::Escape, false);
    rest(0.3);
  }
  void leaveGame() {
    askToLeave();
    press("离开");
  }
  double openGame(const std::string& button) {
    const Stopwatch watch;
    press(button);
    until("the game", 20, [&] { return bool(game()); });
    return watch.seconds();
  }
};

double work(Road& road, double seconds) {  // part of a core, in percent
  const double before = Measure::processor();
  road.rest(seconds);
  return (Measure::processor() - before) / seconds * 100;
}

struct Sizes {  // of what is shipped, in megabytes
  double all = 0, largestGame = 0;
  Sizes() {
    for (const auto& file : std::filesystem::recursive_directory_iterator(PathConfig::builtin + "/..")) {
      if (!file.is_regular_file()) continue;
      const double size = double(file.file_size()) / 1e6;
      all += size;
      if (file.path().filename().string().starts_with("GamePrimary")) largestGame = std::max(largestGame, size);
    }
  }
};

double playEveryGame() {  // to its end, by its player, on this one core; 0: one of them fails
  const Stopwatch watch;
  const char* tests =
      "build/run/test_app --gtest_filter='*/GameLesson.*:*/GameChallenge.*:*/GameStandAlone.*' >/dev/null "
      "2>&1";
  return std::system(tests) == 0 ? watch.seconds() : 0;
}

}  // namespace

bool bench() {
  Screen::openHidden();
  std::vector<Figure> figures;
  for (const bool first : {true, false}) {
    const Stopwatch watch;
    Road road;
    auto note = [&](const char* what, double ours, double goal, const char* unit, bool more = false) {
      if (road.broken.empty()) figures.push_back({what, ours, goal, unit, more});  // else it measured a wait
    };
    ID::isAgreeProtocol = true;  // a parent's reading is not measured
    startApp(road.world);
    road.until("the lesson map", 20, [&] { return road.onTop(UIPanelType::MapPrimary) || road.child.see("3-4岁"); });
    note(first ? "first start ever, until the map" : "start, until the map", watch.seconds(), first ? 2 : 1, "s");
    if (first) {
      road.rest(1);
      road.press("3-4岁");
      road.rest(1);
      if (!road.broken.empty()) {
        fprintf(stderr, "missed: %s\n", road.broken.c_str());
        return false;
      }
      continue;
    }

    road.rest(2);
    note("memory on the map", Measure::memory(), 150, "MB");
    note("tap on a unit: first change", road.press("BtnLevel1") * 1000, 30, "ms");
    road.until("the unit's page", 10, [&] { return road.onTop(UIPanelType::Review); });
    road.rest(1);
    note("a page on which little moves", work(road, 5), 20, "% of a core");
    road.openGame("btn_1");  // fetches it
    road.askToLeave();
    road.rest(2);
    note("a still screen", work(road, 5), 1, "% of a core");
    road.press("离开");
    road.rest(1);
    note("tap on a level: first change", road.press("btn_1") * 1000, 30, "ms");
    road.until("the game", 10, [&] { return bool(road.game()); });
    road.leaveGame();
    road.rest(1);
    note("tap on a level: game on the screen", road.openGame("btn_1"), 0.6, "s");

    road.until("the first question", 20, [&] { return bool(road.child.see("Finger")); });
    note("memory in a game", Measure::memory(), 200, "MB");
    note("tap on an answer: first change", road.press("Button_3") * 1000, 30, "ms");
    int frames = 0;
    const Stopwatch moving;
    for (; moving.seconds() < 2; ++frames) Screen::frame(road.world);
    note("pictures a second while things move", frames / moving.seconds(), 58, "", true);
    road.leaveGame();
    road.rest(1);

    double tenth = 0;
    for (int game = 1; game <= 30 && road.broken.empty(); ++game) {
      road.openGame("btn_" + std::to_string(game % 3 + 1));
      road.leaveGame();
      road.rest(0.2);
      if (game == 10) tenth = Measure::ownMemory();
    }
    note("growth from the 10th to the 30th game", Measure::ownMemory() - tenth, 5, "MB");

    const Stopwatch back;
    road.press("closeBtn");
    road.until("the map again", 5, [&] { return road.onTop(UIPanelType::MapPrimary); });
    note("back to the map", back.seconds(), 0.2, "s");
    const Sizes sizes;
    note("the largest game's bundle", sizes.largestGame, 0.5, "MB");
    note("the whole product", sizes.all, 200, "MB");
    const double games = playEveryGame();
    if (games > 0) note("every game, played to its end", games, 60, "s");
    else if (road.broken.empty()) road.broken = "a good end of every game; see ./test";
    if (!road.broken.empty()) fprintf(stderr, "the road broke off; missed: %s\n", road.broken.c_str());
    fputs(table(figures).c_str(), stdout);
    return road.broken.empty();
  }
  return false;
}

}  // namespace app
