// look: draws a scene as the app does, without a display, and checks how it looks to a child.
//   look scene.ab out.png [--size 1280x720] [--time SECONDS] [--focus NAME] [--show NAME] [--hide NAME] [--lint]
#include <chrono>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <set>
#include <string>

#include "engine/bundle.h"
#include "engine/controls.h"
#include "engine/draw.h"
#include "engine/input.h"
#include "engine/scene.h"
#include "engine/screen.h"

using namespace eng;

// Opens a scene, lets it run in a hidden window and then saves a picture of it, checks it, or
// both. The command line fills the options that steer this. For the checks the scene is drawn once
// more, and its texts and touch areas are measured against least sizes, contrasts and distances.
// Each fault is printed with the path of its node. The exit code is 0 without faults, 2 with some,
// and 1 when the work could not be done.
struct Options {
  std::string scene, picture, focus;
  // A node named in both sets ends up hidden, because main applies shown first.
  std::set<std::string> shown, hidden;
  int w = 1280, h = 720;
  double time = 3;  // entrances are over
  bool lint = false;
};

static bool readOptions(int argc, char** argv, Options& to) {
  for (int i = 1; i < argc; ++i) {
    const std::string word = argv[i];
    // Null after the last word, so an option that lacks its value ends in the usage text.
    const char* next = i + 1 < argc ? argv[i + 1] : nullptr;
    // Words that take no value come first. The first plain word is the scene, a later one the
    // picture; the options further down share one step past their value.
    if (word == "--lint") to.lint = true;
    else if (word.compare(0, 2, "--") != 0) (to.scene.empty() ? to.scene : to.picture) = word;
    else if (!next) return false;
    else if (++i; word == "--size") {
      // Both numbers are needed: 1280x720 reads two, a lone 1280 only one.
      if (std::sscanf(next, "%dx%d", &to.w, &to.h) != 2) return false;
    } else if (word == "--time") to.time = std::atof(next);
    else if (word == "--focus") to.focus = next;
    else if (word == "--show") to.shown.insert(next);
    else if (word == "--hide") to.hidden.insert(next);
    else return false;
  }
  // Only the checks can do without a picture.
  return !to.scene.empty() && (to.lint || !to.picture.empty());
}

// Pictures that many scenes use lie in a bundle beside or above them.
static std::shared_ptr<Bundle> openShared(const std::filesystem::path& scene) {
  std::string error;
  // Climbs from the scene's folder to the root and takes the first bundle it meets, so the nearest
  // wins.
  for (std::filesystem::path at = std::filesystem::absolute(scene).parent_path();; at = at.parent_path()) {
    for (const char* name : {"common.ab", "builtin/common.ab"})
      if (std::filesystem::exists(at / name)) return Bundle::open((at / name).string(), error);
    // The parent of the root is the root itself, so without this the loop would not end.
    if (!at.has_relative_path()) return nullptr;
  }
}

static Value withoutRules(const Value& node) {  // the components of games are not part of this program
  Value plain = Value::map();
  for (const Value::Member& member : node.members()) {
    // Of the components only ScrollView stays, since scrolling decides which texts are in view. A
    // node without one loses "run" altogether.
    if (member.key == "run") {
      if (const Value& view = member.value["ScrollView"]) plain.add("run", Value::map()).add("ScrollView", view);
      continue;
    }
    if (member.key != "kids") {
      plain.add(member.key, member.value);
      continue;
    }
    // Children are rebuilt by the same rule, so it holds at every depth.
    Value kids = Value::list();
    for (const Value::Member& kid : member.value.members()) kids.add(withoutRules(kid.value));
    plain.add("kids", std::move(kids));
  }
  return plain;
}
static Node* makePlain(const Bundle& bundle) {
  std::vector<std::string> pictures;
  Value data;
  if (const std::string* scene = bundle.text("scene.json")) parseJson(*scene, data);
  // The ids keep the order they have in the file.
  for (const Value::Member& picture : data["pics"].members()) pictures.push_back(picture.value["id"].text());
  return makeScene(withoutRules(bundle.scene()), pictures);
}

// Visits a node before its children, an order that checkTouches relies on.
template <class F> static void each(Node& node, const F& f) {
  f(node);
  for (Node* child : node.children()) each(*child, f);
}

// ---- the checks ----

class Checks {
 public:
  Checks(const Options& options, Node& root) : options_(options), root_(root) {
    // The smaller ratio wins, so that 1280 x 720 units fit: 2560 x 1440 gives 2, while 1280 x 1440
    // gives min(1, 2) = 1.
    view_ = {options.w, options.h, std::min(float(options.w) / 1280, float(options.h) / 720)};
  }
  int run() {
    drawTree(World::current(), view_, list_);
    // Each text is checked just before its own command is drawn, when the screen holds only what
    // lies behind it.
    Painter::run(list_, "#FFFDF8", [this](const DrawCommand& command) {
      if (command.text && !isScrolledAway(command)) checkText(*command.text, bounds(list_, command));
    });
    checkTouches();
    return faults_;
  }

