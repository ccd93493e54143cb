/*
 * Stages one match: two avatars climb a ladder while the games run in the host. OnEnter resets
 * everything and asks for the child's tools; then Begin prepares rival and match, and StartGame
 * sets them going after a short signal. From there update drives the match, the waiting between
 * games and the rival's climb. PkMatch holds the shared state, and its flags isStartPk, isPKOver
 * and isLoadingGame decide what the page may do. Leaving by any way marks the match as over before
 * the game is unloaded.
 */
#include "app/pk/PKScenePanel.h"

#include <utility>

#include "app/account/EyeShieldManager.h"
#include "app/account/PropManager.h"
#include "app/account/UsageLog.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkMatch.h"
#include "app/pk/PkRival.h"
#include "app/pk/QuitPKGamePanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

using enum PKScenePanel::PkPlayerType;

// Seconds
static constexpr double startSignal = 1, climbTime = 0.45, quitGuard = 0.3;
static constexpr double longLoading = 2, longestLoading = 180;  // then it can be left; then the network is given up

static PkMatch& match() { return *PkMatch::Instance(); }

void PKScenePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(closeBtn, {this, &PKScenePanel::OnCloseBtnClick});
  closeBtn->get<Button>().setSelectable(false);  // the remote has a key for it, and OK belongs to the game
  // Paired with the removal in destroyed, which must name the same object and method.
  QB::EyeShield->AddExitEyeShieldPanelAction({this, &PKScenePanel::PushPkHome});
  match().SetScenePnl(*this, *host);
  match().Register({this, &PKScenePanel::RestartGame}, {this, &PKScenePanel::PlayerClimb});
  logUsage("pk_home", "pk");
}

void PKScenePanel::destroyed() {
  // The manager may be gone already when the app shuts down.
  if (QB::EyeShield) QB::EyeShield->RemoveExitEyeShieldPanelAction({this, &PKScenePanel::PushPkHome});
}

// ---- before the start ----

void PKScenePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Without arguments the earlier rival and price are kept; arguments that hold no Param reset
  // both to their defaults.
  if (args.size() > 0) mParam = args.get<Param>() ? *args.get<Param>() : Param();
  stopAll();
  isPopQuit = isNeedToUseProp = false;
  PKHomePanel::ShowPagesBelow(false);
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Pk;
  SoundMgr::Instance()->PlayBGM("BGMPKScene");
  match().Reset();
  match().UnloadGame("准备好了吗？");
  host->SetPause(false);
  PkQuestionMgr::Instance()->isNeedTips = PkQuestionMgr::Instance()->hasHelped = false;
  // The winner's spinning light from an earlier match repeats without end, so it has to be stopped
  // here.
  tweener.stop();
  guangsu->setActive(false);
  MoveLevel(Rival, 1);
  MoveLevel(User, 1);
  ShowSelfInfo();
  ShowRivalInfo();
  // The match does not begin until this answer has come, since the number of tips decides between
  // the offer and an immediate start.
  QB::Prop->GetOwnedProp(ID::usrId,
                         whileAlive(this, [this](const QEMBOPropInfo& tools) { OfferTips(tools.tipCount); }));
}

void PKScenePanel::OfferTips(int tipCount) {
  if (tipCount < 1) return Begin();
  ProInit();  // the counters show behind the offer
  // Set before the offer opens. The match then waits: when the offer closes, OnResume finds the
  // flag and calls Begin.
  isNeedToUseProp = true;
  UIManager::Instance()->PushPanel(UIPanelType::PropTips);
}

void PKScenePanel::Begin() {
  // Cleared first, otherwise each later return to the scene, for instance from the quit question,
  // would begin the match anew.
  isNeedToUseProp = false;
  Init({this, &PKScenePanel::StartGame});
}

void PKScenePanel::Init(Handler<> complete) {
  // The handler given to the match comes last, so rival and counters have been set up by the time
  // StartGame can run.
  PkRival::Instance()->Init();
  ProInit();
  match().Init(std::move(complete));
}

void PKScenePanel::StartGame() {
  SoundMgr::Instance()->PlayClip("SoundPkStart");
  // The first game is fetched during the start signal, which shortens the wait after it.
  host->Prefetch(match().GetUnit(1), match().GetLevel(1));
  after(startSignal, [] {
    // The match can end within that second, for example when the page is left; nothing may start
    // then.
    if (match().isPKOver) return;
    match().PlayNextPKGame();
    PkRival::Instance()->Play();
    // Set last, because update stays idle until it is true and needs a game and a rival that are
    // already running.
    match().isStartPk = true;
  });
}

