/*
 * Turns wishes to play into panels. open() serves single games: it asks the curriculum, stores the
 * play mode in DataMgr and pushes the loading panel. The ways into a unit store mode and challenge
 * unit themselves and then open the day-task panel. The mode is shared state that the pushed panel
 * is not given, so it has to be set before the push. The last block hands some of these ways to
 * PanelMgr as handlers.
 */
#include "app/gameshell/GameMgr.h"

#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/core/Announce.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// A game that the curriculum lacks ends in the promise pop-up before anything is stored, so the
// play mode stays as it was.
static void open(GamePlayModeEnum mode, int unit, int level, bool isFree, bool onlyScore) {
  if (!Curriculum::HasGame(unit, level)) return PanelMgr::OpenPopUp(Curriculum::promise);
  DataMgr::Instance()->GamePlayMode = mode;
  LoadingGamePanel::Param game = LoadingGamePanel::Param::Create(unit, level, isFree);
  game.onlyScore = onlyScore;
  UIManager::Instance()->PushPanel(UIPanelType::LoadingGame, false, {game});
}

void GameMgr::PushMapPanel() {
  Log::Debug("用户账号---：" + ID::usrId);
  UIManager::Instance()->PushPanelAsync(UIPanelType::MapPrimary, true);
}
void GameMgr::PushPkHome(const Args& home, bool isDestroy) {
  UIManager::Instance()->PushPanel(UIPanelType::PKHome, isDestroy, home);
}
void GameMgr::OpenGame(int unit, int level, bool isFree) {
  // A negative unit or level is dropped without a message.
  if (unit >= 0 && level >= 0) open(GamePlayModeEnum::Review, unit, level, isFree, true);
}
void GameMgr::OpenGame(int gameIndex, bool isFree) {
  // Both ends of the range are valid. The check comes before the conversion, so GradeTool gets no
  // index outside it from here.
  if (gameIndex < 0 || gameIndex > GradeDataMgr::GRADE_MAX) return;
  open(GamePlayModeEnum::Review, GradeTool::ToUnitByGrade(gameIndex), GradeTool::ToLevelByGrade(gameIndex), isFree,
       false);
}
void GameMgr::OpentUnitDayTaskColumn(int unit) {
  if (unit < 0) return;
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTaskClg;
  GradeDataMgr::Instance()->SetClgUnit(DataMgr::Instance()->reviewUnit);
  DayTaskPanel::Open(unit, false, true);
}

void GameContentCotroller::OpenGame(int unit, int level, bool onlyScore) {
  Log::Debug("GameContentCotrollerDEBUG-OpenGame:" + std::to_string(unit) + "-" + std::to_string(level));
  // Kept as a closure with copies of its values, because the tips panel may run it long after this
  // call. The mode is set only inside it: if the child turns back at the tips, the old mode still
  // holds.
  const Handler<> start = [=] { open(GamePlayModeEnum::Home, unit, level, false, onlyScore); };
  if (DataMgr::GetDownLoadState()) start();
  else UIManager::Instance()->PushPanelAsync(UIPanelType::DownloadTips, false, {start});  // a parent agrees first
}
// Unlike a single game, a unit opens with the mode Null; challenge unit and mode are both in place
// before the panel opens.
void GameContentCotroller::OpenUnit(int unit, bool onlyScore) {
  Log::Debug("GameContentCotrollerDEBUG-OpenUnit:" + std::to_string(unit));
  GradeDataMgr::Instance()->SetClgUnit(unit);
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Null;
  DayTaskPanel::Open(unit, false, onlyScore);
}
void GameContentCotroller::OpenPK(const Args& home) {
  DataMgr::isPkHome = true;
  GameMgr::PushPkHome(home, false);
}

ANNOUNCE(routes) {
  PanelMgr::OpenUnitTitle = [](int unit, bool isFree, bool onlyScore) {
    UIManager::Instance()->PushPanelAsync(UIPanelType::UnitTitle, true,
                                          {UnitTitlePanel::Param{unit, isFree, onlyScore}});
  };
  PanelMgr::OpenMapGame = [](int unit, int level) { open(GamePlayModeEnum::Home, unit, level, false, true); };
  // The text argument is taken but not used. A missing game is answered first, then a free game or
  // a member goes on to play, and anyone else gets the order panel.
  PanelMgr::OpenGameFromHome = [](int unit, int level, bool isFree, std::string) {
    if (!Curriculum::HasGame(unit, level)) return PanelMgr::OpenPopUp(Curriculum::promise);  // nothing to pay for
    if (isFree || userIsMember()) PanelMgr::InnerOpenGame(unit, level);
    else PanelMgr::OpenOrderPanelFromGame(unit, level);
  };
}

}  // namespace app
