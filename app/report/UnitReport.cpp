/*
 * Chooses the report that a unit shows and turns scores into coins, advice and short numbers. Only
 * reportOf asks the stage and may have it make a new report; the others work from their arguments
 * alone.
 */
#include "app/report/UnitReport.h"

#include <cstdio>

#include "app/content/StageManager.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"

namespace app {

QEMBOReportInfo reportOf(int unit, bool isFree, bool isUnitEnd) {
  QEMBOReportInfo report = QB::Stage->GetDayReportInfo();
  // The stored report serves only the same child and unit, outside the free units, and only once
  // it has a score. At a unit's end a new one is made regardless.
  const bool isOfTheDay = report.goodScore != 0 && report.unit == unit && report.userId == ID::usrId && !isFree;
  if (isUnitEnd || !isOfTheDay)
    QB::Stage->GetReportDetails(unit, isUnitEnd, isFree, [&](const QEMBOReportInfo& made) { report = made; });
  return report;
}

// Five S levels of five in 899 seconds give 200 + 50 + 200 + 100 = 550; one S of five in 900
// seconds gives 250.
int unitCoins(const QEMBOUnitScoreInfo& scores) {
  constexpr int forFinishing = 200, forOneS = 50, forAllS = 200, forQuickness = 100, quickSeconds = 899;
  return forFinishing + (scores.levelsOfS > 0 ? forOneS : 0) + (scores.levelsOfS == scores.levels ? forAllS : 0) +
         (scores.totalTime <= quickSeconds ? forQuickness : 0);
}

std::string GetGoodAdviceByScore(const ReportScoreLevelJson& texts, int score, int id) {
  switch (ScoreTool::ToScoreLevelByScore(score)) {
    case ScoreTool::S: return id ? texts.S1 : texts.S0;
    case ScoreTool::A: return id ? texts.A1 : texts.A0;
    case ScoreTool::B: return id ? texts.B1 : texts.B0;
    default: return id ? texts.CD1 : texts.CD0;
  }
}

std::string GetRandAdvices(const ReportAdviceJson& texts, const std::string& numbers) {
  const std::string advice[] = {texts.id0, texts.id1, texts.id2, texts.id3, texts.id4};
  std::string lines;
  int line = 0;
  for (const std::string& part : StringHelper::Split(numbers, '@')) {
    size_t number = 0;
    const bool isKnown = readNumber(part, number) && number < std::size(advice);
    // An unreadable or too large number keeps its line, without text: "1@9" gives "1." with id1,
    // then a bare "2.".
    lines += std::to_string(++line) + "." + (isKnown ? advice[number] : "") + "\n";
  }
  return lines;
}

std::string oneDecimal(double value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.1f", value);
  return text;
}

}  // namespace app
