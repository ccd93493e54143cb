// Paying with notes and coins: a copy of each one that the child lays flies onto the tray, and the display adds them
// up. The scene's parts are in money.lua.
//
//   money.tray { "till", w = 420, h = 150, display = ref "sum" }         in the scene; Ref<Till> till among the FIELDS
//   co_await Choose();
//   if (chosen->has<Money>()) till->Lay(*chosen);
//   else Decide(till->fen() == price * Till::yuan);
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

struct Money : Component {  // a note or a coin; its child "picture" is what flies
  int fen = 0;
  FIELDS(Component, fen)
};

class Till : public Mechanic {
 public:
  static constexpr int yuan = 100;  // fen
  Ref<Node> display;                // a label, if the game has one
  FIELDS(Mechanic, display)

  static std::string Written(int fen);  // "12.50"
  int fen() const { return sum; }
  void Lay(Node& money);
  void Show(int due, const std::vector<Ref<Node>>& money);  // faintly on the empty tray, what makes up that sum
  // What comes next on the way to that sum, for a hint: the largest of the money that still fits, then `pays`. Absent:
  // there is too much on the tray.
  Ref<Node> Next(int due, const std::vector<Ref<Node>>& money, Ref<Node> pays) const;
  void TakeBack();           // the latest one
  void Clear() override;     // all flies back to where it came from
  void Collect(Node& into);  // it is paid: all flies there, and the display keeps the sum until Clear

 private:
  struct Laid {
    Ref<Node> copy, source;
    int fen;  // 0: it only shows
  };
  Ref<Node> CopyOf(Node& money);
  void Arrange();
  void SendAway(Ref<Node> copy, const Node& to);
  void SetSum(int fen);

  std::vector<Laid> laid;
  int sum = 0;
};

}  // namespace app
