// What the ten-layer puzzles of the last units share: a guide through the first layer, and a few small movements.
#pragma once
#include "app/games/common/Staging.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

class LayerPuzzle : public LHGameBasePanel {
 public:
  Handler<> OnStartAnsHandler, OnEndAnsHandler;  // for a host, in the games that tell it: a layer is open; it is over

 protected:
  LayerPuzzle() { hasGuide = true; }

  // Play time runs while the child cannot act, too: until a layer is judged, in some games from its first sight on.
  void TimeLayer(bool runs) { countsFeedback = runs; }

  bool IsGuided() const { return IsGuiding && gameIndex <= 0; }

  // A step of the guide, unless that has ended: at an area, or at a control on which the remote then stays.
  void GuideShow(Ref<Node> area, const std::string& clip, const GameGuideConfig& config) {
    if (!IsGuided()) return;
    guide->PlayGuideSound(clip);
    guide->SetGuideArea(area, config);
  }
  void GuideBtn(Ref<Node> control, const std::string& clip, const GameGuideConfig& config) {
    if (!IsGuided()) return;
    guide->PlayGuideSound(clip);
    guide->SetGuideButton(control, config);
  }
  Routine Explain(double lasts) {  // seconds, or until the child skips it
    for (const double end = Time::now + lasts; IsGuided() && Time::now < end;) co_await nextFrame();
  }
  // A hand shows how a piece is carried (carrying.lua), until the child takes one.
  void ShowCarrying(Ref<Node> piece, Ref<Node> goal) {
    constexpr double lasts = 1.3;  // seconds, again and again
    if (IsGuided() && !ByRemote())
      node("guideHand").get<GuideCheckFinger>().ShowDragFinger(piece->worldPosition(), goal->worldPosition(), lasts);
  }
  void HideCarrying() { node("guideHand").get<GuideCheckFinger>().HideFinger(); }

  static GameGuideConfig Aside(const std::string& words) {  // to the right of a board, so that they hide none of it
    return {.guideTips = words, .guideTipsFollowButton = false, .guideTipsPos = {458, 90, 310, 190}};
  }
  static GameGuideConfig WithHand(GameGuideConfig config) {
    config.isShowFinger = true;
    return config;
  }
  void PassGuide() {
    if (IsGuiding) guide->PassGuide();
  }

  static std::string& TextOf(Node& holder, const char* label = "number") {
    return holder.child(label).get<Text>().text;
  }
};

}  // namespace app