// ---- the two on the ladder ----

void PKScenePanel::ShowSelfInfo() { myPhoName->text = "我"; }  // its face follows the child by itself

void PKScenePanel::ShowRivalInfo() {
  constexpr size_t longestName = 4;
  PkRival& rival = *PkRival::Instance();
  // Holds the text node and not the page, and checks it, since a nickname may arrive after the
  // page has gone.
  const auto showName = [name = rivalPhoName](const std::string& text) {
    if (name) StringHelper::SetTextWithEllipsis(*name, text, longestName);
  };
  const std::optional<SeasonRankItemData>& ranked = mParam.rivalInfo;
  const bool showsFrames = !QB::Account->GetUserInfo().photoFrameUrl().empty();  // no envy of what the child lacks
  // A child without a frame sees none on the rival. Otherwise a ranked rival shows its own, and
  // any other the one handed over in Param.
  rivalFrame = !showsFrames ? "" : ranked ? ranked->photoFrame : mParam.rivalHeadFrameUrl;
  if (ranked) rivalHead = ranked->head;
  ShowRivalFace();
  showName(ranked ? ranked->name : rival.nick);
  // A ranked rival brings name and picture along; the rest is for one made up on the spot.
  if (ranked) return;
  // Until the nickname arrives, the empty name set above stands.
  if (rival.nick.empty()) rival.RandomNick([=] { showName(PkRival::Instance()->nick); });
  rival.GetHeadUrl(whileAlive(this, [this](const std::string& url) {
    rivalHead = url;
    ShowRivalFace();
  }));
}

void PKScenePanel::ShowRivalFace() { rivalInfo->child("HeadImg").get<Avatar>().Show(rivalHead, rivalFrame); }

static void showCount(Node& counter, int count) {
  setText(counter.child("CountValue"), count);
  counter.child("Icon2").setActive(count > 0);
}

void PKScenePanel::ProInit() {
  QB::Prop->GetOwnedProp(ID::usrId, whileAlive(this, [this](const QEMBOPropInfo& tools) {
                           showCount(*tiShi, tools.tipCount);
                           showCount(*shuangBei, tools.strengthCount);
                           showCount(*free, tools.protectCount);
                         }));
}

Vec PKScenePanel::GetOffset(int level, PkPlayerType who) {
  static constexpr Vec offsets[][2] = {{{42, -90}, {51.4f, 80}},          {{46.7f, -90.2f}, {54, 80}},
                                       {{49.2f, -90.2f}, {54.7f, 79.9f}}, {{50.4f, -90.2f}, {46.2f, 79.9f}},
                                       {{53.2f, -89.8f}, {46, 80}},       {{88.8f, -89}, {86.1f, 80.8f}}};
  // Level 2 takes the second row, and who picks the column. A level outside the table, such as 0
  // or 7, falls back to the very first entry.
  return level < 1 || level > int(std::size(offsets)) ? offsets[0][0] : offsets[level - 1][int(who)];
}

void PKScenePanel::MoveLevel(PkPlayerType who, int level) {
  // Levels off the ladder are ignored, so the avatar stays where it is.
  if (level < 1 || level > PkMatch::topStep) return;
  Node& avatar = who == User ? *selfInfo : *rivalInfo;
  avatar.setActive(level < PkMatch::topStep);
  // The top step has no place for the avatar: it is hidden above, and the winner's picture takes
  // over.
  if (level == PkMatch::topStep) return ShowWinner(who);
  Node& step = *levelPos.at(size_t(level - 1));
  // Asking for the step it already stands on changes nothing, so a climb under way is not started
  // again.
  if (avatar.parent() == &step) return;
  // An unfinished climb would go on pulling the avatar towards its offset on the former step.
  Tween::stopAll(avatar);
  avatar.moveTo(step);
  avatar.rotation = step.rotation * -1;  // upright, however the step is turned
  avatar.scale = {1, 1, 1};
  // The first step is the starting place and is taken at once; higher ones are climbed in 0.45
  // seconds.
  if (level == 1) avatar.position = GetOffset(level, who);
  else tween(avatar, climbTime).moveTo(GetOffset(level, who)).ease(Ease::OutBack);
}

void PKScenePanel::ShowWinner(PkPlayerType who) {
  const QEMBOUserInfo& child = QB::Account->GetUserInfo();
  guangsu->setActive(true);
  Avatar& face = guangsu->child("HeadImg").get<Avatar>();
  if (who == User) face.Show(child.headImage, child.photoFrame);
  else face.Show(rivalHead, rivalFrame);
  // Unscaled, so it keeps turning when game time is slowed or halted. The handle is kept for
  // OnEnter to stop it.
  tweener = tween(guangsu->child("Effect"), 1).turnBy({0, 0, 180}).ease(Ease::Linear).repeat().unscaled();
}

