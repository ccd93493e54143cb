// Games, units, lists and packages of lessons.
#pragma once
#include "app/net/records/Columns.h"
#include "app/net/records/Envelopes.h"

namespace app {

// code: several are joined by ","
struct GetUnitPlatformGameContentRequest : UF_BaseRequest {
  RequestText code;
  bool showExtra = false;
  FIELDS(UF_BaseRequest, code, showExtra)
};
struct ContentData : Record {
  std::string id, code, name, pinyin, type, imageUrl, extra, status, onlineTime, offlineTime, siteId, contentUrl,
      description;
  FIELDS(Record, id, code, name, pinyin, type, imageUrl, extra, status, onlineTime, offlineTime, siteId, contentUrl,
         description)
};
struct GetUnitPlatformGameContentResponse : DataReply<ContentData> {};
struct GetUnitPlatformGameContentBatchResponse : DataReply<std::vector<ContentData>> {};
struct UnitData : Record {
  std::string id, contentListCode, contentListName, contentListType, imageUrl, description, extra;
  bool charge = false;
  FIELDS(Record, id, contentListCode, contentListName, contentListType, charge, imageUrl, description, extra)
};
struct GetUnitPlatformUnitContentResponse : DataReply<UnitData> {};
struct ContentItem : Record {
  std::string id, code, name;
  int sequence = 0;
  FIELDS(Record, id, code, name, sequence)
};
struct ContentListRequest : GetUnitPlatformGameContentRequest {};
struct ContentListData : UnitData {
  std::string contentListStatus, siteId;
  std::vector<ContentItem> items;
  FIELDS(UnitData, contentListStatus, siteId, items)
};
struct ContentListResponse : DataReply<ContentListData> {};
// code: what the codes of the lists contain
struct UF_GetContentListRequest : UF_BaseRequest {
  RequestText code;
  FIELDS(UF_BaseRequest, code)
};
struct UF_GetContentData : Record {
  std::string contentListCode, contentListStatus, extra;
  bool charge = false;
  FIELDS(Record, contentListCode, charge, contentListStatus, extra)
};
struct UF_GetContentListResponse : DataReply<std::vector<UF_GetContentData>> {};
struct UF_ContentPkgDetailRequest : UF_GetContentListRequest {};
struct UF_ContentPkgContentData : Record {
  std::string name, code, imageUrl, extra, contentUrl;
  std::vector<std::string> tags;
  FIELDS(Record, name, code, imageUrl, extra, contentUrl, tags)
};
struct UF_ContentPkgDetailData : Record {
  std::string name, code, description, extra, imageUrl;
  std::vector<UF_ContentPkgContentData> contents;
  std::vector<UF_ContentTagData> tags;
  FIELDS(Record, name, code, description, extra, imageUrl, contents, tags)
};
struct UF_ContentPkgDetailResponse : DataReply<UF_ContentPkgDetailData> {};
struct UF_ContentDetailRequest : UF_GetContentListRequest {};
struct UF_ContentDetailData : UF_ContentPkgContentData {
  std::string contentUrl0() const { return jsonOf(contentUrl)["url0"].text(); }
  std::string contentUrl1() const { return jsonOf(contentUrl)["url1"].text(); }

  // ---- for others: nothing in the app calls these ----
  std::string imageUrl0() const { return jsonOf(imageUrl)["img0"].text(); }
};
// code 21400: no longer offered
struct UF_ContentDetailResponse : DataReply<UF_ContentDetailData> {};
struct UF_GetFreeStrategyRequest : UF_BaseRequest {
  RequestText contentCode, userType;
  FIELDS(UF_BaseRequest, contentCode, userType)
};
struct UF_GetFreeStrategyData : Record {
  bool canPlay = false;
  int duration = 0;
  FIELDS(Record, canPlay, duration)
};
struct UF_GetFreeStrategyResponse : DataReply<UF_GetFreeStrategyData> {};
// rightSubtype: several are joined by ","
struct UF_MyLessionRequest : UF_BaseRequest {
  RequestText rightSubtype;
  bool showTags = false;
  FIELDS(UF_BaseRequest, rightSubtype, showTags)
};
struct UF_MyExtraLesson : Record {
  std::string rightCode, rightType, rightSubtype, rightEndTime, name, imageUrl, description, extra;
  std::vector<UF_ContentTagData> tags;
  FIELDS(Record, rightCode, rightType, rightSubtype, rightEndTime, name, imageUrl, description, extra, tags)

  // ---- for others: nothing in the app calls these ----
  std::string imageUrl0() const { return jsonOf(imageUrl)["img0"].text(); }
};
struct UF_MyLessionResponse : DataReply<std::vector<UF_MyExtraLesson>> {};

}  // namespace app
