// Who acts in the defence of the gate: batteries hold guns, guns fire bullets, and these meet enemies and pickups.
// All their groups have one origin, so they share their places.
#pragma once
#include "engine/contacts.h"
#include "engine/tween.h"

namespace app::ZupGame {
using namespace eng;

inline int powerOf(int level) { return 1 << level; }

struct BulletT37L5 : Component {
  float speed = 20;  // world units a second, at the scene's full size
  FIELDS(Component, speed)
  int attack = 0;  // what it still carries

  void SetAttack(int power);
  void start() override;
  void step() override;
};

struct GunT37L5 : Component {
  int level = 1;
  float moveSpeed = 20;
  FIELDS(Component, level, moveSpeed)

  void Idle();
  void Attack(Node& bulletPrefab, Node& bulletGoGroup);
  Tween SetMoveTarget(Vec place);
};

struct BatteryT37L5 : Component {
  int row = -1;  // on which it fires
  FIELDS(Component, row)
  Ref<GunT37L5> gun;

  int GetLevel() const { return gun ? gun->level : -1; }
  void ResetGunPos();
  Tween SetGunPos();                // glides there
  void OnBtnSelect(Node& preview);  // shows in place of its gun what a drop would put here
  void OnDeselect();

 private:
  Ref<Node> previewGun;
};

enum class EnemyType { Boss, NormalEnemy, EnemyBullet };

struct EnemyBase : Component {
  EnemyType type = EnemyType::NormalEnemy;
  FIELDS(Component, type)
  int hp = 0, Bulletlevel = 0;
  std::vector<int> rowList;
  Handler<Vec> struck;  // by a bullet that it outlives, at that place in the world
  Handler<> killed;

  bool IsPickup() const { return type == EnemyType::EnemyBullet; }
  virtual void Init(int hitPoints, std::vector<int> rows);
  virtual void SetBulletLevel(int /*level*/) {}
  bool HasPassedItsLine() const;
  virtual void GoAhead();

 protected:
  virtual void OnHit(BulletT37L5& /*bullet*/) {}

 private:
  bool isEnterMap = false;
};

struct EnemyT37L5 : EnemyBase {  // also a boss
  void Init(int hitPoints, std::vector<int> rows) override;
  void GoAhead() override;

 private:
  void OnHit(BulletT37L5& bullet) override;
  void PlayOnce(const char* clip, double speed);
};

struct BulletEnemy : EnemyBase {  // a pickup: the next gun, once it is shot
  void SetBulletLevel(int level) override;

 private:
  void OnHit(BulletT37L5& bullet) override;
};

}  // namespace app::ZupGame
