// Every screen is reached from the map, by touch and by remote. The ways are written in everywhere.txt.
// Needs: script indie course tower activity media shop pk order profile share demo T601L1
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "app/account/PlatformCallBack.h"
#include "app/content/StageManager.h"
#include "app/core/Log.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/account/EyeShieldManager.h"
#include "app/trial/Everything.h"
#include "app/trial/Robot.h"
#include "app/ui/ScriptedFilm_test.h"
#include "app/ui/UIManager.h"
#include "app/ui/scan_test.h"

namespace app {
namespace {

struct Row {
  std::string screen, way;
};
using Sections = std::map<std::string, std::vector<Row>>;

Sections readSections() {
  Sections sections;
  std::ifstream file("app/trial/everywhere.txt");
  std::string section;
  for (std::string line; std::getline(file, line);) {
    if (line.empty() || line[0] == '#') continue;
    if (line[0] == '[') section = line.substr(1, line.find(']') - 1);
    else if (line[0] == ' ') sections[section].back().way += line;
    else sections[section].push_back({line.substr(0, line.find(':')), line.substr(line.find(':') + 1)});
  }
  return sections;
}

std::vector<std::string> walks() {
  std::vector<std::string> names;
  for (const auto& [name, rows] : readSections())
    if (name != "Elsewhere" && name != "Unreached") names.push_back(name);
  return names;
}

class Everywhere : public testing::TestWithParam<std::tuple<std::string /*walk*/, std::string /*by*/>> {
 protected:
  Everywhere() {
    PlatformCallBack::webView = [](const std::string&) { return true; };
  }
  ~Everywhere() override {
    PlatformCallBack::webView = PlatformCallBack::OpenInBrowser;
    Log::enabled = true;
  }

  void Walk(const Row& row) {
    std::istringstream steps(row.way);
    for (std::string step; std::getline(steps >> std::ws, step, ';');) Take(step);
    if (!robot.player().until(patience, [&] { return IsOn(row.screen); })) Fail("it did not open");
    Do("wait 0.7");  // its entrance
  }
  void Do(const std::string& line) {
    std::istringstream text(line);
    Log::enabled = false;
    if (!robot.play(text, "way")) Fail(line + ": " + robot.why());
  }

 private:
  static constexpr double patience = 40;  // seconds; a talk or a prize may come first

  void Take(const std::string& step) {
    std::istringstream words(step);
    std::string verb;
    words >> verb;
    if (verb == "map") return GoBackToTheMap();
    if (verb == "back") return Do("key back\nwait 0.7");
    if (verb == "menu") return OpenTheMenu();
    if (verb == "play") return PlayTheGame();
    if (verb == "diligent") return QB::Stage->UpdateUnLockToday(ID::usrId, 1);
    if (verb == "tired") return QB::EyeShield->SetUseTime(24 * 60 * 60);
    if (verb == "tell") return Tell(words);
    if (verb == "find") return Find(words);
    if (verb == "friend") return LetAFriendHelp();
    if (verb != step || verb == "start" || verb == "unlock") return Do(step);
    for (const std::string& line : {"see " + step + " 20", std::string("wait 0.6"), "tap " + step}) Do(line);
    Do("wait 0.3");
  }

  static bool IsOn(const std::string& screen) {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top && top == UIManager::Instance()->GetPanel(parseEnum(screen, UIPanelType::Null));
  }
  void GoBackToTheMap() {
    constexpr int mostPages = 10;
    for (int pages = 0; !IsOn("MapPrimary"); ++pages) {
      if (pages == mostPages) Fail("the back key does not lead to the map");
      Take(IsOn("FontPage") ? "mapBtn" : "back");  // there the back key asks to quit
    }
  }
  void OpenTheMenu() {
    constexpr int looks = 3;  // shut, four buttons, all
    GoBackToTheMap();
    for (int presses = 0; presses < looks && !robot.player().until(1.5, [&] { return SeesWholeMenu(); }); ++presses)
      Take("closeOrOpenMenuBtn");
  }
  bool SeesWholeMenu() { return robot.player().see("homePageBtn") && robot.player().see("zhanpanBtn"); }

