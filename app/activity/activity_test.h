// A child on the map, with coins as a test likes: what tests of tasks, lottery and tower begin with.
#pragma once
#include "app/activity/PageParts.h"
#include "app/pk/pk_test.h"

namespace app {

class ActivityTest : public PkTest {
 protected:
  using PkTest::PkTest;
  int Coins() { return Kept("coinsNum"); }
  void SetCoins(int coins) {
    Ask("ssg/integral/consume-user-integral", R"("count":)" + std::to_string(Coins()));
    if (coins) Ask("ssg/integral/add-user-integral", R"("strategyCode":"coins_)" + std::to_string(coins) + '"');
    QB::Account->GetUserInfo(ID::usrId, {});
    Do({"wait 0.5"});
  }
  void Open(const std::string& button, UIPanelType page) {
    Do({"tap " + button});
    Reach(page);
  }
  void Back(UIPanelType page) {
    Do({"key back"});
    Reach(page);
  }
};

}  // namespace app
