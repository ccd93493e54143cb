// The child swaps two signs at a time until its row reads like the one on the wall. No swap is a mistake.
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/Swaps.h"
#include "app/games/units13-18/GuidedGame.h"

namespace app {

struct GamePrimaryT15L1 : GuidedGame {
  static constexpr double appearing[] = {0.5, 0.45, 0.4};  // seconds from one sign to the next
  static constexpr float dropReach = 72, boardPlace = -165, boardAway = -480;

  Ref<DraggedCopy> drags;
  Ref<Node> datiban_spine, texiao_anim;
  FIELDS(GuidedGame, drags, datiban_spine, texiao_anim)

  Nodes quesitionContents, answerContents;  // from the left; signs that look alike have one name
  Ref<Node> lastChoiceTarget;               // waits for its partner

  bool IsInOrder() const {
    return std::ranges::equal(quesitionContents, answerContents,
                              [](Ref<Node> a, Ref<Node> b) { return a->name() == b->name(); });
  }

  GamePrimaryT15L1() {
    pace = {.mark = 0.5, .fadeOut = 2, .next = 3};
    choices.keepsOrder = true;  // the next two signs may be pressed while two change places
  }

  void start() override {
    drags->choiceAt = [this](Ref<Node> sign, Vec place) {
      const Ref<Node> near = Nearest(answerContents, drags->node().frame().out(place));
      return near != sign && DraggedCopy::IsNear(place, drags->PlaceOf(*near), dropReach) ? near : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int stage) override {
    EndQuestion();
    quesitionContents = Mixed(childrenOf(ShowStage("quesition")), mixBySwaps<Ref<Node>>);
    answerContents = childrenOf(ShowStage("answer"));
    do { answerContents = Mixed(answerContents, mixBySwaps<Ref<Node>>); } while (IsInOrder());
    SetChoices(answerContents);
    for (const Ref<Node>& sign : answerContents) drags->Offer(sign);
    ShowQuestion(appearing[stage - 1]);
    co_await at(3);
    Say("T15L1TimukuangTanchu");
    AskLine(introduction());
    datiban_spine->position.y = boardPlace;
    datiban_spine->setActive(true);
    co_await datiban_spine->anim().play("ruchang");
  }

  Routine ShowQuestion(double step) {
    Say("T15L1LanseTexiao");
    texiao_anim->setActive(true);
    texiao_anim->anim().play("lizi_weiyi").then([this] { texiao_anim->setActive(false); });
    co_await seconds(0.1);
    for (const Ref<Node> sign : Nodes(quesitionContents)) {
      co_await seconds(step);
      Say("T15L1FuhaoChuxian");
      sign->setActive(true);
    }
  }

  Routine AwaitAnswer() override {
    while (!IsInOrder()) {
      co_await Choose();
      const Ref<Node> before = lastChoiceTarget;
      Pick({});
      if (const auto drop = drags->TakeDrop()) {
        co_await Swap(drop->thing, chosen, drop->worldPlace);
      } else if (!before) {
        Pick(chosen);
      } else if (before != chosen) {
        Say("T15L1FuhaoDuihuan");
        co_await Swap(before, chosen, before->worldPosition());
      }
    }
    Reward();
    Decide(true);
  }

  void Pick(Ref<Node> sign) {
    if (lastChoiceTarget) lastChoiceTarget->child("picture").anim().reset();
    lastChoiceTarget = sign;
    if (sign) sign->child("picture").anim().play("shanshuo", Loop);
  }

  // The first sets out from that place in the world, and keeps the focus.
  Tween Swap(Ref<Node> first, Ref<Node> second, Vec from) {
    std::iter_swap(std::ranges::find(answerContents, first), std::ranges::find(answerContents, second));
    Input::focus = first;
    first->toFront();
    const Vec firstSlot = first->position;
    first->setWorldPosition(from);
    tween(first, 0.5).moveTo(second->position);
    return tween(second, 0.5).moveTo(firstSlot);
  }

  void Reward() {
    for (const Nodes& row : {quesitionContents, answerContents})
      for (const Ref<Node>& sign : row) sign->anim().play("huidazhengque");
    Node& treasure = Numbered("treasure", gameLayer);
    node("treasures").showOnly(treasure);
    Sparkle(treasure);
  }

  void DoGameFadeOut() override {
    Say("T15L1TimukuangTuichang");
    tween(datiban_spine, 0.8).yTo(boardAway).then([this] { datiban_spine->setActive(false); });
    double delay = 0;
    for (const Ref<Node>& sign : quesitionContents) tween(sign, 0.2).scaleTo(0).delay(delay += 0.15);
  }
};
COMPONENT(GamePrimaryT15L1)

}  // namespace app
