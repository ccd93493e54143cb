// One page with every facility of the engine on it. What is drawn is judged by a few pixels that tell whether it works,
// the rest by what a finger, a key or a moving thing brings about. The page is drawn to a file when a test fails.
#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cstring>

#include "engine/anim.h"
#include "engine/bundle.h"
#include "engine/contacts.h"
#include "engine/controls.h"
#include "engine/draw.h"
#include "engine/particles.h"
#include "engine/player.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/seal.h"
#include "engine/sound.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace eng {

// Places are measured from the middle of the parent, y upwards. A "pic" is an index into the list
// of names that SetUp passes to makeScene(), 0 being "ground"; "run" attaches components with
// their fields. Later nodes lie above earlier ones, which several tests rely on, and the tests
// find nodes by name and measure from their places, so moving or resizing one here changes the
// numbers there.
static const char* page = R"({"name": "testbed", "w": 1280, "h": 720, "pic": 0, "kids": [
  {"name": "plain",    "x": -560, "y": 280, "w": 80, "h": 80, "pic": 1},
  {"name": "flipped",  "x": -440, "y": 280, "w": 80, "h": 80, "pic": 1, "flip": true},
  {"name": "turned",   "x": -320, "y": 280, "w": 80, "h": 80, "pic": 1},
  {"name": "tinted",   "x": -200, "y": 280, "w": 80, "h": 80, "pic": 2, "tint": "#00FF00"},
  {"name": "sliced",   "x":  -40, "y": 280, "w": 160, "h": 80, "pic": 3},
  {"name": "tiled",    "x":  120, "y": 280, "w": 80, "h": 80, "pic": 1},
  {"name": "half",     "x":  240, "y": 280, "w": 80, "h": 80, "pic": 2},
  {"name": "quarter",  "x":  360, "y": 280, "w": 80, "h": 80, "pic": 2},
  {"name": "tiny",     "x":  440, "y": 280, "w": 16, "h": 16, "pic": 4},
  {"name": "askew",    "x": -560, "y": 140, "w": 80, "h": 80, "pic": 2, "angle": 45},
  {"name": "window",   "x": -440, "y": 140, "w": 60, "h": 60, "kids": [{"w": 200, "h": 200, "pic": 2}]},
  {"name": "diamond",  "x": -320, "y": 140, "w": 60, "h": 60, "angle": 45, "kids": [{"w": 200, "h": 200, "pic": 2}]},
  {"name": "stencil",  "x": -200, "y": 140, "w": 80, "h": 80, "kids": [{"w": 200, "h": 80, "pic": 2}]},
  {"name": "hole",     "x":  -40, "y": 140, "w": 40, "h": 40, "kids": [{"w": 80, "h": 80, "pic": 2}]},
  {"name": "polygon",  "x":  120, "y": 140},
  {"name": "line",     "x":  240, "y": 140},
  {"name": "group",    "x":  360, "y": 140, "alpha": 0.5, "kids": [{"x": -10, "w": 60, "h": 60, "pic": 2}, {"x": 10, "w": 60, "h": 60, "pic": 2}]},
  {"name": "title",    "x": -440, "y": -20, "text": {"s": "<c=#FF0000>红</c>，字", "size": 60, "weight": "black", "color": "#FFFFFF", "edge": 5, "edgeColor": "#0000FF"}},
  {"name": "left",     "x": -400, "y": -200, "w": 120, "h": 120, "pic": 2, "button": true, "kids": [{"name": "focus", "off": true, "w": 160, "h": 160, "pic": 2, "tint": "#FFFF00"}]},
  {"name": "right",    "x": -280, "y": -200, "w": 120, "h": 120, "pic": 2, "tint": "#FF0000", "button": true},
  {"name": "party",    "x":  360, "y": -160},
  {"name": "upended",  "x":  540, "y": 280, "w": 80, "h": 80, "pic": 5, "run": {"Picture": {"flipY": true}}},
  {"name": "toppled",  "x":  460, "y": 140, "w": 80, "h": 80, "pic": 5},
  {"name": "kept",     "x":  560, "y": 140, "w": 80, "h": 40, "pic": 2, "run": {"Picture": {"keepShape": true}}},
  {"name": "covering", "x": -250, "y": -20, "w": 80, "h": 40, "pic": 2, "run": {"Picture": {"covers": true}}},
  {"name": "fromRight",  "x": -150, "y": -20, "w": 80, "h": 80, "pic": 2, "run": {"Picture": {"fill": 2, "filled": 0.25}}},
  {"name": "fromBottom", "x":  -60, "y": -20, "w": 80, "h": 80, "pic": 2, "run": {"Picture": {"fill": 3, "filled": 0.25}}},
  {"name": "fromTop",    "x":   30, "y": -20, "w": 80, "h": 80, "pic": 2, "run": {"Picture": {"fill": 4, "filled": 0.25}}},
  {"name": "story", "x": 180, "y": -20, "w": 160, "text": {"s": "国国<b>国</b>国国", "size": 40, "color": "#FFFFFF", "align": "right", "wrap": 130, "shadow": true}},
  {"name": "ball", "x": 400, "y": -20, "w": 40, "h": 40, "pic": 2, "run": {"Body": {"form": 1}}},
  {"name": "wall", "x": 560, "y": -20, "w": 40, "h": 80, "pic": 2, "run": {"Body": {}}},
  {"name": "shelf", "x": 0, "y": -130, "run": {"Row": {"fit": true, "gap": 10, "left": 10, "right": 10}}, "kids": [
    {"name": "one", "w": 40, "h": 40, "pic": 2}, {"name": "two", "text": {"s": "二二", "size": 30, "color": "#FFFFFF"}, "run": {"Fit": {"padX": 5}}}]},
  {"name": "list", "x": -140, "y": -240, "w": 80, "h": 120, "run": {"ScrollView": {}}, "kids": [
    {"name": "content", "run": {"Column": {"fit": true}}, "kids": [
      {"w": 80, "h": 80, "pic": 2}, {"w": 80, "h": 80, "pic": 2, "tint": "#FF0000"}, {"w": 80, "h": 80, "pic": 2, "tint": "#0000FF"}]}]},
  {"name": "slider", "x": 40, "y": -200, "w": 200, "h": 40, "run": {"Slider": {"value": 0.25}}, "kids": [
    {"name": "filled", "w": 200, "h": 20, "pic": 2}]},
  {"name": "toggle", "x": -10, "y": -270, "w": 100, "h": 60, "run": {"Toggle": {}}, "kids": [
    {"name": "on", "w": 60, "h": 60, "pic": 2}, {"name": "off", "w": 60, "h": 60, "pic": 2, "tint": "#FF0000"}]},
  {"name": "input", "x": 130, "y": -270, "w": 120, "h": 60, "run": {"TextInput": {}}, "kids": [
    {"name": "text", "text": {"s": "", "size": 40, "color": "#FFFFFF"}}]},
  {"name": "corner", "at": "top right", "x": -30, "y": -30, "w": 40, "h": 40, "pic": 2}
]})";

