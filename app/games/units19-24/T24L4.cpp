// Which figure of blocks looks like the left one when it is seen from behind? The chosen one turns round to show it.
#include "app/games/common/Battle.h"
#include "app/games/common/CubeStack.h"
#include "app/games/units19-24/StoryGame.h"

namespace app {

class GamePrimaryT24L4 : public StoryGame {
 public:
  Ref<Node> tangtang, guozai, shexieguai, tiBan, Buttons, dart, duye;
  Ref<CubeStack> Left, datu;
  FIELDS(StoryGame, tangtang, guozai, shexieguai, tiBan, Buttons, dart, duye, Left, datu)

  GamePrimaryT24L4() {
    pace.start = 5.6;
    ConstReplayQuestionTime = 10;
  }

 private:
  static constexpr const char* sets[3][4] = {
      {"311", "221", "321", "132"}, {"3121", "2311", "1322", "3312"}, {"4132", "4213", "2431", "3241"}};
  static constexpr float slant = 12, halfTurn = 180, boardUp = 900, boardDown = 35, standAt = -265;
  static constexpr Vec middle = {215, 0};

  static void Present(CubeStack& stack, const std::string& plan, float turn) {
    stack.BuildPlain(plan);
    stack.yaw = slant + turn;
    stack.pitch = slant;
    stack.node().setActive(true);
  }
  Tween TurnRound() {
    Say("T24L4MoFangXuanZhuan");
    return tween(datu->node(), 1).vary(slant, slant + halfTurn, [this](float yaw) { datu->yaw = yaw; });
  }
  Tween MoveBoard(float y) {
    Say("T24L4EnterTitle");
    return tween(tiBan, 1).yTo(y);
  }

  Routine OnStart(int round) override {
    if (round == firstRound()) co_await GameCoroutine();
    bool isRight = false;
    while (!isRight) {
      co_await RepeatGame(round);
      co_await Choose();
      isRight = chosen == right;
      co_await DoAction();
      Count(isRight);
      if (isRight) co_await DoAnswerRightAnim();
      else co_await DoWrongAnswerAnim();
    }
    co_await MoveBoard(boardUp);
  }

  Routine GameCoroutine() {
    Say("T24L4Run");
    Battle::Enter(*this, tangtang, {-520, standAt}, -400, 2);
    Battle::Enter(*this, guozai, {-360, standAt}, -400, 2);
    Battle::Enter(*this, shexieguai, {480, standAt}, 400, 2);
    co_await seconds(2.1);
    for (const Ref<Node>& one : {tangtang, guozai, shexieguai}) Battle::Perform(*one, "pose");
    co_await seconds(1.5);
    if (IsPk()) co_return;
    co_await MoveBoard(boardDown);
    Show("看，积木翻过来，左右就反了！");
    Say("T24L4Introduce0");
    for (const char* plan : {"21", "31", "211", "322", "421"}) {
      Present(*Left, plan, halfTurn);
      Present(*datu, plan, 0);
      Say("T24L4PopSound");
      co_await seconds(1);
      co_await TurnRound();
      co_await seconds(1);
    }
  }

  Routine RepeatGame(int round) {
    for (Node* part : {&Left->node(), &datu->node(), Buttons.get()}) part->setActive(false);
    MoveBoard(boardDown);
    co_await seconds(1.2);
    const int finalAnswer = Random::between(0, 3);
    Present(*Left, sets[round - 1][finalAnswer], halfTurn);
    const std::vector<int> order = Random::distinct(4, 0, 3);
    for (Node* card : Buttons->children()) {
      const int figure = order[size_t(IndexOf(*card))];
      Present(card->child("mofang").get<CubeStack>(), sets[round - 1][figure], 0);
      if (figure == finalAnswer) right = card;
    }
    Buttons->setActive(true);
    SetChoices(*Buttons);
    Say("T24L4PopSound");
    Ask("哪个翻过来，和左边的一样？", "T24L4Introduce1");
    co_await seconds(2.5);
  }

  Routine DoAction() {
    EndQuestion();
    Buttons->setActive(false);
    Present(*datu, chosen->child("mofang").get<CubeStack>().plan(), 0);
    datu->node().setWorldPosition(chosen->worldPosition());
    datu->node().scale = {0.5f, 0.5f, 0.5f};
    tween(datu->node(), 1).moveTo(middle).scaleTo(1);
    co_await seconds(2);
    TurnRound();
    chosen = shexieguai;  // the mark keeps clear of the two figures
  }

  Routine DoAnswerRightAnim() {
    co_await seconds(3);
    Verdict(true);
    co_await seconds(1);
    const Ref<Node> striker = Random::between(0, 1) ? guozai : tangtang;
    Say(striker == guozai ? "T24L4GuoZaiFeiBiao" : "T24L4TangTangJiGuang");
    co_await Battle::Strike(*this, striker, shexieguai, dart);
    Say("T24L4SheXieGuaiHeart");
    Battle::Perform(*shexieguai, "beigongji");
    co_await seconds(3);
  }

  Routine DoWrongAnswerAnim() {
    co_await seconds(3);
    FinalVerdict(false, 5.7);
    co_await seconds(2);
    const Ref<Node> victim = Random::between(0, 1) ? guozai : tangtang;
    Say("T24L4DuYe");
    co_await Battle::Strike(*this, shexieguai, victim, duye);
    Say(victim == guozai ? "T24L4GuoZaiHeart" : "T24L4TangTangHeart");
    Battle::Perform(*victim, "beigongji");
    co_await seconds(2);
  }
};
COMPONENT(GamePrimaryT24L4)

}  // namespace app
