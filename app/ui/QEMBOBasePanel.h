// A screen whose content differs by the channel through which the app was handed out:
//
//   void Init() override {
//     RegisteDefaultPanel(componentType<PlainOffer>());
//     RegistePanel(ChannelEnum::zuvire_mobile, componentType<ZuvireOffer>());
//   }
#pragma once
#include <map>

#include "app/core/GlobalConfig.h"
#include "app/ui/BasePanel.h"
#include "engine/controls.h"

namespace app {

class QEMBOBasePanel;

class QEMBOComponent : public Component {  // one channel's part of such a screen
 public:
  virtual void OnEnter(const Args&) {}
  virtual void OnPause() {}
  virtual void OnResume() {}
  virtual void OnExit() {}
  void wake() override;

  // ---- for others: nothing in the app calls these ----
  virtual void SetPanelIntive(bool isInteractable);

 protected:
  Ref<QEMBOBasePanel> basePanel;
};

class QEMBOBasePanel : public BasePanel {
 public:
  void RegistePanel(ChannelEnum channel, const ComponentType& channelType) { channelDic[channel] = &channelType; }
  void RegisteDefaultPanel(const ComponentType& channelType);

  void wake() override;      // throws when nothing is registered for this channel
  void update() override {}  // the back key is the component's business
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnExit() override;

  // ---- for others: nothing in the app calls these ----
  void RegisteOTTPanel(const ComponentType&) {}  // no channel of this app is a television's
  void RegisteIPTVPanel(const ComponentType&) {}
  Ref<Node> CurrentSelectable() const { return currentBtn; }

 protected:
  virtual void Init() {}  // registers the components

 private:
  std::map<ChannelEnum, const ComponentType*> channelDic;
  Ref<QEMBOComponent> currentComponent;
};

// Lies around a text input, its child "field". The remote can pass over it without bringing up the keyboard: the
// writing begins with OK or a finger.
class QEMBOInputField : public Button {
 public:
  Ref<TextInput> field;
  bool isSelectFocus = false;  // the writing begins as soon as the focus comes
  FIELDS(Button, field, isSelectFocus)
  Signal<> onSelectEvent{this}, onDeselctEvent{this};

  void wake() override;
  void update() override;

 private:
  void Write() { Input::focus = field->node(); }
  bool hasFocus = false;
};

}  // namespace app
