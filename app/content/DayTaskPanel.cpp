/*
 * Shows a unit with its scores, games and prizes, and begins it when the start button is pressed.
 * GamePlayMode has to be set before the panel is pushed, since wake() adjusts it. OnEnter takes
 * the Param, caps its unit and calls Show, which OnResume calls again so that new scores appear.
 * StartUnit then checks that the unit can be played and passes the same Param on to the unit's
 * title. OpenToday stands before all this and decides which unit, if any, the child gets.
 */
#include "app/content/DayTaskPanel.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/AbilityRadar.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"
#include "engine/lists.h"

namespace app {

void DayTaskPanel::Open(int unit, bool isFree, bool onlyScore) {
  UIManager::Instance()->PushPanel(UIPanelType::DayTask, false, {Param{unit, isFree, onlyScore}});
}

void DayTaskPanel::OpenToday(bool isDestroyPrevious) {
  // Both ways, member and guest, end here, so the mode is set before the push in either case.
  const auto open = [=](int unit, bool isFree) {
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
    UIManager::Instance()->PushPanel(UIPanelType::DayTask, isDestroyPrevious, {Param::Create(unit, isFree)});
  };
  if (userIsMember()) {
    const int unit = QB::Stage->GetCurrentTaskUnit();
    // StarsTips gets the unit as its argument in place of the task.
    if (QB::Stage->NeedsStars(unit))
      UIManager::Instance()->PushPanel(UIPanelType::StarsTips, isDestroyPrevious, {unit});
    else open(unit, false);
    return;
  }
  const QEMBOAgeGroup ageGroup = QB::Account->GetUserInfo().ageGroup();
  // The free units may all be finished; then no unit is opened, whatever number came along, and
  // the course is offered.
  const Handler<int, bool> openFree = [=](int unit, bool allFinished) {
    if (allFinished) OfferCourse();
    else open(unit, true);
  };
  QB::Stage->GetFreeUnitList(ID::usrId, ageGroup, [=](const std::vector<QEMBOUnitDetail>& units) {
    // An empty list ends the matter if the age group is known. With an unknown one the current
    // free unit is asked for all the same.
    if (units.empty() && ageGroup != QEMBOAgeGroup::UnKnow) PanelMgr::OpenPopUp(StageManager::noFreeUnits);
    else QB::Stage->GetCurrentTaskUnitFree(ID::usrId, ageGroup, openFree);
  });
}

void DayTaskPanel::OfferCourse() {
  FreePlay::AllLearnt();
  PanelMgr::OpenOrderPanel(LogPnlName::order_source_dayTask, "order_DayTask", false, {});
}

void DayTaskPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(startBtn, {this, &DayTaskPanel::StartUnit});
  UIEventManager::AddOnClickHandler(closeBtn, {this, &DayTaskPanel::OnBackHandler});
  // A reference, so the change is made in DataMgr itself. Modes other than Review and Map, such as
  // DayTaskRestart, pass through unchanged.
  GamePlayModeEnum& mode = DataMgr::Instance()->GamePlayMode;
  if (mode == GamePlayModeEnum::Review) mode = GamePlayModeEnum::DayTaskClg;
  else if (mode == GamePlayModeEnum::Map) mode = GamePlayModeEnum::DayTask;
}

void DayTaskPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Without a Param the panel keeps the one it has, which at first is unit 1 of the paid course.
  if (const Param* given = args.get<Param>()) param = *given;
  // Capped before anything reads it, so that the access log, the scores, the pictures and the
  // start agree on one unit: with 42 units open, 99 becomes 42. The lower end is left to the
  // caller.
  param.unit = std::min(param.unit, GradeTool::maxOpenUnit());
  node().alpha = 1;
  DataMgr::Instance()->ShowMapLoding(true);
  WebMgr::AddAccessLog("QB_taskUnit" + std::to_string(param.unit) + "_column");
  Show();
}
void DayTaskPanel::OnResume() {
  BasePanel::OnResume();
  Show();
}
void DayTaskPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
}
void DayTaskPanel::OnBackHandler() { UIManager::Instance()->PopPanel(true); }

// Runs on entering and on each return, so it must rebuild the whole view from the stored scores
// and not rely on what was shown before.
void DayTaskPanel::Show() {
  DataMgr::Instance()->NpcType = NpcTypeEnum::UnitStartNpc;
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->PlayBGM("BGMMain");
  ShowScores();
  ShowUnit();
  Input::focus = startBtn;
}

void DayTaskPanel::ShowScores() {
  const StageManager& stage = *QB::Stage;
  const QEMBOUnitScoreInfo unit = param.isFree ? stage.GetFreeUnitScore(param.unit) : stage.GetUnitScore(param.unit);
  // Less than 1 of total time means that the unit has no result yet, and the question mark shows.
  questionImg->setActive(unit.totalTime < 1);
  showAbilities(*scores, unit);
}

