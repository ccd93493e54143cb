// What ranks, seasons and the stand-alone games share.
#pragma once
#include "service/Call.h"

namespace app::service {

Value rivals(Call& call);                                   // the asking child and the made-up ones, the best first
Value ownOf(const Value& ranked, const std::string& user);  // Null when the user has no row
Value first(const Value& rows, int count);
Value liked(Call& call);  // the ids of those whom the asking child has liked

}  // namespace app::service
