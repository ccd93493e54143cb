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

// A field of a reply that only our own service has. What another one calls so is something else, and is not read.
template <class T> struct Own {
  T value{};
  operator const T&() const { return value; }
  friend bool read(Own& to, const Value& from) { return !OwnService::IsHere() || eng::read(to.value, from); }
  friend void write(const Own& from, Value& to) { eng::write(from.value, to); }
};

}  // namespace app
