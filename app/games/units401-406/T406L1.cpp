// The chase through a maze as a challenge: more enemies and less time from layer to layer. The exit opens when the last
// of them is shot.
#include <optional>

#include "app/games/common/GamePiece.h"
#include "app/games/units25-30/MazeChaseGame.h"
#include "app/games/units401-406/T406L1Maze.h"
#include "app/gameshell/MyUtil.h"

namespace app {
using T406L1::CellT406L1;
using T406L1::MoveDir;

// PlayLayer builds a maze, fills it and waits for the end. The ship, bullets and enemies below act
// on their own and report through KillEnemy, KillPlayer and GameOver. They share Maze, the walls
// and IsGameOver, which must all be set up before the pieces appear.
class GamePrimaryT406L1 : public MazeChaseGame {
 public:
  Ref<Node> mazeTrans, Walls, Enemys, Players, Bullets, EndCollider, Teleporter, enemyPrefabList;
  Ref<Node> PlayerPrefab, BulletPrefab, RockPrefab, PlayerExplode, EnemyExplode, TimeOverImg;
  Ref<Text> RemainTime;
  FIELDS(MazeChaseGame, mazeTrans, Walls, Enemys, Players, Bullets, EndCollider, Teleporter, enemyPrefabList,
         PlayerPrefab, BulletPrefab, RockPrefab, PlayerExplode, EnemyExplode, TimeOverImg, RemainTime)

  std::optional<T406L1::MazeT406L1> Maze;
  // True between layers as well, so that a late shot or the ship changes nothing once the layer is
  // decided.
  bool IsGameOver = true;

  // The middle of a cell within the maze, with cell (0, 0) at the origin. The enemies divide by
  // cellWidth to get back.
  static Vec PlaceOf(const CellT406L1& cell) { return Vec{float(cell.x), float(cell.y)} * cellWidth; }
  // The collider is what bars the exit, so active means shut.
  bool IsExitOpen() const { return !EndCollider->active(); }

  // A bullet still in flight after the end kills nothing. The check for enemies left comes after
  // the destroy, so that the last one shot opens the exit.
  void KillEnemy(Ref<Node> enemy) {
    if (IsGameOver) return;
    Explode(*EnemyExplode, *enemy);
    enemy->destroy();
    Say("T29L5Baozha");
    if (std::ranges::none_of(Enemys->children(), &Node::running)) OpenExit(*EndCollider);
  }

  void KillPlayer() {
    // The explosion takes its place from the ship, so it has to come before the destroy.
    Explode(*PlayerExplode, *player);
    player->destroy();
    Say("T29L5Baozha");
    GameOver(false);
  }

  // The flag is set before Decide, so whatever follows from the decision finds the game over.
  void GameOver(bool isSuccess) {
    IsGameOver = true;
    Decide(isSuccess);
  }

 private:
  struct Level {
    int mazeWidth, mazeHeight, fewestEnemies, mostEnemies;
    double maxAddTime;
    // Suits the mazes of 9 by 6 cells; the two smaller ones bring their own place.
    Vec place = {-422, -249};
  };
  // Defined after the class, because the default for place can be used only once the outer class
  // is complete.
  static const Level levels[10];
  static constexpr const char* flySound = "T29L5FeichuanFei";

  Level level = {};
  Ref<Node> player;
  // Seconds used up in this layer.
  double curAddTime = 0;

  // The order matters: ResetData needs the level and clears away the old enemies before their maze
  // is replaced, and enemies and ship need the new maze for their places.
  Routine PlayLayer(int layer) override {
    isGameStart = false;  // it tells no time, only whether a layer was passed
    if (!Teleporter->active()) ShowTeleporter();
    level = levels[layer - 1];
    ResetData();
    CreateGameMaze();
    AskTask();
    co_await seconds(0.5);
    CreateEnemy();
    CreatePlayer();
    co_await Act();
    Hush(flySound);
    steering->node().setActive(false);
    // The time used tells a timeout from a lost ship, as both end with a failure.
    if (curAddTime >= level.maxAddTime) co_await ShowTimeOver();
    co_await ShowResult();
  }

