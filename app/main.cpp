// Opens the app. See ./run for the options.
#include <fcntl.h>
#include <malloc.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <string_view>
#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/account/ScriptStart.h"
#include "app/core/AppConfig.h"
#include "app/core/DateTime.h"
#include "app/core/GameRoot.h"
#include "app/core/HostDevice.h"
#include "app/core/Log.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/net/WebProxy.h"
#include "app/trial/Bench.h"
#include "app/trial/Robot.h"
#include "app/ui/QuickStart.h"
#include "engine/claim.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/screen.h"
#include "engine/sound.h"
#include "engine/worker.h"

using namespace app;

static const char usage[] = R"(play: the app
  --game T1L2 [pk N]   opens one game at once
  --panel Review       opens one panel at once
  --entrance TEXT      as a host opens it from outside: Unit@1@3@source@exit2qembo
  --drive FILE         a robot child plays the lines of FILE, without a screen
  --bench [NAME ...]   measures the start, every page and every game; or only start, map, pages, games, Shop, T4L1
  --until-map          ends as soon as the map is drawn: so the bench measures the start
  --service URL        where the local service is (http://127.0.0.1:8137)
  --proxy URL          what the app posts goes through this proxy
  --ios                as on iOS, where start-up waits until the device has a network
  --window WxH         size of the window (what suits the display)
  --full               the whole screen
  --verbose            shows its log, every request and every reply; else the log goes to app.log beside its data
)";

struct Options {
  Robot::Words open;  // "game T1L2 pk 2" or "panel Review"
  Robot::Words measured;
  std::string drive;
  int width = 0, height = 0;  // what suits the display
  bool isBench = false, untilMap = false, full = false;

  bool read(int count, char** words) {
    for (int i = 1; i < count; ++i) {
      const std::string word = words[i];
      const bool more = i + 1 < count;
      if (word == "--bench") isBench = true;
      else if (isBench && word[0] != '-') measured.push_back(word);
      else if (word == "--until-map") untilMap = true;
      else if (word == "--verbose") Log::showTraffic = true;
      else if (word == "--full") full = true;
      else if (word == "--ios") HostDevice::isIOS = true;
      else if (word == "--proxy" && more) WebProxy::address = words[++i];
      else if (word == "--drive" && more) drive = words[++i];
      else if (word == "--entrance" && more) PlatformCallBack::entry = words[++i];
      else if (word == "--service" && more) PathNetJsonMgr::service = words[++i];
      else if (word == "--window" && more && sscanf(words[i + 1], "%dx%d", &width, &height) == 2) ++i;
      else if ((word == "--game" || word == "--panel") && more) {
        open = {word.substr(2)};
        while (i + 1 < count && words[i + 1][0] != '-') open.push_back(words[++i]);
      } else return false;
    }
    WebProxy::proxyState = !WebProxy::address.empty();
    return true;
  }
};

static bool playLines(const std::string& file) {  // beside a service of its own, which forgets everything at the end
  std::ifstream lines(file);
  if (!lines) {
    std::cerr << "cannot read " << file << '\n';
    return false;
  }
  service::Server service;
  Robot robot(service);
  return robot.play(lines, file);
}

// Each line begins with its time, whether the app or a library has written it.
static ssize_t writeTimed(void*, const char* text, size_t size) {
  static bool beginsLine = true;
  std::string timed;
  for (const char letter : std::string_view(text, size)) {
    if (std::exchange(beginsLine, letter == '\n')) timed += DateTime::Now().Text() + ' ';
    timed += letter;
  }
  return ::write(STDERR_FILENO, timed.data(), timed.size()) < 0 ? 0 : ssize_t(size);
}
static void logToFile() {
  const std::string log = Files::dataPath() + "/app.log";
  rename(log.c_str(), (log + ".1").c_str());  // whoever starts again after a fault still has it
  const int file = ::open(log.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
  if (file < 0) return;
  dup2(file, STDERR_FILENO);
  close(file);
  FILE* const timed = fopencookie(nullptr, "w", {.write = writeTimed});
  if (!timed) return;
  setvbuf(timed, nullptr, _IOLBF, BUFSIZ);
  stderr = timed;
}

// What still hangs when the window has closed ends then: it would keep the next start out.
static constexpr unsigned longestClosing = 20;  // seconds

static bool openApp(const Options& options) {
  static const Claim data(Files::dataPath());  // until the last file is written
  if (data.isTakenByAnother()) {
    std::cerr << "the app is already open with the data in " << Files::dataPath() << "; this copy ends\n";
    return false;
  }
  if (!Screen::open("脑力小世界", options.width, options.height, options.full)) {
    fputs("no display to open a window on; --drive plays without one\n", stderr);
    return false;
  }
  if (!Log::showTraffic) logToFile();
  {
    World world(uint64_t(time(nullptr)));
    if (!options.open.empty()) Robot::openInstead(options.open);
    startQuickly(world);
    while (!GameApplication::ended && Screen::frame(world)) {}
    alarm(longestClosing);
  }
  ScriptStart::appHasEnded();
  return true;
}

static bool run(const Options& options) {
  if (options.isBench) return bench(options.measured);
  if (options.untilMap) return startUntilMap();
  return options.drive.empty() ? openApp(options) : playLines(options.drive);
}

int main(int count, char** words) {
  Options options;
  if (!options.read(count, words)) {
    std::cerr << usage;
    return 2;
  }
  if (!Files::exists(PathConfig::builtin)) {
    std::cerr
        << "the app's content, build/content, is neither above the program nor above this folder; ./run makes it\n";
    return 1;
  }
  // What one picture needed while it was decoded serves the next, on whichever thread. The store of pictures gives it
  // back to the system when no more follow.
  mallopt(M_MMAP_THRESHOLD, 1 << 25);
  mallopt(M_TRIM_THRESHOLD, 1 << 28);
  mallopt(M_ARENA_MAX, 1);
  Sound::loadFolder(PathConfig::builtin + "/sound");
  const bool good = run(options);
  Preferences::save();
  Http::shutdown();
  Worker::finish();
  Screen::close();
  const int status = good ? 0 : 1;
  if (Sound::deviceHangs()) std::_Exit(status);
  return status;
}
