// A row that repeats itself has three blanks, which a ring marks in turn. One of the four options fits nowhere.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

struct GamePrimaryT5L2 : CurtainGame {
  // Row by round, column by blank, with options counted from 1. In round 1 the blanks take
  // Button_3, Button_2 and Button_4, which leaves Button_1 over.
  static constexpr int gamename[3][3] = {{3, 2, 4}, {3, 4, 2}, {2, 4, 1}};  // the option for each blank

  Ref<Node> BG, guangquan_spine;
  Ref<FlyingCopy> copies;
  FIELDS(CurtainGame, BG, guangquan_spine, copies)

  GamePrimaryT5L2() : CurtainGame(curtainTime) { choices.keepsOrder = true; }

  Routine OnStart(int round) override {
    const std::string number = std::to_string(round);
    const Ref<Node> row = node("ti" + number), options = node("tian" + number);
    SetChoices(*options);
    SlideTo(*row->parent());
    Say(introduction());
    // Longer than the slide of 1.2 seconds, so the board is at rest when Fill reads where the
    // first blank lies.
    co_await seconds(2.2);
    for (int blank = 1; blank <= 3; ++blank)
      co_await Fill(row->child(std::to_string(blank)),
                    options->child("Button_" + std::to_string(gamename[round - 1][blank - 1])));
    EndQuestion();
    ShowMark(true);
    SoundMgr::Instance()->PlaySoundWin();
    // Runs beside the closing pause. At 0.2 seconds a thing, 4 seconds are enough for 20 of them.
    Wave(row);
    co_await seconds(4);
  }

  // Moves the background against the board, so a board at x 900 is centred by a background at
  // -900. The first round played starts there at once, without sound or slide.
  void SlideTo(const Node& board) {
    if (IsFirstPlayed()) {
      BG->position.x = -board.position.x;
      return;
    }
    Say("T5L2Change");
    tween(BG, 1.2).xTo(-board.position.x).ease(Ease::InOutCubic);
  }

  Routine Fill(Ref<Node> blank, Ref<Node> option) {
    guangquan_spine->setActive(true);
    guangquan_spine->setWorldPosition(blank->worldPosition());
    right = option;
    co_await Choose();
    // Compares the option itself, so one that belongs in a later blank is refused now and stays on
    // offer.
    while (chosen != option) {
      Refuse(chosen);
      co_await seconds(1.2);
      co_await Choose();
    }
    ++currectCount;
    Say("T5L2GoodsFly");
    Cheer();
    // The flight starts from the picture before its button is hidden, and the blank loses its
    // empty look only when the thing has landed.
    const Tween flight = copies->Fly(option->child("picture"), *blank, 1);
    option->setActive(false);
    co_await flight;
    copies->Keep();
    blank->child("empty").setActive(false);
    guangquan_spine->setActive(false);
  }

  // The finished pattern hops, one thing after the other.
  Routine Wave(Ref<Node> row) {
    for (Node* thing : row->children()) {
      thing->anim().play("huidazhengque");
      co_await seconds(0.2);
    }
  }
};
COMPONENT(GamePrimaryT5L2)

}  // namespace app
