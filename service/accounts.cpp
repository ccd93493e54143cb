// Who asks: children and their devices, accounts outside this service that lead to a child, and how one is closed.
// What a device tells counts for itself alone, and for those who have played on it.
//
// A device knows everybody who has played on it, and a child may have several devices. Who has an account is signed in
// there until they sign out or somebody else signs in; of those without one, the newest is the device's guest.
#include "service/accounts.h"

#include <algorithm>

#include "engine/files.h"
#include "service/phonecodes.h"
#include "service/photos.h"

namespace app::service {

// Numbers go by the time, so that none is given twice, not even where a copy was put back that does not know the last
// ones. Whoever asks may bring an id of its own, so the next one in the row can be taken.
static std::string newUser(Call& call, const char* prefix) {
  const int64_t last = call.store.row("SELECT max(id) AS id FROM user")["id"].integer();
  for (int64_t id = std::max(last + 1, call.now);; ++id) {
    const std::string code = prefix + std::to_string(id);
    if (call.store.row("INSERT OR IGNORE INTO user VALUES (?, ?) RETURNING id", {id, code})) return code;
  }
}

static void playsOn(Call& call, const std::string& device, const std::string& uid) {  // as the newest there
  call.store.rows("INSERT OR REPLACE INTO player (device, uid) VALUES (?, ?)", {device, uid});
}
static bool hasPlayedOn(Call& call, const std::string& device, const std::string& uid) {
  return bool(call.store.row("SELECT 1 AS has FROM player WHERE device = ? AND uid = ?", {device, uid}));
}
static std::string signedIn(Call& call, const std::string& device) {  // empty: nobody
  return call.store
      .row("SELECT uid FROM player WHERE device = ? AND uid IN (SELECT uid FROM binding) ORDER BY id DESC",
           {device})["uid"]
      .text();
}
static std::string guestOf(Call& call, const std::string& device) {
  if (const Value known = call.store.row(
          "SELECT uid FROM player WHERE device = ? AND uid NOT IN (SELECT uid FROM binding) ORDER BY id DESC",
          {device}))
    return known["uid"].text();
  const std::string guest = newUser(call, "g");
  playsOn(call, device, guest);
  return guest;
}

static Value bindings(Call& call, const std::string& uid) {
  Value ids = Value::map();
  const Value rows = call.store.rows("SELECT type, thirdId FROM binding WHERE uid = ?", {uid});
  for (const auto& row : rows.members()) ids.add(row.value["type"].text(), row.value["thirdId"]);
  return ids;
}

// A device names the children that it knows, the latest at the end. Where a copy was put back that is older than that
// child, it goes on with its number: what the device has yet to send is under it.
static void welcomeBack(Call& call, const std::string& device, const std::string& uid) {
  if (isClosed(call, uid)) return;
  if (call.store.row("INSERT OR IGNORE INTO user (code) VALUES (?) RETURNING id", {uid})) playsOn(call, device, uid);
}

static void closeAgain(Call& call, const std::string& uid);

static Value bindList(Call& call) {
  const std::string device = call.name("deviceCode");
  const auto named = [&](const char* key) { return call.body[key] ? call.texts(key) : std::vector<std::string>(); };
  const std::vector<std::string> known = named("players");
  if (!known.empty()) welcomeBack(call, device, known.back());
  for (const std::string& one : named("closed"))
    if (hasPlayedOn(call, device, one)) closeAgain(call, one);
  Value closed = Value::list();
  for (const std::string& one : known)
    if (isClosed(call, one)) closed.add(one);
  const std::string uid = signedIn(call, device);
  Value users;
  if (!uid.empty()) {
    const Value user =
        map({{"uid", uid}, {"product", "qembo"}, {"deviceCode", device}, {"thridIds", bindings(call, uid)}});
    users = map({{uid.c_str(), user}});
  }
  return map({{"code", ReplyCode::ok}, {"guest", guestOf(call, device)}, {"userMap", users}, {"closed", closed}});
}

static void signOut(Call& call, const std::string& device, const std::string& uid) {  // a guest has nowhere to go
  call.store.rows("DELETE FROM player WHERE device = ? AND uid = ? AND uid IN (SELECT uid FROM binding)",
                  {device, uid});
}

// An outside id that is known brings its child back; a new one makes the guest who asks a lasting user.
static Value bind(Call& call) {
  const std::string type = call.name("thirdType"), id = call.name("thirdId"), device = call.name("deviceCode");
  if (type == "phone" && !isConfirmed(call, id)) throw Refusal{ReplyCode::refused, "the number is not confirmed"};
  const std::string asks = isClosed(call, call.name("uid")) ? guestOf(call, device) : call.name("uid");
  call.store.rows("INSERT OR IGNORE INTO binding (type, thirdId, uid) VALUES (?, ?, ?)", {type, id, asks});
  const std::string uid =
      call.store.row("SELECT uid FROM binding WHERE type = ? AND thirdId = ?", {type, id})["uid"].text();
  if (const std::string before = signedIn(call, device); before != uid) signOut(call, device, before);
  playsOn(call, device, uid);
  return map({{"code", ReplyCode::ok}, {"bindUid", uid}});
}

// Wherever the child plays it goes on being found: by another account, or as the device's guest.
static Value unbind(Call& call) {
  const std::string type = call.name("thirdType"), id = call.name("thirdId"), uid = call.name("uid");
  call.store.rows("DELETE FROM binding WHERE type = ? AND thirdId = ? AND uid = ?", {type, id, uid});
  call.store.rows("INSERT OR REPLACE INTO player (device, uid) SELECT device, uid FROM player WHERE uid = ?", {uid});
  if (type == "phone") forgetNumber(call, id);
  call.store.rows("DELETE FROM answered WHERE user = ?", {nobody});  // lists of a device's accounts
  call.store.leaveNoTrace();
  return ok();
}

static Value logout(Call& call) {
  const std::string device = call.name("deviceCode");
  signOut(call, device, call.name("uid"));
  return map({{"code", ReplyCode::ok}, {"guestUid", guestOf(call, device)}});
}

// ---- closing an account ----

static constexpr const char* closing = "qembo/user/cancel";

bool isClosed(const Call& call, const std::string& user) { return bool(call.keptOf(nobody, "closed", user)); }
void refuseTheClosed(const Call& call) {
  if (call.path == closing) return;
  for (const char* field : {"userId", "userid", "clientId"})
    if (isClosed(call, call.body[field].text())) throw Refusal{ReplyCode::noSuchUser, "this account is closed"};
}

// All that was kept of the child goes. Uploaded logs and codes for telephones do not say whose they are: they all go.
static void closeAccount(Call& call) {
  const std::string user = call.user();
  forgetPhotos(call);
  forgetNumbers(call);
  if (!call.data.empty()) call.store.onceKept([folder = call.data + "/log"] { Files::remove(folder); });
  call.store.rows("DELETE FROM log WHERE ? IN (content ->> 'userId', content ->> 'userid')", {user});
  for (const char* table : {"kept", "score", "purse", "orders", "ranking"})
    call.store.rows(std::string("DELETE FROM ") + table + " WHERE user = ?", {user});
  // Replies are remembered: the child's own, those that name nobody, and those that have shown the child to others.
  call.store.rows("DELETE FROM answered WHERE user IN (?1, ?2) OR instr(reply, ?3)",
                  {user, nobody, "\"userId\":" + toJson(user)});
  for (const char* table : {"binding", "player"})
    call.store.rows(std::string("DELETE FROM ") + table + " WHERE uid = ?", {user});
  call.keepOf(nobody, "closed", user, 1);
  call.store.leaveNoTrace();
}

// Where a copy was put back that is older than the end of an account, a device that knows of it tells. Small numbers
// were once given by each service alike: here they may be another child's.
static void closeAgain(Call& call, const std::string& uid) {
  constexpr std::string_view unique = "g1000000000";
  if (uid.size() < unique.size() || isClosed(call, uid)) return;
  const Value user = map({{"userId", uid}});
  Call account = call.with(user);
  closeAccount(account);
}

static Value cancel(Call& call) {
  const std::string device = call.name("deviceCode"), user = call.user();
  const bool playsElsewhere = bool(call.store.row("SELECT 1 AS does FROM player WHERE uid = ?", {user}));
  if (playsElsewhere && !hasPlayedOn(call, device, user))
    throw Refusal{ReplyCode::refused, "only a device on which the child has played closes its account"};
  closeAccount(call);
  return ok(map({{"guestId", guestOf(call, device)}}));
}

static const Endpoints accounts{
    {"device/bind-list", bindList},
    {"device/unbind",
     [](Call& call) {
       signOut(call, call.name("deviceCode"), call.name("uid"));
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
    {closing, cancel},
};

}  // namespace app::service
