#include "app/gameshell/GameBasePanel.h"

#include <algorithm>
#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/content/StageManager.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StageUtility.h"
#include "app/data/DataMgr.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/data/IndieScoreInfo.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/res/SoundComponent.h"
#include "app/ui/InputMgr.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/tween.h"

namespace app {

static constexpr double untilQuit = 0.5;  // seconds

static std::string codeOf(const GameBasePanel& game) {
  return "unit_" + std::to_string(game.gameUnit) + "_level_" + std::to_string(game.gameLevel);
}

// ---- the host's side ----

void GameBasePanel::Init(int unit, int level, bool isFree, bool onlyScore) {
  gameUnit = unit;
  gameLevel = level;
  isFreeLesson = isFree;
  this->onlyScore = onlyScore;
  Log::Info("TaviskLog_GameEnd_" + std::to_string(unit) + "_" + std::to_string(level));
  if (QB::Trail) QB::Trail->EnterGame(ID::usrId, codeOf(*this));
}

void GameBasePanel::start() {
  shell().after(untilQuit, [this] { EnableQuitGame(true); });
  shell().every(1, [this] {
    if (!isOverGame) Screen::keepLively();
  });
  if (IsPk() && !PkQuestionMgr::Instance()->isNeedTips) isNeedTips = false;
  const Ref<GlobalConfig> config = GlobalConfig::Instance();
  if (config && config->channel() == ChannelEnum::zuvire_mobile)
    PlatformCallBack::ZuvireLog("usage", std::to_string(gameUnit) + "_" + std::to_string(gameLevel) + "_game", "game",
                                "", "");
  levelStartTime = DateTime::Now();
}

Component& GameBasePanel::shell() {
  if (!shellCalls) shellCalls = node().add<Component>();
  return *shellCalls;
}

void GameBasePanel::EnableQuitGame(bool enable) {
  enableQuitGame = enable;
  onEnableQuitGameChange(enable);
}

void GameBasePanel::SetPause(bool isPause) {
  if (std::exchange(pausing, isPause) == isPause) return;
  if (isPause) enterKeyStateCache = std::exchange(InputMgr::enableEnterKey, true);
  else InputMgr::enableEnterKey = enterKeyStateCache;
  Time::scale = isPause ? 0 : 1;
  getPauseEvent(isPause);
  shell().after(nextFrame(), [=, this] {
    this->isPause = isPause;
    node().interactable = !isPause;
  });
}

void GameBasePanel::destroyed() {
  if (QB::Trail) QB::Trail->LeaveGame(ID::usrId, codeOf(*this));
  if (SoundMgr::Instance()) SoundMgr::Instance()->StopPlayGameAskSound();
  if (SoundComponent::Instance()) SoundComponent::Instance()->RemoveUnusedClip();
  InputMgr::enableEnterKey = true;
  if (pausing) Time::scale = 1;
}

void GameBasePanel::TestGameWin() {
  const GlobalConfig& config = *GlobalConfig::Instance();
  const bool high = config.testHighScore, low = !high && config.testLowScore;
  currectCount = high ? 3 : Random::between(0, low ? 1 : 3);
  errorCount = low ? Random::between(4, 6) : Random::between(0, high ? 1 : 5);
  timerCount = float(low ? Random::between(15, 34) : Random::between(10, high ? 24 : 29));
  score = Random::between(0, 10) * 10;
  GameOverSendScore();
}

// ---- the game's side ----

bool GameBasePanel::IsPk() { return DataMgr::Instance() && DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::Pk; }
int GameBasePanel::GetSubjectIndex(int rounds) const {
  return std::min(PkQuestionMgr::Instance()->GetPkGameIndex(), rounds);
}
bool GameBasePanel::isTips() const {
  return isNeedTips && (IsPk() || (QB::Setting && QB::Setting->GetBool(SettingKey::key_GameRemind)));
}

void GameBasePanel::PkOver(bool isWin) {
  if (std::exchange(battleHeard, true)) return;  // a second result would be taken for that of the next question
  PkQuestionMgr::Instance()->NextGame(isWin ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose);
}

void GameBasePanel::GameOverSendScore() {
  if (isOverGame) return;
  isOverGame = !indieScoreInfo || indieScoreInfo->showReport;
  Tween::globalSpeed = 1;
  if (!OnGameOverHandler) {
    BookLesson();
    shell().after(untilResult, {this, &GameBasePanel::LessonOver});
    return;
  }
  QEMBOStageScoreInfo info = Score();
  info.score = score = std::max(score, 20);  // a child who tried takes something along
  info.index = subjectIndex;
  info.isPass = isPass;
  OnGameOverHandler(indieScoreInfo ? *indieScoreInfo : info);
}

QEMBOStageScoreInfo GameBasePanel::Score(double toPass) {
  const int answers = currectCount + errorCount, seconds = int(timerCount + toPass);
  if (gameType == GamePrimaryType::TimeRate) {
    const float rate = answers ? float(currectCount) / float(answers) : 0;
    score = GameRooms::calculateScore(rate, seconds, gameUnit, gameLevel);
  }
  QEMBOStageScoreInfo info;
  if (GameScoreTypeJsonMgr::Instance())
    info.scoreType = GameScoreTypeJsonMgr::Instance()->GetScoreType(gameUnit, gameLevel);
  info.unit = gameUnit;
  info.stage = gameLevel;
  info.time = seconds;
  info.correctCount = currectCount;
  info.errorCount = errorCount;
  info.score = score;
  return info;
}

void GameBasePanel::BookLesson(double toPass) {
  if (booked || OnGameOverHandler || IsPk()) return;
  booked = Score(toPass);
  Log::Info("发送成绩报告... 正确数：" + std::to_string(currectCount) + " 错误数：" + std::to_string(errorCount) +
            " 时间秒：" + std::to_string(booked->time));
  lessonWon(*this, *booked);
  EnableQuitGame(false);  // its result comes in a moment
}
void GameBasePanel::LessonOver() {
  if (booked) lessonOver(*this, *booked);
}

void GameBasePanel::OnGameLayerChange(int gameLayer) {
  SetSubjectIndex(std::clamp(gameLayer, 1, 10));
  isOverGame = false;
  booked.reset();
}

void GameBasePanel::DayUpLevelEndSendScore(bool isPass) {
  const DateTime began = std::exchange(levelStartTime, DateTime::Now());
  GameUnitPlayLogInfo info;
  info.gameCode = "VORA_" + StageUtility::GetGameCode(gameUnit, gameLevel);
  info.entryGameTime = began.Text();
  info.duration = int(levelStartTime.seconds - began.seconds);
  info.pass = isPass;
  info.level = 1;
  QB::Stage->RecordUnitGamePlayInfo(info);
}

}  // namespace app
