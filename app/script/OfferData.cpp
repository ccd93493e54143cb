// For scripts: the build, the state of this run and the signed-in child.
#include "app/core/GlobalConfig.h"
#include "app/core/SysManager.h"
#include "app/data/DataMgr.h"
#include "app/net/records/Columns.h"
#include "app/script/Listeners.h"
#include "app/script/Offer.h"
#include "engine/files.h"

namespace app {

using Name = const std::string&;

SCRIPT_RECORD(PKIndex, unit, level, index)
SCRIPT_RECORD(DeveloperPk, rivalTimeMin, rivalTimeMax, rivalIQ, pkIndexArray)
SCRIPT_RECORD(GlobalGameNormal, isFoundation, isPaySDK)
SCRIPT_RECORD(WXConfig, appId, officialAppId, templateId)
SCRIPT_RECORD(ChannelConfigData, popupDisplay, orderButton)
SCRIPT_RECORD(PlayerContactInfo, detailAddress, realName, province, city, area, phone, userContactId)

// ---- the build ----

template <auto member> static void offerOfBuild(Offer& config, Name name) {
  using T = std::remove_reference_t<decltype(std::declval<RuntimeConfig>().*member)>;
  // The member is a template argument, so neither lambda has to capture it. Scripts see the value
  // directly on GlobalConfig, though it is read from the nested RuntimeConfig at each access.
  config.Getter(name, [](GlobalConfig& config) { return config.RuntimeConfig.*member; });
  config.Setter(name, [](GlobalConfig& config, T value) { config.RuntimeConfig.*member = value; });
}

static void setVersion(GlobalConfig& config, Name version) {  // bundles are kept in a folder of that name
  // Tested before anything is assigned, so a refused name leaves the old version in force.
  if (!Files::safeName(version)) throw std::invalid_argument("no version can be called \"" + version + '"');
  config.RuntimeConfig.versionCode = version;
}
// Takes over a whole configuration except its channel. If the app runs on channel A and a script
// gives version "1.2" with channel B, the result is version "1.2" on channel A.
static void setRuntimeConfig(GlobalConfig& config, const RuntimeConfig& given) {
  // Comes first because it throws on a bad version. At that point nothing has been changed, so a
  // configuration is taken over as a whole or not at all. The assignment below writes the version
  // once more with the same value.
  setVersion(config, given.versionCode);
  // Has to be read before the assignment, which overwrites it with the script's value.
  const ChannelEnum channel = config.RuntimeConfig.channel;
  config.RuntimeConfig = given;
  config.RuntimeConfig.channel = channel;
}

ANNOUNCE(buildForScripts) {
  OFFER(GlobalConfig, Instance);
  Offer config =
      OFFER_MEMBERS(GlobalConfig, channelStr, appCode, LocalAPKPath, RuntimeConfig, signCode, isMobilePlatform,
                    resHotfix, testHighScore, testLowScore, free, gameAccessEnum, gameNormal, developerPk, wx);
  // RuntimeConfig is in the list above, but writing it has to go through setRuntimeConfig, which
  // checks the version and holds on to the channel. Keep this after the list.
  config.Setter("RuntimeConfig", setRuntimeConfig).Getter("VersionCode", &GlobalConfig::VersionCode);
  config.Setter("VersionCode", setVersion);
  offerOfBuild<&RuntimeConfig::luaVersionCode>(config, "LuaVersionCode");
  offerOfBuild<&RuntimeConfig::isTest>(config, "isTest");
  offerOfBuild<&RuntimeConfig::isLog>(config, "isLog");
  // These get no setter here: scripts can read them one by one, unlike isTest and isLog above,
  // which they may also change.
  config
      .Getter("channel", &GlobalConfig::channel)  // it decides what parents are asked
      .Getter("LuaDebug", [](GlobalConfig& config) { return config.RuntimeConfig.LuaDebug; })
      .Getter("LuaUpdate", [](GlobalConfig& config) { return config.RuntimeConfig.LuaUpdate; })
      .Getter("ExtractAll", [](GlobalConfig& config) { return config.RuntimeConfig.ExtractAll; })
      .Getter("UpdateAll", [](GlobalConfig& config) { return config.RuntimeConfig.UpdateAll; })
      .Getter("LocalSave", [](GlobalConfig& config) { return config.RuntimeConfig.LocalSave; });
  OFFER(SysManager, IsEditor, IsAndroid, IsIOS, IsIPad, IsWScreen, GetPlatform)
      .Getter("PlatForm", [](SysManager& system) { return system.platForm; })
      .Getter("MacId", &SysManager::MacId);
}

// ---- the run ----

static ScriptListeners<bool> gameModeListeners;

// The scripts' own: they fill these and read them.
static ScriptValue updateBrainscoreEvent;
// Static, so they belong to the run and not to a DataMgr, although scripts reach them as its
// properties. Both start empty and hold only what scripts put in.
static std::map<int, std::string> levelScoreCoins, unitScoreCoins;  // codes of coins by score level

ANNOUNCE(runForScripts) {
  OFFER(DataMgr, Instance, SetReview, ShowMapLoding, AddUnitScoreDic, GetUnitScore, GetDownLoadState, SetDownLoadState,
        GetUnitUnlockStarsConfig, SetPlayOneFree, GetPlayOneFree, GetLearnUnitCountToday, AddLearnUnitCountToday)
      .Function("SetChannelConfigData",
                [](DataMgr& data, const PageDetailsResponse& page) { data.SetChannelConfigData(page); })
      .Function("SetGameModeEvent", [](DataMgr& data, bool shows) { data.SetGameModeEvent(shows); })
      .Function("RegisterSetGameModeEvent",
                [](DataMgr& data, const ScriptValue& action) {
                  // A script function that is already kept is not registered again, so registering
                  // it twice still leads to one call per event. Keep turns it into a handler and
                  // remembers which function it came from, which the removal below depends on.
                  if (!gameModeListeners.Has(action)) data.RegisterSetGameModeEvent(gameModeListeners.Keep(action));
                })
      .Function("UnRegisterSetGameModeEvent", [](DataMgr& data, const ScriptValue& action) {
        // DataMgr knows the handlers made by Keep and not the script's function. Release gives
        // back those that belong to this function, and they are what has to be unregistered.
        for (const auto& known : gameModeListeners.Release(action)) data.UnRegisterSetGameModeEvent(known);
      });
  // Some members are offered under two spellings, such as GamePlayMode and gamePlayMode. Both lead
  // to the same member, so a value written under one is read under the other.
  OFFER_MEMBERS(DataMgr, preCode, preCodeType, orderSourcePnlName, isOrderPnl, isCancelPnl, isWebPnl, isPkHome,
                isUnitReview, isMapHome, isHomePagePnl, escEnable, IsIntegralShop, IsIntegralShopGame,
                isLimitCountUseOver, isFreePlay, objectCode, AlbumCode, stageTypeCurrent, NpcType, UiPnlType,
                reviewUnit, reviewLevel, GamePlayMode, ChannelConfig, UnitUnlockStarsList, UnitScoreDic)
      .Property("gamePlayMode", &DataMgr::GamePlayMode)
      .Property("isIntegralShop", &DataMgr::IsIntegralShop)
      .Property("isIntegralShopGame", &DataMgr::IsIntegralShopGame)
      .Property("UpdateBrainscoreEvent", &updateBrainscoreEvent)
      .Property("LevelScoreCoinCategory", &levelScoreCoins)
      .Property("UnitScoreCoinCategory", &unitScoreCoins)
      .Constant("TAG", "DATADEBUG-")
      .Constant("CD_PopupDisplay", "popupDisplay")
      .Constant("CD_OrderButton", "orderButton")
      .Constant("ReviewUnitTaskCount", 3)
      .Constant("SScoreTaskCount", 10);
}

// ---- the child ----

template <auto member> static void offerOfPlayer(Offer& data, Name name) {
  using T = std::remove_reference_t<decltype(std::declval<Info>().*member)>;
  // Works like offerOfBuild, one level down in Player. The player is looked up at each access, so
  // scripts see the values of whoever is there at that moment.
  data.Getter(name, [](DataMgr& data) { return data.Player.*member; });
  data.Setter(name, [](DataMgr& data, T value) { data.Player.*member = value; });
}

// Gives Lua three results from one call, as in "local year, month, day = data:GetBirthday()". This
// is why it works on the Lua stack itself and is offered with Raw.
static int getBirthday(lua_State* lua, const crossing::Target&) {
  // The zeros are what a script gets for a part that DataMgr leaves unset.
  int year = 0, month = 0, day = 0;
  crossing::objectAt<DataMgr>(lua, 1).GetBirthday(year, month, day);
  // Lua hands out results in the order they were pushed, so the year must go first. The 3 returned
  // below has to match the number of pushes.
  for (const int part : {year, month, day}) push(lua, part);
  return 3;
}

ANNOUNCE(childForScripts) {
  OFFER(DataMgr, ThirdId, PhoneId, AppleId, XiaomiId, HuaWeiId, WechatId, WechatOpenId, OpendId, GetBindType,
        SetBindType, SetThirdId, SetOpenId, GetLike, AddLearnDays, IsSign, SetFinishDayTaskForce, GetHeadImageStore,
        GetSkinStore, DoActionHeadAdd, AddHeadImgItem, AddSkinItem, GetSpineIdBySkinId, SignDate, SetAccessDayTask,
        SaveData, GetPointBalance, GetUserInfoExtra)
      .Function("GetIsFinishDayTask", [](DataMgr& data) { return data.Player.isFinishDayTask; })
      .Function("GetHeadPhoImg", [](DataMgr&, const ScriptValue&) { return false; })
      .Raw("GetBirthday", {0, getBirthday});
  // StageType is read through DataMgr but written straight to the player's record, hence its own
  // setter after the list.
  Offer data = OFFER_MEMBERS(DataMgr, Player, playerContactInfo, isGuestModule, isBindPhone, isBindWeChat, isBindXiaomi,
                             isBindVivo, isBindApple, isBindZuvire, isBindAligenie, isBindHuaWei, isBindLenovo,
                             StageType, SignDays, IsAccessDayTask)
                   .Setter("StageType", [](DataMgr& data, StageTypeEnum type) { data.Player.stageType = type; });
  // Both counts lie in the player's record, where their names begin with a small letter. Scripts
  // find them on DataMgr with a capital.
  offerOfPlayer<&Info::reviewUnitCount>(data, "ReviewUnitCount");
  offerOfPlayer<&Info::sScoreCount>(data, "SScoreCount");
}

}  // namespace app
