// Five soldiers with numbers march up. The child picks the one that bears the sum's result, and the hero knocks him
// out; after three the hero deals with the rest. If a soldier arrives first, the stage begins again.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/LessonGame.h"
#include "engine/lists.h"

namespace app {

// A stage: the board with its sum, and the marching row.
struct T32L1Level : Component {
  struct Range {
    int least = 0, most = 0;
    int Draw() const { return Random::between(least, most); }
  };
  struct Stage {
    std::vector<Range> added, subtracted;
    Range wrong;
    double enemyMoveTimes;  // seconds
  };
  // Whatever is drawn, no difference falls below zero: the first stage gives at least 21 - 10 - 8
  // = 3, the second 40 - 36 = 4, the third 75 - 71 = 4. Check this again when a range changes.
  static inline const Stage stages[] = {{{{5, 9}, {3, 8}, {6, 10}}, {{21, 28}, {6, 10}, {4, 8}}, {2, 26}, 30},
                                        {{{15, 24}, {16, 23}}, {{40, 48}, {21, 36}}, {5, 46}, 35},
                                        {{{25, 49}, {30, 48}}, {{75, 98}, {50, 71}}, {4, 96}, 40}};

  std::vector<Ref<Node>> soldiers;  // the living ones, the nearest first
  Ref<Node> board, row, quesParent;
  float targetPosX = 0;  // of the row, when its first soldier has arrived
  FIELDS(Component, soldiers, board, row, quesParent, targetPosX)

  const Stage* stage = stages;
  int answNum = 0;
  Tween marching;

  static Text& NumberOf(Node& soldier) { return soldier.child("number").get<Text>(); }

  // Must run before RandomCorrectPos, which hands out answNum. The result grows along with the
  // text: 25 - 8 - 5 gives 25, then 17, then 12.
  void RandomQuestion() {
    const bool isAdd = Random::between(0, 1) == 0;
    std::string sum;
    for (const Range& range : isAdd ? stage->added : stage->subtracted) {
      const int operand = range.Draw();
      answNum = sum.empty() ? operand : isAdd ? answNum + operand : answNum - operand;
      sum += (sum.empty() ? "" : isAdd ? " + " : " - ") + std::to_string(operand);
    }
    setText(quesParent->child("sum"), sum + " =");
    setText(quesParent->child("answer"), answNum);
    // Tips() may have turned the result red for the last question.
    quesParent->child("answer").get<Text>().color = "#1B7F3C";
    ShowAnswer(false);
  }
  void ShowAnswer(bool isShown) {
    quesParent->child("answer").setActive(isShown);
    quesParent->child("wenhao").setActive(!isShown);
  }

  Ref<Node> RandomCorrectPos() {  // answers the soldier who bears the result
    const Ref<Node> correct = Random::pick(soldiers);
    std::vector<int> drawn;
    for (const Ref<Node>& soldier : soldiers) {
      int number = answNum;
      if (soldier != correct) {
        number = stage->wrong.Draw();
        number += isAmong(drawn, number);
        drawn.push_back(number);
        // Comes last, so that a wrong soldier never bears the result: with 14 as the answer, a
        // drawn 14 becomes 15.
        number += number == answNum;
      }
      NumberOf(*soldier).text = std::to_string(number);
    }
    return correct;
  }

  void QuetionEnter(double entTime) {
    SoundMgr::Instance()->PlayClip("T32L1TiBanEnter");
    board->position.y = 400;
    board->setActive(true);
    tween(board, entTime).yTo(10).ease(Ease::Linear).then([this] { quesParent->anim().play("beat", Loop); });
  }
  void SetQuesScale() { quesParent->anim().reset(); }

  Routine SetEnemyWalk() {
    double wait = 0.3;
    // A copy, because AttackToEnemyDeath may shorten the list while this routine waits; whoever
    // has fallen by then is not set walking. The pauses grow, so the first three set off at 0.3,
    // 0.8 and 1.5 seconds.
    for (const Ref<Node> soldier : std::vector(soldiers)) {
      co_await seconds(wait);
      if (isAmong(soldiers, soldier)) soldier->anim().play("zou", Loop);
      wait += 0.2;
    }
  }

  // Where the first has fallen meanwhile, the row goes on until the next has come as far.
  Routine AnswerEnter() {
    // Noted before the march, as another soldier may be in front afterwards. If the first still
    // lives, the second way is 0; if the next stands 134 behind him, and the whole way is 380 in
    // 30 seconds, it takes 134 / 380 * 30, about 10.6 seconds more.
    const float firstEnemyPosX = soldiers.front()->position.x;
    co_await March(targetPosX);
    co_await March(firstEnemyPosX - soldiers.front()->position.x);
    for (const Ref<Node>& soldier : soldiers) Battle::idle(*soldier);
    soldiers.front()->anim().playThenLoop("gongji", "daiji");
  }
  Tween March(float way) {
    // The time is in proportion to the way, which keeps the pace of both marches the same.
    marching = tween(row, way / targetPosX * stage->enemyMoveTimes).moveBy({way, 0}).ease(Ease::Linear);
    return marching;
  }
  void StopEnemyWalk() {
    // At speed 0 the march does not end, so AnswerEnter stays waiting. Otherwise it would go on to
    // soldiers.front() when CharacterAutoAttack may have emptied the list.
    marching.speed(0);
    for (const Ref<Node>& soldier : soldiers) Battle::idle(*soldier);
  }

