/*
 * Adds stars, unlocking and a guide level to IndieLevelGame. Wins enter recordInfo through
 * KeepProgress and go out through StoreRecord; the service's answer comes in through TakeRecord,
 * which merges it with what was won meanwhile. The same record feeds the level choice and decides
 * whether the guide comes first. hasArrived tells whether such an answer has been taken, so a
 * record still on its way is not mistaken for a guide that was not passed.
 */
#include "app/indie/IndieStarGame.h"

#include <algorithm>
#include <utility>

#include "app/gameshell/MyUtil.h"

namespace app {

static constexpr int guideLevel = 0;

void IndieStarGame::InitGame() {
  QuitGameSendScore = true;
  IndieLevelGame::InitGame();
}

// ---- the record of progress ----

static IndieGameRecordInfo sampleRecord() {
  IndieGameRecordInfo record;
  record.unlockLevel = 15;
  for (const auto& [level, stars] : {std::pair(1, 3), {2, 3}, {3, 2}, {5, 1}}) record.SetLevelStar(level, stars);
  return record;
}

void IndieStarGame::GetHistoryGameRecord() {
  SetGuiding(false);
  if (IsTestScene()) recordInfo = sampleRecord();
  else LoadRecord();
}
void IndieStarGame::LoadRecord() {
  HotIndieManager::GetGameRecordInfo(gameUnit, gameLevel, {this, &IndieStarGame::TakeRecord});
}

// What the child has won while the answer was on its way is added to it.
void IndieStarGame::TakeRecord(IndieGameRecordInfo stored) {
  const IndieGameRecordInfo meanwhile = std::exchange(recordInfo, stored);
  // Set before StoreRecord, which would otherwise ask for the record again and end up back here.
  hasArrived = true;
  if (recordInfo.Add(meanwhile)) StoreRecord();
  if (!gameView->node().active()) SetGuiding(recordInfo.GetLevelStar(guideLevel) < 0);
}

void IndieStarGame::StoreRecord() {
  if (IsTestScene()) return;
  HotIndieManager::UpdateGameRecordInfo(gameUnit, gameLevel, recordInfo);
  if (!hasArrived) LoadRecord();
}

void IndieStarGame::KeepProgress(const LevelEnd& end) {
  if (isChallangeModule) {
    if (end.level == guideLevel && recordInfo.SetLevelStar(guideLevel, end.levelStar)) StoreRecord();
    return;
  }
  // Winning level 4 with 3 open opens 5; winning level 2 again with 15 open leaves 15.
  recordInfo.unlockLevel = std::max(recordInfo.unlockLevel, end.level + 1);
  if (recordInfo.SetLevelStar(end.level, end.levelStar))
    after(realSeconds(untilUnlock), {this, &IndieStarGame::StoreRecord});
}

LevelSelectView::Progress IndieStarGame::GetProgress() const {
  return {.unlockCount = recordInfo.unlockLevel,
          .starsOf = [this](int level) { return recordInfo.GetLevelStar(level); }};
}

// ---- the guide level ----

void IndieStarGame::SetGuiding(bool isGuiding) {
  if (isGuiding) gameGuide->InitGuide(*this, false, {}, [] { return true; });
  else gameGuide->InitGuide(*this, false, {}, [] { return false; });
}

// An index is one less than its level, so the guide, level 0, starts from index -1.
void IndieStarGame::StartGame(int levelIndex) { IndieLevelGame::StartGame(IsGuiding ? guideLevel - 1 : levelIndex); }

void IndieStarGame::OnGuideBtnClick() {
  isChallangeModule = false;
  isOutGuiding = true;
  SetGuiding(true);
  StartGame(0);
}

void IndieStarGame::LeaveLevel() {
  if (IsGuiding) {  // it was left unfinished: its overlay goes, and it comes again only to a child who needs it
    gameGuide->PlayGuideSound("");
    // This needs isOutGuiding as it was, so it comes before the exchange below. A guide that came
    // by itself stays on; one asked for by its button stays on only if the record has arrived
    // without a result for the guide.
    SetGuiding(!isOutGuiding || (hasArrived && recordInfo.GetLevelStar(guideLevel) < 0));
  }
  if (!std::exchange(isOutGuiding, false)) return IndieLevelGame::LeaveLevel();
  HideLevel();
  ShowModuleView();
}

// ---- results ----

void IndieStarGame::WriteResult(const LevelEnd& end, LevelResultView::Result& result) {
  result.time = "时间: " + MyUtil::GetTimeDes(end.time);
  result.score = "分数: " + std::to_string(end.score);
  if (isOutGuiding) result.hasNext = false;
}

void IndieStarGame::FillRecord(IndieScoreInfo& record) {
  record.isPass = lastEnd.isPass;
  // A won level counts itself, a lost one the level before it: level 3 gives 3 or 2, and a lost
  // level 0 is held at 0.
  record.passLevel = std::max(lastEnd.level - 1 + lastEnd.isPass, 0);
}

}  // namespace app
