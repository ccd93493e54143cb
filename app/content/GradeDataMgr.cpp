/*
 * Moves the course level on through the account server and answers two questions about progress,
 * whose figures come from QB::Account, OrderDataMgr and QB::Stage.
 */
#include "app/content/GradeDataMgr.h"

#include "app/account/OrderDataMgr.h"
#include "app/content/StageManager.h"
#include "app/data/Curriculum.h"
#include "app/net/ID.h"

namespace app {

void GradeDataMgr::AddGrade(Handler<> callBack) {
  if (Grade() >= GRADE_MAX) return callBack();
  QB::Account->UpdateUserGrade(ID::usrId, Grade() + 1, [=](bool isKept) {
    if (isKept) callBack();
  });
}

bool GradeDataMgr::GetFinishAllOrdedLesson() { return Grade() >= OrderDataMgr::Instance()->GetOpenMaxGrade(); }

bool GradeDataMgr::IsHaveScore() {
  // The last open unit is left out, so with MaxOpenUnit() at 1 the answer is false.
  for (int unit = 1; unit < QB::Stage->MaxOpenUnit(); unit = Curriculum::UnitAfter(unit))
    if (QB::Stage->GetUnitStars(unit) == std::ssize(Curriculum::Levels(unit))) return true;
  return false;
}

}  // namespace app
