/*
 * Moves and resolves the fight: guns send out bullets along x, and contacts between bodies decide
 * what they do to enemies and pickups. A gun's level sets the power of its bullet, and the bullet
 * carries what is left of it from one enemy to the next. EnemyBase filters the contacts and leaves
 * the outcome to OnHit of the derived type, which reports through the handlers killed and struck.
 * Init has to run before an enemy can be hit.
 */
#include "app/games/units37-42/DefenceActors.h"

#include <cmath>

#include "app/core/SoundMgr.h"
#include "engine/anim.h"
#include "engine/ui.h"
#include "engine/world.h"

namespace app::ZupGame {

// ---- bullets and guns ----

void BulletT37L5::SetAttack(int power) {
  attack = power;
  setText(node("Text"), power);
}
void BulletT37L5::start() {
  after(1.5, [this] { node().destroy(); });
}
void BulletT37L5::step() { node().position.x += speed * World::unit * float(Time::delta); }
COMPONENT(BulletT37L5)

void GunT37L5::Idle() { node().anim().play("idle", Loop); }
void GunT37L5::Attack(Node& bulletPrefab, Node& bulletGoGroup) {
  node().anim().playThenLoop("attack", "idle");
  Node& bullet = bulletPrefab.clone(bulletGoGroup);
  bullet.position = node().position;
  // Power doubles with each level: level 1 fires 2, level 3 fires 8. It is set before the copy
  // becomes active.
  bullet.get<BulletT37L5>().SetAttack(powerOf(level));
  bullet.setActive(true);
}
Tween GunT37L5::SetMoveTarget(Vec place) {
  // Speed is constant, so time grows with the way: 40 units at speed 20 take 2 seconds.
  const float distance = distanceBetween(place, node().position) / World::unit;
  return tween(node(), distance / moveSpeed).moveTo(place);
}
COMPONENT(GunT37L5)

// ---- batteries ----

void BatteryT37L5::ResetGunPos() {
  if (gun) gun->node().position = node().position;
}
Tween BatteryT37L5::SetGunPos() { return gun ? gun->SetMoveTarget(node().position) : Tween(); }

// The battery takes over the preview and destroys it in OnDeselect, which must come before another
// selection because only one is remembered.
void BatteryT37L5::OnBtnSelect(Node& preview) {
  if (gun) gun->node().setActive(false);
  previewGun = preview;
  preview.position = node().position;
  preview.alpha = 0.5f;
  preview.setIndex(0);
}
void BatteryT37L5::OnDeselect() {
  if (!previewGun) return;
  if (gun) gun->node().setActive(true);
  previewGun->destroy();
  previewGun = {};
}
COMPONENT(BatteryT37L5)

// ---- enemies and pickups ----

void EnemyBase::Init(int hitPoints, std::vector<int> rows) {
  hp = hitPoints;
  rowList = std::move(rows);
  // Each call adds a handler, so Init belongs once to each enemy.
  node().get<Body>().begin.add([this](Body& other) {
    const Ref<BulletT37L5> bullet = other.node().has<BulletT37L5>();
    // An ended bullet or an enemy at 0 takes no further part, so killed is not raised twice.
    if (!bullet || bullet->ended() || hp == 0) return;
    SoundMgr::Instance()->PlayClip("T37L5Hit");
    OnHit(*bullet);
  });
}

bool EnemyBase::HasPassedItsLine() const { return node().position.x < (type == EnemyType::Boss ? -250 : -300); }

void EnemyBase::GoAhead() {
  // The first step is the longer one: a normal enemy goes 129, then 97 each time.
  const float step = isEnterMap ? -97 : type == EnemyType::Boss ? -178 : -129;
  isEnterMap = true;
  tween(node(), 0.5).moveBy({step, 0});
}

void EnemyT37L5::Init(int hitPoints, std::vector<int> rows) {
  EnemyBase::Init(hitPoints, std::move(rows));
  setText(node("Hp"), hp);
}
void EnemyT37L5::PlayOnce(const char* clip, double speed) {
  node("Spine").anim().play(clip).speed(speed);
  node("Spine").anim().queue("idle", Loop);
}
void EnemyT37L5::GoAhead() {
  EnemyBase::GoAhead();
  PlayOnce("move", 2);
}

// What a bullet has beyond the enemy's strength flies on.
void EnemyT37L5::OnHit(BulletT37L5& bullet) {
  // A bullet of 8 against 3 hp kills and flies on with 5; one of 2 against 5 is used up and leaves
  // 3.
  const int damage = std::min(bullet.attack, hp);
  hp -= damage;
  setText(node("Hp"), hp);
  bullet.SetAttack(bullet.attack - damage);
  if (bullet.attack == 0) bullet.node().destroy();
  if (hp == 0) return killed();
  PlayOnce("hit", 1);
  struck(bullet.node().worldPosition());
}
COMPONENT(EnemyT37L5)

void BulletEnemy::SetBulletLevel(int level) {
  Bulletlevel = level;
  setText(node("Text"), powerOf(level));
}

// It stops only the weakest bullet, and weakens no other.
void BulletEnemy::OnHit(BulletT37L5& bullet) {
  if (bullet.attack == hp) bullet.node().destroy();
  hp = 0;
  killed();
}
COMPONENT(BulletEnemy)

}  // namespace app::ZupGame
