/*
 * Ties the look of controls to the focus. Small components follow the Button on their own node,
 * while a ButtonNormal changes its own look and drives the IBtnSelect effects beside it. In a
 * group the focus leaving changes nothing; the newly chosen button's SelectEvent makes the
 * ButtonGroup reset the others.
 */
#include "app/ui/QEMBOButton.h"

#include "app/core/UITool.h"

namespace app {

// The member pointers name virtual methods, so the override of the derived class is what runs.
template <class T> static void followFocus(T& follower, void (T::*select)(), void (T::*deselect)()) {
  Button& control = follower.node().template own<Button>();
  control.selected.add({&follower, select});
  control.deselected.add({&follower, deselect});
}
void IBtnSelect::wake() {
  // Beside a ButtonNormal the effect must not follow the focus itself, or it would go out when the
  // focus leaves a grouped button that should keep its look.
  if (!node().has<ButtonNormal>()) followFocus(*this, &IBtnSelect::Select, &IBtnSelect::Deselect);
}
void ButtonMonoBase::wake() { followFocus(*this, &ButtonMonoBase::OnSelect, &ButtonMonoBase::OnDeselect); }
void ButtonMonoBehavior::wake() { followFocus(*this, &ButtonMonoBehavior::OnSelect, &ButtonMonoBehavior::OnDeselect); }

struct ButtonMonoScale : ButtonMonoBase {  // grows
  virtual Node& Scaled() { return node(); }
  void OnSelect() override {
    Scaled().scale = {1.2f, 1.2f, 1};
    // Raised here because the base OnSelect is empty.
    onSelectEvent();
  }
  void OnDeselect() override { Scaled().scale = {1, 1, 1}; }
};
struct ButtonMonoScaleImage : ButtonMonoScale {  // only its picture does
  Node& Scaled() override { return node("ScaleImage"); }
};
struct ButtonMonoImage : ButtonMonoBase {  // shows a mark
  void OnSelect() override { node("Select").scale = {1, 1, 1}; }
  void OnDeselect() override { node("Select").scale = {0, 0, 1}; }
};
struct ButtonMonoFingerAnim : ButtonMonoBase {  // a finger points at it
  void OnSelect() override { UITool::SetFinger(*this); }
  void OnDeselect() override { UITool::UnsetFinger(*this); }
};

void ButtonMonoBehavior::RegisterEvent(Handler<Ref<ButtonMonoBehavior>> onSelectEv,
                                       Handler<Ref<ButtonMonoBehavior>> onDeselectEv) {
  onSelectEvent.add(std::move(onSelectEv));
  onDeselectEvent.add(std::move(onDeselectEv));
}

static Ref<Text> labelOf(Node& button) {
  const Ref<Node> label = button.find("Text");
  return label ? label->has<Text>() : Ref<Text>();
}

void ButtonNormal::wake() {
  // The picture and colour are noted before any selection changes them, as they are what
  // ShowSelectEffect(false) puts back.
  if (const Ref<Picture> picture = node().has<Picture>()) oriSprite = picture->image;
  if (const Ref<Text> label = labelOf(node())) oriColor = label->color;
  selected.add([this] {
    // Its own look changes first; listeners, the group among them, hear of it afterwards.
    ShowSelectEffect(true);
    selectCallBack(*this);
    SelectEvent(*this);
  });
  deselected.add([this] {
    if (!isButtonGroup) ShowSelectEffect(false);
    DeselctEvent(*this);
  });
}
void ButtonNormal::ShowSelectEffect(bool isShow) {
  const Ref<Picture> picture = node().has<Picture>();
  // Without a selectSprite the picture is left alone both ways.
  if (picture && !selectSprite.empty()) picture->image = isShow ? selectSprite : oriSprite;
  if (const Ref<Text> label = labelOf(node()); label && changeTextColor)
    label->color = isShow ? selectcColor : oriColor;
  if (const Ref<Node> frame = node().find("select")) frame->setActive(isShow);
  for (Component* beside : node().components())
    if (IBtnSelect* effect = dynamic_cast<IBtnSelect*>(beside)) {
      if (isShow) effect->Select();
      else effect->Deselect();
    }
}

void ButtonGroup::start() {
  for (const Ref<ButtonNormal>& button : btnList) button->SelectEvent.add({this, &ButtonGroup::BtnSelect});
}
// Only takes the look away from the others. Of tabs A, B and C, moving from A to B leaves A lit, B
// lights itself, and this then resets A and C.
void ButtonGroup::BtnSelect(Ref<ButtonNormal> btn) {
  for (const Ref<ButtonNormal>& other : btnList)
    if (other && other != btn && other->node().running()) other->ShowSelectEffect(false);
}
void ButtonGroup::ShowSelectEffect(Ref<ButtonNormal> btn) {
  // BtnSelect skips the given button, so it has to be lit here.
  btn->ShowSelectEffect(true);
  BtnSelect(btn);
}

COMPONENT(ButtonMonoBehavior)
COMPONENT(ButtonMonoScale)
COMPONENT(ButtonMonoScaleImage)
COMPONENT(ButtonMonoImage)
COMPONENT(ButtonMonoFingerAnim)
COMPONENT(ButtonNormal)
COMPONENT(ButtonGroup)

}  // namespace app
