// What is offered beside the course: a menu of columns, each a list of packages, each package a list of videos.
// PageManager fetches them.
#pragma once
#include "app/core/DateTime.h"
#include "app/data/ConfigManager.h"

namespace app {

struct QEMBOPageExtraMenu {
  std::string name, normalImage, selectedImage;
  std::string code, subType;  // "QB_Extra_Cartoon", "cartoon"
};

struct AbilityWeights {  // what a package trains, each from 0 to 10
  double reason = 0, perceptual = 0, acharacter = 0, feeling = 0, habit = 0, move = 0;
  void ReadWeights(const Value& members);
};

enum class ShowFlagType { Unknown = -1, Select, Hot };
std::string Description(ShowFlagType flag);  // "select", "hot"; empty for any other

struct QEMBOExtraPkgItem : AbilityWeights {
  std::string subType, name, image, pkgCode, description;
  std::vector<std::string> reviewImages;  // the first is the cover in lists
  bool isFree = false;
  std::vector<UF_ContentTagData> tags;
  ShowFlagType flagType = ShowFlagType::Unknown;
  DateTime liveTime;     // long ago when it is not told
  int liveDuration = 0;  // minutes
  std::string length;    // as parents read it before they pay: "共3集，约1分钟"; may be empty
  std::vector<std::string> abilities;

  static constexpr const char* live = "live";  // the subtype of live classes
  int CompareTo(const QEMBOExtraPkgItem& other) const { return other.subType.compare(subType); }
};

struct QEMBOExtraPkgDetail : AbilityWeights {
  std::string name, image, image0, image1, image2, image3, code, desc;
  QEMBOPkgFreeType freeType = QEMBOPkgFreeType::None;  // for contents without a rule of their own
  int freeCount = 0, freeDuration = 0;
  std::vector<UF_ContentTagData> tags;
  std::vector<std::string> reviewImages;
  std::vector<QEMBOExtraLessonDetail> contentList;

  void Clear();  // image0 to image3 and the free rule stay
};

struct QEMBOLiveStatus : Record {
  std::string pkgCode;
  bool isStudy = false;
  FIELDS(Record, pkgCode, isStudy)
};

struct QEMBOVideoProgressInfo : Record {
  std::string pkgCode, contentCode;
  int seconds = 0;
  FIELDS(Record, pkgCode, contentCode, seconds)
};

}  // namespace app
