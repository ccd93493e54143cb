/*
 * Picks a component by the current channel, adds it to the panel's own node and passes enter,
 * pause, resume and exit on to it, after the panel has handled each itself. The input field at the
 * end keeps focus and writing apart.
 */
#include "app/ui/QEMBOBasePanel.h"

#include <stdexcept>
#include <utility>

namespace app {

void QEMBOComponent::wake() { basePanel = node().has<QEMBOBasePanel>(); }
void QEMBOComponent::SetPanelIntive(bool isInteractable) { basePanel->SetPanelInteractable(isInteractable); }

// Overwrites the entry of every channel, so it has to come before any RegistePanel for a single
// one.
void QEMBOBasePanel::RegisteDefaultPanel(const ComponentType& channelType) {
  for (int channel = 0; channel < countOf<ChannelEnum>(); ++channel) RegistePanel(ChannelEnum(channel), channelType);
}

void QEMBOBasePanel::wake() {
  // Init fills channelDic, so it must run before the lookup.
  Init();
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  const auto registered = channelDic.find(channel);
  if (registered == channelDic.end())
    throw std::logic_error(std::string(type().name) + " 渠道 " + nameOf(channel) + "未实现");
  currentComponent = dynamic_cast<QEMBOComponent*>(&node().add(*registered->second));
  BasePanel::wake();
}

void QEMBOBasePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (currentComponent) currentComponent->OnEnter(args);
}
void QEMBOBasePanel::OnPause() {
  BasePanel::OnPause();
  if (currentComponent) currentComponent->OnPause();
}
void QEMBOBasePanel::OnResume() {
  BasePanel::OnResume();
  if (currentComponent) currentComponent->OnResume();
}
void QEMBOBasePanel::OnExit() {
  BasePanel::OnExit();
  if (currentComponent) currentComponent->OnExit();
}

void QEMBOInputField::wake() {
  // The remote's focus then lands on the button around the field.
  field->setSelectable(false);
  click.add({this, &QEMBOInputField::Write});
  field->click.add({this, &QEMBOInputField::Write});
}

void QEMBOInputField::update() {
  // Writing moves the focus into the field, which still counts as here, so no deselect fires
  // between.
  const bool isHere = Input::focus == &node() || field->writing();
  if (std::exchange(hasFocus, isHere) == isHere) return;
  if (!isHere) return onDeselctEvent();
  if (isSelectFocus) Write();
  onSelectEvent();
}
COMPONENT(QEMBOInputField)

}  // namespace app
