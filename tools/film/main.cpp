// film: plays the scene of a film without a display. tools/films.sh joins what it gives into a video.
//   film SCENE.ab voices FOLDER    writes each spoken line as MILLISECONDS.ogg, named by when it begins
//   film SCENE.ab pictures RATE    writes so many pictures a second to the output: 1280 x 720, as YUV 4:2:0
// The children of the scene's root are places, shown one after the other. A child of a place that has a clip of its own
// name is a line: it appears when the line before it has been spoken, and its "subtitle" goes with the next one.
#include <cstdio>
#include <string>

#include "engine/bundle.h"
#include "engine/draw.h"
#include "engine/files.h"
#include "engine/screen.h"
#include "engine/sound.h"

using namespace eng;

constexpr double leadIn = 0.3, breath = 0.25, lingering = 0.5;  // before a line; after it; after a place's last one

struct Line {
  Node *place, *node;
  double begins, ends;
};

static std::vector<Line> linesOf(const Node& film) {
  std::vector<Line> lines;
  double now = 0;
  for (Node* place : film.children()) {
    for (Node* part : place->children()) {
      if (!Sound::has(part->name())) continue;
      const double ends = now + leadIn + Sound::length(part->name()) + breath;
      lines.push_back({place, part, now, ends});
      now = ends;
    }
    if (!lines.empty()) now = lines.back().ends += lingering;
  }
  return lines;
}

static bool writeVoices(const std::vector<Line>& lines, const std::string& folder) {
  for (const Line& line : lines) {
    const std::string begins = std::to_string(int((line.begins + leadIn) * 1000));
    if (!Files::write(folder + "/" + begins + ".ogg", *Sound::file(line.node->name()))) return false;
  }
  return true;
}

// Little moves in a film, so only what has changed is fetched and turned into the colours of video.
class Camera {
 public:
  bool shoot(Node& canvas) {
    canvas.fit();
    drawTree(canvas, view, now);
    TextPictures::frameDone();
    const std::vector<Box> changes = now.changes(before);
    Painter::renew(now, "#FFFDF8", changes);
    for (const Box& part : changes) take(inWholePairs(part));
    std::swap(now, before);
    return std::fwrite(planes.data(), planes.size(), 1, stdout) == 1;
  }

 private:
  static Box inWholePairs(const Box& box) {
    const int x = box.x / 2 * 2, y = box.y / 2 * 2;
    return {x, y, (box.x + box.w + 1) / 2 * 2 - x, (box.y + box.h + 1) / 2 * 2 - y};
  }

  // BT.709: a brightness for each pixel, then a blue and a red difference for each square of four.
  void take(const Box& part) {
    Pixels fresh = Painter::read(part);
    uint8_t *const bright = planes.data(), *const blue = bright + pixels, *const red = blue + pixels / 4;
    for (int y = part.y; y < part.y + part.h; ++y) {
      const uint8_t* pixel = fresh.at(0, y - part.y);
      for (int x = part.x; x < part.x + part.w; ++x, pixel += 4) {
        const int r = pixel[0], g = pixel[1], b = pixel[2];
        bright[y * view.w + x] = uint8_t(16 + ((47 * r + 157 * g + 16 * b + 128) >> 8));
        if (x % 2 || y % 2) continue;
        const int square = y / 2 * (view.w / 2) + x / 2;
        blue[square] = uint8_t(128 + ((-26 * r - 86 * g + 112 * b + 128) >> 8));
        red[square] = uint8_t(128 + ((112 * r - 102 * g - 10 * b + 128) >> 8));
      }
    }
  }

  static constexpr View view{};
  static constexpr size_t pixels = size_t(view.w) * view.h;
  std::vector<uint8_t> planes = std::vector<uint8_t>(pixels * 3 / 2);
  DrawList now, before;
};

static bool writePictures(World& world, const std::vector<Line>& lines, int rate) {
  Camera camera;
  int picture = 0;
  for (const Line& line : lines) {
    for (Node* place : line.place->parent()->children()) place->setActive(place == line.place);
    line.node->setActive(true);
    for (; picture < line.ends * rate; ++picture) {
      world.frame(1. / rate);
      if (!camera.shoot(world.canvas())) return false;
    }
    line.node->child("subtitle").setActive(false);
  }
  return true;
}

int main(int count, char** arguments) {
  if (count != 4) {
    std::fputs("film SCENE.ab voices FOLDER\nfilm SCENE.ab pictures RATE\n", stderr);
    return 1;
  }
  std::string error;
  const auto common = Bundle::open("build/content/builtin/common.ab", error), scene = Bundle::open(arguments[1], error);
  if (!common || !scene || !scene->scene()) {
    std::fprintf(stderr, "%s cannot be filmed: %s\n", arguments[1], error.empty() ? "it is no scene" : error.c_str());
    return 1;
  }
  const bool wantsVoices = std::string(arguments[2]) == "voices";
  if (!wantsVoices) Screen::openHidden();
  World world;
  const std::vector<Line> lines = linesOf(world.canvas().add(scene->make()));
  const bool isWritten =
      wantsVoices ? writeVoices(lines, arguments[3]) : writePictures(world, lines, std::atoi(arguments[3]));
  Screen::close();
  return isWritten && !lines.empty() ? 0 : 1;
}
