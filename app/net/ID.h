// Who uses the app. The login fills it in.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {

struct ID {
  static inline std::string usrId;  // empty until it is known
  static inline std::string& userId = usrId;
  static inline std::string openId, deviceCode;
  static inline bool isAgreeProtocol = false;  // the agreement was accepted in this run
};

struct WebTool {
  static inline std::string Ip;  // the device's public address, as the login's reply told it

  // The public address as a page on the internet tells it, for builds that name one.
  static void GetIP(eng::Handler<const std::string&> complete);
  static inline std::string lookUpPage;

  // ---- for others: nothing in the app calls these ----
  // Empty when there is none.
  static std::string GetLocalIP();    // under which this device's own name is known
  static std::string GetLocalIpv4();  // in its network; of several the last
};

}  // namespace app
