// Who uses the app. The login fills it in.
#pragma once
#include <string>

namespace app {

struct ID {
  static inline std::string usrId;  // empty until it is known
  static inline std::string& userId = usrId;
  static inline std::string openId, deviceCode;
  static inline bool isAgreeProtocol = false;  // the agreement was accepted in this run
};

struct WebTool {
  static inline std::string Ip;  // the device's public address, as the login's reply told it
};

}  // namespace app
