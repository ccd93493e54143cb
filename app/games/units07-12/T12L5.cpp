// Parachuting: a friend steps into the door of a plane, a marker runs along a bar, and the child presses when it is in
// the middle. Each of the three friends has a faster marker and a narrower middle.
#include <cmath>

#include "app/core/SoundMgr.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

struct GamePrimaryT12L5 : GameRuvaBasePnl {
  struct Level {
    const char* npcName;
    float speed;         // of the marker, in steps of 40 units a second
    float inner, outer;  // how far from the middle a press still counts
  };
  static constexpr Level levels[] = {
      {"mimile", 7, 71, 142},
      {"xiaoxing", 10, 55, 113},
      {"yunyun", 14, 40, 80},
  };
  static constexpr float end = 490;  // where the marker turns

  std::vector<std::string> idle, laugh, cry, sad;  // pictures of the three friends
  Ref<Node> cloudSpine, renwusTrans, renwu, door, jumper, slider, triangle, jumpbtn;
  FIELDS(GameRuvaBasePnl, idle, laugh, cry, sad, cloudSpine, renwusTrans, renwu, door, jumper, slider, triangle,
         jumpbtn)

  float orientation = 1;
  bool isStartMove = false;

  void start() override {
    GameRuvaBasePnl::start();
    Say("T12L5FlyIn");
    tween(cloudSpine, 60).xTo(-700).ease(Ease::Linear).yoyo(-1);
    SetChoices({jumpbtn});
  }

  const Level& level() const { return levels[gameIndex]; }
  void PlayNpcSound(const char* motion) { Say(std::string("T12L5") + level().npcName + motion); }
  void Shake(double time) { tween(renwusTrans, time).shake({4, 4}, int(time * 10)); }

  Routine RefreshGame() override {
    isStartMove = false;
    co_await OpenDoor();
    PlayNpcSound("In");
    Shake(6);
    co_await tween(renwu, 0.8).yTo(-12).ease(Ease::OutBack);
    renwu->anim().play("breathe", Loop);
    co_await seconds(1);
    orientation = 1;
    isStartMove = true;
    jumpbtn->setActive(true);
    co_await Choose();
    isStartMove = false;
    jumpbtn->setActive(false);
    co_await CheckRange(std::abs(triangle->position.x));
  }

  Routine OpenDoor() {
    SoundMgr::Instance()->PlayClip("T12L4Thunder", true);
    SoundMgr::Instance()->PlayClip("T12L5PlaneIdle", true);
    Say("T12L5Door");
    Say("T12L5In");
    Say(introduction());
    jumper->setActive(false);
    renwu->get<Picture>().image = idle[size_t(gameIndex)];
    renwu->position = {0, -180};
    door->position = {};
    slider->setActive(true);
    triangle->position.x = -end;
    for (int i = 0; i < 3; ++i) slider->child("tiao" + std::to_string(i + 1)).setActive(i == gameIndex);
    ShowMiddle();
    Shake(6);
    co_await tween(door, 1.2).xTo(-190).ease(Ease::InOutSine);
  }
  Routine ShowMiddle() {
    const Ref<Node> light = slider->child("tiao" + std::to_string(gameIndex + 1) + "/sliderBlink");
    co_await seconds(1);
    light->setActive(true);
    co_await seconds(1.5);
    light->setActive(false);
  }

  void update() override {
    GameRuvaBasePnl::update();
    if (!isStartMove || GetPause()) return;
    float& x = triangle->position.x;
    x += float(Time::delta) * level().speed * 40 * orientation;
    if (x * orientation > end) orientation = -orientation;
  }

  Routine CheckRange(float distance) {
    const size_t npc = size_t(gameIndex);
    const bool isRight = distance < level().outer;
    if (isRight) {
      const bool isInner = distance < level().inner;
      PlayNpcSound(isInner ? "Laug" : "Cry");
      Shake(1);
      co_await Jump((isInner ? laugh : cry)[npc]);
    } else {
      renwu->get<Picture>().image = sad[npc];
      PlayNpcSound("Down");
      Shake(5);
      renwu->anim().play("wrong");
      co_await seconds(1);
      co_await tween(renwu, 0.6).yTo(-180).ease(Ease::InQuad);
    }
    SoundMgr::Instance()->StopClip("T12L4Thunder");
    Say(isRight ? "T12L5Success" : "T12L5Failure");
    if (isRight) Correct();
    else Error();
    if (!IsPk() && !(isRight && gameIndex == maxGameIndex)) after(2.4, [this] { PlayBlink(); });
  }

  // Out of the door, up once, and down under the parachute.
  Routine Jump(std::string friendly) {
    jumper->child("npc").get<Picture>().image = friendly;
    jumper->position = renwu->parent()->position;
    jumper->child("parachute").scale = {};
    jumper->setActive(true);
    renwu->position.y = -180;
    co_await tween(jumper, 0.5).moveBy({-60, 60});
    tween(jumper->child("parachute"), 0.4).scaleTo(1).ease(Ease::OutBack);
    co_await tween(jumper, 2.2).moveBy({-170, -190}).ease(Ease::InOutSine);
  }
};
COMPONENT(GamePrimaryT12L5)

}  // namespace app
