// The achievements, medals and gifts that a child owns.
#include "service/Call.h"

namespace app::service {

// Two grants may overlap, so what is owned only grows.
static Value updateOwned(Call& call) {
  for (const char* kind : {"achieveId", "medalId", "giftId"}) {
    std::string all = call.kept("owned", kind).text();
    for (const std::string& id : split(call.text(kind, 20000), ','))
      if (!id.empty() && !lists(all, id)) all += (all.empty() ? "" : ",") + id;
    call.keep("owned", kind, all);
  }
  return ok("");
}

static const Endpoints prizes{
    {"qembo/user/get-owned", [](Call& call) { return ok(call.allKept("owned")); }},
    {"qembo/user/update-owned", updateOwned},
};

}  // namespace app::service
