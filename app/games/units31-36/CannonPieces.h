// What flies in the cannon game: dragons, bullets and gold. All stand in groups whose origin is the cannon.
#pragma once
#include "app/games/common/Battle.h"
#include "app/games/common/Staging.h"

namespace app {

// Things of one kind that are used again. Those that wait stay hidden in their group.
class PiecePool {
 public:
  explicit PiecePool(size_t most) : most(most) {}

  Node& Spawn(const Node& original, Node& group) {
    if (waiting.empty()) return Staging::spawn(original, group);
    Node& piece = *waiting.back();
    waiting.pop_back();
    piece.setActive(true);
    return piece;
  }
  void Release(Node& piece) {
    if (!piece.active()) return;
    Tween::stopAll(piece);
    piece.setActive(false);
    if (waiting.size() < most) waiting.push_back(piece);
    else piece.destroy();
  }

 private:
  size_t most;
  std::vector<Ref<Node>> waiting;
};

class FlyingDragon : public Component {
 public:
  enum SkillType { MoveFaster, ZMove, Normal } skill = Normal;
  int typeIndex = 0, maxLife = 1;
  FIELDS(Component, skill, typeIndex, maxLife)
  static constexpr float radius = 85, head = 32;  // a shot may touch the tips of its wings; it arrives with its head

  // `pace` is what the game's table gives: a flight's seconds or a speed. Not above 0: it stays where it is.
  void Init(float pace) {
    curLife = maxLife;
    node().anim().reset();
    Battle::idle(node());
    SetOut(pace);
  }
  bool IsAlive() const { return curLife > 0; }
  void TakeHit() {
    if (--curLife > 0) node().anim().playThenLoop("beigongji", "daiji");
    else node().anim().play("siwang");
  }

 protected:
  static constexpr float faster = 1.5f;
  virtual void SetOut(float pace) = 0;

 private:
  int curLife = 0;
};

class BulletT36L1 : public Component {
 public:
  static constexpr float moveSpeed = 40;  // world units a second
  double lifeLeft = 0;                    // seconds

  // Moves on, and tells the first dragon on its way: in one frame it flies further than a dragon is wide.
  Ref<FlyingDragon> Sweep(float length, const std::vector<Ref<FlyingDragon>>& dragons) {
    const Vec from = node().position, way = turnedBy({0, 1}, node().rotation.z);
    Ref<FlyingDragon> first;
    float nearest = HUGE_VALF;
    for (const Ref<FlyingDragon>& dragon : dragons) {
      const Vec place = dragon->node().position;
      const float along = std::clamp(dot(place - from, way), 0.f, length);
      if (!dragon->IsAlive() || along >= nearest) continue;
      if (distanceBetween(from + way * along, place) > FlyingDragon::radius) continue;
      first = dragon;
      nearest = along;
    }
    node().position += way * length;
    return first;
  }
};

class GoldT36L1 : public Component {
 public:
  static constexpr float moveTime = 1.5f;  // seconds for the whole way

  void SetTarget(Handler<> onCollected, Handler<> onArrived) {
    oriPos = node().position;
    callback = std::move(onCollected);
    arrived = std::move(onArrived);
    curMoveTime = 0;
    isAutoMove = false;
  }

  // Each frame in which it is pulled. The last fifth of its way it flies by itself.
  void MoveGold() {
    if (isAutoMove) return;
    curMoveTime += float(Time::delta);
    if (curMoveTime < 0.8f * moveTime) Lean(0);
    else AutoMove(true);
  }
  // From where it is, towards the cannon, by that part of its way: as if the magnet began to pull.
  void Lean(float part) {
    if (!isAutoMove) node().position = oriPos * ((1 - curMoveTime / moveTime) * (1 - part));
  }
  void AutoMove(bool isNowCallBack) {
    if (std::exchange(isAutoMove, true)) return;
    tween(node(), std::max(0.f, moveTime - curMoveTime)).moveTo({}).then([=, this] {
      if (!isNowCallBack) callback();
      arrived();
    });
    if (isNowCallBack) callback();
  }

 private:
  Vec oriPos;
  Handler<> callback, arrived;
  float curMoveTime = 0;
  bool isAutoMove = false;
};

}  // namespace app
