// What became of a request. It counts as true when it was done, or waits in the outbox and will be.
//
//   if (!outcome) Say(outcome.Words("登录失败，请再试一次"));
#pragma once
#include <string>

namespace app {

class Outcome {
 public:
  enum Kind { Done, Refused, Unanswered };  // Unanswered: also when the service failed; the same may succeed later
  Outcome(Kind kind) : kind(kind) {}
  static Outcome Of(int replyCode);
  operator bool() const { return kind == Done; }
  bool operator==(Kind other) const { return kind == other; }

  // For whoever waits: that nobody answered, or else these words.
  std::string Words(const std::string& otherwise = {}) const;

  static Outcome latest;  // of the reply whose callback runs, for a page that got nothing to show

 private:
  Kind kind;
};

}  // namespace app
