// A row of pictures on the mine's wall ends in a question mark: the child picks what belongs there, the next of a
// sequence or one more of a kind. Then the friend on stage turns into the miner.
#include "app/games/common/Battle.h"
#include "app/games/units31-36/MineCarts.h"
#include "app/gameshell/LevelGame.h"

namespace app {

// Fills the row of the question and deals the carts. Init has to run before the carts are offered,
// since it settles which of them is right.
struct T31L3Level : Component {
  // Ring runs either way and wraps around. FixedStartEnd keeps its direction clear of the list's
  // ends. Random has no order: the pictures merely belong together.
  enum class QuestionType { Ring, FixedStartEnd, Random } qType = QuestionType::Ring;
  // InQustion takes the wrong answers from the question's own list; the other two values use
  // aSpList.
  enum class AnswerType { Fixed, InQustion, Random } aType = AnswerType::Fixed;
  std::vector<std::string> qSpList, aSpList;
  Ref<Node> Question, Answer;
  FIELDS(Component, qType, aType, qSpList, aSpList, Question, Answer)

  Node& gap() const { return *Question->children().back(); }

  Ref<Node> Init() {  // answers the right cart
    // This comes first because RandomQuestion shuffles qSpList, and the index is valid in the
    // shuffled list only.
    const size_t correctIndex = qType == QuestionType::Random ? RandomQuestion() : RingQuestion();
    return RandomCorrectPos(*Answer, qSpList[correctIndex],
                            aType == AnswerType::InQustion ? InQuestionAnswer(correctIndex) : aSpList);
  }

  // Fills the row from that picture on, and answers the one that would follow.
  size_t Fill(int index, int step) {
    const int count = int(qSpList.size());
    for (Node* slot : Question->children()) {
      // The last slot is the gap and stays unfilled, so index then points at the picture that
      // belongs in it.
      if (slot == &gap()) break;
      imageOf(slot->child("picture")) = qSpList[size_t(index)];
      // Adding count keeps the remainder from going negative: from 0 a step of -1 among 6 gives (0
      // - 1 + 6) % 6 = 5.
      index = (index + step + count) % count;
    }
    return size_t(index);
  }
  size_t RingQuestion() {
    const int count = int(qSpList.size()), first = Random::between(0, count - 1);
    const bool wantsForwards = Random::between(0, 1) == 0;
    // For a list with fixed ends, three pictures and their answer need three more places in the
    // direction taken. Of 6 pictures, a start at 2 runs 2, 3, 4 with the answer 5, while a start
    // at 3 must run 3, 2, 1 with the answer 0. Of 7, a start at 3 may go either way.
    const bool goesForwards =
        qType == QuestionType::Ring ? wantsForwards : first < 3 || (wantsForwards && first <= count - 4);
    return Fill(first, goesForwards ? 1 : -1);
  }
  size_t RandomQuestion() {
    // After the shuffle the first pictures fill the row, and the next one is the answer.
    Random::shuffle(qSpList);
    return Fill(0, 1);
  }
  std::vector<std::string> InQuestionAnswer(size_t correctIndex) const {
    std::vector<std::string> others = qSpList;
    // The right picture is taken out so that it is not among the wrong ones; pictures already
    // shown in the row may be.
    others.erase(others.begin() + long(correctIndex));
    Random::shuffle(others);
    return others;
  }

  void ClearLevel() {
    for (const Ref<Node>& row : {Question, Answer})
      for (Node* slot : row->children()) slot->anim().play("xiaoshi");
  }
};
COMPONENT(T31L3Level)

struct GamePrimaryT31L3 : LevelGame {
  static constexpr double HINT_TIME = 30;
  static constexpr float onStage = 465, offStage = 920;

  std::vector<Ref<Node>> level1Template, level2Template, level3Template, mascots;
  Ref<Node> levelParent, renwu, Kuanggong, correctEffect, transEffect;
  FIELDS(LevelGame, level1Template, level2Template, level3Template, mascots, levelParent, renwu, Kuanggong,
         correctEffect, transEffect)

  Ref<T31L3Level> curLevel;
  Ref<Node> curCharacter;
  float thinksSince = 0;  // on the clock of play time

  GamePrimaryT31L3() {
    pace = {.title = 4, .next = 3, .again = 0, .win = 3, .lose = 1, .end = 3};
    refuseTime = 0;
    countsFeedback = false;
  }

