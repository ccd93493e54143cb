#include "app/ui/QEMBOButton.h"

namespace app {

void IBtnSelect::wake() {
  Ref<Button> control = node().has<Button>();
  if (!control) control = node().add<Button>();
  control->selected.add([self = Ref(*this)] { self ? self->Select() : void(); });
  control->deselected.add([self = Ref(*this)] { self ? self->Deselect() : void(); });
}

void ButtonMonoBehavior::RegisterEvent(Handler<Ref<ButtonMonoBehavior>> onSelectEv,
                                       Handler<Ref<ButtonMonoBehavior>> onDeselectEv) {
  onSelectEvent.add(std::move(onSelectEv));
  onDeselectEvent.add(std::move(onDeselectEv));
}

static Ref<Text> LabelOf(Node& button) {
  const Ref<Node> label = button.find("Text");
  return label ? label->has<Text>() : Ref<Text>();
}

void ButtonNormal::wake() {
  if (const Ref<Picture> picture = node().has<Picture>()) oriSprite = picture->image;
  if (const Ref<Text> label = LabelOf(node())) oriColor = label->color;
  selected.add([this] {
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
  if (picture && !selectSprite.empty()) picture->image = isShow ? selectSprite : oriSprite;
  if (const Ref<Text> label = LabelOf(node()); label && changeTextColor)
    label->color = isShow ? selectcColor : oriColor;
  if (const Ref<Node> frame = node().find("select")) frame->setActive(isShow);
}

void ButtonGroup::start() {
  for (const Ref<ButtonNormal>& button : btnList) button->SelectEvent.add({this, &ButtonGroup::BtnSelect});
}
void ButtonGroup::BtnSelect(Ref<ButtonNormal> btn) {
  for (const Ref<ButtonNormal>& other : btnList)
    if (other && other != btn && other->node().running()) other->ShowSelectEffect(false);
}
void ButtonGroup::ShowSelectEffect(Ref<ButtonNormal> btn) {
  btn->ShowSelectEffect(true);
  BtnSelect(btn);
}

COMPONENT(ButtonMonoBehavior)
COMPONENT(ButtonNormal)
COMPONENT(ButtonGroup)

}  // namespace app
