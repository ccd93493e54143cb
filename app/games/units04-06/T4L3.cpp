// Balloons and pennants hang in a pattern with gaps, which are filled in turn. The chosen piece flies to the gap: the
// right one stays, a wrong one bursts.
#include "app/games/common/FlyingCopy.h"
#include "app/games/units04-06/Burst.h"
#include "app/games/units04-06/CurtainGame.h"

namespace app {

struct GamePrimaryT4L3 : CurtainGame {
  struct Gap {
    const char *slot, *piece;
  };
  // By round, in the order of filling. Both names are looked up as nodes: the slot in the round's
  // picture, the piece in its cards.
  static inline const std::vector<Gap> gaps[3] = {
      {{"pos2", "hongqiu"}},
      {{"pos1", "baiqiu"}, {"pos2", "ziqiu"}},
      {{"pos3", "hongcaidai"}, {"pos4", "huangcaidai"}},
  };
  static constexpr double flightTime = 1;  // seconds

  Ref<FlyingCopy> copies;
  Ref<Burst> bombWin, baozha;
  FIELDS(CurtainGame, copies, bombWin, baozha)

  GamePrimaryT4L3() : CurtainGame(curtainTime) {}

  Routine OnStart(int round) override {
    const Ref<Node> picture = ShowOfRound(node("pictures"), round);
    SetChoices(picture->child("cards"));
    if (round < 3) Ask("气球在排队，问号那里是哪个？", introduction());
    else Ask("彩旗在排队，问号那里是哪面？", "T4L3caiqi");
    Say("T4L3EnterGame");
    picture->child(gaps[round - 1].front().slot).child("empty/wenhao").setActive(true);  // the question speaks of it
    co_await HearOut(4);
    for (const Gap& gap : gaps[round - 1]) {
      // The right card changes with each gap, so it is found anew before each Fill.
      for (Node* card : picture->child("cards").children())
        if (card->find(gap.piece)) right = card;
      co_await Fill(picture->child(gap.slot), gap.piece);
    }
    EndQuestion();
    for (Node* piece : picture->child("garland").children()) piece->anim().play("huidazhengque");
    co_await seconds(1.5);
  }

  // Asks again until the chosen card holds the wanted piece. The slot stays marked by xuxian
  // through all misses.
  Routine Fill(Ref<Node> slot, std::string wanted) {
    slot->child("empty").setActive(false);
    slot->child("xuxian").setActive(true);
    while (true) {
      co_await Choose();
      Say("T4L3BalloonFly");
      // The flight starts before the choice is judged, so a wrong piece is seen to fly as well.
      const Tween flight = copies->Fly(*chosen->children().back(), *slot, flightTime);
      if (chosen->find(wanted)) break;
      co_await Explode(slot, flight);
    }
    ++currectCount;
    // Lets the copy land before it is kept.
    co_await seconds(flightTime);
    copies->Keep();
    slot->child("xuxian").setActive(false);
    Cheer();
    // Awaited, so the next gap opens only when the burst is over.
    co_await bombWin->At(*slot);
  }

  Routine Explode(Ref<Node> slot, Tween flight) {
    CountError();
    chosen->anim().play("huidacuowu");
    // Comfort comes 0.6 s into the flight of 1 s; awaiting the flight then takes up the remaining
    // 0.4 s, so that the piece bursts at the slot and not on its way.
    co_await seconds(0.6);
    Comfort();
    co_await flight;
    Say("T4L3BalloonExploded");
    copies->Vanish();
    // Not awaited, so the child can choose again while it still plays.
    baozha->At(*slot);
    ShowMark(false);
  }
};
COMPONENT(GamePrimaryT4L3)

}  // namespace app
