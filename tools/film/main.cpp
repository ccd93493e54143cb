// film: plays the scene of a film without a display. tools/films.sh joins what it gives into a video.
//   film SCENE.ab voices FOLDER    writes each spoken line as MILLISECONDS.ogg, named by when it begins
//   film SCENE.ab pictures RATE    writes so many pictures a second to the output: 1280 x 720, four bytes a pixel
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

class Camera {
 public:
  bool shoot(Node& canvas) {
    canvas.fit();
    drawTree(canvas, view, now);
    TextPictures::frameDone();
    Painter::renew(now, "#FFFDF8", now.changes(before));
    std::swap(now, before);
    const Pixels pixels = Painter::read({0, 0, view.w, view.h});
    return std::fwrite(pixels.rgba.data(), pixels.rgba.size(), 1, stdout) == 1;
  }

 private:
  const View view;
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
