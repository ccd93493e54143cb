#include "app/account/SignIn.h"

#include <optional>

#include "app/account/AccountManager.h"
#include "app/account/PropManager.h"
#include "app/account/StartStep.h"
#include "app/net/ID.h"
#include "app/net/OwnService.h"
#include "engine/files.h"

namespace app {

namespace {

struct Note : Record {  // of a reward that waits for its day to be signed
  UF_SignInRequest reward;
  std::string description, recordBefore;
  FIELDS(Record, reward, description, recordBefore)
};

std::string keyOf(const SignIn::Board& board) { return ID::usrId + "SignReward" + board.sign; }

void pay(const std::string& userId, const Note& note) {
  const UF_SignInRequest& reward = note.reward;
  if (!reward.propCode.empty()) QB::Prop->AddProp(userId, reward.propCode, reward.propNumber, {});
  else if (!reward.integralStrategyCode.empty())
    QB::Account->AddUserCoinOrIntegral(userId, reward.integralStrategyCode, note.description, {});
}

using SignedDays = std::optional<std::string>;  // none: the service did not tell

// Reads the record, and with it settles what became of the last signature. `isSigned`: it had been accepted.
void settle(const SignIn::Board& board, const std::string& code,
            Handler<const SignedDays&, bool /*isSigned*/> complete) {
  UF_SignGetRequest request;
  request.userId = ID::usrId;
  request.code = code;
  const Endpoint<UF_SignGetRequest, UF_SignGetResponse> askForRecord{Server::Api, board.record};
  askForRecord(request, [=, userId = ID::usrId, key = keyOf(board)](const UF_SignGetResponse& reply) {
    if (reply.outcome() == Outcome::Unanswered) return complete({}, false);
    Note note;  // it stays with a service that refuses to tell, as one may that has no record yet
    const bool isNoted = !reply.code && fromJson(note, Preferences::text(key));
    const bool isSigned = isNoted && note.recordBefore != reply.data.signRecord;
    if (isSigned) pay(userId, note);
    if (isNoted) Preferences::remove(key);
    complete(reply.data.signRecord, isSigned);
  });
}

}  // namespace

void SignIn::Today(const Board& board, const UF_SignInRequest& request, Handler<Outcome> complete) {
  const Endpoint<UF_SignInRequest, UF_SignInResponse> sign{Server::Api, board.sign};
  const auto answered = [=](const UF_SignInResponse& reply) { complete(reply.outcome()); };
  if (OwnService::IsHere()) return sign(request, answered);

  settle(board, request.code, [=, userId = ID::usrId, key = keyOf(board)](const SignedDays& before, bool isSigned) {
    if (!before) return complete(Outcome::latest);
    if (isSigned) return complete(Outcome::Done);
    const Note note{{}, request, board.description, *before};
    Preferences::set(key, toJson(note));
    UF_SignInRequest bare;
    bare.userId = userId;
    bare.code = request.code;
    sign(bare, [=](const UF_SignInResponse& reply) {
      if (!reply.code) pay(userId, note);
      if (reply.outcome() != Outcome::Unanswered) Preferences::remove(key);
      answered(reply);
    });
  });
}

static const StartStep unpaid("sign-in rewards", StartStep::Login, [](Handler<> done) {
  for (const SignIn::Board& board : {SignIn::days, SignIn::week}) {
    Note note;
    if (fromJson(note, Preferences::text(keyOf(board)))) settle(board, note.reward.code, {});
  }
  done();  // nobody waits for it
});

}  // namespace app