  Vec ShipPlace() const override { return player->position; }

  void ShowTeleporter() {
    Teleporter->setActive(true);
    Teleporter->anim().playThenLoop("ruchang", "chuansongdian");
    Say("T7L4ChoiceItem");
  }

  void ResetData() {
    curAddTime = 0;
    IsGameOver = false;
    // Positions and visibility are reset too, since ShowResult slides the walls away and hides
    // ship and enemies after a failure.
    for (const Ref<Node>& group : {Walls, Enemys, Players, Bullets, Ref<Node>(node("effects"))}) {
      group->destroyChildren();
      group->position = {};
      group->setActive(true);
    }
    mazeTrans->position = level.place;
    steering->node().setActive(false);
    TimeOverImg->setActive(false);
    node("clock").setActive(true);
    RemainTime->text = MyUtil::GetTimeText(level.maxAddTime);
  }

  void CreateGameMaze() {
    const Vec farthest = {float(level.mazeWidth - 1), float(level.mazeHeight - 1)};
    // The point handed over is the middle of the maze: 4 and 2.5 cells from the first one for 9 by
    // 6.
    Teleporter->position.x = LayFloor(farthest * (cellWidth / 2), level.mazeWidth, level.mazeHeight);
    Maze.emplace(level.mazeWidth, level.mazeHeight);
    Maze->ResetMazeInfo();
    // Half a cell to the right of the last cell's middle, which is on its edge.
    EndCollider->position = PlaceOf(*Maze->EndCell) + toRight * (cellWidth / 2);
    EndCollider->setActive(true);
    // walls is what the ship is held by, while Walls holds the nodes. The old ones must go before
    // the new maze adds its own.
    walls.Clear();
    walls.Add(EndCollider->position, true);
    walls.Add(PlaceOf(*Maze->StartCell) + toLeft * (cellWidth / 2), true);  // nothing shows there, but it holds
    const std::pair<MoveDir, Vec> sides[] = {
        {MoveDir::Right, toRight}, {MoveDir::Left, toLeft}, {MoveDir::Up, upwards}, {MoveDir::Down, downwards}};
    for (const std::vector<CellT406L1>& column : Maze->AllCellList)
      for (const CellT406L1& cell : column)
        for (const auto& [dir, side] : sides)
          if (!cell.IsOpen(dir)) CreateWall(PlaceOf(cell), side, *RockPrefab, Walls);
  }

  // Swaps the first entry with a random other one, again and again. An entry that is never hit
  // keeps its place, and lists shorter than three stay as they are.
  static void DisruptList(std::vector<Vec>& list, int loopCount) {
    for (int i = 0; i < loopCount && list.size() >= 3; ++i)
      std::swap(list.front(), list[size_t(Random::between(1, int(list.size()) - 1))]);
  }

  void CreateEnemy() {
    // Measured in a straight line: a cell three along is still kept clear, one three along and one
    // up is 3.16 cells away and may hold an enemy.
    constexpr float keptClear = 3 * cellWidth;  // round the entrance
    std::vector<Vec> places;
    for (const std::vector<CellT406L1>& column : Maze->AllCellList)
      for (const CellT406L1& cell : column)
        if (distanceBetween(PlaceOf(cell), PlaceOf(*Maze->StartCell)) > keptClear) places.push_back(PlaceOf(cell));
    DisruptList(places, 20);
    // The smaller of the two numbers is taken, as resize would otherwise fill up with places at
    // the origin.
    places.resize(std::min(places.size(), size_t(Random::between(level.fewestEnemies, level.mostEnemies))));
    for (const Vec place : places) {
      Node& enemy = CopyOfAny(*enemyPrefabList, Enemys);
      // Placed before it is made active, since the enemy finds its cell from its position when it
      // appears.
      enemy.position = place;
      enemy.setActive(true);
    }
  }

