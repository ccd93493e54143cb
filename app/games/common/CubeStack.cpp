/*
 * Turns a text of column heights into cube nodes and gives them depth by the order of drawing.
 * Stack reads the plan, and AddCube clones five faces for each cube in the order of the table
 * faces, by which Paint finds them again. After that late() tilts and turns the parents, sorts the
 * cubes and hides the faces that look away.
 */
#include "app/games/common/CubeStack.h"

#include <algorithm>

#include "engine/ui.h"

namespace app {

static const Color paints[] = {"#FFC933", "#5DB8FF", "#FF8A96", "#6FDC82"};
// There is no underside, because late() keeps toEye from pointing down.
static constexpr struct {
  Vec normal, turn;
  float light;
} faces[] = {{{0, 1, 0}, {90, 0, 0}, 1},
             {{0, 0, 1}, {}, 0.95f},
             {{0, 0, -1}, {}, 0.95f},
             {{1, 0, 0}, {0, 90, 0}, 0.8f},
             {{-1, 0, 0}, {0, 90, 0}, 0.8f}};

void CubeStack::Build(const std::string& plan) { Stack(plan, int(std::size(paints))); }
void CubeStack::BuildPlain(const std::string& plan) { Stack(plan, 1); }

void CubeStack::Stack(const std::string& plan, int colours) {
  for (const Ref<Node>& old : cubes) old->destroy();
  cubes.clear();
  built = plan;
  const size_t columns = std::min(plan.find('/'), plan.size());
  // "21/10" gives 2 columns and (5 + 1) / 3 = 2 rows; a plan without a slash is a single row.
  const size_t rows = (plan.size() + 1) / (columns + 1);
  const int height = std::ranges::max(plan) - '0';
  const Vec middle = Vec{float(columns - 1), float(height - 1), float(rows - 1)} * 0.5f;
  for (int layer = 0; layer < height; ++layer) {
    for (size_t i = 0; i < plan.size(); ++i) {
      // The slash comes just before '0' and counts as -1, so it never gets a cube.
      if (plan[i] - '0' <= layer) continue;
      const Vec cell = {float(i % (columns + 1)), float(layer), float(i / (columns + 1))};
      // The colour is worked out before the cube is added, so the first one takes colour 0.
      AddCube((cell - middle) * side, count() % colours);
    }
  }
}

void CubeStack::AddCube(Vec place, int colour) {
  Node& made = node("turned").add("cube");
  made.position = place;
  cubes.push_back(made);
  for (const auto& [normal, turn, light] : faces) {
    Node& face = node("face").clone(made);
    face.size = {side, side};
    face.position = normal * (side / 2);
    face.rotation = turn;
  }
  // Only now, since Paint tints the faces that were just added.
  Paint(count() - 1, colour);
}

void CubeStack::Paint(int number, int colour) {
  const Color paint = paints[colour];
  for (size_t i = 0; i < std::size(faces); ++i) {
    const float light = faces[i].light;
    cube(number).children()[i]->get<Picture>().tint = {paint.r * light, paint.g * light, paint.b * light};
  }
}

// Equal cubes on a grid cover each other rightly when the farthest is drawn first.
void CubeStack::late() {
  Node& tilted = node("tilted");
  Node& turned = node("turned");
  tilted.rotation = {pitch, 0, 0};
  turned.rotation = {0, yaw, 0};
  const Frame view = tilted.local() * turned.local();
  // The line of sight in the cubes' own coordinates, with its sign chosen so that y is not
  // negative: the top is what shows, not the bottom.
  const Vec toEye = Vec{view.x.z, view.y.z, view.z.z} * (view.y.z > 0 ? 1.f : -1.f);
  std::vector<Ref<Node>> order = cubes;
  std::ranges::stable_sort(order, {}, [&](const Ref<Node>& one) { return dot(one->position, toEye); });
  for (const Ref<Node>& one : order) {
    one->toFront();
    for (Node* face : one->children()) face->setActive(dot(face->position, toEye) > 0);
  }
}

COMPONENT(CubeStack)

}  // namespace app
