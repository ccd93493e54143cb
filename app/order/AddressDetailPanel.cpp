// Shows where goods and prizes go.
#include "app/order/ClosablePanel.h"
#include "app/order/DeliveryAddress.h"
#include "app/ui/ForParents.h"

namespace app {

// Loads the delivery address on entering and again on resuming, so that a change made in the
// editor shows on return, and Show puts either the address or a notice on the page.
class AddressDetailPanel : public ClosablePanel {
 public:
  Ref<Node> editorBtn, content, notice;
  Ref<Text> nameText, phoneText, zoneText, addressText, noticeText;
  FIELDS(ClosablePanel, editorBtn, content, notice, nameText, phoneText, zoneText, addressText, noticeText)

  void wake() override {
    ClosablePanel::wake();
    UIEventManager::AddOnClickHandler(editorBtn,
                                      [] { UIManager::Instance()->PushPanelAsync(UIPanelType::AddAddress); });
  }
  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    DeliveryAddress::Load({this, &AddressDetailPanel::Show});
  }
  void OnResume() override {
    ClosablePanel::OnResume();
    DeliveryAddress::Load({this, &AddressDetailPanel::Show});
  }

 private:
  void Show(const DeliveryAddress& found) {
    noticeText->text = found.isRead ? "还没有收货地址" : Outcome::latest.Words("地址没有加载出来，请稍后再看");
    // A load without a record stops here, so an address shown before stays on the page; the text
    // above is set even when the notice is hidden.
    if (!found.record) return;
    const ContactInfoData& addressInfo = *found.record;
    notice->setActive(false);
    content->setActive(true);
    nameText->text = addressInfo.realName;
    phoneText->text = addressInfo.phone;
    // Joined without separators: 江苏 and 苏州 with no area read 江苏苏州.
    zoneText->text = addressInfo.province + addressInfo.city + addressInfo.area;
    addressText->text = addressInfo.showAddress();
  }
};
FOR_PARENTS(AddressDetailPanel)

}  // namespace app
