// Props, head pictures, skins, photo frames and cups.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_PropGetRequest : UF_BaseRequest {};
struct UF_PropGetResponseDataProp : Record {
  std::string code, createTime, createUser, description, fragmentCount, id, imageUrl, isHave, name, siteId, status,
      type;
  std::vector<std::string> imageUrlList, listFile;
  int propPrice = 0;
  FIELDS(Record, code, createTime, createUser, description, fragmentCount, id, imageUrl, imageUrlList, isHave, listFile,
         name, propPrice, siteId, status, type)
};
struct UF_PropGetResponseData : Record {
  std::string createTime, id, propCode, propStatus, propType, siteId, updateTime, userId;
  UF_PropGetResponseDataProp prop;
  int propCount = 0;
  FIELDS(Record, createTime, id, prop, propCode, propCount, propStatus, propType, siteId, updateTime, userId)
};
struct UF_PropGetResponse : DataReply<std::vector<UF_PropGetResponseData>> {};
// propType: several are joined by ","
struct UF_PropUser : UF_BaseRequest {
  RequestText propType;
  FIELDS(UF_BaseRequest, propType)
};
struct UF_PropUserResponseData : Record {
  std::string id, propCode, propName, propPrice, imageUrl, description, isHad;
  int propCount = 0;
  FIELDS(Record, id, propCode, propName, propPrice, imageUrl, description, isHad, propCount)
};
struct UF_PropUserListResponse : DataReply<std::vector<UF_PropUserResponseData>> {};
struct UF_PropUseRequest : UF_BaseRequest {
  RequestText propCode, orderType, role;
  FIELDS(UF_BaseRequest, propCode, orderType, role)
};
struct UF_PropUseResponse : UF_BaseResponse {};
struct UF_PropAddRequest : UF_PropUseRequest {
  RequestText propType;
  int propNumber = 0;
  FIELDS(UF_PropUseRequest, propType, propNumber)
};
struct PropAddResponse : UF_BaseResponse {};
struct OwnedWithCodeRequest : UF_BaseRequest {
  RequestText code, propType;
  FIELDS(UF_BaseRequest, code, propType)
};
struct OwnedWithCodeResponseData : UF_PropUserResponseData {};
struct OwnedWithCodeResponse : DataReply<std::vector<OwnedWithCodeResponseData>> {};
struct ProvidePropByTypeRequest : UF_BaseRequest {
  RequestText propType, orderType, role;
  int propNumber = 0;
  FIELDS(UF_BaseRequest, propType, propNumber, orderType, role)
};
struct ProvidePropByTypeResponse : UF_BaseResponse {};
struct UF_GetPropDetailsRequest : Record {
  RequestText appCode, propCode;
  int index = 0;
  FIELDS(Record, appCode, propCode, index)
};
// imageUrl: a JSON list of addresses
struct UF_GetPropDetailsResponseData : Record {
  std::string code, name, imageUrl;
  FIELDS(Record, code, name, imageUrl)
};
struct UF_GetPropDetailsResponse : DataReply<UF_GetPropDetailsResponseData> {
  std::string Image1Url() const { return jsonOf(data.imageUrl)[size_t(0)].text(); }
};
struct UF_ListPhotoFrameRequest : UF_BaseRequest {};
struct UF_ListPhotoFrameData : Record {
  std::string propCode, propName, imageUrl, description;
  bool had = false;
  FIELDS(Record, propCode, propName, imageUrl, description, had)
};
struct UF_ListPhotoFrameResponse : DataReply<std::vector<UF_ListPhotoFrameData>> {};
struct UserProp : Record {  // a row of the older list of props
  std::string id, userid, propCode;
  int num = 0;
  FIELDS(Record, id, userid, propCode, num)
};
struct UserPropData : UF_PropUserResponseData {};
struct UF_GetUserPropListResponse : DataReply<std::vector<UserPropData>> {};
struct UF_GetUserPropListReqest : UF_PropUser {};

}  // namespace app
