// Plain data: what JSON texts, scene files and scripts are made of. Members keep their order.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

class Value {
 public:
  enum Kind : uint8_t { Null, Bool, Int, Real, Text, List, Map };
  struct Member;

  Value();  // Null
  Value(const Value& other);
  Value(Value&& other) noexcept;
  Value& operator=(Value other) noexcept;
  ~Value();
  Value(bool value);
  Value(int value);
  Value(int64_t value);
  Value(double value);
  Value(std::string value);
  Value(const char* value);
  static Value list();
  static Value map();

  Kind kind() const { return kind_; }
  explicit operator bool() const { return kind_ != Null; }
  bool isNumber() const { return kind_ == Int || kind_ == Real; }
  bool truth(bool otherwise = false) const { return kind_ == Bool ? int_ != 0 : otherwise; }
  int64_t integer(int64_t otherwise = 0) const {
    const bool fits = kind_ == Real && real_ > -9.2e18 && real_ < 9.2e18;
    return kind_ == Int ? int_ : fits ? int64_t(real_) : otherwise;
  }
  double number(double otherwise = 0) const { return kind_ == Real ? real_ : kind_ == Int ? double(int_) : otherwise; }
  const std::string& text() const { return text_; }  // empty unless it is text

  const std::vector<Member>& members() const { return members_; }  // of a list or map
  size_t size() const;
  const Value& operator[](size_t index) const;          // a Null value when absent
  const Value& operator[](std::string_view key) const;  // a Null value when absent
  Value& add(std::string key, Value value);             // a key that is new to the map
  Value& set(std::string key, Value value);             // in place of the member of that key, if there is one
  Value& add(Value value);

 private:
  explicit Value(Kind kind);
  Kind kind_ = Null;
  union {
    int64_t int_ = 0;
    double real_;
  };
  std::string text_;
  std::vector<Member> members_;
};

struct Value::Member {
  std::string key;  // empty in a list
  Value value;
};

bool parseJson(std::string_view text, Value& to);  // false: not JSON
std::string toJson(const Value& value);
std::string textOf(const Value& value);  // a text as it is, anything else as JSON, and Null as an empty one

}  // namespace eng
