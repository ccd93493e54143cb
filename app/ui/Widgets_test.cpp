/*
 * Tries the small controls of the app one by one, in a world that holds nothing but what the test
 * puts there. A test builds nodes with make(), adds the component, and lets the player tap, drag,
 * press keys or wait. It then checks positions, looks, or the text `told`, which callbacks fill in
 * the order in which they run. Components without a header are added through findComponentType(),
 * by the name that scenes use.
 */
#include <gtest/gtest.h>

#include "app/ui/FrameImage.h"
#include "app/ui/MaskClickFilter.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PolygonImage.h"
#include "app/ui/QEMBOButton.h"
#include "app/ui/ToastPanel.h"
#include "app/ui/UIDragFollow.h"
#include "engine/controls.h"
#include "engine/pictures.h"
#include "engine/player.h"

namespace app {
namespace {

// A new object serves each test, so `told` starts empty. The player refers to the world and must
// be declared after it.
class Widgets : public testing::Test {
 protected:
  Node& make(const char* name, Vec place, Vec size) {
    Node& node = world.canvas().add(name);
    node.position = place;
    node.size = size;
    return node;
  }
  // Allows about 0.03 units of distance, since the square is compared with 0.001.
  static bool near(Vec a, Vec b) { return squaredLength(a - b) < 1e-3f; }
  World world;
  Player player{world};
  std::string told;
};

TEST_F(Widgets, AToastGoesByItselfOrWithATap) {
  Node& mask = make("mask", {}, {1280, 720});
  mask.add("toast").add("content").add<Text>();
  mask.setActive(false);
  ToastPanel& toast = mask.add<ToastPanel>();
  toast.Show({1, 1}, "星空相框");
  player.run(2.2);
  EXPECT_TRUE(player.see("星空相框")) << player.screen();
  // The first toast is still up here, so this also shows that a new one gets its full time: it is
  // seen 2.2 seconds later and gone after 2.4.
  toast.Show({1, 1}, "海洋相框");
  player.run(2.2);
  EXPECT_TRUE(player.see("海洋相框"));
  player.run(0.2);
  EXPECT_FALSE(player.see("海洋相框"));
  toast.Show({1, 1}, "森林相框");
  player.run(1);
  // Far from the middle, but on the mask, which fills the screen: a tap there ends the toast after
  // one second.
  player.tapAt({-500, -300});
  EXPECT_FALSE(player.see("森林相框"));
}

TEST_F(Widgets, AThingFollowsTheFingerWhileItMay) {
  UIDragFollow& thing = make("thing", {50, 0}, {100, 100}).add<UIDragFollow>();
  thing.onBeginDragEvent.add([this] { told += "begin "; });
  thing.onEndDragEvent.add([this] { told += "end "; });
  player.drag({20, 0}, {220, 100});
  EXPECT_TRUE(near(thing.node().position, {220, 100}));
  // Now the thing keeps its distance from the finger. It lies at 220 and is gripped at 200, so
  // with the finger at 0 it ends at 20; without the offset it would jump to 0.
  thing.isOffset = true;
  player.drag({200, 100}, {0, 0});
  EXPECT_TRUE(near(thing.node().position, {20, 0}));
  // Forbids dragging in the midst of a drag: the thing stops well short of 300, but the end is
  // still reported.
  thing.onDragEvent.add([&] { thing.isCanDrag = false; });
  player.drag({20, 0}, {300, 0});
  EXPECT_EQ(told, "begin end begin end begin end ");
  EXPECT_LT(thing.node().position.x, 100);
}

// The corners start at the top and go round counterclockwise. A weight of 1 reaches half the
// shorter side, here 50, so 0.5 gives 25 to the left and 0 falls on the middle.
TEST_F(Widgets, TheRadarFollowsItsWeights) {
  PolygonImage& radar = make("radar", {}, {200, 100}).add<PolygonImage>();
  radar.edgeWeights.Weights = {1, 0.5f, 0, 1};
  radar.Refresh();
  const std::vector<Vec>& points = radar.node().get<Shape>().points;
  // Has to stop the test, as the loop below would read past the end of a shorter list.
  ASSERT_EQ(points.size(), 4u);
  const Vec expected[] = {{0, 50}, {-25, 0}, {0, 0}, {50, 0}};
  for (int i = 0; i < 4; ++i) EXPECT_TRUE(near(points[size_t(i)], expected[i])) << i;
}

TEST_F(Widgets, ASheetOfPicturesPlaysCellByCell) {
  Node& node = make("gift", {}, {100, 50});
  node.add<Picture>();
  FrameImage& image = node.add<FrameImage>();
  image.SetFrameData(2, 2);
  image.SwitchStart = [this](int cell) { told += std::to_string(cell); };
  image.Play();
  player.run(0.6);
  // The first switch reported is to 1, not to 0, and after 3 the count begins again.
  EXPECT_EQ(told, "12301");
  // The sheet moves against the cell: in two by two cells of 100 x 50 the upper right one has its
  // middle at (50, 25), so the sheet goes to (-50, -25).
  EXPECT_EQ(node.child("sheet").position, (Vec{-50, -25})) << "the upper right cell shows";
  image.Stop();
  EXPECT_EQ(node.child("sheet").position, (Vec{50, 25})) << "the lower left cell shows";
  image.SetSize(200, 100);
  EXPECT_EQ(node.child("sheet").position, (Vec{100, 50}));
}

// `told` must be set before the first call, because both methods write through it unchecked.
struct Tells : IBtnSelect {
  std::string* told = nullptr;
  void Select() override { *told += "+" + node().name() + " "; }
  void Deselect() override { *told += "-" + node().name() + " "; }
};
TEST_F(Widgets, OneTabOfAGroupLooksChosen) {
  ButtonGroup& group = make("tabs", {}, {}).add<ButtonGroup>();
  for (const char* name : {"a", "b"}) {
    Node& tab = make(name, {}, {100, 100});
    tab.add("select").setActive(false);
    ButtonNormal& button = tab.add<ButtonNormal>();
    button.isButtonGroup = true;
    tab.add<Tells>().told = &told;
    group.btnList.push_back(button);
  }
  // Lets a frame pass first so that the looks can follow the focus, then joins the names of all
  // tabs that look chosen; two at once would give "ab".
  auto chosen = [&] {
    player.frame();
    std::string names;
    for (const Ref<ButtonNormal>& tab : group.btnList)
      if (tab->node().child("select").active()) names += tab->node().name();
    return names;
  };
  player.frame();
  Input::focus = group.btnList[0]->node();
  EXPECT_EQ(chosen(), "a");
  // Losing the focus must not unmark the tab, and nothing is told either. Only another choice in
  // the group changes the look.
  Input::focus = {};
  EXPECT_EQ(chosen(), "a");
  group.ShowSelectEffect(group.btnList[1]);
  EXPECT_EQ(chosen(), "b");
  EXPECT_EQ(told, "+a -b +b -a ") << "what stands beside a tab follows its look, not the focus";
}

TEST_F(Widgets, ControlsShowThatTheyHaveTheFocus) {
  Node &grows = make("grows", {}, {100, 100}), &marked = make("marked", {200, 0}, {100, 100});
  marked.add("Select").scale = {0, 0, 1};
  grows.add(*findComponentType("ButtonMonoScale"));
  marked.add(*findComponentType("ButtonMonoImage"));
  grows.get<ButtonMonoBase>().RegisterOnSelectEvent([this] { told += "grown "; });
  grows.solid = marked.solid = true;
  Input::focus = grows;
  player.frame();
  EXPECT_EQ(grows.scale, (Vec{1.2f, 1.2f, 1}));
  // Takes the focus to the control on the right: the first shrinks back, the mark of the second
  // grows from 0 to 1, and "grown" is not told again.
  player.press(Key::Right);
  EXPECT_EQ(grows.scale, (Vec{1, 1, 1}));
  EXPECT_EQ(marked.child("Select").scale, (Vec{1, 1, 1}));
  EXPECT_EQ(told, "grown ");
}

// Behind each lies a page; a touch beside the shape reaches it.
TEST_F(Widgets, OnlyWhatAShapeCoversTakesTheTouch) {
  Node& page = make("page", {}, {1280, 720});
  page.solid = true;
  page.add<Touch>().click.add([this] { told += "page "; });
  const auto put = [&](float x) -> Node& {
    Node& node = make("shape", {x, 0}, {200, 200});
    node.solid = true;
    node.add<Touch>().click.add([this] { told += "shape "; });
    return node;
  };
  // A diamond 100 high and 50 wide to each side of its middle. The tap 80 above the middle hits
  // it; (-340, 40) lies inside the square node but beside the slanted edge, and (-220, 0) beyond
  // the right corner.
  put(-300).add<PolygonImage>().edgeWeights.Weights = {1, 0.5f, 1, 0.5f};
  MaskClickFilter& dark = put(0).add<MaskClickFilter>();
  dark.isCircle = true;
  // The circle is the hole. (30, 30) is about 42 from the middle and goes through to the page;
  // (40, 40) is about 57 away and is taken.
  dark.circleRadius = 50;
  std::string half(2 * 2 * 4, '\0');  // its left side is clear
  // Four bytes to a pixel with alpha last: 7 and 15 are the alphas of the second pixel in either
  // row, the right half.
  half[7] = half[15] = '\xff';
  const PictureHold held = Pictures::fromPixels("half", 2, 2, half, {.w = 200, .h = 200});
  Node& picture = put(300);
  picture.add<Picture>().image = held.id();
  picture.add(*findComponentType("IrregularImageRaycast"));
  for (const Vec at :
       {Vec{-300, 80}, Vec{-340, 40}, Vec{-220, 0}, Vec{40, 40}, Vec{30, 30}, Vec{350, 0}, Vec{250, 0}}) {
    player.tapAt(at);
    player.run(0.2);
  }
  EXPECT_EQ(told, "shape page page shape page shape page ");
}

TEST_F(Widgets, ScenesNameSmallMovements) {
  Node &wheel = make("wheel", {}, {100, 100}), &key = make("key", {200, 0}, {100, 100});
  wheel.add(*findComponentType("RotateAni"));
  key.add("background").alpha = 0.3f;
  key.add(*findComponentType("TriggePress"));
  // A turn takes 2 seconds unless the scene says otherwise, so half a second makes 90 degrees.
  player.run(0.5);
  EXPECT_NEAR(wheel.rotation.z, 90, 0.1);
  Input::finger(0, true, {200, 0});
  // Longer than the fade of 0.1 seconds, so the end value can be compared exactly.
  player.run(0.2);
  EXPECT_FLOAT_EQ(key.child("background").alpha, 1);
  Input::finger(0, false, {200, 0});
  player.run(0.2);
  EXPECT_FLOAT_EQ(key.child("background").alpha, 0.3f);
  Text& words = make("words", {}, {}).add<Text>();
  // Set before the component is added, which replaces the spaces as it wakes; no frame has to pass
  // before the check.
  words.text = "A B C";
  words.wrap = 30;
  words.node().add(*findComponentType("NonBreakingSpaceText"));
  EXPECT_EQ(words.text, "A\u00A0B\u00A0C");
}

TEST_F(Widgets, ANameHasNoEmoji) {
  Node& name = make("name", {}, {300, 80});
  name.solid = true;
  name.add("text").add<Text>();
  TextInput& input = name.add<TextInput>();
  name.add(*findComponentType("InputDelEmoji"));
  player.tap(name);
  // One emoji lies beyond the 16-bit range and the other within it, so a filter that looks only
  // for four-byte characters would let the second through. Chinese and Latin letters stay.
  Input::typed("小\U0001F600星✅A");
  player.run(0.1);
  EXPECT_EQ(input.text, "小星A");
}

TEST_F(Widgets, OrderPagesLearnWhereTheWishToBuyArose) {
  const auto usual = PanelMgr::OpenOrderPanel;
  PanelMgr::OpenOrderPanel = [this](std::string source, std::string code, bool, PanelMgr::Paid) {
    told += source + " " + code + "; ";
  };
  PanelMgr::OpenOrderPanelFromGame(3, 2);
  // The unit appears as 7 in the source but with two digits in the code, unit_07.
  PanelMgr::OpenOrderPanelFromUnit(7);
  EXPECT_EQ(told, "20191203_orderSource_3_2_game QB1009900012; 20191203_orderSource_unit7_album unit_07; ");
  PanelMgr::OpenOrderPanel = usual;
}

}  // namespace
}  // namespace app