// An index past the end leaves the picture as it is. Callers pass a number that counts from 1,
// less 1, as size_t: 0 wraps to the largest value and is refused too.
static void setPicture(Node& in, const std::vector<std::string>& pictures, size_t index) {
  if (index < pictures.size()) imageOf(in.child("picture")) = pictures[index];
}
// A long name takes two lines, and no word of it breaks.
static std::string inLines(std::string name) {
  // Sizes are in bytes, and a Chinese character has three in UTF-8: up to six characters stay on
  // one line, and a longer name breaks after the fourth unless a better place is found.
  constexpr size_t character = 3, fitting = 6 * character, middle = 4 * character;
  if (name.size() <= fitting) return name;
  size_t end = middle;
  // In a name of seven characters with "的" as the second, at is 3 and the break moves from byte 12
  // to 6, right after it. Found at byte 12 or later, or not at all, the character changes nothing.
  // "里" is tried last and wins over "的".
  for (const char* ending : {"的", "里"})
    if (const size_t at = name.find(ending); at < middle) end = at + character;
  return name.insert(end, "\n");
}
// Whatever the start leads to anew bears no tick: what a member has played one by one still lies on its road.
static bool isDone(const QEMBOStageDetail& level, bool isFree) {
  const QEMBOStageScoreInfo* best = isFree ? QB::Stage->GetFreeStageScore(level.unit(), level.stage)
                                           : QB::Stage->GetSystemStageScore(level.unit(), level.stage);
  // A member at grade 1 who has played grade 2 alone gets no tick on it, as the road still leads
  // there. For free units and guests the score alone decides.
  const bool liesAhead = !isFree && userIsMember() && level.grade > QB::Account->GetUserInfo().grade;
  return best && best->score > 0 && !liesAhead;
}
// Its games may all have been played one by one: that wins none.
static bool isWon(const std::string& prize) {
  const Info& player = DataMgr::Instance()->Player;
  const int id = std::atoi(prize.c_str());
  // The id does not say whether it is a medal or a gift, so both lists are searched.
  return isAmong(player.medalList, id) || isAmong(player.giftList, id);
}
void DayTaskPanel::ShowUnit() {
  const QEMBOUnitDetail unit = GetUnitDetail(param.unit);
  introduceTitleTxt->text = (param.isFree ? "免费单元  " : "第" + std::to_string(param.unit) + "单元  ") + unit.title;
  dayTaskIntroduceTxt->text = unit.introduce;
  for (const QEMBOStageDetail& level : unit.stages) {
    // The children are named by stage, "game1" and on, so the layout must have one for each stage
    // of a unit.
    Node& game = games->child("game" + std::to_string(level.stage));
    setText(game.child("name"), inLines(level.name));
    game.alpha = Curriculum::HasGame(param.unit, level.stage) ? 1 : 0.55f;
    // The pictures run through the whole course, hence the index by grade and not by stage.
    setPicture(game, gamePictures, size_t(level.grade) - 1);
    game.child("done").setActive(isDone(level, param.isFree));
  }
  setPicture(*gift, giftPictures, size_t(param.unit) - 1);
  const std::vector<int> levels = Curriculum::Levels(param.unit);  // the last one's figure stands on the medal
  // back() must not be called on an empty list; a unit without levels keeps the medal's picture.
  if (!levels.empty())
    setPicture(*medal, gamePictures, size_t(GradeTool::ToGradeFromUnitAndLevel(param.unit, levels.back())) - 1);
  prizesText->text = std::ranges::all_of(unit.prizeList, isWon) ? "已经得到" : "学完就能得到";
  const Ref<Node> places[] = {medal, gift};
  for (size_t i = 0; i < std::size(places); ++i) {
    // The first prize belongs to the medal and the second to the gift. A place without a prize is
    // hidden, and its name is left alone.
    places[i]->setActive(i < unit.prizeList.size());
    if (!places[i]->active()) continue;
    setText(places[i]->child("name"), PrizeJsonMgr::Instance()->GetNameById(std::atoi(unit.prizeList[i].c_str())));
  }
}

void DayTaskPanel::StartUnit() {
  const bool isEntrance = QB::Entrance->IsEntrance();
  // An entrance from outside may lead to a unit that is not open yet, but even then the unit needs
  // levels to play.
  const bool isOffered = QB::Stage->UnitIsOpen(param.unit) || isEntrance;
  if (!isOffered || Curriculum::Levels(param.unit).empty()) return PanelMgr::OpenPopUp(Curriculum::promise);
  // Counted once the unit is known to be playable, and before the download is asked about.
  if (isEntrance) QB::Entrance->AddPlayTimes();
  // Holds a copy of param and not the panel, because DownloadTips may call it after this panel has
  // changed or closed.
  const Handler<> start = [param = param] { PanelMgr::OpenUnitTitle(param.unit, param.isFree, param.onlyScore); };
  if (DataMgr::GetDownLoadState()) start();
  else UIManager::Instance()->PushPanel(UIPanelType::DownloadTips, false, {start});  // a parent agrees first
}

COMPONENT(DayTaskPanel)

ANNOUNCE(routes) {
  PanelMgr::EnterDayTaskPanel = [](int taskUnit, bool isFree) {
    // Has to come before Open, whose panel reads the mode as it wakes.
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
    DayTaskPanel::Open(taskUnit, isFree);
  };
}

}  // namespace app
