// Who asks: devices and their guests, outside logins, the user record and everything a child's profile holds.
#include <algorithm>
#include <filesystem>

#include "engine/files.h"
#include "service/Call.h"
#include "service/tasks.h"

namespace app::service {

// ---- accounts ----

// Whoever asks may bring an id of its own, so the next one in the row can be taken.
static std::string newUser(Call& call, const char* prefix, Value device = {}) {
  for (int64_t id = call.store.row("SELECT max(id) AS id FROM user")["id"].integer() + 1;; ++id) {
    const std::string code = prefix + std::to_string(id);
    // An ignored insert returns no row, so the loop tries the next id. With 11 as the highest id a
    // guest becomes g12, or g13 if a request has already brought the name g12.
    if (call.store.row("INSERT OR IGNORE INTO user VALUES (?, ?, ?) RETURNING id", {id, code, device})) return code;
  }
}

// What belongs to no user alone stands under the one user id that no request can name.
static const std::string nobody;

// A device has one guest at a time. Others who played there without an account wait until that one has left.
static constexpr const char* waitingGuest = "waiting guest";

static std::string guestOf(Call& call, const std::string& device) {
  // The present guest comes first, then one who waits, then a new one. So a mere question for the
  // guest can write to the store.
  if (const Value known = call.store.row("SELECT code FROM user WHERE guestOf = ?", {device}))
    return known["code"].text();
  // In a waiting row the key is the user's code and the value is the device, so several guests can
  // wait for the same device.
  const Value next =
      call.store.row("SELECT key FROM kept WHERE user = ? AND kind = ? AND value = ?", {nobody, waitingGuest, device});
  if (!next) return newUser(call, "g", device);
  // The guest stops waiting as it takes the device, or it would be found here again later.
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind = ? AND key = ?", {nobody, waitingGuest, next["key"]});
  call.store.rows("UPDATE user SET guestOf = ? WHERE code = ?", {device, next["key"]});
  return next["key"].text();
}
static void becomeGuest(Call& call, const std::string& uid, const std::string& device) {
  // Has to happen before guestOf is cleared, which is what ties the present guest to this device.
  if (const Value before = call.store.row("SELECT code FROM user WHERE guestOf = ?", {device}))
    call.keepOf(nobody, waitingGuest, before["code"].text(), device);
  // Cleared before it is set, so that the device does not have two guests.
  call.store.rows("UPDATE user SET guestOf = NULL WHERE guestOf = ?", {device});
  call.store.rows("UPDATE user SET guestOf = ? WHERE code = ?", {device, uid});
}

static Value bindings(Call& call, const std::string& uid) {
  // Goes from the type of login to the outside id.
  Value ids = Value::map();
  const Value rows = call.store.rows("SELECT type, thirdId FROM binding WHERE uid = ?", {uid});
  for (const auto& row : rows.members()) ids.add(row.value["type"].text(), row.value["thirdId"]);
  return ids;
}

static Value bindList(Call& call) {
  const std::string device = call.name("deviceCode");
  Value users = Value::map();
  // A user can have several logins on one device but is listed once.
  const Value rows = call.store.rows("SELECT DISTINCT uid FROM binding WHERE device = ?", {device});
  for (const auto& row : rows.members()) {
    const std::string uid = row.value["uid"].text();
    users.add(uid,
              map({{"uid", uid}, {"product", "qembo"}, {"deviceCode", device}, {"thridIds", bindings(call, uid)}}));
  }
  // The guest is looked up even when there are users, and is made if there is none.
  return map({{"code", ReplyCode::ok}, {"guest", guestOf(call, device)}, {"userMap", users.size() ? users : Value()}});
}

// An outside id that is known brings its user back; a new one makes the guest who asks a lasting user. A device has one
// user: whoever was signed in there before is not any more.
static Value bind(Call& call) {
  const std::string type = call.name("thirdType"), id = call.name("thirdId"), device = call.name("deviceCode");
  // confirmCode leaves this mark, which lasts 600 seconds.
  if (type == "phone" && !call.keptOf(nobody, "sms confirmed", id))
    throw Refusal{ReplyCode::refused, "the number is not confirmed"};
  // For a known outside id the insert does nothing, so the uid of the request counts only for a
  // new one.
  call.store.rows("INSERT OR IGNORE INTO binding (type, thirdId, uid) VALUES (?, ?, ?)", {type, id, call.name("uid")});
  // A step of its own, because the insert above leaves a known binding as it was.
  call.store.rows("UPDATE binding SET device = ? WHERE type = ? AND thirdId = ?", {device, type, id});
  // Read back, as it may differ from the uid in the request. The steps below and the answer must
  // use this one.
  const std::string uid =
      call.store.row("SELECT uid FROM binding WHERE type = ? AND thirdId = ?", {type, id})["uid"].text();
  // The others lose only the device. Their bindings stay, so the same outside id brings them back.
  call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid <> ?", {device, uid});
  // A user with a login is no guest any more. The next guestOf for that device takes one who waits
  // or makes a new one.
  call.store.rows("UPDATE user SET guestOf = NULL WHERE code = ?", {uid});
  return map({{"code", ReplyCode::ok}, {"bindUid", uid}});
}

// Whoever plays there goes on being found: by another account, or as the device's guest.
static Value unbind(Call& call) {
  const std::string uid = call.name("uid");
  // The deleted row tells where the user was signed in. The uid in the condition keeps a request
  // from removing the binding of another user.
  const std::string device = call.store
                                 .row("DELETE FROM binding WHERE type = ? AND thirdId = ? AND uid = ? RETURNING device",
                                      {call.name("thirdType"), call.name("thirdId"), uid})["device"]
                                 .text();
  // Nothing was deleted, or the login was in use on no device, so nobody has to be found there
  // again.
  if (device.empty()) return ok();
  // Returns one row for each login the user still has, so the size tells whether there is another.
  const bool hasOther =
      call.store.rows("UPDATE binding SET device = ? WHERE uid = ? RETURNING uid", {device, uid}).size();
  // Without a login left, the device is the only way back to this user.
  if (!hasOther) becomeGuest(call, uid, device);
  return ok();
}

static Value logout(Call& call) {
  const std::string device = call.name("deviceCode");
  // The binding itself stays, so that signing in again finds the same user.
  call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid = ?", {device, call.name("uid")});
  return map({{"code", ReplyCode::ok}, {"guestUid", guestOf(call, device)}});
}

// ---- codes by telephone ----

static std::string phone(Call& call) {
  const std::string number = call.name("phoneNumber");
  // sendCode makes a file name of the number. With only digits and plus signs it holds no slash or
  // dot that could lead to another folder.
  if (number.size() > 20 || number.find_first_not_of("+0123456789") != std::string::npos)
    throw Refusal{ReplyCode::badRequest, "phoneNumber must be a telephone number"};
  return number;
}

static constexpr int pauseLasts = 60, codeLasts = 600, mostTries = 5;  // seconds, seconds, wrong codes

// The pause outlasts a closed account, so it is kept under something that many numbers share.
static std::string pauseOf(const std::string& number) {
  // Gives a group from 0 to 99999. Two numbers can fall into the same one, and then a code for the
  // first makes the second wait as well.
  constexpr size_t groups = 100000;
  return std::to_string(std::hash<std::string>()(number) % groups);
}

// No message leaves this machine: the code waits in a file that only the service's owner reads, as his app does.
static Value sendCode(Call& call) {
  const std::string number = phone(call);
  if (call.keptOf(nobody, "pause", pauseOf(number)))
    throw Refusal{ReplyCode::askedTooOften, "a code was sent less than a minute ago"};
  // Starting at 100000 gives six digits each time, with no leading zero to be lost in the text.
  const std::string code = std::to_string(chance(100000, 999999));
  call.keepOf(nobody, "pause", pauseOf(number), 1, call.now + pauseLasts);
  call.keepOf(nobody, "sms code", number, code, call.now + codeLasts);
  // A new code brings five new tries, and replaces the code that was kept for this number before.
  call.keepOf(nobody, "sms tries", number, mostTries, call.now + codeLasts);
  const std::string file = call.data + "/sms/" + number + ".txt";
  if (call.data.empty() || !Files::write(file, code)) throw Refusal{ReplyCode::refused, "the code cannot be delivered"};
  // The code stands there as plain text, so only the owner keeps the right to read and write it.
  // The file must exist before this can be set.
  std::filesystem::permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  return map({{"code", ReplyCode::ok}, {"phoneMessage", std::filesystem::absolute(file).string()}});
}

static Value confirmCode(Call& call) {
  const std::string number = phone(call), code = call.name("verifyCode");
  const int tries = int(call.keptOf(nobody, "sms tries", number).integer());
  // The tries are asked first: after five wrong codes even the right one is refused until another
  // is sent.
  const bool right = tries > 0 && call.keptOf(nobody, "sms code", number).text() == code;
  // A right code sets the tries to 0, so it works once. A wrong one takes one away, from 5 to 4
  // and so on, and never goes below 0. The code keeps its own end, whatever is written here.
  call.keepOf(nobody, "sms tries", number, right ? 0 : std::max(tries - 1, 0), call.now + codeLasts);
  if (!right) return map({{"code", ReplyCode::refused}, {"text", "the code is wrong or too old"}});
  // bind asks for this mark before it takes a telephone number as a login.
  call.keepOf(nobody, "sms confirmed", number, 1, call.now + codeLasts);
  return ok();
}

static const Endpoints accounts{
    {"device/bind-list", bindList},
    {"device/unbind",
     [](Call& call) {
       // Signs the user out like logout, but names no guest.
       call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid = ?",
                       {call.name("deviceCode"), call.name("uid")});
       return ok();
     }},
    {"user/create",
     [](Call& call) {
       // Made without a device, so this user is nobody's guest.
       return map({{"code", ReplyCode::ok}, {"userInfo", map({{"uid", newUser(call, "u")}})}});
     }},
    {"user/get-user-info",
     [](Call& call) {
       const std::string uid = call.name("uid");
       return map({{"code", ReplyCode::ok},
                   {"userInfo", map({{"uid", uid}, {"product", "qembo"}, {"thridIds", bindings(call, uid)}})}});
     }},
    {"account/getUserCode",
     [](Call& call) {
       return map({{"code", ReplyCode::ok}, {"userCode", call.name("userid")}});
     }},
    {"user/login", bind},
    {"user/logout", logout},
    {"thrid/get-bindedUid-by-thirdId",
     [](Call& call) {
       // An unknown outside id gives an empty list, not a refusal.
       Value uids = Value::list();
       const Value row = call.store.row("SELECT uid FROM binding WHERE type = ? AND thirdId = ?",
                                        {call.name("thirdType"), call.name("thirdId")});
       if (row) uids.add(row["uid"]);
       return map({{"code", ReplyCode::ok}, {"bindList", uids}});
     }},
    {"thrid/unbind", unbind},
    {"phone/send-verifyCode", sendCode},
    {"phone/verifyCode", confirmCode},
};

