/*
 * Shows how a match ended and lets the child spend a tool on it, play again, see the ranks or
 * leave. OnEnter takes the result and score change from PkMatch, and ShowResult sets the page by
 * them. Anything about tools first flushes the Outbox and then checks PkRules::HasReported,
 * because the service must have the match before a tool can act on it. isPressProp guards the tool
 * from the press until its outcome is known, and stays set once a tool was used.
 */
#include "app/pk/PKOverPanel.h"

#include <utility>

#include "app/content/EntranceManager.h"
#include "app/core/AppConfig.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PKScenePanel.h"
#include "app/pk/PkMatch.h"
#include "app/pk/PkRules.h"
#include "app/pk/PkToday.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"

namespace app {

static constexpr size_t longestName = 6;

static const QEMBOUserInfo& child() { return QB::Account->GetUserInfo(); }

void PKOverPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(btn_again, {this, &PKOverPanel::OnBtnAgainClick});
  UIEventManager::AddOnClickHandler(btn_rank, {this, &PKOverPanel::OnBtnTopClick});
  UIEventManager::AddOnClickHandler(btn_prop, {this, &PKOverPanel::OnBtnPropClick});
  UIEventManager::AddOnClickHandler(closeBtn, {this, &PKOverPanel::OnBtnCloseClick});
  // OnEnter's tween grows the page from here to full size.
  root->scale = {};
}

void PKOverPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  Input::pageTurned(true);
  if (const Param* given = args.get<Param>()) mParam = *given;
  // Copied from the match, so the page and its tool go on working with the result it was opened
  // for.
  result = PkMatch::Instance()->pkResult;
  changeScore = PkMatch::Instance()->brainChange;
  UIEventManager::SetAsDefault(btn_rank);
  SoundMgr::Instance()->StopAllClip();
  phoName->text = StringHelper::CutNickName(child().nickname, longestName);
  // A match without a result sets none of the win or loss parts, and OnBtnPropClick does nothing
  // either.
  if (result != PkResultTypeEnum::Null) ShowResult();
  SetBrainScoreUI(child().brainScore);
  tween(root, 0.5).scaleTo(1).ease(Ease::OutBack);
}

// ---- the result ----

void PKOverPanel::ShowResult() {
  // Whatever is not a win is shown as a loss, which is why OnEnter keeps Null away from here.
  WinUI->setActive(IsWin());
  strengthen->setActive(IsWin());
  LoseUI->setActive(!IsWin());
  protect->setActive(!IsWin());
  const std::string change = std::to_string(changeScore);
  // A loss brings its own minus sign: a win of 20 shows +20 in green, a loss of -15 shows -15 in
  // red.
  if (changeScore == 0) addSubScoreText->text = "启明值不变";
  else addSubScoreText->text = (IsWin() ? "启明值<c=#1B7F3C>+" : "启明值<c=#D6304A>") + change + "</c>";
  SoundMgr::Instance()->PlayClip(IsWin() ? "SoundPkWin" : "SoundPkLose");
  SoundMgr::Instance()->PlayClip(IsWin() ? "EffectPKWin" : "EffectPKLose");
  Outbox::Instance()->Flush({this, &PKOverPanel::CountTools});
  // Waits a frame, so that the popup opens after this page has finished entering.
  after(nextFrame(), [] {
    if (PkToday::Instance()->TakeNews()) PanelMgr::OpenPopUp("今天PK次数达到5次，增加3积分奖励");
  });
}

// ---- the tool ----

void PKOverPanel::CountTools() {
  if (!PkRules::HasReported()) return;  // the service is away, and the page asks for no network
  QB::Prop->GetOwnedProp(
      ID::usrId, whileAlive(this, [this](const QEMBOPropInfo& tools) { SetPropNumUI(CountOfFittingTool(tools)); }));
}

void PKOverPanel::OnBtnPropClick() {
  if (result == PkResultTypeEnum::Null) return;
  // The flag is set in the same step that tests it, so a second press is turned away while the
  // first still waits for the service.
  if (std::exchange(isPressProp, true)) return PanelMgr::OpenPopUp("您已经使用道具，不能重复使用！");
  Outbox::Instance()->Flush({this, &PKOverPanel::AskForTools});
}

// The service has to know of the match first: what a tool changes follows from it.
void PKOverPanel::AskForTools() {
  if (PkRules::HasReported()) return QB::Prop->GetOwnedProp(ID::usrId, {this, &PKOverPanel::UseTool});
  // Nothing was spent, so the button is freed for another try.
  isPressProp = false;
  PopWindowPanel::Regret(Outcome(Outcome::Unanswered).Words());
}

// A tool that is used up takes effect, even when the child has left the page by then.
void PKOverPanel::UseTool(const QEMBOPropInfo& tools) {
  const int count = CountOfFittingTool(tools);
  // The button stays locked only if a tool is really about to be used: with none left, or nothing
  // to change, it opens again.
  isPressProp = count > 0 && changeScore != 0;
  if (count < 1)
    return PanelMgr::OpenPopUp(
        Outcome::latest.Words(IsWin() ? "启明加倍数量不足！不能使用！" : "免扣启明道具数量不足！不能使用！"));
  if (changeScore == 0) return PanelMgr::OpenPopUp("启明值没有变，道具留着下次用吧！");
  const Ref<PKOverPanel> page = this;
  // The amount is positive either way. After a win of 20 another 20 are added, which doubles it;
  // after a loss of -15 the 15 are given back.
  const int change = IsWin() ? changeScore : -changeScore;
  PkRules::UseTool(IsWin() ? AppConfig::propCode_jiabei : AppConfig::propCode_dunpai, change, [=](bool isUsed) {
    // The reply may come when the page is gone, so each use of it is behind this check.
    if (page) page->isPressProp = isUsed;  // otherwise the child may try again
    if (!isUsed || !page) return;
    page->SetPropNumUI(count - 1);
    page->SetBrainScoreUI(child().brainScore);
    page->tween(page->brainScore->node(), 0.25).scaleTo(1.4f).yoyo();
    SoundMgr::Instance()->PlayClip("EffectReward");
  });
}

// ---- ways on ----

void PKOverPanel::OnBtnAgainClick() {
  const bool isEntrance = QB::Entrance->IsEntrance();
  // Each way takes a match from its own allowance. At an entrance the page stays open behind the
  // membership offer.
  if (isEntrance && !PkRules::TakeEntranceMatch()) return PkRules::OfferMembership();
  if (!isEntrance && !PkRules::TakeFreeMatch()) {
    // Leaves first, so that the message appears over the page the child returns to.
    OnBtnCloseClick();
    return PanelMgr::OpenPopUp("免费的次数用完啦，明天又可以免费玩！");
  }
  UIManager::Instance()->PushPanelAsync(UIPanelType::PKScene, true,
                                        {PKScenePanel::Param::Create(mParam.rivalHeadFrameUrl, mParam.integral)});
}

void PKOverPanel::OnBtnTopClick() {
  // The result page goes before the ranks open, so going back from them does not lead here again.
  UIManager::Instance()->PopPanel(true);
  UIManager::Instance()->PushPanel(UIPanelType::Season, true, {mParam.integral});
}

void PKOverPanel::OnBtnCloseClick() {
  UIManager::Instance()->PopPanel(true);
  leaveBattle(mParam.integral);
}

COMPONENT(PKOverPanel)

}  // namespace app
