#include "app/gameshell/Curves.h"

#include <gtest/gtest.h>

#include "engine/world.h"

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

}  // namespace app
