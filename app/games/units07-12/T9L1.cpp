// A picture of nine tiles is shuffled before the child's eyes. It swaps two tiles at a time until all is whole again.
#include "app/core/SoundMgr.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/RoundGame.h"

namespace app {

// stageSets is the state of the puzzle: index is the cell, value the tile that lies there. Swap
// changes it, and OnStart takes pairs until it equals TilesOf, which lists the tiles in their home
// order. Presses and drags both end in TakePair by way of chosen and dragged.
struct GamePrimaryT9L1 : RoundGame {
  static constexpr int cells = 9;
  static constexpr double referenceStays[] = {HUGE_VAL, 6, 3};  // seconds after the shuffle, by picture

  Ref<Node> frameKuang, xiaoxing, xuxian, hightLightCursor2;
  FIELDS(RoundGame, frameKuang, xiaoxing, xuxian, hightLightCursor2)

  Nodes stageSets;    // by cell
  Ref<Node> dragged;  // was let go on the tile that is `chosen`

  GamePrimaryT9L1() : RoundGame(4) {
    choices.coneFrom = choices.coneTo = 60;
    choices.keepsOrder = true;
    isGameStart = false;
  }

  Node& RootOf(int picture) const { return node("stage" + std::to_string(picture) + "Root"); }
  Node& ReferenceOf(int picture) const { return Numbered("cankao", picture); }
  Nodes TilesOf(int picture) const {
    Nodes tiles;
    for (int k = 1; k <= cells; ++k)
      tiles.push_back(node("picture" + std::to_string(k) + "stage" + std::to_string(picture)));
    return tiles;
  }

  Routine OnStart(int picture) override {
    stageSets = TilesOf(picture);
    SetChoices(stageSets);
    // Needed just for the first picture; later ones are already turned up by TurnOver.
    if (!frameKuang->active()) co_await BringFrame();
    // A swap flips the parity of the arrangement, and the whole picture is even. With 2 * 2 + 1 =
    // 5 swaps it ends odd.
    co_await RandomSets(2 * Random::between(2, 4) + 1);  // an odd number never leaves the picture whole
    // Not awaited, so the reference fades while the child is already playing.
    BlinkAway(ReferenceOf(picture), referenceStays[picture - 1]);
    Say(introduction());
    for (const Ref<Node>& tile : stageSets) AddDragEvent(tile);
    // Given again because the shuffle has changed which tile lies in which cell, and the choices
    // keep the order of this list.
    SetChoices(stageSets);
    Input::focus = stageSets.front();
    while (stageSets != TilesOf(picture)) co_await TakePair();
    co_await OnAnswerCorrect();
    if (picture < lastRound()) co_await TurnOver(picture);
    else co_await seconds(1);
  }

  Routine BringFrame() {
    frameKuang->setActive(true);
    co_await tween(frameKuang, 1).delay(0.1).yTo(-11).ease(Ease::OutQuint);
    xiaoxing->setActive(true);
    xuxian->setActive(true);
    tween(xiaoxing, currentRound == 3 ? 2 : 1).moveTo({});
    co_await at(1.5);
    RootOf(currentRound).setActive(true);
    ReferenceOf(currentRound).setActive(true);
    co_await at(2);
  }

  Routine RandomSets(int randomCount) {
    for (; randomCount > 0; --randomCount) {
      const std::vector<int> pair = Random::distinct(2, 0, cells - 1);
      Say("T9L1MV");
      co_await Swap(stageSets[size_t(pair[0])], stageSets[size_t(pair[1])], 0.2);
    }
  }

  // The first that lies wrong, and the one that belongs there.
  void AimHand() override {
    const Nodes whole = TilesOf(currentRound);
    // If cell 0 holds tile 4, the hand presses tile 4 and then tile 0, and that swap brings tile 0
    // home.
    const auto [wrong, wanted] = std::ranges::mismatch(stageSets, whole);
    if (wrong == stageSets.end()) presses = {whole.front()->name(), whole.back()->name()};
    else presses = {(*wrong)->name(), (*wanted)->name()};
  }

  // Cells run row by row from the top left, with the middle one at the origin: cell 5 gives x = (2
  // - 1) * 294 = 294 and y = (1 - 1) * 294 = 0.
  static Vec PlaceOf(std::ptrdiff_t cell) {
    constexpr float wide = 294;
    return {float(cell % 3 - 1) * wide, float(1 - cell / 3) * wide};
  }

