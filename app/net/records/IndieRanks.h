// Ranks and quiz questions of the stand-alone games.
#pragma once
#include "app/net/OwnService.h"
#include "app/net/records/Envelopes.h"

namespace app {

struct IndieLastRankInfoRequest : UF_BaseRequest {
  RequestText rankingCode;
  FIELDS(UF_BaseRequest, rankingCode)
};
struct IndieLastRankInfoData : Record {
  int rank = 0;
  std::string awardName, awardImage;
  bool expired = false;
  Own<bool> keepsake;  // a picture in the app: nothing is sent
  FIELDS(Record, rank, awardName, awardImage, expired, keepsake)
};
struct IndieLastRankInfoResponse : DataReply<IndieLastRankInfoData> {};
struct AddRankDataRequest : UF_BaseRequest {
  RequestText rankingCode, gradeCode, extra, monthExtra, activityExtra;
  int64_t compositeScore = 0, activityScore = 0, monthScore = 0;
  bool notOnList = false, monthList = false;
  FIELDS(UF_BaseRequest, rankingCode, compositeScore, gradeCode, extra, notOnList, monthList, monthExtra, activityExtra,
         activityScore, monthScore)
};
struct GetAllRankScoreRequest : UF_BaseRequest {
  RequestText rankingCode, gradeCode;
  bool monthList = false;
  FIELDS(UF_BaseRequest, rankingCode, gradeCode, monthList)
};
struct GetBestScoreRequest : UF_BaseRequest {
  RequestText rankingCode, gradeCode;
  FIELDS(UF_BaseRequest, rankingCode, gradeCode)
};
struct GetRankListRequest : IndieLastRankInfoRequest {};
struct GetRewardListRequest : IndieLastRankInfoRequest {};
struct GetRankActivityConfigRequest : IndieLastRankInfoRequest {};
struct GetRankListByActivityRequest : UF_BaseRequest {
  RequestText rankingCode;
  bool monthList = false;
  FIELDS(UF_BaseRequest, rankingCode, monthList)
};
struct GetExamRandListRequest : UF_BaseRequest {
  RequestText count, category;
  bool showContentCode = false;
  FIELDS(UF_BaseRequest, count, showContentCode, category)
};
struct AddRankDataResponseData : Record {
  std::string extra;
  int ranking = 0;
  bool newRecord = false, existActivity = false;
  FIELDS(Record, extra, ranking, newRecord, existActivity)
};
struct GetAllRankScoreResponseData : Record {
  std::string activityExtra, extra, monthExtra;
  int activityRanking = 0, monthRanking = 0, ranking = 0;
  FIELDS(Record, activityExtra, extra, monthExtra, activityRanking, monthRanking, ranking)
};
struct GetBestScoreResponseData : Record {
  std::string extra;
  int ranking = 0;
  FIELDS(Record, extra, ranking)
};
struct GetRankItem : Record {
  std::string userId, extra, nickname, headImage;
  int rank = 0;
  FIELDS(Record, userId, extra, nickname, headImage, rank)
};
struct GetRankListResponseData : Record {
  std::vector<GetRankItem> rankingList;
  GetRankItem currentUserRanking;
  FIELDS(Record, rankingList, currentUserRanking)
};
struct GetRewardListResponseData : Record {
  std::vector<GetRankItem> rankingList;
  int winningRank = 0, awardSize = 0;
  FIELDS(Record, rankingList, winningRank, awardSize)
};
struct GetSeasonRewardListResponseData : Record {
  int season = 0;
  std::vector<GetRankItem> rankList;
  Own<bool> keepsake;
  FIELDS(Record, season, rankList, keepsake)
};
struct GetRankActivityConfigData : Record {
  std::string activityCode, activtyName, rankingCode, beginTime, endTime, description, imageUrl, extra,
      effectiveActivityCode;
  int rankingSize = 0, seasonMonth = 0, awardSize = 0;
  FIELDS(Record, activityCode, activtyName, rankingCode, beginTime, endTime, rankingSize, seasonMonth, awardSize,
         description, imageUrl, extra, effectiveActivityCode)
};
struct GetRankListByActivityData : Record {
  std::vector<GetRankItem> rankingList;
  GetRankItem currentUserRanking;
  GetRankActivityConfigData activityConfig;
  bool haveWinnerList = false;
  FIELDS(Record, rankingList, currentUserRanking, activityConfig, haveWinnerList)
};
struct ExamRandInfoData : Record {
  std::string code, name, category, optionInfo, extra;
  FIELDS(Record, code, name, category, optionInfo, extra)
};
struct AddRankDataResponse : DataReply<AddRankDataResponseData> {};
struct GetAllRankScoreResponse : DataReply<GetAllRankScoreResponseData> {};
struct GetBestScoreResponse : DataReply<GetBestScoreResponseData> {};
struct GetRankListResponse : DataReply<GetRankListResponseData> {};
struct GetRewardListResponse : DataReply<GetRewardListResponseData> {};
struct GetSeasonRewardListResponse : DataReply<std::vector<GetSeasonRewardListResponseData>> {};
struct GetRankActivityConfigResponse : DataReply<GetRankActivityConfigData> {};
struct GetRankListByActivityResponse : DataReply<GetRankListByActivityData> {};
struct GetExamRandListResponse : DataReply<std::vector<ExamRandInfoData>> {};

}  // namespace app
