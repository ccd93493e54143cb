/*
 * Walks the comma-separated text of an enumeration's names to turn an index into a name and back.
 */
#include "app/core/NamedEnum.h"

namespace app {

static std::string_view next(std::string_view& names) {
  const size_t end = names.find(',');
  const std::string_view name = names.substr(0, end);
  // Skips comma and space: "Apple, Pear" leaves "Pear". A list must not end in a comma, or substr
  // would throw.
  names = end == names.npos ? std::string_view() : names.substr(names.find_first_not_of(", ", end));
  return name;
}
std::string nameAt(std::string_view names, int index) {
  if (index < 0) return {};
  while (index-- > 0) next(names);
  return std::string(next(names));
}
int indexOf(std::string_view names, std::string_view name) {
  for (int index = 0; !names.empty(); ++index)
    if (next(names) == name) return index;
  return -1;
}

}  // namespace app
