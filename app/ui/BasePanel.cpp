/*
 * Keeps what all screens share as they are entered, covered, resumed and closed. Each of these
 * hooks goes through BecomeCurrent, which sets inThisPanel and, with it, whether the panel takes
 * input. update() reads keys only while that flag is set. The focused control is kept on a pause,
 * given back on a resume and forgotten on exit.
 */
#include "app/ui/BasePanel.h"

#include <utility>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/ui/InputMgr.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"

namespace app {

void BasePanel::wake() {
  if (!loading) loading = node().find("loading");
  if (loading) loading->setActive(false);
  if (!overPage) overPage = node().find("overPage");
}

void BasePanel::PopIn(Node& sheet) {
  sheet.scale = {0.6f, 0.6f, 1};
  tween(sheet, 0.2).scaleTo(1).ease(Ease::OutBack).unscaled();
}

void BasePanel::HidePagesBeneath() {
  for (const auto& [type, page] : UIManager::Instance()->PeekAllPanel())
    if (page && page.get() != this && page->node().alpha > 0) {
      // Only pages still visible are noted, so one that was hidden already is not brought back by
      // ShowPagesBeneath.
      page->Hide();
      hiddenBeneath.push_back(page->node());
    }
}
void BasePanel::ShowPagesBeneath() {
  for (const Ref<Node>& page : std::exchange(hiddenBeneath, {}))
    if (page) page->alpha = 1;
}

// In a game keys steer, and the game says how they sound.
static bool soundsKeys(const BasePanel& panel) {
  const Ref<UIManager> ui = UIManager::Instance();
  return ui && SoundMgr::Instance() && ui->Current().get() == &panel &&
         ui->GetPanel(UIPanelType::LoadingGame).get() != &panel;
}

// The press of the back key that closed the panel above is still down in that frame; it closes one panel only.
void BasePanel::update() {
  if (inThisPanel && soundsKeys(*this)) SoundMgr::Instance()->PlayKeySoundUpdate();
  if (inThisPanel && currentSince != Time::frame && InputMgr::GetKeyDown(KeyCodeInput::Esc)) OnBackHandler();
}

void BasePanel::BecomeCurrent(bool current) {
  // Must come before inThisPanel changes: it tests the old value, so a panel that is closed while
  // covered does not leave its page twice.
  if (const Ref<SoundMgr> sound = SoundMgr::Instance(); sound && inThisPanel && !current) sound->LeavePage();
  if (current) Input::pageTurned();
  inThisPanel = current;
  currentSince = Time::frame;
  ShowLoading(false);
  // Needed besides ShowLoading, which returns early when the panel has no busy mark.
  SetPanelInteractable(current);
}
void BasePanel::TellVisit() const {
  if (!TrailName().empty()) visited(TrailName());
  if (!AccessName().empty()) accessLog(AccessName());
}
void BasePanel::OnEnter(const Args& args) {
  HideOverPage();
  BecomeCurrent(true);
  ++visits;
  getParams = args;
  TellVisit();
}
void BasePanel::OnPause() {
  Log::Debug("UIManager OnPause : " + node().name());
  BecomeCurrent(false);
  if (Input::focus) currentBtn = Input::focus;
}
void BasePanel::Resume() {
  BecomeCurrent(true);
  if (currentBtn) Input::focus = currentBtn;
}
void BasePanel::OnResume() {
  Resume();
  TellVisit();
}
// Unlike OnResume, this tells the usage trail of no new visit.
void BasePanel::OnResumeWithParams(const Arg&) { Resume(); }
void BasePanel::OnExit() {
  Log::Debug("UIManager OnExit : " + node().name());
  BecomeCurrent(false);
  currentBtn = {};
  getParams = {};
}

void BasePanel::OnCloseButtonClick() { UIManager::Instance()->PopPanel(true); }

void BasePanel::ShowLoading(bool show) {
  if (!loading) return;
  loading->setActive(show);
  // Taking the mark off a covered panel must not make it interactable.
  SetPanelInteractable(inThisPanel && !show);
}

}  // namespace app
