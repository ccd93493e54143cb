/*
 * Builds the report on a unit from its scores, the resources loaded from the server and a set of
 * random choices. DrawReport stores one number for a unit, and GetReportDetails seeds its
 * generator with it, so the same scores and resources lead to the same report each time.
 * LoadReportTexts should run earlier, because hints and recommendations whose resources are not
 * known are left out.
 */
#include "app/content/StageReports.h"

#include <limits>
#include <random>
#include <ranges>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/StringHelper.h"
#include "app/data/Curriculum.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "engine/files.h"
#include "engine/random.h"

namespace app {

// ---- texts and resources from the server ----

void StageReports::LoadReportTexts() {
  // The empty handlers are enough: these calls are made to fill the members, which later calls
  // return at once.
  GetReportAdviceJson({});
  GetReportJson({});
  GetReportScoreLevelJson({});
  LoadReportColumn(ID::usrId, "QB_report_poor_column", poorInfoDic);
  LoadReportColumn(ID::usrId, "QB_report_recommend_column", recommendInfoDic);
}

// Asks the server only while rows is empty. After a failure rows stays empty, so a later call asks
// again, and complete still runs with what is there. rows belongs to the object behind self, so
// self has to be checked before rows is touched.
template <class Rows, class Endpoint>
static void oncePerRun(Ref<StageReports> self, const Endpoint& ask, Rows& rows, Handler<const Rows&> complete) {
  if (!rows.empty()) return complete(rows);
  ask([=, &rows](const auto& reply) {
    if (!self) return;
    if (!reply.code) rows = reply.data;
    complete(rows);
  });
}
void StageReports::GetReportJson(Handler<const std::vector<ReportJsons>&> complete) {
  oncePerRun(this, StageWebMgr::GetReport, reportJsons, complete);
}
void StageReports::GetReportAdviceJson(Handler<const std::vector<ReportAdviceJson>&> complete) {
  oncePerRun(this, StageWebMgr::GetReportAdvice, reportAdviceJsons, complete);
}
void StageReports::GetReportScoreLevelJson(Handler<const std::vector<ReportScoreLevelJson>&> complete) {
  oncePerRun(this, StageWebMgr::GetReportScoreLevel, reportScoreLevelJsons, complete);
}

void StageReports::LoadReportColumn(const std::string& userId, const char* column, Resources& to) {
  // The map is held by reference and filled when the answer comes, so it has to be a member, not a
  // local of the caller. After an error the earlier entries stay.
  const auto answered = Here([&to](const PageDetailsResponse& reply) {
    if (reply.code) return;
    to.clear();
    for (const auto& material : QEMBOParseHelper::MaterialsOf(reply.data)) {
      QEMBOReportResDetail detail;
      const std::vector<std::string> parts = StringHelper::Split(material.text, '_');  // "Math_2"
      // "Math_2" gives the type Math and the id 2. A text of another form is still stored under
      // its full text, with both fields left at their defaults.
      if (parts.size() == 2) {
        detail.typeEnum = parseEnum<ScoreTypeEnum>(parts[0]);
        readNumber(parts[1], detail.id);
      }
      detail.name = material.name;
      detail.url = WebMgr::imageUrlPrefix + material.Image0Url();
      to.emplace(material.text, detail);
    }
  });
  WebMgr::GetPageDetails(detailsRequest(userId, column), answered);
}
static const QEMBOReportResDetail* find(const std::map<std::string, QEMBOReportResDetail>& in, const std::string& key) {
  const auto found = in.find(key);
  return found == in.end() ? nullptr : &found->second;
}
const QEMBOReportResDetail* StageReports::GetReportPoorDetail(const std::string& key) const {
  return find(poorInfoDic, key);
}
const QEMBOReportResDetail* StageReports::GetReportRecommendDetail(const std::string& key) const {
  return find(recommendInfoDic, key);
}

// ---- the draws ----

// What chance decides about a report is drawn once at each end of its unit. What is kept of it is one number: it leads
// to the same texts whenever the report opens.
static std::string drawsOf(int unit, bool isFree) {
  return "ReportDraws" + std::to_string(unit) + (isFree ? "Free" : "");
}
void StageReports::DrawReport(int unit, bool isFree) {
  // The lower end is 1, so a stored number is never 0. Trial and member reports of one unit have
  // separate keys and do not change each other.
  QB::Setting->SetInt(drawsOf(unit, isFree), Random::between(1, std::numeric_limits<int>::max()));
}

// Repeats the same sequence for the same stored number. The order of the calls is part of the
// result: a draw added, removed or moved changes all that follow it in reports already drawn.
class Draws {
 public:
  // A unit for which nothing was drawn yet uses its own number as the seed, so its report is
  // stable too.
  Draws(int unit, bool isFree) : dice(unsigned(QB::Setting->GetInt(drawsOf(unit, isFree), unit))) {}
  // Both ends are included, and last must not be below first. The remainder is used because the
  // results of the standard distributions differ between libraries, while those of mt19937 do not.
  int Between(int first, int last) { return first + int(dice() % unsigned(last - first + 1)); }
  std::vector<int> Distinct(int count, int first, int last) {
    std::vector<int> numbers;
    for (int number = first; number <= last; ++number) numbers.push_back(number);
    // Swaps a random one of the remaining numbers to each place in turn, so none comes twice;
    // count must not exceed the size of the range. For two of 1 to 4, drawing index 2 and then 3
    // turns 1 2 3 4 into 3 2 1 4 and 3 4 1 2, which gives 3 and 4.
    for (int i = 0; i < count; ++i) std::swap(numbers[size_t(i)], numbers[size_t(Between(i, last - first))]);
    numbers.resize(size_t(count));
    return numbers;
  }