  Routine AttackToEnemy(Ref<Node> soldier) {
    SoundMgr::Instance()->PlayClip("T32L1SoldierBeAttacked");
    soldier->anim().playThenLoop("beigongji", "zou");
    co_await seconds(0.6);
  }
  void AttackToEnemyDeath(Ref<Node> soldier) {
    SoundMgr::Instance()->PlayClip("T32L1SoldierDeath");
    // Off the list at once, though the node stays 1.2 seconds for the fall: the next question and
    // the march must reckon with the living alone.
    std::erase(soldiers, soldier);
    soldier->anim().play("siwang");
    soldier->child("plate").setActive(false);
    after(1.2, [soldier] { soldier->destroy(); });
  }
};
COMPONENT(T32L1Level)

struct GamePrimaryT32L1 : LessonGame {
  static constexpr int answersToWin = 3;
  static constexpr const char* characterNames[] = {"XiaoXing", "Mimile", "MoVil"};
  static constexpr float characterStart = 200, characterPlace = 500, characterGone = -790;

  std::vector<Ref<Node>> role;
  Ref<Node> levelPrefab, levelParent, bullet;
  FIELDS(LessonGame, role, levelPrefab, levelParent, bullet)

  Ref<T32L1Level> curLevel;
  Ref<Node> curCharacter;
  int correctAnsCount = 0;
  // Set when the soldier strikes, a second before the loss is decided. It tells a fallen hero from
  // a battle that a wrong pick ended, and keeps a new question from coming up.
  bool enemyAttack = false;
  // Holds first the wait for the tip and then the tip itself, so StopTips ends either.
  Routine tips;

  GamePrimaryT32L1() {
    resultType = ChuangGuan;
    countsFeedback = false;
    tipMaxTime = 1e9;  // never: Tips() helps in a battle, too, and marches along
  }

  Routine Play() override {
    co_await ShowTitle(4);
    PlayRounds();
  }

  // Fight and AwaitStrike run side by side, and the first to call Decide ends the stage. A pk
  // battle lost through a wrong pick passes without the hero's fall, as enemyAttack is still
  // false.
  Routine PlayLayer(int stage) override {
    co_await seconds(0.1);
    CreateLevel(stage);
    Routine march = AwaitStrike();
    co_await UntilDecided(Fight());
    march.stop();
    StopTips();
    if (isPass) co_await PlayCorrectAni();
    else if (enemyAttack) co_await CharacterBeAttacked();
  }

  // Also serves a stage that begins again: a fresh clone brings back the fallen soldiers, and the
  // count starts from 0. Stages count from 1, so stage 1 takes stages[0] and role[0].
  void CreateLevel(int stage) {
    if (curLevel) curLevel->node().destroy();
    curLevel = levelPrefab->clone(levelParent).get<T32L1Level>();
    curLevel->stage = &T32L1Level::stages[stage - 1];
    curLevel->SetEnemyWalk();
    curCharacter = role[size_t(stage - 1)];
    for (const Ref<Node>& character : role) character->setActive(character == curCharacter);
    correctAnsCount = 0;
    enemyAttack = false;
  }
  void SayOfCharacter(const char* deed) { Say(std::string("T32L1") + characterNames[currentRound - 1] + deed); }

  // ---- questions ----

  Routine Fight() {
    SwitchQuestion(1);
    Say("T32L1PeopleWalk");
    co_await Battle::enter(*this, curCharacter, {characterPlace, 0}, characterStart - characterPlace, 2);
    while (true) {
      co_await Choose();
      Pulse(chosen->child("plate"));
      // No Decide here, because AwaitStrike gives the verdict within a second of the strike.
      if (enemyAttack) co_return;  // too late
      if (chosen == right) co_await CorrectResult();
      else co_await WrongResult();
      if (correctAnsCount == answersToWin) break;
    }
    co_await CharacterAutoAttack();
    Decide(true);
  }

  // The order matters: the sum sets answNum, the soldiers get their numbers from it, and the
  // choices are those still alive.
  void SwitchQuestion(double entTime) {
    constexpr double untilTip = 18;
    curLevel->RandomQuestion();
    right = curLevel->RandomCorrectPos();
    curLevel->QuetionEnter(entTime);
    SetChoices(curLevel->soldiers);
    ShowWhereToPress();
    tips = after(untilTip, [this] { tips = Tips(); });
  }

