// Snow monsters come along five lanes, a step each turn. In a turn the child moves one ball on the castle's wall, or
// merges two equal ones into one of twice the strength; then all balls fire along their lanes. Beaten monsters leave
// new balls to be shot.
#include <algorithm>
#include <set>
#include <utility>

#include "app/games/units37-42/DefenceActors.h"
#include "app/games/units37-42/Effects.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {
using namespace ZupGame;

struct GamePrimaryT37L5 : ZupGameBasePanel {
  Ref<GameGuide> guide;
  Ref<Node> EnemyCreatePos, BatteryPosGroup, GunGoGroup, EnemyGoGroup, BulletGoGroup, CheckImg, StartImg, GuideGos,
      levelLabel;
  Ref<Node> GunPrefab, Bullet, Boss, Enemy1, EnemyBullet, EnemyDie, BossDie, BulletHit;
  Ref<BatteryT37L5> WaitPos;  // where new balls gather
  FIELDS(ZupGameBasePanel, guide, EnemyCreatePos, BatteryPosGroup, GunGoGroup, EnemyGoGroup, BulletGoGroup, CheckImg,
         StartImg, GuideGos, levelLabel, GunPrefab, Bullet, Boss, Enemy1, EnemyBullet, EnemyDie, BossDie, BulletHit,
         WaitPos)

  using Battery = Ref<BatteryT37L5>;
  static constexpr struct Level {
    int bossRoundIndex, bossHp, initGunLevel;
  } levels[] = {{6, 10, 0},  {6, 10, 0},  {9, 12, 0},  {11, 16, 0}, {13, 18, 1}, {16, 20, 1},
                {11, 24, 1}, {11, 28, 1}, {11, 30, 1}, {13, 36, 1}, {16, 40, 1}};  // the guide's first
  static constexpr int middleBossEvery = 5, mostPickups = 2;                       // rounds; in one round

  std::vector<Battery> batteryList;
  std::vector<Ref<EnemyBase>> enemyList;
  Battery exchangeBattery, curDragBattery, preSelectBattery;  // whose ball is picked; is dragged; lies under that
  int roundIndex = 1;
  int saveBullet = 0;      // monsters beaten since the last ones came
  int maxBulletLevel = 1;  // pickups are weaker than the best ball ever merged
  int bossCreateRow1 = 0, bossCreateEndRow = 0;
  bool hasMoved = false;
  std::set<std::string> told = {"雪怪从哪排来，就把球挪到哪排！"};

  GamePrimaryT37L5() {
    gameType = GamePrimaryType::PassLevel;
    maxGameIndex = 9;
    tipMaxTime = HUGE_VAL;
    ConstReplayQuestionTime = 30;
  }

  // A ball goes into the first lane that calls for one and has none yet, and to a ball that can be won in any case: the
  // question tells of it.
  void AimHand() override {
    stroke.clear();
    const std::vector<int> rows = RowsToGuard();
    if (rows.empty()) return;
    const auto isGuarded = [this](int row) {
      return std::ranges::any_of(batteryList, [=](const Battery& one) { return one->gun && one->row == row; });
    };
    const auto open = std::ranges::find_if_not(rows, isGuarded);
    const int row = MayWinABall() || open == rows.end() ? rows.front() : *open;
    const Battery from = BallFor(row, rows), to = PlaceIn(row, from);
    constexpr Vec upperPart = {0, 32};  // else the screen's edge cuts off a hand at the waiting ball
    if (from && to) stroke = {InScene(from->node(), upperPart), InScene(to->node())};
  }
  Battery PlaceIn(int row, Battery from) const {  // an empty one, if there is any
    Battery best;
    for (const Battery& one : batteryList)
      if (one->row == row && one != from && (!best || (best->gun && !one->gun))) best = one;
    return best;
  }
  // That of a monster near the wall, then, when no new ball waits, of one that can be won, then of the other monsters.
  std::vector<int> RowsToGuard() const {
    std::vector<Ref<EnemyBase>> all = enemyList;
    if (WaitPos->gun) std::erase_if(all, [](const Ref<EnemyBase>& enemy) { return enemy->IsPickup(); });
    std::ranges::stable_sort(all, {}, [](const Ref<EnemyBase>& enemy) {
      return std::pair(enemy->IsPickup() ? 1 : IsNear(*enemy) ? 0 : 2, enemy->node().position.x);
    });
    std::vector<int> rows;
    for (const Ref<EnemyBase>& enemy : all) rows.insert(rows.end(), enemy->rowList.begin(), enemy->rowList.end());
    return rows;
  }
  static bool IsNear(const EnemyBase& enemy) { return enemy.node().position.x < 0; }  // three moves from the wall
  bool MayWinABall() const {
    const auto isPickup = [](const Ref<EnemyBase>& enemy) { return enemy->IsPickup(); };
    const auto isDanger = [](const Ref<EnemyBase>& enemy) { return !enemy->IsPickup() && IsNear(*enemy); };
    return !WaitPos->gun && std::ranges::any_of(enemyList, isPickup) && std::ranges::none_of(enemyList, isDanger);
  }
  // The waiting ball; else one that guards nobody or stands in that lane already; else the farthest monster's.
  Battery BallFor(int row, const std::vector<int>& rows) const {
    if (WaitPos->gun) return WaitPos;
    const auto needed = [&](const Battery& one) {
      return one->row == row ? 0 : rows.end() - std::ranges::find(rows, one->row);
    };
    Battery best;
    for (const Battery& one : batteryList)
      if (one->gun && (!best || needed(one) < needed(best))) best = one;
    return best;
  }

