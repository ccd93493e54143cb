// A rabbit runs, and the child makes it jump over rocks and duck under beehives. A run is passed with three keys at its
// flag. The lesson and the challenge bring their tables.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/ArcadeWidgets.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/common/Steering.h"
#include "app/games/units19-24/RunnerCourse.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/ActionGame.h"

namespace app {

// Moves the world past a rabbit that stays at one x: Scroll() shifts the scenery and the items and
// brings new ones, Control() turns the steering into jumps and ducks, and then Touch() acts on
// whatever overlaps the rabbit. When the time is up the world stops and MoveTween() sends the
// rabbit on to the flag, where the keys decide. Jumping and ducking are kept as seconds since each
// began, so a large enough value means that it is over. StartGame() resets these clocks and the
// course before each run.
class RunnerGame : public ActionGame {
 public:
  Ref<Node> Mimile, Backgrounds, Borns, Barriers, Go321;
  Ref<TopUI> UI;
  Ref<Steering> steering;
  Ref<MobileControl> pad;
  Ref<Picture> progress;
  double jumpTime = 0;  // seconds
  FIELDS(ActionGame, Mimile, Backgrounds, Borns, Barriers, Go321, UI, steering, pad, progress, jumpTime)

  void start() override {
    constexpr float bannerY = 150;  // clear of what the rabbit has run into
    ActionGame::start();
    dui->position.y = cuo->position.y = bannerY;
  }

 protected:
  struct Run {
    double CurrentLevelTime;  // seconds
    float CurrentLevelSpeed;  // units a fixed step
    double bornInterval = 2;
  };
  virtual Run RunOf(int round) const = 0;
  // Counts from 1, as StartGame() subtracts one to find the background.
  virtual int SceneOf(int round) { return round; }
  virtual void ShowTimeLeft(double /*seconds*/) {}

  RunnerGame() {
    isGameStart = true;  // the title counts as play
    lastOutcome = 3;
    resultType = ChuangGuan;
    introduces = false;
    ConstReplayQuestionTime = 0;
    presses = {"Up", "Down", "Down", "Down"};  // to duck is to hold it
  }

 private:
  static constexpr Vec markPosition = {-380, 0};
  static constexpr float jumpHeight = 230;
  // A tap ducks for 1 second. Holding stops the clock at 0.5, so the rabbit stays low for another
  // 0.5 second after release.
  static constexpr double duckTime = 1, duckHeldAt = 0.5;
  static constexpr double keptFor = 0.4;  // seconds: so long before it lands the next jump may be asked for
  static constexpr float standing = 120, ducked = 60, halfWidth = 26;  // of the rabbit
  static constexpr float bornAt = 860, flagAt = 700, goneAt = -900, screenWidth = 1600;
  static constexpr float BornPosition[] = {60, 250};  // heights of the keys

  Run run = {};
  RunnerCourse course;
  Ref<Node> scene;
  float scenerySpeed = 0;  // of the far hills: that of the first run
  double curTimer = 0, bornTimer = 0;
  double jumped = HUGE_VAL, duckedFor = duckTime;  // seconds since each began
  double sinceUp = HUGE_VAL;                       // since a jump was asked for
  bool isHongqi = false;
  Tween runningOff;

  bool isJump() const { return jumped < jumpTime; }
  bool isLow() const { return duckedFor < duckTime; }

  Routine StartGame(int round) override {
    if (IsPk()) round = 1;  // a battle is always the shortest run
    run = RunOf(round);
    course = {};
    curTimer = bornTimer = 0;
    jumped = sinceUp = HUGE_VAL;
    duckedFor = duckTime;
    isHongqi = false;
    ShowProgress();
    Show("跳过石头，按住躲蜂窝，拿三把钥匙！");
    UI->Reset();
    pad->SetActive(false);
    Go321->setActive(false);
    Mimile->setActive(false);
    Mimile->position = markPosition;
    // Hidden items are not lost: New() takes them up again.
    Barriers->hideChildren();
    co_await SwitchTo(Backgrounds->nth(SceneOf(round) - 1));
    Mimile->setActive(true);
    Mimile->child("body").scale = {1, 1, 1};
    Mimile->anim().reset();
    Say("T20L1321go");
    co_await countIn(*this, Go321, 3.4);
    Mimile->anim().play("pao", Loop);
    pad->SetActive(true);
  }

