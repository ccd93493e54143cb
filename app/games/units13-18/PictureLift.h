// On each floor of a tower hangs a picture whose cards are turned out of true. A press turns a card by a quarter; when
// all stand right the lift goes up. The lesson and the challenge say which floor comes next.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/QuarterTurn.h"
#include "app/gameshell/ActionGame.h"

namespace app {

class PictureLift : public ActionGame {
 public:
  Ref<GridCursor> board;
  Ref<Node> levelCantain, npc;
  FIELDS(ActionGame, board, levelCantain, npc)

 protected:
  PictureLift() {
    titleTime = 5;
    isGameStart = true;
    introduces = false;
  }
  void AimHand() override {
    const auto wrong = std::ranges::find_if(cards, [](const QuarterTurn& card) { return !card.IsRight(); });
    if (wrong != cards.end()) stroke = {InScene(*wrong->picture)};  // else the last one is still turning
  }

  Ref<Node> GetLevelBorad(int index) const { return levelCantain->nth(index); }

  // From the ride to the moment when the child may turn.
  Routine FrushLevel(int floor, int layout, bool rides) {
    const Ref<Node> level = GetLevelBorad(floor);
    Node& layouts = level->child("layouts");
    layouts.showOnly(layout);
    Lay(layouts.nth(layout).child("cards"));
    Say(asked);
    co_await MoveBG(level, rides);
    Say("T18L4CardRatate");
    for (QuarterTurn& card : cards) card.Jumble(*this, turnTime);
    co_await seconds(1);
  }

  Routine MoveBG(Ref<Node> level, bool rides) {
    constexpr float floorHeight = 960;  // a tablet shows all of it
    constexpr double ride = 2.7;
    const Ref<Node> below = shown;
    shown = level;
    rides = rides && below && below != level;
    for (Node* floor : levelCantain->children())
      floor->setActive(floor == level.get() || (rides && floor == below.get()));
    level->position.y = rides ? floorHeight : 0;
    if (rides) {
      Say("T18L4Up");
      npc->anim().play("dianti");
      tween(level, ride).yTo(0).ease(Ease::Linear);
      tween(below, ride).yTo(-floorHeight).ease(Ease::Linear);
    }
    co_await seconds(2.8);
  }

  Routine ShowOutcome(bool) override {
    Say("T18L4Happly");
    chosen = npc;
    return ActionGame::ShowOutcome(true);
  }

 private:
  static constexpr double turnTime = 0.5;
  std::vector<QuarterTurn> cards;  // in reading order
  Ref<Node> shown;

  void Lay(Node& layout) {
    const float cell = layout.children().front()->size.x;
    board->Set(int(std::lround(layout.size.x / cell)), int(std::lround(layout.size.y / cell)), cell);
    choices.takesRepeats = true;
    board->pressed = [this](Cell pressed) { CardOnClick(cards[board->grid.IndexOf(pressed)]); };
    cards.clear();
    for (Node* card : layout.children()) {
      cards.push_back({card->child("Image")});
      cards.back().picture->rotation = {};
    }
  }

  void CardOnClick(QuarterTurn& card) {
    Say("T18L4CardRatate");
    card.Turn(*this, turnTime).then([this] {
      if (!IsSettled() && std::ranges::all_of(cards, &QuarterTurn::IsRight)) Decide(true);
    });
  }
};

}  // namespace app
