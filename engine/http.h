// HTTP, many requests at once, never blocking a frame. A request ends in exactly one call of `done`, on the main
// thread, unless it is aborted or the object that owns the handler is gone.
#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/handler.h"

namespace eng {

struct HttpPart {  // of a form
  std::string name, value;
  std::string fileName, type;  // for a part that is a file
};
struct HttpRequest {
  std::string url;
  std::string method = "GET";
  std::string body;
  std::vector<std::string> headers;  // "Name: value"
  std::vector<HttpPart> form;        // sent as multipart instead of the body
  std::string saveTo;                // a good reply goes to this file, which appears only when complete
  double timeout = 15;               // seconds, once its turn has come; 0: none, but a stalled transfer ends
  int64_t mostBytes = 256 << 20;     // a longer reply is an error
  double stall = 15;                 // seconds without a single byte, after which it counts as stalled
  double stallPart = 0;              // or with less than this part of the whole
};
struct HttpReply {
  int status = 0;  // 0: no answer came
  std::string body;
  std::string error;                                         // why there was no answer; empty otherwise
  bool isLate = false;                                       // it took too long or had stalled
  bool isUnsaved = false;                                    // it came, but could not be written to `saveTo`
  std::vector<std::pair<std::string, std::string>> headers;  // names in small letters
  bool ok() const { return status >= 200 && status < 300; }
  bool isRefused() const {  // the request is at fault, not the server; 408 and 429 ask for it again, later
    return status >= 400 && status < 500 && status != 408 && status != 429;
  }
};

struct Http {
  static uint64_t send(HttpRequest request, Handler<const HttpReply&> done, Handler<double> progress = {});
  static void abort(uint64_t request);  // its `done` never comes
  static int running();                 // requests whose `done` is still to come
  static void wait(double atMost);      // real seconds, until one more has ended; for a robot on virtual time
  static void shutdown();               // aborts all; called at the end of the app
};

}  // namespace eng
