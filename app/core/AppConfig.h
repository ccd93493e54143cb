// Request defaults, codes of content columns, and local paths.
#pragma once
#include <string>

#include "engine/files.h"

namespace app {

struct AppConfig {
  static inline std::string appVersion = "hd", apkVersion = "1.0.0", epgVersion = "1.0.0", carrier = "ott",
                            city = "000000", headImg = "QB_prop_head1", skin = "default", orderStatus = "free",
                            orderIndex = "ordered", role = "guest", lessonLevel = "low",
                            taskTypeSearch = "Study,PK,Date,Praise", entry = "portal", propTypeStore = "store";
  static inline std::string h5OrderPageUrlCode = "QB_order_first_column", signPageDetailsCode = "QB_Signin_column",
                            activityPageCode = "QB_lucky_draw", freeTurntableCode = "V8qRZCpG",
                            orderTurntableCode = "x7Xy1AjF", propCode_yaoshui = "QB_prop_tsys",
                            propCode_jiabei = "QBprop_qbjbmfb", propCode_dunpai = "QB_prop_mkqbjp",
                            AwardPageDetailsCode = "QB_awardBG_column";
  static inline bool reachInternet = false;

  static std::string platform();           // "ios" or "android"
  static std::string channelConfigData();  // code of the channel's control column
};

struct PathConfig {
  static std::string ShareWebIconPath();
  static std::string LocalImagePath();  // remote pictures; ends with a slash

  // What ships with the app, by name: "Config/PathNetJson.json". False: there is none.
  static inline std::string builtin = eng::Files::shipped("build/content/builtin");
  static bool ReadBuiltin(const std::string& name, std::string& to);
};

}  // namespace app
