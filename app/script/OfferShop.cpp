// The shop's lists, and the record of the courses that points have unlocked.
#include "app/script/Offer.h"
#include "app/shop/ShopManager.h"

namespace app {

ANNOUNCE(shop) {
  OFFER(ShopManager, Initialize, GetShopMenuList, GetPropList, GetVipList, GetToyList, GetLessonList, GetBannerList,
        BuyLesson, BuyProp, BuyVip, BuyToy, GetHistoryIntegralLog, SetIntegralLogRead);
  OFFER_RECORDS(QEMBOShopMenuInfo, QEMBOShopBannerInfo, QEMBOShopLessonData, QEMBOShopLessonInfo, QEMBOShopPropInfo,
                QEMBOShopToyInfo, QEMBOShopVipInfo)
}

}  // namespace app
