// How far a child who is no member has come in the free trial: FreeTrialMgr::Instance()->freeTrialInfo.
#pragma once
#include "app/core/Singletons.h"

namespace app {
using namespace eng;

class FreeTrialUnitManager {
 public:
  static constexpr int getNoOrderGrade = 10;  // who has come further without a membership is offered one instead
  int freeGrade = 0;

  // Neither calls back when the server has no trial to tell of.
  void GetFreeTrialInfo(Handler<bool> callBack);  // true: a unit waits, and the player's record names it
  void GetReviewFreeUnit(Handler<> callBack);     // GradeDataMgr learns which unit to play again

  void SetPopOrderUser(bool isPopOrder) { mIsPopOrder = isPopOrder; }
  void DeletFreeTrialData() { *this = {}; }

  // ---- for others: nothing in the app calls these ----
  void SetIsFreeTrialedUnit(bool value) { isFreeTrialedUnit = value; }
  bool GetIsFreeTrialedUnit() const { return isFreeTrialedUnit; }
  bool GetIsFinishFreeUnitDay() const { return isFinishFreeUnitDay; }
  static int GetAllUnitCount();

 private:
  bool isFreeTrialedUnit = false, isFinishFreeUnitDay = false, mIsPopOrder = false;
};

struct FreeTrialMgr : Singleton<FreeTrialMgr> {
  FreeTrialUnitManager freeTrialInfo;
};

}  // namespace app
