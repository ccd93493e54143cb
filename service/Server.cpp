#include "service/Server.h"

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <deque>
#include <filesystem>
#include <functional>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/files.h"
#include "service/Call.h"
#include "service/Listener.h"
#include "service/accounts.h"
#include "service/catalogue.h"
#include "service/door.h"
#include "service/once.h"
#include "service/qr.h"
#include "service/ranges.h"

namespace app::service {

namespace fs = std::filesystem;

constexpr size_t mostLogs = 20;

static std::string databaseIn(const std::string& folder) {
  if (folder.empty()) return {};
  if (!Files::makeFolder(folder)) throw std::runtime_error("cannot make the folder " + folder);
  std::error_code notOurs;  // whoever may open it sees to that
  fs::permissions(folder, fs::perms::owner_all, notOurs);
  const std::string file = folder + "/service.db";
  for (const char* besideIt : {"photo", "sms", "log", "service.db-wal"})
    if (!Files::exists(file) && Files::exists(folder + "/" + besideIt))
      throw std::runtime_error("cannot use " + file + ": the database is missing, but its folder has other data of " +
                               "children" + Store::wayOut);
  return file;
}

// A connection holds a thread even while nothing comes from it, so idle ones must not use them up.
class GrowingPool : public httplib::TaskQueue {
  using Taken = decltype(std::declval<httplib::TaskQueue>().enqueue({}));  // a newer library wants to hear that it was

 public:
  Taken enqueue(std::function<void()> work) override {
    const std::lock_guard alone(lock);
    waiting.push_back(std::move(work));
    if (idle < waiting.size() && threads.size() < mostThreads) threads.emplace_back([this] { run(); });
    changed.notify_one();
    return Taken(true);
  }
  void shutdown() override {
    {
      const std::lock_guard alone(lock);
      isOver = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
  }

 private:
  void run() {
    std::unique_lock alone(lock);
    while (true) {
      ++idle;
      changed.wait(alone, [this] { return isOver || !waiting.empty(); });
      --idle;
      if (waiting.empty()) return;
      std::function<void()> work = std::move(waiting.front());
      waiting.pop_front();
      alone.unlock();
      work();
      work = nullptr;
      alone.lock();
    }
  }

  static constexpr size_t mostThreads = 256;
  std::mutex lock;
  std::condition_variable changed;
  std::deque<std::function<void()>> waiting;
  std::vector<std::thread> threads;
  size_t idle = 0;
  bool isOver = false;
};

struct Server::Inside {
  Settings settings;
  Store store{databaseIn(settings.data)};
  Content content{settings.columns};
  std::atomic<int64_t> ahead{0};

  std::unique_ptr<Listener> http;
  std::thread listening;
  int port = settings.port;

  std::mutex lock;
  std::condition_variable changed;
  std::atomic<Fault> fault = Fault::None;
  bool stopping = false;
  std::atomic<bool> hasAdvised = false;

