// What a unit's report tells. At the end of a unit its texts are drawn anew; the report of the day is kept, so that the
// parents read the same the next time.
#include <ranges>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/content/StageManager.h"
#include "app/core/DataTool.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/data/Curriculum.h"
#include "engine/random.h"

namespace app {

using Key = SettingKey;

// ---- texts and resources from the server ----

void StageManager::LoadReportTexts() {
  GetReportAdviceJson({});
  GetReportJson({});
  GetReportScoreLevelJson({});
  LoadReportColumn(ID::usrId, "QB_report_poor_column", poorInfoDic);
  LoadReportColumn(ID::usrId, "QB_report_recommend_column", recommendInfoDic);
}

template <class Rows, class Endpoint>
static void oncePerRun(Ref<StageManager> self, const Endpoint& ask, Rows& rows, Handler<const Rows&> complete) {
  if (!rows.empty()) return complete(rows);
  ask([=, &rows](const auto& reply) {
    if (!self) return;
    if (!reply.code) rows = reply.data;
    complete(rows);
  });
}
void StageManager::GetReportJson(Handler<const std::vector<ReportJsons>&> complete) {
  oncePerRun(this, StageWebMgr::GetReport, reportJsons, complete);
}
void StageManager::GetReportAdviceJson(Handler<const std::vector<ReportAdviceJson>&> complete) {
  oncePerRun(this, StageWebMgr::GetReportAdvice, reportAdviceJsons, complete);
}
void StageManager::GetReportScoreLevelJson(Handler<const std::vector<ReportScoreLevelJson>&> complete) {
  oncePerRun(this, StageWebMgr::GetReportScoreLevel, reportScoreLevelJsons, complete);
}

void StageManager::LoadReportColumn(const std::string& userId, const char* column, Resources& to) {
  PageDetailsRequest request;
  request.userId = userId;
  request.code = column;
  const auto answered = Here([&to](const PageDetailsResponse& reply) {
    if (reply.code) return;
    to.clear();
    for (const auto& material : QEMBOParseHelper::MaterialsOf(reply.data)) {
      QEMBOReportResDetail detail;
      const std::vector<std::string> parts = StringHelper::Split(material.text, '_');  // "Math_2"
      if (parts.size() == 2) {
        detail.typeEnum = parseEnum<ScoreTypeEnum>(parts[0]);
        readNumber(parts[1], detail.id);
      }
      detail.name = material.name;
      detail.url = WebMgr::imageUrlPrefix + material.Image0Url();
      to.emplace(material.text, detail);
    }
  });
  WebMgr::GetPageDetails(request, answered);
}
static const QEMBOReportResDetail* find(const std::map<std::string, QEMBOReportResDetail>& in, const std::string& key) {
  const auto found = in.find(key);
  return found == in.end() ? nullptr : &found->second;
}
const QEMBOReportResDetail* StageManager::GetReportPoorDetail(const std::string& key) const {
  return find(poorInfoDic, key);
}
const QEMBOReportResDetail* StageManager::GetReportRecommendDetail(const std::string& key) const {
  return find(recommendInfoDic, key);
}

// ---- the draws ----

// A value is drawn at the end of a unit and otherwise read as it was kept; that of the day's report is kept.
struct Draws {
  bool isUnitEnd, isDayReport;

