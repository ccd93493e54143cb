// Mending a plate: one gap after the other lights up, and the child finds among three turned fragments the one that
// fits.
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/FlyingCopy.h"
#include "app/games/common/Swaps.h"
#include "app/games/units13-18/GuidedGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT15L5 : GuidedGame {
  static constexpr float dropReach = 102, boardPlace = 423, away = -1200;

  Ref<FlyingCopy> copies;
  Ref<DraggedCopy> drags;
  Ref<Node> datiban;
  FIELDS(GuidedGame, copies, drags, datiban)

  Nodes slots, rightSuipians;  // the gaps still to fill, the next one last

  Node& gap() const { return *rightSuipians.back(); }
  static Node& FragmentIn(Node& slot) { return *slot.child("picture").children().back(); }
  static int NumberOf(const Node& gapOrFragment) { return std::stoi(gapOrFragment.name()); }

  void start() override {
    slots = childrenOf(*datiban);
    SetChoices(slots);
    for (const Ref<Node>& slot : slots) drags->Offer(slot);
    drags->choiceAt = [this](Ref<Node> slot, Vec place) {
      return DraggedCopy::IsNear(place, drags->PlaceOf(gap()), dropReach) ? slot : Ref<Node>();
    };
    GuidedGame::start();
  }

  Routine StartGame(int) override {
    Node& plate = ShowStage("pan_");
    Say("T15L5WupingChuxian");
    tween(plate, 1).xTo(0);
    tween(datiban, 1).xTo(boardPlace);
    rightSuipians = childrenOf(plate.child("gaps"));
    mixLoosely(rightSuipians);
    std::ranges::reverse(rightSuipians);
    co_await seconds(1.5);
  }

  void DoGameProgress() override {
    Node& light = gap().child("light");
    light.setActive(true);
    light.anim().play("shanshuo", Loop);
    const Nodes fragments = childrenOf(Numbered("suipians", gameLayer));
    const std::vector<int> numbers = MyUtil::GetRandomNum(NumberOf(gap()), 2, 1, int(fragments.size()) + 1);
    for (size_t i = 0; i < slots.size(); ++i) {
      fragments[size_t(numbers[i] - 1)]->clone(slots[i]->child("picture")).anim().play("ruchang");
      if (numbers[i] == NumberOf(gap())) right = slots[i];
    }
    SetChoices(slots);
    Say("T15L5SuipianChuxian");
    constexpr Vec rim = {boardPlace - 135, 37};  // of the tray, so that the hand hides no fragment
    stroke = {rim, rim + (drags->PlaceOf(gap()) - rim) * 0.4f};
  }

  Routine AwaitAnswer() override {
    while (true) {
      co_await seconds(0.5);
      co_await BringToGap();
      if (NumberOf(FragmentIn(*chosen)) != NumberOf(gap())) break;
      co_await Fill();
      LeftSuipianOuts();
      if (rightSuipians.empty()) co_return Decide(true);
      co_await seconds(1);
      DoGameProgress();
    }
    SoundMgr::Instance()->PlayEffectError();
    co_await copies->copy->anim().play("huidacuowu");
    tween(copies->copy, 1).turnTo({});
    co_await copies->SendBack(1);
    FragmentIn(*chosen).alpha = 1;
    LeftSuipianOuts();
    Decide(false);
  }

  // By a drag or by the key OK. A tap chooses nothing: the fragment only stirs, to be dragged.
  Routine BringToGap() {
    std::optional<DraggedCopy::Drop> drop;
    while (true) {
      co_await Choose();
      drop = drags->TakeDrop();
      if (drop || ByRemote()) break;
      chosen->child("picture").anim().play("shake");
    }
    const double flightTime = drop ? 0.2 : 1;
    Node& fragment = FragmentIn(*chosen);
    Say("T15L5WupingFei");
    Tween flight = copies->Fly(fragment, gap(), flightTime);
    if (drop) copies->copy->setWorldPosition(drop->worldPlace);
    tween(copies->copy, flightTime).turnTo(fragment.child("turned").rotation * -1);
    fragment.alpha = 0;
    co_await flight;
  }

  Routine Fill() {
    const Ref<Node> filled = gap();
    rightSuipians.pop_back();
    SoundMgr::Instance()->PlayEffectCurrect();
    copies->Clear();
    filled->showOnly("a");
    Sparkle(*filled);
    co_await filled->child("a").anim().play("huidazhengque");
    filled->setActive(false);  // no crack is left
  }

  void LeftSuipianOuts() {
    Say("T15L5SuipianXiaoshi");
    for (const Ref<Node>& slot : slots) {
      const Ref<Node> fragment = FragmentIn(*slot);
      fragment->anim().play("xiaoshi").then([fragment] { fragment->destroy(); });
    }
  }

  void DoGameFadeOut() override {
    Say("T15L5WupingTuichu");
    tween(Numbered("pan_", gameLayer), 1).xTo(away).ease(Ease::Linear);
  }
};
COMPONENT(GamePrimaryT15L5)

}  // namespace app
