// Every screen is reached from the map, by touch and by remote. The ways are written in everywhere.txt.
// SHOTS=folder saves how a family finds each, with WINDOW=1024x768 as a tablet shows it.
// Needs: script indie course tower activity media shop pk order profile share demo
// Needs: T4L1 T4L2 T4L3 T4L4 T601L1 T41L1 T402L4
#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

#include "app/account/EyeShieldManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/HostDevice.h"
#include "app/core/Log.h"
#include "app/core/Voices.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/Child.h"
#include "app/net/ID.h"
#include "app/script/QBLuaManager.h"
#include "app/script/ScriptValue.h"
#include "app/share/phones_test.h"
#include "app/trial/Everything.h"
#include "app/trial/LeftAlone.h"
#include "app/trial/Robot.h"
#include "app/ui/ScriptedFilm_test.h"
#include "app/ui/UIManager.h"
#include "app/ui/scan_test.h"
#include "service/own_test.h"

namespace app {
namespace {

// One line of everywhere.txt, cut at its first colon. The way keeps the space after the colon, and
// IsReached and OperatorsColumns count on it.
struct Row {
  std::string screen, way;
};
using Sections = std::map<std::string, std::vector<Row>>;

// "[Name]" begins a section, and a line that begins with a space goes on with the way of the row
// before, so it must follow a row of the same section. "QBIndie: map; indieBtn" becomes the screen
// "QBIndie" and the way " map; indieBtn".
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

const char* const toLeaveAlone = getenv("LEFT_ALONE");  // by the bench: screens, each between two spaces

// The rows of "Elsewhere" are walked by no test and only count as listed in LeavesOutNoScreen;
// those of "Offers" have a test of their own, as their screens are written with more words.
std::vector<std::string> walks() {
  std::vector<std::string> names;
  for (const auto& [name, rows] : readSections())
    if (name != "Elsewhere" && name != "Offers") names.push_back(name);
  return names;
}

// One voice sounds at a time, and a prize or a battle's start to its end.
class Ears : public Component {
 public:
  void late() override {
    const std::vector<std::string> voices = Voices::Speaking();
    // The flag is set only once two voices are heard together, and from then on keeps the same
    // overlap from being reported at each further look.
    if (voices.size() > 1 && !std::exchange(hasHeardTwo, true))
      ADD_FAILURE() << "two voices at once: " << voices[0] << " and " << voices[1];
    // try_emplace keeps the end reckoned when the clip was first heard. Were it reckoned anew at
    // each look, the end would move on with the clock and every clip would seem cut.
    for (const std::string& clip : voices)
      if (Voices::IsHeardOut(clip)) ends.try_emplace(clip, Time::realNow + Sound::length(clip));
    std::erase_if(ends, [&](const auto& entry) {
      // A clip's end may be noticed a little early or late. A clip of 2 s first heard at 10.0
      // should end at 12.0: gone at 11.95 it passes, gone at 11.8 it is reported.
      constexpr double frames = 0.1;
      const auto& [clip, end] = entry;
      if (std::ranges::count(voices, clip)) return false;
      EXPECT_GT(Time::realNow + frames, end) << clip << " is cut";
      return true;
    });
  }

 private:
  std::map<std::string, double> ends;  // of what is to be heard out
  bool hasHeardTwo = false;
};
COMPONENT(Ears)

bool isSetting(const Row& row) { return row.screen.starts_with("with "); }

// The columns that ship, as the operators of one walk have changed them.
struct OperatorsColumns : service::OwnColumns {
  // A row "with X" stands for the file X.json and its way is the change to make there, less the
  // space after the colon. This must be done before the service is built on the folder.
  explicit OperatorsColumns(const std::vector<Row>& rows) {
    for (const Row& row : rows)
      if (isSetting(row))
        Change(folder + "/" + row.screen.substr(row.screen.find(' ') + 1) + ".json", row.way.substr(1));
  }

