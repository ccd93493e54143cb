#include "engine/controls.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/layout.h"
#include "engine/player.h"
#include "engine/ui.h"

namespace eng {
namespace {

struct Controls : testing::Test {
  World world;
  Player child{world};
  int clicks = 0;

  Node& box(Node& parent, const std::string& name, Vec size, Vec at = {}) {
    Node& node = parent.add(name);
    node.size = size;
    node.position = at;
    node.solid = true;
    return node;
  }
  ScrollView& list(int rows) {  // 400 high, rows of 100
    Node& view = box(world.canvas(), "list", {600, 400});
    Node& content = view.add("content");
    content.add<Column>().fit = true;
    for (int i = 0; i < rows; ++i) {
      Node& row = box(content, "row" + std::to_string(i), {600, 100});
      row.add<Button>().click.add([this] { ++clicks; });
      for (int part = 0; part < 6; ++part) row.add("part").add<Text>().text = std::to_string(i);
    }
    ScrollView& scroll = view.add<ScrollView>();
    child.frame();
    child.frame();
    return scroll;
  }
};

TEST_F(Controls, AListTakesOverADragGlidesAndStaysWithinItsEnds) {
  ScrollView& scroll = list(20);
  EXPECT_EQ(scroll.range().y, 1600);
  child.drag({0, -100}, {0, 100}, 0.2);
  EXPECT_EQ(clicks, 0);
  EXPECT_FALSE(Input::focus) << "a row looks chosen";
  const float let = scroll.offset().y;
  EXPECT_GT(let, 150);
  child.run(0.2);
  EXPECT_GT(scroll.offset().y, let + 50);
  child.tapAt({});  // stops it, and chooses nothing
  EXPECT_EQ(clicks, 0);
  EXPECT_FALSE(scroll.moving());

  scroll.scrollTo({});
  child.drag({0, 100}, {0, -150}, 0.2);  // beyond the beginning
  EXPECT_LT(scroll.offset().y, -20);
  child.run(1);
  EXPECT_EQ(scroll.offset().y, 0);
  child.drag({-100, 0}, {100, 10}, 0.2);  // across: not its business, so the row is clicked
  EXPECT_EQ(clicks, 1);
  child.tap("row2");
  EXPECT_EQ(clicks, 2);
}

TEST_F(Controls, AListFollowsWheelAndRemote) {
  ScrollView& scroll = list(20);
  Input::wheel({}, {0, -2});
  child.run(0.5);
  EXPECT_EQ(scroll.offset().y, 180);
  Input::focus = world.canvas().find("row4");
  for (int i = 0; i < 10; ++i) {
    child.press(Key::Down);
    child.run(0.3);
  }
  EXPECT_EQ(Input::focus->name(), "row14");
  EXPECT_LT(std::abs(Player::placeOf(*Input::focus).y), 151);
  EXPECT_TRUE(world.canvas().find("row0")->outside);
  EXPECT_FALSE(world.canvas().find("row14")->outside);

  box(world.canvas(), "open panel", {1280, 720});
  child.press(Key::Down);
  EXPECT_EQ(Input::focus->name(), "row14") << "the list lies under a panel";
}

TEST_F(Controls, AListGlidesOverAThousandRows) {
  ScrollView& scroll = list(1000);
  scroll.scrollTo({0, 90000}, 5);
  child.run(5);
  EXPECT_FLOAT_EQ(scroll.offset().y, 90000);
}

TEST_F(Controls, PagesComeToRestOnTheirMarks) {
  Node& view = box(world.canvas(), "pages", {400, 300});
  Node& content = box(view, "content", {1600, 300});
  ScrollView& scroll = view.add<ScrollView>();
  scroll.horizontal = true;
  scroll.vertical = false;
  scroll.snap = 400;
  child.frame();
  child.drag({100, 0}, {-150, 0}, 0.3);
  child.run(1);
  EXPECT_EQ(scroll.offset().x, 400 * std::round(scroll.offset().x / 400));
  EXPECT_GE(scroll.offset().x, 400);
  EXPECT_FLOAT_EQ(content.position.x, 600 - scroll.offset().x);
}

TEST_F(Controls, ASliderFollowsFingerAndArrows) {
  Node& node = box(world.canvas(), "volume", {400, 80}, {100, 0});
  Node& knob = node.add("knob");
  Slider& slider = node.add<Slider>();
  float told = -1;
  slider.changed.add([&](float value) { told = value; });
  child.tapAt({200, 0});
  EXPECT_FLOAT_EQ(told, 0.75);
  EXPECT_FLOAT_EQ(knob.position.x, 100);
  child.drag({200, 0}, {900, 0});
  EXPECT_EQ(slider.value, 1);
  slider.step = 0.25;
  child.press(Key::Left);
  EXPECT_EQ(told, 0.75);
}

TEST_F(Controls, TogglesOfAGroupExcludeEachOther) {
  for (int i = 0; i < 3; ++i) {
    Node& node = box(world.canvas(), "t" + std::to_string(i), {90, 90}, {i * 100.f, 0});
    node.add("on");
    node.add("off");
    Toggle& toggle = node.add<Toggle>();
    if (i < 2) toggle.group = "tabs";
  }
  auto state = [&] {
    std::string on;
    for (const char* name : {"t0", "t1", "t2"}) on += world.canvas().find(name)->find("on")->active() ? '1' : '0';
    return on;
  };
  EXPECT_EQ(state(), "000");
  for (const char* name : {"t0", "t1", "t1", "t2"}) EXPECT_TRUE(child.tap(name));
  EXPECT_EQ(state(), "011");
  child.tap("t2");
  EXPECT_EQ(state(), "010");
}

TEST_F(Controls, TextIsWrittenWithTheSystemsInputMethod) {
  Node& node = box(world.canvas(), "name", {400, 80});
  Text& shown = node.add("text").add<Text>();
  TextInput& input = node.add<TextInput>();
  input.hint = "名字";
  input.most = 3;
  std::string entered;
  input.entered.add([&](std::string text) { entered = text; });
  child.frame();
  EXPECT_EQ(shown.text, "名字");
  Input::typed("x");  // nobody listens yet
  child.tap("name");
  EXPECT_TRUE(input.writing());
  child.frame();
  EXPECT_TRUE(shown.text.ends_with("名字")) << "nothing says what belongs here";
  Input::typed("小明明明");
  child.press(Key::Backspace);
  EXPECT_EQ(input.text, "小明");
  child.press(Key::T);  // a letter here, the OK key elsewhere
  EXPECT_TRUE(input.writing());
  child.press(Key::Enter);
  EXPECT_EQ(entered, "小明");
  input.kind = TextInput::Digits;
  input.set("");
  Input::typed("a1 2");
  child.tapAt({0, 300});
  EXPECT_FALSE(input.writing());
  EXPECT_EQ(entered, "12");
  input.kind = TextInput::Password;
  child.frame();
  EXPECT_EQ(shown.text, "••");
}

TEST_F(Controls, RowsAndGridsPlaceWhatIsShown) {
  Node& row = world.canvas().add("row");
  Row& layout = row.add<Row>();
  layout.fit = true;
  layout.gap = 10;
  layout.left = 20;
  for (const char* name : {"a", "b", "c"}) box(row, name, {100, 50});
  row.find("b")->setActive(false);
  child.frame();
  EXPECT_EQ(row.size, (Vec{230, 50}));
  EXPECT_EQ(Player::placeOf(*row.find("a")).x, -45);
  EXPECT_EQ(Player::placeOf(*row.find("c")).x, 65);

  Node& grid = box(world.canvas(), "grid", {500, 500});
  Grid& cells = grid.add<Grid>();
  cells.columns = 2;
  cells.gap = 20;
  cells.across = cells.along = Layout::Start;
  for (const char* name : {"1", "2", "3"}) box(grid, name, {100, 60});
  child.frame();
  EXPECT_EQ(grid.find("2")->position, (Vec{-80, 220}));
  EXPECT_EQ(grid.find("3")->position, (Vec{-200, 140}));
}

}  // namespace
}  // namespace eng
