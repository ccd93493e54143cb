/*
 * Builds the folders and file names under which scripts and bundles are looked for, and judges
 * whether an address may supply them. The developer's settings are read from disk anew at each
 * call; when the file is absent or does not parse, the paths made from them are empty strings.
 */
#include "app/script/QBLuaConfig.h"

#include "app/core/StringHelper.h"
#include "engine/files.h"

namespace app {

std::string QBLuaConsole::ProjectPath() { return Files::shipped("assets"); }

std::optional<QBLuaConsoleConfig> QBLuaConsole::LoadConfig() {
  std::string text;
  QBLuaConsoleConfig config;
  if (!Files::read(configFile(), text) || !fromJson(config, text)) return {};
  return config;
}
std::string QBLuaConsole::LuaPath() {
  const auto config = LoadConfig();
  return config ? ProjectPath() + "/" + config->LuaPath : "";
}
std::string QBLuaConsole::ResPath() {
  const auto config = LoadConfig();
  return config ? ProjectPath() + "/" + config->ResPath : "";
}
std::string QBLuaConsole::SettingClassName() { return LoadConfig().value_or(QBLuaConsoleConfig()).SettingClassName; }

std::string QBLuaConfig::DataPath() { return Files::dataPath() + "/Lua"; }
std::string QBLuaConfig::BundlePath(const std::string& abName) {
  return PackagePath() + "/res/" + StringHelper::Lower(abName) + ExtName;
}

bool QBLuaConfig::IsTrusted(std::string_view url) {
  if (url.starts_with("https://")) return true;
  for (const std::string_view own : {"http://127.0.0.1", "http://localhost"}) {
    if (!url.starts_with(own)) continue;
    // What follows the host decides: nothing or ":8080" passes, while ".example" does not, so a
    // longer host name that merely begins alike is refused.
    std::string_view port = url.substr(own.size());
    port = port.substr(0, port.find('/'));
    return port.empty() || (port[0] == ':' && port.find_first_not_of("0123456789", 1) == port.npos);
  }
  return false;
}

}  // namespace app
