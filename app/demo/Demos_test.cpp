// The demonstrations, played as their readers would.
#include <gtest/gtest.h>

#include <sstream>

#include "app/baselib/QBHttpMgr.h"
#include "app/baselib/QBSave.h"
#include "app/baselib/QBSoundMgr.h"
#include "app/baselib/QBTaskMgr.h"
#include "app/baselib/QBUIMgr.h"
#include "app/core/Driver.h"
#include "app/demo/Demo.h"
#include "app/ui/PagedScrollViews.h"
#include "engine/files.h"
#include "service/Server.h"

namespace app::demo {
namespace {

using Lines = std::vector<std::string>;

// Plays scripts against a local service and reads the outcome from the stage's scene and its
// stored log lines. The server is declared before the robot, which is made from it and therefore
// also destroyed first.
class Demonstrations : public testing::Test {
 protected:
  void SetUp() override { Log::enabled = false; }
  void TearDown() override {
    // Play must still succeed for a moment after the test's last step, while robot and server
    // exist.
    EXPECT_TRUE(Plays("wait 0.1"));
    Log::enabled = true;
  }
  Player& reader() { return robot->player(); }
  bool Plays(const std::string& lines) {
    std::istringstream text(lines);
    return robot->play(text, "test");
  }
  bool Opens(const std::string& name) { return Plays("panel " + name + "\nwait 0.2"); }
  static Node& At(std::string_view path) { return DemoStage::Instance()->scene->child(path); }
  static std::string TextAt(const std::string& path) { return At(path).get<Text>().text; }
  // Matches the beginning of a line only, and counts from the opening of the scene or the last
  // call of Since(), whichever came later.
  static int Logged(const std::string& start) {
    return int(
        std::ranges::count_if(DemoStage::Instance()->lines, [&](auto& line) { return line.starts_with(start); }));
  }
  bool Logs(const std::string& start, int times = 1) {
    return reader().until(30, [&] { return Logged(start) >= times; });
  }
  // Takes all lines out of the stage, including those that do not match, so a call that ignores
  // the result serves as a reset before the next count.
  static Lines Since(const std::string& start = "") {  // the last call
    Lines told;
    for (const std::string& line : std::exchange(DemoStage::Instance()->lines, {}))
      if (line.starts_with(start)) told.push_back(line);
    return told;
  }
  // An ended node is not counted itself, but its children are still searched.
  static int CountOf(const std::string& name, const Node& below) {
    int count = below.name() == name && !below.ended();
    for (const Node* child : below.children()) count += CountOf(name, *child);
    return count;
  }
  bool Shows(const Lines& images) {
    return reader().until(20, [&] {
      return std::ranges::all_of(images,
                                 [](auto& name) { return Pictures::has(At(name).template get<Picture>().image); });
    });
  }

