// A child with coins and points in the shops, beside the real service.
#pragma once
#include "app/pk/pk_test.h"
#include "app/shop/ShopManager.h"

namespace app {

// Open runs the whole way in: the app starts, the service is given the coins and points, and then
// the shop is entered.
class ShopTest : public PkTest {
 protected:
  using PkTest::PkTest;

  void Earn(int coins, int points) {
    constexpr int forSharing = 5;
    if (coins) Ask("ssg/integral/add-user-integral", R"("strategyCode":"coins_)" + std::to_string(coins) + '"');
    // Points are given five at a time and rounded up: 12 points take three requests (given is 0,
    // 5, 10), and 0 points take none.
    for (int given = 0; given < points; given += forSharing)
      Ask("ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl","description":"分享成功")");
  }
  void EnterShop() {
    Do({"wait 2", "tap closeOrOpenMenuBtn", "wait 1.5", "tap storeBtn"});
    Reach(UIPanelType::Shopping);
    Do({"see 课程专区 3", "wait 1"});
  }
  void Open(int coins, int points) {
    Start();
    Earn(coins, points);
    EnterShop();
  }
  void Tap(const std::string& what) { Do({"see " + what + " 5", "wait 0.6", "tap " + what, "wait 0.6"}); }
  void Back() { Do({"wait 0.6", "key back", "wait 1"}); }
  // The value is escaped by toJson, while the key is pasted in as it stands, so it must hold no
  // quotes or backslashes.
  void Keep(const std::string& key, const std::string& value) {
    Ask("isg/cache/set", R"("key":")" + key + R"(","value":)" + toJson(Value(value)));
  }
};

}  // namespace app
