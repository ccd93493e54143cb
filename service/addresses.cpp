// Where goods are sent.
#include "service/Call.h"

namespace app::service {

static Value contact(Call& call) {  // a new one, or the one of that id
  const int64_t asked = call.body["userContactId"].integer();
  Value all = call.allKept("contact");
  // Without an id the next number is taken: after two addresses the new one is "3". This holds as
  // long as addresses are not deleted.
  const std::string id = std::to_string(asked ? asked : int64_t(all.size()) + 1);
  if (asked && !all[id]) throw Refusal{ReplyCode::refused, "there is no such address"};
  Value to = map({{"id", id}, {"userId", call.user()}});
  // The record is built anew from the request and replaces the former one; fields are not merged.
  for (const char* key : {"appCode", "area", "city", "phone", "province", "realName", "address"})
    to.add(key, call.text(key));
  call.keep("contact", id, to);
  return ok("");
}

static const Endpoints addresses{
    {"gsg/user/add-contact-info", contact},
    {"gsg/user/update-contact-info", contact},
    {"gsg/user/get-contact-info-list",
     [](Call& call) {
       Value rows = Value::list();
       const Value all = call.allKept("contact");
       // Each address is kept as JSON text; one that cannot be read is left out.
       for (const auto& [id, text] : all.members())
         if (const Value one = jsonOf(text.text())) rows.add(one);
       return ok(rows);
     }},
};

}  // namespace app::service
