// Controls that change when the remote's focus comes and goes.
#pragma once
#include "engine/controls.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

using QEMBOButton = Button;
using QEMBOToggle = Toggle;

// Part of how a control looks while it is chosen: with the focus or, on a ButtonNormal, as its group says.
class IBtnSelect : public Component {
 public:
  virtual void Select() = 0;
  virtual void Deselect() = 0;
  void wake() override;
};

// Stands beside a control and hears when it gains or loses the focus. QEMBOButton.cpp has some that scenes name:
// ButtonMonoScale, ButtonMonoScaleImage, ButtonMonoImage, ButtonMonoFingerAnim.
class ButtonMonoBase : public Component {
 public:
  Signal<> onSelectEvent{this};
  void RegisterOnSelectEvent(Handler<> action) { onSelectEvent.add(std::move(action)); }
  virtual void OnSelect() {}
  virtual void OnDeselect() {}
  void wake() override;
};

// Tells listeners which one it was.
class ButtonMonoBehavior : public Component {
 public:
  int menuIndex = 0;
  FIELDS(Component, menuIndex)
  Signal<Ref<ButtonMonoBehavior>> onSelectEvent{this}, onDeselectEvent{this};
  void RegisterEvent(Handler<Ref<ButtonMonoBehavior>> onSelectEv, Handler<Ref<ButtonMonoBehavior>> onDeselectEv);
  virtual void OnSelect() { onSelectEvent(*this); }
  virtual void OnDeselect() { onDeselectEvent(*this); }
  void wake() override;
};

// A tab or menu entry that looks different while it is the chosen one: its child "select" shows, its own picture and
// the colour of its label "Text" change, each when the scene has it, and so does every IBtnSelect beside it.
class ButtonNormal : public Button {
 public:
  std::string selectSprite;
  bool changeTextColor = false;
  Color selectcColor;
  bool isButtonGroup = false;  // keeps its look when the focus leaves; its group takes it away
  FIELDS(Button, selectSprite, changeTextColor, selectcColor, isButtonGroup)
  Signal<Ref<ButtonNormal>> SelectEvent{this}, DeselctEvent{this};
  void ShowSelectEffect(bool isShow);
  void wake() override;

  // ---- for others: nothing in the app calls these ----
  void SetSelectCallBack(Handler<Ref<ButtonNormal>> callback) { selectCallBack = std::move(callback); }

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
