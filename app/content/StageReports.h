// What the report of a unit tells the parents: its scores, and the texts and resources that go with them.
#pragma once
#include "app/content/QEMBOReportInfo.h"
#include "app/content/StageOpening.h"
#include "app/net/records/Reports.h"

namespace app {

class StageReports : public StageOpening {
 public:
  void DrawReport(int unit, bool isFree);  // at each end of the unit; what chance decides stays until the next one
  void GetReportDetails(int unit, bool isUnitEnd, bool isFree, Handler<const QEMBOReportInfo&> complete);
  const QEMBOReportInfo& GetDayReportInfo() const { return dayReportInfo; }
  const QEMBOReportResDetail* GetReportPoorDetail(const std::string& key) const;  // null: none
  const QEMBOReportResDetail* GetReportRecommendDetail(const std::string& key) const;
  void GetReportJson(Handler<const std::vector<ReportJsons>&> complete);
  void GetReportAdviceJson(Handler<const std::vector<ReportAdviceJson>&> complete);
  void GetReportScoreLevelJson(Handler<const std::vector<ReportScoreLevelJson>&> complete);

 protected:
  void LoadReportTexts();

 private:
  using Resources = std::map<std::string, QEMBOReportResDetail>;
  void LoadReportColumn(const std::string& userId, const char* column, Resources& to);

  QEMBOReportInfo dayReportInfo;
  Resources poorInfoDic, recommendInfoDic;
  std::vector<ReportJsons> reportJsons;
  std::vector<ReportAdviceJson> reportAdviceJsons;
  std::vector<ReportScoreLevelJson> reportScoreLevelJsons;
};

}  // namespace app