  // Without an arrow the change is the whole new file. With "old => new" the first "old" in the
  // file gives way to "new"; if it is not there, find gives npos and replace throws, so no walk
  // runs on columns that were left as they were.
  static void Change(const std::string& file, const std::string& change) {
    const std::string becomes = " => ";
    const size_t arrow = change.find(becomes);
    std::string json = change;
    if (arrow != change.npos) {
      Files::read(file, json);
      json.replace(json.find(change.substr(0, arrow)), arrow, change.substr(arrow + becomes.size()));
    }
    Files::write(file, json);
  }
};

// Plays the rows of one section through a robot that has a service to itself. Walk cuts a way into
// steps, Take turns each step into robot commands or direct calls, and Fail throws, which leaves
// it to the running test whether to go on.
class Walker : public testing::TestWithParam<std::tuple<std::string /*walk*/, std::string /*by*/>> {
 protected:
  Walker() {
    // Answers for the browser, so that a step which leads to a web page opens none on the machine
    // that runs the tests.
    PlatformCallBack::webView = [](const std::string&) { return true; };
    QBLuaManager::RoutePanels();
    Do("by " + std::get<1>(GetParam()));
    if (const char* shape = getenv("WINDOW")) Do(std::string("window ") + shape);
  }
  // These are static and outlive the fixture. Steps such as "host ios" and "host entry" set them
  // and Do turns the log off, so the next walk in the same process would begin with them.
  ~Walker() override {
    PlatformCallBack::webView = PlatformCallBack::OpenInBrowser;
    PlatformCallBack::entry.clear();
    HostDevice::isIOS = false;
    Log::enabled = true;
  }

  void Walk(const Row& row) {
    std::istringstream steps(row.way);
    // Skipping white space before each step also swallows what follows a last ";", so no empty
    // step arises. A step cannot hold a ";" itself, not even within a script.
    for (std::string step; std::getline(steps >> std::ws, step, ';');) Take(step);
    if (!robot.player().until(patience, [&] { return IsOn(row.screen); })) Fail("it did not open");
    Do("wait 0.7");  // its entrance
    Shoot(row.screen);
  }
  // Tells the bench what the screens that it names cost in a real window, as far as the walk gets in spite of that.
  void LeaveAlone(std::vector<Row> way) {
    // Screens already reported, so that one with several rows is measured once.
    std::set<std::string> told;
    const auto isWanted = [&](const Row& row) {
      // With the spaces around it, "QBIndie" is not found in " QBIndieList ".
      return std::strstr(toLeaveAlone, (' ' + row.screen + ' ').c_str()) && !told.contains(row.screen);
    };
    // The way is a copy, eaten from the front, and the walk ends as soon as no wanted screen is
    // left in it. Rows that are not wanted are walked all the same, for later rows may begin where
    // they end.
    for (; std::ranges::any_of(way, isWanted); way.erase(way.begin())) {
      const Row& row = way.front();
      if (isSetting(row)) continue;
      try {
        Walk(row);
      } catch (const std::runtime_error&) { return; }
      if (!isWanted(row)) continue;
      // Where no real window can be had, a hidden one takes its place, so the screen is still
      // measured.
      if (!Screen::open("bench", 1280, 720)) Screen::openHidden();
      const LeftAlone alone = LeftAlone::Watch(robot.world(), UIManager::Instance()->Current());
      Screen::close();
      std::cout << "alone " << row.screen << ' ' << nameOf(alone.as) << ' ' << alone.work << std::endl;
      told.insert(row.screen);
      // The screen went away while it was watched, so the rows that follow would begin at the
      // wrong place.
      if (!IsOn(row.screen)) return;
    }
  }
  // Takes several commands at once, parted by line breaks. Ears is added only after the whole text
  // has been played: with "start\nsee DayTaskBtn 20\nwait 3" it begins to listen after the wait.
  void Do(const std::string& line) {
    std::istringstream text(line);
    Log::enabled = false;
    if (!robot.play(text, "way")) Fail(line + ": " + robot.why());
    if (line.starts_with("start")) robot.world().canvas().add<Ears>();
  }

  // Searches depth first below the node, not the node itself, and gives an empty Ref when there is
  // no game.
  static Ref<GameBasePanel> GameIn(const Node& node) {
    for (Node* child : node.children()) {
      if (const Ref<GameBasePanel> game = child->has<GameBasePanel>()) return game;
      if (const Ref<GameBasePanel> game = GameIn(*child)) return game;
    }
    return {};
  }
  // As soon as another page covers a game, this no longer gives that game, which is how
  // PlayTheGame notices that it has to stop.
  static Ref<GameBasePanel> Game() {  // of the page on top
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top ? GameIn(top->node()) : Ref<GameBasePanel>();
  }
  // Gives the name in the form of builtGames, such as "T601L1" for unit 601, level 1, so that the
  // two can be compared. A game that is already over does not count, or the one just played could
  // pass for the next.
  std::string AwaitGame() {
    if (!robot.player().until(2 * patience, [] { return Game() && !Game()->isOverGame; })) Fail("no game began");
    return "T" + std::to_string(Game()->gameUnit) + "L" + std::to_string(Game()->gameLevel);
  }

