// Three robots march down three lanes, each with a number. The child strikes the one that carries the result of the sum
// before any of them arrives; one that is struck wrongly marches on faster.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/common/Lanes.h"
#include "app/games/common/LaserLine.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "app/ui/InputMgr.h"
#include "engine/lists.h"

namespace app {
namespace {

struct Question {
  std::string sum;
  int answer;
  std::vector<int> numbers;  // of the enemies
};

Question InitQuestion(int level) {
  const auto text = [](int a, const char* sign, int b) { return std::to_string(a) + sign + std::to_string(b) + " = "; };
  const int a = Random::between(2, 9);
  const int b = level == 3 ? Random::between(10 - a, 8) : Random::between(1, a - 1);
  Question made;
  if (level == 1) made = {text(b, " + ", a - b), a};
  else if (level == 2) made = {text(a, " - ", b), a - b};
  else made = {Random::between(0, 1) ? text(a, " + ", b) : text(b, " + ", a), a + b};
  made.numbers = level == 3 ? Random::distinct(3, 10, 18) : Random::distinct(3, 2, 9);
  if (!isAmong(made.numbers, made.answer)) Random::pick(made.numbers) = made.answer;
  return made;
}

}  // namespace

struct GamePrimaryT18L1 : ActionGame {
  static constexpr float unit = 72, orgMoveSpeed = 2 * unit, hammerReach = 7 * unit, maxAttackDistance = 15 * unit;
  static constexpr float standsAt = -490, startAt = 570, finishLine = -590, touching = 100;
  static constexpr float panelShown = 200, panelHidden = 560;

  Ref<Lanes> player;
  Ref<Steering> steering;
  Ref<LaserLine> bullet;
  Ref<Node> robots, timu, hammer, aim;
  FIELDS(ActionGame, player, steering, bullet, robots, timu, hammer, aim)

  struct Enemy {
    Ref<Node> node;
    int number = 0;
    float moveSpeed = orgMoveSpeed;
    bool isMove = false, isDead = false;
  };
  std::vector<Enemy> enemies;  // by lane
  Question task;
  bool isAnswerRight = false;
  static constexpr int none = -1;
  struct EarlyPress {
    int lane;
    bool strikes;  // by remote; a finger's tap on another lane only leads him there
    bool operator==(const EarlyPress&) const = default;
  };
  Early<EarlyPress> early{*this};
  int standsThen = 1;     // the lane to which the remote's early steps lead him
  int tappedLane = none;  // the bear's own: he strikes as soon as he stands there
  bool hasAimed = false;  // with a finger, in this level
  Routine strike;

  GamePrimaryT18L1() {
    titleTime = 5;
    isGameStart = true;
    introduces = false;
    lastOutcome = 5;
    early.keepsOrder = early.takesRepeats = true;
    choices.keepsOrder = true;  // the arrow keys' steps, too
  }

  Node& hero() const { return player->node(); }

  Routine Prologue() override {
    for (int lane = 0; lane < 3; ++lane) {
      Touch& robot = robots->nth(lane).add<Touch>();
      robot.atOnce = true;
      robot.click.add([this, lane] { OnClick(lane); });
    }
    player->Put(1);
    Say("T18L1Walk");
    tween(hero(), 1.5).xTo(standsAt);
    co_await seconds(2);
  }

  Routine StartGame(int level) override {
    // Who has lost the level is helped in the next try, also where hints are off.
    tipsAlways = !isPass && errorCount > 0;
    tipMaxTime = IsPk() ? 4 : tipsAlways ? 2.5 : HUGE_VAL;  // seconds; after the usual ten the robots have marched past
    Ask("算一算，点两下拿着答案的机器人！", introduction(1));
    task = InitQuestion(level);
    isAnswerRight = hasAimed = false;
    standsThen = player->lane();
    setText(timu->child("Text"), task.sum + "?");
    Say("T18L1TitleMove");
    tween(timu, 0.5).yTo(panelShown);
    enemies.clear();
    for (Node* robot : robots->children()) {
      enemies.push_back({robot, task.numbers[enemies.size()]});
      robot->position.x = startAt;
      robot->setActive(true);
      robot->anim().play("enter");
      setText(robot->child("shuzi"), enemies.back().number);
    }
    co_await seconds(2);
    for (Enemy& enemy : enemies) {
      enemy.isMove = true;
      enemy.node->anim().play("zou", Loop);
      if (enemy.number == task.answer) right = enemy.node;
    }
  }

  // ---- before they set out, a press waits for them ----

  void update() override {
    ActionGame::update();
    if (IsPlaying() || GetPause()) return;
    standsThen = std::clamp(standsThen + Input::pressed(Key::Up) - Input::pressed(Key::Down), 0, 2);
    if (InputMgr::GetKeyDown(KeyCodeInput::Enter)) early.Keep({standsThen, true});
  }
  void TakeEarly() {
    const bool isBusy = !IsControl() || steering->Pressed() != Cell() || ChangesLane() || tappedLane != none;
    if (isBusy || !early.Holds()) return;
    const EarlyPress press = *early.Take();
    OnClick(press.lane);
    if (press.strikes) tappedLane = press.lane;
  }

