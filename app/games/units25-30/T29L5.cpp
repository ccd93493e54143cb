// A maze of rocks against the clock: shoot all who wander in it, then fly out into the portal.
#include "app/core/Log.h"
#include "app/games/common/GamePiece.h"
#include "app/games/units25-30/MazeChaseGame.h"
#include "app/gameshell/Maze.h"

namespace app {

// A round builds its maze, waits for the ignition and then lives on GameUpdate, which steers,
// fires, counts the time and moves the enemies. Three things end it: the goal, a crash and the
// clock. The exit opens once enemys is empty, and the two defeats are told apart by whether the
// ship is still active.
class GamePrimaryT29L5 : public MazeChaseGame {
 public:
  Ref<Node> feichuan, jiguang, lasers, dituRoot, rocks, enemyRoot, rockPreset1, correctArea, chuansongdian_spine;
  Ref<Node> feichuanBaozhaTexiao, enemyBaozha, shijiandao;
  Ref<Text> timeText;
  FIELDS(MazeChaseGame, feichuan, jiguang, lasers, dituRoot, rocks, enemyRoot, rockPreset1, correctArea,
         chuansongdian_spine, feichuanBaozhaTexiao, enemyBaozha, shijiandao, timeText)

  void DestryAEnemy(Ref<Node> craft) {
    // Taken off the list first, so that the last hit finds it empty and opens the exit.
    std::erase_if(enemys, [&](const Enemy& enemy) { return enemy.craft == craft; });
    craft->setActive(false);
    Explode(*enemyBaozha, *craft);
    Say("T29L5Baozha");
    if (enemys.empty()) OpenExit(*correctArea);
  }

 private:
  struct Level {
    double maxCaculateTime;
    int mazeWidth, mazeHeight, fewestEnemies;
    Vec offset;
    float leftmost, rightmost;  // of the ship
  };
  static constexpr Level levels[] = {{40, 7, 4, 2, {-300, -140}, -350, 367},
                                     {50, 8, 5, 2, {-380, -190}, -402, 389},
                                     {60, 9, 6, 4, {-395, -240}, -423, 470}};
  struct Enemy {
    Ref<Node> craft;
    Cell cell, lastDir;  // where it stands or flies to; its rows count upwards
  };
  static constexpr double enemyMoveTime = 1, maxHodingTime = 0.1, maxReActJiguangTime = 0.5;
  static constexpr float shipSpeed = 2 * worldUnit, keyStep = 0.2f * worldUnit;

  Level level = {};
  Maze maze{1, 1};
  std::vector<Enemy> enemys;
  Vec lastDir;
  double currentCaculateTime = 0, caculateEnemyMoveTime = 0, currentHodingTime = 0, reActJiguangTime = 0;
  bool hasHold = false, isFirstGame = true;

  Vec PlaceOf(Cell cell) const { return level.offset + Vec{float(cell.column), float(cell.row)} * cellWidth; }
  Vec ShipPlace() const override { return feichuan->position; }
  bool IsTimeOver() const { return currentCaculateTime > level.maxCaculateTime; }

  Routine PlayLayer(int round) override {
    isGameStart = false;
    level = levels[round - 1];
    Build();
    co_await seconds(0.5);
    feichuan->anim().play("dianhuo");
    co_await seconds(0.5);
    AfterGameInit();
    co_await Act();
    isGameStart = false;
    steering->node().setActive(false);
    if (isPass) co_await OnAnswerCorrect();
    else co_await OnAnswerError();
  }

  // ---- a new maze ----

