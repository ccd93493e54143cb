/*
 * Builds a record from the request's fields, keeps it under its kind and code, and reads it back
 * from its JSON text.
 */
#include "service/records.h"

namespace app::service {

Value keepRecord(Call& call, const char* kind, const std::string& code, std::initializer_list<const char*> fields) {
  Value record = map({{"id", code + " " + call.user()}, {"userId", call.user()}, {"addTime", call.time()}});
  for (const char* field : fields) record.add(field, call.text(field));
  // Numbers go in only when the body has them, so an absent one is not recorded as 0.
  for (const char* field : {"position", "duration"})
    if (call.body[field]) record.add(field, call.number(field));
  call.keep(kind, code, record);
  return ok(record);
}
Value record(Call& call, const char* kind, const std::string& code) { return ok(jsonOf(call.kept(kind, code).text())); }

}  // namespace app::service
