// The scene: a tree of named nodes, each with components that wake, start and update.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/fields.h"
#include "engine/geometry.h"
#include "engine/handler.h"
#include "engine/object.h"

namespace eng {

class Anim;
class Component;
class Routine;
class Tween;
struct ComponentType;
struct Wait;
template <class T> const ComponentType& componentType();

class Node final : public Object {
 public:
  Vec position, rotation, scale{1, 1, 1};  // in the parent's frame; y up, degrees
  Vec size, pivot{0.5f, 0.5f};             // its rectangle
  Vec anchor;                              // where in the parent's rectangle the position is measured from: -1 to 1
  bool fill = false;                       // as large as the parent
  float alpha = 1;                         // of the node and all below it
  bool interactable = true;                // false: no control on or below it can be used
  bool touchable = true;                   // false: touches pass through it and all below it
  bool solid = false;                      // the rectangle catches touches
  float reach = 0;                         // a solid one catches them at least this far across, for small controls
  bool outside = false;                    // out of a scroll view's window: neither drawn nor touched
  struct Pose {                            // what clips add to the above; see anim.h
    Vec offset, turn, scale{1, 1, 1};
    float alpha = 1;
  } pose;

  explicit Node(std::string name = {}) : name_(std::move(name)) {}
  ~Node() override;
  const std::string& name() const { return name_; }

  // The tree. A later child is drawn above an earlier one, and a child above its parent.
  Node* parent() const { return parent_; }
  const std::vector<Node*>& children() const { return children_; }
  Node& nth(int index) const { return *children_.at(size_t(index)); }  // of its children, from 0
  int index() const;                                                   // among its parent's
  bool isIn(const Node& above) const;                                  // it is that node, or lies below it
  Node& add(std::string name);
  Node& add(Node* made);                                       // takes it over and wakes what is in it
  Node& clone(Ref<Node> parent, std::string name = {}) const;  // copies what FIELDS lists; usually "name(Clone)"
  void moveTo(Ref<Node> parent, bool keepPlace = true);        // keepPlace: stays where it is on screen
  void setIndex(int index);
  void toFront() { setIndex(-1); }

  // A node runs while it and all above it are active and none is destroyed.
  void setActive(bool active);
  bool active() const { return active_; }
  bool running() const { return running_; }
  void destroy();  // nothing on or below it runs any more; it is gone at the frame's end
  void destroyChildren();
  bool ended() const override { return dying_; }

  // Of its children one is active, and no other. None is when there is no such child.
  void showOnly(Ref<Node> child);
  void showOnly(std::string_view name);
  void showOnly(int index);
  void hideChildren() { showOnly(Ref<Node>()); }

  // By path, "a/b/c", beginning with a node of that name anywhere below, hidden ones included.
  Ref<Node> find(std::string_view path) const;  // absent when there is none
  Node& child(std::string_view path);           // a placeholder, noted as missing, when there is none

  const std::vector<Component*>& components() const { return components_; }
  template <class T> T& add() { return static_cast<T&>(add(componentType<T>())); }
  template <class T> Ref<T> has() const;  // the first of that kind; absent when there is none
  template <class T> T& get();            // adds one, noted as missing, when there is none
  template <class T> T& own();            // adds one when there is none
  Component& add(const ComponentType& type);
  Anim& anim();                           // its own, or that of a child
  void call(std::string_view operation);  // of the nearest component, here or above, that has it

  // The place in this node's own frame where a child's position is measured from.
  Vec origin(const Node& ofChild) const;
  void fit();  // gives those below that fill their parent its size; happens by itself before each drawing

  // In world units: 72 canvas units, unless the scene says otherwise.
  Frame local() const;  // in the parent's frame, pose included
  Frame frame() const { return parent_ ? parent_->frame() * local() : local(); }
  Vec worldPosition() const { return frame().origin; }
  void setWorldPosition(Vec place);
  bool contains(Vec worldPlace) const;  // does its rectangle lie there?

 private:
  friend class Component;
  friend struct Life;
  void refresh(bool parentRuns);
  void markEnded();

  std::string name_;
  Node* parent_ = nullptr;
  std::vector<Node*> children_;
  std::vector<Component*> components_;
  bool active_ = true, running_ = false, dying_ = false;
};

// As they are now, for whoever keeps or reorders them.
inline std::vector<Ref<Node>> childrenOf(const Node& group) {
  return {group.children().begin(), group.children().end()};
}

class Component : public Object {
 public:
  // The hooks, in the order in which they come.
  virtual void wake() {}       // once, within the call that made or first activated it
  virtual void shown() {}      // each time it begins to run
  virtual void start() {}      // once, at the beginning of the next frame
  virtual void step() {}       // every fixed step
  virtual void update() {}     // every frame
  virtual void late() {}       // every frame, when everything has moved
  virtual void hidden() {}     // each time it stops running
  virtual void destroyed() {}  // once, at the end of the frame in which it was destroyed

