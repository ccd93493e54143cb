// Something is frozen in a crystal, which clears little by little. The child picks the same thing from the carts, as
// early as it dares. A miss brings another crystal.
#include "app/core/SoundMgr.h"
#include "app/games/units31-36/MineCarts.h"
#include "app/gameshell/LevelGame.h"

namespace app {

// The part that sits on each level's prefab: it holds the pictures and the row of carts, while the
// game below decides when they change.
struct T31L2Level : Component {
  // An index into qImg, counted from 0, so it means the fifth picture.
  static constexpr size_t clearImage = 4;

  std::vector<std::string> qSpList;  // the big picture at first, and the small one that matches it
  std::vector<std::string> aSpList;
  std::vector<Ref<Node>> qImg;  // ever clearer
  Ref<Node> Answer;
  FIELDS(Component, qSpList, aSpList, qImg, Answer)

  Node& qCaseSpine() const { return node("Question/caseSpine1"); }

  // Exactly one picture stays on, as each call also turns the others off.
  void SwitchImage(size_t index) {
    for (size_t i = 0; i < qImg.size(); ++i) qImg[i]->setActive(i == index);
  }
  // The switch is on the row as a whole, not on the single carts.
  void SetBtnUnSelect() { Answer->interactable = false; }
  void SetOnBtnSelcet() { Answer->interactable = true; }
  void AnswerDisappear() {
    SoundMgr::Instance()->PlayClip("T31L2SmallPictureOut");
    for (Node* cart : Answer->children()) cart->anim().play("xiaoshi");
  }
  void PaenlFallDown() { tween(qCaseSpine(), 1).yTo(-800); }
};
COMPONENT(T31L2Level)

struct GamePrimaryT31L2 : LevelGame {
  std::vector<Ref<Node>> level1Prefab, level2Prefab, level3Prefab;
  Ref<Node> levelParent, partical, kuanggong;
  FIELDS(LevelGame, level1Prefab, level2Prefab, level3Prefab, levelParent, partical, kuanggong)

  static constexpr double vanishTime = 0.3;
  Ref<T31L2Level> curLevel;

  GamePrimaryT31L2() {
    pace = {.title = 4, .next = 3, .again = 0, .win = 3, .lose = vanishTime, .end = 3};
    countsFeedback = false;
  }

  // One round from the old crystal's exit to the verdict. The first round has no level yet and
  // skips the exit. Carts are locked until the introduction has been heard and again as soon as
  // one is chosen.
  Routine RefreshGame() override {
    if (curLevel) co_await SwitchQuestion();
    co_await seconds(0.1);
    CreateLevel();
    co_await QuestionEnter();
    // Kept in a variable and not awaited, so the crystal goes on clearing while the introduction
    // is heard and the child thinks.
    Routine reveal = Repeat();
    co_await HearOut(1);
    curLevel->SetOnBtnSelcet();
    co_await Choose();
    curLevel->SetBtnUnSelect();
    // It must stop before the clear picture is shown. After a pick at 7 seconds the routine would
    // otherwise switch back to the less clear index 3 at 9 seconds.
    reveal.stop();
    curLevel->SwitchImage(T31L2Level::clearImage);
    if (chosen == right) co_await PlayCorrectAni();
    else co_await PlayErrorAni();
  }

  void CreateLevel() {
    Node& level = Random::pick(gameIndex == 0   ? level1Prefab
                               : gameIndex == 1 ? level2Prefab
                                                : level3Prefab)
                      ->clone(levelParent);
    curLevel = level.get<T31L2Level>();
    // Entry 1 of qSpList is the small picture that matches. The cart returned here is what
    // RefreshGame compares with the chosen one.
    right = RandomCorrectPos(*curLevel->Answer, curLevel->qSpList[1], curLevel->aSpList);
    SetChoices(*curLevel->Answer);
    ShowWhereToPress();
    for (Node* cart : curLevel->Answer->children()) {
      cart->get<Button>().selected.add([cart] {
        if (Input::focusShows) cart->anim().play("xuanzhong");
      });
    }
    kuanggong->anim().play("daiji", Loop);
  }

  // Above the gap to the right of the middle, where the hand lies on no cart and hides nothing in the crystal.
  void ShowWhereToPress() {
    // With 3 carts next is 2, so the gap lies between carts 1 and 2; with 4 it lies between 2 and
    // 3. Fewer than three carts would leave no such pair. The middle is worked out in world places
    // and then brought into this node's frame.
    const Nodes carts = childrenOf(*curLevel->Answer);
    const size_t next = carts.size() / 2 + 1;
    const Vec gap = (carts[next - 1]->worldPosition() + carts[next]->worldPosition()) * 0.5f;
    stroke = {node().frame().in(gap) + Vec{0, 186}};
  }

  Routine QuestionEnter() {
    Say("T31L2BigPictureEnter");
    co_await curLevel->qCaseSpine().anim().play("ruchang");
    Say(introduction());
    // A copy of the list, because the loop is suspended at each cart and the children could change
    // meanwhile.
    for (const Ref<Node> cart : std::vector(curLevel->Answer->children())) {
      Say("T31L2SmallPictureEnter");
      cart->setActive(true);
      const Wait entrance = cart->anim().play("ruchang");
      // Entrances overlap, starting 0.3 seconds apart, but the last is awaited to its end. Three
      // carts start at 0, 0.3 and 0.6 seconds.
      const Wait untilNext = cart == curLevel->Answer->children().back() ? entrance : seconds(0.3);
      co_await untilNext;
    }
    co_await HearOut(1);
  }

  Routine Repeat() {
    static constexpr double clearsAt[] = {3, 6, 9, 18};
    for (size_t image = 1; image <= T31L2Level::clearImage; ++image) {
      // The times count from the start of the routine, not from the step before, so the pictures
      // stay for 3, 3, 3 and then 9 seconds.
      co_await at(clearsAt[image - 1]);
      curLevel->SwitchImage(image);
    }
  }

  Routine PlayCorrectAni() {
    Say("EffectCurrect1");
    kuanggong->anim().play("shengli", Loop);
    co_await right->anim().play("xuanzhong");
    // Not awaited: the crystal's clip runs together with the second of particles.
    curLevel->qCaseSpine().anim().play("ruchang");
    partical->setActive(true);
    co_await seconds(1);
    partical->setActive(false);
    Correct();
  }

  Routine PlayErrorAni() {
    Say("EffectError1");
    kuanggong->anim().play("shibai", Loop);
    co_await curLevel->qCaseSpine().anim().play("huidacuowu");
    Error();
    // Outside Pk the carts stay in view until SwitchQuestion sends them away.
    if (IsPk()) curLevel->AnswerDisappear();
  }

  void WrongResult(Node& cart) {  // a miss that only takes its cart away
    CountWrong();
    cart.anim().play("xiaoshi");
  }

  Routine SwitchQuestion() {
    curLevel->AnswerDisappear();
    co_await seconds(vanishTime);
    curLevel->PaenlFallDown();
    // Longer than the one second of the fall, so the level is not destroyed in the middle of its
    // tween.
    co_await seconds(1.66);
    curLevel->node().destroy();
  }
};
COMPONENT(GamePrimaryT31L2)

}  // namespace app
