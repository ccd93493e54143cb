// The jumper at play: its figure, the column of floors that rises, and what tells lives, floor and points.
#pragma once
#include "app/games/units604-605/JumperFloors.h"
#include "app/games/units604-605/JumperGate.h"
#include "app/games/units604-605/PassingEffects.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/MobileInputView.h"
#include "engine/ui.h"

namespace app {

class GameViewT604L4;

// The steered figure. It judges its own contacts and reports hits and items to the view, while the
// map places it and keeps groundRise up to date.
class PlayerT604L4 : public Component {
 public:
  Ref<MobileInputView> inputView;
  FIELDS(Component, inputView)
  float groundRise = 0;  // how fast the floors rise: the body's speeds are measured against them

  void Init(GameViewT604L4& view, Ref<RecycleGoPool> pool);
  void Revive();
  bool BeHit();  // false: it blinks, and nothing can hurt it
  void SetSpineAnimation(const std::string& aniName);
  void step() override;

 private:
  void Run(int way);
  void Fall(int way);
  void Blink();
  void Met(Collider& other);
  void Land(MapStepT604L4& onStep);
  void Die();
  void Touch(PropBaseT604L4& prop);
  void Take(PropBaseT604L4& prop);
  Routine Chaos();
  Routine SpeedCut();
  void ShowMarker(Node& marker, bool shows);

  static constexpr float oriSpeed = 5, speedCutRate = 0.7f, speedCutTime = 15, chaosTime = 15;
  static constexpr int groundLayer = 2;
  Ref<GameViewT604L4> gameView;
  Ref<RecycleGoPool> goPool;
  Ref<PassingEffects> effects;
  Ref<RigidBody> body;
  Ref<MapStepT604L4> attachStep;
  Ref<Node> colliderProp;
  // keyTime is a share from 0 to 1; skyTime adds up the seconds in the air and returns to 0 when
  // the figure runs on a step or is revived.
  float moveSpeed = oriSpeed, keyTime = 0, skyTime = 0;
  int moveDirect = 1;
  // What loops now, or will loop once jump_end is over; it never holds jump_end itself.
  std::string curAniName;
  // isControl turns true with the first Revive and stays so. isBeHit lasts as long as a blink, and
  // isFirst spares the first placement one.
  bool isControl = false, isBeHit = false, isFirst = true, isDead = false, isTriggerDead = false;
  Tween colorTw;
  Routine chaosCor, speedCutCor, forgetProp;
};

// Scrolls by raising moveGos, and holds still from each placement of the figure until it is
// steered anew.
class MapT604L4 : public Component {
 public:
  Ref<MobileInputView> inputView;
  Ref<PlayerT604L4> player;
  Ref<Node> moveGos, flame, tips, enterSpine;
  // Used as a ring that starts at upIndex. Entry i is first placed as floor i, so the list runs
  // from top to bottom.
  std::vector<Ref<MapFloorT604L4>> floorList;
  FIELDS(Component, inputView, player, moveGos, flame, tips, enterSpine, floorList)
  int floorIndex = 0;  // whole floors that have passed

  void Init(GameViewT604L4& view, Ref<RecycleGoPool> pool);
  Routine PlayEnterSpine();
  void PlayerRevive();
  void SlowDownMove();
  void SetPause(bool isPause);
  void GameEnd();
  static float MaxSpeedAt(int floorIndex);
  void update() override;

 private:
  void Generate();
  void GenerateFloor(MapFloorT604L4& floor, int index);
  void StartMove();
  bool IsSteeredAnew();
  void Scroll();
  void ReachFloor();
  void EaseSpeed();
  void EndSlowDown();
  Ref<MapStepT604L4> GetMapCenterStep();

  static constexpr float SlowDownRate = 0.5f, SlowDownTime = 15, oriMoveSpeed = 1.2f;
  Ref<GameViewT604L4> gameView;
  Ref<RecycleGoPool> goPool;
  size_t upIndex = 0;
  // The last floor that ReachFloor has dealt with; a higher floorIndex calls it again.
  int curShowFloorIndex = 0;
  // moveSpeed is the speed now and eases towards targetMoveSpeed; maxTargetMoveSpeed is what the
  // target returns to after a slowdown.
  float startX = 0, moveSpeed = 0, targetMoveSpeed = oriMoveSpeed, maxTargetMoveSpeed = oriMoveSpeed;
  bool isMapReady = false, isMapMove = false;
  bool isPressed = false;  // a key, since the figure was placed
  // Minus infinity lets the first placement pass the wait at once.
  double fellAt = -HUGE_VAL;
  Routine slowDownCor;
};

class HPT604L4 : public Component {  // a heart is two lives
 public:
  std::vector<Ref<Picture>> hpImgList;
  FIELDS(Component, hpImgList)
  void Reset() { Set(most); }
  // Returns the lives left, held within 0 and most; PlayerBeHit ends the run when this gives 0.
  int SubHP(int value) { return Set(hp - value); }
  int AddHp(int value) { return Set(hp + value); }
  int GetHP() const { return hp; }
  void RefreshUI();

 private:
  static constexpr int most = 10;
  int Set(int lives);
  int hp = most;
};

// Stands between figure, map and panel: it keeps floor and points, switches the icons, and ends
// the run when the lives are gone.
class GameViewT604L4 : public Component {
 public:
  Ref<MapT604L4> map;
  Ref<Text> scoreText, floorText;
  Ref<HPT604L4> hp;
  Ref<Node> hunLuanIcon, shiZhongIcon, jianSuIcon;
  FIELDS(Component, map, scoreText, floorText, hp, hunLuanIcon, shiZhongIcon, jianSuIcon)
  Handler<int, int, bool> onSendScore;  // floor, points; is the run over?

  void Init(GameBasePanel& panel, Ref<RecycleGoPool> goPool);
  void ShowView();
  void LevelEnd(bool isSuccess) { game->LevelEndSendScore(isSuccess); }
  int GetLevel() const { return map->floorIndex; }
  void SetPause(bool isPause) { map->SetPause(isPause); }
  void OnFloorChange(int value);
  void OnAddScore(const PropJiFenT604L4& prop);
  void OnMapSlowDown(bool active);
  void OnPlayerSpeedCut(bool active) { jianSuIcon->setActive(active); }
  void OnPlayerChaos(bool active) { hunLuanIcon->setActive(active); }
  void AddHp(int value) { hp->AddHp(value); }
  void PlayerBeHit(bool isRevive);
  void SendScore(bool isSendReport) { onSendScore(floor, score, isSendReport); }

 private:
  Ref<GameBasePanel> game;
  // While false, floor and points stay as they are, and the gate holds map and figure.
  bool isGameViewReady = false;
  int score = 0, floor = 1;
};

}  // namespace app
