#include "app/activity/WonPrize.h"

#include "app/account/PropManager.h"
#include "app/activity/PageParts.h"
#include "app/core/AppConfig.h"
#include "app/data/DataMgr.h"

namespace app {

void WonPrize::Give() const {
  const auto addProp = [&](const std::string& propCode) { QB::Prop->AddProp(ID::usrId, propCode, count, {}); };
  switch (type) {
    case AwardTypeEnum::protect: return addProp(AppConfig::propCode_dunpai);
    case AwardTypeEnum::strenghthen: return addProp(AppConfig::propCode_jiabei);
    case AwardTypeEnum::tips: return addProp(AppConfig::propCode_yaoshui);
    case AwardTypeEnum::head: return DataMgr::Instance()->AddHeadImgItem(code);
    case AwardTypeEnum::coin:
      if (code.empty()) return QB::Account->AddUserCoins(ID::usrId, count, describe, {});
      return QB::Account->AddUserCoinOrIntegral(ID::usrId, code, describe, {});
    default: return;
  }
}

void WonPrize::Show() const {
  PanelMgr::Open(UIPanelType::Award, {AwardPanel::Param::Create({}, type, count, 0, code, false, describe)});
}

}  // namespace app
