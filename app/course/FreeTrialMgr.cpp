/*
 * Asks the server about the free trial and spreads the answer over the player's record,
 * GradeDataMgr and the manager's own flags. Both requests go through askTrial, but one looks for a
 * unit still to be played and the other for one to repeat. The login step clears this state and
 * decides anew who is sent to order.
 */
#include "app/course/FreeTrialMgr.h"

#include <algorithm>

#include "app/account/StartStep.h"
#include "app/content/GradeDataMgr.h"
#include "app/course/Visitor.h"
#include "app/data/DataMgr.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Stages.h"

namespace app {

static constexpr size_t freeUnitCountMax = 10;

static void askTrial(Handler<const UF_FreeTrialInfoResponseData&> then) {
  UF_FreeTrialInfoRequest request;
  request.userId = ID::usrId;
  WebMgr::GetFreeTrialInfo(request, [then](const UF_FreeTrialInfoResponse& reply) {
    // An answer with an error code ends here, so the caller's callback does not run.
    if (!reply.code) then(reply.data);
  });
}
static std::vector<TrialUnitList> unitsOf(const UF_FreeTrialInfoResponseData& trial) {
  std::vector<TrialUnitList> units = trial.trialUnitList;
  // The minimum keeps resize from adding empty units to a short list: 12 become 10, while 3 stay
  // 3.
  units.resize(std::min(units.size(), freeUnitCountMax));
  return units;
}

void FreeTrialUnitManager::GetFreeTrialInfo(Handler<bool> callBack) {
  // A child who is to be offered an order gets false at once, without a request.
  if (mIsPopOrder) return callBack(false);
  askTrial([=, this](const UF_FreeTrialInfoResponseData& trial) {
    if (!trial.freeTrialFlag) return callBack(false);
    Info& player = DataMgr::Instance()->Player;
    isFreeTrialedUnit = player.hasTrialed = true;
    for (const TrialUnitList& unit : unitsOf(trial)) {
      // A grade of GradeTool::levels or more means the unit is finished, so the first unfinished
      // one is taken.
      if (unit.grade >= GradeTool::levels) continue;
      player.freeTrialUnit = unit.unit;
      player.freeTrialUintGrade = unit.grade;
      return callBack(true);
    }
    callBack(false);
  });
}

void FreeTrialUnitManager::GetReviewFreeUnit(Handler<> callBack) {
  askTrial([=, this](const UF_FreeTrialInfoResponseData& trial) {
    int& review = GradeDataMgr::Instance()->getReviewFreeUnit;
    DataMgr::Instance()->Player.hasTrialed = trial.freeTrialFlag;
    if (trial.freeTrialFlag) {
      isFreeTrialedUnit = true;
      // There is no break, so the last finished unit wins. If none is finished, the earlier value
      // stays.
      for (const TrialUnitList& unit : unitsOf(trial))
        if (unit.grade == GradeTool::levels) review = unit.unit;
    } else {
      isFinishFreeUnitDay = true;
      if (!trial.trialUnitList.empty()) review = trial.trialUnitList.back().unit;
    }
    callBack();
  });
}

int FreeTrialUnitManager::GetAllUnitCount() {
  return std::max(GradeTool::ToUnitByGrade(GradeDataMgr::GetChallengeGrade()) - 1, 1);
}

// Nothing of the last child's trial is left for the next.
static const StartStep trial("free trial", StartStep::Login, [](Handler<> done) {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  FreeTrialUnitManager& state = FreeTrialMgr::Instance()->freeTrialInfo;
  state.DeletFreeTrialData();
  // This has to follow DeletFreeTrialData, which resets the flag too. Without a membership, grade
  // 10 still gives false and grade 11 true.
  state.SetPopOrderUser(!userIsMember() && user.grade > FreeTrialUnitManager::getNoOrderGrade);
  GradeDataMgr::Instance()->deletFreeTrialData();
  GradeDataMgr::Instance()->hasTrialed = user.freeGrade() > 0;
  done();
});

}  // namespace app