// Rows run from the top, four bytes to a pixel: 0x203040FF becomes 20 30 40 FF. The function is
// asked four times for each pixel, so it must give the same answer for the same place.
static std::string pixels(int w, int h, const std::function<uint32_t(int x, int y)>& color) {  // 0xRRGGBBAA
  std::string all;
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      for (int shift : {24, 16, 8, 0}) all += char(color(x, y) >> shift);
  return all;
}

// Holds the page and a copy of what was last drawn. A test changes nodes through root, calls
// look() and asks at() or count() for colours. The world owns the node that root points to; the
// holds in pictures keep the pixels in store as long as the test runs.
struct Testbed : testing::Test {
  static constexpr uint32_t ground = 0x203040FF, red = 0xFF0000FF, blue = 0x0000FFFF, white = 0xFFFFFFFF;
  World world;
  std::vector<PictureHold> pictures;
  Node* root = nullptr;
  Pixels seen;

  // The pictures are stored before the scene that names them is made, and the screen is open
  // before anything is drawn. After dress() one frame and one look() leave every test with a page
  // already drawn.
  void SetUp() override {
    auto add = [this](const char* id, int w, int h, const PictureInfo& info, auto color) {
      pictures.push_back(Pictures::fromPixels(id, w, h, pixels(w, h, color), info));
    };
    // 64 by 36 pixels that count as 1600 by 900 units: the size a picture claims is apart from the
    // pixels it has.
    add("ground", 64, 36, {1600, 900}, [](int, int) { return ground; });
    add("two", 40, 40, {40, 40}, [](int x, int) { return x < 20 ? red : blue; });
    add("white", 32, 32, {32, 32}, [](int, int) { return white; });
    // A red rim of 10 around a blue middle, with 10 given as the border on each side. On the node
    // of 160 units the rim must stay 10 wide. Merely stretched it would be 53 wide, and the point
    // at -40 would be red and not blue.
    add("frame", 30, 30, {30, 30, 0, {10, 10, 10, 10}},
        [](int x, int y) { return x < 10 || y < 10 || x >= 20 || y >= 20 ? red : blue; });
    add("grain", 64, 64, {64, 64}, [](int x, int y) { return (x + y) % 2 ? white : 0x000000FFu; });
    add("top", 40, 40, {40, 40}, [](int, int y) { return y < 20 ? red : blue; });
    // Its right half is wholly transparent, so as a mask it lets only the left half through. It is
    // missing from the list below because the mask asks for it by name.
    add("ring", 40, 40, {40, 40}, [](int x, int) { return x < 20 ? white : 0u; });
    Screen::openHidden(1280, 720);
    Value data;
    ASSERT_TRUE(parseJson(page, data));
    // The order of these names is what the numbers in the page refer to.
    root = &world.canvas().add(makeScene(data, {"ground", "two", "white", "frame", "grain", "top"}));
    dress();
    world.frame(0.1);
    look();
  }
  void TearDown() override {
    // Saving needs the open screen, so it comes before close().
    if (HasFailure()) {
      Screen::save(world, testing::TempDir() + "testbed.png");
      std::printf("the page as it was drawn: %stestbed.png\n", testing::TempDir().c_str());
    }
    Screen::close();
  }
  // Sets what the page's text leaves out: turns in depth, kinds of filling, masks, shapes and
  // particles. It runs before the first frame, so nothing is drawn without them.
  void dress() {
    auto at = [this](const char* name) -> Node& { return root->child(name); };
    at("turned").rotation.y = 180;
    at("toppled").rotation.x = 180;
    at("tiled").get<Picture>().tiled = true;
    // Of the 80 units the left 40 remain. The clockwise quarter below begins at the top, so the
    // upper right corner remains.
    at("half").get<Picture>().fill = Picture::FromLeft;
    at("half").get<Picture>().filled = 0.5f;
    at("quarter").get<Picture>().fill = Picture::Clockwise;
    at("quarter").get<Picture>().filled = 0.25f;
    at("window").add<Mask>();
    at("diamond").add<Mask>();
    // The child is 200 wide, the mask 80: at -20 it shows, at 20 the transparent half hides it,
    // and -60 is outside the mask altogether.
    at("stencil").add<Mask>().image = "ring";
    // Turned round, the mask of 40 by 40 cuts a hole into the child of 80 by 80: the middle is
    // ground, 30 beside it is white.
    at("hole").add<Mask>().inverted = true;
    at("group").add<Group>();
    Shape& arrow = at("polygon").add<Shape>();  // not convex: its notch stays free
    // The last point is the notch. A fill that took the outer hull would also cover (0, -20),
    // which must stay ground.
    arrow.points = {{-40, -40}, {0, 40}, {40, -40}, {0, 0}};
    Shape& line = at("line").add<Shape>();
    line.points = {{-40, -30}, {0, 30}, {40, -30}};
    // With a width the points give a line and not a filled form: the middle of the left stroke at
    // (-20, 0) is red, (0, 0) between the strokes is ground.
    line.width = 12;
    line.closed = false;
    line.color = "#FF0000";
    at("party").add<Particles>().kind = Particles::Confetti;
  }