  explicit Inside(Settings all) : settings(std::move(all)) {
    content.add(settings.content + "/builtin/Config/city.json");
    content.add(settings.content + "/builtin/Config/LevelsToCome.json");
    content.add(settings.content + "/common/catalogue.json");
    content.offerFinished(settings.content + "/ab");
    content.sharedKey = secret("shared_key");
    content.paySalt = secret("pay_salt");
    store.expectSound();
  }
  std::string secret(const std::string& name) const {  // empty when the build has none
    std::string text;
    Files::read(settings.content + "/builtin/Data/" + name + ".txt", text);
    return text.substr(0, text.find_first_of(" \r\n"));
  }
  std::string url() const {
    const bool isIpv6 = contains(settings.address, ":");
    return "http://" + (isIpv6 ? "[" + settings.address + "]" : settings.address) + ":" + std::to_string(port) + "/";
  }
  std::string answer(const std::string& path, const std::string& body, const std::string& key,
                     const std::string& address);
  std::string uploaded(const std::string& path, const httplib::Request& request);
  void file(const httplib::Request& request, httplib::Response& reply) const;
  std::string filmFile(const std::string& name) const {  // a family's own, else one that came with the app
    const std::string own = settings.data + "/" + name;
    return !settings.data.empty() && Files::exists(own) ? own : settings.content + "/" + name;
  }
  void spoil(httplib::Response& reply);
  void answerOn(httplib::Server& server);
  void takePort(httplib::Server& server);  // throws when it cannot have it
};

// "//", the slash in front and the base that an address was joined with make no difference to its meaning.
static std::string plainPath(const std::string& asked) {
  std::string path;
  for (char c : asked)
    if (c != '/' || (!path.empty() && path.back() != '/')) path += c;
  for (const char* base : {"acc/", "boss/"})
    if (path.starts_with(base)) path.erase(0, std::string(base).size());
  return path;
}

static void complain(const std::string& line) {
  const time_t now = std::time(nullptr);
  tm local{};
  localtime_r(&now, &local);
  char time[20];
  strftime(time, sizeof time, "%F %T", &local);
  fprintf(stderr, "%s %s\n", time, line.c_str());
}

static std::string refusing(int code, const std::string& text) { return toJson(map({{"code", code}, {"text", text}})); }

static Value answerTo(Call& call) {
  refuseTheClosed(call);
  if (const Answer answer = Endpoints::find(call.path)) return answer(call);
  if (const Value& same = call.content.table("replies")[call.path]) return same;  // for everyone, at any time
  throw Refusal{ReplyCode::refused, "local"};
}

std::string Server::Inside::answer(const std::string& path, const std::string& body, const std::string& key,
                                   const std::string& address) {
  Value asked = Value::map();
  if (!body.empty() && (!parseJson(body, asked) || asked.kind() != Value::Map))
    return refusing(ReplyCode::badRequest, "the request is no JSON object");
  try {
    Store::Turn turn(store);
    Call call{plainPath(path), asked, store, content, settings.data, address, std::time(nullptr) + ahead};
    const int64_t changesBefore = store.changes();
    const std::string reply = once(call, key, [&] { return answerTo(call); });
    if (fault == Fault::Full && store.changes() != changesBefore) throw std::runtime_error("the disk is full");
    turn.keep();
    return reply;
  } catch (const Refusal& refusal) {
    return refusing(refusal.code, refusal.text);
  } catch (const std::exception& error) {
    complain(path + " of " + (ownerOf(asked).empty() ? "nobody" : ownerOf(asked)) + ": " + error.what());
    return refusing(ReplyCode::serviceFailed, "the service could not answer");
  }
}

// By which the asking device knows this service: where it listens on all addresses, its own is of no use to anybody.
static std::string addressAsked(const httplib::Request& request) {
  return "http://" + request.get_header_value("Host") + "/";
}

// A picture of the child or parent, or what the app has logged. Its name is ours, so nothing from outside decides where
// it lands.
std::string Server::Inside::uploaded(const std::string& path, const httplib::Request& request) {
  const std::string key = request.get_header_value("Idempotency-Key");
  const std::string byTime = std::to_string(std::time(nullptr)) + std::to_string(chance(100000, 999999));
  const std::string byKey =
      key.empty() ? byTime : std::to_string(std::hash<std::string>()(key));  // sent twice, kept once
  const auto isKept = [&](const std::string& name, const std::string& content) {
    return !settings.data.empty() && Files::write(settings.data + "/" + name, content);
  };
  if (!path.ends_with("check-and-upload-photo") && !path.ends_with("oss/file-upload"))
    return refusing(ReplyCode::refused, "local");
  if (request.get_file_value("profile").content == "Log") {
    if (!isKept("log/" + byTime + ".txt", request.get_file_value("multipartFile").content))
      return refusing(ReplyCode::serviceFailed, "the log could not be kept");
    const std::vector<std::string> logs = Files::list(settings.data + "/log");  // the oldest first
    for (size_t i = 0; i + mostLogs < logs.size(); ++i) Files::remove(settings.data + "/log/" + logs[i]);
    return toJson(ok());
  }
  const Value owner = map({{"userId", request.get_file_value("userId").content}});
  const std::string address = addressAsked(request);
  for (const auto& [field, part] : request.files) {
    const bool png = part.content.starts_with("\x89PNG"), jpeg = part.content.starts_with("\xff\xd8\xff");
    if (!png && !jpeg) continue;
    const std::string name = "photo/" + byKey + (png ? ".png" : ".jpg");
    Store::Turn turn(store);  // first whose it is: it goes with that account, even if it is never used
    const Call call{path, owner, store, content, settings.data, address, std::time(nullptr) + ahead};
    if (isClosed(call, owner["userId"].text())) return refusing(ReplyCode::noSuchUser, "this account is closed");
    store.rows("INSERT OR IGNORE INTO kept (user, kind, key, value, ends) VALUES (?, 'photo', ?, 1, 0)",
               {owner["userId"], name});
    turn.keep();
    if (!isKept(name, part.content)) return refusing(ReplyCode::serviceFailed, "the picture could not be kept");
    return toJson(ok(map({{"url", address + "img/" + name}})));
  }
  return refusing(ReplyCode::badRequest, "there is no PNG or JPEG picture in the form");
}

static const char* typeOf(const std::string& extension) {
  static const std::map<std::string, const char*> types{{".json", "application/json; charset=utf-8"},
                                                        {".html", "text/html; charset=utf-8"},
                                                        {".png", "image/png"},
                                                        {".jpg", "image/jpeg"},
                                                        {".webp", "image/webp"},
                                                        {".ogg", "audio/ogg"},
                                                        {".mp4", "video/mp4"},
                                                        {".ts", "video/mp2t"},
                                                        {".m3u8", "application/vnd.apple.mpegurl"},
                                                        {".js", "text/javascript; charset=utf-8"},
                                                        {".css", "text/css"}};
  const auto found = types.find(extension);
  return found == types.end() ? "application/octet-stream" : found->second;
}

void Server::Inside::file(const httplib::Request& request, httplib::Response& reply) const {
  std::string name = plainPath(request.path);
  if (const std::string code = qrPicture(name); !code.empty()) return reply.set_content(code, typeOf(".png"));
  if (name.starts_with("film/") && Files::safeName(name))
    return sendInRanges(filmFile(name), typeOf(fs::path(name).extension()), request, reply);
  // Tables and pages are asked for from the image base.
  if (name.starts_with("img/common/") || name.starts_with("img/h5/")) name.erase(0, 4);
  if (name == templateLibrary) return reply.set_content(toJson(content.table("templates")), typeOf(".json"));
  const bool ours = name.starts_with("ab/") || name.starts_with("img/") || name.starts_with("common/json/") ||
                    name.starts_with("album/") || name.starts_with("h5/");
  const bool photo = name.starts_with("img/photo/") && !settings.data.empty();
  const fs::path path = photo ? settings.data + name.substr(3) : settings.content + "/" + name;
  std::error_code absent;
  if (!ours || !Files::safeName(name) || !fs::is_regular_file(path, absent)) {
    // Start-up waits for these tables; without them it is content with none.
    if (ours && name.starts_with("common/json/")) return reply.set_content(R"({"code":0,"data":[]})", typeOf(".json"));
    reply.status = 404;
    return;
  }
  const auto changed = fs::last_write_time(path, absent).time_since_epoch().count();
  const std::string version = '"' + std::to_string(changed) + "-" + std::to_string(fs::file_size(path, absent)) + '"';
  reply.set_header("ETag", version);
  if (request.get_header_value("If-None-Match") == version) {
    reply.status = 304;
    return;
  }
  std::string content;
  if (!Files::read(path, content)) {
    reply.status = 500;
    return;
  }
  reply.set_content(std::move(content), typeOf(path.extension()));
}

void Server::Inside::spoil(httplib::Response& reply) {
  std::unique_lock alone(lock);
  const auto over = [this, now = fault.load()] { return stopping || fault != now; };
  if (fault == Fault::Slow) changed.wait_for(alone, std::chrono::seconds(2), over);
  if (fault == Fault::Silent) changed.wait(alone, over);
  if (fault == Fault::Error) {
    reply.status = 500;
    reply.set_content("", "text/plain");
  }
  if (fault == Fault::Broken && !reply.body.empty()) {
    const std::string body = std::move(reply.body);
    reply.body.clear();
    reply.set_content_provider(body.size(), reply.get_header_value("Content-Type"),
                               [body](size_t, size_t, httplib::DataSink& sink) {
                                 sink.write(body.data(), body.size() / 2);
                                 return false;
                               });
  }
}

Server::Server(Settings settings) : inside_(std::make_unique<Inside>(std::move(settings))) {}
Server::~Server() { stop(); }

void Server::Inside::answerOn(httplib::Server& server) {
  server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& reply) {
    using Handling = httplib::Server::HandlerResponse;
    const int status = refusalOf(request, settings.address);
    if (!status) return Handling::Unhandled;
    if (const std::string advice = adviceOn(request, settings.address); !advice.empty() && !hasAdvised.exchange(true))
      complain(advice);
    reply.status = status;
    return Handling::Handled;
  });
  server.Get("/.*", [this](const httplib::Request& request, httplib::Response& reply) {
    file(request, reply);
    spoil(reply);
  });
  server.Post("/.*", [this](httplib::Request request, httplib::Response& reply, const httplib::ContentReader& reader) {
    if (const int status = readBody(reader, request)) {
      reply.status = status;
      return;
    }
    const bool form = request.is_multipart_form_data();
    const std::string key = request.get_header_value("Idempotency-Key");
    reply.set_content(
        form ? uploaded(request.path, request) : answer(request.path, request.body, key, addressAsked(request)),
        typeOf(".json"));
    spoil(reply);
  });
}

