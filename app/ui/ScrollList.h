// Lists of any length made of a few rows that are moved and filled again as the child scrolls. They stand on the node
// of a ScrollView; the first child of its content is the pattern of a row.
#pragma once
#include <memory>

#include "app/ui/QEMBOButton.h"
#include "engine/controls.h"
#include "engine/routine.h"

namespace app {

class QBScrollItem;

class ScrollList : public Component {
 public:
  int lines = 1;                // rows of a grid have so many cells beside each other
  Vec itemSize, space;          // a size of 0 is that of the pattern
  float before = 0, after = 0;  // free space at both ends
  bool enableNavi = true;       // its QBScrollItems tell it when they are selected
  FIELDS(Component, lines, itemSize, space, before, after, enableNavi)

  Handler<Ref<Node>, int> bind;  // shows entry `index` in a row
  void Show(int count);          // from the start
  void Resize(int count);        // the list grew or shrank; the child stays where it is
  void Refresh();                // fills again what is shown
  void ScrollTo(int index, double seconds = 0);
  Ref<Node> ItemAt(int index) const;             // absent when it is not shown
  int EntryOf(const Node& inRow) const;          // -1: it is in no row that is shown
  std::vector<Ref<QBScrollItem>> Items() const;  // in the order of their entries; those without one come last
  int count() const { return count_; }
  ScrollView& view() const { return *view_; }

  void wake() override;
  void update() override;

 protected:
  float Pitch() const;                                // from one line to the next, along the way that scrolls
  virtual void OnItemSelectHandler(QBScrollItem&) {}  // the scroll view itself keeps the focus in sight

 private:
  struct Focused {
    int index = -1;
    Ref<Node> item, control;
  };
  Focused FocusedEntry() const;
  void Refill(const Focused& before);
  void MakeItems();
  void Arrange();  // moves and fills the items that have come into reach
  void Place(Node& item, int index) const;
  Ref<ScrollView> view_;
  Ref<Node> pattern_, focus_;
  std::vector<Ref<Node>> items_;
  std::vector<int> shown_;  // the entry that each item shows; -1: none
  int count_ = 0, first_ = 0;
};

struct ItemData {
  Ref<Node> itemRect;
  int index = 0;
};
class ScrollViewLoop : public ScrollList {
 public:
  Signal<ItemData> OnChange{this};  // fill this row with entry `index`
  void SetItemNum(int itemNum) { Resize(itemNum); }
  void Refesh() { Refresh(); }
  void wake() override;

  // ---- for others: nothing in the app calls these ----
  void SetPos(float normalised);  // 0: the start, 1: the end
};

// Rows that show a record. Which way they scroll, the ScrollView says.
struct QBScrollData {
  virtual ~QBScrollData() = default;
};
class QBScrollItem : public Component {
 public:
  int index = 0;              // of its slot, whichever record it shows
  Handler<> OnSelectHandler;  // of its list
  void Init(int slot) { index = slot; }
  virtual void AttachData(const QBScrollData&) {}
  void Show() { node().alpha = 1; }
  void Hide() { node().alpha = 0; }

  // An item calls these when its control gains and loses the focus.
  void OnSelect();
  void OnDeselect() { m_isSelected = false; }
  virtual int CompareTo(const QBScrollItem& other) const;  // by x alone: -1, 0 or 1

  // ---- for others: nothing in the app calls these ----
  bool IsSelected() const { return m_isSelected; }

 private:
  bool m_isSelected = false;
};
class QBScrollViewV : public ScrollList {
 public:
  void ShowItems(std::vector<std::shared_ptr<QBScrollData>> datas);
  void wake() override;

 private:
  std::vector<std::shared_ptr<QBScrollData>> data_;
};
struct QBScrollViewH : QBScrollViewV {};
struct QBScrollViewGridH : QBScrollViewV {};
class QBScrollViewGridV : public ScrollList {
 public:
  Handler<Ref<QBScrollItem>, int> OnItemChange;
  void ShowItems(int count) { Show(count); }
  void wake() override;
};

// Cards of which the chosen one stands in the middle.
class QBInfinityGridLayoutGroup : public ScrollList {
 public:
  Handler<int, Ref<Node>> OnUpdateItem;  // shows entry `index` on a card
  void Init(int count, int curIndex);
  void ScrollToTarget(int index) { Slide(index, 0.5); }
  void wake() override;

 private:
  void Slide(int index, double seconds);
};

// Slides the scroll view below it to a place, 0 to 1, in half a second; meanwhile its entries take no input.
class QBScrollBarLerp : public Component {
 public:
  Handler<Ref<Node>> lerpEndCallback;  // hears of the button that the slide was for
  void SetScrollBarValue(float value, Ref<Node> selectBtn);
  // Bounds of the page, of so many entries, that shows an entry. Promised to others.
  static int GetMaxIndex(int singleCount, int selectIndex);
  static int GetMinIndex(int singleCount, int selectIndex, int minIndex);
  void hidden() override { Lock(false); }

 private:
  Routine Slide(float value);
  void Lock(bool on) { node().get<ScrollView>().content().interactable = !on; }
  Routine lerpCor;
  Ref<Node> selectBtn;
};

// Turns a scroll view into pages, such as the seven parts of the lesson map.
class ScrollPageTool : public Component {
 public:
  int dragNum = 3;  // tenths of a page that a drag must cover to turn it
  FIELDS(Component, dragNum)
  Signal<int> pageChanged{this};  // after a drag; counted from 0
  void InitManager(int pageNum) { pages_ = pageNum; }
  void JumpToPage(int pageNum, bool isShowAnim = true);
  int page() const { return page_; }
  void wake() override;

 private:
  void Settle();
  float PageWidth() const;
  Ref<ScrollView> view_;
  int page_ = 0, pages_ = 1;
};

}  // namespace app
