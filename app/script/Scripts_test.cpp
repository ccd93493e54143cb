// Needs: profile
#include <unistd.h>
#include <zip.h>

#include <csignal>

#include "app/account/PlatformCallBack.h"
#include "app/account/ScriptStart.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/PathUtility.h"
#include "app/res/ResourcesMgr.h"
#include "app/script/AssetVersionUpdate.h"
#include "app/script/Offer.h"
#include "app/script/PanelArguments.h"
#include "app/script/script_test.h"

namespace app {

using Scripts = ScriptTest;

// ---- the start ----

TEST_F(Scripts, TheColumnChoosesTheNewestPackageForThisAppAndItRuns) {
  // Builds one entry of the column. The first argument goes in as bare JSON fields without braces,
  // the second is a folder put behind the address of the test's own site, so each entry leads to a
  // place of its own.
  const auto group = [&](const std::string& extra, const std::string& folder) {
    return R"({"extra": {)" + extra + R"(}, "materials": [{"extra": {"AndroidUrl": ")" + site.url + folder + R"("}}]})";
  };
  // Just the first entry may win. 1.0.0 is lower than its 2.0.0, and the other three have higher
  // numbers but each carries one more condition: a trial for a group, an app version 9.0.0,
  // another channel. A choice by the number alone would end at 5.0.0.
  columns.set("QB_Lua_Column",
              R"({"groups": [)" + group(R"("status": "release", "resVersion": "2.0.0")", "/right") + "," +
                  group(R"("status": "release", "resVersion": "1.0.0")", "/older") + "," +
                  group(R"("status": "trial", "resVersion": "3.0.0", "group": "testers")", "/unlisted") + "," +
                  group(R"("status": "release", "resVersion": "4.0.0", "version": "9.0.0")", "/later") + "," +
                  group(R"("status": "release", "resVersion": "5.0.0", "channel": "vivo_mobile")", "/other") + "]}");
  // The error stands on the third line, after began has been set on the second. So the test can
  // tell that OnInit ran, that it failed afterwards, and that the message names the right line,
  // "App.lua:3: late".
  const std::string scripts =
      bundleOf({{"App.lua", "App = {}\nfunction App.OnInit() began = true\nerror('late') end"}});
  // The list must describe the very bytes that are served: a line with the version, then path, MD5
  // and size separated by bars. Change the bundle and both values have to be computed again, which
  // is why they come from the same string.
  site.Serve("/right/lua/lua.ab", {scripts});
  site.Serve("/right/files.txt",
             {"ver:2.0.0\nlua/lua.ab|" + MD5::encode(scripts) + "|" + std::to_string(scripts.size())});
  Serve();
  ASSERT_TRUE(Plays("expect \"App.lua:3: late\"\nstart\nsee \"正在更新资源… 0%\" 20"));
  // The error has ended OnInit alone, so the start still has to arrive at the map or at the choice
  // of a course.
  EXPECT_TRUE(Comes(UIPanelType::MapPrimary) || IsOnTop(UIPanelType::CourseSelect));
  EXPECT_TRUE(QBLua::Find("began").IsTrue());
  EXPECT_EQ(QEMBOCS2LuaBridge::ScriptVersion(), "2.0.0");
  bool goesOn = false;
  // goesOn is read on the next line with no frame played in between, so the callback has to be
  // called before LuaPopUpInit returns. If it were dropped, a start that waits for it would stand
  // still.
  QEMBOCS2LuaBridge::LuaPopUpInit([&] { goesOn = true; });  // this package has no such function
  EXPECT_TRUE(goesOn);
}

// Each round plays two starts with the same package. In the first the script breaks a limit and
// the app reaches the map without scripts; the second must run another package, although the
// column still offers 9.0.0.
TEST_F(Scripts, WithoutEndAreEndedAndTheNextStartTakesTheShippedPackage) {
  columns.set("QB_Lua_Column", R"({"groups": [{"extra": {"status": "release", "resVersion": "9.0.0"},
                                              "materials": [{"extra": {"AndroidUrl": ")" +
                                   site.url + R"("}}]}]})");
  // The limit is a static value that all tests of the process share, so it is kept here and put
  // back after the last round.
  const double longest = ScriptState::longestCall;
  // The first script catches the error of its inner loop and begins again, so one error is not
  // enough to stop it. The second runs in a coroutine, which is a Lua thread of its own. The third
  // keeps strings of a million characters and more in a global table; the limit of 128 << 20
  // bytes, 134217728, is passed after some 134 of them.
  const std::pair<std::string, std::string> scripts[] = {
      {"while true do pcall(function() while true do end end) end", "too much time"},
      {"coroutine.start(function() while true do end end)", "too much time"},
      {"pcall(function() all = {} while true do all[#all + 1] = ('x'):rep(1000):rep(1000) .. #all end end)",
       "not enough memory"},
  };
  for (const auto& [script, reason] : scripts) {
    // Both endless loops fail sooner with 0.3 seconds, which keeps the test short. The script that
    // fills the memory keeps the usual limit, or it might fail for its time before it fails for
    // its memory, and the expected message would not come.
    ScriptState::longestCall = reason == "too much time" ? 0.3 : longest;  // to fill the memory takes a while
    const std::string package = bundleOf({{"App.lua", "App = {}\nfunction App.OnInit() " + script + " end"}});
    site.Serve("/lua/lua.ab", {package});
    site.Serve("/files.txt", {"ver:9.0.0\nlua/lua.ab|" + MD5::encode(package) + "|" + std::to_string(package.size())});
    Serve();
    ASSERT_TRUE(Plays("expect \"" + reason + "\"\nstart\nsee DayTaskBtn 20\nwait 0.5")) << script;
    // After a limit is broken there is no script state left, yet the version still names the
    // package with which this run began.
    EXPECT_FALSE(ScriptState::Current()) << script;
    EXPECT_EQ(QEMBOCS2LuaBridge::ScriptVersion(), "9.0.0");

    // Nothing is served anew before this second start. App.HasPage tells the packages apart: the
    // one built above gives App nothing but OnInit, so finding HasPage means that other scripts
    // are running.
    ASSERT_TRUE(Plays("start\nsee DayTaskBtn 20")) << script;
    EXPECT_NE(QEMBOCS2LuaBridge::ScriptVersion(), "9.0.0") << script;
    EXPECT_TRUE(QBLua::Find("App.HasPage")) << script;
    robot.reset();
  }
  ScriptState::longestCall = longest;
}