// ---- the user record ----

Value userRecord(Call& call) {
  const std::string user = call.user();
  // The app may ask with an id that has no row yet, and the next line needs one.
  call.store.rows("INSERT OR IGNORE INTO user (code) VALUES (?)", {user});
  const Value id = call.store.row("SELECT id FROM user WHERE code = ?", {user})["id"];
  const Value kept = call.allKept("user");
  Value record = map({{"userId", user}, {"id", std::to_string(id.integer())}, {"ip", "127.0.0.1"}});
  // The table decides which fields are sent: what was kept wins over its first value. Something
  // kept under "user" that the table does not list, such as lastDay, stays out of the record.
  for (const auto& [field, first] : call.content.table("new_child").members())
    record.add(field, kept[field] ? kept[field] : first);
  record.add("coinsNum", balance(call, "integral"));
  record.add("isFinishDayTask", int(call.kept("today", "dayTask").integer()));
  // Starts with what the app left through update-extra. The balances and units are added to it,
  // and the whole goes out as JSON text.
  Value extra = call.allKept("extra");
  extra.add("point_balance", std::to_string(balance(call, "voucher")));
  if (kept["ageGroup"]) extra.add("ageGroup", kept["ageGroup"]);
  if (const Value units = trialUnits(call)) extra.add("trialUnitList", units);
  record.add("extra", toJson(extra));
  return record;
}

