// Rest for the eyes: counts how long the child has played, and opens the rest panel when the parents' limit has passed.
// What was counted outlasts a restart and a kill; time away from the app is rest.
#pragma once
#include <climits>

#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"

namespace app {

class EyeShieldManager : public VexoManager {
 public:
  static constexpr int timeUnit = 60;  // seconds in a unit of the settings
  static constexpr int noLimit = INT_MAX, usualRest = 10 * timeUnit;
  // The least and the most that parents can choose. Whatever else stands in the settings would lock the child out.
  static constexpr int shortestUse = 20 * timeUnit, shortestRest = usualRest, longestRest = 60 * timeUnit;

  void Init();                     // takes up the limits and the counted times of the user who has signed in
  void Forget() { user.clear(); }  // the child whose times are counted
  void ApplicationExit();          // writes the counted times down
  void SetUseTime(float useTime);
  int RestTime() const { return restTimeSetting; }
  float GetPreRestTime() const { return float(curRestTime); }  // seconds of the due rest that are served
  void SetPreRestTime(float restTime) { curRestTime = restTime; }
  void SaveShowEyeShieldPanelTime();

  // For pages that must know when a rest begins and ends, such as films.
  void AddEnterEyeShieldPanelAction(Handler<> action) { enterEyePanelEvent.add(std::move(action)); }
  void RemoveEnterEyeShieldPanelAction(const Handler<>& action) { enterEyePanelEvent.remove(action); }
  void AddExitEyeShieldPanelAction(Handler<> action) { exitEyePanelEvent.add(std::move(action)); }
  void RemoveExitEyeShieldPanelAction(const Handler<>& action) { exitEyePanelEvent.remove(action); }

  // What the rest panel tells.
  void InvokeEnterEyeShieeldEvent() { enterEyePanelEvent(); }
  void InvokeExitEyeShieeldEvent();
  void OnRestInterrupted() { isEnterEyeShieldPanel = false; }  // another page took its place: it opens again

  void start() override;
  void destroyed() override;
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

  // ---- for others: nothing in the app calls these ----
  int GetTimeUnit() const { return timeUnit; }
  DateTime ReadPreEyeShieldPanelTime() const;  // when the last rest began; long ago when there was none

 private:
  void ReadLimits();
  void GetRecordInfo();
  void GoOn(double used, double served, int64_t away);
  void WriteRecord();
  void KeepRecordFresh();
  void Leave();
  void ComeBack();
  void JudgeShowEyeShieldpanel();

  Signal<> enterEyePanelEvent, exitEyePanelEvent;
  std::string user;  // whose times are counted; empty before anyone has signed in
  int useTimeSetting = noLimit, restTimeSetting = usualRest;
  double curUseTime = 0, curRestTime = 0;
  bool isEnterEyeShieldPanel = false, isAway = false;
  SleepWatch sleep;
};

}  // namespace app
