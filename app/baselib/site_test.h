// A web server that answers as a test tells it, beside a world with a data folder of its own.
#pragma once
#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <mutex>
#include <thread>

#include "app/core/Log.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/player.h"
#include "engine/seal.h"
#include "engine/worker.h"

namespace app {

// Packs entries as the tests' bundles need them: the mark, the number of entries, then for each
// its name and its data, both with their length in front. Numbers take four bytes, lowest first,
// and the top one is fixed at zero, so lengths must stay below 2^24; 258 becomes 2, 1, 0, 0.
inline std::string bundleOf(const Dictionary<std::string>& entries) {
  const auto number = [](size_t value) { return std::string{char(value), char(value >> 8), char(value >> 16), 0}; };
  std::string file = "KIT1" + number(entries.size());
  for (const auto& [name, data] : entries) file += number(name.size()) + name + number(data.size()) + data;
  return sealed(file);
}

// Answers on the server's threads while the test runs on its own, so `pages` and `asked` are
// touched only under `lock`.
class Site {
 public:
  struct Page {
    std::string body;
    int status = 200;
    bool breaksOff = false;  // in the middle
    double delay = 0;        // real seconds
  };
  Site() {
    const auto answer = [this](const httplib::Request& request, httplib::Response& to) { Answer(request, to); };
    server.set_keep_alive_max_count(1);
    server.Get(".*", answer);
    server.Post(".*", answer);
    // Any free port will do, and it is bound before the thread starts, so `url` is complete when
    // the constructor returns.
    url = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    listening = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~Site() {
    // Has to come before the join, since the thread stays in its listening call until the server
    // stops.
    server.stop();
    listening.join();
  }
  void Serve(const std::string& path, Page page) {
    const std::lock_guard alone(lock);
    pages[path] = std::move(page);
  }
  std::vector<httplib::Request> Asked() {  // since the last call
    const std::lock_guard alone(lock);
    return std::exchange(asked, {});
  }
  std::string url;

 private:
  void Answer(const httplib::Request& request, httplib::Response& to) {
    std::unique_lock alone(lock);
    asked.push_back(request);
    // Copied, because Serve may replace the page once the lock is gone. The lock is released
    // before the delay, or a slow page would hold up other requests and the test itself.
    const Page page = pages.contains(request.path) ? pages[request.path] : Page{"<html>not here</html>", 404};
    alone.unlock();
    std::this_thread::sleep_for(std::chrono::duration<double>(page.delay));
    to.status = page.status;
    if (!page.breaksOff) return to.set_content(page.body, "text/plain");
    // Announces the full length, sends half and gives up, so the client sees a broken transfer.
    // The page is captured by value because this runs after Answer has returned.
    to.set_content_provider(page.body.size(), "text/plain", [page](size_t, size_t, httplib::DataSink& sink) {
      sink.write(page.body.data(), page.body.size() / 2);
      return false;
    });
  }
  httplib::Server server;
  std::thread listening;
  std::mutex lock;
  std::map<std::string, Page> pages;
  std::vector<httplib::Request> asked;
};

class SiteTest : public testing::Test {
 protected:
  void SetUp() override {
    Files::setDataPath(folder + "/data");
    Log::enabled = false;
    Restart();
  }
  void TearDown() override {
    Kill();
    Files::remove(folder);
    Files::setDataPath(dataBefore);
    Log::enabled = true;
  }
  // Requests and workers end first, so none of their callbacks can reach a world that is already
  // gone.
  void Kill() {
    Http::shutdown();
    Worker::finish();
    player.reset();
    world.reset();
  }
  // Leaves the data folder and the server as they are, so a test can see what outlives a restart.
  void Restart() {
    Kill();
    world = std::make_unique<World>();
    player = std::make_unique<Player>(*world);
    player->eachFrame = [] {  // replies and workers take real time
      Http::wait(0.1);
      if (Worker::running()) std::this_thread::sleep_for(std::chrono::milliseconds(2));
    };
  }

  // Read when the fixture is constructed, before SetUp moves the data path, so TearDown can put it
  // back.
  const std::string dataBefore = Files::dataPath();
  const std::string folder = Files::temporaryPath("site");
  Site site;
  std::unique_ptr<World> world;
  std::unique_ptr<Player> player;
};

}  // namespace app
