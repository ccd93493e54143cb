#include "app/ui/ScrollList.h"

#include <gtest/gtest.h>

#include <ctime>

#include "engine/player.h"
#include "engine/scene.h"

namespace app {

class Lists : public testing::Test {
 protected:
  template <class T> T& make(const char* component, const char* view = R"("vertical": true)") {
    Value data;
    const std::string text = std::string(R"({"name": "list", "w": 600, "h": 480, "run": {"ScrollView": {)") + view +
                             R"(}, ")" + component + R"(": {"space": [0, 10], "before": 20}}, "kids": [
        {"name": "content", "w": 600, "h": 480, "kids": [
          {"name": "row", "w": 600, "h": 90, "button": true, "text": {"s": ""}}]}]})";
    EXPECT_TRUE(parseJson(text, data)) << text;
    return world.canvas().add(makeScene(data)).get<T>();
  }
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
  EXPECT_TRUE(sees(0) && sees(4) && !sees(5)) << player.screen();
  EXPECT_LT(list.view().content().children().size(), 12u);

  const std::clock_t began = std::clock();
  for (int swipe = 0; swipe < 30; ++swipe) {
    player.drag({0, -200}, {0, 200}, 0.1);
    player.run(0.1);
    const int first = int((list.view().offset().y - 20) / 100) + 1;  // the first whole row
    EXPECT_TRUE(sees(first) && sees(first + 3)) << first << player.screen();
  }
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
  EXPECT_TRUE(sees(999) && !sees(994)) << player.screen();
  list.Resize(3);
  player.frame();
  EXPECT_TRUE(sees(0) && sees(2) && !sees(999)) << player.screen();
}

TEST_F(Lists, AnArrowKeyHeldDownRunsThroughTheWholeList) {
  ScrollList& list = make<ScrollList>("ScrollList");
  fill(list);
  list.Show(200);
  player.frame();
  Input::focus = list.ItemAt(0);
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
  EXPECT_EQ(told, "0 1 2 3 ");
  told.clear();
  loop.Refesh();
  EXPECT_EQ(told, "0 1 2 3 ");
}

TEST_F(Lists, PagesTurnAfterPartOfTheirWidth) {
  Value data;
  parseJson(
      R"({"w": 1000, "h": 400, "run": {"ScrollView": {"horizontal": true, "vertical": false}, "ScrollPageTool": {}},
                "kids": [{"name": "content", "w": 7000, "h": 400}]})",
      data);
  ScrollPageTool& pages = world.canvas().add(makeScene(data)).get<ScrollPageTool>();
  std::string told;
  pages.pageChanged.add([&](int page) { told += std::to_string(page) + " "; });
  pages.InitManager(7);
  player.run(0.1);
  for (const float way : {-200.f, -400.f, -400.f, 400.f}) {
    player.drag({0, 0}, {way, 0});
    player.run(1);
  }
  EXPECT_EQ(told, "0 1 2 1 ");
  EXPECT_EQ(pages.node().get<ScrollView>().offset().x, 1000);
}

}  // namespace app
