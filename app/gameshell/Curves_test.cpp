#include "app/gameshell/Curves.h"

#include <gtest/gtest.h>

#include "engine/draw.h"
#include "engine/screen.h"

namespace app {

TEST(Curves, APolylineIsAQuadForEachSegment) {
  World world(1);
  Node& node = world.canvas().add("lines");
  UICurve& curve = node.add<UICurve>();
  EXPECT_TRUE(curve.AddCurveData(1, {{{5, 5}}, {}, 4}));
  EXPECT_FALSE(node.has<Shape>());
  EXPECT_TRUE(curve.AddCurveData(2, {{{0, 0}, {8, 0}}, {}, 4}));
  EXPECT_FALSE(curve.AddCurveData(2, {}));
  EXPECT_EQ(node.get<Shape>().points, (std::vector<Vec>{{0, 2}, {8, 2}, {8, -2}, {0, -2}}));
  curve.RemovePointIDs({2, 7});
  EXPECT_FALSE(node.has<Shape>());
}

TEST(Curves, ARibbonLiesLeftOfItsSplineAndShowsAsFarAsItIsDrawn) {
  World world(1);
  Node& node = world.canvas().add("ribbon");
  node.add<BezierSpline>().points = {{0, 0}, {1, 0}, {2, 0}, {3, 0}};
  DrawMesh& ribbon = node.add<DrawMesh>();
  const std::vector<MeshCorner> mesh = ribbon.Mesh();
  ASSERT_EQ(mesh.size(), 2000u);
  EXPECT_NEAR(mesh[1].place.x, -2, 0.01);
  EXPECT_NEAR(mesh[1].place.y, 10, 0.01);
  ribbon.SetProgress(0.5f);
  EXPECT_NEAR(node.get<Shape>().points.back().x, 150, 2);
}

TEST(Curves, ARibbonsPictureRunsOnceAlongIt) {
  World world(1);
  const std::string red("\xFF\0\0\xFF", 4), blue("\0\0\xFF\xFF", 4), row = red + red + blue + blue;
  const PictureHold picture = Pictures::fromPixels("halves", 4, 2, row + row, {.w = 4, .h = 2});
  Node& node = world.canvas().add("ribbon");
  node.add<BezierSpline>().points = {{0, 0}, {0, 1}, {0, 2}, {0, 3}};  // upwards, so it lies to the left
  DrawMesh& ribbon = node.add<DrawMesh>();
  ribbon.image = picture.id();
  ribbon.width = 40;
  world.frame(0);
  Screen::openHidden();
  Screen::draw(world);
  const auto colorAt = [](int y) { return Painter::read({640 - 20, 360 - y, 1, 1}).rgba; };
  EXPECT_EQ(colorAt(75), (std::vector<uint8_t>{255, 0, 0, 255}));
  EXPECT_EQ(colorAt(225), (std::vector<uint8_t>{0, 0, 255, 255}));
}

}  // namespace app
