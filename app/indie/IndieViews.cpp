/*
 * Runs the screens around the play: module choice, level choice, pause, win and loss. Init wires a
 * view, ShowView then fills and opens it, and the child's choice goes back to the game through the
 * handlers given to Init, after the view has hidden itself. The level choice builds its items over
 * several frames at its first showing and keeps them. The win view reveals its stars in a routine
 * that runs on after ShowView has returned.
 */
#include "app/indie/IndieViews.h"

#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/data/SettingManager.h"
#include "app/ui/UIEventManager.h"
#include "engine/anim.h"
#include "engine/ui.h"

namespace app {

static constexpr double quickly = 0.2, bouncing = 0.4;  // seconds in which a view opens

static void playAll(const std::vector<std::string>& clips) {
  for (const std::string& clip : clips) SoundMgr::Instance()->PlayClip(clip);
}

void IndieView::OnPress(std::string_view button, Handler<> then) {
  // Hiding comes first so that `then` may show this view again; the other order would close it at
  // once.
  UIEventManager::AddOnClickHandler(node(button), [this, then] {
    Hide();
    then();
  });
}

Tween IndieView::Open(double seconds, Ease ease) {
  Node& sheet = node("sheet");
  // A view reopened while it still grows would otherwise have two tweens setting one scale.
  Tween::stopAll(sheet);
  node().setActive(true);
  node().interactable = true;
  sheet.scale = {0.5f, 0.5f, 1};
  return tween(sheet, seconds).scaleTo(1).ease(ease);
}

// ---- the choice of a module ----

void ModuleSelectView::Init(Handler<> onChallangeBtnClick, Handler<> onLevelSelectBtnClick, Handler<> onGuideBtnClick) {
  OnPress("ChallangeBtn", onChallangeBtnClick);
  OnPress("LevelSelectBtn", onLevelSelectBtnClick);
  if (node().find("GuideBtn")) OnPress("GuideBtn", onGuideBtnClick);
}

void ModuleSelectView::ShowView(bool isChallangeModule) {
  node().setActive(true);
  UIEventManager::SetAsDefault(node(isChallangeModule ? "ChallangeBtn" : "LevelSelectBtn"));
}

// ---- the choice of a level ----

void LevelItem::InitItem(bool isLocked, int number) {
  level = number;
  for (const char* label : {"LockLevelText", "UnLockLevelText"}) setText(node(label), level);
  SetLockState(isLocked);
}

void LevelItem::SetLockState(bool isLocked, int star) {
  isLock = isLocked;
  node("Lock").setActive(isLock);
  node("UnLock").setActive(!isLock);
  const Ref<Node> row = node().find("StarList");
  if (!row) return;
  row->setActive(star >= 0);
  int place = 0;
  for (Node* lit : row->child("On").children()) lit->setActive(place++ < star);
}

void LevelSelectView::Init(int count, Handler<int> onClick) {
  levelCount = count;
  onLevelItemClick = std::move(onClick);
  // Alpha 0 means that the items are not all built; CreateLevelView sets it to 1 at its end, and
  // ShowView chooses its path by it.
  node().alpha = 0;
}

void LevelSelectView::ShowView(Progress now) {
  progress = std::move(now);
  node().setActive(true);
  if (node().alpha > 0) InnerShowView();
  else CreateLevelView();
}

// Columns are centred on `parent` and rows start at its top edge: with 6 columns, index 8 gives
// column 2 - 2.5 = -0.5 and row 1 + 0.5 = 1.5, half a cell left of the middle and one and a half
// cells down.
Vec LevelSelectView::PlaceOf(int index) const {
  const float column = float(index % columns) - float(columns - 1) / 2, row = float(index / columns) + 0.5f;
  return {column * cell.x, parent->size.y / 2 - row * cell.y};
}

// Goes on where it was, if the child left the view while it was being built.
Routine LevelSelectView::CreateLevelView() {
  constexpr int itemsAFrame = 20;
  while (int(levelItemList.size()) < levelCount) {
    // The list's own size is the counter, which is what lets a later run continue; 45 levels wait
    // a frame before items 0, 20 and 40.
    const int index = int(levelItemList.size());
    if (index % itemsAFrame == 0) co_await nextFrame();
    Node& made = itemPrafab->clone(parent);
    made.position = PlaceOf(index);
    made.setActive(true);
    const Ref<LevelItem> item = levelItemList.emplace_back(made.get<LevelItem>());
    item->InitItem(true, index + 1);
    made.get<Button>().click.add([this, item] { OnItemClick(*item); });
  }
  co_await nextFrame();
  node().alpha = 1;
  InnerShowView();
}

void LevelSelectView::InnerShowView() {
  // Winning level 25 of 25 can leave an unlockCount of 26, which is cut to 25 here. levelCount
  // must be at least 1, or the clamp has no valid range.
  const int open = std::clamp(progress.unlockCount, 1, levelCount);
  for (int level = 1; level <= open; ++level)
    levelItemList[size_t(level - 1)]->SetLockState(false, progress.starsOf ? progress.starsOf(level) : -1);
  // unLockLevel starts at 0 and `open` is at least 1, so the first run sets curSelectItem and the
  // lines below can use it. Later the focus moves here only when more levels have opened.
  if (unLockLevel < open) curSelectItem = levelItemList[size_t(open - 1)];
  unLockLevel = std::max(unLockLevel, open);
  if (progress.focusLevel > 0) curSelectItem = levelItemList[size_t(std::min(progress.focusLevel, levelCount) - 1)];
  BringIntoView(curSelectItem->node());
  UIEventManager::SetAsDefault(curSelectItem->node());
}

void LevelSelectView::BringIntoView(Node& item) { node("Scroll View").get<ScrollView>().show(item, 0); }

void LevelSelectView::OnItemClick(LevelItem& item) {
  constexpr const char* locked = "T601L5LevelLock";
  if (item.IsLock()) {
    if (!Sound::playing(locked)) SoundMgr::Instance()->PlayClip(locked);
    item.node().anim().play("shake");
    return;
  }
  curSelectItem = item;
  Hide();
  onLevelItemClick(item.GetLevel() - 1);
}

// ---- the pause ----

void LevelExitView::Init(Handler<> onRestart, Handler<> onContinue, Handler<> onExit) {
  OnPress("Btns/ContinueBtn", onContinue);
  OnPress("Btns/RestartBtn", onRestart);
  OnPress("Btns/ExitBtn", onExit);
  if (!signKey.empty()) UIEventManager::AddOnClickHandler(node("SignBtn"), {this, &LevelExitView::OnSignBtnClick});
}

void LevelExitView::ShowView(bool isChallange) {
  // The clock stands still while this view shows, so a tween on scaled time would not move.
  Open(bouncing, Ease::OutBack).unscaled();
  node("RestartBtn").setActive(!isChallange);
  if (!signKey.empty()) ShowSign();
  UIEventManager::SetAsDefault(node("ContinueBtn"));
}

bool LevelExitView::IsSign() const { return !signKey.empty() && QB::Setting->GetBool(signKey); }
void LevelExitView::OnSignBtnClick() {
  QB::Setting->SetBool(signKey, !IsSign());
  ShowSign();
}
void LevelExitView::ShowSign() {
  node("SignBtn/on").setActive(IsSign());
  node("SignBtn/off").setActive(!IsSign());
}

// ---- a level is won ----

void LevelResultView::Init(Handler<> onNextLevel, Handler<> onExitView) {
  OnPress("NextLevelBtn", onNextLevel);
  OnPress("ExitBtn", onExitView);
  if (const Ref<Node> row = node().find("Stars")) starList = childrenOf(*row);
}

void LevelResultView::ShowView(const Result& result) {
  Input::pageTurned(true);
  if (bounces) Open(bouncing, Ease::OutBack);
  else Open(quickly, Ease::OutQuad);
  playAll(sounds);
  for (const auto& [name, line] : {std::pair("Level", result.level), {"Time", result.time}, {"Score", result.score}}) {
    setText(node(name), line);
    node(name).setActive(!line.empty());
  }
  node("NextLevelBtn").setActive(result.hasNext);
  // Without a next level the way out must show, or no button would be left.
  node("ExitBtn").setActive(!result.hasNext || alwaysExit);
  stars = std::min(result.stars, int(starList.size()));
  ShowFirstStars(0);
  ShowStars();
}

Routine LevelResultView::ShowStars() {
  constexpr double untilStars = 0.25;  // seconds
  // Both waits last at least as long as the sheet takes to open, 0.4 or 0.2 seconds, so the stars
  // land on a sheet at rest.
  co_await seconds(bounces ? bouncing : untilStars);
  for (int i = 0; i < stars; ++i) {
    const Ref<Node> star = starList[size_t(i)];
    star->scale = {3, 3, 1};
    star->setActive(true);
    tween(star, quickly).scaleTo(1);
    co_await nextFrame();
  }
  // PauseView may have been called meanwhile; then ReshowResult sets the focus later.
  if (node().interactable) SelectButton();
}

void LevelResultView::ReshowResult() {
  node().interactable = true;
  ShowFirstStars(stars);
  SelectButton();
}

void LevelResultView::ShowFirstStars(int count) {
  // With a count of 2 the tests are 2 > 0, 1 > 0, 0 > 0: two stars lit, the rest dark.
  for (const Ref<Node>& star : starList) star->setActive(count-- > 0);
}
void LevelResultView::SelectButton() {
  UIEventManager::SetAsDefault(node(node("NextLevelBtn").active() ? "NextLevelBtn" : "ExitBtn"));
}

// ---- a level is lost ----

void GameFaildView::Init(Handler<> restartAction, Handler<> exitAction) {
  OnPress("RestartBtn", restartAction);
  OnPress("ExitBtn", exitAction);
}

void GameFaildView::ShowView() {
  Input::pageTurned(true);
  playAll(sounds);
  Tween opening = invitesRestart ? Open(quickly, Ease::OutQuad) : Open(bouncing, Ease::OutBack);
  opening.then([this] {
    // The view may have been closed before its opening ended, and must not take the focus then.
    if (IsShown()) UIEventManager::SetAsDefault(node(invitesRestart ? "RestartBtn" : "ExitBtn"));
  });
}

COMPONENT(ModuleSelectView)
COMPONENT(LevelItem)
COMPONENT(LevelSelectView)
COMPONENT(LevelExitView)
COMPONENT(LevelResultView)
COMPONENT(GameFaildView)

}  // namespace app
