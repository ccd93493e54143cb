// Where the scripts come from and where they lie.
#pragma once
#include <optional>
#include <string>

#include "engine/fields.h"

namespace app {
using namespace eng;

struct Utils {
  static std::string TargetDir() { return "Android"; }  // the folder in every copy of the package
};

struct QBLuaConsoleConfig {
  std::string LuaPath, ResPath, SettingClassName;
  FIELDS(Record, LuaPath, ResPath, SettingClassName)
};
struct QBLuaConsole {  // a developer's own folders; each is empty without that file
  static std::string ProjectPath();
  static std::string configFile() { return ProjectPath() + "/Temp/QBLuaConsole.json"; }
  static std::optional<QBLuaConsoleConfig> LoadConfig();
  static std::string LuaPath();
  static std::string ResPath();
  static std::string SettingClassName();
};

struct QBLuaConfig {
  bool DebugMode = false;  // scripts are read from the project's folders
  std::string RemoteUrl;   // of the package on the server; may be empty
  FIELDS(Record, DebugMode, RemoteUrl)

  static constexpr const char* ExtName = ".ab";
  static std::string LuaPath() { return QBLuaConsole::LuaPath(); }
  static std::string ResPath() { return QBLuaConsole::ResPath(); }
  static std::string DataPath();
  static std::string PackagePath() { return DataPath() + "/" + Utils::TargetDir(); }  // the installed one
  static std::string BundlePath(const std::string& abName);                           // of its scenes and sounds

  // Nobody on the way can change what comes from there: https, or this device itself.
  static bool IsTrusted(std::string_view url);
};

}  // namespace app
