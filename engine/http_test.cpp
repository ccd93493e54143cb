#include "engine/http.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>

#include "engine/files.h"
#include "engine/world.h"

namespace eng {

class HttpTest : public testing::Test {
 protected:
  World world;
  httplib::Server server;
  std::thread thread;
  std::string address, folder = std::filesystem::temp_directory_path() / "http_test.XXXXXX";
  std::atomic<bool> open = true;  // false: slow answers come to their end

  void SetUp() override {
    ASSERT_TRUE(mkdtemp(folder.data()));
    server.Get("/hello", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_header("X-Kind", "greeting");
      reply.set_content("hello " + request.get_param_value("who"), "text/plain");
    });
    server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
      std::this_thread::sleep_for(std::chrono::milliseconds(100));
    });
    server.Get("/absent", [](const httplib::Request&, httplib::Response& reply) {
      reply.status = 404;
      reply.set_content("no such page", "text/plain");
    });
    server.Get("/long", [](const httplib::Request&, httplib::Response& reply) {
      reply.set_content(std::string(5000000, 'x'), "text/plain");
    });
    server.Get("/endless", [](const httplib::Request&, httplib::Response& reply) {
      reply.set_chunked_content_provider("text/plain", [](size_t, httplib::DataSink& sink) {
        const std::string piece(10000, 'x');
        return sink.write(piece.data(), piece.size());
      });
    });
    server.Get("/broken", [](const httplib::Request&, httplib::Response& reply) {
      reply.set_content_provider(1000, "text/plain", [](size_t from, size_t, httplib::DataSink& sink) {
        return from == 0 && sink.write("only this", 9);
      });
    });
    server.Get("/stalled", [this](const httplib::Request&, httplib::Response& reply) {
      reply.set_content_provider(1000, "text/plain", [this](size_t from, size_t, httplib::DataSink& sink) {
        if (from == 0) return sink.write("only this", 9);
        while (open) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return false;
      });
    });
    server.Get("/trickle", [this](const httplib::Request&, httplib::Response& reply) {
      reply.set_content_provider(1000, "text/plain", [this](size_t, size_t, httplib::DataSink& sink) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return open && sink.write("x", 1);
      });
    });
    server.Get(R"(/hop/(\d+))", [](const httplib::Request& request, httplib::Response& reply) {
      const int left = std::stoi(request.matches[1]);
      reply.set_redirect(left > 1 ? "/hop/" + std::to_string(left - 1) : "/hello?who=traveller");
    });
    server.Get("/away",
               [](const httplib::Request&, httplib::Response& reply) { reply.set_redirect("file:///etc/hostname"); });
    server.Post("/form", [](const httplib::Request& request, httplib::Response& reply) {
      const auto picture = request.get_file_value("picture");
      reply.set_content(request.get_file_value("name").content + "|" + picture.filename + "|" + picture.content_type +
                            "|" + std::to_string(picture.content.size()),
                        "text/plain");
    });
    server.Put("/echo", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_content(request.get_header_value("X-Token") + request.body, "text/plain");
    });
    server.set_tcp_nodelay(true);  // else each reply on a kept connection waits 40 ms
    address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  void TearDown() override {
    open = false;
    Http::shutdown();
    server.stop();
    thread.join();
    Files::remove(folder);
  }

  void finish() {
    while (Http::running()) {
      Http::wait(1);
      world.frame(0.01);
    }
  }
  HttpReply fetch(HttpRequest request) {
    HttpReply result;
    int calls = 0;
    if (request.url[0] == '/') request.url = address + request.url;
    Http::send(std::move(request), [&](const HttpReply& reply) {
      result = reply;
      ++calls;
    });
    EXPECT_EQ(calls, 0) << "never within the call";
    finish();
    world.frame(0.01);
    EXPECT_EQ(calls, 1);
    return result;
  }
};

TEST_F(HttpTest, AnswersManyRequestsAtOnce) {
  int right = 0;
  for (int i = 0; i < 100; ++i) {
    const std::string who = std::to_string(i);
    Http::send({.url = address + "/hello?who=" + who},
               [&, who](const HttpReply& reply) { right += reply.ok() && reply.body == "hello " + who; });
  }
  EXPECT_EQ(Http::running(), 100);
  finish();
  EXPECT_EQ(right, 100);
}

