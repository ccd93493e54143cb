// The row of buttons at the top right of the map. It slides behind its handle, and shows its first four, all, or, for
// a moment, none.
#pragma once
#include "engine/tween.h"

namespace app {
using namespace eng;

enum class MapDockType { hide, FirstOpen, SecondOpen };

class SlidingMenu : public Component {
 public:
  Ref<Node> layoutMenu, closeOrOpenMenuBtn;
  FIELDS(Component, layoutMenu, closeOrOpenMenuBtn)

  void OnClickTopRightMenu();  // to the next of its three places
  void Refit();                // buttons have come or gone

  void wake() override;

 private:
  void OpenByItself();
  int ButtonCount() const;
  float Place() const;
  MapDockType dockType = MapDockType::hide;
  Tween sliding;
};

}  // namespace app
