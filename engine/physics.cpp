#include "engine/physics.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <utility>

#include "engine/clock.h"
#include "engine/lists.h"

namespace eng {
namespace {

constexpr int velocityRounds = 8, positionRounds = 3;
constexpr float degreesInRadian = 180 / pi;
constexpr float leastMove = 1e-3f;  // metres; less is what rounding does to a place
constexpr float leastSide = 0.01f;  // metres; a box without area cannot be solved

// A scene may come from elsewhere, and the solver ends the program over a number that is none, or too large to be
// squared a few times. So may a heap of bodies, for each is compared with all that it touches.
constexpr float largest = 1e5f, leastUnit = 1;
constexpr size_t mostBodies = 500;
float inReason(float number, float least = -largest) {
  return std::isfinite(number) ? std::clamp(number, least, largest) : 0;
}
b2Vec2 inReason(Vec vector) { return {inReason(vector.x), inReason(vector.y)}; }

std::vector<Ref<RigidBody>> shownBodies;
std::vector<Ref<Collider>> shownColliders;

template <class T> Ref<T> nearest(const Node& from) {
  for (const Node* node = &from; node; node = node->parent())
    if (const Ref<T> found = node->has<T>(); found && found->running()) return found;
  return {};
}

struct Placing {
  b2Vec2 place{0, 0};
  float angle = 0;
};
Placing placingOf(const b2Body& body) { return {body.GetPosition(), body.GetAngle()}; }
bool apart(const Placing& a, const Placing& b) {
  return b2Distance(a.place, b.place) > leastMove || std::abs(std::remainder(a.angle - b.angle, 2 * b2_pi)) > leastMove;
}

struct Make {  // all that a collider's fixtures are made from
  int showing;
  uint64_t body;
  Collider::Form form;
  Vec middle, extent;
  std::vector<Vec> points;
  bool trigger;
  float friction, bounce;
  int layer, meets;
  bool operator==(const Make&) const = default;
};

}  // namespace

// Holds the solver's twin of every body and collider. Before each step the twins are made to match the components.
class Physics::Space {
 public:
  explicit Space(Physics& physics) : physics_(physics) {}

  void step() {
    dropStale();
    adopt();
    for (auto& [body, twin] : bodies_) push(*body, twin);
    for (auto& [collider, twin] : colliders_)
      if (twin.wall) follow(*twin.wall, collider->node());
    world_.SetGravity(inReason(physics_.gravity));
    world_.Step(float(Time::step), velocityRounds, positionRounds);
    for (auto& [body, twin] : bodies_) {
      twin.velocity = {twin.body->GetLinearVelocity().x, twin.body->GetLinearVelocity().y};
      body->velocity = twin.velocity;
    }
    sinceStep_ -= Time::step;
    tellContacts();
  }

  void draw() {
    sinceStep_ = std::clamp(sinceStep_ + Time::delta, 0.0, Time::step);
    for (auto& [body, twin] : bodies_) {
      if (!isCurrent(body, twin)) continue;
      obeyNode(body->node(), twin);
      show(*body, twin, float(sinceStep_ / Time::step));
    }
  }

 private:
  struct BodyTwin {
    b2Body* body;
    int showing;
    Placing before, drawn;             // at the last step but one; in the last picture
    Vec position, rotation, velocity;  // as they were written, to tell what the rules have changed since
  };
  struct ColliderTwin {
    Make make;
    b2Body* wall = nullptr;  // its own body, when it has no RigidBody
    std::vector<b2Fixture*> fixtures;
  };
  using Pair = std::pair<Ref<Collider>, Ref<Collider>>;

  Frame restFrame() const { return (physics_.restFrame ? *physics_.restFrame : physics_.node()).frame(); }
  float unit() const { return std::max(leastUnit, physics_.unit); }
  b2Vec2 metres(Vec place) const { return inReason({place.x / unit(), place.y / unit()}); }
  Placing placingOfNode(const Node& node) const {
    Placing placing{metres(restFrame().in(node.worldPosition()))};
    for (const Node* each = &node; each && each != &physics_.node(); each = each->parent())
      placing.angle += inReason(each->rotation.z / degreesInRadian);
    return placing;
  }
  bool isMine(const Component& component) const {
    return component.running() && nearest<Physics>(component.node()) == Ref<Physics>(physics_);
  }

  // ---- making the twins ----

