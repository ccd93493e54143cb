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
  using Text = std::string;
  using Urls = std::vector<Text>;
  using Product = QEMBOProductConfig;
  using Paid = Handler<bool, const Text& /*message*/>;

  void Initialize(const Text& /*userId*/, Handler<bool> complete) { complete(true); }

  // ---- the order page ----
  void GetOrderConfig(const Text& userId, Handler<const QEMBOOrderConfig&> complete);
  // Another column, with the SKUs known so far. Null: it could not be had.
  void GetOrderConfig(const Text& userId, const Text& code, Handler<const QEMBOOrderConfig*> complete);
  void GetBigGiftOrderConfig(const Text& userId, Handler<const QEMBOOrderConfig&> complete);
  // Null when there is none, as below. An empty code asks for the first gift.
  void GetSingleBigGiftOrderConfig(const Text& userId, const Text& skuCode, Handler<const Product*> complete);
  void GetYearOrderConfig(const Text& userId, Handler<const Product*> complete);
  void GetSingleOrderConfig(const Text& userId, Handler<const Product&> complete);  // of one package of lessons
  void GetOrderBtnConfig(const Text& userId, Handler<const std::vector<QEMBOOrderBtnConfig>&> complete);
  void GetParentLetter(const Text& userId, Handler<const QEMBOLetterConfig&> complete);
  void GetLessonDesc(const Text& userId, Handler<const Urls&> complete);
  void GetBigGiftConfig(const Text& userId, const Text& skuCode, Handler<const Urls&> complete);

  // ---- what the user has ordered ----
  void GetOrderList(const Text& userId, Handler<const std::vector<QEMBOOrderInfo>&> complete);
  void CheckProductOrdered(const Text& userId, QEMBOOrderType orderType, Handler<bool> complete);
  void GetOrderMyList(const Text& userId, Handler<const std::vector<QEMBOOrderMyListInfo>&> complete);  // the latest

  // ---- buying, through an Android host; one purchase at a time ----
  void Pay(const Text& userId, const Product& config, const QEMBOOrderSourceInfo& sourceInfo, Paid complete);
  void Pay(const Text& userId, const Product& config, const Text& tikect, const QEMBOOrderSourceInfo& sourceInfo,
           Paid complete);
  void PayVedio(const Text& userId, const Product& config, const Text& pkgCode, const Text& pkgType,
                const Text& pkgSubType, const Text& contentCode, Paid complete);
  static QEMBOPayParam CreatePayParam(const Text& userId, const Product& config, const QEMBOOrderSourceInfo& sourceInfo,
                                      const Text& ticket);
  static Text GetSourceTypeName(QEMBOOrderSourceType sourceType);
  // No channel of this build has work to do at these moments.
  void PayInit(const Text& /*userId*/) {}
  void PayActionInit(const Text& /*userId*/, const QEMBOOrderSourceInfo&) {}
  void PayActionComplete(const Text& /*userId*/, const Text& /*payResultStr*/, const QEMBOOrderSourceInfo&, Paid) {}

 private:
  using Materials = std::vector<PageDetailResponseMaterial>;
  void ReadColumn(const Text& userId, const Text& code, Handler<const Materials&> complete);
  void ReadPictures(const Text& userId, const Text& code, Handler<const Urls&> complete);
  void LoadOrderPage(const Text& userId, const PageDetailResponseData& page, Handler<> complete);
  void LoadProductConfig(const Text& userId, const Text& skus, Handler<> complete);
  void LoadBigGiftListConfig(const Text& userId, Handler<> complete);
  void WithOrderPage(const Text& userId, Handler<> then);
  void ParseOrderConfig(const PageDetailResponseData& pageDetail);
  const Product* GetProductConfig(const Text& skuCode) const;
  const Product* GetYearProductConfig() const;
  void Purchase(const QEMBOPayParam& param, const Text& orderType, const Text& videoCode, Handler<> grant,
                Paid complete);

  std::vector<Product> m_productConfigDic;  // by SKU, in the mall's order; fetched once in a run
  QEMBOOrderConfig m_orderConfig;
  Product m_singleProductConfig;
  std::map<Text, Text> m_bigGiftListDic;  // the column of pictures by SKU
  std::vector<QEMBOOrderInfo> m_orderInfos;
  double m_orderInfosTimestamp = 0;
  bool isPaying = false;
};

}  // namespace app