  Routine SwitchTo(Ref<Node> next) {
    constexpr double slide = 3;  // seconds
    const Ref<Node> last = std::exchange(scene, next);
    for (Node* other : Backgrounds->children()) {
      other->setActive(next == *other || last == *other);
      other->position.x = 0;
    }
    // The first scene has nothing to slide away. Its speed is kept for the far hills in all later
    // runs.
    if (!last) {
      scenerySpeed = run.CurrentLevelSpeed;
      co_return;
    }
    Say("T20L1SwitchScene");
    if (last != next) {
      next->position.x = screenWidth;
      tween(next, slide).xTo(0).ease(Ease::Linear);
      // Both scenes move 1600 in the same time at an even pace, so their edges stay together
      // without a gap.
      tween(last, slide).xTo(-screenWidth).ease(Ease::Linear).then([last] { last->setActive(false); });
    }
    co_await seconds(slide);
  }

  void GameUpdate() override {
    if (curTimer < run.CurrentLevelTime) Scroll();
    if (IsControl()) Control();
    // Comes after the moves above, so that touches are judged by this frame's places.
    for (Node* item : Barriers->children())
      if (item->active() && IsTouched(*item)) Touch(*item);
  }

  void ShowProgress() {
    progress->filled = float(std::min(1., curTimer / run.CurrentLevelTime));
    ShowTimeLeft(std::max(0., run.CurrentLevelTime - curTimer));
  }

  // ---- what comes along ----

  void Scroll() {
    // Speeds are given per fixed step, so a frame twice as long as a step moves everything twice
    // as far.
    const float steps = float(Time::delta / Time::step);
    scene->child("far").get<EndlessScroll>().Advance(scenerySpeed * steps / 2);
    scene->child("near").get<EndlessScroll>().Advance(run.CurrentLevelSpeed * steps);
    for (Node* item : Barriers->children()) {
      item->position.x -= run.CurrentLevelSpeed * steps;
      if (item->position.x < goneAt) item->setActive(false);
    }
    curTimer += Time::delta;
    bornTimer += Time::delta;
    ShowProgress();
    const double timeLeft = run.CurrentLevelTime - curTimer;
    // The exchange lets the flag come only once, though this holds in every frame of the last
    // second.
    if (timeLeft < 1 && !std::exchange(isHongqi, true)) New("hongqi", {flagAt, 0});
    if (bornTimer < run.bornInterval || !RunnerCourse::HasRoom(timeLeft)) return;
    // Keeps the remainder: at 2.03 seconds 0.03 stays, so late frames do not add up and cost an
    // item that course.Next() has counted on.
    bornTimer -= run.bornInterval;
    const RunnerCourse::Item item = course.Next(timeLeft, run.bornInterval);
    if (item == RunnerCourse::Rock) New("rock", {bornAt, 0});
    else if (item == RunnerCourse::Hive) New("hive", {bornAt, 0});
    else New("qipao", {bornAt, BornPosition[item == RunnerCourse::HighKey]});
  }

  void New(const std::string& name, Vec place) {
    const auto isSpare = [&](const Node* item) { return !item->active() && item->name().starts_with(name); };
    const auto spare = std::ranges::find_if(Barriers->children(), isSpare);
    // A clone is made only when no hidden item of this kind is left. Callers must therefore set
    // whatever else an item may have changed.
    Node& item = spare == Barriers->children().end() ? Borns->child(name).clone(Barriers) : **spare;
    item.position = place;
    item.setActive(true);
  }

  bool IsTouched(Node& item) const {
    const Node& body = item.child("hitBox");
    const Vec off = item.position + body.position - Mimile->position;
    // The rabbit's position is at its feet, so its middle lies half its height above. Standing it
    // covers 0 to 120, ducked 0 to 60, and at the top of a jump 230 to 350.
    const float height = isLow() ? ducked : standing;
    return std::abs(off.x) < body.size.x / 2 + halfWidth && std::abs(off.y - height / 2) < (body.size.y + height) / 2;
  }

