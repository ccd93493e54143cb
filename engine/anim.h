// Named animations. One component serves a drawn character (tracks, queues, completions), a state
// machine of one or two switches ("isPlay", triggers) and the movements that a scene keeps by id.
//
//   node.anim().play("kaiqiang");                  // once; holds its last pose
//   co_await mascot.anim().play("huidazhengque");  // and wait for its end
//   hand.anim().set("isPlay", true);               // until switched off
//
// A clip is looked for among the node's own, which its scene gives, then in the shared library,
// which knows the kit's motions (pop, float, hop ...) and the usual words (enter, idle, right ...) for any picture. A
// clip that nobody has is noted as missing and completes on the next frame, so no game hangs on it. Clips move the
// node's pose and leave its position and scale to the code. A mark in a clip calls an operation of the node's
// components, or of the nearest above that have it.
#pragma once
#include "engine/node.h"
#include "engine/routine.h"

namespace eng {

enum Playing : uint8_t { Once, Loop, Backward, AsMade };  // AsMade: a loop when the clip says so

class Anim : public Component {
 public:
  struct Clip;
  struct Track;
  struct Play;
  class Handle {  // one clip that plays or waits to
   public:
    Handle(Ref<Play> play) : play_(play) {}
    Handle& then(Handler<> done);  // at its end, unless it is replaced first
    Handle& speed(double factor);
    operator Wait() const { return {Wait::EndOf, 0, play_.id()}; }

   private:
    Ref<Play> play_;
  };

  Handle play(std::string_view clip, Playing how = Once, int track = 0);  // replaces what the track holds
  Handle queue(std::string_view clip, Playing how = Once, double delay = 0, int track = 0);
  // after the end of the one before, or that long after its start
  void playThenLoop(std::string_view clip, std::string_view rest);  // the one once, the other from then on
  void clear(int track = 0);                                        // keeps the pose
  void reset();                                                     // clears all tracks; back to the pose of the scene
  std::string current(int track = 0) const;
  void advance(double seconds);
  double speed = 1;

  // As a state machine. The scene may map a parameter to a clip of another name.
  void set(std::string_view parameter, bool on);  // off: back the way it came
  void trigger(std::string_view parameter);

  Signal<std::string> completed{this};  // every clip that came to its end

  Value clips, parameters;  // from the scene; the form of a clip stands in anim.cpp
  FIELDS(Component, clips, parameters)

  Anim();
  ~Anim() override;

 private:
  friend class World;
  Track& track(int number);
  const Clip& clip(std::string_view name);
  void advance(Track& track, double seconds);
  void pose();
  static void advanceAll();
  static void showBegun();
  std::vector<Track*> tracks_;
  std::vector<Clip*> own_;
};

}  // namespace eng
