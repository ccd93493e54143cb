// Cubes on a square ground plan, drawn in three dimensions and seen a little from above.
//
//   include "cubes" { "stack", side = 60 }               in the scene; Ref<CubeStack> stack among the FIELDS
//   stack->Build("21/10");                               the heights of the columns, row by row
//   stack->yaw += 30 * float(Time::delta);
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

class CubeStack : public Component {
 public:
  float side = 60;
  float yaw = 25, pitch = 22;  // degrees
  FIELDS(Component, side, yaw, pitch)

  void Build(const std::string& plan);  // the cubes take four colours in turn
  void BuildPlain(const std::string& plan);
  void Paint(int number, int colour);  // one cube in one of the four
  const std::string& plan() const { return built; }
  int count() const { return int(cubes.size()); }
  Node& cube(int number) const { return *cubes.at(size_t(number)); }  // layer by layer, from the ground
  void late() override;

 private:
  void Stack(const std::string& plan, int colours);
  void AddCube(Vec place, int colour);
  std::string built;
  std::vector<Ref<Node>> cubes;
};

}  // namespace app
