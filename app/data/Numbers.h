// Numbers that servers and tables write as texts.
#pragma once
#include <charconv>
#include <string>
#include <string_view>

#include "engine/value.h"

namespace app {

inline std::string_view trimmed(std::string_view text) {
  const size_t begin = text.find_first_not_of(" \t\r\n");
  return begin == text.npos ? std::string_view() : text.substr(begin, text.find_last_not_of(" \t\r\n") - begin + 1);
}
// False, and `to` stays, when there is anything but one number and spaces.
template <class T> bool readNumber(std::string_view text, T& to) {
  text = trimmed(text);
  T number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  to = number;
  return true;
}
template <class T> T numberOr(std::string_view text, T otherwise) {
  readNumber(text, otherwise);
  return otherwise;
}

// A member that one writes as a text and another as a number.
inline std::string asText(const eng::Value& value) { return value.isNumber() ? toJson(value) : value.text(); }

}  // namespace app
