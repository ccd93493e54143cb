// What a child has earned reaches the service exactly once, whatever breaks on the way:
//
//   Outbox::Send(WebMgr::CoinAdd, request);
//
// The request is on the disk before it goes out, together with all others of the same frame. It goes out again, also
// after a restart, until the service itself has said yes. One that it refuses is set aside: it holds up nothing, counts
// no more, and is tried again at the next start. No panel ever asks the child to wait for any of it.
// What the child must not go on without, such as a purchase, is an ordinary request: see WebConnector.h.
#pragma once
#include <functional>
#include <limits>
#include <map>
#include <set>

#include "app/core/Singletons.h"
#include "app/net/Endpoint.h"
#include "app/net/ID.h"
#include "app/net/Outcome.h"
#include "app/net/OwnService.h"
#include "service/ReplyCode.h"

namespace app {

class Outbox : public MonoSingleton<Outbox> {
  struct Letter;

 public:
  static constexpr int Waits = -2;  // the `code` of a reply that is none: the request is kept and will arrive later
  enum Keep { UntilDelivered, OnlyToday };  // tomorrow a mark of the day would count for the wrong day
  static bool IsSafe(int code) { return code == 0 || code == Waits; }

  // `done` comes once, after the first try.
  template <class Request, class Reply>
  static void Send(const Endpoint<Request, Reply>& to, const std::type_identity_t<Request>& request,
                   std::type_identity_t<Handler<const Reply&>> done = {}, Keep keep = UntilDelivered) {
    Instance()->Add(to.server, to.path, toJson(request), keep, WebConnector::Finish<Reply>(to.path, done, {}));
  }

  // The second of two requests: it is on the disk before the first leaves, and follows when that was accepted. When the
  // app closes before it knows, the next start sends it.
  using Held = std::string;
  template <class Request, class Reply>
  static Held Hold(const Endpoint<Request, Reply>& to, const std::type_identity_t<Request>& request) {
    return Instance()->AddHeld(to.server, to.path, toJson(request));
  }
  void Follow(const Held& second, Outcome first);

  // The user's requests that the service may not have yet, oldest first: what it tells lacks them.
  template <class Request, class Reply>
  static std::vector<Request> Waiting(const Endpoint<Request, Reply>& to, const std::string& userId = ID::usrId) {
    std::vector<Request> requests;
    for (const Letter& letter : Instance()->letters)
      if (!letter.isRefused && letter.path == to.path && letter.User() == userId)
        fromJson(requests.emplace_back(), letter.body);
    return requests;
  }

  // A value that waits may be older than what the service has by then, from another device, and would take its place.
  // So the service is asked for that first, and the letter is written anew:
  //
  //   static bool renew(UF_UpdateLeanGradeRequest& letter, const UF_InfoGetResponse& has) {
  //     return letter.grade > has.data.grade;  // false: it need not be sent
  //   }
  //   static const Outbox::Renewal grade(WebMgr::UpdateGrade, WebMgr::UsrInfoGet, renew);
  //
  // What the letter has beyond the request stays on the disk, for the next try.
  struct Renewal {
    static auto& All() {
      static std::map<std::string, std::function<void(Outbox&, const Letter&)>> all;  // by path
      return all;
    }
    enum Asked { Always, NotOurs, MayHaveNone };  // ours may keep the best itself; who has none yet may refuse to tell
    template <class Request, class Reply, class Question, class Has, class Renewed>
    Renewal(const Endpoint<Request, Reply>& to, const Endpoint<Question, Has>& ask, bool (*renew)(Renewed&, const Has&),
            Asked asked = Always) {
      All()[to.path] = [=](Outbox& outbox, Letter letter) {
        if (asked == NotOurs && OwnService::IsHere()) return outbox.Post(letter, letter.body);
        Question question;
        fromJson(question, letter.body);  // about the same user, and the same thing
        ask.Quietly(question, [=, self = Ref(&outbox)](const Has& has) mutable {
          if (!self) return;
          const bool hasNone =
              has.code == ReplyCode::noSuchUser || (asked == MayHaveNone && has.outcome() == Outcome::Refused);
          if (!has.outcome() && !hasNone) return self->Postpone(letter);
          Renewed value;
          if (!fromJson(value, letter.body) || !renew(value, has))
            return self->Answered(letter, {.status = 200, .body = "{}"});
          letter.body = toJson(value);
          self->Post(letter, toJson<Request>(value));
        });
      };
    }
  };

  void Flush(Handler<> tried = {});        // tries now
  void Forget(const std::string& userId);  // its account is closed
  bool IsEmpty() const;                    // nothing is left to send in this run
  Signal<> CaughtUp{this};                 // all that had to wait has arrived

  void OnSingletonInit() override;
  void update() override;
  ~Outbox() override { Save(); }

 private:
  struct Letter : Record {
    std::string key, path, body, day;  // day: the only one on which it counts; empty: any
    Server server = Server::Api;
    bool isRefused = false;
    FIELDS(Record, key, server, path, body, day, isRefused)
    bool isDue = true;  // in this run
    std::string User() const;
  };
  using Done = Handler<const HttpReply&>;

  void Add(Server server, const char* path, std::string body, Keep keep, Done done);
  Held AddHeld(Server server, const char* path, std::string body);
  void Save();
  void BeginRound();
  void SendNext();
  void Post(const Letter& letter, const std::string& body);
  void Answered(const Letter& letter, const HttpReply& reply);
  void Postpone(const Letter& letter);
  static void SetAside(Letter& letter, const Value& said);
  void EndRound();

  std::string file;
  std::vector<Letter> letters;
  std::map<std::string, Done> unanswered;  // by key
  std::vector<Handler<>> afterRound;
  std::set<std::string> failedPaths;  // in this round
  bool isChanged = false, isSaved = true, isSending = false;
  int failedRounds = 0;
  double untilRound = std::numeric_limits<double>::infinity();  // seconds; the login begins the first one
};

}  // namespace app
