// For scripts: the managers, the user, the settings and the host.
#include "app/account/AccountManager.h"
#include "app/account/AppManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PropManager.h"
#include "app/account/SDKManager.h"
#include "app/account/VersionManager.h"
#include "app/content/StageManager.h"
#include "app/content/StoryManager.h"
#include "app/data/CacheManager.h"
#include "app/data/ConfigManager.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/net/records/Accounts.h"
#include "app/script/Listeners.h"
#include "app/script/Offer.h"
#include "app/script/QBLuaManager.h"
#include "app/script/Reach.h"
#include "app/script/ScriptRecords.h"
#include "engine/files.h"

namespace app {

using Name = const std::string&;

SCRIPT_ALSO(QEMBOUserInfo, integeNum, dayTaskStatus, storedAgeGroup, storedFreeGrade)
SCRIPT_RECORD(DeviceInfo, brand, manufacturer, model, versionCode, versionName, macId)
SCRIPT_RECORD(QEMBOAuthInfo, vipTypes, expiredDate, isGiftPack, isWhite, isAutoMonth, isZuvireChildDevelopVip)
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
  entry.Getter("Lua", [] { return QB::Lua.get(); }).Getter("Event", [] { return QB::Event.get(); });
  Offer("VexoManager").Function("Is", [](Ref<Object> object) {
    return dynamic_cast<VexoManager*>(object.get()) != nullptr;
  });
  Offer::Class<StoryManager>("StoryManager");
  OFFER(AppManager, GetServerTime, GetOnLineDuration, CreateQRImage)
      .Function("Initialize",
                [](AppManager&, Name, Handler<bool> complete) { complete(true); })  // nothing is left to do
      .Function("UploadFile", [](AppManager& app, Name user, Name file, Name group, Name type, Handler<Name> complete) {
        app.UploadFile(user, ownFile(file), group, type, complete);
      });
  OFFER(VersionManager, GetLastestVersion, Latest);
  OFFER_RECORDS(QEMBOVersionInfo)
  OFFER(SDKManager, GetDeviceInfo, AligenReportStart, AligenReportEnd, PullAligenCasher);
  OFFER(TrailManager, Initialize, UploadDeviceInfo, CurrentPageCode, SetCurrentPageCode, EnterPanel, EnterIndieColumn,
        EnterDayUpGame, EnterDramaDetail, EnterDrama, AddAccessLog, CreateOrder, CreateDramaOrder, EnterVideo,
        ExitVideo, EnterGame, LeaveGame, OrderTraceLog)
      .Function("LeavePanel", [](TrailManager&, Name, Name) {})  // the page that comes tells of itself
      .Function("ClickBtn", taking<Name, Name>(&TrailManager::ClickBtn),
                taking<Name, Name, Name>(&TrailManager::ClickBtn));
}

// ---- the user ----

// Each is read like a member: IsBindWX.
template <BindType type> static void offerBinding(Offer& bindings, Name name) {
  bindings.Getter("IsBind" + name, [](const QEMBOBindInfo& info) { return info.IsBind(type); });
}
static void offerBindings(Offer& bindings) {
  offerBinding<BindType::WX>(bindings, "WX");
  offerBinding<BindType::Apple>(bindings, "Apple");
  offerBinding<BindType::XiaoMi>(bindings, "XiaoMi");
  offerBinding<BindType::Vivo>(bindings, "Vivo");
  offerBinding<BindType::Phone>(bindings, "Phone");
  offerBinding<BindType::Zuvire>(bindings, "Zuvire");
  offerBinding<BindType::Aligenie>(bindings, "Aligenie");
  offerBinding<BindType::HuaWei>(bindings, "HuaWei");
  offerBinding<BindType::LenovoZF>(bindings, "Lenovo");
}

static Handler<> listenToMembership(const QEMBOAuthInfo&, Handler<bool> listener) {
  membership().OnOrderValueChanged.add(listener);
  return [listener] { membership().OnOrderValueChanged.remove(listener); };
}

static void changeProfile(AccountManager& accounts, Name user, const QEMBOProfile& info,
                          AccountManager::Done complete) {
  ownRequest(info.headImage);
  ownRequest(info.photoFrame);
  accounts.UpdateUserInfo(user, info, complete);
}
template <auto update>
static void wear(AccountManager& accounts, Name user, Name picture, AccountManager::Done complete) {
  ownRequest(picture);
  (accounts.*update)(user, picture, complete);
}

// Gives the record with the scores of all levels.
static void loadScores(LoginModule&, const Info& player, Handler<const Info&> complete) {
  QB::Stage->GetAllStageScore(ID::usrId, [=](const std::vector<QEMBOStageScoreInfo>& scores) {
    Info loaded = player;
    loaded.scoresStatisList = Info::NoScores();
    for (const QEMBOStageScoreInfo& score : scores) loaded.SetScore(ScoresStatis::Of(score));
    complete(loaded);
  });
}