  void Touch(Node& item) {
    if (item.name().starts_with("hongqi")) return Decide(UI->IsSuccess());
    if (!item.name().starts_with("qipao")) return ShuaiDao();
    Say("T20L1GetKey");
    flash(node("sparkle"), item);
    // Hidden at once, or the same key would count again in the next frame.
    item.setActive(false);
    UI->Add();
  }

  // ---- the rabbit ----

  void Control() {
    // A rabbit in the air lands first, since MoveTween() moves it only sideways.
    if (curTimer >= run.CurrentLevelTime && !isJump()) return MoveTween();
    const int held = steering->Held().row, pressed = steering->Pressed().row;
    const bool wantsDown = held > 0 || pressed > 0;
    // Past 0.5 second a new press no longer holds the old duck but starts a fresh one through
    // Down().
    const bool holdsDuck = wantsDown && isLow() && duckedFor <= duckHeldAt;
    // Only the remote's key jumps on while it is held.
    if (pressed < 0 || (held < 0 && Input::held(Key::Up))) sinceUp = 0;
    // A press up to 0.4 second before landing still counts. Jump() clears the request, so one
    // press gives one jump.
    if (sinceUp < keptFor && !isJump() && !wantsDown) Jump();
    if (wantsDown && !isJump() && !holdsDuck) Down();
    sinceUp += Time::delta;
    jumped += Time::delta;
    duckedFor = holdsDuck ? std::min(duckedFor + Time::delta, duckHeldAt) : duckedFor + Time::delta;
    const float flown = float(std::min(1., jumped / jumpTime));
    // A parabola: 0 at both ends, 172.5 after a quarter of the jump and 230 halfway. With no jump
    // under way flown is 1, which keeps the rabbit on the ground.
    Mimile->position.y = 4 * jumpHeight * flown * (1 - flown);
    Mimile->child("body").scale = isLow() ? Vec{1.15f, ducked / standing, 1} : Vec{1, 1, 1};
  }

  void Jump() {
    Say("T20L1Jump");
    jumped = 0;
    sinceUp = HUGE_VAL;
    duckedFor = duckTime;
    Mimile->anim().playThenLoop("tiao", "pao");
  }
  void Down() {
    Say("T20L1Down");
    duckedFor = 0;
  }

  void MoveTween() {
    CloseCtrl();
    Mimile->child("body").scale = {1, 1, 1};
    // Runs from -380 to 900, beyond the 700 at which the flag appears, so the rabbit is sure to
    // reach it.
    runningOff = tween(Mimile, 3).moveBy({1280, 0});
  }

  void ShuaiDao() {
    Say("T20L1Shuaidao");
    Mimile->anim().play("shibai");
    // A rabbit hit in mid-jump would otherwise hang in the air.
    tween(Mimile, 0.4).yTo(0).ease(Ease::InQuad);
    Decide(false);
  }

  // The rabbit has reached the flag unhurt, so the child is told why it has lost.
  Routine TellOfMissingKeys() {
    const std::string words = "还差钥匙哦！";
    Show(words);
    // The words show at once but are spoken only after the losing sound has had its turn.
    co_await Listen();
    Say(words);
  }

  Routine ShowOutcome(bool isPassed) override {
    // Only a rabbit on its final run can lose at the flag; one that fell earlier has no such tween
    // running.
    const bool lacksKeys = !isPassed && runningOff.running();
    EndQuestion();
    Say(isPassed ? "T20L1Success" : "T20L1Lose");
    SoundMgr::Instance()->PlayClip(isPassed ? SoundEnum::soundGamePass : SoundEnum::soundGameLose);
    ShowMark(isPassed);
    if (lacksKeys) TellOfMissingKeys();
    co_await seconds(3);
    // Ends the final run before the next StartGame() puts the rabbit back, or the tween could go
    // on moving it.
    runningOff.stop();
  }
};

}  // namespace app
