/*
 * Drives one run of the jumper: the steered figure, the column of floors rising past it, and the
 * lives, floor and points shown. GameViewT604L4 sets up the map, which sets up the figure; the
 * figure's contacts go back up to the view, which takes lives or adds points and may have the
 * figure placed anew. The shared gate, to which all three add their flags, decides what may move.
 * Floors are generated before the figure is placed, since it needs one of their steps to stand on.
 */
#include "app/games/units604-605/JumperView.h"

#include <cmath>
#include <functional>
#include <utility>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units604-605/Beat.h"
#include "engine/anim.h"
#include "engine/world.h"

namespace app {

static StateLayerMgrT604L4& gate() { return *StateLayerMgrT604L4::instance; }

// ---- the figure ----

static constexpr float figureScale = 0.7f, fallGravityScale = 3;

void PlayerT604L4::Init(GameViewT604L4& view, Ref<RecycleGoPool> pool) {
  gameView = view;
  goPool = pool;
  effects = addEffects(view.node(), pool);
  body = node().get<RigidBody>();
  body->gravityScale = 0;
  node("Trigger").get<Collider>().begin.add({this, &PlayerT604L4::Met});
  for (const char* marker : {"State/JianSu", "State/HunLuan"}) ShowMarker(node(marker), false);
  gate().AddState([this] { return isControl; }, StateLayerT604L4::Player);
}

void PlayerT604L4::Revive() {
  isControl = true;
  node().setActive(true);
  keyTime = skyTime = 0;
  body->gravityScale = fallGravityScale;
  body->velocity = {};
  body->kinematic = false;
  SetSpineAnimation("idle");
  if (!std::exchange(isFirst, false)) Blink();
  isDead = false;
}

bool PlayerT604L4::BeHit() {
  if (isBeHit) return false;
  SoundMgr::Instance()->PlayClip("T604L4Hurt");
  Blink();
  return true;
}
void PlayerT604L4::Blink() {
  // An older blink has to stop first, or its end would clear isBeHit while the new one still runs.
  colorTw.stop();
  isBeHit = true;
  node("Figure").get<Picture>().tint = {};
  colorTw = tween(node("Figure"), 0.2).colorTo("#FF3040").yoyo(14).then([this] { isBeHit = false; });
}

// Asking again for the running clip changes nothing, so each step may call this. jump_end plays
// once but is noted as idle from the start: a standing figure lets it finish, while move cuts in
// at once.
void PlayerT604L4::SetSpineAnimation(const std::string& aniName) {
  if (aniName == curAniName) return;
  Anim& anim = node("Figure").anim();
  if (aniName == "jump_end") {
    curAniName = "idle";
    anim.play(aniName).then([this] { node("Figure").anim().play(curAniName, Loop); });
  } else {
    curAniName = aniName;
    anim.play(aniName, Loop);
  }
}

void PlayerT604L4::step() {
  if (!gate().GetLayerReady(StateLayerT604L4::Player)) return;
  const int way = inputView->GetKey(InputKeyCode::Left) ? -1 : inputView->GetKey(InputKeyCode::Right) ? 1 : 0;
  keyTime = way == 0 ? 0 : std::min(1.f, keyTime + 2 * float(Time::delta));
  if (way != 0) node().scale = {figureScale * float(way), figureScale, figureScale};
  // attachStep stays set after the figure has left a step, so contact with the ground is tested as
  // well.
  if (attachStep && node().get<Collider>().touchesLayers(groundLayer)) Run(way);
  else Fall(way);
}
void PlayerT604L4::Run(int way) {
  skyTime = 0;
  body->velocity.x = (attachStep->GetMoveSpeedOffset() + moveSpeed * float(way)) * float(moveDirect);
  SetSpineAnimation(way == 0 ? "idle" : "move");
}
// A steered figure gets its own sinking speed, which grows by 29.4 a second up to moveSpeed: at
// speed 5 the cap is met after about 0.17 s. Without a key the velocity is left to the physics, so
// a bounce runs its course.
void PlayerT604L4::Fall(int way) {  // while it is steered it glides
  constexpr float gravity = 9.8f * fallGravityScale;
  skyTime += float(Time::delta);
  const float sinking = std::min(skyTime * gravity, moveSpeed);
  if (way != 0) body->velocity = {moveSpeed * float(way * moveDirect) * keyTime, -sinking - groundRise};
  SetSpineAnimation("jump_loop");
}

// Sorts a contact by what was met. On a step only the center collider counts as a landing. Nothing
// counts before the first Revive.
void PlayerT604L4::Met(Collider& other) {
  if (!isControl) return;
  Node& thing = other.node();
  if (const Ref<MapStepT604L4> onStep = thing.parent()->has<MapStepT604L4>();
      onStep && onStep->centerCollider == other) {
    Land(*onStep);
  } else if (thing.name() == "Flame") {
    if (attachStep) attachStep->HideColliders();
    if (BeHit()) gameView->PlayerBeHit(false);
  } else if (thing.name() == "Dead") {
    Die();
  } else if (const Ref<PropBaseT604L4> prop = thing.has<PropBaseT604L4>()) {
    Touch(*prop);
  }
}

void PlayerT604L4::Land(MapStepT604L4& onStep) {
  isTriggerDead = false;
  attachStep = onStep;
  const float bounce = onStep.GetJumpSpeed() - groundRise;
  if (onStep.type == FloorStepType::SpringStep) {
    SoundMgr::Instance()->PlayClipOnShot("T604L4Spring");
    body->velocity.y = bounce;
    return;
  }
  SoundMgr::Instance()->PlayClipOnShot("T604L4Landing");
  SetSpineAnimation("jump_end");
  // A blinking figure is neither hurt nor thrown up by an attack step.
  if (onStep.type != FloorStepType::AttackStep || !BeHit()) return;
  body->velocity.y = bounce;
  gameView->PlayerBeHit(false);
}

// Costs a life even during a blink, since the result of BeHit is ignored. isTriggerDead is cleared
// only by a landing or by touching an item or enemy, so a second contact before that does nothing.
void PlayerT604L4::Die() {
  if (std::exchange(isTriggerDead, true) || std::exchange(isDead, true)) return;
  BeHit();
  gameView->PlayerBeHit(true);
}

void PlayerT604L4::Touch(PropBaseT604L4& prop) {
  isTriggerDead = false;
  const bool isEnemy = bool(prop.node().has<PropEnemyT604L4>());
  // The same item is passed over for 0.3 s, so several contacts with it count once. Enemies skip
  // this test, as BeHit already refuses repeats during a blink.
  if (!isEnemy && colliderProp == prop.node()) return;
  colliderProp = prop.node();
  forgetProp.stop();
  forgetProp = after(0.3, [this] { colliderProp = {}; });
  if (!isEnemy) Take(prop);
  else if (BeHit()) gameView->PlayerBeHit(false);
}

void PlayerT604L4::Take(PropBaseT604L4& prop) {
  Node& item = prop.node();
  SoundMgr::Instance()->PlayClipOnShot("T604L4Pick");
  effects->Play("TX_shiqu", node().parent(), item.worldPosition(), 1);
  if (item.has<PropHpT604L4>()) {
    gameView->AddHp(1);
  } else if (item.has<PropHunLuanT604L4>()) {
    // A second item restarts the 15 s. The old routine, left running, would set the directions
    // right in the middle of the new spell.
    chaosCor.stop();
    chaosCor = Chaos();
  } else if (item.has<PropJianSuT604L4>()) {
    speedCutCor.stop();
    speedCutCor = SpeedCut();
  } else if (const Ref<PropJiFenT604L4> points = item.has<PropJiFenT604L4>()) {
    gameView->OnAddScore(*points);
  } else if (item.has<PropShiZhongT604L4>()) {
    gameView->OnMapSlowDown(true);
  } else {
    Log::Error("其他  " + std::string(prop.type().name));
  }
  // The step's reference is emptied before the pool gets the item, so the step cannot hand it back
  // a second time.
  goPool->Recycle(std::exchange(prop.step->enemyOrPropGo, {}));
}

Routine PlayerT604L4::Chaos() {
  moveDirect = -1;
  gameView->OnPlayerChaos(true);
  ShowMarker(node("State/HunLuan"), true);
  co_await seconds(chaosTime);
  moveDirect = 1;
  gameView->OnPlayerChaos(false);
  ShowMarker(node("State/HunLuan"), false);
}
Routine PlayerT604L4::SpeedCut() {
  // Reckoned from oriSpeed, so a second pair slows no further: 5 * 0.7 = 3.5 each time. This also
  // lowers the cap on sinking in Fall.
  moveSpeed = oriSpeed * speedCutRate;
  gameView->OnPlayerSpeedCut(true);
  ShowMarker(node("State/JianSu"), true);
  co_await seconds(speedCutTime);
  moveSpeed = oriSpeed;
  gameView->OnPlayerSpeedCut(false);
  ShowMarker(node("State/JianSu"), false);
}
void PlayerT604L4::ShowMarker(Node& marker, bool shows) {
  Tween::stopAll(marker);
  marker.setActive(shows);
  if (shows) tween(marker, 0.2).scaleTo(1).ease(Ease::OutBack);
  else marker.scale = {};
}

// ---- the map ----

void MapT604L4::Init(GameViewT604L4& view, Ref<RecycleGoPool> pool) {
  gameView = view;
  goPool = pool;
  node().get<Physics>().restFrame = moveGos;
  player->Init(view, pool);
  flame->setActive(false);
  tips->setActive(false);
  // Two flags share this layer: the floors are made, and the player has steered since the last
  // placement. The figure's step waits for both.
  gate().AddState([this] { return isMapReady; }, StateLayerT604L4::Map);
  gate().AddState([this] { return isMapMove; }, StateLayerT604L4::Map);
}

Routine MapT604L4::PlayEnterSpine() {
  co_await enterSpine->anim().play("1");
  co_await seconds(1);
  enterSpine->setActive(false);
  Generate();
  StartMove();
  co_await seconds(0.3);
  PlayerRevive();
}

void MapT604L4::Generate() {
  for (size_t i = 0; i < floorList.size(); ++i) {
    floorList[i]->Init(goPool);
    GenerateFloor(*floorList[i], int(i));
  }
}
void MapT604L4::GenerateFloor(MapFloorT604L4& floor, int index) {
  floor.node().position = {0, float(index) * -MapFloorT604L4::height};
  floor.Generate(index, startX, [this](float lastX) { startX = lastX; });
}
void MapT604L4::StartMove() {
  slowDownCor.stop();
  maxTargetMoveSpeed = oriMoveSpeed;
  isMapReady = true;
  flame->setActive(true);
}

void MapT604L4::update() {
  if (!gameView || Time::delta == 0) return;
  player->groundRise = 0;
  if (gate().GetLayerReady(StateLayerT604L4::Map)) {
    Scroll();
  } else if (tips->active() && gate().GetReadLayer() == int(StateLayerT604L4::Map) && IsSteeredAnew()) {
    isMapMove = true;
    tips->setActive(false);
  }
  if (isMapMove) EaseSpeed();
}

// Who steers on as the figure falls has not yet seen where it stands now. A key that is pressed too early counts if it
// is held until then.
bool MapT604L4::IsSteeredAnew() {
  const auto anyKey = [this](auto isDown) {
    return std::invoke(isDown, *inputView, InputKeyCode::Left) || std::invoke(isDown, *inputView, InputKeyCode::Right);
  };
  // PlayerRevive clears isPressed, so a fresh press is needed after each placement. Letting go
  // before the wait is over forgets it.
  isPressed = anyKey(&MobileInputView::GetKeyDown) || (isPressed && anyKey(&MobileInputView::GetKey));
  return isPressed && Time::now >= fellAt + PressTime::fallSeen;
}

void MapT604L4::Scroll() {
  player->groundRise = moveSpeed;
  moveGos->position.y += moveSpeed * World::unit * float(Time::delta);
  floorIndex = int(std::floor(moveGos->position.y / MapFloorT604L4::height));
  if (floorIndex > curShowFloorIndex) ReachFloor();
}
// Reuses the topmost floor at the bottom. With three floors in the list, passing floor 0 moves it
// to index 3, right below index 2, and upIndex then names floor 1. During a slowdown only the
// limit changes; EndSlowDown takes it up later.
void MapT604L4::ReachFloor() {
  gameView->LevelEnd(true);
  GenerateFloor(*floorList[upIndex], floorIndex + 2);
  upIndex = (upIndex + 1) % floorList.size();
  curShowFloorIndex = floorIndex;
  gameView->OnFloorChange(floorIndex + 1);
  maxTargetMoveSpeed = MaxSpeedAt(floorIndex);
  if (!slowDownCor.running()) targetMoveSpeed = maxTargetMoveSpeed;
}
// The division is whole, so speed rises in stairs: 1.2 up to floor 19, 1.32 from 20 on, and the
// cap of 4 from 480 on, where the sum would give 4.08.
float MapT604L4::MaxSpeedAt(int floorIndex) {
  constexpr int floorsOfOneSpeed = 20;
  constexpr float fastest = 4;
  return std::min((float(floorIndex / floorsOfOneSpeed) * 0.1f + 1) * oriMoveSpeed, fastest);
}
// Closes 2% of the gap per beat whatever the frame rate: a frame of two beats leaves 0.98 * 0.98 =
// 0.9604 of it. The snap ends an approach that would otherwise drag on.
void MapT604L4::EaseSpeed() {
  constexpr double partInABeat = 0.02, nearEnough = 0.07;
  moveSpeed = std::lerp(targetMoveSpeed, moveSpeed, float(std::pow(1 - partInABeat, Time::delta / beat)));
  if (std::abs(moveSpeed - targetMoveSpeed) < nearEnough) moveSpeed = targetMoveSpeed;
}

void MapT604L4::SlowDownMove() {
  targetMoveSpeed = maxTargetMoveSpeed * SlowDownRate;
  slowDownCor.stop();
  slowDownCor = after(SlowDownTime, {this, &MapT604L4::EndSlowDown});
}
void MapT604L4::EndSlowDown() {
  targetMoveSpeed = maxTargetMoveSpeed;
  gameView->OnMapSlowDown(false);
}

void MapT604L4::PlayerRevive() {
  SoundMgr::Instance()->PlayClipOnShot("T604L4Reborn");
  const Node& onStep = GetMapCenterStep()->node();
  player->node().setWorldPosition(onStep.parent()->frame().out(onStep.position + Vec{0, 30}));
  player->Revive();
  // The floors halt until the player steers again; the wait is counted only if they were moving.
  if (std::exchange(isMapMove, false)) fellAt = Time::now;
  isPressed = false;
  // A stopped timer no longer runs its end, so EndSlowDown is called directly to restore the speed
  // and hide the icon.
  slowDownCor.stop();
  EndSlowDown();
  tips->setActive(true);
}
// Takes the floor at upIndex, or the next one once half of it has scrolled by: y 1900 is 460 into
// its floor, past 360, so the next is used. Any other type of step is swapped for a normal one,
// since Land would hurt or throw the figure on some of them.
Ref<MapStepT604L4> MapT604L4::GetMapCenterStep() {
  const bool isHalfGone = std::fmod(moveGos->position.y, MapFloorT604L4::height) >= MapFloorT604L4::height / 2;
  MapFloorT604L4& floor = *floorList[(upIndex + isHalfGone) % floorList.size()];
  const Ref<MapStepT604L4> nearest = floor.GetCenterStep(node());
  return nearest->type == FloorStepType::NormalStep ? nearest : floor.ChangeStep(*nearest, FloorStepType::NormalStep);
}

void MapT604L4::SetPause(bool isPause) { flame->setActive(!isPause && isMapReady); }

void MapT604L4::GameEnd() {
  isMapReady = false;
  player->node().setActive(false);
  flame->setActive(false);
  for (const Ref<MapFloorT604L4>& floor : floorList) floor->RecycleProp();
}

struct FrameFireT604L4 : Component {
  std::vector<std::string> spriteList;
  FIELDS(Component, spriteList)
  size_t index = 0;
  void shown() override { Flicker(); }
  Routine Flicker() {
    while (!spriteList.empty()) {
      index = (index + 1) % spriteList.size();
      imageOf(node()) = spriteList[index];
      co_await seconds(2 * beat);
    }
  }
};

// ---- lives, floor and points ----

int HPT604L4::Set(int lives) {
  hp = std::clamp(lives, 0, most);
  RefreshUI();
  return hp;
}
void HPT604L4::RefreshUI() {
  // Each heart shows its own two lives: 5 lives fill the first three by 1, 1 and 0.5, the rest by
  // 0.
  for (size_t k = 0; k < hpImgList.size(); ++k) hpImgList[k]->filled = std::clamp(float(hp) / 2 - float(k), 0.f, 1.f);
}

void GameViewT604L4::Init(GameBasePanel& panel, Ref<RecycleGoPool> goPool) {
  game = panel;
  map->Init(*this, goPool);
  gate().AddState([this] { return isGameViewReady; }, StateLayerT604L4::GameView);
}

void GameViewT604L4::ShowView() {
  hp->Reset();
  map->PlayEnterSpine();
  for (const Ref<Node>& icon : {hunLuanIcon, shiZhongIcon, jianSuIcon}) icon->setActive(false);
  // Has to be set before OnFloorChange, which does nothing while it is false.
  isGameViewReady = true;
  OnFloorChange(1);
  score = 0;
  scoreText->text = "0";
  SoundMgr::Instance()->PlayClip("T604L4NpcGuide");
}

void GameViewT604L4::OnFloorChange(int value) {
  if (!isGameViewReady) return;
  floor = value;
  floorText->text = std::to_string(floor);
}
void GameViewT604L4::OnAddScore(const PropJiFenT604L4& prop) {
  if (!isGameViewReady) return;
  score += prop.GetScore();
  scoreText->text = std::to_string(score);
}
void GameViewT604L4::OnMapSlowDown(bool active) {
  shiZhongIcon->setActive(active);
  if (active) map->SlowDownMove();
}

void GameViewT604L4::PlayerBeHit(bool isRevive) {
  if (hp->SubHP(1) > 0) {
    if (isRevive) map->PlayerRevive();
    return;
  }
  // The unfinished floor counts too: after 4 passed floors GetLevel gives 5. Clearing
  // isGameViewReady below shuts the gate, so Scroll does not work the index out afresh.
  ++map->floorIndex;
  LevelEnd(false);
  isGameViewReady = false;
  map->GameEnd();
  SendScore(true);
}

COMPONENT(StateLayerMgrT604L4)
COMPONENT(PlayerT604L4)
COMPONENT(MapT604L4)
COMPONENT(FrameFireT604L4)
COMPONENT(HPT604L4)
COMPONENT(GameViewT604L4)

}  // namespace app
