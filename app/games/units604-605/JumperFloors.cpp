/*
 * Builds the floors of a jumping game from pooled steps and puts items or enemies on some of them.
 * Generate clears a floor, lets CreateStep lay a zigzag of steps, offers the suitable ones to the
 * spawn rules, and hands on the last x so that another floor can continue from there. The spawn
 * counters are static and therefore shared by all floors. Each step handles its own touch, motion
 * and disappearance, and must pass through OnStart when it comes from the pool.
 */
#include "app/games/units604-605/JumperFloors.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/anim.h"
#include "engine/random.h"
#include "engine/tween.h"
#include "engine/ui.h"
#include "engine/world.h"

namespace app {
using enum FloorStepType;

static constexpr float farthestStep = 290, partWidth = 60, stepHeight = 32, propHeight = 14;

// ---- a step ----

void MapStepT604L4::OnCreate() { centerCollider->begin.add({this, &MapStepT604L4::Touched}); }

// Brings a reused step back to its starting state: colliders that Disappear switched off come on
// again, and the animation is reset.
void MapStepT604L4::OnStart() {
  isStart = true;
  SetColliders(true);
  node().anim().reset();
  if (type == ConveyerStep) {
    conveyerLeft = Random::between(0, 1) == 1;
    node("Belt").scale.x = conveyerLeft ? -1 : 1;
    node().anim().play(conveyerLeft ? "left" : "right", Loop);
  } else {
    DrawLength();
  }
}

void MapStepT604L4::DrawLength() {
  const float draw = Random::real(0, 1);
  // Three parts in 60 percent of cases, two in 30 and one in 10.
  parts = draw < 0.6f ? 3 : draw < 0.9f ? 2 : 1;
  const std::vector<Node*>& blocks = node("Step").children();
  blocks.at(1)->setActive(parts == 3);
  blocks.at(2)->setActive(parts >= 2);
  // The outer blocks sit at 60 and -60 for three parts, and at 30 and -30 for two, where the
  // middle one is hidden. A single part leaves block 0 alone at 0.
  blocks[2]->position.x = partWidth * float(parts - 1) / 2;
  blocks[0]->position.x = -blocks[2]->position.x;
  // Three parts give 3 * 60 - 4 = 176, which puts the side colliders at 89 and -89, just outside
  // the central one.
  const float width = partWidth * float(parts) - 4;
  centerCollider->extent = {width, stepHeight};
  rightCollider->middle.x = width / 2 + 1;
  leftCollider->middle.x = -rightCollider->middle.x;
}

void MapStepT604L4::SetColliders(bool on) {
  for (const Ref<Collider>& collider : {centerCollider, leftCollider, rightCollider}) collider->setEnabled(on);
}

float MapStepT604L4::GetMoveSpeedOffset() const {
  constexpr float beltSpeed = 2;
  // A moveDirect of 1 counts to the left, hence the minus sign.
  if (type == MoveStep) return selfMoveSpeed * float(-moveDirect);
  if (type == ConveyerStep) return conveyerLeft ? -beltSpeed : beltSpeed;
  return 0;
}
float MapStepT604L4::GetJumpSpeed() const { return type == SpringStep ? 5 : type == AttackStep ? 3 : 0; }

void MapStepT604L4::Touched(Collider& other) {
  if (!other.trigger) return;  // the figure's feet count, not its head or its side
  if (type == SpringStep) node().anim().play("start");
  // The exchange lets the first touch alone start the routine. It is reached for this type only,
  // so a touched MoveStep keeps isStart, which its update needs.
  if (type == DisappearStep && std::exchange(isStart, false)) Disappear();
}
Routine MapStepT604L4::Disappear() {
  node().anim().play("shake");
  // The colliders stay on during this half second, so the step still carries while it shakes.
  co_await seconds(0.5);
  node().anim().play("start");
  SetColliders(false);
}

void MapStepT604L4::update() {
  if (type != MoveStep || !isStart) return;
  float& x = node().position.x;
  x += GetMoveSpeedOffset() * World::unit * float(Time::delta);
  // The direction follows from the side and is not simply flipped; a step that is still outside in
  // the next frame would otherwise turn back outwards.
  if (std::abs(x) > farthestStep) moveDirect = x > 0 ? 1 : -1;
}

// ---- items ----

bool PropSpawn::JudgeCreate(int floorIndex) {
  if (floorIndex < lowestFloor) return false;
  // A value of -1 means that no floor has been drawn yet for this item.
  if (createFloor == -1) createFloor = Random::between(0, intervalFloor - 1);
  // Each block of intervalFloor floors allows one more item, from the drawn floor of the block on.
  // With an interval of 5, floor 12 lies in the third block: fewer than 3 may have been made so
  // far, and createFloor must be 2 or less. An item missed in one block can be made up for later.
  return createTimes < floorIndex / intervalFloor + 1 && floorIndex % intervalFloor >= createFloor;
}
void PropSpawn::Created() {
  createFloor = Random::between(0, intervalFloor - 1);
  ++createTimes;
}
const std::vector<PropSpawn*>& propSpawns() {
  // The order is a priority: CreatePropAndEnemy takes the first entry that is due.
  static const std::vector<PropSpawn*> all = {&PropHpT604L4::spawn,       &PropJiFenT604L4::spawn,
                                              &PropJianSuT604L4::spawn,   &PropHunLuanT604L4::spawn,
                                              &PropShiZhongT604L4::spawn, &PropEnemyT604L4::spawn};
  return all;
}

void PropBaseT604L4::Init(MapStepT604L4& onStep) {
  step = onStep;
  node().position = {0, propHeight};
}

void PropJiFenT604L4::Init(MapStepT604L4& onStep) {
  PropBaseT604L4::Init(onStep);
  spriteIndex = Random::between(0, int(sprites.size()) - 1);
  imageOf(node("picture")) = sprites[size_t(spriteIndex)];
}
int PropJiFenT604L4::GetScore() const {
  constexpr int worth[] = {5, 10, 20};
  // Pictures 0, 1 and 2 are worth 5, 10 and 20 points, further ones 1.
  return spriteIndex < int(std::size(worth)) ? worth[spriteIndex] : 1;
}

void PropEnemyT604L4::Init(MapStepT604L4& onStep) {
  PropBaseT604L4::Init(onStep);
  Patrol();
}
Routine PropEnemyT604L4::Patrol() {
  constexpr float reach = 56, size = 0.7f;
  node().position.x = -reach;
  for (float way = 1;; way = -way) {
    // The sign of x mirrors the figure so that it faces the way it walks.
    node().scale = {size * way, size, size};
    node().anim().play("move", Loop);
    co_await tween(node(), 2).xTo(reach * way);
    co_await node().anim().play("zhuanshen");
  }
}
// The patrol loop has no end of its own, so its tween is stopped when the enemy is hidden.
void PropEnemyT604L4::hidden() { Tween::stopAll(node()); }

// ---- a floor ----

void MapFloorT604L4::Init(Ref<RecycleGoPool> pool) {
  goPool = pool;
  createParent = node("CreateItems");
}

Routine MapFloorT604L4::Generate(int index, float startX, Handler<float> complete) {
  floorIndex = index;
  Reset();
  co_await nextFrame();
  const float lastX = CreateStep(startX);
  // Runs after the whole floor is laid, so the plain twins can receive items as well.
  for (const Ref<MapStepT604L4>& step : extraStepList)
    if (step->type == NormalStep || step->type == MoveStep) CreatePropAndEnemy(*step);
  complete(lastX);
}

float MapFloorT604L4::CreateStep(float x) {
  constexpr float top = 270, span = 700, turnsAt = 250;
  const int count = Random::between(4, 5);
  for (int i = 0; i < count; ++i) {
    const FloorStepType type = GetRandomStepGo();
    // Beyond 250 on either side the way back is forced; between them chance decides. From x = 260
    // the next step lies 150 to 200 further left.
    const bool goesRight = x < -turnsAt || (x <= turnsAt && Random::between(0, 1) == 0);
    x = std::clamp(x + Random::real(150, 200) * (goesRight ? 1 : -1), -farthestStep, farthestStep);
    // Heights divide the span evenly: five steps stand 140 apart, from 270 down to -290, and four
    // stand 175 apart.
    JudgeCreateStep2(Put(type, {x, top - span / float(count) * float(i)}));
  }
  return x;
}

FloorStepType MapFloorT604L4::GetRandomStepGo() const {
  constexpr FloorStepType tenths[] = {NormalStep,   NormalStep, NormalStep, NormalStep, DisappearStep,
                                      ConveyerStep, SpringStep, AttackStep, MoveStep,   NormalStep};
  const FloorStepType drawn = tenths[Random::between(0, 9)];
  const bool isThere = std::ranges::any_of(extraStepList, [=](const auto& step) { return step->type == drawn; });
  // A special type that is already on this floor becomes a plain step, so the draw gives each of
  // them at most once per floor.
  return isThere ? NormalStep : drawn;
}

// A step near one wall has a plain twin near the other.
void MapFloorT604L4::JudgeCreateStep2(const MapStepT604L4& step) {
  const Vec place = step.node().position;
  // A moving step sweeps across the floor and would run into a twin; one within 100 of the middle
  // gets none either. A step at -200 gets its twin between 150 and 250.
  if (step.type == MoveStep || std::abs(place.x) <= 100) return;
  Put(NormalStep, {Random::real(150, 250) * (place.x < 0 ? 1 : -1), place.y});
}

MapStepT604L4& MapFloorT604L4::Put(FloorStepType type, Vec place) {
  MapStepT604L4& step = goPool->GetGo(nameOf(type), createParent)->get<MapStepT604L4>();
  step.node().position = place;
  step.OnStart();
  // The list is what Reset recycles from, so a step that is not entered here would stay on the
  // floor.
  extraStepList.emplace_back(step);
  return step;
}

void MapFloorT604L4::CreatePropAndEnemy(MapStepT604L4& step) {
  for (PropSpawn* spawn : propSpawns()) {
    // An enemy needs room to walk and is refused on a step of length 1. As Created is not called
    // then, it remains due for a later step.
    if (!spawn->JudgeCreate(floorIndex) || (spawn == &PropEnemyT604L4::spawn && step.length() == 1)) continue;
    step.enemyOrPropGo = goPool->GetGo(spawn->name, step.node());
    step.enemyOrPropGo->get<PropBaseT604L4>().Init(step);
    // Counted only once the item is really placed; returning here keeps it to one item per step.
    return spawn->Created();
  }
}

Ref<MapStepT604L4> MapFloorT604L4::GetCenterStep(const Node& map) const {
  const auto fromMiddle = [&](const auto& step) { return std::abs(map.frame().in(step->node().worldPosition()).y); };
  // Needs at least one step in the list, since the minimum of an empty range is undefined.
  return std::ranges::min(extraStepList, {}, fromMiddle);
}

Ref<MapStepT604L4> MapFloorT604L4::ChangeStep(MapStepT604L4& oriStep, FloorStepType type) {
  // The replacement is taken while the old step is still in use, so the pool cannot hand out that
  // same object.
  MapStepT604L4& step = Put(type, oriStep.node().position);
  // The item on the old step is given back and not carried over to the new one.
  RecyclePropOf(oriStep);
  std::erase(extraStepList, Ref<MapStepT604L4>(oriStep));
  goPool->Recycle(oriStep.node());
  return step;
}

void MapFloorT604L4::Reset() {
  // Items go first, as they are found through the steps that the next line removes from the list.
  RecycleProp();
  for (; !extraStepList.empty(); extraStepList.pop_back()) goPool->Recycle(extraStepList.back()->node());
}
void MapFloorT604L4::RecycleProp() {
  for (const Ref<MapStepT604L4>& step : extraStepList) RecyclePropOf(*step);
}
// Emptying the reference keeps an item from being recycled twice, and a reused step from holding
// on to an old one.
void MapFloorT604L4::RecyclePropOf(MapStepT604L4& step) { goPool->Recycle(std::exchange(step.enemyOrPropGo, {})); }

COMPONENT(MapStepT604L4)
COMPONENT(MapFloorT604L4)
COMPONENT(PropHpT604L4)
COMPONENT(PropJiFenT604L4)
COMPONENT(PropJianSuT604L4)
COMPONENT(PropHunLuanT604L4)
COMPONENT(PropShiZhongT604L4)
COMPONENT(PropEnemyT604L4)

}  // namespace app
