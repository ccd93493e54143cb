// Phones open codes of a service that the network reaches; the tests' own listens on this machine alone.
#pragma once
#include <utility>

#include "app/share/Sharing.h"

namespace app {

struct PhonesReachService {
  bool (*const usual)() = std::exchange(Sharing::phonesReachService, [] { return true; });
  ~PhonesReachService() { Sharing::phonesReachService = usual; }
};

}  // namespace app