// ---- while the match runs ----

void PKScenePanel::update() {
  BasePanel::update();
  if (!inThisPanel || !match().isStartPk || match().isPKOver) return;
  // While no game is there yet, neither the win test nor the rival runs, so the rival gains
  // nothing from a slow network.
  if (match().isLoadingGame && !host->game()) return WatchLoading();
  // The child's win is tested before the rival moves, so in a shared frame the child comes first;
  // PkRivalUpdate then sees isPKOver and stops.
  match().TestGameWin();
  match().PlayIntervalWaiting();
  PkRivalUpdate();
}

void PKScenePanel::PkRivalUpdate() {
  PkRival& rival = *PkRival::Instance();
  // Think gets the time of this frame and answers true when the rival has moved on; in other
  // frames there is nothing to show.
  if (match().isLoadAllGame || match().isPKOver || !rival.Think(Time::delta)) return;
  MoveLevel(Rival, rival.count);
  // Reaching the top decides the match against the child, after MoveLevel has shown the rival as
  // the winner.
  if (rival.count >= PkMatch::topStep) match().Decide(PkResultTypeEnum::Lose);
}

void PKScenePanel::WatchLoading() {
  if (!host->IsLoading()) return;  // it has failed, and the host says so
  const double waited = match().loadingTimer += Time::delta;
  // After 2 seconds of loading the button appears, and with it OnBackHandler accepts the back key
  // during loading.
  if (waited > longLoading) ShowCloceButton(true);
  if (waited <= longestLoading) return;
  Log::Error("网络超时！！！！");
  UIManager::Instance()->PushPanelAsync(UIPanelType::NoNet);
}

// ---- pausing and leaving ----

void PKScenePanel::OnCloseBtnClick() {
  // One question at a time, and only during a running match: before the start or after the end
  // there is nothing to give up.
  if (isPopQuit || !match().isStartPk || match().isPKOver) return;
  isPopQuit = true;
  if (const Ref<Node> focus = Input::focus)
    Log::Info("pkPauseObj: " + focus->name() + " parent name: " + focus->parent()->name());
  // The scene is covered within this call, so the match cannot be decided before the question shows.
  UIManager::Instance()->PushPanelAsync(UIPanelType::QuitPKGame, false,
                                        {QuitPKGamePanel::Param::Create(mParam.integral)});
}

// Nobody gives up a match by a key while its next game is on its way, unless that takes long.
void PKScenePanel::OnBackHandler() {
  if (!match().isLoadingGame || closeBtn->active()) OnCloseBtnClick();
}

void PKScenePanel::OnPause() {
  BasePanel::OnPause();
  // Any page on top of the scene pauses the game, including the quit question; OnResume lets it go
  // on.
  host->SetPause(true);
}

void PKScenePanel::OnResume() {
  BasePanel::OnResume();
  Log::Info(std::string("PK Scene OnResume PkQuestionMgr.Instance.isStartPk:") +
            (match().isStartPk ? "True" : "False"));
  // For 0.3 seconds the quit question cannot open again, so the key that has just closed it does
  // not bring it back. Real seconds are used, independent of the game's clock.
  isPopQuit = true;
  after(realSeconds(quitGuard), [this] { isPopQuit = false; });
  host->SetPause(false);
  // True only after the tips offer: this is where a match that waited for it begins.
  if (isNeedToUseProp) Begin();
}

void PKScenePanel::OnExit() {
  BasePanel::OnExit();
  // Marking the match as over comes first, so a start signal still pending finds it ended and
  // plays nothing.
  match().SetPkOver();
  host->Unload();
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Pkhome;
  PKHomePanel::ShowPagesBelow(true);
}

// After a rest for the eyes a match that was under way is over, at no cost: the next one is paid for already. One that
// was decided keeps its result.
void PKScenePanel::PushPkHome() {
  if (match().isPKOver) return;
  match().SetPkOver();
  host->Unload();
  // The price is copied for the next frame. Questions lying over the scene are removed before the
  // lobby is opened, so none of them is left on top of it.
  after(nextFrame(), [price = mParam.integral] {
    UIManager& ui = *UIManager::Instance();
    for (const UIPanelType question : {UIPanelType::QuitPKGame, UIPanelType::PropTips})
      if (ui.GetPanel(question)) ui.RemovePanel(question);
    returnToLobby(price);
  });
}

COMPONENT(PKScenePanel)

}  // namespace app
