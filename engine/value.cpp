#include "engine/value.h"

#include <charconv>
#include <cmath>
#include <cstdio>
#include <nlohmann/json.hpp>

namespace eng {

static const Value nothing;

// Out of line on purpose: these are in every file that touches a record.
Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(Value other) noexcept {
  kind_ = other.kind_;
  int_ = other.int_;
  text_.swap(other.text_);
  members_.swap(other.members_);
  return *this;
}
Value::~Value() = default;
Value::Value(Kind kind) : kind_(kind) {}
Value::Value(bool value) : kind_(Bool), int_(value) {}
Value::Value(int value) : kind_(Int), int_(value) {}
Value::Value(int64_t value) : kind_(Int), int_(value) {}
Value::Value(double value) : kind_(Real), real_(value) {}
Value::Value(std::string value) : kind_(Text), text_(std::move(value)) {}
Value::Value(const char* value) : kind_(Text), text_(value) {}
Value Value::list() { return Value(List); }
Value Value::map() { return Value(Map); }

size_t Value::size() const { return members_.size(); }
const Value& Value::operator[](size_t index) const { return index < members_.size() ? members_[index].value : nothing; }
const Value& Value::operator[](std::string_view key) const {
  for (const Member& member : members_)
    if (member.key == key) return member.value;
  return nothing;
}
Value& Value::add(std::string key, Value value) {
  return members_.emplace_back(std::move(key), std::move(value)).value;
}
Value& Value::set(std::string key, Value value) {
  for (Member& member : members_)
    if (member.key == key) return member.value = std::move(value);
  return add(std::move(key), std::move(value));
}
Value& Value::add(Value value) { return add({}, std::move(value)); }

namespace {

// Builds the value as the parser walks through the text. Replies come from outside: a deep nesting would overflow
// the stack of whoever walks through the value later.
struct Builder {
  static constexpr size_t deepest = 200;
  using Json = nlohmann::json;
  std::vector<Value*> open;
  std::string name;

  explicit Builder(Value& to) : open{&to} {}
  Value& put(Value value) {
    Value& inner = *open.back();
    if (inner.kind() == Value::List || inner.kind() == Value::Map)
      return inner.add(std::exchange(name, {}), std::move(value));
    return inner = std::move(value);
  }
  bool begin(Value value) {
    Value& made = put(std::move(value));
    if (open.size() > 1 || open[0] != &made) open.push_back(&made);
    return open.size() <= deepest;
  }
  bool finish() {
    if (open.size() > 1) open.pop_back();
    return true;
  }

  bool null() {
    put({});
    return true;
  }
  bool boolean(bool value) {
    put(value);
    return true;
  }
  bool number_integer(int64_t value) {
    put(value);
    return true;
  }
  bool number_unsigned(uint64_t value) {
    put(value <= uint64_t(INT64_MAX) ? Value(int64_t(value)) : Value(double(value)));
    return true;
  }
  bool number_float(double value, const std::string&) {
    put(value);
    return true;
  }
  bool string(std::string& value) {
    put(std::move(value));
    return true;
  }
  bool binary(Json::binary_t&) { return false; }
  bool key(std::string& value) {
    name = std::move(value);
    return true;
  }
  bool start_object(size_t) { return begin(Value::map()); }
  bool start_array(size_t) { return begin(Value::list()); }
  bool end_object() { return finish(); }
  bool end_array() { return finish(); }
  bool parse_error(size_t, const std::string&, const Json::exception&) { return false; }
};

void print(const std::string& text, std::string& to) {
  to += '"';
  for (char c : text) {
    if (c == '"' || c == '\\') to += {'\\', c};
    else if (c == '\n') to += "\\n";
    else if (uint8_t(c) < 0x20) {
      char code[8];
      snprintf(code, sizeof code, "\\u%04x", c);
      to += code;
    } else to += c;
  }
  to += '"';
}

void print(const Value& value, std::string& to) {
  switch (value.kind()) {
    case Value::Null: to += "null"; break;
    case Value::Bool: to += value.truth() ? "true" : "false"; break;
    case Value::Text: print(value.text(), to); break;
    case Value::Int: to += std::to_string(value.integer()); break;
    case Value::Real: {
      char digits[32];
      if (!std::isfinite(value.number())) {
        to += "null";
        break;
      }
      to.append(digits, std::to_chars(digits, digits + sizeof digits, value.number()).ptr);
      break;
    }
    case Value::List:
    case Value::Map: {
      const bool map = value.kind() == Value::Map;
      to += map ? '{' : '[';
      bool first = true;
      for (const Value::Member& member : value.members()) {
        if (!first) to += ',';
        first = false;
        if (map) {
          print(member.key, to);
          to += ':';
        }
        print(member.value, to);
      }
      to += map ? '}' : ']';
    }
  }
}

}  // namespace

bool parseJson(std::string_view text, Value& to) {
  to = {};
  Builder builder(to);
  return nlohmann::json::sax_parse(text, &builder);
}
std::string toJson(const Value& value) {
  std::string text;
  print(value, text);
  return text;
}
std::string textOf(const Value& value) { return value.kind() == Value::Text || !value ? value.text() : toJson(value); }

}  // namespace eng
