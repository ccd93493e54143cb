// A payment went out and no answer came, so nobody may call it failed or paid. The order system is asked until it
// answers, and the parent is then told, whatever page is open. After a restart the login reads what was bought.
#pragma once
#include <string>

#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class DoubtfulPayment : public MonoSingleton<DoubtfulPayment> {
 public:
  static constexpr const char* word = "还没有收到付款结果\n请先不要再买，稍后会告诉您";

  Routine Follow(std::string orderId, const char* path);  // `path` answers with the order's state
  // What a page says of a payment that the host did not report as paid. Who has cancelled it needs no more words.
  static void TellOf(const std::string& failure);
  Signal<> TurnedOutPaid{this};  // the memberships have been read anew

 private:
  void Tell(bool isPaid);
  int unanswered = 0;
};

}  // namespace app