  // Draws the whole page anew into seen, whatever Screen::draw() thinks has changed. Tests that
  // compare both ways therefore read the screen's pixels before they call this.
  void look() {
    for (int i = 0; i < 4; ++i) Screen::draw(world);  // texts come to rest
    const Vec size = Screen::size();
    // Shrinks a wider canvas to 1280 pixels: 1600 by 720 units give 0.8 and a picture of 1280 by
    // 576. At the usual 1280 by 720 it is 1, and a unit is a pixel.
    const float unit = std::min(1280 / size.x, 1.f);
    DrawList list;
    drawTree(world.canvas(), {1280, int(std::lround(size.y * unit)), unit}, list);
    Painter::run(list, {});
    seen = Painter::read({0, 0, 1280, int(std::lround(size.y * unit))});
  }
  // The middle is taken as zero and y is turned round, as rows count downwards: (-560, 300) is
  // column 80, row 60. Alpha is set to FF, so the result compares with the colours above whatever
  // the target holds there. It holds for a unit of one pixel.
  uint32_t at(float x, float y) {  // canvas units from the middle
    const uint8_t* p = seen.at(int(x) + seen.w / 2, seen.h / 2 - int(y));
    return uint32_t(p[0]) << 24 | uint32_t(p[1]) << 16 | uint32_t(p[2]) << 8 | 0xFF;
  }
  // Here x and y are measured from the node's own place, so the expectations do not depend on
  // where it stands.
  uint32_t at(const char* name, float x, float y) {
    const Vec place = Player::placeOf(root->child(name));
    return at(place.x + x, place.y + y);
  }
  // Steps through the rectangle around (x, y) by single units and counts exact matches. Blended
  // pixels at an edge match neither colour, so the tests ask for a good many, not for a full
  // number.
  int count(float x, float y, float w, float h, uint32_t color) {
    int found = 0;
    for (float dy = 0; dy < h; ++dy)
      for (float dx = 0; dx < w; ++dx) found += at(x - w / 2 + dx, y - h / 2 + dy) == color;
    return found;
  }
};

TEST_F(Testbed, DrawsEveryKindOfPicture) {
  // Each point lies where a wrong way of drawing would show another colour. For "askew" half the
  // diagonal is 56.6, so (0, 50) is inside and (38, 38) outside, though its upright bounds would
  // contain both. "kept" draws a square 40 wide into 80 by 40, so 30 is bare; "covering" draws 80
  // by 80 there, so it reaches up to 35 and beyond, but not to 44.
  const struct {
    const char* name;
    float x, y;
    uint32_t color;
  } expected[] = {
      {"plain", -20, 0, red},       {"plain", 20, 0, blue},        {"plain", 44, 0, ground},
      {"flipped", -20, 0, blue},    {"flipped", 20, 0, red},       {"turned", -20, 0, blue},
      {"turned", 20, 0, red},       {"tinted", 0, 0, 0x00FF00FF},  {"sliced", -74, 0, red},
      {"sliced", -40, 0, blue},     {"sliced", 40, 0, blue},       {"sliced", 74, 0, red},
      {"tiled", -30, 30, red},      {"tiled", -10, 30, blue},      {"tiled", 10, -30, red},
      {"tiled", 30, -30, blue},     {"half", -10, 0, white},       {"half", 10, 0, ground},
      {"quarter", 20, 20, white},   {"quarter", -20, 20, ground},  {"quarter", 20, -20, ground},
      {"askew", 0, 50, white},      {"askew", 38, 38, ground},     {"window", 25, 25, white},
      {"window", 34, 0, ground},    {"diamond", 0, 38, white},     {"diamond", 28, 28, ground},
      {"stencil", -20, 0, white},   {"stencil", 20, 0, ground},    {"stencil", -60, 0, ground},
      {"hole", 0, 0, ground},       {"hole", 30, 0, white},        {"polygon", 0, 20, white},
      {"polygon", 0, -20, ground},  {"polygon", -30, -28, white},  {"line", 0, 28, red},
      {"line", 0, 0, ground},       {"line", -20, 0, red},         {"corner", 0, 0, white},
      {"upended", 0, 20, blue},     {"upended", 0, -20, red},      {"toppled", 0, 20, blue},
      {"toppled", 0, -20, red},     {"kept", 0, 0, white},         {"kept", 30, 0, ground},
      {"covering", 0, 35, white},   {"covering", 0, 44, ground},   {"fromRight", 30, 0, white},
      {"fromRight", 10, 0, ground}, {"fromBottom", 0, -30, white}, {"fromBottom", 0, -10, ground},
      {"fromTop", 0, 30, white},    {"fromTop", 0, 10, ground},
  };
  for (const auto& [name, x, y, color] : expected)
    EXPECT_EQ(at(name, x, y), color) << name << " at " << x << ", " << y << " is " << std::hex << at(name, x, y);
  // Both children lie under 0, only the first under -35. Blended one by one at half strength, two
  // whites would cover three quarters of the ground and one only half; as a group both places are
  // half covered.
  EXPECT_EQ(at("group", 0, 0), at("group", -35, 0)) << "parts of a group shine through each other";
  EXPECT_NE(at("group", 0, 0), white);
  // 64 pixels are shrunk to 16, so 16 black and white ones meet in each: half of 255, about 128.
  // Picking single pixels would give black or white.
  const int tiny = int(at("tiny", 2, 2) >> 24);  // a fine grain becomes an even grey, whatever its place
  EXPECT_NEAR(tiny, 128, 12);
  EXPECT_NEAR(tiny, int(at("tiny", -3, 1) >> 24), 6);
  // The edge passes within half a pixel of (28, 28), as 28 + 28 is just short of 56.6. A smooth
  // edge therefore mixes white with the ground there.
  const int rim = int(at("askew", 28, 28) >> 24);
  EXPECT_TRUE(rim > 0x20 && rim < 0xFF) << "a turned picture has hard edges: " << rim;
}

TEST_F(Testbed, DrawsTextWithMarksAndEdge) {
  // The three characters are about 60 wide each, so the red one is near -500 and the last near
  // -380. No red around the last shows that the colour ends with its mark.
  EXPECT_GT(count(-500, -20, 80, 80, red), 60);
  EXPECT_GT(count(-380, -20, 80, 80, white), 60);
  EXPECT_GT(count(-440, -20, 220, 90, blue), 400);
  EXPECT_EQ(count(-380, -20, 60, 80, red), 0);

  // Three characters above, the last of them bold, and two below, all at the right edge of their room.
  EXPECT_EQ(count(145, -45, 36, 40, white), 0);
  // At size 40 three characters take 120 of the 130 units and a fourth does not fit. The two below
  // take 80, so with the right edge at 260 they begin near 180: nothing left of 163, strokes after
  // it.
  EXPECT_GT(count(185, -45, 36, 40, white), 60);
  EXPECT_LT(count(225, 5, 40, 40, ground), count(145, 5, 40, 40, ground) * 0.9);
}

