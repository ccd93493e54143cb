// One text of the user's in the server's cache. What is written goes through the Outbox, and counts from then on.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct UserCache {
  static constexpr int oneDay = 86400;  // seconds
  using Answer = Handler<bool /*it was read*/, const std::string&>;
  static void Read(const std::string& key, Answer complete);
  static void ReadQuietly(const std::string& key, Answer complete);  // no panel asks to try again
  static void Write(const std::string& key, const std::string& value, int duration, Handler<bool> complete = {});
};

}  // namespace app
