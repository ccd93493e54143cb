#include "service/once.h"

namespace app::service {

static constexpr size_t longestKey = 100;

// Of each child, so that many others push none of them out: a request may come again when a tablet has lain in a drawer
// for weeks. That is a month of daily use.
static constexpr int mostReplies = 1000;

std::string ownerOf(const Value& body) {
  for (const char* field : {"userId", "userid", "clientId", "uid"})
    if (!body[field].text().empty()) return body[field].text();
  return {};
}

// A line that is written twice does no harm.
static bool isLog(const std::string& path) { return path.starts_with("isg/log/"); }

std::string once(Call& call, const std::string& key, const std::function<Value()>& act) {
  if (key.empty() || isLog(call.path)) return toJson(act());
  if (key.size() > longestKey) throw Refusal{ReplyCode::badRequest, "the request's key must be shorter"};
  if (const Value known = call.store.row("SELECT reply FROM answered WHERE key = ? AND path = ?", {key, call.path}))
    return known["reply"].text();

  const int64_t changesBefore = call.store.changes();
  const std::string reply = toJson(act());
  if (call.store.changes() == changesBefore) return reply;  // a question may be answered anew
  const std::string owner = ownerOf(call.body);             // with whose account it goes
  call.store.rows("INSERT INTO answered (key, path, user, reply) VALUES (?, ?, ?, ?)", {key, call.path, owner, reply});
  call.store.rows(R"(DELETE FROM answered WHERE user = ?1
      AND id <= (SELECT id FROM answered WHERE user = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2))",
                  {owner, mostReplies});
  return reply;
}

}  // namespace app::service