  void Build() {
    SoundMgr::Instance()->PlayClip("T29L5FeichuanFei", false, 0.5f);
    AskTask();
    if (std::exchange(isFirstGame, false)) {
      chuansongdian_spine->anim().play("ruchang");
      chuansongdian_spine->anim().queue("chuansongdian", Loop, 1);
    }
    // DoGameFadeOut has pushed the map to -1400.
    dituRoot->position = {};
    // Half the sum of the two corner cells' places is the centre of the maze.
    const Vec middle = PlaceOf({level.mazeWidth - 1, level.mazeHeight - 1}) + PlaceOf({0, 0});
    chuansongdian_spine->position.x = LayFloor(middle * 0.5f, level.mazeWidth, level.mazeHeight);
    const Cell entrance = {0, Random::between(0, level.mazeHeight - 1)};
    // The exit mirrors the entrance: with four rows, an entrance in row 0 gives an exit in row 3,
    // and row 1 gives row 2.
    const Cell exit = {level.mazeWidth - 1, level.mazeHeight - 1 - entrance.row};
    maze = Maze(level.mazeWidth, level.mazeHeight);
    // Goes before SetRocks, which asks the maze through IsOpen which sides are open.
    maze.Search(entrance.column, entrance.row, exit.column, exit.row);
    SetRocks(entrance, exit);
    PlaceEnemies();
    feichuan->position = PlaceOf(entrance);
    feichuan->rotation = {};
    feichuan->scale = {1, 1, 1};
    feichuan->setActive(true);
    feichuan->anim().play("ruchang");
    currentCaculateTime = 0;
    ShowTimeLeft();
  }

  bool IsOpen(Cell cell, Vec side) const {
    const Maze::Cell& sides = maze.At(cell.column, cell.row);
    return side == toRight ? sides.right : side == toLeft ? sides.left : side == upwards ? sides.up : sides.down;
  }

  void SetRocks(Cell entrance, Cell exit) {
    walls.Clear();
    rocks->destroyChildren();
    correctArea->position = PlaceOf(exit) + toRight * (cellWidth / 2);
    correctArea->setActive(true);
    walls.Add(correctArea->position, true);
    // The entrance gets no rock on its left; there the clamp to leftmost in MoveFeichuan keeps the
    // ship from flying out.
    for (const Cell cell : Grid{level.mazeWidth, level.mazeHeight}.Cells())
      for (const Vec side : {toRight, toLeft, upwards, downwards})
        if (!IsOpen(cell, side) && !(cell == entrance && side == toLeft))
          CreateWall(PlaceOf(cell), side, *rockPreset1, rocks);
  }

  // One in each quarter around the middle, so that none is near the entrance.
  std::vector<Cell> SpawnCells() const {
    // Halves of 7 by 4 are 3 and 2. part(3) is 1 either way and part(2) is 1 or 0, so the upper
    // two stand in columns 2 and 4, in row 2 or 3.
    const int hw = level.mazeWidth / 2, hh = level.mazeHeight / 2;
    const auto part = [](int of) { return of / Random::between(2, 3); };
    std::vector<Cell> cells = {{hw - part(hw), hh + part(hh)}, {hw + part(hw), hh + part(hh)}};
    for (const int side : {-1, 1}) {
      // part(hh) can be 0 for both halves, and the two enemies of that side might then share a
      // cell. The row is drawn again until it differs.
      Cell lower = {hw + side * part(hw), hh - part(hh)};
      while (lower.row == cells[side < 0 ? 0 : 1].row) lower.row = hh - part(hh);
      cells.push_back(lower);
    }
    SwapFirst(4, cells);
    return cells;
  }

  void PlaceEnemies() {
    const int count = Random::between(level.fewestEnemies, 4);
    const std::vector<Cell> cells = SpawnCells();
    HideAll("diji", 4);
    enemys.clear();
    for (int i = 0; i < count; ++i) {
      Node& craft = Numbered("diji", i + 1);
      craft.position = PlaceOf(cells[size_t(i)]);
      craft.setActive(true);
      craft.anim().playThenLoop("shanshuo", "daiji");
      enemys.push_back({craft, cells[size_t(i)], {}});
    }
  }

  void AfterGameInit() {
    feichuan->anim().play("daiji", Loop);
    caculateEnemyMoveTime = currentHodingTime = 0;
    // Full from the start, so a fire key that is already held shoots in the first frame.
    reActJiguangTime = maxReActJiguangTime;
    lastDir = {};
    hasHold = false;
    isGameStart = true;
    steering->node().setActive(true);
  }

