// Whose service answers. The app's own does in one request what others need two for: it takes the coins and gives the
// good, or does neither. Its reply to a device's first question bears a mark that no other has. All others get the
// plain requests, and the outbox keeps the second of two.
#pragma once
#include "engine/fields.h"

namespace app {
using namespace eng;

struct OwnService {
  static bool IsHere();  // as it was last known, for an app may start without an answer
  static void Learn(bool hasMark);
  // Fields that other services do not know: only here does a record have them.
  static void Add(FieldList& to, const char* names, std::initializer_list<Field> fields);
};

}  // namespace app
