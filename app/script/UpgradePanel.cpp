// Offers a newer app at the start, fetches it and hands it to the host. A forced one cannot be passed over.
#include <zip.h>

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/account/VersionManager.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/script/DownloadManager.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/ui.h"

namespace app {

static bool isWholePackage(const std::string& path) {  // an archive has its table of contents at its very end
  zip_t* archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
  const bool hasContent = archive && zip_get_num_entries(archive, 0) > 0;
  if (archive) zip_discard(archive);
  return hasContent;
}

class UpgradePanel : public BasePanel {
 public:
  struct Param {
    QEMBOVersionInfo versionInfo;
    Handler<> OnCancelHanlder;
    static Param Create(const QEMBOVersionInfo& version) { return {version}; }
  };
  Ref<Node> okBtn, cancelBtn, progressObj;
  Ref<Text> contentText, versionText, progressText, stateText;
  Ref<Picture> progressFontImage;
  FIELDS(BasePanel, okBtn, cancelBtn, progressObj, contentText, versionText, progressText, stateText, progressFontImage)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(okBtn, {this, &UpgradePanel::OnBtnOKClick});
    UIEventManager::AddOnClickHandler(cancelBtn, {this, &UpgradePanel::OnBtnCancelClick});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(okBtn);
    const Param* given = args.get<Param>();
    if (!given) return;
    m_param = *given;
    contentText->text = m_param.versionInfo.desc;
    if (!m_param.versionInfo.version.empty()) versionText->text = "新版本 " + m_param.versionInfo.version;
    if (!IsForced()) return;
    cancelBtn->setActive(false);
    okBtn->position.x = 0;
    stateText->text = "更新以后才能继续使用。";
  }

 private:
  bool IsForced() const { return m_param.versionInfo.strategy == QEMBOUpgradeStrategy::Force; }
  static std::string LocalPath() { return GlobalConfig::Instance()->LocalAPKPath() + "/QEMBO.apk"; }

  void OnBtnOKClick() {
    if (QB::Sys->IsIOS()) InstallIOS();
    else if (QB::Sys->IsAndroid()) InstallAndroid();
  }
  void OnBtnCancelClick() {  // nothing lies below it, and the map may not open before the login
    UIManager::Instance()->PopPanel(UIPanelType::Upgrade, true);
    std::exchange(m_param.OnCancelHanlder, {})();
  }

  static void InstallIOS() { PlatformCallBack::InstallAPK(""); }
  void InstallAndroid() {
    const std::string& apkUrl = m_param.versionInfo.url;
    if (apkUrl.empty() && !IsForced()) return OnBtnCancelClick();
    if (apkUrl.empty()) {
      stateText->text = "暂时无法下载，请到应用商店更新。";
      return;
    }
    stateText->text.clear();
    ShowBusy(true);
    ShowProgress(0);
    DownloadManager::Instance()->DownLoadFile(apkUrl, LocalPath(), {this, &UpgradePanel::ShowProgress},
                                              {this, &UpgradePanel::OnDownloaded});
  }

  void ShowBusy(bool isBusy) {
    progressObj->setActive(isBusy);
    for (const Ref<Node>& button : {okBtn, cancelBtn}) {
      button->interactable = !isBusy;
      button->alpha = isBusy ? 0.5f : 1;
    }
  }
  void ShowProgress(int percent) {
    progressFontImage->filled = float(percent) / 100;
    progressText->text = std::to_string(percent) + "/100";
  }

  void OnDownloaded(const std::string& error) {
    Log::Info("下载完成 " + LocalPath() + error);
    ShowBusy(false);
    UIEventManager::SetAsDefault(okBtn);
    if (error.empty() && isWholePackage(LocalPath())) return PlatformCallBack::InstallAPK(LocalPath());
    Files::remove(LocalPath());
    stateText->text = "下载没有成功，请再试一次。";
  }

  Param m_param;
};
COMPONENT(UpgradePanel)

ANNOUNCE(upgrade) {
  GameRoot::showUpgrade = [](Handler<> declined) {
    UpgradePanel::Param param = UpgradePanel::Param::Create(QB::Version->Latest());
    param.OnCancelHanlder = std::move(declined);
    UIManager::Instance()->PushPanel(UIPanelType::Upgrade, false, {param});
  };
}

}  // namespace app
