// The ground of the jumper: floors, their steps, and the items on those.
#pragma once
#include "app/core/NamedEnum.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/physics.h"
#include "engine/routine.h"

namespace app {

NAMED_ENUM(FloorStepType, NormalStep, ConveyerStep, DisappearStep, SpringStep, AttackStep, MoveStep)

class MapStepT604L4 : public RecycleGo {
 public:
  FloorStepType type = FloorStepType::NormalStep;
  Ref<Collider> centerCollider, leftCollider, rightCollider;
  FIELDS(RecycleGo, type, centerCollider, leftCollider, rightCollider)
  Ref<Node> enemyOrPropGo;

  void OnStart();
  float GetMoveSpeedOffset() const;  // at which it carries whoever stands on it
  float GetJumpSpeed() const;
  void HideColliders() { SetColliders(false); }
  int length() const { return parts; }

  void OnCreate() override;
  void update() override;

 private:
  void DrawLength();
  void SetColliders(bool on);
  void Touched(Collider& other);
  Routine Disappear();

  static constexpr float selfMoveSpeed = 2.5f;
  int parts = 3, moveDirect = 1;  // 1 is to the left
  bool isStart = false, conveyerLeft = false;
};

// When one kind of item is due: once in each block of so many floors, from a drawn floor of the block on.
struct PropSpawn {
  const char* name;
  int intervalFloor = 5, lowestFloor = 1;
  int createFloor = -1, createTimes = 0;
  bool JudgeCreate(int floorIndex);
  void Created();
};

class PropBaseT604L4 : public RecycleGo {
 public:
  Ref<MapStepT604L4> step;
  virtual void Init(MapStepT604L4& onStep);
};
struct PropHpT604L4 : PropBaseT604L4 {
  static inline PropSpawn spawn{"PropHpT604L4"};
};
struct PropJiFenT604L4 : PropBaseT604L4 {  // points
  static inline PropSpawn spawn{"PropJiFenT604L4", 2, 2};
  std::vector<std::string> sprites;
  FIELDS(PropBaseT604L4, sprites)
  int spriteIndex = 0;
  void Init(MapStepT604L4& onStep) override;
  int GetScore() const;
};
struct PropJianSuT604L4 : PropBaseT604L4 {  // slow shoes
  static inline PropSpawn spawn{"PropJianSuT604L4"};
};
struct PropHunLuanT604L4 : PropBaseT604L4 {  // confusion
  static inline PropSpawn spawn{"PropHunLuanT604L4"};
};
struct PropShiZhongT604L4 : PropBaseT604L4 {  // the clock
  static inline PropSpawn spawn{"PropShiZhongT604L4"};
};
struct PropEnemyT604L4 : PropBaseT604L4 {
  static inline PropSpawn spawn{"PropEnemyT604L4"};
  void Init(MapStepT604L4& onStep) override;
  void hidden() override;
  Routine Patrol();
};
const std::vector<PropSpawn*>& propSpawns();  // in the order in which a step is offered to them

class MapFloorT604L4 : public Component {
 public:
  static constexpr float height = 720;

  void Init(Ref<RecycleGoPool> pool);
  Routine Generate(int index, float startX, Handler<float> complete);  // hears the x of the last step
  Ref<MapStepT604L4> GetCenterStep(const Node& map) const;
  Ref<MapStepT604L4> ChangeStep(MapStepT604L4& oriStep, FloorStepType type);
  void Reset();
  void RecycleProp();

 private:
  float CreateStep(float x);
  FloorStepType GetRandomStepGo() const;
  void JudgeCreateStep2(const MapStepT604L4& step);
  MapStepT604L4& Put(FloorStepType type, Vec place);
  void CreatePropAndEnemy(MapStepT604L4& step);
  void RecyclePropOf(MapStepT604L4& step);

  Ref<RecycleGoPool> goPool;
  Ref<Node> createParent;
  int floorIndex = 0;
  std::vector<Ref<MapStepT604L4>> extraStepList;
};

}  // namespace app