TEST_F(HttpTest, CountsNoTimeWhileOthersAreServedFirst) {
  int right = 0;
  for (int i = 0; i < 90; ++i)  // a second and a half in all
    Http::send({.url = address + "/slow", .timeout = 1}, [&](const HttpReply& reply) { right += reply.ok(); });
  finish();
  EXPECT_EQ(right, 90);
}

TEST_F(HttpTest, SendsBodiesHeadersAndForms) {
  const HttpReply hello = fetch({.url = "/hello?who=you"});
  const std::pair<std::string, std::string> kind{"x-kind", "greeting"};
  EXPECT_EQ(std::count(hello.headers.begin(), hello.headers.end(), kind), 1);
  EXPECT_EQ(fetch({.url = "/echo", .method = "PUT", .body = "body", .headers = {"X-Token: secret "}}).body,
            "secretbody");
  const HttpRequest form{.url = "/form",
                         .method = "POST",
                         .form = {{"name", "小星"}, {"picture", std::string(3000, '\0'), "a.png", "image/png"}}};
  EXPECT_EQ(fetch(form).body, "小星|a.png|image/png|3000");
  EXPECT_EQ(fetch({.url = "/absent"}).status, 404);
  EXPECT_EQ(fetch({.url = "/hop/5"}).body, "hello traveller");
}

TEST_F(HttpTest, SaysWhyThereIsNoAnswer) {
  const struct {
    HttpRequest request;
    const char* why;
  } cases[] = {
      {{.url = "file:///etc/hostname"}, "rotocol"},
      {{.url = "/away"}, "rotocol"},
      {{.url = "Table.ab"}, "rotocol"},
      {{.url = "/hop/7"}, "redirects"},
      {{.url = "/broken"}, ""},
      {{.url = "/long", .mostBytes = 1000}, ""},
      {{.url = "/endless", .mostBytes = 100000}, "longer than 100000 bytes"},
      {{.url = "/stalled", .timeout = 0.2}, "too long"},
      {{.url = "/stalled", .timeout = 0, .stall = 0.2}, "stalled"},
      {{.url = "/trickle", .timeout = 0, .stall = 0.2, .stallPart = 0.5}, "stalled"},
      {{.url = "http://127.0.0.1:1/"}, "connect"},
      {{.url = "no address at all"}, ""},
  };
  for (const auto& [request, why] : cases)
    for (const char* file : {"", "/kept"}) {
      HttpRequest asked = request;
      if (*file) asked.saveTo = folder + file;
      const HttpReply reply = fetch(asked);
      EXPECT_EQ(reply.status, 0) << request.url;
      EXPECT_NE(reply.error.find(why), std::string::npos) << request.url << ": " << reply.error;
      EXPECT_FALSE(reply.error.empty());
      EXPECT_TRUE(std::filesystem::is_empty(folder)) << request.url;
    }
  EXPECT_EQ(fetch({.url = "http://127.0.0.1:1/a?token=secret"}).error.find("secret"), std::string::npos);
}

TEST_F(HttpTest, SavesAFileOnlyWhenItIsGoodAndComplete) {
  const std::string path = folder + "/new/game.ab";
  double last = 0;
  int steps = 0;
  Http::send(
      {.url = address + "/long", .saveTo = path},
      [&](const HttpReply& reply) { EXPECT_TRUE(reply.ok() && reply.body.empty()); },
      [&](double part) {
        EXPECT_GE(part, last);
        last = part;
        ++steps;
      });
  finish();
  EXPECT_EQ(Files::size(path), 5000000);
  EXPECT_EQ(last, 1);
  EXPECT_GT(steps, 1);
  EXPECT_EQ(fetch({.url = "/absent", .saveTo = path}).body, "no such page");
  EXPECT_EQ(Files::size(path), 5000000);
}

TEST_F(HttpTest, AnAbortedRequestStaysSilent) {
  const uint64_t request = Http::send({.url = address + "/stalled", .saveTo = folder + "/part"},
                                      [](const HttpReply&) { FAIL() << "told all the same"; });
  while (std::filesystem::is_empty(folder)) Http::wait(0.01);  // it is under way
  Http::abort(request);
  EXPECT_EQ(Http::running(), 0);
  EXPECT_TRUE(fetch({.url = "/hello"}).ok());
  EXPECT_TRUE(std::filesystem::is_empty(folder));
}

}  // namespace eng
