// One prize from close up. It opens with four texts: the prize's name, how it is won, a word about it, its path.
#include "app/data/Numbers.h"
#include "app/report/PrizeArt.h"
#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

struct GiftPopPanel : BasePanel {
  Ref<Text> nameTxt, conditionTxt, detailTxt;
  Ref<Node> prizeObj, closeBtn;
  FIELDS(BasePanel, nameTxt, conditionTxt, detailTxt, prizeObj, closeBtn)

  void start() override { UIEventManager::AddOnClickHandler(closeBtn, {this, &GiftPopPanel::OnCloseButtonClick}); }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = closeBtn;
    const std::string *name = args.get<std::string>(0), *condition = args.get<std::string>(1),
                      *detail = args.get<std::string>(2), *path = args.get<std::string>(3);
    if (!name || !condition || !detail || !path) return;
    nameTxt->text = *name;
    conditionTxt->text = "获得条件：" + *condition;
    detailTxt->text = *detail;
    constexpr std::string_view prefix = "prize";
    if (int id = 0; path->starts_with(prefix) && readNumber(path->substr(prefix.size()), id)) showPrize(*prizeObj, id);
  }
};
COMPONENT(GiftPopPanel)

}  // namespace app
