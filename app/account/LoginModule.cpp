/*
 * Settles who plays, loads that user's record and leads on to the first page. SignIn() is the
 * spine: it runs its stages one after another, waits for each without blocking the frame, and
 * publishes its progress as a number that the loading page polls. What arrives goes into the
 * shared player data, which is emptied at the beginning of each sign-in. Results still waiting in
 * the outbox are sent first and counted in where the service may not know them yet. The rest deals
 * with a parent's consent, which other pages ask for through here, and with clearing away pages
 * when the account changes.
 */
#include "app/account/LoginModule.h"

#include "app/account/AuthManager.h"
#include "app/account/RealNamePanel.h"
#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/SettingKey.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/net/Consent.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/TrailManager.h"
#include "app/net/records/SignIns.h"
#include "app/net/records/Stages.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/lists.h"
#include "service/Streak.h"

namespace app {

APP_PART(LoginModule)

static std::vector<int> numbersOf(const std::string& list) {
  std::vector<int> numbers;
  // The list "3,7" gives 3 and 7; a piece that does not begin with a number becomes 0.
  for (const std::string& piece : StringHelper::Split(list, ',')) numbers.push_back(atoi(piece.c_str()));
  return numbers;
}

// The user's id is kept from the moment of asking, so a reply that arrives after a change of user
// is dropped. The step ends in either case.
static void loadStreak(Handler<> done) {
  WebMgr::WinningStreakGet({}, [=, userId = ID::usrId](const UF_GetWinningStreakResponse& reply) {
    if (!reply.code && userId == ID::usrId) {
      int streak = reply.data;
      // Battles that still wait to be sent are missing from the service's number, so they are
      // played onto it in their order.
      for (const auto& waiting : Outbox::Waiting(WebMgr::PkOver)) streak = streakAfter(streak, waiting.winning);
      DataMgr::Instance()->Player.winningStreak = streak;
    }
    done();
  });
}

// Prizes are never taken away, so a failed or late answer takes none.
template <class Lists> static void own(const Lists& prizes) {
  // Adds the ids that are not there yet, so loading the same prizes twice leaves no duplicates: 3
  // and 7 with "7,9" become 3, 7 and 9.
  const auto add = [](std::vector<int>& owned, const std::string& ids) {
    for (const int id : numbersOf(ids))
      if (!isAmong(owned, id)) owned.push_back(id);
  };
  Info& player = DataMgr::Instance()->Player;
  add(player.giftList, prizes.giftId);
  add(player.medalList, prizes.medalId);
  add(player.achievementList, prizes.achieveId);
}
static void loadPrizes(Handler<> done) {
  // Prizes not yet sent are added before asking, so the child has them even if no answer comes.
  for (const auto& waiting : Outbox::Waiting(WebMgr::UpdateAchievement)) own(waiting);
  UF_AchievementRequest request;
  request.lessonLevel = AppConfig::lessonLevel;
  WebMgr::AchievementGet(request, [=, userId = ID::usrId](const UF_AchievementResponse& reply) {
    if (!reply.code && userId == ID::usrId) own(reply.data);
    done();
  });
}

void LoginModule::start() {
  Consent::isTakenBack = false;
  // What the servers know of this channel's build.
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  AppConfig::carrier = PathNetJsonMgr::Instance()->GetCarrier(channel);
  AppConfig::apkVersion = PathNetJsonMgr::Instance()->GetApkVersion(channel);
}

void LoginModule::Login(Handler<> complete) {
  loginProgress = 0;
  SignIn(complete);
}

// The progress stands at 0.2 once the user is known, at 0.4 once the record is in, and reaches 1
// at the end. The callbacks drop success or failure, so a failed step ends like a good one and the
// child still gets in.
Routine LoginModule::SignIn(Handler<> complete) {
  // own() only ever adds, so without a fresh record the next child would keep the prizes of the
  // one before.
  DataMgr::Instance()->Player = Info();
  paySdk = std::make_shared<PayOtt>();
  DataMgr::Instance()->GetUnitUnlockStarsConfig();  // nobody waits for it

  StartSteps user;
  user.Begin("user id", [this](Handler<> done) { paySdk->GetUserId([=](const std::string&) { done(); }); });
  while (!user.Over()) co_await nextFrame();
  loginProgress = 0.2f;

  StartSteps earned;  // first, so that what is loaded below has it
  // With an empty outbox nothing is begun, and a stage without steps counts as over.
  if (!Outbox::Instance()->IsEmpty()) earned.Begin("outbox", [](Handler<> done) { Outbox::Instance()->Flush(done); });
  while (!earned.Over()) co_await nextFrame();

  StartSteps record;
  // Login and entitlement run side by side; both need the user id that the first stage has
  // settled.
  record.Begin("login", [](Handler<> done) { QB::Account->Login(ID::usrId, [=](bool) { done(); }); });
  record.Begin("entitlement", [](Handler<> done) { QB::Auth->Auth(ID::usrId, [=](bool) { done(); }); });
  while (!record.Over()) co_await nextFrame();
  // Has to follow the login step, since it reads the record which that step brings.
  TakeRecord();
  QB::Trail->Initialize(ID::usrId);
  QB::Trail->UploadDeviceInfo();
  loginProgress = 0.4f;

  StartSteps loads;
  loads.Begin("signed days", {this, &LoginModule::LoadSignDates});
  loads.Begin("coins",
              [](Handler<> done) { QB::Account->GetUserInfo(ID::usrId, [=](const QEMBOUserInfo&) { done(); }); });
  loads.Begin("winning streak", loadStreak);
  loads.Begin("prizes", loadPrizes);
  loads.Begin(StartStep::Login);
  while (!loads.Over()) {
    // With half of the loads done this gives 0.4 + 0.6 * 0.5 = 0.7.
    loginProgress = 0.4f + 0.6f * loads.Progress();
    co_await nextFrame();
  }
  // The loop can end without having written 1, and the loading page waits for exactly that.
  loginProgress = 1;
  complete();
}

void LoginModule::TakeRecord() {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  Info& player = DataMgr::Instance()->Player;
  AppConfig::city = user.cityCode.empty() ? "000000" : user.cityCode;
  player.usrTableId = user.id;
  // An empty birthday leaves the default of the fresh record in place.
  if (!user.birthday.empty()) player.birthday = user.birthday;
  player.gradeBase = user.grade;
  player.learnDay = user.learnDay;
  player.like = user.likeCount;
  player.brainScore = user.brainScore;
  player.pkCount = user.pkCount;
  player.pkWinCount = user.pkWinCount;
  player.isFinishFirstLogin = user.isFinishFirstLogin > 0;
  player.isFinishDayTask = user.isFinishDayTask > 0;
  player.wechatOpenId = user.wechatId;
  player.headStore = StringHelper::Split(user.ownHead, ',');
  player.skinStore = StringHelper::Split(user.ownSkin, ',');
}

void LoginModule::LoadSignDates(Handler<> done) {
  UF_SignGetRequest request;
  request.code = GlobalConfig::Instance()->signCode;
  WebMgr::SignRecoreGet(request, [=](const UF_SignGetResponse& reply) {
    Info& player = DataMgr::Instance()->Player;
    player.isSign = reply.data.isSign > 0;
    // Replaced as a whole, not added to, so a further load does not double the days.
    player.signDates = numbersOf(reply.data.signRecord);
    done();
  });
}

// Repeats two of the loads of the sign-in. That does no harm: prizes are added without duplicates,
// and the streak is worked out anew from the service's number.
Routine LoginModule::LoadForMap(Handler<> callBack) {
  StartSteps loads;
  loads.Begin("winning streak", loadStreak);
  loads.Begin("prizes", loadPrizes);
  loads.Begin(StartStep::Map);
  while (!loads.Over()) co_await nextFrame();
  callBack();
}

// ---- the first page ----

bool LoginModule::CanShowAgreement() { return showAgreement && UIManager::Instance()->Has(UIPanelType::QBService); }

std::string LoginModule::AgreementVersion() {
  const QEMBOH5Config* protocol = QB::Config->GetH5Config(QEMBOH5Type::PrivacyProtocolVersion);
  return protocol ? protocol->version : "";
}

// The opener is taken by value because the routine outlives the call and would lose a reference to
// the caller's text.
Routine LoginModule::AskForConsent(std::string opener, Handler<> agreed) {
  // The stored version is the yardstick for the scripts' answer: a different one that is not empty
  // means that the parent has agreed.
  const std::string before = Preferences::text(SettingKey::AggrementVersion);
  const auto isOpen = [] { return bool(UIManager::Instance()->GetPanel(UIPanelType::Lua)); };
  const auto hasAgreed = [before] {  // whichever way a script keeps the answer
    const std::string now = Preferences::text(SettingKey::AggrementVersion);
    return ID::isAgreeProtocol || (now != before && !now.empty());
  };
  // On this channel the condition ends early, so the scripts' page is not even opened and the
  // app's own page asks.
  const bool isScripts =
      !isChannel(ChannelEnum::duvuzadi_mobile) && QEMBOCS2LuaBridge::OpenLuaPanel("QBService", opener);
  if (isScripts) {
    while (!isOpen()) co_await nextFrame();
    // The time is set once the page is really open and goes back to infinity when it is done, so
    // that no moment outside this span can count as later.
    scriptsAskSince = Time::realNow;
    while (isOpen() && !hasAgreed()) co_await nextFrame();
    scriptsAskSince = HUGE_VAL;
  }
  // One of the two gets `agreed`, not both. A scripts' page closed without an answer leads to the
  // app's own.
  if (isScripts && hasAgreed()) agreed();
  else showAgreement(agreed);
}

// The start asks before it knows any user, so the consent stands under none.
void LoginModule::GiveConsent() {
  ID::isAgreeProtocol = true;
  Consent::isTakenBack = false;
  // Keeps the version that is asked for now, so that the start stays quiet until a higher one is
  // configured.
  Preferences::set(SettingKey::AggrementVersion, AgreementVersion());
  Preferences::set(SettingKey::AggrementProtocolLoading, "true");
}
// Undoes both stored marks, because the channels differ in which of them they go by at the start.
void LoginModule::TakeBackConsent() {
  ID::isAgreeProtocol = false;
  Consent::isTakenBack = true;
  Preferences::remove(SettingKey::AggrementVersion);
  Preferences::remove(SettingKey::AggrementProtocolLoading);
}

void LoginModule::JumpToFirstPage() {
  bool isOpened = false;
  // The flag goes in by reference; an entrance that opens another page sets it, and the map is
  // left out.
  openEntrance(isOpened);
  if (!isOpened) JumpToMap();
}

static void openFirstPage() {
  Preferences::set("EnterMap", 1);
  const QEMBOFontPageConfig& front = QB::Config->GetFontPageConfig();
  UIManager& ui = *UIManager::Instance();
  // The front page needs all three: it is switched on, is meant to come before the map, and exists
  // in this build. Otherwise the map opens.
  const bool isFrontFirst = front.show && front.beforeMap && ui.Has(UIPanelType::FontPage);
  if (isFrontFirst) ui.PushPanelAsync(UIPanelType::FontPage, true);
  else ui.PushPanel(UIPanelType::MapPrimary, true);
}
static void removePagesBelow(UIPanelType page) {
  UIManager& ui = *UIManager::Instance();
  // Walks over a copy, since removing a panel changes the list that is being read. The eye shield
  // and the no-network panel belong to no user and stay.
  for (const auto& [type, panel] : std::map(ui.PeekAllPanel()))
    if (type != page && type != UIPanelType::EyeShield && type != UIPanelType::NoNet) ui.RemovePanel(type);
}
void LoginModule::ChangeAccount(Handler<> onMap) {
  Login([=, this] {
    // The old pages go only after the sign-in has ended; until then the login page lies over them
    // and shows that something is loading.
    removePagesBelow(UIPanelType::Login);
    JumpToMap();
    onMap();
  });
}
void LoginModule::LeaveAccount(const std::string& guest) {
  ID::usrId = guest;
  removePagesBelow(UIPanelType::Set);
  // The login page recognises these exact words and offers a change of player; any other argument
  // is taken for a closed account.
  UIManager::Instance()->PushPanel(UIPanelType::Login, true, {"logged out"});
}
// The real-name check stands before the map here, for the start as well as for a change of
// account.
void LoginModule::JumpToMap() { RealNamePanel::Check(Handler<>(openFirstPage)); }

}  // namespace app
