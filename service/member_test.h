// For tests that need a member: an order is placed and paid, as a host does it.
#pragma once
#include "engine/value.h"
#include "service/Server.h"

namespace app::service {

inline bool buyMembership(Server& server, const std::string& user = "g1", const std::string& term = "year") {
  eng::Value reply;  // the term is "month", "quarter" or "year"
  const std::string order = R"({"clientId":")" + user + R"(","skuCode":"qembo_)" + term + R"("})";
  eng::parseJson(server.answer("ssg/mall/order/place-order", order), reply);
  eng::parseJson(server.answer("united/order/pay", eng::toJson(reply["data"]["sdkParameter"])), reply);
  return reply["status"].text() == "paid";
}

}  // namespace app::service
