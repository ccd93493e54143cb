/*
 * Runs the asset and sound parts against a local server that can be told to misbehave, and checks
 * what reaches the caller and what stays on the device. Put writes a bundle into the server's
 * folder, Get asks for it, and Wait moves replies, file writes and frames on together. Callbacks
 * append to one text, got, so the tests see order, number and absence at once. Calls checked
 * without Wait prove that the answer came within the call. Voices adds sound bundles to the same
 * fixture.
 */
#include "app/res/ResourcesMgr.h"

#include <gtest/gtest.h>
#include <malloc.h>

#include <filesystem>

#include "app/core/BaseJson.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/net/PathUtility.h"
#include "app/net/WebConnector.h"
#include "app/net/records/Accounts.h"
#include "app/res/SoundComponent.h"
#include "engine/files.h"
#include "engine/seal.h"
#include "engine/sound.h"
#include "engine/worker.h"
#include "service/Server.h"

namespace app {
namespace {
using service::Fault;

// Four bytes, lowest first: 258 becomes 2, 1, 0, 0.
std::string number(size_t value) {
  std::string text;
  for (int i = 0; i < 4; ++i) text += char(value >> 8 * i);
  return text;
}
// Name and data each follow their own length, so for "Table.json" and "[1]" the lengths are 10 and
// 3. The seal goes round the whole.
std::string bundleOf(const std::string& name, const std::string& data) {
  return sealed("KIT1" + number(1) + number(name.size()) + name + number(data.size()) + data);
}

class Assets : public testing::Test {  // the local service with a few bundles
 protected:
  Assets() {
    Files::setDataPath(folder + "/device");
    Log::enabled = false;
    Node& app = world.canvas().add("App");
    // Kept so that tests can change version and build while the app runs.
    config = app.add<GlobalConfig>();
    config->RuntimeConfig.isLog = false;
    app.add<ResourcesMgr>();
    app.add<SoundComponent>();
    screen = world.canvas().add("screen").add<Screen>();
    Put("Table", "Table.json", "[1]");
    server.start();
    PathUtility::assetbundleServer = server.url() + "ab/";
  }
  ~Assets() override {
    server.set(Fault::None);
    Http::shutdown();
    // Fetched bundles are written by the worker, so it has to finish before the folder is removed.
    Worker::wait();
    PathUtility::assetbundleServer.clear();
    Log::enabled = true;
    Files::remove(folder);
  }
  struct Screen : Component {};

  void Put(const std::string& bundle, const std::string& name, const std::string& data) {
    Files::write(folder + "/ab/" + bundle + ".ab", bundleOf(name, data));
  }
  void Get(const std::string& name, bool isKept = true) {
    const ResourcesMgr::Loaded take = [this](std::shared_ptr<Bundle> bundle) {
      const std::string* text = bundle ? bundle->text("Table.json") : nullptr;
      // Three outcomes can be told apart: the entry's text, "other" for a bundle without that
      // entry, and "none" for null.
      got += text ? *text : bundle ? "other" : "none";
    };
    if (isKept) ResourcesMgr::Instance()->Download(name, *screen, take);
    else ResourcesMgr::Instance()->LoadAssetbundleServer(name, *screen, take);
  }
  void Wait(double seconds = 3) {  // on the app's clock, which stands still while an answer is under way
    // The default is about sixty frames of 0.05 seconds, which covers the three pauses of 0.5
    // seconds between tries. Waiting for the worker in each round means a fetched file is on disk
    // before the next check.
    for (; seconds > 0; seconds -= 0.05) {
      if (Http::running()) Http::wait(5);
      Worker::wait();
      world.frame(0.05);
    }
  }
  std::string After(const std::string& name, bool isKept = true) {
    got.clear();
    Get(name, isKept);
    Wait();
    return got;
  }
  // Counts across all versions, and gives 0 before the first bundle has made the folder. Scenes
  // are not counted, as they lie in a folder of their own.
  size_t Stored() const {
    size_t count = 0;
    const std::string bundles = folder + "/device/bundles";
    if (Files::exists(bundles))
      for (const auto& file : std::filesystem::recursive_directory_iterator(bundles)) count += file.is_regular_file();
    return count;
  }

