// What the course pages are made of: lists of units and games, and the library of templates.
#pragma once
#include "service/Content.h"

namespace app::service {

// Nobody writes the course out by hand. In a column one material stands for a whole list:
//
//   {"each": "games", "from": 1, "to": 6, "ability": "Math", "description": "是@0@会员", "whenFree": "否@0@免费"}
//
// "each" is "units" or "games"; "from" and "to" are units, "ability" chooses among games, and all three may be left
// out. Its other members go to every entry, "whenFree" as the description of those that cost nothing. A group whose
// lists are empty is left out.
Value withLists(const Value& column, const Content& content);

constexpr const char* templateLibrary = "common/json/flowTemplate.json";  // where templates.json is handed out

}  // namespace app::service
