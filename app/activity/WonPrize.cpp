/*
 * Books a won prize to the child's account and, as a separate step, opens the award panel for it.
 * PropCode singles out the tools, which Give handles first; heads and coins follow, and other
 * types give nothing. Neither Give nor Show calls the other, so the caller needs both.
 */
#include "app/activity/WonPrize.h"

#include "app/account/PropManager.h"
#include "app/activity/PageParts.h"
#include "app/core/AppConfig.h"
#include "app/data/DataMgr.h"

namespace app {

std::string WonPrize::PropCode() const {
  switch (type) {
    case AwardTypeEnum::protect: return AppConfig::propCode_dunpai;
    case AwardTypeEnum::strenghthen: return AppConfig::propCode_jiabei;
    case AwardTypeEnum::tips: return AppConfig::propCode_yaoshui;
    default: return {};
  }
}

void WonPrize::Give() const {
  if (const std::string tool = PropCode(); !tool.empty()) return QB::Prop->AddProp(ID::usrId, tool, count, {});
  switch (type) {
    case AwardTypeEnum::head:
      DataMgr::Instance()->GetHeadImageStore().push_back(code);
      return QB::Prop->AddProp(ID::usrId, code, 1, {});
    case AwardTypeEnum::coin:
      // Without a code the coins are added by count; with one, only the code is sent and count
      // plays no part.
      if (code.empty()) return QB::Account->AddUserCoins(ID::usrId, count, describe, {});
      return QB::Account->AddUserCoinOrIntegral(ID::usrId, code, describe, {});
    default: return;
  }
}

void WonPrize::Show() const {
  PanelMgr::Open(UIPanelType::Award, {AwardPanel::Param::Create({}, type, count, 0, code, false, describe)});
}

}  // namespace app
