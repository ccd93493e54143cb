/*
 * Carries a press on something for sale to its end: courses and memberships for points, props for
 * coins, gifts and products to their pages. A path checks first, then pays through PointsPurchase
 * or the prop service, and tells the child in a window when it fails. Before a course is paid for,
 * ShopManager notes the payment; the note goes once the outcome is known, so one left in doubt can
 * be settled at a later start.
 */
#include "app/shop/Purchases.h"

#include "app/account/AccountManager.h"
#include "app/account/IntegralData.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PropManager.h"
#include "app/account/RewardOnce.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/gameshell/GameMgr.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/share/SharePopups.h"
#include "app/shop/GiftDetailsPanel.h"
#include "app/shop/ShopPopups.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "service/ReplyCode.h"

namespace app {

static void tell(const std::string& message) {
  UIManager::Instance()->PushPanelAsync(UIPanelType::PopWindow, false, {message});
}

// The name is lowered first, so PK, Pk and pk are found alike, anywhere in it.
bool namesBattle(const std::string& name) { return StringHelper::Contains(StringHelper::Lower(name), "pk"); }
void openBattle(int stake) { GameContentCotroller::OpenPK({PKHomePanel::Param::Create(stake)}); }
std::string shortName(const std::string& name) { return StringHelper::Without(name, "启明小行者"); }

// ---- courses ----

constexpr const char *gamePrefix = "QB1009900", *npcUnitPrefix = "QB_npcUnit", *unitPrefix = "QB_mobileUnit";

bool Course::CheckGameCode(const std::string& code) { return StringHelper::Contains(code, gamePrefix); }
bool Course::CheckUnitCode(const std::string& code) {
  return StringHelper::Contains(code, npcUnitPrefix) || StringHelper::Contains(code, unitPrefix);
}

// A code of neither kind costs `otherwise`, whatever the settings say. A game and a unit each read
// a setting of their own, so one zone can price them differently.
int Course::PriceOf(const std::string& code, const std::string& settings, int otherwise) {
  if (CheckGameCode(code)) return shopSettingOf(settings, "gameIntegral", otherwise);
  return CheckUnitCode(code) ? shopSettingOf(settings, "unitIntegral", otherwise) : otherwise;
}

// Takes the known parts out and reads what remains: QB_mobileUnit12_column leaves 12, and
// QB100990037 leaves 37. If anything but a number remains, the result is 0.
static int numberIn(std::string code) {  // a game's grade or a unit's number; 0: it has none
  for (const char* part : {gamePrefix, npcUnitPrefix, unitPrefix, "_column"}) code = StringHelper::Without(code, part);
  return numberOr(code, 0);
}

bool Course::IsOffered() const {
  const int number = numberIn(code);
  // Stops a code without a number before GradeTool is asked about it.
  if (number < 1) return false;
  const int unit = GradeTool::ToUnitByGrade(number);
  if (CheckGameCode(code))
    return QB::Stage->UnitIsOpen(unit) && Curriculum::HasGame(unit, GradeTool::ToLevelByGrade(number));
  // For a unit the number is the unit itself; only a game's number is a grade, which has to be
  // turned into unit and level first.
  return CheckUnitCode(code) && QB::Stage->UnitIsOpen(number);
}
void Course::TellNotOffered() { tell("游戏尚未上线, 敬请期待"); }

// Nothing is checked here, and a code that is not a game's is opened as a unit. IsOffered has to
// be asked first.
void Course::Open() const {
  const int number = numberIn(code);
  if (CheckGameCode(code))
    GameContentCotroller::OpenGame(GradeTool::ToUnitByGrade(number), GradeTool::ToLevelByGrade(number), true);
  else GameContentCotroller::OpenUnit(number, true);
}

// The week is looked at before the day, so a child who has used up both hears about the week.
// Reaching the maximum already refuses: with 3 of 3 used there is no fourth.
static bool isWithinLimits(const QEMBOShopLessonData& counters) {
  if (counters.unlockCount >= counters.unlockMaxCount) {
    tell("本周免费数已经达到上限，下周一再来吧");
    return false;
  }
  if (counters.dayCount >= counters.unlimitDayCount) {
    Log::Debug("今天免费数已经达到上限");
    UIManager::Instance()->PushPanelAsync(UIPanelType::PopIntegralShopUseupDayCount, false,
                                          {PopIntegralShopUseupDayCountPanel::ToDoData()});
    return false;
  }
  return true;
}

// The order is limits, note, payment, record. `complete` comes on each of these ways, but after a
// payment it comes through `record`, which therefore has to call the handler it is given.
void Course::Unlock(const QEMBOShopLessonData& counters, Handler<Handler<bool>> record, Handler<bool> complete) const {
  if (!isWithinLimits(counters)) return complete(false);
  const Handler<bool> recorded = [=](bool isKept) {
    Log::Debug(isKept ? "解锁成功" : "解锁失败");
    // The points are already gone here, so the child is sent to the support and not told to try
    // again.
    if (!isKept) PopWindowPanel::Regret("解锁失败，请联系客服");
    complete(isKept);
  };
  const std::string description = "积分购买游戏" + name;
  // Must come before the payment: if the app is closed in between, the note is what leads the next
  // start to look for it in the log. The log is searched by description, so the note and the
  // payment have to share the same text.
  QB::Shop->NotePayment(code, description, price);
  PointsPurchase::Instance()->Buy({price, description}, [=, code = code](PointsPurchase::Outcome outcome) {
    // A refusal after a request that got no answer proves nothing, as the points may have been
    // taken all the same. It does not count as a refusal here, and the note stays.
    const bool isRefused = outcome == PointsPurchase::Refused && !(Outcome::latest == Outcome::Unanswered);
    if (outcome == PointsPurchase::Paid || isRefused)
      ShopManager::ForgetPayment(code);  // else the next start finds out
    if (outcome == PointsPurchase::Paid) return record(recorded);
    if (outcome == PointsPurchase::Refused) PointsPurchase::TellRefusal();
    complete(false);
  });
}

// ---- membership for points ----

static void tellExchange(int replyCode, const std::string& itemName, int price) {
  if (replyCode == ReplyCode::tooFewPoints) {
    UIManager::Instance()->PushPanelAsync(UIPanelType::PopIntegralShopShare, false,
                                          {PopIntegralShopSharePanel::ToDoData()});
  } else if (replyCode == ReplyCode::giftOutOfStock) {
    tell("VIP库存不足");
  } else if (replyCode != ReplyCode::ok) {
    tell("VIP兑换失败，请联系客服");
  } else {
    const PopUnlockedSuccessPanel::ToDoData success{"恭喜您购买" + itemName + "成功！", price, 2};
    // The child is congratulated after Authen has answered, and whatever it answered, since the
    // exchange itself has succeeded.
    OrderDataMgr::Instance()->Authen([=](bool) {
      UIManager::Instance()->PushPnl(UIPanelType::PopUnlockedSuccess, UIPanelType::PopIntegralShopCostIntegral, true,
                                     {success});
    });
  }
}

// The server takes the points and adds the days in one step. One question buys once: the window can be pressed again
// while an answer is awaited, after the network was away.
void exchangeForMembership(const std::string& code, const std::string& name, int price) {
  const std::string itemName = shortName(name);
  const PointsPurchase::Offer offer{.price = price,
                                    .description = "积分购买" + itemName,
                                    .question = "是否确定积分购买" + itemName + "？",
                                    .questionLog = "QB_VIPexchange_column",
                                    .isSpent = false};
  // Shared, because the handlers hold copies of what they capture: the reply has to clear the same
  // flag that the press has set.
  const auto isSent = std::make_shared<bool>(false);
  PointsPurchase::Instance()->Buy(offer, [=](PointsPurchase::Outcome outcome) {
    if (outcome == PointsPurchase::Refused) PointsPurchase::TellRefusal();
    // std::exchange sets the flag and returns its former value, so a second Paid while a request
    // is open sends nothing. The reply then decides: after ok the flag stays set and this window
    // buys no more, after a failure it is cleared and another press can try.
    if (outcome != PointsPurchase::Paid || std::exchange(*isSent, true)) return;
    const UseGiftRequest request{{}, GlobalConfig::Instance()->appCode(), "QB_pointsStore_column", ID::usrId, code};
    WebMgr::UseGift(request, [=](const UseGiftResponse& reply) {
      *isSent = reply.code == ReplyCode::ok;
      tellExchange(reply.code, itemName, offer.price);
    });
  });
}

// ---- gifts and products ----

static void askGift(const std::string& code, Handler<const Goods&> complete) {
  DetailsGiftRequest request;
  request.giftCode = code;
  // Silence and refusal are kept apart. A reply with an error code leaves the price empty, which
  // Press reads as sold out, while `isUnanswered` makes it ask the child to try again.
  WebMgr::GetGiftDetails(request, [=](const ResponseGift& reply) {
    Goods gift{.isGift = true, .isUnanswered = reply.outcome() == Outcome::Unanswered, .giftData = reply.data};
    if (!reply.code) gift.price = reply.data.integral;
    complete(gift);
  });
}

static void askProduct(const std::string& code, Handler<const Goods&> complete) {
  GetProductByCodeRequest request;
  request.code = code;
  WebMgr::GetProduct(request, [=](const GetProductByCodeResponse& reply) {
    Goods goods{.isUnanswered = reply.outcome() == Outcome::Unanswered, .product = reply.data};
    // The price is that of the first SKU. Without any SKU it stays empty, and Press relies on that
    // before it looks at the stock.
    if (!reply.code && !reply.data.skuList.empty()) goods.price = reply.data.skuList.front().realPrice;
    complete(goods);
  });
}

// For any other type the answer is empty and comes before Ask returns, so a caller must have
// everything ready before the call.
void Goods::Ask(const std::string& type, const std::string& code, Handler<const Goods&> complete) {
  if (type == "gift") askGift(code, complete);
  else if (type == "product") askProduct(code, complete);
  else complete({});
}

void Goods::Press(const std::string& type, const std::string& code, const std::string& name,
                  Handler<const GiftData&> exchange, Handler<> complete) {
  // Remembers the panel of the press, so that a late answer opens nothing over another one.
  // `complete` is called even then and must bear that the panel has gone.
  const Ref<BasePanel> shop = UIManager::Instance()->Current();
  Ask(type, code, [=](const Goods& found) {
    complete();
    if (!shop) return;  // the child has left meanwhile
    if (found.isUnanswered) return PopWindowPanel::Regret("现在查不到，请再试一次");
    // The price has to be tested first: for a product it is there only if skuList has an entry, so
    // front() is not reached on an empty list. The test asks whether there is a price, so one of 0
    // still counts.
    const bool isInStock = found.price && (found.isGift || found.product.skuList.front().remainQuantity > 0);
    if (!isInStock) PanelMgr::OpenPopUp((found.isGift ? "礼品" : "商品") + name + "已经售罄，敬请期待");
    else if (found.isGift && exchange) exchange(found.giftData);
    else PanelMgr::Open(UIPanelType::GiftDetails, {GiftDetailsPanel::ToDoData{code}});
  });
}

// ---- props ----

static void tellAloud(const char* message, const char* clip) {
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {message, clip});
}