static Value login(Call& call) {
  const std::string today = call.time("%F");
  // Has to be compared before lastDay is kept below, or no day would count. A second login on the
  // same day raises only loginCount.
  if (call.kept("user", "lastDay").text() != today) call.count("user", "learnDay");
  call.keep("user", "lastDay", today);
  call.count("user", "loginCount");
  // Kept once and then left alone. The app gets milliseconds, while the service counts in seconds.
  if (!call.kept("user", "firstLoginDate")) call.keep("user", "firstLoginDate", call.now * 1000);
  call.keep("user", "lastLoginDate", call.now * 1000);
  // Made last, so that it holds the counts and dates just kept.
  return ok(userRecord(call));
}

// An uploaded picture goes with its last use.
static void forgetPhoto(Call& call) {
  const std::string image = call.kept("user", "headImage").text(), folder = "/img/photo/";
  const size_t at = image.find(folder);
  // A picture from elsewhere does not have this folder in its address, so there is no file to
  // remove.
  if (at == std::string::npos || call.data.empty()) return;
  const std::string name = image.substr(at + folder.size());
  // The address came from the app through update. Its end must be a plain file name before it
  // becomes part of a path that is deleted.
  if (Files::safeName(name) && name.find('/') == std::string::npos) Files::remove(call.data + "/photo/" + name);
}

static Value update(Call& call) {
  // Compared with the record, not with what was kept, so sending the first picture from new_child
  // again does not count as a change.
  if (const std::string image = call.text("headImage"); !image.empty() && image != userRecord(call)["headImage"].text())
    countDeed(call, "head");
  // Must run before the loop below, which overwrites the only note of the old picture.
  if (const std::string image = call.text("headImage");
      !image.empty() && image != call.kept("user", "headImage").text())
    forgetPhoto(call);
  // An empty or absent field stays as it was, so the app can send just what changes.
  for (const char* field : {"nickname", "gender", "birthday", "headImage", "isUseWechatHead", "skin", "photoFrame"})
    if (const std::string value = call.text(field, 100); !value.empty()) call.keep("user", field, value);
  return ok("");
}