 private:
  // In pixels for texts, in units of the scene for touch areas.
  struct Area {
    float left, top, right, bottom;
  };
  bool isScrolledAway(const DrawCommand& command) const {  // wholly or in part
    // Looks for a ScrollView from the text's own node upwards. Without one the answer is false, so
    // a text cut off anywhere else is still checked.
    const Node* above = &command.text->node();
    while (above && !above->has<ScrollView>()) above = above->parent();
    const Area text = bounds(list_, command);
    const Box& window = command.clip;
    return above && (text.left < float(window.x) || text.top < float(window.y) ||
                     text.right > float(window.x + window.w) || text.bottom > float(window.y + window.h));
  }
  static Area bounds(const DrawList& list, const DrawCommand& command) {
    // The first and third corners lie opposite each other, which is enough for an upright
    // rectangle.
    const SDL_Vertex* corner = &list.vertices[size_t(command.vertex)];
    return {corner[0].position.x, corner[0].position.y, corner[2].position.x, corner[2].position.y};
  }

  void fault(const Node& node, const char* format, auto... values) {
    std::string path = node.name().empty() ? "?" : node.name();
    // Goes up to the root of the scene and stops before the canvas above it. A node without a name
    // shows as a question mark.
    for (const Node* at = node.parent(); at && at != root_.parent(); at = at->parent())
      path = (at->name().empty() ? "?" : at->name()) + "/" + path;
    std::printf("%s: %s: ", options_.scene.c_str(), path.c_str());
    std::printf(format, values...);
    std::printf("\n");
    ++faults_;
  }

  // The relative luminance of WCAG, from 0 for black to 1 for white. The channels must lie between
  // 0 and 1.
  static float luminance(Color c) {
    auto linear = [](float v) { return v <= .03928f ? v / 12.92f : std::pow((v + .055f) / 1.055f, 2.4f); };
    return .2126f * linear(c.r) + .7152f * linear(c.g) + .0722f * linear(c.b);
  }
  // The order of the colours does not matter. Black and white give 1.05 / 0.05 = 21, equal colours
  // give 1.
  static float contrast(Color a, Color b) {
    const float x = luminance(a), y = luminance(b);
    return (std::max(x, y) + .05f) / (std::min(x, y) + .05f);
  }
  static Color average(const Pixels& pixels) {
    double sum[3] = {};
    for (size_t i = 0; i < pixels.rgba.size(); i += 4)
      for (size_t c = 0; c < 3; ++c) sum[c] += pixels.rgba[i + c];
    // The number of pixels times 255, which brings each sum into the range from 0 to 1 that
    // luminance needs.
    const double all = double(pixels.rgba.size()) / 4 * 255;
    return {float(sum[0] / all), float(sum[1] / all), float(sum[2] / all)};
  }

  void checkText(const Text& text, Area drawn) {  // before it is drawn: what lies behind it
    const Node& node = text.node();
    const Frame frame = node.frame();
    // Pixels for each unit of the text, with the scaling of the node and of the view in it.
    const float scale = std::hypot(frame.x.x, frame.x.y) * World::unit * view_.unit;
    const float x = (drawn.left + drawn.right) / 2, y = (drawn.top + drawn.bottom) / 2;
    // Both are half sizes, without the edge around the letters. At a scale of 1, a size of 30
    // gives h = 12, so a strip 24 pixels high is looked at.
    const float wide = text.extent().x - 2 * text.edge, w = wide * scale / 2, h = text.size * scale * .4f;
    const char* words = text.text.c_str();
    // Returns before the pixels are read, as part of the strip would lie outside the picture.
    if (x - w < 0 || y - h < 0 || x + w > float(view_.w) || y + h > float(view_.h))
      return fault(node, "\"%s\" reaches beyond the screen", words);
    // At least one pixel each way, or there would be nothing to average.
    const Box box{int(x - w), int(y - h), std::max(1, int(2 * w)), std::max(1, int(2 * h))};
    const Color behind = average(Painter::read(box));
    float clear = contrast(text.color, behind);
    // Letters can stand out from their edge instead of the background, so the better of the two
    // counts.
    if (text.edge > 0) clear = std::max(clear, contrast(text.color, text.edgeColor));
    // Large letters may have less contrast. The height is turned back into units, so the same
    // limit holds at every --size.
    const float wanted = text.size >= 32 ? 3 : 4.5f, units = text.size * scale / view_.unit;
    if (clear < wanted) fault(node, "\"%s\" has a contrast of %.1f, needs %.1f", words, clear, wanted);
    // Slightly below 24, so that rounding alone makes no fault.
    if (units < 23.9f) fault(node, "\"%s\" is %.0f units high, needs 24", words, units);
    // Only for a text on one line in a node that has a width. Eight units stay free: a node of 200
    // takes a text of up to 192.
    if (node.size.x > 0 && text.wrap == 0 && wide > node.size.x - 8)
      fault(node, "\"%s\" is %.0f units wide, its node %.0f", words, wide, node.size.x);
  }

