// Who asks: devices and their guests, accounts outside this service, and how an account is closed.
#include "engine/files.h"
#include "service/Call.h"
#include "service/phonecodes.h"
#include "service/photos.h"

namespace app::service {

// Whoever asks may bring an id of its own, so the next one in the row can be taken.
static std::string newUser(Call& call, const char* prefix, Value device = {}) {
  for (int64_t id = call.store.row("SELECT max(id) AS id FROM user")["id"].integer() + 1;; ++id) {
    const std::string code = prefix + std::to_string(id);
    if (call.store.row("INSERT OR IGNORE INTO user VALUES (?, ?, ?) RETURNING id", {id, code, device})) return code;
  }
}

// A device has one guest at a time. Others who played there without an account wait until that one has left.
static constexpr const char* waitingGuest = "waiting guest";

static std::string guestOf(Call& call, const std::string& device) {
  if (const Value known = call.store.row("SELECT code FROM user WHERE guestOf = ?", {device}))
    return known["code"].text();
  const Value next =
      call.store.row("SELECT key FROM kept WHERE user = ? AND kind = ? AND value = ?", {nobody, waitingGuest, device});
  if (!next) return newUser(call, "g", device);
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind = ? AND key = ?", {nobody, waitingGuest, next["key"]});
  call.store.rows("UPDATE user SET guestOf = ? WHERE code = ?", {device, next["key"]});
  return next["key"].text();
}
static void becomeGuest(Call& call, const std::string& uid, const std::string& device) {
  if (const Value before = call.store.row("SELECT code FROM user WHERE guestOf = ?", {device}))
    call.keepOf(nobody, waitingGuest, before["code"].text(), device);
  call.store.rows("UPDATE user SET guestOf = NULL WHERE guestOf = ?", {device});
  call.store.rows("UPDATE user SET guestOf = ? WHERE code = ?", {device, uid});
}

static Value bindings(Call& call, const std::string& uid) {
  Value ids = Value::map();
  const Value rows = call.store.rows("SELECT type, thirdId FROM binding WHERE uid = ?", {uid});
  for (const auto& row : rows.members()) ids.add(row.value["type"].text(), row.value["thirdId"]);
  return ids;
}

static Value bindList(Call& call) {
  const std::string device = call.name("deviceCode");
  Value users = Value::map();
  const Value rows = call.store.rows("SELECT DISTINCT uid FROM binding WHERE device = ?", {device});
  for (const auto& row : rows.members()) {
    const std::string uid = row.value["uid"].text();
    users.add(uid,
              map({{"uid", uid}, {"product", "qembo"}, {"deviceCode", device}, {"thridIds", bindings(call, uid)}}));
  }
  return map({{"code", ReplyCode::ok}, {"guest", guestOf(call, device)}, {"userMap", users.size() ? users : Value()}});
}

// An outside id that is known brings its user back; a new one makes the guest who asks a lasting user. A device has one
// user: whoever was signed in there before is not any more.
static Value bind(Call& call) {
  const std::string type = call.name("thirdType"), id = call.name("thirdId"), device = call.name("deviceCode");
  if (type == "phone" && !isConfirmed(call, id)) throw Refusal{ReplyCode::refused, "the number is not confirmed"};
  call.store.rows("INSERT OR IGNORE INTO binding (type, thirdId, uid) VALUES (?, ?, ?)", {type, id, call.name("uid")});
  call.store.rows("UPDATE binding SET device = ? WHERE type = ? AND thirdId = ?", {device, type, id});
  const std::string uid =
      call.store.row("SELECT uid FROM binding WHERE type = ? AND thirdId = ?", {type, id})["uid"].text();
  call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid <> ?", {device, uid});
  call.store.rows("UPDATE user SET guestOf = NULL WHERE code = ?", {uid});
  return map({{"code", ReplyCode::ok}, {"bindUid", uid}});
}

// Whoever plays there goes on being found: by another account, or as the device's guest.
static Value unbind(Call& call) {
  const std::string uid = call.name("uid");
  const std::string device = call.store
                                 .row("DELETE FROM binding WHERE type = ? AND thirdId = ? AND uid = ? RETURNING device",
                                      {call.name("thirdType"), call.name("thirdId"), uid})["device"]
                                 .text();
  if (device.empty()) return ok();
  const bool hasOther =
      call.store.rows("UPDATE binding SET device = ? WHERE uid = ? RETURNING uid", {device, uid}).size();
  if (!hasOther) becomeGuest(call, uid, device);
  return ok();
}

static Value logout(Call& call) {
  const std::string device = call.name("deviceCode");
  call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid = ?", {device, call.name("uid")});
  return map({{"code", ReplyCode::ok}, {"guestUid", guestOf(call, device)}});
}

// ---- closing an account ----

// All that was kept of the child goes. Uploaded logs and codes for telephones do not say whose they are: they all go.
static Value cancel(Call& call) {
  const std::string user = call.user();
  const std::string device = call.name("deviceCode");
  forgetPhoto(call);
  const Value uploads = call.allKept("photo");
  for (const Value::Member& upload : uploads.members()) Files::remove(call.data + "/" + upload.key);
  if (!call.data.empty())
    for (const char* folder : {"/log", "/sms"}) Files::remove(call.data + folder);
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind LIKE 'sms %'", {nobody});
  call.store.rows("DELETE FROM log WHERE ? IN (content ->> 'userId', content ->> 'userid')", {user});
  for (const char* table : {"kept", "score", "purse", "orders", "ranking", "answered"})
    call.store.rows(std::string("DELETE FROM ") + table + " WHERE user = ?", {user});
  call.store.rows("DELETE FROM binding WHERE uid = ?", {user});
  call.store.rows("UPDATE user SET guestOf = NULL WHERE code = ?", {user});
  call.store.leaveNoTrace();
  return ok(map({{"guestId", guestOf(call, device)}}));
}

static const Endpoints accounts{
    {"device/bind-list", bindList},
    {"device/unbind",
     [](Call& call) {
       call.store.rows("UPDATE binding SET device = NULL WHERE device = ? AND uid = ?",
                       {call.name("deviceCode"), call.name("uid")});
       return ok();
     }},
    {"user/create",
     [](Call& call) {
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
       Value uids = Value::list();
       const Value row = call.store.row("SELECT uid FROM binding WHERE type = ? AND thirdId = ?",
                                        {call.name("thirdType"), call.name("thirdId")});
       if (row) uids.add(row["uid"]);
       return map({{"code", ReplyCode::ok}, {"bindList", uids}});
     }},
    {"thrid/unbind", unbind},
    {"qembo/user/cancel", cancel},
};

}  // namespace app::service
