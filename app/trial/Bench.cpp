/*
 * Measures a running app against fixed goals: how soon it starts, shows pages and games and
 * answers a finger, and what it takes of processor, memory and disk. bench() picks what is asked
 * for, opens one screen and hands the same Figures to one measuring function after another. They
 * drive the app in this process through a Road, or run programs built beside this one and read the
 * lines these print. The order counts: a first start is saved before anything is timed, and
 * measurePlay() needs the memory that measureOpening() gathered. startUntilMap() prints the kind
 * of line that measureStart() reads.
 */
#include "app/trial/Bench.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <stdexcept>
#include <utility>

#include "app/account/ScriptStart.h"
#include "app/content/GuideManager.h"
#include "app/core/AppConfig.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/net/ID.h"
#include "app/trial/Everything.h"
#include "app/trial/LeftAlone.h"
#include "app/trial/Robot.h"
#include "app/ui/QuickStart.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/measure.h"
#include "engine/screen.h"

namespace app {
namespace {

void openWindow() {
  if (!Screen::open("bench", 1280, 720)) Screen::openHidden();
}

// The app from its start on, with a child in front of it.
class Road {
 public:
  // These statics outlive a Road, so each one sets them anew before it starts the app. The
  // constructor returns only when the map is open and has been drawn once, so a caller can measure
  // right away.
  Road() {
    ID::usrId.clear();
    ID::isAgreeProtocol = true;  // a parent's reading is not measured
    GuideManager::isWanted = false;
    startQuickly(world);
    await("the lesson map", [] { return IsOpen(UIPanelType::MapPrimary); });
    Screen::draw(world);
  }
  // This body runs before the members are destroyed, so Http is shut down while world and child
  // still exist.
  ~Road() { Http::shutdown(); }

  // True as soon as done() holds, false when the time ran out first. await() turns false into an
  // exception, while rest() counts on it.
  bool until(double atMost, const std::function<bool()>& done) { return LeftAlone::RunUntil(world, atMost, done); }
  void await(const std::string& what, const std::function<bool()>& done) {
    if (!until(20, done)) throw std::runtime_error("the road broke off; missed: " + what);
  }
  void rest(double seconds) {
    until(seconds, [] { return false; });
  }
  void leaveAlone() {  // for a quarter of a minute, which takes a moment
    child.run(15);
    rest(0.3);
  }
  double memoryAtRest() {
    rest(2);
    return Measure::ownMemory();
  }
  // Measure::processor() is a running total, so only the difference over the rest counts. With
  // 0.075 s used during 5 s the result is 0.075 / 5 * 100 = 1.5.
  double work(double seconds) {  // part of a core, in percent
    const double before = Measure::processor();
    rest(seconds);
    return (Measure::processor() - before) / seconds * 100;
  }

  // Puts a finger on it; how many milliseconds until the screen answers?
  double press(const Node& control) {
    // The answer is the first Screen::draw that returns true. The four draws beforehand use up
    // changes that are still due without the finger, and the clock starts only after them.
    const Vec place = Player::placeOf(control);
    constexpr int untilTextsRest = 4;  // frames
    for (int frame = 0; frame < untilTextsRest; ++frame) Screen::draw(world);
    const Stopwatch watch;
    Input::finger(0, true, place);
    world.frame(0);  // no time passes, so what moves anyway is not taken for the answer
    Input::finger(0, false, place);
    while (!Screen::draw(world) && watch.seconds() < 1) world.frame(1. / 60);
    // If nothing changes, the loop gives up after a second. A dead control is thus noted with
    // about 1000 ms, which misses any goal here, and the bench goes on.
    return watch.seconds() * 1000;
  }
  double press(const std::string& what) {
    // await() throws when the control does not come, so the dereference below has a node to work
    // on.
    await('"' + what + "\" to be pressed", [&] { return bool(child.see(what)); });
    return press(*child.see(what));
  }

