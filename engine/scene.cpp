#include "engine/scene.h"

#include "engine/anim.h"
#include "engine/input.h"
#include "engine/pictures.h"
#include "engine/ui.h"

namespace eng {

// Plays the movements that a scene gives a node: names of clips, each after the delay that stands before it.
struct Motions : Component {
  Value clips;
  FIELDS(Component, clips)
  void shown() override {
    double delay = 0;
    int track = 10;  // the game's own clips play on the tracks below
    for (const Value::Member& entry : clips.members()) {
      if (entry.value.isNumber()) delay = entry.value.number();
      else begin(entry.value.text(), delay, track++);
    }
  }

 private:
  void begin(const std::string& clip, double delay, int track) {
    Anim::Handle playing = node().anim().play(clip, AsMade, track);
    if (delay <= 0) return;
    playing.speed(0);  // an entrance waits in its first pose, not in full view
    after(seconds(delay), [playing]() mutable { playing.speed(1); });
  }
};
COMPONENT(Motions)

struct SceneReader {
  struct Binding {
    Component* component;
    const Value* data;
  };
  const std::vector<std::string>& pictures;
  std::vector<Node*> nodes;  // as {"node": 7} counts them
  std::vector<Binding> bindings;

  const std::string& picture(const Value& number) const {
    static const std::string none;
    const int64_t index = number.integer(-1);
    return index >= 0 && size_t(index) < pictures.size() ? pictures[size_t(index)] : none;
  }

  Node* read(const Value& from) {
    const std::string& key = from["key"].text();
    Node* node = new Node(key.empty() ? from["name"].text() : key);
    const bool root = nodes.empty();
    nodes.push_back(node);
    readPlace(from, *node, root);
    readComponents(from, *node);
    if (from["pic"]) readPicture(from, *node, root);
    if (const Value& text = from["text"]) readText(text, node->add<Text>());
    if (const Value& motion = from["anim"]) {
      Value list = Value::list();
      if (motion.kind() == Value::List) list = motion;
      else list.add(motion);
      node->add<Motions>().clips = std::move(list);
    }
    node->solid = from["solid"].truth(node->solid || node->has<Touch>());
    for (const Value::Member& kid : from["kids"].members()) node->add(read(kid.value));
    return node;
  }

  static void readPlace(const Value& from, Node& node, bool root) {
    auto number = [&](const char* name, double otherwise = 0) { return float(from[name].number(otherwise)); };
    node.position = {number("x"), number("y")};
    node.size = {number("w"), number("h")};
    const std::string& at = from["at"].text();
    auto side = [&](const char* less, const char* more) {
      return float(at.find(more) != at.npos) - float(at.find(less) != at.npos);
    };
    node.anchor = {side("left", "right"), side("bottom", "top")};
    // A page takes the whole screen, whatever its shape.
    node.fill = from["fill"].truth(root && (node.size.x == 0 || node.size.x >= 1280));
    node.scale = Vec{1, 1, 1} * number("scale", 1);
    node.rotation.z = number("angle");
    node.alpha = number("alpha", 1);
    node.reach = number("touch");
    node.setActive(!from["off"].truth());
  }

  void readPicture(const Value& from, Node& node, bool root) {
    Picture& shown = node.own<Picture>();  // a progress bar sets more of it
    shown.image = picture(from["pic"]);
    shown.flipX = from["flip"].truth();
    shown.covers = root && node.fill;
    if (const Value& tint = from["tint"]) eng::read(shown.tint, tint);
    if (node.size == Vec{}) shown.nativeSize();
    const PictureInfo info = Pictures::info(shown.image);
    if (root || info.slice[0] + info.slice[1] > 0)
      node.solid = true;  // nobody taps through a sheet; through a sparkle they do
  }

  static void readText(const Value& from, Text& text) {
    text.text = from["s"].text();
    text.size = float(from["size"].number(32));
    text.black = from["weight"].text() == "black";
    if (from["color"]) eng::read(text.color, from["color"]);
    if (from["edgeColor"]) eng::read(text.edgeColor, from["edgeColor"]);
    const std::string& align = from["align"].text();
    text.align = align == "left" ? Text::Left : align == "right" ? Text::Right : Text::Center;
    text.wrap = float(from["wrap"].number());
    text.edge = float(from["edge"].number());
    text.shadow = from["shadow"].truth();
  }

  void readComponents(const Value& from, Node& node) {
    for (const Value::Member& component : from["run"].members()) {
      if (const ComponentType* type = findComponentType(component.key))
        bindings.push_back({&node.add(*type), &component.value});
      else noteMissing(node, "component " + component.key);
    }
    if (const Value& button = from["button"]; button.truth() || !button.text().empty())
      node.own<Button>().operation = button.text();  // a slider or toggle is one already
  }

  Value withPictures(const Value& from) const {  // {"pic": 3} becomes the picture's id
    if (from.kind() == Value::Map && from.size() == 1 && from["pic"]) return picture(from["pic"]);
    if (from.kind() != Value::Map && from.kind() != Value::List) return from;
    const bool map = from.kind() == Value::Map;
    Value to = map ? Value::map() : Value::list();
    for (const Value::Member& member : from.members())
      map ? to.add(member.key, withPictures(member.value)) : to.add(withPictures(member.value));
    return to;
  }
  Node& named(const Value& by, Node& from, std::string_view otherwise) const {
    if (const Value& number = by["node"]; number.integer(-1) >= 0 && size_t(number.integer()) < nodes.size())
      return *nodes[size_t(number.integer())];
    return from.child(by.text().empty() ? otherwise : by.text());
  }
  void bind() {
    for (const Binding& binding : bindings) {
      Binder binder(*this, binding);
      binding.component->fields(binder);
    }
  }
  struct Binder final : FieldList {
    const SceneReader& scene;
    Node& node;
    const Value& data;
    Binder(const SceneReader& scene, const Binding& binding)
        : scene(scene), node(binding.component->node()), data(*binding.data) {}
    void field(std::string_view name, Field field) override {
      const Value& given = data[name];
      if (!field.type->bind) {
        if (given && !field.type->read(*field.type, field.at, scene.withPictures(given)))
          noteMissing(node, "a fitting value for " + std::string(name));
      } else if (given.kind() == Value::List) {
        for (const Value::Member& one : given.members()) field.type->bind(field.at, scene.named(one.value, node, name));
      } else if (Node& found = scene.named(given, node, name); field.type->list) {
        for (size_t i = 0; i < found.children().size(); ++i) field.type->bind(field.at, *found.children()[i]);
      } else {
        field.type->bind(field.at, found);
      }
    }
  };
};

Node* makeScene(const Value& scene, const std::vector<std::string>& pictures) {
  SceneReader reader{pictures, {}, {}};
  Node* root = reader.read(scene);
  reader.bind();
  return root;
}

}  // namespace eng
