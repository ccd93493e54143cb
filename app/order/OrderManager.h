// What the order pages offer, and the purchase of it: QB::Order->Pay(...). Every completion comes once, also when a
// request fails, and may be left out.
#pragma once
#include <map>

#include "app/core/GameEntry.h"
#include "app/order/OrderConfig.h"

namespace app {

enum class QEMBOOrderSourceType { Column, Game, Album, Series, Activity, PopBox };

struct QEMBOOrderSourceInfo {  // where a purchase was started
  std::string sourcePageCode;
  QEMBOOrderSourceType sourceType = QEMBOOrderSourceType::Column;
  std::string videoCode, contentId;
};

struct QEMBOPayParam : Record {  // what the host gets
  std::string token, channelCode, productCode, userId, clientId, skuCode, appCode, ds, baseApiUrl, bossApi, pageName,
      pageType, extra, appVersion, epgVersion, apkVersion, deductionType, userGiftId, hwUrlCallback, groupName,
      clientName, clientPhone, clientAddress, videoCode, entry, payChannelType, termUnitParam;
  int skuQuantity = 1;
  bool test = false, vip = false;
  FIELDS(Record, token, channelCode, productCode, userId, clientId, skuCode, skuQuantity, appCode, ds, test, baseApiUrl,
         bossApi, pageName, pageType, extra, vip, appVersion, epgVersion, apkVersion, deductionType, userGiftId,
         hwUrlCallback, groupName, clientName, clientPhone, clientAddress, videoCode, entry, payChannelType,
         termUnitParam)
};
struct QEMBOPayParamExtra : Record {  // the right to a package of videos
  std::string price, rightCode, rightType, rightSubtype, openId, deviceId, accessToken;
  FIELDS(Record, price, rightCode, rightType, rightSubtype, openId, deviceId, accessToken)
};
struct QEMBOPayResponseData : Record {
  std::string responseContent, orderType;
  FIELDS(Record, responseContent, orderType)
};
struct QEMBOPayResponse : Record {  // what the host answers
  int code = -1;                    // only a 0 that is there means paid
  std::string data;
  FIELDS(Record, code, data)
  QEMBOPayResponseData payData() const;
};

class OrderManager : public VexoManager {
 public:
  using Urls = std::vector<std::string>;
  using Product = QEMBOProductConfig;
  using Paid = Handler<bool, const std::string& /*message*/>;

  void Initialize(const std::string& /*userId*/, Handler<bool> complete) { complete(true); }

  // ---- the order page ----
  void GetOrderConfig(const std::string& userId, Handler<const QEMBOOrderConfig&> complete);
  // Another column, with the SKUs known so far. Null: it could not be had.
  void GetOrderConfig(const std::string& userId, const std::string& code, Handler<const QEMBOOrderConfig*> complete);
  void GetBigGiftOrderConfig(const std::string& userId, Handler<const QEMBOOrderConfig&> complete);
  // Null when there is none, as below. An empty code asks for the first gift.
  void GetSingleBigGiftOrderConfig(const std::string& userId, const std::string& skuCode,
                                   Handler<const Product*> complete);
  void GetYearOrderConfig(const std::string& userId, Handler<const Product*> complete);
  void GetSingleOrderConfig(const std::string& userId, Handler<const Product&> complete);  // of one package of lessons
  void GetOrderBtnConfig(const std::string& userId, Handler<const std::vector<QEMBOOrderBtnConfig>&> complete);
  void GetParentLetter(const std::string& userId, Handler<const QEMBOLetterConfig&> complete);
  void GetLessonDesc(const std::string& userId, Handler<const Urls&> complete);
  void GetBigGiftConfig(const std::string& userId, const std::string& skuCode, Handler<const Urls&> complete);

  // ---- what the user has ordered ----
  void GetOrderList(const std::string& userId, Handler<const std::vector<QEMBOOrderInfo>&> complete);
  void CheckProductOrdered(const std::string& userId, QEMBOOrderType orderType, Handler<bool> complete);
  void GetOrderMyList(const std::string& userId,
                      Handler<const std::vector<QEMBOOrderMyListInfo>&> complete);  // the latest

  // ---- buying, through an Android host; one purchase at a time ----
  void Pay(const std::string& userId, const Product& config, const QEMBOOrderSourceInfo& sourceInfo, Paid complete);
  void Pay(const std::string& userId, const Product& config, const std::string& tikect,
           const QEMBOOrderSourceInfo& sourceInfo, Paid complete);
  void PayVedio(const std::string& userId, const Product& config, const std::string& pkgCode,
                const std::string& pkgType, const std::string& pkgSubType, const std::string& contentCode,
                Paid complete);
  static QEMBOPayParam CreatePayParam(const std::string& userId, const Product& config,
                                      const QEMBOOrderSourceInfo& sourceInfo, const std::string& ticket);
  static std::string GetSourceTypeName(QEMBOOrderSourceType sourceType);

  // ---- for others: nothing in the app calls these, and no channel of this build has work to do then ----
  void PayInit(const std::string& /*userId*/) {}
  void PayActionInit(const std::string& /*userId*/, const QEMBOOrderSourceInfo&) {}
  void PayActionComplete(const std::string& /*userId*/, const std::string& /*payResultStr*/,
                         const QEMBOOrderSourceInfo&, Paid) {}

 private:
  using Materials = std::vector<PageDetailResponseMaterial>;
  void ReadColumn(const std::string& userId, const std::string& code, Handler<const Materials&> complete);
  void ReadPictures(const std::string& userId, const std::string& code, Handler<const Urls&> complete);
  void LoadOrderPage(const std::string& userId, const PageDetailResponseData& page, Handler<> complete);
  void LoadProductConfig(const std::string& userId, const std::string& skus, Handler<> complete);
  void LoadBigGiftListConfig(const std::string& userId, Handler<> complete);
  void WithOrderPage(const std::string& userId, Handler<> then);
  void ParseOrderConfig(const PageDetailResponseData& pageDetail);
  const Product* GetProductConfig(const std::string& skuCode) const;
  const Product* GetYearProductConfig() const;
  void Purchase(const QEMBOPayParam& param, const std::string& orderType, const std::string& videoCode, Handler<> grant,
                Paid complete);

  std::vector<Product> m_productConfigDic;  // by SKU, in the mall's order; fetched once in a run
  QEMBOOrderConfig m_orderConfig;
  Product m_singleProductConfig;
  std::map<std::string, std::string> m_bigGiftListDic;  // the column of pictures by SKU
  std::vector<QEMBOOrderInfo> m_orderInfos;
  double m_orderInfosTimestamp = 0;
  bool isPaying = false;
};

}  // namespace app
