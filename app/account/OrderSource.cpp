/*
 * Remembers which page led to an order and in which part of the course the child was, for orders
 * and logs to read later. The web and trail modules reach the source through functions that the
 * announcement at the end puts into them. What is set stays until it is set again, so a page must
 * report its source before the order is made.
 */
#include "app/account/OrderSource.h"

#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"

namespace app {

// An empty code is replaced by the default at the first reading and stored, so setting an empty
// code amounts to going back to the default.
const std::string& OrderSourceLog::GetOrderSourceCode() {
  if (sourceCode.empty()) sourceCode = LogPnlName::order_source_order;
  return sourceCode;
}
// Takes the part after the last underscore. A code without one yields a single piece and gets the
// general column type instead.
std::string OrderSourceLog::GetOrderSourceType() {
  const std::vector<std::string> pieces = StringHelper::Split(GetOrderSourceCode(), '_');
  return pieces.size() < 2 ? LogPnlName::targetTypeColumn : pieces.back();
}
void OrderSourceLog::SetOrderSoureCode(const std::string& sourceCodeSet) {
  sourceCode = sourceCodeSet;
  Log::Debug("SetOrderSourceDEBUG-" + sourceCode);
}

// Primary and any other stage share the last branch.
void OrderEntry::SetOrderEntry(StageTypeEnum stage) {
  if (stage == StageTypeEnum::Advance) orderEntry = "QB_space_column";
  else if (stage == StageTypeEnum::Medium) orderEntry = "QB_animalcity_column";
  else orderEntry = "QB_knowledge_column";
}
// A missing entry is only logged; the caller still gets the empty text.
const std::string& OrderEntry::GetOrderEntry() const {
  if (orderEntry.empty()) Log::Info("orderEntry为空");
  return orderEntry;
}

ANNOUNCE(orderSource) {
  WebMgr::GetOrderSourceCode = [] { return OrderSourceLog::Instance()->GetOrderSourceCode(); };
  // Source and video are set together, so an order that begins without a video also wipes out the
  // previous one's.
  TrailManager::rooms.orderBegins = [](const std::string& source, const std::string& video) {
    OrderSourceLog::Instance()->SetOrderSoureCode(source);
    OrderSourceLog::Instance()->SetOrderVideoCode(video);
  };
}

}  // namespace app
