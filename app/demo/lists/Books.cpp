// The ten scroll views, each with a shelf of numbered books; and a backpack whose things can be thrown away.
#include <algorithm>
#include <numeric>

#include "app/baselib/QBResMgr.h"
#include "app/demo/Demo.h"
#include "app/ui/PagedScrollViews.h"
#include "app/ui/QBImage.h"
#include "engine/random.h"

namespace app::demo {

// Fills scroll views with numbered books and runs a backpack on top of ScrollList. ScrollDemo
// makes the books and hands them to its view; a cell gets its book through AttachData, asks for
// the picture, and takes it in OnPicture if it still wants that one. The backpack keeps plain
// numbers in itemIDs, and ScrollList calls bind to fill a cell for an index. After a change to
// itemIDs the cells have to be refreshed, since their handlers remember positions.
struct Book : QBScrollData {
  int id = 0;
  explicit Book(int id) : id(id) {}
};

class TestBookItem : public QBScrollItem {
 public:
  bool enableNavi = true;  // false: it does not hear of the focus
  void Select() { Input::focus = node(); }

  void wake() override {
    node().get<QBButton>().onSelect.add({this, &TestBookItem::OnItemSelect});
    node().get<QBButton>().onDeselect.add({this, &TestBookItem::OnItemDeselect});
  }
  void AttachData(const QBScrollData& data) override {
    constexpr int pictures = 22;
    // The cast is not checked, so a view with these cells may be given nothing but Books.
    const int id = static_cast<const Book&>(data).id;
    // Ids count from 1 and the pictures repeat: 22 gives 22, 23 gives 1. Without taking off one
    // and adding it again, 22 would give 0.
    const std::string picture = std::to_string((id - 1) % pictures + 1);
    setText(node("name/text"), std::to_string(index) + " -- " + std::to_string(id) + "\n " + picture + ".png");
    const std::string wanted = testUrl("qembo-ab/test/image/QB_prop_head" + picture + ".webp");
    // Books 1 and 23 share a picture, so a cell that goes from one to the other loads nothing.
    if (wanted == url) return;
    // Set before Load, because OnPicture compares against it; an answer given during the call
    // would otherwise be turned away.
    url = wanted;
    QBResMgr::Instance()->CreateTextureLoader().Load(url, {this, &TestBookItem::OnPicture});
  }

 protected:
  virtual Picture& Coloured() { return node("image").get<Picture>(); }

 private:
  void OnPicture(QBTexturePtr texture, const std::string& asked) {
    if (!texture || asked != url) return;  // meanwhile it shows another book
    // Keeps hold of the texture as long as the image shows its picture.
    shown = texture;
    imageOf(node("image")) = texture->picture.id();
  }
  void OnItemSelect() {
    if (!enableNavi) return;
    Coloured().tint = {1, 0.5f, 0.5f};  // a red on which its words can still be read
    OnSelect();
  }
  void OnItemDeselect() {
    Coloured().tint = {};
    OnDeselect();
  }
  std::string url;
  QBTexturePtr shown;
};

class TestBookItemV : public TestBookItem {
  Picture& Coloured() override { return node().get<Picture>(); }
};

// One body for the different views; the number is how many books, or cells, the view shows.
template <class View, int books> struct ScrollDemo : Component {
  Ref<View> qbScrollView;
  FIELDS(Component, qbScrollView)
  std::vector<std::shared_ptr<QBScrollData>> bookList;

  void start() override {
    View& view = *qbScrollView;
    for (int id = 1; id <= books; ++id) bookList.push_back(std::make_shared<Book>(id));
    if constexpr (std::is_same_v<View, QBScrollViewGridV>) view.ShowItems(books);  // nobody fills its cells
    else view.ShowItems(bookList);

    // Has to follow ShowItems, as the cells are taken from the view here. They must be
    // TestBookItems, since the casts are unchecked.
    for (const Ref<QBScrollItem>& item : view.Items()) static_cast<TestBookItem&>(*item).enableNavi = view.enableNavi;
    if (!view.enableNavi) return;
    // Settled at compile time: a view that has FirstItem names its own first cell, and for the
    // others the front of Items is taken, which must then not be empty.
    if constexpr (requires { view.FirstItem(); }) static_cast<TestBookItem&>(*view.FirstItem()).Select();
    else static_cast<TestBookItem&>(*view.Items().front()).Select();
  }
};

struct QBScrollViewDemoH : ScrollDemo<QBScrollViewH, 100> {};
struct QBScrollViewDemoV : ScrollDemo<QBScrollViewV, 100> {};
struct QBScrollViewDemoGridH : ScrollDemo<QBScrollViewGridH, 100> {};
struct QBScrollViewDemoGridV : ScrollDemo<QBScrollViewGridV, 99> {};
struct QBScrollViewDemoPageH : ScrollDemo<QBScrollViewPageH, 20> {};
struct QBScrollViewDemoPageV : ScrollDemo<QBScrollViewPageV, 20> {};
struct QBScrollViewDemoCycleH : ScrollDemo<QBScrollViewCycleH, 100> {};
struct QBScrollViewDemoCycleV : ScrollDemo<QBScrollViewCycleV, 100> {};
struct QBScrollViewDemoPageCycleH : ScrollDemo<QBScrollViewPageCycleH, 20> {};
struct QBScrollViewDemoPageCycleV : ScrollDemo<QBScrollViewPageCycleV, 20> {};

class CSInfiniteScrolling : public ScrollList {
 public:
  int maxItemCount = 0, targetID = 0;
  FIELDS(ScrollList, maxItemCount, targetID)

