// A day is signed once and brings its reward once. Our own service gives the reward with the signature. Any other is
// asked for it by a request of its own; so that no day is signed and unpaid when the app closes between the two, the
// reward is noted before, and follows as soon as the service's record shows the signature.
#pragma once
#include "app/net/WebMgr.h"
#include "app/net/records/SignIns.h"

namespace app {

struct SignIn {
  struct Board {
    const char *record, *sign;  // paths: what is signed, and to sign today
    const char* description;    // of the reward, for the log of coins
  };
  static constexpr Board days{WebMgr::SignRecoreGet.path, WebMgr::SignInSet.path, "签到奖励"};
  static constexpr Board week{WebMgr::SignShareRecoreGet.path, WebMgr::SignInShareSet.path, "分享打卡"};

  // The request names the reward: a strategy or a prop.
  static void Today(const Board& board, const UF_SignInRequest& request, Handler<Outcome> complete);
};

}  // namespace app
