// Vouchers are exchanged for points here.
#include <algorithm>
#include <utility>

#include "app/account/IntegralData.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/records/Coins.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"
#include "service/ReplyCode.h"

namespace app {

// The user picks a number of vouchers, and the rule from the server tells how many points each is
// worth. The balance is read again and again, since it can change outside the app; Buy compares
// the choice with the last balance read.
class AddIntegralPanel : public BasePanel {
 public:
  Ref<Node> closeBtn, btn_buy, btn_more, btn_less;
  Ref<Text> txt_virtualCoin, txt_virtualCoin_all, txt_integral, txt_info, txt_dianquan;
  FIELDS(BasePanel, closeBtn, btn_buy, btn_more, btn_less, txt_virtualCoin, txt_virtualCoin_all, txt_integral, txt_info,
         txt_dianquan)

  void start() override {
    // Only closing works from the start. The other three buttons get their handlers in OnRule,
    // because without the rate no total can be shown.
    UIEventManager::AddOnClickHandler(closeBtn, {this, &AddIntegralPanel::OnCloseButtonClick});
    ReadBalance();
    GetIntegralStrategyInfoRequest request;
    request.appCode = GlobalConfig::Instance()->appCode();
    request.code = IntegralData::INTEGRAL_DIANQUAN;
    WebMgr::IntegralStrategyInfo(request, {this, &AddIntegralPanel::OnRule});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_DQHJF_column");
    Input::focus = btn_buy;
    WatchBalance();
  }
  void OnResume() override {
    BasePanel::OnResume();
    Log::Debug(TAG + ".OnResume");
    ReadBalance();
  }
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  static inline const std::string TAG = "AddIntegralPanelDEBUG-";

  // The loop has no end of its own. It also brings the new balance after an exchange, since
  // OnExchanged doesn't read it.
  Routine WatchBalance() {  // vouchers are bought outside the app
    co_await seconds(2);
    for (;;) {
      ReadBalance();
      co_await seconds(1.5);
    }
  }
  void ReadBalance() { DataMgr::Instance()->GetPointBalance({this, &AddIntegralPanel::ShowBalance}); }
  void ShowBalance(const std::string& balance) {
    // Set to 0 first, so that an unreadable balance shows none and Buy refuses, rather than going
    // by an old number.
    vmoneyCount = 0;
    if (!readNumber(balance, vmoneyCount)) Log::Error(TAG + "====GetPointBalance(pointStr)类型转换出错");
    txt_dianquan->text = "点券数量：" + std::to_string(vmoneyCount);
  }

  void OnRule(const GetIntegralStrategyInfoResponse& reply) {
    // Without a rule the buttons for more, less and buying stay without handlers.
    if (reply.code || reply.data.empty()) return;
    txt_info->text = "（提示：" + reply.data.front().name + "）";
    pointsPerVoucher = reply.data.front().integral;
    UIEventManager::AddOnClickHandler(btn_more, [this] { Choose(needCount + 1); });
    UIEventManager::AddOnClickHandler(btn_less, [this] { Choose(needCount - 1); });
    UIEventManager::AddOnClickHandler(btn_buy, {this, &AddIntegralPanel::Buy});
    // Draws the totals for the count already chosen, now that the rate is known; it must follow
    // the assignment of pointsPerVoucher.
    Choose(needCount);
  }
  void Choose(int count) {
    // One is the least: stepping down from 1 asks for 0 and ends at 1 again. There is no upper
    // limit here; Buy checks the balance. At a rate of 10, a count of 3 shows 30 points.
    needCount = std::max(count, 1);
    txt_virtualCoin->text = std::to_string(needCount);
    txt_virtualCoin_all->text = "合计：" + std::to_string(needCount) + "点券";
    txt_integral->text = "聪明果" + std::to_string(needCount * pointsPerVoucher) + "个";
  }

  void Buy() {
    // Comes before the flag is set, since this way out sends no request and so no reply would
    // clear it.
    if (vmoneyCount < needCount) return PanelMgr::Open(UIPanelType::PopVMoneyNoEnough);
    // Sets the flag and tests its former value in one step, so a second press during a running
    // exchange sends nothing.
    if (std::exchange(isBuying, true)) return;
    ExchangeIntegralWithPointRequest request;
    request.appCode = GlobalConfig::Instance()->appCode();
    request.userId = ID::usrId;
    request.pointCount = needCount;
    WebMgr::ExchangeIntegralWithPoint(request, {this, &AddIntegralPanel::OnExchanged});
  }
  void OnExchanged(const ExchangeIntegralWithPointResponse& reply) {
    // Cleared whatever the reply says, so a failed exchange can be tried again.
    isBuying = false;
    PanelMgr::OpenPopUp(MessageOf(reply.code));
  }
  // The balance on screen may be out of date, so the service can still answer that there are too
  // few vouchers; codes not listed share the general message.
  static const char* MessageOf(int code) {
    switch (code) {
      case ReplyCode::ok: return "兑换成功！";
      case ReplyCode::nothingToExchange: return "传入的点券为空或为0的非法值";
      case ReplyCode::tooFewVouchers: return "传入点券数大于用户拥有量，兑换失败";
      case ReplyCode::noSuchUser: return "兑换失败，用户不存在";
      default: return "兑换失败！";
    }
  }

  // pointsPerVoucher stays 0 until OnRule has run.
  int needCount = 1, vmoneyCount = 0, pointsPerVoucher = 0;
  bool isBuying = false;
};
COMPONENT(AddIntegralPanel)

}  // namespace app
