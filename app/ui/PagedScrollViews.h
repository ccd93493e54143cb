// Lists that turn by pages of one cell, that never end, or both. Like every ScrollList they stand on the node of a
// ScrollView, which says which way they go, and follow finger, wheel and keys.
#pragma once
#include "app/ui/ScrollList.h"

namespace app {

// What the three kinds share. Its entries are places in a row; each shows the record that RecordAt names.
class QBScrollViewSteps : public ScrollList {
 public:
  using Records = std::vector<std::shared_ptr<QBScrollData>>;
  int showNum = 5;  // cells of the window over the records, by which startItemIndex counts
  FIELDS(ScrollList, showNum)
  void wake() override;

 protected:
  virtual int RecordAt(int entry) const = 0;
  virtual void FollowFocus(int entry) = 0;
  void OnItemSelectHandler(QBScrollItem& item) override;

  int Count() const { return int(m_data.size()); }
  float Along(Vec way) const { return view().horizontal ? way.x : way.y; }
  float Offset() const { return Along(view().offset()); }
  void MoveTo(float offset, double seconds);
  Ref<QBScrollItem> ItemOf(int entry) const;

  // A list without end is many laps of its records. It begins in the middle one, and goes back there unseen.
  int ShowLaps();  // gives the entry at which that lap begins
  int Rewind();    // gives how many entries it has moved by

  Records m_data;
};

// A finished drag, a notch of the wheel or a move of the focus turns one page.
class QBScrollViewPages : public QBScrollViewSteps {
 public:
  float sensitive = 0.2f;  // of a cell's length: a shorter drag turns no page
  FIELDS(QBScrollViewSteps, sensitive)
  void PageRight() { Turn(1); }  // to later records
  void PageLeft() { Turn(-1); }
  void wake() override;

  // ---- for others: nothing in the app calls these ----
  void PageUp() { Turn(1); }
  void PageDown() { Turn(-1); }

 protected:
  static constexpr double turnLasts = 0.2;
  virtual void Turn(int step) = 0;
  void FollowFocus(int entry) override;
  int page = 0;  // the entry that it rests on

 private:
  void OnEndDrag();
  float startDragPos = 0;
};

class QBScrollViewPageV : public QBScrollViewPages {
 public:
  void ShowItems(Records datas);
  int startItemIndex() const { return windowStart; }
  int currentPage() const { return page - windowStart; }  // within the window

 private:
  int RecordAt(int entry) const override { return entry; }
  void Turn(int step) override;
  int windowStart = 0;
};
struct QBScrollViewPageH : QBScrollViewPageV {};

class QBScrollViewPageCycleV : public QBScrollViewPages {  // its page stands in the middle
 public:
  void ShowItems(Records datas);
  Ref<QBScrollItem> FirstItem() const { return ItemOf(page); }
  int startItemIndex() const { return RecordAt(page - currentPage()); }
  int currentPage() const { return showNum / 2; }

 private:
  int RecordAt(int entry) const override;
  void Turn(int step) override;
  void Centre(double seconds);
};
struct QBScrollViewPageCycleH : QBScrollViewPageCycleV {};

class QBScrollViewCycleV : public QBScrollViewSteps {  // scrolls freely
 public:
  void ShowItems(Records datas);        // it stays at the step that it has come to
  Ref<QBScrollItem> FirstItem() const;  // at the leading edge
  void wake() override;

 private:
  int RecordAt(int entry) const override;
  void FollowFocus(int entry) override;
  int Leading() const;
  int origin = 0;    // the entry of step 0
  int selected = 0;  // the entry that had the focus last
  float aim = 0;     // where the keys have sent it
};
struct QBScrollViewCycleH : QBScrollViewCycleV {};

}  // namespace app
