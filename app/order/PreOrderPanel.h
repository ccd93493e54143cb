// An order page that is a web page. The host shows it; this panel keeps the app's place, and on iOS asks a parent
// first.
#pragma once
#include "app/data/ConfigManager.h"
#include "app/order/ClosablePanel.h"
#include "app/ui/Lock.h"

namespace app {

// What a membership does for what the child had just tapped. Without a line the page speaks of the course.
struct Promise {
  std::string line;
  bool needsYear = false;  // no shorter one does it
};

class PreOrderPanel : public ClosablePanel {
 public:
  struct Param {
    std::string orderUrl;
    QEMBOH5Type h5Type = QEMBOH5Type::UnKnown;
    std::string name;
    std::string pkgCode, pkgType, pkgSubType;  // what a page for a single package sells
    Handler<std::string> complete;             // the page was left
    Promise promise;
    static Param Create(std::string url, QEMBOH5Type h5Type, std::string name) {
      return {std::move(url), h5Type, std::move(name)};
    }
  };
  static std::string AddParamToUrl(const Param& param);

  Ref<Lock> lockUI;
  Ref<Node> sheet, againBtn, backBtn;
  FIELDS(ClosablePanel, lockUI, sheet, againBtn, backBtn)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnExit() override;
  void Close() override;  // the parent is back from the page

 private:
  void OpenPage();
  void OnCloseClick();
  void OnWebStartLoad();
  Param m_param;
};

}  // namespace app