  // The order of these members matters: the columns are changed from the rows, the service reads
  // their folder, and the robot needs the service. They go in the reverse order, the robot first.
  const std::vector<Row> rows = readSections()[std::get<0>(GetParam())];
  const OperatorsColumns columns{rows};
  const PhonesReachService phones;
  int shots = 0;
  const std::unique_ptr<ScriptedFilms> films = toLeaveAlone ? nullptr : std::make_unique<ScriptedFilms>();
  service::Server service{{.columns = columns.folder}};
  Robot robot{service};

 private:
  static constexpr double patience = 40;  // seconds; a talk or a prize may come first
  // With the step "stuck" the player begins to err once it has this many right answers.
  static constexpr int lastEasyLevel = 3;

  // The first word decides. The verbs listed here are handled by this class; what is left is
  // either a robot command or the name of a control to tap.
  void Take(const std::string& step) {
    std::istringstream words(step);
    std::string verb;
    words >> verb;
    if (verb == "map") return GoBackToTheMap();
    if (verb == "back") return Do("key back\nwait 0.7");
    if (verb == "menu") return OpenTheMenu();
    if (verb == "play") return PlayTheGame();
    if (verb == "stuck") return PlayTheGame(lastEasyLevel);
    if (verb == "diligent") return QB::Stage->UpdateUnLockToday(ID::usrId, 1);
    if (verb == "battled") return QB::Setting->SetDayFreePlay(SettingKey::TodayPKCount);
    if (verb == "tried") return PlayAllOfTheTrial();
    if (verb == "accept") return AcceptTheOffer();
    if (verb == "tired") return QB::EyeShield->SetUseTime(24 * 60 * 60);
    if (verb == "tell") return Tell(words);
    if (verb == "find") return Find(words);
    if (verb == "friend") return LetAFriendHelp();
    if (verb == "host") return SetTheHost(words);
    if (verb == "page") return PlatformCallBack::H5MessageCallBack(RestOf(words));
    if (verb == "script") return RunScript(RestOf(words));
    if (verb == "pushed") return RunScript("QEMBOLuaBridge.PushPanel('" + RestOf(words) + "', false, '{}')");
    // More than one word makes it a robot command, as in "see CloseBtn 10", while a single word
    // such as "backBtn" is a control. "start" and "unlock" are commands of one word and have to be
    // named.
    if (verb != step || verb == "start" || verb == "unlock") return Do(step);
    Do("see " + step + " 20\nwait 0.6");
    // The same button stays in place on these, so a second tap would go one state too far.
    static const std::set<std::string> moreOfOnePage = {"closeOrOpenMenuBtn", "followingBtn"};
    const bool hasMoreStates = moreOfOnePage.contains(step);  // the menu's three, and the pages of the challenges
    const bool isStandIn = step == "scanBtn";                 // for a parent's telephone
    if (hasMoreStates || isStandIn) Do("tap " + step);
    else TapTwice(step);
    Do("wait 0.3");
  }
  // As small children do. The second tap must press nothing on the page that has come up.
  void TapTwice(const std::string& what) {
    robot.player().hand = Player::Twice;
    Do("tap " + what);
    robot.player().hand = Player::Sure;
  }

  // The names are tried once each, in this order, and only while the order page is not yet on top,
  // so a dialog that leads to a second one is passed if the second one's button stands later in
  // the list. When the order page is already open, nothing is tapped.
  void AcceptTheOffer() {  // of a dialog before the order page, if there is one
    for (const char* offer : {"foreverBtn", "立即订购", "OrderBtn", "btn_order", "orderBtn", "btnOrder"})
      if (!IsOn("Order") && robot.player().see(offer)) Take(offer);
  }