TEST_F(Testbed, DrawsEveryKindOfParticles) {
  Particles& party = root->child("party").get<Particles>();
  root->child("party").size = {200, 200};
  // Goes by number from the first kind to the last, so a kind put between them is tested, too,
  // while one after Hearts is not.
  for (int kind = Particles::Stars; kind <= Particles::Hearts; ++kind) {
    party.kind = Particles::Kind(kind);
    party.shown();
    Player(world).run(0.3);
    look();
    // More than 300 of the 40000 places must show something other than the ground.
    EXPECT_LT(count(360, -160, 200, 200, ground), 200 * 200 - 300) << kind;
  }
}

TEST_F(Testbed, ControlsAndLayoutsFollowTheFinger) {
  Player child(world);
  child.run(0.1);
  const float wide = root->child("shelf/two").size.x;
  // Two characters of 30 and a margin of 5 on both sides. The row then adds its own margins and
  // the gap around the box of 40, about 140 in all.
  EXPECT_NEAR(wide, 70, 4);
  EXPECT_NEAR(root->child("shelf").size.x, 10 + 40 + 10 + wide + 10, 0.1);
  // A quarter of 200 is 50, so the bar reaches from -100 to -50. The tap at 50 below sets it to
  // three quarters, and then 40 is covered as well.
  EXPECT_EQ(at("slider", -60, 0), white);
  EXPECT_EQ(at("slider", 0, 0), ground);
  EXPECT_EQ(at("toggle", 0, 0), red);
  EXPECT_EQ(at("list", 0, 0), white);
  EXPECT_EQ(at("list", 0, -70), ground) << "cut off below its window";

  const Vec list = Player::placeOf(root->child("list")), slider = Player::placeOf(root->child("slider"));
  // The content is 240 high in a window of 120, so it can move by 120 only. A drag of 200 goes
  // beyond that, and after coming to rest the blue row lies from 20 down to -60, over the middle.
  child.drag(list, list + Vec{0, 200});
  child.tapAt(slider + Vec{50, 0});
  child.tap("toggle");
  // Brings the input into focus; what is typed next goes there.
  child.tap("input");
  Input::typed("国国");
  child.run(2);
  look();
  EXPECT_EQ(at("list", 0, 0), 0x0000FFFF) << "its last row";
  EXPECT_EQ(at("slider", 40, 0), white);
  EXPECT_EQ(at("toggle", 0, 0), white);
  EXPECT_GT(count(130, -270, 80, 40, white), 200);
}

TEST_F(Testbed, MovesMeetsAndSounds) {
  Player child(world);
  Node &ball = root->child("ball"), &wall = root->child("wall");
  // Silence, but it has a length: 44100 bytes at 4 for each moment are 11025 moments, and at 44100
  // a second that is 0.25 seconds.
  const auto tone = std::make_shared<const std::string>(std::string(Sound::plain) + std::string(44100, 0));
  Sound::add("Bump", tone);  // a quarter of a second
  wall.get<Body>().begin.add([&](Body& other) {
    Sound::play("Bump");
    other.tween(wall, 0.1).colorTo("#FF0000");
  });
  // The ball's right edge is at 420, the wall's left one at 540. At 160 units a second the 120
  // between them take 0.75 seconds: still quiet at 0.5, sounding at 0.9, over at 1.4.
  ball.get<Body>().tween(ball, 1).moveBy({160, 0}).ease(Ease::Linear);
  child.run(0.5);
  EXPECT_FALSE(Sound::playing("bump"));
  child.run(0.4);
  EXPECT_TRUE(Sound::playing("bump"));
  child.run(0.5);
  EXPECT_FALSE(Sound::playing("bump"));
  look();
  EXPECT_EQ(at("wall", 0, 30), red);
  EXPECT_EQ(at("ball", -30, 0), ground);
  ball.anim().play("hop", Loop);  // a motion of the library lifts it, and leaves its place alone
  // The animation works on the pose, which is added to the place when drawn. The position stays
  // where the tween left it, at 400 + 160.
  EXPECT_TRUE(child.until(1, [&] { return ball.pose.offset.y > 5; }));
  EXPECT_EQ(ball.position.x, 560);
  // Clips belong to no world, so this one would remain for the tests that follow.
  Sound::remove("Bump", tone);
}

TEST_F(Testbed, ShowsFocusLargerAndOnTop) {
  // The left button ends at 60 from its middle, where the right one begins. 62 is thus the
  // neighbour's red until the focus enlarges the left one and lifts it above.
  EXPECT_EQ(at("left", 62, 0), red) << "the right one is the later, so it lies above";
  Player(world).press(Key::Right);
  // Set after the key press, as an arrow key may itself move the focus to a neighbour.
  Input::focus = root->child("left");
  look();
  EXPECT_EQ(at("left", 62, 0), white);
  // The child named "focus" is off in the page and 160 wide, so once shown it looks out in yellow
  // beyond the white button.
  EXPECT_EQ(at("left", 75, 0), 0xFFFF00FF);
}

TEST_F(Testbed, AButtonGivesWayUnderTheFinger) {
  const Vec middle = Player::placeOf(root->child("left"));
  const auto isWholeAfter = [&](bool isDown, Vec place) {
    Input::finger(0, isDown, place);
    world.frame(1. / 60);
    look();
    // -59 is one unit inside the resting edge. When the button shrinks, the ground shows there
    // with a red part of 0x20; the button's white has 0xFF.
    return at("left", -59, 0) >> 24 > 0x80;
  };
  EXPECT_FALSE(isWholeAfter(true, middle));
  EXPECT_TRUE(isWholeAfter(false, middle));
  EXPECT_FALSE(isWholeAfter(true, middle));
  EXPECT_TRUE(isWholeAfter(true, middle + Vec{0, 40})) << "it has begun to drag";
}

TEST_F(Testbed, DrawsOnlyWhatChanged) {
  // Particles move in each frame, so with them the screen would have no reason to rest.
  root->child("party").setActive(false);
  for (int i = 0; i < 8; ++i) {
    world.frame(1. / 60);
    Screen::draw(world);
  }
  // draw() tells whether it had anything to draw. After each change it must say so once and then
  // be quiet again.
  EXPECT_FALSE(Screen::draw(world));
  root->child("plain").position.x += 1;
  EXPECT_TRUE(Screen::draw(world));
  EXPECT_FALSE(Screen::draw(world));
  root->child("title").get<Text>().text = "7";
  EXPECT_TRUE(Screen::draw(world));

  // What was drawn in parts looks as if drawn at once.
  root->child("stencil").position += {15, 5};
  root->child("group").alpha = 0.7f;
  root->child("askew").rotation.z += 10;
  root->child("half").setActive(false);
  EXPECT_TRUE(Screen::draw(world));
  // Read before look(), which draws everything from the start and so gives the picture to compare
  // with.
  const Pixels inParts = Painter::read({0, 0, 1280, 720});
  look();
  EXPECT_TRUE(seen.rgba == inParts.rgba);
}

