// Real bodies, which fall, roll, bounce and rest on each other. (For shapes that the rules move themselves and that
// only need to know when they meet, see contacts.h.)
//
//   node { "box", run = { Physics = { gravity = { 0, -12.5 } } },
//     node { "floor", y = -300, w = 800, h = 40, run = { Collider = {} } },
//     node { "ball", size = 60, run = { RigidBody = {}, Collider = { form = 1, bounce = 0.4 } } } }
//
//   ball.get<RigidBody>().velocity = {6.3f, 11.5f};
//   ball.get<Collider>().begin.add([this](Collider& other) { ... });
//
// All is measured in the frame of the node with the Physics, so it may be moved and scaled as a whole. Sizes and places
// are that frame's units; speeds and gravity are metres, of `unit` units each. Every field may be changed at any time.
#pragma once
#include <memory>

#include "engine/node.h"

namespace eng {

// The space of all bodies and colliders below its node. It advances in fixed steps and draws smoothly between them.
class Physics : public Component {
 public:
  Vec gravity{0, -9.81f};
  float unit = 72;
  FIELDS(Component, gravity, unit)
  Ref<Node> restFrame;  // set by the rules: what counts as standing still, if not its own node; a level that scrolls

  Physics();
  ~Physics() override;
  void step() override;
  void late() override;

 private:
  class Space;
  std::unique_ptr<Space> space_;
};

// Moves its node. Setting the node's position puts the body there; hiding it brings it to rest.
class RigidBody : public Component {
 public:
  bool kinematic = false;  // nothing pushes it, and it does not fall
  bool fixedRotation = false;
  float gravityScale = 1;
  float drag = 0, spinDrag = 0.05f;
  Vec velocity;
  FIELDS(Component, kinematic, fixedRotation, gravityScale, drag, spinDrag, velocity)

  void shown() override;
  void hidden() override;

 private:
  friend class Physics;
  int showing_ = 0;  // counts how often it was shown: what comes out of a pool again begins anew
};

// A form of the nearest RigidBody at or above its node. Without one it is a wall that stays wherever its node is put.
// It turns with its node, but keeps its size when that is scaled. setEnabled(false) takes it out.
class Collider : public Component {
 public:
  enum Form : uint8_t { Box, Circle, Line };
  friend constexpr int membersOf(Form) { return Line + 1; }
  Form form = Box;
  Vec middle, extent;       // extent 0: the node's own size; a Circle uses x as its width
  std::vector<Vec> points;  // of a Line, which stops things on both of its sides
  bool trigger = false;     // is told, but stops nothing
  float friction = 0.4f, bounce = 0;
  int layer = 0;   // 0 to 15
  int meets = -1;  // a bit for each layer
  FIELDS(Component, form, middle, extent, points, trigger, friction, bounce, layer, meets)

  // After each step. Of two that meet, at least one belongs to a body that is not kinematic. Nobody hears of a pair
  // when one of the two is gone or hidden.
  Signal<Collider&> begin{this}, end{this};
  bool touchesLayers(int layers) const;  // as of the last step

  void shown() override;
  void hidden() override;

 private:
  friend class Physics;
  int showing_ = 0;
  std::vector<Ref<Collider>> touching_;
};

}  // namespace eng
