// What a page, or one of its views, tells a child that cannot read: `says` of the kit. It waits until nothing lies over
// the page, is told once each time the page opens, and ends with it.
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/ui/BasePanel.h"
#include "engine/clock.h"

namespace app {

class PageLine : public Component {
 public:
  std::string clip;
  FIELDS(Component, clip)

  void update() override {
    constexpr double settled = 0.5;  // seconds: by then the page has its data, and its own pop-ups have come
    const Ref<BasePanel> page = PageOnTop();
    if (!page) return hidden();
    shownFor += Time::realDelta;  // a box over a game has stopped the time
    if (shownFor < settled || std::exchange(visit, page->visits) == page->visits) return;
    SoundMgr::Instance()->PlayClip(clip);
  }

  void hidden() override {
    if (std::exchange(shownFor, 0) > 0 && SoundMgr::Instance()) SoundMgr::Instance()->StopClip(clip);
  }

 private:
  Ref<BasePanel> PageOnTop() const {
    for (const Node* above = &node(); above; above = above->parent())
      if (const Ref<BasePanel> page = above->has<BasePanel>())
        return page->inThisPanel && above->interactable ? page : Ref<BasePanel>();
    return {};
  }

  double shownFor = 0;
  int visit = 0;  // of the page, in which it was told
};

COMPONENT(PageLine)

}  // namespace app
