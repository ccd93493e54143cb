// The lesson map, where a child chooses what to play: 42 units on seven pages. Over it lie the menu (MapUI) and the
// friend who knows today's task (MapViewTipsMgr).
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/input.h"
#include "engine/tween.h"

namespace app {

class MapPrimaryPanel : public BasePanel {
 public:
  static constexpr int pageCount = 7, unitsOnPage = 6;
  static inline Ref<MapPrimaryPanel> Instance;

  static int mapPage() { return page; }  // 1 to 7
  static void SetMapPage(int mapPage);   // remembered for the next start
  static std::string GetMapColumn();     // the page's code in the logs
  static void EnterDayTaskPnl() { Instance->OnBtnDayTaskClick(); }

  // What higher rooms do when the child comes to the map: prizes and rewards at once, their pop-ups after a moment.
  static inline Handler<> checkRewards, showPopUp;
  // A new child is shown around before any pop-up comes. Calls back when no step of its guide is due.
  static inline Handler<Handler<>> showGuide = [](Handler<> noneIsDue) { noneIsDue(); };
  static inline Handler<bool&> closeGuide;  // with the back key; true: there was one to close

  Ref<Node> grounds, pages, pageDots, preBtn, nextBtn, DayTaskBtn, VipTips;
  FIELDS(BasePanel, grounds, pages, pageDots, preBtn, nextBtn, DayTaskBtn, VipTips)

  void wake() override;
  void start() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnResumeWithParams(const Arg& params) override;
  void OnBackHandler() override;

 private:
  static inline int page = 1;
  static void UploadAccessLog();

  void Load(int number);
  void ShowAt(float to);
  void Settle();
  void GoTo(int mapPage);
  void OnDrag();
  void OnDragEnd();

  void Visit();    // the child has come, or come back
  void Refresh();  // what may have changed meanwhile
  void OnMembershipChanged(bool isMember);
  void ShowUnits();
  void ShowUnit(int unit);
  void FetchStartPicture();
  void ShowVipTips();
  void CheckOnLineReward();

  void OnBtnDayTaskClick();
  Ref<Node> UnitButton(int unit) const;  // absent while its page is not there
  float place = 0;                       // what is seen: 0 the first page, 0.5 half of it and half of the second
  Tween turning;
  bool isAPILogined = false, pressXiaoXingButtonTag = false, isNotShowPopUp = false, isRewarding = false;
};

// At the side of the map. Pressed, or pushed on against with the remote, it turns the page.
struct PageButton : Button {
  bool isBack = false;
  FIELDS(Button, isBack)
  bool arrow(Key key) override {
    if (key != (isBack ? Key::Left : Key::Right)) return false;
    click();
    return true;
  }
};

}  // namespace app
