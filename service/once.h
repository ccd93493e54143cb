// A request that changes something acts once, however often it comes: the app names each with a key, and the reply is
// kept in the same turn as the change. Endpoints need not know of it.
#pragma once
#include <functional>

#include "service/Call.h"

namespace app::service {

std::string ownerOf(const Value& body);  // whose request it is; empty: nobody's

// The reply as JSON: that of `act`, or the one that the key has got before. Without a key it always acts.
std::string once(Call& call, const std::string& key, const std::function<Value()>& act);

}  // namespace app::service
