// What the two chases through a maze share: walls of rocks, a ship that slides along them, and shots that they stop.
// All lies in one plane, in which a cell is 100 wide and y grows upwards.
#pragma once

#include "app/games/common/Steering.h"
#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/StepGame.h"

namespace app {

class MazeWalls {
 public:
  static constexpr float cellWidth = 100, thickness = 9;  // to either side

  void Clear() { walls.clear(); }
  void Add(Vec middle, bool isUpright) { walls.push_back({middle, isUpright}); }

  bool Touch(Vec place, float radius) const {
    return std::ranges::any_of(
        walls, [=](Wall wall) { return distanceBetween(wall.Nearest(place), place) < radius + thickness; });
  }

  // Where a round thing ends that is pushed so far. The walls' ends are round too, and lead it into a passage.
  Vec Slide(Vec place, Vec way, float radius) const {
    constexpr float longestStep = 6;
    const int steps = int(lengthOf(way) / longestStep) + 1;
    for (int step = 0; step < steps; ++step) {
      place += way * (1.f / float(steps));
      for (const Wall& wall : walls) {
        const Vec nearest = wall.Nearest(place);
        const float distance = distanceBetween(nearest, place);
        if (distance < radius + thickness) place = nearest + (place - nearest) * ((radius + thickness) / distance);
      }
    }
    return place;
  }

 private:
  struct Wall {
    Vec middle;
    bool isUpright;
    Vec Nearest(Vec to) const {
      constexpr float half = cellWidth / 2;
      if (isUpright) return {middle.x, std::clamp(to.y, middle.y - half, middle.y + half)};
      return {std::clamp(to.x, middle.x - half, middle.x + half), middle.y};
    }
  };
  std::vector<Wall> walls;
};

class MazeChaseGame : public StepGame {
 public:
  Ref<Steering> steering;
  FIELDS(StepGame, steering)

  static constexpr float cellWidth = MazeWalls::cellWidth, worldUnit = 80;
  static constexpr float shipRadius = 22, enemyRadius = 26, shotRadius = 10, nose = 26;
  MazeWalls walls;

  const MobileInputView& pad() const { return node("MobileInputView").get<MobileInputView>(); }

  static Ref<Node> EnemyAt(const Node& enemies, Vec place, float radius) {
    for (Node* enemy : enemies.children())
      if (enemy->running() && distanceBetween(enemy->position, place) < radius + enemyRadius) return enemy;
    return {};
  }

  // Moves a shot along its x axis, until a rock or one of the enemies stops it. Answers that enemy.
  Ref<Node> FlyShot(Node& shot, float way, const Node& enemies) const {
    constexpr float longestStep = 12;
    for (; way > 0; way -= longestStep) {
      const Ref<Node> enemy = EnemyAt(enemies, shot.position, shotRadius);
      if (enemy || walls.Touch(shot.position, 0)) {
        shot.destroy();
        return enemy;
      }
      shot.position += directionAt(shot.rotation.z) * std::min(way, longestStep);
    }
    return {};
  }

  static void Shoot(const Node& preset, Ref<Node> parent, const Node& ship) {
    Node& shot = preset.clone(parent);
    shot.position = ship.position + directionAt(ship.rotation.z) * nose;
    shot.rotation.z = ship.rotation.z;
    shot.setActive(true);
    SoundMgr::Instance()->PlayClip("T29L5JiguangQiu");
  }

 protected:
  static constexpr Vec toRight = {1, 0}, toLeft = {-1, 0}, upwards = {0, 1}, downwards = {0, -1};

  MazeChaseGame() { resultType = ChuangGuan; }

  virtual Vec ShipPlace() const = 0;

  // A key that moves the ship out of its cell, and the one that fires.
  void AimHand() override {
    constexpr float far = cellWidth / 2, nearlySo = far - 1;
    const Vec ship = ShipPlace();
    for (const auto& [key, way] : {std::pair("Left", toLeft), {"Down", downwards}, {"Up", upwards}, {"Right", toRight}})
      if (distanceBetween(walls.Slide(ship, way * far, shipRadius), ship) > nearlySo) presses = {key, "Attack"};
  }

  // The deck under a maze, and all of it as large as the keys leave room. Answers where the portal beside it stands.
  float LayFloor(Vec middle, int width, int height) {
    constexpr Vec margin = {90, 90}, place = {77, -58};
    constexpr float room = 770, besideTheMaze = 120;
    node("wayOut").setActive(false);
    Node& floor = node("floor");
    floor.position = middle;
    floor.size = Vec{float(width), float(height)} * cellWidth + margin;
    const Vec onField = floor.parent()->position + middle;
    const float zoom = std::min(1.f, room / floor.size.x);
    node("field").scale = Vec{1, 1, 1} * zoom;
    node("field").position = place - onField * zoom;
    return onField.x + float(width) * cellWidth / 2 + besideTheMaze;
  }

  // The last of them is gone: the gate opens, and arrows lead out.
  void OpenExit(Node& gate) {
    gate.setActive(false);
    node("wayOut").setWorldPosition(gate.worldPosition());
    node("wayOut").setActive(true);
    Ask("出口开啦，快飞出去！");
  }

  // Two rocks on each closed side of a cell; a side between two cells gets them once.
  void CreateWall(Vec cell, Vec side, const Node& rockPreset, Ref<Node> parent) {
    const Vec middle = cell + side * (cellWidth / 2);
    const bool isUpright = side.x != 0;
    if (walls.Touch(middle, 0)) return;
    walls.Add(middle, isUpright);
    for (const float along : {-cellWidth / 4, cellWidth / 4}) {
      Node& rock = rockPreset.clone(parent);
      rock.position = middle + (isUpright ? upwards : toRight) * along;
      rock.rotation.z = isUpright ? 0 : 90;
      rock.setActive(true);
    }
  }
};

// The keys of the cross, in the order in which one wins over the next.
struct MazeKey {
  Key key;
  InputKeyCode onPad;
  Vec way;
};
inline constexpr MazeKey mazeKeys[] = {{Key::Right, InputKeyCode::Right, {1, 0}},
                                       {Key::Left, InputKeyCode::Left, {-1, 0}},
                                       {Key::Up, InputKeyCode::Up, {0, 1}},
                                       {Key::Down, InputKeyCode::Down, {0, -1}}};

}  // namespace app
