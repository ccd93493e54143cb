// Four pictures go into four slots in the right order. Each one placed lets the friend poke the rhinoceros; the full
// board drives it off, or lets it strike back.
#include <algorithm>
#include <array>

#include "app/games/common/Swaps.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/StageGame.h"
#include "engine/lists.h"

namespace app {

// AwaitAnswer takes one picture at a time, by a press or by a drag that LetGo turns into a Choice.
// OnChoiceGame1 writes it into sortContents, where an empty Ref is a free slot, and the loop ends
// when none is free. The items keep the mixed row, so that HomeOf can tell where a picture returns
// to, while the right order comes from the names.
struct GamePrimaryT19L3 : StageGame {
  static constexpr float places[] = {-340, -140, 60, 260};
  static constexpr float reach = 101.8f;  // of a slot, for a picture that is let go

  std::vector<std::string> asks;  // two for each stage
  Ref<Node> tiban, timu, mimile_spine, xiniu_spine, missile, hit;
  FIELDS(StageGame, asks, tiban, timu, mimile_spine, xiniu_spine, missile, hit)

  Nodes items;  // by their places in the row
  std::array<Ref<Node>, 4> sortContents;
  int droppedOn = -1;
  bool isFirstGame = true;

  GamePrimaryT19L3() {
    startsAgain = true;
    choices.coneFrom = choices.coneTo = 60;
    choices.keepsOrder = true;
  }

  Routine StartGame(int stage) override {
    const bool isLast = stage == lastRound();
    pace.fadeOut = 3.5;
    pace.next = isLast ? 3.5 : 6.5;
    if (std::exchange(isFirstGame, false)) {
      // Not awaited, so both come in together; the wait is for the friend.
      Enter(xiniu_spine, "T19L3XiniuDengchang");
      co_await Enter(mimile_spine, "T19L3MimileDengchang");
    }
    // Stage 1 draws variant 0 or 1, stage 2 draws 2 or 3, and so on; asks and timu share this
    // index.
    const size_t variant = size_t(2 * stage - 2 + Random::between(0, 1));
    timu->showOnly(variant);
    RandomChoiceList(timu->nth(variant));
    sortContents = {};
    OtherEx::SetSingleMode(*this);
    for (const Ref<Node>& item : items) AddDragEvent(item);
    SetChoices(items);
    Input::focus = items.front();
    Ask(asks[variant]);
    co_await seconds(0.5);  // until all are there
  }

  Routine Enter(Ref<Node> actor, std::string sound) {
    actor->anim().reset();
    co_await actor->anim().play("ruchang");
    Say(sound);
    co_await actor->anim().play("dengchang");
    actor->anim().play("daiji", Loop);
  }
  void DoGameFadeOut() override { Enter(xiniu_spine, "T19L3XiniuDengchang"); }

  void RandomChoiceList(Node& variant) {
    items = childrenOf(variant);
    items = InOrder();
    mixBySwaps(items);
    for (const Ref<Node>& item : items) {
      // Has to follow the mixing, since HomeOf reads the index in items.
      item->position = HomeOf(item);
      item->interactable = true;
      item->anim().play("pop");
    }
  }
  Vec HomeOf(Ref<Node> item) const { return {places[indexIn(items, item)], 0}; }

  // ---- dragging ----

  void AddDragEvent(Ref<Node> item) {
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(item);
    drag->beginDrag = [=, this] {
      Acted();
      item->toFront();
    };
    drag->endDrag = [=, this] { LetGo(item); };
  }
  void LetGo(Ref<Node> item) {
    // Measured in the slot's own frame and left squared, hence the comparison with reach * reach.
    const auto distance = [&](const Node* slot) { return squaredLength(slot->frame().in(item->worldPosition())); };
    const auto nearest = std::ranges::min_element(tiban->children(), {}, distance);
    if (distance(*nearest) >= reach * reach || !IsPlaying() || !canChoice) {
      tween(item, 0.2).moveTo(HomeOf(item));
      return;
    }
    // Set before Choice, for AwaitAnswer reads it once Choose returns. It counts slots from 0, and
    // -1 stands for a picture that was pressed, not dragged.
    droppedOn = int(nearest - tiban->children().begin());
    Choice(item);
  }

