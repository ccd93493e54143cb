// A server that answers as a test says, and the frames in which replies arrive.
#pragma once
#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <mutex>

#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SysManager.h"
#include "app/net/PathUtility.h"
#include "app/net/WebConnector.h"
#include "engine/files.h"

namespace app {

struct NetTest : testing::Test {
  struct Sent {
    std::string path, authorization, key;
    Value body;
  };
  struct Answer {
    int status = 200;
    std::string body;
  };
  World world;
  const std::string folder = Files::temporaryPath("net");
  const std::string shipped = PathConfig::builtin;
  std::function<Answer(const Sent&)> answer = [](const Sent&) { return Answer{200, R"({"code":0})"}; };
  std::vector<Sent> sent;

  NetTest() {
    Files::setDataPath(folder);
    Preferences::reload();
    Log::enabled = false;
    PathConfig::builtin = folder;
    Files::write(folder + "/Data/shared_key.txt", "AB123456");
    Node& app = world.canvas().add("App");
    app.add<GlobalConfig>();
    app.add<SysManager>();
    appCodeOf = std::exchange(GlobalConfig::appCodeOf, [](ChannelEnum, bool) { return std::string("a1"); });
    WebConnector::Reset();
    start();
    PathUtility::urlGamePrefix = url + "/";
    PathUtility::accoutUrlPrefix = url + "/acc";
    PathUtility::bossUrlPrefix = url + "/boss";
    PathUtility::unitImgPrefix = url + "/img/";
    PathUtility::isEncrypt = false;
  }
  ~NetTest() override {
    Http::shutdown();
    stop();
    WebConnector::ShowNoNetwork = {};
    PathConfig::builtin = shipped;
    Log::enabled = true;
    GlobalConfig::appCodeOf = appCodeOf;
    Preferences::save();
    Files::remove(folder);
  }

  void start() {
    server = std::make_unique<httplib::Server>();
    server->set_keep_alive_max_count(1);  // an open connection would hold up its end
    const auto reply = [this](const httplib::Request& request, httplib::Response& to) {
      std::lock_guard guard(lock);
      Sent one{
          request.path, request.get_header_value("Authorization"), request.get_header_value("Idempotency-Key"), {}};
      parseJson(request.body, one.body);
      sent.push_back(one);
      const Answer said = answer(one);
      to.status = said.status;
      to.set_content(said.body, "application/json");
    };
    server->Post(".*", reply);
    server->Get(".*", reply);
    if (port) server->bind_to_port("127.0.0.1", port);
    else port = server->bind_to_any_port("127.0.0.1");
    url = "http://127.0.0.1:" + std::to_string(port);
    thread = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();
  }
  void stop() {
    if (!thread.joinable()) return;
    server->stop();
    thread.join();
  }
  void finish() {  // until no request is under way
    while (Http::running()) {
      Http::wait(1);
      world.frame(0.01);
    }
  }
  std::string paths() const {
    std::string all;
    for (const Sent& one : sent) all += one.path + " ";
    return all;
  }

  std::string url;

 private:
  decltype(GlobalConfig::appCodeOf) appCodeOf;
  std::mutex lock;
  std::unique_ptr<httplib::Server> server;
  std::thread thread;
  int port = 0;
};

}  // namespace app
