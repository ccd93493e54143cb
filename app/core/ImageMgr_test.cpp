/*
 * Runs ImageMgr against a small HTTP server on this machine and a temporary picture folder. Each
 * test asks for pictures, lets frames pass through settle until requests and workers are idle, and
 * then compares the answers heard, the server's request count and the files left behind. restart
 * drops the singletons but keeps the folder, which separates what memory knows from what the disk
 * knows.
 */
#include "app/core/ImageMgr.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "app/core/StringHelper.h"
#include "app/core/TimerManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/player.h"
#include "engine/worker.h"

namespace app {

class Images : public testing::Test {
 protected:
  World world;
  Player player{world};
  std::string folder = std::filesystem::temp_directory_path() / "image_test.XXXXXX";
  std::string host, heard;
  httplib::Server server;
  std::thread thread;
  // Atomic, because the server's thread counts while the test's thread reads.
  std::atomic<int> requests = 0;
  Ref<Picture> owner;
  // Adds one sign per answer, "+" for a picture and "-" for none, so the text shows both number
  // and order.
  Handler<const std::string&> hear = [this](const std::string& image) { heard += image.empty() ? '-' : '+'; };

  void SetUp() override {
    // mkdtemp replaces the X's in place, so each run has a folder of its own.
    ASSERT_TRUE(mkdtemp(folder.data()));
    std::string png;
    Base64Code::Decode("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNk+A8AAQUBAScY42YAAAAASUVORK5CYII=",
                       png);
    server.Get("/cat", [this, png](const httplib::Request&, httplib::Response& reply) {
      ++requests;
      reply.set_content(png, "image/png");
    });
    server.Get("/page", [](const httplib::Request&, httplib::Response& reply) {
      reply.set_content("<html>please log in</html>", "text/html");
    });
    server.set_keep_alive_max_count(1);  // an open connection would hold up its end
    // The port is bound before the thread starts, so the address is known by the time a test uses
    // it.
    host = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
    world.canvas().add<TimerManager>();
    owner = world.canvas().add("picture").add<Picture>();
    restart();
  }
  void TearDown() override {
    // Requests and workers end while the server still answers. The server must stop before the
    // join, because its thread listens until then.
    Http::shutdown();
    Worker::finish();
    server.stop();
    thread.join();
    forgetSingletons();
    Files::remove(folder);
  }
  void restart() {
    forgetSingletons();
    ImageMgr::Instance()->Init(5, folder + "/images/", 200);
  }
  void settle() {
    // A reply may start a worker whose result needs another frame, so one idle moment is not yet
    // the end.
    for (int frames = 0; frames < 3; ++frames) {  // one step may lead to the next
      while (Http::running() || Worker::running()) player.frame();
      player.frame();
    }
  }
};

TEST_F(Images, FromTheServerThenFromMemoryThenFromDisk) {
  ImageMgr::Instance()->GetImage(host + "/cat", *owner, hear);
  // Asked before any frame has passed, this joins the first request: two answers, one fetch.
  ImageMgr::Instance()->GetImage(host + "/cat", *owner, hear);
  settle();
  EXPECT_EQ(heard, "++");
  ImageMgr::Instance()->GetImage(host + "/cat", *owner, hear);
  EXPECT_EQ(heard, "+++");  // within the call
  restart();
  ImageMgr::Instance()->GetImage(host + "/cat", *owner, hear);
  settle();
  EXPECT_EQ(heard, "++++");
  EXPECT_EQ(requests, 1);

  restart();  // a damaged file is fetched anew
  // The damaged file lies where the picture is looked up, so it is read, rejected and replaced by
  // a second request.
  Files::write(ImageMgr::Instance()->LocalPath(host + "/cat"), "half a pic");
  ImageMgr::Instance()->GetImage(host + "/cat", *owner, hear);
  settle();
  EXPECT_EQ(heard, "+++++");
  EXPECT_EQ(requests, 2);
}
TEST_F(Images, WhatIsNoPictureIsNotKept) {
  // One address answers with a page, the other with an error status; neither may leave a file.
  for (const char* path : {"/page", "/absent"}) {
    ImageMgr::Instance()->GetImage(host + path, *owner, hear);
    settle();
    EXPECT_FALSE(Files::exists(ImageMgr::Instance()->LocalPath(host + path)));
  }
  ImageMgr::Instance()->GetImage("", *owner, hear);
  // Two signs come from the addresses above, the third from the empty address, which is answered
  // within the call.
  EXPECT_EQ(heard, "---");
}
TEST_F(Images, AClosedPanelHearsNothingAndAShownPictureStays) {
  Node& panel = world.canvas().add("panel");
  ImageMgr::Instance()->GetImage(host + "/cat", panel.add<Picture>(), hear);
  ImageMgr::Instance()->Show(host + "/cat", owner, 7);
  // Both callers wait for the same fetch; closing one's panel silences it without taking the
  // picture from the other.
  panel.destroy();
  settle();
  EXPECT_EQ(heard, "");
  ASSERT_TRUE(Pictures::has(owner->image));
  owner->nativeSize();
  EXPECT_EQ(owner->node().size.x, 1);

  const std::string image = owner->image;
  restart();  // the cache is empty now
  // The node's own share keeps the picture alive after the cache has gone.
  EXPECT_TRUE(Pictures::has(image));
  ImageMgr::Instance()->Show(host + "/absent", owner);
  settle();
  EXPECT_EQ(owner->image, image);
  owner->node().destroy();
  player.frame();
  // With the node gone, the last share goes too, and the picture is released.
  EXPECT_FALSE(Pictures::has(image));
}

}  // namespace app