  int Pick(const char* key, int otherwise, int drawn) const {
    if (!isUnitEnd) return GameEntry::Setting->GetInt(key, otherwise);
    if (isDayReport) GameEntry::Setting->SetInt(key, drawn);
    return drawn;
  }
  std::string Pick(const char* key, const std::string& otherwise, const std::string& drawn) const {
    if (!isUnitEnd) return GameEntry::Setting->GetString(key, otherwise);
    if (isDayReport) GameEntry::Setting->SetString(key, drawn);
    return drawn;
  }
};
static std::string join(const std::vector<std::string>& parts) {
  std::string all;
  for (const std::string& part : parts) all += (all.empty() ? "" : "@") + part;
  return all;
}
static std::string resourceKey(const std::string& ability, int number) {
  return ability + "_" + std::to_string(number);
}
static std::string drawResources(std::vector<std::string> keys, const std::string& ability, int count, int first,
                                 const std::map<std::string, QEMBOReportResDetail>& known) {
  for (const int number : DataTool::GetRandomRange(count, first, 5))
    if (known.count(resourceKey(ability, number))) keys.push_back(resourceKey(ability, number));
  return join(keys);
}

// Those that the unit's games train, with their scores, in the order of their kinds.
static std::vector<std::pair<int, int>> trainedAbilities(const QEMBOUnitScoreInfo& scores) {
  std::map<int, int> trained;
  for (const int level : Curriculum::Levels(scores.unit))
    trained[int(GetStageDetail(scores.unit, level).scoreType)] = 0;
  for (const auto& [ability, score] : scores.abilityScore) trained[int(ability)] = score;
  for (int ability = 0; trained.size() < 2; ++ability) trained.emplace(ability, 0);  // a report names two
  return {trained.begin(), trained.end()};
}

// The abilities with the highest and the lowest score; of equal ones the last.
static void chooseAbilities(const QEMBOUnitScoreInfo& scores, const Draws& draws, QEMBOReportInfo& report) {
  const std::vector<std::pair<int, int>> trained = trainedAbilities(scores);
  const auto [min, max] = std::ranges::minmax(trained | std::views::values);
  report.goodScore = max;
  report.poorScore = min;
  if (max == min) {
    const std::vector<int> two = DataTool::GetRandomRange(2, 0, int(trained.size()));
    int good = draws.Pick(Key::ReportMaxScore, 0, trained[size_t(two[0])].first);
    int poor = draws.Pick(Key::ReportMinScore, 1, trained[size_t(two[1])].first);
    const auto isTrained = [&](int ability) { return std::ranges::count(trained | std::views::keys, ability) > 0; };
    if (!isTrained(good) || !isTrained(poor)) {  // they were kept for another unit
      good = trained[0].first;
      poor = trained[1].first;
    }
    report.goodEnum = ScoreTypeEnum(good);
    report.poorEnum = ScoreTypeEnum(poor);
    return;
  }
  report.goodEnum = ScoreTypeEnum::Logic;
  report.poorEnum = ScoreTypeEnum::Math;
  for (const auto& [ability, score] : scores.abilityScore)
    if (score == max) report.goodEnum = ability;
    else if (score == min) report.poorEnum = ability;
}

void StageManager::GetReportDetails(int unit, bool isUnitEnd, bool isFree, Handler<const QEMBOReportInfo&> complete) {
  const QEMBOUserInfo& user = GameEntry::Account->GetUserInfo();
  const QEMBOUnitScoreInfo scores = isFree      ? GetFreeUnitScore(unit)
                                    : isUnitEnd ? GetUnitLatestScore(unit)
                                                : GetUnitScore(unit);
  const int best = bestBefore.first == unit ? bestBefore.second : GetUnitScore(unit).totalScore;
  const bool isMember = userIsMember();
  const Draws draws{isUnitEnd,
                    isUnitEnd && !isFree && isMember && unit == user.currentUnit() && best < scores.totalScore};
  QEMBOReportInfo report;
  report.unit = unit;
  report.userId = user.userId;
  for (const auto& [ability, score] : scores.abilityScore) setField(report, nameOf(ability), score);
  report.usedTime = scores.totalTime;
  report.accuracy = int(scores.correctPercent * 100);
  report.star = scores.star();
  report.totalScore = scores.totalScore;
  report.soundServerUrl = PathUtility::assetbundleServer + "ReportMP3/";
  report.soundConclusion = "ReportConclusion";
  chooseAbilities(scores, draws, report);

  const auto between = [](int first, int last) { return Random::between(first, last); };
  const bool isGood = report.goodScore >= 70, isFair = report.poorScore >= 70;
  const std::string good = nameOf(report.goodEnum), poor = nameOf(report.poorEnum);
  report.goodSound = "Report" + good + "A" + std::to_string(between(1, 3));
  report.poorSound = "Report" + poor + "B" + std::to_string(between(1, 3));
  const auto percent = [&](const char* key, int otherwise, int least, int most) {
    return std::clamp(draws.Pick(key, otherwise, between(least, most)), least, most);  // it may be another unit's
  };
  report.goodPercent =
      isGood ? percent(Key::ReportGoodPercent, 90, 90, 95) : percent(Key::ReportGoodPercent, 90, 55, 65);
  report.poorPercent =
      isFair ? percent(Key::ReportPoorPercent, 60, 50, 60) : percent(Key::ReportPoorPercent, 60, 60, 70);
  report.goodAdvice = draws.Pick(Key::ReportGoodAdvice, 0, between(0, 1));
  report.characterInfo = draws.Pick(Key::ReportCharacter, 0, between(0, 4));
  std::vector<std::string> advice;
  for (const int number : DataTool::GetRandomRange(3, 0, 5)) advice.push_back(std::to_string(number));
  report.poorAdvice = draws.Pick(Key::ReportPoorAdvice, join(advice), join(advice));

  const std::string usual = join({resourceKey(poor, 0), resourceKey(poor, 1), resourceKey(poor, 2)});
  report.poorInfos =
      draws.Pick(Key::ReportPoors, usual, drawResources({resourceKey(poor, 0)}, poor, 2, 1, poorInfoDic));
  report.recommendInfos = draws.Pick(Key::ReportRecommends, usual, drawResources({}, poor, 3, 0, recommendInfoDic));
  if (draws.isDayReport) dayReportInfo = report;
  complete(report);
}

}  // namespace app