  // Above the gap beside the middle soldier, as they march on.
  void ShowWhereToPress() {
    constexpr float abovePlates = 118, marched = 25;
    const float first = node().frame().in(curLevel->soldiers.front()->worldPosition()).x;
    const float last = node().frame().in(curLevel->soldiers.back()->worldPosition()).x;
    // Five soldiers 134 apart give 536 / 8 = 67, half a step. Questions are asked with five, four
    // or three alive, so the divisor is not 0.
    const float halfStep = (last - first) / (2 * float(curLevel->soldiers.size() - 1));
    stroke = {{(first + last) / 2 + halfStep + std::copysign(marched, curLevel->targetPosX), abovePlates}};
  }

  Routine CorrectResult() {
    CountRight();
    StopTips();
    curLevel->SetQuesScale();
    // Remembered because PlayLayer may build a new level while the shot flies, and the hit must
    // not count there.
    const Ref<T32L1Level> level = curLevel;
    co_await CharacterAttack(right);
    if (level != curLevel || !IsPlaying()) co_return;  // the hero has fallen meanwhile
    SoundMgr::Instance()->PlaySoundCorrect();
    curLevel->AttackToEnemyDeath(right);
    curLevel->ShowAnswer(true);
    if (++correctAnsCount == answersToWin) curLevel->StopEnemyWalk();
    co_await seconds(1.2);
    curLevel->board->setActive(false);
    co_await seconds(0.3);
    if (correctAnsCount == answersToWin || enemyAttack) co_return;
    SwitchQuestion(0.5);
    co_await seconds(0.5);
  }

  Routine WrongResult() {
    CountWrong();
    co_await CharacterAttack(chosen, false);
    SoundMgr::Instance()->PlaySoundError();
    co_await curLevel->AttackToEnemy(chosen);
    if (IsPk()) Decide(false);
  }

  void Pulse(Node& thing) {
    // Pulses from Tips and from a pick can overlap; starting at 1 keeps the plate from growing
    // further.
    thing.scale = {1, 1, 1};
    tween(thing, 0.25).scaleTo(1.25f).then([this, &thing] { tween(thing, 0.25).scaleTo(1); });
  }
  Routine Tips() {
    if (!isTips()) co_return;
    SoundMgr::Instance()->PlaySoundTips();
    if (IsPk()) PkQuestionMgr::Instance()->hasHelped = true;
    T32L1Level::NumberOf(*right).color = "#1F5FE0";
    curLevel->quesParent->child("answer").get<Text>().color = "#E02F45";
    while (true) {
      Pulse(right->child("plate"));
      co_await seconds(1);
    }
  }
  void StopTips() { tips.stop(); }

  // ---- shots ----

  Routine CharacterAttack(Ref<Node> soldier, bool isHit = true) {
    constexpr float speed = 1200;  // units a second
    SayOfCharacter("Attack");
    curCharacter->anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.5);
    const Frame stage = bullet->parent()->frame();
    const Vec from = stage.in(curCharacter->worldPosition()), to = stage.in(soldier->worldPosition());
    Battle::launch(*bullet, from);
    // The time follows from the distance: 600 units take half a second. The aim is fixed at
    // launch, though the soldier may march on.
    co_await tween(bullet, std::abs(to.x - from.x) / speed).moveTo(to).ease(Ease::Linear);
    if (isHit) Battle::burst(*this, bullet);
    else Battle::bounceOff(*this, bullet, std::copysign(180, from.x - to.x));
  }

  Routine CharacterAutoAttack() {
    EndQuestion();
    while (!curLevel->soldiers.empty()) {
      const Ref<Node> soldier = curLevel->soldiers.front();
      co_await CharacterAttack(soldier);
      // Taking the soldier off the list is what ends the loop.
      curLevel->AttackToEnemyDeath(soldier);
    }
  }

  // ---- the end of a stage ----

  Routine AwaitStrike() {
    co_await curLevel->AnswerEnter();
    enemyAttack = true;
    co_await seconds(1);
    // A third hit that lands during this second still wins; Fight then deals with the rest and
    // decides.
    if (correctAnsCount < answersToWin) Decide(false);
  }

  Routine PlayCorrectAni() {
    ShowRounds(currentRound);
    ShowMark(true);
    Say("T32L1PassLevel");
    curCharacter->anim().play("zou", Loop);
    tween(curCharacter, 2).xTo(characterGone).ease(Ease::Linear);
    co_await seconds(3);
  }

  Routine CharacterBeAttacked() {
    curLevel->SetQuesScale();
    curLevel->ShowAnswer(true);
    SayOfCharacter("Death");
    curCharacter->anim().play("siwang");
    co_await seconds(1);
    ShowMark(false);
    Say("T32L1FailLevel");
    co_await seconds(IsPk() ? 0.5 : 1.5);
    cuo->setActive(false);
  }
};
COMPONENT(GamePrimaryT32L1)

}  // namespace app
