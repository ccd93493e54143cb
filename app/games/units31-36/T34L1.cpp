// Taking blocks away: the child shatters blocks of a stack until what is left has dropped into the figure on the plan.
// A block that the figure needs is a mistake, and a new stack is built.
#include "app/core/SoundMgr.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

// Holds one stack and the rules for shattering its blocks. A block's position in the scene is its
// whole state: hidden means gone, and DropBlocks works out the rest from those still active.
struct T34L1Level : Component {
  std::vector<Ref<Node>> correctArr, errorArr, selectBtn;  // must go; must stay; all, from the ground up
  Ref<Node> question, answer, landi, dalvde, dalandi, moveBtn;
  FIELDS(Component, correctArr, errorArr, selectBtn, question, answer, landi, dalvde, dalandi, moveBtn)

  Node& answerSelectBtn() const { return answer->child("selectBtn"); }

  Routine QuestionEnter() {
    SoundMgr::Instance()->PlayClip("T34L1FKEnter");
    answerSelectBtn().setActive(false);
    question->scale = answer->scale = {};
    tween(answer, 0.5).scaleTo(1).ease(Ease::Linear);
    co_await tween(question, 0.5).scaleTo(1).ease(Ease::Linear);
    answerSelectBtn().setActive(true);
  }

  // Puts moveBtn on the block. PlaySuiPianAni plays its shards there, so this has to run first.
  Routine PlaySelectAni(Ref<Node> block) {
    SoundMgr::Instance()->PlayClip("T34L1OnClick");
    moveBtn->setActive(true);
    moveBtn->setWorldPosition(block->worldPosition());
    co_await moveBtn->child("miaozhun_spine").anim().play("dianji");
  }

  // The block is hidden before the shards play, so DropBlocks no longer counts it as support.
  // After a wrong block nothing falls.
  Routine PlaySuiPianAni(Ref<Node> block) {
    block->setActive(false);
    const Ref<Node> shards = moveBtn->child("suipian_spine");
    shards->setActive(true);
    co_await shards->anim().play("suipian");
    shards->setActive(false);
    moveBtn->setActive(false);
    if (IsCorrect(block)) DropBlocks();
  }
  // What should have gone goes, and the rest falls into the figure.
  void ShowFigure() {
    // A needed block that was shattered by mistake is hidden by now, so those that must stay are
    // shown again before the fall is worked out.
    for (const Ref<Node>& block : errorArr) block->setActive(true);
    for (const Ref<Node>& block : correctArr) block->setActive(false);
    DropBlocks();
  }

  bool IsCorrect(Ref<Node> block) const { return !isAmong(errorArr, block); }
  // Leaves the given block out of the test, because PlayLayer asks while that block is still
  // active.
  bool IsLast(Ref<Node> block) const {
    return std::ranges::none_of(correctArr, [&](Ref<Node> other) { return other != block && other->active(); });
  }

  // Right beside the stack, where two blocks meet that reach equally far: a hand there covers neither. It leans a
  // little towards one that must go, for who takes it to point at that block does not err.
  Vec BesideTheStack() const {
    constexpr float touching = 12, apart = 14, up = 48, down = -20, misleading = 1000;
    Vec place;
    float least = HUGE_VALF;
    for (const Ref<Node>& upper : selectBtn) {
      for (const Ref<Node>& lower : selectBtn) {
        if (!upper->active() || !lower->active()) continue;
        // Only a pair whose joint closes within 12 units goes on, which also sorts out which of
        // the two is on top.
        const float top = lower->position.y + lower->size.y / 2, foot = upper->position.y - upper->size.y / 2;
        if (std::abs(top - foot) > touching) continue;
        const float ends = RightEnd(*upper), others = RightEnd(*lower), height = (top + foot) / 2;
        // Zero when both blocks end alike and nothing in the stack reaches further at the joint.
        // Ends at 100 and 80 under a reach of 130 cost 20 + 30 = 50.
        const float uneven = std::abs(ends - others) + std::abs(ReachAt(height) - std::max(ends, others));
        // The upper block is preferred when it must go, 48 above the joint; else the lower, 20
        // below. A joint of two needed blocks costs 1000 more, so it wins only if there is no
        // better one.
        const float lean = IsCorrect(upper) ? up : IsCorrect(lower) ? down : 0;
        const float cost = uneven + (lean == 0 ? misleading : 0);
        if (cost >= least) continue;
        least = cost;
        place = {ReachAt(height) + apart, height + lean};
      }
    }
    return selectBtn.front()->parent()->frame().out(place);
  }
  static float RightEnd(const Node& block) { return block.position.x + block.size.x / 2; }
  // The extra unit lets both blocks at a joint count despite rounding.
  float ReachAt(float height) const {  // of the whole stack to the right
    float reach = -HUGE_VALF;
    for (const Ref<Node>& block : selectBtn)
      if (block->active() && std::abs(height - block->position.y) <= block->size.y / 2 + 1)
        reach = std::max(reach, RightEnd(*block));
    return reach;
  }

