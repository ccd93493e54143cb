// Before the app goes onto a larger screen: the child's age group, casting on and off, and the way to the map.
#include "app/account/AccountManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Users.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// The host casts, and reports nothing back. The simulated one has no second screen.
struct Miracast {
  static void StartMiracast() {
    Log::Info("startMiracast");
    PlatformCallBack::Toast("这台设备不能投屏");
  }
  static void StopMiracast() {
    Log::Info("stopMiracast");
    PlatformCallBack::Toast("现在没有投屏");
  }
};

class TouPingPanel : public BasePanel {
 public:
  Ref<ButtonMonoBehavior> primary, middle, senior;  // each is named as the server names its age group
  Ref<Node> startBtn;
  FIELDS(BasePanel, primary, middle, senior, startBtn)
  OPERATIONS(BasePanel, OnStartMiracastClick, OnStopMiracastClick, ConfirmAgeGroup)

  void wake() override {
    BasePanel::wake();
    for (const Ref<ButtonMonoBehavior>& button : {primary, middle, senior})
      button->RegisterEvent({this, &TouPingPanel::OnSelected}, {this, &TouPingPanel::OnDeselected});
    UIEventManager::AddOnClickHandler(startBtn, {this, &TouPingPanel::OnStartBtnClick});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = primary->node();
  }
  void OnBackHandler() override { OnStartBtnClick(); }

  static void SetUserAageGroup(const std::string& ageGroup) {
    UF_AgeGroupRequest request;
    request.userId = ID::usrId;
    request.ageGroup = ageGroup;
    request.reset = true;
    WebMgr::UpdateUserAageGroup(request, [](const UF_AgeGroupResponse& reply) {
      if (reply.code) return;
      Log::Info("更新新用户年龄段成功");
      QB::Account->GetUserInfo(ID::usrId, {});
    });
  }

 private:
  static void Highlight(Node& button, bool isOn) {
    constexpr Vec enlarged{1.1f, 1.1f, 1}, plain{1, 1, 1};
    button.scale = isOn ? enlarged : plain;
    button.child("selected").scale = isOn ? plain : Vec{};
  }
  void OnSelected(Ref<ButtonMonoBehavior> button) {
    Highlight(button->node(), true);
    mUserAageGroup = button->node().name();
  }
  void OnDeselected(Ref<ButtonMonoBehavior> button) { Highlight(button->node(), false); }

  void ConfirmAgeGroup() { SetUserAageGroup(mUserAageGroup); }
  void OnStartBtnClick() { UIManager::Instance()->PushPanelAsync(UIPanelType::MapPrimary, true); }
  void OnStartMiracastClick() { Miracast::StartMiracast(); }
  void OnStopMiracastClick() { Miracast::StopMiracast(); }

  std::string mUserAageGroup;  // of the button that had the focus last
};

COMPONENT(TouPingPanel)

}  // namespace app