 private:
  std::mt19937 dice;
};

static std::string join(const std::vector<std::string>& parts) {
  std::string all;
  for (const std::string& part : parts) all += (all.empty() ? "" : "@") + part;
  return all;
}
static std::string drawResources(const std::string& ability, std::vector<int> numbers,
                                 const std::map<std::string, QEMBOReportResDetail>& known) {
  std::vector<std::string> keys;
  for (const int number : numbers)
    if (const std::string key = ability + "_" + std::to_string(number); known.count(key)) keys.push_back(key);
  return join(keys);
}

// Those that the child has played, with their scores. A report names two, so others of the unit may follow.
static std::vector<std::pair<ScoreTypeEnum, int>> playedAbilities(const QEMBOUnitScoreInfo& scores) {
  std::vector<std::pair<ScoreTypeEnum, int>> played(scores.abilityScore.begin(), scores.abilityScore.end());
  std::vector<ScoreTypeEnum> others;
  // Abilities of the unit's own levels come before the rest, so a filler fits the unit if
  // possible. It gets score 0 and differs from the one already there, as good and poor must be two
  // abilities.
  for (const int level : Curriculum::Levels(scores.unit))
    others.push_back(GetStageDetail(scores.unit, level).scoreType);
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability) others.push_back(ScoreTypeEnum(ability));
  for (const ScoreTypeEnum other : others)
    if (played.size() < 2 && (played.empty() || played.front().first != other)) played.emplace_back(other, 0);
  return played;
}

// The abilities with the highest and the lowest score; of equal ones the last. When all are equal, chance decides.
static void chooseAbilities(const QEMBOUnitScoreInfo& scores, Draws& draws, QEMBOReportInfo& report) {
  const std::vector<std::pair<ScoreTypeEnum, int>> played = playedAbilities(scores);
  const auto [min, max] = std::ranges::minmax(played | std::views::values);
  report.goodScore = max;
  report.poorScore = min;
  if (max == min) {
    // Two distinct places keep the good and the poor ability apart. This branch uses up two draws
    // that the other does not.
    const std::vector<int> two = draws.Distinct(2, 0, int(played.size()) - 1);
    report.goodEnum = played[size_t(two[0])].first;
    report.poorEnum = played[size_t(two[1])].first;
    return;
  }
  // With scores 80, 60 and 80, the third ability is the good one and the second the poor one.
  for (const auto& [ability, score] : played)
    if (score == max) report.goodEnum = ability;
    else if (score == min) report.poorEnum = ability;
}

