// For scripts: the managers, the user, the settings and the host.
#include <filesystem>

#include "app/account/AccountManager.h"
#include "app/account/AppManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PropManager.h"
#include "app/account/SDKManager.h"
#include "app/account/VersionManager.h"
#include "app/content/StoryManager.h"
#include "app/core/GlobalConfig.h"
#include "app/data/CacheManager.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/script/Offer.h"
#include "app/script/ScriptRecords.h"

namespace app {

using Name = const std::string&;

// Whatever path a script gives, only the app's own files go out. No other can be read.
static std::string ownFile(Name path) {
  namespace fs = std::filesystem;
  std::error_code absent;
  const fs::path own = fs::weakly_canonical(Files::dataPath(), absent), file = fs::weakly_canonical(path, absent);
  const fs::path inside = file.lexically_relative(own);
  return inside.empty() || *inside.begin() == ".." ? "" : path;
}

SCRIPT_RECORD(DeviceInfo, brand, manufacturer, model, versionCode, versionName, macId)
SCRIPT_RECORD(QEMBOAuthInfo, vipTypes, expiredDate, isGiftPack, isWhite, isAutoMonth)
SCRIPT_RECORD(QEMBOBindInfo, thirdIds)
SCRIPT_RECORD(QEMBOProfile, skin, headImage, photoFrame, birthday, nickname, isUseWechatHead, sex)
SCRIPT_RECORD(QEMBOGuaJian, Show, Interval, GuaJianItems)
SCRIPT_RECORD(QEMBOVersionInfo, version, url, desc, strategy)

// ---- GameEntry.Account is the AccountManager, and so for every manager that this build has ----

static int pushManager(lua_State* lua, const crossing::Target&) {
  const std::string name = crossing::textAt(lua, 2);
  const std::string type = (name == "DayUp" ? "DayDayUp" : name == "WebColumn" ? "WebPageColumn" : name) + "Manager";
  for (const ComponentType* part : AppPart::All())
    if (part->name == type) {
      push(lua, World::current().parent()->child("App").child(type).components().front());
      return 1;
    }
  return 0;
}

ANNOUNCE(managersForScripts) {
  Offer entry("GameEntry");
  for (const char* name :
       {"Sys",   "UIEvent", "Timer",    "Account", "Prop",      "PK",    "Stage",     "Auth", "Rank",  "SDK",   "Shop",
        "Sign",  "Version", "Story",    "Config",  "PopUp",     "Page",  "Setting",   "Task", "Trail", "Cache", "App",
        "Guide", "Lottery", "Entrance", "Map",     "EyeShield", "Indie", "WebColumn", "Flow", "DayUp", "Order", "Log"})
    entry.RawGetter(name, {0, pushManager});
  Offer("VexoManager").Function("Is", [](Ref<Object> object) {
    return dynamic_cast<VexoManager*>(object.get()) != nullptr;
  });
  Offer::Class<StoryManager>("StoryManager");
  OFFER(SysManager, IsEditor, IsAndroid, IsIOS, IsIPad, IsWScreen, GetPlatform);
  OFFER(GlobalConfig, Instance, channelStr, VersionCode, isTest, appCode)
      .Property("RuntimeConfig", &GlobalConfig::RuntimeConfig)
      .Property("free", &GlobalConfig::free);
  OFFER(AppManager, GetServerTime, GetOnLineDuration, CreateQRImage)
      .Function("UploadFile", [](AppManager& app, Name user, Name file, Name group, Name type, Handler<Name> complete) {
        app.UploadFile(user, ownFile(file), group, type, complete);
      });
  OFFER(VersionManager, GetLastestVersion, Latest);
  OFFER(SDKManager, GetDeviceInfo, AligenReportStart, AligenReportEnd, PullAligenCasher);
  OFFER(TrailManager, CurrentPageCode, EnterPanel, AddAccessLog, CreateOrder, EnterVideo, ExitVideo, EnterGame,
        LeaveGame)
      .Function("ClickBtn", [](TrailManager& trail, Name user, Name button) { trail.ClickBtn(user, button); });
}

// ---- the user ----

ANNOUNCE(userForScripts) {
  Offer::Enum<QEMBOVipType>("QEMBOVipType");
  Offer("ID")
      .Property("usrId", &ID::usrId)
      .Property("deviceCode", &ID::deviceCode)
      .Property("openId", &ID::openId)
      .Property("isAgreeProtocol", &ID::isAgreeProtocol);
  OFFER(LoginModule, Instance, Login, JumpToFirstPage, JumpToMap)
      .Property("loginProgress", &LoginModule::loginProgress);
  OFFER(AccountManager, GetDeviceId, GetBindList, GetBindInfo, UpdateUserInfo, UpdateUserSkin, UpdateUserHead,
        UpdateUserPhotoFrame, UpdateUserAgeGroup, UpdateUserGrade, UpdateUserBrain, AddUserCoinOrIntegral, AddUserCoins,
        UseUserCoins, UseUserIntegal, GetUserId, Login, BindThird, UnbindThird, LoginOut, CancleAccount, GetVerifyCode,
        ConfirmVerifyCode, UpdateUserFreeGrade, UpdateDayTaskStatus, UpdatePKCount, UpdateUserCoins)
      .Function("GetUserInfo", [](AccountManager& account) { return account.GetUserInfo(); });
  OFFER(AuthManager, Auth, GetAuthInfo, EqualAuth, AddVipType, CheckWhite, AuthVedio)
      .Function("IsOrdered", [](AuthManager& auth, Name user) { return auth.GetAuthInfo(user).isOrdered(); });
  OFFER(PropManager, GetOwnedHead, GetOwnedSkin, GetOwnedAchieve, GetOwnedMedal, GetOwnedGift, GetOwnedCup,
        GetOwnedProp, GetPhotoFrameList, ProvideDefaultProp, ProvideProp, AddProp, UseProp);
  OFFER(DataMgr, Instance, SetReview, SignDays, IsSign, GetLike, GetPointBalance, GetUserInfoExtra)
      .Property("GamePlayMode", &DataMgr::GamePlayMode)
      .Property("isGuestModule", &DataMgr::isGuestModule)
      .Property("reviewUnit", &DataMgr::reviewUnit);
}

// ---- settings ----

static Handler<> listenTo(SettingManager& settings, Name key, Handler<> action) {
  settings.AddValueChangeListener(key, action);
  return [=] { QB::Setting->RemoveValueChangeListener(key, action); };
}

#define SETTING_KEY(name) keys.Constant(#name, SettingKey::name);

static void offerKeys(Offer keys){
    SCRIPT_EACH(SETTING_KEY, defaultString, LatestOpenUrl, AggrementProtocolLoading, AggrementProtocolLogin,
                AggrementVersion, UseTime, RestTime, PreShowEyePanelTime, PreUseTime, ExitTime, AddRestTime,
                MapHomeBtnShow, MapExtraLessonBtnShow, MapChallengeBtnShow, MapIndieBtnShow, MapShopBtnShow,
                MapLotteyBtnShow, MapOrderBtnShow, MapActivityBtnShow, MapTrainBtnShow, MapCourseBtnShow,
                ReportGoodPercent, ReportPoorPercent, ReportGoodAdvice, ReportPoorAdvice, ReportCharacter, ReportPoors,
                ReportRecommends, ReportMaxScore, ReportMinScore, key_GameRemind, key_LastMapIndex,
                key_UnLockUnitPerDay, TodayPKCount, DayTaskGuide, IndieAwardsPop, T601L5ChallangeTimes, T603L1ShowGuide,
                T603L1BreakGuide, TemplateUrlVersion)}

ANNOUNCE(settingsForScripts) {
  offerKeys(Offer("SettingKey"));
  offerKeys(Offer("Key").Constant("EnterMap", "EnterMap"));
  OFFER(SettingManager, GetString, GetInt, GetBool, SetString, SetInt, SetBool, GetDayFreePlay, SetDayFreePlay,
        GetFreeCountPlay, SetFreeCountPlay)
      .Function("AddValueChangeListener", listenTo);
  OFFER(CacheManager, CacheStageScore, GetStageScore, GetBool, GetInt, GetString, SetBool, SetInt, SetString);
  Offer::Enum<QEMBOH5Type>("QEMBOH5Type");
  OFFER(ConfigManager, GetFontPageConfig, GetH5Config, GetHeadImageUrl, GetPhotoFrameUrl, GetPrivateAgreement,
        IsChallengeNotice, IsFreeLessonShow, IsH5PayShow, IsSingleOrderShow, IsAudit, IsSeasonOnLine, IsShowAppGray,
        IsBtnActivityShow, IsBtnFontPageOrderShow, IsBtnDouYinShow, IsVedioAutoPlay, IsVedioAutoNext,
        IsMapXiaoXingEnterExp, IsShowMapDayTaskGuide, IsSetInvitaBtnShow, IsShowOrderPopPreviewBtn, IsBtnResumePayShow,
        IsForceBindShow, IsAppleStoreH5PayShow, IsLotteryParentLockShow, Initialize, LoadH5Config, GetOrderH5Config,
        GetPhotoFrameList, GetSeasonOnLine, GetFreeUnitConfig, LoadVideoFreeCategory, GetVideoFreeCategory,
        GetGuaJianConfig)
      .Function("GetRankConfig", [](ConfigManager& config) { return config.GetRankConfig(); });
}

// ---- the host ----

ANNOUNCE(hostForScripts) {
  OFFER(PlatformCallBack, GetDeviceInfo, GetEntry, Toast, ShowWebUrl, CloseWebView, IsWechatInstalled, ShareWebpageToWX,
        OpenApplet, CopyToClipboard, GetPhoneVolume, SetPhoneVolume)
      .Function("ShareToWX", [](int scene, Name path) { return PlatformCallBack::ShareToWX(scene, ownFile(path)); })
      .Function("SaveImageToPhotoAlbum",
                [](Name path) { return PlatformCallBack::SaveImageToPhotoAlbum(ownFile(path)); });
}

}  // namespace app
