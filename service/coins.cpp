// Coins, points and vouchers: a balance is the sum of its changes.
#include <cstdlib>

#include "service/Call.h"

namespace app::service {

// No total is stored anywhere: it is added up from the entries at each call.
int balance(Call& call, const std::string& type) {
  return int(
      call.store.row("SELECT sum(count) AS count FROM purse WHERE user = ? AND type = ?", {call.user(), type})["count"]
          .integer());
}

// The sign of count tells giving from taking. With 20 left, -30 would lead to -10 and is refused
// before anything is written. Returns the new balance.
int change(Call& call, const std::string& type, int count, const std::string& source, const std::string& description) {
  const int left = balance(call, type) + count;
  if (left < 0) throw Refusal{ReplyCode::tooFewPoints, "there is not enough of " + type};
  call.store.rows(
      "INSERT INTO purse (user, type, count, source, description, extra, addTime) VALUES (?, ?, ?, ?, ?, ?, ?)",
      {call.user(), type, count, source, description, call.text("extra", 5000), call.time()});
  return left;
}

// A rule is listed, or names its coins at its end, as in "coins_50".
int reward(Call& call, const std::string& strategy, const std::string& description) {
  const Value& rule = call.content.table("strategies")[strategy];
  // In "coins_50" the underscore is at 5, so the digits start at 6. When none is found, rfind
  // gives the largest size_t, and adding 1 wraps it to 0.
  const size_t digits = strategy.rfind('_') + 1;  // 0: there is none
  // A listed rule goes before the number in its name.
  const int count = rule ? int(rule["integral"].integer()) : digits ? std::atoi(strategy.c_str() + digits) : 0;
  // The limits also catch a name without digits at its end, for which the count is 0.
  if (count < 1 || count > 1000) throw Refusal{ReplyCode::refused, "there is no reward " + strategy};
  // Counted only for rules marked "once": the first time gives 1 and passes, the second gives 2
  // and is refused.
  if (rule["once"].truth() && call.count("rewarded", strategy) > 1)
    throw Refusal{ReplyCode::refused, "this reward was given before"};
  // Returns the coins given, not the balance that change() reports.
  change(call, rule ? rule["type"].text() : "integral", count, strategy, description);
  return count;
}

static std::string typeAsked(Call& call) {
  const std::string type = call.text("type", 30);
  return type.empty() ? "integral" : type;
}

static Value consume(Call& call) {
  const int count = call.number("count");
  // The request names a positive count, which is booked as a negative one: 30 becomes -30. The
  // reply is what is left.
  return ok(change(call, typeAsked(call), -count, call.text("source"), call.text("description")));
}

static Value logOf(Call& call, int first, int size) {
  // Sorted by purse.id, since a plain id would mean the text of the same name in the result, where
  // "9" comes after "10". The sign is always printed, as in "+50" or "-30".
  Value rows = call.store.rows(R"(
      SELECT CAST(id AS TEXT) AS id, addTime, printf('%+d', count) AS count, description, extra,
        CASE WHEN count < 0 THEN 'consume' ELSE 'add' END AS operation, source, type, user AS userId
      FROM purse WHERE user = ? AND type = ? ORDER BY purse.id DESC LIMIT ? OFFSET ?)",
                               {call.user(), call.name("integralType"), size, first});
  return rows;
}

static Value logPage(Call& call) {
  const Page page = pageAsked(call);
  // The total is counted apart, because the rows fetched below are those of one page only.
  const Value all = call.store.row("SELECT count(*) AS count FROM purse WHERE user = ? AND type = ?",
                                   {call.user(), call.name("integralType")});
  return ok(pageOf(logOf(call, page.first(), page.size), page.number, page.size, int(all["count"].integer())));
}

static Value pointsForVouchers(Call& call) {
  const int vouchers = call.number("pointCount");
  if (!vouchers) throw Refusal{ReplyCode::nothingToExchange, "no vouchers were named"};
  // Checked here although change() would refuse as well, because that would reply with
  // tooFewPoints instead.
  if (vouchers > balance(call, "voucher")) throw Refusal{ReplyCode::tooFewVouchers, "there are not as many vouchers"};
  // One voucher becomes one gold coin. "current" in the reply is the balance of gold coins, not of
  // vouchers.
  change(call, "voucher", -vouchers, "exchange", "");
  return ok(map({{"current", change(call, "gold_coin", vouchers, "exchange", "点券兑换")}, {"increment", vouchers}}));
}

static const Endpoints coins{
    {"ssg/integral/get-integral",
     [](Call& call) {
       return ok(map({{"count", balance(call, typeAsked(call))}}));
     }},
    {"ssg/integral/add-user-integral",
     [](Call& call) { return ok(reward(call, call.name("strategyCode"), call.text("description"))); }},
    {"ssg/integral/consume-user-integral", consume},
    {"ssg/integral/get-integral-log", [](Call& call) { return ok(logOf(call, 0, 20000)); }},
    {"ssg/integral/get-integral-log-by-page", logPage},
    {"ssg/integral/get-integral-strategy-info",
     [](Call& call) {
       const std::string code = call.name("code");
       // An unknown code gives an empty list and no error.
       Value rules = Value::list();
       if (const Value& rule = call.content.table("strategies")[code])
         rules.add(map({{"code", code}, {"name", rule["name"]}, {"integral", rule["integral"]}}));
       return ok(rules);
     }},
    {"qembo/user/exchange-integral-with-point", pointsForVouchers},
};

}  // namespace app::service
