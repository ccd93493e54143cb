// The privacy centre's windows on the child's information: seeing, saving and changing it, and closing the account.
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/ChildOnDevice.h"
#include "app/account/LoginModule.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/DrawnPicture.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/profile/LawPrivacyPanel.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

using Wnd = PrivacyWndName;

static void pushInLandscape(UIPanelType panel, Args args = {}) {
  UIManager::Instance()->PushPanel(panel, false, std::move(args));
  PlatformCallBack::SetOrientation(PlatformCallBack::Orientation::LandscapeLeft);
}

struct PersonalInfoMgrWindow : PrivacyBaseWindow {
  void ItemClick(const std::string& name) override {
    if (name == "Visit") Enter(Wnd::VisitUserInfoWindow);
    else if (name == "Download") Enter(Wnd::DownloadUserInfoWindow);
    else if (name == "Admin") Enter(Wnd::AdminUserInfoWindow);
    else if (name == "Logout") Enter(Wnd::LogoutUserInfoWindow);
  }
  void OnBack() override { Enter(Wnd::MainWindow); }
};
FOR_PARENTS(PersonalInfoMgrWindow)

struct PersonalInfoWindow : PrivacyBaseWindow {  // one of those that the menu above leads to
  void OnBack() override { Enter(Wnd::PersonalInfoMgrWindow); }
};

struct VisitUserInfoWindow : PersonalInfoWindow {
  void ItemClick(const std::string& name) override {
    // Without an argument PersonalCenterPanel opens on its first tab; with "MyScorePanel" it opens
    // on the scores, if that scene is shipped.
    if (name == "AccountInfo") pushInLandscape(UIPanelType::PersonalCenter);
    else if (name == "LearningRecord") pushInLandscape(UIPanelType::PersonalCenter, {"MyScorePanel"});
  }
};
FOR_PARENTS(VisitUserInfoWindow)

struct AdminUserInfoWindow : PersonalInfoWindow {
  void ItemClick(const std::string& name) override {
    if (name == "Modify") pushInLandscape(UIPanelType::PersonalCenter);
    else if (name == "Delete") Enter(Wnd::DeleteUserInfoWindow);
  }
};
FOR_PARENTS(AdminUserInfoWindow)

// It deletes nothing, and says so: only closing the account does.
struct DeleteUserInfoWindow : PrivacyBaseWindow {
  void wake() override {
    OnClick("SureBtn", [this] { OnBack(); });
    OnClick("LogoutBtn", [this] { Enter(Wnd::LogoutUserInfoWindow); });
  }
  // Back to the page that leads here, not to the menu, which is where PersonalInfoWindow would go.
  void OnBack() override { Enter(Wnd::AdminUserInfoWindow); }
};
FOR_PARENTS(DeleteUserInfoWindow)

// ---- saving it as a picture ----

class DownloadUserInfoWindow : public PersonalInfoWindow {
 public:
  void wake() override {
    OnClick("DownloadBtn", [this] { SavePicture(); });
  }
  void shown() override;

 private:
  void Write(const std::string& line, const std::string& text) { setText(node("UserInfo/" + line), text); }
  Routine SavePicture();
};

void DownloadUserInfoWindow::shown() {
  constexpr float font = 32, toTheEdge = 580;
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  DateTime born;
  Write("Name", "宝宝昵称: " + user.nickname);
  // Needs the text that Write has just set: a nickname may be too long for the line.
  node("UserInfo/Name").get<Text>().fit(font, toTheEdge);
  Write("Sex", user.sex() == QEMBOSex::Boy ? "宝宝性别: 男孩" : "宝宝性别: 女孩");
  Write("Old", "宝宝出生日期: " + (DateTime::Parse(user.birthday, born) ? born.Text("%Y年%m月%d日") : "未填写"));
  Write("LearnDays", "宝宝学习天数: " + std::to_string(user.learnDay) + "天");
  Write("Brain", "宝宝启明值: " + std::to_string(user.brainScore));
}

Routine DownloadUserInfoWindow::SavePicture() {
  // It captures nothing, so PlatformCallBack can keep it after this routine and the window are
  // gone.
  const auto fail = [](const std::string&) { PlatformCallBack::Toast("保存失败 "); };
  PlatformCallBack::RequestPermissionFaildCallBack = fail;
  // The rest runs at the end of the frame, after the tap's handler has returned.
  co_await endOfFrame();
  const std::string file = DrawnPicture::NewPath(DrawnPicture::information);
  Node& page = privacyPanel->node();
  if (!Screen::save(page, int(page.size.x), int(page.size.y), file)) co_return fail(file);
  Log::Info("BtnClick  " + std::to_string(Files::size(file)));
  // Success is told only when the call returns true; a refused permission is left to the callback
  // set above.
  if (PlatformCallBack::SaveImageToPhotoAlbum(file)) PlatformCallBack::Toast("已保存到相册");
}
FOR_PARENTS(DownloadUserInfoWindow)