// A tool matches none of these kinds, so buying a potion changes nothing that the child wears.
static void putOn(const QEMBOShopPropInfo& prop) {
  if (prop.Is("skin")) QB::Account->UpdateUserSkin(ID::usrId, prop.id, {});
  else if (prop.Is("head")) QB::Account->UpdateUserHead(ID::usrId, prop.id, {});
  else if (prop.Is("photoframe")) QB::Account->UpdateUserPhotoFrame(ID::usrId, prop.id, {});
}

static void pay(const QEMBOShopPropInfo& prop, Handler<bool> complete) {
  SoundMgr::Instance()->PlayClip("EffectShopBuy");
  // The last value says that the good can be owned only once.
  const PropManager::Offer offer{prop.id, prop.price, !prop.repeated};
  QB::Prop->BuyProp(ID::usrId, offer, [=](Outcome outcome) {
    if (!outcome) PopWindowPanel::Regret(outcome.Words("没有买到，金币还在，请再试一次"));
    else if (prop.Is("skin")) DataMgr::Instance()->GetSkinStore().push_back(prop.id);
    else if (prop.Is("head")) DataMgr::Instance()->GetHeadImageStore().push_back(prop.id);
    // Comes after the good has joined its list of owned ones, so what is put on is already known
    // as owned.
    if (outcome) putOn(prop);
    complete(outcome);
  });
}

