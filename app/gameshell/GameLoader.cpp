#include "app/gameshell/GameLoader.h"

#include "app/core/Log.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GradeTool.h"
#include "app/res/SoundComponent.h"

namespace app {

void GameLoader::DonwloadGame(Component& host, int unit, int level, Progress progress, Handler<Node*> complete) {
  const std::string name = "T" + std::to_string(unit) + "L" + std::to_string(level);
  const int grade = GradeTool::ToGradeFromUnitAndLevel(unit, level);
  std::vector<std::string> sounds = GameSoundPreloadJsonMgr::Instance()->GetGameSoundPreloadNames(grade);
  sounds.insert(sounds.begin(), "GamePrimaryName" + name);

  const Ref<Component> owner = host;
  const Handler<std::shared_ptr<Bundle>> arrived = [=](std::shared_ptr<Bundle> bundle) {
    Node* scene = bundle ? bundle->make() : nullptr;
    if (!scene) Log::Error("the game " + name + " could not be had: its bundle is missing or has no scene");
    complete(scene);
  };
  SoundComponent::Instance()->DownloadSounds(sounds, host, [=](int percent) {
    progress(percent, percent < 100 ? "正在加载课程音效…" : "完成加载课程音效");
    if (percent < 100) return;
    const auto bundleProgress = [=](int percent, const std::string&) { progress(percent, "正在加载课程图片…"); };
    ResourcesMgr::Instance()->Download("GamePrimary" + name, *owner, arrived, bundleProgress);
  });
}

}  // namespace app
