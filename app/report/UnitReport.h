// What a unit's report says, apart from how it is shown.
#pragma once
#include "app/content/QEMBOReportInfo.h"
#include "app/net/records/Reports.h"

namespace app {

// The report of the day when it is this unit's, so that parents read the same again; else one that is made now.
QEMBOReportInfo reportOf(int unit, bool isFree, bool isUnitEnd);

int unitCoins(const QEMBOUnitScoreInfo& scores);  // for finishing it
std::string GetGoodAdviceByScore(const ReportScoreLevelJson& texts, int score, int id);
std::string GetRandAdvices(const ReportAdviceJson& texts, const std::string& numbers);  // "2@0@4": three numbered lines
std::string oneDecimal(double value);

}  // namespace app
