// A page's spoken line (says.lua). It waits until nothing lies over the page, and ends when something does.
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/ui/UIManager.h"
#include "engine/clock.h"

namespace app {

class PageLine : public Component {
 public:
  std::string clip;
  FIELDS(Component, clip)

  void update() override {
    constexpr double settled = 0.5;  // seconds: by then the page has its data, and its own pop-ups have come
    if (!IsOnTop()) return hidden();
    shownFor += Time::delta;
    if (shownFor < settled || std::exchange(isSaid, true)) return;
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayClip(clip);
  }

  void hidden() override {
    if (std::exchange(shownFor, 0) > 0) Sound::stop(clip);
  }

 private:
  bool IsOnTop() const {
    for (const Node* above = &node(); above; above = above->parent())
      if (const Ref<BasePanel> page = above->has<BasePanel>()) return page->inThisPanel && above->interactable;
    return false;
  }

  double shownFor = 0;
  bool isSaid = false;
};

COMPONENT(PageLine)

}  // namespace app
