/*
 * Passes the build record's log switch to the logger and derives names and file locations from the
 * channel, the data path and the built-in folder.
 */
#include "app/core/GlobalConfig.h"

#include "app/core/AppConfig.h"
#include "app/core/GameEntry.h"
#include "app/core/Log.h"
#include "engine/files.h"

namespace app {

void GlobalConfig::start() { Log::enabled = RuntimeConfig.isLog; }
// The pointer is null until the table of servers sets it; asking earlier gives an empty code
// instead of a call through null.
std::string GlobalConfig::appCode() const { return appCodeOf ? appCodeOf(channel(), isTest()) : ""; }
std::string GlobalConfig::LocalAPKPath() const { return Files::dataPath() + "/apk"; }

std::string AppConfig::platform() { return QB::Sys->IsIOS() ? "ios" : "android"; }
std::string AppConfig::channelConfigData() { return "QB_" + GlobalConfig::Instance()->channelStr() + "_control"; }

std::string PathConfig::ShareWebIconPath() { return Files::dataPath() + "/share_web_icon.png"; }
std::string PathConfig::LocalImagePath() { return Files::dataPath() + "/images/"; }
bool PathConfig::ReadBuiltin(const std::string& name, std::string& to) { return Files::read(builtin + "/" + name, to); }

}  // namespace app