  static bool IsOpen(UIPanelType type) {
    // A panel that exists but whose node is not running counts as closed.
    const Ref<BasePanel> panel = UIManager::Instance()->GetPanel(type);
    return panel && panel->node().running();
  }
  // LoadingGame is also the answer when neither of the two is open, so a caller has to check for
  // itself: Game() allows for a missing panel, closeGame() asks IsOpen().
  static UIPanelType Host() {  // of a lesson, or of a game that stands alone
    return IsOpen(UIPanelType::QBLoadingIndieGame) ? UIPanelType::QBLoadingIndieGame : UIPanelType::LoadingGame;
  }
  // Searches depth first, the node itself before its children, and stops at the first game. The
  // result is empty when there is none below.
  static Ref<GameBasePanel> GameIn(Node& node) {
    Ref<GameBasePanel> game = node.has<GameBasePanel>();
    for (size_t i = 0; !game && i < node.children().size(); ++i) game = GameIn(*node.children()[i]);
    return game;
  }
  static Ref<GameBasePanel> Game() {
    const Ref<BasePanel> host = UIManager::Instance()->GetPanel(Host());
    return host ? GameIn(host->node()) : Ref<GameBasePanel>();
  }
  // The time runs from the command to the first draw with the game in it, so a first call includes
  // the fetching. That is why measureOpening() opens each game twice and notes the second time.
  double openGame(const std::string& name) {
    const Stopwatch watch;
    Robot::open({"game", name});
    await(name, [] { return bool(Game()); });
    Screen::draw(world);
    return watch.seconds();
  }
  void closeGame() {
    UIManager::Instance()->PopPanel(Host(), true);
    // Host() is asked afresh on each look: once QBLoadingIndieGame is closed it names LoadingGame,
    // so the wait ends only when both are shut. Without it the next openGame() could find the game
    // that is just closing and stop its watch too early.
    await("the end of a game", [] { return !IsOpen(Host()); });
  }

  // Must stay above child, which is built from it and has to be destroyed before it.
  World world{1};
  Player child{world};
};

// Keeps the worst of all that is noted under one heading.
class Figures {
 public:
  // The text in what is the key, so figures compete only when their headings are the same to the
  // letter. Of two pages with 0.05 s and 0.08 s under one heading, 0.08 stays; with moreIsBetter
  // the smaller number would.
  void note(const Figure& figure) {
    const auto known = std::ranges::find(worst, figure.what, &Figure::what);
    if (known == worst.end()) worst.push_back(figure);
    else if (figure.moreIsBetter ? figure.ours < known->ours : figure.ours > known->ours) *known = figure;
    // A figure without a name is reported by the table of the worst alone, even if it misses its
    // goal.
    if (figure.good() || figure.whose.empty()) return;
    missed.push_back(figure);
    std::printf("%s: %s: %.3g %s\n", figure.whose.c_str(), figure.what.c_str(), figure.ours, figure.unit.c_str());
    std::fflush(stdout);  // at once, for the whole takes many minutes
  }
  void remark(const std::string& line) { remarks += line + '\n'; }
  void note(const std::string& whose, Figure figure) {
    figure.whose = whose;
    note(figure);
  }
  void print() const {
    std::fputs(table(worst).c_str(), stdout);
    if (!missed.empty()) std::printf("\nAll that miss a goal:\n%s", table(missed).c_str());
    if (!remarks.empty()) std::printf("\n%s", remarks.c_str());
  }