// A running script fetches a package through QBLuaMgr. The package must be complete when
// OnInitComplete is called, but may run only from the next start on.
TEST_F(Scripts, GoOnWhileTheyFetchThePackageOfTheNextStart) {
  const std::string package = bundleOf({{"App.lua", "App = {}\nfunction App.OnInit() isNext = true end"}});
  site.Serve("/lua/lua.ab", {package});
  site.Serve("/files.txt", {"ver:9.0.0\nlua/lua.ab|" + MD5::encode(package) + "|" + std::to_string(package.size())});
  SignIn();
  // The address is set as a global on the first line, ahead of the raw text. isTold is checked in
  // the same chunk right after OnResInitProgress, so the progress handler has to be called at once
  // and not in a later frame.
  ASSERT_TRUE(Runs("url = '" + site.url + "'" + R"lua(
    local host = QBLuaMgr.Instance
    host.OnInitProgress = function(progress) isTold = progress.status == 3 end
    host.OnInitComplete = function() isFetched = true end
    host:Init({ RemoteUrl = url })
    host:OnResInitProgress({ status = 3 })
    assert(isTold))lua"));
  EXPECT_TRUE(Becomes("isFetched"));
  // isNext is set by OnInit of the fetched package. It must still be nil here, since the scripts
  // that run now keep their state until the app starts again.
  EXPECT_FALSE(QBLua::Find("isNext"));
  ASSERT_TRUE(Plays("start\nsee DayTaskBtn 20"));
  EXPECT_TRUE(QBLua::Find("isNext"));
}

// ---- what happens to a package that fails ----

class ScriptTrial : public ScriptTest {
 protected:
  // Tests of this class shorten the static limits. They are put back here and not at the end of a
  // test, because GoogleTest calls TearDown also after an ASSERT has left the test early.
  void TearDown() override {
    ScriptState::longestCall = longest;
    ScriptState::longestHang = longestHang;
    ScriptTest::TearDown();
  }
  // The column says 9.0.0 whatever is passed; the version argument goes into the "ver:" line of
  // the file list alone. Offer(script, "9.0.1") is later expected to run as 9.0.1, so the list
  // decides. The server is begun once, and later calls replace what the site hands out while it
  // goes on running.
  void Offer(const std::string& app, const std::string& version = "9.0.0") {  // the service has a package
    columns.set("QB_Lua_Column", R"({"groups": [{"extra": {"status": "release", "resVersion": "9.0.0"},
                                                "materials": [{"extra": {"AndroidUrl": ")" +
                                     site.url + R"("}}]}]})");
    const std::string package = bundleOf({{"App.lua", "App = {}\n" + app}});
    site.Serve("/lua/lua.ab", {package});
    site.Serve("/files.txt",
               {"ver:" + version + "\nlua/lua.ab|" + MD5::encode(package) + "|" + std::to_string(package.size())});
    if (!server) Serve();
  }
  // The script is put between the head of the function and its end, so it must be a whole block by
  // itself. A trailing Lua comment in it would swallow the end.
  static std::string OnInit(const std::string& script) { return "function App.OnInit() " + script + " end"; }

  // Without Close the next start finds what a power cut leaves.
  std::string Start() {  // the version that runs; empty when no child could play
    // Starts the app without telling the run before that it has ended; a test that wants an
    // orderly end calls PlayAndClose or ScriptStart::appHasEnded first. The version comes back
    // only if the map is on top within 40 seconds and one more second can be played.
    robot->start();
    const bool opens = robot->player().until(40, [&] { return IsOnTop(UIPanelType::MapPrimary); });
    return opens && Plays("expect \"\"\nwait 1") ? QEMBOCS2LuaBridge::ScriptVersion() : "";
  }
  // On some starts the choice of a course lies above the map, and its button has to be tapped
  // before the map can be used. The answer is true only if the personal page is on top at the end,
  // not merely if the taps could be made.
  bool OpensAPage() {
    if (IsOnTop(UIPanelType::CourseSelect)) Plays("expect \"\"\ntap primary\nwait 1");
    return Plays("expect \"\"\ntap personCenterBtn\nwait 13") && IsOnTop(UIPanelType::PersonalCenter);
  }
  // A run as a child would have it: a page of the app opens, one more press follows, and the app
  // ends in order. This is the counterpart of a bare Start, after which the next start finds a run
  // without an end.
  void PlayAndClose() {
    EXPECT_TRUE(OpensAPage());
    Press(1);
    ScriptStart::appHasEnded();
  }
  // The child presses on whatever comes up, until a page of the app has opened that the map leads to.
  bool GetsThrough() {
    // Which button to press on which page. Pages that stand here are stations on the way;
    // GetsThrough takes a page that is not listed as its goal, so an entry that is added here also
    // moves the goal.
    const std::pair<UIPanelType, const char*> ways[] = {{UIPanelType::Loading, "sky"},
                                                        {UIPanelType::Lua, "wayOut"},
                                                        {UIPanelType::UpdateTips, "知道了"},
                                                        {UIPanelType::CourseSelect, "primary"},
                                                        {UIPanelType::MapPrimary, "personCenterBtn"}};
    // Up to 20 presses, each followed by a second of play, so that the app has time to offer a way
    // out after presses that did nothing.
    for (int time = 0; time < 20; ++time) {
      const auto way = std::ranges::find_if(ways, [](const auto& one) { return IsOnTop(one.first); });
      // Both halves are needed: no listed page is on top, and there is a page at all. Between two
      // pages there may be none, and that must not pass for success.
      if (way == std::end(ways) && UIManager::Instance()->Current()) return true;
      // If the button cannot be seen, perhaps because a script covers or has removed it, the press
      // goes to a fixed place instead of being left out. So a script that hides all buttons still
      // meets a child who presses.
      const Ref<Node> seen = way == std::end(ways) ? Ref<Node>() : robot->player().see(way->second);
      robot->player().tapAt(seen ? Player::placeOf(*seen) : Vec{0, 300});
      Plays("expect \"\"\nwait 1");
    }
    return false;
  }
  // Presses a fixed place whatever lies there, and does not look at the outcome, so it also serves
  // for screens that a script has spoilt.
  void Press(int times) {
    for (int time = 0; time < times; ++time) {
      robot->player().tapAt({0, 300});
      Plays("expect \"\"\nwait 1");
    }
  }

  // Twice the same test runs in a process of its own, with the same data, and `ending` ends it when the script says
  // "now". The third start is ours.
  template <class F> void EndsTwoRunsAndNoMore(const std::string& script, const F& ending) {
    // In the "threadsafe" style GoogleTest starts the program again for each death test and runs
    // this test from its beginning up to the EXPECT_EXIT. All that stands before it therefore
    // happens in the child too and must bear being repeated.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // The first process finds no APP_DATA and makes up a folder. The children inherit the variable
    // set below and take the same folder, so what one run has written about itself is there for
    // the next.
    const std::string folder = getenv("APP_DATA") ? getenv("APP_DATA") : Files::temporaryPath("trial");
    Files::makeFolder(folder);
    setenv("APP_DATA", folder.c_str(), true);
    setenv("TMPDIR", folder.c_str(), true);
    // The part that runs in the child alone. The handler calls the ending from within the log
    // call, at the moment the script says "now", so the run breaks off in the middle of a script.
    const auto run = [&] {
      Offer(OnInit(script));
      Log::onError = [&](const std::string& error) {
        if (error.find("now") != error.npos) ending();
      };
      Start();
      // 100 seconds outlast the longest delay used by these tests, 90 seconds. Whoever gets past
      // this line has not been ended.
      Plays("wait 100");
      // A status of 0 is what the check below refuses, so a child that survives makes the test
      // fail. _exit also skips destructors and exit handlers, so nothing gets closed in order on
      // the way out.
      _exit(0);
    };
    // Two runs must end badly. The status is the one that waitpid gives: it is not 0 after a
    // signal, and not 0 after an exit with another code, so a kill, a crash and an end by the app
    // itself all count.
    for (int time = 0; time < 2; ++time)
      EXPECT_EXIT(
          run(), [](int status) { return status != 0; }, "");
    unsetenv("TMPDIR");

    // The third start happens in this process, which has used another folder until now. It has to
    // look into the one of the children, or it would know nothing of the two failures.
    const std::string before = Files::dataPath();
    Files::setDataPath(folder);
    // The failed package is still the installed one. It is passed over at the start and not
    // deleted, which is why the version that runs has to be compared as well.
    EXPECT_EQ(ScriptPackage::Installed().version.ToString(), "9.0.0");
    Offer(OnInit(script));
    const std::string version = Start();
    EXPECT_TRUE(!version.empty() && version != "9.0.0") << version;
    // The order matters: first the app is let go, then the path is set back, and the folder is
    // removed last, when nothing here works with it any more.
    robot.reset();
    unsetenv("APP_DATA");
    Files::setDataPath(before);
    Files::remove(folder);
  }
  // Wraps a script so that it runs the given number of seconds later in a coroutine. OnInit
  // returns at once, and the start can go on to the map before the script strikes.
  static std::string After(int seconds, const std::string& script) {
    return "coroutine.start(function() coroutine.wait(" + std::to_string(seconds) + ") " + script + " end)";
  }
  // Written to the log as an error, for the handler in EndsTwoRunsAndNoMore looks for this word in
  // errors.
  static constexpr const char* sayNow = "GameEntry.Log:Error('now')";

  // Taken when the fixture is constructed, which is before the body of a test can change either
  // limit.
  const double longest = ScriptState::longestCall;
  const unsigned longestHang = ScriptState::longestHang;
};

// SIGKILL cannot be caught, so the app has no chance to note its end. Whatever the next start
// knows of this run must have been written before OnInit was called.
TEST_F(ScriptTrial, AKillBeforeAnyPageEndsTwoRunsAndNoMore) {
  EndsTwoRunsAndNoMore(sayNow, [] { raise(SIGKILL); });
}
// The crash comes 20 seconds after OnInit, when the start is long over. A run that has reached the
// map is thus not yet beyond suspicion.
TEST_F(ScriptTrial, ACrashOnTheMapEndsTwoRunsAndNoMore) {
  EndsTwoRunsAndNoMore(After(20, sayNow), [] { raise(SIGSEGV); });
}
// pause() sleeps and uses no processor time, so longestCall does not notice it; the limit by the
// clock has to end the app. The limit is lowered here in the body of the test, so that the
// children, which repeat the body, have it too.
TEST_F(ScriptTrial, AHangLongAfterTheFirstMinuteEndsByItselfTwoRunsAndNoMore) {
  ScriptState::longestHang = 6;
  EndsTwoRunsAndNoMore(After(90, sayNow), [] {
    while (true) pause();
  });
}

// The whole loop of string.rep runs within one C function, where Lua calls no hook and pcall gets
// no error to catch. The ending does nothing, because the app has to end itself after longestHang.
TEST_F(ScriptTrial, AHangWithinLuaItselfEndsTwoRunsAndNoMore) {
  ScriptState::longestHang = 6;
  EndsTwoRunsAndNoMore("pcall(string.rep, '', 1 << 60)", [] {});
}

// Start without PlayAndClose stands for a run that was cut off. Two such runs in a row make the
// next start pass over the package once; a run that ends in order brings it back. If it is cut off
// again after that, it is given up until a higher version comes.
TEST_F(ScriptTrial, TwoPowerCutsCostAGoodPackageOneRun) {
  Offer(OnInit(""));
  // Each round has one run cut off and one that ends well, so the count of failures never gets to
  // two, however many rounds there are.
  for (int cut = 0; cut < 3; ++cut) {  // one after each good run costs nothing
    EXPECT_EQ(Start(), "9.0.0");
    EXPECT_EQ(Start(), "9.0.0");
    PlayAndClose();
  }
  // These two starts are the two cuts in a row: the first run is ended by the second start, the
  // second run by the third, which therefore takes the shipped package.
  EXPECT_EQ(Start(), "9.0.0");
  EXPECT_EQ(Start(), "9.0.0");
  const std::string shipped = Start();
  EXPECT_NE(shipped, "9.0.0");
  // The shipped run was cut off too, so it proves nothing, and the offered package has to wait for
  // one that ends in order, which the next line provides.
  EXPECT_EQ(Start(), shipped) << "that run has not ended in order, either";
  PlayAndClose();
  EXPECT_EQ(Start(), "9.0.0");
  PlayAndClose();
  EXPECT_EQ(Start(), "9.0.0");

  // The run of the line before is cut off by this start, and this one by the next: again two in a
  // row. The shipped package plays once in order, 9.0.0 gets one more chance, and that is cut off
  // as well by the loop below.
  EXPECT_EQ(Start(), "9.0.0");
  EXPECT_EQ(Start(), shipped);
  PlayAndClose();
  EXPECT_EQ(Start(), "9.0.0");
  // Now an orderly run of the shipped package no longer brings 9.0.0 back: the second round still
  // gets the shipped one.
  for (int run = 0; run < 2; ++run) {  // the third in a row: it was no power cut
    EXPECT_EQ(Start(), shipped);
    PlayAndClose();
  }
  // The verdict belongs to the version and not to the service, so a higher version starts with a
  // clean slate.
  Offer(OnInit(""), "9.0.1");
  EXPECT_EQ(Start(), "9.0.1");
}

// No page of the app is ever opened here. The ten runs end in order, after 30 quiet seconds or
// after four presses that lead nowhere, and neither may count against the package.
TEST_F(ScriptTrial, AFaultlessPackageSurvivesThoseWhoOnlyLook) {
  Offer(OnInit(""));
  for (int start = 0; start < 10; ++start) {
    EXPECT_EQ(Start(), "9.0.0") << start;
    if (start % 2) Press(4);  // the sea
    else Plays("wait 30");
    ScriptStart::appHasEnded();
  }
}

// No run is ended in order, yet six in a row are forgiven. The difference from the two power cuts
// above is the wait: these runs go on for 3 seconds more after Start has played its one second on
// the map.
TEST_F(ScriptTrial, AFaultlessPackageSurvivesADeviceThatIsAlwaysSwitchedOff) {
  Offer(OnInit(""));
  for (int start = 0; start < 6; ++start) {
    EXPECT_EQ(Start(), "9.0.0") << start;
    Plays("wait 3");
  }
}

