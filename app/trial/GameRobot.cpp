// How the robot child opens a game and reads its score: "game T1L2", "game T1L2 pk 2".
#include "app/core/Announce.h"
#include "app/trial/Robot.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/ui/UIManager.h"

namespace app {

static void openGame(const Robot::Words& words, std::string& why) {
  int unit = 0, level = 0;
  if (words.size() < 2 || std::sscanf(words[1].c_str(), "T%dL%d", &unit, &level) != 2)
    return void(why = "a game is named by unit and level, such as T1L2");
  const bool isPk = words.size() > 3 && words[2] == "pk";
  DataMgr::Instance()->GamePlayMode = isPk ? GamePlayModeEnum::Pk : GamePlayModeEnum::Home;
  PkQuestionMgr::Instance()->Ask(isPk ? std::atoi(words[3].c_str()) : 1);
  UIManager::Instance()->PushPanel(UIPanelType::LoadingGame, false,
                                   {LoadingGamePanel::Param::Create(unit, level, false)});
}
static Ref<GameBasePanel> game() {
  const Ref<BasePanel> host = UIManager::Instance()->GetPanel(UIPanelType::LoadingGame);
  return host ? static_cast<LoadingGamePanel&>(*host).GetGameBasePanel() : Ref<GameBasePanel>();
}
static void tellScore(std::string& score) {
  if (const Ref<GameBasePanel> now = game())
    score = "right " + std::to_string(now->currectCount) + ", wrong " + std::to_string(now->errorCount) + ", seconds " +
            std::to_string(int(now->timerCount)) + (now->isOverGame ? ", over with " + std::to_string(now->score) : "");
  else score = "no game is open";
}
ANNOUNCE(hooks) {
  Robot::openGame = openGame;
  Robot::tellScore = tellScore;
}

}  // namespace app