static Value randomName(Call& call) {
  const Value& names = call.content.table("names")[call.text("gender") == "F" ? "F" : "M"];
  // Without this, the pick below would have a range from 0 to -1.
  if (!names.size()) throw Refusal{ReplyCode::refused, "there are no names"};
  return ok(names[size_t(chance(0, int(names.size()) - 1))]);
}

// Asking for a step shows it, so the next time it counts as done.
static Value guide(Call& call) {
  const std::string step = call.name("guideKey");
  // Read before the step is kept, or the first asking would already call it done.
  const bool done = bool(call.kept("guide", step));
  // totalGuide is only asked for; asking does not mark it as done.
  if (step != "totalGuide") call.keep("guide", step, 1);
  const bool all = call.kept("guide", "backFrontGuide") || call.kept("guide", "mapIntroduceGuide");
  return ok(map({{"guideCompleted", done}, {"totalGuideCompleted", all}}));
}

// All that was kept of the child goes. Uploaded logs and codes for telephones do not say whose they are, so they all
// go.
static Value cancel(Call& call) {
  // Both are read before anything is deleted, so a request that lacks one of them changes nothing.
  const std::string user = call.user();
  const std::string device = call.name("deviceCode");
  // The picture's address and the list of uploads are both in the kept rows, so the files have to
  // go before those rows do.
  forgetPhoto(call);
  const Value uploads = call.allKept("photo");
  for (const Value::Member& upload : uploads.members()) Files::remove(call.data + "/" + upload.key);
  if (!call.data.empty())
    for (const char* folder : {"/log", "/sms"}) Files::remove(call.data + folder);
  // Takes the codes, tries and confirmations. The kind "pause" does not match, so the wait between
  // two codes stays.
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind LIKE 'sms %'", {nobody});
  // The requests spell the id in two ways, and a log may hold either.
  call.store.rows("DELETE FROM log WHERE ? IN (content ->> 'userId', content ->> 'userid')", {user});
  for (const char* table : {"kept", "score", "purse", "orders", "ranking", "answered"})
    call.store.rows(std::string("DELETE FROM ") + table + " WHERE user = ?", {user});
  call.store.rows("DELETE FROM binding WHERE uid = ?", {user});
  // The row itself stays, so newUser cannot give the same code to somebody else. Without guestOf,
  // the device no longer leads to this user as its present guest.
  call.store.rows("UPDATE user SET guestOf = NULL WHERE code = ?", {user});
  call.store.leaveNoTrace();
  return ok(map({{"guestId", guestOf(call, device)}}));
}

static const Endpoints users{
    {"qembo/user/login", login},
    {"qembo/user/get-user", [](Call& call) { return ok(userRecord(call)); }},
    {"qembo/user/update", update},
    {"qembo/user/update-extra",
     [](Call& call) {
       // userRecord sends these back among its "extra".
       call.keep("extra", call.name("extraKey"), call.text("extraVale", 20000));
       return ok("");
     }},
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
       // Anything but "finish" sets it back to 0. Either way it ends at midnight, so each day
       // starts unfinished.
       call.keep("today", "dayTask", call.name("type") == "finish" ? 1 : 0, call.midnight());
       if (call.name("type") == "finish") countDeed(call, "dayTask");
       return ok("");
     }},
    {"qembo/user/get-random-name", randomName},
    {"qembo/user/get-guide-completed", guide},
    {"qembo/user/cancel", cancel},
};

// ---- small texts that the app leaves here ----

static Value cacheSet(Call& call) {
  const int seconds = call.number("duration");
  // A duration of 0 means no end. Added to the present time it would end at once.
  call.keep("cache", call.name("key"), call.text("value", 200000), seconds ? call.now + seconds : 0);
  return ok("");
}

static const Endpoints caches{
    {"isg/cache/set", cacheSet},
    {"isg/cache/get", [](Call& call) { return ok(call.kept("cache", call.name("key"))); }},
    {"isg/cache/delete",
     [](Call& call) {
       call.store.rows("DELETE FROM kept WHERE user = ? AND kind = 'cache' AND key = ?",
                       {call.user(), call.name("key")});
       return ok("");
     }},
    {"qembo/user/get-daily-cached-data",
     [](Call& call) {
       // The default comes from the request and is not kept, so a later question may bring
       // another.
       const Value value = call.kept("day", call.name("key"));
       return ok(value ? value : Value(call.text("defaultValue")));
     }},
    {"qembo/user/update-daily-cached-data",
     [](Call& call) {
       call.keep("day", call.name("key"), call.text("value", 20000), call.midnight());
       return ok("");
     }},
};

}  // namespace app::service
