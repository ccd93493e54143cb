// Scores of the levels, and the free trial. A level's grade is (unit - 1) * 5 + level.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_GetAllSatageInfoRequest : UF_BaseRequest {};
struct UF_GetAllSatageInfoResponseData : Record {
  std::string id, siteId, userId, stageCode, stageType, createTime;
  int stageTime = 0, correctCount = 0, errorCount = 0, stageScore = 0, systemStageScore = 0, systemStageTime = 0,
      systemCorrectCount = 0, systemErrorCount = 0;
  FIELDS(Record, id, siteId, userId, stageCode, stageType, stageTime, correctCount, errorCount, stageScore, createTime,
         systemStageScore, systemStageTime, systemCorrectCount, systemErrorCount)
};
struct UF_GetAllSatageInfoResponse : DataReply<std::vector<UF_GetAllSatageInfoResponseData>> {};
// stageCode: (unit - 1) * 5 + level; stageType: the name of an ability, such as "Logic"
struct UF_UpdateStageInfoRequest : UF_BaseRequest {
  RequestText stageCode, stageType;
  int stageTime = 0, correctCount = 0, errorCount = 0, stageScore = 0;
  FIELDS(UF_BaseRequest, stageCode, stageType, stageTime, correctCount, errorCount, stageScore)
};
struct UF_UpdateStageInfoResponse : UF_BaseResponse {};
struct UF_FreeTrialInfoRequest : UF_BaseRequest {};
struct TrialUnitList : Record {
  int unit = 0, grade = 0;
  bool hasTrialed = false;
  FIELDS(Record, unit, grade, hasTrialed)
};
struct TrialUnitScore : Record {
  int unit = 0, grade = 0, gradeScore = 0, gradeTime = 0, correctCount = 0, errorCount = 0;
  FIELDS(Record, unit, grade, gradeScore, gradeTime, correctCount, errorCount)
};
struct UF_FreeTrialInfoResponseData : Record {
  bool freeTrialFlag = false;
  std::vector<TrialUnitList> trialUnitList;
  std::vector<TrialUnitScore> trialUnitScoreList;
  FIELDS(Record, freeTrialFlag, trialUnitList, trialUnitScoreList)
};
// code 12404: no trial begun
struct UF_FreeTrialInfoResponse : DataReply<UF_FreeTrialInfoResponseData> {};
struct UF_FreeTrialListResponseData : Record {
  std::vector<TrialUnitList> trialUnitList;
  FIELDS(Record, trialUnitList)
};
struct UF_FreeTrialUnitRequest : UF_BaseRequest {
  int unit = 0, grade = 0, gradeScore = 0, gradeTime = 0, correctCount = 0, errorCount = 0;
  FIELDS(UF_BaseRequest, unit, grade, gradeScore, gradeTime, correctCount, errorCount)
};
struct UF_FreeTrialUnitResponseData : Record {
  std::string ageGroup;
  bool freeTrialFlag = false;
  std::vector<TrialUnitList> trialUnitList;
  FIELDS(Record, ageGroup, freeTrialFlag, trialUnitList)
};
struct UF_FreeTrialUnitResponse : DataReply<UF_FreeTrialUnitResponseData> {};
struct UF_UpdateUnitMaxScoreRequest : UF_BaseRequest {
  std::vector<std::string> stageCodeList;
  FIELDS(UF_BaseRequest, stageCodeList)
};
struct UnitMaxScore : Record {
  std::string id, siteId, userId, stageCode, stageType, createTime;
  int stageTime = 0, correctCount = 0, errorCount = 0, stageScore = 0;
  FIELDS(Record, id, siteId, userId, stageCode, stageType, stageTime, correctCount, errorCount, stageScore, createTime)
};
struct UF_UpdateUnitMaxScoreResponse : DataReply<std::vector<UnitMaxScore>> {};
struct UF_GetUnitLatestScoreRequest : UF_UpdateUnitMaxScoreRequest {};
struct UnitLatestScore : UnitMaxScore {};
struct UF_GetUnitLatestScoreResponse : DataReply<std::vector<UnitLatestScore>> {};
struct RecordUnitGameLogRequest : UF_BaseRequest {
  RequestText logType, gameCode, unitCode, entryGameTime, orderType, entry, extra;
  int duration = 0, level = 0;
  bool pass = false;
  double score = 0;
  FIELDS(UF_BaseRequest, logType, gameCode, unitCode, duration, level, pass, score, entryGameTime, orderType, entry,
         extra)
};

}  // namespace app
