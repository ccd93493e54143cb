// The box of the bubble game. A bubble's id has two digits: its kind, and its colour or its effect.
#pragma once
#include "app/games/units604-605/BubbleTables.h"
#include "app/games/units604-605/PassingEffects.h"
#include "engine/physics.h"

namespace app {

// The object outlives the bubble: the pool hands it out again, and SetData starts its next life.
class BubbleUnit : public RecycleGo {
 public:
  int ID = 0, SingleScore = 0, hitCount = 1;
  int serial = 0;  // tells it from the bubbles that this object was before

  virtual void SetData(int id);
  virtual void Pick();
  virtual void ReduceHitCount() { --hitCount; }
  bool Touches(const BubbleUnit& other) const;
  void OnCreate() override;

 private:
  Ref<Collider> bubCollider;
};

class SpecialBubbleUnit : public BubbleUnit {
 public:
  // The values are the second digit of the ids 21 to 26. Row and Column must stay neighbours, as
  // specialFor draws between them.
  enum Effect { Row = 1, Column, Cross, Area, OneColour, WholeBoard };
  Ref<Node> rangeCollider, lineCollider;
  FIELDS(BubbleUnit, rangeCollider, lineCollider)

  void SetData(int id) override;
  void Pick() override;
  void Hit(BubbleUnit& bubble);
  void OnRecycle() override;

 private:
  Node& Copy(const Node& trigger);
  void Sweep(Vec way);
  Routine EndEffectAfter(double time);
  // Filled while triggers are at work, and emptied in OnRecycle.
  std::vector<Ref<Node>> tempColliderList;
  int score = 0;
};

class EffectPool : public PassingEffects {
 public:
  static inline Ref<EffectPool> Instance;
  Ref<Node> parent;
  FIELDS(PassingEffects, parent)
  void wake() override;
  void PlayBubbleExplode(int type, Vec pos);
  void PlayFlowEffect(Vec pos, Vec targetPos);
  static constexpr double flowTime = 0.7;
};

class BubbleManager : public Component {
 public:
  // Create subtracts Normal to index its templates, so the order here must match theirs.
  enum Kind { Normal = 1, Special, Frozen, Stone };
  using Bubbles = std::vector<Ref<BubbleUnit>>;
  static inline Ref<BubbleManager> Instance;

  Ref<Node> parent;
  FIELDS(Component, parent)
  Bubbles bubbleList;
  // Applies to the removals that follow: Clean sets it from the chain's length, a picked special
  // bubble to 2.
  float scoreMulti = 1;
  Signal<int> scoreChangeEvent{this};
  bool isOpen = true;  // false while the game waits, pauses or is over
  bool isCanClick() const { return isOpen && !clearing.running(); }

  int score() const { return _score; }
  void score(int value);

  void InitGame(Handler<Vec, int, int> onRemoved);  // hears where, the points, and the seconds won
  void InitByLayoutData(const std::string& layoutStr);
  void Clean(BubbleUnit& bubble);
  // Adds to scoreTemp only; the caller hands in the sum through RecycleBubblesEnd.
  void RecycleBubble(BubbleUnit& bubble, int& scoreTemp);
  void RecycleBubbles(Bubbles colorBubList, bool isAddTime);
  void RecycleBubblesEnd(Vec startPos, int points, int addTime) { removed(startPos, points, addTime); }
  void ClearSameColorBubble(BubbleUnit& bubble);
  void CleanAllBubble() { RecycleBubbles(bubbleList, false); }

  void wake() override;
  void update() override;

 private:
  // A bubble together with the serial it had when the chain was found.
  struct Link {
    Ref<BubbleUnit> bubble;
    int serial;
  };
  Ref<BubbleUnit> Create(int id, Vec place);
  void CreateRandom(Vec place);
  std::vector<Link> Linked(BubbleUnit& bubble) const;
  Routine Clear(std::vector<Link> chain);

  Ref<RecycleGoPool> pool;
  Handler<Vec, int, int> removed;
  // Kept so that isCanClick can tell whether a chain is still being cleared.
  Routine clearing;
  std::vector<BubbleConfigStruct> layoutList;
  // createCount is the number of bubbles still to drop. It may fall to -1 when a special bubble is
  // made: a chain of 5 then ends at -1 + 5 = 4, and the special bubble fills the fifth place.
  int _score = 0, createCount = 0;
  // The sound clock starts at 1, past the gap of 0.1 seconds, so the first burst is heard.
  double soundIntervalTime = 1, sinceDrop = 0;
};

}  // namespace app