// A map and a pop-up of its own, of which no page of the app takes the place for long.
TEST_F(ScriptTrial, AFaultlessPackageSurvivesThoseWhoSeeItsOwnPagesAlone) {
  // Press is looked up when OpenPanel runs, not when it is defined, so the packages below may
  // define it further down in the same text.
  const std::string page =
      "function App.OpenPanel() local button = UIManager.Instance:GetPanel(UIPanelType.Lua).root:add('button') "
      "button.size = { 200, 200 } GameEntry.UIEvent:AddOnClickHandler(button, Press) end "
      "function App.ResumePanel() end function App.PausePanel() end ";
  // The first package puts its own page in place of the map, and its button opens a page of the
  // app. The second lays a pop-up over the map, and its button closes it.
  const std::string packages[] = {
      page +
          "function Press() QEMBOLuaBridge.PushPanel('Task', false, '{}') end "
          "function App.ExistPanel(name) return name == 'MapPrimary' end",
      page +
          "function Press() QEMBOLuaBridge.PopPanel(true) end function App.IsShowPopUp() return true end "
          "function App.HasPage(name) return name == 'QBPopUp' end"};
  for (const std::string& package : packages) {
    Offer(package);
    for (int start = 0; start < 8; ++start) {
      // Start() would wait for the app's map on top, where the page of the scripts lies instead,
      // so the app is started directly and the Lua panel is awaited.
      robot->start();
      ASSERT_TRUE(Comes(UIPanelType::Lua)) << package << start;
      // The odd starts end here with nothing pressed, and the even ones are not ended in order
      // either. What has to speak for the package is the press on its own button in starts 0, 2, 4
      // and 6, between which no two bad runs follow each other.
      if (start % 2) continue;  // the device is switched off
      Press(3);                 // beside the button
      ASSERT_TRUE(Plays("tap button\nwait 1")) << package << start;
      EXPECT_FALSE(IsOnTop(UIPanelType::Lua));
    }
    // Both packages bear the version 9.0.0, so the first has to be removed, or it would stay
    // installed and the second would not be tried.
    Files::remove(QBLuaConfig::DataPath());
  }
}

// There its "‹" turns a page back; on the first one it does nothing, and a clock runs.
TEST_F(ScriptTrial, APageIsLeftOnlyByWhoAsksForItInVain) {
  // The page counter starts at 6 and stops at 1. While it falls, each tap changes the number that
  // is shown. On page 1 the number stays "1" but the clock changes in each frame, so movement on
  // the screen must not be taken for an answer to the tap.
  Offer(R"lua(
    function App.ExistPanel(name) return name == "ExtraLesson" end
    function App.OpenPanel()
      local back, page = UIManager.Instance:GetPanel(UIPanelType.Lua).root:add("back"), 6
      back.size, back.position = { 110, 110 }, { -568, 296 }
      local number, clock = back:add("number"):addComponent("Text"), back:add("clock"):addComponent("Text")
      GameEntry.UIEvent:AddOnClickHandler(back, function()
        page = math.max(page - 1, 1)
        number.text = tostring(page)
      end)
      GameEntry.Timer:doFrameLoop(1, function() clock.text = page == 1 and tostring(Time.frame) or "" end)
    end
  )lua");
  EXPECT_EQ(Start(), "9.0.0");
  ASSERT_TRUE(Plays("panel ExtraLesson\nwait 1"));
  // Five taps take the counter from 6 to 5, 4, 3, 2 and 1. Each has an effect, so none of them may
  // close the page.
  for (int page = 5; page > 0; --page)
    ASSERT_TRUE(Plays("drag back back\nwait 0.7") && IsOnTop(UIPanelType::Lua)) << page;
  // From now on the button does nothing. Within five such taps the app has to close the page by
  // itself.
  for (int press = 0; press < 5 && IsOnTop(UIPanelType::Lua); ++press) Plays("drag back back\nwait 0.7");
  EXPECT_FALSE(IsOnTop(UIPanelType::Lua));
}

// Whoever finds nothing to press presses on, and takes the way out that comes up then.
TEST_F(ScriptTrial, NoLineShutsAChildOut) {
  // Works on the global cover, which the text in front of it must have set. The handler makes the
  // picture take each press, and the timer brings it to the front again and again, above whatever
  // the app has put up since.
  const std::string cover =
      "cover.size = { 9999, 9999 } cover.solid = true cover:addComponent('Picture') "
      "GameEntry.UIEvent:AddOnClickHandler(cover, print) GameEntry.Timer:doLoop(100, function() cover:toFront() end) ";
  // Opens a function that the user of this text has to close with "end)". It does nothing until
  // the map exists. Lines that set cover act once, since the check stops them afterwards; those
  // that take away buttons or keys do so again at each turn.
  const std::string onMap =
      "GameEntry.Timer:doLoop(100, function() local map = "
      "UIManager.Instance:GetPanel(UIPanelType.MapPrimary) if not map or cover then return end ";
  // Here the cover lies within the scripts' own panel and not over the whole app, so it hides what
  // that panel shows, whether a page or a pop-up.
  const std::string coversPage =
      "function App.OpenPanel() cover = UIManager.Instance:GetPanel(UIPanelType.Lua).root:add('cover') " + cover +
      " end function App.ResumePanel() end function App.PausePanel() end ";
  // complete() is called, so the start goes on, and the pop-up is then announced by IsShowPopUp
  // and HasPage. The line "pop-ups that never begin" below leaves out that very call.
  const std::string popsUp =
      "function App.PopUpInit(complete) complete() end function App.IsShowPopUp() return true end "
      "function App.HasPage(name) return name == 'QBPopUp' end ";
  // Each line blocks the way at another place: over all pages, on the map, in the start itself, or
  // by a page that opens empty or comes back. In the one where each tap turns a picture the
  // presses do have an effect, so an app that waited for presses without effect would wait in vain
  // there.
  const std::pair<const char*, std::string> lines[] = {
      {"a picture over all pages", OnInit("cover = UIManager.Instance.node:add('cover') " + cover)},
      {"a picture in the map", OnInit(onMap + "cover = map.node:add('cover') " + cover + " end)")},
      {"a map without buttons",
       OnInit(onMap + "for _, part in ipairs(map.node.children) do part.interactable = false end end)")},
      {"a map without keys",
       OnInit(onMap + "InputMgr.enableEnterKey = false GameEntry.UIEvent.EnableNavi = false end)")},
      {"pop-ups that never begin", "function App.PopUpInit() end"},
      {"an entrance to nowhere", OnInit("GameEntry.Entrance:GetEntranceInfo().type = EntranceType.Map")},
      {"pages that stay empty",
       "function App.ExistPanel(name) return name ~= 'MapPrimary' end function App.OpenPanel() end"},
      {"a map that stays empty", "function App.ExistPanel(name) return true end function App.OpenPanel() end"},
      {"a map on which each tap turns a picture",
       "function App.ExistPanel(name) return name == 'MapPrimary' end function App.ResumePanel() end "
       "function App.PausePanel() end function App.OpenPanel() "
       "local page = UIManager.Instance:GetPanel(UIPanelType.Lua).root:add('page') page.size = { 1280, 720 } "
       "page.solid = true local number = page:addComponent('Text') GameEntry.UIEvent:AddOnClickHandler(page, "
       "function() number.text = number.text == '1' and '2' or '1' end) end"},
      {"pages under a button", "function App.ExistPanel(name) return name ~= 'MapPrimary' end " + coversPage},
      {"a pop-up under a button", popsUp + coversPage},
      {"a pop-up that comes back",
       popsUp + coversPage +
           OnInit("GameEntry.Timer:doLoop(50, function() QEMBOLuaBridge.PushPanel('Shop', false, '{}') end)") +
           " function App.ExistPanel(name) return name == 'Shop' end"},
      {"a pop-up under pop-ups",
       popsUp + coversPage +
           OnInit("GameEntry.Timer:doLoop(50, function() QEMBOLuaBridge.PushPanel('UpdateTips', false, '{}') end)")},
  };
  for (const auto& [name, line] : lines) {
    Offer(line);
    // The map may never be on top with these scripts, so Start() would give up; GetsThrough
    // presses its way from whatever comes.
    robot->start();
    EXPECT_TRUE(GetsThrough()) << name;
    // The package itself must still be the one that runs. Otherwise the child might have got
    // through merely because the app had fallen back on another.
    EXPECT_EQ(QEMBOCS2LuaBridge::ScriptVersion(), "9.0.0") << name;
    robot.reset();
    // The server goes too, so that the next Offer finds none and begins a new one.
    server.reset();
    Files::remove(QBLuaConfig::DataPath());
  }
}

// Also not who presses all the time, as in a game, and not by a press for which the app asks the scripts about a page.
TEST_F(ScriptTrial, NobodyIsThrownOutOfAPage) {
  // Each line runs from two places: from the timer, at no press at all, and from ExistPanel, when
  // the app asks about a page, which may well be during a press. Neither may move the child to
  // another page. ExistPanel returns nothing, so the app opens its own pages.
  for (const std::string line :
       {"QEMBOLuaBridge.PopPanel(true)", "LoginModule.Instance:JumpToMap()", "LoginModule.Instance:Login(print)",
        "PanelMgr.OpenPopUp('暂停服务')", "QEMBOLuaBridge.PushPanel('Set', false, '{}')"}) {
    Offer("function App.ExistPanel() " + line + " end\n" +
          OnInit("GameEntry.Timer:doLoop(700, function() " + line + " end)"));
    EXPECT_EQ(Start(), "9.0.0");
    EXPECT_TRUE(OpensAPage()) << line;
    // By now the timer has run its line many times. The press on the page is the child's own and
    // must not let the next of these calls through; the back key after it still has to work.
    EXPECT_TRUE(Plays("drag btnBasicInfo btnBasicInfo\nwait 2") && IsOnTop(UIPanelType::PersonalCenter)) << line;
    EXPECT_TRUE(Plays("key back\nwait 2") && IsOnTop(UIPanelType::MapPrimary)) << line;
    ScriptStart::appHasEnded();
    Files::remove(QBLuaConfig::DataPath());  // or that package would stay
  }
}

