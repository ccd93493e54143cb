// Runs the local service alone, until it is told to end.
#include <malloc.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/files.h"
#include "engine/value.h"
#include "service/Server.h"

static const char usage[] = R"(serve: the app's local service
  --port N        port to listen on (8137; 0: any free one)
  --data DIR      folder for scores, coins and settings (beside the app's own data)
  --content DIR   folder of bundles and pictures (build/content)
  --columns DIR   folder of content columns (assets/columns)
  --listen ADDR   address to listen on (127.0.0.1: nobody but this machine)
)";

static int portOf(const std::string& text) {  // throws what is none
  uint16_t port = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
  if (error != std::errc() || end != text.data() + text.size())
    throw std::runtime_error("--port wants a number from 0 to 65535, not " + text);
  return port;
}

static std::string dayBuilt(const std::string& content) {
  std::string text;
  eng::Files::read(content + "/builtin/Data/config_platform.json", text);
  eng::Value record;
  parseJson(text, record);
  const std::string time = record["buildTime"].text();
  return time.empty() ? "an unknown day" : time.substr(0, time.find('+'));
}

static int serve(int count, char** arguments) {
  app::service::Settings settings;
  settings.port = 8137;
  settings.data = eng::Files::dataPath() + "/service";
  for (int i = 1; i < count; i += 2) {
    const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
    if (name == "--port" && !value.empty()) settings.port = portOf(value);
    else if (name == "--data" && !value.empty()) settings.data = value;
    else if (name == "--content" && !value.empty()) settings.content = value;
    else if (name == "--columns" && !value.empty()) settings.columns = value;
    else if (name == "--listen" && !value.empty()) settings.address = value;
    else {
      fputs(usage, name == "--help" ? stdout : stderr);
      return name == "--help" ? 0 : 2;
    }
  }

  mallopt(M_ARENA_MAX, 1);  // or each of its threads would keep the room of the largest file that it ever sent

  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts, so that sigwait gets them
  if (!eng::Files::exists(settings.columns)) throw std::runtime_error("there is no folder " + settings.columns);
  if (!eng::Files::exists(settings.content)) throw std::runtime_error("there is no folder " + settings.content);
  app::service::Server server(settings);
  server.start();
  printf("listening on %s\n", server.url().c_str());
  printf("version of %s, all data in %s\n", dayBuilt(settings.content).c_str(),
         std::filesystem::absolute(settings.data).c_str());
  fflush(stdout);
  int signal;
  sigwait(&ends, &signal);
  return 0;
}

int main(int count, char** arguments) {
  try {
    return serve(count, arguments);
  } catch (const std::exception& error) {
    fprintf(stderr, "serve: %s\n", error.what());
    return 1;
  }
}
