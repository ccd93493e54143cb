/*
 * Runs a two-part screen: a menu built once from server data, and a page that is replaced whenever
 * another menu entry takes the focus. Column data is asked for by code and answered later, so
 * m_CurrentMenuCode records the latest wish and an answer for another code is dropped. SwitchTo is
 * the one path by which a page replaces the last, and the two Show methods differ only in the
 * build step they hand it. Init must have loaded the prefabs before a menu or page is created. The
 * pause flag outlives pages, so one that arrives during a pause starts paused.
 */
#include "app/course/flow/AFlowLayoutUIManager.h"

#include <utility>

#include "app/content/QBDataDecodeHelper.h"
#include "app/course/Visitor.h"

namespace app {

using Buttons = QBFlowLayoutGroupCreater::Buttons;

// When the prefabs cannot be loaded, complete is never called; the host learns of it through
// OnEmpty(true) alone.
void AFlowLayoutUIManager::Init(Handler<> complete) {
  if (flowLayoutPrefabs.LoadResources(*m_ColumnParent)) complete();
  else OnEmpty(true);
}

// Only a weak reference waits for the answer, so a pending request does not keep the manager
// alive. The column's node is checked too, because the callers build their rows under it.
void AFlowLayoutUIManager::WithColumn(const std::string& code, Handler<const QEMBOColumnUIData&> then) {
  QB::Flow->GetColumnData(code, [self = weak_from_this(), then](const QEMBOColumnUIData& data) {
    if (const auto manager = self.lock(); manager && manager->m_ColumnParent) then(data);
  });
}

// ---- the menu ----

static Ref<FlowLayoutGroup> groupIn(Node& parent) {
  // Searches depth first, the node itself before its children, and gives null when no group is
  // found. CreateTopMenu dereferences the result, so a menu node must hold one.
  Ref<FlowLayoutGroup> group = parent.has<FlowLayoutGroup>();
  for (size_t i = 0; i < parent.children().size() && !group; ++i) group = groupIn(*parent.children()[i]);
  return group;
}

void AFlowLayoutUIManager::CreateTopMenu(const std::string& code) {
  WithColumn(code, [=, this](const QEMBOColumnUIData& data) {
    OnEmpty(data.groupUIDatas.empty());
    FlowLayoutGroup& group = *groupIn(*m_MenuParent);
    group.FreezeSliding = true;
    group.SetMobileMove(true);
    group.SetSliding(false, false);
    MenuColumn = QBFlowLayoutGroupCreater::On(group, *this, data, flowLayoutPrefabs, code);
    MenuColumn->Create([this](const Buttons&) { OnMenuCreated(); });
  });
}

void AFlowLayoutUIManager::OnMenuCreated() {
  // The height starts at 10 and grows by that of the menu. A menu 120 high makes 130: the page is
  // laid out 130 lower, and the hidden menu rests at 250 + 130 = 380.
  m_MenuHeightFixed += MenuColumn->FlowLayoutColumn().ContentHeight();
  const Ref<FlowColumn> entries = MenuColumn->FlowLayoutColumn().ColumnAt(1);
  if (!entries || MenuColumn->ColumnUIData().groupUIDatas.size() < 2) return;
  m_DefaultMenuBtn = entries->FirstSelectable();
  // The first page is chosen before preloading, since that sets m_CurrentMenuCode and the preload
  // then leaves out the page already asked for.
  CreateFirstColumn();
  PreloadColumData(MenuColumn->ColumnUIData().groupUIDatas[1]);
  MenuColumn->DefaltButtonShow();
}

void AFlowLayoutUIManager::CreateFirstColumn() {
  const std::string menuCode = MenuColumn->GetColumnCode(enterColumCode);
  if (menuCode.empty() || !MenuColumn->ColumnButton) return;
  // The page is asked for before the focus moves. Focusing the entry selects it and asks for the
  // same code again, which SwitchTo then ignores.
  ShowMenuColumns(menuCode, MenuColumn->ColumnButton->node());
  if (!isPaused) Input::focus = MenuColumn->ColumnButton->node();  // any other entry would turn to its own page
}

// Asks for the pages of the other menu entries with an empty handler, so nothing is built from the
// answers here.
void AFlowLayoutUIManager::PreloadColumData(const QEMBOGroupUIData& entries) const {
  for (const QEMBOButtonUIData& entry : entries.buttonUIDatas)
    if (QBUnifiedMaterialExtraHelper::GetExtra(entry.extra).Type == "menu" && entry.objectCode != m_CurrentMenuCode)
      QB::Flow->GetColumnData(entry.objectCode, {});
}

void AFlowLayoutUIManager::ShowTopMenuPanel(bool show) {
  constexpr float shownAt = 250;
  if (!m_MenuParent || !MenuColumn) return;
  // A menu that comes in must be active before it slides; one that leaves is made inactive only
  // when the slide has ended. The earlier slide is stopped first, so two opposite ones do not pull
  // at the same node.
  if (show) m_MenuParent->setActive(true);
  menuSlide.stop();
  menuSlide = MenuColumn->tween(m_MenuParent, FlowLayoutGroup::slideTime)
                  .yTo(show ? shownAt : shownAt + m_MenuHeightFixed)
                  .ease(Ease::Linear)
                  .then([menu = m_MenuParent, show] { menu->setActive(show); });
}

void AFlowLayoutUIManager::SelectDefaultMenuBtn() {
  if (m_DefaultMenuBtn) Input::focus = m_DefaultMenuBtn->node();
}

// ---- the page ----

void AFlowLayoutUIManager::SwitchTo(const std::string& menuCode, Ref<Node> menuButton,
                                    Handler<FlowLayoutGroup&> build) {
  // The code is stored before the request goes out, so a second call for the same entry returns
  // here even while the first is still waiting.
  if (std::exchange(m_CurrentMenuCode, menuCode) == menuCode) return;
  ReleaseLastMenu();
  WithColumn(menuCode, [=, this](const QEMBOColumnUIData& data) {
    if (menuCode != m_CurrentMenuCode) return;  // the focus has moved on
    // Needed a second time: if the focus goes A, B, A before any answer comes, both answers for A
    // pass the check above, and the later one must release the page the earlier one built.
    ReleaseLastMenu();
    OnEmpty(data.groupUIDatas.empty());
    m_CurrentMenuBtn = menuButton;
    FlowLayoutGroup& group = flowLayoutPrefabs.FlowColumnPrefab->clone(m_ColumnParent).get<FlowLayoutGroup>();
    if (menuButton) group.FindDown(menuButton->get<ButtonBase>());
    CurrentMenu = QBFlowLayoutGroupCreater::On(group, *this, data, flowLayoutPrefabs, menuCode);
    // The pause may have come while the data was on its way, when there was no page to receive it.
    if (isPaused) CurrentMenu->OnPause();
    build(group);
  });
}

void AFlowLayoutUIManager::ShowMenuColumns(const std::string& menuCode, Ref<Node> menuButton) {
  SwitchTo(menuCode, menuButton, [=, this](FlowLayoutGroup& group) {
    group.OnEnterFirstScreen = [this](bool isFirst) {
      isFirstColumn = isFirst;
      ShowTopMenuPanel(isFirst);
    };
    // Called by hand, so that a new page starts with the menu shown and isFirstColumn true even if
    // the last page had been scrolled down.
    group.OnEnterFirstScreen(true);
    CreateColumn(group);
    if (const Ref<ButtonFrame> framed = menuButton ? menuButton->has<ButtonFrame>() : Ref<ButtonFrame>()) {
      framed->CheckboxContent = group.node();
      framed->CheckboxMenuTop = MenuColumn->FlowLayoutColumn().ColumnAt(0)->node();
    }
    group.SetDynamicViewportPosition({0, -m_MenuHeightFixed}, {}, true);
  });
}

void AFlowLayoutUIManager::ShowContentMenuColumns(const std::string& menuCode, Ref<Node> menuButton) {
  SwitchTo(menuCode, menuButton, [this](FlowLayoutGroup& group) {
    // This page gets no OnEnterFirstScreen handler, so scrolling it does not slide the menu. Music
    // waits until the buttons exist, because a video button sets hasVideoButton while it is being
    // filled.
    CurrentMenu->Create([this, &group](const Buttons&) {
      group.FreezeSliding = false;
      CurrentMenu->OnShow();
      if (!CurrentMenu->hasVideoButton) playMainMusic();
      if (!m_MenuParent) DefaltButtonSelect();
    });
    group.SetDynamicViewportPosition({0, -m_MenuHeightFixed}, {}, false);
  });
}

void QBCourseFlowLayoutMgr::CreateColumn(FlowLayoutGroup& flowLayoutGroup) {
  CurrentMenu->Create([this, &flowLayoutGroup](const Buttons&) {
    flowLayoutGroup.FreezeSliding = false;
    flowLayoutGroup.SetMobileMove(false);
    CurrentMenu->OnShow();
    // The first page only sets homePanelIsCreate; from the second one on, switchColumn is true and
    // stays so.
    if (std::exchange(homePanelIsCreate, true)) switchColumn = true;
  });
}

void AFlowLayoutUIManager::ReleaseLastMenu() {
  // CurrentMenu is emptied before the old page is paused and released, so whatever runs meanwhile
  // finds no current page.
  const Ref<QBFlowLayoutGroupCreater> last = std::exchange(CurrentMenu, {});
  if (!last) return;
  last->OnPause();
  last->OnRelease();
  if (last->hasVideoButton) SoundMgr::Instance()->StopClip("BGMMain");
  else playMainMusic();
}

void AFlowLayoutUIManager::DefaltButtonSelect() {
  if (CurrentMenu) CurrentMenu->DefaltButtonSelect();
}
void AFlowLayoutUIManager::ResetFlow() {
  ShowTopMenuPanel(true);
  if (CurrentMenu) CurrentMenu->FlowLayoutColumn().ResetFlow();
  DefaltButtonSelect();
}
void AFlowLayoutUIManager::ResetMenuFlow() {
  ResetFlow();
  // Set last, so the focus ends in the menu whatever button ResetFlow has just selected on the
  // page.
  Input::focus = m_CurrentMenuBtn;
}

// ---- its host comes and goes ----

void AFlowLayoutUIManager::OnResumeMenu() {
  OnInnerResume();
  if (MenuColumn) MenuColumn->OnResume();
}
void AFlowLayoutUIManager::OnPauseMenu() {
  OnInnerPause();
  if (MenuColumn) MenuColumn->OnPause();
}

void AFlowLayoutUIManager::OnResumeColumn() {
  // Cleared even when there is no page yet, so that one still on its way will not start paused.
  // Such a resume leaves no access log.
  isPaused = false;
  if (!CurrentMenu) return;
  CurrentMenu->OnResume();
  AddAccessLog(m_CurrentMenuCode);
}
void AFlowLayoutUIManager::OnPauseColumn() {
  isPaused = true;
  if (CurrentMenu) CurrentMenu->OnPause();
}

void AFlowLayoutUIManager::OnDestroyColum() {
  OnPauseColumn();
  // Both members are emptied before either page is released.
  for (const Ref<QBFlowLayoutGroupCreater>& page : {std::exchange(CurrentMenu, {}), std::exchange(MenuColumn, {})})
    if (page) page->OnRelease();
}

}  // namespace app