  // ---- play ----

  void GameUpdate() override {
    SteerByKeys();
    SteerByPad();
    Fire();
    currentCaculateTime += Time::delta;
    ShowTimeLeft();
    if (IsTimeOver()) Decide(false);
    caculateEnemyMoveTime += Time::delta;
    if (caculateEnemyMoveTime <= enemyMoveTime) return;
    caculateEnemyMoveTime = 0;
    // All places are taken before anyone moves, so that no enemy flies to where a later one
    // stands.
    std::set<Cell> unMoveAbleIDs;
    for (const Enemy& enemy : enemys) unMoveAbleIDs.insert(enemy.cell);
    for (Enemy& enemy : enemys) StepEnemy(enemy, unMoveAbleIDs);
  }

  void ShowTimeLeft() {
    // Fractions are cut off: 12.9 seconds show as 12, and the last second as 0.
    timeText->text = std::to_string(std::max(0, int(level.maxCaculateTime - currentCaculateTime)));
  }

  // A short press is one step, made when the key is let go; a longer one flies on.
  void SteerByKeys() {
    const auto held =
        std::ranges::find_if(mazeKeys, [](MazeKey key) { return Input::held(key.key) || Input::pressed(key.key); });
    const Vec dir = held == std::end(mazeKeys) ? Vec() : held->way;
    const Vec before = std::exchange(lastDir, dir);
    // A changed direction closes the old press. If that did not outlast maxHodingTime, it is worth
    // one keyStep: a key held for 0.06 seconds moves the ship 0.2 world units on release.
    if (dir != before) {
      currentHodingTime = 0;
      if (!std::exchange(hasHold, false) && before != Vec()) MoveFeichuan(before, keyStep);
    } else if (dir != Vec()) {
      currentHodingTime += Time::delta;
      hasHold = currentHodingTime > maxHodingTime;
      if (hasHold) MoveFeichuan(dir, shipSpeed * float(Time::delta));
    }
  }

  void SteerByPad() {
    // A key that is held belongs to SteerByKeys; without the check it could move the ship twice if
    // the pad reports it too.
    for (const MazeKey& key : mazeKeys)
      if (pad().GetKey(key.onPad) && !Input::held(key.key))
        return MoveFeichuan(key.way, shipSpeed * float(Time::delta));
  }

  void MoveFeichuan(Vec dir, float way) {
    feichuan->rotation.z = Angle_360({}, dir);
    feichuan->position = walls.Slide(feichuan->position, dir * way, shipRadius);
    feichuan->position.x = std::clamp(feichuan->position.x, level.leftmost, level.rightmost);
    const bool isAtGoal = distanceBetween(feichuan->position, correctArea->position) < cellWidth * 0.4f;
    if (EnemyAt(*enemyRoot, feichuan->position, shipRadius)) DestroyFeichuan();
    else if (isAtGoal && enemys.empty()) Decide(true);
  }

  // Each press fires, and a held key goes on firing.
  void Fire() {
    if (Input::held(Key::Enter) || Input::held(Key::Space)) reActJiguangTime += Time::delta;
    else reActJiguangTime = 0;
    // A fresh press fires at once, a held key after more than half a second, and then again at
    // that interval, since the count is set back.
    if (!steering->Fired() && reActJiguangTime <= maxReActJiguangTime) return;
    reActJiguangTime = 0;
    Shoot(*jiguang, lasers, *feichuan);
  }