  Routine Swap(Ref<Node> one, Ref<Node> other, double time) {
    const auto cellOfOne = std::ranges::find(stageSets, one), cellOfOther = std::ranges::find(stageSets, other);
    // Targets come from the cells and not from the tiles' present positions, so a tile that was
    // dragged or is still sliding also ends on the grid. Both tiles must be in stageSets.
    const Vec from = PlaceOf(cellOfOne - stageSets.begin()), to = PlaceOf(cellOfOther - stageSets.begin());
    std::iter_swap(cellOfOne, cellOfOther);
    other->toFront();
    one->toFront();
    tween(one, time).moveTo(to).ease(Ease::OutQuint);
    co_await tween(other, time).moveTo(from).ease(Ease::OutQuint);
    co_await seconds(0.1);
  }

  Routine BlinkAway(Ref<Node> reference, double stays) {
    if (std::isinf(stays)) co_return;
    co_await seconds(stays);
    co_await tween(reference, 0.25).fadeTo(0).yoyo(4);
    reference->setActive(false);
  }

  // Two tiles are pressed one after the other, or one is dragged onto the other.
  Routine TakePair() {
    // Cleared for each pair, or the last drag would be taken for the first tile of this one.
    dragged = {};
    co_await Take();
    Ref<Node> currentChoice1 = chosen;
    if (!dragged) {
      hightLightCursor2->position = currentChoice1->position;
      hightLightCursor2->setActive(true);
      co_await Take();
      hightLightCursor2->setActive(false);
    }
    // After a drag chosen is the tile underneath, so the dragged one takes the part of the first.
    // This also holds when a tile was marked and the second move is a drag; the mark is then
    // dropped.
    if (dragged) currentChoice1 = dragged;
    // The same tile pressed twice changes nothing and merely takes the mark away.
    if (chosen != currentChoice1) co_await Swap(currentChoice1, chosen, 0.5);
    Input::focus = currentChoice1;
  }
  Routine Take() {
    constexpr double tap = 0.3;  // seconds until a touch is taken
    co_await Choose();
    if (!ByRemote() && !dragged) co_await seconds(tap);
  }

  void AddDragEvent(Ref<Node> tile) {
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(tile);
    drag->beginDrag = [=, this] {
      Acted();
      tile->toFront();
      // Set at the start of each drag, because Drop switches it off after a hit.
      drag->SetAutoBack(true, 0.2);
    };
    drag->endDrag = [=, this] { Drop(tile); };
  }
  void Drop(Ref<Node> tile) {
    constexpr float reach = 150;  // half a tile
    const auto away = [&](const Ref<Node>& other) {
      // The tile is infinitely far from itself, so it cannot be its own nearest neighbour.
      return other == tile ? HUGE_VALF : squaredLength(other->position - tile->position);
    };
    const Ref<Node> under = std::ranges::min(stageSets, {}, away);
    // Squared lengths are compared: 100 aside and 100 down gives 20000, within 150 * 150 = 22500,
    // while 120 and 120 gives 28800 and misses.
    if (!IsPlaying() || away(under) > reach * reach) return;
    tile->get<DragContent>().SetAutoBack(false);
    // Must be set before Choice, since TakePair reads it to tell a drag from a press.
    dragged = tile;
    Choice(under);
  }

  Routine OnAnswerCorrect() {
    ++currectCount;
    EndQuestion();
    co_await at(1);
    chosen = RootOf(currentRound);  // the tick is the whole picture's
    Verdict(true);
    ShowRounds(currentRound, 2.5);
    co_await at(2.5);
  }

  Routine TurnOver(int picture) {
    static constexpr double steps[cells] = {0, 0.25, 1, 1.5, 2, 2.5, 3, 3.5, 4};  // seconds
    const Nodes fronts = TilesOf(picture), backs = TilesOf(picture + 1);
    // Hidden before their root is switched on, or the new picture would show at once instead of
    // tile by tile.
    for (const Ref<Node>& tile : backs) tile->setActive(false);
    RootOf(picture + 1).setActive(true);
    ReferenceOf(picture).setActive(false);
    ReferenceOf(picture + 1).setActive(true);
    for (size_t k = 0; k < cells; ++k) {
      co_await at(steps[k]);
      // Not awaited, so turns may overlap: the second starts at 0.25 while the first, which takes
      // 0.5, is half done. The last starts at 4 and is through at 4.5.
      Turn(fronts[k], backs[k]);
    }
    co_await at(4.5);
    co_await nextFrame();
  }
  Routine Turn(Ref<Node> front, Ref<Node> back) {
    Say("T9L1GD");
    co_await tween(front, 0.25).turnBy({0, 90, 0}).ease(Ease::Linear);
    front->setActive(false);
    // Starts edge-on, just as the front has become, and the quarter turn brings it flat to 0.
    back->rotation.y = -90;
    back->setActive(true);
    tween(back, 0.25).turnBy({0, 90, 0}).ease(Ease::Linear);
  }
};
COMPONENT(GamePrimaryT9L1)

}  // namespace app
