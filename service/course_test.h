// The service offers only units whose games are packed. Tests of the course's rules need them all, whatever was built.
#pragma once

#include <filesystem>
#include <fstream>

#include "engine/files.h"
#include "service/Server.h"

namespace app::service {

inline void standInForMissingGames(const std::filesystem::path& content) {
  constexpr int units = 42, levels = 5;
  std::filesystem::create_directories(content / "ab");
  std::string toCome;
  std::getline(std::ifstream(Settings().content + "/builtin/Config/LevelsToCome.json"), toCome, '\0');
  for (int unit = 1; unit <= units; ++unit)
    for (int level = 1; level <= levels; ++level) {
      const auto game = content / "ab" / ("GamePrimaryT" + std::to_string(unit) + "L" + std::to_string(level) + ".ab");
      const std::string row = R"({"unit":)" + std::to_string(unit) + R"(,"level":)" + std::to_string(level) + "}";
      if (!std::filesystem::exists(game) && toCome.find(row) == toCome.npos) std::ofstream(game) << "no game";
    }
}

inline Settings wholeCourse() {  // the usual settings, over links to the packed content
  namespace fs = std::filesystem;
  static const struct Links {
    const fs::path folder = eng::Files::temporaryPath("whole_course");
    Links() {
      const fs::path content = fs::absolute(Settings().content);
      fs::remove_all(folder);
      fs::create_directories(folder);
      for (const auto& entry : fs::directory_iterator(content))
        if (entry.path().filename() != "ab") fs::create_symlink(entry, folder / entry.path().filename());
      fs::create_directory(folder / "ab");
      for (const auto& entry : fs::directory_iterator(content / "ab"))
        fs::create_symlink(entry, folder / "ab" / entry.path().filename());
      standInForMissingGames(folder);
    }
    ~Links() { fs::remove_all(folder); }
  } links;
  return {.content = links.folder};
}

}  // namespace app::service
