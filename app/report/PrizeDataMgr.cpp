/*
 * Grants gifts, medals and achievements through the server, one at a time. Each request becomes a
 * queue entry. Add sends the first, and its reply leads through Finish to the next, so the entry
 * in front is the one under way. An id enters the player's list after a reply with code 0. The
 * automatic gifts are chains on this queue: the callback of one grant asks for the next.
 */
#include "app/report/PrizeDataMgr.h"

#include <algorithm>

#include "app/content/GradeDataMgr.h"
#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/data/BuiltinTables.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "engine/lists.h"

namespace app {

// Conditions must rise, since GetTaskItems stops at the first one that is not reached. With 60
// wins it gives 63, 64 and 65 and stops at 100.
static constexpr PrizeDataMgr::TaskItem giftPKWinItems[] = {{1, 63},   {10, 64},  {50, 65},  {100, 66},
                                                            {200, 67}, {500, 68}, {1000, 69}};
static constexpr PrizeDataMgr::TaskItem giftLikeItems[] = {{1, 70},    {100, 71},  {200, 72}, {500, 73},
                                                           {1000, 74}, {2000, 75}, {5000, 76}};

static Info& player() { return DataMgr::Instance()->Player; }

// ---- one grant ----

void PrizeDataMgr::AddGift(int id, Granted callBack) {
  Add({id, &Info::giftList, &UF_UpdateAchievementRequest::giftId, callBack, ID::usrId});
}
void PrizeDataMgr::AddMedal(int id, Granted callBack) {
  Add({id, &Info::medalList, &UF_UpdateAchievementRequest::medalId, callBack, ID::usrId});
}
void PrizeDataMgr::AddAchievement(int id, Granted callBack) {
  Add({id, &Info::achievementList, &UF_UpdateAchievementRequest::achieveId, callBack, ID::usrId});
}

void PrizeDataMgr::Add(Grant grant) {
  if (isAmong(player().*grant.owned, grant.id)) return grant.callBack(false);
  grants.push_back(std::move(grant));
  // One entry means that nothing was under way. Otherwise Finish sends this one when its turn
  // comes.
  if (grants.size() == 1) SendFirst();
}

void PrizeDataMgr::SendFirst() {
  const Grant& grant = grants.front();
  // Checked again, because things may have changed while the entry waited: another user, or the
  // same id granted just before.
  if (grant.userId != ID::usrId || isAmong(player().*grant.owned, grant.id)) return Finish(false);
  UF_UpdateAchievementRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = grant.userId;
  request.lessonLevel = AppConfig::lessonLevel;
  request.*grant.field = std::to_string(grant.id);
  WebMgr::UpdateAchievementInfo(request,
                                [](const UF_UpdateAchievementResponse& reply) { Instance()->Finish(!reply.code); });
}

void PrizeDataMgr::Finish(bool isGranted) {
  if (grants.empty()) return;  // the app was started anew meanwhile
  const Grant grant = std::move(grants.front());
  grants.pop_front();
  std::vector<int>& owned = player().*grant.owned;
  if (isGranted && grant.userId == ID::usrId && !isAmong(owned, grant.id)) owned.push_back(grant.id);
  // Sent before the callback runs: when a callback adds a grant to an empty queue, Add sends it at
  // once, and a SendFirst after that would send it twice.
  if (!grants.empty()) SendFirst();
  grant.callBack(isGranted);
}

// ---- gifts that come by themselves ----

void PrizeDataMgr::InitGiftClgUnit(int unit, Handler<> callBack) {
  if (GradeDataMgr::GetFinishUnit() < unit) return callBack();
  // The walk goes on whether or not the gift was granted, and ends at the first unit beyond the
  // finished ones.
  const Granted next = [=](bool) { Instance()->InitGiftClgUnit(unit + 1, callBack); };
  const std::vector<std::string> prizes = UnitTaskJsonMgr::Instance()->GetUnitPrize(unit);
  int id = 0;
  const bool isGift = !prizes.empty() && readNumber(prizes.back(), id) && id >= 1 &&
                      PrizeJsonMgr::Instance()->GetTypeById(prizes.back()) == "gift";
  if (isGift) AddGift(id, next);
  else next(false);
}

void PrizeDataMgr::GetGift(bool isStart) {
  if (isStart) GetGiftConnect();
}
void PrizeDataMgr::GetGiftConnect() {
  GetTaskItems(giftPKWinItems, [] { return std::max(player().pkWinCount, QB::Account->GetUserInfo().pkWinCount); });
  GetTaskItems(giftLikeItems, [] { return std::max(player().like, QB::Account->GetUserInfo().likeCount); });
}
void PrizeDataMgr::GetTaskItems(std::span<const TaskItem> items, int (*count)()) {
  if (items.empty() || count() < items.front().condition) return;
  // The rest of the table waits for this answer, and the count is read anew at each step. The span
  // needs a table that outlives the requests, as the static ones do.
  AddGift(items.front().giftCode, [=](bool) { Instance()->GetTaskItems(items.subspan(1), count); });
}

ANNOUNCE(giftsThatAreDue) {
  MapPrimaryPanel::checkRewards = [] {
    PrizeDataMgr::Instance()->InitGiftClgUnit(1, [] { PrizeDataMgr::Instance()->GetGift(true); });
  };
}

}  // namespace app
