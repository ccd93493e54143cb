/*
 * Runs a flock of birds that flies, catches others, merges them and loses them. GroupFly lifts
 * only the leader; Move applies gravity to it, update records its heights, and the followers take
 * theirs from that record. Contacts enter through the Trigger methods, which keep birds, rows and
 * mainBird in step: birds holds the whole flock, rows the followers alone. Birds and effects come
 * from a shared pool, so OnRecycle has to undo what flight left on a bird. SetStartBird must come
 * first, since flying and catching use mainBird unchecked.
 */
#include "app/games/units601-603/BirdFlock.h"

#include <cmath>
#include <utility>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "engine/anim.h"
#include "engine/particles.h"
#include "engine/ui.h"

namespace app {
using namespace flight;
using enum BirdStateT603L3;

static void play(const char* clip) { SoundMgr::Instance()->PlayClip(clip); }

// ---- a bird ----

BirdT603L3& BirdT603L3::GetBirds(RecycleGoPool& pool, int level, Ref<Node> parent) {
  Node& bird = *pool.GetGo("Bird" + std::to_string(std::clamp(level, 1, highestLevel)), parent);
  bird.position = {};
  bird.anim().play("fly", Loop);
  return bird.get<BirdT603L3>();
}

void BirdT603L3::InitFromEnemy() {
  state = EnemyMove;
  age = 0;
}

void BirdT603L3::InitFromGroup(bool isMain, float offset) {
  state = isMain ? MainMove : FollowMove;
  offsetY = offset;
  node("body").scale.x = -1;  // it turns round to fly with the flock
  node("Crown").setActive(isMain);
  ShowDanger(false);
  SetPauseState(false);
}

void BirdT603L3::Fly() {
  constexpr float flap = 3.25f * Speed * sceneUnit;
  if (state != MainMove && state != FollowMove) return Log::Error("已经是敌人 还在组内 " + node().name());
  cor.stop();
  Tween::stopAll(node("body"));
  cor = Wobble();
  // Set, not added, so quick flaps don't pile up. Followers get no velocity, as Follow places
  // them.
  if (state == MainMove) velocity = flap;
  node("Trail").get<Particles>().burst();
}

Routine BirdT603L3::Wobble() {
  constexpr double rotateTime = 0.5;
  for (int side = 1; side >= -1; side -= 2) co_await tween(node("body"), rotateTime).turnTo({0, 0, 10.f * float(side)});
}

// x closes in on its slot by at most Speed * 80 a second, while y jumps straight to the delayed
// height plus the row's offset.
void BirdT603L3::Follow() {
  const float most = Speed * 80 * float(Time::step);
  node().position = {node().position.x + std::clamp(targetX - node().position.x, -most, most), targetY + offsetY};
}

void BirdT603L3::SetShieldState(bool isActive) {
  const Ref<Picture> shield = node("Dun").get<Picture>();
  Tween::stopAll(shield->node());
  shield->node().setActive(isActive);
  if (isActive) tween(shield->node(), 0.2).vary(shield->filled, 1, [shield](float part) { shield->filled = part; });
  else shield->filled = 0;
}

void BirdT603L3::ShowCombinePs() {
  node("CombinePs").setActive(true);
  node("CombinePs").get<Particles>().burst();
}

// The next user of the pooled bird finds it as left here. RecycleBirds also reads Inactive to see
// that the leader has gone.
void BirdT603L3::OnRecycle() {
  Tween::stopAll(node());
  state = Inactive;
  velocity = 0;
  node("body").rotation = {};
  node("body").scale.x = 1;
  for (const char* part : {"Trail", "CombinePs", "Crown", "Danger"}) node(part).setActive(false);
  SetShieldState(false);
}

// ---- flying ----

void BirdGroupT603L3::SetStartBird(int level) {
  BirdT603L3& bird = BirdT603L3::GetBirds(*pool, level, node());
  bird.node().position = Center->position;
  birds.push_back(bird);
  Lead(bird);
  maxBirdType = level;
}

void BirdGroupT603L3::Lead(BirdT603L3& bird) {
  mainBird = bird;
  // A promoted follower would otherwise keep a slot in its row and be counted there.
  for (Birds& row : rows) std::erase(row, mainBird);
  bird.InitFromGroup(true, 0);
  bird.node().toFront();
}

void BirdGroupT603L3::ClearBird() {
  if (speedUpGo) pool->Recycle(std::exchange(speedUpGo, {}));
  for (const Ref<BirdT603L3>& bird : std::exchange(birds, {})) pool->Recycle(bird->node());
  rows = {};
  mainBird = {};
}

void BirdGroupT603L3::GroupFly() {
  if (isControl) DelayFly();
}
Routine BirdGroupT603L3::DelayFly() {
  mainBird->Fly();
  co_await nextFrame();
  co_await seconds(0.06);
  for (const Ref<BirdT603L3>& bird : birds)
    if (bird != mainBird) bird->Fly();
}

void BirdGroupT603L3::GroupPause() {
  isPaused = true;
  if (mainBird) mainBird->velocity = 0;
  for (const Ref<BirdT603L3>& bird : birds) bird->SetPauseState(true);
}
void BirdGroupT603L3::GroupResume() {
  isPaused = false;
  for (const Ref<BirdT603L3>& bird : birds) bird->SetPauseState(false);
}

void BirdGroupT603L3::Move() {
  constexpr float gravity = 2 * 9.81f * sceneUnit;
  if (!isControl || isPaused) return;
  float& height = mainBird->node().position.y;
  mainBird->velocity -= gravity * float(Time::step);
  height += mainBird->velocity * float(Time::step);
  // Without the zero the leader would stick to the ceiling until gravity had used up its climb.
  if (height > ceiling) {
    height = ceiling;
    mainBird->velocity = 0;
  }
  for (const Ref<BirdT603L3>& bird : birds)
    if (bird != mainBird) bird->Follow();
}

// The rows repeat the leader's height a fifteenth of a second later.
void BirdGroupT603L3::update() {
  constexpr double lag = 2. / 30;
  // With no time passing the queue would never be trimmed and would grow each frame.
  if (!mainBird || Time::delta <= 0) return;
  // At 60 frames a second five heights stay, and the front one is four frames old.
  targetYQueue.push_back(mainBird->node().position.y);
  while (double(targetYQueue.size() - 1) * Time::delta > lag + 1e-6) targetYQueue.pop_front();
  for (const Ref<BirdT603L3>& bird : birds) bird->targetY = targetYQueue.front();
}

// ---- catching and merging ----

void BirdGroupT603L3::TriggerBird(BirdT603L3& incoming, BirdT603L3& groupBird, bool isCombine) {
  constexpr int lastThatMerges = 13;
  constexpr size_t triple = 3;
  if (incoming.level > mainBird->level) return Clash(incoming, groupBird);
  // A merged bird comes back through here with isCombine set, and isn't reported as caught again.
  if (!isCombine) caught();
  birds.push_back(incoming);
  Birds alike = birds;
  std::erase_if(alike, [&](const Ref<BirdT603L3>& bird) { return bird->level != incoming.level; });
  if (incoming.level <= lastThatMerges && alike.size() >= triple) return Merge(alike, groupBird);
  AddBird(incoming);
  incoming.ShowCombinePs();
}

void BirdGroupT603L3::Merge(Birds triple, BirdT603L3& groupBird) {
  BirdT603L3& merged = BirdT603L3::GetBirds(*pool, triple.front()->level + 1, node());
  // With a leader of level 5, three of level 2 make a 3, which enters TriggerBird and may complete
  // another triple. Three of level 5 make a 6, which leads.
  if (merged.level <= mainBird->level) {
    merged.node().position = triple.front()->node().position;
    RecycleBirds(triple, false);
    return TriggerBird(merged, groupBird, true);
  }
  // Added and made leader before the triple goes: the old leader is one of the three, and
  // RecycleBirds would otherwise lose the game over an empty flock or promote another bird.
  birds.push_back(merged);
  merged.node().position = mainBird->node().position;
  Lead(merged);
  merged.SetShieldState(isShield);
  if (speedUpGo) speedUpGo->moveTo(merged.node("Carried"), false);
  maxBirdType = std::max(maxBirdType, merged.level);
  play("T603L3Levelup");
  RecycleBirds(triple, false);
  merged.ShowCombinePs();
}

void BirdGroupT603L3::AddBird(BirdT603L3& bird) {
  constexpr float offsets[] = {60, -10, -60};  // by row
  play("T603L3Pickup");
  bird.SetShieldState(isShield);
  bird.node().moveTo(node());
  const Row row = GetNeedAddBirdList(bird.node().position.y - mainBird->node().position.y,
                                     {rows[Upper].size(), rows[Middle].size(), rows[Lower].size()});
  bird.InitFromGroup(false, offsets[row]);
  // update sets this only on its next run, and Follow may come sooner.
  bird.targetY = mainBird->node().position.y;
  rows[row].push_back(bird);
  RefreshBridGroupPos();
  mainBird->node().toFront();
}

void BirdGroupT603L3::RefreshBridGroupPos() {
  constexpr float apart = 75, middleAhead = 30;
  for (const Row row : {Upper, Middle, Lower}) {
    // Three birds take places -1, 0 and 1, so -75, 0 and 75 from the leader; two take -1 and 0.
    int place = -int(rows[row].size() / 2);
    for (const Ref<BirdT603L3>& bird : rows[row])
      bird->targetX = mainBird->node().position.x + (row == Middle ? middleAhead : 0) + apart * float(place++);
  }
}

// ---- losses ----

void BirdGroupT603L3::Clash(BirdT603L3& incoming, BirdT603L3& groupBird) {
  // Read before SetShield clears isShield, as it decides whether the incoming bird or the struck
  // one goes.
  const bool isProtected = isSpeedUp || isShield;
  play("T603L3Rocketboom");
  shaken();
  SetShield(false);
  RecycleBirds({isProtected ? incoming : groupBird}, true);
}

// Shield or speed-up swallows the rocket, and the shield is spent; otherwise it hits like the
// ground.
void BirdGroupT603L3::TriggerRocket(Node& rocket, BirdT603L3& groupBird) {
  if (!isSpeedUp && !isShield) return TriggerGroud(groupBird);
  pool->Recycle(rocket);
  SetShield(false);
}

void BirdGroupT603L3::TriggerGroud(BirdT603L3& groupBird) {
  shaken();
  play("T603L3Rocketboom");
  // Here the leader's fall ends the game even with followers left, whereas after a Clash another
  // bird takes over.
  if (mainBird != groupBird) return RecycleBirds({groupBird}, true);
  ShowDiePs(groupBird.node());
  Lose();
}

void BirdGroupT603L3::RecycleBirds(Birds gone, bool showPs) {
  for (const Ref<BirdT603L3>& bird : gone) {
    if (showPs) ShowDiePs(bird->node());
    pool->Recycle(bird->node());
    std::erase(birds, bird);
    for (Birds& row : rows) std::erase(row, bird);
  }
  if (birds.empty()) return Lose();
  // The highest level leads; among equals, the one longest in birds.
  if (mainBird->state == Inactive)
    Lead(**std::ranges::max_element(birds, {}, [](const auto& bird) { return bird->level; }));
  RefreshBridGroupPos();
}

void BirdGroupT603L3::ShowDiePs(const Node& bird) {
  const Ref<Node> burst = pool->GetGo("DiePs", effects);
  burst->setWorldPosition(bird.worldPosition());
  burst->anim().play("animation");
  pool->after(1, [pool = pool, burst] {
    if (burst->active()) pool->Recycle(burst);
  });
}

void BirdGroupT603L3::Lose() {
  isControl = false;
  ClearBird();
  stopAll();
  lost();
}

// ---- props ----

void BirdGroupT603L3::TriggerProp(Node& prop, bool isShieldProp) {
  constexpr double shieldLasts = 3;  // seconds
  pool->Recycle(prop);
  // A prop taken during a speed-up is used up without effect.
  if (isSpeedUp) return;
  if (!isShieldProp) {
    SpeedUp();
    return;
  }
  SetShield(true);
  // SetShield has just stopped any earlier timer, so a second shield lasts its full 3 seconds.
  hideShieldCor = after(shieldLasts, [this] { SetShield(false); });
}

void BirdGroupT603L3::SetShield(bool isOn) {
  hideShieldCor.stop();
  isShield = isOn;
  for (const Ref<BirdT603L3>& bird : birds) bird->SetShieldState(isOn);
}

Routine BirdGroupT603L3::SpeedUp() {
  constexpr float fast = 5;
  constexpr double lasts = 5;  // seconds
  isSpeedUp = true;
  // Kept in a field because Merge hands it to a new leader and ClearBird may recycle it early.
  speedUpGo = pool->GetGo("SpeedUpEffect", mainBird->node("Carried"));
  tween(mainBird->node(), 0.5).yTo(0);
  setGameSpeed(fast);
  co_await seconds(lasts);
  isSpeedUp = false;
  pool->Recycle(std::exchange(speedUpGo, {}));
  setGameSpeed(1);
}

COMPONENT(BirdT603L3)
COMPONENT(BirdGroupT603L3)

}  // namespace app
