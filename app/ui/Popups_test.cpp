/*
 * Plays the pop-ups through a simulated player and checks what closes, when, and which handlers
 * run. The fixture puts a plain page below, open lays a pop-up over it, and press answers it.
 * Handlers made by tells append to the shared string told, so a single comparison covers which of
 * them ran, in what order, and whether the window was still up.
 */
#include <gtest/gtest.h>

#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/QBPassGamePopPanel.h"
#include "app/ui/QBPopOfflineVideoPanel.h"
#include "app/ui/QBPopWindowPanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/player.h"

namespace app {
namespace {
using enum UIPanelType;

class Popups : public testing::Test {  // over a page of their own
 protected:
  Popups() {
    // Panels asked for through this hook become an empty page with a BasePanel. The hook is
    // static, so the destructor has to take it back, or it would outlive the fixture.
    UIManager::loadFromPackage = [](UIPanelType, Handler<Node*> then) {
      Node* page = new Node("page");
      page->add<BasePanel>();
      then(page);
    };
    world.canvas().add<UIEventManager>();
    ui.PushPanel(WeixinUI);
    player.run(0.1);
  }
  ~Popups() { UIManager::loadFromPackage = {}; }
  void open(UIPanelType type, Args args) {
    ui.PushPanel(type, false, std::move(args));
    player.run(0.5);
  }
  // Takes "back" for the key, "beside" for a tap away from the window, or else the name or caption
  // of something to tap; an empty string only lets time pass.
  void press(const std::string& what) {
    if (what == "back") player.press(Key::Escape);
    else if (what == "beside") player.tapAt({-600, 300});
    else if (!what.empty() && !player.tap(what)) ADD_FAILURE() << "no " << what << " in\n" << player.screen();
    player.run(0.2);
  }
  // Gone is not enough: the page below must be the active one again.
  bool isClosed(UIPanelType type) { return !ui.GetPanel(type) && ui.GetPanel(WeixinUI)->inThisPanel; }

  World world;
  Player player{world};
  UIManager& ui{world.canvas().add<UIManager>()};
  std::string told;
  Handler<> tells(const char* what) {
    // The state is read when the handler runs, not when it is made, so "(open)" proves that it
    // came before the closing.
    return [=, this] { told += what + std::string(isClosed(PopWindow) ? "; " : " (open); "); };
  }
};

TEST_F(Popups, AMessageIsConfirmedCancelledOrGoesByItself) {
  const struct {
    const char *what, *press, *tells;
    bool btn, close, cancel;
    int delay;
    bool closes;
  } cases[] = {
      {"confirm", "确定", "", false, false, false, -1, true},
      {"confirm with a last word", "确定", "close (open); ", false, true, false, -1, true},
      {"confirm with a handler of its own", "确定", "btn (open); ", true, true, false, -1, false},
      {"cancel", "不要", "cancel; ", true, true, true, -1, true},
      {"nobody answers", "", "close (open); ", true, true, false, 3, true},
      {"the back key", "back", "", false, true, false, -1, false},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    told.clear();
    PopWindowPanel::ToDoData data{.text = "要继续吗？", .cancelBtnText = "不要", .delay = c.delay};
    if (c.btn) data.btnHandler = tells("btn");
    if (c.close) data.closeHandler = tells("close");
    if (c.cancel) data.cancelHandler = tells("cancel");
    open(PopWindow, {data});
    EXPECT_TRUE(player.see("要继续吗？")) << player.screen();
    EXPECT_EQ(bool(player.see("不要")), c.cancel);
    press(c.press);
    // Opening took 0.5 seconds and press 0.2, so with these 2.3 a delay of 3 is just about to end:
    // the window must still be there, and gone 0.4 later.
    if (c.delay > 0) player.run(2.3);
    EXPECT_TRUE(c.delay < 0 || !isClosed(PopWindow));
    player.run(0.4);
    EXPECT_EQ(told, c.tells);
    EXPECT_EQ(isClosed(PopWindow), c.closes);
    // Two of the cases leave the window open. Removing it and resuming the page by hand gives the
    // next case the same start, as isClosed reads that page's inThisPanel.
    ui.RemovePanel(PopWindow);
    ui.GetPanel(WeixinUI)->OnResume();
    player.run(0.1);
  }
  EXPECT_TRUE(errors().empty() && missing().empty());
}

TEST_F(Popups, TheRemoteAloneReachesEveryButtonAndSeesWhereItIs) {
  // The window opens with the focus on confirm, so one press to the left has to reach cancel,
  // which shows because there is a cancelHandler.
  open(PopWindow, {PopWindowPanel::ToDoData{.text = "要继续吗？", .cancelHandler = tells("cancel")}});
  player.press(Key::Left);
  player.run(0.2);
  EXPECT_EQ(Input::focus, player.see("btn_cancel")) << player.screen();
  player.press(Key::Enter);
  player.run(0.2);
  EXPECT_EQ(told, "cancel; ");
}

TEST_F(Popups, AfterAFailedTryTheChildGoesOnOrHandsIn) {
  for (const std::string what : {"继续玩", "交成绩", "back"}) {
    told.clear();
    // 87.6 must show as 88, so cutting off the fraction would fail. PopWindow is not open here, so
    // a bare "; " from tells means that the page below was already active when the handler ran.
    open(QBPassGamePop, {QBPassGamePopPanel::Param::Create(87.6f, tells("continue"), tells("pass"))});
    EXPECT_TRUE(player.see("88")) << player.screen();
    press(what);
    EXPECT_EQ(told, what == "交成绩" ? "pass; " : "continue; ");
    EXPECT_TRUE(isClosed(QBPassGamePop));
  }
}

TEST_F(Popups, AMessageWithAHeading) {
  for (const std::string what : {"确定", "beside", "back"}) {
    told.clear();
    open(QBPopWindow, {QBPopWindowPanel::Param::Create("今日任务未完成，快去做任务吧！", tells("do"), tells("leave"))});
    press(what);
    EXPECT_EQ(told, what == "确定" ? "do; " : "leave; ");
    EXPECT_TRUE(isClosed(QBPopWindow));
  }
}

TEST_F(Popups, AnOfflinePageSaysSoForFiveSeconds) {
  ui.PushPanel(Web);
  player.run(0.1);
  open(QBPopOfflineVideo, {QBPopOfflineVideoPanel::Param{true, Web}});
  EXPECT_TRUE(player.see("5 秒后退出")) << player.screen();
  // 0.5 seconds from open and these 4 make 4.5, within the last of the five steps. Webview then
  // covers the pop-up until about 7 seconds, past its end, and it may close only after Webview is
  // popped.
  player.run(4);
  EXPECT_TRUE(player.see("1 秒后退出"));
  open(Webview, {});
  player.run(2);
  ui.PopPanel(true);
  player.run(0.1);
  EXPECT_TRUE(isClosed(QBPopOfflineVideo) && !ui.GetPanel(Web)) << "though something covered it when its time was up";
}

TEST_F(Popups, APageThatIsNotThereIsPromised) {
  open(Webview, {});
  EXPECT_FALSE(PanelMgr::OpenPanel("parentclass"));
  PanelMgr::Open(PopUseridError);
  player.run(0.5);
  EXPECT_TRUE(player.see("即将开放，敬请期待")) << player.screen();
  press("确定");
  EXPECT_TRUE(ui.GetPanel(Webview)->inThisPanel) << "the child stays where it was";
}

}  // namespace
}  // namespace app
