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
#include "app/script/PageWatch.h"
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

static int keepManager(lua_State*, const crossing::Target&) { return 0; }  // whatever a script puts in its place

ANNOUNCE(managersForScripts) {
  Offer entry("GameEntry");
  for (const char* name :
       {"Sys",   "UIEvent", "Timer",    "Account", "Prop",      "PK",    "Stage",     "Auth", "Rank",  "SDK",   "Shop",
        "Sign",  "Version", "Story",    "Config",  "PopUp",     "Page",  "Setting",   "Task", "Trail", "Cache", "App",
        "Guide", "Lottery", "Entrance", "Map",     "EyeShield", "Indie", "WebColumn", "Flow", "DayUp", "Order", "Log"})
    entry.RawGetter(name, {0, pushManager}).RawSetter(name, {0, keepManager});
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

// A frame later, for the app asks for the device's children then, as no script may.
static void signIn(LoginModule&, Handler<> complete) {
  if (PageWatch::MayTurn("sign in")) QB::Timer->doFrameOnce(1, [=] { LoginModule::Instance()->Login(complete); });
}

// A page of the scripts may ask for the agreement, and only who presses there gives it.
static bool hasAgreed() {
  if (ScriptState::latestClick > LoginModule::scriptsAskSince) return true;
  Log::Warn("no script agrees to anything unless somebody has pressed on the page that asks", "Lua");
  return false;
}

ANNOUNCE(userForScripts) {
  Offer::Enum<QEMBOVipType>("QEMBOVipType");
  Offer("ID")
      .Getter("usrId", [] { return ID::usrId; })  // who set it would play as another child
      .Getter("userId", [] { return ID::usrId; })
      .Getter("deviceCode", [] { return ID::deviceCode; })  // by it the service knows the device's children
      .Property("openId", &ID::openId)
      .Getter("isAgreeProtocol", [] { return ID::isAgreeProtocol; })
      .Setter("isAgreeProtocol", [](bool isAgreed) {
        if (hasAgreed()) ID::isAgreeProtocol = isAgreed;
      });
  OFFER(LoginModule, Instance, LoadLoginData, JumpToFirstPage, JumpToMap)
      .Function("GetAllStagesScoreAPI", loadScores)
      .Function("Login", signIn)
      .Getter("loginProgress", [](LoginModule& login) { return login.loginProgress; })
      .Getter("paySdk", [](LoginModule& login) { return login.paySdk; });
  OFFER(AccountManager, GetDeviceId, GetBindList, GetBindInfo, UpdateUserSkin, UpdateUserAgeGroup, UpdateUserGrade,
        UpdateUserBrain, AddUserCoinOrIntegral, AddUserCoins, UseUserCoins, UseUserIntegal, Login, UpdateUserFreeGrade,
        UpdateDayTaskStatus, UpdatePKCount, UpdateUserCoins)
      .Function("GetUserId", [](AccountManager&, Name, Handler<Name> complete) { complete(ID::usrId); })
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

// Of what the app goes by, scripts set no more than whether the agreement was accepted, for a page of theirs may ask.
// Everything else that they keep is their own, under names that the app never looks for; and before somebody has signed
// in, they see nothing else.
static bool isForApp(Name key) {
  return key == SettingKey::AggrementVersion || key == SettingKey::AggrementProtocolLoading ||
         key == SettingKey::AggrementProtocolLogin;
}
static std::string storedName(Name key) { return isForApp(key) ? key : "script(" + key + ")"; }

template <auto get, class Manager, class T> static T readKept(Manager& manager, Name key, T otherwise) {
  const T ofApp = ID::usrId.empty() ? otherwise : (manager.*get)(key, otherwise);
  return (manager.*get)(storedName(key), ofApp);
}

static std::map<std::string, ScriptListeners<>> settingListeners;

static void stopListening(SettingManager& settings, Name key, const ScriptValue& action) {
  for (const auto& known : settingListeners[key].Release(action))
    for (Name name : {key, storedName(key)}) settings.RemoveValueChangeListener(name, known);
}
static Handler<> listenTo(SettingManager& settings, Name key, const ScriptValue& action) {
  const auto known = settingListeners[key].Keep(action);
  for (Name name : std::set{key, storedName(key)}) settings.AddValueChangeListener(name, known);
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
  static std::weak_ptr<lua_State> owner;
  static std::set<std::string> keys;
  if (owner.lock() != ScriptState::Current()) keys.clear();
  owner = ScriptState::Current();
  if (key.size() + length > longest) throw std::length_error("the text is too long to be kept");
  if (!keys.contains(key) && keys.size() >= mostKeys) throw std::length_error("the scripts keep too many values");
  keys.insert(key);
}
static size_t lengthOf(Name text) { return text.size(); }
static size_t lengthOf(int) { return sizeof(int); }
template <auto set, class Manager, class T> static void keep(Manager& manager, Name key, T value) {
  checkKept(key, lengthOf(value));
  if (!isForApp(key) || hasAgreed()) (manager.*set)(storedName(key), value);
}
template <class Manager> static void offerToKeep(Offer offer) {
  offer.Function("GetString", readKept<&Manager::GetString, Manager, std::string>)
      .Function("GetInt", readKept<&Manager::GetInt, Manager, int>)
      .Function("GetBool", readKept<&Manager::GetBool, Manager, bool>)
      .Function("SetString", keep<&Manager::SetString, Manager, std::string>)
      .Function("SetInt", keep<&Manager::SetInt, Manager, int>)
      .Function("SetBool", keep<&Manager::SetBool, Manager, bool>);
}

// Plays that are free today, or at all, are counted by name; scripts count their own.
static void offerFreePlays(Offer settings) {
  settings
      .Function("GetDayFreePlay",
                [](SettingManager& all, Name key, int free) { return all.GetDayFreePlay(storedName(key), free); })
      .Function("SetDayFreePlay", [](SettingManager& all, Name key) { all.SetDayFreePlay(storedName(key)); })
      .Function("GetFreeCountPlay", [](SettingManager& all, Name key, int free,
                                       bool isOfDay) { return all.GetFreeCountPlay(storedName(key), free, isOfDay); })
      .Function("SetFreeCountPlay",
                [](SettingManager& all, Name key, bool isOfDay) { all.SetFreeCountPlay(storedName(key), isOfDay); });
}

// The app shows these scores until the service has told its own.
static void keepScore(CacheManager& cache, Name user, int unit, int stage, const QEMBOStageScoreInfo& score) {
  if (user != ID::usrId) throw std::invalid_argument("scripts keep scores of the child who plays, and of no other");
  cache.CacheStageScore(user, unit, stage, score);
}

ANNOUNCE(settingsForScripts) {
  offerKeys(Offer("SettingKey"));
  offerKeys(Offer("Key").Constant("EnterMap", "EnterMap"));
  Offer::Class<SettingManager>("SettingManager")
      .Function("AddValueChangeListener", listenTo)
      .Function("RemoveValueChangeListener", stopListening);
  OFFER(CacheManager, GetStageScore, GetUnitScore, Clear).Function("CacheStageScore", keepScore);
  offerToKeep<SettingManager>(Offer("SettingManager"));
  offerToKeep<CacheManager>(Offer("CacheManager"));
  offerFreePlays(Offer("SettingManager"));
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

static bool showPage(Name url) {  // one for a press
  static double answered = -1;
  if (!PageWatch::MayTurn("open a browser") || answered == ScriptState::latestClick) return false;
  answered = ScriptState::latestClick;
  return PlatformCallBack::ShowWebUrl(ownPage(url));
}

ANNOUNCE(hostForScripts) {
  OFFER(PlatformCallBack, GetDeviceInfo, GetEntry, Toast, CloseWebView, IsWechatInstalled, ShareWebpageToWX, OpenApplet,
        CopyToClipboard, GetPhoneVolume, SetPhoneVolume, CreateSelectImageDialog, GetPermissionStatus,
        DoPermissionChange, GotoSettings, goodlessScore, IOSHasRestore)
      .Function("ShowWebUrl", showPage)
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