  const Level& level() const { return levels[gameIndex + 1]; }
  int TopGunLevel() const { return int(GunPrefab->children().size()) - 1; }

  Routine GameStart() override {
    rounds->setActive(false);
    for (Node* battery : BatteryPosGroup->children()) batteryList.push_back(battery->get<BatteryT37L5>());
    SetChoices(*BatteryPosGroup);
    for (const Battery& battery : batteryList) {
      Button& button = battery->node().get<Button>();
      button.dragBegin.add([=, this] { OnBallBeginDrag(battery); });
      button.drag.add([=, this](Vec finger) { OnBallDraging(battery, finger); });
      button.dragEnd.add([=, this] { OnBallDragEnd(battery); });
    }
    if (guide->InitGuide(*this, false)) co_await Guide();
    else Say(introduction());
  }

  Routine RefreshGame() override {
    GenerateInitMap();
    CreateEnemyAndBullet();
    ShowStartImg();
    SetChoices(*BatteryPosGroup);
    while (EnemyMove()) {
      co_await seconds(0.3);
      for (hasMoved = false; !hasMoved;) co_await UserOperate();
      co_await seconds(1.8);
      CreateEnemyAndBullet();
      if (!JudgeSuccess()) continue;
      co_await seconds(1);
      chosen = {};
      co_return Correct();
    }
    Error();
  }

  void ClearPreLevelInfo() {
    for (const Ref<Node>& group : {GunGoGroup, EnemyGoGroup, BulletGoGroup}) group->destroyChildren();
    for (const Battery& battery : batteryList) battery->gun = {};
    enemyList.clear();
    curDragBattery = preSelectBattery = {};
    Pick({});
    roundIndex = 1;
    saveBullet = 0;
  }
  void GenerateInitMap() {
    ClearPreLevelInfo();
    setText(levelLabel->child("Text"), std::to_string(gameIndex + 1) + "/10");
    CreatePrepareGun(level().initGunLevel);
  }

  Routine ShowStartImg() {
    Say("T602L4GameStart");
    StartImg->scale = {0.8f, 0.8f, 1};
    StartImg->setActive(true);
    co_await tween(StartImg, 0.4).scaleTo(1.2f).yoyo(5);
    StartImg->setActive(false);
  }

  // ---- balls ----

  Node& CreateTempGun(int gunLevel) {
    Node& gun = GunPrefab->nth(gunLevel).clone(GunGoGroup);
    gun.setActive(true);
    return gun;
  }
  void CreateGun(int gunLevel, Battery battery) {
    if (battery->gun) battery->gun->node().destroy();
    battery->gun = CreateTempGun(gunLevel).get<GunT37L5>();
    battery->gun->Idle();
    battery->ResetGunPos();
  }
  void CreatePrepareGun(int gunLevel) {
    if (WaitPos->GetLevel() <= gunLevel) CreateGun(gunLevel, WaitPos);
  }

  void GunAttack() {
    std::set<int> existEnemyRowList;
    for (const Ref<EnemyBase>& enemy : enemyList)
      existEnemyRowList.insert(enemy->rowList.begin(), enemy->rowList.end());
    bool hasFired = false;
    for (const Battery& battery : batteryList) {
      if (!battery->gun || !existEnemyRowList.contains(battery->row)) continue;
      battery->gun->Attack(*Bullet, *BulletGoGroup);
      hasFired = true;
    }
    if (hasFired) Say("T37L5Shoot");
  }

