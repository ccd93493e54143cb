// A diver fetches a key among spikes, fish and vents, and reaches the gate before the oxygen is gone.
#include "app/games/common/Battle.h"
#include "app/games/common/Steering.h"
#include "app/games/units19-24/StoryGame.h"
#include "app/gameshell/OtherEx.h"

namespace app {

class GamePrimaryT23L2 : public StoryGame {
 public:
  std::vector<std::string> courses;
  Ref<Node> parts, game2d, levelScene, player, oxygen, energy, roundArea;
  Ref<Steering> steering;
  FIELDS(StoryGame, courses, parts, game2d, levelScene, player, oxygen, energy, roundArea, steering)

  GamePrimaryT23L2() {
    pace = {.title = 5, .introduce = 5, .start = 5, .roundEnd = 0};
    stroke = {{-500, -220}, {-420, -220}, {-500, -140}, {-500, -220}};
  }

 private:
  enum Kind : char {
    Water = '.',
    Rock = '#',
    Gate = 'G',
    Door = 'D',
    Key = 'K',
    ButtonClick = 'B',
    DiCi = '^',
    Fish = 'F',
    Octopus = 'O',
    Smoke = 'S',
    DianMan = 'E'
  };
  struct Thing {
    Kind kind;
    Ref<Node> node;
    Vec home;
    double timer = 0;
  };
  static constexpr Grid grid = {.columns = 26, .rows = 12, .size = 160};
  static constexpr float startPos = -2100, targetPos = -1700, gateAt = 1560, speed = 500, sinking = 130, radius = 50;
  static constexpr int units = 10, hitUnits = 2, alarmUnits = 4;
  static constexpr double hurtTime = 1;
  std::string map;
  std::vector<Thing> things;
  Vec moveDir;
  double breathed = 0, hurtUntil = 0, clock = 0;
  int currentOxygen = units, currentEnegy = units;

  void Introduce() override {
    SayInLoop("T23L2HaiDiPaoPao", 0.6f);
    const Ref<RoundContent> stick = OtherEx::Add<RoundContent>(roundArea);
    stick->frontObject = roundArea->child("Direction");
    stick->maxDistance = 60;
    stick->onDirection = [this](Vec way, float strength) { moveDir = way * strength; };
    stick->onPointerUp = [this] { moveDir = {}; };
    stick->SetCanPress(true);
  }

  Routine OnStart(int round) override {
    do {
      InitScene(round);
      Ask("推动摇杆，找到钥匙，游出大门！", introduction());
      Battle::Enter(*this, player, {targetPos, 0}, startPos - targetPos, 1.9);
      co_await seconds(2);
      co_await Act();
      EndQuestion();
      if (isPass) tween(player, 1.9).xTo(-startPos);
      else Die();
      co_await seconds(isPass ? 1 : 2);
      Count(isPass);
      FinalVerdict(isPass, 2);
      co_await seconds(2.05);
    } while (!isPass);
  }
  void Die() {
    Say("T23L2SiWang");
    player->anim().play("siwang");
  }

  void InitScene(int round) {
    for (Node* old : levelScene->children()) old->destroy();
    things.clear();
    map = courses[size_t(round - 1)];
    for (const Cell cell : grid.Cells()) {
      const Kind kind = Kind(map[grid.IndexOf(cell)]);
      if (kind == Water) continue;
      Node& made = parts->child(std::string(1, kind)).clone(levelScene);
      made.position = grid.PlaceOf(cell);
      if (kind != Rock) things.push_back({kind, made, made.position, kind == Smoke ? Between(1.5, 4) : 0});
    }
    breathed = hurtUntil = clock = 0;
    ShowBar(*oxygen, currentOxygen = units);
    ShowBar(*energy, currentEnegy = units);
    player->scale.x = 1;
    game2d->position = {1200, 0};
  }
  static void ShowBar(Node& bar, int left) {
    for (Node* unit : bar.children()) unit->alpha = IndexOf(*unit) < left ? 1 : 0.15f;
  }

