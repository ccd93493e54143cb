// Lines that are worked out while a game runs: polylines, and a ribbon along a spline. Each gives its mesh as quads of
// four corners.
#pragma once
#include <map>
#include <span>

#include "engine/mesh.h"

namespace app {
using namespace eng;

struct UICurveData {
  std::vector<Vec> Postion;
  Color Ccolor;
  float Thickness = 1;
  void Addpos(Vec point) { Postion.push_back(point); }
  void Addpos(float x, float y) { Addpos({x, y}); }
};

class UICurve : public Component {
 public:
  bool AddCurveData(int varID, UICurveData varCurveData);  // false: the id is taken
  void Clear();
  void RemovePointIDs(const std::vector<int>& ids);
  static std::vector<MeshCorner> Mesh(const UICurveData& line);  // a quad for each segment that has a length

 private:
  void Rebuild();
  std::map<int, UICurveData> mCurveData;
};

// Cubic pieces that join: a point, then for each piece two handles and its end.
struct BezierSpline : Component {
  std::vector<Vec> points;
  FIELDS(Component, points)
  Vec GetPoint(float t) const;  // 0 to 1
};

// The ribbon lies to the left of the spline on its node.
class DrawMesh : public Component {
 public:
  float scale = 100, width = 10;
  Vec offset;
  Color color;
  std::string image;  // runs once along the whole of it; none: plain colour
  FIELDS(Component, scale, width, offset, color, image)
  Handler<Node&> beginDraw, endDraw;

  std::vector<MeshCorner> Mesh() const;
  void SetProgress(float part);  // so much of it shows, from its beginning
  void start() override { SetProgress(progress); }

  // ---- for others: nothing in the app calls these ----
  static float remap(float fromX, float fromY, float toX, float toY, float p) {
    return (toY - toX) * ((p - fromX) / (fromY - fromX)) + toX;
  }

 private:
  void ShowPlain(std::span<const MeshCorner> mesh);
  float progress = 1;
};

}  // namespace app
