// The pendant of the lesson map: pictures that the operators hang there, one after another. Each leads to a page.
#include "app/account/WebPanel.h"
#include "app/core/ImageMgr.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

struct GuaJian : Component {
  enum MovementType { Circulation, PingPong } movementType = Circulation;  // at the ends it wraps, or turns back
  int moveDir = 1;                                                         // of the turns that it makes by itself
  Ref<Node> pageBtn, content, pageToggleGroup, closeBtn;  // one picture and one dot, copied for each item
  FIELDS(Component, pageBtn, content, pageToggleGroup, closeBtn, movementType)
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
      Turn(Input::pointer().place.x < Input::pointer().began.x ? 1 : -1);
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
    InitPageToggleGroup();
    if (items.size() == 1)
      ResourcesMgr::Instance()->Download("mapGuaJian", *this, {this, &GuaJian::ShowFrame}, {}, true);
    SwitchToPageNum(0);
  }
  void InitPageToggleGroup() {  // for fingers; a remote sees every page by waiting
    pageToggleGroup->setActive(items.size() > 1);
    for (int page = 0; page < int(items.size()); ++page) {
      Node& dot = *pageToggleGroup->children()[size_t(page)];
      dot.solid = true;
      dot.add<Touch>().click.add([this, page] { SwitchToPageNum(page); });
    }
  }
  void ShowFrame(std::shared_ptr<Bundle> bundle) {  // a moving look for the only item; without it the picture stays
    Node* look = bundle ? bundle->make() : nullptr;
    if (!look) return;
    Node& frame = *content->children()[0];
    frame.get<Picture>().setEnabled(false);
    look->position = look->rotation = {};
    look->scale = {0.9f, 0.9f, 1};
    look->touchable = false;  // a press is meant for the pendant
    frame.add(look);
  }
  void Turn(int step) {
    const int count = int(items.size());
    times = Time::now;
    SwitchToPageNum(movementType == PingPong ? curPageIndex + step : (curPageIndex + step + count) % count);
  }
  void SwitchToPageNum(int pageIndex) {
    const int count = int(items.size());
    if (pageIndex < 0 || pageIndex >= count) return;
    curPageIndex = pageIndex;
    times = Time::now;
    for (int i = 0; i < count; ++i) {
      content->children()[size_t(i)]->setActive(i == curPageIndex);
      pageToggleGroup->children()[size_t(i)]->alpha = i == curPageIndex ? 1 : 0.4f;
    }
  }
  void update() override {
    if (items.size() < 2 || isDrag || Time::now <= times + showTime) return;
    if (movementType == Circulation || curPageIndex == 0) moveDir = 1;
    else if (curPageIndex == int(items.size()) - 1) moveDir = -1;
    Turn(moveDir);
  }
  void OnClickGuaJianItem() {
    const QEMBOGuaJianItem& item = items[size_t(curPageIndex)];
    const bool isActivity = item.Type == QEMBOGuaJianItemType::Activity;
    if (isActivity || item.Type == QEMBOGuaJianItemType::H5Page)
      UIManager::Instance()->PushPanel(
          UIPanelType::Web, false,
          {WebPanel::Param::Create(isActivity ? item.ActiveUrl : item.H5Url, item.Name, QEMBOH5Type::UnKnown)});
    if (!item.LogKeyword.empty()) QB::Trail->ClickBtn(ID::usrId, item.LogKeyword);
  }
};
COMPONENT(GuaJian)

}  // namespace app
