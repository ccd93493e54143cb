// A clock on the button that leads to a gift: it shows during the last days or hours before the gift expires.
#include "app/account/AuthManager.h"
#include "app/content/MapManager.h"
#include "app/core/DateTime.h"
#include "app/net/ID.h"
#include "engine/routine.h"
#include "engine/ui.h"

namespace app {

struct GiftCuntdown : Component {
  Ref<Node> clock;
  Ref<Text> cuntDownText;
  FIELDS(Component, clock, cuntDownText)

  void start() override {
    Tick();
    every(seconds(1), {this, &GiftCuntdown::Tick});
  }
  void Tick() {
    const bool isPro = QB::Auth->GetAuthInfo(ID::usrId).MaxOrderType() >= QEMBOVipType::Pro;
    int64_t left = LeftOf(QEMBOGiftType::Cash);
    if (left < 0 && !isPro) left = LeftOf(QEMBOGiftType::ProVip);
    clock->setActive(left >= 0);
    if (left < 0) return;
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", int(left / 3600), int(left / 60 % 60), int(left % 60));
    cuntDownText->text = text;
  }
  static int64_t LeftOf(QEMBOGiftType type) {  // below 0: there is nothing to remind of
    const QEMBOExchangeGift gift = QB::Map->GetCurQEMBOExchangeGift(type);
    DateTime expires;
    return gift.isShowCuntDown && DateTime::Parse(gift.ExpireTime, expires) ? expires.seconds - DateTime::Now().seconds
                                                                            : -1;
  }
};
COMPONENT(GiftCuntdown)

}  // namespace app
