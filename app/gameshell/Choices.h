// What a child chooses from in a lesson game: by finger, mouse, or arrow keys and OK. While the choices are open the
// remote stays among them: a direction that leads to none keeps the focus.
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

class Choices {
 public:
  explicit Choices(Handler<Ref<Node>> take) : take(std::move(take)) {}

  // The first one gets the focus, unless the child is already among them in this round.
  void Set(std::vector<Ref<Node>> things);
  const std::vector<Ref<Node>>& All() const { return choices; }
  void SetOpen(bool open);
  void BeginRound();  // the last answer is no place to begin

  // The last press that came while they were shut counts as soon as they open, unless another question is asked first.
  bool keepsOrder = false;                   // true: all of them, one after the other
  bool HasEarly() const;                     // such a press waits
  void TakeEarly();                          // each frame while they are open
  void Forget();                             // another question, or the same things dealt anew
  int Question() const { return question; }  // a number of its own for each
  void Heed();                               // the question is open: also who taps on and on is heard once

  // True: the same thing may be meant twice in a row, as two equal coins are. Only a double tap is still one answer.
  bool takesRepeats = false;

  // Each frame while they are open. True: the child wants to go up, and nothing stands there.
  bool MoveFocus();
  // The arrow keys lead to the nearest choice within a cone around their direction, which widens until it holds one.
  float coneFrom = 30, coneTo = 90;  // degrees to either side

 private:
  bool IsMeant();
  bool IsAnswer(Ref<Node> thing) const;
  void Take(Ref<Node> thing);
  void Keep(Ref<Node> thing);
  void Link();
  Ref<Node> GetNextInputObject(const Node& from, Vec direction) const;
  Ref<Node> GetNearestCheckTarget(Ref<Node> from) const;

  Handler<Ref<Node>> take;
  std::vector<Ref<Node>> choices, listenedTo, early;
  Ref<Node> focused, focusBefore, taken;
  int question = 0, heeded = -1;
  double lastPress = 0;
  bool beginsAnew = false;
};

}  // namespace app
