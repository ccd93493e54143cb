#pragma once

namespace app {

struct Consent {
  static inline bool isTakenBack = false;  // the account was closed, and no parent has agreed since: no use is told
};

}  // namespace app