// ---- closing the account ----

// No page of the closed account stays. The privacy centre goes last, when the login page has covered it.
static void beginAnew() {
  constexpr int untilCovered = 1000;  // milliseconds
  UIManager& ui = *UIManager::Instance();
  // Walks over a copy of the map, because RemovePanel changes the set of panels during the loop.
  for (const auto& [type, panel] : std::map(ui.PeekAllPanel()))
    if (type != UIPanelType::LawPrivacy) ui.RemovePanel(type);
  pushInLandscape(UIPanelType::Login, {"cancle Account"});
  // Nothing is captured: the page that set the timer may be gone by the time it fires.
  QB::Timer->doOnce(untilCovered, [] { UIManager::Instance()->RemovePanel(UIPanelType::LawPrivacy); });
}

class LogoutUserInfoWindow : public PersonalInfoWindow {
 public:
  // Shown while an answer is awaited, and also the mark by which Cancel knows that a request is
  // under way.
  Ref<Node> Loading;
  FIELDS(PersonalInfoWindow, Loading)

  void wake() override {
    OnClick("SureBtn", [this] { Cancel(); });
    OnClick("CancleBtn", [this] { OnBack(); });
  }
  void shown() override { UIEventManager::SetAsDefault(node("CancleBtn")); }  // an OK by chance deletes nothing

 private:
  void Cancel();
  void OnAnswer(bool isCancelled);
};

void LogoutUserInfoWindow::Cancel() {
  if (!privacyPanel) return;  // a script has put the button on a page of its own
  // LogoutFaildWindow asks userIsMember again to choose its words, so both causes can share that
  // page.
  if (userIsMember()) return Enter(Wnd::LogoutFaildWindow);
  if (Loading->active()) return;  // a second OK must not close the next account, too
  Loading->setActive(true);
  // The answer may come when the window is gone; self is tested for that below, which a bare this
  // would not allow.
  QB::Account->CancleAccount(ID::usrId, [self = Ref(this)](bool isCancelled, const std::string& guest) {
    if (isCancelled) {
      // These steps run whether or not the window is still there. What the device holds is looked
      // up by the old ID, so it must be forgotten before usrId becomes the guest's.
      forgetOnDevice(ID::usrId);
      LoginModule::TakeBackConsent();
      ID::usrId = guest;  // nothing more is told in the name of the closed account
    }
    // Without a window there is no way to LogoutSuccessWindow, so what its button would start is
    // done at once. After a failure nothing remains to do.
    if (self) self->OnAnswer(isCancelled);
    else if (isCancelled) beginAnew();
  });
}

void LogoutUserInfoWindow::OnAnswer(bool isCancelled) {
  // Off again, or Cancel would ignore the next OK after a failure.
  Loading->setActive(false);
  Enter(isCancelled ? Wnd::LogoutSuccessWindow : Wnd::LogoutFaildWindow);
}
FOR_PARENTS(LogoutUserInfoWindow)

struct LogoutSuccessWindow : PrivacyBaseWindow {
  void wake() override {
    OnClick("BackBtn", [this] { OnBack(); });
  }
  void OnBack() override {
    // The button and the way back both end here. std::exchange returns the old value: false the
    // first time, so beginAnew runs, and true from then on, while this page waits out the second
    // until its panel is removed.
    if (!std::exchange(isLeaving, true)) beginAnew();
  }
  bool isLeaving = false;
};
COMPONENT(LogoutSuccessWindow)

struct LogoutFaildWindow : PersonalInfoWindow {
  void wake() override {
    // Whatever its name, this button only goes back, to the menu of personal information.
    OnClick("DownloadBtn", [this] { OnBack(); });
  }
  void shown() override {
    const bool isMember = userIsMember();
    setText(node("Reason"),
            isMember ? "这个账号还是会员，现在不能注销。\n会员到期后再来试试吧。" : "注销没有成功。\n请稍后再试一次。");
  }
};
COMPONENT(LogoutFaildWindow)

}  // namespace app
