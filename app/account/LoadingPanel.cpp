// The start-up screen: everything that the app needs before a child can play, step by step, while the bar moves.
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/ScriptStart.h"
#include "app/baselib/Digest.h"
#include "app/core/AppConfig.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/data/GameTables.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/PathUtility.h"
#include "app/net/records/Columns.h"
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

// StartUp() is a routine that goes from step to step and writes `reached`; update() runs beside it
// and moves the bar towards that value. The token fills the bar to 0.1, the data steps to 0.3, the
// scripts to 0.5 and the sign-in to 1.
class LoadingPanel : public BasePanel {
 public:
  Ref<Picture> filled, greeting;
  Ref<Node> walker;
  Ref<Text> message;
  FIELDS(BasePanel, filled, greeting, walker, message)

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    const std::string file = PathUtility::localBackgroudImgPath();
    if (Files::exists(file)) fetched = ImageMgr::ReadTextureFromDisk(file);
    greeting->image = fetched.id();
    greeting->node().setActive(bool(fetched));
    StartUp();
  }
  void update() override;

 private:
  Routine StartUp();
  void ShowScripts(const std::string& state, float part);
  void OnScriptsRun() { areScriptsUp = true; }
  bool NeedsAgreement() const;
  PictureHold fetched;  // from the operators, by the lesson map of an earlier day
  // Both are shares of the full bar, from 0 to 1: `reached` is what the steps have done, `shown`
  // is what the bar draws.
  float reached = 0, shown = 0;
  bool areScriptsUp = false;
};

// ---- the bar ----

// It follows what was reached, and creeps on while an answer is awaited, so that the child sees the app alive.
void LoadingPanel::update() {
  BasePanel::update();
  const float delta = float(Time::realDelta);
  // The creep adds a hundredth per real second and stops at 0.98, so waiting alone cannot fill the
  // bar.
  if (shown < 0.98f) shown += 0.01f * delta;
  // Closes a part of the gap that grows with the frame time: a quarter at 1/48 second. The limit
  // of 1 keeps a long frame from overshooting. When the creep has passed `reached`, the bar waits
  // instead of going back.
  if (reached > shown) shown += (reached - shown) * std::min(1.f, 12 * delta);
  filled->filled = shown;
  const float width = filled->node().size.x;
  // Measured from the middle: with a width of 400 and `shown` at 0.25, the walker stands 100 left
  // of the parent's position.
  walker->position.x = filled->node().parent()->position.x + (shown - 0.5f) * width;
}

void LoadingPanel::ShowScripts(const std::string& state, float part) {
  message->text = state;
  // The scripts own the stretch from 0.3 to 0.5, so a `part` of 0.5 gives 0.4.
  reached = 0.3f + 0.2f * part;
}

// ---- the steps ----

static const StartStep serverTime("server time", StartStep::Data, [](Handler<> done) {
  DateTimeTool::GetServerTime([=](DateTime time) {
    DateTimeTool::Instance()->dateTimeCache = time;
    WebConnector::ServerTimeStampCache = time.seconds * 1000;
    done();
  });
});
static const StartStep scoreTypes("score types", StartStep::Data,
                                  [](Handler<> done) { GameScoreTypeJsonMgr::Instance()->Init(done); });
static const StartStep configuration("configuration", StartStep::Data,
                                     [](Handler<> done) { QB::Config->Initialize(ID::usrId, [=](bool) { done(); }); });
static const StartStep switches("channel switches", StartStep::Data, [](Handler<> done) {
  WebMgr::GetPageDetails({.code = AppConfig::channelConfigData()}, [=](const PageDetailsResponse& reply) {
    // An error code leaves the channel data as it was, and the step ends all the same.
    if (!reply.code) DataMgr::Instance()->SetChannelConfigData(reply);
    done();
  });
});

Routine LoadingPanel::StartUp() {
  // The token has a stage of its own, because the data steps may begin only when it is over.
  StartSteps token;
  token.Begin("token", [](Handler<> done) { WebConnector::GetToKen([=](bool) { done(); }); });
  while (!token.Over()) co_await nextFrame();
  reached = 0.1f;

  StartSteps data;
  data.Begin(StartStep::Data);
  while (!data.Over()) {
    reached = 0.1f + 0.2f * data.Progress();
    co_await nextFrame();
  }

  ScriptStart::run({this, &LoadingPanel::ShowScripts}, {this, &LoadingPanel::OnScriptsRun});
  while (!areScriptsUp) co_await nextFrame();

  // Consent comes before Login(), so no sign-in starts without it. The loop watches the flag that
  // GiveConsent() sets.
  if (NeedsAgreement()) {
    LoginModule::Instance()->AskForConsent("LoadingPanel", Handler<>(LoginModule::GiveConsent));
    while (!ID::isAgreeProtocol) co_await nextFrame();
  }

  LoginModule& login = *LoginModule::Instance();
  login.Login();
  message->text = "正在整理你的星星…";
  // Login() puts the progress back to 0 first, so a 1 left by an earlier sign-in cannot end this
  // loop.
  while (login.loginProgress < 1) {
    reached = 0.5f + 0.5f * login.loginProgress;
    co_await nextFrame();
  }
  while (!NetCheck::reachable) co_await nextFrame();  // the map would push the no-network panel aside
  // Setting both fills the bar at once, without the glide of update().
  reached = shown = 1;
  login.JumpToFirstPage();
}

bool LoadingPanel::NeedsAgreement() const {
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  if (ID::isAgreeProtocol || !LoginModule::CanShowAgreement() || channel == ChannelEnum::zuvire_mobile) return false;
  // This channel goes by the stored mark alone; GiveConsent() writes "true" there.
  if (channel == ChannelEnum::duvuzadi_mobile)
    return QB::Setting->GetString(SettingKey::AggrementProtocolLoading, "false") != "true";
  // On the other channels an empty version asks nothing. Otherwise a higher one asks again: 1.1
  // does after a stored 1.0, a second 1.0 does not.
  const std::string version = LoginModule::AgreementVersion();
  return !version.empty() &&
         Version::ParseFrom(version) > Version::ParseFrom(QB::Setting->GetString(SettingKey::AggrementVersion));
}
COMPONENT(LoadingPanel)

}  // namespace app
