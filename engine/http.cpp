#include "engine/http.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/files.h"
#include "engine/proxy.h"
#include "engine/world.h"

namespace eng {

namespace {

using Clock = std::chrono::steady_clock;

struct Callbacks {
  Handler<const HttpReply&> done;
  Handler<double> progress;
};
std::map<uint64_t, Callbacks> expected;  // of the main thread alone

void tellDone(uint64_t id, const HttpReply& reply) {
  if (auto found = expected.extract(id)) found.mapped().done(reply);
}
void tellProgress(uint64_t id, double part) {
  if (auto found = expected.find(id); found != expected.end()) found->second.progress(part);
}

// ---- one request, on the network's thread ----

struct Transfer {
  uint64_t id;
  HttpRequest request;
  bool wantsProgress;
  HttpReply reply;
  std::unique_ptr<NewFile> file;
  int64_t received = 0;
  int percent = -1;   // told last
  int64_t bytes = 0;  // both ways
  Clock::time_point began, lastMove;
  CURL* curl = nullptr;
  curl_slist* headers = nullptr;
  curl_mime* form = nullptr;
  char reason[CURL_ERROR_SIZE] = {};

  Transfer(uint64_t number, HttpRequest asked, bool progress)
      : id(number), request(std::move(asked)), wantsProgress(progress) {}
  ~Transfer() {
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
    curl_mime_free(form);
  }

  std::string proxy;  // named by the app; mostly empty