  // Each block comes to rest on the highest one beneath it, or on the ground.
  void DropBlocks() {
    constexpr float gravity = 3000, heard = 5;
    std::vector<std::pair<Ref<Node>, float>> tops;
    bool falls = false;
    // Relies on selectBtn running from the ground up: whatever can carry a block is already in
    // tops. Resting heights are used, not present ones, so a whole pile falls together. With the
    // block beneath gone, one 60 high at y 130 gets ground 0, rest 30 and drop 100.
    for (const Ref<Node>& block : selectBtn) {
      if (!block->active()) continue;
      float ground = 0;
      for (const auto& [lower, top] : tops)
        if (Overlap(*block, *lower)) ground = std::max(ground, top);
      tops.emplace_back(block, ground + block->size.y);
      const float rest = ground + block->size.y / 2, drop = block->position.y - rest;
      if (drop <= heard) continue;
      falls = true;
      // Time of a free fall, which InQuad matches: a drop of 150 takes sqrt(300 / 3000), about
      // 0.32 seconds.
      tween(block, std::sqrt(2 * drop / gravity)).yTo(rest).ease(Ease::InQuad);
    }
    if (falls) after(0.2, [] { SoundMgr::Instance()->PlayClip("T34L1FKMove"); });
  }
  // Blocks that merely stand side by side don't carry each other: two of width 100 placed 100
  // apart fail 100 < 99.
  static bool Overlap(const Node& a, const Node& b) {
    return std::abs(a.position.x - b.position.x) < (a.size.x + b.size.x) / 2 - 1;
  }

  // Blinks between the lit figure and the stack in steps of 0.2 seconds, and ends on the lit
  // figure with the stack hidden.
  Routine correctAnswer() {
    co_await seconds(1.8);
    for (const bool isLit : {true, false, true, false, true}) {
      dalvde->setActive(isLit);
      landi->setActive(isLit);
      dalandi->setActive(!isLit);
      answerSelectBtn().setActive(!isLit);
      co_await seconds(0.2);
    }
  }
};
COMPONENT(T34L1Level)

struct GamePrimaryT34L1 : StepGame {
  std::vector<Ref<Node>> level1Prefab, level2Prefab, level3Prefab;
  Ref<Node> levelParent, partical;
  FIELDS(StepGame, level1Prefab, level2Prefab, level3Prefab, levelParent, partical)

  Ref<T34L1Level> curLevel;

  GamePrimaryT34L1() {
    choices.coneFrom = 30;
    choices.keepsOrder = true;
    timesPrologue = false;
  }

  // Reads curLevel, so a level must have been created before the hand is aimed. The stroke is a
  // single point in this node's own frame.
  void AimHand() override { stroke = {node().frame().in(curLevel->BesideTheStack())}; }

  void CreateLevel() {
    std::vector<Ref<Node>>& templates = currentRound == 1   ? level1Prefab
                                        : currentRound == 2 ? level2Prefab
                                                            : level3Prefab;
    curLevel = Staging::spawn(*Random::pick(templates), *levelParent).get<T34L1Level>();
    SetChoices(curLevel->selectBtn);
  }

  // One stack per call. Each turn takes a choice, and the loop ends on a needed block or on the
  // last one that must go; any other right block is shattered and the stack settles before the
  // next choice.
  Routine PlayLayer(int) override {
    levelParent->destroyChildren();
    co_await seconds(0.2);
    CreateLevel();
    co_await curLevel->QuestionEnter();
    isGameStart = true;
    AskTask();
    while (true) {
      // Chosen anew each turn, as the block named before may be gone. The last active one in the
      // list stays in right.
      for (const Ref<Node>& block : curLevel->correctArr)
        if (block->active()) right = block;
      co_await Choose();
      co_await curLevel->PlaySelectAni(chosen);
      if (!curLevel->IsCorrect(chosen)) break;
      SoundMgr::Instance()->PlaySoundCorrect();
      if (curLevel->IsLast(chosen)) break;
      co_await curLevel->PlaySuiPianAni(chosen);
      co_await seconds(1);
    }
    // Both ways out of the loop meet here, so the same test tells them apart.
    if (curLevel->IsCorrect(chosen)) co_await PlayCorrectAni();
    else co_await PlayErrorAni();
  }

  // The shattering and the blinking are started without waiting and run side by side. Both are
  // given what they need at the start, so chosen can be changed later.
  Routine PlayCorrectAni() {
    curLevel->PlaySuiPianAni(chosen);
    curLevel->correctAnswer();
    co_await seconds(2.5);
    chosen = curLevel->question;  // the mark stands by the plan that is fulfilled
    WonAtOnce(3);
    partical->setActive(true);
    SettleBattle(true, untilBattleIsWon);
    co_await seconds(2.8);
    partical->setActive(false);
    if (RoundFollows()) Wipe();
    co_await seconds(0.2);
  }

  Routine ShowWhatWasRight() override {
    co_await seconds(0.3);
    curLevel->ShowFigure();
  }

  Routine PlayErrorAni() {
    co_await curLevel->PlaySuiPianAni(chosen);
    // In a battle it ends after the shards, without Lost or a wipe.
    if (IsPk()) co_return;
    co_await seconds(1.5);
    chosen = curLevel->question;
    Lost();
    co_await seconds(2);
    Wipe();
    co_await seconds(0.2);
  }
};
COMPONENT(GamePrimaryT34L1)

}  // namespace app
