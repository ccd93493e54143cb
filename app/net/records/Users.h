// The child's own record and what changes it.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_InfoGetResponseData : Record {
  std::string appVersion, birthday, channel, cityCode, extra, gender, headImage, id, isBindWechat, isUseWechatHead,
      lessonLevel, nickname, orderStatus, ownHead, ownSkin, photoFrame, skin, password, phone, siteId, userCode, userId,
      wechatId;
  int brainScore = 0, coinsNum = 0, countryNum = 0, grade = 0, isFinishDayTask = 0, isFinishFirstLogin = 0,
      learnDay = 0, likeCount = 0, likesed = 0, loginCount = 0, pkCount = 0, pkWinCount = 0, recordStreak = 0,
      regionNum = 0;
  int64_t firstLoginDate = 0, lastLoginDate = 0;
  FIELDS(Record, appVersion, birthday, brainScore, channel, cityCode, coinsNum, countryNum, extra, firstLoginDate,
         gender, grade, headImage, id, isBindWechat, isFinishDayTask, isFinishFirstLogin, isUseWechatHead,
         lastLoginDate, learnDay, lessonLevel, likeCount, likesed, loginCount, nickname, orderStatus, ownHead, ownSkin,
         photoFrame, skin, password, phone, pkCount, pkWinCount, recordStreak, regionNum, siteId, userCode, userId,
         wechatId)
};
struct UF_LoginRequest : UF_BaseRequest {
  RequestText channel, apkVersion, appVersion, orderStatus, ip, oldUserId, platform, deviceCode, deviceType, macAddress,
      osVersion;
  FIELDS(UF_BaseRequest, channel, apkVersion, appVersion, orderStatus, ip, oldUserId, platform, deviceCode, deviceType,
         macAddress, osVersion)
};
struct UF_LoginResponseData : UF_InfoGetResponseData {
  std::string ip;
  FIELDS(UF_InfoGetResponseData, ip)
};
struct UF_LoginResponse : DataReply<UF_LoginResponseData> {};
struct UF_InfoGetRequest : UF_BaseRequest {};
struct UF_InfoGetResponse : DataReply<UF_InfoGetResponseData> {};
struct UF_InfoUpdateRequest : UF_BaseRequest {
  RequestText nickname, gender, birthday, headImage, isUseWechatHead, skin, photoFrame;
  FIELDS(UF_BaseRequest, nickname, gender, birthday, headImage, isUseWechatHead, skin, photoFrame)
};
struct UF_InfoUpdateResponse : DataReply<std::string> {};
struct UF_AgeGroupRequest : UF_BaseRequest {
  RequestText ageGroup;
  bool reset = false;
  FIELDS(UF_BaseRequest, ageGroup, reset)
};
struct UF_AgeGroupResponseData : Record {
  std::string userId, ageGroup;
  bool reset = false;
  FIELDS(Record, userId, ageGroup, reset)
};
struct UF_AgeGroupResponse : DataReply<UF_AgeGroupResponseData> {};
struct UF_GetNickRequest : Record {
  RequestText appCode, gender;
  FIELDS(Record, appCode, gender)
};
struct UF_GetNickResponse : DataReply<std::string> {};
// code: the liked user; type "user", actionType "like"
struct UF_LikeRequest : UF_BaseRequest {
  RequestText code, type, actionType, extra;
  FIELDS(UF_BaseRequest, code, type, actionType, extra)
};
struct UF_LikeResponse : DataReply<std::string> {};
struct UF_CheckTextRequest : UF_BaseRequest {
  RequestText text;
  FIELDS(UF_BaseRequest, text)
};
struct UploadUrlData : Record {
  std::string url;
  FIELDS(Record, url)
};
struct UF_UploadUserHeadImgResponse : DataReply<UploadUrlData> {};
struct UF_AddPhoRequest : Record {
  RequestText appCode, userId, ownHeads;
  FIELDS(Record, appCode, userId, ownHeads)
};
struct UF_AddPhoResponse : DataReply<std::string> {};
struct UF_UpdateBrainRequest : UF_BaseRequest {
  int brainScore = 0;
  FIELDS(UF_BaseRequest, brainScore)
};
struct UF_UpdateBrainResponse : UF_BaseResponse {};
struct UF_UpdateWinRequest : UF_BaseRequest {
  bool winning = false;
  FIELDS(UF_BaseRequest, winning)
};
struct UF_UpdateWinResponse : UF_BaseResponse {};
struct UF_GetWinningStreakRequest : UF_BaseRequest {};
struct UF_GetWinningStreakResponse : DataReply<int> {};
struct UF_UpdateLeanGradeRequest : UF_BaseRequest {
  int grade = 0;
  FIELDS(UF_BaseRequest, grade)
};
struct UF_UpdateLeanGradeResponse : UF_BaseResponse {};
// type: "access" at the start of the day's task, "finish" at its end
struct UF_UpdateDayTaskRequest : UF_BaseRequest {
  RequestText type;
  FIELDS(UF_BaseRequest, type)
};
struct UF_UpdateDayTaskResponse : DataReply<std::string> {};
struct UF_AchievementRequest : UF_BaseRequest {
  RequestText lessonLevel;
  FIELDS(UF_BaseRequest, lessonLevel)
};
struct UF_AchievementResponseData : Record {
  std::string achieveId, giftId, medalId, id, lessonLevel, siteId, userId;
  FIELDS(Record, achieveId, giftId, medalId, id, lessonLevel, siteId, userId)
};
struct UF_AchievementResponse : DataReply<UF_AchievementResponseData> {};
struct UF_UpdateAchievementRequest : Record {
  RequestText appCode, userId, lessonLevel, medalId, achieveId, giftId;
  FIELDS(Record, appCode, userId, lessonLevel, medalId, achieveId, giftId)
};
struct UF_UpdateAchievementResponse : DataReply<std::string> {};
struct UF_WechatRequest : Record {
  RequestText appCode, userId, channel;
  int64_t sceneId = 0;
  FIELDS(Record, appCode, userId, sceneId, channel)
};
struct UF_WechatResponseData : Record {
  std::string qrcode, url;
  FIELDS(Record, qrcode, url)
};
struct UF_WechatResponse : DataReply<UF_WechatResponseData> {};
struct UF_WeChatSendRequest : Record {
  RequestText appCode, openId, userId, name, usedTime, content, accuracy, rankings, url;
  FIELDS(Record, appCode, openId, userId, name, usedTime, content, accuracy, rankings, url)
};
struct UF_WeChatSendResponse : DataReply<std::string> {};
struct UF_UpdateMainDataRequest : Record {
  RequestText appCode, userId, extraKey, extraVale;
  FIELDS(Record, appCode, userId, extraKey, extraVale)
};
struct UF_GetDailyCachedDataRequest : Record {
  RequestText appCode, userId, key, defaultValue;
  FIELDS(Record, appCode, userId, key, defaultValue)
};
struct UF_UpdateDailyCachedDataRequest : Record {
  RequestText appCode, userId, key, value;
  FIELDS(Record, appCode, userId, key, value)
};
struct GetUserCodeRequest : Record {
  RequestText userid;
  FIELDS(Record, userid)
};
struct GetUserCodeResponse : UF_BaseResponse {
  std::string userCode;
  FIELDS(UF_BaseResponse, userCode)
};

}  // namespace app