  template <class T> void set(CURLoption option, T value) { curl_easy_setopt(curl, option, value); }
  void prepare() {
    curl = curl_easy_init();
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, reason);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // a slow name server holds up neither others nor the app's end
    prepareAddress();
    prepareContent();
    prepareLimits();
    prepareReply();
  }
  void prepareAddress() {
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_DEFAULT_PROTOCOL, "none");  // or the name of a file, without its server, would be looked up as a host's
    set(CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("https:") ? "https" : "http,https");  // safe stays safe
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    for (const char* local : {"http://127.0.0.1", "http://localhost"})
      if (request.url.starts_with(local)) set(CURLOPT_PROXY, "");  // no proxy leads to this device
    if (proxy.empty()) return;
    set(CURLOPT_PROXY, proxy.c_str());
    set(CURLOPT_NOPROXY, "");
  }
  void prepareContent() {
    const std::string& method = request.method;
    if (!request.form.empty()) {
      form = curl_mime_init(curl);
      for (const HttpPart& part : request.form) addPart(part);
      set(CURLOPT_MIMEPOST, form);
    } else if (method == "POST" || !request.body.empty()) {
      set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
      set(CURLOPT_POSTFIELDS, request.body.data());
    }
    if (method == "HEAD") set(CURLOPT_NOBODY, 1L);
    else if (method != "POST" && (method != "GET" || !request.body.empty())) set(CURLOPT_CUSTOMREQUEST, method.c_str());
    for (const std::string& header : request.headers) headers = curl_slist_append(headers, header.c_str());
    headers = curl_slist_append(headers, "Expect:");  // else some servers keep a form waiting for a second
    set(CURLOPT_HTTPHEADER, headers);
  }
  void addPart(const HttpPart& from) {
    curl_mimepart* part = curl_mime_addpart(form);
    curl_mime_name(part, from.name.c_str());
    curl_mime_data(part, from.value.data(), from.value.size());
    if (!from.fileName.empty()) curl_mime_filename(part, from.fileName.c_str());
    if (!from.type.empty()) curl_mime_type(part, from.type.c_str());
  }
  void prepareLimits() {
    set(CURLOPT_CONNECTTIMEOUT, 86400L);  // it would count while others are served first; see moved()
    set(CURLOPT_MAXFILESIZE_LARGE, curl_off_t(request.mostBytes));
  }
  void prepareReply() {
    set(CURLOPT_HEADERDATA, this);
    set(
        CURLOPT_HEADERFUNCTION, +[](char* text, size_t one, size_t size, void* self) {
          static_cast<Transfer*>(self)->takeHeader({text, size});
          return one * size;
        });
    set(CURLOPT_WRITEDATA, this);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* piece, size_t one, size_t size, void* self) {
          return static_cast<Transfer*>(self)->take({piece, size}) ? one * size : size_t(CURL_WRITEFUNC_ERROR);
        });
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(
        CURLOPT_XFERINFOFUNCTION, +[](void* self, curl_off_t all, curl_off_t now, curl_off_t allUp, curl_off_t nowUp) {
          return static_cast<Transfer*>(self)->moved(now + nowUp, all + allUp) ? 0 : 1;
        });
  }

  int status() const {
    long code = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &code);
    return int(code);
  }
  bool saves() const { return !request.saveTo.empty() && status() >= 200 && status() < 300; }
  void takeHeader(std::string_view line) {
    if (line.starts_with("HTTP/")) reply.headers.clear();  // those before were a redirection's
    const size_t colon = line.find(':');
    if (colon == line.npos) return;
    std::string name(line.substr(0, colon));
    for (char& c : name) c = char(tolower(uint8_t(c)));
    const size_t from = line.find_first_not_of(" \t", colon + 1), to = line.find_last_not_of(" \t\r\n");
    reply.headers.emplace_back(std::move(name), from <= to ? line.substr(from, to + 1 - from) : "");
  }
  std::string tooLong() const { return "the reply is longer than " + std::to_string(request.mostBytes) + " bytes"; }
  bool take(std::string_view piece) {
    received += int64_t(piece.size());
    if (received > request.mostBytes) {
      reply.error = tooLong();
      return false;
    }
    if (!saves()) reply.body += piece;
    else if (!file) file = std::make_unique<NewFile>(request.saveTo);
    return !saves() || file->write(piece);
  }
  // Called all the time from the moment it is this request's turn. False: it has taken too long.
  bool moved(int64_t now, int64_t all) {
    const auto time = Clock::now();
    if (percent < 0) began = time;
    if (now < bytes || double(now - bytes) > request.stallPart * double(all) || percent < 0) {
      bytes = now;
      lastMove = time;
    }
    const int next = all > 0 ? int(100 * now / all) : 0;
    if (next > percent) {
      percent = next;
      if (wantsProgress) World::post([id = id, next] { tellProgress(id, next / 100.); });
    }
    using Seconds = std::chrono::duration<double>;
    const bool hasStalled = time - lastMove > Seconds(request.stall);
    reply.isLate = hasStalled || (request.timeout > 0 && time - began > Seconds(request.timeout));
    if (reply.isLate) reply.error = hasStalled ? "the transfer has stalled" : "it took too long";
    return reply.error.empty();
  }

  void finish(CURLcode result) {
    if (result == CURLE_OK && saves()) {
      if (!file) file = std::make_unique<NewFile>(request.saveTo);
      if (!file->finish()) result = CURLE_WRITE_ERROR;
    }
    if (result == CURLE_OK) {
      reply.status = status();
    } else {
      std::string why = reply.error;
      if (why.empty() && file) why = file->error();
      if (why.empty() && result == CURLE_FILESIZE_EXCEEDED) why = tooLong();  // some versions notice it before us
      if (why.empty()) why = *reason ? reason : curl_easy_strerror(result);
      const std::string address = request.url.substr(0, request.url.find('?'));  // the rest may hold secrets
      reply = {.error = request.method + " " + address + ": " + why,
               .isLate = reply.isLate,
               .isUnsaved = file && !file->error().empty()};
    }
    file.reset();
    World::post([id = id, reply = std::move(reply)] { tellDone(id, reply); });
  }
};

// ---- the network's thread ----

