#include "app/gameshell/WinPanel.h"

#include <algorithm>
#include <utility>

#include "app/account/AccountManager.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameRooms.h"
#include "app/gameshell/LessonPrizes.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/ui/Stars.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/anim.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

static constexpr double longestWait = 2, untilButton = 1, levelLasts = 10, unitLasts = 17;  // seconds

static const char* gradeOf(int score) {
  static const char* const grades[] = {"D", "C", "B", "A", "S"};
  return grades[ScoreTool::ToScoreLevelByScore(score) - 1];
}
// What both results say of a score: praise, a grade from S to D, and stars. Praise and stars are spoken, too.
static void showScore(Component& panel, int score, Ref<Node> ribbon, Ref<Node> grade, Ref<Node> stars) {
  static const char* const praises[] = {"加油哦！", "加油哦！", "你真棒！", "你真棒！", "太厉害了！"};
  static const char* const gains[] = {"下次会更好！", "得到一颗星星！", "得到两颗星星！", "得到三颗星星！"};
  constexpr double fanfare = 0.9;
  const std::string praise = praises[ScoreTool::ToScoreLevelByScore(score) - 1];
  const int count = ScoreTool::GetUnitStars(score);
  setText(ribbon->child("Text"), praise);
  setText(grade->child("Text"), gradeOf(score));
  showStars(*stars, count);
  panel.node("confetti").setActive(count > 0);
  panel.after(fanfare, [clip = praise + gains[count]] { SoundMgr::Instance()->PlayClip(clip); });
}
// A child who still taps from the game does not skip the result.
static void showLater(Component& panel, Ref<Node> button) {
  button->setActive(false);
  panel.after(untilButton, [=] {
    button->setActive(true);
    UIEventManager::SetAsDefault(button);
  });
}
static std::string abilityText(int unit, int level) {
  return GameScoreTypeJsonMgr::Instance()->GetContentByUnitLvl(unit, level);
}
static void stopFanfare() {
  for (const char* clip : {"EffectFinishLevel", "EffectFinishUnit"}) SoundMgr::Instance()->StopClip(clip);
}

void WinPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(btn_confirm, {this, &WinPanel::GoOn});
  ShowNothing();
}
void WinPanel::ShowNothing() {
  for (Ref<Node> part : {board, unitBoard, win_board, btn_confirm}) part->setActive(false);
}
void WinPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  Time::scale = 1;
  SoundMgr::Instance()->StopAllClip();
  stage = Waiting;
  ShowNothing();

  const Handler<> show = {this, &WinPanel::ShowLevel};
  Outbox::Instance()->Flush(show);  // as a rule the service has heard of the game by then
  after(longestWait, show);
}

// ---- the level ----

void WinPanel::ShowLevel() {
  if (stage != Waiting) return;
  board->setActive(true);
  win_board->setActive(true);
  showScore(*this, param.score, win_board, grade, levelStars);
  setText(*lvlScType, abilityText(param.unit, param.level));
  setText(*coinLvPrize, param.score);
  setText(*coinPrize, "+" + std::to_string(LessonPrizes::Coins(param.score)));
  SoundMgr::Instance()->PlayClip("EffectFinishLevel");
  Enter(LevelResult, levelLasts);
}
void WinPanel::Enter(Stage next, double atMost) {
  stage = next;
  pressed = false;
  showLater(*this, btn_confirm);
  after(atMost, [=, this] {
    if (stage == next && inThisPanel) GoOn();
  });
}

// By the button, the back key or by itself; once in each stage.
void WinPanel::GoOn() {
  if (stage != LevelResult && stage != UnitResult) return;
  if (std::exchange(pressed, true)) return;
  telling.stop();
  const int prize =
      stage == UnitResult ? LessonPrizes::OfUnit(param.unit) : LessonPrizes::OfLevel(param.unit, param.level);
  if (prize < 0 || !GameRooms::showPrize) return AfterPrize();
  showsPrize = true;
  GameRooms::showPrize(prize);
}
void WinPanel::OnResume() {
  BasePanel::OnResume();
  if (std::exchange(showsPrize, false)) AfterPrize();
}
void WinPanel::AfterPrize() {
  if (stage == LevelResult) LevelEnd();
  else Talk(param.level, true);
}

void WinPanel::LevelEnd() {
  if (LessonPrizes::IsReplay()) {
    stage = Over;
    UIManager& ui = *UIManager::Instance();
    ui.PopGame();
    ui.PopPanel(true);  // this one
    ui.PopPanel(true);  // the game's host: back to where it was opened
  } else if (Curriculum::IsLast(param.unit, param.level)) {
    ShowUnit();
  } else {
    Talk(Curriculum::LevelAfter(param.unit, param.level), false);
  }
}
void WinPanel::Talk(int level, bool isUnitEnd) {
  stage = Over;
  UIManager::Instance()->PopGame();
  NpcTalkPanel::Param talk = NpcTalkPanel::Param::Create(
      param.unit, level, isUnitEnd ? NpcTypeEnum::UnitEndNpc : NpcTypeEnum::GameStartNpc, param.isFree);
  talk.onlyScore = param.onlyScore;
  UIManager::Instance()->PushPanel(UIPanelType::NpcTalk, true, {talk});
}