 private:
  // worst has one entry for each heading; missed can name the same page or game again for another
  // goal.
  std::vector<Figure> worst, missed;
  std::string remarks;
};

std::string program(const char* name) {  // that was built beside this one, for a shell
  // The path goes between single quotes, where a shell takes everything literally except the quote
  // itself. That one is written as '\'' (close, escaped quote, open again), so a folder it's
  // becomes 'it'\''s'.
  std::string quoted = "'";
  for (const char c : (std::filesystem::read_symlink("/proc/self/exe").parent_path() / name).string())
    quoted += c == '\'' ? "'\\''" : std::string(1, c);
  return quoted + "'";
}

// Calls hearLine while the command is still running, with error output mixed in; a line of more
// than 999 characters comes in pieces. A command that cannot start or does not end with status 0
// throws, but only after its output has been heard.
void runCommand(const std::string& command, const std::function<void(const char*)>& hearLine) {
  FILE* output = popen((command + " 2>&1").c_str(), "r");
  for (char line[1000]; output && std::fgets(line, sizeof line, output);) hearLine(line);
  if (!output || pclose(output) != 0) throw std::runtime_error("this has failed: " + command);
}

// Gets the questions of a first start out of the way, so they do not fall into any measured time.
// The inner block ends the Road before the preferences are saved.
void startForTheFirstTime() {
  {
    Road first;
    first.rest(1);
    for (const char* step : {"DayTaskBtn", "primary"}) {  // the child says its age
      first.press(step);
      first.rest(1);
    }
  }
  Preferences::save();
}

void measureStart(Figures& figures) {
  std::vector<std::pair<double, double>> starts;  // until the map; of that for the scripts
  // The address goes through the environment and is quoted in the command, so the shell does not
  // interpret any character in it.
  setenv("BENCH_SERVICE", PathNetJsonMgr::service.c_str(), true);
  for (int start = 0; start < 5; ++start) {
    const Stopwatch watch;
    runCommand(program("play") + " --until-map --service \"$BENCH_SERVICE\"", [&](const char* line) {
      // The watch is read when the line arrives, so the time the program needs to close is not
      // counted.
      if (double scripts; std::sscanf(line, "map %lf", &scripts) == 1) starts.emplace_back(watch.seconds(), scripts);
    });
  }
  std::ranges::sort(starts);
  // The median of five by total time: 0.21, 0.22, 0.23, 0.24 and 0.30 give 0.23, so one slow start
  // does no harm. The scripts' time is the one of that same start, not a median of its own.
  const auto [untilMap, scripts] = starts.at(starts.size() / 2);
  figures.note({"from the program's start to the map", untilMap, 0.25, "s"});
  figures.note({"of that, starting the scripts", scripts * 1000, 20, "ms"});
}

Ref<Node> firstControlOn(Node& node) {
  const Ref<Button> button = node.has<Button>();
  // The hit test at the button's own place must give this very node, so a button that lies under
  // something else is passed over.
  if (button && button->usable() && Input::shows(node) && Input::hit(Player::placeOf(node)) == &node) return node;
  for (Node* child : node.children())
    if (const Ref<Node> found = firstControlOn(*child)) return found;
  return {};
}

// Every page is opened by its name, which tells how soon it shows and answers. But it is left alone where a family's
// way has led to it, with all that it shows then.
class Pages {
 public:
  Pages(const std::vector<std::string>& scenes, Figures& figures) : figures(figures) {
    // ShopPanel becomes Shop. A scene without "Panel" keeps its whole name, since rfind() then
    // gives npos.
    for (const std::string& scene : scenes) names.push_back(scene.substr(0, scene.rfind("Panel")));
  }
  void measure() {
    // Has to come first: it fills found, which decides below whether a page still needs to be left
    // alone by its name.
    walk();
    const std::vector<std::string> openable = packedScreens();
    for (const std::string& name : names) {
      if (std::ranges::count(openable, name + "Panel") == 0) {
        unopened.push_back(name);
        if (!found.contains(name)) unmeasured.push_back(name);
        continue;
      }
      openAndTap(name);
      if (!found.contains(name)) openAndLeaveAlone(name);
    }
    figures.remark("Of " + std::to_string(names.size()) + " pages, " + std::to_string(found.size()) +
                   " were left alone as a family finds them.");
    tell("Left alone only as they open by their name", byName);
    tell("Never left alone, for they lead on by themselves", leading);
    tell("Not tapped, for they had closed or showed no button", untapped);
    tell("Neither timed nor tapped, for they do not stay when opened by their name", unopened);
    tell("Not measured at all, for no walk rests on them either", unmeasured);
  }

