// A car on a road of three lanes. A sum is shown, three boxes come rolling, and the child steers into the one with the
// answer. Three right boxes pass a run; two wrong ones lose it. The lesson and the challenge bring their tables.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/Lanes.h"
#include "app/games/common/Sums.h"
#include "app/games/units19-24/Stagecraft.h"

namespace app {

// PlayLayer sets up a run and asks its sums, while two per-frame methods do the rest: update moves
// road and boxes, and GameUpdate judges the meeting of car and boxes, on which AnswerSums goes on.
class CarSumGame : public LessonGame {
 public:
  Ref<Lanes> car;
  Ref<EndlessScroll> bg;
  Ref<HealthCells> hp;
  Ref<Node> bombBox, sumBoard, bang;
  Ref<Text> questionText;
  FIELDS(LessonGame, car, bg, hp, bombBox, sumBoard, bang, questionText)

  void update() override {
    LessonGame::update();
    if (!roadMoves) return;
    // One road length passes in useTime, whatever the frame rate: with 4 s that is 320 units a
    // second. Road and boxes share this distance, so the boxes seem to stand on the road.
    const float way = roadPeriod * float(Time::delta / run.useTime);
    bg->Advance(way);
    if (boxesRoll) bombBox->position.x = std::max(bombBox->position.x - way, bombBoxExitPos);
  }

 protected:
  struct Run {
    Sum::Range range;
    double useTime, waitTime, useStartTime;  // seconds: of a length of road, before the boxes, after a hit
  };
  virtual Run RunOf(int round) const = 0;
  virtual float FontOf(const Sum&) const { return 52; }

  CarSumGame() {
    resultType = ChuangGuan;
    isGameStart = false;
    countsFeedback = false;
    ConstReplayQuestionTime = 0;
    stroke = {{-250, -120}, {-250, 20}};
  }

 private:
  static constexpr float startPos = -847, stopPos = -377, exitPos = 940;
  static constexpr float roadPeriod = 1280, bombBoxExitPos = -1920;
  static constexpr float dontMoveDistance = 288, hitBoxDistance = 144;
  static constexpr int carHP = 2, answersNeeded = 3, rowCount = 3;

  Run run = {};
  Sum sum;
  std::vector<int> result;  // by lane
  // boxesCome ends when the boxes are judged; boxesRoll stays set, so those that were not hit
  // still roll out of sight.
  bool roadMoves = false, boxesRoll = false, boxesCome = false;

  Node& BoxOf(int lane) const { return bombBox->nth(lane); }

  Routine Play() override {
    co_await ShowTitle(4);
    isGameStart = true;
    PlayRounds();
  }

  Routine PlayLayer(int round) override {
    run = RunOf(round);
    ResetGame();
    if (round > 1 && !IsPk()) co_await seconds(1);
    co_await StartCarMove();
    co_await AnswerSums();
    co_await EndRun(round);
  }

  void ResetGame() {
    roadMoves = boxesRoll = boxesCome = false;
    hp->Fill(carHP);
    bg->Reset();
    sumBoard->setActive(false);
    bombBox->position.x = 0;
    car->Put(1);
    car->moved = [this] { Say("T20L5CarUpDown"); };
    car->node().position.x = startPos;
  }

  void Drive(bool drives) {
    roadMoves = drives;
    car->node("smoke").setActive(hp->left() < carHP);
    if (!drives) return Hush("T20L5CarMove");
    StartLoop("T20L5CarMove");
    car->node().anim().play(hp->left() == carHP ? "che1" : "che2", Loop);
  }

  Routine StartCarMove() {
    Drive(true);
    // Drive has started the sound and the clip, but the road must stand still while the car itself
    // drives in. From stopPos on, the car keeps its x and the road moves instead.
    roadMoves = false;
    co_await tween(car->node(), 1).xTo(stopPos);
    roadMoves = true;
    OpenCtrl();
    co_await Ready();
    co_await seconds(1);
    if (currentRound == 1 && !firstAnswerDecides()) car->Move(1 - car->lane());  // as the hand may have led it away
  }

