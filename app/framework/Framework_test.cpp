/*
 * Runs the managers of the framework inside a test world and checks what they tell their callers
 * through callbacks, events, log lines and refusals. Tests of managers add them to the canvas as
 * components, call them, and let the player advance time where an answer comes in a later frame.
 * The fixture gathers log text, and a helper turns a refusal into its message, so both can be
 * compared as strings. The task pool, the list of recent items and the singleton are driven
 * directly, without a manager.
 */
#include "app/baselib/site_test.h"
#include "app/framework/AssetBundleLoader.h"
#include "app/framework/EntityGroup.h"
#include "app/framework/SceneManager.h"
#include "app/framework/SoundManager.h"
#include "app/framework/TaskPool.h"
#include "app/framework/Utility.h"

namespace app::VX {
namespace {

using Lines = std::vector<std::string>;

class Framework : public SiteTest {
 protected:
  void SetUp() override {
    SiteTest::SetUp();
    Add<BaseManager>();
    Log::keeper = [this](const Log::Line& line) { logged += line.text + "\n"; };
  }
  void TearDown() override {
    // The keeper is shared by the whole process and holds a pointer to this fixture, so it is
    // emptied before the fixture goes; a later log line would otherwise write into a dead string.
    Log::keeper = {};
    SiteTest::TearDown();
  }
  template <class T> T& Add() { return world->canvas().add("manager").add<T>(); }
  // Asking empties the record, whatever the answer, so a check sees what was logged since the last
  // one. Two lines expected from one step must therefore be looked for in a single call.
  bool WasLogged(const std::string& words) { return std::exchange(logged, {}).find(words) != std::string::npos; }
  std::string logged;
};

// Gives an empty string when nothing was thrown, so a comparison with a message fails then too.
// Exceptions of other types pass through to the test.
std::string refusalOf(const std::function<void()>& misuse) {
  try {
    misuse();
  } catch (const VexoException& refusal) { return refusal.what(); }
  return {};
}

TEST_F(Framework, BundlesStayForAsLongAsTheirAssetsAreHeld) {
  AssetBundleConfig config;
  const auto list = [&](const std::string& path, const std::string& bundle, Lines needs = {}) {
    config.ABList.push_back({{}, path, crcOf(path), bundle, "note", needs});
  };
  // Three cases: "a" lies in a bundle that needs another one, "lost" names a bundle for which no
  // file is written, and "empty" names a bundle that exists but holds no "note".
  list("a", "main", {"shared"});
  list("lost", "absent");
  list("empty", "shared");
  Files::write(folder + "/assetbundleconfig", bundleOf({{"assetbundleconfig", toJson(config)}}));
  Files::write(folder + "/main", bundleOf({{"note", "hello"}}));
  Files::write(folder + "/shared", bundleOf({}));

  ResManager& resources = Add<ResManager>();
  Lines told;
  Asset held;
  const LoadAssetCallbacks callbacks{
      [&](const std::string& name, const Asset& asset, float, const std::any& data) {
        // The assignment inside the expression keeps the asset for the releases below. The cast
        // needs exactly the type that was passed, a char: "a", "hello" and '!' give "ahello!".
        told.push_back(name + *std::get<std::shared_ptr<const std::string>>(held = asset) + std::any_cast<char>(data));
      },
      [&](const std::string&, LoadResourceStatus, const std::string& why, const std::any&) { told.push_back(why); }};
  EXPECT_EQ(refusalOf([&] { resources.LoadAsset("a", callbacks); }), "ResLoader is invalid.");
  // No frame may run before this, because the manager's update throws as long as it has no loader.
  resources.SetResLoader(std::make_unique<AssetBundleLoader>(folder));
  EXPECT_EQ(refusalOf([&] { resources.LoadAsset("", callbacks); }), "Asset name is invalid.");
  EXPECT_EQ(refusalOf([&] { resources.LoadAsset("a", LoadAssetCallbacks()); }), "Load asset callbacks is invalid.");

  // "a" is asked for twice and so is held twice. The answers are expected in the order of the
  // requests, failures included.
  for (const char* name : {"a", "lost", "unknown", "empty", "a"}) resources.LoadAsset(name, callbacks, '!');
  player->run(0.5);
  EXPECT_EQ(told,
            Lines({"ahello!", "Load Asset lost err", "Load Asset unknown err", "Load Asset empty err", "ahello!"}));
  // The first release leaves one holder, so nothing may go yet. The second lets both bundles go,
  // the needed one first, and the third finds no holder left and must leave a warning.
  resources.UnloadAsset(held);
  EXPECT_FALSE(WasLogged("release shared"));
  resources.UnloadAsset(held);
  EXPECT_TRUE(WasLogged("release shared\nrelease main"));
  resources.UnloadAsset(held);
  EXPECT_TRUE(WasLogged("可能释放了多次"));
}

TEST_F(Framework, InTheEditorsModeNoBundleIsRead) {
  ResManager& resources = Add<ResManager>();
  // Set before the loader is handed over, since SetResLoader runs the loader's Init at once.
  resources.EditorResource = true;
  resources.SetResLoader(std::make_unique<AssetBundleLoader>(folder));
  std::string told;
  const auto failed = [&](const std::string&, LoadResourceStatus, const std::string& why, const std::any&) {
    told = why;
  };
  // A failure handler alone is enough: ResManager refuses a request only when both handlers are
  // absent.
  resources.LoadAsset("a", LoadAssetCallbacks{.failure = failed});
  EXPECT_EQ(told, "Load Asset a err") << "within the call";
  EXPECT_TRUE(WasLogged("object is null, path: a"));

  ResouceItem().SetRefCount(-1);
  EXPECT_TRUE(WasLogged("refcount < 0-1 ,name is null"));
}

TEST_F(Framework, TheItemUsedLongestAgoLeavesTheListFirst) {
  char items[] = "abc";
  CMapList<char> list;
  // The second insertion of "a" moves it to the head instead of adding it twice. From the head the
  // list reads a, c, b, so taking from the back gives "bca".
  for (const int used : {0, 1, 2, 0}) list.InsertToHead(&items[used]);
  std::string left;
  for (; list.Size() > 0; list.Pop()) left += *list.Back();
  EXPECT_EQ(left, "bca");
  EXPECT_FALSE(list.Reflesh(&items[0]));
}

TEST_F(Framework, ScenesComeAndGoWithTheirEvents) {
  EventManager& events = Add<EventManager>();
  SceneManager& scenes = Add<SceneManager>();
  Lines told;
  // Load reports progress 0 and progress 1, which is why "on" is expected twice before "loaded".
  events.Subscribe<LoadSceneUpdateEventArgs>([&](const GameEventArgs&) { told.push_back("on"); });
  events.Subscribe<LoadSceneSuccessEventArgs>([&](const GameEventArgs&) { told.push_back("loaded"); });
  events.Subscribe<UnLoadSceneSuccessEventArgs>([&](const GameEventArgs&) { told.push_back("gone"); });
  const std::string name = "scene/parts";
  EXPECT_EQ(refusalOf([&] { scenes.UnloadScene(name); }), "Scene asset 'scene/parts' is not loaded yet.");
  scenes.LoadScene(name);
  EXPECT_EQ(refusalOf([&] { scenes.LoadScene(name); }), "Scene asset 'scene/parts' is being loaded.");
  player->run(0.2);
  EXPECT_EQ(refusalOf([&] { scenes.LoadScene(name); }), "Scene asset 'scene/parts' is already loaded.");
  // The scene's root was added last, so it is the canvas's last child. The Ref does not keep the
  // node alive and turns false once it is destroyed.
  const Ref<Node> root = world->canvas().children().back();
  scenes.Shutdown();
  player->run(0.1);
  EXPECT_FALSE(root);
  EXPECT_EQ(told, Lines({"on", "on", "loaded", "gone"}));
}

TEST_F(Framework, MusicRestsBetweenItsRounds) {
  SoundManager& sounds = Add<SoundManager>();
  const std::string clip = "sound/EffectPop";
  EXPECT_EQ(refusalOf([&] { sounds.PlaySound(clip, false); }), "ResManager is invalid.");
  ResManager& resources = Add<ResManager>();
  resources.SetResLoader(std::make_unique<ResourcesLoader>());
  EventManager& events = Add<EventManager>();
  sounds.SetResManager(resources);
  sounds.SetEventManager(events);
  sounds.SetTimerManager(Add<TimerManager>());
  int rounds = 0;
  events.Subscribe<PlayMusicCompleteEventArgs>([&](const GameEventArgs&) { ++rounds; });

  // ResourcesLoader reports success with an empty asset for this name, and SoundManager drops it
  // without playing or throwing.
  sounds.PlaySound("sound/absent", false);
  sounds.PlaySound(clip, PlaySoundParams{.Loop = true, .Interval = 2}, false);
  ASSERT_TRUE(player->until(5, [&] { return rounds > 0; }));
  // 1.8 seconds fall short of the pause of 2, so there must be silence and still one round. The
  // next 0.4 seconds take it past the pause, and the music must be back.
  player->run(1.8);
  EXPECT_EQ(rounds, 1);
  EXPECT_FALSE(sounds.m_MusicSource->isPlaying());
  EXPECT_TRUE(player->until(0.4, [&] { return sounds.m_MusicSource->isPlaying(); }));
  ASSERT_TRUE(player->until(5, [&] { return rounds == 2; }));
  // Stopped during the pause after the second round, while the next one is already scheduled.
  // Waiting 3 seconds, longer than the pause, shows that the replay was cancelled.
  sounds.StopSound(false);
  EXPECT_FALSE(player->until(3, [&] { return sounds.m_MusicSource->isPlaying(); }));
}

struct Agent : ITaskAgent<TaskBase> {
  TaskBase* task = nullptr;
  std::map<int, StartTaskStatus> answers;
  std::string offered;
  TaskBase* Task() const override { return task; }
  void Initialize() override {}
  // The task is only marked here; the pool ends it at its next update.
  void Update(float, float) override { task->Done = true; }
  void Shutdown() override {}
  void Reset() override { task = nullptr; }
  StartTaskStatus Start(TaskBase& given) override {
    task = &given;
    offered += std::to_string(given.SerialId());
    // An id without an entry gets the zero value of the enum, which is Done, so tasks 1 and 3
    // finish as they start.
    return answers[given.SerialId()];
  }
};

TEST_F(Framework, TheNewestTaskIsOfferedFirstAndNoneIsLost) {
  TaskPool<TaskBase> pool;
  const auto agent = std::make_shared<Agent>();
  agent->answers = {{4, StartTaskStatus::HasToWait}, {2, StartTaskStatus::CanResume}};
  pool.SetAgent(agent);
  for (const int serialId : {1, 2, 3, 4}) {
    std::unique_ptr<TaskBase> task = ReferencePool::Acquire<TaskBase>();
    task->Initialize(serialId);
    pool.AddTask(std::move(task));
  }
  // First update: 4 has to wait, 3 finishes at once, 2 keeps the agent, so 1 is not offered.
  // Second: 2 is still running and gets marked as done. Third: 2 ends, 4 is offered again and
  // waits, then 1 finishes.
  for (const char* offered : {"432", "", "41"}) {
    pool.Update(0, 0);
    EXPECT_EQ(std::exchange(agent->offered, {}), offered);
  }
  EXPECT_EQ(pool.GetAllTaskInfos().at(0).SerialId, 4);
  EXPECT_TRUE(pool.RemoveTask(4));
  EXPECT_EQ(pool.WaitingTaskCount(), 0);
}

struct Walker : Entity {
  Handler<> visit;
  void OnUpdate(float, float) override { visit(); }
};

TEST_F(Framework, EntitiesMayLeaveDuringAnUpdateAndTheirObjectsExpire) {
  EntityGroup group("bees", 1, 8, 3, world->canvas(), Add<ObjectPoolManager>());
  Walker &first = Add<Walker>(), &second = Add<Walker>(), &third = Add<Walker>();
  std::string visited;
  // The second entity is the next one of the running update when it is removed, so the group has
  // to move its stored position on to the third.
  first.visit = [&] { group.RemoveEntity(second); };
  second.visit = [&] { visited += "2"; };
  third.visit = [&] { visited += "3"; };
  for (Walker* each : {&first, &second, &third}) group.AddEntity(*each);
  group.Update(0, 0);
  EXPECT_EQ(visited, "3");

  const Ref<Node> object = second.node();
  // Registered as in use, so a spawn finds nothing idle until the object is given back.
  group.RegisterEntityInstanceObject({"bee", object}, true);
  EXPECT_FALSE(group.SpawnEntityInstanceObject("bee"));
  group.UnspawnEntity(second);
  EXPECT_EQ(group.SpawnEntityInstanceObject("bee"), object);
  // Five seconds exceed the expiry of 3 plus the release interval of 1. The object survives them
  // while in use, and the same span after it is given back destroys it.
  player->run(5);
  ASSERT_TRUE(object) << "it is in use";
  group.UnspawnEntity(second);
  player->run(5);
  EXPECT_FALSE(object);
}

struct Counted : VX::Singleton<Counted> {
  int begun = 0;
  void OnSingletonInit() override { ++begun; }
};

TEST_F(Framework, ASingletonIsMadeOnceWhoeverAsksFirst) {
  // Both threads may ask at the same moment. The join comes before the count is read, so the other
  // thread's work is finished by then.
  std::thread other([] { Counted::Instance(); });
  const Counted* own = Counted::Instance();
  other.join();
  EXPECT_EQ(own->begun, 1);
}

}  // namespace
}  // namespace app::VX
