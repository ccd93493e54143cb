// Ranks of the country, the city and the monthly season.
#pragma once
#include "app/net/OwnService.h"
#include "app/net/records/Envelopes.h"

namespace app {

// type: 0 the country, 1 the city
struct UF_RankGetRequest : UF_BaseRequest {
  int type = 0, current = 0, pageSize = 0, topNum = 0;
  FIELDS(UF_BaseRequest, type, current, pageSize, topNum)
};
struct UF_RankGetResponseDataUser : Record {
  std::string appVersion, birthday, channel, cityCode, cityName, gender, headImage, photoFrame, isBindWechat,
      isUseWechatHead, lessonLevel, nickname, orderStatus, ownHead, ownSkin, password, phone, siteId, skin, userCode,
      userId, wechatId;
  int brainScore = 0, countryNum = 0, grade = 0, isFinishDayTask = 0, isFinishFirstLogin = 0, learnDay = 0,
      likeCount = 0, likesed = 0, loginCount = 0, pkCount = 0, pkWinCount = 0, recordStreak = 0, regionNum = 0;
  int64_t lastLoginDate = 0;
  FIELDS(Record, appVersion, birthday, brainScore, channel, cityCode, cityName, countryNum, gender, grade, headImage,
         photoFrame, isBindWechat, isFinishDayTask, isFinishFirstLogin, isUseWechatHead, lastLoginDate, learnDay,
         lessonLevel, likeCount, likesed, loginCount, nickname, orderStatus, ownHead, ownSkin, password, phone, pkCount,
         pkWinCount, recordStreak, regionNum, siteId, skin, userCode, userId, wechatId)
};
struct UF_RankGetResponseDataPB : Record {
  int current = 0, first = 0, last = 0, next = 0, pageCount = 0, pageSize = 0, prev = 0, rowCount = 0, start = 0;
  std::vector<UF_RankGetResponseDataUser> dataList;
  FIELDS(Record, current, dataList, first, last, next, pageCount, pageSize, prev, rowCount, start)
};
struct UF_RankGetResponseData : Record {
  UF_RankGetResponseDataPB pb;
  UF_RankGetResponseDataUser qemboUser;
  std::vector<std::string> userList;
  int topNum = 0;
  FIELDS(Record, pb, qemboUser, userList, topNum)
};
struct UF_RankGetResponse : DataReply<UF_RankGetResponseData> {};
// Rows of the older form of that reply: a child of the list, and the child that asked.
struct OlderRankRow : Record {
  std::string userid, headImage, nickname;
  int sex = 0, brainScore = 0, likes = 0;
  FIELDS(Record, userid, headImage, nickname, sex, brainScore, likes)
};
struct RankInfo : OlderRankRow {
  int isLikesed = 0;
  FIELDS(OlderRankRow, isLikesed)
};
struct UserRankInfo : OlderRankRow {
  int countryNum = 0, regionNum = 0;
  FIELDS(OlderRankRow, countryNum, regionNum)
};
struct UF_SeasonGiftListRequest : UF_BaseRequest {};
struct UF_SeasonGiftListResponseUserData : Record {
  std::string userId, headImage, photoFrame, nickname, gender, cityName, awardName, awardImage;
  int brainScore = 0;
  FIELDS(Record, userId, brainScore, headImage, photoFrame, nickname, gender, cityName, awardName, awardImage)
};
struct UF_SeasonGiftListResponseData : Record {
  int month = 0;
  std::vector<UF_SeasonGiftListResponseUserData> rankList;
  FIELDS(Record, month, rankList)
};
struct UF_SeasonGiftListResponse : DataReply<std::vector<UF_SeasonGiftListResponseData>> {};
struct UF_SeasonPreUserRankRequest : UF_BaseRequest {
  bool popup = false;
  FIELDS(UF_BaseRequest, popup)
};
struct UF_SeasonPreUserRankResponseUserData : Record {
  int rank = 0, brainScore = 0;
  std::string awardName, awardImage;
  bool expired = false;
  Own<bool> keepsake;  // a picture in the app: nothing is sent
  FIELDS(Record, rank, brainScore, awardName, awardImage, expired, keepsake)
};
struct UF_SeasonPreUserRankResponseData : Record {
  bool show = false;
  UF_SeasonPreUserRankResponseUserData userRank;
  int season = 0;
  std::string userId;
  FIELDS(Record, show, userRank, season, userId)
};
struct UF_SeasonPreUserRankResponse : DataReply<UF_SeasonPreUserRankResponseData> {};
struct UF_SeasonRankListRequest : UF_BaseRequest {
  int topNum = 0, personalTopPlus = 0;
  FIELDS(UF_BaseRequest, topNum, personalTopPlus)
};
struct UF_SeasonRankListResponseRankUserData : Record {
  std::string userId, headImage, nickname, gender, cityCode, cityName, photoFrame;
  int rank = 0, brainScore = 0, likeCount = 0;
  FIELDS(Record, userId, rank, brainScore, headImage, nickname, gender, cityCode, likeCount, cityName, photoFrame)
};
struct UF_SeasonRankListResponseSelfUserData : Record {
  int rank = 0, brainScore = 0, likeCount = 0;
  std::string headImage, nickname, gender, cityCode, cityName, photoFrame;
  FIELDS(Record, rank, brainScore, headImage, nickname, gender, cityCode, likeCount, cityName, photoFrame)
};
struct UF_SeasonRankListResponseData : Record {
  std::vector<UF_SeasonRankListResponseRankUserData> rankList;
  UF_SeasonRankListResponseSelfUserData userRank;
  std::string period;
  int season = 0, personalTopPlus = 0;
  std::vector<std::string> likeUserIdList;
  FIELDS(Record, rankList, userRank, period, season, personalTopPlus, likeUserIdList)
};
struct UF_SeasonRankListResponse : DataReply<UF_SeasonRankListResponseData> {};
struct UF_SeasonRankResponseUserData : Record {
  std::string userId, headImage, nickname, gender, cityCode, cityName;
  int rank = 0, brainScore = 0;
  FIELDS(Record, userId, rank, brainScore, headImage, nickname, gender, cityCode, cityName)
};
struct UF_SeasonRankResponseData : Record {
  bool show = false;
  std::vector<UF_SeasonRankResponseUserData> rankList;
  int season = 0;
  std::string userId;
  FIELDS(Record, show, rankList, season, userId)
};
struct UF_SeasonRankResponse : DataReply<UF_SeasonRankResponseData> {};
struct UF_CheckNeedFillAdressResponse : DataReply<bool> {};

}  // namespace app
