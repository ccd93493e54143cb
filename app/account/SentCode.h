#pragma once

namespace app {

struct SentCode {                          // by telephone, the last one
  static inline bool isElsewhere = false;  // in a file of the service, which runs on another machine
};

}  // namespace app