  void CreatePlayer() {
    player = PlayerPrefab->clone(Players);
    player->position = PlaceOf(*Maze->StartCell);
    player->setActive(true);
    player->anim().play("daiji", Loop);
    steering->node().setActive(true);
    StartLoop(flySound);
    curAddTime = 0.5;  // the clock has run since the maze stood
  }

  void GameUpdate() override {
    curAddTime += Time::delta;
    // The last frame may overshoot, so the time shown is held at 0.
    RemainTime->text = MyUtil::GetTimeText(std::max(0., level.maxAddTime - curAddTime));
    if (curAddTime >= level.maxAddTime) GameOver(false);
  }

  Routine ShowTimeOver() {
    TimeOverImg->scale = {};
    TimeOverImg->setActive(true);
    co_await tween(TimeOverImg, 0.7).scaleTo(1.5f);
    TimeOverImg->setActive(false);
  }

  Routine ShowResult() {
    node("clock").setActive(false);
    node("wayOut").setActive(false);
    // After a failure the ship may already be destroyed, so it is touched only after a pass.
    if (isPass) {
      // The ship and the teleporter have different parents, so the flight is given in world
      // coordinates.
      tween(player, 1.5).worldTo(Teleporter->worldPosition());
      player->anim().play("xiaoshi").speed(0.75);
      Say("T29L5FeichuanBeiXishou");
    }
    co_await seconds(1);
    if (isPass) Say("T29L5TimukuangTuichang");
    // After a pass both groups stay visible, or the flight into the teleporter would not be seen.
    for (const Ref<Node>& group : {Players, Enemys}) group->setActive(isPass);
    EndCollider->setActive(false);
    ShowVerdict();
    tween(Walls, 1).delay(isPass ? 0 : 1).xTo(-1500);
    co_await seconds(2.5);
  }
};
// Width and height in cells, fewest and most enemies, seconds, and the place if it is not the
// default. The first maze has 7 by 4 cells, 2 or 3 enemies and 120 seconds.
const GamePrimaryT406L1::Level GamePrimaryT406L1::levels[] = {{7, 4, 2, 3, 120, {-320, -144}},
                                                              {8, 5, 2, 4, 100, {-366, -196}},
                                                              {9, 6, 3, 5, 90},
                                                              {9, 6, 4, 6, 80},
                                                              {9, 6, 4, 6, 70},
                                                              {9, 6, 5, 7, 60},
                                                              {9, 6, 5, 7, 50},
                                                              {9, 6, 6, 7, 45},
                                                              {9, 6, 6, 8, 40},
                                                              {9, 6, 7, 9, 35}};
COMPONENT(GamePrimaryT406L1)

// The ship. It flies while a key is held, and heeds no second key meanwhile.
class PlayerT406L1 : public GamePiece<GamePrimaryT406L1> {
 public:
  void update() override {
    GamePrimaryT406L1& game = instance();
    // A pause sets the wait for the next shot back to its start.
    if (game.GetPause()) curIntervalTime = 0;
    if (game.IsGameOver || !game.IsControl()) return;
    curIntervalTime += Time::delta;
    Fly(game);
    if (game.steering->Fired()) Attack(game);
    // The middle of the last cell is half a cell from the exit, so the ship has to move on towards
    // it.
    const bool isAtExit = distanceBetween(node().position, game.EndCollider->position) < game.cellWidth * 0.4f;
    // The enemy is checked first: a ship that touches one at the open exit is lost.
    if (game.EnemyAt(*game.Enemys, node().position, game.shipRadius)) game.KillPlayer();
    else if (isAtExit && game.IsExitOpen()) game.GameOver(true);
  }

