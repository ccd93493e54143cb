#include "app/account/LoginModule.h"

#include "app/account/AuthManager.h"
#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/net/records/SignIns.h"
#include "app/net/records/Stages.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

APP_PART(LoginModule)

void LoginModule::Login(Handler<> complete) {
  loginProgress = 0;
  SignIn(complete);
}

Routine LoginModule::SignIn(Handler<> complete) {
  DataMgr::Instance()->Player = Info();
  paySdk = std::make_shared<PayOtt>();
  DataMgr::Instance()->GetUnitUnlockStarsConfig();  // nobody waits for it

  StartSteps user;
  user.Begin("user id", [this](Handler<> done) { paySdk->GetUserId([=](const std::string&) { done(); }); });
  while (!user.Over()) co_await nextFrame();
  loginProgress = 0.2f;

  StartSteps record;
  record.Begin("login", [](Handler<> done) { QB::Account->Login(ID::usrId, [=](bool) { done(); }); });
  record.Begin("entitlement", [](Handler<> done) { QB::Auth->Auth(ID::usrId, [=](bool) { done(); }); });
  while (!record.Over()) co_await nextFrame();
  TakeRecord();
  QB::Trail->Initialize(ID::usrId);
  QB::Trail->UploadDeviceInfo();
  loginProgress = 0.4f;

  StartSteps loads;
  loads.Begin("signed days", {this, &LoginModule::LoadSignDates});
  loads.Begin("coins",
              [](Handler<> done) { QB::Account->GetUserInfo(ID::usrId, [=](const QEMBOUserInfo&) { done(); }); });
  loads.Begin(StartStep::Login);
  while (!loads.Over()) {
    loginProgress = 0.4f + 0.6f * loads.Progress();
    co_await nextFrame();
  }
  loginProgress = 1;
  complete();
}

void LoginModule::TakeRecord() {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  Info& player = DataMgr::Instance()->Player;
  player.usrTableId = user.id;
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

static std::vector<int> numbersOf(const std::string& list) {
  std::vector<int> numbers;
  for (const std::string& piece : StringHelper::Split(list, ',')) numbers.push_back(atoi(piece.c_str()));
  return numbers;
}

void LoginModule::LoadSignDates(Handler<> done) {
  UF_SignGetRequest request;
  request.code = GlobalConfig::Instance()->signCode;
  WebMgr::SignRecoreGet(request, [=](const UF_SignGetResponse& reply) {
    Info& player = DataMgr::Instance()->Player;
    player.isSign = reply.data.isSign > 0;
    player.signDates = numbersOf(reply.data.signRecord);
    done();
  });
}

Routine LoginModule::LoadForMap(Handler<> callBack) {
  StartSteps loads;
  loads.Begin("winning streak", [](Handler<> done) {
    WebMgr::WinningStreakGet({}, [=](const UF_GetWinningStreakResponse& reply) {
      DataMgr::Instance()->Player.winningStreak = reply.data;
      done();
    });
  });
  loads.Begin("prizes", [](Handler<> done) {
    UF_AchievementRequest request;
    request.lessonLevel = AppConfig::lessonLevel;
    WebMgr::AchievementGet(request, [=](const UF_AchievementResponse& reply) {
      Info& player = DataMgr::Instance()->Player;
      player.giftList = numbersOf(reply.data.giftId);
      player.medalList = numbersOf(reply.data.medalId);
      player.achievementList = numbersOf(reply.data.achieveId);
      done();
    });
  });
  loads.Begin(StartStep::Map);
  while (!loads.Over()) co_await nextFrame();
  callBack();
}

// ---- the first page ----

bool LoginModule::CanShowAgreement() { return showAgreement && UIManager::Instance()->Has(UIPanelType::QBService); }

void LoginModule::JumpToFirstPage() {
  bool isOpened = false;
  openEntrance(isOpened);
  if (!isOpened) JumpToMap();
}
void LoginModule::JumpToMap() {
  Preferences::set("EnterMap", 1);
  const QEMBOFontPageConfig& front = QB::Config->GetFontPageConfig();
  UIManager& ui = *UIManager::Instance();
  const bool isFrontFirst = front.show && front.beforeMap && ui.Has(UIPanelType::FontPage);
  if (isFrontFirst) ui.PushPanelAsync(UIPanelType::FontPage, true);
  else ui.PushPanel(UIPanelType::MapPrimary, true);
}

}  // namespace app
