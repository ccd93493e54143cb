// The three courses of the map; those that are not open yet are locked.
#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

struct StagePanel : BasePanel {
  Ref<Node> btn_base, btn_enhance, btn_advance;
  FIELDS(BasePanel, btn_base, btn_enhance, btn_advance)
  struct Course {
    // A pointer to member lets one constant table serve each panel; the button is looked up
    // through this.
    Ref<Node> StagePanel::*button;
    int firstUnit, mapPage;
  };
  static constexpr Course courses[] = {
      {&StagePanel::btn_base, 1, 1}, {&StagePanel::btn_enhance, 14, 3}, {&StagePanel::btn_advance, 26, 5}};

  void wake() override {
    BasePanel::wake();
    // The handler keeps its own copy of the course.
    for (const Course& course : courses)
      UIEventManager::AddOnClickHandler(this->*course.button, [this, course] { Choose(course); });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    node().alpha = 1;
    // Set at each entry, since the highest open unit may have grown. With 13, just the first
    // course is unlocked; 14 opens the second.
    for (const Course& course : courses)
      (this->*course.button)->child("lock").setActive(GradeTool::maxOpenUnit() < course.firstUnit);
    accessLog(LogPnlName::choose_column);
    SoundMgr::Instance()->PlayBGM("BGMStage");
    Input::focus = btn_base;
  }
  void OnExit() override {
    BasePanel::OnExit();
    Hide();
    SoundMgr::Instance()->PlayBGM("BGMNull");
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void Choose(const Course& course) {
    // The lock is only a picture and the button still answers, so the same condition is tested
    // again here.
    if (GradeTool::maxOpenUnit() < course.firstUnit) return PanelMgr::OpenPopUp("课程即将推出，耐心等候");
    // The page is stored before the panel closes, so that what appears next can read it.
    QB::Setting->SetInt(SettingKey::key_LastMapIndex, course.mapPage);
    UIManager::Instance()->PopPanel(true);
  }
};
COMPONENT(StagePanel)

}  // namespace app