  // One round. Misses are dealt with in Refuse while ChooseRight is still waiting, so what follows
  // it runs for the right cart.
  Routine RefreshGame() override {
    if (curLevel) co_await ClearGame();
    CreateLevel();
    CharacterEnter();
    co_await QuestionEnter();
    // Set after the entrances, so the thirty seconds are all time to think.
    tipMaxTime = HINT_TIME;
    thinksSince = timerCount;
    co_await ChooseRight();
    co_await CorrectResult();
    co_await PlayTransEffect();
    co_await seconds(1);
    chosen = curLevel->gap();  // the answer has flown there, and the mark follows it
    Correct();
  }

  void CreateLevel() {
    Node& level = Random::pick(gameIndex == 0   ? level1Template
                               : gameIndex == 1 ? level2Template
                                                : level3Template)
                      ->clone(levelParent);
    curLevel = level.get<T31L3Level>();
    right = curLevel->Init();
    SetChoices(*curLevel->Answer);
    for (Node* cart : curLevel->Answer->children()) {
      cart->get<Button>().selected.add([cart] {
        // Focus plays its clip on a resting cart and does not cut off an entrance or a refusal.
        if (Input::focusShows && cart->anim().current().empty()) cart->anim().play("xuanzhong");
      });
    }
  }

  void ShowCharacter(Ref<Node> character) {
    if (curCharacter) curCharacter->setActive(false);
    curCharacter = character;
    curCharacter->setActive(true);
  }
  void CharacterEnter() {
    // PlayTransEffect leaves this on, so it is turned off here for the next friend.
    transEffect->setActive(false);
    ShowCharacter(mascots[size_t(gameIndex)]);
    curCharacter->anim().play("zou", Loop);
    // Not awaited: the pictures begin to enter while the friend is still walking, and it turns
    // idle on arrival.
    tween(renwu, 1).xTo(onStage).then([this] { Battle::idle(*curCharacter); });
    Say(introduction());
  }

  Routine QuestionEnter() {
    // A copy of the list, as the loop is suspended at each slot.
    for (const Ref<Node> slot : std::vector(curLevel->Question->children())) {
      Say("T31L3QuestionEnter");
      slot->setActive(true);
      co_await slot->anim().play("ruchang");
    }
    co_await seconds(1);
    Say("T31L3QuestionEnter");
    for (Node* cart : curLevel->Answer->children()) {
      cart->setActive(true);
      cart->anim().play("ruchang");
    }
    // The carts enter together, and waiting for this one stands for waiting for them all.
    co_await right->anim().play("ruchang");
    co_await seconds(1);
  }

  Routine Refuse(Ref<Node> cart) override {
    // What remains of the thirty seconds: after a miss at 20 the limit becomes 10.
    tipMaxTime = HINT_TIME - (timerCount - thinksSince);  // a miss does not put the hint off
    Say("T31L3Error");
    after(nextFrame(), [this] { Say("T31L3" + curCharacter->name() + "Error"); });  // it follows the comfort
    curCharacter->anim().playThenLoop("huidacuowu", "daiji");
    cart->anim().play("huidacuowu");
    // With nothing awaited, this is what makes the function a coroutine. It ends at once and the
    // clips play on.
    co_return;
  }

  Routine CorrectResult() {
    Say("T31L3CorrectClick");
    Battle::idle(*curCharacter);
    right->anim().reset();
    Node &gap = curLevel->gap(), &answer = right->child("picture");
    gap.child("questionSpine").setActive(false);
    // The picture goes over to the gap first, so the zero place the tween below heads for is the
    // gap's own middle.
    answer.moveTo(gap);
    // Otherwise the flying picture, now part of the row, could pass behind the carts.
    curLevel->Question->toFront();
    co_await tween(answer, 1).moveTo({});
    correctEffect->setWorldPosition(curLevel->gap().worldPosition());
    correctEffect->setActive(true);
    co_await seconds(2);
    correctEffect->setActive(false);
  }

  Routine PlayTransEffect() {
    Say("T31L3ChangeEffect");
    transEffect->setActive(true);
    // The name must be read before ShowCharacter replaces the friend with the miner.
    Say("T31L3" + curCharacter->name() + "Change");
    co_await curCharacter->anim().play("bianshen");
    ShowCharacter(Kuanggong);
    Say("T31L3KuanggongCorrect");
    co_await Kuanggong->anim().play("huidazhengque");
    Battle::idle(*Kuanggong);
  }

  void CharacterExit() { tween(renwu, 1).xTo(offStage); }

  Routine ClearGame() {
    CharacterExit();
    Say("T31L3ClearGame");
    curLevel->ClearLevel();
    // Outlasts the friend's one-second exit, which runs alongside.
    co_await seconds(1.66);
    curLevel->node().destroy();
  }
};
COMPONENT(GamePrimaryT31L3)

}  // namespace app
