// The training page: the games of one of the five abilities, to be played singly.
#pragma once
#include "app/course/HomePageGameItem.h"
#include "app/ui/BasePanel.h"
#include "engine/controls.h"

namespace app {

class HomePagePanel : public BasePanel {
 public:
  struct Param {
    int selectIndex = 0;  // the section to open; a plain number does as well
    static Param Create(int selectIndex) { return {selectIndex}; }
  };
  Ref<Node> closeBtn, caidan_integral_shop, gameItem, none;
  Ref<ScrollView> list;
  FIELDS(BasePanel, closeBtn, caidan_integral_shop, gameItem, none, list)

  void wake() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnBackHandler() override { OnCloseClick(); }

 private:
  using Materials = std::vector<UnitColumnMaterials>;
  Node& SectionButton(int index) const { return node("caidan_" + std::to_string(index)); }
  void OnBtnCaidanClick(int index);
  void OnShopClick();
  void OnCloseClick();
  void Choose(Node& chosen);
  void HomePageDataRequest(const std::string& code, int index);
  void HomePageYYConfigResCallBackLogic(const std::string& text, int menuIndex);
  Routine ShowGameItems(Materials materials);

  int curClickIndex = -1;
  std::string tartgetCode;  // of the section, in the logs
  std::vector<Ref<HomePageGameItem>> gameItems;
  Routine showItemCor;
};

}  // namespace app
