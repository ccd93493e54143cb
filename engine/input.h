// Fingers, mouse, keys, controllers and the control that the remote works on.
#pragma once
#include <functional>

#include "engine/node.h"
#include "engine/presstime.h"

namespace eng {

class Touch;

enum class Key : uint8_t { Up, Down, Left, Right, Enter, Escape, Space, Home, Backspace, Delete, A, P, T, Count };

struct Pointer {  // one finger, or the mouse, in canvas units from the middle of the screen
  int finger = 0;
  Vec place, moved, began;  // now; since the last event; where it went down
  double since = 0;         // when it went down, in real seconds
  double row = 0;           // OK: when the first OK of a row of quick keys did, arrows among them
  Ref<Node> pressed;        // the node that took the press
  int taps = 1;             // 2 for the second half of a double tap, and so on for a child that taps and taps
  double lifted = 0;        // seconds for which nothing pressed there since the tap before
  double calm = 0;          // seconds for which nobody had pressed anything before that
  bool isRingNew = false;   // a key: the ring had just moved by itself, and nobody can have seen where it is
  bool tapsOn() const;      // without a pause in which it could have looked
};

struct Input {
  // What comes from the window or from a test; it is handled in the next frame.
  static void finger(int finger, bool down, Vec place);
  static void hover(Vec place);  // the mouse, with no button down
  static void wheel(Vec place, Vec notches);
  static void key(Key key, bool down);
  static void typed(std::string_view text);  // finished text, from the keyboard or the system's input method

  // What games ask. A press is seen by one frame and, apart from that, by one fixed step.
  static bool pressed(Key key);
  static bool held(Key key);
  static const Pointer& pointer();           // the event that a Touch handler is called for
  static const Pointer* finger(int finger);  // null when it is not down. 0 is the mouse, 1 to 9 touch the screen.
  static constexpr int mostFingers = 10;
  static constexpr float slip = 28;  // 5 mm: farther than a small finger slips as it taps. Beyond it begins a drag.
  static int fingersDown();
  // Small hands tap twice, or on and on, where they mean once: this press belongs to the one before it. Where the same
  // may be meant again at once, as two equal coins are, that holds for the quickest alone.
  static bool isSlip(bool mayBeMeantAgain);
  // Each press that is not heard has a line in the log that says why.
  static void tellUnheard(const Node* on, const char* why);

  static Ref<Node> focus;                // a press moves it to the control under the finger, or to none
  static inline bool focusShows = true;  // a finger hides its mark until the next key
  // The mark is a ring. On what is shut it lies only where a press would wait (Touch::early), and once a game says that
  // the child has led it there: nobody means what an OK without a ring would press.
  static Ref<Node> ring;
  static inline bool ringStays = false;
  static void ringHasMoved();           // by itself, though it stands for the same control
  static Node* hit(Vec place);          // the topmost node there that catches touches
  static bool shows(const Node& node);  // its middle lies on the screen, and in the windows that it is in

  // Of several on one node, the one that takes clicks and keys: an open button before a gesture.
  static Ref<Touch> touchOf(const Node& node);

  // The engine's own use of keys: arrows move the focus, Enter and Space click it. Games that read keys
  // themselves switch it off.
  static inline bool arrowsMoveFocus = true, enterClicks = true;
  static Ref<Node> neighbour(Ref<Node> from, Vec direction);  // the control the focus would move to; may be absent

  // Another page has come to the front. The second half of a double tap, which was meant for the page before, presses
  // nothing on it. Where it comes unasked, in the middle of a game, nobody is heard who still taps on there.
  static void pageTurned(bool isUnasked = false);
  static bool awaitsCalm();  // a press would still count for the page before

  // Hears of each press, by finger or key, before anything is touched. Whoever has to open something for it first sets
  // this to true: then the press comes with the next frame, and finds it open.
  static Signal<bool&>& beforePress();
  // Hears of each press as a finger or OK comes down on something, before that does; the node is absent where OK finds
  // none. Whoever sets this to false takes it back: then it is as if nobody had pressed.
  static Signal<Ref<Node>, bool&>& beforeTouch();
  // What the fingers on that part came down for has gone: they press nothing any more. Who drags or steers goes on.
  static void letGo(const Node& part);
  static inline bool clicks = false;  // a control is being told of its click
};

// Takes touches that land on its node or on anything below that has no handler of its own. Inside a handler
// Input::pointer() tells which finger and where.
class Touch : public Component {
 public:
  Signal<> down{this}, up{this}, click{this};  // a click is let go over the node that was pressed
  Signal<> early{this};                        // the same by a finger that came down while it was shut
  Signal<> earlyDrag{this};                    // such a finger was lifted elsewhere, and it is shut still
  Signal<> dragBegin{this}, dragEnd{this};     // after 28 units, in place of the click; the end always comes
  Signal<Vec> drag{this};                      // place of the finger, in canvas units
  Signal<> enter{this}, leave{this};           // a finger slides onto it, or the mouse hovers, and off it
  bool slop = true;                            // false: drags from the first unit on
  bool steers = false;                         // a further press is a further move, never an answer
  bool atOnce = false;                         // true: the press clicks, not the lifting, for it has its right moment
  virtual bool usable() const;                 // runs, is enabled, and nothing above is shut
  virtual bool selectable() const { return false; }
  virtual bool takesDrag() const;  // false: a drag goes to the nearest above that takes it, such as a scroll view
  virtual bool arrow(Key) { return false; }  // with the focus: true when it uses the key itself, as a slider does
  virtual bool catches() { return false; }   // true: takes a press on something inside itself, as a gliding list does
  virtual bool wheel(Vec) { return false; }  // the same for the wheel above it
  virtual void typed(std::string_view) {}    // with the focus
};

// Stands on a solid node that is not all of its rectangle; touches elsewhere go on to what lies behind.
class TouchShape : public Component {
 public:
  virtual bool holds(Vec place) const = 0;  // in the node's own units, from its pivot
};

// A Touch that the focus can rest on; Enter clicks it.
class Button : public Touch {
 public:
  std::string operation;                // called at a click, of the nearest component that has it
  Ref<Node> up_, down_, left_, right_;  // fixed neighbours
  std::function<Ref<Node>(Vec)> leads;  // finds the others; unset: the search does, over the whole page
  FIELDS(Touch, operation)
  Signal<> selected{this}, deselected{this};  // it has got the focus, has lost it
  bool selectable() const override { return selectable_; }
  void setSelectable(bool on) { selectable_ = on; }

 private:
  bool selectable_ = true;
};

}  // namespace eng
