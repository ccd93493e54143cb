// The shop's tab of what coins buy: tools for battles, heads, skins and frames. Its scene is PropPanel.lua.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

struct QEMBOShopPropInfo {
  std::string id, name, image;  // the prop's code; a whole address
  int price = 0;
  int num = 0;  // how many are owned
  bool owned = false;
  bool repeated = false;  // it can be bought again
  FIELDS(Record, id, name, image, price, num, owned, repeated)

  static void LoadAll(const std::string& userId, Handler<const std::vector<QEMBOShopPropInfo>&> complete);
};

class PropItem : public Component {
 public:
  void AttachData(const QEMBOShopPropInfo& info);
  void wake() override;

 private:
  void Show();
  void OnItemClick();
  void BuyAnother();
  void BuyToWear();
  Handler<bool> WhenRegistered(Handler<> putOn);
  QEMBOShopPropInfo propInfo;
  bool isBuying = false;
};

class PropPanel : public Component {
 public:
  Ref<Node> propItemPrefab, propParent;
  FIELDS(Component, propItemPrefab, propParent)
  OPERATIONS(Component, OnResume)

  void OnResume() { ShowUI(); }
  void start() override { ShowUI(); }

 private:
  void ShowUI();
  void ShowProps(const std::vector<QEMBOShopPropInfo>& props);
};

}  // namespace app