  // ---- the child's move ----

  void Pick(Battery battery) {
    exchangeBattery = battery;
    CheckImg->setActive(bool(battery));
    if (battery) CheckImg->position = battery->node().position;
  }

  // When no new ball waits, one on the wall is moved, and it may win another. Each is said once, and stands in the line
  // whenever it is so.
  void TellWhichBall() {
    const std::string task = WaitPos->gun    ? "雪怪从哪排来，就把球挪到哪排！"
                             : MayWinABall() ? "挪一个球，打中飘来的球！"
                                             : "把城墙上的球，挪到雪怪那排！";
    if (task == asked || IsGuiding) return;
    if (told.insert(task).second) return Ask(task);
    Show(task);
    asked = task;
  }

  Routine UserOperate() {
    TellWhichBall();
    co_await Choose();
    co_await OnGunPosBtnClick(chosen->get<BatteryT37L5>());
  }

  // A first press picks a ball, a second moves it. An empty place takes the waiting ball at once.
  Routine OnGunPosBtnClick(Battery target) {
    const Battery from = exchangeBattery ? exchangeBattery : target->gun ? Battery() : WaitPos;
    if (!from) co_return Pick(target);
    Pick({});
    if (from == target || !from->gun) co_return;
    Say("T37L5Take");
    hasMoved = true;
    if (Merges(from, target)) co_await Merge(from, target);
    else Exchange(from, target);
  }

  void Exchange(Battery from, Battery target) {
    std::swap(from->gun, target->gun);
    from->SetGunPos();
    target->SetGunPos().then({this, &GamePrimaryT37L5::GunAttack});
  }

  bool Merges(Battery from, Battery target) const {
    return target != WaitPos && from->GetLevel() == target->GetLevel() && from->GetLevel() < TopGunLevel();
  }
  Routine Merge(Battery from, Battery target) {
    co_await from->gun->SetMoveTarget(target->node().position);
    std::exchange(from->gun, {})->node().destroy();
    CreateGun(target->GetLevel() + 1, target);
    maxBulletLevel = std::max(maxBulletLevel, target->GetLevel());
    GunAttack();
  }

  void OnBallBeginDrag(Battery battery) {
    if (curDragBattery || !battery->gun || !canChoice) return;
    Acted();
    Pick({});
    curDragBattery = battery;
    battery->gun->node().toFront();
  }
  Battery BatteryUnderTheBall() const {
    for (const Battery& battery : batteryList)
      if (battery != curDragBattery && battery != WaitPos &&
          battery->node().contains(curDragBattery->gun->node().worldPosition()))
        return battery;
    return {};
  }
  void Preview(Battery battery) {
    if (battery == preSelectBattery) return;
    if (preSelectBattery) preSelectBattery->OnDeselect();
    preSelectBattery = battery;
    if (battery) battery->OnBtnSelect(CreateTempGun(curDragBattery->GetLevel() + Merges(curDragBattery, battery)));
  }
  void OnBallDraging(Battery battery, Vec finger) {
    if (battery != curDragBattery || !battery->gun) return;
    battery->gun->node().setWorldPosition(finger * (1 / World::unit));
    Preview(BatteryUnderTheBall());
  }
  void OnBallDragEnd(Battery battery) {
    if (battery != curDragBattery) return;
    const Battery target = preSelectBattery;
    Preview({});
    curDragBattery = {};
    if (!target || !IsPlaying()) return battery->ResetGunPos();
    exchangeBattery = battery;
    Choice(target->node());
  }

  // ---- the monsters' move ----

  bool EnemyMove() {  // false: one has reached the wall
    for (const Ref<EnemyBase>& enemy : enemyList) {
      if (enemy->IsPickup() || !enemy->HasPassedItsLine()) continue;
      chosen = enemy->node();  // the mark stands beside it
      return false;
    }
    for (const Ref<EnemyBase>& enemy : std::vector(enemyList)) {
      if (enemy->HasPassedItsLine()) DestroyEnmey(enemy);
      else enemy->GoAhead();
    }
    return true;
  }
  void DestroyEnmey(Ref<EnemyBase> enemy) {
    std::erase(enemyList, enemy);
    enemy->node().destroy();
  }

  bool JudgeSuccess() const {
    return roundIndex > level().bossRoundIndex &&
           std::ranges::all_of(enemyList, [](Ref<EnemyBase> enemy) { return enemy->IsPickup(); });
  }

