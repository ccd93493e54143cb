// Which figure of blocks looks like the left one when it is seen from behind? The chosen one turns round to show it.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/CubeStack.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// RepeatGame shows a figure from behind and four cards from the front, and sets right. DoAction
// copies the chosen plan into datu, brings it to the middle and turns it, so that the child
// compares it with Left before it is told. Then the friends strike their foe or he strikes one of
// them, and a wrong answer repeats the round with a new draw. GameCoroutine runs once, before the
// first round.
class GamePrimaryT24L4 : public RoundGame {
 public:
  Ref<Node> tangtang, guozai, shexieguai, tiBan, Buttons, shots, shanping, jiantou, fangkuai;
  Ref<CubeStack> Left, datu;
  FIELDS(RoundGame, tangtang, guozai, shexieguai, tiBan, Buttons, shots, shanping, jiantou, fangkuai, Left, datu)

  GamePrimaryT24L4() : RoundGame(4) {
    pace.start = 5.6;
    ConstReplayQuestionTime = 10;
  }

 private:
  // A row holds the four figures of a round, each as a plan for CubeStack. All four are offered
  // together, so no two in a row may look alike from behind.
  static constexpr const char* sets[3][4] = {
      {"311", "221", "321", "132"}, {"3121", "2311", "1322", "3312"}, {"4132", "4213", "2431", "3241"}};
  static constexpr float slant = 12, halfTurn = 180, boardUp = 900, boardDown = 35, standAt = -265;
  static constexpr Vec middle = {215, 0};

  // turn is 0 for a front view and halfTurn for one from behind, on top of the slant: a yaw of 12
  // or 192.
  static void Present(CubeStack& stack, const std::string& plan, float turn) {
    stack.BuildPlain(plan);
    stack.yaw = slant + turn;
    stack.pitch = slant;
    stack.node().setActive(true);
  }
  Tween TurnRound(Ref<CubeStack> figure) {
    Say("T24L4MoFangXuanZhuan");
    // It ends at 192, the yaw at which Left is presented, so an equal plan then looks the same.
    // The start is 12, whatever the yaw was.
    return tween(figure->node(), 1).vary(slant, slant + halfTurn, [figure](float yaw) { figure->yaw = yaw; });
  }
  Tween MoveBoard(float y, double time = 1) {
    Say("T24L4EnterTitle");
    return tween(tiBan, time).yTo(y);
  }

  Routine OnStart(int round) override {
    if (round == firstRound()) co_await GameCoroutine();
    bool isRight = false;
    while (!isRight) {
      co_await RepeatGame(round);
      co_await Choose();
      // Taken before DoAction, which puts the foe into chosen.
      isRight = chosen == right;
      co_await DoAction();
      Count(isRight);
      if (isRight) co_await DoAnswerRightAnim(round == roundCount);
      else co_await DoWrongAnswerAnim();
    }
    // The board stays down after the last round; with IsPk() just the 1.2 seconds below are waited
    // for then.
    if (round == roundCount && !IsPk()) co_await seconds(2);
    else if (round < roundCount) co_await MoveBoard(boardUp);
    if (IsPk()) co_await seconds(1.2);
  }

  Routine GameCoroutine() {
    Say("T24L4Run");
    Battle::enter(*this, tangtang, {-520, standAt}, -400, 2);
    Battle::enter(*this, guozai, {-360, standAt}, -400, 2);
    Battle::enter(*this, shexieguai, {480, standAt}, 400, 2);
    // A little longer than the 2 seconds of the entrances, so the poses start when the three have
    // arrived.
    co_await seconds(2.05);
    Hush("T24L4Run");
    for (const Ref<Node>& one : {tangtang, guozai, shexieguai}) one->anim().playThenLoop("pose", "daiji");
    for (const char* sound : {"T24L4TangTangPose", "T24L4GuoZaiPose", "T24L4SheXieGuaiPose"}) Say(sound);
    co_await seconds(1.5);
    // With IsPk() the lesson about turning is left out.
    if (IsPk()) co_return;
    MoveBoard(boardDown, 2);
    co_await seconds(3);
    co_await ShowArrows();
    co_await ShowPairs();
    co_await MoveBoard(boardUp);
    fangkuai->setActive(false);
  }

  Routine ShowArrows() {
    tween(node("xuxian"), 0.8).fadeTo(0).yoyo(10);
    Show("看，积木翻过来，左右就反了！");
    Say("T24L4Introduce0");
    for (Node* arrow : jiantou->children()) {
      arrow->setActive(true);
      Say("T24L4PopSound");
      co_await seconds(arrow->index() == 0 ? 2 : 1.5);
    }
    for (Node* arrow : jiantou->children()) tween(arrow, 0.8).scaleTo(0.8f).yoyo(6);
    co_await seconds(4.5);
    jiantou->setActive(false);
    co_await seconds(1);
  }

  // Five pairs mirror each other across the line; then those on the right turn round, and are like their partners.
  Routine ShowPairs() {
    static constexpr const char* plans[] = {"21", "31", "211", "322", "421"};
    for (int pair = 0; pair < int(std::size(plans)); ++pair) {
      if (pair > 0) co_await seconds(0.4);
      Present(fangkuai->child("LeftSide").nth(pair).get<CubeStack>(), plans[pair], halfTurn);
      Present(fangkuai->child("RightSide").nth(pair).get<CubeStack>(), plans[pair], 0);
      Say("T24L4PopSound");
    }
    co_await seconds(1.2);
    for (Node* figure : fangkuai->child("RightSide").children()) TurnRound(figure->get<CubeStack>());
    co_await seconds(2);
  }

