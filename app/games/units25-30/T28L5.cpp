// Baseball against an alien: the rabbit hits each ball back in its lane, until the alien misses one.
#include "app/games/common/Battle.h"
#include "app/games/common/GamePiece.h"
#include "app/gameshell/StepGame.h"
#include "app/ui/InputMgr.h"

namespace app {

// A round is one match, driven by routines and clip marks instead of a loop. DoGameProgress
// pitches; marks in the flight clip reach CheckChoice and then CheckInput through T28L5Bangqiu.
// Swing judges the lane and the timing, and HitBack ends in ReturnBall, which pitches again, or in
// MissBall, which wins. PlayLayer waits in Act until CheckInput or MissBall has called Decide.
class GamePrimaryT28L5 : public StepGame {
 public:
  Ref<Node> buttonRoot, startingText, duojiaoxingren_spine, mimile_spine, huidacuowu_texiao;
  Ref<Anim> bangqiu_animator;
  FIELDS(StepGame, buttonRoot, startingText, duojiaoxingren_spine, mimile_spine, huidacuowu_texiao, bangqiu_animator)

  enum Lane { Left = -1, Middle, Right, NoLane };

  GamePrimaryT28L5() {
    resultType = ChuangGuan;
    showsHow = false;  // the ball is in play, and a hand over the lanes would be taken for its way
  }

  void start() override {
    for (const Lane lane : {Left, Middle, Right}) AddClickEvent(LaneButton(lane), lane);
    StepGame::start();
  }

  // The ball has reached the batting zone.
  void CheckChoice(Lane lane) {
    answerID = lane;
    canShot = true;
    // A lane chosen early is played now; with none chosen yet, the next choice swings at once
    // because canShot is set.
    if (lastChoiceID != NoLane) Swing();
  }

  // The ball passes the rabbit.
  void CheckInput(Lane lane) {
    // A lane was chosen and Swing found no error, so this ball is being hit back and its mark
    // means nothing.
    if (lastChoiceID != NoLane && !isError) return;
    // For a wrong lane the cheer has already begun in Swing.
    if (lastChoiceID == NoLane) duojiaoxingren_spine->anim().play("shengli", Loop);
    const Ref<Node> marker = node("hit" + std::to_string(lane + 2) + "Obj");
    marker->setActive(true);
    after(0.3, [marker] { marker->setActive(false); });
    Burst(*huidacuowu_texiao, LaneButton(lane));
    // The button stays away for the rest of the match; SetUpField brings all of them back.
    LaneButton(lane).setActive(false);
    after(2, [this] { huidacuowu_texiao->setActive(false); });
    Decide(false);
  }

 private:
  struct Match {
    double ballSpeed;
    int errorRate, sureReturns;    // of the alien: percent at first; balls that it never misses
    double reply, nextPitch;       // seconds after the swing; after that
    double lands, jumps, givesUp;  // when it misses: seconds after the swing, twice; after its jump
  };
  static constexpr Match matches[] = {{0.67, 25, 4, 0.5, 0.8, 2, 0.7, 2.5},
                                      {0.8, 25, 3, 0.4, 0.65, 1.5, 0.6, 2.2},
                                      {0.8, 5, 6, 0.4, 0.65, 1.5, 0.6, 2.2}};
  static constexpr double pitchLength = 1.2;  // seconds of the scene's clips
  static constexpr float rabbitPlaces[] = {-452, -67, 293}, alienPlaces[] = {-279, 0, 279}, alienHome = 5;

  Match match = {};
  Lane lastChoiceID = NoLane, answerID = Middle, forceA = Middle;
  Lane mimile_currentID = Middle, duojiaoshou_currentPos = Middle;
  int gameRound = 0, duojiaoshou_errorRate = 0;
  double pitchedAt = 0;
  bool canShot = false, isError = false;

  // Lanes run from -1 to 1, so Left is anniu1 and Right anniu3. NoLane is 2 and must not get here,
  // nor into the tables of places.
  Node& LaneButton(Lane lane) const { return Numbered("anniu", lane + 2); }
  static Lane AnyLane() { return Lane(Random::between(Left, Right)); }
  // The names of flight clips end in two letters, start and goal: Left to Right gives "lr".
  static std::string Letters(Lane from, Lane to) { return {"lmr"[from + 1], "lmr"[to + 1]}; }

  Routine PlayLayer(int round) override {
    match = matches[round - 1];
    SetUpField();
    co_await seconds(3.3);
    startingText->setActive(false);
    // DoGameProgress counts up before it pitches, so the first ball has number 0.
    gameRound = -1;
    duojiaoshou_errorRate = match.errorRate;
    isError = false;
    duojiaoshou_currentPos = forceA = Middle;
    co_await Ready();
    DoGameProgress();
    co_await Act();
    isGameStart = false;
    bangqiu_animator->play("idle");
    CountAnswer(isPass);
    SoundVerdict(isPass);
    ShowVerdict();
    if (isPass) co_await OnAnswerCorrect();
    else co_await OnAnswerError();
    ResetTwoPlayers();
  }