  const std::string folder = Files::temporaryPath("assets");
  // Needs folder, and so must be declared after it.
  service::Server server{{.content = folder}};
  World world;
  Ref<GlobalConfig> config;
  Ref<Component> screen;
  std::string got;
};

TEST_F(Assets, ABundleIsFetchedOnceForEachVersionOfTheApp) {
  EXPECT_EQ(After("Table"), "[1]");
  EXPECT_EQ(Stored(), 1u);
  Put("Table", "Table.json", "[2]");
  got.clear();
  Get("table");
  EXPECT_EQ(got, "[1]") << "what is on the device is there within the call, whatever the case of its name";
  EXPECT_EQ(After("Table", false), "[2]") << "a table of the server is asked for every time";

  config->RuntimeConfig.versionCode = "9.0.0";
  // The file of the earlier version is still there but lies in another folder, so this call goes
  // to the server.
  EXPECT_EQ(After("Table"), "[2]");
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder + "/device/bundles"))
    if (std::string content; file.is_regular_file() && Files::read(file.path(), content)) {
      // "[1]" and "[2]" both become "[7]". The lengths still fit, so only the seal can show the
      // damage.
      content[content.find('[') + 1] = '7';  // still a well-formed bundle
      Files::write(file.path(), content);
    }
  Put("Table", "Table.json", "[3]");
  EXPECT_EQ(After("Table"), "[3]") << "a damaged file is fetched again";
  got.clear();
  Get("Table");
  // Without Wait: the fetched file has taken the place of the damaged one.
  EXPECT_EQ(got, "[3]");
}

TEST_F(Assets, AnotherBuildForgetsWhatWasFetched) {
  // The build is set before the new manager is added, and the frame lets its start() compare it
  // with the stored one.
  const auto startAs = [&](const char* build) {
    config->RuntimeConfig.buildTime = build;
    ResourcesMgr::Instance()->destroy();
    world.canvas().add("resources").add<ResourcesMgr>();
    world.frame(0.05);
  };
  startAs("monday");
  ResMgr::LoadAssetAsync("Scene", *screen, [](std::shared_ptr<Bundle>) {});
  EXPECT_EQ(After("Table"), "[1]");
  Put("Table", "Table.json", "[2]");
  startAs("monday");
  // Still "[1]", although the server has "[2]": the same build keeps its files.
  EXPECT_EQ(After("Table"), "[1]");
  startAs("tuesday");
  EXPECT_EQ(After("Table"), "[2]");
}

TEST_F(Assets, AnOfferedSceneIsOfThisVersion) {
  config->RuntimeConfig.versionCode = "2.4.0";
  // The server's path holds the version too, so another version would ask for another file.
  Put("res/2.4.0/MapPanel", "Table.json", "[4]");
  EXPECT_FALSE(ResMgr::LocalBundleExist("MapPanel"));
  ResMgr::LoadAssetAsync("MapPanel", *screen,
                         [this](std::shared_ptr<Bundle> bundle) { got += bundle ? "it" : "none"; });
  Wait();
  EXPECT_EQ(got, "it");
  EXPECT_TRUE(ResMgr::LocalBundleExist("MapPanel"));
}

TEST_F(Assets, EveryRequestEndsOnceWhateverTheServerDoes) {
  // Each fault has a name of its own, because a bundle that is already on the device would be
  // answered without the server. The last four names are refused before anything is sent.
  const struct {
    const char* name;
    Fault fault;
    const char* expected;
  } cases[] = {
      {"Table", Fault::Slow, "[1]"},   {"Table2", Fault::Error, "none"},  {"Table3", Fault::Broken, "none"},
      {"Absent", Fault::None, "none"}, {"../Table", Fault::None, "none"}, {"/etc/passwd", Fault::None, "none"},
      {"a\\b", Fault::None, "none"},   {"", Fault::None, "none"},
  };
  Put("Table2", "Table.json", "[2]");
  Put("Table3", "Table.json", "[3]");
  for (const auto& [name, fault, expected] : cases) {
    server.set(fault);
    EXPECT_EQ(After(name), expected) << '"' << name << "\" with fault " << int(fault);
  }
  // The one file is that of "Table"; no failed case has left anything.
  EXPECT_EQ(Stored(), 1u) << "half a file stays";
  server.set(Fault::None);
  // The name that failed before can be asked for again, so its old request no longer stands in the
  // way.
  EXPECT_EQ(After("Table3"), "[3]");
}