  // ---- the march ----

  void GameUpdate() override {
    TakeEarly();
    if (tappedLane != player->lane()) tappedLane = none;
    const bool isThere = tappedLane != none && !ChangesLane();
    if (isThere) tappedLane = none;
    if (steering->Fired() || isThere) Attack();
    ShowAim();
    for (Enemy& enemy : enemies) {
      if (enemy.isDead) continue;
      Vec& place = enemy.node->position;
      if (enemy.isMove) place.x -= enemy.moveSpeed * float(Time::delta);
      const Vec way = place - hero().position;
      const bool meetsHero = !isAnswerRight && std::abs(way.x) < touching && std::abs(way.y) < touching;
      if (meetsHero) hero().anim().play("wrong");
      if (meetsHero || place.x < finishLine) return Decide(isAnswerRight);
    }
  }

  // ---- strikes ----

  // The ring shows whom the bear would strike. A finger sees it once it has sent him to a robot, and taps again:
  // before, it would look like a hint.
  void ShowAim() {
    const Enemy& ahead = enemies[size_t(player->lane())];
    aim->setActive((ByRemote() || hasAimed || strike.running()) && !ahead.isDead &&
                   ahead.node->position.x > hero().position.x);
    aim->position = ahead.node->position;
  }

  void OnClick(int lane) {
    if (!IsPlaying()) early.Keep({lane, false});
    if (!IsControl()) return;
    const bool isHelped = IsPk() && Finger->active();
    Acted();
    if (lane == player->lane()) {
      tappedLane = lane;
      return;
    }
    hasAimed = true;
    player->Move(lane - player->lane());
    if (isHelped) DoTipContent();  // until the bear has struck, too
  }
  bool ChangesLane() const { return std::abs(hero().position.y - player->places[size_t(player->lane())]) > 1; }

  void Attack() {
    const size_t lane = size_t(player->lane());
    const float distance = enemies[lane].node->position.x - hero().position.x;
    if (ChangesLane() || enemies[lane].isDead || distance < 0 || distance > maxAttackDistance) return;
    strike = SelectAttack(lane, distance >= hammerReach);
  }

  Routine SelectAttack(size_t lane, bool isGun) {
    constexpr double half = 0.5, swing = 0.3;
    const Ref<Node> robot = enemies[lane].node;
    CloseCtrl();
    if (isGun) {
      hero().anim().play("hint");
      co_await seconds(half);
      Say("T18L1LaserAttack");
      co_await bullet->Play(hammer, robot, half);
    } else {
      Say("T18L1HammerAttack");
      tween(hammer, swing).moveTo({robot->position.x - hero().position.x - touching, 50}).turnTo({0, 0, -70}).yoyo();
      co_await seconds(swing);
    }
    OpenCtrl();
    if (isAnswerRight || enemies[lane].number == task.answer) Dead(enemies[lane]);
    else AnswerError(lane);
  }

  void Dead(Enemy& enemy) {
    if (enemy.node->position.x <= hero().position.x) return;
    if (!std::exchange(isAnswerRight, true)) SoundMgr::Instance()->PlaySoundCorrect();
    WriteResult();
    Say("T18L1EnemyHit");
    enemy.isDead = true;
    right = {};  // the others may be struck in any order
    enemy.node->anim().play("fall").then([robot = enemy.node] { robot->setActive(false); });
    if (std::ranges::all_of(enemies, &Enemy::isDead)) Decide(true);
  }

  void WriteResult() { setText(timu->child("Text"), task.sum + std::to_string(task.answer)); }
  Routine ShowWhatWasRight() override {
    WriteResult();
    PulseResult();
    co_return;
  }
  void DoTipContent() override { PulseResult(); }  // a hand would point where the robot was
  void PulseResult() {
    for (const Enemy& enemy : enemies)
      if (enemy.number == task.answer) tween(enemy.node->child("shuzi"), 0.25).scaleTo(1.6f).yoyo(6);
  }

  void AnswerError(size_t lane) {
    Enemy& enemy = enemies[lane];
    SoundMgr::Instance()->PlaySoundError();
    enemy.isMove = false;
    enemy.moveSpeed += unit;
    enemy.node->anim().play("huidacuowu").then([this, lane] {
      enemies[lane].isMove = true;
      enemies[lane].node->anim().play("zou", Loop);
    });
  }

  Routine ShowOutcome(bool isPassed) override {
    aim->setActive(false);
    strike.stop();  // the level is decided: a strike that is under way changes nothing
    chosen = timu;
    co_await ActionGame::ShowOutcome(isPassed);
    if (isPassed && IsPk()) co_return;
    if (isPassed && currentRound == lastRound()) {
      Say("T18L1NpcRun");
      co_await tween(hero(), 3).xTo(1000).ease(Ease::InQuad);
    } else {
      tween(timu, 0.5).yTo(panelHidden);
      co_await seconds(1);
    }
  }
};
COMPONENT(GamePrimaryT18L1)

}  // namespace app
