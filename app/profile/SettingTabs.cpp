// The settings' small tabs: sound, the app itself, and its rating.
#include "app/account/PlatformCallBack.h"
#include "app/content/PageManager.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/SoundMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/profile/PartnerDevice.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/files.h"
#include "engine/ui.h"

namespace app {

// The tab keeps no state of its own: both pictures are drawn from what SoundMgr says, when the tab
// shows and after each switch.
class MusicSettingPanel : public Component {
 public:
  Ref<Node> btnSwitch, openImg, closeImg;
  FIELDS(Component, btnSwitch, openImg, closeImg)

  void wake() override { UIEventManager::AddOnClickHandler(btnSwitch, {this, &MusicSettingPanel::Switch}); }
  void shown() override {
    const bool isMute = SoundMgr::Instance()->IsMute();
    openImg->setActive(!isMute);
    closeImg->setActive(isMute);
  }

 private:
  void Switch() {
    const bool isMute = !SoundMgr::Instance()->IsMute();
    SoundMgr::Instance()->MuteBGM(isMute);
    // The scripts are told as well, so that both sides agree about the music.
    QEMBOCS2LuaBridge::SetBgMute("default", isMute);
    // Called last, because it reads the new state back from SoundMgr.
    shown();
  }
};
COMPONENT(MusicSettingPanel)

class AboutUsPanel : public Component {
 public:
  Ref<Node> developBtn, phone;
  Ref<Text> versionText, phoneText, ReportPhone;
  FIELDS(Component, developBtn, phone, versionText, phoneText, ReportPhone)

  void wake() override;
  void start() override;

 private:
  // The developers' button comes after so many quick taps on the background.
  static constexpr int secretTaps = 10;
  static constexpr double longestPause = 0.5;
  static constexpr const char* developKey = "Develop";

  void OnBackgroundTap();
  int secretClickCnt = 0;
  double lastClickTime = Time::realNow;
};

void AboutUsPanel::wake() {
  static constexpr std::pair<const char*, UIPanelType> links[] = {{"helpBtn", UIPanelType::KeFu},
                                                                  {"OldPrivacyBtn", UIPanelType::PrivateTip},
                                                                  {"OldServiceBtn", UIPanelType::ServiceTip}};
  // The handlers refer to entries of this table, which is static so that it outlives the loop and
  // the method.
  for (const auto& link : links)
    UIEventManager::AddOnClickHandler(node(link.first), [&link] { PanelMgr::Open(link.second); });
  node("OldPrivacyBtn").setActive(isPartnerDevice());
  node("OldServiceBtn").setActive(isPartnerDevice());
  node("bg").get<Touch>().click.add({this, &AboutUsPanel::OnBackgroundTap});
  UIEventManager::AddOnClickHandler(developBtn, [] {
    // Where the scripts have no such page to open, a message says so.
    if (!QEMBOCS2LuaBridge::OpenLuaPanel("Develop")) PanelMgr::OpenPopUp("这个版本没有开发者页面");
  });
}

void AboutUsPanel::start() {
  // A button won on an earlier visit is there from the start; OnBackgroundTap stores the 1.
  developBtn->setActive(Preferences::integer(developKey) == 1);
  const std::string scripts = QEMBOCS2LuaBridge::ScriptVersion();
  // With version 1.2 and scripts 7 it reads "1.2 (7)", and without scripts just "1.2".
  versionText->text = GlobalConfig::Instance()->VersionCode() + (scripts.empty() ? "" : " (" + scripts + ")");
  // With no number the whole phone part is hidden, not merely left blank.
  const auto showPhone = [this](const std::string& number) {
    phoneText->text = number;
    phone->setActive(!number.empty());
  };
  const auto showReportPhone = [this](const QEMBOKeFuInfo& info) {
    if (!info.reportPhone.empty()) ReportPhone->text = "投诉举报电话: " + info.reportPhone;
  };
  // Two separate requests, each filling its own text, so it does not matter which answers first.
  QB::Page->GetKefuPhone(ID::usrId, whileAlive(this, showPhone));
  QB::Page->GetKefuInfo(ID::usrId, whileAlive(this, showReportPhone));
}

// A tap within half a second of the last adds one; a longer pause sets the count back to 0. The
// tap after a pause therefore counts 0 and the next 1, so ten quick ones must follow it.
void AboutUsPanel::OnBackgroundTap() {
  const bool isQuick = Time::realNow - lastClickTime <= longestPause;
  lastClickTime = Time::realNow;
  secretClickCnt = isQuick ? secretClickCnt + 1 : 0;
  if (secretClickCnt < secretTaps) return;
  developBtn->setActive(true);
  // Stored so that the button is there again when the tab is next made.
  Preferences::set(developKey, 1);
}
COMPONENT(AboutUsPanel)

struct AppraisalPanel : Component {
  void wake() override {
    // Both buttons lead to the same call.
    for (const char* button : {"btnFeedback", "btnPraise"})
      UIEventManager::AddOnClickHandler(node(button), [] { PlatformCallBack::goodlessScore(); });
  }
};
COMPONENT(AppraisalPanel)

}  // namespace app
