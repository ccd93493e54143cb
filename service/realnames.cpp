// Real names. No register can be asked from here: a name with a number of the right length passes. Neither is kept,
// only that the user has passed.
#include "service/Call.h"

namespace app::service {

static constexpr size_t numberLength = 18;

static Value authenticate(Call& call) {
  if (call.text("realName").empty() || call.text("idcard").size() != numberLength)
    throw Refusal{ReplyCode::refused, "that is no name with an identity number"};
  call.keep("realName", "since", call.time());
  return ok(true);
}

static const Endpoints realNames{{"ssg/antiaddiction/idcard-authentication", authenticate},
                                 {"ssg/antiaddiction/idcard-authentication-query",
                                  [](Call& call) { return ok(bool(call.kept("realName", "since"))); }}};

}  // namespace app::service
