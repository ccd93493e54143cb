// What orders and gifts share.
#pragma once
#include "service/Call.h"

namespace app::service {

const Value& goods(Call& call, const char* kind, const std::string& code);  // refuses a code that the table lacks
int inStock(Call& call, const std::string& skuCode);
std::string picturesOf(const Value& good);  // as the mall lists them, in a text of JSON

inline constexpr const char* wholeCourse = "qembo";
// A running membership is prolonged.
void addMembership(Call& call, const std::string& orderType, int days, const std::string& productId = wholeCourse);
bool holds(Call& call, const std::string& orderType);  // a membership of that type that has not run out

}  // namespace app::service
