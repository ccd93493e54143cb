/*
 * Drives the lists as a player would, with drags, wheel and keys, in a world built from a small
 * JSON scene. Most tests share a view 480 high whose rows are 90 high, 10 apart and start at 20,
 * and the expected entries follow from these numbers. Rows carry their index as text, so what is
 * on screen tells which entries were bound.
 */
#include "app/ui/ScrollList.h"

#include <gtest/gtest.h>

#include <ctime>

#include "engine/player.h"
#include "engine/scene.h"

namespace app {
namespace {

class Lists : public testing::Test {
 protected:
  // Builds the scene with the named component beside a ScrollView on one node, since
  // ScrollList::wake looks for the view there and for the pattern as the content's first child.
  template <class T> T& make(const char* component, const char* view = R"("vertical": true)") {
    Value data;
    const std::string text = std::string(R"({"name": "list", "w": 600, "h": 480, "run": {"ScrollView": {)") + view +
                             R"(}, ")" + component + R"(": {"space": [0, 10], "before": 20}}, "kids": [
        {"name": "content", "w": 600, "h": 480, "kids": [
          {"name": "row", "w": 600, "h": 90, "button": true, "text": {"s": ""}}]}]})";
    EXPECT_TRUE(parseJson(text, data)) << text;
    return world.canvas().add(makeScene(data)).get<T>();
  }
  // Counts each binding, which shows how much work a scroll causes.
  void fill(ScrollList& list) {
    list.bind = [this](Ref<Node> row, int index) {
      ++filled;
      row->get<Text>().text = "第" + std::to_string(index) + "行";
    };
  }
  bool sees(int index) { return bool(player.see("第" + std::to_string(index) + "行")); }
  World world;
  Player player{world};
  int filled = 0;
};

TEST_F(Lists, AThousandRowsTakeAHandfulOfNodesAndNoTime) {
  ScrollList& list = make<ScrollList>("ScrollList");
  fill(list);
  list.Show(1000);
  player.frame();
  // Entry 4 starts at 420 and is partly in view; entry 5 starts at 520, below the edge.
  EXPECT_TRUE(sees(0) && sees(4) && !sees(5)) << player.screen();
  // Nine rows and the hidden pattern make ten.
  EXPECT_LT(list.view().content().children().size(), 12u);

  const std::clock_t began = std::clock();
  for (int swipe = 0; swipe < 30; ++swipe) {
    player.drag({0, -200}, {0, 200}, 0.1);
    player.run(0.1);
    // At offset 1000 this is 980 / 100 + 1 = 10, and row 10 starts at 1020.
    const int first = int((list.view().offset().y - 20) / 100) + 1;  // the first whole row
    EXPECT_TRUE(sees(first) && sees(first + 3)) << first << player.screen();
  }
  // Each swipe drags for 0.1 s and runs on for 0.1 s, so at 60 frames a second the 30 swipes are
  // 360 frames.
  const double each = double(std::clock() - began) / CLOCKS_PER_SEC / (30 * 0.2 * 60);
  EXPECT_LT(each, 0.008) << "half of the time of a frame";
  RecordProperty("microseconds a frame", int(each * 1e6));

  filled = 0;
  player.drag({0, 0}, {0, 40}, 0.5);
  EXPECT_LE(filled, 12) << "only what came into reach is filled again";

  Input::wheel({0, 0}, {0, -5});
  player.run(1);
  list.ScrollTo(999);
  player.frame();
  // The content is 100010 long, so the view ends its way at 99530; row 994 ends at 99510, just
  // above it.
  EXPECT_TRUE(sees(999) && !sees(994)) << player.screen();
  // Three rows are shorter than the view, so it must return to the start.
  list.Resize(3);
  player.frame();
  EXPECT_TRUE(sees(0) && sees(2) && !sees(999)) << player.screen();
}

TEST_F(Lists, TheFocusOutlastsARefreshAndAResize) {
  ScrollList& list = make<ScrollList>("ScrollList");
  fill(list);
  list.Show(100);
  list.ScrollTo(40);
  Input::focus = list.ItemAt(42);
  // Reads the text of the focused row, because the node alone would not tell which entry it shows.
  const auto focused = [] { return Input::focus ? Input::focus->get<Text>().text : "nothing"; };
  list.Refresh();
  EXPECT_EQ(focused(), "第42行");
  list.Resize(200);
  EXPECT_EQ(focused(), "第42行");
  list.Resize(6);
  // Entry 42 is gone, and 5 is the last of the six.
  EXPECT_EQ(focused(), "第5行");
}

TEST_F(Lists, AnArrowKeyHeldDownRunsThroughTheWholeList) {
  ScrollList& list = make<ScrollList>("ScrollList");
  fill(list);
  list.Show(200);
  player.frame();
  Input::focus = list.ItemAt(0);
  // One step a frame leaves no time to glide, so this fails if update does not move the ring
  // before the focus reaches its end.
  for (int row = 1; row < 200; ++row) {  // 60 rows a second
    Input::key(Key::Down, true);
    player.frame();
    ASSERT_EQ(Input::focus, list.ItemAt(row)) << row;
  }
  player.run(0.5);
  EXPECT_TRUE(sees(199));
}

TEST_F(Lists, OtherPartsKnowTheListByTheirNames) {
  ScrollViewLoop& loop = make<ScrollViewLoop>("ScrollViewLoop");
  std::string told;
  loop.OnChange.add([&](ItemData item) { told += std::to_string(item.index) + " "; });
  loop.SetItemNum(4);
  // Binding happens inside SetItemNum, without a frame, and spare rows of the ring are not
  // reported.
  EXPECT_EQ(told, "0 1 2 3 ");
  told.clear();
  loop.Refesh();
  // Nothing has changed, yet a refresh must report every entry again.
  EXPECT_EQ(told, "0 1 2 3 ");
}

