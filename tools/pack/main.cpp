// pack: turns scenes into bundles that the app opens. Run from the repository's folder by tools/content.sh.
//   pack [scene files]      without any: all scenes, and all spoken clips of the app itself
//   pack --voices FILES     tells what these scenes say, how it is read and how long it takes
// Pictures and voices are made on all processor cores, each once, and kept in build/cache by their content.
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <functional>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

#include "tools/pack/files.h"
#include "tools/pack/scenes.h"
#include "tools/pack/voices.h"

static const fs::path cache = "build/cache", content = "build/content";
static const std::string commonScene = "assets/kit/common.lua", appVoices = "assets/sound/voices.lua";

static constexpr size_t manyScenes = 10;  // more than these take long enough to say so beforehand

static std::atomic<int> faults{0};

static void onAllCores(size_t jobs, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next{0};
  std::mutex lock;
  std::exception_ptr end;
  std::vector<std::jthread> crew;
  for (unsigned i = 0; i < std::min<size_t>(jobs, std::thread::hardware_concurrency()); ++i)
    crew.emplace_back([&] {
      for (size_t job; (job = next++) < jobs;) try {
          work(job);
        } catch (const CannotWrite&) {
          const std::lock_guard alone(lock);
          end = std::current_exception();
          next = jobs;
        } catch (const std::exception& error) {
          std::fprintf(stderr, "%s\n", error.what());
          ++faults;
        }
    });
  crew.clear();  // waits for all
  if (end) std::rethrow_exception(end);
}

// ---- which file becomes what ----

static bool begins(const std::string& text, const char* with) { return text.rfind(with, 0) == 0; }

static fs::path bundleOf(const std::string& scene) {
  const std::string name = fs::path(scene).stem();
  if (scene == commonScene) return "builtin/common.ab";
  if (begins(scene, "assets/pictures/")) return "img/" + name;  // a folder
  if (begins(scene, "app/games/")) return "ab/" + (std::isdigit(name[1]) ? "GamePrimary" + name : name) + ".ab";
  return (begins(scene, "app/") ? "builtin/UIPanel/" : "builtin/scene/") + name + ".ab";
}

// Scenes of the app bear the name of their class; a file with a small first letter is a part that scenes include.
static bool isPart(const fs::path& file) {
  return begins(file, "app/") && std::islower(static_cast<unsigned char>(file.filename().string()[0]));
}

static bool isOfGames(const std::string& file) { return begins(file, "app/games/"); }

static std::vector<std::string> luaFiles(const fs::path& folder) {
  std::vector<std::string> out;
  if (fs::exists(folder))
    for (auto& entry : fs::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".lua") out.push_back(entry.path());
  std::sort(out.begin(), out.end());
  return out;
}

// ---- what need not be made again: build/content/.packed names each bundle and the sources it was made from ----

using Made = std::map<std::string, std::string>;

static Made readMade() {
  Made made;
  std::istringstream lines(readFile(content / ".packed"));
  for (std::string bundle, sources; lines >> bundle >> sources;) made[bundle] = sources;
  return made;
}

static bool isMade(const Made& made, const std::string& bundle, const std::string& sources) {
  auto found = made.find(bundle);
  return found != made.end() && found->second == sources && (bundle == appVoices || fs::exists(content / bundle));
}

static void writeMade(const Made& made) {
  std::string lines;
  for (auto& [bundle, sources] : made) lines += bundle + " " + sources + "\n";
  writeFile(content / ".packed", lines);
}

static std::string sharedSources() {  // a change in any of these concerns every scene
  std::string all = storeVersion() + Voices::version() + readFile("assets/sound/effects.tsv") +
                    readFile("assets/tables/units.lua") + readFile("assets/tables/levels.lua");
  for (auto& file : luaFiles("assets/kit")) all += readFile(file);
  for (auto& file : luaFiles("app"))
    if (isPart(file) && !isOfGames(file)) all += readFile(file);
  std::set<std::string> tools;  // a folder is read in any order
  for (auto& entry : fs::directory_iterator("tools/pack")) tools.insert(hashOf(readFile(entry.path())));
  for (auto& tool : tools) all += tool;
  return hashOf(all);
}

static std::string gameParts() {  // a change in any of these concerns the games alone
  std::string all;
  for (auto& file : luaFiles("app/games"))
    if (isPart(file)) all += readFile(file);
  return hashOf(all);
}

// ---- making ----

static fs::path pictureFile(const std::string& id) { return cache / "pictures" / (id + ".webp"); }
static fs::path soundFile(const std::string& clip) { return content / "builtin/sound" / (clip + ".ogg"); }

static void makePictures(const std::vector<Scene>& scenes) {
  std::map<std::string, const Drawing*> missing;
  for (const Scene& scene : scenes)
    for (auto& [id, drawing] : scene.pictures)
      if (!fs::exists(pictureFile(id))) missing[id] = &drawing;
  const std::vector<std::pair<std::string, const Drawing*>> jobs(missing.begin(), missing.end());
  onAllCores(jobs.size(), [&](size_t i) { writeFile(pictureFile(jobs[i].first), draw(*jobs[i].second)); });
  if (!jobs.empty()) std::printf("%zu pictures drawn\n", jobs.size());
}

