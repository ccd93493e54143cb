// How far a film was watched.
#include "service/Call.h"
#include "service/records.h"

namespace app::service {

static const Endpoints films{
    {"ssg/playrecord/add-play-record",
     [](Call& call) {
       return keepRecord(call, "film", call.name("objectCode"), {"objectCodeType", "objectCode", "contentCode"});
     }},
    {"ssg/playrecord/get-play-record", [](Call& call) { return record(call, "film", call.name("objectCode")); }},
};

}  // namespace app::service