  void SetUpField() {
    isGameStart = true;
    AskTask();
    ResetTwoPlayers();
    // The speed stretches the whole flight with its marks, and Swing needs the same factor to tell
    // how far the ball has come.
    bangqiu_animator->speed = match.ballSpeed;
    bangqiu_animator->play("idle");
    bangqiu_animator->advance(0);
    for (Node* button : buttonRoot->children()) button->setActive(true);
    buttonRoot->position.y = -587;
    Say("T28L5TimukuangYidong");
    tween(buttonRoot, 1).yTo(-236);
    duojiaoxingren_spine->position.x = alienHome;
    mimile_spine->position.x = rabbitPlaces[Middle + 1];
    mimile_currentID = Middle;
    Say("T28l5Kaishi");
    startingText->setActive(true);
    startingText->anim().play("321go");
    startingText->anim().advance(0);
  }

  void ResetTwoPlayers() {
    Battle::idle(*duojiaoxingren_spine);
    Battle::idle(*mimile_spine);
  }

  // ---- a pitch ----

  std::string RandomForce(std::string& byHand) const {
    // The pitch starts from forceA, where the alien stands, and may go to any lane: from Middle to
    // Right it is "flymr", thrown with "r".
    const Lane target = AnyLane();
    byHand = target == Left || forceA == Right ? "l" : "r";
    return "fly" + Letters(forceA, target);
  }

  Routine DoGameProgress() {
    ++gameRound;
    std::string byHand;
    const std::string fromAnim = RandomForce(byHand);
    canShot = false;
    // Cleared before control opens, or the choice for the last ball would swing at this one when
    // it reaches the zone.
    lastChoiceID = NoLane;
    OpenCtrl();
    Say("T28L5DuojiaoshouDazhongBangqiu");
    duojiaoxingren_spine->anim().playThenLoop(byHand == "l" ? "da1" : "da2", "daiji");
    co_await seconds(0.3);
    Say("T28L5JizhongBangqiu");
    bangqiu_animator->play(fromAnim);
    // Taken as the clip starts, 0.3 seconds after the throw began, since the flight is measured
    // from here.
    pitchedAt = Time::now;
  }

  void AddClickEvent(Ref<Node> button, Lane lane) {
    Touch& touch = button->get<Touch>();
    touch.atOnce = true;
    touch.click.add([=, this] {
      if (!IsControl()) return;
      button->scale = {1, 1, 1};
      tween(button, 0.2).scaleTo(1.2f).yoyo();
      OnChoiceGame1(lane);
    });
  }

  void GameUpdate() override {
    for (const auto& [key, lane] : {std::pair(KeyCodeInput::Right, Lane::Right),
                                    {KeyCodeInput::Left, Lane::Left},
                                    {KeyCodeInput::Enter, Middle}}) {
      if (!IsControl() || !InputMgr::GetKeyDown(key)) continue;
      SoundMgr::Instance()->PlayEffectConfirm();
      // Returning after the first key allows one lane in a frame.
      return OnChoiceGame1(lane);
    }
  }

  // Before the ball is near, the choice is only kept.
  void OnChoiceGame1(Lane choiceID) {
    Acted();
    // Control stays open until the swing, so a later choice replaces an earlier one while the ball
    // is far.
    lastChoiceID = choiceID;
    if (canShot) Swing();
  }

  void Swing() {
    constexpr double lastMomentToRun = 0.8;  // of the flight
    CloseCtrl();
    // Must be worked out before MoveRabbit, which makes the chosen lane the current one.
    const bool runs = mimile_currentID != lastChoiceID;
    // The share of the flight that is over: 1.5 seconds at speed 0.67 give 1.5 * 0.67 / 1.2 =
    // 0.84. That is past 0.8 and too late to run, though a rabbit already in the lane still hits.
    const double flown = (Time::now - pitchedAt) * match.ballSpeed / pitchLength;
    MoveRabbit(lastChoiceID);
    LaneButton(lastChoiceID).child("anniu").anim().play("anniu");
    after(0.3, [this] {
      Say("T28L5MimileJiao");
      mimile_spine->anim().playThenLoop("jida", "daiji");
    });
    const bool isLate = runs && flown > lastMomentToRun;
    isError = isLate || lastChoiceID != answerID;
    // The bat moves after 0.3 seconds, so the ball turns 0.2 seconds later for an early swing and
    // 0.1 for a late one.
    if (!isError) HitBack(flown < 0.5 ? 0.5 : 0.4);
    else if (!isLate) duojiaoxingren_spine->anim().play("shengli", Loop);
  }