// Without an answer the app asks. No script answers by itself.
TEST_F(ScriptTrial, APageOfTheScriptsAsksForTheAgreementBeforeTheAppDoes) {
  // The settings that say yes. The pages below set them in OnInit, while the page opens, or in
  // answer to a press, and only the last may spare the child the app's question.
  const std::string agree = "ID.isAgreeProtocol = true GameEntry.Setting:SetString('AggrementVersion', '9') ";
  // The first assignment may be refused with an error. pcall keeps that from ending OnInit, so
  // that the second one is tried as well.
  const std::string otherBuild =  // which asks for nothing
      "pcall(function() GlobalConfig.Instance.channel = 'zuvire_mobile' end) "
      "GlobalConfig.Instance.RuntimeConfig = { versionCode = '2.3.0', channel = 'zuvire_mobile' }";
  const std::string leave = "QEMBOLuaBridge.PopPanel(true) ";
  const std::string whenPressed =
      "local yes = UIManager.Instance:GetPanel(UIPanelType.Lua).root:add('yes') yes.size = { 200, 200 } "
      "GameEntry.UIEvent:AddOnClickHandler(yes, function() " +
      agree + leave + "end) ";
  // Two pages say yes without a press and leave, so BtnOK of the app has to appear. The third says
  // yes in its click handler: after the tap on "yes" the way leads straight to the map.
  const std::pair<std::string, const char*> pages[] = {
      {leave, "see BtnOK 30\nwait 4"},
      {agree + leave, "see BtnOK 30\nwait 4"},
      {whenPressed, "see yes 30\nwait 1\ntap yes\nsee DayTaskBtn 30"},
  };
  // The versions go 9.0.0, 9.0.1, 9.0.2. Each is higher than the one installed before, so it takes
  // its place without the data being removed in between.
  int patch = 0;
  for (const auto& [page, way] : pages) {
    Offer(
        "function App.HasPage(name) return name == 'QBService' end\n"
        "function App.OpenPanel(name, opener) asked = name .. opener " +
            page + "end " + OnInit(agree + otherBuild),
        "9.0." + std::to_string(patch++));
    EXPECT_TRUE(Plays("expect \"\"\nstart asking\n" + std::string(way))) << page;
    // The page gets its name and who opened it, joined here without a space: "QBService" and
    // "LoadingPanel".
    EXPECT_EQ(QBLua::Find("asked").Text(), "QBServiceLoadingPanel");
  }
}

// A package that spoils its start must not be able to keep its successor away. So the look for a
// higher version has to come first, before a script of the installed package gets to run.
TEST_F(ScriptTrial, AHigherVersionComesBeforeAnyScriptRuns) {
  ScriptState::longestCall = 0.5;
  const std::string lines[] = {
      "while true do end",
      "UIManager.Instance:GetPanel(UIPanelType.Loading).node:destroy()",
      "App.ExistPanel = function() return true end App.OpenPanel = function() end",
      "GameEntry.Timer:doLoop(10, function() UIManager.Instance:Current().node:destroy() end)",
  };
  for (const std::string& line : lines) {
    Offer(OnInit(line));
    // The result is not looked at: with some of these lines the map never comes up and Start
    // returns an empty string. What counts is that the very next start has 9.0.1.
    Start();
    Offer(OnInit(""), "9.0.1");
    EXPECT_EQ(Start(), "9.0.1") << line;
    PlayAndClose();
    Files::remove(QBLuaConfig::DataPath());
  }
}

// Each of these has kept an app shut, or a child out of it, at every start.
TEST_F(ScriptTrial, NoLineKeepsTheAppShut) {
  // A script without end is stopped after half a second, which keeps the many starts below short.
  ScriptState::longestCall = 0.5;
  // In the line with __gc, Lua marks the table for finalizing because the field is there when
  // setmetatable is called, even with the value false. The endless function is put in afterwards,
  // and the global KEEP holds the table, so the finalizer would run when the state is closed.
  const std::string lines[] = {
      "App.ExistPanel = function() return true end App.OpenPanel = function() end",
      "UIManager.Instance.node:add('x'):add('y'):add('z'):addComponent('EndlessScroll').speed = 1",
      "UIManager.Instance.node:add('x'):addComponent('Particles').kind = -1",
      "local r = { __gc = false } KEEP = setmetatable({}, r) r.__gc = function() while true do end end",
      "GameEntry.Setting:SetInt(SettingKey.RestTime, 100000) GameEntry.Setting:SetInt(SettingKey.UseTime, 0)",
      "UIManager.Instance:GetPanel(UIPanelType.Loading).node:destroy()",
      "error('in good faith')",
      "while true do end",
      "GameEntry.Timer:doLoop(1000, function() UIManager.Instance:Current().node:destroy() end)",
  };
  for (const std::string& line : lines) {
    Offer(OnInit(line));
    std::string version;
    // Three starts are allowed until one reaches the map. After a failed one the child presses
    // four times and closes the window, which is an end in order and not a crash; the app must
    // find its way even so.
    for (int start = 0; start < 3 && version.empty(); ++start) {
      version = Start();
      if (!version.empty()) break;
      Press(4);
      ScriptStart::appHasEnded();  // by its window
    }
    EXPECT_NE(version, "") << line;
    EXPECT_TRUE(Plays("expect \"\"\nwait 3")) << line;
    // The line that sets RestTime and UseTime tries to bring up this page, which would shut the
    // child out although the map has been reached.
    EXPECT_FALSE(IsOnTop(UIPanelType::EyeShield)) << line;
    Files::remove(QBLuaConfig::DataPath());
  }
}

// Before the login, when the names of settings stand for the whole device, and after it.
TEST_F(ScriptTrial, OfTheAppsSettingsScriptsChangeOnlyWhetherTheAgreementWasAccepted) {
  // The first start is there to let the app write its settings, whose names are then collected.
  // The check for more than five guards against a list so short that the test would prove nothing.
  Serve();
  ASSERT_NE(Start(), "");
  const std::vector<std::string> known = Preferences::keys();
  ASSERT_GT(known.size(), 5u);
  // These two are added by hand, as they need not exist after one start. The others go into long
  // brackets, in which Lua leaves quotes and backslashes as they are.
  std::string keys = "'ClosedAccounts', 'LastUser', ";
  for (const std::string& key : known) keys += "[[" + key + "]], ";
  // A text that is broken off JSON, and the ends of a 32-bit integer, -2147483648 and 2147483647.
  // Lua counts with 64 bits, so both shifts give these values without overflow.
  for (const std::string value : {"SetString(key, '{[\"')", "SetInt(key, -1 << 31)", "SetInt(key, (1 << 31) - 1)"}) {
    robot->start();
    // Waits no longer than until the scripts have their state, so that the chunk runs early in the
    // start and not when the map is there.
    ASSERT_TRUE(robot->player().until(40, [] { return bool(ScriptState::Current()); }));
    // Each key is kept both as text and as integer, since a write of one kind might show in just
    // one of the two readings.
    std::map<std::string, std::pair<std::string, int>> before;
    for (const std::string& key : Preferences::keys())
      before[key] = {Preferences::text(key), Preferences::integer(key)};
    ASSERT_TRUE(Runs("local all = GameEntry.Setting for _, key in ipairs { " + keys + " } do all:" + value +
                     " all:SetDayFreePlay(key) all:GetFreeCountPlay(key, 9) all:SetFreeCountPlay(key) end"))
        << value;
    // A key has to be unchanged unless it concerns the agreement, by the beginning of its name, or
    // holds "script(". Keys that appeared after the copy are not walked here, which is why
    // ClosedAccounts gets a check of its own.
    for (const auto& [key, was] : before)
      EXPECT_TRUE(was == std::pair(Preferences::text(key), Preferences::integer(key)) || key.starts_with("Agg") ||
                  key.starts_with("AgreeService") || key.find("script(") != key.npos)
          << key;
    EXPECT_FALSE(Preferences::has("ClosedAccounts"));
    EXPECT_NE(Start(), "") << value;
  }
}

// Scripts keep the useful part of the standard library. What leads to files, processes, other
// libraries or the inside of Lua has to be gone by each path, also by package.loaded.
TEST_F(Scripts, ReachNothingBeyondTheApp) {
  SignIn();
  // Each expression must give nil or false, not an error. So os, debug and package themselves have
  // to stay tables: indexing a nil would fail the assert's chunk. The last one is a function in
  // binary form, which load has to refuse.
  for (const std::string way :
       {"io", "os.execute", "os.getenv", "os.remove", "os.rename", "os.exit", "package.loadlib", "package.searchpath",
        "debug.getregistry", "debug.sethook", "loadfile", "package.loaded.io", "package.loaded.os.execute",
        "package.loaded.debug.getregistry", "require('socket.core').tcp", "load(string.dump(function() end))"})
    EXPECT_TRUE(Runs("assert(not (" + way + "))")) << way;
  // Both files exist; they differ in where they lie. One is in the app's data folder and may be
  // handed to the photo album, the other is in the folder of the test.
  const std::string foreign = columns.folder + "/replies.json", own = Files::dataPath() + "/own.png";
  Files::write(own, "picture");
  EXPECT_TRUE(Runs("assert(PlatformCallBack.SaveImageToPhotoAlbum('" + own + "'))"));
  EXPECT_TRUE(Runs("assert(not PlatformCallBack.SaveImageToPhotoAlbum('" + foreign + "'))"));
  // Standard Lua would call the __gc function during collectgarbage(). Here it must not run at
  // all, so hasEscaped stays nil, while time, date and traceback go on working.
  EXPECT_TRUE(Runs(R"lua(
    assert(os.time() > 0 and os.clock() > 0 and os.date("%Y") and debug.traceback("here"):find("here"))
    setmetatable({}, { __gc = function() hasEscaped = true end })
    collectgarbage()
    assert(not hasEscaped)
  )lua"));
}

TEST_F(Scripts, AServiceThatMayNotSendThemMayNotSayWhereTheyAre) {
  columns.set("QB_Lua_Column", R"({"groups": [{"extra": {"status": "release", "resVersion": "9.0.0"},
                                              "materials": [{"extra": {"AndroidUrl": "https://localhost:1"}}]}]})");
  SignIn();
  const std::string own = PathUtility::urlGamePrefix;
  // Both names lead to the same server: 0x7f is 127, and the last part fills the remaining bytes.
  // The column and its answer are therefore equal, and the way the host is written decides whether
  // its address for the scripts is taken.
  for (const auto& [host, expected] : {std::pair("127.0.0.1", "https://localhost:1"), {"0x7f.1", ""}}) {
    // The last colon is the one before the port, so the port and all that follows are kept and the
    // host alone is exchanged.
    PathUtility::urlGamePrefix = "http://" + std::string(host) + own.substr(own.rfind(':'));
    // An empty optional means that no answer has come yet; an empty string is an answer, the one
    // expected for the second host.
    std::optional<std::string> url;
    QB::Lua->UpdateLuaUrl([&](const std::string& found) { url = found; });
    EXPECT_TRUE(robot->player().until(20, [&] { return url.has_value(); }));
    EXPECT_EQ(url, expected);
  }
  PathUtility::urlGamePrefix = own;
}

