// One row of a page: a group's buttons, each linked to its nearest neighbours for the remote.
#pragma once
#include "app/course/flow/ButtonBase.h"

namespace app {

class FlowColumn : public Component {
 public:
  static constexpr float pageWidth = 1280;

  bool autoLayout = false;  // it places its buttons itself, in a grid
  float paddingLeft = 10, paddingUp = 10;
  Vec cellSize, spacing;
  FIELDS(Component, autoLayout, paddingLeft, paddingUp, cellSize, spacing)
  Ref<FlowColumn> LastColumn, NextColumn;  // above, below

  void SetSize(float w, float h) { node().size = {w, h}; }
  void RefreshLayout(int columnCount, int totalCount);  // as high as so many buttons need
  Node& CreateChild(const Node& asset);                 // a copy; a button is linked once it has its place
  void AutoLayoutPosition(ButtonBase& button);

  int ChildCount() const { return int(childs.size()); }
  Ref<ButtonBase> FirstSelectable() const { return childs.empty() ? Ref<ButtonBase>() : childs[0]; }
  bool IsAllUpperNotNull() const;

  // Each links the target to its nearest button that way and returns it. The buttons that way are linked back to the
  // target, unless they have a nearer one.
  void OnRefreshSelectable(ButtonBase& target);
  Ref<Node> FindLeft(ButtonBase& target);
  Ref<Node> FindRight(ButtonBase& target);
  Ref<Node> FindUp(ButtonBase& target);
  Ref<Node> FindDown(ButtonBase& target, int searchDepth);  // looks into so many rows below, too

  // ---- for others: nothing in the app calls these ----
  void TopeMenuFindDown(ButtonBase& target);  // every button leads down to it

 private:
  Ref<Node> Find(ButtonBase& target, Vec direction, Ref<Node> Button::*backLink);

  std::vector<Ref<ButtonBase>> childs;
  int fixedColumnCount = 0;  // 0: all in one line
};

// What a template says of one of its places, for scenes in which templates are drawn.
struct GridExtraInfo : Component {
  double ringInterval = 1;
  bool autoLayout = false;
  std::string ringIndex = "1";
  FIELDS(Component, ringInterval, autoLayout, ringIndex)
};

}  // namespace app
