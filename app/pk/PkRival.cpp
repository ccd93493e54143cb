/*
 * Plays the opponent by drawing lots. A start step fetches a table of strengths, Init picks the
 * row for the child's brain value, Play draws the time and outcome of one answer from it, and
 * Think, fed with the seconds that pass, lets that answer fall due and draws the next. Play must
 * therefore run before the first Think. Name and picture are requested separately, and all state
 * sits in two singletons.
 */
#include "app/pk/PkRival.h"

#include <algorithm>

#include "app/account/StartStep.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Props.h"
#include "app/net/records/Users.h"
#include "app/pk/PKManager.h"
#include "engine/random.h"

namespace app {

// ---- how well it plays ----

static const StartStep rivalTable("rivals", StartStep::Data, [](Handler<> done) {
  PkConfig::Instance()->Init();
  done();  // until the table is there, a rival of the usual strength plays
});

static std::string tableIn(const UnitColumnData& column) {
  return column.groups.empty() || column.groups[0].materials.empty() ? "" : column.groups[0].materials[0].text;
}

void PkConfig::Init() {
  WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_PKIQ_column"), [](const UnitColumnResponse& reply) {
    if (!reply.code) {
      std::vector<PKRivalConfig> rows;
      // A table that cannot be parsed changes neither the rows nor the flag.
      if (!fromJson(rows, tableIn(reply.data))) return;
      Instance()->listIQ = std::move(rows);
    }
    // A reply with an error code sets this too and keeps the rows as they were, which is why
    // GetRivalInfo also checks for an empty list.
    Instance()->loaded = true;
  });
}
ANNOUNCE(anew) {
  WebConnector::NetworkIsBack.add([] { PkConfig::Instance()->Init(); });
}

PKRivalConfig PkConfig::GetRivalInfo(int brain) const {
  if (!loaded || listIQ.empty()) return {};
  // Relies on the rising order: with bounds 500 and 2000, a value of 499 takes the first row and
  // 500 the second. Values past the last bound get the last row.
  const auto row = std::ranges::find_if(listIQ, [=](const PKRivalConfig& each) { return each.brain > brain; });
  return row == listIQ.end() ? listIQ.back() : *row;
}

// ---- its answers ----

void PkRival::Init() {
  sex = Random::between(0, 1);
  isCorrect = false;
  // With both at zero, a Think before Play would give a wrong answer at once.
  answerTimer = answerTime = 0;
  count = 1;
  const PKRivalConfig row = PkConfig::Instance()->GetRivalInfo(PkDataMgr::Instance()->GetBrainScore());
  rivalTimeMin = row.min;
  rivalTimeMax = row.max;
  rivalIQ = row.IQ;
  if (headImgId.empty()) RandomHead();
}

void PkRival::Play() {
  if (const GlobalConfig& config = *GlobalConfig::Instance();
      config.gameAccessEnum == GameAccessTypeEnum::DeveloperPk) {
    rivalTimeMin = config.developerPk.rivalTimeMin;
    rivalTimeMax = config.developerPk.rivalTimeMax;
    rivalIQ = config.developerPk.rivalIQ;
  }
  answerTimer = 0;
  // 20 and 30 draw 20 to 29; the max keeps the range valid when both bounds are equal.
  answerTime = Random::between(rivalTimeMin, std::max(rivalTimeMin, rivalTimeMax - 1));
  isCorrect = Random::between(0, 99) < rivalIQ;
}

bool PkRival::Think(double seconds) {
  answerTimer += seconds;
  if (answerTimer <= answerTime) return false;
  // Must come before Play, which draws isCorrect anew for the next answer.
  if (isCorrect) ++count;
  Play();
  return true;
}

// ---- who it seems to be ----

void PkRival::RandomHead() {
  constexpr int heads = 21;
  headImgId = "QB_prop_head" + std::to_string(Random::between(1, heads));
}

void PkRival::RandomNick(Handler<> callBack) {
  const bool isBoy = sex == 1;
  UF_GetNickRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.gender = isBoy ? "M" : "F";
  WebMgr::GetNick(request, [=](const UF_GetNickResponse& reply) {
    const char* const usualName = isBoy ? "小王子" : "小公主";
    // Set before the callback, which may read it; on an error code a stock name for the drawn sex
    // fills in.
    Instance()->nick = reply.code ? usualName : reply.data;
    callBack();
  });
}

void PkRival::GetHeadUrl(Handler<const std::string&> found) const {
  UF_GetPropDetailsRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.propCode = headImgId;
  WebMgr::GetPropInfoByCode(request, [=](const UF_GetPropDetailsResponse& reply) {
    if (!reply.code) found(WebMgr::imageUrlPrefix + reply.Image1Url());
  });
}

}  // namespace app
