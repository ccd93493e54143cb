/*
 * Ties the course to the login: one start step fetches the scores of all levels, the other loads
 * the opening rules, then calls for the report texts and last fetches the scores of the free
 * levels. Each step reports done from its last callback.
 */
#include "app/content/StageManager.h"

#include "app/account/StartStep.h"
#include "app/net/ID.h"

namespace app {

APP_PART(StageManager)

static const StartStep scores("关卡成绩", StartStep::Login, [](Handler<> done) {
  QB::Stage->GetAllStageScore(ID::usrId, [=](const auto&) { done(); });
});
static const StartStep rules("单元", StartStep::Login, [](Handler<> done) {
  QB::Stage->Initialize(ID::usrId,
                        [=](bool) { QB::Stage->GetAllFreeStageScore(ID::usrId, [=](const auto&) { done(); }); });
});

void StageManager::wake() {
  VexoManager::wake();
  // QB::Stage is looked up at each call, so the answer follows the opening rules as they change
  // and is MAX_UNIT while there is no manager.
  GradeTool::maxOpenUnit = [] {  // as long as nothing is known, all
    const int open = QB::Stage ? QB::Stage->MaxOpenUnit() : 0;
    return open ? open : MAX_UNIT;
  };
}
void StageManager::Initialize(const std::string& userId, Done complete) {
  LoadOpening(userId, [=, this] {
    LoadReportTexts();
    complete(true);
  });
}

}  // namespace app
