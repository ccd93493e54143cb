// What a request must be before any endpoint sees it. Both functions give the HTTP status to refuse it with, or 0.
#pragma once
#include <httplib.h>

namespace app::service {

constexpr size_t longestBody = 8 << 20;

// The service trusts whoever reaches it, and through the family's browser any web page could: by asking it outright,
// which shows in "Origin", or by pointing a name of its own at this machine, which shows in "Host".
int refusalOf(const httplib::Request& request, const std::string& ownAddress);

// What to use instead, for the service's log, when one of its own devices was sent here by a name. Else empty.
std::string adviceOn(const httplib::Request& request, const std::string& ownAddress);

// Into the request's `body` or `files`. The limit counts what arrives once it is unpacked, whatever the headers say.
int readBody(const httplib::ContentReader& reader, httplib::Request& request);

}  // namespace app::service
