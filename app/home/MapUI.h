// What lies over the lesson map: who plays, its coins, and the ways to the other parts of the app.
#pragma once
#include "app/core/Singletons.h"
#include "app/home/SlidingMenu.h"
#include "app/ui/UIPanelType.h"
#include "engine/ui.h"

namespace app {

class MapUI : public SingletonMono<MapUI> {
 public:
  Ref<SlidingMenu> menu;
  Ref<Node> vip, GuaJian;
  Ref<Text> name, coins, brainScore, dayNum, starNum;
  FIELDS(Component, menu, vip, GuaJian, name, coins, brainScore, dayNum, starNum)

  // The battles belong to a higher room, which sets this: the page to which a match leads back.
  static inline Handler<UIPanelType> setBackPanel;

  void wake() override;
  void Refresh();  // the child may have earned something

 private:
  void ShowBtns();
  void HangGuaJian();
  bool isCloseGuaJian = false, isHung = false;
};

}  // namespace app
