/*
 * Opens the agreements, either as a web page whose address comes from the configuration or as
 * plain text in a panel. OpenPage falls back on the text when there is no address. The text panels
 * share one base that decides where the focus goes; those that fetch their text pass its name to
 * AgreementTextPanel, which fills the label when the answer comes and then chooses the focus
 * again.
 */
#include "app/profile/Documents.h"

#include "app/account/WebPanel.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/controls.h"

namespace app {

void Document::OpenText() const { PanelMgr::Open(text); }

void Document::OpenPage(bool isPortrait) const {
  const QEMBOH5Config* config = QB::Config->GetH5Config(page);
  if (!config) {
    Log::Warn("未获取到H5页面配置");
    OpenText();
  } else if (isPortrait) {
    openPortraitPage(config->url, page);
  } else {
    PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(config->url, "", QEMBOH5Type::UnKnown)});
  }
}

void openPortraitPage(const std::string& url, QEMBOH5Type type) {
  // The page learns from its address that it is to stand upright.
  const std::string upright = StringExtention::AppendUrlParam(url, "direction", "vertical");
  PanelMgr::Open(UIPanelType::Web, {WebPanel::Param::Create(upright, "", type)});
}

// ---- their plain texts ----

// A text that the remote's keys scroll.
class ScrollingTextPanel : public BasePanel {
 public:
  Ref<ScrollView> contentRect;
  FIELDS(BasePanel, contentRect)

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    SelectScrollbar();
  }

 protected:
  // A text that fits has a range of 0 and nothing to scroll, so the focus goes to the button
  // instead.
  void SelectScrollbar() { Input::focus = node(contentRect->range().y > 0 ? "scrollbar" : "closeBtn"); }
};
struct QBServiceTipPanel : ScrollingTextPanel {};
struct QBPrivateTipPanel : ScrollingTextPanel {};
COMPONENT(QBServiceTipPanel)
COMPONENT(QBPrivateTipPanel)

class AgreementTextPanel : public ScrollingTextPanel {
 public:
  void start() override {
    UIEventManager::AddOnClickHandler(node("closeBtn"), {this, &AgreementTextPanel::OnBackHandler});
    QB::Config->GetPrivateAgreement(ID::usrId, material, {this, &AgreementTextPanel::Show});
  }
  void OnBackHandler() override { OnCloseButtonClick(); }

 protected:
  explicit AgreementTextPanel(const char* material) : material(material) {}

 private:
  void Show(const std::string& text) {
    // An empty text means that none was had; the parent then reads why, or is asked to try later.
    setText(node("label"), text.empty() ? Outcome::latest.Words("现在打不开，请稍后再试。") : text);
    after(frames(2), [this] {  // when it has been laid out
      // By then another page may be in front, and its focus must not be taken away.
      if (inThisPanel) SelectScrollbar();
    });
  }
  // Only the pointer is kept, so it must outlive the panel, as the literals below do.
  const char* const material;
};

struct ServiceTipPanel : AgreementTextPanel {
  ServiceTipPanel() : AgreementTextPanel("服务协议") {}
};
struct PrivateTipPanel : AgreementTextPanel {
  PrivateTipPanel() : AgreementTextPanel("隐私协议") {}
};
struct ChildPrivateTipPanel : AgreementTextPanel {
  ChildPrivateTipPanel() : AgreementTextPanel("儿童隐私保护指引") {}
};
COMPONENT(ServiceTipPanel)
COMPONENT(PrivateTipPanel)
COMPONENT(ChildPrivateTipPanel)

}  // namespace app