  void MoveRabbit(Lane lane) {
    if (lane == mimile_currentID) return;
    mimile_spine->anim().play(lane > mimile_currentID ? "you" : "zuo");
    mimile_currentID = lane;
    tween(mimile_spine, 0.3).xTo(rabbitPlaces[lane + 1]);
  }

  // ---- the alien's reply ----

  std::string RandomSelfForce(Lane& correctID) const {
    correctID = AnyLane();
    return "sfly" + Letters(lastChoiceID, correctID);
  }

  void HitBack(double untilHit) {
    Lane to = Middle;
    // The capture is evaluated while the lambda is being made, so the goal is already in to when
    // the lines below use it, long before the clip plays.
    after(untilHit, [this, flight = RandomSelfForce(to)] {
      Say("T28L5JizhongBangqiu");
      bangqiu_animator->play(flight);
    });
    if (AlienMisses()) MissBall(to);
    else ReturnBall(to);
  }

  bool AlienMisses() {
    if (gameRound < match.sureReturns) return false;
    // The chance grows with every ball past the sure ones, so a match can't go on for ever. In the
    // first match balls 0 to 3 come back; ball 4 is missed at 30 or less out of 0 to 100, ball 5
    // at 35.
    duojiaoshou_errorRate += 5;
    return Random::between(0, 100) <= duojiaoshou_errorRate;
  }

  void MoveAlien(Lane lane) {
    // The next pitch starts from this lane, even if the alien is there already and needs no jump.
    forceA = lane;
    if (std::exchange(duojiaoshou_currentPos, lane) == lane) return;
    duojiaoxingren_spine->anim().playThenLoop("tiao", "daiji");
    tween(duojiaoxingren_spine, 0.3).xTo(alienPlaces[lane + 1]);
  }

  Routine ReturnBall(Lane lane) {
    co_await seconds(match.reply);
    MoveAlien(lane);
    co_await seconds(match.nextPitch);
    // This call closes the circle: each returned ball leads to the next pitch.
    DoGameProgress();
  }

  // Neither where the ball goes nor where the alien stands.
  Lane WrongLane(Lane ball) const {
    if (ball == Left) return duojiaoshou_currentPos == Middle ? Right : Middle;
    if (duojiaoshou_currentPos != Left) return Left;
    return ball == Middle ? Right : Middle;
  }

  Routine MissBall(Lane lane) {
    after(match.lands, [this] { Say("T28L5BQLD"); });
    co_await seconds(match.jumps);
    MoveAlien(WrongLane(lane));
    // Counted from the jump: in the first match the ball lands after 2 seconds and the alien gives
    // up after 0.7 + 2.5 = 3.2.
    co_await seconds(match.givesUp);
    Say("T28L5DuojiaoshouShibai");
    duojiaoxingren_spine->anim().play("shibai", Loop);
    Say("T28L5MimileKaixin");
    mimile_spine->anim().play("huanhu", Loop);
    Decide(true);
  }

  // ---- the end of a match ----

  Routine OnAnswerCorrect() {
    co_await seconds(2.5);
    if (RoundFollows()) DoGameFadeOut();
    else ResetTwoPlayers();
    co_await seconds(2);
  }

  Routine OnAnswerError() {
    Say("T28L5DuojiaoshouKaixin");
    if (currentRound > 1) after(1, {this, &GamePrimaryT28L5::DoGameFadeOut});
    if (!IsPk()) after(1.5, {this, &GamePrimaryT28L5::DoGameFadeOut2});
    co_await seconds(IsPk() ? 2 : 3);
  }

  void DoGameFadeOut() {
    Say("T28L5TimukuangYidong");
    DoGameFadeOut2();
  }

  void DoGameFadeOut2() {
    tween(buttonRoot, 1).yTo(buttonRoot->position.y - 300);
    tween(duojiaoxingren_spine, 0.3).xTo(alienHome);
    MoveRabbit(Middle);
    // The slide and the run take 0.3 seconds, and going idle sooner would cut the run short.
    after(0.3, {this, &GamePrimaryT28L5::ResetTwoPlayers});
  }
};
COMPONENT(GamePrimaryT28L5)

// The ball: marks in the clips of its flight call these.
class T28L5Bangqiu : public GamePiece<GamePrimaryT28L5> {
 public:
  OPERATIONS(Component, Left, Middle, Right, Check)
  void Left() { Reach(GamePrimaryT28L5::Left); }
  void Middle() { Reach(GamePrimaryT28L5::Middle); }
  void Right() { Reach(GamePrimaryT28L5::Right); }
  // A mark for the lane has to come before this one in a clip, as Check uses the lane that was
  // reached last.
  void Check() { instance().CheckInput(lane); }

 private:
  void Reach(GamePrimaryT28L5::Lane reached) {
    lane = reached;
    instance().CheckChoice(lane);
  }
  GamePrimaryT28L5::Lane lane = GamePrimaryT28L5::Middle;
};
COMPONENT(T28L5Bangqiu)

}  // namespace app
