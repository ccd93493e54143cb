/*
 * Turns the column of a page into rows of buttons, spread over frames so that the page fills while
 * it already shows. Create starts a routine that walks the groups: an optional title row, then a
 * row sized from the group's template, then one button for each slot. The vector `buttons` is what
 * the rest works on: positions in it serve the trail, the default focus and the menu's lookup, so
 * tiles that cannot be pressed hold a place too. Pausing and showing are passed on to the
 * creaters, and a pause also reaches buttons made later.
 */
#include "app/course/flow/QBFlowLayoutGroupCreater.h"

#include <cmath>
#include <stdexcept>

#include "app/content/QBDataDecodeHelper.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/OstrelMaterialType.h"
#include "app/ui/PanelMgr.h"
#include "engine/pictures.h"

namespace app {

// Finds the patterns by their paths in the bundle, whose nodes `keeper` then holds. Without the
// bundle it returns before any pattern is set.
bool QBFlowLayoutPrefabs::LoadResources(Node& keeper) {
  const std::shared_ptr<Bundle> bundle = ResourcesMgr::Load("UIPanel/FlowTemplates");
  if (!bundle) return false;
  Node& all = keeper.add(bundle->make());
  FlowColumnPrefab = all.child("FlowLayoutGroup");
  ButtonFramePrefab = all.child("ButtonFrame");
  ButtonMenuPrefab = all.child("ButtonMenu");
  ButtonBoxGamePrefab = all.child("ButtonBoxGame");
  ButtonVideoPrefab = all.child("ButtonVideo");
  ButtonVideoContentPrefab = all.child("ButtonVideoContent");
  ButtonRingPrefab = all.child("ButtonRing");
  ButtonImageTextPrefab = all.child("ButtonImageText");
  ButtonBasicInfoPrefab = all.child("ButtonBasicInfo");
  ButtonStarGamePrefab = all.child("ButtonStarGame");
  ButtonStarUnitPrefab = all.child("ButtonStarUnit");
  ButtonOrderPrefab = all.child("ButtonOrder");
  GroupItemPrefab = all.child("Items/FlowColumnItem");
  RingFrameItemPrefab = all.child("Items/RingFrameItem");
  return true;
}

// Only the address of `flowLayout` is kept, so it must outlive this component; the patterns and
// the column are its own.
QBFlowLayoutGroupCreater& QBFlowLayoutGroupCreater::On(FlowLayoutGroup& group, IFlowLayout& flowLayout,
                                                       QEMBOColumnUIData data, const QBFlowLayoutPrefabs& prefabs,
                                                       std::string code) {
  QBFlowLayoutGroupCreater& creater = group.node().add<QBFlowLayoutGroupCreater>();
  creater.columnFlowLayout = &flowLayout;
  creater.columnUIData = std::move(data);
  creater.flowLayoutPrefabs = prefabs;
  creater.columnCode = std::move(code);
  return creater;
}

// ---- building ----

// A row that fails is told, and the page goes on without it.
Routine QBFlowLayoutGroupCreater::CreateCo(Handler<const Buttons&> createComplete) {
  // This first wait lets the caller go on before any row is made. Even a column without groups
  // thus completes a frame later.
  co_await nextFrame();
  for (const QEMBOGroupUIData& group : columnUIData.groupUIDatas) {
    if (group.showName) CreateFlowColumnTitle(group);
    co_await nextFrame();
    try {
      CreateFlowColumnButtonList(CreateFlowColumn(group), group);
    } catch (const std::exception& fault) { Log::Error("the group " + group.name + ": " + fault.what()); }
    FlowLayoutColumn().InternalFindDown();
  }
  createComplete(buttons);
}

// The name comes from the number of rows so far, as in "column0", and title rows count as well.
// The number only grows with AddColumn, so add each row before asking for the next.
FlowColumn& QBFlowLayoutGroupCreater::NewRow() const {
  const std::string name = "column" + std::to_string(FlowLayoutColumn().FlowColumnCounts());
  return Elements().GroupItemPrefab->clone(FlowLayoutColumn().content(), name).get<FlowColumn>();
}

// Its picture if it has one that can be had, else its name.
void QBFlowLayoutGroupCreater::CreateFlowColumnTitle(const QEMBOGroupUIData& group) {
  constexpr float height = 100, margin = 40;
  FlowColumn& row = NewRow();
  // The size has to be set before AddColumn, which takes the row's height as it is at that moment.
  row.SetSize(FlowColumn::pageWidth, height);
  FlowLayoutColumn().AddColumn(row);
  ButtonImageText& title = row.CreateChild(*Elements().ButtonImageTextPrefab).get<ButtonImageText>();
  title.SetTextColor(QBDataDecodeHelper::GetExtraColor(group.extra));
  // The name is copied because a picture may arrive long after this method has returned. An empty
  // `picture` selects the words.
  const auto show = [&title, name = group.name](const std::string& picture) {
    const PictureInfo info = picture.empty() ? PictureInfo{244, 36} : Pictures::info(picture);
    const float scale = picture.empty() ? 1.6f : 1;  // words are set as large as other headings
    title.node().scale = {scale, scale, 1};
    // Puts the left edge `margin` away from the row's left edge, whatever the width. Words are 244
    // * 1.6 = 390.4 wide, so their middle lies 195.2 + 40 = 235.2 from that edge.
    title.SetPosition((info.w * scale - FlowColumn::pageWidth) / 2 + margin, 0);
    title.SetSize(info.w, info.h);
    title.SetTexture(picture, "");
    title.SetContent(picture.empty() ? name : "");
  };
  const std::string picture = jsonOf(group.imageUrl)["img1"].text();
  if (picture.empty()) show("");
  else ResourcesMgr::Instance()->RequestPic(picture, title, show);
}

// The first two places of a regular template tell its grid.
static void takeGrid(FlowColumn& row, const LayoutModeGrid& grid, size_t buttons) {
  constexpr float betweenLines = 25;
  const LayoutModeGrid &first = grid.childGridList[0], &second = grid.childGridList[1];
  // Places are measured from the middle of the grid. With a width of 1000 and a first place 200
  // wide at -350, the padding is |500 - 350| - 100 = 50. A second place at -120 gives a spacing of
  // |230 - 200| = 30.
  row.paddingLeft = float(int(std::abs(grid.width / 2 - std::abs(first.location_x)) - first.width / 2));
  row.cellSize = {float(first.width), float(first.height)};
  row.spacing = {float(std::abs(std::abs(second.location_x - first.location_x) - first.width)), betweenLines};
  row.RefreshLayout(int(grid.childGridList.size()), int(buttons));
}

FlowColumn& QBFlowLayoutGroupCreater::CreateFlowColumn(const QEMBOGroupUIData& group) {
  const LayoutModeGrid& grid = group.layoutModeGrid;
  // Checked before NewRow, so that a refused group leaves no empty row behind; takeGrid reads the
  // first two places unasked.
  if (grid.autoLayout && grid.childGridList.size() < 2) throw std::runtime_error("a grid needs two places");
  FlowColumn& row = NewRow();
  row.SetSize(float(group.layoutInfo.width), float(group.layoutInfo.height));
  row.autoLayout = grid.autoLayout;
  // The grid is settled before AddColumn, which goes by the height the row has by then.
  if (row.autoLayout) takeGrid(row, grid, group.buttonUIDatas.size());
  FlowLayoutColumn().AddColumn(row);
  Log::Debug("CreateGroup " + group.name + " finish");
  return row;
}

// False: the template names a button that the group lacks; `slots` ends before that place.
static bool slotsOf(const QEMBOGroupUIData& group, std::vector<ButtonSlot>& slots) {
  if (group.layoutModeGrid.autoLayout) {
    for (const QEMBOButtonUIData& datum : group.buttonUIDatas) slots.push_back({datum});
    return true;
  }
  // Positions count from 1. With three buttons, the places {1} and {2, 3} give two slots, the
  // second a ring; a further place {4} ends the walk with false and leaves those two.
  for (const LayoutModeGrid& place : group.layoutModeGrid.childGridList) {
    ButtonSlot slot;
    for (const int position : place.Positions()) {
      if (position < 1 || size_t(position) > group.buttonUIDatas.size()) return false;
      slot.push_back(group.buttonUIDatas[size_t(position - 1)]);
    }
    if (slot.empty()) return false;
    slots.push_back(std::move(slot));
  }
  return true;
}

void QBFlowLayoutGroupCreater::CreateFlowColumnButtonList(FlowColumn& row, const QEMBOGroupUIData& group) {
  std::vector<ButtonSlot> slots;
  // The slots found before the mismatch are still built below.
  if (!slotsOf(group, slots)) PanelMgr::OpenPopUpQB("创建分组布局时出错！布局模板按钮数与统一平台的配置数不匹配");
  try {
    // A button that throws ends its row, but those made before it stay, and CreateCo goes on with
    // the next group.
    for (const ButtonSlot& slot : slots) CreateButton(row, slot);
  } catch (const std::exception& fault) {
    Log::Error(fault.what());
    PanelMgr::OpenPopUpQB(std::string("创建分组按钮时出错！") + fault.what());
  }
}

void QBFlowLayoutGroupCreater::CreateButton(FlowColumn& row, const ButtonSlot& slot) {
  // slotsOf gives no empty slot, so there is a first datum to read.
  const bool isStarGame = slot[0].isStarButton && slot[0].type == OstrelMaterialType::Content;
  const int id = isStarGame ? ++gameColumnId : int(buttons.size());
  // The creater is stored before it makes anything. The reference is to the object behind the
  // pointer, so it holds when the vector grows.
  IQBButtonCreater& creater = *buttonCreaters.emplace_back(QBButtonCreatorFactory::Get(slot));
  creater.Create(*this, row, slot, QBButtonListenerFactory::Get(slot), id);
  // Added even when there is no ButtonBase, or the positions of all later buttons would shift.
  const Ref<ButtonBase> button = buttons.emplace_back(creater.GetButton()->has<ButtonBase>());
  if (button) button->keepsToItsPage = FlowLayoutColumn().vertical;  // a menu's ends lead on to the buttons beside it
  if (const Ref<ButtonMenu> tab = creater.GetButton()->has<ButtonMenu>()) {
    tab->OnClickAction = {this, &QBFlowLayoutGroupCreater::OnClickAction};
    // Gaining the focus marks the tab just as a click does.
    tab->selected.add([this, tab] { OnClickAction(*tab); });
    btnMenus.push_back(tab);
  }
  // OnResume comes first even on a paused page; the page may have been paused during the frames
  // the building takes.
  creater.OnResume();
  if (isPaused) creater.OnPause();
}

// ---- its buttons ----

void QBFlowLayoutGroupCreater::TellCreaters(void (IQBButtonCreater::*what)()) {
  for (const auto& creater : buttonCreaters)
    if (creater->GetButton()) (*creater.*what)();
}
void QBFlowLayoutGroupCreater::OnShow() {
  node().setActive(true);
  TellCreaters(&IQBButtonCreater::OnShow);
}
// The reverse order of OnShow, so that creaters are told while the page is active both times.
void QBFlowLayoutGroupCreater::OnHide() {
  TellCreaters(&IQBButtonCreater::OnHide);
  node().setActive(false);
}

void QBFlowLayoutGroupCreater::OnPause() {
  isPaused = true;
  TellCreaters(&IQBButtonCreater::OnPause);
}
void QBFlowLayoutGroupCreater::OnResume() {
  isPaused = false;
  TellCreaters(&IQBButtonCreater::OnResume);
}

// Takes the first button that is present and active; if there is none, the focus stays where it
// was.
void QBFlowLayoutGroupCreater::DefaltButtonSelect() {
  for (const Ref<ButtonBase>& button : buttons) {
    if (!button || !button->node().active()) continue;
    Input::focus = button->node();
    return;
  }
}
Routine QBFlowLayoutGroupCreater::DefaltColumBtnSelect() {
  while (buttons.size() < 2) co_await nextFrame();
  DefaltButtonSelect();
}

int QBFlowLayoutGroupCreater::GetButtonIDInColum(uint64_t instanceID) const {
  for (size_t i = 0; i < buttons.size(); ++i)
    if (buttons[i] && buttons[i]->node().id() == instanceID) return int(i) + 1;
  return 0;
}

// On the page "home", the third button with the code "abc" gives "home_3_abc_button". An item of a
// ring has no position of its own: the ring, two levels above it, is looked up instead.
std::string QBFlowLayoutGroupCreater::TellClick(const Node& button, const std::string& objectCode) const {
  const std::string page = ColumnFlowLayout().GetColumSimpleCode();
  if (page.empty()) return {};
  const bool isInRing = button.name().find("RingFrameItem") != std::string::npos;
  const int position = GetButtonIDInColum((isInRing ? *button.parent()->parent() : button).id());
  const std::string name = page + "_" + std::to_string(position) + "_" + objectCode + "_button";
  QB::Trail->ClickBtn(ID::usrId, name);
  return name;
}

// ---- as a menu ----

std::string QBFlowLayoutGroupCreater::GetColumnCode(const std::string& columnName) {
  if (columnUIData.groupUIDatas.size() < 2) return {};
  // Entries follow the buttons of the first group, counting one button for each datum there. With
  // two of those, the second entry is buttons[3]. Entries not yet built do not match, and without
  // a match ColumnButton keeps its former value.
  size_t position = columnUIData.groupUIDatas[0].buttonUIDatas.size();
  for (const QEMBOButtonUIData& entry : columnUIData.groupUIDatas[1].buttonUIDatas) {
    if (position < buttons.size() && entry.objectCode.find(columnName) != std::string::npos) {
      ColumnButton = buttons[position];
      return entry.objectCode;
    }
    ++position;
  }
  return {};
}

// Only marks the entry that GetColumnCode found before; it opens nothing.
void QBFlowLayoutGroupCreater::DefaltButtonShow() {
  if (ColumnButton) OnClickAction(*ColumnButton);
}

void QBFlowLayoutGroupCreater::OnClickAction(ButtonBase& button) {
  for (const Ref<ButtonMenu>& tab : btnMenus) {
    if (tab.get() == &button) tab->Play();
    else tab->Stop();
  }
}

}  // namespace app
