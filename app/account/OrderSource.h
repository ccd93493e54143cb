// Where the wish to buy arose. The page that leads to an order says so here; orders and their logs tell it.
#pragma once
#include "app/core/DataTool.h"
#include "app/core/Singletons.h"

namespace app {

class OrderSourceLog : public Singleton<OrderSourceLog> {
 public:
  const std::string& GetOrderSourceCode();  // never empty
  std::string GetOrderSourceType();         // "game" of "20191203_orderSource_3_2_game"
  void SetOrderSoureCode(const std::string& sourceCodeSet);
  void SetOrderVideoCode(const std::string& code) { videoCode = code; }
  const std::string& GetOrderVideoCode() const { return videoCode; }

  // ---- for others: nothing in the app calls these ----
  void ResetOrderSoureCode() { sourceCode.clear(); }

 private:
  std::string sourceCode, videoCode;
};

class OrderEntry : public Singleton<OrderEntry> {  // the part of the course in which the child was
 public:
  void SetOrderEntry(const std::string& entryName) { orderEntry = entryName; }
  void SetOrderEntry(int unit) { orderEntry = "QB_unit" + std::to_string(unit) + "_album"; }
  void SetOrderEntry(StageTypeEnum stage);
  const std::string& GetOrderEntry() const;

 private:
  std::string orderEntry;
};

struct OrderConstants {  // commands of the order system
  static constexpr int COMMAND_UNITED_ORDER_AUTH = 101;
  static constexpr int COMMAND_UNITED_ORDER_ORDER = 102;
  static constexpr int COMMAND_UNITED_ORDER_CANCEL_RENEW = 103;
  static constexpr int COMMAND_UNITED_ORDER_UNEXPIRED_LIST = 104;
  static constexpr int COMMAND_UNITED_ORDER_HISTORY_LIST = 105;
  static constexpr int COMMAND_UNITED_ORDER_GET_STATUS = 106;
  static constexpr int COMMAND_OTHER_INFO = 107;
};

}  // namespace app
