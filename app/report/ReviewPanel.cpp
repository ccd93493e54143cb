/*
 * Runs the page of one unit: it shows the scores, pictures and introduction, and decides for each
 * tap whether a game starts, an order is offered or the child is told to wait. Entering and
 * resuming both go through Show, which puts the app into review mode and fills the page anew from
 * the stage scores. What may be played depends on membership, on free units and, if a host opened
 * the app, on the plays it granted. The spoken introduction is a routine that must be stopped
 * through StopVoice, so that clip and button animation end together.
 */
#include "app/report/ReviewPanel.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/AbilityRadar.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameGuide.h"
#include "app/gameshell/GameMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/Stars.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"

namespace app {

// Relies on the values for the levels following Default in order: level 1 is Default + 1.
static EntranceTimesType playsOf(int level) { return EntranceTimesType(int(EntranceTimesType::Default) + level); }

void ReviewPanel::wake() {
  BasePanel::wake();
  for (int level = 1; level <= GradeTool::levels; ++level)
    UIEventManager::AddOnClickHandler(GameLevel->child("btn_" + std::to_string(level)),
                                      [=, this] { OnBtnLevelClick(level); });
  UIEventManager::AddOnClickHandler(ClgBtn, {this, &ReviewPanel::OnClgBtnClick});
  UIEventManager::AddOnClickHandler(VoliceBtn, {this, &ReviewPanel::OnVoliceBtnClick});
  UIEventManager::AddOnClickHandler(closeBtn, {this, &ReviewPanel::OnCloseClick});
}

void ReviewPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  // The pictures in places and views are looked up with unit - 1, so a 0 becomes 1 and a number
  // past the last picture becomes the last unit.
  param.unit = std::clamp(param.unit, 1, int(places.size()));  // it may come from outside the app
  // Show must come before Speak: it silences all clips and sets voliceName, which Speak plays.
  Show();
  Finger->setActive(QB::Entrance->IsEntrance());
  speaking = Speak();  // who cannot read yet hears what the unit is about
}
// Coming back from a game refreshes scores and free marks, but the introduction is not spoken
// again.
void ReviewPanel::OnResume() {
  BasePanel::OnResume();
  Show();
}
void ReviewPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  StopVoice();
}

void ReviewPanel::Show() {
  // Must happen before ShowUnitDetail sets voliceName anew, because StopVoice stops the clip by
  // that name.
  StopVoice();
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayBGM("BGMReview");
  // Scores of games started from here are then not taken for the task of the day;
  // ScoreDataMgr::Keep asks for this mode.
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Review;
  GameGuide::SetInCourse(false);
  WebMgr::AddAccessLog("20180920_unit" + std::to_string(param.unit) + "_album", "album");
  ShowRadarInfo();
  ShowUnitDetail();
  // A focus that is still in use stays where it is. Otherwise it goes to the level after 0, or to
  // tile 1 if that answer is below 1.
  if (!Input::focus || !Input::focus->running())
    Input::focus = GameLevel->child("btn_" + std::to_string(std::max(Curriculum::LevelAfter(param.unit, 0), 1)));
}

void ReviewPanel::ShowRadarInfo() {
  const QEMBOUnitScoreInfo scores = QB::Stage->GetSystemUnitScore(param.unit);
  showAbilities(*Radar, scores);
  // The question mark and the score take turns: without any ability score there is no sum and
  // there are no stars to show.
  questionImg->setActive(scores.abilityScore.empty());
  Score->setActive(!scores.abilityScore.empty());
  int sum = 0;
  for (const auto& [ability, score] : scores.abilityScore) sum += score;
  scoreCountText->text = std::to_string(sum) + "分";
  showStars(*Score, scores.star());
}

void ReviewPanel::ShowUnitDetail() {
  const QEMBOUnitDetail unit = GetUnitDetail(param.unit);
  review_title->text = "第" + std::to_string(param.unit) + "单元  " + unit.title;
  review_introduce->text = unit.introduce;
  voliceName = unit.introduceVoiceABName;
  unitBg->image = places.at(size_t(param.unit - 1));
  for (const QEMBOStageDetail& level : unit.stages) ShowLevel(level);

  // Either plays left from the host or a unit that is free by itself earns the mark; a member does
  // not see it.
  const bool isFree =
      (QB::Entrance->IsEntrance() && !QB::Entrance->CheckTimesUsedUp()) || QB::Stage->UnitIsFree(ID::usrId, param.unit);
  clgFree->setActive(isFree && !userIsMember());
}
// The tile is found by the stage within the unit, while the figure is found by the grade, which
// counts through all units.
void ReviewPanel::ShowLevel(const QEMBOStageDetail& level) {
  Node& tile = GameLevel->child("btn_" + std::to_string(level.stage));
  setText(tile.child("name"), level.name);
  imageOf(tile.child("lvImg")) = views.at(size_t(param.unit - 1));
  imageOf(tile.child("figure")) = gamePictures.at(size_t(level.grade - 1));
  const bool hasGame = Curriculum::HasGame(param.unit, level.stage);
  // A level without a game is dimmed but can still be tapped; OnBtnLevelClick then answers with
  // the promise.
  tile.child("lvImg").alpha = hasGame ? 1 : 0.45f;
  tile.child("free").setActive(hasGame && !userIsMember() && IsLevelFree(level.stage));
  const QEMBOStageScoreInfo* best = QB::Stage->GetSystemStageScore(param.unit, level.stage);
  tile.child("Stars").setActive(best && best->score > 0);
  showStars(tile, best ? best->star() : 0);
}

// ---- what may be played ----

