// The tower's small pages: its rules, what can be won, the prize that was won, and a member's coins.
#include "app/account/PlatformCallBack.h"
#include "app/activity/TaskManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/net/WebMgr.h"
#include "app/report/AwardPanel.h"
#include "app/tower/TowerPages.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {
using namespace parts;

// ---- rules and awards: the scene's own words, or the operators' picture ----

class PicturePanel : public ClosablePage {
 protected:
  // The pointer to a member picks which picture of the config is meant, so both pages share this
  // code. A config handed over by the opener is used at once; otherwise the manager is asked, and
  // whileAlive drops an answer that comes after the page has gone. An empty url asks for no
  // picture and leaves the scene as it is.
  void Show(const Args& args, std::string DayDayUpPanelConfig::*url) {
    const auto show = [=, this](const DayDayUpPanelConfig& config) {
      if (!(config.*url).empty()) ImageMgr::Instance()->GetImage(config.*url, *this, {this, &PicturePanel::OnPicture});
    };
    if (const DayDayUpPanelConfig* given = args.get<DayDayUpPanelConfig>()) show(*given);
    else QB::DayUp->GetDayDayUpPanelConfig(whileAlive(this, show));
  }

 private:
  // Picture and lines exclude each other: an image that could not be had arrives empty and brings
  // the scene's words back.
  void OnPicture(const std::string& image) {
    imageOf(node("picture")) = image;
    node("picture").setActive(!image.empty());
    node("lines").setActive(image.empty());
  }
};

struct QBDayUpRulePanel : PicturePanel {
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_TTXSwfjs_column");
    Show(args, &DayDayUpPanelConfig::rulePanelImg);
  }
};

struct QBDayUpAwardPanel : PicturePanel {
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    WebMgr::AddAccessLog("QB_TTXSreceive_column");
    Show(args, &DayDayUpPanelConfig::awardPanelImg);
  }
};

// ---- the prize of the top floor ----

class QBDayUpMyAwardPanel : public ClosablePage {
  using Self = QBDayUpMyAwardPanel;

 public:
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    // Without an argument giftCode keeps its default, the tower's own category.
    if (const std::string* given = args.get<std::string>()) giftCode = *given;
    WebMgr::AddAccessLog("QB_TTXSreceive_column");
    onClick(node("gainBtn"), &Self::Gain);
    Screen::focused.add({this, &Self::Load});  // the parent is back from the messenger
    Load();
  }
  // Takes back the same pair that OnEnter added, so that focus does not call a page that is gone.
  void destroyed() override { Screen::focused.remove({this, &Self::Load}); }

 private:
  void Load() { QB::DayUp->GetLatestGift(giftCode, {this, &Self::Show}); }

  void Show(const DayDayUpGift& gift) {
    // GetLatestGift answers a failure with an empty gift. Returning here keeps what the page
    // already shows, for instance when a reload on focus fails. A gift with a name is shown even
    // if its status is None.
    if (gift.name.empty() && gift.status == GiftStatus::None) return;
    // One of the three nodes is on at a time: a keepsake shows its place, other prizes the button
    // while the address is lacking, and the address after that.
    const bool lacksAddress = gift.status == GiftStatus::NoAddress;
    node("place").setActive(gift.keepsake);
    node("gainBtn").setActive(!gift.keepsake && lacksAddress);
    node("address").setActive(!gift.keepsake && !lacksAddress);
    setText(node("address/text"), "地址: " + gift.userName + " " + gift.phone + " " + gift.address);
    setText(node("address/tips"), TipOf(gift.status));
    setText(node("content"), "奖品为 " + gift.name);
    if (!gift.imageUrl.empty()) ImageMgr::Instance()->Show(gift.imageUrl, node("img").get<Picture>());
  }

  // The numbers of GiftStatus are in order, and this relies on it: Sended (3) and Received (4)
  // share the second text, while None (0) and NoAddress (1) get an empty one.
  static std::string TipOf(int status) {
    if (status == GiftStatus::WaitingSend) return "*亲，您的奖品正在寄送中，请耐心等待奖品送达";
    return status >= GiftStatus::Sended ? "*亲，您的奖品已发货。 继续加油哦，还有更多奖品等您来获取！" : "";
  }

  static void Gain() {
    constexpr int releasedProgram = 0, trialProgram = 2;
    if (!PlatformCallBack::IsWechatInstalled()) return PanelMgr::OpenPopUp("未安装微信,请安装微信关注公众号后领取奖励");
    const GlobalConfig& build = *GlobalConfig::Instance();
    const std::string account = Preferences::text("wechatAppletId");
    // A test build opens the trial program (2), others the released one (0).
    const int type = build.isTest() ? trialProgram : releasedProgram;
    const std::string path =
        PlatformCallBack::ArticleInApplet("QB_fxhd_add_column", 6) + "&appCode=" + build.appCode() + "&scene=self_help";
    Log::Debug("OpenApplet " + account + " " + std::to_string(type) + " " + path);
    PlatformCallBack::OpenApplet(account, type, path);
  }

  std::string giftCode = DayDayUpGift::category;
};

// ---- the coins of the tower's task ----

void GainCoins(const QEMBOTaskInfo& task, bool isInPlace) {
  AwardPanel::Param award = AwardPanel::Param::CreateCoin(AwardTypeEnum::coin, task.coin, "天天向上任务");
  award.isRealAdd = false;  // the claim pays them
  // The panel that is current when the claim begins is remembered. If the user has left it by the
  // time the answers are in, the coins are still paid but no award page is pushed over another
  // panel.
  const auto show = [=, opener = UIManager::Instance()->Current()](const QEMBOUserInfo&) {
    if (opener && opener->inThisPanel) UIManager::Instance()->PushPanel(UIPanelType::Award, isInPlace, {award});
  };
  // Three steps, each waiting for the one before: the claim, fresh user info, the award page. An
  // unpaid claim ends the chain without showing anything.
  QB::Task->GetTaskReward(ID::usrId, task, [=](bool isPaid) {
    if (isPaid) QB::Account->GetUserInfo(ID::usrId, show);
  });
}

class QBDayUpCoinReceivePanel : public ClosablePage {
 public:
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const QEMBOTaskInfo* given = args.get<QEMBOTaskInfo>()) taskInfo = *given;
    WebMgr::AddAccessLog("QB_VORABenefits_column");
    setText(node("CoinValue"), "会员福利:  " + std::to_string(taskInfo.coin) + " 金币");
    UIEventManager::SetAsDefault(node("ReceiveBtn"));
    onClick(node("ReceiveBtn"), [this] {
      // The first tap sets the flag and goes on; a second tap finds it set and returns, so one
      // page claims the task once.
      if (std::exchange(isReceive, true)) return;
      WebMgr::AddAccessLog("QB_VORABenefits_button");
      GainCoins(taskInfo, true);
    });
  }

 private:
  QEMBOTaskInfo taskInfo;
  bool isReceive = false;
};

COMPONENT(QBDayUpRulePanel)
COMPONENT(QBDayUpAwardPanel)
COMPONENT(QBDayUpMyAwardPanel)
COMPONENT(QBDayUpCoinReceivePanel)

}  // namespace app