class Network {
 public:
  Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    // A small server keeps a thread for each connection; more of them would wait for each other to fall idle.
    curl_multi_setopt(multi_, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);
    thread_ = std::thread([this] { serve(); });
  }
  ~Network() {
    {
      std::lock_guard guard(lock_);
      closing_ = true;
    }
    curl_multi_wakeup(multi_);
    thread_.join();
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
  }
  void send(std::unique_ptr<Transfer> transfer) {
    {
      std::lock_guard guard(lock_);
      sent_.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi_);
  }
  void abort(uint64_t id) {
    {
      std::lock_guard guard(lock_);
      aborted_.push_back(id);
    }
    curl_multi_wakeup(multi_);
  }
  void wait(double atMost) {
    std::unique_lock guard(lock_);
    ended_.wait_for(guard, std::chrono::duration<double>(atMost), [this] { return news_; });
    news_ = false;
  }

 private:
  void serve() {
    while (takeOrders()) {
      int count;
      curl_multi_perform(multi_, &count);
      while (const CURLMsg* message = curl_multi_info_read(multi_, &count))
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
      curl_multi_poll(multi_, nullptr, 0, running_.empty() ? 60000 : 100, nullptr);
    }
    while (!running_.empty()) remove(running_.begin()->first);
  }
  bool takeOrders() {
    std::vector<std::unique_ptr<Transfer>> sent;
    std::vector<uint64_t> aborted;
    {
      std::lock_guard guard(lock_);
      if (closing_) return false;
      sent.swap(sent_);
      aborted.swap(aborted_);
    }
    for (auto& transfer : sent) {
      transfer->prepare();
      curl_multi_add_handle(multi_, transfer->curl);
      running_[transfer->id] = std::move(transfer);
    }
    for (uint64_t id : aborted) remove(id);
    return true;
  }
  void finish(CURL* curl, CURLcode result) {
    Transfer* transfer = nullptr;
    curl_easy_getinfo(curl, CURLINFO_PRIVATE, &transfer);
    transfer->finish(result);
    remove(transfer->id);
    std::lock_guard guard(lock_);
    news_ = true;
    ended_.notify_all();
  }
  void remove(uint64_t id) {
    auto found = running_.extract(id);
    if (found) curl_multi_remove_handle(multi_, found.mapped()->curl);
  }

  CURLM* multi_;
  std::thread thread_;
  std::map<uint64_t, std::unique_ptr<Transfer>> running_;  // of that thread alone
  std::mutex lock_;                                        // for what follows
  std::condition_variable ended_;
  std::vector<std::unique_ptr<Transfer>> sent_;
  std::vector<uint64_t> aborted_;
  bool closing_ = false, news_ = false;
};

std::unique_ptr<Network>& network() {  // made while the app runs, so it ends before what it needs
  static std::unique_ptr<Network> only;
  return only;
}

}  // namespace

static uint64_t begin(HttpRequest request, std::string proxy, Handler<const HttpReply&> done,
                      Handler<double> progress) {
  static uint64_t last = 0;
  auto transfer = std::make_unique<Transfer>(++last, std::move(request), bool(progress));
  transfer->proxy = std::move(proxy);
  expected[last] = {std::move(done), std::move(progress)};
  if (!network()) network() = std::make_unique<Network>();
  network()->send(std::move(transfer));
  return last;
}
uint64_t Http::send(HttpRequest request, Handler<const HttpReply&> done, Handler<double> progress) {
  return begin(std::move(request), {}, std::move(done), std::move(progress));
}
uint64_t sendThroughProxy(std::string proxy, HttpRequest request, Handler<const HttpReply&> done) {
  return begin(std::move(request), std::move(proxy), std::move(done), {});
}
void Http::abort(uint64_t request) {
  if (expected.erase(request)) network()->abort(request);
}
int Http::running() { return int(expected.size()); }
void Http::wait(double atMost) {
  if (running() > 0) network()->wait(atMost);
}
void Http::shutdown() {
  expected.clear();
  network().reset();
}

}  // namespace eng
