#include "app/gameshell/Curves.h"

#include <algorithm>
#include <cmath>

namespace app {

static constexpr size_t quad = 4;

static Vec leftOf(Vec way) { return {-way.y, way.x}; }

bool UICurve::AddCurveData(int varID, UICurveData varCurveData) {
  const bool isNew = mCurveData.emplace(varID, std::move(varCurveData)).second;
  Rebuild();
  return isNew;
}
void UICurve::Clear() {
  mCurveData.clear();
  Rebuild();
}
void UICurve::RemovePointIDs(const std::vector<int>& ids) {
  for (const int id : ids) mCurveData.erase(id);
  Rebuild();
}

std::vector<MeshCorner> UICurve::Mesh(const UICurveData& line) {
  std::vector<MeshCorner> mesh;
  for (size_t i = 1; i < line.Postion.size(); ++i) {
    const Vec from = line.Postion[i - 1], to = line.Postion[i];
    if (from == to) continue;
    const Vec side = leftOf(directionOf(to - from)) * (line.Thickness / 2);
    for (const Vec corner : {from + side, to + side, to - side, from - side}) mesh.push_back({corner, {}});
  }
  return mesh;
}

void UICurve::Rebuild() {
  while (const Ref<Shape> old = node().has<Shape>()) old->destroyNow();
  for (const auto& [id, line] : mCurveData) {
    const std::vector<MeshCorner> mesh = Mesh(line);
    for (size_t first = 0; first < mesh.size(); first += quad) {
      Shape& shape = node().add<Shape>();
      shape.color = line.Ccolor;
      for (size_t i = 0; i < quad; ++i) shape.points.push_back(mesh[first + i].place);
    }
  }
}

Vec BezierSpline::GetPoint(float t) const {
  if (points.size() < 4) return {};
  const size_t pieces = (points.size() - 1) / 3;
  const float far = std::clamp(t, 0.f, 1.f) * float(pieces);
  const size_t piece = std::min(size_t(far), pieces - 1);
  const float v = far - float(piece), u = 1 - v;
  const Vec* p = &points[3 * piece];
  return p[0] * (u * u * u) + p[1] * (3 * u * u * v) + p[2] * (3 * u * v * v) + p[3] * (v * v * v);
}

std::vector<MeshCorner> DrawMesh::Mesh() const {
  constexpr int quads = 500;
  constexpr float overlap = 0.2f;  // of the width, so that bends show no gaps
  const BezierSpline& bezierSpline = node().get<BezierSpline>();
  std::vector<MeshCorner> mesh;
  Vec prev = bezierSpline.GetPoint(0) * scale + offset;
  for (int i = 1; i <= quads; ++i) {
    const float before = float(i - 1) / quads, t = float(i) / quads;
    const Vec cur = bezierSpline.GetPoint(t) * scale + offset, ahead = directionOf(cur - prev) * width;
    mesh.push_back({prev, {before, 0}});
    mesh.push_back({prev + leftOf(ahead) - ahead * overlap, {before, 1}});
    mesh.push_back({cur + leftOf(ahead) + ahead * overlap, {t, 1}});
    mesh.push_back({cur, {t, 0}});
    prev = cur;
  }
  return mesh;
}

void DrawMesh::SetProgress(float part) {
  progress = part;
  beginDraw(node());
  std::vector<MeshCorner> mesh = Mesh();
  mesh.resize(size_t(std::clamp(part, 0.f, 1.f) * float(mesh.size() / quad)) * quad);
  if (image.empty()) {
    ShowPlain(mesh);
  } else {
    PictureMesh& ribbon = node().own<PictureMesh>();
    ribbon.image = image;
    ribbon.tint = color;
    ribbon.corners = std::move(mesh);
  }
  endDraw(node());
}

// One smooth line through the middles of the quads covers the same ground, without their seams.
void DrawMesh::ShowPlain(std::span<const MeshCorner> mesh) {
  constexpr size_t stride = 10 * quad;
  Shape& line = node().own<Shape>();
  line.color = color;
  line.width = width;
  line.closed = false;
  line.points.clear();
  const auto add = [&](size_t first) { line.points.push_back((mesh[first].place + mesh[first + 2].place) * 0.5f); };
  for (size_t first = 0; first + quad < mesh.size(); first += stride) add(first);
  if (!line.points.empty()) add(mesh.size() - quad);
}

COMPONENT(UICurve)
COMPONENT(BezierSpline)
COMPONENT(DrawMesh)

}  // namespace app
