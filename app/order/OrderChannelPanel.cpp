/*
 * Lets the parent pick a payment channel and reports its number to the handler given on entry. The
 * panel lays out its buttons once in wake, and a tap closes it and then calls the handler; leaving
 * without a choice calls nothing. PayChannel::typeOf turns the number into the name used in
 * orders.
 */
#include "app/order/OrderChannelPanel.h"

#include "app/account/PayOtt.h"
#include "app/core/GlobalConfig.h"
#include "app/order/ClosablePanel.h"
#include "app/ui/ForParents.h"

namespace app {

std::string PayChannel::typeOf(int channel) {
  switch (channel) {
    case WeChat: return PayDefine::WXPAY;
    case Alipay: return PayDefine::ALIPAY;
    case XiaoMi: return PayDefine::XIAOMIPAY;
    default: return {};
  }
}

class OrderChannelPanel : public ClosablePanel {
 public:
  Ref<Node> wxBtn, aliBtn, xiaoMiBtn;
  FIELDS(ClosablePanel, wxBtn, aliBtn, xiaoMiBtn)

  void wake() override {
    ClosablePanel::wake();
    UIEventManager::AddOnClickHandler(wxBtn, [this] { Choose(PayChannel::WeChat); });
    UIEventManager::AddOnClickHandler(aliBtn, [this] { Choose(PayChannel::Alipay); });
    UIEventManager::AddOnClickHandler(xiaoMiBtn, [this] { Choose(PayChannel::XiaoMi); });
    if (!isChannel(ChannelEnum::xiaomi_mobile)) LeaveOutXiaoMi();
  }
  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    if (const auto* given = args.get<Handler<int>>()) completeHandler = *given;
    Input::focus = wxBtn;
  }

 private:
  void LeaveOutXiaoMi() {
    xiaoMiBtn->setActive(false);
    // Half the distance between neighbouring buttons keeps the remaining two centred: with places
    // at -300, 0 and 300 the shift is 150, giving -150 and 150.
    const float halfAPlace = (xiaoMiBtn->position.x - aliBtn->position.x) / 2;
    wxBtn->position.x += halfAPlace;
    aliBtn->position.x += halfAPlace;
  }
  void Choose(int channel) {
    // Closing comes before the handler, which may itself open the next panel.
    Close();
    completeHandler(channel);
  }
  Handler<int> completeHandler;
};
FOR_PARENTS(OrderChannelPanel)

}  // namespace app
