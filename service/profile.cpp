// The user record: what the app knows of a child, and how parents change it.
#include <algorithm>

#include "service/photos.h"
#include "service/tasks.h"

namespace app::service {

// What is kept for the child wins over the content's first values. The numeric id comes from the
// user table, so login puts the row there before it calls this.
Value userRecord(Call& call) {
  const std::string user = call.user();
  const Value id = call.store.row("SELECT id FROM user WHERE code = ?", {user})["id"];
  const Value kept = call.allKept("user");
  Value record = map({{"userId", user}, {"id", std::to_string(id.integer())}, {"ip", "127.0.0.1"}});
  // The new_child table decides which fields are copied: something kept under a name it lacks does
  // not get in here.
  for (const auto& [field, first] : call.content.table("new_child").members())
    record.add(field, kept[field] ? kept[field] : first);
  record.set("headImage", pictureSent(call, record["headImage"].text()));
  record.set("coinsNum", balance(call, "integral"));
  record.set("isFinishDayTask", int(call.kept("today", "dayTask").integer()));
  Value extra = call.allKept("extra");
  extra.set("point_balance", std::to_string(balance(call, "voucher")));
  if (kept["ageGroup"]) extra.set("ageGroup", kept["ageGroup"]);
  if (const Value units = trialUnits(call)) extra.set("trialUnitList", units);
  record.add("extra", toJson(extra));
  return record;
}

static Value login(Call& call) {
  call.store.rows("INSERT OR IGNORE INTO user (code) VALUES (?)", {call.user()});
  call.count("user", "loginCount");
  // now counts seconds, while both dates are kept in milliseconds. The first one is written once
  // and then stays, the last one is replaced at each login.
  if (!call.kept("user", "firstLoginDate")) call.keep("user", "firstLoginDate", call.now * 1000);
  call.keep("user", "lastLoginDate", call.now * 1000);
  return ok(userRecord(call));
}

static Value update(Call& call) {
  // Compared before the loop below keeps the new headImage; afterwards the record would already
  // show it and the deed would not be counted. Both sides have gone through pictureSent, so like
  // is compared with like.
  if (const std::string picture = pictureSent(call, call.text("headImage"));
      !picture.empty() && picture != userRecord(call)["headImage"].text()) {
    countDeed(call, "head");
    forgetPhotos(call, picture);
  }
  // An empty field leaves the kept value alone, so nothing can be blanked out through this call.
  for (const char* field : {"nickname", "gender", "birthday", "headImage", "isUseWechatHead", "skin", "photoFrame"})
    if (const std::string value = call.text(field, 100); !value.empty()) call.keep("user", field, value);
  // instr is 0 where the text is absent, so this drops the user's answers that mention userId,
  // which may carry the fields just changed.
  call.store.rows("DELETE FROM answered WHERE user = ? AND instr(reply, 'userId')",
                  {call.user()});  // with the old ones
  return ok("");
}

static Value randomName(Call& call) {
  const Value& names = call.content.table("names")[call.text("gender") == "F" ? "F" : "M"];
  // Comes before the draw, which would otherwise get the range 0 to -1.
  if (!names.size()) throw Refusal{ReplyCode::refused, "there are no names"};
  return ok(names[size_t(chance(0, int(names.size()) - 1))]);
}

// Asking for a step shows it, so the next time it counts as done.
static Value guide(Call& call) {
  const std::string step = call.name("guideKey");
  const bool done = bool(call.kept("guide", step));
  if (step != "totalGuide") call.keep("guide", step, 1);
  // Looked up after the keep above, so a first request for backFrontGuide answers guideCompleted
  // false but totalGuideCompleted true.
  const bool all = call.kept("guide", "backFrontGuide") || call.kept("guide", "mapIntroduceGuide");
  return ok(map({{"guideCompleted", done}, {"totalGuideCompleted", all}}));
}

// All of it comes with each login.
static Value updateExtra(Call& call) {
  constexpr int64_t mostBytes = 1 << 20;
  const std::string key = call.name("extraKey"), value = call.text("extraVale", 20000);
  // The key being written is left out of the sum, as its old value is about to be replaced. The
  // cast to BLOB makes length count bytes, like size() below, and not characters. With 1,048,000
  // bytes under other keys, a key of 8 and a value of 568 just fit the 1,048,576.
  const Value others = call.store.row(R"(SELECT sum(length(CAST(key || value AS BLOB))) AS bytes FROM kept
                                         WHERE user = ? AND kind = 'extra' AND key <> ?)",
                                      {call.user(), key});
  if (others["bytes"].integer() + int64_t(key.size() + value.size()) > mostBytes)
    throw Refusal{ReplyCode::refused, "too much is kept with this child"};
  call.keep("extra", key, value);
  return ok("");
}

static const Endpoints profile{
    {"qembo/user/login", login},
    {"qembo/user/get-user", [](Call& call) { return ok(userRecord(call)); }},
    {"qembo/user/update", update},
    {"qembo/user/update-extra", updateExtra},
    {"qembo/user/update-grade",
     [](Call& call) {
       // It only rises, also when a lower one arrives late.
       call.keep("user", "grade", std::max<int64_t>(call.number("grade"), call.kept("user", "grade").integer()));
       return ok();
     }},
    {"qembo/user/update-own-heads",
     [](Call& call) {
       call.keep("user", "ownHead", call.text("ownHeads", 5000));
       return ok("");
     }},
    {"qembo/user/update-day-task",
     [](Call& call) {
       if (call.name("type") == "finish") {  // until midnight, also for who begins it anew
         call.keep("today", "dayTask", 1, call.midnight());
         countDeed(call, "dayTask");
       }
       return ok("");
     }},
    {"qembo/user/get-random-name", randomName},
    {"qembo/user/get-guide-completed", guide},
};

}  // namespace app::service
