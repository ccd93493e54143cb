#include "tools/pack/voices.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <memory>
#include <set>
#include <sstream>
#include <stdexcept>

using Lines = std::vector<std::string>;

static const fs::path recordings = "assets/sound/recordings";

// ---- other programs ----

using TemporaryFile = std::unique_ptr<FILE, int (*)(FILE*)>;

static TemporaryFile temporaryFile(const Lines& lines) {
  TemporaryFile file(std::tmpfile(), std::fclose);
  if (!file) throw std::runtime_error("cannot make a temporary file: is the disk full?");
  for (const std::string& line : lines) std::fprintf(file.get(), "%s\n", line.c_str());
  std::rewind(file.get());
  return file;
}

static Lines linesOf(FILE* file) {
  std::rewind(file);
  std::string text;
  for (int byte; (byte = std::fgetc(file)) != EOF;) text += char(byte);
  std::istringstream stream(text);
  Lines lines;
  for (std::string line; std::getline(stream, line);) lines.push_back(line);
  return lines;
}

// What the program writes when it reads `input`. The words go straight to it, past any shell.
static Lines run(Lines words, const Lines& input = {}) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);

  const TemporaryFile from = temporaryFile(input);
  const TemporaryFile to = temporaryFile({});
  posix_spawn_file_actions_t streams;
  posix_spawn_file_actions_init(&streams);
  posix_spawn_file_actions_adddup2(&streams, fileno(from.get()), STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&streams, fileno(to.get()), STDOUT_FILENO);
  pid_t child;
  const bool started = posix_spawnp(&child, arguments[0], &streams, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&streams);

  int status = 1;
  if (!started || waitpid(child, &status, 0) != child || status != 0)
    throw std::runtime_error(words.back() + " failed; ./setup installs what it needs");
  return linesOf(to.get());
}

// ---- reading and speaking ----

static std::string inOneLine(std::string text) {
  std::replace(text.begin(), text.end(), '\n', ' ');
  return text;
}

static std::map<std::string, std::string> readAll(const std::set<std::string>& texts) {
  if (texts.empty()) return {};
  Lines lines;
  for (const std::string& text : texts) lines.push_back(inOneLine(text));
  const Lines answers = run({"tools/pack/pinyin.py"}, lines);
  if (answers.size() != texts.size()) throw std::runtime_error("pinyin.py left out a text");
  std::map<std::string, std::string> readings;
  auto answer = answers.begin();
  for (const std::string& text : texts) readings[text] = *answer++;
  return readings;
}

static bool isRefusal(const std::string& reading) { return reading.starts_with('!'); }

static const std::string& synthesiser() {
  static const std::string hash = hashOf(readFile("tools/pack/say.py") + readFile("assets/sound/syllables.txt"));
  return hash;
}

// Kept by its reading, not by its text: a mended rule has only those clips made again that it changes.
static fs::path spokenFile(const std::string& reading) {
  return fs::path("build/cache/voices") / (hashOf(synthesiser() + reading) + ".ogg");
}

static fs::path recordingOf(const std::string& clip) { return recordings / (clip + ".ogg"); }

static void speakAll(const std::set<std::string>& readings) {
  Lines jobs;
  for (const std::string& reading : readings) jobs.push_back(spokenFile(reading).string() + "\t" + reading);
  run({"tools/pack/say.py"}, jobs);
  std::printf("%zu sentences spoken\n", readings.size());
}

Voices::Voices(const std::vector<Scene>& scenes) {
  std::set<std::string> texts;
  for (const Scene& scene : scenes)
    for (auto& [clip, text] : scene.voices)
      if (!fs::exists(recordingOf(clip))) texts.insert(text);
  readings_ = readAll(texts);

  std::set<std::string> missing;
  for (auto& [text, reading] : readings_)
    if (!isRefusal(reading) && !fs::exists(spokenFile(reading))) missing.insert(reading);
  if (!missing.empty()) speakAll(missing);
}

std::map<std::string, fs::path> Voices::filesOf(const Scene& scene) const {
  std::map<std::string, fs::path> files;
  std::string faults;
  for (auto& [clip, text] : scene.voices) {
    if (fs::exists(recordingOf(clip))) {
      files[clip] = recordingOf(clip);
      continue;
    }
    const std::string& reading = readings_.at(text);
    if (isRefusal(reading)) faults += "\n" + scene.file + ": clip " + clip + ": " + reading.substr(1);
    else files[clip] = spokenFile(reading);
  }
  if (!faults.empty()) throw std::runtime_error(faults.substr(1));
  return files;
}

std::string Voices::describe(const Scene& scene) const {
  std::string lines;
  for (auto& [clip, file] : filesOf(scene)) {
    const std::string& text = scene.voices.at(clip);
    char length[16];
    std::snprintf(length, sizeof length, "%.1f s", std::stod(run({"soxi", "-D", file}).at(0)));
    const std::string reading = file == recordingOf(clip) ? "(recorded)" : readings_.at(text);
    lines += clip + "\t" + length + "\t" + inOneLine(text) + "\t" + reading + "\n";
  }
  return lines;
}

std::string Voices::version() {
  std::set<std::string> parts{synthesiser(), hashOf(readFile("assets/sound/readings.txt")),
                              hashOf(readFile("assets/sound/words.txt"))};
  if (fs::exists(recordings))
    for (auto& entry : fs::directory_iterator(recordings))
      parts.insert(hashOf(entry.path().string() + readFile(entry.path())));
  std::string all;
  for (const std::string& part : parts) all += part;
  return hashOf(all);
}
