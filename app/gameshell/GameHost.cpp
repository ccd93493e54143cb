/*
 * Loads a game's scene, puts it on stage and takes it away again, with progress or a message shown
 * meanwhile. Load starts with Unload, which raises the counter loads; the callbacks keep the
 * number they were started with and do nothing once it has moved on. CreateGame then hands over
 * the game or ends in Fail, which offers the retry button.
 */
#include "app/gameshell/GameHost.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/FreePlay.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameLoader.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/sound.h"

namespace app {

static constexpr int firstStandAloneUnit = 601;  // these carry all their sounds themselves

bool GameHost::Exists(int unit, int level) {
  // A game exists if a component type of its name is known, whether or not its scene has been
  // downloaded.
  return findComponentType("GamePrimary" + GradeTool::ToGameName(unit, level));
}

void GameHost::wake() {
  // unit and level are read at the press, so it repeats the latest Load.
  UIEventManager::AddOnClickHandler(retryBtn, [this] { Load(unit, level); });
}

// ---- loading ----

void GameHost::Load(int gameUnit, int gameLevel) {
  Unload();
  unit = gameUnit;
  level = gameLevel;
  isLoading = true;
  ShowProgress(0, "");
  const GameLoader::Progress progress = [this, load = loads](int percent, const std::string& text) {
    if (load == loads) ShowProgress(percent, text);
  };
  const Handler<Node*> arrived = [this, load = loads](Node* scene) {
    // Owned at once, so a scene that comes too late or during a pause is freed on return.
    std::unique_ptr<Node> owned(scene);
    if (load != loads) return;
    // A scene that arrives in a pause is not kept; SetPause starts the load again afterwards.
    if (isPaused) arrivedInPause = true;
    else CreateGame(owned.release());
  };
  if (unit >= firstStandAloneUnit) GameLoader::DownloadClipGame(*this, unit, level, progress, arrived);
  else GameLoader::DonwloadGame(*this, unit, level, progress, arrived);
}

void GameHost::Prefetch(int gameUnit, int gameLevel) {
  const int grade = GradeTool::ToGradeFromUnitAndLevel(gameUnit, gameLevel);
  std::vector<std::string> names = GameSoundPreloadJsonMgr::Instance()->GetGameSoundPreloadNames(grade);
  names.push_back("GamePrimaryName" + GradeTool::ToGameName(gameUnit, gameLevel));
  names.push_back("GamePrimary" + GradeTool::ToGameName(gameUnit, gameLevel));
  for (const std::string& name : names)
    if (!name.empty() && !Sound::has(name) && prefetched.insert(name).second)
      ResourcesMgr::Instance()->Download(name, *this, {});
}

void GameHost::CreateGame(Node* scene) {
  isLoading = false;
  if (scene) game_ = gameView->add(scene).has<GameBasePanel>();
  // Reached with a missing scene as well as with one that has no GameBasePanel; the latter is
  // already on stage and has to go.
  if (!game_) {
    if (scene) scene->destroy();
    return Fail();
  }
  loadingView->setActive(false);
  WireBackButton();
  made(*game_);
  FreePlay::Begun(GradeTool::ToGameName(unit, level));
}

void GameHost::WireBackButton() {
  const Ref<Node> back = game_->node().find("backBtn");
  if (!back) return;
  back->setActive(bool(closeRequest));
  UIEventManager::AddOnClickHandler(back, closeRequest);
  // The remote has a key for it: an impatient OK before a question must not ask whether to leave.
  if (const Ref<Button> button = back->has<Button>()) button->setSelectable(false);
}

void GameHost::Fail() {
  ShowMessage("游戏还没有准备好，再试一次吧！");
  SoundMgr::Instance()->Tell("游戏还没有准备好，再试一次吧！");
  retryBtn->setActive(true);
  UIEventManager::SetAsDefault(retryBtn);
  failed();
}

// ---- what the child sees meanwhile ----

void GameHost::ShowProgress(int percent, const std::string& text) {
  percent = std::min(percent, 100);
  node("progress").setActive(true);
  progressImg->filled = float(percent) / 100;
  progressTxt->text = std::to_string(percent) + "%";
  progressInfoTxt->text = text.empty() ? "正在加载课程资源…" : text;
  node("message").setActive(false);
}

void GameHost::ShowMessage(const std::string& text) {
  node("progress").setActive(false);
  node("message").setActive(!text.empty());
  setText(node("message/Text"), text);
}

// ---- pausing and leaving ----

void GameHost::Unload(const std::string& message) {
  ++loads;
  isLoading = arrivedInPause = false;
  // game_ is emptied before the node goes, so code that runs during the destruction finds no game
  // here.
  if (const Ref<GameBasePanel> old = std::exchange(game_, {})) old->node().destroy();
  loadingView->setActive(true);
  retryBtn->setActive(false);
  ShowMessage(message);
}

void GameHost::SetPause(bool isPause) {
  isPaused = isPause;
  if (game_ && !game_->ended()) game_->SetPause(isPause);
  if (!isPause && arrivedInPause) Load(unit, level);
}

COMPONENT(GameHost)

}  // namespace app