struct NamedRow : QBScrollItem {
  struct Data : QBScrollData {
    std::string name;
  };
  // The cast holds because the test gives this list records of type Data only.
  void AttachData(const QBScrollData& data) override { node().get<Text>().text = static_cast<const Data&>(data).name; }
};
TEST_F(Lists, RowsShowTheirRecords) {
  QBScrollViewV& list = make<QBScrollViewV>("QBScrollViewV");
  // Must come before ShowItems, which clones the pattern into rows.
  list.view().content().children()[0]->add<NamedRow>();
  std::vector<std::shared_ptr<QBScrollData>> names;
  for (const char* name : {"小星", "小月"}) {
    auto data = std::make_shared<NamedRow::Data>();
    data->name = name;
    names.push_back(data);
  }
  list.ShowItems(names);
  player.frame();
  EXPECT_TRUE(player.see("小星") && player.see("小月")) << player.screen();
}
TEST_F(Lists, AGridFillsItsLines) {
  QBScrollViewGridV& grid = make<QBScrollViewGridV>("QBScrollViewGridV");
  // The layout is set before ShowItems, which sizes the ring and places the cells by it. The size
  // replaces the one that wake took from the pattern.
  grid.lines = 3;
  grid.itemSize = {190, 100};
  grid.space = {15, 10};
  grid.view().content().children()[0]->add<NamedRow>();
  grid.OnItemChange = [](Ref<QBScrollItem> item, int index) {
    item->node().get<Text>().text = "第" + std::to_string(index) + "行";
  };
  grid.ShowItems(100);
  player.frame();
  const Vec first = Player::placeOf(*player.see("第0行")), last = Player::placeOf(*player.see("第5行"));
  // Entry 5 is the third cell of the second line: 2 * (190 + 15) = 410 across and 100 + 10 = 110
  // down.
  EXPECT_NEAR(last.x - first.x, 410, 0.1);
  EXPECT_NEAR(first.y - last.y, 110, 0.1);
  grid.ScrollTo(99);
  player.frame();
  EXPECT_TRUE(sees(99) && sees(90) && !sees(0)) << player.screen();
}

TEST_F(Lists, TheChosenCardStandsInTheMiddle) {
  auto& cards = make<QBInfinityGridLayoutGroup>("QBInfinityGridLayoutGroup");
  cards.OnUpdateItem = [](int index, Ref<Node> card) { card->get<Text>().text = "第" + std::to_string(index) + "行"; };
  cards.Init(100, 50);
  player.frame();
  // The list is centred on the canvas, so the middle of the view is y = 0.
  EXPECT_NEAR(Player::placeOf(*player.see("第50行")).y, 0, 0.1) << player.screen();
  cards.ScrollToTarget(60);
  // Outlasts the glide of half a second.
  player.run(0.6);
  EXPECT_NEAR(Player::placeOf(*player.see("第60行")).y, 0, 0.1) << player.screen();
}

TEST_F(Lists, WhileAListSlidesNothingInItIsPressed) {
  ScrollList& list = make<ScrollList>("ScrollList");
  fill(list);
  list.Show(100);
  QBScrollBarLerp& bar = list.node().add<QBScrollBarLerp>();
  std::string told;
  bar.lerpEndCallback = [&](Ref<Node> button) { told += button->name(); };
  bar.SetScrollBarValue(0.5f, list.node());
  player.run(0.3);
  // Comes 0.3 s into the first slide. At 0.6 s the first would have ended, so a lock still in
  // place shows that it was stopped.
  bar.SetScrollBarValue(1, list.node());
  player.run(0.3);
  EXPECT_FALSE(list.view().content().interactable);
  player.run(0.3);
  EXPECT_TRUE(sees(99) && list.view().content().interactable) << player.screen();
  // One name only: the slide that was cut short does not call back.
  EXPECT_EQ(told, "list");
}

TEST(QBScrollBarLerp, KnowsThePageOfAnEntry) {
  EXPECT_EQ(QBScrollBarLerp::GetMaxIndex(5, 7), 10);
  EXPECT_EQ(QBScrollBarLerp::GetMaxIndex(5, 0), 0);
  EXPECT_EQ(QBScrollBarLerp::GetMinIndex(5, 7, 21), 6);
  EXPECT_EQ(QBScrollBarLerp::GetMinIndex(5, 3, 11), 1);
}

TEST_F(Lists, PagesTurnAfterPartOfTheirWidth) {
  Value data;
  parseJson(
      R"({"w": 1000, "h": 400, "run": {"ScrollView": {"horizontal": true, "vertical": false}, "ScrollPageTool": {}},
                "kids": [{"name": "content", "w": 7000, "h": 400}]})",
      data);
  // Content of 7000 in a view of 1000 puts seven pages 1000 apart.
  ScrollPageTool& pages = world.canvas().add(makeScene(data)).get<ScrollPageTool>();
  std::string told;
  pages.pageChanged.add([&](int page) { told += std::to_string(page) + " "; });
  pages.InitManager(7);
  player.run(0.1);
  // The first drag stays under the 300 needed and reports page 0 again; the others turn to 1, 2
  // and back to 1.
  for (const float way : {-200.f, -400.f, -400.f, 400.f}) {
    player.drag({0, 0}, {way, 0});
    player.run(1);
  }
  EXPECT_EQ(told, "0 1 2 1 ");
  EXPECT_EQ(pages.node().get<ScrollView>().offset().x, 1000);
}

}  // namespace
}  // namespace app
