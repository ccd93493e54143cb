// The orders that the signed-in user holds, and which lessons they open. Whoever has just bought something calls
// OrderDataMgr::Instance()->Authen(...).
#pragma once
#include "app/core/DataTool.h"
#include "app/core/Singletons.h"

namespace app {

struct QEMBOOrder {
  std::string productId, orderType;
  std::string offLine;  // when it was ordered

  bool operator==(const QEMBOOrder& other) const {  // one that lacks product or type equals none
    return !productId.empty() && !orderType.empty() && productId == other.productId && orderType == other.orderType;
  }
  std::vector<StageTypeEnum> GetOpenStage() const;
};

class OrderDataMgr : public Singleton<OrderDataMgr> {
 public:
  static constexpr const char* order_type_3year = "3year";
  static constexpr const char* order_type_year = "year";
  static constexpr const char* order_type_month = "month";
  static constexpr const char* order_type_quarter = "quarter@1";
  static constexpr const char* order_type_month_auto = "month_auto";
  static constexpr const char* PRODUCT = "qembo";  // membership; the others are packs of lessons
  static constexpr const char* PRODUCT_ALL = "qembo-all";
  static constexpr const char* PRODUCT_BAS = "qembo-bas";
  static constexpr const char* PRODUCT_INC = "qembo-inc";
  static constexpr const char* PRODUCT_ADV = "qembo-adv";
  static constexpr const char* PRODUCT_DIS = "qembo-dis";  // the first two together

  // Asks anew for the entitlement and then for the orders. Always calls back: true when the user holds any.
  void Authen(Handler<bool> complete = {});
  void LoadOrders(Handler<bool> complete);  // the second half of that
  void ClearOrder();                        // another user comes
  void AddOrderProduct(const QEMBOOrder& order);

  const std::vector<QEMBOOrder>& GetOrderList() const { return order_list; }
  int OrderCount() const { return int(order_list.size()); }
  std::string GetOrderType() const;  // the user's label in logs: "free", "year", "ordered13"
  bool IsContainProduct(const std::string& productId) const;
  bool IsContainProductOrderType(const std::string& productId, const std::string& orderType) const;
  bool OrderedYQM() const;  // a member by year, quarter or month

  bool IsOpenLesson(StageTypeEnum stage) const;
  bool IsOpenUnit(int gameUnit) const;

  // ---- for others: nothing in the app calls these ----
  void BuyMonthOrder();
  bool IsOpenAllLesson() const;
  int GetOpenMaxGrade() const;
  void PayAuth(int orderIndex, bool isSuccess);
  void PayOrder(int orderIndex, bool isSuccess, const std::string& responseContent);

 private:
  std::string PacksLabel() const;
  std::vector<QEMBOOrder> order_list;
};

}  // namespace app