 private:
  static constexpr float moveSpeed = 3.5f * MazeChaseGame::worldUnit;
  static constexpr double needIntervalTime = 0.5;
  // The key that steers now, or null while none is held.
  const MazeKey* curPressBtn = nullptr;
  double curIntervalTime = 0;

  void Fly(const GamePrimaryT406L1& game) {
    // Letting go is handled before the search, so another key that is already down takes over in
    // the same frame. If several are down, the first in mazeKeys wins.
    if (curPressBtn && !game.pad().GetKey(curPressBtn->onPad)) curPressBtn = nullptr;
    for (const MazeKey& key : mazeKeys)
      if (!curPressBtn && (game.pad().GetKeyDown(key.onPad) || game.pad().GetKey(key.onPad))) curPressBtn = &key;
    if (!curPressBtn) return;
    node().rotation.z = Angle_360({}, curPressBtn->way);
    node().position =
        game.walls.Slide(node().position, curPressBtn->way * (moveSpeed * float(Time::delta)), game.shipRadius);
  }

  void Attack(const GamePrimaryT406L1& game) {
    // A shot that comes too early is dropped, not kept for later. The count starts at 0, so the
    // first shot has to wait as well.
    if (curIntervalTime <= needIntervalTime) return;
    curIntervalTime = 0;
    game.Shoot(*game.BulletPrefab, game.Bullets, node());
  }
};
COMPONENT(PlayerT406L1)

class BulletT406L1 : public GamePiece<GamePrimaryT406L1> {
 public:
  static constexpr float speed = 4 * MazeChaseGame::worldUnit;

  void start() override {
    // A bullet that hits nothing is removed after five seconds.
    after(5, [this] { node().destroy(); });
  }
  void update() override {
    GamePrimaryT406L1& game = instance();
    // FlyShot moves the bullet and answers the enemy it hit, or null.
    if (const Ref<Node> enemy = game.FlyShot(node(), speed * float(Time::delta), *game.Enemys)) game.KillEnemy(enemy);
  }
};
COMPONENT(BulletT406L1)

// It walks straight on or turns, as chance has it, and turns back only at a dead end.
class EnemyT406L1 : public GamePiece<GamePrimaryT406L1> {
 public:
  void shown() override { Show(); }

 private:
  MoveDir moveDir = MoveDir::Left;

  Routine Show() {
    // Here it serves to turn the enemy while it flashes. The place is not used, and the first move
    // draws a way anew.
    FindNextCell();
    co_await node().anim().play("shanshuo");
    node().anim().play("daiji", Loop);
    while (true) co_await MoveToNext();
  }

  // One cell a second. The even pace keeps the joins between cells from showing.
  Tween MoveToNext() { return tween(node(), 1).moveTo(FindNextCell()).ease(Ease::Linear); }

  // Turns towards it, and answers its place.
  Vec FindNextCell() {
    T406L1::MazeT406L1& maze = *instance().Maze;
    const Vec at = node().position * (1 / MazeChaseGame::cellWidth);
    // Rounded, because a position may be a hair off after a move: 1.9998 is still cell 2.
    const CellT406L1& curCell = *maze.At(int(std::lround(at.x)), int(std::lround(at.y)));
    // A copy, so that striking out the way back leaves the maze as it is.
    std::vector<MoveDir> ways = curCell.moveDirList;
    // This relies on the signs of MoveDir: a product above 0 means the same axis, so the way
    // struck out is the one straight back. At a dead end it is the only way and stays.
    if (ways.size() > 1) std::erase_if(ways, [this](MoveDir way) { return way != moveDir && way * moveDir > 0; });
    moveDir = Random::pick(ways);
    const Vec next = GamePrimaryT406L1::PlaceOf(*maze.GetDirCell(curCell, moveDir));
    node().rotation.z = Angle_360(node().position, next);
    return next;
  }
};
COMPONENT(EnemyT406L1)

}  // namespace app
