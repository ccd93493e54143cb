// What a child chooses from in a lesson game: by finger, mouse, or arrow keys and OK. A press on one of them counts at
// once while they are open, and else when they open (Early.h). So does a drag of one that has a DragContent. While they
// are open the remote stays among them: a direction that leads to none keeps the focus.
#pragma once
#include <map>

#include "app/gameshell/Early.h"
#include "engine/input.h"

namespace app {
using namespace eng;

class LessonGame;

struct EarlyChoice {
  Ref<Node> thing;
  std::optional<Vec> droppedAt = {};  // in the world; absent: it was pressed
  bool operator==(const EarlyChoice&) const = default;
};

class Choices : Early<EarlyChoice> {
 public:
  explicit Choices(LessonGame& game);

  // The first one gets the focus, unless the child is already among them in this round.
  void Set(std::vector<Ref<Node>> things);
  const std::vector<Ref<Node>>& All() const { return choices; }
  void SetOpen(bool open);
  void Watch();                        // each frame
  double ShownAt(Ref<Node> on) const;  // when the choice there came into sight, on the real clock
  void BeginRound();                   // the last answer is no place to begin
  void Forget();                       // another question: what was just chosen may be chosen again

  using Early::Holds;         // a press waits until they open
  using Early::keepsOrder;    // true: of early presses all count, one after the other, and not only the last
  using Early::takesRepeats;  // true: the same thing may be meant twice in a row, as two equal coins are
  void TakeEarly();           // each frame while they are open
  void Take(Ref<Node> thing);

  // Each frame, also while they are shut. True: the child wants to go up, and nothing stands there.
  bool MoveFocus();
  // The arrow keys lead to the nearest choice within a cone around their direction, which widens until it holds one.
  float coneFrom = 30, coneTo = 90;  // degrees to either side
  Ref<Node> above;                   // the key Up leads there where it finds no other

 private:
  void Press(Ref<Node> thing, bool isOpen);
  bool IsSameAnswer(Ref<Node> thing, bool isOpen) const;
  bool Has(Ref<Node> thing) const { return std::ranges::count(choices, thing) > 0; }
  Ref<Node> GetNextInputObject(Ref<Node> from, Vec direction) const;
  Ref<Node> GetNearestCheckTarget(Ref<Node> from) const;
  Vec RingPlace(const Node& thing) const;

  LessonGame& game;
  std::vector<Ref<Node>> choices, listenedTo;
  Ref<Node> focusBefore, taken, takenBefore;  // the last one for the question before this
  std::map<uint64_t, double> hiddenAt;        // the latest frame in which a choice was, by its id
  Vec takenAt, pressedAt;
};

}  // namespace app