bool ReviewPanel::IsLevelFree(int level) const {
  // When a host opened the app, its count for this level alone decides the mark.
  return QB::Entrance->IsEntrance() ? !QB::Entrance->CheckTimesUsedUp(playsOf(level))
                                    : QB::Stage->StageIsFree(ID::usrId, param.unit, level);
}
bool ReviewPanel::IsTooEarly() const {
  // Three things must meet: the course is unfinished, today's task is done, and the unit lies
  // ahead. With unit 1 current, unit 2 has to wait, but unit 1 can be played again.
  return !QB::Stage->IsFinishAllUnit() && QB::Stage->IsDayTaskComplete(ID::usrId) &&
         QB::Account->GetUserInfo().currentUnit() < param.unit;
}
static void tellTooEarly() { PanelMgr::OpenPopUp("今日课程已完成，明天再来吧！"); }

void ReviewPanel::OnBtnLevelClick(int level) {
  if (!Curriculum::HasGame(param.unit, level)) return PanelMgr::OpenPopUp(Curriculum::promise);
  // Holds copies of unit and level, since it may run later, from the button of a message.
  const Handler<> order = [unit = param.unit, level] { PanelMgr::OpenOrderPanelFromGame(unit, level); };
  const bool isFree = QB::Stage->StageIsFree(ID::usrId, param.unit, level);
  if (QB::Entrance->IsEntrance()) {
    // A play is taken from the host's allowance only if the child could not have played the level
    // anyway, as a member or because it is free.
    const bool counts = !isFree && !userIsMember();
    if (counts && QB::Entrance->CheckTimesUsedUp(playsOf(level))) return order();
    LoadingGame(level);
    if (counts) QB::Entrance->AddPlayTimes(playsOf(level));
  } else if (userIsMember() ? !IsTooEarly() : isFree) {
    LoadingGame(level);
  } else if (userIsMember()) {
    tellTooEarly();
  } else {
    OfferMembership(order);
  }
}

void ReviewPanel::LoadingGame(int level) {
  LoadingGamePanel::Param game = LoadingGamePanel::Param::Create(param.unit, level, param.isFreeLession);
  game.onlyScore = true;
  // The game's settings are copied into the handler, because the download page may call it long
  // after this method has returned.
  const Handler<> load = [game] { UIManager::Instance()->PushPanel(UIPanelType::LoadingGame, false, {game}); };
  if (DataMgr::GetDownLoadState()) load();
  else UIManager::Instance()->PushPanel(UIPanelType::DownloadTips, false, {load});  // a parent agrees first
}

void ReviewPanel::OnClgBtnClick() {
  const bool isFree = QB::Stage->UnitIsFree(ID::usrId, param.unit);
  const auto order = [](int unit) { return [unit] { PanelMgr::OpenOrderPanelFromUnit(unit); }; };
  if (param.isEntrance) {
    // Inside the host's unit the total allowance decides, not that of a single level, and waiting
    // until tomorrow does not apply.
    if (!isFree && !userIsMember() && QB::Entrance->CheckTimesUsedUp())
      return order(QB::Entrance->GetEntranceInfo().unit)();
    return GameMgr::OpentUnitDayTaskColumn(param.unit);
  }
  WebMgr::AddAccessLog(LogPnlName::QB_chuangguan_button);
  // The global switch opens the unit to everyone, before membership or the day is looked at.
  if (GlobalConfig::Instance()->free || (userIsMember() ? !IsTooEarly() : isFree))
    GameMgr::OpentUnitDayTaskColumn(param.unit);
  else if (userIsMember()) tellTooEarly();
  else OfferMembership(order(param.unit));
}

// Who has finished the whole course was a member once.
void ReviewPanel::OfferMembership(Handler<> order) {
  if (!QB::Stage->IsFinishAllUnit()) return order();
  PopWindowPanel::ToDoData message;
  message.text = "小朋友，您的会员已过期，请续订继续完成挑战！";
  message.textAnchor = Text::Left;
  message.btnHandler = [order] {
    // The message is taken away first, so that the order page does not open on top of it.
    UIManager::Instance()->PopPanel(true);
    order();
  };
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {message});
}

void ReviewPanel::OnCloseClick() {
  // Leaving the host's unit also has to end the entrance; popping the panel would not do that.
  if (param.isEntrance) QB::Entrance->ExitEntrancePanel();
  else UIManager::Instance()->PopPanel(true);
}

// ---- what the unit is about ----

void ReviewPanel::OnVoliceBtnClick() {
  if (speaking.running()) StopVoice();
  else speaking = Speak();
}
// Looks every 0.1 seconds whether the clip still plays and then rests the button. If the routine
// is stopped, its last line does not run, so StopVoice resets the button itself.
Routine ReviewPanel::Speak() {
  VoliceBtn->anim().play("pulse", Loop);
  SoundMgr::Instance()->PlayClip(voliceName);
  while (SoundMgr::Instance()->isPlaying(voliceName)) co_await seconds(0.1);
  VoliceBtn->anim().reset();
}
void ReviewPanel::StopVoice() {
  // Without a running introduction nothing is touched.
  if (!speaking.running()) return;
  speaking.stop();
  SoundMgr::Instance()->StopClip(voliceName);
  VoliceBtn->anim().reset();
}

COMPONENT(ReviewPanel)

ANNOUNCE(routes) {
  // Other parts of the app open this page through the hook, without knowing the class. This route
  // passes false for the free lesson.
  PanelMgr::EnterReviewPanel = [](int unit) {
    DataMgr::Instance()->SetReview(unit);
    const bool isEntrance = QB::Entrance->GetEntranceInfo().type == EntranceType::Unit;
    UIManager::Instance()->PushPanel(UIPanelType::Review, false, {ReviewPanel::Param::Create(unit, false, isEntrance)});
  };
}

}  // namespace app
