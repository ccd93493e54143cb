/*
 * Opens panels one at a time and keeps a stack of their names. OpenPanel queues a request and
 * ServeNext passes it to InnerOpenPanel, which shows the cached panel or first loads its scene and
 * attaches it. ShowPanel then puts the name on top and hides or leaves what it covers. ClosePanel
 * goes the other way and shows the uncovered panels again through the same InnerOpenPanel, beside
 * the queue. A panel stays cached even when its scene object has been destroyed.
 */
#include "app/baselib/QBUIMgr.h"

#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/guard.h"

namespace app {

// ---- finding a panel's scene ----

static void loadFrom(const std::string& path, const std::string& name, QBAssetBundleLoader::Loaded complete) {
  const QBSource source(path);
  // For "Bag" the scene is "BagPanel", and in bundles the file is "bagpanel.ab".
  const std::string scene = name + "Panel";
  source.Tell("LoadPanel", name);
  if (source.kind == QBSource::Resources) return complete(QBResources::LoadTemplate(source.rest + "/" + scene));
  if (source.kind != QBSource::AB) return complete(nullptr);
  QBResMgr::Instance()->CreateABLoader("UI").Load(
      source.BundleUri() + "/" + StringHelper::Lower(scene) + ".ab",
      [=](std::shared_ptr<Bundle> bundle) { complete(QBPrefabLoader::IfNamed(std::move(bundle), scene)); });
}

// Tries the paths in their order, each time passing on the rest, so the first hit wins and null
// comes when none is left.
static void search(std::vector<std::string> paths, const std::string& name, QBAssetBundleLoader::Loaded complete) {
  if (paths.empty()) return complete(nullptr);
  loadFrom(paths.front(), name, [=](std::shared_ptr<Bundle> found) {
    if (found) complete(found);
    else search({paths.begin() + 1, paths.end()}, name, complete);
  });
}

void QBUIResLoader::LoadPanel(const std::string& name, QBAssetBundleLoader::Loaded complete) const {
  search(m_searchPaths, name, std::move(complete));
}

// ---- opening ----

Node& QBUIMgr::UIRoot() {
  if (!m_UIRoot) m_UIRoot = node().add("UIRoot");
  return *m_UIRoot;
}

QBPanel* QBUIMgr::Cached(const std::string& name) const {
  for (const auto& panel : m_cachePanels)
    if (panel->context->name == name) return panel.get();
  return nullptr;
}

void QBUIMgr::OpenPanel(const std::string& name, QBPanelParamPtr param, Handler<> complete) {
  // This also ensures that Attach finds a maker for the name.
  if (!m_panelTypes.contains(name)) return complete();
  m_waitingRequests.push_back({name, std::move(param), std::move(complete)});
  ServeNext();
}

void QBUIMgr::ServeNext() {
  if (m_isLoading || m_waitingRequests.empty()) return;
  const OpenPanelRequest request = std::move(m_waitingRequests.front());
  m_waitingRequests.pop_front();
  m_isLoading = true;
  InnerOpenPanel(request.name, request.param, true, [this, request] {
    // If this threw past here, m_isLoading would stay set and the queue would stand still. It is
    // lowered only afterwards, so an OpenPanel from within `complete` just queues and is served
    // below.
    guarded(this, "after an opening", request.complete);
    m_isLoading = false;
    ServeNext();
  });
}

// A panel that throws holds up none of those that wait.
void QBUIMgr::InnerOpenPanel(const std::string& name, QBPanelParamPtr param, bool hides, Handler<> complete) {
  if (QBPanel* panel = Cached(name); panel && panel->gameObject) {
    guarded(this, "an opening", [&] { ShowPanel(*panel, param, hides); });
    return complete();
  }
  m_resLoader.LoadPanel(name, [=, this, self = Ref(this)](std::shared_ptr<Bundle> found) {
    if (!self || ended()) return;
    // A closing may have loaded the same panel while this load was under way. Then that one is
    // shown, and no second object is made.
    const QBPanel* meanwhile = Cached(name);
    if (meanwhile && meanwhile->gameObject) return InnerOpenPanel(name, param, hides, complete);
    if (const Ref<Node> object = CreatePanelObj(name, found.get()))
      guarded(this, "an opening", [&] { ShowPanel(Attach(name, *object), param, hides); });
    // Also after a failed load, so that the queue goes on.
    complete();
  });
}

Ref<Node> QBUIMgr::CreatePanelObj(const std::string& name, Bundle* from) {
  Node* object = from ? from->make() : nullptr;
  if (!object) {
    Log::Error("LoadPanel " + name + " error !");
    return {};
  }
  object->position = {};
  object->scale = {1, 1, 1};
  object->fill = true;
  return UIRoot().add(object);
}

QBPanel& QBUIMgr::Attach(const std::string& name, Node& object) {
  QBPanel* panel = Cached(name);
  // A panel whose object was destroyed is used again with its context; only the object is new.
  if (!panel) panel = m_cachePanels.emplace_back(m_panelTypes.at(name)()).get();
  panel->context->name = name;
  panel->gameObject = panel->context->gameObject = object;
  // Once for each object, not for each opening, and after both references are set, so OnInit can
  // use them.
  panel->OnInit();
  return *panel;
}

void QBUIMgr::ShowPanel(QBPanel& panel, const QBPanelParamPtr& param, bool hides) {
  panel.gameObject->setActive(true);
  panel.gameObject->toFront();
  // A name is on the stack once: opening Bag on Home, Bag, Shop gives Home, Shop, Bag.
  std::erase(m_panelStack, panel.context->name);
  m_panelStack.push_back(panel.context->name);
  // Taken before OnEnter, which may itself change the stack.
  const std::vector<std::string> covered = TopGroup(1);
  panel.OnEnter(param);
  if (!hides || covered.empty()) return;
  // A pop-up leaves what is below visible and only tells the panel right beneath. A full panel
  // hides the whole group it covers.
  if (panel.isPop) return Cached(covered.front())->OnExit();
  for (const std::string& name : covered) HidenPanel(*Cached(name));
}

// From the top of the stack, `without` so many, down to the first full panel.
std::vector<std::string> QBUIMgr::TopGroup(size_t without) const {
  std::vector<std::string> names;
  // The top comes first. With Home, Bag and the pop-up Tip, `without` 0 gives Tip and Bag, and 1
  // gives Bag. `without` must not exceed the size, or the unsigned difference wraps.
  for (size_t i = m_panelStack.size() - without; i-- > 0;) {
    names.push_back(m_panelStack[i]);
    if (!Cached(m_panelStack[i])->isPop) break;
  }
  return names;
}

// ---- hiding and closing ----

void QBUIMgr::HidenPanel(QBPanel& panel) {
  if (!panel.gameObject) return;  // it was released when it was hidden before
  if (!DestroyWhenHiden) {
    panel.gameObject->setActive(false);
    return panel.OnExit();
  }
  // Both calls come while the object still exists. The cleared references below make the next
  // opening load the scene again.
  panel.OnExit();
  panel.OnRelease();
  panel.gameObject->destroy();
  panel.gameObject = panel.context->gameObject = {};
}

void QBUIMgr::ClosePanel(const std::string& name, Handler<> complete) {
  // The last panel on the stack is not closed, but `complete` is called all the same.
  if (QBPanel* panel = Cached(name); panel && m_panelStack.size() > 1) {
    if (panel->gameObject) panel->gameObject->setIndex(0);
    HidenPanel(*panel);
    std::erase(m_panelStack, name);
    // After the erase, so the group is that of the new top. `complete` does not wait for panels
    // that must be loaded again.
    ShowPrePanels(TopGroup(0));
  }
  complete();
}

// The lowest first, and one after the other: so those that must be loaded again keep their order.
void QBUIMgr::ShowPrePanels(std::vector<std::string> names) {
  if (names.empty()) return;
  const std::string lowest = names.back();
  names.pop_back();
  // ShowPanel moves each name to the top. From Tip, Home the stack Home, Tip becomes Tip, Home and
  // then Home, Tip again. Nothing is hidden on the way, and OnEnter gets a null parameter.
  InnerOpenPanel(lowest, nullptr, false, [this, names] { ShowPrePanels(names); });
}

std::vector<std::shared_ptr<QBUIContext>> QBUIMgr::CachePanels() const {
  std::vector<std::shared_ptr<QBUIContext>> contexts;
  for (const auto& panel : m_cachePanels) contexts.push_back(panel->context);
  return contexts;
}
std::vector<std::shared_ptr<QBUIContext>> QBUIMgr::StackPanels() const {
  std::vector<std::shared_ptr<QBUIContext>> contexts;
  // Found for each name, since ShowPanel stacks only cached panels and none leaves the cache.
  for (const std::string& name : m_panelStack) contexts.push_back(Cached(name)->context);
  return contexts;
}

}  // namespace app