TEST_F(Testbed, DrawsNothingOfWhatMovesBehindASheet) {
  // The hint is read when the renderer is made, so it is set before opening and put back right
  // after, or later tests would inherit it.
  SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, "software", SDL_HINT_OVERRIDE);
  Screen::openHidden();
  SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
  root->child("party").setActive(false);
  // "plain" comes earlier in the page than "sliced", so it lies behind it once both are in the
  // middle.
  Node &sheet = root->child("sliced"), &behind = root->child("plain");
  sheet.position = behind.position = {};
  sheet.size = {400, 300};
  look();
  behind.position.x += 10;
  // A square of 80 moved by 10 is still wholly behind the 400 by 300 of the sheet, so nothing
  // visible has changed.
  EXPECT_FALSE(Screen::draw(world));
  for (const float alpha : {1.f, 0.5f})
    for (const Vec way : {Vec{45, 0}, Vec{0, -45}, Vec{-45, 35}}) {
      sheet.alpha = alpha;
      // Goes outwards in steps from the middle to beyond 250, past the sheet's edge: for the first
      // way 0, 45 and so on to 225. The loop leaves with the square at 270, which the draw() after
      // it shows. A trace left behind on the way would make the two pictures differ.
      for (behind.position = {}; squaredLength(behind.position) < 250 * 250; behind.position += way)
        Screen::draw(world);
      Screen::draw(world);
      const Pixels inParts = Painter::read({0, 0, 1280, 720});
      look();
      EXPECT_TRUE(seen.rgba == inParts.rgba);
    }
}

TEST_F(Testbed, ShowsAgainAtOnceWhatAPageHasHidden) {
  // Draws just what the screen finds necessary and reads one pixel at the node's middle. No
  // world.frame() runs in between, so the change has to show in the very next drawing.
  const auto middleOf = [&](const char* name) {
    const Vec place = Player::placeOf(root->child(name));
    Screen::draw(world);
    return Painter::read({640 + int(place.x), 360 - int(place.y), 1, 1}).rgba;
  };
  const std::vector<uint8_t> green = {0, 255, 0, 255}, covered = {0x20, 0x30, 0x40, 255};
  // Switched off, moved away, put below its neighbours, destroyed. At 900 the page begins at 260,
  // which leaves "tinted" at -200 free.
  const std::function<void(Node&)> ways[] = {[](Node& page) { page.setActive(false); },
                                             [](Node& page) { page.position.x = 900; },
                                             [](Node& page) { page.setIndex(0); }, [](Node& page) { page.destroy(); }};
  for (const auto& giveWay : ways) {
    Node& page = world.canvas().add("page");
    page.size = {1280, 720};
    page.add<Picture>().image = "ground";
    page.get<Picture>().covers = true;
    // The second round has nothing new to draw and must still show the page.
    for (int frame = 0; frame < 2; ++frame) EXPECT_EQ(middleOf("tinted"), covered);
    giveWay(page);
    EXPECT_EQ(middleOf("tinted"), green);
    page.destroy();
  }
}

TEST_F(Testbed, ShowsOneBackgroundInTwoSizes) {
  // Two nodes now cover their space with the same picture, one 50 by 50 and one 80 by 40. Each
  // needs it in its own size; for the wide one that is 80 by 80, so it is white at 35.
  root->child("kept").get<Picture>().keepShape = false;
  root->child("kept").get<Picture>().covers = true;
  root->child("kept").size = {50, 50};
  look();
  EXPECT_EQ(at("kept", 0, 0), white);
  EXPECT_EQ(at("covering", 0, 35), white);
}

TEST_F(Testbed, DrawsOnlyTheRowsOfAFilmThatMove) {
  constexpr int w = 50, h = 40;
  const PictureHold film("film", nullptr, {});
  Node& screen = root->add("screen");
  screen.size = {w, h};
  screen.add<Picture>().image = film.id();
  screen.get<Picture>().covers = true;
  // In a film's pixels red is the lowest byte: 0x0000FF shows as red and 0xFF0000 as blue, the
  // reverse of the colours used with at().
  std::vector<uint32_t> frame(w * h, 0x0000FF);
  const auto show = [&] {
    StoredPicture::find(film.id())->showFrame(w, h, frame.data());
    return Screen::draw(world);
  };
  EXPECT_TRUE(show());
  EXPECT_FALSE(show());
  // The first pixel of row 10 and the last of row 12, as 13 * w - 1 is the one before row 13. The
  // three rows must be renewed over their whole width, or one of the two is missed.
  frame[10 * w] = frame[13 * w - 1] = 0xFF0000;
  EXPECT_TRUE(show());
  const Pixels inParts = Painter::read({0, 0, 1280, 720});
  look();
  EXPECT_TRUE(seen.rgba == inParts.rgba);
  EXPECT_EQ(at(0, 0), red);
  // The film's top is at 20, so row 10 is at y = 10 and row 12 at y = 8; its columns run from -25
  // to 24.
  EXPECT_EQ(at(-w / 2, h / 2 - 10), blue);
  EXPECT_EQ(at(w / 2 - 1, h / 2 - 12), blue);
}

TEST_F(Testbed, LooksTheSameWithAndWithoutAGraphicsCard) {
  root->child("group").alpha = 0.6f;
  root->child("askew").rotation.z += 17;
  // Uneven factors make edges fall between pixels, where two renderers most easily disagree.
  root->child("plain").scale = {0.37f, 1.61f, 1};
  const auto drawnBy = [&](const char* driver) {
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, driver, SDL_HINT_OVERRIDE);
    Screen::openHidden();
    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    look();
    return seen.rgba;
  };
  const std::vector<uint8_t> card = drawnBy("opengl");
  // Shows that the hint took effect. Had both runs used the same renderer, the comparison would
  // prove nothing.
  ASSERT_NE(SDL_GL_GetCurrentContext(), nullptr);
  const std::vector<uint8_t> processor = drawnBy("software");
  ASSERT_EQ(SDL_GL_GetCurrentContext(), nullptr);
  int differing = 0;  // an edge that runs through the very middle of a pixel may fall either way
  // Compares each of the four bytes of each pixel; a difference of up to 4 in brightness counts as
  // equal.
  for (size_t i = 0; i < card.size(); ++i) differing += std::abs(card[i] - processor[i]) > 4;
  EXPECT_LT(differing, 100);
}

