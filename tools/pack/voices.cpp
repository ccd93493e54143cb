#include "tools/pack/voices.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <sstream>
#include <stdexcept>

#include "tools/pack/files.h"

// The arguments go straight to the program, past any shell.
static void run(std::vector<std::string> words) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t child;
  int status = 1;
  if (posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0 ||
      waitpid(child, &status, 0) != child || status != 0)
    throw std::runtime_error(words[0] + " failed for " + words.back());
}

std::string voiceId(const std::string& text) {
  static const std::string version =
      hashOf(readFile("tools/pack/say.sh") + readFile("tools/pack/pinyin.js") + readFile("assets/sound/teacher"));
  return hashOf(text + version);
}

std::vector<std::string> readings(const std::vector<std::string>& texts) {
  std::string lines;
  for (const std::string& text : texts) lines += text + "\n";
  const std::string from = "build/texts", to = "build/readings";
  writeFile(from, lines);
  run({"node", "tools/pack/pinyin.js", from, to});
  std::vector<std::string> out;
  std::istringstream answer(readFile(to));
  for (std::string line; std::getline(answer, line);) out.push_back(line);
  if (out.size() != texts.size()) throw std::runtime_error("pinyin.js left out a text");
  return out;
}

void speak(const std::string& reading, const std::string& file) {
  run({"tools/pack/say.sh", file + ".new", reading});
  fs::rename(file + ".new", file);
}
