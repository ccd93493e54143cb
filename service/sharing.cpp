// What a family has shared with others, and the friends who helped it to points.
#include "service/Call.h"
#include "service/ReplyCode.h"
#include "service/records.h"

namespace app::service {

static constexpr int pointsForHelp = 1;
static constexpr size_t mostHelpers = 200;  // of one share

static std::string ownerBy(Call& call, const char* field, const std::string& value) {  // empty: nobody's
  return call.store.row("SELECT user FROM kept WHERE kind = 'share' AND value ->> ? = ?", {field, value})["user"]
      .text();
}
static std::string unused(Call& call, const char* field, int least, int most) {
  std::string drawn;
  do drawn = std::to_string(chance(least, most));
  while (!ownerBy(call, field, drawn).empty());
  return drawn;
}

// Asked again, it gives the same record: links that were sent stay good.
static Value addShare(Call& call) {
  const std::string code = call.name("code");
  if (!call.kept("share", code)) {
    Value share = map({{"id", unused(call, "id", 100000000, 999999999)},
                       {"inviteCode", unused(call, "inviteCode", 100000, 999999)},
                       {"userId", call.user()},
                       {"addTime", call.time()}});
    for (const char* field : {"code", "name", "description", "endDate"}) share.add(field, call.text(field));
    call.keep("share", code, share);
  }
  return record(call, "share", code);
}

// These requests name a share and no user. They are answered in the name of its owner.
template <Answer answer> static Value asOwner(Call& call) {
  const std::string owner = ownerBy(call, "id", call.name("shareId"));
  if (owner.empty()) throw Refusal{ReplyCode::refused, "there is no such share"};
  const Value body = map({{"userId", owner}, {"helperId", call.text("helperId", 64)}, {"name", call.text("name", 60)}});
  Call own = call.with(body);
  return answer(own);
}

// From the page that was shared. A friend counts once.
static Value help(Call& call) {
  const std::string helper = call.name("helperId");
  const size_t before = call.allKept("helper").size();
  if (call.kept("helper", helper)) throw Refusal{ReplyCode::helpedBefore, "this friend has helped already"};
  if (before >= mostHelpers) throw Refusal{ReplyCode::enoughHelpers, "enough friends have helped"};
  call.keep("helper", helper,
            map({{"id", std::to_string(before + 1)}, {"name", call.name("name")}, {"addTime", call.time()}}));
  change(call, "gold_coin", pointsForHelp, "help", "好友助力");
  return ok();
}

static Value helpersAfter(Call& call, int64_t seen) {
  return call.store.rows(R"(
      SELECT value ->> 'id' AS id, value ->> 'name' AS name, value ->> 'addTime' AS addTime FROM kept
      WHERE user = ? AND kind = 'helper' AND CAST(value ->> 'id' AS INTEGER) > ?
      ORDER BY CAST(value ->> 'id' AS INTEGER))",
                         {call.user(), seen});
}
static Value allHelpers(Call& call) { return ok(helpersAfter(call, 0)); }
static Value newHelpers(Call& call) {
  Value helpers = helpersAfter(call, call.kept("helpers", "seen").integer());
  call.count("helpers", "seen", int(helpers.size()));
  return ok(helpers);
}

static const Endpoints shares{
    {"qembo/share/add", addShare},
    {"qembo/share/get", [](Call& call) { return record(call, "share", call.name("code")); }},
    {"qembo/share/help", asOwner<help>},
    {"qembo/share/get-help-log", asOwner<allHelpers>},
    {"qembo/share/get-help-new-list", asOwner<newHelpers>},
};

}  // namespace app::service
