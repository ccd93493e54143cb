// Five matches in a day earn points, once. What the service has of today is asked for while a match runs, so that its
// end counts at once, whenever the app closes.
#pragma once
#include <utility>

#include "app/core/Singletons.h"

namespace app {

class PkToday : public SingletonMono<PkToday> {
 public:
  void Learn(Handler<> known = {});                          // without an answer it stays unknown
  void CountMatch();                                         // one that was played to its end
  bool TakeNews() { return std::exchange(hasNews, false); }  // true once, after the points were earned

 private:
  void Count();

  std::string day;  // of which the rest is known
  int matches = 0;
  bool isRewarded = false, hasNews = false;
};

}  // namespace app