 private:
  // A walk ends where a page leads on while it is left alone, so they are walked again as long as that brings more.
  void walk() {
    std::set<std::string> wanted(names.begin(), names.end());
    // std::exchange stores the present count and gives the one before, so the loop ends after a
    // round that brought nothing. With 40 pages, of which 12 remain and then again 12, it compares
    // 0 with 40, 40 with 12 and 12 with 12: two rounds.
    for (size_t before = 0; !wanted.empty() && std::exchange(before, wanted.size()) != wanted.size();) {
      std::string list = " ";
      for (const std::string& name : wanted) list += name + ' ';
      runCommand("env -u APP_DATA LEFT_ALONE='" + list + "' " + program("test_app") +
                     " --gtest_fail_fast --gtest_filter='Walks/*_touch'",
                 [&](const char* line) { wanted.erase(hear(line)); });
    }
  }
  std::string hear(const char* line) {  // gives the page that it tells of
    char name[60], as[10];
    double work;
    // Any other line gives an empty name, which erases nothing from wanted. A page that was Gone
    // is returned too, so it is not asked for again, but it stays out of found and gets its chance
    // by name in measure().
    if (std::sscanf(line, "alone %59s %9s %lf", name, as, &work) != 3) return {};
    const LeftAlone alone{parseEnum<AloneAs>(as), work};
    if (alone.as != AloneAs::Gone && found.insert(name).second) note(name, alone);
    return name;
  }

  static Ref<BasePanel> enter(const std::string& name, Road& road) {  // absent: it did not open, or closed at once
    const UIPanelType type = parseEnum(name, UIPanelType::Null);
    // The map is already open when Road's constructor returns.
    if (type != UIPanelType::MapPrimary) Robot::open({"panel", name});
    if (!road.until(2, [&] { return Road::IsOpen(type); })) return {};
    const Ref<BasePanel> page = UIManager::Instance()->GetPanel(type);
    // This outcome is not looked at: the wait also ends when the page closes, so the page returned
    // may be closed already.
    road.until(2, [&] { return !Road::IsOpen(type) || page == UIManager::Instance()->Current(); });
    return page;
  }
  void openAndTap(const std::string& name) {
    Road road;
    road.rest(0.2);
    // Covers enter(), so a page normally counts as shown once it is the current one. The second of
    // rest after the note is not part of the figure, and keeps the entrance from being taken for
    // the answer to the tap.
    const Stopwatch watch;
    const Ref<BasePanel> page = enter(name, road);
    if (!page) return unopened.push_back(name);
    figures.note(name, {"a page, until it is on the screen", watch.seconds(), 0.1, "s"});
    road.rest(1);  // its entrance
    const Ref<Node> control = page ? firstControlOn(page->node()) : Ref<Node>();
    if (control) figures.note(name, {"a tap, until the first change", road.press(*control), 8, "ms"});
    else untapped.push_back(name);
  }
  void openAndLeaveAlone(const std::string& name) {
    // A new Road, so that nothing the tap set off is still going on.
    Road road;
    road.rest(0.2);
    const LeftAlone alone = LeftAlone::Watch(road.world, enter(name, road));
    if (alone.as == AloneAs::Gone) return leading.push_back(name);
    byName.push_back(name);
    note(name, alone);
  }

