// A child on the map, with coins as a test likes: what tests of tasks, lottery and tower begin with.
#pragma once
#include <cstdlib>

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
  void Shot(const std::string& name) {  // SHOTS names the folder for those who want to look
    if (const char* folder = std::getenv("SHOTS")) Do({"shot " + std::string(folder) + "/" + name + ".png"});
  }
  void OpenFromMenu(const std::string& button, UIPanelType page) {
    if (!player().see(button)) Do({"tap closeOrOpenMenuBtn", "wait 1"});
    Open(button, page);
  }
  Node& Row(const std::string& task) { return *player().see(task)->parent(); }
  void Press(const std::string& task) { player().tap(Row(task).child("TaskBtn")); }
  void Back(UIPanelType page) {
    Do({"key back"});
    Reach(page);
  }
};

}  // namespace app
