#include "service/Call.h"

#include <algorithm>
#include <climits>
#include <ctime>
#include <random>
#include <sstream>

namespace app::service {

Value map(std::initializer_list<std::pair<const char*, Value>> members) {
  Value to = Value::map();
  for (const auto& [key, value] : members)
    if (value) to.add(key, value);
  return to;
}
Value ok(Value data) {
  Value reply = map({{"code", ReplyCode::ok}});
  if (data) reply.add("data", std::move(data));
  return reply;
}

static void check(bool fits, const char* key, const char* what) {
  if (!fits) throw Refusal{ReplyCode::badRequest, std::string(key) + " must be " + what};
}

std::string Call::text(const char* key, size_t longest) const {
  const Value& value = body[key];
  check(!value || value.kind() == Value::Text, key, "a text");
  check(value.text().size() <= longest, key, "shorter");
  return value.text();
}
int Call::number(const char* key, int least) const {
  const Value& value = body[key];
  check(!value || value.kind() == Value::Int, key, "a whole number");
  check(value.integer() >= least && value.integer() <= INT_MAX, key, "within its limits");
  return int(value.integer());
}
bool Call::truth(const char* key) const {
  check(!body[key] || body[key].kind() == Value::Bool, key, "true or false");
  return body[key].truth();
}
std::vector<std::string> Call::texts(const char* key) const {
  check(body[key].kind() == Value::List && body[key].size() <= 100, key, "a list of at most 100 texts");
  std::vector<std::string> to;
  for (const auto& member : body[key].members()) {
    check(member.value.kind() == Value::Text && member.value.text().size() <= 100, key, "a list of short texts");
    to.push_back(member.value.text());
  }
  return to;
}
std::string Call::name(const char* key) const {
  std::string value = text(key, 200);
  check(!value.empty(), key, "given");
  return value;
}

Value Call::keptOf(const std::string& user, const std::string& kind, const std::string& key) const {
  return store.row("SELECT value FROM kept WHERE user = ? AND kind = ? AND key = ? AND (ends = 0 OR ends > ?)",
                   {user, kind, key, now})["value"];
}
Value Call::allKept(const std::string& kind) const {
  Value to = Value::map();
  const Value rows = store.rows("SELECT key, value FROM kept WHERE user = ? AND kind = ? AND (ends = 0 OR ends > ?)",
                                {user(), kind, now});
  for (const auto& row : rows.members()) to.add(row.value["key"].text(), row.value["value"]);
  return to;
}
// The last ones that have ended stay, some weeks of them: a clock that jumps ahead, however far, and back again takes
// nothing away. Only what belongs to no user, such as telephone numbers, is not kept longer than needed.
void Call::keepOf(const std::string& user, const std::string& kind, const std::string& key, Value value, int64_t ends) {
  const int staying = user.empty() ? 0 : 300;
  if (ends)
    store.rows(R"(DELETE FROM kept WHERE user = ?1 AND ends > 0 AND ends <= (
        SELECT ends FROM kept WHERE user = ?1 AND ends > 0 AND ends <= ?2 ORDER BY ends DESC LIMIT 1 OFFSET ?3))",
               {user, now, staying});
  store.rows("INSERT OR REPLACE INTO kept VALUES (?, ?, ?, ?, ?)", {user, kind, key, std::move(value), ends});
}
int Call::count(const std::string& kind, const std::string& key, int more) {
  const int64_t sum = kept(kind, key).integer() + more;
  if (sum > INT_MAX || sum < INT_MIN) throw Refusal{ReplyCode::refused, "there cannot be so many of " + key};
  keep(kind, key, sum);
  return int(sum);
}

static tm local(int64_t at) {
  const time_t seconds = at;
  tm to{};
  localtime_r(&seconds, &to);
  return to;
}
std::string Call::time(const char* format, int64_t later) const {
  const tm at = local(now + later);
  char text[100];
  return {text, strftime(text, sizeof text, format, &at)};
}
int64_t Call::midnight() const {
  tm day = local(now);
  day.tm_mday += 1;
  day.tm_hour = day.tm_min = day.tm_sec = 0;
  day.tm_isdst = -1;
  return mktime(&day);
}

int chance(int least, int most) {
  std::random_device any;
  return std::uniform_int_distribution(least, most)(any);
}

bool contains(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }
std::vector<std::string> split(const std::string& text, char at) {
  std::vector<std::string> parts;
  std::stringstream all(text);
  for (std::string part; getline(all, part, at);) parts.push_back(part);
  return parts;
}
bool lists(const std::string& codes, const std::string& code) { return contains("," + codes + ",", "," + code + ","); }
Value jsonOf(const std::string& text) {
  Value value;
  return parseJson(text, value) ? value : Value();
}
const Value& rowOf(const Value& rows, const char* member, std::string_view text) {
  static const Value none;
  for (const auto& [key, row] : rows.members())
    if (row[member].text() == text) return row;
  return none;
}

Value pageOf(Value rows, int page, int size, int all) {
  const int last = std::max(1, (all + size - 1) / size);
  return map({{"current", page},
              {"first", 1},
              {"last", last},
              {"next", std::min(page + 1, last)},
              {"pageCount", last},
              {"pageSize", size},
              {"prev", std::max(page - 1, 1)},
              {"rowCount", all},
              {"start", (page - 1) * size},
              {"dataList", std::move(rows)}});
}
Page pageAsked(Call& call) {
  return {std::clamp(call.number("pageNumber"), 1, 10000), std::clamp(call.number("pageSize"), 1, 20000)};
}

static std::map<std::string, Answer>& answers() {
  static std::map<std::string, Answer> all;
  return all;
}
Endpoints::Endpoints(std::initializer_list<std::pair<const char*, Answer>> added) {
  for (const auto& [path, answer] : added) answers().emplace(path, answer);
}
Answer Endpoints::find(const std::string& path) {
  const auto found = answers().find(path);
  return found == answers().end() ? nullptr : found->second;
}
std::vector<std::string> Endpoints::paths() {
  std::vector<std::string> to;
  for (const auto& [path, answer] : answers()) to.push_back(path);
  return to;
}

}  // namespace app::service
