// The pendant of the lesson map: pictures that the operators hang there, one after another. Each leads to a page.
#include "app/account/WebPanel.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

struct GuaJian : Component {
  Ref<Node> pageBtn, content, pageToggleGroup, closeBtn;  // one picture and one dot, copied for each item
  FIELDS(Component, pageBtn, content, pageToggleGroup, closeBtn)
  std::vector<QEMBOGuaJianItem> items;
  int curPageIndex = 0, showTime = 1;
  double times = 0;  // when the page was turned or touched last
  bool isDrag = false;

  void wake() override {
    node().setActive(false);
    UIEventManager::AddOnClickHandler(closeBtn, [this] { node().setActive(false); });
    UIEventManager::AddOnClickHandler(pageBtn, {this, &GuaJian::OnClickGuaJianItem});
    Touch& touch = *pageBtn->has<Touch>();
    touch.down.add([this] { isDrag = true; });
    touch.up.add([this] {
      isDrag = false;
      times = Time::now;
    });
    touch.dragEnd.add([this] {
      SoundMgr::Instance()->PlayEffect(EffectId::Drag);
      SwitchToPageNum(curPageIndex + (Input::pointer().place.x < Input::pointer().began.x ? 1 : -1));
    });
    QB::Config->GetGuaJianConfig(ID::usrId, [self = Ref(this)](const QEMBOGuaJian& config) {
      if (self && config.Show) self->ShowItems(config);
    });
  }
  void ShowItems(const QEMBOGuaJian& config) {
    items = config.GuaJianItems;
    showTime = std::max(config.Interval, 1);
    node().setActive(!items.empty());
    for (size_t i = 0; i < items.size(); ++i) {
      if (i) {
        content->children()[0]->clone(content);
        pageToggleGroup->children()[0]->clone(pageToggleGroup);
      }
      ImageMgr::Instance()->Show(items[i].Image, content->children()[i]->get<Picture>());
    }
    pageToggleGroup->setActive(items.size() > 1);
    SwitchToPageNum(0);
  }
  void SwitchToPageNum(int pageIndex) {  // after the last comes the first
    const int count = int(items.size());
    if (!count) return;
    curPageIndex = (pageIndex + count) % count;
    times = Time::now;
    for (int i = 0; i < count; ++i) {
      content->children()[size_t(i)]->setActive(i == curPageIndex);
      pageToggleGroup->children()[size_t(i)]->alpha = i == curPageIndex ? 1 : 0.4f;
    }
  }
  void update() override {
    if (items.size() > 1 && !isDrag && Time::now > times + showTime) SwitchToPageNum(curPageIndex + 1);
  }
  void OnClickGuaJianItem() {
    const QEMBOGuaJianItem& item = items[size_t(curPageIndex)];
    const bool isActivity = item.Type == QEMBOGuaJianItemType::Activity;
    UIManager::Instance()->PushPanel(
        UIPanelType::Web, false,
        {WebPanel::Param::Create(isActivity ? item.ActiveUrl : item.H5Url, item.Name, QEMBOH5Type::UnKnown)});
    QB::Trail->ClickBtn(ID::usrId, item.LogKeyword);
  }
};
COMPONENT(GuaJian)

}  // namespace app