TEST_F(Testbed, FitsEveryWindow) {
  // The canvas has at least 1280 by 720 units and grows where the window has more room. For 1024
  // by 768 the smaller factor is 0.8, which gives 1280 by 960; 640 by 360 has 0.5 and keeps 1280
  // by 720.
  const struct {
    int w, h;
    Vec size;
  } windows[] = {{1024, 768, {1280, 960}}, {1600, 720, {1600, 720}}, {640, 360, {1280, 720}}};
  for (const auto& [w, h, size] : windows) {
    Screen::openHidden(w, h);
    Screen::draw(world);
    EXPECT_EQ(Screen::size(), size);
    const Vec corner = Player::placeOf(root->child("corner"));
    EXPECT_EQ(corner, (Vec{size.x / 2 - 30, size.y / 2 - 30}));
    DrawList list;
    drawTree(world.canvas(), {w, h, std::min(float(w) / 1280, float(h) / 720)}, list);
    // The pink beneath would show wherever the page's background does not reach, so the first and
    // the last pixel are looked at.
    Painter::run(list, "#FF00FF");
    for (const Box& box : {Box{0, 0, 1, 1}, Box{w - 1, h - 1, 1, 1}})
      EXPECT_EQ(Painter::read(box).rgba, (std::vector<uint8_t>{0x20, 0x30, 0x40, 0xFF})) << w << " x " << h;
  }
}

TEST_F(Testbed, CapturesANode) {
  const PictureHold shot = Screen::capture(root->child("plain"), "shot");
  EXPECT_EQ(Pictures::info("shot").w, 80);
  Picture& copy = root->child("tinted").get<Picture>();
  copy.image = "shot";
  // The node's green would otherwise colour the copy, and neither red nor blue would come out.
  copy.tint = {};
  look();
  EXPECT_EQ(at("tinted", -20, 0), red);
  EXPECT_EQ(at("tinted", 20, 0), blue);
}

TEST_F(Testbed, HearsWhateverTheWindowBrings) {
  int clicks = 0;
  root->child("left").get<Button>().click.add([&] { ++clicks; });
  // Takes the way of a real event: into SDL's queue, then one frame that empties it. It expects
  // the program to go on, so the event that ends it is pushed by hand further down.
  auto happen = [this](SDL_Event event) {
    SDL_PushEvent(&event);
    EXPECT_TRUE(Screen::frame(world));
  };
  auto finger = [&](uint32_t type, int id, float x, float y) {  // pixels
    SDL_Event event{.type = type};
    event.tfinger.fingerId = id;
    // SDL gives a finger's place as a part of the window from 0 to 1, unlike the mouse's pixels.
    event.tfinger.x = x / 1280;
    event.tfinger.y = y / 720;
    happen(event);
  };
  for (const uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
    SDL_Event event{.type = type};
    event.button.button = SDL_BUTTON_LEFT;
    // Pixel (240, 560) is (-400, -200) on the canvas, the middle of the left button.
    event.button.x = 240;
    event.button.y = 560;
    happen(event);
  }
  EXPECT_EQ(clicks, 1);
  finger(SDL_FINGERDOWN, 77, 240, 560);
  finger(SDL_FINGERDOWN, 5, 640, 100);
  finger(SDL_FINGERMOTION, 5, 700, 100);
  // SDL's own numbers 77 and 5 become 1 and 2 in the order in which the fingers came. Pixel (700,
  // 100) is (60, 260) on the canvas.
  ASSERT_TRUE(Input::finger(1) && Input::finger(2));
  EXPECT_EQ(Input::finger(2)->place, (Vec{60, 260}));
  finger(SDL_FINGERUP, 77, 240, 560);
  finger(SDL_FINGERUP, 5, 700, 100);
  // Only the finger on the button adds a click; the other one went up elsewhere.
  EXPECT_EQ(clicks, 2);
  for (const uint32_t type : {SDL_KEYDOWN, SDL_KEYUP}) {
    SDL_Event event{.type = type};
    event.key.keysym.sym = SDLK_RETURN;
    Input::focus = root->child("left");
    happen(event);
  }
  EXPECT_EQ(clicks, 3);

  // Almost fully to the right, then back to the middle. The focus moves one button on, and the
  // arrow of the pad below brings it back to the left one before A clicks it.
  for (const int way : {30000, 0}) {  // the controller's stick moves the focus as an arrow does, its button A clicks
    SDL_Event event{.type = SDL_CONTROLLERAXISMOTION};
    event.caxis.axis = SDL_CONTROLLER_AXIS_LEFTX;
    event.caxis.value = int16_t(way);
    happen(event);
  }
  EXPECT_EQ(Input::focus, &root->child("right"));
  for (const auto& [type, button] : {std::pair{SDL_CONTROLLERBUTTONDOWN, SDL_CONTROLLER_BUTTON_DPAD_LEFT},
                                     {SDL_CONTROLLERBUTTONUP, SDL_CONTROLLER_BUTTON_DPAD_LEFT},
                                     {SDL_CONTROLLERBUTTONDOWN, SDL_CONTROLLER_BUTTON_A},
                                     {SDL_CONTROLLERBUTTONUP, SDL_CONTROLLER_BUTTON_A}}) {
    SDL_Event event{.type = uint32_t(type)};
    event.cbutton.button = uint8_t(button);
    happen(event);
  }
  EXPECT_EQ(clicks, 4);

  SDL_Event wheel{.type = SDL_MOUSEWHEEL};
  wheel.wheel.preciseY = -1;
  // The wheel acts on what lies under the mouse: pixel (500, 600) is (-140, -240), the middle of
  // the list.
  wheel.wheel.mouseX = 500;
  wheel.wheel.mouseY = 600;
  happen(wheel);
  Player(world).run(0.5);
  EXPECT_GT(root->child("list").get<ScrollView>().offset().y, 50);

  SDL_Event quit{.type = SDL_QUIT};
  SDL_PushEvent(&quit);
  EXPECT_FALSE(Screen::frame(world));
}

