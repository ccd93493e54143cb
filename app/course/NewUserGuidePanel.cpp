// Greets a new child on the map, and offers the day's task or a look around first. It opens with what starts the task.
#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class NewUserGuidePanel : public BasePanel {
 public:
  Ref<Node> StartBtn, tourBtn;
  FIELDS(BasePanel, StartBtn, tourBtn)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(StartBtn, {this, &NewUserGuidePanel::Start});
    UIEventManager::AddOnClickHandler(tourBtn,
                                      [] { UIManager::Instance()->PushPanel(UIPanelType::DayTaskGuide, true); });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const Handler<>* given = args.get<Handler<>>()) startAction = *given;
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayClip(welcome);
    Input::focus = StartBtn;
  }
  void OnExit() override {
    BasePanel::OnExit();
    SoundMgr::Instance()->StopClip(welcome);
  }
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  static constexpr const char* welcome = "NewUserWelcome";
  void Start() {
    OnCloseButtonClick();
    startAction();
  }
  Handler<> startAction;
};
COMPONENT(NewUserGuidePanel)

}  // namespace app
