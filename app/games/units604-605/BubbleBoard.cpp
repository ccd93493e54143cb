/*
 * Runs a box of bubbles in which a press clears a touching group of one colour. The press goes to
 * the shared manager, which gathers the chain, may add a special bubble and removes the links one
 * by one. A special bubble instead removes what its triggers meet, or a colour or the whole board
 * at once. Removals in play go through RecycleBubble, which adds points and owes the box a new
 * bubble, paid in update; RecycleBubblesEnd then reports the sum. Bubble objects are pooled, so a
 * serial tells one life from the next.
 */
#include "app/games/units604-605/BubbleBoard.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units604-605/Beat.h"
#include "engine/anim.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/ui.h"

namespace app {

static constexpr int colours = 5;
static constexpr size_t shortestChain = 3;
static constexpr double sweepTime = 0.8, areaTime = 0.2;

static BubbleManager& board() { return *BubbleManager::Instance; }
// The digit must stay below 10: a special bubble with the effect Area gets 10 * 2 + 4 = 24.
static int idOf(BubbleManager::Kind kind, int digit) { return 10 * kind + digit; }

// ---- bubbles ----

namespace {
struct RoundTouch : TouchShape {  // the corners of its rectangle lie over its neighbours
  bool holds(Vec place) const override { return std::hypot(place.x, place.y) <= node().size.x * 0.55f; }
};
}  // namespace

// The press picks, the click after it does not: by then a special bubble may lie under the finger.
void BubbleUnit::OnCreate() {
  bubCollider = node().get<Collider>();
  node().solid = true;
  node().add<RoundTouch>();
  node().add<Touch>().down.add([this] { Pick(); });
}
void BubbleUnit::SetData(int id) {
  ID = id;
  hitCount = 1;
  // Chain links taken before this reuse of the object no longer match, so Clear passes them over.
  ++serial;
  SingleScore = BubbleData::Instance().GetSingleScore(id);
  imageOf(node("picture")) = SpriteManager::Instance->GetSprite(BubbleData::Instance().GetSpriteName(id));
}
void BubbleUnit::Pick() {
  if (board().isCanClick()) board().Clean(*this);
}
bool BubbleUnit::Touches(const BubbleUnit& other) const {
  constexpr float slack = 7;
  // The width stands for the diameter: two bubbles 50 wide touch up to 57 apart. Positions are
  // local, so both must have the same parent.
  const float reach = (bubCollider->extent.x + other.bubCollider->extent.x) / 2 + slack;
  return squaredLength(node().position - other.node().position) <= reach * reach;
}

struct FreezeBubbleUnit : BubbleUnit {
  Ref<Text> HitText;
  Ref<Node> freezeImg;
  FIELDS(BubbleUnit, HitText, freezeImg)
  void SetData(int id) override {
    // The base sets the count to 1, so it must run before this kind sets and shows its own.
    BubbleUnit::SetData(id);
    ShowHits(2);
  }
  void ReduceHitCount() override { ShowHits(hitCount - 1); }
  void ShowHits(int count) {
    hitCount = count;
    HitText->text = std::to_string(count);
    freezeImg->setActive(count > 1);
  }
};

struct StoneBubbleUnit : BubbleUnit {
  Ref<Text> HitText;
  FIELDS(BubbleUnit, HitText)
  void SetData(int id) override {
    BubbleUnit::SetData(id);
    ShowHits(Random::between(2, 5));
  }
  // A stone starts no chain when it is pressed.
  void Pick() override {}
  void ReduceHitCount() override { ShowHits(hitCount - 1); }
  void ShowHits(int count) {
    hitCount = count;
    HitText->text = std::to_string(count);
  }
};

// ---- special bubbles ----

struct SpecialCheckCollider : Component {
  Ref<SpecialBubbleUnit> bubble;
  void wake() override {
    // The trigger copy must already be a direct child of its special bubble when this runs.
    bubble = node().parent()->has<SpecialBubbleUnit>();
    node().get<Collider>().begin.add([this](Collider& other) {
      if (const Ref<BubbleUnit> met = other.node().has<BubbleUnit>()) bubble->Hit(*met);
    });
  }
};

void SpecialBubbleUnit::SetData(int id) {
  // Pick holds the body still for its effect; a reused object has to move freely again.
  node().get<RigidBody>().kinematic = false;
  BubbleUnit::SetData(id);
}

void SpecialBubbleUnit::Pick() {
  constexpr float rowReach = 500, columnReach = 800;
  // Copies exist only while a sweep or an area effect runs, so a second press in that time starts
  // nothing.
  const bool isAtWork = !tempColliderList.empty();
  if (!board().isCanClick() || isAtWork) return;
  if (IDTool::GetType(ID) != BubbleManager::Special) return Log::Error("error type");
  score = 0;
  board().scoreMulti = 2;
  RigidBody& body = node().get<RigidBody>();
  body.kinematic = true;
  body.velocity = {};
  const int effect = IDTool::GetTypeID(ID);
  if (effect == OneColour) return board().ClearSameColorBubble(*this);
  if (effect == WholeBoard) return board().CleanAllBubble();
  if (effect == Area) Copy(*rangeCollider);
  // A cross makes four sweeps, to x -500 and 500 and to y 800 and -800; a row or a column makes
  // two of them.
  for (const float side : {-1.f, 1.f}) {
    if (effect == Row || effect == Cross) Sweep({side * rowReach, 0});
    if (effect == Column || effect == Cross) Sweep({0, side * -columnReach});
  }
  EndEffectAfter(effect == Area ? areaTime : sweepTime);
}

Node& SpecialBubbleUnit::Copy(const Node& trigger) {
  node().toFront();
  Node& copy = trigger.clone(node());
  copy.setActive(true);
  tempColliderList.emplace_back(copy);
  return copy;
}
void SpecialBubbleUnit::Sweep(Vec way) {
  Node& copy = Copy(*lineCollider);
  copy.child("streak").rotation.z = angleOf(way);
  tween(copy, sweepTime).moveTo(way).ease(Ease::Linear);
}

void SpecialBubbleUnit::Hit(BubbleUnit& bubble) {
  // A normal bubble that was hit has the count 0, so another copy that meets it does not take it
  // twice.
  if (&bubble == this || bubble.hitCount <= 0) return;
  bubble.ReduceHitCount();
  board().RecycleBubble(bubble, score);
}

Routine SpecialBubbleUnit::EndEffectAfter(double time) {
  co_await seconds(time);
  ReduceHitCount();
  // Its own points join the member score before the pool gets the node, so that OnRecycle can
  // report the full sum.
  board().RecycleBubble(*this, score);
}

// Its effect ends with it, also when something else takes it away first; what it has gathered still counts.
void SpecialBubbleUnit::OnRecycle() {
  // Effects that clear at once make no copies; RecycleBubbles reports for them.
  if (tempColliderList.empty()) return;
  for (const Ref<Node>& copy : std::exchange(tempColliderList, {})) copy->destroy();
  board().RecycleBubblesEnd(node().worldPosition(), score, 0);
}

// ---- effects ----

void EffectPool::wake() {
  Instance = this;
  pool = node().get<RecycleGoPool>();
}
void EffectPool::PlayBubbleExplode(int type, Vec pos) {
  constexpr double burstTime = 0.5;
  static const std::string names[] = {"Yellow", "Red", "Blue", "Orange", "Green"};
  // Digits outside 1 to 5 burst in the last colour: the whole-board effect, 6, shows Green.
  Play("BubbleExplode" + names[type >= 1 && type <= colours ? type - 1 : colours - 1], parent, pos, burstTime + 0.1);
}
void EffectPool::PlayFlowEffect(Vec pos, Vec targetPos) {
  tween(Play("FlowEffect", parent, pos, flowTime + 0.3), flowTime).worldTo(targetPos);
}

// ---- the box ----

static int specialFor(size_t chain) {  // 0: none
  using enum SpecialBubbleUnit::Effect;
  // Chains of 8 to 12 earn OneColour, and 13 or more WholeBoard.
  if (chain <= 4) return 0;
  if (chain == 5) return Random::between(Row, Column);
  return chain == 6 ? Area : chain == 7 ? Cross : chain <= 12 ? OneColour : WholeBoard;
}
// Grows by a half per bubble between its limits: 3 gives 1, 4 gives 1.5, 7 and more give 3.
static float multiplierFor(size_t chain) { return std::clamp(float(chain - 1) / 2, 1.f, 3.f); }
static int secondsFor(size_t chain) { return chain <= 3 ? 0 : chain <= 6 ? 1 : chain <= 12 ? 2 : 3; }

void BubbleManager::wake() {
  Instance = this;
  pool = node().get<RecycleGoPool>();
}
void BubbleManager::score(int value) {
  _score = value;
  scoreChangeEvent(value);
}

void BubbleManager::InitGame(Handler<Vec, int, int> onRemoved) {
  constexpr int bubbles = 90, columns = 8;
  constexpr float apart = 55;
  score(0);
  removed = std::move(onRemoved);
  scoreMulti = 1;
  for (const Ref<BubbleUnit>& bubble : std::exchange(bubbleList, {})) pool->Recycle(bubble->node());
  // The last index, 89, lands in column 1 of row 11, at x -205 + 55 = -150 and y -350 + 605 = 255.
  for (int i = 0; i < bubbles; ++i) CreateRandom(Vec{-205, -350} + Vec{float(i % columns), float(i / columns)} * apart);
  // Refills still owed from an earlier game would otherwise drop in on top of the 90.
  createCount = 0;
}

// Adds to what is in the box. Records whose id has no known kind are skipped, and the id, not
// prefabName, picks the template.
void BubbleManager::InitByLayoutData(const std::string& layoutStr) {
  layoutList = BubbleConfig::Parse(layoutStr);
  for (const BubbleConfigStruct& record : layoutList) {
    const Ref<BubbleUnit> bubble = Create(record.id, record.pos);
    if (!bubble) continue;
    bubble->node().rotation = record.rotate;
    bubble->node().scale = record.scale;
  }
}

Ref<BubbleUnit> BubbleManager::Create(int id, Vec place) {
  static const char* const templates[] = {"BubbleUnit", "SpecialBubbleUnit", "FreezeBubbleUnit", "StoneBubbleUnit"};
  const int kind = IDTool::GetType(id);
  if (kind < Normal || kind > Stone) {
    Log::Error("no bubble has the id " + std::to_string(id));
    return {};
  }
  Node& made = *pool->GetGo(templates[kind - Normal], parent);
  // A pooled node may still have the place, turn and size of its former use.
  made.position = place;
  made.rotation = {};
  made.scale = {1, 1, 1};
  made.get<BubbleUnit>().SetData(id);
  return bubbleList.emplace_back(made.get<BubbleUnit>());
}
void BubbleManager::CreateRandom(Vec place) { Create(idOf(Normal, Random::between(1, colours)), place); }

void BubbleManager::update() {
  soundIntervalTime += Time::delta;
  sinceDrop += Time::delta;
  if (createCount == 0 || sinceDrop < beat - 1e-6) return;
  // Set to zero rather than lowered by a beat, so a slow picture is not made up for: at most two
  // bubbles drop at a time.
  sinceDrop = 0;
  for (int dropped = 0; dropped < 2 && createCount > 0; ++dropped) {
    --createCount;
    CreateRandom({Random::real(-200, 200), 450});
  }
}

void BubbleManager::Clean(BubbleUnit& bubble) {
  // Found before the special bubble is made, which could otherwise be counted as a link.
  const std::vector<Link> chain = Linked(bubble);
  if (const int effect = specialFor(chain.size())) {
    Create(idOf(Special, effect), bubble.node().position);
    --createCount;  // it replaces the picked one: as one more, it would make the tank overflow in a long game
  }
  scoreMulti = multiplierFor(chain.size());
  if (chain.size() >= shortestChain) {
    // While this routine runs, isCanClick is false and further presses are ignored.
    clearing = Clear(chain);
    return;
  }
  SoundMgr::Instance()->PlayClip("T605L1Alone");
  bubble.node("picture").anim().play("shake");
}

std::vector<BubbleManager::Link> BubbleManager::Linked(BubbleUnit& bubble) const {
  Bubbles candidates = bubbleList;
  std::erase_if(candidates, [&](const Ref<BubbleUnit>& other) {
    return other == bubble || IDTool::GetTypeID(other->ID) != IDTool::GetTypeID(bubble.ID);
  });
  std::vector<Link> chain{{bubble, bubble.serial}};
  // The chain is also the queue: links added at the back are searched in their turn. It goes by
  // index because push_back may move the elements, and over a copy of the candidates because found
  // ones are erased, which also keeps a bubble from joining twice.
  for (size_t i = 0; i < chain.size(); ++i)
    for (const Ref<BubbleUnit>& other : Bubbles(candidates)) {
      if (!other->Touches(*chain[i].bubble)) continue;
      chain.push_back({other, other->serial});
      std::erase(candidates, other);
    }
  return chain;
}

// Takes the chain by value because it lives on across its waits, after Clean has returned.
Routine BubbleManager::Clear(std::vector<Link> chain) {
  // Read now, as the picked bubble is the first to go.
  const Vec picked = chain[0].bubble->node().worldPosition();
  int points = 0;
  for (const Link& link : chain) {
    if (link.bubble->serial == link.serial) {  // else a sweep took it, and it has dropped in anew
      link.bubble->ReduceHitCount();
      RecycleBubble(*link.bubble, points);
    }
    // Reported at the last link even if a sweep took that one. The seconds go by the whole chain,
    // the points by the bubbles still found.
    if (&link == &chain.back()) RecycleBubblesEnd(picked, points, secondsFor(chain.size()));
    co_await seconds(0.1);
  }
}

void BubbleManager::RecycleBubble(BubbleUnit& bubble, int& scoreTemp) {
  // Only bubbles in the list count, so removing one twice gives neither points nor a refill.
  if (std::erase(bubbleList, Ref<BubbleUnit>(bubble)) == 0) return;
  // Fractions are cut: 1.5 times 5 adds 7.
  scoreTemp += int(scoreMulti * float(bubble.SingleScore));
  EffectPool::Instance->PlayBubbleExplode(IDTool::GetTypeID(bubble.ID), bubble.node().worldPosition());
  pool->Recycle(bubble.node());
  ++createCount;
  // Bursts that follow within 0.1 seconds of the last sound stay silent.
  if (soundIntervalTime <= 0.1) return;
  soundIntervalTime = 0;
  SoundMgr::Instance()->PlayClipOnShot("T605L1Boom" + std::to_string(Random::between(1, 3)), 0.5f);
}

// The list comes by value: CleanAllBubble hands over bubbleList itself, from which RecycleBubble
// erases during the loop.
void BubbleManager::RecycleBubbles(Bubbles colorBubList, bool isAddTime) {
  if (colorBubList.empty()) return;
  const Vec first = colorBubList[0]->node().worldPosition();
  int points = 0;
  for (const Ref<BubbleUnit>& bubble : colorBubList) RecycleBubble(*bubble, points);
  RecycleBubblesEnd(first, points, isAddTime ? secondsFor(colorBubList.size()) : 0);
}

void BubbleManager::ClearSameColorBubble(BubbleUnit& bubble) {
  const int colour = Random::between(1, colours);
  // The special bubble goes first, so the points start from its place, and it goes even if no
  // bubble has the drawn colour.
  Bubbles same{bubble};
  // A special bubble's second digit is an effect, not a colour, hence the check of the kind.
  for (const Ref<BubbleUnit>& other : bubbleList)
    if (IDTool::GetTypeID(other->ID) == colour && IDTool::GetType(other->ID) != Special) same.push_back(other);
  RecycleBubbles(same, false);
}

COMPONENT(BubbleUnit)
COMPONENT(SpecialBubbleUnit)
COMPONENT(FreezeBubbleUnit)
COMPONENT(StoneBubbleUnit)
COMPONENT(SpecialCheckCollider)
COMPONENT(EffectPool)
COMPONENT(BubbleManager)

}  // namespace app
