// The library's server, with a limit for a whole request. Its own limits begin anew with every byte, so that a few
// hundred connections which drip could hold every thread.
#pragma once
#include <httplib.h>

namespace app::service {

class Listener : public httplib::Server {
 public:
  static inline double longestRequest = 30;  // seconds until all of it has arrived; a reply may take longer

 private:
  bool process_and_close_socket(socket_t socket) override;
};

}  // namespace app::service