  void update() override {
    StoryGame::update();
    const Vec target = {-std::clamp(player->position.x, -1200.f, 1200.f),
                        -std::clamp(player->position.y, -600.f, 600.f)};
    game2d->position += (target - game2d->position) * std::min(1.f, 4 * float(Time::delta));
    clock += Time::delta;
    for (Thing& thing : things) MoveHazard(thing);
  }

  void MoveHazard(Thing& thing) {
    const float phase = float(std::fmod(clock, 6) / 3), there = std::min(phase, 2 - phase);
    if (thing.kind == Fish) {
      thing.node->position = thing.home + Vec{815, 174} * there;
      thing.node->scale.x = phase < 1 ? -1 : 1;
    }
    if (thing.kind == Octopus) thing.node->position = thing.home + Vec{0, -700} * there;
    thing.timer -= Time::delta;
    if (thing.timer > 0) return;
    if (thing.kind == Smoke) {
      Node& puff = thing.node->child("yanwu");
      puff.setActive(!puff.active());
      thing.timer = puff.active() ? 1 : Between(1.5, 4);
      if (puff.active() && IsNear(thing.home, 600)) Say("T23L2YanWu");
    } else if (thing.kind == DianMan && IsNear(thing.home, 300)) {
      thing.timer = 3;
      tween(thing.node, 1).yTo(thing.home.y + 200);
      tween(thing.node, 1).delay(1.5).yTo(thing.home.y);
    }
  }

  void GameUpdate() override {
    Move();
    for (Thing& thing : things)
      if (IsPlaying() && thing.node->active()) Touch(thing);
    if (player->position.x > gateAt) Decide(true);
    breathed += Time::delta;
    if (breathed < (70. - 10 * currentRound) / units) return;
    breathed = 0;
    ShowBar(*oxygen, --currentOxygen);
    if (currentOxygen <= alarmUnits) Say("T23L2JiangBao");
    if (currentOxygen == 0) Decide(false);
  }

  void Move() {
    const Vec way = squaredLength(moveDir) > 0.01f ? moveDir : steering->Heading();
    if (way != Vec()) Acted();
    if (std::abs(way.x) > 0.1f) player->scale.x = way.x > 0 ? 1 : -1;
    const Vec step = (way == Vec() ? Vec{0, -sinking} : way * speed) * float(std::min(Time::delta, 0.1));
    for (const Vec part : {Vec{step.x, 0}, Vec{0, step.y}})
      if (IsFree(player->position + part)) player->position += part;
  }
  bool IsFree(Vec place) const {
    const Vec corners[] = {{-radius, -radius}, {-radius, radius}, {radius, -radius}, {radius, radius}};
    return place.x >= targetPos - radius && std::ranges::none_of(corners, [&](Vec corner) {
             const char kind = map[grid.IndexOf(grid.CellAt(place + corner))];
             return kind == Rock || kind == Gate || kind == Door;
           });
  }
  bool IsNear(Vec place, float reach) const { return squaredLength(player->position - place) < reach * reach; }

  void Touch(Thing& thing) {
    if (thing.kind == Smoke) {
      if (thing.node->child("yanwu").active() && IsNear(thing.home + Vec{0, 90}, 120)) Damage(thing);
      return;
    }
    if (thing.kind == Gate || thing.kind == Door || !IsNear(thing.node->position, 100)) return;
    if (thing.kind != Key && thing.kind != ButtonClick) return Damage(thing);
    Say("T23L2YaoShi");
    thing.node->setActive(false);
    Open(thing.kind == Key ? Gate : Door);
  }
  void Open(Kind barrier) {
    std::ranges::replace(map, char(barrier), char(Water));
    for (const Thing& thing : things)
      if (thing.kind == barrier) thing.node->setActive(false);
  }
  void Damage(const Thing& enemy) {
    if (clock < hurtUntil) return;
    hurtUntil = clock + hurtTime;
    Say("T23L2ShouShang");
    if (enemy.kind == DiCi) Say("T23L2DiCi");
    if (enemy.kind == Octopus) Say("T23L2ZhangYu");
    Battle::Perform(*player, "beigongji");
    ShowBar(*energy, currentEnegy -= hitUnits);
    if (currentEnegy <= 0) Decide(false);
  }
};
COMPONENT(GamePrimaryT23L2)

}  // namespace app
