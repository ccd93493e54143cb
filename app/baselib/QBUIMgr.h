// The library's own stack of panels, for whatever is built beside the app's UIManager. A panel is a plain class; its
// scene, named after it with "Panel" behind, is looked for along the search paths (see QBSource).
//
//   QBUIMgr& ui = *QBUIMgr::Instance();
//   ui.AddSearchPath("resources://UIPanel");
//   ui.RegistePanel<PageAPanel>("PageA");
//   ui.OpenPanel("PageA");
#pragma once
#include <deque>
#include <map>

#include "app/baselib/QBContext.h"
#include "app/baselib/QBResMgr.h"

namespace app {

struct QBPanelParam {
  virtual ~QBPanelParam() = default;
};
using QBPanelParamPtr = std::shared_ptr<const QBPanelParam>;

class QBPanel {
 public:
  const std::shared_ptr<QBUIContext> context = std::make_shared<QBUIContext>();
  bool isPop = false;    // what lies below it stays to be seen
  Ref<Node> gameObject;  // absent before it is loaded, and after it was destroyed
  const std::string& name() const { return m_className; }

  virtual ~QBPanel() = default;
  virtual void OnInit() {}                         // once for each object
  virtual void OnRelease() {}                      // before its object is destroyed
  virtual void OnEnter(const QBPanelParamPtr&) {}  // each time it is shown; without a param when it is uncovered
  virtual void OnExit() {}                         // it is hidden or closed, or a pop-up has come over it

 private:
  friend class QBUIMgr;
  std::string m_className;
};

class QBUIResLoader {
 public:
  void AddSearchPath(const std::string& path) { m_searchPaths.push_back(path); }
  void LoadPanel(const std::string& name, QBAssetBundleLoader::Loaded complete) const;  // null: no path has it

 private:
  std::vector<std::string> m_searchPaths;
};

class QBUIMgr : public MonoSingleton<QBUIMgr> {
 public:
  bool DestroyWhenHiden = false;  // otherwise the object of a hidden panel is only switched off

  Node& UIRoot();
  void SetUIRoot(Ref<Node> root) { m_UIRoot = root; }
  void AddSearchPath(const std::string& path) { m_resLoader.AddSearchPath(path); }
  template <class Panel> void RegistePanel(const std::string& name) { m_panelTypes[name] = Make<Panel>; }

  // One panel loads at a time. `complete` comes when it shows, or cannot.
  void OpenPanel(const std::string& name, QBPanelParamPtr param = {}, Handler<> complete = {});
  void ClosePanel(const std::string& name, Handler<> complete = {});  // the last one stays
  void ClosePanel(const QBPanel& panel, Handler<> complete = {}) { ClosePanel(panel.context->name, complete); }

  std::vector<std::shared_ptr<QBUIContext>> CachePanels() const;  // in the order in which they were made
  std::vector<std::shared_ptr<QBUIContext>> StackPanels() const;  // from the bottom

 private:
  struct OpenPanelRequest {
    std::string name;
    QBPanelParamPtr param;
    Handler<> complete;
  };
  template <class T> static std::unique_ptr<QBPanel> Make() {
    std::unique_ptr<QBPanel> panel = std::make_unique<T>();
    panel->m_className = detail::typeName(__PRETTY_FUNCTION__);
    return panel;
  }
  QBPanel* Cached(const std::string& name) const;
  void ServeNext();
  void InnerOpenPanel(const std::string& name, QBPanelParamPtr param, bool hides, Handler<> complete);
  Ref<Node> CreatePanelObj(const std::string& name, Bundle* from);
  QBPanel& Attach(const std::string& name, Node& object);
  void ShowPanel(QBPanel& panel, const QBPanelParamPtr& param, bool hides);
  void HidenPanel(QBPanel& panel);
  std::vector<std::string> TopGroup(size_t without) const;
  void ShowPrePanels(std::vector<std::string> names);

  QBUIResLoader m_resLoader;
  std::map<std::string, std::unique_ptr<QBPanel> (*)()> m_panelTypes;
  std::vector<std::unique_ptr<QBPanel>> m_cachePanels;
  std::vector<std::string> m_panelStack;
  std::deque<OpenPanelRequest> m_waitingRequests;
  bool m_isLoading = false;
  Ref<Node> m_UIRoot;
};

}  // namespace app