  static bool isCurrent(Ref<RigidBody> body, const BodyTwin& twin) {
    return body && body->running() && body->showing_ == twin.showing;
  }
  static Make makeOf(const Collider& collider) {
    const Node& node = collider.node();
    const Ref<RigidBody> body = nearest<RigidBody>(node);
    return {.showing = collider.showing_ + (body ? body->showing_ : 0),
            .body = body.id(),
            .form = collider.form,
            .middle = collider.middle + (Vec{0.5f, 0.5f} - node.pivot) * node.size,
            .extent = collider.extent == Vec{} ? node.size : collider.extent,
            .points = collider.points,
            .trigger = collider.trigger,
            .friction = collider.friction,
            .bounce = collider.bounce,
            .layer = collider.layer,
            .meets = collider.meets};
  }

  void dropStale() {
    std::erase_if(colliders_, [this](const auto& entry) {
      const auto& [collider, twin] = entry;
      if (collider && collider->running() && makeOf(*collider) == twin.make) return false;
      for (b2Fixture* fixture : twin.fixtures) fixture->GetBody()->DestroyFixture(fixture);
      if (twin.wall) world_.DestroyBody(twin.wall);
      return true;
    });
    std::erase_if(bodies_, [this](const auto& entry) {
      if (isCurrent(entry.first, entry.second)) return false;
      world_.DestroyBody(entry.second.body);
      return true;
    });
  }

  void adopt() {
    for (const Ref<RigidBody> body : shownBodies) {
      if (bodies_.size() >= mostBodies) break;
      if (!body || bodies_.contains(body) || !isMine(*body)) continue;
      const Node& node = body->node();
      b2Body* made = makeBody(node, b2_dynamicBody);
      bodies_[body] = {made, body->showing_, placingOf(*made), placingOf(*made), node.position, node.rotation};
    }
    for (const Ref<Collider> collider : shownColliders)
      if (colliders_.size() < mostBodies && collider && !colliders_.contains(collider) && isMine(*collider))
        colliders_[collider] = makeTwin(*collider);
  }

  b2Body* makeBody(const Node& node, b2BodyType type) {
    const Placing placing = placingOfNode(node);
    b2BodyDef definition;
    definition.type = type;
    definition.position = placing.place;
    definition.angle = placing.angle;
    return world_.CreateBody(&definition);
  }

  ColliderTwin makeTwin(Collider& collider) {
    ColliderTwin twin{makeOf(collider)};
    const auto owner = bodies_.find(nearest<RigidBody>(collider.node()));
    if (owner == bodies_.end()) {
      twin.wall = makeBody(collider.node(), b2_kinematicBody);
      addFixtures(collider, twin, *twin.wall, {{0, 0}, b2Rot(0)});
      return twin;
    }
    const Placing own = placingOfNode(collider.node()), body = placingOfNode(owner->first->node());
    const b2Transform inBody = b2MulT({body.place, b2Rot(body.angle)}, b2Transform(own.place, b2Rot(own.angle)));
    addFixtures(collider, twin, *owner->second.body, inBody);
    return twin;
  }

  void addFixtures(Collider& collider, ColliderTwin& twin, b2Body& body, const b2Transform& inBody) const {
    const Make& make = twin.make;
    const auto at = [&](Vec point) { return b2Mul(inBody, metres(make.middle + point)); };
    const auto add = [&](const b2Shape& shape) {
      b2FixtureDef definition;
      definition.shape = &shape;
      definition.density = make.trigger ? 0 : 1;
      definition.isSensor = make.trigger;
      definition.friction = inReason(make.friction, 0);
      definition.restitution = inReason(make.bounce, 0);
      definition.filter.categoryBits = uint16(1 << (make.layer & 15));
      definition.filter.maskBits = uint16(make.meets);
      definition.userData.pointer = reinterpret_cast<uintptr_t>(&collider);
      twin.fixtures.push_back(body.CreateFixture(&definition));
    };
    const b2Vec2 half = b2Max(metres(make.extent * 0.5f), {leastSide, leastSide});
    if (make.form == Collider::Box) {
      b2PolygonShape box;
      box.SetAsBox(half.x, half.y, at({}), inBody.q.GetAngle());
      add(box);
    } else if (make.form == Collider::Circle) {
      b2CircleShape circle;
      circle.m_p = at({});
      circle.m_radius = half.x;
      add(circle);
    } else {
      for (size_t i = 1; i < make.points.size(); ++i) {
        b2EdgeShape edge;
        edge.SetTwoSided(at(make.points[i - 1]), at(make.points[i]));
        add(edge);
      }
    }
  }

  // ---- from the scene to the solver, and back ----

