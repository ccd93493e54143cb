// The day-day-up tower.
#pragma once
#include "app/net/OwnService.h"
#include "app/net/records/Envelopes.h"

namespace app {

struct DayDayUpEndRestartRequest : UF_BaseRequest {
  RequestText orderType, contentCode, taskCode, score;
  bool pass = false;
  int progress = 0;
  FIELDS(UF_BaseRequest, orderType, contentCode, pass, taskCode, score, progress)
};
struct DayDayUpEndRestartData : Record {
  bool targetPass = false;
  int targetProgress = 0, progress = 0, difficultyRank = 0;
  std::string contentCode, extra;
  Own<std::string> play;  // that is paid for this floor and not over
  FIELDS(Record, targetPass, targetProgress, progress, difficultyRank, contentCode, extra, play)
};
struct DayDayUpEndRestartResponse : DataReply<DayDayUpEndRestartData> {};
struct DayDayUpFloorRestartRequest : UF_BaseRequest {
  RequestText contentCode, orderType, taskCode, play;  // play: its name, by which it is paid once
  int progress = 0;
  void fields(FieldList& list) {
    UF_BaseRequest::fields(list);
    list.add("contentCode, orderType, taskCode, progress", {contentCode, orderType, taskCode, progress});
    OwnService::Add(list, "play", {play});
  }
};
struct DayDayUpFloorRestartData : DayDayUpEndRestartData {};
struct DayDayUpFloorRestartResponse : DataReply<DayDayUpFloorRestartData> {};
struct DayDayUpGameScoreRequest : UF_BaseRequest {
  RequestText orderType, taskCode;
  FIELDS(UF_BaseRequest, orderType, taskCode)
};
struct DayDayUpGameScoreData : Record {
  std::string contentCode, score;
  int progress = 0;
  FIELDS(Record, contentCode, progress, score)
};
struct DayDayUpGameScoreResponse : DataReply<std::vector<DayDayUpGameScoreData>> {};
struct DayDayUpConfigRequest : UF_BaseRequest {
  RequestText taskCode, orderType;
  FIELDS(UF_BaseRequest, taskCode, orderType)
};
struct DayDayUpStartRequest : UF_BaseRequest {
  RequestText contentCode, orderType, taskCode, play;
  void fields(FieldList& list) {
    UF_BaseRequest::fields(list);
    list.add("contentCode, orderType, taskCode", {contentCode, orderType, taskCode});
    OwnService::Add(list, "play", {play});
  }
};
struct DayDayUpEndRequest : UF_BaseRequest {
  RequestText orderType, contentCode, taskCode, score;
  bool pass = false;
  FIELDS(UF_BaseRequest, orderType, contentCode, pass, taskCode, score)
};
struct DayDayUpRestartRequest : DayDayUpStartRequest {};
struct DayDayUpGiftRequest : UF_BaseRequest {
  RequestText categoryCode;
  FIELDS(UF_BaseRequest, categoryCode)
};
struct DayDayUpConfigData : DayDayUpEndRestartData {};
struct DayDayUpEndData : DayDayUpEndRestartData {};
struct DayDayUpStartData : Record {
  int userCount = 0, integral = 0;
  FIELDS(Record, userCount, integral)
};
struct DayDayUpRestartData : DayDayUpStartData {};
struct DayDayUpGiftItem : Record {
  std::string name, imageUrl;
  Own<bool> keepsake;  // a picture in the app: nothing is sent
  FIELDS(Record, name, imageUrl, keepsake)
  std::string Image0Url() const { return jsonOf(imageUrl)["img0"].text(); }
};
struct DayDayUpGiftData : Record {
  std::string orderStatus, realName, phone, address;
  DayDayUpGiftItem gift;
  FIELDS(Record, orderStatus, realName, phone, address, gift)
};
struct DayDayUpConfigResponse : DataReply<DayDayUpConfigData> {};
struct DayDayUpEndResponse : DataReply<DayDayUpEndData> {};
struct DayDayUpStartResponse : DataReply<DayDayUpStartData> {};
struct DayDayUpRestartResponse : DataReply<DayDayUpRestartData> {};
struct DayDayUpGiftResponse : DataReply<DayDayUpGiftData> {};

}  // namespace app
