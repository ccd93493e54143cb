// The tower's small pages: its rules, what can be won, the prize that was won, and a member's coins.
#include "app/activity/TaskManager.h"
#include "app/core/ImageMgr.h"
#include "app/net/WebMgr.h"
#include "app/report/AwardPanel.h"
#include "app/tower/TowerPages.h"

namespace app {
using namespace parts;

// ---- rules and awards: the scene's own words, or the operators' picture ----

class PicturePanel : public ClosablePage {
 protected:
  void Show(const Args& args, std::string DayDayUpPanelConfig::*url) {
    const auto show = [=, this](const DayDayUpPanelConfig& config) {
      if (!(config.*url).empty()) ImageMgr::Instance()->GetImage(config.*url, *this, {this, &PicturePanel::OnPicture});
    };
    if (const DayDayUpPanelConfig* given = args.get<DayDayUpPanelConfig>()) show(*given);
    else QB::DayUp->GetDayDayUpPanelConfig(whileAlive(this, show));
  }

 private:
  void OnPicture(const std::string& image) {
    node("picture").get<Picture>().image = image;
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

struct QBDayUpMyAwardPanel : ClosablePage {
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    const std::string* category = args.get<std::string>(0);
    WebMgr::AddAccessLog("QB_TTXSreceive_column");
    QB::DayUp->GetLatestGift(category ? *category : DayDayUpGift::category, {this, &QBDayUpMyAwardPanel::Show});
  }
  void Show(const DayDayUpGift& gift) {
    if (gift.name.empty()) return;
    setText(node("content"), gift.name);
    node("place").setActive(true);
    if (!gift.imageUrl.empty()) ImageMgr::Instance()->Show(gift.imageUrl, node("img").get<Picture>());
  }
};

// ---- the coins of the tower's task ----

void GainCoins(const QEMBOTaskInfo& task, bool isInPlace) {
  AwardPanel::Param award = AwardPanel::Param::CreateCoin(AwardTypeEnum::coin, task.coin, "天天向上任务");
  award.isRealAdd = false;  // the claim pays them
  const auto show = [=, opener = UIManager::Instance()->Current()](const QEMBOUserInfo&) {
    if (opener && opener->inThisPanel) UIManager::Instance()->PushPanel(UIPanelType::Award, isInPlace, {award});
  };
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
