// Small things that scenes put on their nodes by name: run = { RotateAni = { duration = 4 } }
#include <cmath>

#include "app/ui/MaskClickFilter.h"
#include "app/ui/UIEventManager.h"
#include "engine/clock.h"
#include "engine/pictures.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {

struct RotateAni : Component {  // turns without end
  float duration = 2;           // of one turn, in seconds
  FIELDS(Component, duration)
  void update() override {
    const double turned = node().rotation.z + 360 / duration * Time::delta;
    node().rotation = {0, 0, float(std::fmod(turned, 360))};
  }
};

struct TriggePress : Component {  // a key that lights up while it is held
  OPERATIONS(Component, TriggePressDown, TriggePressUp)
  void wake() override {
    Touch& touch = UIEventManager::TouchOf(node());
    touch.down.add({this, &TriggePress::TriggePressDown});
    touch.up.add({this, &TriggePress::TriggePressUp});
  }
  void TriggePressDown() { Fade(1, 1); }
  void TriggePressUp() { Fade(0.3f, 0.2f); }
  void Fade(float background, float text) {
    tween(node("background"), 0.1).fadeTo(background);
    if (const Ref<Node> label = node().find("textParent/Text")) tween(label, 0.1).fadeTo(text);
  }
};

struct NonBreakingSpaceText : Component {  // lines break at no space
  void wake() override { late(); }
  void late() override {
    std::string& text = node().get<Text>().text;
    for (size_t at = 0; (at = text.find(' ', at)) != text.npos;) text.replace(at, 1, "\u00A0");
  }
};

struct IrregularImageRaycast : TouchShape {  // a touch beside what the picture shows goes through it
  float hitAlpha = 0.2f;
  FIELDS(TouchShape, hitAlpha)
  bool holds(Vec place) const override {
    const std::string& image = node().get<Picture>().image;
    if (image != known) alphas = Pictures::alphas(known = image, across, across);
    const PictureInfo info = Pictures::info(image);
    const Vec margin{info.w > 0 ? info.pad / info.w : 0, info.h > 0 ? info.pad / info.h : 0};
    const float x = (place.x / node().size.x + node().pivot.x + margin.x) / (1 + 2 * margin.x);
    const float y = (1 - place.y / node().size.y - node().pivot.y + margin.y) / (1 + 2 * margin.y);
    const int column = int(x * across), row = int(y * across);
    if (alphas.empty() || column < 0 || column >= across || row < 0 || row >= across) return alphas.empty();
    return float(uint8_t(alphas[size_t(row * across + column)])) >= hitAlpha * 255;
  }
  static constexpr int across = 96;
  mutable std::string known, alphas;
};

struct UpdateDirection : Component {  // the arrow "DirOut" of a guide points where its hand "Direction" goes
  void late() override {
    const Node& hand = node("Direction");
    const Vec way = hand.position + hand.pose.offset;
    if (squaredLength(way) > 25) node("DirOut").rotation = {0, 0, angleOf(way) - 90};
  }
};

struct UsesRoom : Component {  // on a screen of another shape a list is as wide as that, or reaches down to its foot
  bool across = false, down = false;
  FIELDS(Component, across, down)
  void update() override {  // before the list itself looks at its size
    const Vec room = node().parent()->size;
    if (across) node().size.x = room.x;
    if (!down) return;
    const float top = node().position.y + node().size.y / 2, foot = -room.y / 2;
    node().size.y = top - foot;
    node().position.y = (top + foot) / 2;
  }
};

COMPONENT(MaskClickFilter)
COMPONENT(RotateAni)
COMPONENT(TriggePress)
COMPONENT(NonBreakingSpaceText)
COMPONENT(IrregularImageRaycast)
COMPONENT(UpdateDirection)
COMPONENT(UsesRoom)

}  // namespace app
