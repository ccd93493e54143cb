// One request as its endpoint sees it: checked fields, the asking user's values, the shared content.
#pragma once
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "engine/value.h"
#include "service/Content.h"
#include "service/ReplyCode.h"
#include "service/Store.h"

namespace app::service {

struct Refusal {  // thrown: the reply's code and text, and nothing of the request is kept
  int code;
  std::string text;
};

Value map(std::initializer_list<std::pair<const char*, Value>> members);  // a Null member is left out
Value ok(Value data = {});                                                // {"code": 0, "data": …}

class Call {
 public:
  const std::string path;
  const Value& body;
  Store& store;
  const Content& content;
  const std::string& data;     // the folder of what is kept; may be empty
  const std::string& address;  // by which the asking device has reached the service; ends with a slash
  const int64_t now;           // seconds since 1970

  Call with(const Value& other) const { return {path, other, store, content, data, address, now}; }  // another body

  // Fields of the request. Absent ones are empty or 0; a value of another type or beyond the limits is refused.
  std::string text(const char* key, size_t longest = 500) const;
  int number(const char* key, int least = 0) const;
  bool truth(const char* key) const;
  std::vector<std::string> texts(const char* key) const;
  std::string name(const char* key) const;  // a text that must be there
  std::string user() const { return name("userId"); }

  // Single values of the asking user, or of another one.
  Value kept(const std::string& kind, const std::string& key) const { return keptOf(user(), kind, key); }
  Value keptOf(const std::string& user, const std::string& kind, const std::string& key) const;
  Value allKept(const std::string& kind) const;  // key to value
  void keep(const std::string& kind, const std::string& key, Value value, int64_t ends = 0) {
    keepOf(user(), kind, key, std::move(value), ends);
  }
  void keepOf(const std::string& user, const std::string& kind, const std::string& key, Value value, int64_t ends = 0);
  int count(const std::string& kind, const std::string& key, int more = 1);  // adds and returns the sum

  std::string time(const char* format = "%F %T", int64_t later = 0) const;  // local, as strftime writes it
  int64_t midnight() const;                                                 // when today ends
};

// Endpoints announce themselves: `static const Endpoints users{{"qembo/user/login", login}, …};`
using Answer = Value (*)(Call& call);  // returns the whole reply
struct Endpoints {
  Endpoints(std::initializer_list<std::pair<const char*, Answer>> answers);
  static Answer find(const std::string& path);  // nullptr: there is none
  static std::vector<std::string> paths();
};

// ---- what several areas share ----

// What belongs to no user alone stands under the one user id that no request can name.
inline const std::string nobody;

int chance(int least, int most);
bool contains(const std::string& text, const std::string& part);
std::vector<std::string> split(const std::string& text, char at);
bool lists(const std::string& codes, const std::string& code);                     // codes with commas between them
Value jsonOf(const std::string& text);                                             // Null when it is none
const Value& rowOf(const Value& rows, const char* member, std::string_view text);  // the first with it, or Null

struct Page {
  int number, size;
  int first() const { return (number - 1) * size; }
};
Page pageAsked(Call& call);
Value pageOf(Value rows, int page, int size, int all);  // one page of a list, as the app reads all of them

int balance(Call& call, const std::string& type);  // "integral": coins, "gold_coin": points
// Returns the new balance; taking more than there is is refused.
int change(Call& call, const std::string& type, int count, const std::string& source, const std::string& description);
int reward(Call& call, const std::string& strategy, const std::string& description);  // returns what it added
Value userRecord(Call& call);
Value trialUnits(Call& call);  // the free units with the levels played in each; Null before the first one

}  // namespace app::service