  static void put(b2Body& body, const Placing& placing) {
    body.SetTransform(placing.place, placing.angle);
    body.SetAwake(true);
    for (b2ContactEdge* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
  }
  void follow(b2Body& wall, const Node& node) const {
    if (const Placing placing = placingOfNode(node); apart(placing, placingOf(wall))) put(wall, placing);
  }

  void obeyNode(const Node& node, BodyTwin& twin) const {
    if (node.position == twin.position && node.rotation == twin.rotation) return;
    twin.position = node.position;
    twin.rotation = node.rotation;
    const Placing placing = placingOfNode(node);
    if (!apart(placing, twin.drawn)) return;  // it has only got another parent
    put(*twin.body, placing);
    twin.before = twin.drawn = placing;
  }

  void push(const RigidBody& body, BodyTwin& twin) const {
    obeyNode(body.node(), twin);
    b2Body& solved = *twin.body;
    solved.SetType(body.kinematic ? b2_kinematicBody : b2_dynamicBody);
    solved.SetFixedRotation(body.fixedRotation);
    solved.SetLinearDamping(inReason(body.drag, 0));
    solved.SetAngularDamping(inReason(body.spinDrag, 0));
    const float gravityScale = inReason(body.gravityScale);
    if (solved.GetGravityScale() != gravityScale) solved.SetAwake(true);
    solved.SetGravityScale(gravityScale);
    if (body.kinematic) solved.SetAngularVelocity(0);
    if (body.velocity != twin.velocity) solved.SetLinearVelocity(inReason(body.velocity));
    twin.before = placingOf(solved);
  }

  void show(const RigidBody& body, BodyTwin& twin, float part) const {
    const Placing now = placingOf(*twin.body);
    const Placing drawn{twin.before.place + part * (now.place - twin.before.place),
                        std::lerp(twin.before.angle, now.angle, part)};
    Node& node = body.node();
    node.setWorldPosition(restFrame().out(Vec{drawn.place.x, drawn.place.y} * unit()));
    node.rotation.z += (drawn.angle - twin.drawn.angle) * degreesInRadian;
    twin.drawn = drawn;
    twin.position = node.position;
    twin.rotation = node.rotation;
  }

  // ---- who touches whom ----

  static Ref<Collider> colliderOf(b2Fixture& fixture) {
    return reinterpret_cast<Collider*>(fixture.GetUserData().pointer);
  }
  static bool bothRun(const Pair& pair) {
    return pair.first && pair.second && pair.first->running() && pair.second->running();
  }
  static void tell(const Pair& pair, Signal<Collider&> Collider::*what) {
    if (bothRun(pair)) (*pair.first.*what)(*pair.second);
    if (bothRun(pair)) (*pair.second.*what)(*pair.first);
  }
  static bool stillKnown(const Pair& pair) {  // hiding a collider makes it forget whom it touched
    return bothRun(pair) && isAmong(pair.first->touching_, pair.second) && isAmong(pair.second->touching_, pair.first);
  }

  void tellContacts() {
    std::set<Pair> before = std::exchange(touching_, {});
    std::erase_if(before, [](const Pair& pair) { return !stillKnown(pair); });
    for (b2Contact* contact = world_.GetContactList(); contact; contact = contact->GetNext()) {
      if (!contact->IsTouching()) continue;
      const Ref<Collider> a = colliderOf(*contact->GetFixtureA()), b = colliderOf(*contact->GetFixtureB());
      touching_.emplace(std::min(a, b), std::max(a, b));
    }
    for (auto& [collider, twin] : colliders_) collider->touching_.clear();
    for (const auto& [a, b] : touching_) {
      a->touching_.push_back(b);
      b->touching_.push_back(a);
    }
    for (const Pair& pair : before)
      if (!touching_.contains(pair)) tell(pair, &Collider::end);
    for (const Pair& pair : touching_)
      if (!before.contains(pair)) tell(pair, &Collider::begin);
  }

  Physics& physics_;
  b2World world_{{0, 0}};
  std::map<Ref<RigidBody>, BodyTwin> bodies_;
  std::map<Ref<Collider>, ColliderTwin> colliders_;
  std::set<Pair> touching_;
  double sinceStep_ = 0;
};

Physics::Physics() : space_(std::make_unique<Space>(*this)) {}
Physics::~Physics() = default;
void Physics::step() { space_->step(); }
void Physics::late() { space_->draw(); }

void RigidBody::shown() {
  ++showing_;
  shownBodies.emplace_back(this);
}
void RigidBody::hidden() {
  velocity = {};
  std::erase(shownBodies, Ref<RigidBody>(this));
}

void Collider::shown() {
  ++showing_;
  shownColliders.emplace_back(this);
}
void Collider::hidden() {
  touching_.clear();
  std::erase(shownColliders, Ref<Collider>(this));
}
bool Collider::touchesLayers(int layers) const {
  return std::ranges::any_of(
      touching_, [layers](Ref<Collider> other) { return other && other->running() && (layers >> other->layer & 1); });
}

COMPONENT(Physics)
COMPONENT(RigidBody)
COMPONENT(Collider)

}  // namespace eng