ANNOUNCE(userForScripts) {
  Offer::Enum<QEMBOVipType>("QEMBOVipType");
  Offer("ID")
      .Getter("usrId", [] { return ID::usrId; })  // who set it would play as another child
      .Getter("userId", [] { return ID::usrId; })
      .Property("deviceCode", &ID::deviceCode)
      .Property("openId", &ID::openId)
      .Property("isAgreeProtocol", &ID::isAgreeProtocol);
  OFFER(LoginModule, Instance, Login, LoadLoginData, JumpToFirstPage, JumpToMap)
      .Function("GetAllStagesScoreAPI", loadScores)
      .Property("loginProgress", &LoginModule::loginProgress)
      .Getter("paySdk", [](LoginModule& login) { return login.paySdk; });
  OFFER(AccountManager, GetDeviceId, GetBindList, GetBindInfo, UpdateUserSkin, UpdateUserAgeGroup, UpdateUserGrade,
        UpdateUserBrain, AddUserCoinOrIntegral, AddUserCoins, UseUserCoins, UseUserIntegal, GetUserId, Login,
        UpdateUserFreeGrade, UpdateDayTaskStatus, UpdatePKCount, UpdateUserCoins)
      .Function("UpdateUserInfo", changeProfile)
      .Function("UpdateUserHead", wear<&AccountManager::UpdateUserHead>)
      .Function("UpdateUserPhotoFrame", wear<&AccountManager::UpdateUserPhotoFrame>)
      .Function("GetUserInfo", taking<>(&AccountManager::GetUserInfo),
                taking<Name, Handler<const QEMBOUserInfo&>>(&AccountManager::GetUserInfo));
  Offer::Record<PlatformGetWXUserInfoResponseData>("QEMBOWeChatInfo");
  OFFER_RECORD(QEMBOUserInfo, sex, ageGroup, currentUnit, freeGrade, headImageUrl, photoFrameUrl);
  Offer bindings = OFFER_RECORD(QEMBOBindInfo, IsBindThird);
  bindings.Function("GetThirdIdByType", &QEMBOBindInfo::GetThirdIdByType);
  offerBindings(bindings);
  OFFER(AuthManager, Auth, GetAuthInfo, EqualAuth, AddVipType, CheckWhite, AuthVedio)
      .Function("IsOrdered", [](AuthManager& auth, Name user) { return auth.GetAuthInfo(user).isOrdered(); });
  OFFER_RECORD(QEMBOAuthInfo, isOrdered, isPayOrder, MaxOrderType, OrderType, isAligenieVip, GetUnlockType,
               GetUserVipType)
      .Function("OnOrderValueChanged", listenToMembership);
  OFFER(PropManager, GetOwnedHead, GetOwnedSkin, GetOwnedAchieve, GetOwnedMedal, GetOwnedGift, GetOwnedCup,
        GetOwnedProp, GetPhotoFrameList, ProvideDefaultProp, ProvideProp, AddProp, UseProp);
  OFFER_RECORDS(QEMBOHeadInfo, QEMBOSkinInfo, QEMBOCupInfo, QEMBOPhotoFrameInfo, QEMBOPropInfo)
}

// ---- settings ----

static std::map<std::string, ScriptListeners<>> settingListeners;

static void stopListening(SettingManager& settings, Name key, const ScriptValue& action) {
  for (const auto& known : settingListeners[key].Release(action)) settings.RemoveValueChangeListener(key, known);
}
static Handler<> listenTo(SettingManager& settings, Name key, const ScriptValue& action) {
  settings.AddValueChangeListener(key, settingListeners[key].Keep(action));
  return [=] { stopListening(*QB::Setting, key, action); };
}

#define SETTING_KEY(name) keys.Constant(#name, SettingKey::name);

static void offerKeys(Offer keys) {
  SCRIPT_EACH(SETTING_KEY, defaultString, LatestOpenUrl, AggrementProtocolLoading, AggrementProtocolLogin,
              AggrementVersion, UseTime, RestTime, PreShowEyePanelTime, PreUseTime, ExitTime, AddRestTime,
              MapHomeBtnShow, MapExtraLessonBtnShow, MapChallengeBtnShow, MapIndieBtnShow, MapShopBtnShow,
              MapLotteyBtnShow, MapOrderBtnShow, MapActivityBtnShow, MapTrainBtnShow, MapCourseBtnShow,
              ReportGoodPercent, ReportPoorPercent, ReportGoodAdvice, ReportPoorAdvice, ReportCharacter, ReportPoors,
              ReportRecommends, ReportMaxScore, ReportMinScore, key_GameRemind, key_LastMapIndex, key_UnLockUnitPerDay,
              TodayPKCount, DayTaskGuide, IndieAwardsPop, T601L5ChallangeTimes, T603L1ShowGuide, T603L1BreakGuide,
              TemplateUrlVersion)
}

