/*
 * Looks up the day's free unit in two steps: Ask makes sure that the age group has free units
 * before it requests the current one, and Start goes through Ask to open that unit's title page.
 */
#include "app/course/FreeTask.h"

#include "app/account/AccountManager.h"
#include "app/content/StageManager.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"

namespace app {

void FreeTask::Ask(QEMBOAgeGroup ageGroup, Handler<int, bool> then) {
  QB::Stage->GetFreeUnitList(ID::usrId, ageGroup, [=](const std::vector<QEMBOUnitDetail>& units) {
    if (units.empty()) PanelMgr::OpenPopUp(StageManager::noFreeUnits);
    else QB::Stage->GetCurrentTaskUnitFree(ID::usrId, ageGroup, then);
  });
}

void FreeTask::Start(QEMBOAgeGroup ageGroup) {
  // Stored before Ask, so the choice is kept even if there turn out to be no free units.
  QB::Account->UpdateUserAgeGroup(ID::usrId, ageGroup, {});
  Ask(ageGroup, [](int unit, bool) {
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Null;
    PanelMgr::Open(UIPanelType::UnitTitle, {UnitTitlePanel::Param::Create(unit, true)});
  });
}

}  // namespace app
