// The prize that the child has won in a game's last season, and where it goes.
#include "app/account/PlayerMgr.h"
#include "app/core/ImageMgr.h"
#include "app/indie/IndiePages.h"
#include "app/pk/RankManager.h"

namespace app {
using namespace parts;

// Shows the prize handed over in OnEnter and, unless it is a keepsake, the address it goes to. The
// address is loaded on entering and again on resuming, since the child may come back from the
// panel that FillBtn opens.
class QBIndieAwardPanel : public IndiePage {
 public:
  void wake() override {
    IndiePage::wake();
    onClick(node("FillBtn"), [] { UIManager::Instance()->PushPanelAsync(UIPanelType::AddAddress); });
  }
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    if (const QEMBOGainGiftInfo* given = args.get<QEMBOGainGiftInfo>()) giftInfo = *given;
    if (giftInfo.isGain && !giftInfo.expired && !giftInfo.awardImage.empty())
      ImageMgr::Instance()->Show(giftInfo.awardImage, node("AwardImg").get<Picture>());
    setText(node("GiftName"), giftInfo.awardName);
    node("Keepsake").setActive(giftInfo.keepsake);
    LoadAddress();
  }
  void OnResume() override {
    IndiePage::OnResume();
    LoadAddress();
  }

 private:
  void LoadAddress() {
    if (!giftInfo.keepsake) PlayerMgr::Instance()->GetAddressInfo({this, &QBIndieAwardPanel::ShowAddress});
  }

  // Whether or not the load succeeded, the list that PlayerMgr holds now is shown, its first entry
  // standing for the address.
  void ShowAddress(bool /*isLoaded*/) {
    constexpr const char* besideItsLabel = "           ";
    const std::vector<ContactInfoData>& addresses = PlayerMgr::Instance()->AddressList();
    node("NoAddress").setActive(addresses.empty());
    node("Address").setActive(!addresses.empty());
    if (inThisPanel) UIEventManager::SetAsDefault(node(addresses.empty() ? "FillBtn" : "backBtn"));
    if (addresses.empty()) return;
    setText(node("Content/Name/Value"), addresses.front().realName);
    setText(node("Content/Phone/Value"), addresses.front().phone);
    Text& street = node("Content/Address/Value").get<Text>();
    // One space gives the height of a single line. If that is 40 and the address takes 120, the
    // text moves to (40 - 120) / 2 = -40, which keeps its first line beside the label.
    street.text = " ";
    const float oneLine = street.extent().y;
    street.text = besideItsLabel + addresses.front().showAddress();
    street.node().position.y = (oneLine - street.extent().y) / 2;  // it grows downwards
  }

  QEMBOGainGiftInfo giftInfo;
};

// With an IndieAddressParam it congratulates on the rank and asks for the address at once; without
// one the place line is empty and the request speaks of a future prize.
struct QBIndieAddressPanel : IndiePage {
  void OnEnter(const Args& args) override {
    IndiePage::OnEnter(args);
    const IndieAddressParam* won = args.get<IndieAddressParam>();
    setText(node("desc/place"), won ? "恭喜！您的成绩为第" + std::to_string(won->rank) + "名，" : "");
    setText(node("desc/request"),
            won ? "请及时填写收件地址，以便接收奖品！" : "请及时填写收件地址，以便获奖时接收奖品！");
  }
};

COMPONENT(QBIndieAwardPanel)
COMPONENT(QBIndieAddressPanel)

}  // namespace app
