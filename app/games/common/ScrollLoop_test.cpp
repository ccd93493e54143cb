#include "app/games/common/ScrollLoop.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/player.h"

namespace app {
namespace {

TEST(ScrollLoop, TellsWhatComesIntoSightAndFollowsTheFocus) {
  World world;
  Player player(world);
  Node& window = world.canvas().add("window");
  window.size = {400, 300};
  window.add("content");
  window.add<ScrollView>();
  ScrollViewLerpV& lerp = window.add<ScrollViewLerpV>();
  ScrollViewLoopVH& loop = window.add<ScrollViewLoopVH>();
  loop.constraintCount = 4;
  ScrollViewLoopParam& param = window.add<ScrollViewLoopParam>();
  param.itemCount = 1200;
  param.startIndex = 41;
  param.realItemPrefab = world.canvas().add("pattern");
  param.realItemPrefab->size = {100, 100};
  std::set<int> inSight;
  int events = 0, first = -1;
  param.onItemEvent.add([&](const ScrollLoopEventInfo& info) {
    ++events;
    if (info.evenType == ScrollLoopEvenType::OnShow) inSight.insert(info.id);
    if (info.evenType == ScrollLoopEvenType::OnHide) inSight.erase(info.id);
  });
  param.onInitComplete = [&](ScrollLoopItem& item) { first = item.index(); };
  loop.ShowScrollView(param);
  player.run(0.2);
  EXPECT_EQ(first, 41);
  ASSERT_FALSE(inSight.empty());
  EXPECT_EQ(std::pair(*inSight.begin(), *inSight.rbegin()), std::pair(24, 51));  // rows 8 to 10, and two on each side

  const int before = events;
  window.get<ScrollView>().scrollTo({0, 890});
  player.run(0.1);
  EXPECT_EQ(events, before);

  Ref<Node> reached;
  lerp.scrollEnd.add([&](Node& item) { reached = item; });
  EXPECT_FALSE(lerp.Select(loop.itemList()[41]->node()));
  Input::focus = loop.itemList()[400]->node();
  player.run(1);
  EXPECT_EQ(reached, Input::focus);
  EXPECT_NEAR(window.get<ScrollView>().offset().y, 9800, 20);
  EXPECT_TRUE(inSight.contains(400) && !inSight.contains(41));
}

}  // namespace
}  // namespace app
