// The app's door to its scripts: QB::Lua. It learns from two columns where they are, has them started, and leads the
// panels that they show, or whose scenes they hold, to the panel stack.
#pragma once
#include <cmath>
#include <deque>
#include <set>

#include "app/core/GameEntry.h"
#include "app/net/records/Columns.h"
#include "app/script/QBLuaMgr.h"
#include "app/ui/UIPanelType.h"

namespace app {

class QBLuaManager : public VexoManager {
 public:
  using Address = Handler<const std::string&>;
  using Groups = std::vector<PageDetailResponseGroup>;
  struct ABInfo {
    std::string ab, templateName;
  };
  static constexpr double longestColumnWait = 4;  // seconds; then it counts as empty
  static const std::map<UIPanelType, ABInfo>& panelABDic();
  std::string PanelResUrl;  // where the scenes of panels that the app lacks are; ends with a slash

  void FindAddresses(Handler<> complete);  // once; the start does it beside its other questions
  void Initialize(Handler<const QBLuaResProgress&> progress, Handler<> complete);

  template <class... A>
  static ScriptValue::Results CallMethod(const std::string& module, const std::string& func, const A&... args) {
    return QBLua::Call(module, func, args...);
  }
  static void DoFile(const std::string& filePath) { QBLua::Require(filePath); }
  void LoadPanelFromAB(UIPanelType panelType, QBAssetBundleLoader::Loaded complete);
  static void RoutePanels();  // tells the panel stack to ask here

  void ChildHasLeft();  // a page of the scripts that did not let it go by itself
  bool HasChildJustLeft() const;
  std::set<UIPanelType> takenBack;  // such pages, of which the app shows its own now

  void UpdateResUrl(Address complete);
  void UpdateLuaUrl(Address complete);
  static Groups FindTargetGroups(const Groups& groups);
  static void GroupIsOK(const PageDetailResponseGroup& group, Handler<bool> complete);

 private:
  Address WithinTime(Address complete, std::shared_ptr<std::string> soFar = std::make_shared<std::string>());
  void TakeResUrl(const std::string& url);
  static void OnGameInitComplete();

  struct Fetch {
    std::string url;
    Handler<> load;
  };
  void FetchFirst();
  std::deque<Fetch> fetches;  // one at a time: the panel that shows them serves one

  double childLeft = -HUGE_VAL;  // when
  std::optional<QBWork> finding;
  std::string luaUrl;
};

}  // namespace app