static std::string made(const fs::path& file) {
  std::string bytes = readFile(file);
  if (bytes.empty()) throw std::runtime_error(file.string() + " could not be made");
  return bytes;
}

static void writeScene(const Scene& scene, const Scene& common, const Voices& voices) {
  for (auto& [name, id] : scene.files)
    writeFile(content / bundleOf(scene.file) / (name + ".webp"), made(pictureFile(id)));
  if (!scene.files.empty()) return;
  Entries entries{{"scene.json", scene.json}};
  for (auto& [id, drawing] : scene.pictures)
    if (scene.file == commonScene || !common.pictures.contains(id)) entries.push_back({id, made(pictureFile(id))});
  for (auto& [clip, effect] : scene.sounds) {
    made(soundFile(effect));
    entries.push_back({clip + ".ogg", "=" + effect});  // the app has it already
  }
  std::map<fs::path, std::string> stored;  // the same words under several names are stored once
  for (auto& [clip, file] : voices.filesOf(scene)) {
    const auto [first, isFirst] = stored.emplace(file, clip + ".ogg");
    entries.push_back({clip + ".ogg", isFirst ? made(file) : "@" + first->second});
    if (begins(clip, "GamePrimaryName"))  // the game's title is said while the game itself is still on its way
      writeBundle(content / "ab" / (clip + ".ab"), {{clip + ".ogg", made(file)}});
  }
  const bool isFetched = isOfGames(scene.file);
  writeBundle(content / bundleOf(scene.file), entries, isFetched);
}

// The app's own clips are there from the start; panels also ask the server for them by name.
static void writeAppVoices(const Scene& app, const Voices& voices) {
  for (auto& [clip, file] : voices.filesOf(app)) {
    const std::string sound = made(file);
    writeFile(soundFile(clip), sound);
    writeBundle(content / "ab" / (clip + ".ab"), {{clip + ".ogg", sound}});
  }
}

static std::vector<std::string> allScenes() {
  std::vector<std::string> files = luaFiles("assets/scenes");
  for (auto& file : luaFiles("assets/pictures")) files.push_back(file);
  for (auto& file : luaFiles("app"))
    if (!isPart(file)) files.push_back(file);
  files.push_back(commonScene);
  return files;
}

// A game that was deleted must not be offered any more.
static void removeOld(Made& known, const std::vector<std::string>& all) {
  std::set<std::string> wanted{appVoices};
  for (auto& file : all) wanted.insert(bundleOf(file));
  const size_t removed = std::erase_if(known, [&](auto& entry) {
    if (wanted.contains(entry.first)) return false;
    fs::remove_all(content / entry.first);
    return true;
  });
  if (removed > 0) writeMade(known);
}

static void tellVoices(const std::vector<std::string>& files) {
  std::vector<Scene> scenes;
  for (auto& file : files) scenes.push_back(file == appVoices ? readVoices(file) : runScene(file));
  const Voices voices(scenes);
  for (const Scene& scene : scenes) std::printf("%s\n%s", scene.file.c_str(), voices.describe(scene).c_str());
}

int main(int count, char** arguments) try {
  std::vector<std::string> files(arguments + 1, arguments + count);
  if (!files.empty() && files.front() == "--voices") {
    tellVoices({files.begin() + 1, files.end()});
    return 0;
  }
  Made known = readMade();
  const std::vector<std::string> all = allScenes();
  removeOld(known, all);
  if (files.empty()) files = all;

  const std::string shared = sharedSources(), ofGames = gameParts();
  std::map<std::string, std::string> sources;  // of each scene that has to be packed
  for (auto& file : files) {
    const std::string now = hashOf(shared + (isOfGames(file) ? ofGames : "") + readFile(file));
    if (!isMade(known, bundleOf(file), now)) sources[file] = now;
  }
  const std::string appSources = hashOf(shared + readFile(appVoices));
  const bool speakAgain = !isMade(known, appVoices, appSources);
  if (sources.empty() && !speakAgain) return 0;

  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  if (sources.size() > manyScenes) std::printf("packing %zu scenes\n", sources.size());
  const Scene common = runScene(commonScene);
  const std::vector<std::pair<std::string, std::string>> jobs(sources.begin(), sources.end());
  std::vector<Scene> scenes(jobs.size() + 1);
  onAllCores(jobs.size(), [&](size_t i) { scenes[i] = runScene(jobs[i].first); });
  if (speakAgain) scenes.back() = readVoices(appVoices);
  makePictures(scenes);
  const Voices voices(scenes);

  std::mutex lock;
  onAllCores(jobs.size(), [&](size_t i) {
    if (scenes[i].json.empty()) return;  // its fault has been told
    writeScene(scenes[i], common, voices);
    std::lock_guard guard(lock);
    known[bundleOf(jobs[i].first)] = jobs[i].second;
  });
  if (speakAgain) {
    writeAppVoices(scenes.back(), voices);
    known[appVoices] = appSources;
  }
  writeMade(known);
  std::printf("%zu scenes packed\n", jobs.size() - size_t(faults));
  return faults ? 1 : 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