void Server::Inside::takePort(httplib::Server& server) {
  int socket = -1;
  server.set_socket_options([&socket](int made) {  // not SO_REUSEPORT: two services would share one port unseen
    const int yes = 1;
    setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    socket = made;
  });
  const int taken =
      port ? (server.bind_to_port(settings.address, port) ? port : -1) : server.bind_to_any_port(settings.address);
  if (taken <= 0) {
    const std::string why = errno == EADDRINUSE ? "the port is taken; is the app open already?" : std::strerror(errno);
    throw std::runtime_error("cannot listen on " + settings.address + ":" + std::to_string(port) + ": " + why);
  }
  ::listen(socket, 256);  // the library allows 5 waiting connections, a starting app opens more at once
  port = taken;
}

void Server::start() {
  if (inside_->http) return;
  Inside& in = *inside_;
  auto http = std::make_unique<Listener>();
  http->new_task_queue = [] { return new GrowingPool; };
  http->set_keep_alive_max_count(1);  // one request each: a connection that is kept alive would hold its thread
  http->set_tcp_nodelay(true);
  http->set_payload_max_length(longestBody);
  in.answerOn(*http);
  in.takePort(*http);
  in.stopping = false;
  in.http = std::move(http);
  in.listening = std::thread([&in] { in.http->listen_after_bind(); });
  while (!in.http->is_running()) std::this_thread::yield();
}

void Server::stop() {
  Inside& in = *inside_;
  if (!in.http) return;
  {
    std::lock_guard alone(in.lock);
    in.stopping = true;
  }
  in.changed.notify_all();
  in.http->stop();
  in.listening.join();
  in.http.reset();
}

int Server::port() const { return inside_->port; }
std::string Server::url() const { return inside_->url(); }

void Server::set(Fault fault) {
  {
    std::lock_guard alone(inside_->lock);
    inside_->fault = fault;
  }
  inside_->changed.notify_all();
}
void Server::shiftClock(int64_t seconds) { inside_->ahead = seconds; }
std::string Server::answer(const std::string& path, const std::string& body, const std::string& key) {
  return inside_->answer(path, body, key, url());
}

}  // namespace app::service
