#include "app/gameshell/GameLoader.h"

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameRooms.h"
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

Routine GameLoader::DonwloadGameCrt(Component&, int unit, int level, Progress progress, Handler<Game&> complete) {
  const std::string name = "T" + std::to_string(unit) + "L" + std::to_string(level);
  std::vector<std::string> sounds = GameRooms::preloadSounds(GradeTool::ToGradeFromUnitAndLevel(unit, level));
  sounds.insert(sounds.begin(), "GamePrimaryName" + name);

  Game game;
  int shown = 0;  // the bar climbs by one percent a frame at most, and jumps to its end
  for (size_t i = 0; i < sounds.size(); ++i) {
    if (Sound::has(sounds[i])) continue;
    const auto fetching = fetch(sounds[i]);
    while (!fetching->ended) {
      if (shown < int(100 * i / sounds.size())) progress(++shown, "正在加载课程音效…");
      co_await nextFrame();
    }
    if (fetching->bundle) game.sounds.push_back(fetching->bundle);
    else Log::Warn("the sound " + sounds[i] + " could not be had; the game begins without it");
  }
  progress(100, "完成加载课程音效");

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
