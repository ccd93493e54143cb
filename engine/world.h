// The running engine. The app makes one and calls frame(); a test does the same, faster.
#pragma once
#include "engine/node.h"

namespace eng {

class World {
 public:
  explicit World(uint64_t seed = 1);
  ~World();
  Node& canvas() { return canvas_; }  // 1280 x 720, origin in the middle
  void frame(double seconds);         // one whole frame of that length
  void pass(double seconds);          // in short frames: in a long one things leap past what they should meet

  static void post(Handler<> call);  // from any thread: run at the beginning of the next frame

  // Canvas units in a world unit. A scene whose rules count otherwise sets it while it is open; nothing on the
  // screen changes by it. A scene drawn for another canvas, such as 1920 x 1080, has a root of scale 2/3.
  static inline float unit = 72;
  static void setUnit(float unit);
  static Node& current() { return *current_; }  // the canvas of the world that runs

 private:
  static inline Ref<Node> current_;  // the canvas
  Node& root_;
  Node& canvas_;
  double steps_ = 0;  // time not yet covered by fixed steps
};

// Errors that a guard caught; the game went on.
const std::vector<std::string>& errors();

}  // namespace eng
