// Parachuting: a friend steps into the door of a plane, a marker runs along a bar, and the child presses when it is in
// the zone. The lesson and the challenge bring their tables and their zones.
#pragma once
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

class ParachuteGame : public GameRuvaBasePnl {
 public:
  std::vector<std::string> idle, laugh, cry, sad;  // pictures of the three friends
  Ref<Node> cloudSpine, renwusTrans, renwu, door, jumper, slider, triangle, jumpbtn;
  FIELDS(GameRuvaBasePnl, idle, laugh, cry, sad, cloudSpine, renwusTrans, renwu, door, jumper, slider, triangle,
         jumpbtn)

  void start() override {
    restingPlace = renwusTrans->position;
    GameRuvaBasePnl::start();
    Say("T12L5FlyIn");
    tween(cloudSpine, 60).xTo(-700).ease(Ease::Linear).yoyo(-1);
    SetChoices({jumpbtn});
    jumpbtn->get<Button>().atOnce = true;
  }

 protected:
  struct Level {
    float speed;         // of the marker, in steps of 40 units a second
    float inner, outer;  // how far from the middle a press still counts
  };
  ParachuteGame() {
    showsHow = false;  // the marker runs on, and the hand would press at the wrong moment
    slowestTempo = 0.5;
  }

  virtual Level level() const = 0;
  virtual float middle() const { return 0; }  // of the zone

  void CloseDoor() {
    jumper->setActive(false);
    jumpbtn->setActive(false);
    imageOf(*renwu) = idle[npc()];
    renwu->position = {0, -180};
    door->position = {};
    slider->setActive(true);
    triangle->position.x = -end;
    orientation = 1;
  }

  Routine AwaitPress() {
    co_await OpenDoor();
    PlayNpcSound("In");
    Shake(6);
    co_await tween(renwu, 0.8).yTo(-12).ease(Ease::OutBack);
    renwu->anim().play("breathe", Loop);
    co_await seconds(1);
    jumpbtn->setActive(true);
    co_await UntilDecided(Press());
    jumpbtn->setActive(false);
  }
  Routine Press() {
    co_await Choose();
    Decide(IsWithin(level().outer));
  }
  bool IsWithin(float reach) const { return std::abs(triangle->position.x - middle()) < reach; }

  static void Slide(float& x, float& way, float speed, float turnsAt) {
    x += float(Time::delta) * speed * 40 * way;
    if (x * way > turnsAt) way = -way;
  }
  void GameUpdate() override {
    if (canChoice) Slide(triangle->position.x, orientation, level().speed, end);
  }

  Routine CheckRange() {
    if (isPass) {
      const bool isInner = IsWithin(level().inner);
      PlayNpcSound(isInner ? "Laug" : "Cry");
      Shake(1);
      co_await Jump((isInner ? laugh : cry)[npc()]);
    } else {
      imageOf(*renwu) = sad[npc()];
      PlayNpcSound("Down");
      tween(triangle, 0.5).shake({14, 0});
      Shake(5);
      renwu->anim().play("wrong");
      co_await seconds(1);
      co_await tween(renwu, 0.6).yTo(-40).ease(Ease::InQuad);
    }
    Hush("T12L4Thunder");
    Say(isPass ? "T12L5Success" : "T12L5Failure");
    Answer(isPass);
  }

 private:
  static constexpr const char* npcNames[] = {"mimile", "xiaoxing", "yunyun"};
  static constexpr float end = 490;  // where the marker turns
  float orientation = 1;
  Vec restingPlace;
  Tween shaking;

  size_t npc() const { return size_t(gameIndex) % std::size(npcNames); }
  void PlayNpcSound(const char* motion) { Say(std::string("T12L5") + npcNames[npc()] + motion); }
  // Each begins where the plane rests, or it would wander off from layer to layer.
  void Shake(double time) {
    shaking.stop();
    renwusTrans->position = restingPlace;
    shaking = tween(renwusTrans, time).shake({4, 4}, int(time * 10));
  }

  Tween OpenDoor() {
    StartLoop("T12L4Thunder");
    StartLoop("T12L5PlaneIdle");
    Say("T12L5Door");
    Say("T12L5In");
    Say(introduction());
    Shake(6);
    return tween(door, 1.2).xTo(-190).ease(Ease::InOutSine);
  }

  // Out of the door, up once, and down under the parachute.
  Routine Jump(std::string friendly) {
    imageOf(jumper->child("npc")) = friendly;
    jumper->position = renwu->parent()->position;
    jumper->child("parachute").scale = {};
    jumper->setActive(true);
    renwu->position.y = -180;
    co_await tween(jumper, 0.5).moveBy({-60, 60});
    tween(jumper->child("parachute"), 0.4).scaleTo(1).ease(Ease::OutBack);
    co_await tween(jumper, 2.2).moveBy({-170, -190}).ease(Ease::InOutSine);
  }
};

}  // namespace app
