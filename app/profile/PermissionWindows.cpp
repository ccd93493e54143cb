// The privacy centre's windows on the host's permissions. The app only asks; the host grants and revokes.
#include "app/account/PlatformCallBack.h"
#include "app/profile/LawPrivacyPanel.h"
#include "app/profile/PermissionName.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

namespace {
// The list shows word behind a fixed opening; title and reason fill the window of a single
// permission.
struct Permission {
  const char *name, *word, *title, *reason;
};
// A permission that the host reports but this table lacks gets no row in the list. The rows follow
// the order of the host's status, not the order here.
constexpr Permission permissions[] = {
    {PermissionName::Account, "您的通讯录权限", "访问通讯录权限",
     "为了在与运营渠道联运时获取设备账号,获取运营渠道方的用户账户相关信息"},
    {PermissionName::Write, "您的文件存储功能", "访问您的文件存储权限",
     "为了让您使用保存图片等功能,请您授权我们访问您的文件存储权限"},
    {PermissionName::Photo, "您的相册功能", "访问您的相册权限",
     "为了让您使用拍照并将照片上传为头像,请您授权我们访问您的相册权限"},
    {PermissionName::Audio, "语音权限", "语音权限", "为了让你通过语音来和应用进行交互"},
    {PermissionName::ReadPhone, "手机号读取权限", "访问您的手机号权限",
     "为了让您可以使用手机号快捷登录等功能,请您授权我们访问您的手机号权限"},
    {PermissionName::Notify, "通知权限", "应用通知权限", "为了让您可以实时接收到应用通知,请您授权我们通知权限"},
    {PermissionName::Read, "您的文件访问功能", "访问您的文件读取权限",
     "为了让您将照片上传为头像,请您授权我们访问您的文件权限"},
    {PermissionName::ReadAndWrite, "您的文件读取和存储功能", "访问您的文件读取和存储权限",
     "为了让您使用上传头像、保存图片等功能,请您授权我们访问您的文件读取和存储权限"},
    {PermissionName::Camera, "您的相机功能", "访问您的相机权限",
     "为了让您使用拍照并将照片上传为头像,请您授权我们访问您的相机权限"}};

// Compares the text, not the pointers, since name is a std::string. The result points into the
// constant table, so it may be kept.
const Permission* permissionOf(const std::string& name) {
  for (const Permission& permission : permissions)
    if (name == permission.name) return &permission;
  return nullptr;
}
}  // namespace

class AuthMgrWindow : public PrivacyBaseWindow {
 public:
  // Empty for an unknown name, which List takes as the sign to skip it.
  static std::string GetPermissionChineseName(const std::string& name) {
    const Permission* permission = permissionOf(name);
    return permission ? std::string("授权脑力小世界使用") + permission->word : "";
  }

  // List only adds rows, so asking again on the same page would double them.
  void wake() override { privacyPanel->GetStatusJsonData({this, &AuthMgrWindow::List}); }
  void ItemClick(const std::string& name) override {
    // Set before Enter, because SingleAuthMgrWindow reads it to choose its texts and its status.
    privacyPanel->CurShowPermission = name;
    Enter(PrivacyWndName::SingleAuthMgrWindow);
  }
  void OnBack() override { Enter(PrivacyWndName::MainWindow); }

 private:
  void List(const Value& status);
};

void AuthMgrWindow::List(const Value& status) {
  const Node& pattern = node("Item");
  for (const Value::Member& one : status.members()) {
    const std::string label = GetPermissionChineseName(one.key);
    if (label.empty()) continue;
    Node& item = pattern.clone(node("MenuItems"));
    setText(item.child("SubTitle"), label);
    item.setActive(true);
    // The handler takes its own copy of the key, as the status it came from need not last until
    // the tap.
    UIEventManager::AddOnClickHandler(item, [this, name = one.key] { ItemClick(name); });
  }
}
FOR_PARENTS(AuthMgrWindow)

class SingleAuthMgrWindow : public PrivacyBaseWindow {
 public:
  std::string authSprite;
  Ref<Picture> SwitchBtn;
  Ref<Text> SubTitle, TipsText;
  FIELDS(PrivacyBaseWindow, authSprite, SwitchBtn, SubTitle, TipsText)

  void wake() override {
    // Taken before ShowSwitch first changes the picture; later it might already be authSprite.
    unauthSprite = SwitchBtn->image;
    OnClick("SwitchBtn", [this] {
      // Asks for the opposite of the last known status: a granted permission sends -1, a refused
      // one 0. Neither isGranted nor the picture changes here; both wait for ShowSwitch.
      PlatformCallBack::DoPermissionChange(privacyPanel->CurShowPermission,
                                           isGranted ? PermissionName::refused : PermissionName::granted);
    });
  }
  void shown() override {
    ShowPermissionText();
    Refresh();
  }
  void Refresh() override { privacyPanel->GetStatusJsonData({this, &SingleAuthMgrWindow::ShowSwitch}); }
  void OnBack() override { Enter(PrivacyWndName::AuthMgrWindow); }

 private:
  void ShowPermissionText() {
    const Permission* permission = permissionOf(privacyPanel->CurShowPermission);
    if (!permission) return;
    SubTitle->text = permission->title;
    TipsText->text = permission->reason;
  }
  void ShowSwitch(const Value& status) {
    isGranted = PermissionName::IsGranted(status, privacyPanel->CurShowPermission);
    SwitchBtn->image = isGranted ? authSprite : unauthSprite;
  }
  std::string unauthSprite;
  // Until the first answer comes, a tap therefore asks to grant.
  bool isGranted = false;
};
FOR_PARENTS(SingleAuthMgrWindow)

}  // namespace app
