// What a user holds for a time: memberships and packs of lessons.
#include <algorithm>

#include "service/orders.h"

namespace app::service {

constexpr int64_t secondsPerDay = 86400;

static Value running(Call& call) {
  return call.store.rows(R"(
      SELECT id, coalesce(content ->> 'productId', 'qembo') AS product, content ->> 'orderType' AS type,
        content ->> 'orderDate' AS date, content ->> 'expires' AS expires
      FROM orders WHERE user = ? AND status = 'member' AND expires > ? ORDER BY id)",
                         {call.user(), call.now});
}

// What a guest has played of the course is behind it: a family loses nothing by paying.
static void goOnBehindTrial(Call& call) {
  const int64_t before = call.kept("user", "grade").integer();
  const Value played = call.store.rows(R"(
      SELECT CAST(stageCode AS INTEGER) AS grade FROM score WHERE user = ? AND kind = 'trial' ORDER BY 1)",
                                       {call.user()});
  int64_t grade = before;
  for (const auto& [none, level] : played.members()) grade += level["grade"].integer() == grade + 1;
  if (grade > before) call.keep("user", "grade", grade);
}

void addMembership(Call& call, const std::string& orderType, int days, const std::string& productId) {
  int64_t start = call.now;
  const Value held = running(call);
  for (const auto& [none, row] : held.members())
    if (row["product"].text() == productId) start = std::max(start, row["expires"].integer());
  const Value membership = map({{"productId", productId},
                                {"orderType", orderType},
                                {"orderDate", call.time()},
                                {"expires", start + days * secondsPerDay}});
  call.store.rows("INSERT INTO orders (user, status, content) VALUES (?, 'member', ?)", {call.user(), membership});
  if (productId == wholeCourse) goOnBehindTrial(call);
}

bool holds(Call& call, const std::string& orderType) {
  const Value held = running(call);
  return std::ranges::any_of(held.members(), [&](const auto& row) { return row.value["type"].text() == orderType; });
}

static Value feePoints(Call& call) {
  Value rows = Value::list();
  const Value held = running(call);
  for (const auto& [none, row] : held.members())
    rows.add(map({{"code", row["product"]},
                  {"orderId", std::to_string(row["id"].integer())},
                  {"orderType", row["type"]},
                  {"orderDate", row["date"]},
                  {"expiredDate", call.time("%F %T", row["expires"].integer() - call.now)}}));
  return map({{"code", ReplyCode::ok}, {"feepointList", rows}});
}

static Value isMember(Call& call) {
  if (!running(call).size()) throw Refusal{ReplyCode::refused, "no membership"};
  return ok();
}

static Value renewsItself(Call& call) { return map({{"code", ReplyCode::ok}, {"signed", holds(call, "month_auto")}}); }

static Value right(Call& call) {  // to a package of films; no data: it was not bought
  return ok(jsonOf(call.kept("right", call.name("rightCode")).text()));
}

static const Endpoints memberships{
    {"united/order/unexpired-feepoint-list", feePoints},
    {"united/order/auth", isMember},
    {"order-auto-renew/has", renewsItself},
    {"ssg/mall/right/get-unexpired-right-by", right},
};

}  // namespace app::service
