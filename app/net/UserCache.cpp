#include "app/net/UserCache.h"

#include <optional>

#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"

namespace app {

static std::optional<std::string> undelivered(const std::string& key) {
  std::optional<std::string> newest;
  for (const SetCacheRequest& waiting : Outbox::Waiting(WebMgr::SetCache))
    if (waiting.key == key) newest = waiting.value;
  return newest;
}

static bool renew(SetCacheRequest& letter, const GetCacheResponse& has) {
  const bool isCount = letter.key.find("count") != letter.key.npos;  // such a number only rises
  return !isCount || jsonOf(letter.value).integer() > jsonOf(has.data).integer();
}
static const Outbox::Renewal counts(WebMgr::SetCache, WebMgr::GetCache, renew);

template <class Ask> static void read(const std::string& key, UserCache::Answer complete, const Ask& ask) {
  if (const auto value = undelivered(key)) return complete(true, *value);
  GetCacheRequest request;
  request.key = key;
  ask(request, [=](const GetCacheResponse& reply) {  // a service may refuse to tell of what it does not have
    complete(!(reply.outcome() == Outcome::Unanswered), undelivered(key).value_or(reply.data));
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
