// The app from its start, beside the real service, with a door between them where single answers can go wrong.
#pragma once
#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/core/BaseJson.h"
#include "app/core/GameRoot.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/net/ID.h"
#include "app/net/WebConnector.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/lists.h"
#include "engine/player.h"
#include "engine/ui.h"
#include "engine/worker.h"
#include "service/Server.h"

namespace app {

// Takes the place of the real map, so that the tests need only learn that it came up on top.
struct MapStandIn : BasePanel {};

// Each test gets a folder, a service and a local HTTP server of its own. The app's requests arrive
// at the server, where Answer passes them to the service and then, for the path chosen with Break,
// spoils the reply. Begin may be called several times in one test: the app starts afresh, while
// the folder and the service keep what they hold.
class StartTest : public testing::Test {
 protected:
  enum Fault { None, Lost, Senseless, Empty, Refused, Late };  // Late: not before the app has ended

  void SetUp() override {
    Files::setDataPath(folder);
    Preferences::reload();
    Log::enabled = false;
    namespace fs = std::filesystem;
    fs::create_directories(folder + "/builtin/UIPanel");  // what ships, without the real map
    // Only these panels are linked, which is why UIPanel is a real folder and not a link itself.
    // The targets are made absolute because a relative link would be resolved from its own folder.
    for (const char* part : {"Config", "common.ab", "UIPanel/LoadingPanel.ab", "UIPanel/LoginPanel.ab",
                             "UIPanel/PopWindowPanel.ab", "UIPanel/HostToast.ab"})
      fs::create_symlink(fs::absolute(shipped) / part, folder + "/builtin/" + part);
    PathConfig::builtin = folder + "/builtin";
    UIManager::loadFromPackage = [](UIPanelType type, Handler<Node*> then) {
      Node* scene = new Node(nameOf(type));
      scene->add<MapStandIn>();
      then(scene);
    };
    const auto reply = [this](const httplib::Request& request, httplib::Response& to) { Answer(request, to); };
    // A Late request occupies a thread until it is released, so there must be more threads than
    // requests held at one time.
    door.new_task_queue = [] { return new httplib::ThreadPool(16); };
    // One request per connection, so that no thread stays bound to an idle one.
    door.set_keep_alive_max_count(1);
    door.Post(".*", reply);
    door.Get(".*", reply);
    // The system picks a free port, so tests running side by side don't collide.
    const int port = door.bind_to_any_port("127.0.0.1");
    listening = std::thread([this] { door.listen_after_bind(); });
    while (!door.is_running()) std::this_thread::yield();
    PathNetJsonMgr::service = "http://127.0.0.1:" + std::to_string(port);
  }
  void TearDown() override {
    // Comes first: Late requests sleep in the server's threads, and the join below would wait for
    // them for ever. The player goes before the world that it refers to.
    released = true;
    player.reset();
    world.reset();
    Http::shutdown();
    door.stop();
    listening.join();
    PathNetJsonMgr::service = address;
    PathConfig::builtin = shipped;
    UIManager::loadFromPackage = {};
    Log::enabled = true;
    Preferences::save();
    Files::remove(folder);
  }

  // Runs on the server's threads, several at a time. The lock guards the records, the fault and
  // the service, up to the point where the reply has been chosen.
  void Answer(const httplib::Request& request, httplib::Response& to) {
    const std::string path = request.path.substr(request.path.find_first_not_of('/'));
    std::unique_lock alone(lock);
    if (!isAmong(paths, path)) paths.push_back(path);
    asked[path] = request.body;
    // Copied under the lock, so a later Break does not change a request already under way. With
    // "all", the token is still answered properly, so the start can get beyond it.
    const Fault fault = path == broken || (broken == "all" && path != "isg/token") ? this->fault : None;
    // The service does its work even if the reply is spoiled below, so a Lost request has still
    // taken effect there. Each later set_content replaces the one before: an entry in `answers`
    // wins over the service, and a fault wins over both.
    to.set_content(Serve(path, request.body, request.get_header_value("Idempotency-Key")), "application/json");
    if (request.method == "GET") to.set_content(R"({"code":0,"data":[]})", "application/json");
    if (const auto own = answers.find(path); own != answers.end()) to.set_content(own->second, "application/json");
    // Without this a Late request would sleep with the lock held and block all the others.
    alone.unlock();
    if (fault == Senseless) to.set_content(R"(["what?")", "application/json");
    if (fault == Empty) to.set_content(R"({"code":0})", "application/json");
    if (fault == Refused) {
      to.status = 500;
      to.set_content("", "text/plain");
    }
    if (fault == Lost) {
      to.body.clear();
      // Promises 100 bytes and gives up before the first, so the connection breaks in the middle
      // of a reply.
      to.set_content_provider(100, "application/json", [](size_t, size_t, auto&) { return false; });
    }
    if (fault == Late) {
      ++held;
      while (!released) std::this_thread::sleep_for(std::chrono::milliseconds(1));
      --held;
    }
  }

  virtual std::string Serve(const std::string& path, const std::string& body, const std::string& key) {
    return service.answer(path, body, key);
  }

  void Break(const std::string& path, Fault how) {
    const std::lock_guard alone(lock);
    broken = path;
    fault = how;
  }
  // Ends the previous run as TearDown does, but leaves the server listening, then starts the app
  // in a new world.
  void Begin() {
    released = true;
    player.reset();
    world.reset();
    Http::shutdown();
    while (held) std::this_thread::yield();
    // Only after the last held request has left: set earlier, it would catch that request again
    // and the wait above would not end.
    released = false;
    // These are static and would carry the last run's user into the new one.
    ID::usrId.clear();
    ID::isAgreeProtocol = false;
    world = std::make_unique<World>();
    player = std::make_unique<Player>(*world);
    player->eachFrame = [this] {  // requests and files take real time, except those requests that are held for ever
      // Waits only if something besides the held requests is running: with one held, one running
      // means no wait and three mean a short one.
      if (Http::running() > held) Http::wait(held ? 0.002 : 0.1);
      Worker::wait();
    };
    startApp(*world);
    WebConnector::ShowNoNetwork = {};  // nobody here taps "retry"
    player->frame();
    Log::enabled = false;  // the build record switched it on
  }
  static bool IsOnMap() { return UIManager::Instance()->IsOnTop(UIPanelType::MapPrimary); }
  bool Start(double within) {  // false: the map did not come within so many seconds
    Begin();
    return player->until(within, IsOnMap);
  }

  // Declared before the service, whose data lies inside it; members are initialised in this order.
  const std::string folder = Files::temporaryPath("start");
  std::unique_ptr<World> world;
  std::unique_ptr<Player> player;
  service::Server service{{.data = folder + "/service"}};
  std::vector<std::string> paths;            // that were asked for, in order
  std::map<std::string, std::string> asked;  // the last body for each
  std::string broken;                        // a path; "all": but the token
  Fault fault = None;
  std::map<std::string, std::string> answers;  // in place of the service's own

 private:
  // Both are read when the fixture is built, before SetUp replaces them, so that TearDown can put
  // them back.
  const std::string shipped = PathConfig::builtin;
  const std::string address = PathNetJsonMgr::service;
  std::mutex lock;
  httplib::Server door;
  std::thread listening;
  // Counted by the server's threads and read by the test's, hence atomic.
  std::atomic<int> held = 0;
  std::atomic<bool> released = true;
};

}  // namespace app
