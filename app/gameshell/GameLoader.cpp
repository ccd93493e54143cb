/*
 * Gets a game's scene in two chained downloads: the sounds come first, and their report of 100
 * percent starts the download of the bundle, whose scene goes to `complete`. Both stages report
 * through the caller's one progress handler, each with its own text. The name made from unit and
 * level ties title, bundle and the logged replay lines together.
 */
#include "app/gameshell/GameLoader.h"

#include "app/core/Log.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/res/SoundComponent.h"
#include "engine/random.h"

namespace app {

// The robot's lines that play this very game again, for whoever is told of an odd round.
static void traceBeginning(const std::string& name) {
  const std::string battle =
      GameBasePanel::IsPk() ? " pk " + std::to_string(PkQuestionMgr::Instance()->GetPkGameIndex()) : "";
  Log::Info("a game begins:\nset seed " + std::to_string(Random::begin()) + "\ngame " + name + battle);
}

void GameLoader::DownloadClipGame(Component& host, int unit, int level, Progress progress, Handler<Node*> complete) {
  const std::string name = GradeTool::ToGameName(unit, level);
  const Handler<std::shared_ptr<Bundle>> arrived = [=](std::shared_ptr<Bundle> bundle) {
    // No bundle and a bundle without a scene end alike, as null; `complete` is still called, so
    // the caller hears of the failure.
    Node* scene = bundle ? bundle->make() : nullptr;
    if (!scene) Log::Error("the game " + name + " could not be had: its bundle is missing or has no scene");
    else traceBeginning(name);
    complete(scene);
  };
  ResourcesMgr::Instance()->Download("GamePrimary" + name, host, arrived, progress);
}

void GameLoader::DonwloadGame(Component& host, int unit, int level, Progress progress, Handler<Node*> complete) {
  const int grade = GradeTool::ToGradeFromUnitAndLevel(unit, level);
  std::vector<std::string> sounds = GameSoundPreloadJsonMgr::Instance()->GetGameSoundPreloadNames(grade);
  // The title goes before the level's own sounds.
  sounds.insert(sounds.begin(), "GamePrimaryName" + GradeTool::ToGameName(unit, level));
  // The callbacks outlive this call, and [=] would copy the component behind the reference `host`,
  // so they hold a Ref to it.
  const Ref<Component> owner = host;
  const Progress showPictures = [=](int percent, const std::string&) { progress(percent, "正在加载课程图片…"); };
  Log::Debug("开始下载声音");
  SoundComponent::Instance()->DownloadSounds(sounds, host, [=](int percent) {
    progress(percent, percent < 100 ? "正在加载课程音效…" : "完成加载课程音效");
    // Counts on one report of 100: each would start the game's download.
    if (percent < 100) return;
    Log::Debug("完成下载所有声音");
    Log::Debug("开始下载游戏:GamePrimary" + GradeTool::ToGameName(unit, level));
    DownloadClipGame(*owner, unit, level, showPictures, complete);
  });
}

}  // namespace app
