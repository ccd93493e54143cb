/*
 * Runs the entry pages of battles and decides what a match costs before the search begins. PkLobby
 * supplies the buttons, music and greeting, and leaves the play button to the derived page. In
 * PKHomePanel a press is settled by an entrance's allowance, by points or by a free match, and
 * otherwise ends in the membership offer. The price arrives in Param, stays with the page and
 * travels on to the search page; returnToLobby brings it back after the battle.
 */
#include "app/pk/PKHomePanel.h"

#include "app/account/AuthManager.h"
#include "app/account/IntegralData.h"
#include "app/content/EntranceManager.h"
#include "app/core/Announce.h"
#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameMgr.h"
#include "app/home/MapUI.h"
#include "app/net/LogPnlName.h"
#include "app/pk/PKManager.h"
#include "app/pk/PkRules.h"
#include "app/pk/PkSearchPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Hooks the battle pages into MapUI and PanelMgr, which call through these handlers. The -1 opens
// the lobby without a price in points.
ANNOUNCE(battleRoutes) {
  MapUI::setBackPanel = [](UIPanelType panel) { QB::PK->SetBackPanel(panel); };
  PanelMgr::OpenPKFromHome = [] {
    QB::PK->SetBackPanel(UIPanelType::PKHome);
    GameMgr::PushPkHome({PKHomePanel::Param::Create(-1)}, false);
  };
}

// ---- both kinds ----

void PkLobby::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(btn_play, {this, &PkLobby::OnBtnPlayClick});
  UIEventManager::AddOnClickHandler(btn_top, [] { UIManager::Instance()->PushPanel(UIPanelType::Season); });
  UIEventManager::AddOnClickHandler(btn_rule, [] { UIManager::Instance()->PushPanel(UIPanelType::PKRule); });
  currentBtn = btn_play;
}

void PkLobby::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  WebMgr::AddAccessLog(LogPnlName::pk_column);
  // Focus goes back to the button used last, or to play when there is none.
  UIEventManager::SetAsDefault(currentBtn ? currentBtn : btn_play);
  Greet();
  // Played after Greet, whose StopAllClip would cut it off.
  SoundMgr::Instance()->PlayClip("EffectPkIn");
}

void PkLobby::OnResume() {
  BasePanel::OnResume();
  Greet();
}

void PkLobby::Greet() {
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Pkhome;
  SoundMgr& sound = *SoundMgr::Instance();
  sound.StopAllClip();
  sound.PlayBGM("BGMPKHome");
  sound.PlayClip("SoundPk");
}

// An entrance takes precedence over the stored back page. Only the lobby receives the price.
void leaveBattle(int integral) {
  const UIPanelType back = QB::PK->GetBackPanel();
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else if (back == UIPanelType::PKHome) returnToLobby(integral);
  else UIManager::Instance()->PushPanel(back, true);
}
void returnToLobby(int integral) {
  // Without a Param in the arguments, PKHomePanel::OnEnter leaves its stored param alone, which is
  // how an open page keeps its price. 0 is treated like -1.
  GameMgr::PushPkHome(integral > 0 ? Args{PKHomePanel::Param::Create(integral)} : Args(), true);
}

// ---- the usual one ----

void PKHomePanel::ShowPagesBelow(bool show) {
  // The pages stay open and only turn transparent; those that are not open are skipped. Each call
  // with false needs a later one with true, as OnEnter and OnExit do.
  for (const UIPanelType type : {UIPanelType::MapPrimary, UIPanelType::FontPage, UIPanelType::Shopping})
    if (const Ref<BasePanel> page = UIManager::Instance()->GetPanel(type)) page->node().alpha = show ? 1 : 0;
}

void PKHomePanel::wake() {
  PkLobby::wake();
  UIEventManager::AddOnClickHandler(closeBtn, {this, &PKHomePanel::OnCloseClick});
}

void PKHomePanel::OnEnter(const Args& args) {
  PkLobby::OnEnter(args);
  QB::PK->SetBackPanel(UIPanelType::PKHome);  // whatever led here, and wherever an earlier match had begun
  if (const Param* given = args.get<Param>()) param = *given;
  ShowPagesBelow(false);
  // The same test decides in OnBtnPlayClick whether points are taken, so both must change
  // together. With integral 10, no match owed and no paid membership, the label reads 每局10积分; with
  // -1 it is hidden.
  const bool costsPoints = param.integral > 0 && !PkRules::IsOwed() && !membership().isPayOrder();
  node("price").setActive(costsPoints);
  setText(node("price/Text"), "每局" + std::to_string(param.integral) + "积分");
}

void PKHomePanel::OnResume() {
  PkLobby::OnResume();
  WebMgr::AddAccessLog(LogPnlName::pk_column);
}

void PKHomePanel::OnExit() {
  PkLobby::OnExit();
  ShowPagesBelow(true);
  SoundMgr::Instance()->StopAllClip();
}

// The order of the cases counts: an entrance is asked first, and a free match is only taken when
// no points are due.
void PKHomePanel::OnBtnPlayClick() {
  if (QB::Entrance->IsEntrance()) {
    if (PkRules::TakeEntranceMatch()) UIManager::Instance()->PushPanelAsync(UIPanelType::PkSearch, true);
    else PkRules::OfferMembership();
  } else if (param.integral > 0 && !PkRules::IsOwed() && !membership().isPayOrder()) {
    SetPanelInteractable(false);  // who pays gets the match: the page is not left meanwhile
    PointsPurchase::Instance()->Buy({param.integral, "积分购买PK"}, {this, &PKHomePanel::OnBought});
  } else if (PkRules::TakeFreeMatch()) {
    EnterPK();
  } else {
    PkRules::OfferMembership();
  }
}

void PKHomePanel::OnBought(PointsPurchase::Outcome outcome) {
  // Unlocks the page for every outcome, but only if it is still in front.
  SetPanelInteractable(inThisPanel);
  if (outcome == PointsPurchase::Paid) {
    // Noted before the search starts: while the match is owed, another press on play does not
    // charge points again.
    PkRules::Owe();
    EnterPK();
  }
  if (outcome == PointsPurchase::Refused) PointsPurchase::TellRefusal();
}

void PKHomePanel::EnterPK() {
  // The price is copied, because the search may run later from the download page, after the
  // parent's consent.
  const Handler<> search = [price = param.integral] {
    UIManager::Instance()->PushPanelAsync(UIPanelType::PkSearch, true, {PkSearchPanel::Param::Create(price)});
  };
  if (DataMgr::GetDownLoadState()) search();
  else UIManager::Instance()->PushPanelAsync(UIPanelType::DownloadTips, false, {search});  // a parent agrees first
}

void PKHomePanel::OnCloseClick() {
  // The back key ends up here too, so this check is what holds the page during a purchase.
  if (!node().interactable) return;
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else UIManager::Instance()->PopPanel(true);
}

COMPONENT(PKHomePanel)

}  // namespace app
