// The zones of the points shop. Each is a title and a grid of tiles, built from one group of the shop's column.
#pragma once
#include "app/shop/Purchases.h"
#include "app/ui/BasePanel.h"

namespace app {

struct GroupItem {
  PageMaterial pageMaterial;
  Ref<Node> item_obj;
  int costIntegral = 9999;  // points; fen for a product
  Goods details;
};

class LayoutGroupBase : public Object {
 public:
  static inline const std::string TAG = "LayoutGroupItemDEBUG-";
  struct Views {
    Ref<Node> item;    // the zone's title
    Ref<Node> parent;  // the list that it stands in
    Ref<Node> material_item_prefab, materials_parent_prefab;
  };
  LayoutGroupBase(Ref<BasePanel> context, PageMaterialGroup data_org, Views views);
  virtual void Init();

 protected:
  virtual void OnItemClick(size_t index) = 0;
  GroupItem& AddItem(const PageMaterial& material, const std::string& picture);
  void AnchorUpLeft();  // centres the columns; a last row that is not full begins at the left

  Ref<BasePanel> context;
  PageMaterialGroup data_org;
  Views views;
  Ref<Node> materials_parent;
  std::vector<GroupItem> groupItems;
};

class LayoutHorizontalGroup : public LayoutGroupBase {  // battles
 public:
  using LayoutGroupBase::LayoutGroupBase;
  void Init() override;

 private:
  void OnItemClick(size_t index) override;
};

class LayoutGoodGroup : public LayoutGroupBase {  // memberships, or goods
 public:
  using LayoutGroupBase::LayoutGroupBase;
  void Init() override;

 private:
  void GetCostIntegral(size_t index);  // from this tile on, one after the other
  void OnItemClick(size_t index) override;
};

class LayoutLessonGroup : public LayoutGroupBase {
 public:
  struct UIData {
    int unlockedToday = 0, unlockedToday_limit = 4;
    int unlockedWeek = 0, unlockedWeek_limit = 20;
  };
  using LayoutGroupBase::LayoutGroupBase;
  void Init() override {}  // InitUICrt builds it, a few tiles in each frame
  Routine InitUICrt() { return Build(*context, this); }
  void UpdateUI();
  void SubscribUpdateBaseMessageUI(Handler<const UIData&> handler) { updateBaseMessageUIHandler.add(handler); }

 private:
  static Routine Build(Component& owner, Ref<LayoutLessonGroup> zone);
  void ReadLimits();
  void OnShopListed(const QEMBOShopLessonData&, const std::vector<QEMBOShopLessonInfo>& courses);
  void AddCourse(const PageMaterial& material, const std::string& picture);
  void ShowMarks(bool isRecordRead);
  void BoradcastUpdateBaseMessageUI(int unlockedToday);
  void OnItemClick(size_t index) override;

  std::shared_ptr<IntegralShopBusinessData> integralShopBusinessData = std::make_shared<IntegralShopBusinessData>();
  UIData uiDataBase;
  bool isUnlockedKnown = false;
  Signal<const UIData&> updateBaseMessageUIHandler{this};
};

}  // namespace app
