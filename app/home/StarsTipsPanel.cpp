// A unit of the next age step opens with enough stars: how many the child has, how many it needs.
#include <algorithm>

#include "app/content/StageManager.h"
#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

struct StarsTipsPanel : BasePanel {
  Ref<Node> closeBtn, confirmBtn;
  Ref<Text> currentStars, needStars;
  FIELDS(BasePanel, closeBtn, confirmBtn, currentStars, needStars)

  void start() override {
    for (const Ref<Node>& button : {closeBtn, confirmBtn})
      UIEventManager::AddOnClickHandler(button, {this, &StarsTipsPanel::OnCloseButtonClick});
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    const int* unit = args.get<int>();
    const int needed = StageManager::GetConfigStars(unit ? *unit : 7), owned = QB::Stage->GetAllStars();
    needStars->text = "数量" + std::to_string(needed) + "颗";
    currentStars->text = "数量为" + std::to_string(owned) + "颗";
    node("bar/filled").get<Picture>().filled = float(owned) / float(std::max(needed, 1));
  }
};
COMPONENT(StarsTipsPanel)

}  // namespace app
