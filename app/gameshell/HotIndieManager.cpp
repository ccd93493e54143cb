#include "app/gameshell/HotIndieManager.h"

#include <algorithm>

#include "app/net/Outbox.h"
#include "app/net/records/Envelopes.h"
#include "engine/files.h"

namespace app {

struct GetGameRecordInfoRequest : UF_BaseRequest {
  std::string code, type = "game", channel = "online";
  FIELDS(UF_BaseRequest, code, type, channel)
};
struct UpdateGameRecordRequest : GetGameRecordInfoRequest {
  std::string dataInformation;
  FIELDS(GetGameRecordInfoRequest, dataInformation)
};
struct GameRecordData : Record {
  std::string id, dataInformation;  // the record as JSON text
  FIELDS(Record, id, dataInformation)
};
static constexpr Endpoint<GetGameRecordInfoRequest, DataReply<GameRecordData>> getGameRecordInfo{Server::Api,
                                                                                                 "dwex/log/record/get"};
static constexpr Endpoint<UpdateGameRecordRequest, UF_BaseResponse> updateGameRecordInfo{
    Server::Api, "dwex/log/record/add-or-update"};

std::string HotIndieManager::GetGameCode(int unit, int level) {
  return "QB100990" + std::to_string(unit * 5 - 5 + level);
}

static IndieGameRecordInfo recordOf(const std::string& dataInformation) {
  IndieGameRecordInfo record;
  return fromJson(record, dataInformation) ? record : IndieGameRecordInfo();
}

static bool renew(UpdateGameRecordRequest& letter, const DataReply<GameRecordData>& has) {
  IndieGameRecordInfo record = recordOf(letter.dataInformation);
  record.Add(recordOf(has.data.dataInformation));
  letter.dataInformation = toJson(record);
  return true;
}
static const Outbox::Renewal levels(updateGameRecordInfo, getGameRecordInfo, renew);

void HotIndieManager::GetGameRecordInfo(int unit, int level, Handler<IndieGameRecordInfo> complete) {
  GetGameRecordInfoRequest request;
  request.code = GetGameCode(unit, level);
  getGameRecordInfo(request, [=, code = request.code](const DataReply<GameRecordData>& reply) {
    if (reply.code) return;  // a fresh record would be taken for the child's
    IndieGameRecordInfo record = recordOf(reply.data.dataInformation);
    for (const UpdateGameRecordRequest& waiting : Outbox::Waiting(updateGameRecordInfo))
      if (waiting.code == code) record.Add(recordOf(waiting.dataInformation));
    const std::string older = "won " + ID::usrId + " " + code;  // older apps kept there what they could not add
    if (record.Add(recordOf(Preferences::text(older)))) UpdateGameRecordInfo(unit, level, record);
    Preferences::remove(older);
    complete(record);
  });
}
void HotIndieManager::UpdateGameRecordInfo(int unit, int level, const IndieGameRecordInfo& won) {
  UpdateGameRecordRequest request;
  request.code = GetGameCode(unit, level);
  request.dataInformation = toJson(won);
  Outbox::Send(updateGameRecordInfo, request);
}

static auto find(auto& levels, int level) {
  return std::find_if(levels.begin(), levels.end(), [=](const auto& known) { return known.level == level; });
}
bool IndieGameRecordInfo::SetLevelStar(int level, int star) {
  const auto known = find(levelStarList, level);
  if (known == levelStarList.end()) {
    LevelInfo& added = levelStarList.emplace_back();
    added.level = level;
    added.starCount = star;
    return true;
  }
  if (star <= known->starCount) return false;
  known->starCount = star;
  return true;
}
int IndieGameRecordInfo::GetLevelStar(int level) const {
  const auto known = find(levelStarList, level);
  return known == levelStarList.end() ? -1 : known->starCount;
}
bool IndieGameRecordInfo::Add(const IndieGameRecordInfo& won) {
  bool isNew = won.unlockLevel > unlockLevel;
  unlockLevel = std::max(unlockLevel, won.unlockLevel);
  for (const LevelInfo& level : won.levelStarList) isNew |= SetLevelStar(level.level, level.starCount);
  return isNew;
}

}  // namespace app