  virtual void fields(FieldList&) {}                     // write FIELDS
  virtual bool call(std::string_view) { return false; }  // write OPERATIONS

  Node& node() const { return *node_; }
  Node& node(std::string_view path) const { return node_->child(path); }
  const ComponentType& type() const { return *type_; }
  bool running() const { return enabled_ && !dying_ && node_ && node_->running_; }
  bool enabled() const { return enabled_; }
  void setEnabled(bool enabled);
  void destroy();     // at the frame's end
  void destroyNow();  // leaves the tree at once; its memory stays until the frame's end
  bool ended() const override { return dying_ || (node_ && node_->dying_); }

  // What a component sets going ends with it. Hiding it ends its routines, not these.
  Routine after(Wait wait, Handler<> then);    // in the next frame at the earliest
  Routine every(Wait period, Handler<> then);  // once for each period that has passed
  void cancel(const Handler<>& then);          // all calls of it that are still to come
  void stopAll();                              // calls and routines
  Tween tween(Ref<Node> target, double seconds);

 private:
  friend class Node;
  friend struct Life;
  void begin();
  void end();
  void finish();
  Node* node_ = nullptr;
  const ComponentType* type_ = nullptr;
  bool enabled_ = true, woken_ = false, shown_ = false, started_ = false, dying_ = false;
};

// Operations that clips, scene files and scripts may call by name: OPERATIONS(StageGame, SortBei, RoundOver)
#define OPERATIONS(Base, ...) \
  bool call(std::string_view operation) override { ENG_EACH(ENG_OPERATION, __VA_ARGS__) return Base::call(operation); }
#define ENG_OPERATION(name) \
  if (operation == #name) { \
    name();                 \
    return true;            \
  }
#define ENG_EACH(f, ...) ENG_4(ENG_4(ENG_4(ENG_NEXT(f, __VA_ARGS__))))
#define ENG_4(...) ENG_3(ENG_3(ENG_3(__VA_ARGS__)))
#define ENG_3(...) __VA_ARGS__
#define ENG_NEXT(f, name, ...) f(name) __VA_OPT__(ENG_AGAIN ENG_NONE(f, __VA_ARGS__))
#define ENG_AGAIN() ENG_NEXT
#define ENG_NONE ()

// ---- component types ----

struct ComponentType {
  std::string_view name;  // without namespaces
  Component* (*make)();
};
template <class T> const ComponentType& componentType() {
  static constexpr ComponentType type = {detail::typeName(__PRETTY_FUNCTION__), []() -> Component* { return new T; }};
  return type;
}
struct RegisterComponent {
  explicit RegisterComponent(const ComponentType& type);
};
#define COMPONENT(Type) \
  static const eng::RegisterComponent registered##Type(eng::componentType<Type>());  // for scene files
const ComponentType* findComponentType(std::string_view name);

// What games looked up and did not find. A test asks for an empty list.
void noteMissing(const Node& in, std::string_view what);
const std::vector<std::string>& missing();

template <class T> Ref<T> Node::has() const {
  for (Component* component : components_)
    if (T* found = dynamic_cast<T*>(component)) return found;
  return {};
}
template <class T> T& Node::get() {
  if (Ref<T> found = has<T>()) return *found;
  noteMissing(*this, componentType<T>().name);
  return add<T>();
}

template <class T> T& Node::own() {
  const Ref<T> found = has<T>();
  return found ? *found : add<T>();
}

// References as fields: the scene binds them, and a clone's lead to its own parts.
Object* twin(Object* of, const Twins& twins);
inline void bind(Ref<Node>& to, Node& node) { to = node; }
template <class T> void bind(Ref<T>& to, Node& node) { to = node.get<T>(); }
template <class T> void bind(std::vector<Ref<T>>& to, Node& node) { bind(to.emplace_back(), node); }
template <class T> void copy(Ref<T>& to, const Ref<T>& from, const Twins& twins) {
  to = static_cast<T*>(twin(from.get(), twins));
}
template <class T> void copy(std::vector<Ref<T>>& to, const std::vector<Ref<T>>& from, const Twins& twins) {
  to.resize(from.size());
  for (size_t i = 0; i < to.size(); ++i) copy(to[i], from[i], twins);
}
template <class R> constexpr FieldType referenceFieldType(bool list) {
  FieldType type;
  type.bind = [](void* to, Node& node) { bind(*static_cast<R*>(to), node); };
  type.copy = [](void* to, const void* from, const Twins& twins) {
    copy(*static_cast<R*>(to), *static_cast<const R*>(from), twins);
  };
  type.list = list;
  return type;
}
template <class T> constexpr FieldType referenceType(Ref<T>*) { return referenceFieldType<Ref<T>>(false); }
template <class T> constexpr FieldType referenceType(std::vector<Ref<T>>*) {
  return referenceFieldType<std::vector<Ref<T>>>(true);
}

}  // namespace eng
