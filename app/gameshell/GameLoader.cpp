#include "app/gameshell/GameLoader.h"

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GradeTool.h"
#include "app/net/PathUtility.h"
#include "engine/files.h"
#include "engine/http.h"

namespace app {

// Shared with the callbacks, which may come when the routine is no more.
struct Fetching {
  bool ended = false;
  double progress = 0;
  std::shared_ptr<Bundle> bundle;
};
static std::shared_ptr<Fetching> fetch(const std::string& name) {
  auto fetching = std::make_shared<Fetching>();
  GameLoader::load(
      name, [=](double progress) { fetching->progress = progress; },
      [=](std::shared_ptr<Bundle> bundle) { fetching->ended = true, fetching->bundle = std::move(bundle); });
  return fetching;
}

Routine GameLoader::DownloadSounds(Component&, std::vector<std::string> names, Sounds to, Progress progress) {
  int shown = 0;  // the bar climbs by one percent a frame at most, and jumps to its end
  for (size_t i = 0; i < names.size(); ++i) {
    if (Sound::has(names[i])) continue;
    const auto fetching = fetch(names[i]);
    while (!fetching->ended) {
      if (shown < int(100 * i / names.size())) progress(++shown, "正在加载课程音效…");
      co_await nextFrame();
    }
    if (fetching->bundle) to->push_back(fetching->bundle);
    else Log::Warn("the sound " + names[i] + " could not be had; it is left out");
  }
  progress(100, "完成加载课程音效");
}

Routine GameLoader::DonwloadGameCrt(Component& host, int unit, int level, Progress progress, Handler<Game&> complete) {
  const std::string name = "T" + std::to_string(unit) + "L" + std::to_string(level);
  const int grade = GradeTool::ToGradeFromUnitAndLevel(unit, level);
  std::vector<std::string> names = GameSoundPreloadJsonMgr::Instance()->GetGameSoundPreloadNames(grade);
  names.insert(names.begin(), "GamePrimaryName" + name);
  Game game{nullptr, std::make_shared<Sounds::element_type>()};
  co_await DownloadSounds(host, names, game.sounds, progress);

  const auto fetching = fetch("GamePrimary" + name);
  while (!fetching->ended) {
    progress(int(fetching->progress * 100), "正在加载课程图片…");
    co_await nextFrame();
  }
  if (fetching->bundle) game.scene = fetching->bundle->make();
  if (!game.scene) Log::Error("the game " + name + " could not be had: its bundle is missing or has no scene");
  complete(game);
}

// ---- until the room that keeps bundles takes this over ----

static void loadFromServer(const std::string& name, Handler<double> progress, GameLoader::Loaded done) {
  HttpRequest request;
  request.url = PathUtility::assetbundleServer + name + ".ab";
  request.timeout = 0;
  Http::send(
      std::move(request),
      [=](const HttpReply& reply) {
        std::string error = reply.ok() ? "" : reply.error + " status " + std::to_string(reply.status);
        std::shared_ptr<Bundle> bundle = reply.ok() ? Bundle::read(reply.body, error) : nullptr;
        if (!bundle) Log::Warn(name + ": " + error);
        done(bundle);
      },
      progress);
}
static const bool told = (GameLoader::load = loadFromServer, true);

}  // namespace app