  void checkTouches() {
    struct Control {
      Node* node;
      Area area;
    };
    std::vector<Control> controls;
    each(root_, [&](Node& node) {
      if (!node.running() || node.outside || !node.has<Button>()) return;
      const Frame frame = node.frame();
      // The way from the pivot to the middle: none for a pivot of .5, half the size for a pivot of
      // 0.
      const Vec middle = frame.out((Vec{.5f, .5f} - node.pivot) * node.size) * World::unit;
      const float scale = std::hypot(frame.x.x, frame.x.y) * World::unit;
      // Half sizes again. A reach greater than the node widens the area that takes a touch.
      const float w = std::max(node.size.x * scale, node.reach) / 2, h = std::max(node.size.y * scale, node.reach) / 2;
      // Twice 43.8 is 87.6, which leaves a little room for rounding below 88.
      if (w < 43.8f || h < 43.8f) fault(node, "its touch area is %.0f x %.0f units, needs 88 x 88", 2 * w, 2 * h);
      controls.push_back({&node, {middle.x - w, middle.y - h, middle.x + w, middle.y + h}});
    });
    for (size_t i = 0; i < controls.size(); ++i)
      for (size_t j = i + 1; j < controls.size(); ++j) {
        constexpr float apart = 7.5f;
        const Area &a = controls[i].area, &b = controls[j].area;
        // Parents are listed before their children, so only the later control can lie within the
        // earlier one.
        if (controls[j].node->isIn(*controls[i].node)) continue;  // such as a button in a row of a list
        // The larger of the sideways and the upright distance, negative when the areas overlap.
        // Two buttons side by side, 20 apart and level for 50, give max(20, -50) = 20.
        const float gap = std::max(std::max(a.left, b.left) - std::min(a.right, b.right),
                                   std::max(a.top, b.top) - std::min(a.bottom, b.bottom));
        if (gap < apart)
          fault(*controls[i].node, "its touch area lies %.0f units from that of %s, needs 8", gap,
                controls[j].node->name().c_str());
      }
  }

  const Options& options_;
  Node& root_;
  View view_;
  // Stays filled after drawing, since the commands point to their corners in it by number.
  DrawList list_;
  int faults_ = 0;
};

// Only differences between two calls mean anything, and setting the clock does not disturb them.
static double milliseconds() {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

int main(int argc, char** argv) {
  Options options;
  if (!readOptions(argc, argv, options)) {
    std::fprintf(stderr,
                 "look scene.ab out.png [--size 1280x720] [--time SECONDS] [--focus NAME] [--show NAME] [--hide NAME] "
                 "[--lint]\n");
    return 1;
  }
  const double begun = milliseconds();
  std::string error;
  // Holding the shared bundle here keeps it open while the scene is made and drawn.
  const std::shared_ptr<Bundle> shared = openShared(options.scene), bundle = Bundle::open(options.scene, error);
  if (bundle && !bundle->scene() && options.lint) return 0;  // sounds or tables: nothing to check
  if (!bundle || !bundle->scene()) {
    std::fprintf(stderr, "%s\n", bundle ? (options.scene + ": holds no scene").c_str() : error.c_str());
    return 1;
  }
  // A tall scene overrides the height given by --size.
  if (const int tall = int(bundle->scene()["h"].integer()); tall > 720) options.h = tall;  // a picture to be shared
  Screen::openHidden(options.w, options.h);
  World world;
  world.canvas().size = Screen::size();
  Node& root = world.canvas().add(makePlain(*bundle));
  each(root, [&](Node& node) {
    if (options.shown.count(node.name())) node.setActive(true);
    if (options.hidden.count(node.name())) node.setActive(false);
  });
  if (!options.focus.empty()) Input::focus = root.find(options.focus);
  world.frame(0);
  Screen::draw(world);
  // Reading a pixel back waits until the drawing is finished, so the time measured includes it.
  Painter::read({0, 0, 1, 1});
  const double loaded = milliseconds();
  // Steps of a fixed length, so the scene gets equally far on a slow machine. The usual 3 seconds
  // are about 180 frames.
  for (double at = 0; at < options.time; at += 1. / 60) world.frame(1. / 60);
  for (int i = 0; i < 6; ++i) Screen::draw(world);  // texts settle

  const double before = milliseconds();
  // The time is shown as an average of ten drawings; the checks need no such number.
  const int timed = options.lint ? 1 : 10;
  for (int i = 0; i < timed; ++i) {
    Screen::redraw();
    Screen::draw(world);
  }
  Painter::read({0, 0, 1, 1});
  const double after = milliseconds();
  const int faults = options.lint ? Checks(options, root).run() : 0;
  // Saved even when there are faults, so that they can be looked at.
  if (!options.picture.empty() && !Screen::save(world, options.picture)) return 1;
  if (!options.picture.empty())
    std::printf("%s: loaded in %.0f ms, a frame takes %.1f ms\n", options.picture.c_str(), loaded - begun,
                (after - before) / timed);
  Screen::close();
  return faults ? 2 : 0;
}