// Scripts find the latest day's report in these settings.
static void keepForScripts(const QEMBOReportInfo& report) {
  using Key = SettingKey;
  const auto keep = [](const char* key, const auto& value) { Preferences::set(ID::usrId + key, value); };
  // This key and the next hold the number of the ability, not its score.
  keep(Key::ReportMaxScore, int(report.goodEnum));
  keep(Key::ReportMinScore, int(report.poorEnum));
  keep(Key::ReportGoodPercent, report.goodPercent);
  keep(Key::ReportPoorPercent, report.poorPercent);
  keep(Key::ReportGoodAdvice, report.goodAdvice);
  keep(Key::ReportPoorAdvice, report.poorAdvice);
  keep(Key::ReportCharacter, report.characterInfo);
  keep(Key::ReportPoors, report.poorInfos);
  keep(Key::ReportRecommends, report.recommendInfos);
}

void StageReports::GetReportDetails(int unit, bool isUnitEnd, bool isFree, Handler<const QEMBOReportInfo&> complete) {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  const QEMBOUnitScoreInfo scores = isFree      ? GetFreeUnitScore(unit)
                                    : isUnitEnd ? GetUnitLatestScore(unit)
                                                : GetUnitScore(unit);
  // Only a member's better result at the end of his current unit becomes the day's report; an
  // equal score does not.
  const bool isDayReport =
      isUnitEnd && !isFree && userIsMember() && unit == user.currentUnit() && BestBefore(unit) < scores.totalScore;
  Draws draws(unit, isFree);
  QEMBOReportInfo report;
  report.unit = unit;
  report.userId = user.userId;
  for (const auto& [ability, score] : scores.abilityScore) setField(report, nameOf(ability), score);
  report.usedTime = scores.totalTime;
  // The fraction is cut, not rounded: 0.856 becomes 85.
  report.accuracy = int(scores.correctPercent * 100);
  report.star = scores.star();
  report.totalScore = scores.totalScore;
  report.soundServerUrl = PathUtility::assetbundleServer + "ReportMP3/";
  report.soundConclusion = "ReportConclusion";
  // The names of sounds and resources below are built from the two abilities chosen here, so this
  // has to come first.
  chooseAbilities(scores, draws, report);

  const std::string good = nameOf(report.goodEnum), poor = nameOf(report.poorEnum);
  report.goodSound = "Report" + good + "A" + std::to_string(draws.Between(1, 3));
  report.poorSound = "Report" + poor + "B" + std::to_string(draws.Between(1, 3));
  report.goodAdvice = draws.Between(1, 49) % 2 == 0;
  std::vector<std::string> advice;
  for (const int number : draws.Distinct(3, 0, 4)) advice.push_back(std::to_string(number));
  report.poorAdvice = join(advice);

  std::vector<int> hints = draws.Distinct(2, 1, 4);
  // Hint 0 always leads, followed by two different ones of 1 to 4, for example 0, 3, 1.
  hints.insert(hints.begin(), 0);
  report.poorInfos = drawResources(poor, hints, poorInfoDic);
  report.recommendInfos = drawResources(poor, draws.Distinct(3, 0, 4), recommendInfoDic);

  constexpr int high = 70;
  // The percentages are drawn, not calculated; the score only selects the range. A good score of
  // 70 gives 90 to 95, one of 69 gives 55 to 65.
  report.goodPercent = report.goodScore >= high ? draws.Between(90, 95) : draws.Between(55, 65);
  report.poorPercent = report.poorScore >= high ? draws.Between(50, 60) : draws.Between(60, 70);
  report.characterInfo = draws.Between(0, 4);
  // Other reports leave the kept one alone, so opening an old unit does not replace the day's
  // report.
  if (isDayReport) {
    dayReportInfo = report;
    keepForScripts(report);
  }
  complete(report);
}

}  // namespace app
