// The local service: answers the app's requests and hands out its content files, on this machine alone.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/files.h"

namespace app::service {

struct Settings {
  int port = 0;                       // 0: any free one
  std::string address = "127.0.0.1";  // who may ask: nobody but this machine
  std::string data;                   // folder of what is kept; empty: all is forgotten at the end
  std::string content = eng::Files::shipped("build/content");  // ab/, img/, common/, album/, h5/, film/
  std::string columns = eng::Files::shipped("assets/columns");
};

// What can go wrong on the way, for tests and the robot.
enum class Fault {
  None,
  Slow,    // every reply comes 2 seconds late
  Broken,  // every reply breaks off in the middle
  Error,   // every reply is an error 500
  Full,    // as on a full disk: whatever would change something fails with the code 500
  Silent,  // no reply comes until the fault is over
};

class Server {
 public:
  explicit Server(Settings settings = {});  // throws when data or columns cannot be read
  ~Server();                                // stops

  void start();  // throws when the port is taken; after stop() it takes the same port again
  void stop();   // what the service keeps stays
  int port() const;
  std::string url() const;  // "http://127.0.0.1:8137/"

  void set(Fault fault);
  void shiftClock(int64_t seconds);  // the service's time runs ahead by so much

  // As by POST, without the network. `key` is its header "Idempotency-Key".
  std::string answer(const std::string& path, const std::string& body, const std::string& key = {});

 private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};

}  // namespace app::service
