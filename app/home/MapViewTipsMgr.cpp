/*
 * Runs the friend as a coroutine, Live(), that goes round seven slots: six idle animations and one
 * for speaking, where it tells of the day's task or else offers a battle. OnPause() halts the
 * round and has PlaySpeakAni() move the mouth for the task page above; OnResume() starts it again.
 * Hush() clears both bubbles and the voice between these states.
 */
#include "app/home/MapViewTipsMgr.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/core/Voices.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/random.h"

namespace app {

static constexpr const char* slots[] = {"daiji1", "daiji2", "shuohua", "daiji3", "daiji1", "daiji2", "daiji3"};
// Must match the place of "shuohua" in the ring; MoveMouth() plays the numbered variants instead.
static constexpr size_t speakingSlot = 2;
static constexpr const char* atRest = "daiji1";

void MapViewTipsMgr::OnPause() {
  // Stopped before Hush(), so that the round cannot put up a new bubble afterwards.
  living.stop();
  Hush();
  mascot->anim().play(atRest, Loop);
  speaking = PlaySpeakAni();
}
void MapViewTipsMgr::OnResume() {
  living.stop();
  speaking.stop();
  Hush();
  living = Live();
}

Routine MapViewTipsMgr::Live() {
  // `slot` is a member and moves on after its turn, so an interrupted slot is played again after a
  // pause.
  for (;; slot = (slot + 1) % std::size(slots)) {
    if (slot != speakingSlot) co_await mascot->anim().play(slots[slot]);
    else if (HasDayTask()) co_await SpeakOfDayTask();
    else OfferPK();
  }
}

bool MapViewTipsMgr::HasDayTask() const {
  const StageManager& stage = *QB::Stage;
  // For a guest, finishing the free units is enough to have no task left.
  return !stage.IsDayTaskComplete(ID::usrId) && !stage.IsFinishAllUnit() &&
         (userIsMember() || !stage.IsFinishAllFreeUnit());
}
Routine MapViewTipsMgr::SpeakOfDayTask() {
  while (!Voices::Speaking().empty()) co_await nextFrame();  // a guide or a message comes first
  DayTaskTips->setActive(!UIManager::Instance()->GetPanel(UIPanelType::DayTaskPop));
  const bool isBegun = QB::Account->GetUserInfo().dayTaskStatus != QEMBOTaskStatus::None;
  curPlaySoundName = isBegun ? "SoundTQTips3" : "XiaoXingTalk";
  MoveMouth();
  SoundMgr::Instance()->PlayClip(curPlaySoundName);
  // Keeps the bubble up for a second even if the clip does not play.
  co_await seconds(1);
  while (SoundMgr::Instance()->isPlaying(curPlaySoundName)) co_await nextFrame();
  Hush();
}

void MapViewTipsMgr::MoveMouth() { mascot->anim().play("shuohua" + std::to_string(Random::between(1, 2)), Loop); }

// Today's task has a page of its own above the map. Its words are the friend's.
Routine MapViewTipsMgr::PlaySpeakAni() {
  const UIManager& pages = *UIManager::Instance();
  while (pages.Current() == pages.GetPanel(UIPanelType::MapPrimary)) co_await nextFrame();  // the page is on its way
  if (!pages.IsOnTop(UIPanelType::DayTaskPop)) co_return;
  MoveMouth();
  while (!Voices::Speaking().empty()) co_await nextFrame();
  mascot->anim().play(atRest, Loop);
}

// A battle a day is free.
void MapViewTipsMgr::OfferPK() {
  if (!UIManager::Instance()->Has(UIPanelType::PKHome)) return;
  const auto offer = [self = Ref(this)](bool isPlayed) {
    // The answer may come after a pause, when the round no longer runs.
    if (!self || isPlayed || !self->living.running()) return;
    self->PKTips->setActive(true);
    self->after(3, {self.get(), &MapViewTipsMgr::Hush});
  };
  if (userIsMember()) offer(false);
  else DataMgr::Instance()->GetPlayOneFree(offer);
}
void MapViewTipsMgr::Hush() {
  // Otherwise an older timer could cut the next bubble short.
  cancel({this, &MapViewTipsMgr::Hush});
  DayTaskTips->setActive(false);
  PKTips->setActive(false);
  if (!curPlaySoundName.empty()) SoundMgr::Instance()->StopClip(curPlaySoundName);
  curPlaySoundName.clear();
}

COMPONENT(MapViewTipsMgr)

}  // namespace app