  void Find(std::istream& words) {
    constexpr int mostMoves = 30;
    constexpr float stroke = 250;
    std::string side, what;
    words >> side >> what;
    const Vec from{0, -80}, way = side == "right" ? Vec{-stroke, 0} : side == "left" ? Vec{stroke, 0} : Vec{0, stroke};
    for (int moves = 0; moves < mostMoves && !robot.player().see(what); ++moves) {
      if (IsByRemote()) Do("key " + side);
      else robot.player().drag(from, from + way, 1);
      Do("wait 0.4");
    }
    Do("wait 2");  // a tap on a gliding list only stops it
    Take(what);
  }
  static bool IsByRemote() { return std::get<1>(GetParam()) == "remote"; }

  static Ref<GameBasePanel> Game() {
    auto* const host = dynamic_cast<LoadingGamePanel*>(UIManager::Instance()->Current().get());
    return host ? host->GetGameBasePanel() : Ref<GameBasePanel>();
  }
  void PlayTheGame() {
    if (!robot.player().until(2 * patience, [] { return Game() && !Game()->isOverGame; })) Fail("no game began");
    const Ref<GameBasePanel> game = Game();
    Child child(robot.player(), robot.world(), game);
    child.byRemote = IsByRemote();
    child.deadline = Time::realNow + Ways().longest;
    while (game && !game->isOverGame && Time::realNow < child.deadline) child.turn();
  }

  void Tell(std::istream& words) {
    std::string user, path, members;
    words >> user >> path >> members;
    if (user == "me") user = ID::usrId;
    const std::string reply =
        service.answer(path, R"({"userId":")" + user + '"' + (members.empty() ? "" : ",") + members + "}");
    Value read;
    if (!parseJson(reply, read) || read["code"].integer()) Fail(path + " answers " + reply);
  }

  void LetAFriendHelp() {
    const std::string link = scanScreen(robot.world()), mark = "shareId=";
    const std::string rest = link.substr(link.find(mark) + mark.size());
    Take(R"(tell granny qembo/share/help "helperId":"granny","name":"奶奶","shareId":")" +
         rest.substr(0, rest.find('&')) + '"');
  }

  [[noreturn]] void Fail(const std::string& why) {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    throw std::runtime_error(why + ", on " + (top ? top->node().name() : "nothing") + "\n" + robot.player().screen());
  }

  ScriptedFilms films;
  service::Server service;
  Robot robot{service};
};

TEST_P(Everywhere, IsReached) {
  const auto& [walk, by] = GetParam();
  Do("by " + by);
  bool isLost = false;  // until a way begins at the map again
  for (const Sections sections = readSections(); const Row& row : sections.at(walk)) {
    const bool beginsAtMap = row.way.starts_with(" map") || row.way.starts_with(" menu");
    if (isLost && !beginsAtMap) continue;
    try {
      if (std::exchange(isLost, false)) Do("start\nsee DayTaskBtn 20\nwait 3");
      Walk(row);
    } catch (const std::runtime_error& error) {
      ADD_FAILURE() << row.screen << ": " << error.what();
      isLost = true;
    }
  }
}
INSTANTIATE_TEST_SUITE_P(Walks, Everywhere,
                         testing::Combine(testing::ValuesIn(walks()), testing::Values("touch", "remote")),
                         [](const auto& info) { return std::get<0>(info.param) + "_by_" + std::get<1>(info.param); });

TEST(EverywhereList, LeavesOutNoScreen) {
  std::set<std::string> listed;
  for (const auto& [name, rows] : readSections())
    for (const Row& row : rows) listed.insert(row.screen + "Panel");
  for (const std::string& screen : packedScreens())
    EXPECT_TRUE(listed.contains(screen)) << screen << " has no row in everywhere.txt";
}

}  // namespace
}  // namespace app