  service::Server server;
  const std::unique_ptr<Driver> robot = Driver::Make(server);
};

TEST_F(Demonstrations, EachOpensFromTheListAndLeadsBack) {
  ASSERT_TRUE(Plays("expect \"LoadPanel PageF error !\"\nexpect xxxxxxxxx"));
  ASSERT_TRUE(Opens("Demos"));
  Lines names;
  // The names are copied first because opening a scene destroys the list with its entries. For the
  // same reason the entry is looked up afresh on each round.
  for (const Node* entry : At("entries").children()) names.push_back(entry->name());
  for (const std::string& name : names) {
    Input::focus = At("entries/" + name);
    ASSERT_TRUE(Plays("wait 0.3\nkey ok\nwait 0.2")) << name;
    EXPECT_EQ(DemoStage::Instance()->scene->name(), name);
    ASSERT_TRUE(Plays("key back\nsee QBHttpDemo 1")) << name;
  }
}

// ---- the services ----

TEST_F(Demonstrations, RequestsAreAnsweredUnlessCancelled) {
  ASSERT_TRUE(Opens("QBHttpDemo") && Plays("tap stopBtn\ntap moreBtn"));
  EXPECT_TRUE(Logs("complete  [", 100));
  Since();
  ASSERT_TRUE(Plays("service slow\ntap moreBtn"));
  // The slow service holds the replies back long enough to see how many requests are under way at
  // once: 8.
  EXPECT_EQ(QBHttpMgr::Instance()->LoadingRequests().size(), 8u);
  ASSERT_TRUE(Plays("tap cancelBtn\nwait 3\ntap backBtn"));
  EXPECT_EQ(Logged("complete"), 0);
  // The time scale outlives the scene, so leaving the demo has to bring it back to 1.
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(Demonstrations, PicturesComeFromFilesBundlesDiskAndMemory) {
  ASSERT_TRUE(Opens("QBImageDemo"));
  ASSERT_TRUE(Shows({"image100", "image250", "imageAB200"}));
  EXPECT_EQ(Pictures::info(imageOf(At("image100"))).w, 100);
  ASSERT_TRUE(Opens("QBAssetBundleDemo") && Plays("tap refreshBtn"));
  EXPECT_TRUE(Shows({"image1", "image2"}));

  // Looks for the file on disk under the path that QBSave derives from the address. The file may
  // come later than the picture on the screen, so the test waits for it separately.
  const auto isSaved = [] { return Files::exists(QBSave::Instance()->TexturePath(testUrl("5.webp"))); };
  ASSERT_TRUE(Opens("QBSaveDemo") && Plays("tap refreshBtn"));
  EXPECT_TRUE(Shows({"image1", "image2", "image3", "image4", "image5"}) && reader().until(5, isSaved));
  ASSERT_TRUE(Plays("wait 0.5\ntap clearBtn"));
  EXPECT_TRUE(reader().until(5, [&] { return !isSaved(); }));

  ASSERT_TRUE(Opens("QBCacheDemo") && Plays("tap refreshBtn"));
  ASSERT_TRUE(Shows({"image1", "image2", "image3", "image4", "image5"}));
  ASSERT_TRUE(Plays("tap refreshBtn"));
  // Read right after the tap, with no wait for loading, as the second refresh has to be served
  // from memory.
  EXPECT_FALSE(imageOf(At("image5")).empty()) << "it comes within the call";
}

TEST_F(Demonstrations, TemplatesComeFromBundlesOnly) {
  ASSERT_TRUE(Opens("QBPrefabDemo") && Plays("tap dataBtn"));
  EXPECT_EQ(Logged("LoadFromDataPath Assets/QEMBO/Res/Game/T10000L1/Prefab GamePrimaryT10000L1"), 5);
  ASSERT_TRUE(Plays("tap abBtn"));
  // The same five templates that gave five log lines from the data path now have to appear as five
  // children of root.
  EXPECT_TRUE(reader().until(20, [] { return At("root").children().size() == 5; }));
}

TEST_F(Demonstrations, SoundsTellOfTheirProgressAndTheirEnd) {
  ASSERT_TRUE(Opens("QBSoundDemo"));
  // The clock must stand at 2 seconds through a pause of 3. After Resume the third second has to
  // come within 1.2, so the time spent paused is not added.
  ASSERT_TRUE(
      Plays("tap sound/load\nsee 加载完毕\ntap sound/play\nsee 播放完毕 0.1\n"
            "tap playLoop\nsee BGMGame888 0.1\nsee 00:00:02 2.2\n"
            "tap Pause\nwait 3\nsee 00:00:02\ntap Resume\nsee 00:00:03 1.2\n"
            "tap effect/volumeMinus\ntap effect/play\nwait 0.1"));
  // Only the effect was turned down, by one step: the two volumes are separate.
  EXPECT_EQ(TextAt("sound/vol") + " " + TextAt("effect/vol"), "100 99");
  EXPECT_EQ(std::ranges::count_if(Sound::playing(), [](auto& key) { return key.find('#') != key.npos; }), 2);
  ASSERT_TRUE(Plays("tap sound/remove\nwait 0.2\ngone 播放完毕"));
  EXPECT_EQ(TextAt("sound/title"), "");
  // Removing the sound from the scene does not empty the cache. The comparison is made on the
  // whole text, so the order of the entries matters too.
  EXPECT_EQ(toJson(QBSoundMgr::Instance()->CacheSounds()),
            R"([{"type":1,"name":"Effect1000","objName":"Effect1000"},)"
            R"({"type":0,"name":"GamePrimaryNameT10000L1","objName":"Null"}])");
}

TEST_F(Demonstrations, TasksEndAsTheyWerePutTogether) {
  ASSERT_TRUE(Plays("panel QBTaskDemo\nsee num 1"));
  // Reaches the demo by its place among the components, so the scene has to keep it second. The
  // value shortens the run of the tasks.
  setField(*DemoStage::Instance()->scene->components().at(1), "pace", 0.02);
  const auto isIdle = [] { return QBTaskMgr::Instance()->LoadingRequests().empty(); };
  // The tasks that start with the scene must be over first, or their counts would mix with those
  // of the first case.
  ASSERT_TRUE(Logs(R"({"code":0)") && reader().until(200, isIdle));
  const std::pair<const char*, const char*> cases[] = {
      {"TestA_B_C_D", "4"}, {"TestGroupAnd", "2"}, {"TestGroupOr", "1"}, {"TestAB_CD", "2"},
      {"TestABCD", "4"},    {"TestAorB_CD", "2"},  {"TestDelay", "2"}};
  for (const auto& [name, counted] : cases) {
    // The extra second after the last task gives a surplus count time to show up before the number
    // is compared.
    ASSERT_TRUE(reader().tap(name) && reader().until(200, isIdle) && Plays("wait 1")) << name;
    EXPECT_EQ(TextAt("num"), counted) << name;
  }
  // Waits for the count to pass 4, so that the pause falls in the middle of the work; an idle demo
  // would stand still anyway.
  ASSERT_TRUE(reader().tap("TestPauseResume") && reader().until(200, [] { return std::stoi(TextAt("num")) > 4; }));
  ASSERT_TRUE(Plays("tap pauseBtn\nwait 0.5"));
  const std::string frozen = TextAt("num");
  ASSERT_TRUE(Plays("wait 0.5"));
  EXPECT_EQ(TextAt("num"), frozen);
  ASSERT_TRUE(Plays("tap resumeBtn\ntap cancelBtn"));
  EXPECT_TRUE(Logs("OnTaskResume") && Logs("Task CancelA End") && reader().until(20, isIdle));
}

TEST_F(Demonstrations, RoutinesResultsAndCrowdsOfTasksAllTellOfTheirEnd) {
  const struct {
    const char *name, *logged;
    int times;
  } cases[] = {{"TestCoroutine", "Task B End", 1},
               {"TestCoroutineGroup", "Task Co End", 1},
               {"TestCoroutineGroupSequene", "Task Co2 End", 1},
               {"TestCancelGroup", "Task A End", 1},
               {"TestPauseResumeGroup", "Task CancelA Start", 1},
               {"TestResult", "TestResult end", 1},
               {"Test100", "Task A End", 100}};
  ASSERT_TRUE(Plays("panel QBTaskDemo\nsee num 1"));
  setField(*DemoStage::Instance()->scene->components().at(1), "pace", 0.01);
  const auto isIdle = [] { return QBTaskMgr::Instance()->LoadingRequests().empty(); };
  for (const auto& one : cases) {
    // Cancels what the case before has left running and then drops its lines, since several cases
    // log the same names.
    ASSERT_TRUE(Plays("tap cancelBtn") && reader().until(200, isIdle)) << one.name;
    Since();
    ASSERT_TRUE(reader().tap(one.name));
    EXPECT_TRUE(reader().until(200, [&] { return Logged(one.logged) >= one.times; })) << one.name;
    // Each task reports its completion, so the crowd of 100 needs 100 such lines as well.
    EXPECT_TRUE(Logs("OnTaskComplete", one.times)) << one.name;
  }
}

TEST_F(Demonstrations, TheScriptsStartBehindTheirBar) {
  ASSERT_TRUE(Opens("QBLuaDemo") && Plays("gone slider 20"));
  EXPECT_EQ(Logged("更新完成"), 1);
}

// ---- panels ----

std::string stack() {
  // Gives the last letter of each panel's name, the newest panel last: PageA, PageB and PageC read
  // as ABC.
  std::string letters;
  for (const auto& context : QBUIMgr::Instance()->StackPanels()) letters += context->name.back();
  return letters;
}

TEST_F(Demonstrations, PanelsCoverAndUncoverEachOther) {
  ASSERT_TRUE(Opens("QBUIDemo") && Plays("see rand 5"));
  QBUIMgr::Instance()->ClosePanel("PageA");
  Since();
  ASSERT_TRUE(Plays("tap openB\nsee close 5\ngone rand"));
  EXPECT_EQ(Logged("PageBPanel OnInit"), 1);
  // OnInit came once but OnEnter three times: a panel is set up once and then entered anew
  // whenever it is shown. A's three exits match B's three entries.
  EXPECT_EQ(Logged("PageBPanel OnEnter"), 3);
  EXPECT_EQ(Logged("PageAPanel OnExit"), 3);
  ASSERT_TRUE(Plays("tap popC\nsee openE 5\nsee PageBPanel/close"));
  EXPECT_EQ(stack(), "ABC");
  Since();
  QBUIMgr::Instance()->ClosePanel("PageB");
  // Closing the covered B takes it from the middle of ABC. The two that remain are entered again
  // from the bottom up, all before ClosePanel returns, as no frame is run in between.
  EXPECT_EQ(Since(), Lines({"PageBPanel OnExit", "PageAPanel OnEnter  RGBA(0, 0, 0, 255)", "PageCPanel OnEnter"}));
  ASSERT_TRUE(Plays("tap content/openD\nsee PageDPanel/close 5\ngone openE\ngone rand\ntap openA"));
  // From AC, opening D gives ACD. Opening A, which is already there, moves it to the end instead
  // of adding it twice.
  EXPECT_EQ(stack(), "CDA");
}

TEST_F(Demonstrations, AReplyForAPanelThatIsGoneIsDropped) {
  ASSERT_TRUE(Plays("expect \"LoadPanel PageF error !\"") && Opens("QBUINetDemo"));
  EXPECT_EQ(stack(), "");
  ASSERT_TRUE(Plays("tap addPathBtn\ntap send\nsee sample 10\nservice slow"));
  Since();
  // With the service slow, the panels change while their replies are still on the way.
  ASSERT_TRUE(Plays("tap send\ntap openG\nsee send2 2\ntap send\ntap send2\ntap close\nsee openG 2"));
  // Waits until no request is left, so that a count of 0 below means a dropped reply and not a
  // late one.
  ASSERT_TRUE(reader().until(60, [] { return QBHttpMgr::Instance()->LoadingRequests().empty(); }));
  EXPECT_EQ(Logged("PageFPanel reply"), 0);
  EXPECT_EQ(Logged("PageGPanel reply"), 1);
  // Counted since the reset above, this shows that F was made anew after G closed; the F that had
  // sent the first request was gone.
  EXPECT_EQ(Logged("PageFPanel OnInit"), 1);
}

// ---- lists ----

int bookAt(Vec place) {  // 0: there is none
  const Node* hit = Input::hit(place);
  const Ref<Node> name = hit && hit->has<QBScrollItem>() ? hit->find("name/text") : Ref<Node>();
  const std::string text = name ? name->get<Text>().text : "-- 0";
  return std::stoi(text.substr(text.find("--") + 2));
}

TEST_F(Demonstrations, EveryListFollowsFingerWheelAndKeys) {
  for (const char* kind :
       {"H", "V", "GridH", "GridV", "PageH", "PageV", "CycleH", "CycleV", "PageCycleH", "PageCycleV"}) {
    SCOPED_TRACE(kind);
    ASSERT_TRUE(Opens(std::string("QBScrollViewDemo") + kind) && Plays("wait 0.3"));
    ScrollList& list = *At("qbScrollView").has<ScrollList>();
    const bool across = list.view().horizontal;
    // Returns how far the list has moved, with its sign. Each list scrolls along one axis only, so
    // the sum of both is the shift along that axis. The run of 1.5 lets the motion settle first.
    const auto moves = [&](const std::function<void()>& act) {
      const Vec before = list.view().offset();
      act();
      reader().run(1.5);
      const Vec way = list.view().offset() - before;
      return way.x + way.y;
    };
    ASSERT_TRUE(Input::focus);
    const int first = list.EntryOf(*Input::focus);
    EXPECT_GT(moves([&] { Plays(across ? "key right 12" : "key down 12"); }), 500);
    ASSERT_TRUE(Input::focus);
    // One key press moves by a whole row or column, which holds list.lines entries: with 3 lines,
    // 12 presses would go 36 entries on.
    EXPECT_EQ(list.EntryOf(*Input::focus), first + 12 * list.lines);
    EXPECT_TRUE(list.node().contains(Input::focus->worldPosition()));
    EXPECT_LT(moves([&] { Input::wheel({0, 10}, {0, 1}); }), -50);
    // Both drags are 140 long, to the left or upwards, and both lead forward through the list,
    // whereas the wheel above leads back.
    EXPECT_GT(moves([&] { reader().drag({0, 10}, across ? Vec{-140, 10} : Vec{0, 150}); }), 100);
  }
}

TEST_F(Demonstrations, PagesSlideTheirWindowAndStopAtTheEnds) {
  ASSERT_TRUE(Opens("QBScrollViewDemoPageH"));
  QBScrollViewPageH& pages = At("qbScrollView").get<QBScrollViewPageH>();
  // Turns right for a positive number and left for a negative one, then tells the first index of
  // the window, the page within it and the book on the screen. The first two add up to the book's
  // index, counted from 0: 1 + 3 is index 4, which is book 5.
  const auto turned = [&](int times) {
    for (int i = 0; i < std::abs(times); ++i) times > 0 ? pages.PageRight() : pages.PageLeft();
    reader().run(0.5);
    return std::vector{pages.startItemIndex(), pages.currentPage(), bookAt({-470, 0})};
  };
  EXPECT_EQ(turned(4), std::vector({1, 3, 5}));
  // 30 turns stop at the last of 20 books, index 15 + 4. Four turns back give index 15, so book
  // 16, now as page 1 of a window that starts at 14.
  EXPECT_EQ(turned(30), std::vector({15, 4, 20}));
  EXPECT_EQ(turned(-4), std::vector({14, 1, 16}));
  EXPECT_EQ(turned(-30), std::vector({0, 0, 1}));
  reader().drag({0, 0}, {-30, 0});
  EXPECT_EQ(turned(0), std::vector({0, 0, 1})) << "too short a drag";
}

TEST_F(Demonstrations, CyclingPagesNeverEnd) {
  ASSERT_TRUE(Opens("QBScrollViewDemoPageCycleH"));
  // Book 20 stands to the left of book 1: the ends are joined.
  EXPECT_EQ(std::vector({bookAt({-232, 0}), bookAt({}), bookAt({232, 0})}), std::vector({20, 1, 2}));
  ASSERT_TRUE(Plays("key right\nwait 0.5"));
  EXPECT_EQ(Logged("18 2"), 1);
  EXPECT_EQ(bookAt({}), 2);
  // With 20 books, 503 turns are 25 full rounds and 3 more. From book 2 these lead over 1 and 20
  // to 19.
  for (int turns = 0; turns < 503; ++turns) reader().press(Key::Left);  // beyond the laps that it has laid out
  reader().run(0.5);
  EXPECT_EQ(bookAt({}), 19);
}

TEST_F(Demonstrations, ThingsInTheBackpackMoveUp) {
  ASSERT_TRUE(Opens("CSInfiniteScrolling") && Plays("tap addBtn"));
  EXPECT_EQ(Logged("Backpack is Full!"), 1);
  ScrollList& bag = *At("bag").has<ScrollList>();
  reader().tap(*bag.ItemAt(2));
  EXPECT_EQ(bag.ItemAt(2)->child("value").get<Text>().text, "3");
  reader().press(Key::Space);
  // After one thing is taken from index 2, index 59 shows 60, just as index 2 shows 3: what lay
  // behind the gap has moved up by one, and the space key has taken nothing more.
  EXPECT_EQ(bag.ItemAt(59)->child("value").get<Text>().text, "60");
  bag.ScrollTo(89);
  // A frame has to pass after scrolling, so that the item at the new place is laid out before it
  // is tapped.
  reader().frame();
  reader().tap(*bag.ItemAt(89));
  EXPECT_EQ(Logged("None Object"), 1);
}

// ---- gestures and trials ----

TEST_F(Demonstrations, GesturesAreLoggedUntilTheyAreRemoved) {
  // Each gesture starts at the middle of the screen. One that ends there too is a press, short at
  // 0.1 seconds and long at 2.2. The length logged for the slide is that of its drag: the root of
  // 36 * 36 + 25 * 25 = 1921 is about 43.83.
  const struct {
    const char *scene, *logged;
    Vec to;
    double seconds;
    bool isRemovable;
  } cases[] = {{"TestClick", "basePosition:(-50.0, 15.0)", {}, 0.1, false},
               {"TestLongPress", "长按成功的响应pad", {}, 2.2, true},
               {"TestRound", "拖拽的方向:(0.0, 1.0) 拖拽的强度:1", {0, 60}, 0.3, true},
               {"TestSlide", "滑动中,x方向6,y方向-5,xy长度43.8292", {36, -25}, 0.1, true},
               {"TestSlide2", "向上划了一下", {10, 90}, 0.2, false}};
  for (const auto& one : cases) {
    ASSERT_TRUE(Opens(one.scene));
    reader().run(0.3);  // no second tap after the one on the scene before
    reader().drag({}, one.to, one.seconds);
    // The message is built only when the check fails, so Since() does not empty the lines
    // otherwise.
    EXPECT_GT(Logged(one.logged), 0) << one.scene << testing::PrintToString(Since());
    if (!one.isRemovable) continue;
    ASSERT_TRUE(Plays("tap removeBtn"));
    Since();
    reader().drag({}, one.to, one.seconds);
    // Once removed, the same gesture must log nothing at all, not just miss the expected line.
    EXPECT_EQ(Since(), Lines()) << one.scene;
  }

  ASSERT_TRUE(Opens("TestCrossArea"));
  // The finger goes down and stays there until it is lifted below. Held still, it must leave the
  // offset as it was after the first tenth of a second.
  Input::finger(0, true, Player::placeOf(At("LeftAnimator")));
  reader().run(0.1);
  const std::string offset = TextAt("offset");
  reader().run(1);
  EXPECT_EQ(TextAt("offset"), offset);
  Input::finger(0, false, {});
  EXPECT_TRUE(Logs("按住了左边") && Logs("抬起事件"));
}

TEST_F(Demonstrations, TrialsDoWhatTheyShow) {
  ASSERT_TRUE(Opens("TestBundle"));
  EXPECT_EQ(Since(), Lines({"10", "15", "18", "25", "20"}));
  ASSERT_TRUE(Opens("Test2048"));
  EXPECT_EQ(Logged("当前有儿童成长会员"), 1);
  ASSERT_TRUE(Opens("TestMakeMaze") && Plays("wait 3"));
  EXPECT_GE(CountOf("path", At("board")), 15);
  ASSERT_TRUE(Opens("TestMakeTDMaze"));
  // The reference turns empty once its node is gone, which proves that the key replaced the old
  // cubes and did not merely add to them.
  const Ref<Node> cube = At("cube");
  reader().press(Key::A);
  EXPECT_FALSE(cube);
  EXPECT_GT(CountOf("cube", At("cubes")), 7);
  ASSERT_TRUE(Opens("JvkTeset002") && Plays("expect .0\nexpect 1.76\ntap Button\nwait 1.1"));
  EXPECT_EQ(At("Scroll View").get<ScrollView>().offset().y, 1600 - 720);
  ASSERT_TRUE(Opens("ScrollViewTest") && Plays("tap moveBtn\nwait 1.1"));
  EXPECT_EQ(At("rabbit").position.x, At("there").position.x);

  // Has to be written before the scene opens and reads it. Tabs part the values, both kinds of
  // line end occur, and the blank line leaves no trace: three filled lines would give three
  // results, but here there are 1 and 2, then 3, then 4.
  Files::write(Files::dataPath() + "/Addressable.txt", "1\t2\r\n3\n\n4\n");
  ASSERT_TRUE(Plays("expect 解析完成") && Opens("ParseLevelConfig"));
  std::string source;
  Files::read(Files::dataPath() + "/enemyCount.txt", source);
  EXPECT_EQ(source, " configInfo = new LevelConfigInfo(1,2);\n configInfo = new LevelConfigInfo(3);\n");
}

}  // namespace
}  // namespace app::demo
