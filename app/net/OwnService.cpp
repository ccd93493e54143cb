/*
 * Stores whether the app's own service answers, and adds the fields that it alone knows only while
 * that is so.
 */
#include "app/net/OwnService.h"

#include "engine/files.h"

namespace app {

static constexpr const char* mark = "OwnService";  // a preference

bool OwnService::IsHere() { return Preferences::truth(mark); }
void OwnService::Learn(bool hasMark) {
  if (hasMark != IsHere()) Preferences::set(mark, hasMark);
}

void OwnService::Add(FieldList& to, const char* names, std::initializer_list<Field> fields) {
  if (IsHere()) to.add(names, fields);
}

}  // namespace app