// What is sold out is refused without asking the server. Otherwise the purse is fetched anew,
// because the app's own number may be out of date. `complete` comes once on every way, and a purse
// that equals the price is enough.
void BuyProp(const QEMBOShopPropInfo& prop, Handler<bool> complete) {
  if (prop.IsSoldOut()) {
    tellAloud("您已经购买，不能重复购买哦！", "SoundGoodBuy");
    return complete(false);
  }
  QB::Account->GetUserInfo(ID::usrId, [=](const QEMBOUserInfo& user) {
    // An empty user id means that the purse could not be read; the child is then asked to try
    // again and is not told that coins are missing.
    const bool isKnown = !user.userId.empty();
    // Fired before the decision, so listeners get the fresh number even when the purchase is
    // refused.
    if (isKnown) QB::Event->Fire(CoinUpdateGameEventArgs(user.coinsNum));
    if (isKnown && user.coinsNum >= prop.price) return pay(prop, complete);
    if (isKnown) {
      Log::Debug("金币不足！！！");
      tellAloud("金币不足，快去完成任务，获取更多金币奖励吧!", "SoundNoCoin");
    } else {
      PopWindowPanel::Regret("获取金币失败,请重试");
    }
    complete(false);
  });
}

// ---- the welcome ----

void offerWelcomePoints(Handler<int> given) {
  // The key begins with the user's id, so several children on one device each have their own.
  const RewardOnce welcome{.strategy = "gMlYSo8s", .description = welcomeWords, .key = ID::usrId + "hw_WelfarePoint"};
  welcome.Give([given](bool isGranted) {
    // Read inside the answer, since before it the balance would lack the new points. Nothing is
    // reported while the balance is 0.
    const int balance = QB::Account->GetUserInfo().integeNum;
    if (isGranted && balance > 0) given(balance);
  });
}

}  // namespace app
