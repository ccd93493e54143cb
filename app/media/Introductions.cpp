/*
 * Carries what both kinds of introduction share: choosing the panel for a package, laying cards
 * out side by side and moving between them. OnEnter takes the packages, sizes the scroll area to
 * one page for each and then calls ShowUI, where the derived panel adds and fills its cards.
 * Finger, arrows and remote all move the same scroll view, whose position decides how the arrows
 * look.
 */
#include "app/media/Introductions.h"

#include "app/content/EntranceManager.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// The package at index decides the panel for the whole list. An index outside the list throws,
// through at().
void IntroductionPanel::Open(const std::vector<QEMBOExtraPkgItem>& packages, int index) {
  const bool isLive = packages.at(size_t(index)).subType == QEMBOExtraPkgItem::live;
  UIManager::Instance()->PushPanel(isLive ? UIPanelType::LiveIntroduction : UIPanelType::EpisodeIntroduction, false,
                                   {Param::Create(packages, index)});
}

void IntroductionPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("TopPanel/btn_back"), {this, &IntroductionPanel::OnBackClick});
  UIEventManager::AddOnClickHandler(leftImg, [this] { pages->SnapTo(pages->NearestPage() - 1); });
  UIEventManager::AddOnClickHandler(rightImg, [this] { pages->SnapTo(pages->NearestPage() + 1); });
  pages->view().moved.add({this, &IntroductionPanel::ScrollValueChanged});
  pages->OnPageChange.add([] { SoundMgr::Instance()->PlayEffect(EffectId::Drag); });
}

void IntroductionPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Without a Param, the packages of the last entry are kept.
  if (const Param* given = args.get<Param>()) param = *given;
  const int count = int(param.pkgList.size());
  if (param.curIndex >= 0 && param.curIndex < count) {
    const std::string& pkgCode = param.pkgList[size_t(param.curIndex)].pkgCode;
    Log::Debug(pkgCode);
    QB::Trail->EnterDramaDetail(ID::usrId, pkgCode);
  } else {
    param.curIndex = 0;
  }

  Node& content = pages->view().content();
  // The panel can be entered again, and the old cards would otherwise lie under the new ones.
  content.destroyChildren();
  // Has to be set before the pages are counted and the first one is placed. Three packages on
  // pages 800 wide make a content of 2400.
  content.size.x = pages->node().size.x * float(count);
  pages->InitScrollRect(count);
  pages->SetInitPos(param.curIndex);
  // Called by hand so that the arrows are right from the start, even if nothing has moved yet.
  ScrollValueChanged();
  ShowUI();
}

// Collects depth first, so in the order of the scene. Buttons that aren't running are left out,
// which is why a card has to be filled before its buttons are gathered.
static void buttonsIn(Node& node, std::vector<Ref<Button>>& found) {
  if (const Ref<Button> button = node.has<Button>(); button && node.running()) found.push_back(button);
  for (Node* child : node.children()) buttonsIn(*child, found);
}

Node& IntroductionPanel::AddCard(int index) {
  const bool isTight = ScreenComparisonUtil::IsPhoneResolution() || ScreenComparisonUtil::IsPadResolution();
  const float contentSize = isTight ? 0.9f : 1;
  Node& content = pages->view().content();
  Node& card = cardPrefab->clone(content);
  card.scale = {contentSize, contentSize, 1};
  card.anchor = {-1, 1};
  // The centre of the card's page, measured from the top left corner: on pages 800 wide, card 2
  // stands at 2000.
  card.position = {(float(index) + 0.5f) * pages->node().size.x, -content.size.y / 2};
  card.setActive(true);
  return card;
}

void IntroductionPanel::LetRemoteTurnTo(Node& card, int index) {
  std::vector<Ref<Button>> buttons;
  buttonsIn(card, buttons);
  for (const Ref<Button>& button : buttons) {
    button->selected.add([this, index] {
      // Without this test, a button selected on the page that already shows would start another
      // snap.
      if (pages->NearestPage() != index) pages->SnapTo(index);
    });
    // Repeated for the buttons of the first card, so with several the last one found ends up with
    // the focus.
    if (index == param.curIndex) Input::focus = button->node();
  }
}

void IntroductionPanel::ScrollValueChanged() {
  const auto show = [](Node& arrow, bool leadsOn) {
    arrow.child("bright").setActive(leadsOn);
    arrow.child("dark").setActive(!leadsOn);
  };
  show(*leftImg, pages->Position() > 0);
  // A lone package has nowhere to lead, whatever position the view reports.
  show(*rightImg, pages->Position() < 1 && param.pkgList.size() > 1);
}

void IntroductionPanel::OnBackClick() {
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else UIManager::Instance()->PopPanel(true);
}

}  // namespace app
