// What this build is and how it behaves.
#pragma once
#include "app/core/ChannelEnum.h"
#include "app/core/Singletons.h"

namespace app {

struct RuntimeConfig {  // the build record, read from the built-in text "Data/config_platform"
  ChannelEnum channel = ChannelEnum::mobile_qembo;
  std::string versionCode = "2.3.0";
  bool isTest = false, isLog = true, LuaDebug = false, LuaUpdate = true, ExtractAll = true, UpdateAll = true,
       LocalSave = true;
  std::string luaVersionCode = "0.0.1", buildTime;
  FIELDS(Record, channel, versionCode, isTest, isLog, LuaDebug, LuaUpdate, ExtractAll, UpdateAll, LocalSave,
         luaVersionCode, buildTime)
};

enum class GameAccessTypeEnum { Normal, DeveloperGame, DeveloperPk, NpcUnitStart, NpcUnitLevel, NpcUnitEnd };

struct GlobalGameNormal {
  bool isFoundation = true;  // quitting goes through the host
  bool isPaySDK = false;     // entitlement and payment go through the host's payment service
};
struct PKIndex {
  int unit = 0, level = 0, index = 0;
};
struct DeveloperPk {
  int rivalTimeMin = 20, rivalTimeMax = 40, rivalIQ = 80;
  std::vector<PKIndex> pkIndexArray;
};
struct WXConfig {  // settings of the build
  std::string appId, officialAppId, templateId;
};

class GlobalConfig : public SingletonMono<GlobalConfig> {
 public:
  app::RuntimeConfig RuntimeConfig;
  std::string signCode = "qembosignin_activity";
  bool isMobilePlatform = true;                      // touch; false: played with a remote control
  bool resHotfix = false;                            // resources are updated from the server
  bool testHighScore = false, testLowScore = false;  // force a game's score
  bool free = false;                                 // all content counts as bought
  GameAccessTypeEnum gameAccessEnum = GameAccessTypeEnum::Normal;
  GlobalGameNormal gameNormal;
  DeveloperPk developerPk;
  WXConfig wx;

  ChannelEnum channel() const { return RuntimeConfig.channel; }
  std::string channelStr() const { return nameOf(channel()); }
  const std::string& VersionCode() const { return RuntimeConfig.versionCode; }
  bool isTest() const { return RuntimeConfig.isTest; }
  std::string appCode() const;       // empty when the table of servers has no row for the channel
  std::string LocalAPKPath() const;  // where downloaded installers go

  // Answered by the table of servers.
  static inline std::string (*appCodeOf)(ChannelEnum channel, bool isTest) = nullptr;

  void start() override;
};

inline bool isChannel(ChannelEnum channel) { return GlobalConfig::Instance()->channel() == channel; }

}  // namespace app
