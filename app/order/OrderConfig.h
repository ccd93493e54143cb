// What an order page offers: products with their prices and pay codes, buttons and pictures. Operators lay the page out
// in content columns; prices come from the mall's SKUs.
#pragma once
#include "app/net/records/Columns.h"
#include "app/net/records/Orders.h"

namespace app {

enum class QEMBOOrderType {
  None,
  Month,
  Season,
  Year,
  AutoMonth,
  ThreeYear,
  LessonAll,
  LessonLow,
  LessonMid,
  LessonHigh,
  Other
};
std::string codeOf(QEMBOOrderType type);  // the order system's text: "quarter", "qembo-all"
QEMBOOrderType ParseOrderType(const std::string& productId, const std::string& orderType);

struct QEMBOProductConfig : Record {
  enum class Tag { Unknown, XiaoMiVip, XiaoMiBg, BigGiftVip, BigGiftBg, BigGiftPanel, BigGiftOldSign };

  QEMBOOrderType type = QEMBOOrderType::None;
  Tag tag = Tag::Unknown;
  int giftFrameCount = 1;  // of a picture that moves
  float interval = 0.1f;   // seconds a frame
  std::string name, imgUrl, selectedUrl, tagUrl, orderedTagUrl, skuCode, productId, orderType, activCode, giftCode;
  std::string priceOrdered, dsCodeOrdered, priceNormal, dsCodeNormal;  // yuan and pay code: for members, for others
  std::string realPrice;                                               // fen
  FIELDS(Record, type, tag, giftFrameCount, interval, name, imgUrl, selectedUrl, tagUrl, orderedTagUrl, skuCode,
         productId, orderType, activCode, giftCode, priceOrdered, dsCodeOrdered, priceNormal, dsCodeNormal, realPrice)

  bool isBigGift() const { return !giftCode.empty(); }
  const std::string& price() const;   // the members' one, if there is one, only for those who have paid
  const std::string& dsCode() const;  // the members' one also during a trial
  void TakeTerms(const QEMBOProductConfig& sku);
};
QEMBOProductConfig::Tag TryParseProductTag(const std::string& text);
QEMBOProductConfig ParseOrderProductConfig(const PageDetailResponseMaterial& material);
std::vector<QEMBOProductConfig> ParseProductConfigBySkus(const std::vector<ProductSkuListData>& skuList);
std::string parseExtraAttr(const Value& extraData, const std::string& key);

struct QEMBOOrderConfig : Record {
  std::string bgImgUrl;  // relative to the base of pictures
  std::vector<QEMBOProductConfig> productConfigs;
  FIELDS(Record, bgImgUrl, productConfigs)
  void Clear() { productConfigs.clear(); }
};

enum class QEMBOOrderBtnType { Unknown, Letter, Desc, MyOrder, Login, KeFu, BackBtn };
QEMBOOrderBtnType TryParseOrderBtnType(const std::string& text);
struct QEMBOOrderBtnConfig : Record {
  QEMBOOrderBtnType type = QEMBOOrderBtnType::Unknown;
  std::string name, imgUrl, selectedUrl;
  FIELDS(Record, type, name, imgUrl, selectedUrl)
};
QEMBOOrderBtnConfig parseOrderBtnConfig(const PageDetailResponseMaterial& material);

struct QEMBOLetterConfig : Record {  // to the parents
  std::string leftArrowUrl, rightArrowUrl;
  std::vector<std::string> letterUrls;
  FIELDS(Record, leftArrowUrl, rightArrowUrl, letterUrls)
  void Clear() { *this = {}; }
};

struct QEMBOOrderInfo : Record {  // an order that the user holds
  QEMBOOrderType type = QEMBOOrderType::None;
  std::string productId, orderType, desc, orderDate, expiredDate;
  FIELDS(Record, type, productId, orderType, desc, orderDate, expiredDate)
};
struct QEMBOOrderMyListInfo {
  std::string PayTime, Status;
};

std::string pictureUrl(const Value& path);  // the whole address; empty when no path is given

}  // namespace app
