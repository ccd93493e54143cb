// For the engine's own files: what a frame draws, first as a list that can be compared with the last one, then on
// a device. Places are pixels of the screen, from its top left corner.
#pragma once
#include "engine/device.h"
#include "engine/pictures.h"
#include "engine/text.h"

namespace eng {

struct Texture {
  Sheet* handle = nullptr;
  uint32_t number = 0;  // never given out twice, as an address is
  int w = 0, h = 0;
  uint32_t former = 0;  // its number before it was last rewritten
  Box rewritten = {};
};

struct DrawCommand {
  enum Kind : uint8_t {
    Draw,     // triangles
    Layer,    // what follows goes onto a clear sheet of its own
    Merge,    // the sheet is laid upon what is below, faded
    Cut,      // only what lies under the sheet remains of the sheet below
    CutAway,  // only what lies beside it remains
  } kind = Draw;
  Box clip;
  Box reach;  // all that it can change
  Box solid;  // where it is known to hide all that was drawn before
  Texture texture = {};
  float alpha = 1;
  int vertex = 0, vertices = 0, index = 0, indices = 0;
  const Text* text = nullptr;          // whose line it is
  bool exact = false, opaque = false;  // pixel for pixel; hides all behind it: both spare the device much work
};

struct DrawList {
  std::vector<SDL_Vertex> vertices;
  std::vector<int> indices;  // counted from the command's first vertex
  std::vector<DrawCommand> commands;
  int openLayers = 0;

  DrawCommand& command(DrawCommand::Kind kind, Box clip, float alpha = 1);
  // Ends the layer that the command of that number began. It is no larger than what was drawn on it.
  void merge(size_t layer, float alpha);
  // A convex piece; neighbours in the list with one texture become one command.
  void fan(const SDL_Vertex* corners, int count, const Texture& texture, Box clip, const Text* text = nullptr);
  void triangles(const std::vector<SDL_Vertex>& corners, const std::vector<int>& order, Box clip);
  // The last piece, an upright one, hides what is behind it.
  void markSolid(SDL_FPoint corner, SDL_FPoint opposite);
  void clear();
  std::vector<Box> changes(const DrawList& before) const;  // where the two would look different; none: nowhere

 private:
  bool same(const DrawCommand& own, const DrawList& other, const DrawCommand& theirs) const;
  bool sameTriangles(const DrawCommand& own, const DrawList& other, const DrawCommand& theirs) const;
  bool sameCorners(const DrawCommand& own, const DrawList& other, const DrawCommand& theirs) const;
  Box differing(const DrawCommand& own, const DrawList& other, const DrawCommand& theirs) const;
  Box onScreen(const DrawCommand& command, Box ofTexture) const;
  DrawCommand& open(const Texture& texture, Box clip, const Text* text);
  void eachSeenOf(Box box, size_t firstAbove, const std::function<void(Box)>& add) const;
  void add(DrawCommand& to, std::span<const SDL_Vertex> corners);
};
SDL_Color premultiplied(Color color, float alpha);

// Draws lists with the window's device, onto a canvas that keeps what the window shows.
struct Painter {
  static bool open(SDL_Window* window, bool hidden);
  static void close();
  static bool isOpen();
  static size_t layers();            // that it keeps beside the canvas
  static SDL_Point windowSize();     // in pixels
  static void resize(int w, int h);  // of what is drawn, in pixels
  static void grey(bool on);
  static Texture upload(const Pixels& pixels);
  static Texture uploadPicture(const SDL_Surface& picture);
  static Texture uploadScaled(SDL_Surface& picture, int w, int h);
  static void rewrite(Texture& texture, const SDL_Surface& picture, Box part);  // which is as large
  static Texture halved(const Texture& texture);
  static void release(Texture& texture);
  using Before = std::function<void(const DrawCommand&)>;
  static void run(const DrawList& list, Color background, const Before& before = nullptr);
  static void renew(const DrawList& list, Color background, std::vector<Box> parts);  // in the window
  static Pixels read(Box part);                                                       // from the canvas
  static Pixels runApart(const DrawList& list, int w, int h);                         // onto a clear sheet
};

// A picture as the store keeps it.
struct StoredPicture {
  PictureInfo info;
  std::shared_ptr<const std::string> file;
  int holders = 0;
  float w = 0, h = 0;             // in its own pixels, margins included
  std::vector<Texture> textures;  // as it is, then each half as large as the one before
  struct Decoding;
  std::shared_ptr<Decoding> decoding;

  static StoredPicture* find(const std::string& id);
  static void forgetTextures();
  const Texture& texture(float texelsPerPixel);
  const Texture& fitted(int w, int h);  // a background, as large as it is drawn
  // Decodes it in the background, with all its pixels or as a background. True: nobody has to wait for it any more.
  bool prefetch(int w = 0, int h = 0);
  // Makes it the next picture of a film, in the memory of the last one. Nothing shines through, whatever their alpha.
  void showFrame(int w, int h, const uint32_t* pixels);
  Texture fit;
  bool opaque = false;
  void releaseTextures();

  // Pixels take a hundred times the room of their file. Of pictures that are not on the screen only so many bytes are
  // kept, those seen last; and none for a scene that has gone.
  static constexpr size_t mostUnseenBytes = 16 << 20;
  struct Wish {
    std::string id;
    SDL_Point size;  // as for prefetch
  };
  static void expect(std::vector<Wish> wishes);  // decodes the first of them one by one, after the next frame
  static void frameDone();                       // the frame's list has asked for all that it shows
  static size_t decodedBytes();                  // of all pictures
  void forgetPixels();
  bool isLeft = false;  // by a holder, in this frame

 private:
  long wanted = -1;  // in which frame
  std::shared_ptr<Decoding> decoded(int w, int h);
  static void decodeExpected();
  static void forgetUnseen();
  size_t bytes() const;
};

// Lines of text as textures; the ones not seen for longest go first.
struct TextPictures {
  struct Line {
    Texture texture;
    float margin = 0;
    long used = 0;
  };
  struct Block {
    TextLayout layout;
    std::vector<Line> lines;
    float scale;
    long used = 0;
  };
  static Block& block(const Text& text, float scale);  // scale: pixels for a unit
  static const Line& line(Block& block, const Text& text, size_t number);
  static void frameDone();
  static void forgetTextures();
};

struct View {
  int w = 1280, h = 720;  // pixels
  float unit = 1;         // pixels for a canvas unit
};
const View& currentView();
// A picture as wide as the screen is kept with as many pixels as it is shown with: fewer to hold, and quicker to draw.
bool isScenery(const PictureInfo& info);
SDL_Point backgroundSize(const PictureInfo& info, Vec area, float unit);  // in pixels, covering the area
void drawTree(Node& root, const View& view, DrawList& to);
// The node as if it stood alone, its rectangle filling the view.
void drawAlone(Node& node, const View& view, DrawList& to);

}  // namespace eng