  void note(const std::string& name, const LeftAlone& alone) {
    // Only a still page has a goal for its work; films and games are told in a remark, rounded to
    // whole percents.
    if (alone.as == AloneAs::Page)
      return figures.note(name, {"a page that is left alone", alone.work, 1.5, "% of a core"});
    const char* what = alone.as == AloneAs::Film ? "a film" : "a game";
    figures.remark(name + " plays " + what +
                   ", for which there is no goal: " + std::to_string(std::lround(alone.work)) + " % of a core");
  }
  void tell(const std::string& what, const std::vector<std::string>& pages) {
    std::string line = what + " (" + std::to_string(pages.size()) + "):";
    for (const std::string& name : pages) line += ' ' + name;
    if (!pages.empty()) figures.remark(line);
  }

  Figures& figures;
  std::vector<std::string> names, byName, leading, untapped, unopened, unmeasured;
  // Pages that a walk has measured, each noted only the first time it is told of.
  std::set<std::string> found;
};

void measureMapAndPause(Figures& figures) {
  Road road;
  road.rest(3);
  // Read before any game is opened in this Road, as a game could leave its own memory in the
  // figure.
  figures.note({"memory on the map", Measure::memory(), 70, "MB"});
  road.leaveAlone();
  figures.note({"the map, left alone", road.work(5), 1.5, "% of a core"});
  road.openGame("T1L1");
  road.await("a game that can be left", [] { return Road::Game()->EnableQuitGame(); });
  road.child.press(Key::Escape);
  road.leaveAlone();
  road.rest(2);
  figures.note({"a still screen", road.work(5), 0.3, "% of a core"});
}

double memoryWithService() {
  const char* service = getenv("SERVICE_PROCESS");
  if (!service) throw std::runtime_error("SERVICE_PROCESS does not name the service's process; ./run --bench sets it");
  return Measure::memory() + Measure::memoryOf(std::atoi(service));
}

struct GameMemory {  // megabytes, of the app and its service
  double atOpening = 0;
  double besidePictures = 0;  // at its first question
  // The larger of two moments. With 120 at opening and 90 beside the pictures, 40 MB of pictures
  // give 130, but 20 MB give 120, as the opening then took more.
  double with(double pictures) const { return std::max(atOpening, besidePictures + pictures); }
};

std::map<std::string, GameMemory> measureOpening(const std::vector<std::string>& games, Figures& figures) {
  constexpr size_t settled = 10;                         // so many games bring what all of them share
  constexpr double untilQuestion = 10, untilCalm = 0.5;  // seconds
  std::map<std::string, GameMemory> memory;
  Road road;
  double before = 0;
  for (size_t i = 0; i < games.size(); ++i) {
    const std::string& game = games[i];
    // Taken at the start and again when ten games have been opened and closed, so that what games
    // share is not taken for growth. With ten games or fewer the first value stays.
    if (i == 0 || i == settled) before = road.memoryAtRest();
    road.openGame(game);  // fetches it
    road.closeGame();
    road.rest(untilCalm);
    figures.note(game, {"a game, once fetched, until it is on the screen", road.openGame(game), 0.1, "s"});
    memory[game].atOpening = memoryWithService();
    road.child.run(untilQuestion);
    road.rest(untilCalm);
    // The pictures of this moment are taken out, because measurePlay() adds the most they took in
    // any round. 130 MB with 40 MB of pictures leaves 90.
    memory[game].besidePictures = memoryWithService() - Measure::pictures();
    road.closeGame();
  }
  figures.note({"growth of memory from the tenth game to the last", road.memoryAtRest() - before, 3, "MB"});
  return memory;
}

// The games' players are among the tests, which tell their pace when asked (GameRoad_test.cpp), and the most
// that the game's pictures took in any of its rounds.
void measurePlay(const std::map<std::string, GameMemory>& games, Figures& figures) {
  std::string everyGame;
  for (const auto& [game, memory] : games)
    for (const char* suite : {"GameLesson", "GameChallenge", "IndieRoad"})
      everyGame += std::string("'*/") + suite + ".*" + game + "*:'";
  const std::string tests = program("test_app");
  const std::string quietly = "env -u APP_DATA SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy ";
  const Stopwatch watch;
  // Only the time and the success of this run matter, so its lines are dropped; the paces come
  // from the second run.
  runCommand(quietly + "tools/run_tests.py " + everyGame + " " + tests, [](const char*) {});
  figures.note({"every game played to its end, without a screen", watch.seconds(), 45, "s"});
  runCommand(quietly + "PACE=1 " + tests + " --gtest_filter=" + everyGame, [&](const char* line) {
    char game[20];
    double milliseconds, pictures;
    // Takes the name up to the colon, the milliseconds, skips to the comma and takes the
    // megabytes. Lines of another shape are passed over.
    if (std::sscanf(line, "pace %19[^:]: %lf ms %*[^,], %lf MB", game, &milliseconds, &pictures) != 3) return;
    // Turns the time of one picture into a rate: 8 ms give 125 a second, just above the goal of
    // 120.
    figures.note(game, {"pictures a second at a game's busiest moment", 1000 / milliseconds, 120, "", true});
    figures.note(game, {"memory in a game, with the service", games.at(game).with(pictures), 150, "MB"});
  });
}

void measureSizes(Figures& figures) {
  double all = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(PathConfig::builtin + "/..")) {
    if (!file.is_regular_file()) continue;
    // Megabytes of a million bytes, so 420000 bytes are 0.42.
    const double size = double(file.file_size()) / 1e6;
    const std::string name = file.path().stem();
    all += size;
    if (name.starts_with("GamePrimary")) figures.note(name, {"a game's bundle", size, 0.5, "MB"});
  }
  figures.note({"the whole product", all, 150, "MB"});
}

}  // namespace