// What the app keeps for scripts does not count as their own memory.
static void checkKept(Name key, size_t length) {
  constexpr size_t mostKeys = 1000, longest = 1 << 16;
  constexpr int64_t mostOnDisk = 1 << 23;  // of all starts together: each start reads it
  static std::weak_ptr<lua_State> owner;
  static std::set<std::string> keys;
  if (owner.lock() != ScriptState::Current()) keys.clear();
  owner = ScriptState::Current();
  if (key.size() + length > longest) throw std::length_error("the text is too long to be kept");
  if (!keys.contains(key) && keys.size() >= mostKeys) throw std::length_error("the scripts keep too many values");
  if (Files::size(Files::dataPath() + "/preferences.json") > mostOnDisk)
    throw std::length_error("this device keeps too much already");
  keys.insert(key);
}
static size_t lengthOf(Name text) { return text.size(); }
static size_t lengthOf(int) { return sizeof(int); }
template <auto set, class Manager, class T> static void keep(Manager& manager, Name key, T value) {
  checkKept(key, lengthOf(value));
  (manager.*set)(key, value);
}
template <class Manager> static void offerToKeep(Offer offer) {
  offer.Function("SetString", keep<&Manager::SetString, Manager, std::string>)
      .Function("SetInt", keep<&Manager::SetInt, Manager, int>)
      .Function("SetBool", keep<&Manager::SetBool, Manager, bool>);
}

ANNOUNCE(settingsForScripts) {
  offerKeys(Offer("SettingKey"));
  offerKeys(Offer("Key").Constant("EnterMap", "EnterMap"));
  OFFER(SettingManager, GetString, GetInt, GetBool, GetDayFreePlay, SetDayFreePlay, GetFreeCountPlay, SetFreeCountPlay)
      .Function("AddValueChangeListener", listenTo)
      .Function("RemoveValueChangeListener", stopListening);
  OFFER(CacheManager, CacheStageScore, GetStageScore, GetUnitScore, Clear, GetBool, GetInt, GetString);
  offerToKeep<SettingManager>(Offer("SettingManager"));
  offerToKeep<CacheManager>(Offer("CacheManager"));
  Offer::Enum<QEMBOH5Type>("QEMBOH5Type");
  OFFER_RECORDS(QEMBOFontPageConfig, QEMBOH5Config)
  OFFER(ConfigManager, GetFontPageConfig, GetH5Config, GetHeadImageUrl, GetPhotoFrameUrl, GetPrivateAgreement,
        IsChallengeNotice, IsFreeLessonShow, IsH5PayShow, IsSingleOrderShow, IsAudit, IsSeasonOnLine, IsShowAppGray,
        IsBtnActivityShow, IsBtnFontPageOrderShow, IsBtnDouYinShow, IsVedioAutoPlay, IsVedioAutoNext,
        IsMapXiaoXingEnterExp, IsShowMapDayTaskGuide, IsSetInvitaBtnShow, IsShowOrderPopPreviewBtn, IsBtnResumePayShow,
        IsForceBindShow, IsAppleStoreH5PayShow, IsLotteryParentLockShow, Initialize, LoadH5Config, GetOrderH5Config,
        GetPhotoFrameList, GetSeasonOnLine, GetFreeUnitConfig, LoadVideoFreeCategory, GetVideoFreeCategory,
        GetGuaJianConfig)
      .Function("GetRankConfig", taking<>(&ConfigManager::GetRankConfig),
                taking<Name, Handler<const QEMBORankConfig&>>(&ConfigManager::GetRankConfig));
}

// ---- the host ----

// The host always tells of its volume; this is whether anybody hears of it.
static void hearVolume(bool hears) {
  static Handler<int> silenced;
  if (hears == bool(silenced)) std::swap(silenced, PlatformCallBack::OnVolumeChange);
}

ANNOUNCE(hostForScripts) {
  OFFER(PlatformCallBack, GetDeviceInfo, GetEntry, Toast, CloseWebView, IsWechatInstalled, ShareWebpageToWX, OpenApplet,
        CopyToClipboard, GetPhoneVolume, SetPhoneVolume, CreateSelectImageDialog, GetPermissionStatus,
        DoPermissionChange, GotoSettings, goodlessScore, IOSHasRestore)
      .Function("ShowWebUrl", [](Name url) { return PlatformCallBack::ShowWebUrl(ownPage(url)); })
      .Function("IsIPhoneNotchScreen", [] { return false; })  // no host of this app has one
      .Function("SetOrientation", &PlatformCallBack::SetOrientation)
      .Constant("LandscapeLeft", int(PlatformCallBack::Orientation::LandscapeLeft))
      .Constant("Portrait", int(PlatformCallBack::Orientation::Portrait))
      .Function("AddAndroidVolumeListener", [] { hearVolume(true); })
      .Function("RemoveAndroidVolumeListener", [] { hearVolume(false); })
      .Property("CloseWebViewCallBack", &PlatformCallBack::CloseWebViewCallBack)
      .Property("PicCallBack", &PlatformCallBack::PicCallBack)
      .Property("RequestPermissionFaildCallBack", &PlatformCallBack::RequestPermissionFaildCallBack)
      .Property("OnVolumeChange", &PlatformCallBack::OnVolumeChange)
      .Property("HasRestore", &PlatformCallBack::HasRestore)
      .Function("ShareToWX", [](int scene, Name path) { return PlatformCallBack::ShareToWX(scene, ownFile(path)); })
      .Function("SaveImageToPhotoAlbum",
                [](Name path) { return PlatformCallBack::SaveImageToPhotoAlbum(ownFile(path)); });
}

}  // namespace app