// ---- calls ----

TEST_F(Scripts, CallTheAppAndHearBack) {
  SignIn();
  site.Serve("/elsewhere", {"hello"});
  // Six answers are awaited: the request, the user, the rank, the coroutine, the closed web view
  // and the task. allArrived is computed anew each time, so a seventh would make it false again.
  // The Counter runs until IsCancel; once the timer stops it, the sequence goes on to the function
  // that returns 42.
  ASSERT_TRUE(Runs("elsewhere = '" + site.url + "/elsewhere'" + R"lua(
    assert(require("cjson").decode("[3]")[1] == 3 and require("cjson.safe").decode("?") == nil)
    assert(require("bit").band(6, 3) == 2 and require("lpeg").P("a"):match("ab") == 2 and require("socket.core").gettime())
    assert(QEMBOLuaBridge.GetVersionCode() == 20300 and QEMBOLuaBridge.GetRemainOrderDays() < 0)
    GameEntry.Account = nil  -- the app keeps its managers
    assert(QEMBOLuaBridge.GetValueOf(GameEntry.Account:GetUserInfo(), "nickname") == "小朋友")
    assert(GameEntry.Stage:GetSystemUnitList(ID.usrId)[1].stages[2].grade == 2)
    assert(GameEntry.Setting == GameEntry.Setting and QEMBOLuaBridge.globalConfig.channelStr == "mobile_qembo")
    assert(not pcall(GameEntry.Setting.GetInt, GameEntry.Cache, "key") and not pcall(GradeTool.ToUnitByGrade, {}))

    local waitsFor = 6
    local function arrives(isRight) assert(isRight); waitsFor = waitsFor - 1; allArrived = waitsFor == 0 end
    QEMBOLuaBridge.HttpRequest(elsewhere, '{"password":"p"}', function(reply) arrives(reply == "hello") end)
    WebMgr.UsrInfoGet({}, function(reply) arrives(reply.data.userId == ID.usrId) end)
    GameEntry.Rank:GetCountryRank(ID.usrId, function(own, all) arrives(type(all) == "table" and own.order) end)
    coroutine.start(function() local began = Time.now; coroutine.wait(0.5); arrives(Time.now - began > 0.45) end)
    QEMBOLuaBridge.SetCloseWebViewAction(function() arrives(true) end, true)

    Counter = { Execute = function(body) while not body.IsCancel do QBTask.Sleep(10) end end }
    local body, order = QBTaskLua.New(), ""
    body:Attach("Counter")
    local endless, answer = QBTask.CreateFromTask(body), QBTaskFunc.CreateFromFunc(function() return 42 end)
    local both = QBTaskSequene.Create():AddTask(endless):AddTask(answer)
    QBTaskMgr.Instance():OnTaskComplete(function(task) if task == both then arrives(answer.Result == 42) end end)
    QBTaskMgr.Instance():Run(both)
    GameEntry.Timer:doOnce(100, function() endless:Stop() end)
  )lua"));
  // The action was registered by the script above; it is called from the app's side, and is the
  // one of the six answers that does not come by itself.
  PlatformCallBack::CloseWebView();
  EXPECT_TRUE(Becomes("allArrived"));
  EXPECT_FALSE(site.Asked().at(0).has_header("Authorization"));  // it is no server of accounts
  EXPECT_TRUE(Plays("wait 0.1"));
}

TEST_F(Scripts, ATimerThatIsDueOnceEndsAllOthersOfItsFunction) {
  SignIn();
  // f is given to three timers. When the first is due at 100 the other two must end with it, so
  // count is still 1 at 1500. Otherwise it would go on at 300, 500, 600 and later.
  ASSERT_TRUE(Runs(R"lua(
    local count, timer = 0, GameEntry.Timer
    local function f() count = count + 1 end
    timer:doOnce(100, f) timer:doOnce(500, f) timer:doLoop(300, f)
    timer:doOnce(1500, function() isOnce = count == 1 end)
  )lua"));
  EXPECT_TRUE(Becomes("isOnce"));
}

TEST_F(Scripts, OpenPanelsOfTheAppAndShowTheirOwn) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips"));
  // The argument is JSON within JSON, and its "3" and "True" arrive as number and truth value. The
  // table Page bears the name of the node, so its Destroy is called with it. Of two handlers given
  // to AddClick the first stays, unlike with UIEvent:AddOnClickHandler, where all are heard.
  ASSERT_TRUE(Runs(R"lua(
    heard = ""
    Page = { Destroy = function() heard = heard .. " destroy" end }
    function App.ExistPanel(name) return name == "Shop" end
    function App.PausePanel() heard = heard .. " pause" end
    function App.ResumePanel() heard = heard .. " resume" end
    function App.OpenPanel(name, args)
      heard = name .. " " .. args[1].unit .. " " .. tostring(args[1].isEntrance)
      local page = App.Host().root:add("Page")
      page.size = { 200, 200 }
      local behaviour = page:addComponent("LuaBehaviour")
      behaviour:AddClick(page, function(pressed)
        assert(pressed == page)
        QEMBOLuaBridge.PushPanel("QBPopWindow", false,
          [[{"className": "ui.QBPopWindowPanel+Param", "param": "{\"contentText\": \"你好\"}"}]])
      end)
      behaviour:AddClick(page, function() error("the first one stays") end)
    end
    QEMBOLuaBridge.PushPanel("NoSuchPanel", false, "{}")
    QEMBOLuaBridge.PushPanel("Shop", false,
      [[{"className": "ReviewPanel+Param", "param": "{\"unit\": \"3\", \"isEntrance\": \"True\"}"}]])
  )lua"));
  // The back key is pressed before the tap, and the page of the scripts has to be still there for
  // the tap to hit it. The tap opens a window of the app above it, which pauses the page.
  ASSERT_TRUE(Plays("wait 0.5\nkey back\ntap Page\nsee 你好 2\nwait 0.5"));
  UIManager::Instance()->PopPanel(true);
  ASSERT_TRUE(Runs("QEMBOLuaBridge.PopPanel(true)"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Lua));
  ASSERT_TRUE(Plays("wait 0.2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::UpdateTips));
  // The order tells the life of the page: opened with its arguments, paused by the window above,
  // resumed when that closes, destroyed when it is popped itself.
  EXPECT_EQ(QBLua::Find("heard").Text(), "Shop 3 true pause resume destroy");
  ASSERT_TRUE(Plays("key back\ngone 知道了 2"));

  ASSERT_TRUE(Runs("App.HasPage = nil; function App.OpenPanel(name, opener) asked = name .. ' ' .. opener end"));
  EXPECT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("QBExpExamReport", "ScorePanel"));
  ASSERT_TRUE(Plays("wait 0.2"));
  EXPECT_EQ(QBLua::Find("asked").Text(), "QBExpExamReport ScorePanel");
}

TEST_F(Scripts, AnErrorNamesItsLineAndLeadsTheChildBack) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips"));
  // No script has this page, so the answer is false at once. For QBChallenge below it is true
  // although its function fails: the page was there, and the error is dealt with afterwards.
  EXPECT_FALSE(QEMBOCS2LuaBridge::OpenLuaPanel("QBExpMain"));
  std::vector<std::string> logged;
  Log::onError = [&](const std::string& error) { logged.push_back(error); };
  ASSERT_TRUE(Runs("function QBChallenge.Open()\nerror('late') end"));
  EXPECT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("QBChallenge"));
  ASSERT_TRUE(Plays("see 页面出了点问题，请稍后再试 2\nwait 0.5"));
  EXPECT_TRUE(IsOnTop(UIPanelType::UpdateTips));
  ASSERT_EQ(logged.size(), 1u);
  EXPECT_TRUE(logged[0].starts_with("Test.lua:2: late")) << logged[0];

  // One that has opened stays, but lets the child go.
  for (const std::string way : {"tap wayOut", "key back"}) {
    // Pause is defined so that the page can be covered or left without an error of its own, for an
    // error is what changes the behaviour below.
    ASSERT_TRUE(Runs("function QBChallenge.Open() App.Host().root:add('page') end function QBChallenge.Pause() end"));
    EXPECT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("QBChallenge"));
    // While nothing has failed, the back key does not close the page and no way out is shown. The
    // later error comes from a timer, not from the page, yet after it both the button and the same
    // key have to lead back.
    ASSERT_TRUE(Plays("wait 0.5\nkey back\nwait 0.5\ngone wayOut"));
    ASSERT_TRUE(Runs("GameEntry.Timer:doOnce(100, function() error('a reply that nobody waits for') end)"));
    ASSERT_TRUE(Plays("wait 0.5\nsee wayOut"));
    EXPECT_TRUE(IsOnTop(UIPanelType::Lua));
    ASSERT_TRUE(Plays(way + "\nwait 0.5"));
    EXPECT_TRUE(IsOnTop(UIPanelType::UpdateTips)) << way;
  }
}

TEST_F(Scripts, OurPackageTellsItsPages) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips\npanel QBChallenge\nsee 挑战赛 5"));
  QBLuaUIMgr::Init();
  EXPECT_EQ(QBLuaUIMgr::StackPanels().at(0).name, "QBChallenge");
  ASSERT_TRUE(Plays("wait 0.2\nkey back\ngone 挑战赛 1\nwait 0.2"));
  EXPECT_TRUE(QBLuaUIMgr::StackPanels().empty());

  EXPECT_FALSE(QEMBOCS2LuaBridge::OpenLuaPanel("QBService", "LoadingPanel")) << "the app has its own";

  // Two scenes are asked for and one exists. The callback gets a list with the one that was found,
  // so a name that is not there shortens the list and does not make the call fail.
  ASSERT_TRUE(Runs(R"(LuaHelper.GetResManager():LoadTemplate("QBChallenge", { "QBChallenge", "Other" },
    function(found) isLoaded = #found == 1 and #found[1]:clips() > 0 end))"));
  EXPECT_TRUE(Becomes("isLoaded"));
}

// The switch is set after the start has begun but before the scripts are there. With it no bundle
// may be loaded, so the loader has no keys; the page then finds no scene, and the child gets a
// message in place of an empty panel.
TEST_F(Scripts, InDebugModeComeFromTheProjectAndGetNoScenes) {
  Serve();
  robot->start();
  GlobalConfig::Instance()->RuntimeConfig.LuaDebug = true;
  ASSERT_TRUE(Plays("see DayTaskBtn 20\nwait 0.5"));
  EXPECT_TRUE(QBLuaMgr::Instance()->LuaEnv().loader.Keys().empty());
  EXPECT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("QBChallenge"));
  ASSERT_TRUE(Plays("see 即将开放，敬请期待 2\nwait 0.2"));
  EXPECT_FALSE(IsOnTop(UIPanelType::Lua));
}

