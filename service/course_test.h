// The course as tests know it, whatever was built and whichever games were made since: all levels but a few have one.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

#include "engine/files.h"
#include "service/Server.h"

namespace app::service {

namespace fs = std::filesystem;

inline const std::string levelsToCome =
    "T38L1 T38L2 T38L3 T38L4 T38L5 T39L1 T39L3 T39L5 T40L1 T40L3 T40L4 T41L2 T41L3 T41L4 T42L3 T42L5";

inline void offerTheCourse(const fs::path& content) {  // the service offers what has a bundle
  constexpr int units = 42, levels = 5;
  fs::create_directories(content / "ab");
  for (int unit = 1; unit <= units; ++unit)
    for (int level = 1; level <= levels; ++level) {
      const std::string name = "T" + std::to_string(unit) + "L" + std::to_string(level);
      const fs::path game = content / "ab" / ("GamePrimary" + name + ".ab");
      if (levelsToCome.find(name) != levelsToCome.npos) fs::remove(game);
      else if (!fs::exists(game)) std::ofstream(game) << "no game";
    }
}

inline void linkAll(const fs::path& from, const fs::path& to) {
  fs::create_directories(to);
  for (const auto& entry : fs::directory_iterator(from)) {
    const fs::path here = to / entry.path().filename();
    if (entry.is_directory()) linkAll(entry, here);
    else fs::create_symlink(entry, here);
  }
}

inline Settings wholeCourse() {  // the usual settings, over links to the packed content and with tables of its own
  static const struct Links {
    const fs::path folder = eng::Files::temporaryPath("whole_course");
    Links() {
      fs::remove_all(folder);
      linkAll(fs::absolute(Settings().content), folder);
      offerTheCourse(folder);
      const std::string make = "lua5.4 tools/pack/make_tables.lua '" + folder.string() + "' '" + levelsToCome + "'";
      if (std::system(make.c_str()) != 0) throw std::runtime_error("the tests' course cannot be made");
    }
    ~Links() { fs::remove_all(folder); }
  } links;
  return {.content = links.folder};
}

}  // namespace app::service
