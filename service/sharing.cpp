// What a family has shared with others.
#include "service/Call.h"
#include "service/records.h"

namespace app::service {

static const Endpoints shares{
    {"qembo/share/add",
     [](Call& call) {
       return keepRecord(call, "share", call.name("code"), {"code", "name", "description", "endDate"});
     }},
    {"qembo/share/get", [](Call& call) { return record(call, "share", call.name("code")); }},
};

}  // namespace app::service