  // Being open is not enough, the panel must be the one on top. The test for an empty top comes
  // first, since an empty top would equal an empty answer from GetPanel.
  static bool IsOn(const std::string& screen) {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top && top == UIManager::Instance()->GetPanel(parseEnum(screen, UIPanelType::Null));
  }
  void Shoot(const std::string& screen) {
    const char* const folder = getenv("SHOTS");
    // A walk by remote passes the same screens, so only the one by touch saves pictures.
    if (!folder || IsByRemote()) return;
    std::filesystem::create_directories(folder);
    // 100 + 7 is "107", which without its first digit is "07". Two digits keep the files sorted up
    // to 99 shots.
    const std::string number = std::to_string(100 + ++shots).substr(1);  // in the order of the walk
    Do("shot " + std::string(folder) + "/" + std::get<0>(GetParam()) + "-" + number + "-" + screen + ".png");
  }
  void GoBackToTheMap() {
    constexpr int mostPages = 10;
    // The map is looked for before the presses are counted, so a tenth press that reaches it still
    // succeeds.
    for (int pages = 0; !IsOn("MapPrimary"); ++pages) {
      if (pages == mostPages) Fail("the back key does not lead to the map");
      Take(IsOn("FontPage") ? "mapBtn" : "back");  // there the back key asks to quit
    }
  }
  void OpenTheMenu() {
    constexpr int looks = 3;  // shut, four buttons, all
    GoBackToTheMap();
    // Each look gives the menu 1.5 seconds to show whole before the button is pressed. From shut,
    // the first two looks end in a press and the third finds everything; a menu that is already
    // whole is not touched.
    for (int presses = 0; presses < looks && !robot.player().until(1.5, [&] { return SeesWholeMenu(); }); ++presses)
      Take("closeOrOpenMenuBtn");
  }
  bool SeesWholeMenu() { return robot.player().see("homePageBtn") && robot.player().see("zhanpanBtn"); }

  // Moves the list until the control is seen, then takes it as a step. If it has not come up after
  // the last move, the step itself fails, for it waits to see the control. The name is read as one
  // word, so it can hold no space.
  void Find(std::istream& words) {
    constexpr int mostMoves = 30;
    constexpr float stroke = 250;
    std::string side, what;
    words >> side >> what;
    // The finger moves against the side looked for: to reach what is on the right it drags 250 to
    // the left. By touch, a side other than right or left is taken as down.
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

  // Hands the turns to a Child until one of its ends comes. Running out of time is no failure
  // here; the next step or the check for the screen finds out that the game is still there.
  void PlayTheGame(int rightAnswers = INT_MAX) {  // until it ends, or a page covers it
    AwaitGame();
    const Ref<GameBasePanel> game = Game();
    Child child(robot.player(), robot.world(), game);
    child.byRemote = IsByRemote();
    // Without a limit the count never gets to INT_MAX, so this asks for no mistakes. With 3, the
    // mistakes begin after the third right answer.
    child.errs = [=] { return game->currectCount >= rightAnswers; };
    child.stops = [=] { return Game() != game || game->GetPause(); };
    child.deadline = Time::realNow + Ways().longest;
    while (!child.stops() && !game->isOverGame && Time::realNow < child.deadline) child.turn();
  }

  // Nothing is played: the service is told directly of a score of 80 for every level of units 1 to
  // 3.
  void PlayAllOfTheTrial() {
    for (const int unit : {1, 2, 3})
      for (int level = 1; level <= GradeTool::levels; ++level)
        Take("tell me qembo/user/update-free-trial-unit \"unit\":" + std::to_string(unit) +
             ",\"grade\":" + std::to_string(level) + ",\"gradeScore\":80");
  }

  static std::string RestOf(std::istream& words) {
    std::string rest;
    std::getline(words >> std::ws, rest);
    return rest;
  }
  // A word that is none of the four names is read as a channel.
  void SetTheHost(std::istream& words) {
    std::string what;
    words >> what;
    if (what == "ios") HostDevice::isIOS = true;
    else if (what == "wechat") Preferences::set("hostHasWechat", true);
    else if (what == "screen") Preferences::set("hostHasScreen", true);
    else if (what == "entry") PlatformCallBack::entry = RestOf(words);
    else GlobalConfig::Instance()->RuntimeConfig.channel = parseEnum<ChannelEnum>(what);
  }
  void RunScript(const std::string& script) {
    ScriptState::latestClick = Time::realNow;  // a press has asked for it
    // In Lua, load only compiles the text and gives the chunk as its first value; the script runs
    // when the chunk is called on the next line.
    const ScriptValue chunk = QBLua::Find("load")(script, "@Way.lua").value().at(0);
    if (!chunk()) Fail("the script fails");
  }

  // Asks the service directly, past the app. "tell granny path "a":1" sends
  // {"userId":"granny","a":1}, and without members the comma is left out. The members are read as
  // one word, so they must hold no spaces. A code other than 0 in the reply fails the step.
  void Tell(std::istream& words) {
    std::string user, path, members;
    words >> user >> path >> members;
    if (user == "me") user = ID::usrId;
    const std::string reply =
        service.answer(path, R"({"userId":")" + user + '"' + (members.empty() ? "" : ",") + members + "}");
    Value read;
    if (!parseJson(reply, read) || read["code"].integer()) Fail(path + " answers " + reply);
  }

  // Reads the link off the screen as a friend's telephone would, and takes what stands between
  // "shareId=" and the next "&", or the end of the link if there is none: "shareId=42&x=1" gives
  // 42.
  void LetAFriendHelp() {
    const std::string link = scanScreen(robot.world()), mark = "shareId=";
    const std::string rest = link.substr(link.find(mark) + mark.size());
    Take(R"(tell granny qembo/share/help "helperId":"granny","name":"奶奶","shareId":")" +
         rest.substr(0, rest.find('&')) + '"');
  }