  Routine AnswerSums() {
    // Only a right answer adds one; a wrong one costs health instead. The loop therefore ends on a
    // right answer when the run is won and on a wrong one when it is lost, which is why EndRun can
    // read isPass.
    for (int answered = 0; answered < answersNeeded && hp->left() > 0; answered += isPass) {
      ShowQuestion();
      after(run.waitTime, [this] { BombBoxDisplay(); });
      co_await Act();
      BoxOf(car->lane()).setActive(false);
      flash(*bang, BoxOf(car->lane()));
      if (isPass) co_await BreakThrough();
      else co_await Crash();
    }
  }

  void ShowQuestion() {
    sum = Sum::Draw(run.range);
    questionText->size = FontOf(sum);
    questionText->text = sum.Written() + "=?";
    sumBoard->setActive(true);
    sumBoard->anim().play("pop");
    Say("T20L5Question");
  }

  // Runs waitTime after the question. All three boxes are switched on again because the last hit
  // hid one of them.
  void BombBoxDisplay() {
    result = answersBeside(sum.answer, rowCount, run.range.answerMax);
    for (int lane = 0; lane < rowCount; ++lane) {
      setText(BoxOf(lane).child("num"), result[size_t(lane)]);
      BoxOf(lane).setActive(true);
    }
    bombBox->position.x = 0;
    boxesRoll = boxesCome = true;
  }

  void GameUpdate() override {
    if (!boxesCome) return;
    // Box 0 stands for all three: its place within bombBox plus that of bombBox, less the car's.
    // Steering closes at 288 and the lane is judged at 144, so at 320 units a second the lane is
    // settled 0.45 s ahead.
    const float gap = bombBox->position.x + BoxOf(0).position.x - car->node().position.x;
    if (gap <= dontMoveDistance) CloseCtrl();
    if (gap > hitBoxDistance) return;
    // Cleared before the decision, so that one set of boxes is judged once.
    boxesCome = false;
    Decide(result[size_t(car->lane())] == sum.answer);
  }

  void ShowAnswer() { questionText->text = sum.Written() + "=<c=#1B7F3C>" + std::to_string(sum.answer) + "</c>"; }

  Routine BreakThrough() {
    ++currectCount;
    Say("T20L5Bomb1");
    ShowAnswer();
    SoundMgr::Instance()->PlayCorrect();
    co_await seconds(run.useStartTime);
  }

  Routine Crash() {
    CountMiss();
    Say("T20L5Bomb2");
    ShowAnswer();
    car->node().anim().play(hp->Lose() > 0 ? "zhendong1" : "zhendong2");
    // Road and remaining boxes halt while the answer is shown. After the last hit they stay
    // halted, as the method returns before driving on.
    Drive(false);
    SoundMgr::Instance()->PlaySoundError();
    co_await seconds(run.useStartTime);
    if (hp->left() == 0) co_return;
    Drive(true);
    co_await seconds(1.5);
  }

  Routine EndRun(int round) {
    // Only the road stops here: after a won run the engine sound goes on while the car drives out,
    // and Drive(false) ends it 2 s later, when that tween is over.
    roadMoves = false;
    ShowMark(isPass);
    if (isPass) {
      EndQuestion();
      ShowRounds(round);
      SoundMgr::Instance()->PlayEffectCurrect();
      tween(car->node(), 2).xTo(exitPos).ease(Ease::Linear);
    } else {
      SoundMgr::Instance()->PlayEffectError();
    }
    Say(isPass ? "T20L5PassLevel" : "T20L5FailLevel");
    co_await seconds(2);
    Drive(false);
    constexpr int layers = 10;  // of a challenge
    if (IsPk() || (isPass && round == (isChallenge() ? layers : roundCount))) co_return;
    Wipe();
    co_await seconds(0.1);
  }
};

}  // namespace app
