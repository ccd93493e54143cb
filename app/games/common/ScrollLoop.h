// A long grid in a scroll view. Every index has a light placeholder; the game fills only those in sight with content
// from its pool:
//
//   param.itemCount = 1200;
//   param.realItemPrefab = node("LevelItem");
//   param.onItemEvent.add([this](const ScrollLoopEventInfo& info) {
//     if (info.evenType != ScrollLoopEvenType::OnShow) return;
//     info.baseItem->realItem = pool->GetGo("LevelItem", info.baseItem->node());
//   });
//   view->ShowScrollView(param);
#pragma once
#include "app/games/common/Grid.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/controls.h"
#include "engine/routine.h"

namespace app {

class ScrollLoopItem;

enum class ScrollLoopEvenType { OnScroll, OnShow, OnHide, OnClick, OnSelect, OnDeselect };
struct ScrollLoopEventInfo {
  ScrollLoopEvenType evenType = ScrollLoopEvenType::OnShow;
  Cell coord;
  int id = 0;  // its place in the list
  Ref<ScrollLoopItem> baseItem = {};
  float scrollValue = 0;
};

struct ScrollViewLoopParam : Component {
  int itemCount = 0, startIndex = 0;
  Ref<Node> realItemPrefab;
  Handler<ScrollLoopItem&> onInitComplete;  // with the item of startIndex
  Signal<const ScrollLoopEventInfo&> onItemEvent{this};
};

class ScrollLoopItem : public Component {
 public:
  Ref<Node> realItem;  // its child "focus" shows while the placeholder has the focus
  int index() const { return info.id; }
  bool isShow() const { return shows; }

  void OnInit(int id, Cell coord, ScrollViewLoopParam& param);
  void SetShown(bool isShown);  // tells of a change

 private:
  void Raise(ScrollLoopEvenType type);
  void ShowFocus(bool hasFocus);
  Ref<ScrollViewLoopParam> param;
  ScrollLoopEventInfo info;
  bool shows = false;
};

struct ISrollEndAction {
  virtual ~ISrollEndAction() = default;
  virtual void OnEnd(Node& curSelect) = 0;
};
struct ScrollEndShowFinger : Component, ISrollEndAction {
  void OnEnd(Node& curSelect) override;
};

// Glides to an item that the focus has reached beyond the upper or the lower edge. It stands on the scroll view.
class ScrollViewLerpV : public Component {
 public:
  Signal<Node&> scrollEnd{this};
  bool Select(Node& lookAt);  // true: it scrolls
  void wake() override;

 private:
  Routine Glide(Ref<Node> item, float offset);
  Routine gliding;
};

// It stands on the scroll view, too.
class ScrollViewLoopVH : public Component {
 public:
  int constraintCount = 1;  // columns or, in a view that scrolls sideways, rows
  Vec spacing;
  int preLoadCount = 1;  // so many items beyond the edge count as in sight
  bool isLerp = true;
  FIELDS(Component, constraintCount, spacing, preLoadCount, isLerp)
  Ref<RecycleGoPool> goPool;  // learns of the real item

  void ShowScrollView(ScrollViewLoopParam& param);
  const std::vector<Ref<ScrollLoopItem>>& itemList() const { return items; }

 private:
  ScrollView& view() const { return node().get<ScrollView>(); }
  Routine Build();
  void AddItem(int index);
  void OnScrolled();
  bool IsInSight(const Node& item) const;

  Ref<ScrollViewLoopParam> param;
  std::vector<Ref<ScrollLoopItem>> items;
  Vec itemSize, judgedAt;
  bool isInit = false, isJudged = false;
};

}  // namespace app
