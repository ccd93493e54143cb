// Controls that change when the remote's focus comes and goes.
#pragma once
#include "engine/input.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

using QEMBOButton = Button;

// Stands beside a control and does something when it gains or loses the focus.
class IBtnSelect : public Component {
 public:
  virtual void Select() = 0;
  virtual void Deselect() = 0;
  void wake() override;
};

// Tells listeners.
class ButtonMonoBehavior : public IBtnSelect {
 public:
  int menuIndex = 0;
  FIELDS(IBtnSelect, menuIndex)
  Signal<Ref<ButtonMonoBehavior>> onSelectEvent{this}, onDeselectEvent{this};
  void RegisterEvent(Handler<Ref<ButtonMonoBehavior>> onSelectEv, Handler<Ref<ButtonMonoBehavior>> onDeselectEv);
  void Select() override { onSelectEvent(*this); }
  void Deselect() override { onDeselectEvent(*this); }
};

// A tab or menu entry that looks different while it is the chosen one: its child "select" shows, its own picture and
// the colour of its label "Text" change, each when the scene has it.
class ButtonNormal : public Button {
 public:
  std::string selectSprite;
  bool changeTextColor = false;
  Color selectcColor;
  bool isButtonGroup = false;  // keeps its look when the focus leaves; its group takes it away
  FIELDS(Button, selectSprite, changeTextColor, selectcColor, isButtonGroup)
  Signal<Ref<ButtonNormal>> SelectEvent{this}, DeselctEvent{this};
  void ShowSelectEffect(bool isShow);
  void SetSelectCallBack(Handler<Ref<ButtonNormal>> callback) { selectCallBack = std::move(callback); }
  void wake() override;

 private:
  Handler<Ref<ButtonNormal>> selectCallBack;
  std::string oriSprite;
  Color oriColor;
};

// Of its buttons one looks chosen.
class ButtonGroup : public Component {
 public:
  std::vector<Ref<ButtonNormal>> btnList;
  FIELDS(Component, btnList)
  void ShowSelectEffect(Ref<ButtonNormal> btn);  // marks a tab without moving the focus
  void start() override;

 private:
  void BtnSelect(Ref<ButtonNormal> btn);
};

}  // namespace app