  // ---- placing and judging ----

  size_t FirstFreeSlot() const { return size_t(indexIn(sortContents, Ref<Node>())); }

  Routine AwaitAnswer() override {
    while (true) {
      droppedOn = -1;
      right = Due();
      co_await Choose();
      // A press goes to the first free slot, a drop to the slot it was let go on, even a taken
      // one.
      OnChoiceGame1(chosen, droppedOn < 0 ? FirstFreeSlot() : size_t(droppedOn));
      // The picture that fills the board skips the light poke and goes straight to the judging.
      // This relies on indexIn giving the size when no slot is empty.
      if (FirstFreeSlot() == sortContents.size()) break;
      co_await Strike(1);
      xiniu_spine->anim().play("daiji", Loop);
    }
    const auto nameOf = [](const Ref<Node>& item) { return item->name(); };
    // Names are compared as text, so a 10 would come before a 2.
    const bool isInOrder = std::ranges::is_sorted(sortContents, {}, nameOf);
    if (isInOrder) co_await Strike(2);
    else co_await StrikeBack();
    Decide(isInOrder);
  }

  Nodes InOrder() const {
    Nodes inOrder = items;
    std::ranges::sort(inOrder, {}, [](const Ref<Node>& item) { return item->name(); });
    return inOrder;
  }
  Ref<Node> Due() const {  // for the first free slot; absent: it lies in another
    // The index stays below four because AwaitAnswer leaves its loop once the board is full.
    const Ref<Node> due = InOrder()[FirstFreeSlot()];
    return due->interactable ? due : Ref<Node>();
  }

  Routine ShowWhatWasRight() override {
    const Nodes inOrder = InOrder();
    for (size_t i = 0; i < inOrder.size(); ++i) tween(inOrder[i], 0.3).worldTo(tiban->nth(i).worldPosition());
    co_return;
  }

  void OnChoiceGame1(Ref<Node> item, size_t slot) {
    // A picture that lay here goes home and can be chosen again, so a drop on a taken slot does
    // not bring the board nearer to full.
    if (const Ref<Node> replaced = std::exchange(sortContents[slot], item)) {
      replaced->interactable = true;
      tween(replaced, 0.5).moveTo(HomeOf(replaced));
    }
    // Keeps a placed picture from being chosen for a second slot.
    item->interactable = false;
    item->toFront();
    tween(item, 0.5).worldTo(tiban->nth(slot).worldPosition());
  }

  Routine Strike(int strength) {
    const std::string kind = std::to_string(strength);
    Say("T19L3MimileGongji" + kind);
    missile->position = mimile_spine->position;
    missile->scale = Vec{1, 1, 1} * float(strength);
    missile->setActive(true);
    tween(missile, 0.5).moveTo(xiniu_spine->position).ease(Ease::InQuad).then([this] { missile->setActive(false); });
    co_await mimile_spine->anim().play("gongji" + kind);
    mimile_spine->anim().play("daiji", Loop);
    // The flash waits for the end of the poke's animation, not for the missile's half second.
    flash(*hit, *xiniu_spine);
    Say(strength == 1 ? "T19L3Xiniu" : "T19L3Xiniu2");
    co_await xiniu_spine->anim().play("beigongji" + kind);
  }

  // Returns after half a second while both animations run on, and Decide follows at that moment.
  Routine StrikeBack() {
    Say("T19L3XiniuGongji");
    xiniu_spine->anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.5);
    flash(*hit, *mimile_spine);
    Say("T19L3Mimile");
    mimile_spine->anim().playThenLoop("beigongji", "daiji");
  }
};
COMPONENT(GamePrimaryT19L3)

}  // namespace app
