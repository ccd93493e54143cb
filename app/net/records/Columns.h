// Content columns: groups of materials that the server publishes under a code. Texts named imageUrl and extra are
// themselves JSON, such as {"img0": path}.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

// filter: which fields the reply carries, such as "data[groups[materials[name,text]]]"; all when empty
struct PageDetailsRequest : UF_BaseRequest {
  RequestText code, filter;
  bool showExtra = false, showTags = false;
  FIELDS(UF_BaseRequest, code, showExtra, showTags, filter)
};
// Of one column; the second asks for the `extra` texts of its groups and materials, too.
inline PageDetailsRequest detailsRequest(const std::string& userId, const std::string& code) {
  return {{.userId = userId}, code};
}
inline PageDetailsRequest detailsWithExtra(const std::string& userId, const std::string& code) {
  return {{.userId = userId}, code, {}, true};
}
struct UF_ContentTagData : Record {
  std::string tagCode, tagName;
  FIELDS(Record, tagCode, tagName)
};
struct PageDetailResponseMaterial : Record {
  std::string type, objectCode, text, imageUrl, name, extra, description, path;
  std::vector<UF_ContentTagData> tags;
  FIELDS(Record, type, objectCode, text, imageUrl, name, extra, description, path, tags)
  std::string Image0Url() const { return jsonOf(imageUrl)["img0"].text(); }
  std::string ToString() const { return toJson(*this); }
};
// description: the channel it serves; extra: which materials each app version sees (QEMBOParseHelper.h)
struct PageDetailResponseGroup : Record {
  std::string name, description, extra, imageUrl;
  std::vector<PageDetailResponseMaterial> materials;
  FIELDS(Record, name, description, extra, imageUrl, materials)
};
struct PageDetailResponseData : Record {
  std::string code;
  std::vector<PageDetailResponseGroup> groups;
  FIELDS(Record, code, groups)
};
struct PageDetailsResponse : DataReply<PageDetailResponseData> {};
struct BatchPageDetailsRequest : UF_BaseRequest {
  std::vector<std::string> codes;
  bool showExtra = false, showTags = false;
  RequestText filter;
  FIELDS(UF_BaseRequest, codes, showExtra, showTags, filter)
};
struct BatchPageDetailsResponse : DataReply<std::vector<PageDetailResponseData>> {};
struct UnitColumnRequest : Record {
  RequestText appCode, code;
  bool showExtra = false;
  FIELDS(Record, appCode, code, showExtra)
};
struct UnitColumnMaterials : Record {
  std::string id, code, name, type, objectCode, imageUrl, description, text, extra;
  int sequence = 0;
  FIELDS(Record, id, code, name, type, objectCode, imageUrl, description, sequence, text, extra)
};
struct UnitColumnGroup : Record {
  std::string id, code, name, imageUrl;
  int sequence = 0;
  std::vector<UnitColumnMaterials> materials;
  FIELDS(Record, id, code, name, imageUrl, sequence, materials)
};
struct UnitColumnData : Record {
  std::string id, code, name, type, path, imageUrl, description, onlineDate, offlineDate;
  std::vector<UnitColumnGroup> groups;
  FIELDS(Record, id, code, name, type, path, imageUrl, description, onlineDate, offlineDate, groups)
};
struct UnitColumnResponse : DataReply<UnitColumnData> {};
struct UF_IOSReviewResponseDataMaterial : Record {
  std::string extra;
  FIELDS(Record, extra)

  // ---- for others: nothing in the app calls these ----
  bool showFlag() const { return jsonOf(extra)["show"].text() != "0"; }
};
struct UF_IOSReviewResponseDataGroup : Record {
  std::vector<UF_IOSReviewResponseDataMaterial> materials;
  FIELDS(Record, materials)
};
struct UF_ISOReviewResponseData : Record {
  std::vector<UF_IOSReviewResponseDataGroup> groups;
  FIELDS(Record, groups)
};
struct UF_ISOReviewResponse : DataReply<UF_ISOReviewResponseData> {};
struct HomePageYYConfigResParameter : UF_BaseRequest {
  RequestText code;
  bool showExtra = false;
  FIELDS(UF_BaseRequest, code, showExtra)
};
struct TemplateJsonUrlRequest : UF_BaseRequest {
  RequestText version;
  FIELDS(UF_BaseRequest, version)
};
struct TemplateJsonUrlData : Record {
  std::string version, jsonUrl;
  FIELDS(Record, version, jsonUrl)
};
// code 20106: the version held is current
struct TemplateJsonUrlResponse : DataReply<TemplateJsonUrlData> {};
struct FlowColumnRequest : UF_BaseRequest {
  RequestText code;
  bool showExtra = false, showTags = false;
  FIELDS(UF_BaseRequest, code, showExtra, showTags)
};
struct FlowColumnMaterial : UnitColumnMaterials {
  bool showName = false;
  std::string path;
  FIELDS(UnitColumnMaterials, showName, path)
};
struct FlowColumnGroup : Record {
  std::string id, code, name, imageUrl, templateCode, description, extra;
  bool showName = false, enabled = false;
  int sequence = 0;
  std::vector<FlowColumnMaterial> materials;
  FIELDS(Record, id, code, name, showName, imageUrl, sequence, enabled, templateCode, description, extra, materials)
};
struct FlowColumnData : Record {
  std::string id, code, name, type, path, imageUrl, description, onlineDate, offlineDate;
  std::vector<FlowColumnGroup> groups;
  FIELDS(Record, id, code, name, type, path, imageUrl, description, onlineDate, offlineDate, groups)
};
struct FlowColumnResponse : DataReply<FlowColumnData> {};

}  // namespace app
