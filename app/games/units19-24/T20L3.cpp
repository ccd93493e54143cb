// Cards hide pairs of diamonds. Each pair that is found flies into the next slot of a bar; nothing counts as wrong.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/CardPairs.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT20L3 : RoundGame {
  // Cards in a row, by round. MoveFinger derives rows and columns from it, so it must match the
  // layout of each level.
  static constexpr int widthSize[] = {4, 5, 4};
  static constexpr double turnTime = 0.4;
  static constexpr double untilTimed = 4;  // seconds: hearing the task is no play time

  std::vector<std::string> diamond;
  Ref<Node> level, kacao, particleEffect;
  FIELDS(RoundGame, diamond, level, kacao, particleEffect)

  std::vector<Node*> cards;  // in reading order

  GamePrimaryT20L3() : RoundGame(4) {
    countsFeedback = false;
    choices.keepsOrder = true;
  }

  static std::string& DiamondOf(Node& holder) { return imageOf(holder.child("picture")); }

  Routine OnStart(int round) override {
    const Ref<Node> bar = kacao->nth(round - 1);
    kacao->showOnly(bar);
    cards = level->nth(round - 1).children();
    SetChoices({cards.begin(), cards.end()});
    // The callback keeps its own copy of i because it runs long after the loop. The vertical
    // direction is negated since rows are counted downwards.
    for (int i = 0; i < int(cards.size()); ++i)
      cards[size_t(i)]->get<Button>().leads = [this, i](Vec way) { return MoveFinger(i, int(way.x), -int(way.y)); };
    isGameStart = false;
    co_await ResetCard();
    after(untilTimed, [this] { isGameStart = true; });
    // Each pair fills one slot, so ten cards need five slots in the bar.
    for (size_t energyCount = 0; energyCount < cards.size() / 2; ++energyCount) {
      co_await FindPair();
      co_await CorrectAni(bar->child("slots").nth(energyCount));
    }
    EndQuestion();
    ShowRounds(round);
    chosen = bar;  // the mark stands there
    Verdict(true);
    if (IsPk()) co_await seconds(2);
    else if (round < roundCount) co_await seconds(2.5);
  }

  // Deals all cards again and shows them one at a time, so ten cards take 2.5 s.
  Routine ResetCard() {
    const std::vector<int> diamondIndex = dealPairs(cards.size());
    for (size_t i = 0; i < cards.size(); ++i) {
      DiamondOf(*cards[i]) = diamond[size_t(diamondIndex[i])];
      cards[i]->setActive(true);
      Say("T20L3CardUp");
      co_await seconds(0.25);
    }
  }

  Tween Turn(Ref<Node> card, bool toFace) {
    Say("T20L3Card");
    return turnCard(*this, card, toFace, turnTime);
  }

  // Pressing the first card again is ignored until another one is chosen. The turns are not
  // awaited; the 1 s pause covers the 0.4 s turn and leaves the second face in view before the
  // pictures are compared. A mismatch turns both back and starts over, without counting an error.
  Routine FindPair() {
    while (true) {
      co_await Choose();
      const Ref<Node> first = chosen;
      Turn(first, true);
      while (chosen == first) co_await Choose();
      const Ref<Node> second = chosen;
      Turn(second, true);
      co_await seconds(1);
      if (DiamondOf(*first) == DiamondOf(*second)) {
        co_await TakeAway({first, second});
        co_return;
      }
      for (const Ref<Node>& card : {first, second}) Turn(card, false);
      SoundMgr::Instance()->PlayError();
    }
  }

  Routine TakeAway(std::pair<Ref<Node>, Ref<Node>> pair) {
    ++currectCount;
    Say("T20L3CardExit");
    for (const Ref<Node>& card : {pair.first, pair.second}) card->anim().play("xiaoshi");
    co_await seconds(0.7);
    // Hidden cards stay in the list, so the indices that MoveFinger works with remain valid.
    for (const Ref<Node>& card : {pair.first, pair.second}) card->setActive(false);
  }

  Routine CorrectAni(Ref<Node> slot) {
    const Ref<Node> moveDiamond = slot->child("picture");
    DiamondOf(*slot) = DiamondOf(*chosen);
    // The diamond belongs to the slot but starts at the effect, three times as large. Moving it to
    // the local origin then brings it home into the slot.
    moveDiamond->setWorldPosition(particleEffect->worldPosition());
    moveDiamond->scale = {3, 3, 3};
    moveDiamond->setActive(true);
    flash(*particleEffect);
    Say("T20L3CorrectEffect");
    co_await seconds(0.5);
    Say("T20L3DiamondMove");
    tween(moveDiamond, 0.25).scaleTo(1);
    tween(moveDiamond, 0.7).moveTo({});
    std::vector<Node*> next = cards;
    // Starts the search at the card just removed and wraps around: for A B C D with C chosen the
    // order is C D A B, so D is tried before A. The focus moves only if it still rests on the
    // removed card, and stays put when no card is left.
    std::ranges::rotate(next, std::ranges::find(next, chosen.get()));
    if (const auto shown = std::ranges::find_if(next, &Node::active); shown != next.end() && Input::focus == chosen)
      Input::focus = *shown;
  }

  // ---- the remote leaps over the cards that are gone ----

  Ref<Node> MoveFinger(int from, int across, int down) const {
    const int width = widthSize[currentRound - 1];
    const int row = from / width, column = from % width;
    // Ranks rows or columns by nearness, those before the own one first. From column 1 the order
    // is 1, 0, 2, 3, with ranks 0, 1, 2, 3, so no two tie.
    const auto backwardsFirst = [](int other, int own) { return other <= own ? own - other : other; };
    int best = from;
    std::pair least = {INT_MAX, INT_MAX};
    for (int i = 0; i < int(cards.size()); ++i) {
      // Steps in the pressed direction; zero or less means beside or behind. Sideways the row
      // outranks the distance, up and down the distance comes first. In rows of four, going right
      // from card 5, card 7 ranks (0, 2) and beats card 2 with (1, 1).
      const int ahead = (i % width - column) * across + (i / width - row) * down;
      const std::pair rank = across ? std::pair(backwardsFirst(i / width, row), ahead)
                                    : std::pair(ahead, backwardsFirst(i % width, column));
      if (ahead <= 0 || !cards[size_t(i)]->active() || rank >= least) continue;
      best = i;
      least = rank;
    }
    // Still the starting card if nothing visible lies ahead.
    return cards[size_t(best)];
  }
};
COMPONENT(GamePrimaryT20L3)

}  // namespace app
