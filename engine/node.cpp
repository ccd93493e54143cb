#include "engine/node.h"

#include <cmath>
#include <utility>

#include "engine/anim.h"
#include "engine/guard.h"
#include "engine/life.h"
#include "engine/lists.h"

namespace eng {

static std::vector<Component*> awake;  // in the order in which they woke
static std::vector<Component*> toStart;
static std::vector<Ref<Object>> ended;   // destroyed in this frame
static std::vector<Component*> removed;  // destroyNow: out of the tree, memory still in use

static void fitChild(Node& child);

// ---- life cycle ----

void Component::begin() {
  if (!woken_) {
    woken_ = true;
    awake.push_back(this);
    toStart.push_back(this);
    guarded(this, "wake", [this] { wake(); });
  }
  if (running() && !shown_) {
    shown_ = true;
    guarded(this, "shown", [this] { shown(); });
  }
}
void Component::end() {
  if (!shown_) return;
  shown_ = false;
  guarded(this, "hidden", [this] { hidden(); });
}
void Component::finish() {
  end();
  if (std::exchange(woken_, false)) guarded(this, "destroyed", [this] { destroyed(); });
}
void Component::setEnabled(bool enabled) {
  enabled_ = enabled;
  if (running()) begin();
  else end();
  detail::Task::dropOrphans();
}
void Component::destroy() {
  if (ended()) return;
  dying_ = true;
  eng::ended.push_back(this);
  detail::Task::dropOrphans();
}
void Component::destroyNow() {
  finish();
  dying_ = true;
  retire();
  std::erase(node_->components_, this);
  removed.push_back(this);
  detail::Task::dropOrphans();
}

void Node::refresh(bool parentRuns) {
  const bool runs = active_ && parentRuns && !dying_;
  if (runs == running_) return;
  running_ = runs;
  // A hook may change the tree, and this node's own state, while the walk is under way.
  for (size_t i = 0; i < components_.size() && running_ == runs; ++i) {
    if (runs) components_[i]->begin();
    else components_[i]->end();
  }
  for (size_t i = 0; i < children_.size() && running_ == runs; ++i) children_[i]->refresh(runs);
}
void Node::setActive(bool active) {
  if (active && !active_ && parent_) fitChild(*this);
  active_ = active;
  refresh(parent_ && parent_->running_);
  if (!active) detail::Task::dropOrphans();
}
void Node::markEnded() {
  dying_ = true;
  running_ = false;
  for (Node* child : children_) child->markEnded();
}
void Node::showOnly(Ref<Node> child) {
  for (Node* one : std::vector(children_)) one->setActive(one == child.get());
}
void Node::showOnly(std::string_view name) {
  for (Node* one : std::vector(children_)) one->setActive(one->name_ == name);
}
void Node::showOnly(int index) {
  if (index >= 0 && index < int(children_.size())) showOnly(nth(index));
  else hideChildren();
}

void Node::destroyChildren() {
  for (Node* child : std::vector(children_)) child->destroy();
}
void Node::destroy() {
  if (dying_) return;
  markEnded();
  eng::ended.push_back(this);
  detail::Task::dropOrphans();
}
Node::~Node() {
  for (Component* component : components_) delete component;
  for (Node* child : children_) delete child;
}

void Life::start() {
  for (size_t i = 0; i < toStart.size(); ++i) {
    Component* component = toStart[i];
    if (!component->running()) continue;  // later, when it runs again
    component->started_ = true;
    guarded(component, "start", [component] { component->start(); });
  }
  std::erase_if(toStart, [](Component* component) { return component->started_; });
}
void Life::each(const char* name, void (Component::*hook)()) {
  const size_t count = awake.size();
  for (size_t i = 0; i < count; ++i)
    if (Component* component = awake[i]; component->started_ && component->running())
      guarded(component, name, [=] { (component->*hook)(); });
}

void Life::each(Node& node, void (Component::*f)()) {
  for (size_t i = 0; i < node.components_.size(); ++i) (node.components_[i]->*f)();
  for (size_t i = 0; i < node.children_.size(); ++i) each(*node.children_[i], f);
}
void Life::collect() {
  if (eng::ended.empty() && removed.empty()) return;
  for (size_t i = 0; i < eng::ended.size(); ++i) {  // a hook may destroy more
    Object* object = eng::ended[i].get();
    if (Node* node = dynamic_cast<Node*>(object)) {
      each(*node, &Component::end);
      each(*node, &Component::finish);
    } else if (Component* component = dynamic_cast<Component*>(object)) component->finish();
  }
  auto gone = [](Component* component) { return component->ended(); };
  std::erase_if(awake, gone);
  std::erase_if(toStart, gone);
  for (Ref<Object> ref : std::exchange(eng::ended, {})) {
    if (Node* node = dynamic_cast<Node*>(ref.get())) {
      if (node->parent_) std::erase(node->parent_->children_, node);
    } else if (Component* component = dynamic_cast<Component*>(ref.get())) {
      std::erase(component->node_->components_, component);
    }
    delete ref.get();  // absent when it went with a node above
  }
  for (Component* component : std::exchange(removed, {})) delete component;
}
Node& Life::makeRoot() {
  Node* root = new Node("root");
  root->refresh(true);
  return *root;
}

// ---- the tree ----

Node& Node::add(std::string name) { return add(new Node(std::move(name))); }
Node& Node::add(Node* made) {
  made->parent_ = this;
  children_.push_back(made);
  if (running_) fitChild(*made);
  made->refresh(running_);
  return *made;
}
int Node::index() const { return indexIn(parent_->children_, this); }
bool Node::isIn(const Node& above) const { return this == &above || (parent_ && parent_->isIn(above)); }
void Node::setIndex(int index) {
  std::vector<Node*>& row = parent_->children_;
  std::erase(row, this);
  row.insert(index < 0 || size_t(index) > row.size() ? row.end() : row.begin() + index, this);
}
void Node::moveTo(Ref<Node> to, bool keepPlace) {
  if (dying_) return;
  Node& parent = *to;
  const Frame place = frame();
  std::erase(parent_->children_, this);
  parent_ = &parent;
  parent.children_.push_back(this);
  if (keepPlace) {
    const Frame above = parent.frame();
    position = above.in(place.origin) - parent.origin(*this) - pose.offset;
    const Vec x = above.in(above.origin + place.x), y = above.in(above.origin + place.y);
    const float angle = std::atan2(x.y, x.x), area = x.x * y.y - x.y * y.x;
    rotation = {0, 0, angle / degree};
    scale.x = std::hypot(x.x, x.y);
    scale.y = scale.x > 0 ? area / scale.x : 0;
  } else {
    position = rotation = {};
    scale = {1, 1, 1};
  }
  refresh(parent.running_);
}

Component& Node::add(const ComponentType& type) {
  Component* component = type.make();
  component->node_ = this;
  component->type_ = &type;
  components_.push_back(component);
  if (running_) component->begin();
  return *component;
}

struct Twins {
  std::vector<std::pair<const Object*, Object*>> pairs;
};
Object* twin(Object* of, const Twins& twins) {
  for (const auto& [from, to] : twins.pairs)
    if (from == of) return to;
  return of;
}
static Node* copyTree(const Node& from, Twins& twins) {
  Node* to = new Node(from.name());
  to->position = from.position;
  to->rotation = from.rotation;
  to->scale = from.scale;
  to->size = from.size;
  to->pivot = from.pivot;
  to->alpha = from.alpha;
  to->anchor = from.anchor;
  to->fill = from.fill;
  to->reach = from.reach;
  to->interactable = from.interactable;
  to->touchable = from.touchable;
  to->solid = from.solid;
  to->setActive(from.active());
  twins.pairs.emplace_back(&from, to);
  for (Component* component : from.components()) {
    Component& copy = to->add(component->type());
    copy.setEnabled(component->enabled());
    twins.pairs.emplace_back(component, &copy);
  }
  for (const Node* child : from.children()) to->add(copyTree(*child, twins));
  return to;
}
Node& Node::clone(Ref<Node> parent, std::string name) const {
  struct Collect final : FieldList {
    std::vector<Field> all;
    void field(std::string_view, Field field) override { all.push_back(field); }
  };
  Twins twins;
  Node* copy = copyTree(*this, twins);
  copy->name_ = name.empty() ? copy->name_ + "(Clone)" : std::move(name);
  for (const auto& [from, to] : twins.pairs) {
    auto* source = dynamic_cast<const Component*>(from);
    if (!source) continue;
    Collect sources, copies;
    const_cast<Component*>(source)->fields(sources);
    static_cast<Component*>(to)->fields(copies);
    for (size_t i = 0; i < sources.all.size(); ++i) {
      const Field field = sources.all[i];
      if (field.type->copy) {
        field.type->copy(copies.all[i].at, field.at, twins);
      } else {
        Value value;
        field.type->write(*field.type, field.at, value);
        field.type->read(*field.type, copies.all[i].at, value);
      }
    }
  }
  return parent->add(copy);
}

// ---- looking things up ----

static Node* byPath(const Node& from, std::string_view path) {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (Node* child : from.children())
    if (child->name() == first) {
      if (slash == path.npos) return child;
      if (Node* found = byPath(*child, path.substr(slash + 1))) return found;
    }
  return nullptr;
}
Ref<Node> Node::find(std::string_view path) const {
  if (Node* found = byPath(*this, path)) return found;
  for (Node* child : children_)
    if (Ref<Node> found = child->find(path)) return found;
  return {};
}
Node& Node::child(std::string_view path) {
  if (Ref<Node> found = find(path)) return *found;
  noteMissing(*this, path);
  Node* at = this;
  for (size_t slash; !path.empty(); path = slash == path.npos ? "" : path.substr(slash + 1)) {
    slash = path.find('/');
    const std::string name(path.substr(0, slash));
    Node* next = byPath(*at, name);
    at = next ? next : &at->add(name);
  }
  return *at;
}
Anim& Node::anim() {
  if (Ref<Anim> own = has<Anim>()) return *own;
  for (size_t i = 0; i < children_.size(); ++i)
    if (Ref<Anim> found = children_[i]->has<Anim>(); found && found->clips) return *found;  // a drawn character
  return add<Anim>();  // any node can play the library's clips
}

void Node::call(std::string_view operation) {
  for (Node* at = this; at; at = at->parent_)
    for (size_t i = 0; i < at->components_.size(); ++i)
      if (at->components_[i]->call(operation)) return;
  noteMissing(*this, operation);
}

// ---- places ----

Vec Node::origin(const Node& child) const { return ((child.anchor + Vec{1, 1}) * 0.5f - pivot) * Vec{size.x, size.y}; }
static void fitChild(Node& child) {
  if (child.fill) child.size = child.parent()->size;
  child.fit();
}
void Node::fit() {
  for (Node* child : children_) fitChild(*child);
}
void Life::fitShown(Node& below) {
  for (Node* child : below.children_) {
    if (!child->running_) continue;
    if (child->fill) child->size = below.size;
    fitShown(*child);
  }
}

Vec Frame::in(Vec p) const {
  const Vec d = p - origin;
  const float area = x.x * y.y - x.y * y.x;
  return {(d.x * y.y - d.y * y.x) / area, (x.x * d.y - x.y * d.x) / area, d.z};
}
Frame Frame::operator*(const Frame& inner) const {
  const Frame turn{x, y, z, {}};
  return {turn.out(inner.x), turn.out(inner.y), turn.out(inner.z), out(inner.origin)};
}
static Frame turned(Vec degrees) {
  if (degrees.x == 0 && degrees.y == 0 && degrees.z == 0) return {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {}};
  const float sx = std::sin(degrees.x * degree), cx = std::cos(degrees.x * degree), sy = std::sin(degrees.y * degree),
              cy = std::cos(degrees.y * degree);
  const float sz = std::sin(degrees.z * degree), cz = std::cos(degrees.z * degree);
  return {{cy * cz + sy * sx * sz, cx * sz, cy * sx * sz - sy * cz},
          {sy * sx * cz - cy * sz, cx * cz, sy * sz + cy * sx * cz},
          {sy * cx, -sx, cy * cx},
          {}};
}
Frame Node::local() const {
  Frame own = turned(rotation + pose.turn);
  const Vec s = scale * pose.scale;
  own.x = own.x * s.x;
  own.y = own.y * s.y;
  own.z = own.z * s.z;
  own.origin = position + pose.offset;
  if (parent_) own.origin += parent_->origin(*this);
  return own;
}
bool Node::contains(Vec place) const {
  const Vec p = frame().in(place) + pivot * size;
  return p.x >= 0 && p.y >= 0 && p.x <= size.x && p.y <= size.y;
}
void Node::setWorldPosition(Vec place) {
  position = parent_ ? parent_->frame().in(place)-parent_->origin(*this) : place;
}

// ---- component types ----

static std::vector<const ComponentType*>& types() {
  static std::vector<const ComponentType*> all;
  return all;
}
RegisterComponent::RegisterComponent(const ComponentType& type) { types().push_back(&type); }
const ComponentType* findComponentType(std::string_view name) {
  for (const ComponentType* type : types())
    if (type->name == name) return type;
  return nullptr;
}

}  // namespace eng
