// The rest. Whatever the child was doing stands still beneath it, and goes on afterwards with its own music.
#include <cmath>
#include <utility>

#include "app/account/EyeShieldManager.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/ui/ForParents.h"
#include "app/ui/Lock.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

static constexpr const char *restMusic = "BGMGame1", *restVoice = "VoiceEyeRest";
static constexpr float musicVolume = 0.48f;

class EyeShieldPanel : public BasePanel {
 public:
  Ref<Node> UnlockBtn;
  Ref<Text> TimeCountText;
  Ref<Lock> lock;
  FIELDS(BasePanel, UnlockBtn, TimeCountText, lock)

  void wake() override;
  void update() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnExit() override;

 private:
  void Unlock();
  void ShowTimeLeft();
  void ExitPanel();
  void Freeze();
  void Thaw();
  double restTime = 0, countDownTime = 0, timeScaleBefore = 1;
  bool isResting = false, hadRestMusic = false;
  SleepWatch sleep;
};

void EyeShieldPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(UnlockBtn, {this, &EyeShieldPanel::Unlock});
  restTime = QB::EyeShield->RestTime();
  countDownTime = restTime - QB::EyeShield->GetPreRestTime();
  ShowTimeLeft();
}

void EyeShieldPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  UIEventManager::SetAsDefault(UnlockBtn);
  Freeze();
  QB::EyeShield->InvokeEnterEyeShieeldEvent();
}

void EyeShieldPanel::update() {
  const int64_t slept = sleep.Slept();
  if (!isResting) return;
  countDownTime -= Time::realDelta + double(slept);
  if (countDownTime <= 0) return ExitPanel();
  QB::EyeShield->SetPreRestTime(float(restTime - countDownTime));
  ShowTimeLeft();
}

void EyeShieldPanel::ShowTimeLeft() {
  const int left = std::max(0, int(std::ceil(countDownTime)));
  TimeCountText->text = StringHelper::ClockText(left);
}

void EyeShieldPanel::Unlock() {
  lock->correctAction = {this, &EyeShieldPanel::ExitPanel};
  lock->closeAction = [this] {
    lock->Hide();
    UIEventManager::SetAsDefault(UnlockBtn);
  };
  lock->Create(LockType::Multiplication);
}

void EyeShieldPanel::ExitPanel() {
  Thaw();
  UIManager::Instance()->PopPanel(UIPanelType::EyeShield, true);
  QB::EyeShield->InvokeExitEyeShieeldEvent();
}

// A late answer of the service may open or close a page meanwhile. That does not end the rest: it gives way, and comes
// again over whatever is on top then.
void EyeShieldPanel::OnPause() {
  BasePanel::OnPause();
  after(nextFrame(), [] { UIManager::Instance()->RemovePanel(UIPanelType::EyeShield); });
  if (isResting) Thaw();
  QB::EyeShield->OnRestInterrupted();
}
void EyeShieldPanel::OnExit() {
  BasePanel::OnExit();
  if (!isResting) return;
  Thaw();
  QB::EyeShield->OnRestInterrupted();
}

void EyeShieldPanel::Freeze() {
  isResting = true;
  timeScaleBefore = std::exchange(Time::scale, 0);  // a paused game beneath goes on only when it is on top again
  SoundMgr& sound = *SoundMgr::Instance();
  hadRestMusic = sound.isPlaying(restMusic);
  sound.PauseAllBGMClip();
  sound.StopAllClip();
  if (hadRestMusic) sound.PlayPauseBGM();
  else sound.PlayClip(restMusic, true, musicVolume);
  sound.PlayClip(restVoice);
}

void EyeShieldPanel::Thaw() {
  isResting = false;
  Time::scale = timeScaleBefore;
  SoundMgr& sound = *SoundMgr::Instance();
  sound.StopClip(restVoice);
  if (hadRestMusic) return;
  sound.StopClip(restMusic);
  sound.PlayPauseBGM();
}

FOR_PARENTS(EyeShieldPanel)  // they set the limit, and they alone end it early

}  // namespace app
