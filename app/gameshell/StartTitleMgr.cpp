#include "app/gameshell/StartTitleMgr.h"

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "engine/anim.h"

namespace app {

static constexpr double titleLasts = 5;  // seconds

void StartTitleMgr::Init(StageTypeEnum stage, Ref<Node> title, int unit, int level) {
  mTitle = title;
  mIsShowStartTitle = false;
  this->stage = stage;
  this->unit = unit;
  this->level = level;
}
void StartTitleMgr::PlayTitleAnim() {
  mIsShowStartTitle = true;
  mShowStartTitleTimer = 0;
  SoundMgr::Instance()->PlayGameTitleSound(stage, unit, level);
  if (!mTitle) return;
  mTitle->setActive(true);
  mTitle->scale = {1, 1, 1};
  if (mTitle->has<Anim>()) mTitle->anim().play("enter");
}
void StartTitleMgr::ShowStartTitleUpdate() {
  if (!mIsShowStartTitle) return;
  mShowStartTitleTimer += Time::delta;
  if (mShowStartTitleTimer <= titleLasts) return;
  mIsShowStartTitle = false;
  HideStartTitle();
  IntroduceMgr::Instance()->StartPlayIntroduceSound();
}
void StartTitleMgr::HideStartTitle() {
  if (mTitle) mTitle->scale = {0, 0, 0};
}

void IntroduceMgr::Init(int unit, int level) {
  IsStart = IsIntroduce = false;
  this->unit = unit;
  this->level = level;
}
void IntroduceMgr::StartPlayIntroduceSound() {
  SoundMgr::Instance()->PlaySoundIntroduce(unit, level);
  IsIntroduce = true;
  startFrame = Time::frame;
}
void IntroduceMgr::IntroduceUpdate() {
  const std::string clip = "primaryintroducet" + std::to_string(unit) + "l" + std::to_string(level);
  if (!IsIntroduce || Time::frame == startFrame || SoundMgr::Instance()->isPlaying(clip)) return;
  Log::Debug("开始答题");
  IsStart = true;
  IsIntroduce = false;
}

}  // namespace app
