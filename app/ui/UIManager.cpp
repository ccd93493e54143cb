/*
 * Keeps the loaded panels by type and the open ones in a stack, and moves them between the layers
 * of the canvas. A push obtains its panel over some frames, covers or removes earlier pages and
 * ends in Enter; a pop runs Leave and then ResumeTop at once. Other pushes and pops may run while
 * a push waits, so it looks at the stack again after waiting. A panel destroyed inside the stack
 * leaves an absent entry there, which is dropped when it comes to the top.
 */
#include "app/ui/UIManager.h"

#include <algorithm>
#include <ranges>

#include "app/core/Announce.h"
#include "app/core/AppConfig.h"
#include "app/core/AppPart.h"
#include "app/core/GameRoot.h"
#include "app/core/Log.h"
#include "app/ui/ScriptPanels.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/lastpicture.h"
#include "engine/lists.h"

namespace app {

static Node& layer(const char* name) {
  Node& canvas = World::current();
  if (const Ref<Node> known = canvas.find(name)) return *known;
  Node& added = canvas.add(name);
  added.fill = true;
  return added;
}
void UIManager::wake() {
  SingletonMono::wake();
  // Covered and closed pages go to baseLayer, the one being opened or resumed to popLayer, the
  // mask and the covers against late fingers to topLayer.
  baseLayer = layer("BaseLayer");
  popLayer = layer("PopLayer");
  topLayer = layer("TopLayer");
}

Ref<BasePanel> UIManager::GetPanel(UIPanelType pnl) const {
  const auto found = panelDict.find(pnl);
  return found == panelDict.end() ? Ref<BasePanel>() : found->second;
}
// Goes by the panel's own inThisPanel, not by its place in the stack.
bool UIManager::IsOnTop(UIPanelType panelType) const {
  const Ref<BasePanel> panel = GetPanel(panelType);
  return panel && panel->inThisPanel;
}
// Absent for an empty stack, but also when the top entry was destroyed, so callers have to test
// it.
Ref<BasePanel> UIManager::Current() const { return panelStack.empty() ? Ref<BasePanel>() : panelStack.back(); }

// ---- getting a panel ----

static std::string fileOf(const std::string& name) { return PathConfig::builtin + "/" + name + ".ab"; }
// For MapPrimary this looks for UIPanel/MapPrimaryPanel.ab in the built-in folder, without opening
// it.
bool UIManager::IsBuiltIn(UIPanelType panelType) const {
  return Files::exists(fileOf("UIPanel/" + nameOf(panelType) + "Panel"));
}
bool UIManager::Has(UIPanelType panelType) const {
  return GetPanel(panelType) || IsBuiltIn(panelType) || ScriptPanels::exists(panelType);
}
// Null both for a missing file, which is normal and silent, and for one that cannot be opened,
// which is logged.
static std::shared_ptr<Bundle> builtIn(const std::string& name) {
  const std::string file = fileOf(name);
  if (!Files::exists(file)) return nullptr;
  std::string error;
  std::shared_ptr<Bundle> bundle = Bundle::open(file, error);
  if (!bundle) Log::Error(file + ": " + error, "UI");
  return bundle;
}
Node* UIManager::BuiltInScene(UIPanelType type) {
  // Opened before the panel's own bundle and held by the member from then on; while it is null,
  // each scene tries again.
  if (!common) common = builtIn("common");
  const std::shared_ptr<Bundle> bundle = builtIn("UIPanel/" + nameOf(type) + "Panel");
  return bundle ? bundle->make() : nullptr;
}

// Afterwards GetPanel has it, unless there is no such screen.
Routine UIManager::Obtain(UIPanelType type) {
  co_await nextFrame();
  if (!GetPanel(type)) {
    // Two pushes of the same type share one loading: the second waits for the running routine, so
    // the scene is not made twice.
    if (!loading[type].running()) loading[type] = Load(type);
    co_await loading[type];
  }
  if (const Ref<BasePanel> panel = GetPanel(type)) {
    panel->node().moveTo(popLayer, false);
    panel->node().setActive(true);
    LastPicture::keep();  // until it is entered it shows the sample words of its scene
  } else {
    Log::Error("加载页面" + nameOf(type) + "失败,", "UI");
  }
}
Routine UIManager::Load(UIPanelType type) {
  co_await nextFrame();
  Node* scene = BuiltInScene(type);
  Log::Info("LoadPanelObj  " + nameOf(type) + (scene ? "" : " null"), "UI");
  if (scene) {
    Loaded(type, scene);
  } else if (loadFromPackage) {
    // Entered before the call, because the scene may arrive within it. The callback then erases
    // the type and the loop below does not wait at all; entered afterwards, it would stay and the
    // loop would not end.
    asked.insert(type);
    loadFromPackage(type, [this, type](Node* scene) {
      if (scene) Loaded(type, scene);
      asked.erase(type);
    });
    while (asked.count(type)) co_await nextFrame();
  }
}
void UIManager::Loaded(UIPanelType type, Node* scene) {
  popLayer->add(scene);
  if (const Ref<BasePanel> panel = scene->has<BasePanel>()) {
    panelDict[type] = panel;
  } else {
    Log::Error("the scene of " + nameOf(type) + "Panel runs no panel: write run = { " + nameOf(type) + "Panel = {} }");
    // The type stays out of panelDict, so Obtain finds no panel and its caller gives up.
    scene->destroy();
  }
}

// ---- steps that all roads share ----

void UIManager::ShowMask(bool show) {
  // Made at first use and then kept. Without a built-in loading page a bare node does the work: it
  // fills the layer and is solid, so touches stop at it.
  if (!mask) {
    if (Node* scene = BuiltInScene(UIPanelType::PageLoading)) mask = topLayer->add(scene);
    else mask = topLayer->add("PageLoadingPanel");
    mask->fill = mask->solid = true;
  }
  mask->setActive(show);
}
// The panel keeps its place in the stack, so that it can be resumed later.
void UIManager::Cover(Ref<BasePanel> panel) {
  panel->node().moveTo(baseLayer, false);
  panel->OnPause();
}
void UIManager::Leave(Ref<BasePanel> panel, bool isDestroy) {
  // Off the stack before OnExit, so code that runs there and asks for Current no longer finds this
  // page.
  std::erase(panelStack, panel);
  panel->node().moveTo(baseLayer, false);
  panel->OnExit();
  // A panel that is kept stays in panelDict and only turns transparent; Enter makes it visible
  // again.
  if (isDestroy) Destroy(panel);
  else panel->node().alpha = 0;
}
void UIManager::Destroy(Ref<BasePanel> panel) {
  // Both searches compare with the panel, so they have to come before its node goes and the
  // reference reads as absent.
  std::erase_if(panelDict, [&](const auto& entry) { return entry.second == panel; });
  std::replace(panelStack.begin(), panelStack.end(), panel, Ref<BasePanel>());  // pops skip it
  panel->node().destroy();
}
void UIManager::Enter(UIPanelType type, const Args& msg) {
  // Comes before the test for the panel, so that the picture kept by Obtain is let go also when
  // there is nothing to enter.
  LastPicture::release();
  const Ref<BasePanel> panel = GetPanel(type);
  if (!panel) return ResumeTop({});  // destroyed meanwhile
  // A panel that is already open further down moves up instead of standing there twice: A, B, C
  // becomes B, C, A.
  std::erase(panelStack, panel);
  panelStack.push_back(panel);
  panel->node().alpha = 1;
  panel->OnEnter(msg);
}
void UIManager::ResumeTop(const Arg& upperParams) {
  while (!panelStack.empty() && !panelStack.back()) panelStack.pop_back();
  const Ref<BasePanel> top = Current();
  if (!top) return;
  top->node().moveTo(popLayer, false);
  // The page gets one of the two calls, not both. The text below serves the log alone.
  if (!upperParams) return top->OnResume();
  const std::string* text = upperParams.get<std::string>();
  Log::Info("UIManagerdebug---PopPanel:" + (text ? *text : ""), "UI");
  top->OnResumeWithParams(upperParams);
}
// The hook answers through the reference; when none is set the answer stays false and the panel is
// opened here.
bool UIManager::OpenedInScript(UIPanelType type, const Args& msg) {
  bool opened = false;
  openInScript(type, msg, opened);
  return opened;
}

// ---- opening ----

// What has come to the top while that panel was on its way. Only one panel at a time hears the keys.
static Ref<BasePanel> newcomerFor(UIPanelType onItsWay) {
  const UIManager& ui = *UIManager::Instance();
  const Ref<BasePanel> panel = ui.GetPanel(onItsWay), top = ui.Current();
  return panel && top && top != panel && top->inThisPanel ? top : Ref<BasePanel>();
}
// The page that asks for another one, and may give way to it. Two panels come unasked above it, and stay.
static Ref<BasePanel> askingPage(const std::vector<Ref<BasePanel>>& stack) {
  const UIManager& ui = *UIManager::Instance();
  // Searches from the top down and passes over destroyed entries: with page A, EyeShield and NoNet
  // on the stack the answer is A.
  for (const Ref<BasePanel>& panel : std::views::reverse(stack))
    if (panel && panel != ui.GetPanel(UIPanelType::EyeShield) && panel != ui.GetPanel(UIPanelType::NoNet)) return panel;
  return {};
}

void UIManager::PushPanel(UIPanelType panelType, bool isDestroyPrevious, Args msg) {
  Log::Info("PushPanel  " + nameOf(panelType), "UI");
  // Before the mask is shown, since on this road nothing here would take it away again.
  if (OpenedInScript(panelType, msg)) return;
  ShowMask(true);
  Push(panelType, isDestroyPrevious, std::move(msg));
}
Routine UIManager::Push(UIPanelType type, bool isDestroyPrevious, Args msg) {
  // Noted before the wait, because other panels may come to the top while this one loads.
  const Ref<BasePanel> askedOver = askingPage(panelStack);
  co_await Obtain(type);
  const Ref<BasePanel> panel = GetPanel(type);
  if (!panel) {
    // Nothing has been covered yet, so taking the mask away is enough to leave the old page as it
    // was.
    ShowMask(false);
    co_return;
  }
  if (const Ref<BasePanel> top = Current()) {
    const bool isUnasked = IsOnTop(UIPanelType::EyeShield) || IsOnTop(UIPanelType::NoNet);
    // With A below NoNet and isDestroyPrevious, A is the one to go and NoNet is merely covered. If
    // A has left the stack meanwhile, the top is taken.
    const Ref<BasePanel> previous = isUnasked && askedOver && isAmong(panelStack, askedOver) ? askedOver : top;
    Cover(top);
    // The panel asked for may be the previous one itself; destroyed here, it could not be entered
    // below.
    if (isDestroyPrevious && previous != panel) Leave(previous, true);
  }
  // Asked again, since the top may just have left.
  const Ref<BasePanel> covered = Current();
  if (covered) covered->ShowOverPage();
  co_await nextFrame();
  // Tested a second time because the page may have been destroyed during the frame.
  if (covered) covered->HideOverPage();
  ShowMask(false);
  if (const Ref<BasePanel> newcomer = newcomerFor(type)) Cover(newcomer);
  Enter(type, msg);
}

void UIManager::PushPanelAsync(UIPanelType panelType, bool isDestroyPrevious, Args msg) {
  if (OpenedInScript(panelType, msg)) return;
  Log::Info("UIManagerdebug-pushpanel-panelName:" + nameOf(panelType), "UI");
  const Ref<BasePanel> top = Current();
  if (top) {
    if (top == GetPanel(panelType)) return;
    Cover(top);
    top->ShowLoading(true);
  }
  ShowMask(true);
  PushOver(top, panelType, isDestroyPrevious, std::move(msg));
}
// Takes along the top that was given the busy mark, so that the same panel loses it, whatever is
// on top by then.
Routine UIManager::PushOver(Ref<BasePanel> top, UIPanelType type, bool isDestroyPrevious, Args msg) {
  const Ref<BasePanel> previous = askingPage(panelStack);
  co_await Obtain(type);
  ShowMask(false);
  if (top) top->ShowLoading(false);
  if (!GetPanel(type)) {
    // Unlike in Push, the old top was covered before the loading began, so a failure has to bring
    // it back.
    ResumeTop({});
    co_return;
  }
  if (top && top->inThisPanel) Cover(top);  // it was resumed after the page that fetched the new one
  const bool goes = previous && isDestroyPrevious && previous != GetPanel(type);
  // Closed in two steps: it leaves the stack and turns transparent now, and its node is destroyed
  // a frame later.
  if (goes) Leave(previous, false);
  co_await nextFrame();
  if (goes) Destroy(previous);
  if (const Ref<BasePanel> newcomer = newcomerFor(type)) Cover(newcomer);
  Enter(type, msg);
}

void UIManager::PushPnl(UIPanelType panelType, UIPanelType hidePnl, bool isDestroyPrevious, Args msg,
                        Handler<> complete) {
  ShowMask(true);
  PushInPlaceOf(hidePnl, panelType, isDestroyPrevious, std::move(msg), std::move(complete));
}
Routine UIManager::PushInPlaceOf(UIPanelType hidePnl, UIPanelType type, bool isDestroyPrevious, Args msg,
                                 Handler<> complete) {
  co_await Obtain(type);
  ShowMask(false);
  const Ref<BasePanel> panel = GetPanel(type);
  // Nothing was covered yet, and `complete` is not called for a panel that did not open.
  if (!panel) co_return;
  Log::Info("UIManagerdebug-pushpanel-panelName:" + nameOf(type), "UI");
  // When the named panel is not loaded, the current top is covered in its place; it is not
  // destroyed even if isDestroyPrevious is set, since that holds for the named one.
  const Ref<BasePanel> named = GetPanel(hidePnl), hidden = named ? named : Current();
  const bool goes = named && isDestroyPrevious && hidden != panel;
  if (hidden && !panelStack.empty()) {
    if (goes) Leave(hidden, true);
    else Cover(hidden);
  }
  Enter(type, msg);
  complete();
}

void UIManager::PushPnlForce(UIPanelType panelType, std::vector<UIPanelType> destroyPnls, Args prams) {
  PushAfterDestroying(std::move(destroyPnls), panelType, std::move(prams));
}
Routine UIManager::PushAfterDestroying(std::vector<UIPanelType> destroyPnls, UIPanelType type, Args prams) {
  co_await Obtain(type);
  // Tested before anything is destroyed, so a failed loading leaves the stack whole.
  if (!GetPanel(type)) co_return;
  Log::Info("UIManagerdebug-pushpanel-panelName:" + nameOf(type), "UI");
  // These panels get no OnExit, and their places in the stack turn absent. The type being opened
  // is spared even when it is listed.
  for (const UIPanelType old : destroyPnls)
    if (const Ref<BasePanel> panel = GetPanel(old); panel && old != type && !panelStack.empty()) Destroy(panel);
  co_await nextFrame();
  Enter(type, prams);
}

// ---- closing ----

// A page that closes by itself may do so under a finger that is on its way to one of its buttons. For a moment nothing
// beneath that button is hit.
static void coverButtons(const Node& page, Node& cover) {
  // A page that is off or not touchable is skipped with all its children, as none of its buttons
  // could have been hit.
  if (!page.active() || !page.touchable) return;
  if (const Ref<Button> button = page.has<Button>(); button && button->usable()) {
    Node& place = cover.add(page.name());
    place.solid = true;
    place.size = page.size;
    place.reach = page.reach;
    // The middle of the button, whatever its pivot: with pivot (0, 0) and size (100, 40) it is
    // (50, 20) in the button's frame, then taken out of that frame and into the cover's.
    place.position = cover.frame().in(page.frame().out((Vec{0.5f, 0.5f} - page.pivot) * page.size));
  }
  for (const Node* child : page.children()) coverButtons(*child, cover);
}
static void catchLateFingers(const BasePanel& page, Node& layer) {
  constexpr double reaction = 0.5;  // seconds
  const bool hasPressed = Time::realNow - Input::pointer().since < reaction;
  // No cover is needed after a press within the last half second, which may itself have closed the
  // page, nor while the focus shows, nor for a page that was not the open one.
  if (hasPressed || Input::focusShows || !page.inThisPanel) return;
  const Ref<Node> cover = layer.add("gone");
  coverButtons(page.node(), *cover);
  // The wait belongs to the manager, because the page may be destroyed right after this call.
  UIManager::Instance()->after(seconds(reaction), [cover] {
    if (cover) cover->destroy();
  });
}

void UIManager::PopPanel(bool isDestroy, const Arg& upperParams) {
  // With one page or none there is nothing to go back to, so the map takes its place and the last
  // page is destroyed.
  if (panelStack.size() < 2) return PushPanel(UIPanelType::MapPrimary, true);
  while (!panelStack.empty() && !panelStack.back()) panelStack.pop_back();
  if (panelStack.empty()) return PushPanel(UIPanelType::MapPrimary);
  // Must come before Leave, while the page is still open and its buttons are where the finger
  // expects them.
  catchLateFingers(*panelStack.back(), *topLayer);
  Leave(panelStack.back(), isDestroy);
  ResumeTop(upperParams);
  // Reached when the entries below were all destroyed: for an absent one under page A, A leaves,
  // ResumeTop drops the other, and the stack is empty.
  if (panelStack.empty()) PushPanel(UIPanelType::MapPrimary);  // nobody is left with an empty screen
}
void UIManager::PopPanel(UIPanelType panelType, bool isDestroy, const Arg& upperParams) {
  if (panelStack.empty()) return;
  const Ref<BasePanel> panel = GetPanel(panelType);
  if (!panel) return Log::Error(nameOf(panelType) + "不存在！！", "UI");
  // The panel may lie anywhere in the stack; whatever is on top afterwards is resumed.
  Leave(panel, isDestroy);
  ResumeTop(upperParams);
}
void UIManager::RemovePanel(UIPanelType uipnl) {
  Log::Info("remove-" + nameOf(uipnl), "UI");
  if (panelStack.empty()) return;
  if (const Ref<BasePanel> panel = GetPanel(uipnl)) return Leave(panel, true);
  // The type can no longer be found by then, so the lowest absent entry is taken, one for each
  // call.
  const auto gone = std::find(panelStack.begin(), panelStack.end(), Ref<BasePanel>());  // it was destroyed there
  if (gone != panelStack.end()) panelStack.erase(gone);
}

void UIManager::PopGame() {
  popGame();
  Log::Info("完成卸载游戏！");
}

ANNOUNCE(hooks) {
  // The number has to be a value of UIPanelType, since it is cast as it is. A retry handler
  // becomes the one argument for the panel's OnEnter; without it the list is empty.
  GameRoot::pushPanel = [](int type, Handler<> retry) {
    UIManager::Instance()->PushPanel(UIPanelType(type), false, retry ? Args{retry} : Args{});
  };
}

APP_PART(UIManager)

}  // namespace app
