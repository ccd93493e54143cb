#include "app/net/Outbox.h"

#include <algorithm>
#include <cstdio>
#include <utility>

#include "app/baselib/Digest.h"
#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "app/net/Outgoing.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Envelopes.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "service/ReplyCode.h"

namespace app {

static constexpr double pauseStep = 2, longestPause = 30;  // seconds between two rounds

static std::string today() { return DateTime::Now().Text("%Y%m%d"); }

std::string Outbox::Letter::User() const { return jsonOf(body)["userId"].text(); }

bool Outbox::IsEmpty() const { return std::ranges::none_of(letters, &Letter::isDue); }

// ---- on the disk ----

void Outbox::OnSingletonInit() {
  file = Files::dataPath() + "/outbox.json";
  std::string text;
  if (!Files::read(file, text) || fromJson(letters, text)) return;
  letters.clear();
  Log::Error("what waits for the service cannot be read; it stays in " + file + ".damaged");
  std::rename(file.c_str(), (file + ".damaged").c_str());
}

void Outbox::Save() {
  if (std::exchange(isChanged, false) || !isSaved) isSaved = Files::write(file, toJson(letters));
}

void Outbox::Add(Server server, const char* path, std::string body, Keep keep, Done done) {
  Outgoing::check(addressOf(server, path), WebConnector::JsonBody(body));
  letters.push_back({{}, UUID::Create(), path, std::move(body), keep == OnlyToday ? today() : "", server});
  unanswered[letters.back().key] = std::move(done);
  isChanged = true;
  Flush();
}

Outbox::Held Outbox::AddHeld(Server server, const char* path, std::string body) {
  Outgoing::check(addressOf(server, path), WebConnector::JsonBody(body));
  letters.push_back({{}, UUID::Create(), path, std::move(body), {}, server});
  letters.back().isDue = false;
  isChanged = true;
  Save();
  return letters.back().key;
}

// Without an answer the first may have been accepted all the same.
void Outbox::Follow(const Held& second, Outcome first) {
  const auto letter = std::ranges::find(letters, second, &Letter::key);
  if (letter == letters.end() || first == Outcome::Unanswered) return;
  if (first) letter->isDue = true;
  else letters.erase(letter);
  isChanged = true;
  Flush();
}

void Outbox::Forget(const std::string& userId) {
  std::erase_if(letters, [&](const Letter& letter) { return letter.User() == userId; });
  isChanged = true;
}

// ---- a round: one after the other, so that the later of two scores is the latest ----

void Outbox::Flush(Handler<> tried) {
  if (tried) afterRound.push_back(tried);
  untilRound = 0;
}

void Outbox::update() {
  if (isChanged) Save();
  untilRound -= Time::realDelta;
  if (isSending || untilRound > 0) return;
  isSending = true;
  failedPaths.clear();
  std::erase_if(letters, [](const Letter& letter) { return !letter.day.empty() && letter.day != today(); });
  BeginRound();
}

// Another program may have taken our service's place, and say yes to everything. Only the service has a token to give.
void Outbox::BeginRound() {
  if (IsEmpty()) return EndRound();
  const auto answered = [self = Ref(this)](const UF_TokenResponse& reply) {
    if (!self) return;
    if (reply.code || (reply.data.empty() && OwnService::IsHere())) self->EndRound();
    else self->SendNext();
  };
  WebMgr::GetHttpToken({}, answered, [self = Ref(this)] {
    if (self) self->EndRound();
  });
}

void Outbox::SendNext() {
  const auto next = std::ranges::find_if(
      letters, [&](const Letter& letter) { return letter.isDue && !failedPaths.contains(letter.path); });
  if (next == letters.end()) return EndRound();
  const Letter letter = *next;
  const auto renewal = Renewal::All().find(letter.path);
  if (renewal == Renewal::All().end()) Post(letter, letter.body);
  else renewal->second(*this, letter);
}

// Other services know no letter again, so one is not sent anew while they think, however long.
void Outbox::Post(const Letter& letter, const std::string& body) {
  for (Letter& one : letters)
    if (one.key == letter.key) isChanged |= std::exchange(one.body, letter.body) != letter.body;
  if (isChanged) Save();
  constexpr double untilDead = 120;  // seconds without a word; by then the connection has gone
  const auto fill = [=](HttpRequest& to) {
    WebConnector::SetJson(to, body);
    if (OwnService::IsHere()) return;
    to.timeout = 0;
    to.stall = untilDead;
  };
  const auto answered = [self = Ref(this), letter](const HttpReply& reply) {
    if (self) self->Answered(letter, reply);
  };
  WebConnector::Send({.url = addressOf(letter.server, letter.path.c_str()),
                      .fill = fill,
                      .done = answered,
                      .isQuiet = true,
                      .key = letter.key});
}

void Outbox::Postpone(const Letter& letter) {
  failedPaths.insert(letter.path);  // what the service cannot take holds up only its own kind
  SendNext();
}

void Outbox::Answered(const Letter& letter, const HttpReply& reply) {
  if (!reply.status) return EndRound();
  const Value said = jsonOf(reply.body);
  const Value& code = said["code"];  // a service may leave it out when it says yes
  const bool isAnswer = reply.ok() && said.kind() == Value::Map && (!code || code.isNumber());
  if (!reply.isRefused() && (!isAnswer || Outcome::Of(int(code.integer())) == Outcome::Unanswered))
    return Postpone(letter);
  const auto isThis = [&](const Letter& one) { return one.key == letter.key; };
  const bool isForNobody = code.integer() == ReplyCode::noSuchUser;  // the account was closed on another device
  if ((isAnswer && !code.integer()) || isForNobody) std::erase_if(letters, isThis);
  else if (const auto refused = std::ranges::find_if(letters, isThis); refused != letters.end())
    SetAside(*refused, said);
  isSaved = false;  // the end of the round is soon enough: sent once more, it would change nothing
  const auto done = unanswered.extract(letter.key);
  SendNext();
  if (done) done.mapped()(reply);
}

void Outbox::SetAside(Letter& letter, const Value& said) {
  Log::Error(letter.path + " was refused: " + said["text"].text() + " " + WebConnector::Masked(letter.body));
  letter.isRefused = true;
  letter.isDue = false;
}

void Outbox::EndRound() {
  Save();
  isSending = false;
  const bool isEmpty = IsEmpty(), isOver = isEmpty && isSaved;
  const bool hasCaughtUp = isEmpty && failedRounds > 0;
  failedRounds = isEmpty ? 0 : failedRounds + 1;
  untilRound =
      isOver ? std::numeric_limits<double>::infinity() : std::min(pauseStep * (failedRounds + 1), longestPause);

  const HttpReply waits{.status = 200, .body = toJson(UF_BaseResponse{{}, Waits, "kept for later"})};
  const std::vector<Handler<>> tried = std::exchange(afterRound, {});
  for (const auto& [key, done] : std::exchange(unanswered, {})) done(waits);
  for (const Handler<>& one : tried) one();
  if (hasCaughtUp) CaughtUp();
}

}  // namespace app
