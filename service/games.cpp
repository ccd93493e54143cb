// How far a child has come in games with levels of their own. Only the game reads the record.
#include "service/Call.h"

namespace app::service {

static Value keepRecord(Call& call) {
  call.keep("gameRecord", call.name("code"), call.text("dataInformation", 100000));
  return ok();
}
static Value gameRecord(Call& call) {
  const std::string code = call.name("code");
  const Value kept = call.kept("gameRecord", code);
  return kept ? ok(map({{"id", code}, {"dataInformation", kept}})) : ok();
}

static const Endpoints games{
    {"dwex/log/record/add-or-update", keepRecord},
    {"dwex/log/record/get", gameRecord},
};

}  // namespace app::service
