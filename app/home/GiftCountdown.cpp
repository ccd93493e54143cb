/*
 * Drives countdown clocks that sit anywhere in a page. The page hands its news down with TellAll,
 * each clock then picks its gift and decides whether to count, and update rewrites the time left
 * until it falls below zero and the clock hides.
 */
#include "app/home/GiftCountdown.h"

#include "app/account/AuthManager.h"
#include "app/core/GameEntry.h"
#include "app/core/StringHelper.h"
#include "app/core/SysManager.h"
#include "engine/ui.h"

namespace app {

void IGiftCuntdown::TellAll(const Node& page, void (IGiftCuntdown::*news)()) {
  if (const Ref<AGiftCuntdown> clock = page.has<AGiftCuntdown>()) (clock.get()->*news)();
  for (const Node* child : page.children()) TellAll(*child, news);
}

void AGiftCuntdown::Count(const QEMBOExchangeGift& exchangeGift) {
  isPause = false;
  // A time that cannot be read counts as now, so the clock runs out about a second later instead
  // of going on with the time of an earlier gift.
  if (!DateTime::Parse(exchangeGift.ExpireTime, expireTime)) expireTime = DateTime::Now();
  SetActives(exchangeGift.isShowCuntDown);
}

void AGiftCuntdown::SetActives(bool flag) {
  isShowCuntDown = flag;
  node("Cuntdown").setActive(flag);
}

void AGiftCuntdown::update() {
  if (isPause || !isShowCuntDown) return;
  const int64_t left = expireTime.seconds - DateTime::Now().seconds;
  if (left < 0) return SetActives(false);
  setText(node("CuntdownText"), StringHelper::ClockText(int(left)));
}

struct GiftCuntdownOrderCtr : AGiftCuntdown {
  void ShowControl() override {
    if (!QB::Sys->IsIOS()) Count(QB::Map->GetCurQEMBOExchangeGift(QEMBOGiftType::Cash));
  }
};

struct GiftCuntdownOrderProCtr : AGiftCuntdown {
  void ShowControl() override {
    if (membership().MaxOrderType() >= QEMBOVipType::Pro) SetActives(false);
    else Count(QB::Map->GetCurQEMBOExchangeGift(QEMBOGiftType::ProVip));
  }
};

COMPONENT(GiftCuntdownOrderCtr)
COMPONENT(GiftCuntdownOrderProCtr)

}  // namespace app
