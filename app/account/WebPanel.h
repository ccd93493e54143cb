// Web pages of the operators. They open in the system's browser; the panel waits until the family comes back.
#pragma once
#include "app/account/PlatformCallBack.h"
#include "app/data/ConfigManager.h"
#include "app/ui/BasePanel.h"

namespace app {

class WebPanel : public BasePanel {
 public:
  struct Param {
    std::string url, name;
    QEMBOH5Type h5Type = QEMBOH5Type::UnKnown;
    static Param Create(std::string url, std::string name, QEMBOH5Type h5Type, bool /*isChangeLoading*/ = false) {
      return {std::move(url), std::move(name), h5Type};
    }
    static Param CreateFromParam(const std::string& typeName);  // the configured page of that type; may be empty
  };
  Ref<Node> sheet, closeBtn, againBtn, backBtn;
  bool isWebview = false;  // it is the panel Webview, which takes a WebviewPanel::Intent
  FIELDS(BasePanel, sheet, closeBtn, againBtn, backBtn, isWebview)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void Open();
  Param param;
};

struct WebviewPanel {
  struct Intent {
    std::string url;
  };
};

struct H5PayHelp {
  static std::string h5OrderMain();  // the main order page; empty when there is none
  static void SubscribCloseWebViewEvent(Handler<> handler) { PlatformCallBack::CloseWebViewCallBack = handler; }
};

}  // namespace app
