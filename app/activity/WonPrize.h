// What the sign-in and the lottery give. It is given when it is won and shown a moment later, so that nothing is lost
// when the page or the app closes in between.
#pragma once
#include "app/report/AwardPanel.h"

namespace app {

struct WonPrize {
  AwardTypeEnum type = AwardTypeEnum::none;
  std::string code;  // of a head, or of the rule that pays the coins
  int count = 0;
  std::string describe;

  std::string PropCode() const;  // empty: it is no tool
  void Give() const;
  void Show() const;
};

}  // namespace app
