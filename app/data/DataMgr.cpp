#include "app/data/DataMgr.h"

#include "app/core/AppPart.h"
#include "app/core/SoundMgr.h"

namespace app {

APP_PART(DataMgr)

static const bool told = [] {
  SoundMgr::isPk = [] { return DataMgr::Instance() && DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::Pk; };
  return true;
}();

}  // namespace app