  void FreshBackpack() { Refresh(); }
  void JumpToTargetID(int ID) {
    // Looks for the value and scrolls to its position: once 0 has been thrown away, 5 is found at
    // position 4. Of equal numbers the first is taken, and an unknown one does not scroll.
    const auto found = std::ranges::find(itemIDs, ID);
    if (found != itemIDs.end()) ScrollTo(int(found - itemIDs.begin()));
  }
  void AddRandomID() {
    // wake() fills the backpack to the limit, so nothing can be added until something is thrown
    // away. The new number may equal one already there.
    if (int(itemIDs.size()) >= maxItemCount) Log::Info("Backpack is Full!");
    else itemIDs.push_back(Random::between(0, 99));
  }

  void wake() override {
    ScrollList::wake();
    // Three cells need only two gaps, so one gap is added to the width: with width 320, cells of
    // 100 and gaps of 10, 330 / 110 gives 3, where 320 / 110 would give 2. At least one line is
    // kept in a narrow view.
    lines = std::max(1, int((node().size.x + space.x) / (itemSize.x + space.x)));
    itemIDs.resize(size_t(maxItemCount));
    std::iota(itemIDs.begin(), itemIDs.end(), 0);
    bind = [this](Ref<Node> cell, int index) {
      // The list goes on showing maxItemCount cells, so those past the last number get -1 and are
      // drawn empty.
      InitializedChildButton(*cell, index < int(itemIDs.size()) ? index : -1);
    };
    onClick(node().parent()->child("jumpBtn"), [this] { JumpToTargetID(targetID); });
    onClick(node().parent()->child("addBtn"), {this, &CSInfiniteScrolling::Add});
  }
  void start() override { Show(maxItemCount); }
  void update() override {
    ScrollList::update();
    if (Input::pressed(Key::Space)) JumpToTargetID(targetID);
    if (Input::pressed(Key::A)) Add();
  }

 private:
  void Add() {
    AddRandomID();
    FreshBackpack();
  }
  void InitializedChildButton(Node& cell, int index) {
    setText(cell.child("value"), index < 0 ? "" : std::to_string(itemIDs[size_t(index)]));
    // A cell is filled again at later refreshes; without this its handlers would pile up and one
    // click would throw away several things.
    cell.get<Button>().click.clear();
    onClick(cell, [this, index] {
      if (index < 0) return Log::Info("None Object");
      // Later numbers move up by one, so the positions remembered by their cells are out of date
      // until the refresh.
      itemIDs.erase(itemIDs.begin() + index);
      FreshBackpack();
    });
  }
  std::vector<int> itemIDs;
};

COMPONENT(TestBookItem)
COMPONENT(TestBookItemV)
COMPONENT(QBScrollViewDemoH)
COMPONENT(QBScrollViewDemoV)
COMPONENT(QBScrollViewDemoGridH)
COMPONENT(QBScrollViewDemoGridV)
COMPONENT(QBScrollViewDemoPageH)
COMPONENT(QBScrollViewDemoPageV)
COMPONENT(QBScrollViewDemoCycleH)
COMPONENT(QBScrollViewDemoCycleV)
COMPONENT(QBScrollViewDemoPageCycleH)
COMPONENT(QBScrollViewDemoPageCycleV)
COMPONENT(CSInfiniteScrolling)

}  // namespace app::demo
