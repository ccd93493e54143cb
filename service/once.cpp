#include "service/once.h"

namespace app::service {

static constexpr size_t longestKey = 100;
static constexpr int mostReplies = 50000;  // months of a household's use; a request comes again at the next start

// Whose reply it is, so that it goes with the account.
static std::string ownerOf(const Call& call) {
  for (const char* field : {"userId", "userid", "clientId", "uid"})
    if (!call.body[field].text().empty()) return call.body[field].text();
  return {};
}

std::string once(Call& call, const std::string& key, const std::function<Value()>& act) {
  if (key.empty()) return toJson(act());
  if (key.size() > longestKey) throw Refusal{ReplyCode::badRequest, "the request's key must be shorter"};
  if (const Value known = call.store.row("SELECT reply FROM answered WHERE key = ? AND path = ?", {key, call.path}))
    return known["reply"].text();

  const int64_t changesBefore = call.store.changes();
  const std::string reply = toJson(act());
  if (call.store.changes() == changesBefore) return reply;  // a question may be answered anew
  call.store.rows("INSERT INTO answered (key, path, user, reply) VALUES (?, ?, ?, ?)",
                  {key, call.path, ownerOf(call), reply});
  call.store.rows("DELETE FROM answered WHERE id <= (SELECT max(id) FROM answered) - ?", {mostReplies});
  return reply;
}

}  // namespace app::service
