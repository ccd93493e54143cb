#include "app/course/flow/ButtonRing.h"

#include <utility>

#include "engine/clock.h"

namespace app {

void ButtonRing::SetSize(float width, float height) {
  ButtonBase::SetSize(width, height);
  Viewport->size = {width, height};
}

Vec ButtonRing::InitedPos() const {
  const Vec size = node().size;
  switch (ringType) {
    case RingType::Left2Right: return {-size.x, 0};
    case RingType::Top2Bottom: return {0, size.y};
    case RingType::Bottom2Top: return {0, -size.y};
    default: return {size.x, 0};
  }
}

Node& ButtonRing::AddRingContent(const Node& pattern, Handler<Node&> onClick) {
  Node& content = pattern.clone(Viewport);
  content.touchable = false;
  content.position = contents.empty() ? Vec{} : InitedPos();
  if (autoSize) content.size = node().size;
  contents.push_back({content, std::move(onClick)});
  return content;
}

void ButtonRing::update() {
  if (!isPlay || contents.size() < 2) return;
  currentRingInterval += Time::delta;
  if (currentRingInterval < ringInterval || sliding.running()) return;
  currentRingInterval = 0;
  Switch();
}

void ButtonRing::Switch() {
  const size_t next = (showIndex + 1) % contents.size();
  const Ref<Node> coming = contents[next].gameObject;
  coming->setActive(true);
  if (const Ref<Node> poster = coming->find("sheet"))
    Viewport->get<Mask>().image = poster->get<Picture>().image;  // round
  coming->position = InitedPos();
  RingSwitchStart(int(showIndex), int(next));
  if (ringType == RingType::NONE) return Arrive(next);
  tween(contents[showIndex].gameObject, ringDuration).moveTo(InitedPos() * -1).ease(easeOut);
  sliding = tween(coming, ringDuration).moveTo({}).ease(easeIn).then([=, this] {
    Arrive(next);
    RingSwitchEnd(int(next));
  });
}

void ButtonRing::Arrive(size_t index) {
  Node& gone = *contents[std::exchange(showIndex, index)].gameObject;
  gone.position = InitedPos();
  gone.setActive(false);
  contents[index].gameObject->position = {};
}

// While it slides, its name is that of the coming one already.
void ButtonRing::OnSubmit() {
  if (contents.empty()) return;
  const ContentData& named = contents[sliding.running() ? (showIndex + 1) % contents.size() : showIndex];
  named.onClick(*named.gameObject);
}

COMPONENT(ButtonRing)

}  // namespace app