bool startUntilMap() {
  double scripts = 0;
  // The capture takes hold of the usual run before the assignment replaces it, so the wrapper does
  // not call itself. The inner Stopwatch starts as the handler is made, just before usual()
  // begins, and is read when the scripts report that they are done.
  ScriptStart::run = [&scripts, usual = ScriptStart::run](ScriptStart::Progress progress, Handler<> complete) {
    usual(progress, [&scripts, complete, watch = Stopwatch()] {
      scripts = watch.seconds();
      complete();
    });
  };
  openWindow();
  // Its constructor does the work: when it returns, the map is drawn and scripts has its value.
  const Road road;
  std::printf("map %f\n", scripts);
  // Into a pipe, standard output is held back until the buffer fills or the program ends; without
  // the flush, measureStart() would count the closing as well.
  return std::fflush(stdout) == 0;
}

bool bench(const std::vector<std::string>& names) {
  // A name given by the caller is the beginning of what it asks for: T4L matches T4L1 and T4L2.
  // Without names everything is asked for.
  const auto isAsked = [&](const std::string& what) {
    return names.empty() || std::ranges::any_of(names, [&](const std::string& name) { return what.starts_with(name); });
  };
  std::vector<std::string> games = builtGames(1, lastUnit);
  // The word games keeps the whole list; otherwise only games whose own name matches remain, and
  // the same holds for pages below.
  if (!isAsked("games")) std::erase_if(games, std::not_fn(isAsked));
  std::vector<std::string> pages = allScreens();
  if (!isAsked("pages")) std::erase_if(pages, std::not_fn(isAsked));
  Figures figures;
  bool isWhole = true;
  try {
    openWindow();
    startForTheFirstTime();
    if (isAsked("start")) measureStart(figures);
    if (isAsked("map")) measureMapAndPause(figures);
    if (!pages.empty()) Pages(pages, figures).measure();
    std::map<std::string, GameMemory> opened;
    if (!games.empty()) opened = measureOpening(games, figures);
    // From here on only files are read and other programs run, so the window is no longer needed.
    Screen::close();
    if (isAsked("games")) measureSizes(figures);
    if (!games.empty()) measurePlay(opened, figures);
  } catch (const std::runtime_error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    isWhole = false;
  }
  // Also after a road that broke off, so the figures noted up to then are not lost.
  figures.print();
  return isWhole;
}

}  // namespace app
