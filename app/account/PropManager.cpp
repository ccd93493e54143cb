/*
 * Asks the server for what a user owns, turns the replies into the app's own types, and sends the
 * requests that give, sell and use goods. On the reading side rowsTo converts lists of rows and
 * prizes reads numbers out of a text; on the changing side changeOf fills the fields the requests
 * share. The manager keeps no goods itself: the login step at the end puts codes and counts into
 * the Player of DataMgr. A sale takes one of three ways, depending on whether our own service is
 * there and whether the good is bought for once.
 */
#include "app/account/PropManager.h"

#include "app/account/AccountManager.h"
#include "app/account/StartStep.h"
#include "app/core/AppConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "engine/lists.h"

namespace app {

APP_PART(PropManager)

// ---- what is owned ----

template <class Reply, class Row, class Make> static auto rowsTo(PropManager::List<Row> complete, Make make) {
  // Reply has to be named by the caller, while Row and Make follow from the arguments. The handler
  // holds copies of complete and make, as it may run after the asking method has returned.
  return [=](const Reply& reply) {
    std::vector<Row> rows;
    if (!reply.code)
      for (const auto& row : reply.data) rows.push_back(make(row));
    complete(rows);
  };
}

template <class Row>
static void ownedWith(const std::string& userId, const char* code, PropManager::List<Row> complete) {
  OwnedWithCodeRequest request;
  request.userId = userId;
  request.code = code;
  // Row::Create makes the rows, so any type used here needs such a function taking a row of this
  // reply.
  WebMgr::GetOwnedWithCode(request, rowsTo<OwnedWithCodeResponse>(complete, Row::Create));
}
void PropManager::GetOwnedHead(const std::string& userId, List<QEMBOHeadInfo> complete) {
  ownedWith(userId, "head", complete);
}
void PropManager::GetOwnedSkin(const std::string& userId, List<QEMBOSkinInfo> complete) {
  ownedWith(userId, "skin", complete);
}

static std::vector<int> distinctNumbers(const std::string& list) {
  std::vector<int> numbers;
  // The order of first appearance stays and repeats are dropped: "5,2,5" gives 5 and 2. A piece
  // that cannot be read as a number is passed over.
  for (const std::string& piece : StringHelper::Split(list, ','))
    if (int number = 0; readNumber(piece, number) && !isAmong(numbers, number)) numbers.push_back(number);
  return numbers;
}
static void prizes(const std::string& userId, std::string UF_AchievementResponseData::*kind,
                   PropManager::List<int> complete) {
  // One reply carries achievements, medals and gifts together; kind points to the member that the
  // caller wants.
  UF_AchievementRequest request;
  request.userId = userId;
  request.lessonLevel = AppConfig::lessonLevel;
  WebMgr::AchievementGet(request, [=](const UF_AchievementResponse& reply) {
    complete(distinctNumbers(reply.code ? "" : reply.data.*kind));
  });
}
void PropManager::GetOwnedAchieve(const std::string& userId, List<int> complete) {
  prizes(userId, &UF_AchievementResponseData::achieveId, complete);
}
void PropManager::GetOwnedMedal(const std::string& userId, List<int> complete) {
  prizes(userId, &UF_AchievementResponseData::medalId, complete);
}
void PropManager::GetOwnedGift(const std::string& userId, List<int> complete) {
  prizes(userId, &UF_AchievementResponseData::giftId, complete);
}

static QEMBOCupInfo cupOf(const UserPropData& row) {
  return {.propCode = row.propCode, .propName = row.propName, .imageUrl = row.imageUrl, .isHad = row.isHad};
}
void PropManager::GetOwnedCup(const std::string& userId, List<QEMBOCupInfo> complete) {
  UF_GetUserPropListReqest request;
  request.userId = userId;
  request.propType = "cup";
  WebMgr::GetUserPropList(request, rowsTo<UF_GetUserPropListResponse>(complete, cupOf));
}

static QEMBOPhotoFrameInfo frameOf(const UF_ListPhotoFrameData& row) {
  // The imageUrl of a frame is itself JSON with the paths img0 and img1, not an address.
  const Value images = jsonOf(row.imageUrl);
  const auto address = [&](const char* key) {
    // An absent path stays empty; with the prefix alone it would look like an address.
    return images[key].text().empty() ? "" : WebMgr::imageUrlPrefix + images[key].text();
  };
  // Filled by position, so this must follow the order of the fields in QEMBOPhotoFrameInfo: img0
  // is the picture for a frame not owned, img1 the normal one.
  return {row.propCode, row.propName, address("img0"), address("img1"), row.had, row.description};
}
void PropManager::GetPhotoFrameList(const std::string& userId, List<QEMBOPhotoFrameInfo> complete) {
  UF_ListPhotoFrameRequest request;
  request.userId = userId;
  PropWebMgr::GetPhotoFrameList(request, rowsTo<UF_ListPhotoFrameResponse>(complete, frameOf));
}

static QEMBOPropInfo toolsIn(const std::vector<UF_PropGetResponseData>& rows) {
  QEMBOPropInfo tools;
  for (const UF_PropGetResponseData& row : rows) {
    // A part of the code is enough to recognise a tool. Of two rows for the same tool the later
    // count replaces the earlier one; they are not added up.
    const auto is = [&](const char* part) { return row.propCode.find(part) != std::string::npos; };
    if (is("prop_tsys")) tools.tipCount = row.propCount;
    else if (is("prop_qbjbmfb")) tools.strengthCount = row.propCount;
    else if (is("prop_mkqbjp")) tools.protectCount = row.propCount;
  }
  return tools;
}
void PropManager::GetOwnedProp(const std::string& userId, Handler<const QEMBOPropInfo&> complete) {
  UF_PropGetRequest request;
  request.userId = userId;
  WebMgr::PropGet(
      request, [=](const UF_PropGetResponse& reply) { complete(reply.code ? QEMBOPropInfo() : toolsIn(reply.data)); });
}

// ---- what changes it ----

template <class Request> static Request changeOf(const std::string& userId) {
  // Works for any request with these three fields; order status and role are those at the moment
  // of the call.
  Request request;
  request.userId = userId;
  request.orderType = AppConfig::orderStatus;
  request.role = AppConfig::role;
  return request;
}

void PropManager::ProvideDefaultProp(const std::string& userId, Done complete) {
  auto request = changeOf<ProvidePropByTypeRequest>(userId);
  request.propType = "default";
  request.propNumber = 1;
  WebMgr::ProvidePropByType(request, [=](const ProvidePropByTypeResponse& reply) { complete(reply.outcome()); });
}

static UF_PropAddRequest grantOf(const std::string& userId, const std::string& code, int num) {
  auto request = changeOf<UF_PropAddRequest>(userId);
  request.propCode = code;
  request.propType = AppConfig::propTypeStore;
  request.propNumber = num;
  return request;
}
void PropManager::ProvideProp(const std::string& userId, const std::string& code, int num, Done complete) {
  WebMgr::PropAdd(grantOf(userId, code, num), [=](const PropAddResponse& reply) { complete(reply.outcome()); });
}

// Our own service takes the coins and gives the good in one step, so neither happens alone whenever the app is closed.
static constexpr Endpoint<UF_PropUseRequest, DataReply<int>> buyProp{Server::Api, "ssg/prop/buy-prop"};
void PropManager::BuyProp(const std::string& userId, const Offer& offer, Done complete) {
  // Without our own service, a good bought for once is given first and charged afterwards;
  // anything else is charged first while the good is held back.
  if (!OwnService::IsHere())
    return offer.isForOnce ? GiveAndCharge(userId, offer, complete) : ChargeAndGive(userId, offer, complete);
  auto request = changeOf<UF_PropUseRequest>(userId);
  request.propCode = offer.code;
  buyProp(request, [=](const DataReply<int>& reply) {
    // The number in the reply goes through TakeCoins into the event, before complete is called. A
    // refusal leaves the coins alone and fires nothing.
    if (!reply.code) QB::Event->Fire(CoinUpdateGameEventArgs(QB::Account->TakeCoins(reply.data)));
    complete(reply.outcome());
  });
}
void PropManager::GiveAndCharge(const std::string& userId, const Offer& offer, Done complete) {
  ProvideProp(userId, offer.code, 1, [=](Outcome isGiven) {
    // The coins are owed only once the good was given, so a refused one costs nothing. The buyer's
    // callback does not wait for the charge.
    if (isGiven) QB::Account->OweUserCoins(userId, offer.coins);
    complete(isGiven);
  });
}
void PropManager::ChargeAndGive(const std::string& userId, const Offer& offer, Done complete) {
  // The good is held before the coins are asked for, and Follow then passes it the outcome of the
  // payment. What complete hears is that payment, not the delivery.
  const Outbox::Held good = Outbox::Hold(WebMgr::PropAdd, grantOf(userId, offer.code, 1));
  QB::Account->UseUserCoins(userId, offer.coins, [=](Outcome isPaid) {
    Outbox::Instance()->Follow(good, isPaid);
    complete(isPaid);
  });
}
void PropManager::AddProp(const std::string& userId, const std::string& propCode, int addNum, Done complete) {
  // Goes through the Outbox, where ProvideProp sends the same request directly.
  Outbox::Send(WebMgr::PropAdd, grantOf(userId, propCode, addNum),
               [=](const PropAddResponse& reply) { complete(reply.outcome()); });
}

void PropManager::UseProp(const std::string& userId, const std::string& propCode, Done complete) {
  auto request = changeOf<UF_PropUseRequest>(userId);
  request.propCode = propCode;
  WebMgr::PropUse(request, [=](const UF_PropUseResponse& reply) { complete(reply.outcome()); });
}

// ---- after a login ----

template <class Row> static void addCodes(std::vector<std::string>& store, const std::vector<Row>& owned) {
  // Codes are only ever added here: an empty list, as after a refusal, leaves the store as it was,
  // and fetching the same goods twice makes no duplicates.
  for (const Row& row : owned)
    if (!isAmong(store, row.propCode)) store.push_back(row.propCode);
}
static void keepHeads(const std::vector<QEMBOHeadInfo>& heads) {
  addCodes(DataMgr::Instance()->Player.headStore, heads);
}
static void keepSkins(const std::vector<QEMBOSkinInfo>& skins) {
  addCodes(DataMgr::Instance()->Player.skinStore, skins);
}
static void keepTools(const QEMBOPropInfo& tools) {
  Info& player = DataMgr::Instance()->Player;
  // The counts replace the old ones, so repeating the step does not raise them.
  player.toolTips = tools.tipCount;
  player.toolStrengthen = tools.strengthCount;
  player.toolProtect = tools.protectCount;
}

static void keepHeadsOrProvide(const std::vector<QEMBOHeadInfo>& heads) {
  keepHeads(heads);
  // Stops only for a user with heads and a loginCount of 2 or more. At a count of 1 the default
  // goods are asked for even if heads came back, and with no heads at any count.
  if (!heads.empty() && QB::Account->GetUserInfo().loginCount > 1) return;
  // The heads are fetched again whether or not the goods were provided. This second answer goes to
  // keepHeads, not back to this function, so an empty list cannot start an endless round.
  QB::Prop->ProvideDefaultProp(ID::usrId, [](bool) { QB::Prop->GetOwnedHead(ID::usrId, keepHeads); });
}

static const StartStep ownedProps("props", StartStep::Login, [](Handler<> done) {
  // The three requests do not wait for one another, and the step ends before they are answered;
  // whoever reads the Player right after the login may still find the former stores and counts.
  QB::Prop->GetOwnedHead(ID::usrId, keepHeadsOrProvide);
  QB::Prop->GetOwnedSkin(ID::usrId, keepSkins);
  QB::Prop->GetOwnedProp(ID::usrId, keepTools);
  done();  // the map needs none of it
});

}  // namespace app
