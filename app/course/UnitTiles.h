// Tiles whose settings come with a scene instead of a column. Each opens a game, a page or a unit, and guards what is
// paid. A tile's plays of the day are kept under the name of its node.
#pragma once
#include "app/course/DayPlays.h"
#include "app/ui/UIPanelType.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

enum class SwitchType { CONTENT, COLUMN, ORDER };

class UnitTile : public Component {
 public:
  std::string type = "content";  // or "column", "contentlist", "album"
  std::string objectCode, description, albumCode, pictureUrl;
  int reviewUnit = 1, reviewLevel = 1;  // of the game
  int reViewUnit = 1;                   // of the review
  int buttonRow = 0;
  bool isFirstRow = false;
  SwitchType switchType = SwitchType::COLUMN;
  UIPanelType uiPanelType = UIPanelType::PKHome;
  FIELDS(Component, type, objectCode, description, albumCode, pictureUrl, reviewUnit, reviewLevel, reViewUnit,
         buttonRow, isFirstRow, switchType, uiPanelType)
  bool isFree = false, isLimitFree = false;

  virtual void ClickButtonEvent() = 0;
  virtual void ResetCornerMarkerState() = 0;
  virtual void ColumnPanel(UIPanelType pnl);
  virtual void OnCancelBtnSelectEvent() { ShowFocus(true); }
  virtual void OnCancelBtnDeselectEvent() { ShowFocus(false); }
  static void DayTaskReview(int unit);
  void start() override;

 protected:
  void ShowPart(const char* name, bool show);  // a scene may leave any of them out
  void SetText(const char* name, const std::string& text);
  void SpendOnceBegun(DayPlays plays, int unit) const;

 private:
  void ShowFocus(bool isOn);
};

class FixUnitManager : public UnitTile {  // paid by the order of the unit's course, or free some times a day
 public:
  bool isIPFirst = false;  // its chosen picture has words only while it has the focus
  bool isFirstRowButton = false, isLastRowButton = false, isTestButton = false;
  std::string noTextTexture2D, hasTextTexture2D, spineName;
  float rectX = 0, rectY = 0;  // scale of the animation
  FIELDS(UnitTile, isIPFirst, isFirstRowButton, isLastRowButton, isTestButton, noTextTexture2D, hasTextTexture2D,
         spineName, rectX, rectY)
  Ref<FixUnitManager> leaveNormal;  // a neighbour that looks chosen whenever the focus comes or goes here
  int limitCount = 1;

  FixUnitManager() { isFree = true; }
  void ClickButtonEvent() override;
  void ResetCornerMarkerState() override;
  void ColumnPanel(UIPanelType pnl) override;
  void OnCancelBtnSelectEvent() override;
  void OnCancelBtnDeselectEvent() override;
  static bool GetContainUnit(int unit);
  static void DayTask();
  static void PushPay();
  static void PopWindow(const std::string& info, const std::string& sound);
  void HideLockGo() { ShowPart("lockGO", false); }
  void Reset();

  // ---- for others: nothing in the app calls these ----
  static std::vector<std::string> Cornerparsing(const std::string& contet) { return CornerRule(contet).parts; }
  void LoadSpineAni();

 private:
  bool MayOpen();  // else it has done what is due instead
  void Open();
  void KeepList(bool isFreePlay) const;
  void ShowChosen(bool isChosen);
  void ShowPictures(bool hasFocus);
  DayPlays Plays() const { return {node().name(), 1}; }
};

class AutoUnitManager : public UnitTile {  // paid by a membership, or free once a day
 public:
  FIELDS(UnitTile, isFree)
  void ClickButtonEvent() override;
  void ResetCornerMarkerState() override;

 private:
  bool MayOpen();
  DayPlays Plays() const { return {node().name(), 0}; }
};

}  // namespace app
