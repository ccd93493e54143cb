// A page, or its menu: rows one below the other in a window that scrolls. With the remote, the window follows the
// focus; once that has left the first row, the window grows into the place of the menu.
#pragma once
#include "app/course/flow/FlowColumn.h"
#include "engine/controls.h"
#include "engine/tween.h"

namespace app {

class FlowLayoutGroup : public ScrollView {
 public:
  static constexpr double slideTime = 0.3;

  float slidingTopPadding = 30, slidingBottomPadding = 360;  // kept free around the focus
  float ColumnSpace = 0, contentHeight = 0;
  float footRoom = 0;          // below the last row, for the ring of the focus
  bool FreezeSliding = false;  // no finger moves it
  bool isCenterShow = false;   // it follows the focus to the left and right as well
  FIELDS(ScrollView, slidingTopPadding, slidingBottomPadding, ColumnSpace, contentHeight, footRoom, FreezeSliding,
         isCenterShow)
  Handler<bool> OnEnterFirstScreen;  // false: the focus has left it

  void AddColumn(FlowColumn& column);  // below the others, as high as it is now
  Ref<FlowColumn> ColumnAt(size_t index) const { return index < columns.size() ? columns[index] : Ref<FlowColumn>(); }
  Ref<ButtonBase> FirstSelectable() const;
  float ContentHeight() const { return contentHeight; }
  float ViewportHeight() const { return node().size.y; }

  void SetMobileMove(bool freezeSliding) { glides = !freezeSliding; }
  void SetSliding(bool across, bool down);
  void SetDynamicViewportPosition(Vec init, Vec target, bool isMoveVieport);
  void ResetFlow();  // back to the first screen

  void FindDown(ButtonBase& menuButton);  // the first row and this button lead to each other
  void InternalFindDown();
  float GetSlidingStep(const Node& selected) const;  // how far the content has to move up
  void MoveContent(const Node& selected);
  bool CheckLeaveFirstScreen(ButtonBase& selected);
  bool CheckEnterFirstScreen(ButtonBase& selected);

  void wake() override;
  void update() override;
  void late() override;
  bool takesDrag() const override { return !FreezeSliding && ScrollView::takesDrag(); }

  // ---- for others: nothing in the app calls these ----
  void RemoveColum(FlowColumn& column);
  int FlowColumnCounts() const { return int(columns.size()); }

 private:
  void FitScreen();
  void HandleToggleSelectable();
  bool Movable(Ref<Node> currentSelected);
  Ref<ButtonBase> FocusedButton() const;  // absent when the focus is not in this page
  bool IsBelowFirstRow(const ButtonBase& button) const;
  void SetFirstScreen(bool isFirst);
  void FitContent() { content().size = {FlowColumn::pageWidth, contentHeight + footRoom}; }

  std::vector<Ref<FlowColumn>> columns;
  Ref<ButtonBase> targetSelectable;
  Ref<Node> lastSelectedObject;
  Vec initPos, targetPos;
  float fullHeight = 0, screenHeight = 0;
  double sinceLastUpdate = 0;
  bool stayingFirst = true, movableViewport = false, isFinding = false, glides = true;
  Tween sliding;
};

}  // namespace app
