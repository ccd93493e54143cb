// A tile that shows several contents in turn. A click is meant for the one that shows.
#pragma once
#include "app/course/flow/ButtonBase.h"
#include "engine/tween.h"

namespace app {

enum class RingType { NONE, Right2Left, Left2Right, Top2Bottom, Bottom2Top };

class ButtonRing : public ButtonBase {
 public:
  Ref<Node> Viewport;
  RingType ringType = RingType::Right2Left;
  bool isPlay = true, autoSize = true;
  float ringInterval = 3, ringDuration = 1;  // seconds from switch to switch; of a slide
  Ease easeIn = Ease::Linear, easeOut = Ease::Linear;
  FIELDS(ButtonBase, Viewport, ringType, isPlay, autoSize, ringInterval, ringDuration, easeIn, easeOut)
  Handler<int /*shown*/, int /*next*/> RingSwitchStart;
  Handler<int /*shown*/> RingSwitchEnd;

  void SetSize(float width, float height) override;
  Node& AddRingContent(const Node& pattern, Handler<Node&> onClick);  // a copy of the pattern
  void update() override;

  // ---- for others: nothing in the app calls these ----
  void SetRingType(RingType type) { ringType = type; }
  void SetBackgroundImage(const std::string& sprite) { imageOf(node()) = sprite; }

 protected:
  void OnPointerClick() override { OnSubmit(); }
  void OnSubmit() override;

 private:
  struct ContentData {
    Ref<Node> gameObject;
    Handler<Node&> onClick;
  };
  Vec InitedPos() const;  // where contents wait
  void Switch();
  void Arrive(size_t index);

  std::vector<ContentData> contents;
  size_t showIndex = 0;
  double currentRingInterval = 0;
  Tween sliding;
};

}  // namespace app
