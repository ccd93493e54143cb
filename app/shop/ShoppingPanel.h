// The shop of the map: the child's two purses, and a tab for each zone that the server's menu names.
#pragma once
#include "app/core/EventManager.h"
#include "app/order/ClosablePanel.h"
#include "app/shop/ShopManager.h"
#include "engine/ui.h"

namespace app {

struct QEMBOUserInfo;

// Owns the tabs and which one is marked, but opens nothing: it reports a press through
// tabClickEvent and waits to be told by Select.
class TabPanel : public Component {
 public:
  Ref<Node> tabItemPrefab;
  FIELDS(Component, tabItemPrefab)

  void Init(Handler<ShopMenuType> clicked) { tabClickEvent = clicked; }
  void ShowMenus(Handler<> complete);  // chooses the first
  void Select(ShopMenuType type);      // marks its tab, and no other
  // Null until Select has found a tab for its type, so test it before use.
  Ref<Node> Selected() const { return selected; }

 private:
  void AddTab(const QEMBOShopMenuInfo& menuInfo);
  struct TabItem {
    Ref<Node> tab;
    ShopMenuType menuType;
  };
  std::vector<TabItem> tabs;
  Ref<Node> selected;
  Handler<ShopMenuType> tabClickEvent;
};

// Keeps one content page active at a time; the strip, the course page and the events call back
// into its private methods.
class ShoppingPanel : public ClosablePanel {
 public:
  struct Param {
    ShopMenuType moduleName = ShopMenuType::UnKnow;  // the tab to open
    // Wraps the type for the arguments of a push, where OnEnter looks for a Param.
    static Param Create(ShopMenuType moduleName) { return {moduleName}; }
  };
  Ref<Node> coursePanel, propPanel, vipPanel, toyPanel, btnMail, btnDingDan, btnShuoMing, welcome;
  Ref<Text> unLockMsg, jifenText, jinbi;
  Ref<TabPanel> btnPanel;
  FIELDS(ClosablePanel, coursePanel, propPanel, vipPanel, toyPanel, btnMail, btnDingDan, btnShuoMing, welcome,
         unLockMsg, jifenText, jinbi, btnPanel)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void destroyed() override;

 private:
  void ShowMenus();
  void OnMenusShown();
  void TabClickEvent(ShopMenuType type);
  void ChangePanel(Ref<Node> content);
  void getLessonBaseInfos(const QEMBOShopLessonData& data);
  void GetIntegraLogList();
  void getUserInfo();
  void ShowBalances(const QEMBOUserInfo& user);
  void OnWelcomed(int balance);
  void OnCoinUpdateHandler(const GameEventArgs& args);
  void OnIntegralUpdateHandler(const GameEventArgs& args);
  // Null until a page has been opened, which OnMenusShown takes as the sign of an empty shop.
  Ref<Node> curPanel;
  // Kept beyond OnEnter because the menu arrives later, and may be asked for again from the
  // notice.
  Param m_param;
};

}  // namespace app
