// Texts of the learning reports, and steps of the guide already seen.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct ReportJsons : Record {
  std::string abilityType, profession, explain, character;
  FIELDS(Record, abilityType, profession, explain, character)
};
struct UF_GetReportReponse : DataReply<std::vector<ReportJsons>> {};
struct ReportAdviceJson : Record {
  std::string abilityType, id0, id1, id2, id3, id4;
  FIELDS(Record, abilityType, id0, id1, id2, id3, id4)
};
struct UF_GetReportAdviceReponse : DataReply<std::vector<ReportAdviceJson>> {};
struct ReportScoreLevelJson : Record {
  std::string abilityType, S0, S1, A0, A1, B0, B1, CD0, CD1;
  FIELDS(Record, abilityType, S0, S1, A0, A1, B0, B1, CD0, CD1)
};
struct UF_GetReportScoreLevelJson : DataReply<std::vector<ReportScoreLevelJson>> {};
// vip: whether the child is a member
struct UF_GetGuideCompetedRequest : UF_BaseRequest {
  RequestText guideType, guideKey;
  bool vip = false;
  FIELDS(UF_BaseRequest, guideType, guideKey, vip)
};
struct UF_GetGuideCompeted : Record {
  bool guideCompleted = false, totalGuideCompleted = false;
  FIELDS(Record, guideCompleted, totalGuideCompleted)
};
struct UF_GetGuideCompetedResponse : DataReply<UF_GetGuideCompeted> {};
struct UF_GetExpReportRequest : UF_BaseRequest {
  int lessonUnit = 0;
  FIELDS(UF_BaseRequest, lessonUnit)
};
struct UF_GetExpReportResponseData : Record {
  int testScore = 0;
  std::string testReport;
  FIELDS(Record, testScore, testReport)
};
struct UF_GetExpReportResponse : DataReply<UF_GetExpReportResponseData> {};

}  // namespace app