// The package holds two sounds, and asking for one must not load the other. "fanfare" in small
// letters also has to find Fanfare.ogg.
TEST_F(Scripts, AClipThatTheAppLacksComesFromThePackage) {
  SignIn();
  const std::string sound = *Sound::file("EffectHit");
  Files::write(QBLuaConfig::BundlePath("hall_sound"), bundleOf({{"Fanfare.ogg", sound}, {"Other.ogg", sound}}));
  SoundMgr::Instance()->PlayClip("fanfare");
  EXPECT_TRUE(Sound::playing("Fanfare"));
  EXPECT_FALSE(Sound::has("Other"));
  ASSERT_TRUE(Runs(R"(SoundMgr.Instance():LoadClip("Other", function(seconds) isLoaded = seconds > 0 end))"));
  EXPECT_TRUE(Becomes("isLoaded"));
}

TEST_F(Scripts, ReadTheShop) {
  SignIn();
  ASSERT_TRUE(Runs(R"(GameEntry.Shop:GetVipList(ID.usrId, function(all) isPriced = all[2].price == 30 end))"));
  EXPECT_TRUE(Becomes("isPriced"));
  // Buying must end in an error that the script can catch, and its message is compared, so that a
  // mistyped call would not pass for the refusal.
  ASSERT_TRUE(Runs(R"(local isDone, why = pcall(function() GameEntry.Shop:BuyVip(ID.usrId, "vip_1day", print) end)
                      isRefused = not isDone and why:find("not implemented") ~= nil)"));
  EXPECT_TRUE(Becomes("isRefused"));
}

TEST_F(Scripts, ClaimTasksTurnTheWheelAskTheTowerAndDrawTheCurtain) {
  SignIn();
  // Five answers are awaited: two rewards, the wheel, the tower and the curtain. selectIndex
  // counts from 0 and a Lua list from 1, hence the + 1. The second function of the curtain checks
  // isClosed, so it has to be called after the first.
  ASSERT_TRUE(Runs(R"lua(
    local waitsFor, tasks, wheel = 5, GameEntry.Task, GameEntry.Lottery
    local function arrives(isRight) assert(isRight); waitsFor = waitsFor - 1; allArrived = waitsFor == 0 end
    local function whenDone(code, next)
      WebMgr.TaskInfoUpdate({ userId = ID.usrId, taskCode = code, progress = 9 }, next)
    end
    whenDone("DailyTask003", function()
      tasks:GetTaskInfo("DailyTask003", false, function(task) tasks:GetTaskReward(ID.usrId, task, arrives) end)
    end)
    whenDone("MainTask002", function()
      tasks:GetAllTaskData(ID.usrId, function(page) tasks:GetTaskReward(ID.usrId, page.mainTaskList[1], arrives) end)
    end)
    wheel:GetTurntableConfigInfo(ID.usrId, function(config)
      wheel:GetTurntableResult(ID.usrId, config.actionCode, function(won)
        arrives(config.TurntableItemList[won.selectIndex + 1].type == won.awardType)
      end)
    end)
    GameEntry.DayUp:GetDayDayUpGameConfig(function(tower) arrives(tower.progress == 1 and tower.timeLimit == 360) end)
    local isClosed
    QBExpCutToBlockPanel.Open(function() isClosed = true end, function() arrives(isClosed) end)
  )lua"));
  EXPECT_TRUE(Becomes("allArrived"));
  EXPECT_TRUE(Plays("wait 0.1"));
}

TEST_F(Scripts, UseTheSoundsAndPicturesOfTheLibrary) {
  SignIn();
  // The handler is registered before Play. It loads the picture only when the sound has ended, so
  // isDone proves the whole chain: the sound came to its end, the picture arrived, and volume and
  // current clip were kept until then.
  ASSERT_TRUE(Runs(R"(
    local sounds = QBSoundMgr.Instance()
    local pictures = QBResMgr.Instance():CreateTextureLoader("own")
    pictures.cache = true
    sounds:RegisteSound("EffectPop", "resources://sound")
    sounds:SetSoundVolume(50)
    sounds:OnSoundPlayComplete(function(name)
      QBLog.Log(name)
      pictures:Load(PathUtility.unitImgPrefix .. "prop/QB_prop_head1.webp", function(id)
        isDone = #id > 0 and sounds.SoundVolume == 50 and sounds.CurrentSoundClip == name
      end)
    end)
    sounds:Play("EffectPop"))"));
  EXPECT_TRUE(Becomes("isDone"));
}

TEST_F(Scripts, ReadTheExtraLessonsAndKeepAPlaceInThem) {
  SignIn();
  // The replies come one by one, and the same package may be met in more than one column, so
  // isFound lets watch run once. The place is read in the callback of saving, since before that
  // the 12 seconds need not have been kept.
  ASSERT_TRUE(Runs(R"lua(
    local page, user = GameEntry.Page, ID.usrId
    local function watch(series)
      local second = series.contentList[2]
      assert(series.contentList[1].freeType == QEMBOPkgFreeType.Forever and page:EnterPkgItem(user, series.code, second.code) == 1)
      page:SaveVideoProgress(user, series.code, second.code, 12, function()
        page:GetVideoProgress(user, series.code, function(code, seconds) goesOn = code == second.code and seconds == 12 end)
      end)
    end
    page:GetExtraLessonMenu(user, function(menu)
      for _, column in ipairs(menu) do
        page:GetExtraPkgList(user, column.code, function(all)
          if all[1] and all[1].pkgCode == "CP_friends" and not isFound then
            isFound = true
            page:GetExtraPkgDetail(user, all[1].pkgCode, watch)
          end
        end)
      end
    end)
    WebMgr.GetReportAdvice(function(reply) hasAdvice = #reply.data[1].abilityType > 0 end)
  )lua"));
  EXPECT_TRUE(Becomes("goesOn"));
  EXPECT_TRUE(Becomes("hasAdvice"));
}

TEST_F(Scripts, HearASwitchAndSetTheLog) {
  SignIn();
  OpenOwnPage();
  // Setting isOn to true twice is heard once, since the second changes nothing. A broken JSON text
  // raises an error and leaves the tags as they were, so the second is still "UI". TagsStr can be
  // set but reads as nil.
  ASSERT_TRUE(Runs(R"lua(
    local knob = page:add("knob")
    knob.size, knob.solid, heard = { 2000, 2000 }, true, ""
    switch = knob:addComponent("Switch")
    stopHearing = switch:onValueChanged(function(isOn) heard = heard .. tostring(isOn) .. " " end)
    switch.isOn = true
    switch.isOn = true
    knob:addComponent("GameInspector").TV = true
    assert(GameInspector.Instance().TV and VexoManager.Is(GameEntry.Story) and not VexoManager.Is(switch))
    assert(Key.LatestOpenUrl == "key_LatestOpenUrl")

    LogConfig.TagsStr = '["Net", "UI"]'
    assert(not pcall(function() LogConfig.TagsStr = "{" end) and LogConfig.Tags[2] == "UI" and not LogConfig.TagsStr)
    LogConfig.Tags = {}
  )lua"));
  ASSERT_TRUE(Plays("wait 1\ntap knob\nwait 0.2"));
  // The tap has turned the switch off, hence "true false ". The change after stopHearing must not
  // be added.
  EXPECT_TRUE(Runs(R"(stopHearing(); switch.isOn = true; assert(heard == "true false ", heard))"));
}

class ScriptsPage : public ScriptTest {
 protected:
  ScriptsPage() { Files::read(Files::shipped("assets/QBLuaFramework/README.md"), page); }
  // The first block of Lua on the page. Its opening fence is 7 characters long with the newline,
  // and the text ends before the next fence, so examples in later blocks are not run.
  std::string Examples() const {
    const size_t begin = page.find("```lua\n") + 7;
    return page.substr(begin, page.find("```\n", begin) - begin);
  }
  std::string page;
};

// Compares the page with the table of classes that scripts can use. A class, function or property
// that is added there without a line on the page makes this fail, and the message shows the row to
// write.
TEST_F(ScriptsPage, ListsAllThatIsOffered) {
  for (const auto& [name, offered] : crossing::ScriptClass::All()) {
    // WebMgr has its functions left out, and records need not list New, Clear and ToString. For
    // other classes those three count like any function.
    const auto isNamed = [&, isRecord = offered.isRecord](const std::string& function) {
      const bool isUsual = function == "New" || function == "Clear" || function == "ToString";
      return name != "WebMgr" && !(isRecord && isUsual);
    };
    std::string functions;
    for (const auto& function : offered.functions)
      if (isNamed(function.first)) functions += " " + function.first;
    // A class X with functions Open and Close and a property Size gives the row "X | Open Close |
    // Size", in the order of the table. The closing bar is not compared, so it is added in the
    // message alone.
    std::string row = "| `" + name + "` |" + functions + " |";
    for (const auto& property : offered.properties) row += " " + property.first;
    const bool isEnumeration = offered.functions.empty() && offered.properties.empty();
    const bool isPlainRecord = offered.isRecord && functions.empty() && offered.properties.empty();
    // A class with no functions and no properties, and a record with nothing beyond the usual,
    // need no row. Their name between backquotes anywhere on the page is enough.
    if (isEnumeration || isPlainRecord) row = "`" + name + "`";
    const bool needsExample = !isEnumeration && !offered.isRecord;
    EXPECT_TRUE(!needsExample || Examples().find(name) != page.npos) << "the page does not show how to use " << name;
    if (name == "WebMgr") row = "`WebMgr.";
    EXPECT_TRUE(page.find(row) != page.npos) << "the page lacks: " << row << " |";
  }
}

TEST_F(ScriptsPage, ShowsWhatWorks) {
  SignIn();
  OpenOwnPage();
  // An error in a later callback does not make Runs fail, it is just counted. So the counter is
  // compared after another second has been played.
  const int errors = ScriptState::errors;
  EXPECT_TRUE(Runs(Examples()));
  EXPECT_TRUE(Becomes("heard"));
  EXPECT_TRUE(Plays("wait 1"));
  EXPECT_EQ(ScriptState::errors, errors);
}

// ---- what scripts are promised ----

TEST_F(Scripts, ReadRecordsWithWhatFollowsFromThem) {
  SignIn();
  // Values that are read follow from those that were set: a score of 95 gives three stars, and the
  // score 80 takes the place of 40 instead of adding up. GetEntranceInfo hands out the record
  // itself, so a write to it is seen by the next call. Player is changed in a local and then
  // assigned back to data.
  ASSERT_TRUE(Runs(R"lua(
    local stage = QEMBOStageScoreInfo.New()
    stage.score = 95
    assert(stage.star == 3 and stage.scoreLevel == 5)
    local unit = QEMBOUnitScoreInfo.New()
    unit:AddScore(1, 40)
    unit:AddScore(1, 80)
    assert(unit.abilityScore[1] == 80 and unit.abilityScoreLevel[1] == 4)
    unit.totalScore = 5 * 95
    assert(unit.star == 3)
    local bindings = QEMBOBindInfo.New()
    bindings.thirdIds = { wx = "w" }
    assert(bindings.IsBindThird and bindings.IsBindWX and not bindings.IsBindPhone and bindings:GetThirdIdByType(1) == "w")

    assert(bindings:ToString():find('"wx":"w"'))
    local season = QEMBOSeasonInfo.New()
    season.season = 3
    season:Clear()
    assert(season.season == 0)
    local winner = QEMBORankUserInfo.New()
    winner._head = "https://own/face.png"
    assert(winner.head == winner._head and winner.photoFrame == "")
    local tile = QEMBOPageItem.New()
    tile.type, tile.url, tile.code, tile.stage = 6, "page", "QB10099000008", 3
    assert(not tile.H5Url and tile.gameInfo.stage == 3 and not tile.gameUnitInfo)
    local entries = QEMBOEnterGameInfo.New()
    entries.maxDay = 2
    entries:AddCount("QB10099000008", 3)
    assert(entries:GetCount("QB10099000008") == 3 and entries.enterCountDic.QB10099000008.maxDay == 2)
    local entrance = GameEntry.Entrance
    entrance:GetEntranceInfo().challenge.unit = 403
    entrance:GetEntranceInfo().type = EntranceType.Challenge
    assert(entrance:IsEntrance() and entrance:GetEntranceInfo().challenge.unit == 403)
    entrance:GetEntranceInfo().challenge = ChallengeEntranceInfo.New()
    assert(entrance:GetEntranceInfo().challenge.unit == 0)
    entrance:GetEntranceInfo().type = EntranceType.Map
    entrance:AddPlayTimes(0)
    assert(GameEntry.Setting:GetInt("extraMap", 0) == 1)
    entrance:Init()
    assert(not entrance:IsEntrance())

    local live, cartoon = QEMBOExtraPkgItem.New(), QEMBOExtraPkgItem.New()
    live.subType, cartoon.subType = "live", "cartoon"
    assert(live:CompareTo(cartoon) < 0)
    local service = QEMBOKeFuInfo.New()
    service.phone = "400"
    service:Clear()
    assert(service.phone == "")
    local order = GameLoader.New(3, 2)
    order.level = 4
    assert(order.unit == 3 and order.level == 4)

    local data = DataMgr.Instance
    local player = data.Player
    player.birthday, player.sScoreCount = "2016-05-09", 4
    data.Player = player
    local year, month, day = data:GetBirthday()
    assert(year == 2016 and month == 5 and day == 9 and data.SScoreCount == 4)
    data.SScoreCount = 5
    assert(data.Player.sScoreCount == 5)
  )lua"));
}

TEST_F(Scripts, SetWhatTheyMayRead) {
  SignIn();
  // Instance is used here without a call, elsewhere with one, and both forms have to work. Writing
  // H5Url also sets url. unit and stage are not in the table given to gameInfo but follow from its
  // code, and gameUnitInfo then replaces the unit 2 by 3.
  ASSERT_TRUE(Runs(R"lua(
    local sounds, loader = QBSoundMgr.Instance, QBResMgr.Instance:CreatePrefabLoader("own")
    sounds.SoundVolume, sounds.EffectVolume, loader.save = 50, 20, true
    assert(sounds.SoundVolume == 50 and sounds.EffectVolume == 20 and loader.save)
    PkQuestionMgr.Instance.Game = nil
    assert(PathUtility.UnitImagePrefix == PathUtility.unitImgPrefix and PathUtility.localRes:find("/res$"))
    PathUtility.h5ApiUrl = PathUtility.unitImgPrefix
    assert(PathUtility.mUnitTaskJson == "UnitTask" and PathUtility.mColumnUIPanelJson == "column_uipanel")

    local tile = QEMBOPageItem.New()
    tile.type, tile.H5Url = 5, "page"
    assert(tile.H5Url == "page" and tile.url == "page")
    tile.gameInfo = { code = "QB1009900008", freeCount = 2 }
    assert(tile.unit == 2 and tile.stage == 3 and tile.freeCount == 2)
    tile.gameUnitInfo = { code = "QB_mobileUnit3_column" }
    assert(tile.unit == 3)
  )lua"));
}

TEST_F(Scripts, HearOfEachPictureAndPropOfAList) {
  SignIn();
  // Five answers: one picture, one prop and three logs. The handlers are found by key; for the
  // prop the key is the table itself, so the handler has to get the same table back and not an
  // equal copy. help.index counts from 0.
  ASSERT_TRUE(Runs(R"lua(
    local waitsFor = 5
    local function arrives(isRight) assert(isRight); waitsFor = waitsFor - 1; allArrived = waitsFor == 0 end
    local picture, prop = "prop/QB_prop_head1.webp", { propCode = "QB_prop_head1" }
    WebMgr.PicList({ picture }, { [picture] = function(path, id, help)
      arrives(path == picture and #id > 0 and help.index == 0)
    end })
    WebMgr.GetPropInfoByCodeList({ prop }, { [prop] = function(asked, reply, help)
      arrives(asked == prop and reply.data.code == prop.propCode and help.index == 0)
    end })
    for _, log in ipairs { "AddOrderFailedLog", "UF_AddOrderFailedLog", "CancelOrderLog" } do
      WebMgr.Instance[log]("year", "a gift", "column", "QB_shop_column", function(reply) arrives(reply.code) end)
    end
  )lua"));
  EXPECT_TRUE(Becomes("allArrived"));
}

TEST_F(Scripts, AreToldWhatAPageWasOpenedWith) {
  SignIn();
  struct {
    // The check is put behind "page.", so just its first name goes without that prefix. A check of
    // several parts has to write it out for the others, as the one with unit, level and isCharge
    // does.
    const char *record, *json, *check;
  } const pages[] = {
      {"HomePagePanel+Param", R"({"selectIndex": 2})", "selectIndex == 2"},
      {"QBFlowCoursePanel+Param", R"({"columnName": "film", "fromEntrance": true})", "fromEntrance"},
      {"ShoppingPanel+Param", R"({"moduleName": "Vip"})", "moduleName == 3"},
      {"ParentClassPanel+Param", R"({"isFromeOrderPanel": true})", "isFromeOrderPanel"},
      {"LivePlayPanel+Param", R"({"pkgCode": "a"})", "pkgCode == 'a'"},
      {"PreOrderPanel+Param", R"({"h5Type": "MainOrder", "pkgCode": "a"})", "h5Type == QEMBOH5Type.MainOrder"},
      {"GuideOrderPanel+Param", R"({"unit": 3, "isUnitEnd": true})", "isUnitEnd"},
      {"WinSingleGamePanel+Param", R"({"unit": 3, "score": 90})", "score == 90"},
      {"ShareSpecificPanel+Param", R"({"unit": 3})", "unit == 3"},
      {"GoodsPaySuccessPanel+ToDoData", R"({"isVGoods": true})", "isVGoods"},
      {"QRPayPanel+ToDoData", R"({"orderNo": "a"})", "orderNo == 'a'"},
      {"GiftDetailsPanel+ToDoData", R"({"giftCode": "a"})", "giftCode == 'a'"},
      {"QBIndiePanel+Param", R"({"unit": 603, "level": 3})", "unit == 603 and page.level == 3 and page.isCharge"},
      {"QBIndieListPanel+Param", R"({"fromEntrance": true})", "fromEntrance"},
      {"VideoPlayerPanel+Param", R"({"playEpisode": {"pkgCode": "a"}})", "playEpisode.pkgCode == 'a'"},
  };
  for (const auto& page : pages) {
    const std::vector<ScriptValue> told =
        PanelArguments::ForScripts({PanelArguments::JsonToObj(page.record, page.json)});
    // rawset is called as a script function from C++ and puts the record into _G without asking a
    // metatable, so the chunk on the next line can read it as the global page.
    QBLua::Find("rawset")(QBLua::Find("_G"), "page", told.at(0));
    EXPECT_TRUE(Runs("assert(page." + std::string(page.check) + ")")) << page.record;
  }
}

TEST_F(Scripts, HearEveryClickHandlerOfAButton) {
  SignIn();
  OpenOwnPage();
  // The first handler is removed before any tap and must never be heard. The other two both
  // answer, in the order in which they were added.
  ASSERT_TRUE(Runs(R"lua(
    heard = ""
    button = page:add("pad")
    button.size = { 2000, 2000 }
    function first() heard = heard .. "first " end
    GameEntry.UIEvent:AddOnClickHandler(button, function() heard = heard .. "removed " end)
    GameEntry.UIEvent:RemoveAllClickHandler(button)
    GameEntry.UIEvent:AddOnClickHandler(button, first)
    GameEntry.UIEvent:AddOnClickHandler(button, function(pressed) heard = heard .. pressed.name .. " " end)
  )lua"));
  ASSERT_TRUE(Plays("wait 1\ntap pad\nwait 0.5"));
  // Removes one handler by its function. The first tap gave "first pad ", the second gives "pad "
  // alone, which makes "first pad pad ".
  ASSERT_TRUE(Runs("GameEntry.UIEvent:RemoveClickHandler(button, first)"));
  ASSERT_TRUE(Plays("tap pad\nwait 0.5"));
  EXPECT_EQ(QBLua::Find("heard").Text(), "first pad pad ");
}

TEST_F(Scripts, TakeNoFocusFromThePageAboveTheirs) {
  SignIn();
  OpenOwnPage();
  ASSERT_TRUE(Runs(R"lua(
    button = page:add("pad")
    button.size = { 200, 200 }
    GameEntry.UIEvent:AddOnClickHandler(button, function() isPressed = true end)
  )lua"));
  ASSERT_TRUE(Plays("panel UpdateTips\nwait 1"));
  // The button lies below UpdateTips at this moment. The first press of ok therefore belongs to
  // the tips and closes them; the second, when the scripts' page is on top again, has to reach the
  // button.
  ASSERT_TRUE(Runs("GameEntry.UIEvent:SetAsDefault(button)"));
  ASSERT_TRUE(Plays("key ok\ngone 知道了 2\nwait 1\nkey ok"));
  EXPECT_TRUE(Becomes("isPressed"));
}

TEST_F(Scripts, EndWhatTheyHaveBegunByNamingItsFunction) {
  SignIn();
  // All is begun and ended within one chunk, so no timer can have fired in between. clearTimer
  // ends both timers of tick and leaves the nameless function, hence ended == 1. show is
  // registered twice but called once, and not at all after it was taken out.
  ASSERT_TRUE(Runs(R"lua(
    ticks, shows, ended = 0, 0, 0
    local function tick() ticks = ticks + 1 end
    local function show() shows = shows + 1 end
    GameEntry.Timer:doLoop(20, tick)
    GameEntry.Timer:doOnce(20, function() ended = ended + 1 end)
    GameEntry.Timer:doOnce(300, tick)
    GameEntry.Timer:clearTimer(tick)
    local data = DataMgr.Instance
    data:RegisterSetGameModeEvent(show)
    data:RegisterSetGameModeEvent(show)
    data:ShowMapLoding(true)
    data:UnRegisterSetGameModeEvent(show)
    data:ShowMapLoding(true)
  )lua"));
  ASSERT_TRUE(Plays("wait 0.5"));
  EXPECT_TRUE(Runs("assert(ticks == 0 and shows == 1 and ended == 1)"));
}

// ---- scenes from the server ----

TEST_F(Scripts, APanelThatTheAppLacksIsFetchedOnceForEachAddress) {
  const std::string scene = R"({"root": {"name": "LetterPanel"}})";
  columns.set("QB_Res_Column", R"([{"extra": {"AndroidUrl": ")" + site.url + R"(/"}}])");
  SignIn();
  // Asks for the panel and plays until an answer is there. The optional keeps "no answer yet"
  // apart from "answered without a bundle".
  const auto fetch = [&] {
    std::optional<bool> came;
    QB::Lua->LoadPanelFromAB(UIPanelType::Letter, [&](std::shared_ptr<Bundle> bundle) { came = bool(bundle); });
    EXPECT_TRUE(robot->player().until(20, [&] { return came.has_value(); }));
    return came == true;
  };
  const std::string file = QBLuaConfig::BundlePath("CSLetter");
  // The reply arrives without an error but is a web page. It must not be stored, or later calls
  // would take the broken file for the panel.
  site.Serve("/res/csletter.ab", {"<html>sorry</html>"});
  EXPECT_FALSE(fetch());
  EXPECT_FALSE(Files::exists(file));
  site.Serve("/res/csletter.ab", {bundleOf({{"scene.json", scene}})});
  EXPECT_TRUE(fetch());
  EXPECT_TRUE(fetch());
  // Three calls and two requests: the bad reply, the good one, and then the file that the second
  // call left.
  EXPECT_EQ(site.Asked().size(), 2u);
  // The address is kept with the file, so that a later start can tell that the file comes from
  // elsewhere.
  EXPECT_EQ(Preferences::text("module_LoadingABPanel"), site.url + "/res/csletter.ab");

  // Both panels are asked for before a frame is played, so the loads overlap and must not displace
  // each other. Each adds one sign, and "++" holds in whichever order they end.
  std::string both;
  for (const auto& [type, name] : {std::pair{UIPanelType::Sign, "Sign"}, {UIPanelType::Stage, "Stage"}}) {
    site.Serve("/res/cs" + StringHelper::Lower(name) + ".ab",
               {bundleOf({{"scene.json", R"({"root": {"name": ")" + std::string(name) + R"(Panel"}})"}})});
    QB::Lua->LoadPanelFromAB(type, [&both](std::shared_ptr<Bundle> bundle) { both += bundle ? "+" : "-"; });
  }
  EXPECT_TRUE(robot->player().until(20, [&] { return both == "++"; })) << both;

  // Pretends that the files came from another address. While the service fails, the new address is
  // not known and the file must stay; after the sign-in the column is read, the addresses differ,
  // and the file goes.
  Preferences::set("PanelResUrl", "https://earlier/");
  server->set(service::Fault::Error);
  robot->start(false);
  bool isKnown = false;
  QB::Lua->FindAddresses([&] { isKnown = true; });
  ASSERT_TRUE(robot->player().until(20, [&] { return isKnown; }));
  EXPECT_TRUE(Files::exists(file)) << "a column that fails deletes nothing";
  server->set(service::Fault::None);
  ASSERT_TRUE(robot->signIn());
  EXPECT_FALSE(Files::exists(file));
}

TEST_F(Scripts, ScenesOfAnOlderResourceVersionAreFetchedAnew) {
  SignIn();
  // Leads the app to a list of preloaded panels written by the test. The path is static, so the
  // former value is kept and put back at the end.
  const std::string builtin = std::exchange(PathConfig::builtin, columns.folder);
  Files::write(columns.folder + "/Config/UIPreloadPanel.json",
               R"({"infoList": [{"panelList": ["a.ab", "b.ab"]}, {"panelList": ["c.ab"]}]})");
  GlobalConfig::Instance()->resHotfix = true;
  PathUtility::assetbundleServer = site.url + "/";
  for (const std::string name : {"a", "b", "c"}) site.Serve("/res/2.3.0/" + name + ".ab", {bundleOf({})});
  // Four requests are the version and three bundles. With the version unchanged the first request
  // is the only one, and a new version fetches all three again. Each round is compared with its
  // own requests, not with a sum.
  for (const auto& [version, requests] : {std::pair("1", 4u), {"1", 1u}, {"2", 4u}}) {
    site.Serve("/assetVersionConfig.json", {R"({"version": ")" + std::string(version) + R"("})"});
    const AssetVersionUpdate& update = robot->world().canvas().add("update").add<AssetVersionUpdate>();
    EXPECT_TRUE(robot->player().until(20, [&] { return !update.IsLoading() && !Worker::running(); }));
    robot->player().frame();
    EXPECT_EQ(site.Asked().size(), requests) << version;
    EXPECT_EQ(Preferences::integer("ResProgress"), 1);
  }
  PathConfig::builtin = builtin;
}

// ---- a newer app ----

class Upgrade : public ScriptTest {
 protected:
  // Changes the service's replies before the server begins. The text "none" has to stand there in
  // exactly this spelling, as it is replaced by position; the description is what the test then
  // waits to see on the screen.
  void Offer(const std::string& strategy, const std::string& url) {
    std::string replies;
    Files::read(columns.folder + "/replies.json", replies);
    const std::string none = R"("updateStrategy": "none")";
    replies.replace(replies.find(none), none.size(),
                    R"("updateStrategy": ")" + strategy + R"(", "description": "更多游戏", "apkUrl": ")" + url + '"');
    columns.set("replies", replies);
    Serve();
    ASSERT_TRUE(Plays("start\nsee 更多游戏 10\nwait 1"));
  }
  // The smallest package that is a valid zip. It needs an entry, since libzip writes no file for
  // an empty archive, and it has to be closed before it is read, since libzip writes on closing.
  std::string Package() {
    const std::string path = columns.folder + "/package.zip";
    zip_t* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    zip_dir_add(archive, "res", 0);
    zip_close(archive);
    std::string bytes;
    Files::read(path, bytes);
    return bytes;
  }
};

TEST_F(Upgrade, AForcedOneStaysAndHandsOverOnlyAWholePackage) {
  Offer("force", site.url + "/app.apk");
  ASSERT_TRUE(Plays("gone 以后再说\nkey back\nwait 0.5"));
  const std::string package = Package(), file = GlobalConfig::Instance()->LocalAPKPath() + "/QEMBO.apk";
  // Replies that must not count as a download: one that differs from the good one by its last
  // field, one cut after 60 bytes, so that the directory at the end of a zip is lost, a web page,
  // and the right bytes with status 404.
  for (const Site::Page& bad : {Site::Page{package, 200, true}, {package.substr(0, 60)}, {"<html>"}, {package, 404}}) {
    site.Serve("/app.apk", bad);
    // The button has to be there again in each round, so a failed download leaves the child able
    // to try once more. No file may remain that could be handed over later.
    ASSERT_TRUE(Plays("tap 立即更新\nwait 0.2\nsee 下载没有成功，请再试一次。 10\ngone 新版本已下载"));
    EXPECT_FALSE(Files::exists(file));
  }
  site.Serve("/app.apk", {package});
  // The same page now gets the whole package, this time by key. It stays on top even after the
  // download, because without the new version a forced upgrade does not let the child go on.
  ASSERT_TRUE(Plays("key ok\nsee 新版本已下载 10"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Upgrade));
}

TEST_F(Upgrade, AForcedOneWithoutAnAddressStays) {
  Offer("force", "");
  ASSERT_TRUE(Plays("tap 立即更新\nwait 2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::Upgrade));
}

TEST_F(Upgrade, AnAdvisedOneGoesOnToTheLoginAndThenTheMap) {
  Offer("advice", "");
  // Either button has to lead on, also the one that asks for the upgrade, for which there is no
  // address here. The check of usrId shows that the login was not skipped on the way to the map.
  for (const std::string button : {"以后再说", "立即更新"}) {
    ASSERT_TRUE(Plays("start\nsee 更多游戏 10\nwait 1\ntap " + button));
    ASSERT_TRUE(
        robot->player().until(20, [] { return bool(UIManager::Instance()->GetPanel(UIPanelType::MapPrimary)); }));
    EXPECT_FALSE(ID::usrId.empty());
  }
}

}  // namespace app