TEST_F(Assets, WithoutNetworkItGoesOnWhereItStopped) {
  int panels = 0;
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  PathUtility::urlGamePrefix = server.url();
  server.stop();
  Get("Table");
  // Joins the request for "Table" and goes out under that spelling. Two requests now wait for the
  // network, yet only one panel may appear.
  Get("TABLE");
  Get("Absent");
  Wait();
  // Neither a bundle nor "none": the callers are still waiting after all tries have failed.
  EXPECT_EQ(got, "");
  EXPECT_EQ(panels, 1);
  server.start();
  WebConnector::Retry([](bool isBack) { EXPECT_TRUE(isBack); });
  Wait();
  // Either request may end first, but the two callers of "Table" are told one after the other.
  EXPECT_TRUE(got == "[1][1]none" || got == "none[1][1]") << got;
  // The handler refers to a local variable and must not outlive this test.
  WebConnector::ShowNoNetwork = {};
  WebConnector::Reset();
}

TEST_F(Assets, NothingArrivesForAScreenThatIsGone) {
  // No answer comes, so the requests are surely still open when they are dropped.
  server.set(Fault::Silent);
  Get("Table");
  ResourcesMgr::Instance()->ResStopAllRoutine(*screen);
  // Stopping aborts within the call; no frame is needed.
  EXPECT_EQ(Http::running(), 0);
  Get("Table");
  screen->node().destroy();
  // Here nobody calls ResStopAllRoutine: the manager's own update finds that the owner has ended
  // and aborts the request.
  world.frame(0.05);
  world.frame(0.05);
  EXPECT_EQ(Http::running(), 0);
  EXPECT_EQ(got, "");
}

TEST_F(Assets, ATableOfTheServerIsItsText) {
  // Starts as neither result, so an empty text later on can only come from the callback.
  std::string text = "?";
  RemoteTables::load("Table", [&](const std::string& found) { text = found; });
  Wait();
  EXPECT_EQ(text, "[1]");
  RemoteTables::load("Absent", [&](const std::string& found) { text = found; });
  Wait();
  EXPECT_EQ(text, "");
}

TEST_F(Assets, AFileAppearsWholeOrNotAtAll) {
  const std::string file = folder + "/device/background.png";
  std::string told, text;
  for (const Fault fault : {Fault::Broken, Fault::Error, Fault::None}) {
    server.set(fault);
    ResMgr::SaveWWW(server.url() + "ab/Table.ab", file, [&](bool isThere) { told += isThere ? "there" : "none "; });
    // Short, because files are asked for once, without the pauses of the bundles.
    Wait(0.2);
    EXPECT_EQ(Files::exists(file), fault == Fault::None);
  }
  EXPECT_EQ(told, "none none there");
  EXPECT_TRUE(Files::read(file, text) && text == bundleOf("Table.json", "[1]"));
}

TEST_F(Assets, AFileTellsItsStepsAndWhyItFailed) {
  // A path below this file cannot be written, which gives the 202 of the third fetch.
  Files::write(folder + "/closed", "a file is no folder");
  std::string codes;
  const auto fetch = [&](const std::string& name, const std::string& to) {
    ResMgr::DownloadByHttpWebRequestCrt(server.url() + "ab/" + name, folder + to,
                                        [&](const AndroidDownLoadResponse& step) {
                                          // Running steps are left out, since their number depends
                                          // on how the data comes in.
                                          if (step.code != 300) codes += std::to_string(step.code) + " ";
                                        });
    Wait(0.2);
  };
  fetch("Table.ab", "/device/a");
  fetch("Absent.ab", "/device/b");
  fetch("Table.ab", "/closed/c");
  EXPECT_EQ(codes, "200 201 202 ");
}

// ---- sounds ----

struct Voices : Assets {
  Voices() {
    std::string ogg;
    Files::read("build/content/builtin/sound/EffectHit.ogg", ogg);
    // All the bundles hold the same sound; only the names differ, and it is by name that sounds
    // are held.
    for (int i = 0; i < 25; ++i) Put(NameOf(i), NameOf(i) + ".ogg", ogg);
  }
  static std::string NameOf(int number) { return "Voice" + std::to_string(number); }
  static int Held() {
    int held = 0;
    for (int i = 0; i < 25; ++i) held += Sound::has(NameOf(i));
    return held;
  }
  void Fetch(const std::vector<std::string>& names) {
    got.clear();
    SoundComponent::Instance()->DownloadSounds(names, *screen,
                                               [this](int percent) { got += std::to_string(percent) + " "; });
  }
};

