// The child's flock: a leader that flaps, and three rows that follow it. It catches birds that are not above the
// leader's level, and three of one level merge into one of the next.
#pragma once
#include <deque>

#include "app/games/units601-603/FlightRules.h"
#include "app/gameshell/RecycleGoPool.h"
#include "engine/tween.h"

namespace app {

enum class BirdStateT603L3 { Inactive, EnemyMove, MainMove, FollowMove };

class BirdT603L3 : public RecycleGo {
 public:
  static constexpr float Speed = 5;
  int level = 1;
  FIELDS(RecycleGo, level)

  BirdStateT603L3 state = BirdStateT603L3::Inactive;
  float velocity = 0;  // upwards
  float offsetY = 0, targetX = 0, targetY = 0;
  float age = 0;  // seconds since it came flying in

  static BirdT603L3& GetBirds(RecycleGoPool& pool, int level, Ref<Node> parent);
  void InitFromEnemy();
  void InitFromGroup(bool isMain, float offsetY);
  void Fly();
  void Follow();  // one step
  void SetPauseState(bool isPause) { node("Trail").setActive(!isPause); }
  void SetShieldState(bool isActive);
  void ShowDanger(bool isDangerous) { node("Danger").setActive(isDangerous); }
  void ShowCombinePs();
  void OnRecycle() override;

 private:
  Routine Wobble();
  Routine cor;
};

class BirdGroupT603L3 : public Component {
 public:
  using Birds = std::vector<Ref<BirdT603L3>>;
  Ref<RecycleGoPool> pool;
  Ref<Node> Center, effects;
  FIELDS(Component, pool, Center, effects)

  Handler<> caught, shaken, lost;
  Handler<float> setGameSpeed;

  Birds birds;  // in the order in which they joined, the leader among them
  Ref<BirdT603L3> mainBird;
  int maxBirdType = 1;  // the highest level that a leader has had
  bool isControl = false, isSpeedUp = false, isShield = false;

  void SetStartBird(int level);
  void ClearBird();
  int GetMainBirdLevel() const { return mainBird ? mainBird->level : 1; }
  void GroupFly();
  void GroupPause();
  void GroupResume();
  void Move();  // one step
  void update() override;

  void TriggerBird(BirdT603L3& incoming, BirdT603L3& groupBird, bool isCombine = false);
  void TriggerRocket(Node& rocket, BirdT603L3& groupBird);
  void TriggerGroud(BirdT603L3& groupBird);
  void TriggerProp(Node& prop, bool isShieldProp);

 private:
  Routine DelayFly();
  void Clash(BirdT603L3& incoming, BirdT603L3& groupBird);
  void Merge(Birds triple, BirdT603L3& groupBird);
  void AddBird(BirdT603L3& bird);
  void Lead(BirdT603L3& bird);
  void RefreshBridGroupPos();
  void RecycleBirds(Birds gone, bool showPs);
  void ShowDiePs(const Node& bird);
  void Lose();
  void SetShield(bool isOn);
  Routine SpeedUp();

  std::array<Birds, 3> rows;
  std::deque<float> targetYQueue;  // the leader's last heights
  Ref<Node> speedUpGo;
  Routine hideShieldCor;
  bool isPaused = false;
};

}  // namespace app
