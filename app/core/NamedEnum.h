// Enumerations whose names are data, too: NAMED_ENUM(Fruit, Apple, Pear), nameOf(Fruit::Pear) is "Pear".
// The values count from 0.
#pragma once
#include <string>
#include <string_view>

namespace app {

#define NAMED_ENUM(Type, ...)            \
  enum class Type : int { __VA_ARGS__ }; \
  constexpr std::string_view namesOf(Type) { return #__VA_ARGS__; }

std::string nameAt(std::string_view names, int index);       // empty when there is none
int indexOf(std::string_view names, std::string_view name);  // -1 when there is none

template <class E> int countOf(E value = {}) {
  int count = 1;
  for (char c : namesOf(value)) count += c == ',';
  return count;
}
template <class E> std::string nameOf(E value) { return nameAt(namesOf(value), int(value)); }
template <class E> E parseEnum(std::string_view name, E otherwise = {}) {
  const int index = indexOf(namesOf(otherwise), name);
  return index < 0 ? otherwise : E(index);
}

}  // namespace app
