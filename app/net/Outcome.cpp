/*
 * Sorts a reply code into done, refused or unanswered, so that a page can tell a service worth
 * asking again from one that said no.
 */
#include "app/net/Outcome.h"

#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "service/ReplyCode.h"

namespace app {

Outcome Outcome::latest = Outcome::Done;

Outcome Outcome::Of(int replyCode) {
  if (Outbox::IsSafe(replyCode)) return Done;
  const bool hasFailed = replyCode == ReplyCode::serviceFailed && OwnService::IsHere();  // others refuse with it, too
  return replyCode == WebConnector::Failed || hasFailed ? Unanswered : Refused;
}

std::string Outcome::Words(const std::string& otherwise) const {
  return kind == Unanswered ? "服务没有回应，请再试一次" : otherwise;
}

}  // namespace app
