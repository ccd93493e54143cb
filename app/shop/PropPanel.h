// The shop's tab of what coins buy: tools for battles, heads, skins and frames. Its scene is in shopTabs.lua.
#pragma once
#include "app/shop/ShopManager.h"

namespace app {

class PropItem : public Component {
 public:
  void AttachData(const QEMBOShopPropInfo& info);
  void wake() override;

 private:
  void Show();
  void OnItemClick();
  void OnBought(bool isBought);
  QEMBOShopPropInfo propInfo;
};

class PropPanel : public Component {
 public:
  Ref<Node> propItemPrefab, propParent;
  FIELDS(Component, propItemPrefab, propParent)
  OPERATIONS(Component, OnResume)

  void OnResume() { ShowUI(); }
  void shown() override { ShowUI(); }

 private:
  void ShowUI();
  void ShowProps(const std::vector<QEMBOShopPropInfo>& props);
  std::vector<Ref<Node>> cards;
};

}  // namespace app
