// What the `code` of a reply means, for the service and the app alike.
#pragma once

namespace app::ReplyCode {

constexpr int ok = 0;
constexpr int refused = 1;          // for a reason that only its text tells
constexpr int badRequest = 400;     // a field is missing, of another type or beyond its limits
constexpr int serviceFailed = 500;  // nothing was kept; the same request may succeed later
constexpr int askedTooOften = 501;  // for a code by telephone
constexpr int soldOut = 10303;      // goods
constexpr int noTrialBegun = 12404;
constexpr int versionIsCurrent = 20106;  // of the templates that the app holds
constexpr int nothingToExchange = 20805;
constexpr int tooFewVouchers = 20806;
constexpr int noSuchUser = 20807;
constexpr int noLongerOffered = 21400;
constexpr int tooFewPoints = 21502;  // or coins
constexpr int giftOutOfStock = 21503;
constexpr int helpedBefore = 21601;  // a friend, on the page that was shared
constexpr int enoughHelpers = 21602;

}  // namespace app::ReplyCode
