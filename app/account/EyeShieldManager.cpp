#include "app/account/EyeShieldManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/account/StartStep.h"
#include "app/core/Log.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

APP_PART(EyeShieldManager)

static const StartStep limits("play time", StartStep::Login, [](Handler<> done) {
  QB::EyeShield->Init();
  done();
});

static constexpr double recordPeriod = 5;  // seconds; a kill wins the child no more than these

// Nobody is sent to rest in the middle of a payment, of the start, or of what only parents do.
static constexpr UIPanelType noEyeShieldPanelList[] = {
    UIPanelType::EyeShield, UIPanelType::PreOrder, UIPanelType::Loading,  UIPanelType::OrderZuvire,
    UIPanelType::Web,       UIPanelType::Order,    UIPanelType::PkSearch, UIPanelType::LawPrivacy};

static DateTime storedTime(const char* key) {
  DateTime time;
  DateTime::Parse(QB::Setting->GetString(key), time);
  return time;
}

void EyeShieldManager::start() {
  for (const char* key : {SettingKey::UseTime, SettingKey::RestTime})
    QB::Setting->AddValueChangeListener(key, {this, &EyeShieldManager::ReadLimits});
  Screen::left.add({this, &EyeShieldManager::Leave});
  Screen::focused.add({this, &EyeShieldManager::ComeBack});
  every(realSeconds(recordPeriod), {this, &EyeShieldManager::KeepRecordFresh});
}
void EyeShieldManager::destroyed() {
  Screen::left.remove({this, &EyeShieldManager::Leave});
  Screen::focused.remove({this, &EyeShieldManager::ComeBack});
  ApplicationExit();
}

void EyeShieldManager::Init() {
  WriteRecord();  // of whoever played until now
  user = ID::usrId;
  ReadLimits();
  GetRecordInfo();
}
void EyeShieldManager::ReadLimits() {
  useTimeSetting = std::max(QB::Setting->GetInt(SettingKey::UseTime, noLimit), shortestUse);
  restTimeSetting = std::clamp(QB::Setting->GetInt(SettingKey::RestTime, usualRest), shortestRest, longestRest);
}

// ---- the record ----

void EyeShieldManager::GetRecordInfo() {
  const int64_t away = DateTime::Now().seconds - storedTime(SettingKey::ExitTime).seconds;
  GoOn(QB::Setting->GetInt(SettingKey::PreUseTime), QB::Setting->GetInt(SettingKey::AddRestTime), away);
}
void EyeShieldManager::GoOn(double used, double served, int64_t away) {
  served = std::max(served, 0.);
  const double rested = served + double(std::max<int64_t>(away, 0));  // the clock may have been put back
  if (rested > restTimeSetting) {
    Log::Info("休息时长大于设置的休息时长 ,使用时长重置 " + std::to_string(int64_t(rested)) + "   " +
              std::to_string(int64_t(served)) + "  " + std::to_string(restTimeSetting));
    curUseTime = curRestTime = 0;
    return;
  }
  Log::Info("继续之前的使用时长  " + std::to_string(int64_t(used)));
  curUseTime = used;
  curRestTime = used < useTimeSetting ? 0 : rested;
}

// Past the settings, which would hold up the frame for each value and may know another user by now.
void EyeShieldManager::WriteRecord() {
  if (user.empty()) return;
  Preferences::set(user + SettingKey::ExitTime, DateTime::Now().Text());
  Preferences::set(user + SettingKey::PreUseTime, int(std::ceil(curUseTime)));
  Preferences::set(user + SettingKey::AddRestTime, int(std::ceil(curRestTime)));
}
void EyeShieldManager::KeepRecordFresh() {
  if (useTimeSetting != noLimit && !isAway) WriteRecord();
}
// Behind another window nobody plays: that time is rest, as it is when the app was closed.
void EyeShieldManager::Leave() {
  ApplicationExit();
  isAway = true;
}
void EyeShieldManager::ComeBack() {
  const bool wasAway = std::exchange(isAway, false);
  if (wasAway && !user.empty() && !isEnterEyeShieldPanel) GetRecordInfo();  // a rest goes on counting by itself
}
void EyeShieldManager::ApplicationExit() {
  if (user.empty()) return;
  WriteRecord();
  Preferences::save();
}

void EyeShieldManager::SetUseTime(float useTime) {
  curUseTime = useTime;
  WriteRecord();
}
void EyeShieldManager::SaveShowEyeShieldPanelTime() {
  QB::Setting->SetString(SettingKey::PreShowEyePanelTime, DateTime::Now().Text());
}
DateTime EyeShieldManager::ReadPreEyeShieldPanelTime() const { return storedTime(SettingKey::PreShowEyePanelTime); }

// ---- the rest ----

void EyeShieldManager::OnUpdate(float elapseSeconds, float) {
  const int64_t slept = sleep.Slept();
  if (isAway) return;
  if (slept > 0 && !isEnterEyeShieldPanel) GoOn(curUseTime, curRestTime, slept);
  curUseTime += elapseSeconds;
  if (curUseTime > useTimeSetting && !isEnterEyeShieldPanel) JudgeShowEyeShieldpanel();
}

void EyeShieldManager::JudgeShowEyeShieldpanel() {
  UIManager& ui = *UIManager::Instance();
  const bool isBetweenPages = !ui.Current() || !ui.Current()->inThisPanel;
  const auto isThere = [&](UIPanelType type) { return bool(ui.GetPanel(type)); };
  if (isBetweenPages || std::ranges::any_of(noEyeShieldPanelList, isThere)) return;
  if (ui.IsOnTop(UIPanelType::NoNet)) return;  // it insists on the top, too: the two would take turns without end
  isEnterEyeShieldPanel = true;
  ui.PushPanel(UIPanelType::EyeShield);
  WriteRecord();
  SaveShowEyeShieldPanelTime();
}

void EyeShieldManager::InvokeExitEyeShieeldEvent() {
  curUseTime = curRestTime = 0;
  isEnterEyeShieldPanel = false;
  ApplicationExit();
  exitEyePanelEvent();
}

}  // namespace app