TEST_F(Testbed, BringsUpTheInputMethodWhileSomebodyWrites) {
  // The last 0 leaves a driver that is already set as it is.
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  ASSERT_TRUE(Screen::open("testbed", 1280, 720));
  EXPECT_FALSE(SDL_IsTextInputActive());
  Player(world).tap("input");
  Screen::frame(world);
  EXPECT_TRUE(SDL_IsTextInputActive());
  SDL_Event typed{.type = SDL_TEXTINPUT};
  std::strcpy(typed.text.text, "小明");
  SDL_PushEvent(&typed);
  Screen::frame(world);
  EXPECT_EQ(root->child("input").get<TextInput>().text, "小明");
  SDL_SetClipboardText("和小红");
  // Sends the letter with Control held and gives the text as it is afterwards. Control and A
  // leaves the text alone but selects it, which shows only in the next paste: it replaces all, and
  // the one after it appends.
  const auto withControl = [&](SDL_Keycode letter) {
    SDL_Event press{.type = SDL_KEYDOWN};
    press.key.keysym = {.sym = letter, .mod = KMOD_LCTRL};
    SDL_PushEvent(&press);
    Screen::frame(world);
    return root->child("input").get<TextInput>().text;
  };
  EXPECT_EQ(withControl(SDLK_v), "小明和小红");
  EXPECT_EQ(withControl(SDLK_a), "小明和小红");
  EXPECT_EQ(withControl(SDLK_v), "和小红") << "in place of all";
  EXPECT_EQ(withControl(SDLK_v), "和小红和小红");
  Player(world).tap("left");
  Screen::frame(world);
  EXPECT_FALSE(SDL_IsTextInputActive());
}

// ---- without a window ----

static std::vector<std::string> linesOf(const std::string& words, float wrap) {
  // Joins the pieces of each line again, for marks split a line into pieces. A character is about
  // 20 wide at this size, so a wrap of 81 has room for four, 101 for five and 141 for seven; 0
  // means no limit.
  Text text;
  text.text = words;
  text.size = 20;
  text.wrap = wrap;
  std::vector<std::string> lines;
  for (const TextLine& line : TextLayout(text).lines) {
    lines.emplace_back();
    for (const TextPiece& piece : line.pieces) lines.back() += piece.text;
  }
  return lines;
}

TEST(TextLines, BreakAsChineseDoes) {
  using Lines = std::vector<std::string>;
  // Plain filling comes first, then the rules that overrule it. In 数一数（有几只） the bracket would fit
  // as the fourth character but goes down with its content; in 您没有学习报告 the fourth is given up to
  // keep 学习 together.
  EXPECT_EQ(linesOf("数一数有几只鸭子", 81), (Lines{"数一数有", "几只鸭子"}));
  EXPECT_EQ(linesOf("数一数有，几只", 81), (Lines{"数一数有，", "几只"})) << "a mark hangs over the edge";
  EXPECT_EQ(linesOf("数一数（有几只）", 81), (Lines{"数一数", "（有几只）"})) << "a bracket stays with what it opens";
  EXPECT_EQ(linesOf("和小狗一起，数一数", 141), (Lines{"和小狗一起，", "数一数"}))
      << "the last line begins with a clause";
  EXPECT_EQ(linesOf("您没有学习报告", 81), (Lines{"您没有", "学习报告"}));
  EXPECT_EQ(linesOf("小鸡爱吃什么", 101), (Lines{"小鸡爱吃", "什么"})) << "Chinese words, too";
  EXPECT_EQ(linesOf("学完今天的课程哦", 141), (Lines{"学完今天的", "课程哦"})) << "a particle stays with its word";
  EXPECT_EQ(linesOf("上楼时一起数", 101), (Lines{"上楼时", "一起数"})) << "no character stands alone";
  EXPECT_EQ(linesOf("我有 banana 吗", 90), (Lines{"我有", "banana", "吗"})) << "words stay whole";
  EXPECT_EQ(linesOf("一\n\n二", 0), (Lines{"一", "", "二"}));
  EXPECT_EQ(linesOf("wwwwwwwwwwwwwwwwwwww", 60).size() > 3, true) << "unless they are longer than a line";
  // A mark that is not closed and a byte that is no UTF-8 must still give one line.
  EXPECT_EQ(linesOf("a<b>b</b><i>\xFF", 0).size(), 1u);
}
TEST(TextLines, AreMeasuredWithoutAWindow) {
  Text text;
  text.text = "四个汉字";
  text.size = 50;
  EXPECT_NEAR(text.extent().x, 200, 4);
  text.text = "<b>四</b><c=#FF0000>个</c>汉字";
  // Marks take no room. What only looks like one, as in the last text, stays as written.
  EXPECT_NEAR(text.extent().x, 200, 4);
  EXPECT_EQ(text.plain(), "四个汉字");
  text.text = "5 < 7 <x>";
  EXPECT_EQ(text.plain(), "5 < 7 <x>");
}

// ---- bundles ----

static std::string number(size_t n) {
  std::string bytes;
  for (int i = 0; i < 4; ++i) bytes += char(n >> 8 * i);
  return bytes;
}
// The bundle's layout: the mark, the number of entries, then for each the length and letters of
// its name and the length and bytes of its data. The entry "a" with "text" takes 4 + 1 + 4 + 4 =
// 13 bytes. The seal covers all of it.
static std::string pack(const std::vector<std::pair<std::string, std::string>>& entries) {
  std::string file = "KIT1" + number(entries.size());
  for (const auto& [name, data] : entries) file += number(name.size()) + name + number(data.size()) + data;
  return sealed(file);
}

// Has one field of each kind of reference: a picture, a list of pictures, a node and a list of
// components.
struct Reader : Component {
  std::string picture;
  std::vector<std::string> pictures;
  Ref<Node> target;
  std::vector<Ref<Text>> labels;
  FIELDS(Component, picture, pictures, target, labels)
};
COMPONENT(Reader)