// ---- the unit ----

// The order in which the abilities are told.
static const ScoreTypeEnum scType[] = {ScoreTypeEnum::Observe, ScoreTypeEnum::Judge, ScoreTypeEnum::Memory,
                                       ScoreTypeEnum::Math, ScoreTypeEnum::Logic};

static bool trains(int unit, const std::string& ability) {
  return std::ranges::any_of(Curriculum::Levels(unit), [&](int level) {
    return nameOf(GameScoreTypeJsonMgr::Instance()->GetScoreType(unit, level)) == ability;
  });
}
// Side by side in the middle: those that the unit trains.
static void lineUp(Node& abilities, int unit) {
  const float step = (abilities.size.x - abilities.children().front()->size.x) / float(std::size(scType) - 1);
  float x = -step * float(std::ssize(Curriculum::Levels(unit)) - 1) / 2;
  for (Node* ability : abilities.children()) {
    ability->setActive(trains(unit, ability->name()));
    ability->child("result").setActive(false);
    if (ability->active()) ability->position.x = std::exchange(x, x + step);
  }
}

void WinPanel::ShowUnit() {
  if (stage != LevelResult) return;
  board->setActive(false);
  unitBoard->setActive(true);
  SoundMgr::Instance()->PlayClip("EffectFinishUnit");
  setText(win_board->child("Text"), "单元完成！");
  setText(*unitTxt, param.isFree ? "免费单元" : "第" + std::to_string(param.unit) + "单元");
  const int count = QB::Stage->GetUnitLatestScore(param.unit).star();
  for (int i = 1; i <= 3; ++i) {
    Node& star = unitStars->child("star" + std::to_string(i) + "/star");
    star.setActive(i <= count);
    star.scale = {0, 0, 1};
    tween(star, 0.4).delay(0.4 * i).scaleTo(1).ease(Ease::OutBack);
  }
  lineUp(*abilities, param.unit);
  Enter(UnitResult, unitLasts);
  const Ref<WinPanel> self = this;
  const Handler<const QEMBOUnitScoreInfo&> show = [self](const QEMBOUnitScoreInfo& scores) {
    if (!self) return;
    const bool isEmpty = scores.abilityScore.empty();  // no network: what this device knows serves
    self->telling = self->ShowAbilities(isEmpty ? QB::Stage->GetUnitLatestScore(self->param.unit) : scores);
  };
  if (param.isFree) show(QB::Stage->GetFreeUnitScore(param.unit));
  else QB::Stage->GetUnitLatestScore(ID::usrId, param.unit, show);
}
Routine WinPanel::ShowAbilities(QEMBOUnitScoreInfo scores) {
  co_await seconds(1);
  for (const ScoreTypeEnum type : scType) {
    Node& ability = abilities->child(nameOf(type));
    if (!ability.active()) continue;
    int points = 0;
    for (const auto& [of, value] : scores.abilityScore)
      if (of == type) points = value;
    ability.child("result").setActive(true);
    showStars(ability.child("Stars"), ScoreTool::GetUnitStars(points));
    setText(ability.child("points"), points);
    setText(ability.child("level"), gradeOf(points));
    setText(*scoreTypeTxt, "* " + GameScoreTypeJsonMgr::Instance()->GetContentByUnitType(param.unit, type) + " *");
    ability.anim().play("pop");
    SoundMgr::Instance()->PlayClip("GameType" + nameOf(type));
    SoundMgr::Instance()->PlayClip("EffectWinScoreType");
    co_await seconds(0.5);
    SoundMgr::Instance()->PlayClip("EffectWinScoeLvl");
    co_await seconds(2.5);
  }
}

void WinPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  stage = Over;
  stopFanfare();
}

COMPONENT(WinPanel)

// ---- a single game ----

void WinSingleGamePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(btn_confirm, {this, &WinSingleGamePanel::Confirm});
}
void WinSingleGamePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  Time::scale = 1;
  const Param* given = args.get<Param>();
  const Param param = given ? *given : Param();
  showScore(*this, param.score, win_board, grade, levelStars);
  setText(*Score, param.score);
  setText(*GameType, abilityText(param.unit, param.level));
  showLater(*this, btn_confirm);
}
void WinSingleGamePanel::Confirm() {
  UIManager::Instance()->PopPanel(true);
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
}
void WinSingleGamePanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  stopFanfare();
}

COMPONENT(WinSingleGamePanel)

}  // namespace app
