// The privacy centre: what the app keeps of the child, and what a parent can do about it. It shows one of its windows
// at a time, and asks the host for an upright screen.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

struct PrivacyWndName {
  static constexpr const char *MainWindow = "MainWindow", *PersonalInfoMgrWindow = "PersonalInfoMgrWindow",
                              *VisitUserInfoWindow = "VisitUserInfoWindow",
                              *DownloadUserInfoWindow = "DownloadUserInfoWindow",
                              *AdminUserInfoWindow = "AdminUserInfoWindow",
                              *DeleteUserInfoWindow = "DeleteUserInfoWindow",
                              *LogoutUserInfoWindow = "LogoutUserInfoWindow", *AuthMgrWindow = "AuthMgrWindow",
                              *LogoutFaildWindow = "LogoutFaildWindow", *LogoutSuccessWindow = "LogoutSuccessWindow",
                              *SingleAuthMgrWindow = "SingleAuthMgrWindow";
};

class PrivacyBaseWindow;

class LawPrivacyPanel : public BasePanel {
 public:
  std::string CurShowPermission;  // chosen in the list of permissions

  void EnterWindow(const std::string& windowName);
  void GetStatusJsonData(Handler<const Value&> complete);  // of the host's permissions; see PermissionName

  void wake() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;

 private:
  void OnFocus();
  Ref<PrivacyBaseWindow> curShowWnd;
};

// A child of the panel's node "Window". It wakes when it is first shown.
class PrivacyBaseWindow : public Component {
 public:
  void Init(LawPrivacyPanel& panel) { privacyPanel = panel; }
  void wake() override;      // the children of "MenuItems" lead to ItemClick
  virtual void Refresh() {}  // the parent has come back to the app
  virtual void ItemClick(const std::string& /*name*/) {}
  virtual void OnBack() = 0;

 protected:
  void Enter(const char* windowName) { privacyPanel->EnterWindow(windowName); }
  void OnClick(const char* button, Handler<> click);
  Ref<LawPrivacyPanel> privacyPanel;
};

}  // namespace app
