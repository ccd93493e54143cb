// Pay points ("ds" codes) by channel: those that a content column gives the buttons of an order page, and those that
// ship with the app.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <map>

#include "app/account/OrderDataMgr.h"
#include "app/core/BaseJson.h"
#include "app/core/ChannelEnum.h"
#include "app/net/records/Columns.h"

namespace app {

struct OrderPayBtnConfig {
  std::string name, price_ordered, price_normal, dsCode, productId, imgUrl, selectedUrl, tagUrl, orderedTagUrl;
};
struct OrderExpBtnConfig {
  std::string name, imgUrl, selectedUrl;
};

class DSMgr : public Singleton<DSMgr> {
 public:
  static constexpr const char* QEMBO_BAS = OrderDataMgr::PRODUCT_BAS;
  static constexpr const char* QEMBO_INC = OrderDataMgr::PRODUCT_INC;
  static constexpr const char* QEMBO_ADV = OrderDataMgr::PRODUCT_ADV;
  static constexpr const char* QEMBO_ALL = OrderDataMgr::PRODUCT_ALL;
  static constexpr const char* QEMBO_DIS = OrderDataMgr::PRODUCT_DIS;
  static inline std::vector<std::string> QEMBO_ORDER_CODE;
  static inline std::string orderPanelBgImgUrl;

  std::vector<OrderPayBtnConfig> orderBtnsConfigs;
  std::map<std::string, OrderExpBtnConfig> exp_btns_dic;  // further pictures, by name
  UnitColumnResponse unitResponse;

  // False: the column could not be had, or is not in its time.
  void InitPage(ChannelEnum channel, const std::string& pageCode, Handler<bool> callback);
  int GetDS(const std::string& productId) const;  // -1: there is none

 private:
  bool Take(ChannelEnum channel, const UnitColumnResponse& reply);
  void TakeButtons(const UnitColumnGroup& group);
  void TakePictures(const UnitColumnGroup& group);
};

struct ChannelDS : Record {
  std::string channel;
  std::vector<int> ds, dsfree;
  FIELDS(Record, channel, ds, dsfree)
};

class ChannelDSConfig : public BaseJson<ChannelDSConfig, ChannelDS> {
 public:
  ChannelDSConfig() : BaseJson("ChannelDS") {}
  std::vector<int> GetDS(ChannelEnum channel) const;
  std::vector<int> GetDSFree(ChannelEnum channel) const;

 private:
  std::vector<int> CodesOf(ChannelEnum channel, std::vector<int> ChannelDS::*list) const;
};

}  // namespace app
