// Points for sharing: the offer to ask friends for help, and the list of those who gave it.
#pragma once
#include "app/account/IntegralData.h"
#include "app/net/records/Activities.h"
#include "app/net/records/Shares.h"
#include "app/share/Sharing.h"
#include "app/ui/BasePanel.h"

namespace app {

// Opens when there are too few points for something.
class PopIntegralShopSharePanel : public BasePanel {
 public:
  struct ToDoData {
    bool hideOrderBtn = false;
  };
  Ref<Node> closeBtn, btn_order, btn_confirm, btn_share_live, btn_share_friend, qrImg, descObj, iOSAuditObj;
  FIELDS(BasePanel, closeBtn, btn_order, btn_confirm, btn_share_live, btn_share_friend, qrImg, descObj, iOSAuditObj)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  void GetLink(Handler<const ActivityDO&, const std::string& /*link*/> complete);
  void InitNoWechat();
  void Share(ShareTo type);
};

class ShareHelpListPanel : public BasePanel {
 public:
  struct ToDoData {
    std::vector<QemboUserShareHelpDO> shareList;
  };
  Ref<Node> helper, contentView, closeBtn;
  Ref<Text> txt_integral;
  FIELDS(BasePanel, helper, contentView, closeBtn, txt_integral)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  void ShowBalance(int points) { txt_integral->text = "共计获得积分：" + IntegralData::Told(points); }
};

}  // namespace app
