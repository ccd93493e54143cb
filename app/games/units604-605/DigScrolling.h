// The challenge's map is far larger than the screen: what moves it with the focus, and what switches far cells off.
// A bar's value is how far the view has scrolled in one direction, from 0 at the map's upper left corner to 1.
#pragma once
#include "app/games/common/ScrollLoop.h"
#include "engine/controls.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

struct ScrollItemShowParam {
  Ref<ScrollView> scrollRect;
  std::vector<Ref<Node>> itemList;  // in reading order
  int columnCount = 1;
  Handler<const ScrollLoopEventInfo&> itemEvent;
  int preLoadCount = 0;  // so many cells beyond the edge count as in sight
};

// Tells of every item whether it is in sight, each time the view has moved by more than one.
class ScrollViewItemShow : public Component {
 public:
  void InitScrollView(ScrollItemShowParam settings);
  void OnScroll(float value, bool isHor);
  void JudgeItemShow();
  bool ItemIsShow(const Node& item) const;
  void JudgeAtNextMove() { curHorBarValue = curVerBarValue = -1; }

 private:
  ScrollItemShowParam param;
  float curVerBarValue = -1, curHorBarValue = -1, singleVerValue = 0, singleHorValue = 0;
  Vec itemSize;
  bool isInit = false;
};

// Keeps a border of cells in sight around the one that has the focus.
class ScrollViewLerpT604L1 : public Component {
 public:
  struct Range {
    int first = 0, last = 0;
    bool Holds(int value) const { return value >= first && value <= last; }
  };
  Handler<> LerpEnd;

  void Init(Ref<Node> itemPrefab, int itemCount, int columnCount);
  bool SetSelectGo(Cell coord);  // true: it scrolls
  bool JudgePrepareComplete() const { return bool(scrollRect); }
  Range columnRange() const { return Window(columns); }  // the cells in sight
  Range rowRange() const { return Window(rows); }

  // ---- for others: nothing in the app calls these ----
  int GetValueColumn(int clickColumn) const { return columns.Clamp(clickColumn); }
  int GetValueRow(int clickRow) const { return rows.Clamp(clickRow); }

 private:
  struct Axis {
    float Vec::*along;
    int border;
    float speed;  // scrolls a second
    int count = 0, showCount = 0;
    int first = 0;  // in sight when the running scroll is over
    Routine lerpCor = Routine();
    int Clamp(int value) const;
  };
  Range Window(const Axis& axis) const;
  bool Follow(Axis& axis, int selected);
  Routine ScrollViewLerp(float Vec::*along, float target, float speed);

  Ref<ScrollView> scrollRect;
  Vec itemSize;
  Axis columns{&Vec::x, 4, 2}, rows{&Vec::y, 2, 3};
};

}  // namespace app
