// The small pages around the order page: what the course is, the terms, thanks, a second thought, too few vouchers.
#include "app/account/WebPanel.h"
#include "app/core/SoundMgr.h"
#include "app/net/LogPnlName.h"
#include "app/net/WebMgr.h"
#include "app/order/PreOrderPanel.h"
#include "app/ui/PanelMgr.h"

namespace app {

class OrderDscPanel : public ClosablePanel {
 public:
  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    SoundMgr::Instance()->StopAllClip();
    WebMgr::AddAccessLog(LogPnlName::briskkljs_column);
  }
};
COMPONENT(OrderDscPanel)

class OrderTipPanel : public ClosablePanel {
 public:
  Ref<Text> contentLabel;
  Ref<ScrollView> terms;
  std::string androidText, iOSText;
  FIELDS(ClosablePanel, contentLabel, terms, androidText, iOSText)

  void start() override {
    contentLabel->text = QB::Sys->IsIOS() ? iOSText : androidText;
    // The text has to be set first, since its extent gives the height of both the label and the
    // scrolled content. With a stale height the end of the terms could be cut off or followed by a
    // gap.
    contentLabel->node().size.y = terms->content().size.y = contentLabel->extent().y;
    terms->scrollTo({});
  }
  void update() override {  // there is nothing in the text that the remote's focus could go to
    constexpr float step = 120;
    ClosablePanel::update();
    // Down gives 1, Up gives -1, and both together cancel out to 0, which leaves the text where it
    // is.
    const int way = Input::pressed(Key::Down) - Input::pressed(Key::Up);
    if (way && inThisPanel) terms->scrollTo(terms->offset() + Vec{0, step * float(way)}, 0.2);
  }
};
COMPONENT(OrderTipPanel)

class OrderFinishPanel : public BasePanel {
 public:
  Ref<Node> btn_back;
  FIELDS(BasePanel, btn_back)

  void start() override {
    using enum UIPanelType;
    UIEventManager::AddOnClickHandler(btn_back, [] {
      UIManager::Instance()->PushPnlForce(MapPrimary, {OrderFinish, OrderChannel, Order});
    });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = btn_back;
  }
  // Back just closes this page, while the button leads on to MapPrimary.
  void OnBackHandler() override { OnCloseButtonClick(); }
};
COMPONENT(OrderFinishPanel)

class OrderOutPanel : public BasePanel {
 public:
  Ref<Node> againBtn, outBtn;
  FIELDS(BasePanel, againBtn, outBtn)

  void start() override {
    UIEventManager::AddOnClickHandler(againBtn, {this, &OrderOutPanel::OnCloseButtonClick});
    // Two pages go: this one at once, and a frame later the one then on top. The delayed step
    // captures nothing, so it does not depend on this panel still being there.
    UIEventManager::AddOnClickHandler(outBtn, [this] {
      OnCloseButtonClick();
      QB::Timer->doFrameOnce(1, [] { UIManager::Instance()->PopPanel(true); });
    });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    // Focus starts on the button that merely closes this page, so confirming without moving does
    // not leave the order.
    Input::focus = againBtn;
    SoundMgr::Instance()->StopAllClip();
  }
  void OnBackHandler() override {
    // Only the Back key writes this log here; the handlers of the two buttons do not.
    WebMgr::AddOrderFailedLog("free", LogPnlName::targetTypeColumn);
    OnCloseButtonClick();
  }
};
COMPONENT(OrderOutPanel)

class PopVMoneyNoEnoughPanel : public ClosablePanel {
 public:
  Ref<Node> btn_vmoney;
  FIELDS(ClosablePanel, btn_vmoney)

  void start() override { UIEventManager::AddOnClickHandler(btn_vmoney, {this, &PopVMoneyNoEnoughPanel::Recharge}); }
  void destroyed() override {
    // The subscription is cleared only if this panel made one, so that closing it unused leaves a
    // handler set elsewhere alone.
    if (shareTag) H5PayHelp::SubscribCloseWebViewEvent({});
  }

 private:
  void Recharge() {
    const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::DianQuanRecharge);
    // With no page configured the method ends here, before the flag is set, so there is nothing to
    // undo later.
    if (!page) return PanelMgr::OpenPopUp("暂时不能充值点券");
    shareTag = true;
    // Subscribed before the page is pushed, so the handler is in place however soon the page
    // closes. It pops the top panel and holds no pointer to this one.
    H5PayHelp::SubscribCloseWebViewEvent([] { UIManager::Instance()->PopPanel(true); });
    UIManager::Instance()->PushPanel(UIPanelType::PreOrder, false,
                                     {PreOrderPanel::Param::Create(page->url, QEMBOH5Type::DianJuanOrder, "")});
  }
  bool shareTag = false;  // the page for recharging was opened
};
COMPONENT(PopVMoneyNoEnoughPanel)

}  // namespace app
