/*
 * Asks the tower's service where the child stands, pays for plays, reports their ends, and turns
 * the replies into records for the pages. Challenge fills in the common part of a request. Reading
 * the state, starting a play and repeating a floor first go through AfterReport, which delivers
 * wins that still wait in the Outbox. Replies about the child's floor pass through take into
 * config, and later calls read the floor and costs from there, so GetDayDayUpGameConfig has to
 * come before a start. A name per user and floor, kept in Preferences, ties a payment to its play
 * until PlayWasHad removes it.
 */
#include "app/tower/DayDayUpManager.h"

#include <algorithm>

#include "app/activity/PageParts.h"
#include "app/activity/UnifiedDataDecodeHelper.h"
#include "app/baselib/Digest.h"
#include "app/core/AppPart.h"
#include "app/core/Log.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"

namespace app {

APP_PART(DayDayUpManager)

int DayDayUpScoreInfo::Unit() const { return GradeTool::ToUnitByGrade(GradeTool::ToGameGrade(contentCode)); }
int DayDayUpScoreInfo::Level() const { return GradeTool::ToLevelByGrade(GradeTool::ToGameGrade(contentCode)); }

// What every request about the challenge carries. Nothing of one user is kept for the next.
template <class Request> Request DayDayUpManager::Challenge() {
  // The exchange stores the present user and yields the former one. This has to run before a
  // caller reads config: after a change of user, config.progress is 0 again instead of the other
  // child's floor. For a user who is not a member the last order type stays, which is "free" after
  // a change.
  if (std::exchange(userId, ID::usrId) != ID::usrId) {
    orderTypeStr = "free";
    config = {};
  }
  if (userIsMember()) orderTypeStr = membership().OrderType();
  Request request;
  request.taskCode = "QB_DayDayUp_column";
  request.orderType = orderTypeStr;
  return request;
}

// Both queues count, wins of the child's next floor and wins of repeated floors. Lost plays are
// sent directly and are not seen here.
bool DayDayUpManager::HasReported() {
  return Outbox::Waiting(DayDayUpWebMgr::GetDayDayUpEnd).empty() &&
         Outbox::Waiting(DayDayUpWebMgr::DayDayUpEndFloorRestart).empty();
}
// Without it the service would name the old floor, and take the end of the last play for that of the next.
void DayDayUpManager::AfterReport(Handler<bool> then) {
  // With nothing waiting, the handler runs before this returns. After a flush the queues are
  // looked at again, because the end of a flush does not mean that the service took everything.
  if (HasReported()) then(true);
  else Outbox::Instance()->Flush([then] { then(HasReported()); });
}

// ---- a play has a name ----

// It keeps it until the child has had it. When the app closes before that, it begins anew by the same name, and our own
// service takes nothing for it. Other services do not know the name: there a play gets one when it is paid, and is not
// asked for again.
static std::string noteOf(int floor) { return ID::usrId + "TowerPlay" + std::to_string(floor); }
// The first call for a floor creates and stores a name, and later calls return the same one, even
// after a restart of the app. User "u1" on floor 7 has the note "u1TowerPlay7".
static std::string playOn(int floor) {
  std::string name = Preferences::text(noteOf(floor));
  if (name.empty()) Preferences::set(noteOf(floor), name = UUID::Create());
  return name;
}
// An empty name goes to services that do not know the field, and no note is stored for them before
// they are paid.
static std::string nameToSend(int floor) { return OwnService::IsHere() ? playOn(floor) : ""; }
// After this the next playOn for the floor makes a new name, and with it a new play to be paid.
void DayDayUpManager::PlayWasHad(int floor) { Preferences::remove(noteOf(floor)); }

// ---- where the child stands ----

static void ParseConfigExtra(const std::string& extra, DayDayUpConfig& to) {
  using C = DayDayUpConfig;
  static const std::pair<const char*, int C::*> members[] = {{"free_amount", &C::freeDayCount},
                                                             {"free_max_amount", &C::freeMaxCount},
                                                             {"start_cost_gold", &C::startCostGold},
                                                             {"restart_cost_gold", &C::reStartCostGold},
                                                             {"time_limit", &C::timeLimit}};
  const UnifiedExtraMap given = UnifiedDataDecodeHelper::GetExtraMap(extra);
  // A key that is missing leaves the field as it was, so a reply may carry only some of the costs.
  // A value that is no number becomes 0.
  for (const auto& [key, field] : members)
    if (given.ContainsKey(key)) to.*field = numberOr(given.Get(key), 0);
}

// Used for the child's own state and for a separate replay record alike, which is why the target
// is a parameter and not the member config.
static void take(const DayDayUpEndRestartData& state, DayDayUpConfig& to) {
  to.targetPass = state.targetPass;
  to.targetProgress = state.targetProgress;
  to.progress = state.progress;
  to.difficultyRank = state.difficultyRank;
  to.gameCode = state.contentCode;
  // Our own service tells which play is paid. Elsewhere the note on this device stands in for that
  // answer, as it is written there only after a payment.
  to.paidPlay = OwnService::IsHere() ? state.play : Preferences::text(noteOf(state.progress));
  ParseConfigExtra(state.extra, to);
  // Above the top floor there is no next game to look up, so the game's fields keep their former
  // values.
  if (to.targetPass) return;
  const int grade = GradeTool::ToGameGrade(to.gameCode);
  to.unit = GradeTool::ToUnitByGrade(grade);
  to.level = GradeTool::ToLevelByGrade(grade);
  to.gameTarget = PrimaryGameDetailJsonMgr::Instance()->GetTrainGoal(to.unit, to.level);
  to.name = ReviewUnitJsonMgr::Instance()->GetLevelName(to.unit, to.level);
  // Unit 3, level 2 gives "reviewlv3_2".
  to.gameABImg = "reviewlv" + std::to_string(to.unit) + "_" + std::to_string(to.level);
}

// The handler gets config in each case. When the wins could not be delivered or the service
// refuses, it is the last known state, so a caller that needs the new floor must ask HasReported
// as well. If nothing was ever fetched, progress is 0.
void DayDayUpManager::GetDayDayUpGameConfig(Handler<const DayDayUpConfig&> complete) {
  const auto answer = [=, this](const DayDayUpConfigResponse& reply) {
    if (!reply.code) {
      take(reply.data, config);
      config.userGoldCount = QB::Account->GetUserInfo().coinsNum;
    }
    complete(config);
  };
  AfterReport(whileAlive(this, [=, this](bool isKnown) {
    if (!isKnown) return complete(config);
    DayDayUpWebMgr::GetDayDayUpConfig(Challenge<DayDayUpConfigRequest>(), whileAlive(this, answer));
  }));
}

void DayDayUpManager::GetDayDayUpPassGameScore(Handler<const std::vector<DayDayUpScoreInfo>&> complete) {
  // The handler uses no member of the manager, so it needs no whileAlive. A score that is no
  // number counts as 0, which still earns one star.
  const auto answer = [=](const DayDayUpGameScoreResponse& reply) {
    std::vector<DayDayUpScoreInfo> floors;
    for (const DayDayUpGameScoreData& row : reply.data)
      floors.push_back({row.contentCode, row.progress, numberOr(row.score, 0)});
    complete(floors);
  };
  DayDayUpWebMgr::GetDayDayUpPassGameScore(Challenge<DayDayUpGameScoreRequest>(), answer);
}

// ---- a play ----

bool DayDayUpManager::GoesOn() const {
  // The paid play must be the one noted on this device. A play paid on another device has another
  // name, and is not taken for one that was broken off here. Once PlayWasHad has removed the note,
  // this is false and CostToStart shows the full price again.
  return !config.paidPlay.empty() && config.paidPlay == Preferences::text(noteOf(config.progress));
}

// Turns the reply to a start or a restart into what the page needs. A refusal carries the present
// coins and the price, so that the page can tell a lack of coins from other reasons; isFailed is
// set only if the service did not answer.
DayDayUpUserInfo DayDayUpManager::Charged(const UF_BaseResponse& reply, const DayDayUpStartData& charge, int cost) {
  if (reply.code) return {QB::Account->GetUserInfo().coinsNum, cost, false, reply.outcome() == Outcome::Unanswered};
  config.userGoldCount = QB::Account->TakeCoins(charge.userCount);
  // A reply can succeed and still not be a payment: a negative userCount means no play, and no
  // name is noted. For a paid one, playOn finds the name that was sent, or creates it now for a
  // service that was sent none.
  const bool isPaid = charge.userCount >= 0;
  if (isPaid) config.paidPlay = playOn(config.progress);
  // The charge may come with a minus sign: -20 is shown as a cost of 20.
  return {config.userGoldCount, std::abs(charge.integral), isPaid};
}

void DayDayUpManager::GetDayDayUpStart(const std::string& gameCode, Handler<const DayDayUpUserInfo&> complete) {
  // The request is complete before any waiting begins, so it names the floor that was current at
  // the tap, even if config changes while the wins are delivered.
  auto request = Challenge<DayDayUpStartRequest>();
  request.contentCode = gameCode;
  request.play = nameToSend(config.progress);
  const auto answer = [=, this](const DayDayUpStartResponse& reply) {
    complete(Charged(reply, reply.data, config.startCostGold));
  };
  // Other services would charge again for a play that is already paid, so it goes on without
  // asking them.
  if (!OwnService::IsHere() && GoesOn())
    return complete({.userCoins = QB::Account->GetUserInfo().coinsNum, .canChallenge = true});
  AfterReport(whileAlive(this, [=, this](bool isKnown) {
    // With wins still undelivered, nothing is sent or charged, and the page hears of a failure
    // rather than a refusal.
    if (isKnown) DayDayUpWebMgr::GetDayDayUpStart(request, whileAlive(this, answer));
    else complete({.userCoins = QB::Account->GetUserInfo().coinsNum, .isFailed = true});
  }));
}

void DayDayUpManager::GetDayDayUpRestart(const std::string& gameCode, Handler<const DayDayUpUserInfo&> complete) {
  auto request = Challenge<DayDayUpRestartRequest>();
  request.contentCode = gameCode;
  // PlayWasHad has to be called for the finished play before this. Otherwise the old name is sent
  // again, and our own service takes nothing for it.
  request.play = nameToSend(config.progress);
  const auto answer = [=, this](const DayDayUpRestartResponse& reply) {
    complete(Charged(reply, reply.data, config.reStartCostGold));
  };
  DayDayUpWebMgr::GetDayDayUpRestart(request, whileAlive(this, answer));
}

void DayDayUpManager::GetDayDayUpEnd(const std::string& gameCode, bool isPass, int score,
                                     Handler<const DayDayUpConfig&> complete) {
  auto request = Challenge<DayDayUpEndRequest>();
  request.contentCode = gameCode;
  request.pass = isPass;
  request.score = std::to_string(score);
  const auto answer = [=, this](const DayDayUpEndResponse& reply) {
    // A refusal leaves config alone, so the handler then gets the state from before the play.
    if (!reply.code) take(reply.data, config);
    Log::Debug("GetDayDayUpEnd  " + std::to_string(config.progress));
    complete(config);
  };
  // A win goes by way of the Outbox, which keeps it until the service has it; a loss is sent once
  // and may get lost.
  if (isPass) Outbox::Send(DayDayUpWebMgr::GetDayDayUpEnd, request, whileAlive(this, answer));
  else DayDayUpWebMgr::GetDayDayUpEnd(request, whileAlive(this, answer));
}

// ---- a floor that is passed, once more ----

void DayDayUpManager::DayDayUpFloorRestart(const std::string& gameCode, int floor,
                                           Handler<const DayDayUpConfig*> complete) {
  auto request = Challenge<DayDayUpFloorRestartRequest>();
  request.contentCode = gameCode;
  request.progress = floor;
  request.play = nameToSend(floor);
  const auto answer = [=](const DayDayUpFloorRestartResponse& reply) {
    if (reply.code) return complete(nullptr);
    // A record of its own keeps the child's place on the tower out of this: config still names the
    // next floor while an old one is repeated. The pointer is valid only during the call, so the
    // receiver must copy what it wants to keep.
    DayDayUpConfig replay;
    take(reply.data, replay);
    replay.userGoldCount = QB::Account->GetUserInfo().coinsNum;
    QB::Account->GetUserInfo(ID::usrId, {});
    complete(&replay);
  };
  AfterReport([=](bool isKnown) {
    if (isKnown) DayDayUpWebMgr::DayDayUpFloorRestart(request, answer);
    else complete(nullptr);
  });
}

void DayDayUpManager::DayDayUpEndFloorRestart(const std::string& gameCode, bool isPass, int score, int floor,
                                              Handler<> accepted) {
  auto request = Challenge<DayDayUpEndRestartRequest>();
  request.contentCode = gameCode;
  request.pass = isPass;
  request.score = std::to_string(score);
  request.progress = floor;
  const auto answer = [=](const DayDayUpEndRestartResponse& reply) {
    // The caller hears only of a code that the Outbox counts as safe; for other codes nothing is
    // called.
    if (Outbox::IsSafe(reply.code)) accepted();
  };
  if (isPass) Outbox::Send(DayDayUpWebMgr::DayDayUpEndFloorRestart, request, answer);
  else DayDayUpWebMgr::DayDayUpEndFloorRestart(request, answer);
}

// ---- how the pages look ----

static CoinNotEnoughPopType GetNotEnoughPopType(const UnifiedExtraMap& extra) {
  // Anything but "OrderPop", also a missing type, means TaskPop. A column without such a material
  // keeps the record's default, OrderPop.
  return extra.Get("type") == "OrderPop" ? CoinNotEnoughPopType::OrderPop : CoinNotEnoughPopType::TaskPop;
}

static void takeNotice(const UnifiedExtraMap& extra, DayUpNoticeConfig& to) {
  constexpr int mostLines = 19;
  to.isShowNotice = extra.Get("show", "1") == "1";
  // Reading stops at the first gap: with key1, key2 and key4 there are two lines.
  for (int line = 1; line <= mostLines && extra.ContainsKey("key" + std::to_string(line)); ++line)
    to.noticeList.push_back(extra.Get("key" + std::to_string(line)));
}

static DayDayUpPanelConfig panelConfigOf(const PageDetailResponseData& column) {
  DayDayUpPanelConfig to;
  // The text of a material says which setting it holds; other texts are skipped. The button list
  // keeps its order, "A@B" giving A and then B, and the page arranges its buttons by it.
  for (const auto& material : QEMBOParseHelper::MaterialsOf(column)) {
    const UnifiedExtraMap extra = UnifiedDataDecodeHelper::GetExtraMap(material.extra);
    if (material.text == "QBDayUpAwardPanel") to.awardPanelImg = WebMgr::imageUrlPrefix + material.Image0Url();
    else if (material.text == "QBDayUpRulePanel") to.rulePanelImg = WebMgr::imageUrlPrefix + material.Image0Url();
    else if (material.text == "OrderUserPopType") to.orderUserPopType = GetNotEnoughPopType(extra);
    else if (material.text == "FreeUserPopType") to.freeUserPopType = GetNotEnoughPopType(extra);
    else if (material.text == "NoticeContent") takeNotice(extra, to.noticeConfig);
    else if (material.text == "IsBtnShow")
      std::ranges::copy(StringHelper::Split(extra.Get("show"), '@'), std::back_inserter(to.showBtnList));
  }
  return to;
}

void DayDayUpManager::GetDayDayUpPanelConfig(Handler<const DayDayUpPanelConfig&> complete) {
  // After one good reply the column is not asked for again while the manager lives. A failure
  // hands out the defaults without storing them, so the next call tries anew.
  if (panelConfig) return complete(*panelConfig);
  const auto answer = [=, this](const PageDetailsResponse& reply) {
    if (!reply.code) panelConfig = panelConfigOf(reply.data);
    complete(panelConfig.value_or(DayDayUpPanelConfig()));
  };
  WebMgr::GetPageDetails({.code = "QB_DayDayUp_Config_column"}, whileAlive(this, answer));
}

// ---- the prize ----

static int statusOf(const DayDayUpGiftData& order) {
  // The address is checked before the order's state: a "filled" order without a phone number is
  // still NoAddress. A keepsake needs neither. States not named here give None.
  const bool canArrive = order.gift.keepsake || (!order.address.empty() && !order.phone.empty());
  if (!canArrive || order.orderStatus == "new") return GiftStatus::NoAddress;
  if (order.orderStatus == "filled") return GiftStatus::WaitingSend;
  if (order.orderStatus == "delivered") return GiftStatus::Sended;
  return order.orderStatus == "received" ? GiftStatus::Received : GiftStatus::None;
}

void DayDayUpManager::GetLatestGift(const std::string& code, Handler<const DayDayUpGift&> complete) {
  DayDayUpGiftRequest request;
  request.categoryCode = code;
  DayDayUpWebMgr::DayDayUpGift(request, [=](const DayDayUpGiftResponse& reply) {
    // A failure and a child without a prize look the same to the caller: an empty gift with status
    // None.
    if (reply.code || !reply.hasData) return complete({});
    const DayDayUpGiftData& order = reply.data;
    DayDayUpGift gift{order.gift.name,    {}, order.realName, order.phone, order.address, statusOf(order),
                      order.gift.keepsake};
    std::ranges::replace(gift.address, ',', ' ');
    if (!order.gift.Image0Url().empty()) gift.imageUrl = WebMgr::imageUrlPrefix + order.gift.Image0Url();
    complete(gift);
  });
}

}  // namespace app
