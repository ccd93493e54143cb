#include "app/home/CourseSelectPanel.h"

#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

void CourseSelectPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(primary, [this] { Choose(QEMBOAgeGroup::Low); });
  UIEventManager::AddOnClickHandler(middle, [this] { Choose(QEMBOAgeGroup::Mid); });
  UIEventManager::AddOnClickHandler(senior, [this] { Choose(QEMBOAgeGroup::High); });
}
void CourseSelectPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  SoundMgr::Instance()->PlayVoice(VoiceId::SelectAgeGroup);
  if (const Param* given = args.get<Param>()) param = *given;
  UIEventManager::SetAsDefault(primary);
}

// One answer is enough: while it is on its way to the server a second tap changes nothing.
void CourseSelectPanel::Choose(QEMBOAgeGroup group) {
  if (param.OnAgeSelectAction) SetPanelInteractable(false);
  param.OnAgeSelectAction(group);
}

COMPONENT(CourseSelectPanel)

}  // namespace app