  // IsReached catches this and goes on at a later row, LeaveAlone ends quietly; in the other tests
  // it ends the test. The page on top and what the player sees are added, since the world is gone
  // by the time anyone reads the message.
  [[noreturn]] void Fail(const std::string& why) {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    throw std::runtime_error(why + ", on " + (top ? top->node().name() : "nothing") + "\n" + robot.player().screen());
  }
};

// Gives names such as "Games_by_touch". GoogleTest takes only letters, digits and underscores
// here, so the sections in everywhere.txt have to keep to these.
std::string nameOfWalk(const testing::TestParamInfo<Walker::ParamType>& info) {
  return std::get<0>(info.param) + "_by_" + std::get<1>(info.param);
}
const auto bothWays = testing::Values("touch", "remote");

using Everywhere = Walker;

TEST_P(Everywhere, IsReached) {
  if (toLeaveAlone) return LeaveAlone(rows);
  bool isLost = false;  // until a way begins at the map again
  for (const Row& row : rows) {
    if (isSetting(row)) continue;
    // Only such rows can be walked from a fresh start. The others go on from the screen of the row
    // before and would only repeat its failure, so they are skipped while the walk is lost.
    const bool beginsAtMap = row.way.starts_with(" map") || row.way.starts_with(" menu");
    if (isLost && !beginsAtMap) continue;
    try {
      // The flag is cleared before the app starts again; if the start fails too, the catch below
      // sets it once more.
      if (std::exchange(isLost, false)) Do("start\nsee DayTaskBtn 20\nwait 3");
      Walk(row);
    } catch (const std::runtime_error& error) {
      ADD_FAILURE() << row.screen << ": " << error.what();
      isLost = true;
    }
  }
}
INSTANTIATE_TEST_SUITE_P(Walks, Everywhere, testing::Combine(testing::ValuesIn(walks()), bothWays), nameOfWalk);

// The games of the course are reached day by day in WholeCourse_test.cpp; these are the others.
using EveryHall = Walker;

TEST_P(EveryHall, LeadsToEachGameThatStandsAlone) {
  Walk({"QBIndieList", "start; menu; indieBtn"});
  std::set<std::string> reached;
  std::string column;
  // Read from the folder that the service was given, so the test sees the same banners as the app.
  Files::read(columns.folder + "/QB_indie_column.json", column);
  for (const Value banners = jsonOf(column); const Value::Member& member : banners.members()) {
    const Value& banner = member.value;
    // The picture's file name tells the game: one that ends in "/T601L1.png" gives "T601L1".
    // Banners whose picture names no built game are passed over.
    const std::string picture = banner["imageUrl"]["img2"].text(), game = std::filesystem::path(picture).stem();
    if (!findComponentType("GamePrimary" + game)) continue;
    Walk({"QBLoadingIndieGame", "find down " + banner["name"].text() + "; btns/start"});
    EXPECT_EQ(AwaitGame(), game);
    reached.insert(game);
    Walk({"QBQuitIndieGame", "see CloseBtn 10; wait 5; back"});
    Do("tap btn_confirm\nwait 3");
    if (robot.player().see("本次成绩")) Walk({"QBIndie", "backBtn"});  // an endless game counts as far as it came
    Walk({"QBIndieList", "back"});
  }
  // The loop above only shows that banners lead to their games; this finds the built games of
  // units 601 to 699 that no banner leads to.
  for (const std::string& game : builtGames(lastChallengeUnit + 1, lastUnit))
    EXPECT_TRUE(reached.contains(game)) << game << " is not in the hall";
}

// Expects the cards in the same order as builtGames, by unit and then level. The hall must come
// back on the same page after each game, for the page is turned only after every eighth card.
TEST_P(EveryHall, LeadsToEachChallenge) {
  constexpr int firstUnit = 401;
  constexpr int mostPresses = 10;  // a title or a guide takes the back key first
  constexpr size_t cardsOnPage = 8;
  Walk({"Lua", "start; menu; challengeBtn; see 挑战赛 5"});
  const std::vector<std::string> games = builtGames(firstUnit, lastChallengeUnit);
  for (size_t place = 0; place < games.size(); ++place) {
    if (place > 0 && place % cardsOnPage == 0) Walk({"Lua", "followingBtn"});
    // Place 10 is the third card of the second page: the page was turned at place 8, and 10 % 8 is
    // 2.
    Node& card = *Child::shown(UIManager::Instance()->Current()->node("hall/cards")).at(place % cardsOnPage);
    Walk({"Lua", card.child("name").get<Text>().text});
    EXPECT_EQ(AwaitGame(), games[place]);
    // Ends early when the game is gone or the button to leave is seen. Only if the game is still
    // there is that button pressed.
    for (int presses = 0; presses < mostPresses && Game() && !robot.player().see("leaveBtn"); ++presses)
      Walk({"Lua", "back"});
    if (Game()) Walk({"Lua", "leaveBtn"});
  }
}
INSTANTIATE_TEST_SUITE_P(Halls, EveryHall, testing::Combine(testing::Values("Games"), bothWays), nameOfWalk);

// The order page says which membership opens what was tapped, and that one does.
using Offers = Walker;

TEST_P(Offers, OpenWhatWasTapped) {
  // One app goes through all three rounds, from no card to the year's. A row that asks for "month"
  // ends at the order page in the first round and opens in the other two; one that asks for "year"
  // opens only in the last.
  for (const std::string card : {"", "month", "year"}) {
    if (!card.empty()) Walk({"MapPrimary", "member " + card + "; wait 3"});
    for (const Row& row : rows) {
      if (isSetting(row)) continue;
      std::istringstream words(row.screen);
      std::string screen, enough, promise;
      words >> screen >> enough >> promise;
      // A row of one word has no membership to test. It is walked in the first round only, as the
      // later rounds begin with their own way to the map.
      if (enough.empty()) {  // where the walk begins
        if (card.empty()) Walk(row);
        continue;
      }
      const bool isOpen = card == "year" || card == enough;
      // While the card is not enough, the same way must end at the order page, past a dialog if
      // one comes first, and the promise must be seen there.
      Walk({isOpen ? screen : "Order", row.way + (isOpen ? "" : "; accept")});
      if (!isOpen) Do("see " + promise);
      Walk({"MapPrimary", "start; see DayTaskBtn 20; wait 2"});  // a game asks before it is left
    }
  }
}
INSTANTIATE_TEST_SUITE_P(Of, Offers, testing::Combine(testing::Values("Offers"), testing::Values("touch")), nameOfWalk);

// Rows of every section count, walked or not. "QBIndie" is listed as "QBIndiePanel", the form in
// which packedScreens gives its names.
TEST(EverywhereList, LeavesOutNoScreen) {
  std::set<std::string> listed;
  for (const auto& [name, rows] : readSections())
    for (const Row& row : rows) listed.insert(row.screen + "Panel");
  for (const std::string& screen : packedScreens())
    EXPECT_TRUE(listed.contains(screen)) << screen << " has no row in everywhere.txt";
}

}  // namespace
}  // namespace app
