// A child in front of the extra lessons, beside the real service.
#pragma once
#include "app/content/PageManager.h"
#include "app/order/parent_test.h"

namespace app {

// Drives the app as a child would, through keys, taps and panels, while Buy settles orders with
// the service directly.
class ViewerTest : public ParentTest {
 protected:
  using ParentTest::ParentTest;
  Player& child() { return parent(); }

  void OpenSeries() {
    PanelMgr::OpenContentPkg("CP_friends");
    ASSERT_TRUE(IsOn(UIPanelType::VideoPlayer));
  }
  void Restart(const std::string& entrance = {}) {  // as after a kill
    // Set before the robot starts the app. With an entrance the robot only starts, and the test
    // itself follows the way in; without one it signs in and waits for OrderDsc.
    PlatformCallBack::entry = entrance;
    if (entrance.empty()) ASSERT_TRUE(robot.signIn() && robot.line("panel OrderDsc")) << robot.why();
    else robot.start();
    Listen();
  }
  void TearDown() override {
    // The entrance is static and would otherwise reach the next test.
    PlatformCallBack::entry.clear();
    ParentTest::TearDown();
  }
  bool Comes(const std::function<bool()>& done) { return child().until(120, done); }
  bool IsGone(UIPanelType panel) {
    return Comes([=] { return !UIManager::Instance()->GetPanel(panel); });
  }
  void Press(std::initializer_list<Key> keys) {
    for (const Key key : keys) {
      child().press(key);
      child().run(0.3);
    }
  }
  void Slide(const std::string& slider, float to) {
    const Node& bar = *child().see(slider);
    // Measured from the middle of the bar: 0.75 on a width of 400 taps 100 to the right.
    child().tapAt(Player::placeOf(bar) + Vec{(to - 0.5f) * bar.size.x, 0});
    child().run(0.1);
  }
  // What a parent's payment for one package leaves at the service.
  void Buy(const std::string& code, const std::string& type, const std::string& subtype) {
    Value right = Value::map(), order = Value::map();
    right.add("rightCode", code);
    right.add("rightType", type);
    right.add("rightSubtype", subtype);
    order.add("clientId", ID::usrId);
    order.add("skuCode", "extra_package");
    // The right travels as JSON text inside the order's own JSON, not as a nested object.
    order.add("extra", toJson(right));
    const Value placed = jsonOf(server.answer("ssg/mall/order/place-order", toJson(order)));
    // Paying needs the sdkParameter from the reply to the order, so the order is placed first.
    const Value paid = jsonOf(server.answer("united/order/pay", toJson(placed["data"]["sdkParameter"])));
    ASSERT_EQ(paid["status"].text(), "paid");
  }
};

}  // namespace app
