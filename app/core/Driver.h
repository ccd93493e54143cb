// The whole app, started beside a service and played from outside: what the test of a page asks of the robot.
// The robot stands above all rooms and sets `Make`; the lines that it plays are listed in its header, Robot.h.
#pragma once
#include <iosfwd>
#include <memory>

#include "engine/player.h"

namespace app::service {
class Server;
}

namespace app {
using namespace eng;

class Driver {
 public:
  static inline std::unique_ptr<Driver> (*Make)(service::Server& service) = nullptr;

  virtual ~Driver() = default;
  virtual bool play(std::istream& lines, const std::string& name) = 0;  // false: a line failed, and was told on stderr
  virtual bool line(const std::string& text) = 0;  // one of them; false, too, when anything went wrong meanwhile
  virtual const std::string& why() const = 0;      // it failed
  virtual World& world() = 0;
  virtual Player& player() = 0;
  virtual void start(bool asChild = true) = 0;  // from the beginning, as after a restart; or with an empty screen
  virtual bool signIn() = 0;                    // from the beginning to an empty screen, with the guest signed in
};

}  // namespace app