TEST(Bundles, GiveScenesWithTheirReferences) {
  World world;
  // Nodes are counted from the root downwards, parents first: page 0, a 1, b 2. Node b has no size
  // and takes the 10 by 20 of its picture. Nothing is said of "labels", yet the two texts under
  // the node of that name are expected in the field.
  const std::string scene = R"({"pics": [{"id": "cow", "w": 10, "h": 20}, {"id": "pig", "w": 1, "h": 1}], "root":
    {"name": "page", "kids": [{"name": "a", "text": {"s": "A"}}, {"name": "b", "pic": 0, "touch": 96, "button": "Go"},
      {"name": "labels", "kids": [{"text": {"s": "1"}}, {"text": {"s": "2"}}]}],
     "run": {"Reader": {"picture": {"pic": 1}, "pictures": [{"pic": 0}, {"pic": 1}], "target": {"node": 2}}}}})";
  std::string error;
  std::shared_ptr<Bundle> bundle = Bundle::read(pack({{"scene.json", scene}, {"Config.json", "{}"}}), error);
  ASSERT_TRUE(bundle) << error;
  EXPECT_EQ(*bundle->text("Config.json"), "{}");
  Node& page = world.canvas().add(bundle->make());
  const Reader& reader = page.get<Reader>();
  EXPECT_EQ(reader.picture, "pig");
  EXPECT_EQ(reader.pictures, (std::vector<std::string>{"cow", "pig"}));
  EXPECT_EQ(reader.target->name(), "b");
  EXPECT_EQ(reader.target->size, (Vec{10, 20}));
  EXPECT_EQ(reader.target->get<Button>().operation, "Go");
  ASSERT_EQ(reader.labels.size(), 2u);
  EXPECT_EQ(reader.labels[1]->text, "2");
  EXPECT_TRUE(missing().empty());

  // The pictures must outlive the bundle as long as a node made from it, or a clone of one, is
  // there. They are let go in the frame after the last is destroyed.
  bundle.reset();
  Node& copy = page.clone(world.canvas());
  page.destroy();
  world.frame(0.1);
  EXPECT_TRUE(Pictures::has("cow")) << "the copy still needs it";
  copy.destroy();
  world.frame(0.1);
  EXPECT_FALSE(Pictures::has("cow"));
}

TEST(Pictures, AreMeasuredBeforeTheyAreDecoded) {
  const auto saved = [](int side, bool asPng) {
    std::string file(1 << 20, 0);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, side, side, 8, SDL_PIXELFORMAT_INDEX8);
    // The buffer is larger than needed; the position after saving tells the true length, so it is
    // asked before the stream is closed.
    SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
    EXPECT_EQ(asPng ? IMG_SavePNG_RW(surface, to, 0) : IMG_SaveJPG_RW(surface, to, 0, 50), 0) << SDL_GetError();
    file.resize(size_t(SDL_RWtell(to)));
    SDL_RWclose(to);
    SDL_FreeSurface(surface);
    return file;
  };
  for (const bool asPng : {true, false}) {
    EXPECT_TRUE(Pictures::decodable(saved(64, asPng))) << asPng;
    // Both images are well formed, and only the side of 4100 is refused.
    EXPECT_FALSE(Pictures::decodable(saved(4100, asPng))) << asPng;
  }
}

// The size after unpacking is written as given, so a test can make it lie while the packed bytes
// stay whole.
static std::string deflated(const std::string& plain, size_t claimedSize) {
  std::string packed(compressBound(plain.size()), 0);
  // Goes in as the room there is and comes back as the length used.
  uLongf size = packed.size();
  compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(plain.data()), plain.size());
  return "KITZ" + number(claimedSize) + packed.substr(0, size);
}

TEST(Bundles, MayBeDeflatedAndHoldOneClipUnderTwoNames) {
  std::string plain = pack({{"ask.ogg", "OggS words"}, {"again.ogg", "@ask.ogg"}, {"lost.ogg", "@none.ogg"}}), error;
  // pack() has sealed it already. The inner seal is taken off, as the seal belongs around the
  // packed form.
  ASSERT_TRUE(unseal(plain));
  const std::string good = deflated(plain, plain.size());
  std::shared_ptr<Bundle> bundle = Bundle::read(sealed(good), error);
  ASSERT_TRUE(bundle) << error;
  // "@ask.ogg" stands for the data of that entry. "lost" points to an entry that is not there: the
  // clip is left out, but the bundle is still read.
  EXPECT_EQ(*Sound::file("again"), "OggS words");
  EXPECT_EQ(Sound::original("again"), "again");
  EXPECT_FALSE(Sound::has("lost"));
  bundle.reset();
  EXPECT_FALSE(Sound::has("ask") || Sound::has("again"));

  // One byte too few, one too many, a huge size, a lost last byte, and a file shorter than its own
  // header of 8 bytes. All are sealed afterwards, so it is the unpacking that has to refuse them.
  for (const std::string& damaged : {deflated(plain, plain.size() - 1), deflated(plain, plain.size() + 1),
                                     deflated(plain, 0xFFFFFFFF), good.substr(0, good.size() - 1), good.substr(0, 6)})
    EXPECT_FALSE(Bundle::read(sealed(damaged), error)) << damaged.size();
}

TEST(Bundles, AreRefusedWhenDamaged) {
  const std::string good = pack({{"scene.json", "{}"}, {"a", "text"}});
  std::string error;
  EXPECT_TRUE(Bundle::read(good, error)) << error;
  const std::string content = good.substr(0, good.size() - sealSize);
  // These carry a valid seal, so reading itself must notice a wrong mark, a byte too many, broken
  // JSON and lengths or counts far beyond the end.
  std::vector<std::string> damaged{sealed("KIT2" + content.substr(4)), sealed(content + "x"),
                                   pack({{"scene.json", "{"}}), sealed("KIT1" + number(1) + number(0xFFFFFFFF) + "a"),
                                   sealed("KIT1" + number(0xFFFFFFFF) + content.substr(8))};
  // For each position the file is cut there, the content is cut there and sealed anew, and one bit
  // is turned over. The seal catches the first and the last, the reader's own checks the second.
  for (size_t at = 0; at < good.size(); ++at) {
    damaged.push_back(good.substr(0, at));
    if (at < content.size()) damaged.push_back(sealed(content.substr(0, at)));
    damaged.emplace_back(good)[at] ^= 1;
  }
  for (const std::string& file : damaged) {
    // Emptied each time, so that a message from the file before does not count for this one.
    error.clear();
    EXPECT_FALSE(Bundle::read(file, error)) << file.size();
    EXPECT_FALSE(error.empty());
  }
}

}  // namespace eng
