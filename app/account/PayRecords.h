// What the pay services of the operators' editions send and answer. Signs, regions and addresses are samples of form.
#pragma once
#include "engine/fields.h"

namespace app {
using namespace eng;

// PayOtt::PayCallBack reads its JSON into this record and uses only productId. The values given
// here are what a newly made record starts with.
struct PayCallBackData : Record {
  int command = 0, responseCode = 0;
  std::string productId, lastOrderId, responseContent;
  FIELDS(Record, command, productId, responseCode, lastOrderId, responseContent)
};

struct ResponseContent : Record {
  int code = 0;
  bool cancelRenew = false;
  std::string text, orderId;
  std::vector<std::string> partnerItemIdList;
  FIELDS(Record, code, text, cancelRenew, orderId, partnerItemIdList)
};

// All fields are text, even ds and renewal, which OrderParamsHuawei holds as a number and a truth
// value. Values can't simply be copied from one to the other.
struct PayParams : Record {
  std::string orderType = "3year", pageName = "qembo_home", pageType, eleName = "button1", eleType = "button",
              continueType = "stop", videoCode, appVersion = "A", epgVersion = "4.8.0", apkVersion = "5.1.1",
              renewal = "true", ds = "289", sign = std::string(32, '0'), city = "110100", ip = "192.0.2.1", productId;
  FIELDS(Record, orderType, pageName, pageType, eleName, eleType, continueType, videoCode, appVersion, epgVersion,
         apkVersion, renewal, ds, sign, city, ip, productId)
};

// Count and price are text here too, and the product is spelled productID, unlike productId in the
// other records.
struct PayParamsMerrowtel : Record {
  std::string sign, key, productCount = "1", notifyUrl, optFlag = "VAS", sourceId = "1007", purchaseType = "0",
                         backPackage, backClass, userToken, productID, price, productName;
  FIELDS(Record, sign, key, productCount, notifyUrl, optFlag, sourceId, purchaseType, backPackage, backClass, userToken,
         productID, price, productName)
};

// The field isCyecle keeps its odd spelling in the declaration and in the FIELDS list; both have
// to change together.
struct PayParamsDravik : Record {
  std::string continueType = "auto", code = "0", productName = "脑力小世界", price = "200",
              orderId = "qembo-00000000-0000", orderConfigId = "tavisk_qembo", subject = "脑力小世界";
  bool isCyecle = true;
  FIELDS(Record, continueType, code, productName, price, orderId, orderConfigId, subject, isCyecle)
};

// Resembles PayParams but has neither eleType nor continueType, and its ds and renewal are not
// text. A field added here must also be entered in the FIELDS list, whose order differs from that
// of the declarations.
struct OrderParamsHuawei : Record {
  int ds = 0;
  bool renewal = true;
  std::string orderType = "3year", pageName = "20181220_tv_grzx500_column", pageType = "column", videoCode,
              appVersion = "hd", epgVersion = "5.2.0", apkVersion = "520", eleName = "0001000000000000",
              sign = std::string(32, '0'), city = "110100", ip = "192.0.2.1", productId;
  FIELDS(Record, ds, orderType, pageName, pageType, videoCode, appVersion, epgVersion, apkVersion, eleName, renewal,
         sign, city, ip, productId)
};

}  // namespace app
