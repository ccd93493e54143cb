// Asks a parent for consent before anything of the child is kept. The app ends for who refuses. Where the platform lets
// it go on, a second page tells what follows.
#include "app/account/LoginModule.h"
#include "app/core/Announce.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/data/SettingManager.h"
#include "app/net/WebMgr.h"
#include "app/profile/Documents.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"

namespace app {

// What both consent pages share: the links to the documents, the growing in, and Accept. They
// differ in Refuse, which each must supply.
class AgreementPanel : public BasePanel {
 public:
  struct Param {
    Handler<> aggreCallback;
    static Param Create(Handler<> aggreCallback) { return {std::move(aggreCallback)}; }
  };
  Ref<Node> Root, BtnOK, BtnCancle;
  FIELDS(BasePanel, Root, BtnOK, BtnCancle)

  void wake() override;
  void OnEnter(const Args& args) override;

 protected:
  void Link(const char* button, const Document& document);
  virtual void Refuse() = 0;
  // Within reach of the subclasses, because the first page hands it on to the second when it is
  // refused.
  Param param;

 private:
  void Accept();
};

void AgreementPanel::wake() {
  BasePanel::wake();
  // The page starts at no size, and OnEnter grows it from there.
  Root->scale = {};
  Link("ServeBtn", serviceAgreement);
  Link("PrivacyBtn1", privacyPolicy);
  UIEventManager::AddOnClickHandler(BtnOK, {this, &AgreementPanel::Accept});
  // The call goes through the virtual method, so the button runs the Refuse of the page that is
  // open.
  UIEventManager::AddOnClickHandler(BtnCancle, {this, &AgreementPanel::Refuse});
}

void AgreementPanel::Link(const char* button, const Document& document) {
  // The document is held by reference and must outlive the button.
  UIEventManager::AddOnClickHandler(node(button), [&document] {
    const bool hasBrowser = !isChannel(ChannelEnum::duvuzadi_mobile);
    if (hasBrowser) document.OpenPage(false);
    else document.OpenText();
  });
}

void AgreementPanel::OnEnter(const Args& args) {
  constexpr double growing = 0.3;
  BasePanel::OnEnter(args);
  // An opening without a Param leaves the member as it is.
  if (const Param* given = args.get<Param>()) param = *given;
  tween(Root, growing).scaleTo(1).ease(Ease::OutBack);
  UIEventManager::SetAsDefault(BtnOK);
}

void AgreementPanel::Accept() {
  // Stored before the callback runs, so that whatever follows finds the consent already given.
  QB::Setting->SetString(SettingKey::AggrementProtocolLoading, "true");
  // The handler is copied out first, for closing may take the page away and param with it.
  const Handler<> then = param.aggreCallback;
  OnCloseButtonClick();
  then();
}

class QBServicePanel : public AgreementPanel {
 public:
  void wake() override {
    AgreementPanel::wake();
    Link("ChildPrivacy", childrenPrivacy);
    QB::Config->LoadH5Config("qembo");
  }
  void OnEnter(const Args& args) override {
    AgreementPanel::OnEnter(args);
    // A stored version means that an earlier text was agreed to, so the title speaks of an update.
    const bool hasAgreedBefore = !QB::Setting->GetString(SettingKey::AggrementVersion).empty();
    if (hasAgreedBefore) setText(node("Root/Title/Text"), "协议有更新");
  }

 private:
  void Refuse() override {
    GameApplication::Quit();
    // Reached where Quit returns. The same param goes along, so accepting on the second page still
    // runs the first caller's callback.
    UIManager::Instance()->PushPanel(UIPanelType::QBService2, true, {param});
  }
};
FOR_PARENTS(QBServicePanel)

class QBService2Panel : public AgreementPanel {
  void Refuse() override {
    constexpr double forTheLog = 0.5;
    WebMgr::AddAccessLog("QB_agreementExit_button");
    // The page takes no more taps during the half second left for the log, so neither button can
    // be pressed before the app quits.
    SetPanelInteractable(false);
    after(forTheLog, HomeQuit::QuitApp);
  }
};
FOR_PARENTS(QBService2Panel)

ANNOUNCE(agreement) {
  // The login module calls through this hook and need not know the panel. The caller's handler
  // travels inside the Param to Accept.
  LoginModule::showAgreement = [](Handler<> agreed) {
    UIManager::Instance()->PushPanel(UIPanelType::QBService, false, {QBServicePanel::Param::Create(agreed)});
  };
}

}  // namespace app
