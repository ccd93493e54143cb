// Where the servers of this channel are. PathNetJsonMgr fills it in at start-up; before that all is empty.
#pragma once
#include <string>

#include "engine/files.h"

namespace app {

struct PathUtility {
  static inline std::string assetbundleServer, urlGamePrefix, unitImgPrefix, ablumUrlPrefix, accoutUrlPrefix,
      bossUrlPrefix, h5ApiUrl;
  static inline std::string AlbumUrl;    // only scripts set it
  static inline bool isEncrypt = false;  // requests carry an enciphered authorization record
  static const std::string& UnitImagePrefix() { return unitImgPrefix; }

  // Files of the app's own on this device.
  static std::string mPlayerDataJson() { return eng::Files::dataPath() + "/PlayerData.json"; }
  static std::string flowTemplatePath() { return eng::Files::dataPath() + "/flowTemplate.json"; }
  static std::string localBackgroudImgPath() { return eng::Files::dataPath() + "/loadingBgImg.png"; }
};

struct UrlConfig {
  static std::string SeasonShareUrl() { return PathUtility::unitImgPrefix + "activity/superBrain/home.html"; }
};

}  // namespace app