TEST_F(Voices, AreReadyWhenTheBarIsFull) {
  Fetch({"Voice0", "Absent", "Voice1"});
  Wait();
  // One of three is 33 and two are 66, rounded down. The absent sound counts as well, so the bar
  // still reaches 100.
  EXPECT_EQ(got, "33 66 100 ");
  EXPECT_GT(Sound::length("voice1"), 0);
  Fetch({"VOICE0", "", "Voice1"});
  // Sounds already held, in whatever case, and empty names need no fetching: the full bar is told
  // within the call. An empty list does the same.
  EXPECT_EQ(got, "100 ");
  Fetch({});
  EXPECT_EQ(got, "100 ");
}

TEST_F(Voices, FromTheWebPlayOnceTheyAreThere) {
  std::string frame("\xff\xfb\x90\x64", 4), talk;  // of MPEG audio: 417 bytes, 1152 samples of silence
  // Filled up with zeros to the frame's full size. Forty frames make 46080 samples, which should
  // last about 1.04 seconds.
  frame.resize(417);
  for (int i = 0; i < 40; ++i) talk += frame;
  Files::write(folder + "/ab/Talk.mp3", talk);
  const std::string url = server.url() + "ab/Talk.mp3", absent = server.url() + "ab/Absent.mp3";
  world.canvas().add("sound").add<SoundMgr>();
  SoundMgr& sound = *SoundMgr::Instance();
  // No length is negative, so the 0 expected for the absent sound proves that its callback came.
  float length = -1, none = -1;
  sound.PlayClip(url);
  sound.StopClip(url);
  Wait(0.2);
  EXPECT_FALSE(Sound::playing(url)) << "it was stopped on its way";
  sound.PlayClipCallBack(url, [&](float seconds) { length = seconds; });
  sound.PlayClipCallBack(absent, [&](float seconds) { none = seconds; });
  Wait(0.2);
  EXPECT_NEAR(length, 1.04, 0.06);
  EXPECT_EQ(none, 0);
  EXPECT_TRUE(Sound::playing(url));
  // Together with the 0.2 seconds before, this is longer than the sound.
  Wait(1.5);
  EXPECT_FALSE(Sound::playing(url));
}

TEST_F(Voices, IdleOnesGoWhenThereAreMany) {
  std::vector<std::string> names;
  for (int i = 0; i < 20; ++i) names.push_back(NameOf(i));
  Fetch(names);
  Wait();
  EXPECT_EQ(Held(), 20);
  Sound::play("Voice3", Sound::Voice, true);
  SoundComponent::Instance()->DownLoadSoundAssets({"Voice20"}, *screen, {});
  Wait();
  // The 19 idle ones are gone. Voice3 stays because it is playing, Voice20 because it has just
  // arrived.
  EXPECT_EQ(Held(), 2);
  EXPECT_TRUE(Sound::playing("Voice3"));
  SoundComponent::Instance()->RemoveUnusedClip();
  EXPECT_EQ(Held(), 1);
  Sound::stopAll();
}

TEST_F(Voices, TwoHundredBundlesLeaveNothingBehind) {
  // Heap blocks in use plus those mapped separately, so large allocations count too.
  auto used = [] { return mallinfo2().uordblks + mallinfo2().hblkhd; };
  std::string game;
  ASSERT_TRUE(Files::read("build/content/ab/GamePrimaryT1L1.ab", game));
  Files::write(folder + "/ab/Game.ab", game);
  // The first round fetches the game; the later ones open it from the device. Each round builds
  // the scene and destroys the node above it, and the frame lets that take effect.
  auto open = [&] {
    Ref<Node> scene;
    ResourcesMgr::Instance()->Download("Game", *screen, [&](std::shared_ptr<Bundle> bundle) {
      scene = world.canvas().add("game").add(bundle->make());
    });
    Wait(0.1);
    ASSERT_TRUE(scene);
    scene->parent()->destroy();
    world.frame(0.05);
  };
  // Ten rounds first, so that what is allocated once and then reused is already in the starting
  // figure.
  for (int i = 0; i < 10; ++i) open();
  const size_t before = used();
  for (int i = 0; i < 200; ++i) open();
  // Over 200 rounds this allows fewer than 500 bytes a round.
  EXPECT_LT(used(), before + 100000);
}

}  // namespace
}  // namespace app