  // It reserves every free cell beside it, and turns back only where nothing else is left.
  void StepEnemy(Enemy& enemy, std::set<Cell>& unMoveAbleIDs) {
    std::vector<Cell> ways;
    // The insert fails where another enemy stands or has a claim. Cells that are not chosen stay
    // claimed for this turn, so a later enemy may find its ways narrowed.
    for (const Vec side : {toRight, toLeft, upwards, downwards}) {
      const Cell way = {int(side.x), int(side.y)};
      if (IsOpen(enemy.cell, side) && unMoveAbleIDs.insert(enemy.cell + way).second) ways.push_back(way);
    }
    // After a step to the right, (1, 0), the way (-1, 0) is dropped unless it is the sole one.
    // With no way at all the enemy stays.
    if (ways.size() > 1) std::erase(ways, Cell() - enemy.lastDir);
    if (!ways.empty()) {
      enemy.lastDir = Random::pick(ways);
      enemy.cell = enemy.cell + enemy.lastDir;
      enemy.craft->rotation.z = Angle_360(enemy.craft->position, PlaceOf(enemy.cell));
      tween(enemy.craft, enemyMoveTime).moveTo(PlaceOf(enemy.cell)).ease(Ease::Linear);
    }
    const float dst = IsPk() ? 1 : 0.7f;  // squared world units
    // MoveFeichuan looks for enemies when the ship moves; this check also catches a ship that
    // stands still. The limit is about 0.84 world units, and 1 in a pk.
    if (squaredLength((enemy.craft->position - feichuan->position) * (1 / worldUnit)) < dst) DestroyFeichuan();
  }

  void DestroyFeichuan() {
    // The guard matters because several enemies can reach the ship in one turn.
    if (!IsControl()) return;
    Log::Debug("摧毁飞船");
    // OnAnswerError tells a crash from a lapse of time by this.
    feichuan->setActive(false);
    Explode(*feichuanBaozhaTexiao, *feichuan, 3);
    Decide(false);
  }

  // ---- the end of a round ----

  void Arrive() {
    Log::Debug("到达终点");
    node("wayOut").setActive(false);
    feichuan->rotation.z = Angle_360(feichuan->position, chuansongdian_spine->position);
    tween(feichuan, 2).moveTo(chuansongdian_spine->position);
    tween(feichuan, 1).delay(1).scaleTo(0);
    after(0.5, [this] { Say("T29L5FeichuanBeiXishou"); });
  }

  Routine OnAnswerCorrect() {
    Arrive();
    Hush("T29L5FeichuanFei");
    CountRight();
    ShowVerdict();
    co_await seconds(1.5);
    if (RoundFollows()) DoGameFadeOut();
    // Longer than the one-second slide in DoGameFadeOut, whose end destroys the rocks; with less,
    // those of the next maze could be caught by it.
    co_await seconds(1.05);
  }

  Routine OnAnswerError() {
    const bool istimeover = feichuan->active();
    if (!istimeover) co_await seconds(1);
    Hush("T29L5FeichuanFei");
    CountWrong();
    ShowVerdict();
    if (istimeover) {
      cuo->setActive(false);
      shijiandao->setActive(true);
      after(2, [this] { shijiandao->setActive(false); });
    }
    // In a pk the map stays, and SetRocks clears the old rocks.
    if (!IsPk()) after(1, {this, &GamePrimaryT29L5::DoGameFadeOut});
    co_await seconds(IsPk() ? 2 : 2.5);
  }

  void DoGameFadeOut() {
    feichuan->setActive(false);
    lasers->destroyChildren();
    Say("T29L5TimukuangTuichang");
    tween(dituRoot, 1).xTo(-1400).then([this] { rocks->destroyChildren(); });
  }
};
COMPONENT(GamePrimaryT29L5)

// A laser.
class T29L5Jiguang : public GamePiece<GamePrimaryT29L5> {
 public:
  static constexpr double range = 1200, flightTime = 1.8;

  void start() override {
    // Ends the flight at its range: 1.8 seconds at about 667 units a second make 1200.
    after(flightTime, [this] { node().destroy(); });
  }
  void update() override {
    GamePrimaryT29L5& game = instance();
    if (const Ref<Node> enemy = game.FlyShot(node(), float(range / flightTime * Time::delta), *game.enemyRoot))
      game.DestryAEnemy(enemy);
  }
};
COMPONENT(T29L5Jiguang)

}  // namespace app
