// A miner whose claw swings above stones, ore and crystals. A tap anywhere or OK lets it down, and what it brings up
// adds its points. The game brings the table and the verdict; the scene is `include "mine"`.
//
//   mine->SetScore(0);                                      Ref<Mine> mine among the FIELDS
//   mine->SetLevel(level, number);                          // ground, rope, clock, and the panel with the target
//   co_await seconds(Mine::introduction);
//   mine->StartControl(row, [this] { Decide(mine->HasReachedTarget()); });
//   co_await Act();
//   mine->StopGame(isPass);
#pragma once
#include "app/games/common/Countdown.h"
#include "engine/contacts.h"

namespace app {

struct T31L4Item : Component {
  Vec defaultPos;  // where it hangs in the claw
  int score = 0;
  float speed = 0;               // of the rope that pulls it, units a second
  std::string type = "general";  // or "redPacket"
  FIELDS(Component, defaultPos, score, speed, type)
};

// Stands on the claw, whose parent swings about the pulley.
class T31L4RopeController : public Mechanic {
 public:
  static constexpr float SwingAngle = 65, MinH = 80, MaxH = 700;
  Ref<Node> rope, cord, clawSpine, kuanggongSpine;
  FIELDS(Mechanic, rope, cord, clawSpine, kuanggongSpine)

  void ResetRope(Handler<T31L4Item&> getItem);
  void StartSwing(int gameIndex);  // 0 to 9: ever faster
  void StopRopeAni();              // where it is
  void ShootClaw();                // unless a shot is under way
  void ClearCurItem() { curItem = {}; }
  void wake() override;

 private:
  float length() const { return -node().position.y; }
  void SetLength(float length);
  void OnTouch(Body& other);
  Routine RopeStretchAni();
  Routine RopeShrinkAni();
  Tween Reel(float to);
  void PlayCatchAni();
  void ResumeSwingAni();

  Ref<T31L4Item> curItem;
  Handler<T31L4Item&> getItemAction;
  Tween swingAni, reeling;
  Routine ropeCo;
  float curSpeed = 0;
  bool isShoot = false;
};

class Mine : public Mechanic {
 public:
  static constexpr double introduction = 3;  // seconds for which the target shows
  struct Count {
    int least, most;
  };
  struct Level {
    int target, seconds;
    Count stones, ore, crystals;
  };

  Vec scoreStartPos = {-157, 233};
  std::vector<Ref<Node>> shitouTemplate, kuangshiTemplate, shuijingTemplate;
  Ref<Node> shitouParent, kuangshiParent, shuijingParent, targetScore, addScoreText, clearEffect, BG;
  Ref<Countdown> shijian;
  Ref<T31L4RopeController> ropeController;
  FIELDS(Mechanic, scoreStartPos, shitouTemplate, kuangshiTemplate, shuijingTemplate, shitouParent, kuangshiParent,
         shuijingParent, targetScore, addScoreText, clearEffect, BG, shijian, ropeController)

  Handler<T31L4Item&> arrives;  // before it is scored: its points may still be changed
  Handler<> scored;

  void SetLevel(const Level& level, int number);  // the score stays
  void StartControl(int swingIndex, Handler<> timeIsUp);
  void StopGame(bool isPassed);  // rope and clock halt, and the miner cheers or is sorry; the banner is the game's
  int Score() const { return score; }
  void SetScore(int points);
  bool HasReachedTarget() const { return score >= level.target; }

  void wake() override;
  void update() override;

 private:
  void ShowLevelTargetScore(int number);
  void GetItem(T31L4Item& item);

  Level level = {};
  int score = 0;
  Tween rising, panelScale;
};

}  // namespace app