  EnemyBase& Create(Node& prefab, int hp, std::vector<int> rows) {
    Node& made = prefab.clone(EnemyGoGroup);
    made.setIndex(0);  // the light before it falls behind those that are further on
    made.position = EnemyCreatePos->nth(rows.front()).position;
    made.setActive(true);
    const Ref<EnemyBase> enemy = enemyList.emplace_back(made.has<EnemyBase>());
    enemy->Init(hp, std::move(rows));
    enemy->struck = [this](Vec place) { playEffect(*BulletHit, place); };
    enemy->killed = [=, this] { KillEnemy(enemy); };
    return *enemy;
  }

  void CreateEnemyAndBullet() {
    const int lanes = int(EnemyCreatePos->children().size());
    std::vector<int> rows = Random::mixed(lanes);  // those still free
    const auto takeRow = [&rows] {
      const int row = rows.front();
      rows.erase(rows.begin());
      return row;
    };
    if (roundIndex <= level().bossRoundIndex && !CreateBoss(rows))
      Create(*Enemy1, Random::between(std::max(level().initGunLevel + 1, roundIndex - 5), roundIndex - 1), {takeRow()});
    for (int pickups = std::min(saveBullet, mostPickups); pickups > 0 && !rows.empty(); --pickups)
      Create(*EnemyBullet, 1, {takeRow()}).SetBulletLevel(Random::between(level().initGunLevel, maxBulletLevel - 1));
    saveBullet = 0;
    ++roundIndex;
  }

  int* BossRowOf(int round) {  // null: no boss comes then
    if (round == level().bossRoundIndex) return &bossCreateEndRow;
    return round % middleBossEvery == 0 ? &bossCreateRow1 : nullptr;
  }

  // A boss takes two lanes, in which nothing came the round before.
  bool CreateBoss(std::vector<int>& rows) {
    const auto keepFree = [&rows](int upper) {
      std::erase_if(rows, [=](int row) { return row == upper || row == upper + 1; });
    };
    const int* now = BossRowOf(roundIndex);
    if (now) {
      Create(*Boss, now == &bossCreateEndRow ? level().bossHp : roundIndex, {*now, *now + 1});
      keepFree(*now);
    }
    if (int* next = BossRowOf(roundIndex + 1)) {
      for (const int row : rows)
        if (isAmong(rows, row + 1)) *next = row;
      keepFree(*next);
    }
    return now;
  }

  void KillEnemy(Ref<EnemyBase> enemy) {
    const Ref<Node> effect = enemy->IsPickup() ? BulletHit : enemy->type == EnemyType::Boss ? BossDie : EnemyDie;
    playEffect(*effect, enemy->node().worldPosition());
    if (!enemy->IsPickup()) {
      ++saveBullet;
      return DestroyEnmey(enemy);
    }
    std::erase(enemyList, enemy);
    enemy->node().get<Body>().setEnabled(false);
    tween(enemy->node(), 0.5).moveTo(WaitPos->node().position).then([=, this] {
      CreatePrepareGun(enemy->Bulletlevel);
      enemy->node().destroy();
    });
  }

  // ---- the guide: four things are shown, and the child may try one press or drag ----

  Routine Guide() {
    static constexpr struct {
      const char* tip;
      double lasts;
      int areas;
    } steps[] = {{"绣球采集区：拾取到绣球时，绣球自动出现在采集区。", 6, 1},
                 {"绣球放置区：用手指拖动绣球，可以将绣球放在防守的位置上。", 6.5, 1},
                 {"绣球会攻击同一水平线上的敌人。", 4, 1},
                 {"拖动相同的绣球叠加，可以合并成高等级的绣球。", 5.5, 3}};
    const int firstLevel = std::exchange(gameIndex, -1);
    GenerateInitMap();
    GuideGos->setActive(true);
    Routine trying = UserOperate();
    for (size_t guideStep = 0; guideStep < std::size(steps); ++guideStep) {
      const std::string number = std::to_string(guideStep + 1);
      guide->SetGuideArea(node("GuideArea/Guide" + number),
                          {.guideTips = steps[guideStep].tip, .rectGuideAreaCount = steps[guideStep].areas});
      guide->PlayGuideSound("T602L5Guide" + number);
      co_await seconds(steps[guideStep].lasts);
    }
    trying.stop();
    SetCanChoice(false);
    GuideGos->setActive(false);
    guide->PassGuide();
    if (gameIndex < 0) gameIndex = firstLevel;
    co_await seconds(0.5);
  }
};
COMPONENT(GamePrimaryT37L5)

}  // namespace app