  Routine RepeatGame(int round) {
    // The last answer leaves its figures on show, so they go before the board moves.
    for (Node* part : {&Left->node(), &datu->node(), Buttons.get()}) part->setActive(false);
    MoveBoard(boardDown);
    co_await seconds(1.2);
    const int finalAnswer = Random::between(0, 3);
    Present(*Left, sets[round - 1][finalAnswer], halfTurn);
    // Four different numbers from 0 to 3 are an order of the whole row, so one card holds
    // finalAnswer.
    const std::vector<int> order = Random::distinct(4, 0, 3);
    for (Node* card : Buttons->children()) {
      const int figure = order[size_t(card->index())];
      Present(card->child("mofang").get<CubeStack>(), sets[round - 1][figure], 0);
      if (figure == finalAnswer) right = card;
    }
    Buttons->setActive(true);
    SetChoices(*Buttons);
    Say("T24L4PopSound");
    Ask("哪个翻过来，和左边的一样？", "T24L4Introduce1");
    co_await HearOut(2.5);
  }

  Routine DoAction() {
    EndQuestion();
    Buttons->setActive(false);
    Present(*datu, chosen->child("mofang").get<CubeStack>().plan(), 0);
    // The hidden card still has its place, so the large figure seems to grow out of it, from half
    // size.
    datu->node().setWorldPosition(chosen->worldPosition());
    datu->node().scale = {0.5f, 0.5f, 0.5f};
    tween(datu->node(), 1).moveTo(middle).scaleTo(1);
    co_await seconds(2);
    // isRight is copied now, because the next line changes chosen before the turn has ended.
    TurnRound(datu).then([this, isRight = chosen == right] { Compare(isRight); });
    chosen = shexieguai;  // the mark keeps clear of the two figures
  }

  // What the child sees before it is told: two that are alike beat as one, another one shakes.
  void Compare(bool isAlike) {
    if (isAlike) {
      for (const Ref<CubeStack>& figure : {Left, datu}) tween(figure->node(), 0.3).scaleTo(1.15f).yoyo(4);
    } else {
      tween(datu->node(), 0.6).shake({12, 0}, 6);
    }
  }

  Routine DoAnswerRightAnim(bool isLast) {
    // flight is the time to the foe, for a shot or for the leap without one.
    static constexpr struct {
      bool byGuoZai;
      const char *sound, *shot;  // no shot: he flies there himself
      double flight;
    } attacks[] = {{false, "T24L4TangTangJiGuang", "jiguang", 0.5},
                   {false, "T24L4TangTangZiDan", "zidan", 0.8},
                   {true, "T24L4GuoZaiFeiBiao", "feibiao", 0.5},
                   {true, "T24L4GuoZaiFeiShen", nullptr, 1.5}};
    // DoAction returned as the turn began; these 3 seconds cover the turn of 1 and the comparison.
    co_await seconds(3);
    if (isLast) SoundMgr::Instance()->PlaySoundWin();
    else SoundMgr::Instance()->PlaySoundCorrect();
    SoundMgr::Instance()->PlayEffectCurrect();
    ShowMark(true);
    co_await seconds(1);
    const auto attack = attacks[Random::between(0, int(std::size(attacks)) - 1)];
    const Ref<Node> striker = attack.byGuoZai ? guozai : tangtang;
    Say(attack.sound);
    if (attack.shot) co_await Battle::strike(*this, striker, shexieguai, shots->child(attack.shot), attack.flight);
    else co_await Pounce(striker, shexieguai, attack.flight);
    Say("T24L4SheXieGuaiHeart");
    shexieguai->anim().playThenLoop("beigongji", "daiji");
    co_await seconds(3);
  }

  // Until it is there; it comes back by itself.
  Tween Pounce(Ref<Node> striker, Ref<Node> victim, double time) {
    // The striker stops 110 short, on his own side: from -360 towards 480 that is 370.
    constexpr float distance = 110;
    const float home = striker->position.x, target = victim->position.x;
    return tween(striker, time).xTo(target + std::copysign(distance, home - target)).ease(Ease::InBack).then([=, this] {
      tween(striker, 0.5).xTo(home);
    });
  }

  Routine ShowWhatWasRight() override {
    // datu is used again, so the wrong figure in the middle gives way to the right one. The hidden
    // card still holds its plan.
    Present(*datu, right->child("mofang").get<CubeStack>().plan(), 0);
    TurnRound(datu);
    co_return;
  }

  Routine DoWrongAnswerAnim() {
    enum Skill { Claws, Sting, DuYe };
    co_await seconds(3);
    FinalVerdict(false, 5.7);
    co_await seconds(2);
    const Skill skill = Skill(Random::between(Claws, DuYe));
    const Ref<Node> victim = Random::between(0, 1) ? guozai : tangtang;
    // For Claws the shot is looked up but not used, as the foe leaps himself.
    const Ref<Node> shot = shots->child(skill == DuYe ? "duye" : "sting");
    if (skill == DuYe) Say("T24L4DuYe");
    if (skill == Claws) co_await Pounce(shexieguai, victim, 0.5);
    else co_await Battle::strike(*this, shexieguai, victim, shot);
    shanping->setActive(true);
    // The flash hides itself when its clip ends; nothing waits for it.
    shanping->anim().play("flash").then([this] { shanping->setActive(false); });
    Say(victim == guozai ? "T24L4GuoZaiHeart" : "T24L4TangTangHeart");
    victim->anim().playThenLoop(skill == DuYe ? "beigongji2" : "beigongji", "daiji");
    co_await seconds(2);
  }
};
COMPONENT(GamePrimaryT24L4)

}  // namespace app
