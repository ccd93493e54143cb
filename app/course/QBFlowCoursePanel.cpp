// The course page. Its menu and all its pages come from the server's columns: see flow/IFlowLayout.h.
#include "app/content/EntranceManager.h"
#include "app/core/Announce.h"
#include "app/course/QBFlowCourseParam.h"
#include "app/course/flow/AFlowLayoutUIManager.h"
#include "app/ui/BasePanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

class QBFlowCoursePanel : public BasePanel {
 public:
  using Param = QBFlowCourseParam;
  Ref<Node> back, FlowLayoutGroupRoot, MenuPanel, none;
  FIELDS(BasePanel, back, FlowLayoutGroupRoot, MenuPanel, none)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(back, {this, &QBFlowCoursePanel::OnClickBackBtn});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const Param* given = args.get<Param>()) param = *given;
    if (flowMgr) return Wake();  // it was open further down, and has come to the top
    QB::Flow->GetMenuCode(QEMBOFlMenuType::Course, {this, &QBFlowCoursePanel::Build});
  }
  void OnPause() override {
    BasePanel::OnPause();
    if (flowMgr) flowMgr->OnPauseColumn();
  }
  void OnResume() override {
    BasePanel::OnResume();
    Wake();
  }
  void OnResumeWithParams(const Arg&) override { OnResume(); }
  void OnExit() override {
    BasePanel::OnExit();
    if (flowMgr) flowMgr->OnDestroyColum();
    flowMgr.reset();
  }
  void OnBackHandler() override { OnClickBackBtn(); }

 private:
  void Build(const std::string& menuCode) {
    none->setActive(menuCode.empty());
    if (menuCode.empty() || flowMgr) return;
    flowMgr = std::make_shared<QBCourseFlowLayoutMgr>(MenuPanel, FlowLayoutGroupRoot);
    flowMgr->OnEmpty = [sign = none](bool isEmpty) { sign->setActive(isEmpty); };
    flowMgr->SetEnterColumCode(param.columnName);
    if (!inThisPanel) flowMgr->OnPauseColumn();  // something has covered the page meanwhile
    flowMgr->Init([=, this] { flowMgr->CreateTopMenu(menuCode); });
  }

  void Wake() {
    if (!flowMgr) return;
    flowMgr->OnResumeMenu();  // a new member needs its way to the order page no more
    flowMgr->OnResumeColumn();
  }

  void OnClickBackBtn() {
    if (param.fromEntrance) QB::Entrance->ExitEntrancePanel();
    else OnCloseButtonClick();
  }

  Param param;
  std::shared_ptr<AFlowLayoutUIManager> flowMgr;
};
COMPONENT(QBFlowCoursePanel)

ANNOUNCE(courseRoute) {
  PanelMgr::OpenCourse = [](std::string code, bool fromEntrance) {
    PanelMgr::Open(UIPanelType::QBFlowCourse, {QBFlowCoursePanel::Param{std::move(code), fromEntrance}});
  };
}

}  // namespace app
