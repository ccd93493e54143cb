/*
 * Reads and writes single texts in the server's cache, with the outbox as the nearer source: a
 * write still waiting there answers a read before the server is asked. When a waiting write is
 * renewed, it is merged with what the server holds, so that progress made elsewhere is not lost.
 */
#include "app/net/UserCache.h"

#include <algorithm>
#include <optional>

#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"

namespace app {

// The loop runs to its end, so the last waiting write for the key wins.
static std::optional<std::string> undelivered(const std::string& key) {
  std::optional<std::string> newest;
  for (const SetCacheRequest& waiting : Outbox::Waiting(WebMgr::SetCache))
    if (waiting.key == key) newest = waiting.value;
  return newest;
}

// A number only rises, and a list only gains: the courses that a child has unlocked, the units of today.
static bool renew(SetCacheRequest& letter, const GetCacheResponse& has) {
  const Value before = jsonOf(has.data);
  Value now = jsonOf(letter.value);
  // Equal numbers give false too: 5 against 5 has nothing to raise.
  if (now.isNumber() && before.isNumber()) return now.integer() > before.integer();
  if (now.kind() != Value::List) {  // "3,4"
    letter.value = withOwned(letter.value, has.data);
    return true;
  }
  // Entries are compared by their JSON text: [1,2] on the server and [2,3] in the letter give
  // [2,3,1].
  for (const Value::Member& one : before.members()) {
    const auto isSame = [&](const Value::Member& other) { return toJson(other.value) == toJson(one.value); };
    if (std::ranges::none_of(now.members(), isSame)) now.add(one.value);
  }
  letter.value = toJson(now);
  return true;
}
static const Outbox::Renewal texts(WebMgr::SetCache, WebMgr::GetCache, renew, Outbox::Renewal::MayHaveNone);

template <class Ask> static void read(const std::string& key, UserCache::Answer complete, const Ask& ask) {
  // Here `complete` runs before the read returns, and no request is sent.
  if (const auto value = undelivered(key)) return complete(true, *value);
  GetCacheRequest request;
  request.key = key;
  ask(request, [=](const GetCacheResponse& reply) {  // a service may refuse to tell of what it does not have
    // The outbox is asked again because a write may have been queued while the request was under
    // way. A refusal counts as read.
    complete(reply.outcome() != Outcome::Unanswered, undelivered(key).value_or(reply.data));
  });
}
void UserCache::Read(const std::string& key, Answer complete) { read(key, complete, WebMgr::GetCache); }
void UserCache::ReadQuietly(const std::string& key, Answer complete) {
  read(key, complete, [](const auto& request, auto answered) { WebMgr::GetCache.Quietly(request, answered); });
}

void UserCache::Write(const std::string& key, const std::string& value, int duration, Handler<bool> complete) {
  SetCacheRequest request;
  request.userId = ID::usrId;
  request.key = key;
  request.value = value;
  request.duration = duration;
  Outbox::Send(WebMgr::SetCache, request, [=](const SetCacheResponse& reply) { complete(Outbox::IsSafe(reply.code)); });
}

}  // namespace app
